#pragma once

#include <cstdint>
#include <memory>

#include "battle/squads/SquadTypes.h"
#include "engine/base/Ref.h"

namespace gh {

class BattleLog;
class BattleShootingHandler;
struct BattleTargetSquad;

// Applies the patterns of an action's skill and shows what they do. The amounts are known when a pattern is applied,
// but a target loses its hit points only when the effect of the hit reaches it.
class ActionEffects {
public:
    static int32_t AffectToTarget_First(BattleLog& log);  // Answers the number of hits to show.
    static void AffectToTarget_Second(BattleLog& log);
    static void DoFisrstContinuousBuffs();

    static void PlayAttack(const BattleLog& log);
    static bool PlayBolt(const BattleLog& log);  // Whether any flies.
    static void PlayMain(const BattleLog& log);
    void PlayTarget(BattleLog& log, int32_t hit);  // From 1.
    static void PlayTarget2(const BattleLog& log);

    // Shows the buff that has taken hold of a target, and the one that it brings with it.
    static void ShowBuff(BattleSquadSlot& slot, const BattleTargetSquad& target, int32_t buffId, bool onlyWhenHit);

    // A bolt that bounces from one target to the next. Both steps answer whether it is on its way.
    static SlotList SplashChainOf(const BattleLog& log);  // Empty for any other bolt.
    bool SetSplashList(const BattleLog& log, const SlotList& chain);
    bool TriggerSplash(const BattleLog& log);

    // What the action has left for later will not happen any more.
    void EndAction() { playing_.reset(); }

private:
    SlotList splashList;
    Ref<BattleShootingHandler> battleShootingHandler;
    size_t splashUnitIndex = 0;
    std::shared_ptr<BattleLog*> playing_;  // Delayed steps hold this weakly.
};

}  // namespace gh
