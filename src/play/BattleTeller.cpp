#include "play/BattleTeller.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "battle/squads/BattleLog.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"
#include "engine/text/Format.h"

namespace gh {

bool BattleTeller::IsFighting() {
    const Battle* battle = Battle::Instance();
    return battle && battle->state != BATTLE_STATE::JUDGE && battle->state != BATTLE_STATE::RESULT &&
           Game::CountSubGameStateStack() == 0;
}

bool BattleTeller::FightsAlone() {
    return IsFighting() && Battle::AutoBattleStart == AutoStartState::FullAuto;
}

void BattleTeller::Look() {
    const Battle* battle = Battle::Instance();
    if (!battle) return;
    const BattleLog* action = battle->logManager.GetCurLog();
    if (!action && !action_.empty()) End();
    if (std::exchange(wave_, battle->wave_num) != battle->wave_num)
        tell_(Format("{0}, wave {1}", Battle::CurrentStage().field_name, wave_));
    if (action && action_.empty()) Begin(*action);
}

void BattleTeller::TellOutcome() const {
    const BattleResult& result = Battle::Instance()->result;
    tell_(result.IsWon() ? Format("The battle is won; stars: {0}.", result.star) : "The battle is lost.");
}

std::vector<BattleTeller::Fighter> BattleTeller::Fighters() {
    std::vector<Fighter> fighters;
    for (const BattleSquad* squad : {&Battle::Instance()->heroSquad, &Battle::Instance()->enemySquad}) {
        for (const BattleSquadSlot* slot : squad->Occupied()) {
            if (const Unit* row = slot->UnitRSC()) fighters.push_back({slot->unit_id, row->field_name, slot->HP()});
        }
    }
    return fighters;
}

void BattleTeller::Begin(const BattleLog& action) {
    const Unit* actor = action.attack_slot ? action.attack_slot->UnitRSC() : nullptr;
    if (!actor) return;
    action_ = Format("  {0}, {1}", actor->field_name, action.skill ? action.skill->field_name : "lasting effects");
    before_ = Fighters();
}

void BattleTeller::End() {
    std::string line = std::exchange(action_, {});
    std::string_view separator = ":";
    for (const Fighter& now : Fighters()) {
        const auto was = std::ranges::find(before_, now.id, &Fighter::id);
        if (was != before_.end() && was->hitPoints == now.hitPoints) continue;
        line += Format("{0} {1} ", std::exchange(separator, ","), now.name);
        if (was == before_.end()) {
            line += "appears";
            continue;
        }
        const int32_t change = now.hitPoints - was->hitPoints;
        line += Format("{0}{1}", change > 0 ? "+" : "", change);
        if (now.hitPoints == 0 || was->hitPoints == 0) line += change > 0 ? " (rises)" : " (falls)";
    }
    tell_(line);
}

}  // namespace gh
