#include "ui/Toast.h"

#include <algorithm>

#include "app/Game.h"
#include "engine/animation/Animation.h"
#include "engine/base/Time.h"
#include "engine/controls/Area.h"
#include "engine/controls/Control.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/UIManager.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/FieldList.h"
#include "engine/view/Camera.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

const TemplateComponent<Toast> registered("Toast");

// Where the player has just tapped: the control if one is there, in the world of the screens.
Rect TappedArea() {
    constexpr float kFinger = 60, kWidest = 900;
    const Vector2 point = Input::PointerPosition();
    const Control* control = UIManager::Instance().Pick(point).control;
    const BoxCollider* area = control ? control->Collider() : nullptr;
    if (area && area->WorldBounds().size.x < kWidest) return Flat(area->WorldBounds());
    return Rect::Around(Game::guiCam->ScreenToWorldPoint({point.x, point.y, 0}).XY(), {kFinger, kFinger});
}

// It never covers the control that it explains, but goes just above or below it. In a battle it lies just above the
// skill buttons, and is only as high as its text, to cover little of the field.
void Place(GameObject& body, Vector2 textSize) {
    constexpr float kLiftInBattle = 72, kLeastWidth = 440, kGap = 14;
    constexpr Vector2 kMargin{100, 50}, kSlimMargin{100, 26};
    const bool inBattle = Game::GameState == Game::BATTLE_STATE;
    auto* plate = body.GetComponent<Sprite>();
    const Vector2 size = textSize + (inBattle ? kSlimMargin : kMargin);
    if (plate) plate->SetSize(std::max(size.x, kLeastWidth), size.y);
    body.localPosition.y = inBattle ? kLiftInBattle : 0;
    if (inBattle || !plate) return;

    const Rect place = Rect::Around(body.Position().XY(), plate->Size()), tapped = TappedArea();
    if (place.Intersection(tapped).IsEmpty()) return;
    const float above = tapped.Max().y - place.y + kGap;
    const bool fitsAbove = place.Max().y + above < Screen::Room().y / 2;
    body.localPosition.y = fitsAbove ? above : tapped.y - place.Max().y - kGap;
}

}  // namespace

void Toast::Show(std::string_view text, float duration, Font font) {
    endless_ = duration < 0;
    if (endless_) standing_ = {std::string(text), font};
    Present(text, duration, font);
}

void Toast::Present(std::string_view text, float duration, Font font) {
    StopAllRoutines();
    body_->Get("Text").SetActive(font == Font::Bitmap);
    body_->Get("DynamicText").SetActive(font == Font::Dynamic);
    if (font == Font::Bitmap) {
        body_->Get<SpriteText>("Text").SetText(text);
    } else {
        body_->Get<UIDynamicLabel>("DynamicText").SetText(text);
    }
    constexpr Vector2 kDynamicText{940, 60};  // In any script, so it is not measured.
    const Vector2 measured = Flat(body_->Get<SpriteText>("Text").LocalBounds()).Size();
    Place(body_->Object(), font == Font::Bitmap ? measured : kDynamicText);
    body_->Object().SetActive(true);
    StartRoutine(ComeAndGo(duration));
}

void Toast::Hide() {
    StopAllRoutines();
    endless_ = false;
    standing_ = {};
    body_->Object().SetActive(false);
}

void Toast::HideIfEndless() {
    if (endless_) Hide();
    standing_ = {};
}

bool Toast::IsShown() const {
    return body_->Object().ActiveSelf();
}

Routine Toast::ComeAndGo(float duration) {
    co_await Play("ToastPopup_on");
    if (endless_) co_return;
    co_await RealSeconds(duration);
    co_await Play("ToastPopup_off");
    if (standing_.text.empty()) {
        Hide();
    } else {
        endless_ = true;
        Present(standing_.text, -1, standing_.font);
    }
}

Routine Toast::Play(std::string_view clip) {
    body_->Play(clip);
    while (body_->IsPlaying()) {
        body_->State(clip)->speed = Time::TimeScale() > 0 ? 1 : 0;
        co_await NextFrame();
    }
}

void Toast::Fields(FieldList& field) {
    field("body", body_);
}

}  // namespace gh
