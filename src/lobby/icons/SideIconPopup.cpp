/*
 * Opens and closes the panel that slides out of a side icon, and keeps the open flag, the clips
 * and the colliders in step. UpdateState must run first, since it picks the two clips that PopupOn
 * plays. PopupOn is the animated way and the one that subclasses extend; ForcedHide sets the
 * closed state directly and bypasses them.
 */
#include "lobby/icons/SideIconPopup.h"

#include <algorithm>

#include "engine/animation/Animation.h"
#include "engine/controls/Button.h"
#include "engine/controls/ListItem.h"
#include "engine/controls/ScrollList.h"
#include "engine/view/BoxCollider.h"
#include "lobby/VillageRules.h"
#include "lobby/VillageSideIconManager.h"

namespace gh {
namespace {

bool HoldsAny(std::string_view name, std::initializer_list<std::string_view> words) {
    return std::ranges::any_of(words, [&](std::string_view word) { return name.find(word) != name.npos; });
}

}  // namespace

void SideIconPopup::SetType(IconType newType) {
    type = newType;
    VillageSideIconManager::Instance().AddPopupSideIcon(type, *this);
}

void SideIconPopup::UpdateState() {
    ISideIcon::UpdateState();
    if (Animation* panel = Panel()) {
        for (const AnimationState& clip : panel->States()) {
            // Matches parts of the name, with case, and tests the opening words first, so a name
            // that holds words of both groups counts as opening. If several clips fit, the last
            // one is kept.
            if (HoldsAny(clip.Name(), {"on", "ON", "in"})) {
                _onAni = clip.Name();
            } else if (HoldsAny(clip.Name(), {"off", "OFF", "out"})) {
                _offAni = clip.Name();
            }
        }
        panel->playAutomatically = false;
    }
    ForcedHide();
}

void SideIconPopup::OnButtonClicked(const POINTER_INFO& pointer) {
    if (!VillageRules::IsNoticeOnTop()) ISideIcon::OnButtonClicked(pointer);
}

void SideIconPopup::PopupOn(bool isOn) {
    Animation* panel = Panel();
    // Stores the new state and returns early if it was the same already. Without a panel the flag
    // stays untouched.
    if (!panel || std::exchange(_isOpen, isOn) == isOn) return;
    // Activated before playing; on closing the object stays active so that the clip can be seen,
    // and the disabled colliders keep it from taking touches.
    if (isOn) panel->Object().SetActive(true);
    panel->Play(isOn ? _onAni : _offAni);
    ColliderActive(isOn);
    if (isOn) VillageSideIconManager::Instance().HideSideIconPopup(type);
}

void SideIconPopup::ForcedHide() {
    _isOpen = false;
    if (Animation* panel = Panel()) panel->Object().SetActive(false);
}

void SideIconPopup::UpdateClipped() {
    if (!IsClipped()) return;
    // Goes through the virtual PopupOn first, so that a subclass can undo what it did on opening;
    // ForcedHide then removes the panel without waiting for the clip.
    HidePopup();
    ForcedHide();
}

bool SideIconPopup::IsClipped() const {
    const auto* button = Object().FindOptional<Button>("Button");
    const auto* list = Object().GetComponentInParent<ScrollList>();
    if (!button || !list) return false;
    const float offset = list->Object().WorldToLocal(button->Object().Position()).y;
    // True as soon as an edge of the button leaves the view. With a view 600 high and a button of
    // 100, that is an offset beyond 250 either way.
    return std::abs(offset) + button->height / 2 > list->ViewableArea().y / 2;
}

Animation* SideIconPopup::Panel() const {
    return Object().FindOptional<Animation>("Popup");
}

void SideIconPopup::ColliderActive(bool isActive) {
    const Animation* panel = Panel();
    if (!panel) return;
    for (BoxCollider* collider : panel->Object().GetComponentsInChildren<BoxCollider>(Inactive::Included))
        collider->SetEnabled(isActive);
}

}  // namespace gh
