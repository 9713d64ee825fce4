#include <algorithm>
#include <cstdlib>
#include <initializer_list>
#include <map>

#include "OnceWrong.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "net/OnlyAsks.h"
#include "support/Ledger.h"
#include "support/Seeds.h"

namespace gh {
namespace {

using enum OneFault::Kind;

// Those of ./check.
constexpr std::string_view kUsual[] = {
    "QFReqUnitList is refused for 20 s",          "QFReqUnitList is answered with empty lists",
    "QFReqClientSaveState is answered empty",     "QFReqCombineUserState2 loses its answer",
    "QFReqCombineAttendance is refused for 20 s", "QFReqGuildMemberState is refused once",
    "QFReqCombineShopPackage is refused once",    "QFReqBossMatchBossList is refused once",
    "QFReqPVPUserState is answered empty",        "QFReqGuildBattleDefenceState is refused once",
    "QFReqMessageList is refused once",
};

// What a player does is refused for good reasons, and done again.
bool CanHappen(const OneFault& fault) {
    return fault.kind == Lost || OnlyAsks(fault.request) || fault.request.starts_with("QFReqCombine");
}

class OnceWrongTest : public OnceWrong, public testing::WithParamInterface<uint32_t> {
protected:
    void Expect(const OneFault& fault) {
        const Session session = Play(fault);
        const auto kept = [&](Moment Session::* moment) {
            return ByPart(Ledger::Changes((sound_.*moment).kept, (session.*moment).kept));
        };
        const auto known = [&](Moment Session::* moment) {
            return ByPart(ClientModel::Differences((session.*moment).known, (sound_.*moment).known));
        };
        std::string found;
        const auto tell = [&](std::string_view where, const auto& parts, const auto& toldBefore) {
            for (const auto& [name, difference] : parts) {
                if (!toldBefore.contains(name)) found += Format("{0}: {1}: {2}\n", where, fault.Words(), difference);
            }
        };
        const std::map<std::string, std::string> none, keptAfterRest = kept(&Session::afterRest);
        tell("1 on the server", keptAfterRest, none);
        if (fault.kind !=
            EmptyLists) {  // They may be true. What is saved before the player changes anything is wrong all the same.
            tell("2 on the server after a change", kept(&Session::end), keptAfterRest);
            const auto knownAtEnd = known(&Session::end);
            tell("3 in the client", knownAtEnd, none);
            tell("4 in the client until a screen asks", known(&Session::afterRest), knownAtEnd);
        }
        if (!found.empty()) ADD_FAILURE() << "\n" << found;
    }

    const Session sound_ = Play();
};

TEST_P(OnceWrongTest, WhatWasNotReadIsNotGone) {
    const uint32_t parts = NumberSetting("END_SEED", 1);
    uint32_t chosen = 0;
    for (const std::string& request : sound_.requests) {
        for (const auto kind : {Refused, RefusedForLong, Empty, EmptyLists, Lost}) {
            const OneFault fault{request, kind};
            if (CanHappen(fault) && IsChosen(fault.Words(), kUsual) && chosen++ % parts == GetParam()) Expect(fault);
        }
    }
    if (!std::getenv("ONCE_WRONG"))
        EXPECT_EQ(chosen, std::size(kUsual)) << "some can't happen; look for a slip in their names";
}

INSTANTIATE_TEST_SUITE_P(, OnceWrongTest, Seeds(1), SeedName);

}  // namespace
}  // namespace gh
