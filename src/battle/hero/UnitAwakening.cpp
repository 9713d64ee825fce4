/*
 * Decides which awakened skills a hero has and which of them are awake. A skill wakes when the
 * jewels in its equipment type meet its shape and level conditions, or without them for certain
 * units while IsFightingMonsters() holds. Legend jewels work separately: SetLegendAwakendSkill
 * groups them over the worn pieces, turns the groups into skills and stores these in
 * legendAwakenSkillList. That list is a snapshot, so it has to be rebuilt after worn jewels
 * change, before FindLegendAwakenSkill or GetJewelLegend is asked.
 */
#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "battle/targeting/AwakenedSkillBattleControl.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "data/schema/GhRSC.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/QFJewelInstance.h"

namespace gh {
namespace {

// Purposes listed here have to earn their awakening with jewels; for others IsAwakening waives the
// jewels while IsFightingMonsters() holds.
bool AwakensByJewels(const Unit& row) {
    using enum Unit::PurposeType;
    static constexpr Unit::PurposeType kWearers[] = {HERO_NORMAL, HERO_LEGEND, HERO_GOD, HERO_TUTORIAL,
                                                     STRENGTHEN_MONSTER};
    return std::ranges::count(kWearers, row.Purpose()) > 0;
}

bool WearsJewelsFor(const QFUnitInstance& hero, const AwakenedSkill& skill) {
    // A working copy that the checks below use up: a matched jewel is taken out, so two conditions
    // of the same shape need two jewels. A skill without conditions passes at once.
    auto jewels = hero.GetJewelList_by_EquipType_and_ConditionLV(skill.Condition_Equipment(), skill.condition_lv);
    for (auto index = static_cast<int32_t>(skill.awakeningJewelCondition.size()); index-- > 0;) {
        if (!QFUnitInstance::IsSufficientConditionAwakening(skill, index, jewels)) return false;
    }
    return true;
}

// Goes by index, so the lowest fitting slot wins; slots without a skill are passed over.
const AwakenedSkill* FirstOwnSkill(const QFUnitInstance& hero, auto fits) {
    for (int32_t index = 0; index < hero.RealAwakenedSkillCount(); ++index) {
        const AwakenedSkill* skill = hero.GetRealAwakendSkill(index);
        if (skill && fits(*skill)) return skill;
    }
    return nullptr;
}

struct LegendJewelGroup {
    int32_t id;
    int32_t jewels;
};

// In the order of each group's last jewel.
std::vector<LegendJewelGroup> WornLegendGroups(const QFUnitInstance& hero) {
    std::vector<LegendJewelGroup> groups;
    for (const QFEquipmentInstance* piece : hero.WornPieces()) {
        if (!piece) continue;
        for (const Socket& socket : piece->jewel_socket) {
            if (!socket.jewel || !socket.jewel->IsLegend()) continue;
            LegendJewelGroup group{socket.jewel->extend_skill_group_id, 1};
            if (const auto seen = std::ranges::find(groups, group.id, &LegendJewelGroup::id); seen != groups.end()) {
                // The earlier count is read before the erase, which invalidates the iterator.
                // Erasing and appending again moves the group to the end: jewels of groups 7, 9, 7
                // give group 9 with 1 jewel, then group 7 with 2.
                group.jewels += seen->jewels;
                groups.erase(seen);
            }
            groups.push_back(group);
        }
    }
    return groups;
}

// A group's list has one entry for each number of jewels, and 0 where that number brings nothing new.
const AwakenedSkill* LegendSkillOf(const LegendJewelGroup& group) {
    const LegendEffect* effect = Game::RSC().legend_effect->GetLegendEffect(group.id);
    if (!effect) return nullptr;
    // Starts at the entry for the number of jewels worn, capped at the list's length, and steps
    // down to the nearest nonzero one. With entries 0, 501, 0, 502 and 3 jewels it begins at the
    // third, finds 0, and settles on 501.
    for (auto reached = std::min<int64_t>(group.jewels, std::ssize(effect->awakenSkillList)); reached-- > 0;) {
        if (const int32_t skillId = effect->awakenSkillList[reached]) return AwakenedSkillSys::GetRSC(skillId);
    }
    return nullptr;
}

}  // namespace

int32_t QFUnitInstance::RealAwakenedSkillCount() const {
    const Unit* row = RSC();
    return row ? row->GetAwakenedSkillCount() : 0;
}

const AwakenedSkill* QFUnitInstance::GetRealAwakendSkill(int32_t index) const {
    if (index < 0 || index >= std::min(RealAwakenedSkillCount(), Unit::awakened_skill_max)) return nullptr;
    // Advancement replaces single slots; where it has nothing for this index, the row's own skill
    // stays.
    const AwakenedSkill* advanced =
        IsAdvanced() ? UnitSys::GetAdvancedSkill_For_AwakenedSkillChange(Row(), index) : nullptr;
    return advanced ? advanced : UnitSys::GetAwakenedSkill(Row(), index);
}

int32_t QFUnitInstance::HiddenAwakendSkillCount() const {
    const Unit* row = RSC();
    return row ? static_cast<int32_t>(row->hidden_awakened_skill_id_list.size()) : 0;
}

const AwakenedSkill* QFUnitInstance::GetHiddenAwakendSkill(int32_t index) const {
    if (index < 0 || index >= HiddenAwakendSkillCount()) return nullptr;
    return AwakenedSkillSys::GetRSC(Row().hidden_awakened_skill_id_list[index]);
}

const AwakenedSkill* QFUnitInstance::GetAwakenedSkillByEquipmentType(EQUIPMENT_TYPE type) const {
    return FirstOwnSkill(*this, [type](const AwakenedSkill& skill) { return skill.Condition_Equipment() == type; });
}

bool QFUnitInstance::IsAwakening(const AwakenedSkill& skill) const {
    // Jewels are enough for any unit. Without them, a skill is awake just while
    // IsFightingMonsters() holds, and then for a doppelganger or a purpose outside the jewel
    // wearers.
    return WearsJewelsFor(*this, skill) || (IsFightingMonsters() && (IsDoppelganger || !AwakensByJewels(Row())));
}

bool QFUnitInstance::IsAwakening(int32_t index) const {
    const AwakenedSkill* skill = GetRealAwakendSkill(index);
    return skill && IsAwakening(*skill);
}

bool QFUnitInstance::IsAwakening(EQUIPMENT_TYPE type) const {
    const AwakenedSkill* skill = GetAwakenedSkillByEquipmentType(type);
    return skill && IsAwakening(*skill);
}

// Jewels keep their socket positions, and a socket that is empty or holds a jewel below the level
// stays null, so readers must check each entry. With no piece of that type the list is all null.
QFUnitInstance::JewelList QFUnitInstance::GetJewelList_by_EquipType_and_ConditionLV(EQUIPMENT_TYPE type,
                                                                                    int32_t level) const {
    JewelList jewels{};
    const auto piece = GetEquipment(type);
    for (size_t socket = 0; piece && socket < std::min(piece->jewel_socket.size(), jewels.size()); ++socket) {
        const QFJewelInstance* jewel = piece->jewel_socket[socket].jewel.get();
        if (jewel && jewel->powerup_lv >= level) jewels[socket] = jewel;
    }
    return jewels;
}

// Clears the matched entry in the caller's list so that it can't meet a second condition. The
// search runs from the last socket; on failure the list is left as it was.
bool QFUnitInstance::IsSufficientConditionAwakening(const AwakenedSkill& skill, int32_t index, JewelList& jewels) {
    const Jewel::JEWEL_SHAPE shape = skill.awakeningJewelCondition[index].shape;
    const auto found = std::find_if(jewels.rbegin(), jewels.rend(), [shape](const QFJewelInstance* jewel) {
        const Jewel* row = jewel ? jewel->RSC() : nullptr;
        return row && row->Shape() == shape;
    });
    if (found == jewels.rend()) return false;
    *found = nullptr;
    return true;
}

int32_t QFUnitInstance::AwakeningSkillCount(bool bOnlyEquipment) const {
    // Each equipment type adds at most 1, even if several skills share it, since the lookup by
    // type stops at the first one.
    int32_t count = bOnlyEquipment ? 0 : JewelLegendSkillCount();
    for (const EQUIPMENT_TYPE type : {EQUIPMENT_TYPE::WEAPON, EQUIPMENT_TYPE::ARMOR, EQUIPMENT_TYPE::ACCESSORY}) {
        if (IsAwakening(type)) ++count;
    }
    return count;
}

bool QFUnitInstance::IsAwakeningTotal(int32_t index) const {
    const int32_t own = RealAwakenedSkillCount();
    // A hero with no awakened skill of its own gets false for every index, legend skills included.
    if (own < 1) return false;
    // Indices past the hero's own skills count as awake as long as they are within the total: with
    // 2 own and 3 in total, index 2 is true and index 3 false.
    return index < own ? IsAwakening(index) : index < AwakenedSkillCount();
}

const AwakenedSkill* QFUnitInstance::CheckHaveTeamBuff() const {
    // The fit test includes being awake, so a sleeping team skill doesn't hide an awake one in a
    // later slot.
    return FirstOwnSkill(*this, [this](const AwakenedSkill& skill) {
        return skill.Range() == AwakenedSkill::RANGE_TYPE::WHOLE && IsAwakening(skill);
    });
}

const AwakenedSkill* QFUnitInstance::CheckHaveTeamBuffAttribute() const {
    return FirstOwnSkill(*this, [this](const AwakenedSkill& skill) {
        return IsAwakendSkillRangeAttribute(skill.Range()) && IsAwakening(skill);
    });
}

bool QFUnitInstance::IsAwakendSkillRangeAttribute(AwakenedSkill::RANGE_TYPE range) {
    // Relies on the attribute ranges being contiguous in the enum, from FIRE_ATTRIBUTE to
    // LIGHT_ATTRIBUTE.
    return range >= AwakenedSkill::RANGE_TYPE::FIRE_ATTRIBUTE && range <= AwakenedSkill::RANGE_TYPE::LIGHT_ATTRIBUTE;
}

void QFUnitInstance::SetLegendAwakendSkill() {
    // Emptied first, so that calling this again replaces the skills instead of adding them twice.
    legendAwakenSkillList.clear();
    for (const LegendJewelGroup& group : WornLegendGroups(*this)) {
        // Null results are kept out because FindLegendAwakenSkill reads through each stored
        // pointer without a check.
        if (const AwakenedSkill* skill = LegendSkillOf(group)) legendAwakenSkillList.push_back(skill);
    }
    // Comes last so that the battle setup runs with the finished list in place.
    UpdateAwakendSkill();
}

void QFUnitInstance::UpdateAwakendSkill() {
    AwakenedSkillBattleControl::SetupAwakenedSkill(*this);
}

bool QFUnitInstance::FindLegendAwakenSkill(int32_t skillId) const {
    return std::ranges::count(legendAwakenSkillList, skillId, &AwakenedSkill::awakened_skill_rsc_id) > 0;
}

const AwakenedSkill* QFUnitInstance::GetJewelLegend(const LegendEffect* effect) const {
    if (!effect) return nullptr;
    // Follows the effect's own order, so the earliest entry the hero holds is returned.
    for (const int32_t skillId : effect->awakenSkillList) {
        if (FindLegendAwakenSkill(skillId)) return AwakenedSkillSys::GetRSC(skillId);
    }
    return nullptr;
}

}  // namespace gh
