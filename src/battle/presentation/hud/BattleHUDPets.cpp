#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "data/schema/SkillRows.h"
#include "features/parties/Party.h"
#include "features/pets/QFPetBattle.h"

namespace gh {

void BattleHUD::PetEffect() {
    Game::Instance()->StartRoutine(PetEffectCoroutine());
}

// Only shows the pets' relation skills, which are in force already.
Routine BattleHUD::PetEffectCoroutine() {
    QFPetBattle& pets = battle.petBattleInfo;
    const auto skillOf = [&](int64_t petId, const BattleSquad& squad) {
        return petId > 0 ? AwakenedSkillSys::GetRSC(pets.GetPetRelationSkillID(squad)) : nullptr;
    };
    const AwakenedSkill* heroSkill = skillOf(battle.BattleParty().pet_id, battle.heroSquad);
    const AwakenedSkill* enemySkill = skillOf(battle.CurrentBattleEnemy().pet_id, battle.enemySquad);

    for (const bool isHero : {true, false}) {
        const AwakenedSkill* skill = isHero ? heroSkill : enemySkill;
        if (!skill) continue;
        const SquadSide side = isHero ? SquadSide::HERO : SquadSide::ENEMY;
        pets.PlayAnimationByType(side, PET_ANI_STATE::PET_ANI_CHEER);
        pets.PlayCastingEff(side);
        co_await Seconds(0.5f);

        const bool helps = skill->range != static_cast<int32_t>(AwakenedSkill::RANGE_TYPE::WHOLE_OPPONENT);
        (helps == isHero ? battle.heroSquad : battle.enemySquad).PetBuffEffect(helps);
        if (enemySkill) co_await Seconds(1);
    }
    if (battle.state == BATTLE_STATE::PET_EFFECT) battle.SetState(BATTLE_STATE::WAVE_READY_AWAKENEDSKILL);
}

}  // namespace gh
