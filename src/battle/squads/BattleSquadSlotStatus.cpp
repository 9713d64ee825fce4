// What is played when a unit enters the field, dies and leaves.

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleMotions.h"
#include "battle/loop/BattleScoreboard.h"
#include "battle/loop/ReserveSkillIcon.h"
#include "battle/presentation/EFInfo.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"
#include "core/UtilEffect.h"
#include "data/schema/DungeonRows.h"
#include "features/tower/TowerInfoDB.h"
#include "features/worldraid/WorldRaidManager.h"
#include "player/UserStat.h"
#include "ui/widgets/AniEvent.h"

namespace gh {
namespace {

using ActorAni = UnitActor::ANI_TYPE;

void PlayNow(const BattleSquadSlot& slot, ActorAni animation) {
    if (UnitActor* model = slot.UA()) model->PlayUnitActorAni_Immediate(animation);
}

// So that a squad does not move as one.
void PlayInAMoment(const BattleSquadSlot& slot, ActorAni animation) {
    if (UnitActor* model = slot.UA()) model->PlayUnitActorAni_ByCoroutine(animation);
}

bool HasEntranceOfItsOwn(const Unit& row) {
    return row.IsWorldBoss() || row.IsPetBoss() || row.IsRuneBoss() || row.IsWorldRaidBoss() || row.IsAdvanceBoss();
}

bool LeavesSoul(const BattleSquadSlot& slot) {
    using enum Unit::PurposeType;
    constexpr Unit::PurposeType kWithSoul[] = {HERO_NORMAL,     HERO_LEGEND,        HERO_TUTORIAL, HERO_GOD,
                                               ENEMY_NORMAL,    ENEMY_LEGEND,       ENEMY_GOD,     STRENGTHEN_MONSTER,
                                               TOWER_HELL_BOSS, MYTH_EQUIPMENT_BOSS};
    const Unit* row = slot.UnitRSC();
    return row && (std::ranges::count(kWithSoul, row->Purpose()) > 0 || slot.IsFirstWaveAdvanceSummon());
}

// By a buff of its own. Whoever leaves no soul just vanishes, but for the bosses that rise where they fell.
bool RisesAgain(const BattleSquadSlot& slot) {
    return slot.buffDish.IsExistBuff_Revival_By_Die() &&
           !slot.awakenedSkillDish.GetBattleInfo().CheckResurrectResistance() &&
           (LeavesSoul(slot) || slot.IsUnit(&Unit::IsWorldBoss) || slot.IsUnit(&Unit::IsWorldRaidBoss));
}

void LandWorldBoss(BattleSquadSlot& slot) {
    Battle& battle = Battlefield::Running();
    slot.actor.UA_visible(!battle.IsFirstWave());
    battle.After(0.1f, [&slot] {
        if (GameObject* board = slot.UA() ? slot.UA()->Object().Parent() : nullptr) {
            board->localPosition = {200, 10, board->localPosition.z};
        }
        slot.actor.UA_visible(true);
    });
    PlayNow(slot, ActorAni::SUMMON);
    if (battle.IsFirstWave()) return;
    BattleMotions::EarthQuakeStart();
    battle.After(1, BattleMotions::EarthQuakeStop);
}

// An event at the end of the boss's entrance stops both.
void HeraldRaidBoss() {
    BattleMotions::EarthQuakeStart();
    const GameObject* root = Battlefield::Running().Root();
    if (GameObject* display = root ? root->FindOptional("MapSet/46/1/eventDisplay_effect") : nullptr) {
        display->SetActive(true);
        Util::PlayChildrenParticle(*display);
    }
}

void EndWaveWhenFallen(const BattleSquadSlot& worldBoss) {
    UnitActor* model = worldBoss.actor.UA_UI();
    if (!model || !model->GetCA()) return;
    model->GetCA()->Object().GetOrAddComponent<AniEvent>().SetRoutine([battle = Ref(Battle::Instance())] {
        if (!battle || battle->state != BATTLE_STATE::ENEMY_DISAPPEARANCE) return;
        battle->scoreboard.ShowBonusScore();
        battle->SetState(BATTLE_STATE::WAVE_END);
    });
}

void CountHeroDeath() {
    if (Battlefield::IsIn(DUNGEON_CATEGORY::TOWER_OF_TREASURE)) {
        UserStat::MyStat().tower_info->SetHellMissionCondition(false);
    }
    if (Battlefield::IsIn(DUNGEON_CATEGORY::WORLD_RAID)) ++Game::worldRaidManager().worldRaidMissionDB.dieCount;
}

}  // namespace

void BattleSquadSlot::SetSTATUS(STATUS_TYPE next) {
    status = next;
    switch (next) {
        case STATUS_TYPE::SUMMONNING: Enter(); break;
        case STATUS_TYPE::DYING: StartDying(); break;
        case STATUS_TYPE::DIED: FinishDying(); break;
        case STATUS_TYPE::SOUL_BLOWING:
            bar.BSUI_visible(false);
            PlayNow(*this, ActorAni::BLOW_GHOST);
            effects.PlaySound("Battle_Character_GhostDisappear");
            break;
        case STATUS_TYPE::RETURN: PlayInAMoment(*this, ActorAni::RETURN); break;
        default: break;
    }
}

// --- The entrance. Most units come alive when its clip ends.

void BattleSquadSlot::Enter() {
    if (const gh::Unit* row = UnitRSC(); row && HasEntranceOfItsOwn(*row)) {
        EnterAsBoss(*row);
    } else if (!IsHeroSide() && Battlefield::IsIn(DUNGEON_CATEGORY::RUNE)) {
        status = STATUS_TYPE::ALIVE;
        PlayInAMoment(*this, ActorAni::SUMMON);
    } else if (!IsHeroSide() && Battlefield::IsIn(DUNGEON_CATEGORY::ADVANCE) && IsSummonPurpose() &&
               !Unit()->IsDoppelganger) {
        status = STATUS_TYPE::ALIVE;
        PlayNow(*this, ActorAni::SUMMON);
    } else {
        PlayInAMoment(*this, ActorAni::SUMMON);
    }
}

void BattleSquadSlot::EnterAsBoss(const gh::Unit& row) {
    if (row.IsWorldBoss()) return LandWorldBoss(*this);
    if (row.IsWorldRaidBossMain() && !Battlefield::IsFirstWave()) HeraldRaidBoss();
    if (!row.IsPetBoss()) status = STATUS_TYPE::ALIVE;
    actor.UA_visible(true);
    PlayNow(*this, ActorAni::SUMMON);
}

// --- Dying

void BattleSquadSlot::StartDying() {
    if (IsUnit(&gh::Unit::IsPetBoss) && Battlefield::IsFirstWave()) return StartDyingAsRestingPetBoss();

    if (buffDish.IsExistBuff_FASCINATED()) {
        awakenedSkillDish.GetBattleInfo().SetResurrectResistance();
        ShowText(InvocationType::REBIRTH_RESISTANCE);
    }
    AttackAfterDeath();

    // A revival buff keeps all buffs until it has acted. A death under it costs no mission, even if nothing may revive.
    const bool isCounted = !isSummoned && !buffDish.IsExistBuff_Revival_By_Die(), forGood = !RisesAgain(*this);
    if (forGood) LeaveTheFight();
    PlayNow(*this, ActorAni::DIE);
    if (IsHeroSide()) effects.PlaySound("Battle_Character_Death");
    if (isCounted && IsHeroSide()) CountHeroDeath();
    if (forGood && drop.HaveDrop()) drop.DropItem();

    effects.SetActiveBossAura(false);
    bar.HideExceptDamageFontInBSUI(true);
}

// This death wakes it.
void BattleSquadSlot::StartDyingAsRestingPetBoss() {
    ResetBuffsAtDeath();
    GetBattleSquad()->KillSummonUnits();
    PlayNow(*this, ActorAni::DIE);
    effects.SetActiveBossAura(false);
    bar.BSUI_visible(false);
    bar.HideExceptDamageFontInBSUI(true);
    effects.Play(&EFInfo::effectLastAttack);
    effects.PlaySound("Battle_PetDungeon_BossAwaken");
}

void BattleSquadSlot::LeaveTheFight() {
    ResetBuffsAtDeath();
    if (BSUIInfo* info = BSUI_INFO()) ReserveSkillIcon::StopReserveSkillIconUnitAll(*info);
    buttons.ShowState();

    const bool isWorldBoss = IsUnit(&gh::Unit::IsWorldBoss);
    if (isWorldBoss || IsUnit(&gh::Unit::IsWorldRaidBossMain)) GetBattleSquad()->KillSummonUnits();
    if (isWorldBoss) EndWaveWhenFallen(*this);
}

void BattleSquadSlot::FinishDying() {
    if (Battle* battle = Battle::Instance()) battle->ATB.queues.InitAttackQueue(*this);
    const gh::Unit* row = UnitRSC();
    if (!row) return;

    if (row->IsWorldBoss() || row->IsWorldRaidBoss()) {
        RebirthByBuff(false);
        if (status == STATUS_TYPE::DIED) {
            actor.SetAniState(row->IsWorldBoss() ? CHAR_ANI_STATE::CHAR_ANI_IDLE : CHAR_ANI_STATE::CHAR_ANI_B_DIE_LOOP);
        }
    } else if (LeavesSoul(*this)) {
        LeaveOwner();
        BecomeSoul();
    } else if (IsSummonPurpose()) {
        LeaveOwner();
        bar.BSUI_visible(false);
        actor.UA_visible(false);
    }
}

void BattleSquadSlot::LeaveOwner() const {
    if (BattleSquadSlot* owner = OwnerSlot()) owner->RemoveSummonID(unit_id);
}

// A revival buff acts when the soul has appeared.
void BattleSquadSlot::BecomeSoul() {
    bar.BSUI_visible(false);
    effects.EF_visible();
    actor.ReturnUA();
    substitute.ClearSkillInterruptUnit();
    actor.SetUA(actor.Pick_SoulUA());
    actor.SetSizeType();
    use_type == SquadUse::FOR_BATTLE ? actor.UA_Ghost_visible(true) : actor.UA_visible(true);
    PlayNow(*this, ActorAni::GHOST_SUMMON);
}

}  // namespace gh
