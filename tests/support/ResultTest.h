#pragma once

#include "battle/result/BattleResult.h"
#include "support/BattleTest.h"

namespace gh {

// Fixture for a battle's result, which the test fills in by hand in place of the server's reply.
class ResultTest : public BattleTest {
protected:
    using Phase = BattleResult::RESULT_ANI_STATE;
    using Drop = BattleLoot::DROP_TYPE;

    ResultTest();

    static void ProvideForAnything();  // Energy, points and room. The player begins so.

    // A won battle of that kind, whose result is still empty.
    void Win(DUNGEON_CATEGORY kind, const Fighters& heroes = {{}});
    static void Show();  // Past the judgement.
    static void RunToPhase(Phase phase);

    static BattleResult& Result() { return TheBattle().result; }
    static void Give(Drop type, int32_t count, int32_t rscId = 0, bool byBooster = false);
    static int64_t GivePiece(int32_t rscId, bool byBooster = false);
    static void GiveJewel(int32_t level, bool byBooster = false);
};

}  // namespace gh
