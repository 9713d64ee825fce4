#include "ui/Toast.h"

#include <algorithm>

#include "engine/animation/Animation.h"
#include "engine/base/Time.h"
#include "engine/controls/Area.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/FieldList.h"
#include "engine/text/Utf.h"
#include "ui/ScreenNotice.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

const TemplateComponent<Toast> registered("Toast");

constexpr std::string_view kOn = "ToastPopup_on";

// As long as a player needs who looks up from something else and reads at leisure.
float ReadingSeconds(std::string_view text) {
    constexpr float kLookUp = 0.8f, kPerCharacter = 0.06f;
    return kLookUp + kPerCharacter * static_cast<float>(Utf::Length(text));
}

}  // namespace

void Toast::Show(std::string_view text, float duration, Font font) {
    endless_ = duration < 0;
    if (endless_) standing_ = {std::string(text), font};
    Present(text, duration, font);
}

void Toast::Present(std::string_view text, float duration, Font font) {
    StopAllRoutines();
    shown_ = {std::string(text), font};
    Fit();
    body_->Object().SetActive(true);
    StartRoutine(ComeAndGo(duration > 0 ? duration : ReadingSeconds(text) - body_->State(kOn)->Length()));
}

// The plate hides the title of a screen, if it lies there, and the letters get as small as the lane asks.
void Toast::Fit() {
    constexpr Vector2 kMargin{60, 20};
    constexpr float kLeast = 400;
    const auto& [text, font] = shown_;
    room_ = ScreenNotice::Lane().Size();
    const Vector2 room = room_ - kMargin;
    auto& label = body_->Get<SpriteText>("Text");
    auto& dynamic = body_->Get<UIDynamicLabel>("DynamicText");
    label.Object().SetActive(font == Font::Bitmap);
    dynamic.Object().SetActive(font == Font::Dynamic);
    label.maxWidth = room.x;
    label.maxHeight = room.y;
    dynamic.LineMaxWidth = static_cast<int>(room.x);
    font == Font::Bitmap ? label.SetText(text) : dynamic.SetText(text);
    const Renderer& shown = font == Font::Bitmap ? static_cast<Renderer&>(label) : dynamic;
    const Vector2 size = Flat(shown.LocalBounds()).Size() + kMargin;
    body_->Get<Sprite>("").SetSize({std::clamp(size.x, std::min(kLeast, room.x), room.x + kMargin.x), size.y});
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

// It may outlast the screen on which it came.
void Toast::Update() {
    if (IsShown() && ScreenNotice::Lane().Size() != room_) Fit();
}

bool Toast::IsShown() const {
    return body_->Object().ActiveSelf();
}

Routine Toast::ComeAndGo(float duration) {
    co_await Play(kOn);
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
