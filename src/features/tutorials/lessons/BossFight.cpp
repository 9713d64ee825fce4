// The prologue's fight, which can't be won: five lent heroes use their skills against the boss, until somebody comes
// who can carry them away.

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleMotions.h"
#include "battle/loop/BattleTutorial.h"
#include "battle/loop/BattleWaves.h"
#include "battle/loop/BoardPicking.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/BattleSquadSlot.h"
#include "core/UtilScene.h"
#include "engine/animation/ParticleSystem.h"
#include "features/tutorials/Acts.h"

namespace gh::lessons {
namespace {

using enum BATTLE_STATE;
using enum CHAR_ANI_STATE;

Battle& Fight() {
    return *Ref(Battle::Instance());
}

Act Enter(BATTLE_STATE state) {
    return [state] { Fight().SetState(state); };
}

// --- Actions outside the turns

// It stands behind all others.
BattleSquadSlot* Boss() {
    const BattleSquad& enemies = Fight().enemySquad;
    return enemies.GetSlotByOrder(enemies.SquadCount() - 1);
}

void BossStrikes() {
    if (Boss()) Boss()->actions.HitNormal();
    Fight().SetState(TUTORIAL_SKILLCAST);
}

void BossCasts() {
    if (Boss()) Boss()->actions.HitSkill(0);
    Fight().SetState(TUTORIAL_SKILLCAST);
}

Act HeroCasts(int hero, int skill) {
    return [=] {
        if (BattleSquadSlot* slot = Fight().heroSquad.GetSlotByOrder(hero)) slot->actions.HitSkill(skill);
        Fight().SetState(TUTORIAL_SKILLCAST);
    };
}

bool HasPlayed() {
    return Fight().logManager.IsFinished();
}

void RestoreHeroes() {
    for (BattleSquadSlot* slot : Fight().heroSquad.Occupied()) {
        slot->SetHP(slot->MAX_HP());
        slot->InitSkillCooltime();
    }
    Fight().heroSquad.UpdateSquadStatUI();
}

// --- The first blow

// The skills are pointed at, and only those answer.
void BringInSkills() {
    Battle& battle = Fight();
    Battle::AutoBattleStart = AutoStartState::None;
    battle.display.HideSkillBtn(false);
    battle.display.HideUpperHUD_ByBattleType(false);
    battle.display.HideSpeedBtn(false);
    battle.ATB.choice.LockHeroSkill(true);
    battle.boards.HideHeroCampBoards(true);
}

// Whoever ends the game in the middle of this fight fights it from the start.
const Lesson BeforeMaxLevelBattleProcess(
    {.type = BeforeMaxLevelBattle, .kind = Forced, .total = 6, .last = AfterMaxLevelBattle},
    {{1, Explain(MAX_LEVEL_TUTO_1)},
     {2, Pause(1), Enter(ENEMY_APPEARANCE)},
     {3, Explain(MAX_LEVEL_TUTO_2)},
     {4, BossStrikes, Await(HasPlayed), Enter(TUTORIAL_IDLE), Explain(MAX_LEVEL_TUTO_3)},
     {5, RestoreHeroes, BringInSkills, AwaitClear(BeforeMaxLevelBattle), RunOn},
     {6, StepOn, ThenStart(MaxLevelBattle)}});

// --- The skills

const Lesson MaxLevelBattleProcess(
    {.type = MaxLevelBattle, .kind = Forced, .total = 9, .last = AfterMaxLevelBattle},
    {{1, Pause(2), Explain(MAX_LEVEL_TUTO_4)},
     {2, PointAtSkill(0, 0)},
     {3, HeroCasts(0, 0), Await(HasPlayed), Enter(TUTORIAL_IDLE), Explain(MAX_LEVEL_TUTO_5)},
     {4, PointAtSkill(1, 1)},
     {5, HeroCasts(1, 1), Await(HasPlayed), Enter(TUTORIAL_IDLE), Explain(MAX_LEVEL_TUTO_6)},
     {6, PointAtSkill(2, 0)},
     {7, HeroCasts(2, 0), Await(HasPlayed), Enter(TUTORIAL_IDLE), Pause(2), Explain(MAX_LEVEL_TUTO_7)},
     {8, BossCasts, Await(HasPlayed), AwaitClear(MaxLevelBattle), RunOn},
     {9, StepOn, ThenStart(AfterMaxLevelBattle)}});

// --- The rescue

constexpr int32_t kRescuer = 999998;  // The unit of nobody's collection.
constexpr int kRescuersPlace = 7, kMiddle = 4;

void HeroesFall() {
    Fight().waves.GroggyBuff_Remove();
    Fight().motions.SetHeroSquadMotion(CHAR_ANI_B_DIE, 0, 0, 2);
}

void SummonRescuer() {
    const auto rescuer = std::make_shared<QFUnitInstance>();
    rescuer->id = kRescuer;
    rescuer->SetRSC_ID(kRescuer);
    rescuer->lv = rescuer->quality_now = 1;
    SeatOn(QFUnitInstance::CreateUnitActor_For_Zeded(*rescuer)->Object(), *Fight().heroSquad.GetCamp(kRescuersPlace));
}

UnitActor* Rescuer() {
    return Fight().heroSquad.GetCamp(kRescuersPlace)->FindOptional<UnitActor>("zeded_model");
}

Act RescuerDoes(CHAR_ANI_STATE deed) {
    return [deed] {
        if (Rescuer()) Rescuer()->GetCA()->SetAniState(deed);
        Fight().SetState(TUTORIAL_ANIMATION_PLAY);
    };
}

bool IsRescuerStill() {
    return !Rescuer() || Rescuer()->GetCA()->AniState() == CHAR_ANI_IDLE;
}

Act RescuerShines(std::string_view effect) {
    return [effect] {
        if (!Rescuer()) return;
        const GameObject& model = Rescuer()->GetCA()->Object();
        if (auto* particles = model.Find<ParticleSystem>("Dummy/Effect/" + std::string(effect))) particles->Play();
    };
}

void OpenWayHome() {
    GameObject& light = Util::CreateObjectFromPrefab("Prefabs/UIEffect/Scene_Effect_teleport");
    SeatOn(light, *Fight().heroSquad.GetCamp(kMiddle));
    Util::SetLayer_ChildrenObjects(light, Game::battleMapLayer);
    light.Get<ParticleSystem>("Particle_ground_rune").Play();
}

void CarryHeroesAway() {
    for (const BattleSquadSlot* slot : Fight().heroSquad.Occupied()) {
        if (UnitActor* actor = slot->UA()) actor->Object().localPosition = {10000, 0, 0};
    }
    if (Rescuer()) Rescuer()->Object().Destroy();
}

const Lesson AfterMaxLevelBattleProcess(
    {.type = AfterMaxLevelBattle, .kind = Forced, .total = 9},
    {{1, Enter(TUTORIAL_IDLE), HeroesFall, Pause(2), Explain(MAX_LEVEL_TUTO_8)},
     {2, RestoreHeroes, SummonRescuer, RescuerDoes(CHAR_ANI_B_SUMMON), RunOn},
     {3, Await(IsRescuerStill), Enter(TUTORIAL_IDLE), RescuerShines("1 Particle_smmon_ringwave"), Pause(2),
      Explain(MAX_LEVEL_TUTO_9)},
     {4, Explain(MAX_LEVEL_TUTO_10)},
     {5, RescuerDoes(CHAR_ANI_B_ATTACK), RunOn},
     {6, Await(IsRescuerStill), Enter(TUTORIAL_IDLE), RescuerShines("0 Particle_B_imcomming_4flare"), OpenWayHome,
      Pause(1.5f), BossCasts, RunOn, Pause(1.5f), CarryHeroesAway},
     {7, Await(HasPlayed), Enter(TUTORIAL_IDLE), Pause(2), Explain(MAX_LEVEL_TUTO_11)},
     {8, Pause(2), AwaitClear(AfterMaxLevelBattle), RunOn},
     {9, StepOn, BattleTutorial::LeavePrologue}});

}  // namespace
}  // namespace gh::lessons
