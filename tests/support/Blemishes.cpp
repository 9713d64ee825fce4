#include "support/Blemishes.h"

#include <algorithm>
#include <map>
#include <span>

#include "engine/controls/Area.h"
#include "engine/controls/Scroller.h"
#include "engine/controls/SpriteControl.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/UIManager.h"
#include "engine/display/Sight.h"
#include "engine/input/Finger.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/view/Camera.h"
#include "support/FaintTexts.h"

namespace gh {
namespace {

constexpr float kOverScreen = 20;        // Units; menus and boxes that unfold over a screen lie so far in front of it.
constexpr float kTouchingPixels = 2.5f;  // Boxes of letters may overlap by this much without harm.

std::string WordsAndPath(const Seen& text) {
    return Format("\"{0}\" ({1})", text.Text(), text.renderer->Object().Path());
}

// As the developers' menus have them: JewelPowerUP, HELP_TIME_INIT.
bool IsIdentifier(std::string_view word) {
    return std::ranges::any_of(word.substr(std::min<size_t>(word.size(), 1)),
                               [](char c) { return c == '_' || ('A' <= c && c <= 'Z'); });
}

// Whether a word is too wide for its line, and goes on in the next one.
bool BreaksAWord(const SpriteText& label) {
    constexpr float kRounding = 0.01f;
    if (!label.multiline || label.maxWidth <= 0) return false;
    std::string text = label.PlainText();
    std::ranges::replace(text, '\n', ' ');
    return std::ranges::any_of(Strings::SplitInPlace(text, ' '), [&](std::string_view word) {
        return !IsIdentifier(word) && label.WidthOf(word) > label.maxWidth + kRounding;
    });
}

// A text that is hard to read: too small, squeezed by more than its size can bear, or broken within a word.
std::string WhyTooSmall(const Seen& seen) {
    constexpr float kSmallestUnits = 20, kMostSqueezed = 0.85f, kRounding = 0.01f;
    const auto* label = dynamic_cast<const SpriteText*>(seen.renderer);
    if (!label || label->stars || !seen.camera->orthographic) return {};
    const float width = label->LocalBounds().size.x, lineHeight = label->BaseLineHeight();
    float share = lineHeight / label->characterSize;
    for (const SpriteText::Line& line : label->Lines()) share = std::min(share, width / std::max(line.width, width));
    const float units = label->characterSize * share * seen.plane.PixelsPerUnit().y * seen.camera->WorldUnitsPerPixel();
    if (share < kMostSqueezed) return Format(" is squeezed to {0:F0}%", share * 100);
    if (BreaksAWord(*label)) return " breaks within a word";
    return units < kSmallestUnits - kRounding ? Format(" is only {0:F0} units high", units) : "";
}

// The layout keeps captions off the ends of their buttons, unless a template says otherwise.
bool TouchesItsButton(const Seen& seen) {
    constexpr float kLeastUnits = 10;
    const auto* label = dynamic_cast<const SpriteText*>(seen.renderer);
    const auto* plate = label ? label->Object().GetComponentInParent<Sprite>() : nullptr;
    const auto* button = dynamic_cast<const SpriteControl*>(plate);
    if (!button || !button->IsShown() || label->groundColor.a > 0) return false;
    if (seen.OwnScreen().name.starts_with("Popup_Cheat")) return false;  // The developers' menus are crowded.
    const Rect face = Flat(button->LocalBounds());
    const Rect words = RectIn(&button->Object(), label->Object(), Flat(label->LocalBounds()));
    return face.Contains(words.Center()) && std::min(words.x - face.x, face.Max().x - words.Max().x) < kLeastUnits;
}

bool DoMeet(const Rect& one, const Rect& other) {
    const Rect both = one.Intersection(other);
    return both.width > kTouchingPixels && both.height > kTouchingPixels;
}

// A clip moves it, and it will pass.
bool IsMoved(const GameObject& object) {
    const Pose& pose = object.pose;
    const bool isMoved = pose.move != Vector3{} || pose.grow != Vector2{1, 1} || pose.spin != 0;
    return isMoved || (object.Parent() && IsMoved(*object.Parent()));
}

// Whether that is something solid of the same screen which hides a part of the text.
bool HidesPartOf(const Seen& text, const Seen& other) {
    if (!other.Hides() || !DoMeet(text.Shown(), other.Shown())) return false;
    const bool unfolds = text.distance - other.distance > kOverScreen;
    return !unfolds && &text.OwnScreen() == &other.OwnScreen() && !IsMoved(other.renderer->Object());
}

// Whether the finger reaches the control at a place where the panel hides it.
bool IsReachedThrough(const Seen& panel, const Control& control, const Rect& face, std::span<const Seen> later) {
    constexpr float kStep = 5;  // Pixels; menus leave more between their buttons.
    const Rect both = panel.Shown().Intersection(face);
    for (float y = both.y + kStep / 2; y < both.Max().y; y += kStep) {
        for (float x = both.x + kStep / 2; x < both.Max().x; x += kStep) {
            if (UIManager::Instance().Pick({x, y}).control == &control && !IsCoveredAt({x, y}, later)) return true;
        }
    }
    return false;
}

// Panels that unfold over controls and let touches through between their own.
void AddLeaks(std::span<const Seen> sight, std::vector<std::string>& blemishes) {
    constexpr float kWidest = 0.8f;  // Of the screen; a wider control is a backdrop.
    for (const Control* control : Finger::ReachableControls()) {
        const auto seen = std::ranges::find(sight, dynamic_cast<const Renderer*>(control), &Seen::renderer);
        if (seen == sight.end() || seen->area.width >= seen->camera->PixelRect().width * kWidest) continue;
        const Rect face = seen->Shown();
        for (const Seen* panel = &*seen + 1; panel != sight.data() + sight.size(); ++panel) {
            const GameObject& object = panel->renderer->Object();
            const Rect shown = panel->Shown();
            const bool isWide = shown.width > face.width && shown.height > face.height / 2;
            if (!panel->Hides() || !isWide || !DoMeet(shown, face)) continue;
            if (!object.GetComponentInChildren<Control>() || control->Object().IsChildOf(object)) continue;
            if (IsReachedThrough(*panel, *control, face, {panel + 1, sight.data() + sight.size()}))
                blemishes.push_back(control->Object().Path() + " is touched through " + object.Path());
        }
    }
}

// The screen's edge cuts it, and no finger brings the rest.
bool LeavesScreen(const Seen& seen) {
    const Rect shown = seen.Shown(), screen = seen.camera->PixelRect();
    const bool isCut =
        shown.width < seen.area.width - kTouchingPixels || shown.height < seen.area.height - kTouchingPixels;
    const bool isBackdrop = seen.area.width >= screen.width;
    return isCut && !isBackdrop && seen.clip == screen && !seen.renderer->Object().GetComponentInParent<Scroller>();
}

// In the order of drawing.
std::vector<const Seen*> ReadableTexts(std::span<const Seen> sight) {
    std::vector<const Seen*> texts;
    for (size_t i = 0; i < sight.size(); ++i) {
        if (Strings::Trim(sight[i].Text()).empty()) continue;
        if (!IsCoveredAt(sight[i].Shown().Center(), sight.subspan(i + 1))) texts.push_back(&sight[i]);
    }
    return texts;
}

}  // namespace

std::vector<std::string> Blemishes() {
    std::vector<Seen> sight;
    GatherSight(sight);
    const std::vector<const Seen*> texts = ReadableTexts(sight);
    const std::map<const Renderer*, std::string> faint = FaintTexts();
    std::vector<std::string> blemishes;
    for (size_t i = 0; i < texts.size(); ++i) {
        const Seen& seen = *texts[i];
        const Rect shown = seen.Shown();
        const auto add = [&](const std::string& why) { blemishes.push_back(WordsAndPath(seen) + why); };
        if (const std::string why = WhyTooSmall(seen); !why.empty()) add(why);
        if (TouchesItsButton(seen)) add(" touches the end of its button");
        if (const auto why = faint.find(seen.renderer); why != faint.end()) add(why->second);
        if (!dynamic_cast<const SpriteText*>(seen.renderer) && GroupDigits(seen.Text()) != seen.Text())
            add(" has a number without separators");
        if (LeavesScreen(seen)) add(" leaves the screen");
        for (const Seen& later : std::span(sight).subspan(&seen - sight.data() + 1)) {
            if (HidesPartOf(seen, later)) add(" is partly hidden by " + later.renderer->Object().Path());
        }
        for (const Seen* below : std::span(texts).first(i)) {
            const Vector2 between = shown.Intersection(below->Shown()).Center();
            if (DoMeet(shown, below->Shown()) && !IsCoveredAt(between, {below + 1, &seen}))
                add(" lies on " + WordsAndPath(*below));
        }
    }
    for (const Seen& seen : sight) {
        if (dynamic_cast<const SpriteControl*>(seen.renderer) && LeavesScreen(seen))
            blemishes.push_back(seen.renderer->Object().Path() + " leaves the screen");
    }
    AddLeaks(sight, blemishes);
    return blemishes;
}

}  // namespace gh
