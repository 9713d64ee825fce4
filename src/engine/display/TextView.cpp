#include "engine/display/TextView.h"

#include <algorithm>

#include "engine/controls/ProgressBar.h"
#include "engine/controls/RadioButton.h"
#include "engine/controls/TextField.h"
#include "engine/controls/Toggle.h"
#include "engine/display/Sight.h"
#include "engine/input/Finger.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"
#include "engine/view/Camera.h"

namespace gh::TextView {
namespace {

constexpr float kShadeAlpha = 0.4f;      // A sprite that is at least this opaque hides what lies under it.
constexpr float kSameLinePixels = 14;    // Between the middles of things that are read as one line.
constexpr float kTouchingPixels = 2.5f;  // Boxes of letters may overlap by this much without harm.

struct Entry {
    std::string text;
    Vector2 place;
    const Seen* seen = nullptr;
    Control* control = nullptr;
};

bool IsCovered(const Seen& seen, std::span<const Seen> later) {
    return std::ranges::any_of(later, [&](const Seen& other) {
        const auto* sprite = dynamic_cast<const Sprite*>(other.renderer);
        return sprite && sprite->color.a >= kShadeAlpha && other.Shown().Contains(seen.Shown().Center());
    });
}

// Top to bottom, and left to right within a line. Entries of one line get the same height.
void SortForReading(std::vector<Entry>& entries) {
    std::ranges::stable_sort(entries, std::greater(), [](const Entry& entry) { return entry.place.y; });
    for (size_t i = 1; i < entries.size(); ++i) {
        if (entries[i - 1].place.y - entries[i].place.y < kSameLinePixels) entries[i].place.y = entries[i - 1].place.y;
    }
    std::ranges::stable_sort(entries, {}, [](const Entry& entry) { return std::pair(-entry.place.y, entry.place.x); });
}

std::vector<Entry> ReadableTexts(std::span<const Seen> sight) {
    std::vector<Entry> entries;
    for (size_t i = 0; i < sight.size(); ++i) {
        std::string text = sight[i].Text();
        if (Strings::Trim(text).empty() || IsCovered(sight[i], sight.subspan(i + 1))) continue;
        entries.push_back({std::move(text), sight[i].Shown().Center(), &sight[i]});
    }
    SortForReading(entries);
    return entries;
}

// A caption lies below its control in the tree, or beside it at the same place. The origin is no such place: a backdrop
// shares it with whatever stands in the middle.
bool IsCaptionOf(const GameObject& text, const Control& control) {
    const GameObject& object = control.Object();
    return text.GetComponentInParent<Control>() == &control ||
           (text.Parent() == object.Parent() && text.localPosition.XY() == object.localPosition.XY() &&
            object.ChildCount() == 0 && text.localPosition.XY() != Vector2{});
}

// Moves the texts that stand on the control out of the list.
std::string TakeCaption(const Control& control, std::vector<Entry>& texts) {
    std::string caption;
    std::erase_if(texts, [&](const Entry& entry) {
        if (!entry.seen || !IsCaptionOf(entry.seen->renderer->Object(), control)) return false;
        caption += (caption.empty() ? "" : " ") + entry.text;
        return true;
    });
    return caption;
}

std::string StateOf(const Control& control) {
    if (!control.AcceptsInput()) return " (disabled)";
    if (const auto* toggle = dynamic_cast<const Toggle*>(&control)) return toggle->IsOn() ? " (on)" : " (off)";
    if (const auto* radio = dynamic_cast<const RadioButton*>(&control)) return radio->Value() ? " (chosen)" : "";
    if (const auto* field = dynamic_cast<const TextField*>(&control))
        return field->HasFocus() ? " (typing)" : " (field)";
    return "";
}

// Texts, gauges and the controls that a finger reaches, in reading order. A control without a caption has its name.
std::vector<Entry> Entries(std::span<const Seen> sight) {
    std::vector<Entry> entries = ReadableTexts(sight);
    for (Control* control : Finger::ReachableControls()) {
        if (!dynamic_cast<SpriteControl*>(control)) continue;
        const std::string caption = TakeCaption(*control, entries);
        const Vector2 place = Finger::Look(control->Object()).point.value_or(Vector2{});
        entries.push_back({caption.empty() ? control->Object().name : caption, place, nullptr, control});
    }
    for (size_t i = 0; i < sight.size(); ++i) {
        const auto* bar = dynamic_cast<const ProgressBar*>(sight[i].renderer);
        if (!bar || IsCovered(sight[i], sight.subspan(i + 1))) continue;
        entries.push_back({Format("<{0:F0}%>", bar->FilledShare() * 100), sight[i].area.Center()});
    }
    SortForReading(entries);
    return entries;
}

std::vector<Seen> Sight() {
    std::vector<Seen> sight;
    GatherSight(sight);
    return sight;
}

}  // namespace

std::string Describe() {
    const std::vector<Seen> sight = Sight();
    const std::vector<Entry> entries = Entries(sight);
    std::string view;
    int number = 0;
    for (size_t i = 0; i < entries.size(); ++i) {
        const Entry& entry = entries[i];
        view += entry.control ? Format("[{0} {1}{2}]", ++number, entry.text, StateOf(*entry.control)) : entry.text;
        view += i + 1 < entries.size() && entries[i + 1].place.y == entry.place.y ? "  " : "\n";
    }
    return Printable(view);
}

std::string Printable(std::string_view text) {
    std::string printable;
    while (!text.empty()) {
        const char32_t character = Utf::Take(text);
        const bool isControl = (character < U' ' && character != U'\n') || (character >= 0x7F && character < 0xA0);
        Utf::Append(printable, isControl ? U' ' : character);
    }
    return printable;
}

std::vector<std::string> Texts() {
    const std::vector<Seen> sight = Sight();
    std::vector<std::string> texts;
    for (Entry& entry : ReadableTexts(sight)) texts.push_back(std::move(entry.text));
    return texts;
}

Control* FindControl(std::string_view wanted) {
    const std::vector<Seen> sight = Sight();
    std::vector<Entry> entries = Entries(sight);
    std::erase_if(entries, [](const Entry& entry) { return !entry.control; });
    for (const Entry& entry : entries) {
        if (entry.text == wanted) return entry.control;
    }
    for (size_t i = 0; i < entries.size(); ++i) {
        if (std::to_string(i + 1) == wanted) return entries[i].control;
    }
    for (const Entry& entry : entries) {
        if (("/" + entry.control->Object().Path()).ends_with("/" + std::string(wanted))) return entry.control;
    }
    return nullptr;
}

std::vector<std::string> Blemishes() {
    const std::vector<Seen> sight = Sight();
    const std::vector<Entry> texts = ReadableTexts(sight);
    const auto name = [](const Entry& entry) {
        return Format("\"{0}\" ({1})", entry.text, entry.seen->renderer->Object().Path());
    };
    std::vector<std::string> blemishes;
    for (size_t i = 0; i < texts.size(); ++i) {
        const Seen& seen = *texts[i].seen;
        const Rect shown = seen.Shown();
        const bool isCut =
            shown.width < seen.area.width - kTouchingPixels || shown.height < seen.area.height - kTouchingPixels;
        if (isCut && seen.clip == seen.camera->PixelRect()) blemishes.push_back(name(texts[i]) + " leaves the screen");
        for (size_t j = i + 1; j < texts.size(); ++j) {
            const Rect both = shown.Intersection(texts[j].seen->Shown());
            if (both.width > kTouchingPixels && both.height > kTouchingPixels) {
                blemishes.push_back(name(texts[i]) + " lies on " + name(texts[j]));
            }
        }
    }
    return blemishes;
}

}  // namespace gh::TextView
