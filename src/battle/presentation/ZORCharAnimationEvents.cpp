/*
 * Answers the events that a skeleton's animation sends while it plays. HandleEvent compares the
 * event's name with the configurable names of the component and, except for the dash, its text
 * with a fixed string. During a battle a match sets a request on the battle's movement, ends a
 * raid entrance or wave, or strikes a pet boss's last blow. The change of a boss's skin is the one
 * reaction that also works without a battle.
 */
#include "battle/loop/Battle.h"
#include "battle/loop/BattleBanners.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleMotions.h"
#include "battle/presentation/EFInfo.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/UnitEffect.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "engine/animation/SkeletonAnimation.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

// Where the picture of an active skill is to be shown.
constexpr std::pair<std::string_view, void (ActionMovement::*)(bool)> kSkillPicturePlaces[] = {
    {"OnEvent_Unit_Attack_SkillEffect_Row_start()", &ActionMovement::SetASERowSatrt},
    {"OnEvent_Unit_Attack_SkillEffect_Col_start()", &ActionMovement::SetASEColSatrt},
    {"OnEvent_Unit_Attack_SkillEffect_Front_start()", &ActionMovement::SetASEFrontSatrt},
    {"OnEvent_Unit_Attack_SkillEffect_HeroCenter_start()", &ActionMovement::SetASEHeroCenterSatrt},
    {"OnEvent_Unit_Attack_SkillEffect_EnemyCenter_start()", &ActionMovement::SetASEEnemyCenterSatrt},
    {"OnEvent_Unit_Attack_SkillEffect_Hero_start()", &ActionMovement::SetASEHeroSatrt},
};

void EndRaidBossEntrance(Battle& battle) {
    BattleMotions::EarthQuakeStop();
    // The wave number completes the key of the text: wave 2 gives "Battle_WorldRaidWaveText2".
    battle.banners.HideBossTalk(false,
                                LocalizedText::Get("Battle_WorldRaidWaveText" + std::to_string(battle.wave_num)));
    if (GameObject* omen = battle.Root()->FindOptional("MapSet/46/1/eventDisplay_effect")) omen->SetActive(false);
    battle.display.HideBattlePresentation_ByBattleType(false);
}

void StrikePetBossLastBlow(Battle& battle) {
    BattleSquadSlot* boss = battle.pet_boss_slot;
    // Without this pattern on the boss the event does nothing, and isFinishedFinalAttack is not
    // set here.
    if (!boss || !boss->buffDish.IsExistBuffPattern(SkillPatternInfo::ATTACK_AFTER_DEATH)) return;
    boss->AttackAfterDeath();
    // StepDeath holds a pet boss of the first wave in its death until this is set.
    battle.isFinishedFinalAttack = true;
    for (const BattleSquadSlot* hero : battle.heroSquad.Living()) hero->effects.Play(&EFInfo::effectLastDamage);
}

}  // namespace

void ZORCharAnimation::HandleEvent(const AnimationEvent& event) {
    const auto is = [&](std::string_view name, std::string_view text) {
        return event.name == name && event.text == text;
    };
    if (Battle* battle = Battle::Instance()) {
        ActionMovement& movement = battle->logManager.movement;
        if (event.name == dash1EventName) movement.SetJumpSatrt(true);
        for (const auto& [text, request] : kSkillPicturePlaces) {
            // The loop runs on after a match, but the texts all differ, so one event sets at most
            // one request.
            if (is(skillobjectEventName, text)) (movement.*request)(true);
        }
        if (is(worldRaidSummonEndName, "OnEvent_WorldRaid_Summon_End()")) EndRaidBossEntrance(*battle);
        if (is(worldRaidDieName, "OnEvent_WorldRaid_Die()")) battle->EndRaidWave();
        if (is(petBossLastAttackEventName, "OnEvent_Last_Attack_PetBoss()")) StrikePetBossLastBlow(*battle);
    }
    if (is(advanceBossSkinChangeEventName, "OnEvent_Skin_Change_AdvanceBoss()")) ChangeBossSkin();
}

void ZORCharAnimation::ChangeBossSkin() {
    // The first wave keeps the skin and the auras as they are; with no battle at all the change
    // goes ahead.
    if (Battle::Instance() && Battle::Instance()->IsFirstWave()) return;
    // Only the common skin is exchanged, so a repeated event changes nothing more and other skins
    // stay.
    if (spineAnimation && spineAnimation->Skin() == "skin_common") spineAnimation->SetSkin("skin_common2");
    if (UnitEffect* auras = GetUA() ? GetUA()->GetUT() : nullptr) auras->SetAdvanceBossAuraShow(true);
}

}  // namespace gh
