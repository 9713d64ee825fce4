#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <utility>

#include "net/errors/ServerError.h"

namespace gh {

// What the server goes on refusing although the rules for it have been applied. Their requests may lead to the same one
// again, and screens and timers ask by themselves; so without an end to it the player would wait behind the input lock,
// or answer dialogs, for as long as the server's trouble lasts. What the player taps for is asked and answered each
// time. Of anything else the player hears once, unless it closes a screen. Then the game goes on without it. The server
// is asked for it after pauses, and the rules are applied again after longer and longer ones.
class LastingRefusals {
public:
    static LastingRefusals& Instance();

    int32_t NextDeed() { return ++deeds_; }
    void Note(ServerError& error);  // Sets whether it comes again, and whether it has been told.
    void NoteTold(ServerError& error);
    void EndPauses();  // For a screen that opens, and needs what it asks for: the rules are applied once more.
    // How the server would answer, while it is not to be asked.
    std::optional<int32_t> AnswerTo(const QFNetResult& request) const;

private:
    struct Refusal {
        int32_t deed = 0;  // These two are those of the request.
        JSONObject reqdata;
        double pause = 0, pauseEnds = 0;  // Until the rules are applied again, in real seconds.
        double restsUntil = 0;            // Before, the server is not asked.
        bool isTold = false;
    };

    int32_t deeds_ = 0;
    std::map<std::pair<std::string, int32_t>, Refusal> refusals_;  // By request and code.
};

}  // namespace gh
