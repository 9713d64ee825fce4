#pragma once

#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/io/HttpStandIn.h"
#include "standin/player/PlayerRecord.h"
#include "support/ClientModel.h"
#include "support/DiskCopy.h"
#include "support/StartupTest.h"

namespace gh {

// What goes wrong once in a session: the first exchange of that name.
struct OneFault {
    enum class Kind { Refused, RefusedForLong, Empty, EmptyLists, Lost };

    std::string request;
    Kind kind;

    std::string Words() const;  // "QFReqUnitList is refused for 20 s"
};

// scripts/once-wrong plays those that its argument names, or all, and ./check the usual ones.
bool IsChosen(const std::string& fault, std::span<const std::string_view> usual);

// One line for each part of the record, or of the client's models, that differs. When something has happened may
// differ, and so may the guilds that somebody has asked about and how mates fare in the guild battle, but nothing else.
std::map<std::string, std::string> ByPart(const std::string& differences);

// Fixture for sessions that differ in nothing but one fault. The player logs in, agrees to whatever a dialog proposes,
// and rests. Five minutes later some settings are changed, and each screen to which a button of the village leads is
// visited twice.
class OnceWrong : public StartupTest {
protected:
    struct Moment {
        ClientModel::Values known;   // By the client.
        StandIn::PlayerRecord kept;  // By the server.
    };
    struct Session {
        Moment afterRest, end;
        std::vector<std::string> requests;  // Each name once.
    };

    OnceWrong();

    Session Play(const std::optional<OneFault>& fault = {});

private:
    void ChoosePlayer();
    HttpAnswer Answer(const HttpCall& call);
    Moment LookAt(double second);
    void VisitScreens();
    void GoHome();
    void Pass(double seconds);

    std::optional<DiskCopy> start_;
    std::optional<HttpStandIn> line_;
    std::optional<OneFault> fault_;
    double faultBegan_ = 0;
    std::vector<std::string> requests_;
};

}  // namespace gh
