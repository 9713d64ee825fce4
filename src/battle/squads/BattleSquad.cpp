/*
 * Keeps the slots of one side of a battle, fills them from a party or an enemy wave, and answers
 * what the rest of the battle asks about them. The slots are owned by slots_, while squad holds
 * plain pointers in the order of positions. A unit_id of 0 marks an empty slot. The lists of
 * occupied, living, dead or unsealed slots are built afresh on each call and keep the order of
 * squad; the look-ups, counts and questions are mostly small tests on these lists.
 */
#include "battle/squads/BattleSquad.h"

#include <algorithm>
#include <ranges>

#include "battle/buffs/BuffSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleQueries.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/squads/Battlefield.h"
#include "battle/squads/Required.h"
#include "features/parties/Party.h"

namespace gh {
namespace {

SlotList SlotsWhere(const auto& slots, auto&& matches) {
    SlotList chosen;
    for (BattleSquadSlot* slot : slots) {
        // std::invoke lets callers pass a member function of the slot as well as a lambda.
        if (std::invoke(matches, slot)) chosen.push_back(slot);
    }
    return chosen;
}

int CountWhere(const auto& slots, auto&& matches) {
    return static_cast<int>(std::ranges::count_if(slots, matches));
}

int IndexWhere(const auto& slots, auto&& matches) {
    const auto found = std::ranges::find_if(slots, matches);
    // No match gives -1, which callers must rule out before they use the result as an index.
    return found != std::ranges::end(slots) ? static_cast<int>(found - std::ranges::begin(slots)) : -1;
}

BattleSquadSlot* FirstWhere(const auto& slots, auto&& matches) {
    const auto found = std::ranges::find_if(slots, matches);
    return found != std::ranges::end(slots) ? *found : nullptr;
}

BattleSquadSlot* NthOf(const SlotList& slots, int order) {
    // An order outside the list gives null. With three slots, order 2 is the last, and both 3 and
    // -1 find nothing.
    return order >= 0 && order < std::ssize(slots) ? slots[static_cast<size_t>(order)] : nullptr;
}

auto HasUnitId(int64_t unitId) {
    return [unitId](const BattleSquadSlot* slot) { return slot->unit_id == unitId; };
}

bool HasReadyButton(const BattleSquadSlot* slot) {
    return slot->IsExistSkillWithFullCooltime(0) || slot->IsExistSkillWithFullCooltime(1);
}

// Most summons just vanish; all others have to finish falling.
bool HasFallen(const BattleSquadSlot* slot) {
    using enum CHAR_ANI_STATE;
    if (!slot->IsDiedUnit()) return false;
    const CHAR_ANI_STATE state = slot->AniState();
    // A dead unit without an animation, or with an idle one, has nothing left to show and counts
    // as fallen at once. An ordinary unit otherwise counts only when its death has reached the
    // loop at the end.
    if (state == CHAR_ANI_NONE || state == CHAR_ANI_IDLE) return true;
    return slot->IsSummonPurpose() ? !slot->IsFirstWaveAdvanceSummon() : state == CHAR_ANI_B_DIE_LOOP;
}

void TakeUnit(BattleSquadSlot& slot, const QFUnitInstance& unit, UnitSize size) {
    // The setters at the end take no arguments, so the id, level and size have to be in the slot
    // before they are called. The caller has set unit_id already.
    slot.isSummoned = false;  // A summon may have stood here in an earlier wave.
    slot.rsc_id = unit.rsc_id;
    slot.lv = unit.lv;
    slot.unit_battle_size_type = size;
    slot.SetType();
    slot.SetDefaultStat();
    slot.SetSkillCooltimes();
}

}  // namespace

BattleSquad::BattleSquad(TYPE side, USE_TYPE use, bool bSummon) : type(side), use_type(use) {
    for (size_t index = 0; index < squad.size(); ++index) {
        // The slots stay at their addresses for the life of the squad. Only the pointers in squad
        // change places, so pointers to slots held elsewhere survive a swap.
        slots_[index] = std::make_unique<BattleSquadSlot>(side, use, bSummon);
        squad[index] = slots_[index].get();
    }
}

// --- Filling

void BattleSquad::ClearSquad(bool bSetting) {
    for (BattleSquadSlot* slot : squad) slot->Init();
    if (bSetting) FindCamp();
}

void BattleSquad::SetSquad_FromParty(const Party& party) {
    Battlefield::Running().queries.ClearCachingUnitList();
    for (size_t index = 0; index < party.partySlotList.size(); ++index) {
        BattleSquadSlot& slot = *squad.at(index);
        slot.Init();
        // The id comes first, since IsExistUnit and Unit below can only go by what the slot holds.
        slot.unit_id = party.partySlotList[index].unit_id;
        if (!slot.IsExistUnit()) continue;
        using enum BattleSquadSlot::MEMBER_TYPE;
        slot.member_type = slot.unit_id == party.friend_unitid ? FRIEND : MEMBER;
        if (QFUnitInstance* hero = slot.Unit())
            TakeUnit(slot, *hero, UnitSize::NORMAL);
        else
            slot.Init();  // The server's party may name one whom the client does not know.
    }
    FinishFilling();
}

void BattleSquad::SetSquad_FromBattleEnemy(const BattleEnemy& curBE) {
    Battlefield::Running().queries.ClearCachingUnitList();
    ClearSquad(false);
    for (const BattleEnemyUnitInfo* enemy : curBE.battleEnemyUnitInfoList) {
        // Positions in the enemy data count from 1, so pos 1 fills index 0. A pos of 0 would turn
        // into a huge index, which at() rejects with an exception.
        BattleSquadSlot& slot = *squad.at(static_cast<size_t>(enemy->pos - 1));
        slot.unit_id = enemy->unitid;
        slot.bonus_num = enemy->bonus_num;
        TakeUnit(slot, Required(curBE.GetUnit(enemy->unitid).get(), "An enemy of the wave"),
                 static_cast<UnitSize>(enemy->size));
        slot.SetADDED_ACTION_SPEED(0);
        slot.SetSHIELD_DIR(0);
    }
    FinishFilling();
}

void BattleSquad::FinishFilling() {
    // Taken once the slots are filled, so units that fall or are summoned later do not change this
    // number.
    squad_cnt_when_starting = SquadCount();
    SetBattleBuff();
}

void BattleSquad::ResetSquadStat() {
    for (BattleSquadSlot* slot : squad) slot->ResetStat();
}

void BattleSquad::SwapSlot(BattleSquadSlot& first, BattleSquadSlot& second) {
    // Both slots must belong to this squad; a stranger yields -1, and at() throws. The second swap
    // gives squad_type back to the position, so the units change places but each position keeps
    // its own.
    std::swap(squad.at(static_cast<size_t>(IndexOfMain(&first))), squad.at(static_cast<size_t>(IndexOfMain(&second))));
    std::swap(first.squad_type, second.squad_type);
}

// --- Some of its slots

SlotList BattleSquad::Occupied() const {
    return SlotsWhere(squad, [](const BattleSquadSlot* slot) { return slot->unit_id != 0; });
}

SlotList BattleSquad::Living() const {
    return SlotsWhere(squad, &BattleSquadSlot::IsExistLivingUnit);
}

SlotList BattleSquad::Dead() const {
    // Empty slots are dropped first, so IsDiedUnit is asked only of slots that hold a unit.
    return SlotsWhere(Occupied(), &BattleSquadSlot::IsDiedUnit);
}

SlotList BattleSquad::Unsealed() const {
    return SlotsWhere(squad, &BattleSquadSlot::IsUnitStateSkillAvailable);
}

FixedList<QFUnitInstance*, BattleSquad::BATTLE_SQUAD_TOTAL> BattleSquad::Units() const {
    FixedList<QFUnitInstance*, BATTLE_SQUAD_TOTAL> units;
    for (const BattleSquadSlot* slot : squad) {
        if (QFUnitInstance* unit = slot->Unit()) units.push_back(unit);
    }
    return units;
}

// --- Look-ups

BattleSquadSlot* BattleSquad::GetSlotByOrder(int order) const {
    // Orders skip empty slots, positions do not. With the ids 7, 0 and 9 in the squad, order 1 is
    // the slot of 9, whose index in squad is 2.
    return NthOf(Occupied(), order);
}

BattleSquadSlot* BattleSquad::GetAliveSlotByOrder(int order) const {
    return NthOf(Living(), order);
}

BattleSquadSlot* BattleSquad::GetDiedSlotByOrder(int order) const {
    return NthOf(Dead(), order);
}

BattleSquadSlot* BattleSquad::GetSkillAvailableSlotByOrder(int order) const {
    // Needs a skill whose cooldown is full, besides a unit able to use skills. The reservable
    // look-up below leaves the cooldown out.
    return NthOf(SlotsWhere(Unsealed(), HasReadyButton), order);
}

BattleSquadSlot* BattleSquad::GetSkillReservableSlotByOrder(int order) const {
    return NthOf(Unsealed(), order);
}

BattleSquadSlot* BattleSquad::GetSlot(int64_t unitId) const {
    // Zero is refused because it would match an empty slot. The search runs from the back, so of
    // two slots with the same id the later one is found, whereas IndexOfMain finds the earlier
    // one.
    return unitId != 0 ? FirstWhere(squad | std::views::reverse, HasUnitId(unitId)) : nullptr;
}

BattleSquadSlot* BattleSquad::GetSlot(const QFUnitInstance* unit) const {
    // Without the test for null, a null unit would match the first empty slot.
    return FirstWhere(squad, [=](const BattleSquadSlot* slot) { return unit && slot->Unit() == unit; });
}

// A unit can fall while its substitute stands in, so its own model finds the slot too.
BattleSquadSlot* BattleSquad::GetSlotOfUnitActor(const UnitActor* actor) const {
    if (!actor) return nullptr;
    return FirstWhere(squad,
                      [=](const BattleSquadSlot* slot) { return slot->actor.UA_UI() == actor || slot->UA() == actor; });
}

BattleSquadSlot* BattleSquad::GetFriend() const {
    return FirstWhere(squad | std::views::reverse, [](const BattleSquadSlot* slot) {
        return slot->member_type == BattleSquadSlot::MEMBER_TYPE::FRIEND;
    });
}

BattleSquadSlot* BattleSquad::GetSlotOfBonusMob() const {
    if (type != TYPE::ENEMY) return nullptr;
    return FirstWhere(Occupied(), [](const BattleSquadSlot* slot) { return slot->bonus_num > 0; });
}

int BattleSquad::IndexOfMain(int64_t unitId) const {
    return IndexWhere(squad, HasUnitId(unitId));
}

int BattleSquad::IndexOfMain(const BattleSquadSlot* slot) const {
    return IndexWhere(squad, [=](const BattleSquadSlot* own) { return own == slot; });
}

int BattleSquad::IndexOfPosition(const BattleSquadSlot* slot) const {
    // The search goes by id and not by address, and an empty slot has no position, as its id of 0
    // would match the first empty one.
    return slot && slot->unit_id != 0 ? IndexOfMain(slot->unit_id) : -1;
}

int BattleSquad::IndexOfOrder(const BattleSquadSlot* slot) const {
    // An empty slot gets -1 here too, because Occupied holds no id of 0.
    return slot ? IndexWhere(Occupied(), HasUnitId(slot->unit_id)) : -1;
}

int BattleSquad::IndexOfOrderNotSummon(const BattleSquadSlot* slot) const {
    const auto isNoSummon = [](const BattleSquadSlot* own) { return !own->OwnerSlot(); };
    // Slots with an owner are summons and take no number. If the second of three occupied slots is
    // a summon, the third gets 1, and the summon itself gets -1.
    return slot ? IndexWhere(SlotsWhere(Occupied(), isNoSummon), HasUnitId(slot->unit_id)) : -1;
}

// --- Counts

int BattleSquad::SquadCount() const {
    // Counts the occupied slots by taking away those whose id is 0, whether their units live or
    // not.
    return BATTLE_SQUAD_TOTAL - CountWhere(squad, HasUnitId(0));
}

int BattleSquad::SquadAliveCount() const {
    return CountWhere(squad, &BattleSquadSlot::IsExistLivingUnit);
}

int BattleSquad::SquadDiedCount() const {
    return static_cast<int>(Dead().size());
}

int BattleSquad::SquadCountSkillAvailable() const {
    return CountWhere(Unsealed(), HasReadyButton);
}

int BattleSquad::SquadCountSkillReservable() const {
    return CountWhere(squad, &BattleSquadSlot::IsUnitStateSkillAvailable);
}

int BattleSquad::SummonedUnitCount() const {
    return CountWhere(squad, &BattleSquadSlot::IsSummonPurpose);
}

int BattleSquad::GetSummonedUnitCount() const {
    int dead = 0;
    for (const BattleSquadSlot* owner : Occupied()) {
        // Only dead summons are counted, by following the ids that each owner has noted. An id
        // that no slot holds any longer is passed over.
        dead += CountWhere(owner->summonedIDs, [this](const BattleSquadSlot::SummonData& summon) {
            const BattleSquadSlot* slot = GetSlot(summon.nID);
            return slot && slot->IsDiedUnit();
        });
    }
    return dead;
}

int BattleSquad::GetAttributeCount() const {
    return CountAttributes(Occupied());
}

int CountAttributes(const SlotList& slots) {
    FixedList<int32_t, 18> attributes;
    for (const BattleSquadSlot* slot : slots) {
        // Each attribute enters the list once, so slots with the attributes 1, 1 and 3 give 2. A
        // slot without a unit row adds nothing.
        if (const Unit* row = slot->UnitRSC()) attributes.push_unique(row->attribute);
    }
    return static_cast<int>(attributes.size());
}

int64_t BattleSquad::BiggestUnitID() const {
    // Stays 0 for an empty squad.
    int64_t biggest = 0;
    for (const BattleSquadSlot* slot : squad) biggest = std::max(biggest, slot->unit_id);
    return biggest;
}

// --- Questions

bool BattleSquad::IsExterminated() const {
    // Waits for the deaths to be shown, so it can turn true later than IsHPTotalZero. A squad
    // without units counts as exterminated.
    return std::ranges::all_of(squad,
                               [](const BattleSquadSlot* slot) { return slot->unit_id == 0 || HasFallen(slot); });
}

bool BattleSquad::IsHPTotalZero() const {
    return std::ranges::all_of(squad, [](const BattleSquadSlot* slot) {
        // Looks at the hit points alone and not at the animation. A unit at zero that a buff will
        // still revive keeps the answer at false.
        return slot->unit_id == 0 || (slot->HP() == 0 && !slot->buffDish.IsExistBuff_Revival_By_Die());
    });
}

bool BattleSquad::IsBossDied() const {
    return type == TYPE::ENEMY && std::ranges::any_of(squad, [](const BattleSquadSlot* slot) {
               return slot->unit_id != 0 && slot->unit_battle_size_type == UnitSize::BOSS &&
                      slot->STATUS() == BattleSquadSlot::STATUS_TYPE::DIED;
           });
}

bool BattleSquad::IsExist50PercentDamagedSlot() const {
    return std::ranges::any_of(Living(), &BattleSquadSlot::IsAtHalfHP);
}

bool BattleSquad::IsExistBuff() const {
    // The last argument is a projection: it picks buffDish out of each slot, and IsExistBuff is
    // then asked of that.
    return std::ranges::any_of(Living(), &BuffDish::IsExistBuff, &BattleSquadSlot::buffDish);
}

bool BattleSquad::IsExistDebuff() const {
    return std::ranges::any_of(Living(), &BuffDish::IsExistDebuff, &BattleSquadSlot::buffDish);
}

bool BattleSquad::IsExistBuffByBuffRscId(int32_t buffRscId) const {
    const Buff* row = BuffSys::GetRSC(buffRscId);
    // Compares patterns and not ids, so another buff with the same pattern counts as well. An
    // unknown id has no row and answers false.
    return row &&
           FirstWhere(Living(), [=](const auto* slot) { return slot->buffDish.IsExistBuffPattern(row->Pattern()); });
}

bool BattleSquad::IsHaveUnit(int32_t unitRscId) const {
    return std::ranges::any_of(Living(),
                               [=](const BattleSquadSlot* slot) { return slot->Unit()->rsc_id == unitRscId; });
}

bool BattleSquad::IsSoulsBlowing() const {
    return std::ranges::count(squad, BattleSquadSlot::STATUS_TYPE::SOUL_BLOWING, &BattleSquadSlot::STATUS) > 0;
}

bool BattleSquad::IsPreparedSquadForFighting() const {
    // True for a squad without units, as all_of finds nobody who is unprepared.
    return std::ranges::all_of(Occupied(), &BattleSquadSlot::IsPreparedSlotForFighting);
}

bool BattleSquad::IsInitialStat() const {
    // A missing member or a single lost hit point makes this false. Empty slots are compared too,
    // so their HP and MAX_HP must be equal.
    return Battlefield::Running().BattleParty().MemberCount() == UnitCount() &&
           std::ranges::all_of(squad, [](const BattleSquadSlot* slot) { return slot->HP() == slot->MAX_HP(); });
}

}  // namespace gh
