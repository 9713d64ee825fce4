/*
 * Runs the sliding list of an icon that stands for several. An arrow tap or PopupOn(false) leads
 * to Slide, which locks the arrows, flips the open flag, tells the subclass and plays a clip. A
 * delayed action then unlocks the arrows. The subclass owns the flag and the count, and both are
 * asked for anew whenever needed.
 */
#include "lobby/icons/CollectionSideIcon.h"

#include <algorithm>

#include "engine/animation/Animation.h"
#include "engine/controls/Button.h"
#include "lobby/VillageRules.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

constexpr std::string_view kLeftArrow = "Open_arrow_L", kRightArrow = "Open_arrow_R";

}  // namespace

void CollectionSideIcon::Init(IconType newType) {
    SetType(newType);
    BindInput(kLeftArrow, &CollectionSideIcon::OnButtonLeftClicked);
    BindInput(kRightArrow, &CollectionSideIcon::OnButtonRightClicked);
    IsListOpen() = false;
    ShowClosed();
}

void CollectionSideIcon::ShowFrame() {
    const bool hasList = Count() >= LIST_MIN;
    SetActive("List_bg", hasList);
    SetActive(side_.opensToTheLeft ? kLeftArrow : kRightArrow, hasList);
    SetActive("New_Icon", hasList && IsShowNewIcon());
}

void CollectionSideIcon::CheckChildObjectAndDestroy(const GameObject& holder) {
    for (GameObject* child : holder.Children()) {
        // Hidden and unnamed first, so that a child which lingers until its destruction neither
        // shows nor answers to its old name.
        child->SetActive(false);
        child->name.clear();
        child->Destroy();
    }
}

void CollectionSideIcon::PopupOn(bool isOn) {
    if (!isOn && IsListOpen() && MaySlide()) Slide(false);
}

// A screen that hides the HUD cuts the closing slide short.
void CollectionSideIcon::OnEnable() {
    if (!IsListOpen()) ShowClosed();
}

void CollectionSideIcon::ShowClosed() {
    auto& clips = Get<Animation>("");
    clips.Stop();
    clips.Play("Closed");
}

void CollectionSideIcon::OnArrow(const POINTER_INFO& pointer, bool opens) {
    if (IsFreeTap(pointer) && MaySlide()) Slide(opens);
}

void CollectionSideIcon::Slide(bool opens) {
    VillageRules::PlayChoose();
    // Locked until the delayed action runs, so a second arrow tap cannot start a slide over this
    // one.
    EnableArrows(false);
    IsListOpen() = opens;
    SetActive("New_Icon", false);
    OnSlide(opens);
    float seconds = opens ? side_.openPause : side_.closePause;
    // With fewer than two entries no clip plays, and the side's pause alone is waited.
    if (const AnimationState* clip =
            Count() >= LIST_MIN ? Get<Animation>("").PlayQueued(ClipName(opens), QueueMode::PlayNow) : nullptr)
        seconds += clip->Length();
    const auto finish = [self = Ref(this)] {
        // The icon may be gone by the time the delay ends.
        if (!self) return;
        self->EnableArrows(true);
        if (!self->IsListOpen()) self->ShowFrame();
    };
    GameUI::DelayedAction(finish, seconds);
}

void CollectionSideIcon::EnableArrows(bool enabled) {
    for (const std::string_view arrow : {kLeftArrow, kRightArrow}) Get<Button>(arrow).SetControlIsEnabled(enabled);
}

std::string CollectionSideIcon::ClipName(bool opens) const {
    // Clips are numbered by entries up to eight: with prefix "A", three entries open with
    // "A_SlideList_open3", and twelve use "A_SlideList_open8".
    return Format("{0}_SlideList_{1}{2}", side_.clipPrefix, opens ? "open" : "close",
                  std::min<int32_t>(Count(), LIST_MAX));
}

}  // namespace gh
