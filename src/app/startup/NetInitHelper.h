#pragma once

#include <functional>
#include <optional>
#include <set>
#include <string>
#include <string_view>

#include "data/QFReqGetRscVersion.h"
#include "engine/scene/Routine.h"

namespace gh {

// The two conversations with the servers that open the game: the data checks before the login, and the requests for
// the player's state after it. Game holds the one there is.
class NetInitHelper {
public:
    // --- Before the login (NetInitHelper.cpp)

    static constexpr float kSecondsBeforeAskingAgain = 3;

    // Brings the static data and the content up to date, and then tells the title. Does nothing unless the title waits
    // for it.
    static void NetInitRSCStart();

    // --- After the login (NetInitStateRequests.cpp)

    static Routine NetInitStartCoroutine();

    // The requests that this session has answered, alone or in a combined reply. A reply without a word is no answer.
    void AddComputeField(std::string_view request);
    void RemoveComputeField(std::string_view request);
    bool IsComputeField(std::string_view request) const;

    void Init();  // Forgets those, and the versions.

private:
    Routine CheckDataUntilReady();
    Routine CheckData();
    Routine AskForVersions();

    std::set<std::string, std::less<>> computeFields_;
    QFReqGetRscVersion::Versions versions_;
    std::optional<std::string> trouble_;  // What to tell the player when the checks end now.
};

}  // namespace gh
