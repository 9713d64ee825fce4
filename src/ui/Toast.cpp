#include "ui/Toast.h"

#include <algorithm>
#include <array>

#include "engine/animation/Animation.h"
#include "engine/base/Time.h"
#include "engine/controls/Area.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/FieldList.h"
#include "engine/text/Utf.h"
#include "ui/NoticeBand.h"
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
    Fit(text, font);
    body_->Object().SetActive(true);
    StartRoutine(ComeAndGo(duration > 0 ? duration : ReadingSeconds(text) - body_->State(kOn)->Length()));
}

// On one line, or on several short ones where there is more room for these.
void Toast::Fit(std::string_view text, Font font) {
    constexpr std::array kLines{1, 2, 3, 4};
    constexpr float kWidest = 960, kLongWord = 60;
    constexpr Vector2 kMargin{70, 28};
    auto& label = body_->Get<SpriteText>("Text");
    auto& dynamic = body_->Get<UIDynamicLabel>("DynamicText");
    label.Object().SetActive(font == Font::Bitmap);
    dynamic.Object().SetActive(font == Font::Dynamic);
    const auto write = [&](float width) {
        label.maxWidth = width;
        dynamic.LineMaxWidth = static_cast<int>(width);
        font == Font::Bitmap ? label.SetText(text) : dynamic.SetText(text);
        const Renderer& shown = font == Font::Bitmap ? static_cast<Renderer&>(label) : dynamic;
        return Flat(shown.LocalBounds()).Size();
    };
    const float length = write(10'000).x;
    std::array<Vector2, kLines.size()> sizes;
    const auto widthFor = [&](int lines) {
        return std::min(lines == 1 ? length : length / static_cast<float>(lines) + kLongWord, kWidest);
    };
    std::ranges::transform(kLines, sizes.begin(), [&](int lines) { return write(widthFor(lines)) + kMargin; });
    const size_t chosen = Get<NoticeBand>("").FindRoom(sizes).value_or(0);
    write(widthFor(kLines[chosen]));
    body_->Get<Sprite>("").SetSize(sizes[chosen]);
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
