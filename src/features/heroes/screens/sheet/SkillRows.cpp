/*
 * Fills six fixed places with a hero's skills and reports touches on them. Bind finds the buttons,
 * gives each an icon and hangs a handler on it; Show then clears all places and fills those for
 * which the hero has a skill. Put is the one way a skill gets into a place, and it also switches
 * the button on. The handlers pass on a touch only if the place under it holds a skill at that
 * moment.
 */
#include "features/heroes/screens/sheet/SkillRows.h"

#include <algorithm>
#include <variant>

#include "battle/hero/QFUnitInstance.h"
#include "battle/targeting/SkillIcon.h"
#include "engine/controls/Button.h"
#include "engine/text/Format.h"

namespace gh {
namespace {

// What advancement gives the hero, when that is of this kind.
template <class Skill>
Skill* AdvancedSkillOf(const QFUnitInstance& hero) {
    // The variant holds one kind at a time, so asking for the other kind gives null.
    const auto skill = hero.GetAdvanceSkill(/*bSetCoolTime=*/true);
    return std::holds_alternative<Skill*>(skill) ? std::get<Skill*>(skill) : nullptr;
}

bool HasSkill(const SkillRows::Slot& slot) {
    return slot.icon->GetActiveSkill() || slot.icon->GetAwakenedSkill();
}

// A held finger may have slid on from the pressed icon to another.
const SkillRows::Slot& SlotUnder(const POINTER_INFO& pointer, std::span<const SkillRows::Slot> slots,
                                 const SkillRows::Slot& pressed) {
    // The result refers to pressed or into slots, so both must live as long as it is used.
    if (pointer.event != PointerEvent::DRAG || !pointer.hit.collider) return pressed;
    const auto other = std::ranges::find_if(slots, [&](const SkillRows::Slot& slot) {
        // An icon without a skill does not count, so a finger that slides on to one still means
        // the pressed icon.
        return slot.button && &slot.button->Object() == &pointer.hit.collider->Object() && HasSkill(slot);
    });
    return other == slots.end() ? pressed : *other;
}

}  // namespace

void SkillRows::Bind(const GameObject& root, const Layout& layout, const Listener& listener) {
    slots_ = {{{Row::Active, 0},
               {Row::Active, 1},
               {Row::Advanced, 2},  //
               {Row::Awakened, 0},
               {Row::Awakened, 1},
               {Row::Awakened, 2}}};
    iconSize_ = layout.iconSize;
    for (Slot& slot : slots_) {
        const bool isAwakened = slot.row == Row::Awakened;
        // Index 2 of the advanced place leads to child "3" of the active row, since it shares that
        // row's path.
        slot.button =
            root.Get<Button>(Format("{0}/{1}", isAwakened ? layout.awakenedRow : layout.activeRow, slot.index + 1));
        slot.icon = slot.button->Object().Get(isAwakened ? layout.awakenedIcon : "").GetOrAddComponent<SkillIcon>();
    }
    // Each handler keeps its own copy of slots_, so this must wait until the loop above has filled
    // every place. A copy taken in that loop would lack the later buttons and icons.
    for (const Slot& slot : slots_) {
        slot.button->onInput.Set([slots = slots_, slot, listener](const POINTER_INFO& pointer) {
            if (const Slot& touched = SlotUnder(pointer, slots, slot); HasSkill(touched)) listener(touched, pointer);
        });
    }
}

void SkillRows::Show(const QFUnitInstance& hero, bool isAllOpen) const {
    // The steps below touch only places that get a skill; without this the others would keep the
    // last hero's.
    Clear();
    ShowActive(hero);
    if (IsMaterialMonster(hero)) {
        Put(Awakened().front(), hero.GetRealAwakendSkill(0), nullptr);
    } else {
        ShowAwakened(hero, isAllOpen);
    }
    ShowAdvanced(hero);
}

void SkillRows::Clear() const {
    for (const Slot& slot : slots_) {
        // Before Bind the places have neither icon nor button.
        if (!slot.icon) continue;
        slot.icon->Clear();
        slot.button->SetControlIsEnabled(false);
        // Empty active and awakened places stay visible but switched off, while the advanced one
        // disappears until Put brings it back.
        slot.button->Object().SetActive(slot.row != Row::Advanced);
    }
}

template <class Skill>
void SkillRows::Put(const Slot& slot, const Skill* skill, const QFUnitInstance* owner) const {
    if (!skill) return;
    slot.button->Object().SetActive(true);
    slot.button->SetControlIsEnabled(true);
    slot.icon->SetSkill(skill, owner);
    slot.icon->SetSize(iconSize_, iconSize_);
}

void SkillRows::ShowActive(const QFUnitInstance& hero) const {
    const ActiveSkill* advanced = AdvancedSkillOf<ActiveSkill>(hero);
    for (const Slot& slot : Active()) {
        // Places come in order of index, so the first one past the count ends the row: with one
        // skill, place 0 is filled and place 1 stays empty.
        if (slot.index >= hero.RealActiveSkillCount()) return;
        const ActiveSkill* skill = hero.GetRealActiveSkill(slot.index, /*bSetCoolTime=*/true);
        Put(slot, skill, &hero);
        // Without the test for a skill, two nulls would be equal and an empty place would be
        // marked.
        slot.icon->MarkAwaken(skill && skill == advanced);
    }
}

void SkillRows::ShowAwakened(const QFUnitInstance& hero, bool isAllOpen) const {
    const AwakenedSkill* advanced = AdvancedSkillOf<const AwakenedSkill>(hero);
    for (const Slot& slot : Awakened()) {
        // Places 0, 1 and 2 stand for the equipment types 1, 2 and 3.
        const auto piece = static_cast<QFUnitInstance::EQUIPMENT_TYPE>(slot.index + 1);
        const AwakenedSkill* skill = hero.GetAwakenedSkillByEquipmentType(piece);
        if (!skill) continue;
        Put(slot, skill, nullptr);
        slot.icon->MarkConditionEquip(true);
        slot.icon->SetBlind(!isAllOpen && !hero.IsAwakening(piece));
        slot.icon->MarkAwaken(skill == advanced);  // Last, so that it is dark on a skill that is blacked out.
    }
}

void SkillRows::ShowAdvanced(const QFUnitInstance& hero) const {
    // Once the hero is advanced, this place stays hidden as Clear left it.
    if (hero.AdvancedSkillType() == Unit::AdvancedSkillType::NONE || hero.IsAdvanced()) return;
    // At least one of these two is null, and Put passes over it, so the place gets the kind that
    // there is.
    Put(Advanced(), AdvancedSkillOf<ActiveSkill>(hero), nullptr);
    Put(Advanced(), AdvancedSkillOf<const AwakenedSkill>(hero), nullptr);
    Advanced().icon->MarkAwaken(true);
}

void SkillRows::MarkOnly(const Slot& chosen) const {
    // The chosen slot may be a handler's copy, so the icons are compared and not the addresses of
    // the slots.
    for (const Slot& slot : slots_) slot.icon->MarkSelect(slot.icon.get() == chosen.icon.get());
}

bool SkillRows::IsMaterialMonster(const QFUnitInstance& hero) {
    using enum Unit::PurposeType;
    constexpr std::array kMaterials{TRANSCEND_MONSTER, ADVANCED_MONSTER, TRANSCEND_LEGEND_MONSTER, ENHANCE_MONSTER,
                                    EVOLUTION_MONSTER};
    return std::ranges::count(kMaterials, hero.Purpose()) > 0;
}

}  // namespace gh
