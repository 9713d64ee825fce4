/*
 * Holds what one place of the grid knows about its unit: hit points, shield, action gauge and
 * status, and hands each change on to the bar that shows it. Units and squads are not kept but
 * looked up through Battlefield by use, side and unit id at each call, so the answers follow the
 * present id and can be none. Damage and healing enter through ApplyDamage, where the shield takes
 * its share; the rest reaches the bar, and for world bosses the score, through SetHP_DELAY. Init
 * empties the slot, and SetDefaultStat can give full hit points only after a new unit id is set.
 */
#include "battle/squads/BattleSquadSlot.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/BattleScoreboard.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/presentation/EFInfo.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"
#include "battle/squads/Required.h"
#include "core/SaturatingAdd.h"
#include "data/schema/DungeonRows.h"
#include "engine/audio/AudioSource.h"
#include "features/worldraid/WorldRaidManager.h"

namespace gh {
namespace {

constexpr std::string_view kEffectTextClip = "Buff_font_UP_Blue";

}  // namespace

BattleSquadSlot::BattleSquadSlot(SquadSide side, SquadUse use, bool summoned)
    : squad_type(side), use_type(use), isSummoned(summoned) {}

// --- Filling and emptying

void BattleSquadSlot::Init() {
    for (SkillCoolTime& coolTime : skillCoolTimes) coolTime = {};  // The next unit may have no button.
    // Everything shown is released before ResetStat, because from then on Unit() looks for id 0
    // instead of the old unit.
    actor.ReturnUA();
    substitute.ClearSkillInterruptUnit();
    rewardBar.UnsetRewardUI();
    bar.UnsetBattleUI();
    counters.UnsetSkillCounterUI();
    drop.UnsetDropItem();
    effects.UnsetBattleEffect();

    ResetStat();
    status = STATUS_TYPE::NONE;
    max_hp = smallest_hp = 0;
    summonedIDs.clear();
    ownerID = 0;
    ResetBuffs(true);
}

// Clears only the identity and the hit points. The maximum, the lowest mark and the status stay,
// which is why Init resets them itself.
void BattleSquadSlot::ResetStat() {
    unit_id = 0;
    rsc_id = 0;
    hp = 0;
}

// The side follows from the sign of the id: below 0 is an enemy. An id of 0 gives the hero side.
void BattleSquadSlot::SetType() {
    squad_type = unit_id < 0 ? SquadSide::ENEMY : SquadSide::HERO;
}

void BattleSquadSlot::SetDefaultStat() {
    if (!IsExistUnit()) return;
    // The lowest mark starts at the full hit points, so a boss scores from its first loss on.
    smallest_hp = max_hp = hp = Required(Unit(), "The unit of a slot").MAX_HP();
    status = STATUS_TYPE::ALIVE;
}

// The hit points come from the caller; the unit's own MAX_HP is not asked.
void BattleSquadSlot::SetSecretBossUnit(int32_t hitPoints) {
    max_hp = hp = hitPoints;
    status = STATUS_TYPE::ALIVE;
}

// --- Where it is

QFUnitInstance* BattleSquadSlot::Unit() const {
    return Battlefield::Unit(use_type, unit_id);
}

const gh::Unit* BattleSquadSlot::UnitRSC() const {
    const QFUnitInstance* unit = Unit();
    return unit ? unit->RSC() : nullptr;
}

BattleSquad* BattleSquadSlot::HeroSquad() const {
    return Battlefield::Squad(use_type, SquadSide::HERO);
}

BattleSquad* BattleSquadSlot::EnemySquad() const {
    return Battlefield::Squad(use_type, SquadSide::ENEMY);
}

BattleSquad* BattleSquadSlot::GetBattleSquad() const {
    return Battlefield::Squad(use_type, squad_type);
}

BattleSquad* BattleSquadSlot::GetOpponentBattleSquad() const {
    return IsHeroSide() ? EnemySquad() : HeroSquad();
}

BattleBundle& BattleSquadSlot::Bundle() const {
    return Battlefield::Bundle(use_type);
}

// An owner is sought only in the slot's own squad, and an ownerID of 0 means there is none.
BattleSquadSlot* BattleSquadSlot::OwnerSlot() const {
    const BattleSquad* own = ownerID != 0 ? GetBattleSquad() : nullptr;
    return own ? own->GetSlot(ownerID) : nullptr;
}

int BattleSquadSlot::GetSlotCampBoardIndex() const {
    const BattleSquad* own = GetBattleSquad();
    return own ? own->IndexOfMain(this) : -1;
}

// Goes by the unit, while GetSlotCampBoardIndex goes by the slot itself.
GameObject* BattleSquadSlot::GetUnitCampBoard() const {
    const BattleSquad* own = GetBattleSquad();
    const int index = own ? own->IndexOfPosition(this) : -1;
    return index >= 0 ? own->GetCamp(index) : nullptr;
}

// A target that does not stand in the opposing squad counts as being in its front line.
int BattleSquadSlot::GetDistance(const BattleSquadSlot& target) const {
    const auto lineOf = [](const BattleSquad* squad, const BattleSquadSlot& slot) {
        // A slot that is not found has index -1, and -1 / 3 is 0 in integer division, which is the
        // front line.
        return squad ? squad->IndexOfPosition(&slot) / BattleSquad::BATTLE_SQUAD_COLUMN : 0;
    };
    return lineOf(GetBattleSquad(), *this) + lineOf(GetOpponentBattleSquad(), target) + 1;
}

// Counted from the target's point of view: the living of the squad that faces it.
int BattleSquadSlot::GetRemainEnemy(const BattleSquadSlot& target) const {
    const BattleSquad* opponents = target.GetOpponentBattleSquad();
    return opponents ? opponents->SquadAliveCount() : 0;
}

BattleSquadSlot::BattleAlign BattleSquadSlot::GetBattleAlign() const {
    // A model's mirroring shows in the sign of its x scale. Unmirrored heroes look right and
    // unmirrored enemies left, and a slot without a model is taken as unmirrored.
    const float scale = actor.UA_UI() ? actor.UA_UI()->Object().localScale.x : 1;
    const bool looksLeft = IsHeroSide() ? scale < 0 : scale > 0;
    return looksLeft ? BattleAlign::LEFT : BattleAlign::RIGHT;
}

// --- What shows it

UnitActor* BattleSquadSlot::UA() const {
    // While a substitute stands in, its model replaces the slot's own. EF and EF_INFO switch on
    // the same condition and CA goes through here, so model, animation and effects belong to the
    // same figure.
    return substitute.isSkillInterruptUnit() ? substitute.dreamUA.get() : actor.UA_UI();
}

ZORCharAnimation* BattleSquadSlot::CA() const {
    UnitActor* model = UA();
    return model ? model->GetCA() : nullptr;
}

GameObject* BattleSquadSlot::EF() const {
    return substitute.isSkillInterruptUnit() ? substitute.sdefObject_summon : effects.sdefObject;
}

EFInfo* BattleSquadSlot::EF_INFO() const {
    return substitute.isSkillInterruptUnit() ? substitute.effInfo_summon : effects.efInfo;
}

QFBattleDamage* BattleSquadSlot::BattleDamage() const {
    return bar.bsuiInfo ? bar.bsuiInfo->BATTLE_DAMAGE() : nullptr;
}

AudioSource* BattleSquadSlot::Audio_src() const {
    const int index = GetSlotCampBoardIndex();
    // An index of 0 or more means the squad was found, so it is not tested again.
    const GameObject* camp = index >= 0 ? GetBattleSquad()->GetCamp(index) : nullptr;
    return camp ? camp->GetComponent<AudioSource>() : nullptr;
}

void BattleSquadSlot::ShowText(InvocationType text) const {
    if (bar.bsuiInfo) bar.bsuiInfo->AddEffectFont(text, kEffectTextClip);
}

void BattleSquadSlot::ShowPatternText(int32_t pattern) const {
    if (bar.bsuiInfo) bar.bsuiInfo->AddEffectFont(pattern, kEffectTextClip);
}

// Does not enable the display; PlayNumbers does that, so several numbers can be queued first.
void BattleSquadSlot::QueueNumber(const BattleDamageInfo& number, BattleSquadSlot* attacker) const {
    if (QFBattleDamage* display = BattleDamage()) display->AddDamage(false, {&number, 1}, attacker);
}

void BattleSquadSlot::PlayNumber(const BattleDamageInfo& number) const {
    if (QFBattleDamage* display = BattleDamage()) display->SetDamage(false, {&number, 1}, nullptr);
    PlayNumbers();
}

void BattleSquadSlot::PlayNumbers() const {
    if (QFBattleDamage* display = BattleDamage()) display->SetEnable(true);
}

// --- Hit points, shield and action gauge

int32_t BattleSquadSlot::SHIELD_MAX() const {
    const QFUnitInstance* unit = Unit();
    return unit ? unit->ability.fEnvAbility.SHIELD_MAX() : 0;
}

int32_t BattleSquadSlot::HP_WITH_SHIELD() const {
    // Stops at the limit of the type instead of wrapping round when both are huge.
    return SaturatingAdd(hp, shield);
}

// Needs a max_hp above 0. An emptied slot has 0 in both, and that division gives no number.
float BattleSquadSlot::RemainHPRate() const {
    return static_cast<float>(hp) / static_cast<float>(max_hp);
}

void BattleSquadSlot::SetRemainHPRate(float rate) {
    // The floor of 1 keeps a low rate from killing: 0.5 of 250 gives 125, but 0.001 of 99
    // truncates to 0 and becomes 1.
    SetHP_DIR(std::max(TruncateToInt(static_cast<float>(max_hp) * rate), 1));
}

void BattleSquadSlot::SetHP_DIR(int32_t value) {
    hp = value;
    // Lowers the mark without scoring, so what a boss loses this way is not scored later either.
    smallest_hp = std::min(smallest_hp, hp);
    if (UA()) bar.ShowHP(false);
}

void BattleSquadSlot::SetHP_DELAY(int32_t value) {
    // Without a model or a bar the hit points stay as they are.
    if (!UA() || !bar.bsuiObject) return;
    const int32_t before = std::exchange(hp, value);
    bar.ShowHP(true);
    if (IsUnit(&gh::Unit::IsWorldBoss) || IsUnit(&gh::Unit::IsWorldRaidBoss)) ScoreBossDamage(before);
}

// Only what takes a boss lower than it has ever been scores, so its healing cannot be farmed.
void BattleSquadSlot::ScoreBossDamage(int32_t before) {
    if (hp >= smallest_hp) return;
    // With the mark at 800, a boss healed to 900 and then struck down to 750 scores 50, not 150.
    // Struck only to 850, it scores nothing.
    const int32_t score = std::exchange(smallest_hp, hp) - hp;
    // A change that is no loss may still move the mark, but shows no score.
    if (hp >= before) return;
    Battlefield::Running().scoreboard.ShowScoreAni(score);
    if (IsUnit(&gh::Unit::IsWorldBoss)) bar.BossGaugeAni();
}

void BattleSquadSlot::SetSHIELD_DIR(int32_t value) {
    shield = value;
    bar.ShowShield();
}

void BattleSquadSlot::SetSHIELD_DELAY(int32_t value) {
    shield = value;
    bar.ShowShieldTrailing();
}

void BattleSquadSlot::SetADDED_ACTION_SPEED(int32_t value) {
    added_action_speed = value;
    bar.ShowActionSpeed();
}

void BattleSquadSlot::ResetActionGauge() {
    SetADDED_ACTION_SPEED(0);
    bar.StopActionSpeedGaugeAni();
}

// A blow wakes a sleeper even when the shield takes all of it. A tick does not.
void BattleSquadSlot::ApplyDamage(int32_t amount, bool heal, bool continuous, bool onlyHp) {
    if (amount > 0 && !heal && !continuous) buffDish.UnspellPattern(SkillPatternInfo::SLEEP);

    int32_t loss = heal ? -amount : amount;
    // With 100 hit points and a shield of 30, a blow of 50 empties the shield and leaves a loss of
    // 20. Healing and onlyHp pass the shield by.
    if (shield > 0 && !heal && !onlyHp) {
        const int32_t absorbed = std::min(shield, amount);
        SetSHIELD_DELAY(shield - absorbed);
        loss -= absorbed;
    }
    // A blow that the shield absorbs whole is not reported.
    if (loss > 0 && !heal) ReportRaidDamage();
    // Healing stops at max_hp and damage at 0. A loss of 0 still goes through, so the bar is shown
    // then too.
    SetHP_DELAY(std::max(std::min(SaturatingAdd(hp, -loss), max_hp), 0));
}

void BattleSquadSlot::ReportRaidDamage() const {
    // It is the struck hero that reports, with its own id and without the amount.
    if (IsHeroSide() && Battlefield::IsIn(DUNGEON_CATEGORY::WORLD_RAID)) {
        Game::worldRaidManager().worldRaidMissionDB.AddDamage(unit_id);
    }
}

// --- Its state

bool BattleSquadSlot::IsDiedUnit() const {
    // Hit points of 0 count as dead before the status has caught up. An emptied slot has 0 as
    // well, so it also answers true.
    return status == STATUS_TYPE::DYING || status == STATUS_TYPE::DIED || hp == 0;
}

bool BattleSquadSlot::IsVanishedDueToDeath() const {
    // Stricter than IsDiedUnit: a unit that is still DYING has not vanished yet.
    return status == STATUS_TYPE::DIED && hp == 0;
}

bool BattleSquadSlot::IsStabilizedState() const {
    return status != STATUS_TYPE::SUMMONNING && status != STATUS_TYPE::DYING;
}

CHAR_ANI_STATE BattleSquadSlot::AniState() const {
    const ZORCharAnimation* driver = CA();
    return driver ? driver->AniState() : CHAR_ANI_STATE::CHAR_ANI_NONE;
}

bool BattleSquadSlot::IsStunning() const {
    return CA() && CA()->IsStunning();
}

bool BattleSquadSlot::IsStandingStill() const {
    return AniState() == CHAR_ANI_STATE::CHAR_ANI_IDLE || AniState() == CHAR_ANI_STATE::CHAR_ANI_B_STUN;
}

bool BattleSquadSlot::IsPreparedSlotForFighting() const {
    // A slot without a model has nothing to wait for and counts as ready.
    return !CA() || (AniState() == CHAR_ANI_STATE::CHAR_ANI_IDLE && status == STATUS_TYPE::ALIVE);
}

bool BattleSquadSlot::IsUnitStateSkillAvailable() const {
    return IsExistLivingUnit() && !buffDish.IsActiveSkillSealed();
}

bool BattleSquadSlot::IsFriendAndDisableSkillAI() const {
    return IsHeroSide() && member_type == MEMBER_TYPE::FRIEND && !Battlefield::Running().Enable_FriendSKillAI;
}

bool BattleSquadSlot::IsChangeSlotAndDisableSkillAI() const {
    return IsHeroSide() && member_type == MEMBER_TYPE::MEMBER &&
           Battlefield::Running().queries.IsDisableSkillAI(unit_id);
}

bool BattleSquadSlot::IsAtHalfHP() const {
    // The half is rounded down: of 101 it is 50, so 50 qualifies and 51 does not. The slot must
    // have a unit.
    return hp <= FloorToInt(static_cast<float>(Required(Unit(), "The unit of a slot").MAX_HP()) * 0.5f);
}

// Asks the unit's row through the given member function, and answers false when there is no row,
// so callers need no test of their own.
bool BattleSquadSlot::IsUnit(bool (gh::Unit::*isOfKind)() const) const {
    const gh::Unit* row = UnitRSC();
    return row && (row->*isOfKind)();
}

bool BattleSquadSlot::IsSummonPurpose() const {
    const gh::Unit* row = UnitRSC();
    return row && row->Purpose() == gh::Unit::PurposeType::SUMMON;
}

bool BattleSquadSlot::IsFirstWavePetBoss() const {
    return !IsHeroSide() && Battlefield::IsIn(DUNGEON_CATEGORY::PET) && Battlefield::IsFirstWave() &&
           IsUnit(&gh::Unit::IsPetBoss);
}

bool BattleSquadSlot::IsFirstWaveAdvanceSummon() const {
    // Unlike the pet boss test above, this one does not ask for the side.
    return Battlefield::IsIn(DUNGEON_CATEGORY::ADVANCE) && Battlefield::IsFirstWave() && IsSummonPurpose();
}

}  // namespace gh
