/*
 * Decides when a guild mission's condition is met by a deed. Concerns tells whether a deed belongs
 * to the condition; DoCondition then turns the deed into one number, either given directly or read
 * from the hero, jewel or piece of equipment involved, and CheckCondition compares it with the
 * value asked for. The outcome stays in condition_state and continue_value until ClearCondition
 * resets both.
 */
#include "features/guild/ConditionInfoInstance.h"

#include <algorithm>
#include <functional>
#include <span>

#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/GoodsRows.h"

namespace gh {
namespace {

using enum QFGuild::CONDITION_STATE;
using QFGuild::CONDITION_ACTION;
using QFGuild::CONDITION_CATEGORY;
using QFGuild::CONDITION_TYPE;
using ConditionValue = GuildMissionManager::ConditionValue;

// What a condition reads of the thing that a deed is about.
struct ReadingOfThing {
    CONDITION_TYPE type;
    int32_t (*read)(const QFElementSO& thing);
};

// read may be a field, a method or a free function, since std::invoke takes them all. A thing of
// another class reads as 0, and a yes or no becomes 1 or 0.
template <class Thing, auto read>
int32_t Of(const QFElementSO& thing) {
    const auto* known = dynamic_cast<const Thing*>(&thing);
    return known ? static_cast<int32_t>(std::invoke(read, *known)) : 0;
}

// 0 for a thing that this client's data does not know.
template <class Thing, auto field>
int32_t OfRow(const QFElementSO& thing) {
    return Of<Thing, [](const Thing& known) { return RowOf(known).*field; }>(thing);
}

int32_t LastSocketOf(const QFEquipmentInstance& piece) {
    const int32_t sockets = piece.SocketCount();
    // Sockets count from 0, so with 3 of them the last is number 2. A piece without sockets gives
    // 0, as there is no index to ask for.
    return sockets > 0 ? static_cast<int32_t>(piece.GetSocketShape(sockets - 1)) : 0;
}

using enum QFGuild::CONDITION_TYPE;

// Each entry joins a condition type to the way its number is read. A type left out of its
// category's table makes DoCondition do nothing.
constexpr ReadingOfThing kHeroReadings[] = {
    {HERO_GRADE, Of<QFUnitInstance, &QFUnitInstance::quality_now>},
    {HERO_ATTRIBUTE, OfRow<QFUnitInstance, &Unit::attribute>},
    {HERO_PURPOSE, OfRow<QFUnitInstance, &Unit::purpose>},
    {HERO_POWERUP, Of<QFUnitInstance, &QFUnitInstance::powerup_lv>},
    {HERO_ID, Of<QFElementSO, &QFElementSO::rsc_id>},
    {HERO_CLASS, OfRow<QFUnitInstance, &Unit::class_index>},
    {HERO_BLESS, Of<QFUnitInstance, &QFUnitInstance::Bless_Cnt>},
};
constexpr ReadingOfThing kJewelReadings[] = {
    {JEWEL_ID, Of<QFElementSO, &QFElementSO::rsc_id>},
    {JEWEL_POWERUP, Of<QFJewelInstance, &QFJewelInstance::powerup_lv>},
    {JEWEL_LEGEND, Of<QFJewelInstance, &QFJewelInstance::IsLegend>},
    {JEWEL_SHAPE, OfRow<QFJewelInstance, &Jewel::shape_type>},
};
constexpr ReadingOfThing kPieceReadings[] = {
    {EQUIP_ID, Of<QFElementSO, &QFElementSO::rsc_id>},
    {EQUIP_GRADE, OfRow<QFEquipmentInstance, &Equipment::equipment_quality>},
    {EQUIP_POWERUP, Of<QFEquipmentInstance, &QFEquipmentInstance::powerup_lv>},
    {EQUIP_RARE, OfRow<QFEquipmentInstance, &Equipment::equipment_rarity>},
    {EQUIP_TYPE, OfRow<QFEquipmentInstance, &Equipment::equipment_type>},
    {EQUIP_LAST_SOCKET, Of<QFEquipmentInstance, LastSocketOf>},
};

std::span<const ReadingOfThing> ReadingsOf(CONDITION_CATEGORY category) {
    switch (category) {
        case CONDITION_CATEGORY::HERO_CONDITION: return kHeroReadings;
        case CONDITION_CATEGORY::JEWEL_CONDITION: return kJewelReadings;
        case CONDITION_CATEGORY::EQUIP_CONDITION: return kPieceReadings;
        // An empty span makes the search in DoCondition find nothing, so other categories have no
        // effect when the deed is about a thing.
        default: return {};
    }
}

}  // namespace

bool ConditionInfoInstance::Concerns(const ConditionValue& value) const {
    // The type must match only for conditions on a plain number. For a thing it is left open,
    // because the condition's own type picks what to read: one deed with a hero can serve a
    // condition on grade and another on class.
    return CONDITION_CATEGORY{conditionInfo.condition_category} == value.condition_category &&
           (!IsOfNumber() || CONDITION_TYPE{conditionInfo.condition_type} == value.condition_type);
}

// Does not ask Concerns itself, so the caller must do so first. For a deed about a thing, the
// pointer must not be null, as it is dereferenced once a reading is found.
void ConditionInfoInstance::DoCondition(const ConditionValue& value) {
    if (const auto* number = std::get_if<int32_t>(&value.condition_obj)) return CheckCondition(*number);
    const auto readings = ReadingsOf(value.condition_category);
    const auto reading =
        std::ranges::find(readings, CONDITION_TYPE{conditionInfo.condition_type}, &ReadingOfThing::type);
    if (reading != readings.end())
        CheckCondition(reading->read(*std::get<std::shared_ptr<QFElementSO>>(value.condition_obj)));
}

// Can move the state on to DONE but not back: a later number that fails the test leaves DONE
// standing.
void ConditionInfoInstance::CheckCondition(int32_t number) {
    const int32_t asked = conditionInfo.condition_value;
    bool isMet = false;
    switch (CONDITION_ACTION{conditionInfo.condition_action}) {
        case CONDITION_ACTION::NONE: return;
        // Any number will do, even 0: the deed itself is enough.
        case CONDITION_ACTION::ALL: isMet = true; break;
        case CONDITION_ACTION::CONDITION: isMet = number == asked; break;
        // OVER and UNDER both include the value itself, so with 5 asked, 5 meets either.
        case CONDITION_ACTION::OVER: isMet = number >= asked; break;
        case CONDITION_ACTION::UNDER: isMet = number <= asked; break;
        case CONDITION_ACTION::ACC:
            // Adds up over several deeds: with 10 asked, a 4 gives PROGRESS at 4 and a following 7
            // gives DONE at 11. Only READY becomes PROGRESS, so a deed after that does not take
            // DONE back.
            if (condition_state == READY) condition_state = PROGRESS;
            continue_value += number;
            isMet = continue_value >= asked;
            break;
    }
    if (isMet) condition_state = DONE;
}

void ConditionInfoInstance::ClearCondition() {
    // The sum goes back together with the state; if it stayed, the next deed could meet an ACC
    // condition at once.
    continue_value = 0;
    condition_state = READY;
}

}  // namespace gh
