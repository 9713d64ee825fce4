// After a deed the client asks by itself for what has changed, and after a refused one for what may have. Here the
// server refuses these questions too, for some seconds.

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <set>

#include "OnceWrong.h"
#include "engine/base/Time.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "lobby/PlayState.h"
#include "net/OnlyAsks.h"
#include "net/RequestKind.h"
#include "net/errors/ErrorPolicy.h"
#include "support/Ledger.h"
#include "support/PlayerTest.h"
#include "support/Walk.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

constexpr int32_t kNone = 0, kAnyCode = 1181;

// Those of ./check.
constexpr std::string_view kUsualDeeds[] = {
    "QFReqShopPackageDiamondBuy is done",
    "QFReqGuildMemberWithdraw is done",
    "QFReqEquipmentExtraction is refused with 1181",
    "QFReqUnitSlotExpand is refused with 6220",
};

std::string Words(const Deed& deed, int32_t code) {
    return deed.request + (code == kNone ? " is done" : Format(" is refused with {0}", code));
}

bool IsToTry(const Deed& deed, int32_t code) {
    return IsChosen(Words(deed, code), kUsualDeeds);
}

// Those that the client has rules for, and none at last. What means the same for any request is tried on one.
std::set<int32_t, std::greater<>> CodesFor(const Deed& deed) {
    const auto& policy = ServerErrors::ErrorPolicy::Get();
    std::set<int32_t, std::greater<>> codes = {kAnyCode, kNone};
    const auto add = [&](const ServerErrors::RuleList& rules) {
        for (const int32_t code : rules.NamedCodes()) codes.insert(code);
    };
    for (const auto* table : {&policy.requests, &policy.afterDialog}) {
        if (table->ByApi().contains(deed.request)) add(*table->ByApi().at(deed.request));
    }
    if (deed.request == "QFReqUnitSlotExpand") add(policy.anyRequest), add(policy.staleCaches);
    return codes;
}

std::vector<Walk> ChosenWalks() {
    std::vector<Walk> walks(Walk::All().begin(), Walk::All().end());
    std::erase_if(walks, [](const Walk& walk) {
        return std::ranges::none_of(walk.Deeds(), [](const Deed& deed) {
            return std::ranges::any_of(CodesFor(deed), std::bind_front(IsToTry, deed));
        });
    });
    return walks;
}

class AfterDeedTest : public PlayerTest, public testing::WithParamInterface<Walk> {
protected:
    AfterDeedTest() : PlayerTest("busy", DailyRewards::Open) {}

    void Try(const Deed& deed, int32_t code) {
        Restart();
        EnterVillage();
        Rest(16);  // It asks for much by itself.
        for (const RequestKind* kind : RequestKind::All()) {
            if (OnlyAsks(kind->name)) server.GoOnRefusing(kind->name, kAnyCode);
        }
        if (code != kNone) server.FailNext(deed.request, code);
        server.TakeSeen();
        deed.Ask();
        Rest(5);
        std::set<std::string> refused;
        for (const auto& seen : server.Seen()) {
            if (OnlyAsks(seen.api)) refused.insert(seen.api);
        }
        const auto tell = [&](std::string_view where, const std::string& differences) {
            for (const auto& [part, difference] : ByPart(differences)) {
                ADD_FAILURE() << Format("\n{0}: {1}, then {2} refused: {3}", where, Words(deed, code),
                                        Strings::Join(refused, " "), difference);
            }
        };
        if (code == kNone && refused.contains(Strings::Replace(deed.request, "Buy", "State"))) {
            const Ledger paid(server);
            deed.Ask();  // The player does not see yet what he has bought.
            Rest(5);
            tell("1 paid twice", paid.Changes());
        }
        server.WorkAsUsual();
        if (refused.empty()) return;

        const int64_t date = Time::WallClock();
        Rest(75);
        if (!PlayState::IsPlaying()) return;  // The refusal has led back to the title.
        Time::SetWallClock(date);             // Nothing that others do in that minute is a difference.
        tell("3 in the client after a minute", DifferencesAfterLogin());
    }

private:
    static void Rest(int seconds) {
        for (int second = 1; second <= seconds; ++second) {
            if (ErrorDialogText() && !GameUI::IsLockedInput())
                ConfirmErrorDialog();
            else if (Game::CountSubGameStateStack() > 0 && second % 5 == 0)
                PressBackKey();
            RunFor(1);
        }
    }
};

TEST_P(AfterDeedTest, WhatTheServerHasNotToldIsAskedForAgain) {
    if (!std::getenv("ONCE_WRONG"))
        EXPECT_EQ(ChosenWalks().size(), std::size(kUsualDeeds)) << "each is in another walk; look for a slip";
    for (const Deed& deed : GetParam().Deeds()) {
        if (OnlyAsks(deed.request)) continue;
        for (const int32_t code : CodesFor(deed)) {
            if (IsToTry(deed, code))
                Try(deed, code);
            else if (code == kNone)
                deed.Ask(), RunRequests();
        }
    }
}

GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(AfterDeedTest);  // The script can ask for another fault.
INSTANTIATE_TEST_SUITE_P(, AfterDeedTest, testing::ValuesIn(ChosenWalks()),
                         [](const auto& walk) { return walk.param.name; });

}  // namespace
}  // namespace gh
