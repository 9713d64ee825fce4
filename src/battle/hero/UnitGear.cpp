/*
 * Manages what a hero wears and sums up what it gives: weapon, armor, accessory, card, costume and
 * the jewels in the pieces. Totals over the three pieces go through SumOverPieces, which skips
 * empty slots. Attack gained from elements goes through UsableElementAttack, which weighs each
 * element with CompareEquipmentAttribute, for the pieces and the card alike. SetEquipment is where
 * a piece enters or leaves its slot, and it tells the piece about the change as well.
 */
#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "features/cards/QFCardInstance.h"
#include "features/costumes/QFCostumeInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/QFJewelInstance.h"

namespace gh {
namespace {

using GearOption = EquipmentOption::OPTION_FUNCTION_TYPE;
using GearSlot = std::shared_ptr<QFEquipmentInstance> QFUnitInstance::*;

// Gives a pointer to the member, not to a piece, so one lookup serves both reading and writing the
// slot. A type outside the three gives null, which callers must test before using it.
GearSlot GearSlotOf(Equipment::EQUIPMENT_TYPE type) {
    switch (type) {
        case Equipment::EQUIPMENT_TYPE::WEAPON: return &QFUnitInstance::equiped_weapon;
        case Equipment::EQUIPMENT_TYPE::ARMOR: return &QFUnitInstance::equiped_armor;
        case Equipment::EQUIPMENT_TYPE::ACCESSORY: return &QFUnitInstance::equiped_accessory;
    }
    return nullptr;
}

// Number has to be named by the caller because nothing in the arguments reveals it. A hero who
// wears nothing gets 0.
template <class Number>
Number SumOverPieces(const QFUnitInstance& hero, auto valueOf) {
    Number sum = 0;
    for (const QFEquipmentInstance* piece : hero.WornPieces()) {
        if (piece) sum += valueOf(*piece);
    }
    return sum;
}

// Pairs an element with the option that strengthens it and the option of the element that beats
// it.
struct ElementAttack {
    Unit::AttributeType element;
    GearOption own, beating;
};

// Fire yields to water, water to wood and wood to fire, while light and dark beat each other.
// UsableElementAttack walks this table too, so an element without a row here would add no attack.
constexpr ElementAttack kElementAttacks[] = {
    {Unit::AttributeType::FIRE, GearOption::FIRE_ATTACK, GearOption::WATER_ATTACK},
    {Unit::AttributeType::WATER, GearOption::WATER_ATTACK, GearOption::WOOD_ATTACK},
    {Unit::AttributeType::WOOD, GearOption::WOOD_ATTACK, GearOption::FIRE_ATTACK},
    {Unit::AttributeType::LIGHT, GearOption::LIGHT_ATTACK, GearOption::DARK_ATTACK},
    {Unit::AttributeType::DARK, GearOption::DARK_ATTACK, GearOption::LIGHT_ATTACK},
};

// A hero gains its own element's attack in full, nothing of the element that beats it, and half of the others.
float UsableElementAttack(const QFUnitInstance& hero, auto totalOf) {
    float sum = 0;
    for (const ElementAttack& attack : kElementAttacks) {
        const int32_t match = hero.CompareEquipmentAttribute(attack.own);
        // For a fire hero with 10 fire, 20 water, 30 wood and 4 dark attack this gives 10 + 0 + 15
        // + 2 = 27.
        if (match >= 0) sum += totalOf(attack.own) * (match > 0 ? 1.f : 0.5f);
    }
    return sum;
}

}  // namespace

// The pointers are borrowed from the slots and are null where a slot is empty. The order matters
// to GetEquipedJewelByShape, which settles ties by it.
std::array<QFEquipmentInstance*, 3> QFUnitInstance::WornPieces() const {
    return {equiped_weapon.get(), equiped_armor.get(), equiped_accessory.get()};
}

std::shared_ptr<QFEquipmentInstance> QFUnitInstance::GetEquipment(EQUIPMENT_TYPE type) const {
    const GearSlot slot = GearSlotOf(type);
    return slot ? this->*slot : nullptr;
}

std::shared_ptr<QFEquipmentInstance> QFUnitInstance::GetEquipment(int64_t equipmentId) const {
    for (const auto& piece : {equiped_weapon, equiped_armor, equiped_accessory}) {
        if (piece && piece->id == equipmentId) return piece;
    }
    return nullptr;
}

// The piece must not be null. If it has no row, or its type has no slot, nothing changes. Taking
// off empties the slot of that type without comparing what is in it, so pass the piece that is
// worn.
void QFUnitInstance::SetEquipment(const std::shared_ptr<QFEquipmentInstance>& piece, bool isMount) {
    const auto kept = piece;  // The argument may be the very slot that is emptied.
    const Equipment* row = kept->RSC();
    const GearSlot slot = row ? GearSlotOf(row->Type()) : nullptr;
    if (!slot) return;
    this->*slot = isMount ? kept : nullptr;
    if (isMount) {
        // The hero hands itself to the piece as a shared pointer, so it must already be owned by
        // one, or shared_from_this throws.
        kept->Equip(std::static_pointer_cast<QFUnitInstance>(shared_from_this()));
    } else {
        kept->UnEquip();
    }
}

// Runes count as equipment here, but a card or a costume does not.
bool QFUnitInstance::IsEquipEquipment() const {
    return equiped_weapon || equiped_armor || equiped_accessory || RuneSpaces().IsEquipRune();
}

// Tells whether the piece has the sockets that the awakened skill for its type asks for. Sockets
// are counted by shape whether or not they hold a jewel.
bool QFUnitInstance::IsbPossibleEquipment(const QFEquipmentInstance* piece) const {
    const Equipment* row = piece ? piece->RSC() : nullptr;
    const AwakenedSkill* skill = row ? GetAwakenedSkillByEquipmentType(row->Type()) : nullptr;
    if (!skill) return false;

    std::array<int32_t, Jewel::SHAPE_MAX + 1> freeSockets{};  // By shape.
    const auto take = [&freeSockets](Jewel::JEWEL_SHAPE shape) {
        // A negative shape turns into a huge index, so the one comparison below rejects values on
        // both sides of the range. A failed take may leave the count below zero, which does no
        // harm since no sockets are added afterwards.
        const auto index = static_cast<size_t>(shape);
        return index < freeSockets.size() && freeSockets[index]-- > 0;
    };
    for (const Socket& socket : piece->jewel_socket) {
        if (const auto index = static_cast<size_t>(socket.shape); index < freeSockets.size()) ++freeSockets[index];
    }
    return std::ranges::all_of(skill->awakeningJewelCondition, [&take](const AwakeningJewelCondition& condition) {
        // The exact shape is used up first, and a rainbow socket fills in for what is lacking. Two
        // sockets of a shape and one rainbow meet three conditions for that shape, but not four. A
        // skill without conditions is met by any piece.
        return take(condition.shape) || take(Jewel::JEWEL_SHAPE::RAINBOW);
    });
}

float QFUnitInstance::GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE type) const {
    // The hero's attribute number is reused as the option's attribute, so the two enums must keep
    // the same numbering.
    const auto element = static_cast<EquipmentOption::OPTION_ATTRIBUTE>(Row().attribute);
    return SumOverPieces<float>(*this,
                                [=](const QFEquipmentInstance& piece) { return piece.GetOptVal(type, element); });
}

float QFUnitInstance::GetTotalJewelOptVal(OPTION_FUNCTION_TYPE type) const {
    return SumOverPieces<float>(*this, [=](const QFEquipmentInstance& piece) { return piece.GetJewelOptVal(type); });
}

float QFUnitInstance::GetTotalEquipedQualityVal() const {
    return SumOverPieces<float>(*this, [](const QFEquipmentInstance& piece) {
        const Equipment* row = piece.RSC();
        return row ? static_cast<float>(row->equipment_quality) : 0;
    });
}

// Gives 1 for the hero's own element, -1 for the one that beats it and 0 otherwise. A hero whose
// element is not in the table gets 0 throughout, and so half of each attack.
int32_t QFUnitInstance::CompareEquipmentAttribute(OPTION_FUNCTION_TYPE type) const {
    const auto attack = std::ranges::find(kElementAttacks, Row().Attribute(), &ElementAttack::element);
    if (attack == std::end(kElementAttacks)) return 0;
    if (type == attack->own) return 1;
    return type == attack->beating ? -1 : 0;
}

float QFUnitInstance::GetAdditionalATKByEquipmentAttribute() const {
    return UsableElementAttack(*this, [this](GearOption type) { return GetTotalEquipedOptVal(type); });
}

float QFUnitInstance::GetAdditionalATKByCardAttribute() const {
    // A card that needs repair stays equipped but adds no attack.
    if (!equiped_card || equiped_card->IsNeedRepair()) return 0;
    return UsableElementAttack(*this, [this](GearOption type) { return equiped_card->GetTotalCardOptVal(type); });
}

std::shared_ptr<QFJewelInstance> QFUnitInstance::GetEquipedJewelByShape(Jewel::JEWEL_SHAPE shape) const {
    std::shared_ptr<QFJewelInstance> strongest;
    for (const QFEquipmentInstance* piece : WornPieces()) {
        const auto jewel = piece ? piece->GetEquipedJewelByShape(shape) : nullptr;
        // The comparison is strict, so of two jewels at the same level the one found first stays,
        // in the order weapon, armor, accessory.
        if (jewel && (!strongest || jewel->powerup_lv > strongest->powerup_lv)) strongest = jewel;
    }
    return strongest;
}

bool QFUnitInstance::IsCombineJewel() const {
    return std::ranges::any_of(WornPieces(), [](const QFEquipmentInstance* piece) {
        return piece && std::ranges::any_of(piece->jewel_socket, [](const Socket& socket) {
                   return socket.jewel && socket.jewel->IsCombine();
               });
    });
}

int32_t QFUnitInstance::JewelLegendCount() const {
    return SumOverPieces<int32_t>(*this, [](const QFEquipmentInstance& piece) { return piece.JewelLegendCount(); });
}

bool QFUnitInstance::hasLockedequiped_weapon() const {
    return equiped_weapon && equiped_weapon->isLock;
}

bool QFUnitInstance::hasLockedequiped_armor() const {
    return equiped_armor && equiped_armor->isLock;
}

bool QFUnitInstance::hasLockedequiped_accessory() const {
    return equiped_accessory && equiped_accessory->isLock;
}

bool QFUnitInstance::hasLockedequiped_rune() const {
    return RuneSpaces().IsLockedRune();
}

bool QFUnitInstance::hasLockedequiped_card() const {
    return equiped_card && equiped_card->isLock;
}

const AwakenedSkill* QFUnitInstance::CardSkill() const {
    return equiped_card ? equiped_card->CardSkill() : nullptr;
}

// A costume's picture goes before the hero's own. Without a row, or with an img_id below 1, the
// hero's rsc_id serves as the picture's id.
int32_t QFUnitInstance::ImgId() const {
    if (costume) return costume->ImgId();
    const Unit* row = RSC();
    return row && row->img_id >= 1 ? row->img_id : rsc_id;
}

// An id of 0 stands for no costume, here and in CostumeRscId.
int64_t QFUnitInstance::CostumeId() const {
    return costume ? costume->id : 0;
}

int32_t QFUnitInstance::CostumeRscId() const {
    return costume ? costume->rsc_id : 0;
}

}  // namespace gh
