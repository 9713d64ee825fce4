#include "ui/Toast.h"

#include "app/Game.h"
#include "engine/animation/Animation.h"
#include "engine/base/Time.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/FieldList.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

const TemplateComponent<Toast> registered("Toast");

// In a battle it lies just above the skill buttons, and is only as high as its text, to cover little of the field.
void Place(GameObject& body, bool isOneLine) {
    constexpr float kLiftInBattle = 72, kHeight = 110, kSlimHeight = 56;
    const bool inBattle = Game::GameState == Game::BATTLE_STATE;
    body.localPosition.y = inBattle ? kLiftInBattle : 0;
    if (auto* plate = body.GetComponent<Sprite>())
        plate->SetSize(plate->width, inBattle && isOneLine ? kSlimHeight : kHeight);
}

}  // namespace

void Toast::Show(std::string_view text, float duration, Font font) {
    Hide();
    body_->Get("Text").SetActive(font == Font::Bitmap);
    body_->Get("DynamicText").SetActive(font == Font::Dynamic);
    if (font == Font::Bitmap) {
        body_->Get<SpriteText>("Text").SetText(text);
    } else {
        body_->Get<UIDynamicLabel>("DynamicText").SetText(text);
    }
    Place(body_->Object(), font == Font::Bitmap && body_->Get<SpriteText>("Text").DisplayLineCount() == 1);
    body_->Object().SetActive(true);
    endless_ = duration < 0;
    StartRoutine(ComeAndGo(duration));
}

void Toast::Hide() {
    StopAllRoutines();
    body_->Object().SetActive(false);
}

void Toast::HideIfEndless() {
    if (endless_) Hide();
}

bool Toast::IsShown() const {
    return body_->Object().ActiveSelf();
}

Routine Toast::ComeAndGo(float duration) {
    co_await Play("ToastPopup_on");
    if (endless_) co_return;
    co_await RealSeconds(duration);
    co_await Play("ToastPopup_off");
    Hide();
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
