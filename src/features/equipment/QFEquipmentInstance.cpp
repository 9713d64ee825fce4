/*
 * Answers what a piece of gear can do and what its options add up to, from its own levels and the
 * table row that rsc_id points to. The row is looked up anew on each call, and callers test it for
 * null, so a piece without a row gets neutral answers. Totals and counts of options run through
 * ForEachOptionValue, which puts the raised BaseOption in place of the stored first option, while
 * lookups by slot run through AddedOption. Equip and UnEquip keep isMounted and parentUnit in step
 * and then have the hero update itself.
 */
#include "features/equipment/QFEquipmentInstance.h"

#include <cmath>
#include <limits>

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "features/equipment/EquipmentSys.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"

namespace gh {

const Equipment* QFEquipmentInstance::RSC() const {
    return FindGoodsRow(&GhRSC::equipment, rsc_id);
}

void QFEquipmentInstance::Equip(const std::shared_ptr<QFUnitInstance>& inst) {
    parentUnit = inst;
    isMounted = true;
    // The hero is called last, when the piece already counts as worn. With a null hero the piece
    // is still marked as mounted, but has no wearer to tell.
    if (inst) inst->SetLegendAwakendSkill();
}

void QFEquipmentInstance::UnEquip() {
    isMounted = false;
    // The order matters: isMounted is already false when the hero updates, and parentUnit is
    // dropped only afterwards, as it is the way to reach that hero.
    if (const auto wearer = parentUnit.lock()) wearer->SetLegendAwakendSkill();
    parentUnit.reset();
}

bool QFEquipmentInstance::canPowerUp() const {
    return RSC() && powerup_lv < Game::RSC().general->equip_powerup_limit;
}

bool QFEquipmentInstance::canTranscend() const {
    const Equipment* row = RSC();
    if (!row || row->Rarity() < Equipment::EQUIPMENT_RARITY::LEGEND) return false;
    const auto& general = *Game::RSC().general;
    // The level has to equal the limit, where canPowerUp turns false, so a piece can never do both
    // at once.
    return transcend_count < general.equipment_transcend_limit && powerup_lv == general.equip_powerup_limit;
}

bool QFEquipmentInstance::attachableMoreFunction() const {
    constexpr int32_t kLastLevel = 11;
    // True at levels 1, 3, 5, 7, 9 and 11, so the power-ups in question lead to levels 2, 4, 6, 8,
    // 10 and 12.
    return powerup_lv % 2 == 1 && powerup_lv <= kLastLevel;
}

bool QFEquipmentInstance::IsMyThology() const {
    const Equipment* row = RSC();
    // One transcendence is enough, even if the row is unknown or has no attribute.
    return (row && row->attribute != 0) || transcend_count > 0;
}

bool QFEquipmentInstance::IsNotifyChat() const {
    using enum Equipment::EQUIPMENT_RARITY;
    constexpr int32_t kTopGrade = 6;
    const Equipment* row = RSC();
    return row && (row->Rarity() == LEGEND || row->Rarity() == GOD) && row->equipment_quality == kTopGrade;
}

void QFEquipmentInstance::Clear() {
    id = 0;
    rsc_id = 0;
    displayName.clear();
    powerup_lv = transcend_count = 0;
    option.clear();
    extra_option.clear();
    transcend_option.clear();
    jewel_socket.clear();
}

void QFEquipmentInstance::Copy(const QFEquipmentInstance& target) {
    displayName.clear();
    id = target.id;
    rsc_id = target.rsc_id;
    powerup_lv = target.powerup_lv;
    transcend_count = target.transcend_count;
    isMounted = target.isMounted;
    parentUnit = target.parentUnit;
    option = target.option;
    // Main options carry no attribute in a copy. Their totals stay the same, because
    // ForEachOptionValue matches main options by type alone.
    for (EquipmentOption& main : option) main.attribute = OptionAttribute::NONE;
    extra_option = target.extra_option;
    transcend_option = target.transcend_option;
    jewel_socket = target.jewel_socket;
}

void QFEquipmentInstance::CopyAndChangeJewel(const QFEquipmentInstance& target,
                                             const QFDictionary<int32_t, int64_t>& jewelInfo) {
    Copy(target);
    int32_t number = 0;
    for (Socket& socket : jewel_socket) {
        // Numbers start at 1, so the first socket looks up key 1. A socket without an entry is
        // emptied in the preview and keeps the target's shape, while a jewel that is found gives
        // the socket its own shape.
        const int64_t* jewelId = jewelInfo.Find(++number);
        socket.jewel = jewelId ? JewelManager::GetJewel(*jewelId, UserStat::MyStat().Userid) : nullptr;
        if (socket.jewel) socket.shape = socket.jewel->Shape();
    }
}

// --- Options

EquipmentOption QFEquipmentInstance::BaseOption() const {
    if (option.empty()) return {};
    const Equipment* row = RSC();
    // With a first option of 100.5, a base_powerup of 5, level 10 and 2 transcendences, the raise
    // is 5 * 12 = 60, and 160.5 is rounded up to 161. Without a row the raise is 0, but the value
    // is still rounded up.
    const int64_t raise = row ? row->base_powerup * (int64_t{powerup_lv} + transcend_count) : 0;
    return {.type = option.front().type, .value = std::ceil(option.front().value + static_cast<float>(raise))};
}

void QFEquipmentInstance::ForEachOptionValue(OptionType type, OptionAttribute attribute, auto visit) const {
    for (const EquipmentOption& main : option) {
        // The address tells the base option from a later main option of the same type, which
        // counts with its stored value.
        if (main.type == type) visit(&main == &option.front() ? BaseOption().value : main.value);
    }
    for (const EquipmentOption& extra : extra_option) {
        if (extra.type == type && extra.attribute == attribute) visit(extra.value);
    }
    for (const EquipmentOption& transcend : transcend_option) {
        if (transcend.type == type) visit(transcend.value);
    }
}

float QFEquipmentInstance::GetOptVal(OptionType type, OptionAttribute attribute) const {
    float sum = 0;
    ForEachOptionValue(type, attribute, [&](float value) { sum += value; });
    return sum;
}

int32_t QFEquipmentInstance::GetOptCount(OptionType type, OptionAttribute attribute) const {
    int32_t count = 0;
    ForEachOptionValue(type, attribute, [&](float) { ++count; });
    return count;
}

float QFEquipmentInstance::GetJewelOptVal(OptionType type) const {
    float sum = 0;
    for (const Socket& socket : jewel_socket) {
        if (!socket.jewel) continue;
        sum += socket.jewel->GetOptVal(type);
        sum += socket.jewel->GetExtraOptVal(type);
    }
    return sum;
}

bool QFEquipmentInstance::IsUseableMythologyOption(const QFUnitInstance* unit, const EquipmentOption& added) const {
    // By id, because a preview works on a copy of the hero.
    const auto wearer = parentUnit.lock();
    // A piece without a living wearer answers false for every hero.
    if (!unit || !wearer || wearer->id != unit->id || wearer->user_id != unit->user_id) return false;

    const Unit* hero = unit->RSC();
    const bool isHerosAttribute = hero && static_cast<int32_t>(added.attribute) == hero->attribute;
    // The rates of the extra skills need an enhanced skill and the hero's own attribute. Other
    // options also work when they have no attribute.
    if (added.type == OptionType::EXTRA_SKILL_1_RATE || added.type == OptionType::EXTRA_SKILL_2_RATE)
        return unit->IsExistEnhancedSkill() && isHerosAttribute;
    return added.attribute == OptionAttribute::NONE || isHerosAttribute;
}

const EquipmentOption* QFEquipmentInstance::AddedOption(int32_t index) const {
    constexpr int32_t kFirstExtra = EquipmentSys::TRANSCEND_OPTION_COUNT;
    if (index < 0 || index >= kFirstExtra + EquipmentSys::EXTRA_OPTION_COUNT) return nullptr;
    const auto& options = index < kFirstExtra ? transcend_option : extra_option;
    // The transcend slots stay reserved even when they are empty: index 3 is extra_option[1]
    // whatever transcend_option holds. The returned pointer leads into the vector, so it must not
    // be kept across a change of the options.
    const int32_t position = index < kFirstExtra ? index : index - kFirstExtra;
    return position < std::ssize(options) ? &options[position] : nullptr;
}

float QFEquipmentInstance::GetExtraOptValByIndex(int32_t index) const {
    const EquipmentOption* added = AddedOption(index);
    // An empty slot is thereby distinct from an option worth 0, but a test for more than 0 does
    // not detect it.
    return added ? added->value : std::numeric_limits<float>::denorm_min();
}

auto QFEquipmentInstance::GetExtraOptTypeByIndex(int32_t index) const -> OptionType {
    const EquipmentOption* added = AddedOption(index);
    return added ? added->type : OptionType::NONE;
}

auto QFEquipmentInstance::GetExtraOptAttributeByIndex(int32_t index) const -> OptionAttribute {
    const EquipmentOption* added = AddedOption(index);
    // Transcend options report no attribute, whatever is stored in them.
    return added && index >= EquipmentSys::TRANSCEND_OPTION_COUNT ? added->attribute : OptionAttribute::NONE;
}

}  // namespace gh
