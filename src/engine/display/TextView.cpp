#include "engine/display/TextView.h"

#include <algorithm>
#include <functional>
#include <map>

#include "engine/animation/SkeletonAnimation.h"
#include "engine/controls/Area.h"
#include "engine/controls/Button.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/RadioButton.h"
#include "engine/controls/Scroller.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/TextField.h"
#include "engine/controls/Toggle.h"
#include "engine/controls/UIManager.h"
#include "engine/display/Sight.h"
#include "engine/display/Sign.h"
#include "engine/input/Finger.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"
#include "engine/view/Camera.h"

namespace gh::TextView {
namespace {

constexpr float kSameLinePixels = 14;     // Between the middles of things that are read as one line.
constexpr float kWidestCaptioned = 0.8f;  // Of the screen; a wider control is a backdrop.
constexpr float kLabelShare = 0.25f;      // Of a control's height; so far below it its label may stand.
constexpr float kWideRim = 5;             // Units.
constexpr float kLeastOverhang = 2.5f;    // Units; a list with less is read as whole.

struct Entry {
    std::string text;
    Vector2 place;
    const Seen* seen = nullptr;
    Control* control = nullptr;
    const SkeletonAnimation* figure = nullptr;
    std::vector<std::string> captions = {};  // Of the control: what its text is made of.
    std::string state = {};
};

// A number, amount or time, as a badge shows it, also with a sign as in "Lv.5" and "x2", or some stars.
bool IsCount(std::string_view text) {
    constexpr size_t kLongestSign = 3;
    const size_t digit = text.find_first_of("0123456789");
    text.remove_prefix(std::min(digit <= kLongestSign ? digit : text.find_first_not_of("★"), text.size()));
    return std::ranges::none_of(text, [](unsigned char letter) { return std::isalpha(letter) || letter >= 0x80; });
}

bool IsCovered(const Seen& seen, std::span<const Seen> later) {
    return IsCoveredAt(seen.Shown().Center(), later);
}

// Top to bottom, and left to right within a line. Entries of one line get the same height.
void SortForReading(std::vector<Entry>& entries) {
    std::ranges::stable_sort(entries, std::greater(), [](const Entry& entry) { return entry.place.y; });
    for (size_t i = 1; i < entries.size(); ++i) {
        if (entries[i - 1].place.y - entries[i].place.y < kSameLinePixels) entries[i].place.y = entries[i - 1].place.y;
    }
    std::ranges::stable_sort(entries, {}, [](const Entry& entry) { return std::pair(-entry.place.y, entry.place.x); });
}

bool IsHint(const Entry& entry) {
    const auto* label = entry.seen ? dynamic_cast<const SpriteText*>(entry.seen->renderer) : nullptr;
    return label && label->asksForTouch;
}

bool CanBeTapped(const Entry& entry) {
    return entry.control || IsHint(entry);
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

// The control's own picture on the screen; empty when it shows none or is a backdrop.
Rect FaceOf(const Control& control, std::span<const Seen> sight) {
    const auto seen = std::ranges::find(sight, dynamic_cast<const Renderer*>(&control), &Seen::renderer);
    if (seen == sight.end()) return {};
    return seen->area.width < seen->camera->PixelRect().width * kWidestCaptioned ? seen->Shown() : Rect{};
}

// Whether it stands in the tree with this control or with its parent.
bool IsNear(const Seen& seen, const Control& control) {
    const GameObject* group = control.Object().Parent();
    if (group && group->Parent()) group = group->Parent();
    return group && seen.renderer->Object().IsChildOf(*group);
}

// A text that is on no other control.
bool IsFreeAndNear(const Entry& text, const Control& control) {
    return IsNear(*text.seen, control) && !text.seen->renderer->Object().GetComponentInParent<SpriteControl>();
}

// Moves the texts that the rule picks out of the list.
std::vector<std::string> TakeTexts(std::vector<Entry>& texts, const std::predicate<const Entry&> auto& isPicked) {
    std::vector<std::string> taken;
    std::erase_if(texts, [&](const Entry& entry) {
        if (!isPicked(entry)) return false;
        taken.push_back(entry.text);
        return true;
    });
    return taken;
}

// A control's caption is what stands below it in the tree, else what lies on it, else for a switch the nearest text of
// its line and group.
std::vector<std::string> TakeCaptions(const Control& control, std::span<const Seen> sight, std::vector<Entry>& texts) {
    const auto isOwn = [&](const Entry& text) {
        return text.seen->renderer->Object().GetComponentInParent<Control>() == &control;
    };
    if (auto own = TakeTexts(texts, isOwn); !own.empty()) return own;

    const Rect face = FaceOf(control, sight);
    if (face.IsEmpty()) return {};
    const auto liesOnIt = [&](const Entry& text) { return face.Contains(text.place) && IsFreeAndNear(text, control); };
    if (auto onIt = TakeTexts(texts, liesOnIt); !onIt.empty()) return onIt;

    if (!dynamic_cast<const Toggle*>(&control) && !dynamic_cast<const RadioButton*>(&control)) return {};
    const Seen* nearest = nullptr;
    const auto gapTo = [&](const Seen& text) {
        return std::abs(text.area.Center().x - face.Center().x) - text.area.width / 2;
    };
    for (const Entry& text : texts) {
        const bool isInLine = std::abs(text.place.y - face.Center().y) < face.height / 2;
        const bool isBeside = isInLine && IsFreeAndNear(text, control) &&
                              text.seen->renderer->Object().IsChildOf(*control.Object().Parent());
        if (isBeside && (!nearest || gapTo(*text.seen) < gapTo(*nearest))) nearest = text.seen;
    }
    return TakeTexts(texts, [&](const Entry& text) { return text.seen == nearest; });
}

Rect TouchAreaOf(const Control& control) {
    const Camera* camera = Camera::TopmostSeeing(control.Object().layer);
    if (!camera) return {};
    const Bounds box = control.Collider()->WorldBounds();
    const auto project = [&](Vector2 at) { return camera->WorldToScreenPoint({at.x, at.y, box.center.z}).XY(); };
    const Rect area = Rect::Spanning(project(Flat(box).Min()), project(Flat(box).Max()));
    return area.width < camera->PixelRect().width * kWidestCaptioned ? area : Rect{};
}

std::string SignOf(const Seen& seen) {
    if (const auto* figure = dynamic_cast<const SkeletonAnimation*>(seen.renderer)) return figure->picture;
    const auto* sprite = dynamic_cast<const Sprite*>(seen.renderer);
    const Sign sign = sprite ? Sign::Of(sprite->frameSign.empty() ? sprite->picture : sprite->frameSign) : Sign{};
    constexpr char32_t kBlank = U'\u2800';  // Under a badge that stands alone.
    std::string words;
    for (const char32_t character : {sign.main, sign.badge}) {
        if (character && character != kBlank) Utf::Append(words, character);
    }
    return words;
}

// Whether code has chosen its picture, which so tells one of many things from another.
bool IsOfAtlas(const Seen& seen) {
    const auto* sprite = dynamic_cast<const Sprite*>(seen.renderer);
    return sprite && !sprite->frameSign.empty();
}

// Its sign, or that of a wide rim.
std::string PictureOf(const Seen& seen) {
    const auto* sprite = dynamic_cast<const Sprite*>(seen.renderer);
    const bool isRim = sprite && sprite->look && sprite->look->rimWidth >= kWideRim;
    const std::string sign = SignOf(seen);
    return sign.empty() && isRim ? "◎" : sign;
}

// Whether a picture on a control is about as large as that, such as a portrait, a shade or a rim.
bool Fills(const Seen& seen, const Rect& area) {
    constexpr float kShare = 0.4f;  // That they have in common.
    const auto sizeOf = [](const Rect& rect) { return rect.width * rect.height; };
    return sizeOf(seen.area.Intersection(area)) > kShare * std::max(sizeOf(seen.area), sizeOf(area));
}

// An icon, such as a hero's, is known by its pictures, and by all that is written there, be it shaded. The badges on it
// come last, such as that of the arena's defenders.
std::vector<std::string> TakeIcon(const GameObject* group, const Rect& area, std::span<const Seen> sight,
                                  std::vector<Entry>& texts) {
    std::vector<std::string> look(1);
    std::string badges;
    std::vector<Entry> words;
    bool isIcon = false;
    for (const Seen& seen : sight) {
        if (!group || !seen.renderer->Object().IsChildOf(*group) || !area.Contains(seen.area.Center())) continue;
        const std::string sign = SignOf(seen);
        if (IsOfAtlas(seen)) {
            look.front() += sign;
            isIcon |= Fills(seen, area);
        } else if (isIcon && sign != "✅" && (look.front() + badges).find(sign) == std::string::npos) {
            badges += sign;  // A tick is told as the state.
        }
        if (!Strings::Trim(seen.Text()).empty()) words.push_back({seen.Text(), seen.area.Center(), &seen});
    }
    if (!isIcon) return {};
    SortForReading(words);
    for (const Entry& word : words) {
        look.push_back(word.text);
        std::erase_if(texts, [&](const Entry& entry) { return entry.seen == word.seen; });
    }
    if (!badges.empty()) look.push_back(badges);
    return look;
}

// Those that are no controls, such as the heroes whom a dialog is about, if something is written on them.
void AddIcons(std::span<const Seen> sight, std::vector<Entry>& texts, std::vector<Entry>& entries) {
    for (const Seen& seen : sight) {
        const GameObject* group = seen.renderer->Object().Parent();
        const auto isOnIt = [&](const Entry& text) {
            return group && text.seen->renderer->Object().IsChildOf(*group) && seen.area.Contains(text.place);
        };
        if (IsOfAtlas(seen) && std::ranges::any_of(texts, isOnIt))
            entries.push_back({Strings::Join(TakeIcon(group, seen.area, sight, texts), " "), seen.Shown().Center()});
    }
}

// For a control that is a bare touch area, is shaded, or shows only a picture or a count: the first name that its group
// shows there or right below. Without one it is known by the first sign of its group, or of what is around that, and by
// a number there.
std::vector<std::string> TakeLook(const Control& control, std::span<const Seen> sight, std::vector<Entry>& texts,
                                  bool hasCount) {
    const GameObject* group = control.Object().Parent();
    const Rect area = TouchAreaOf(control);
    const Rect withLabel = Rect::Spanning(area.Min() - Vector2{0, area.height * kLabelShare}, area.Max());
    const auto firstIn = [&](const Rect& place, auto wordsOf) -> const Seen* {
        const auto found = std::ranges::find_if(sight, [&](const Seen& seen) {
            return group && seen.renderer->Object().IsChildOf(*group) && place.Contains(seen.area.Center()) &&
                   !Strings::Trim(std::invoke(wordsOf, seen)).empty();
        });
        return found == sight.end() ? nullptr : &*found;
    };
    const auto nameIn = [&](const Seen& seen) {
        const auto* owner = seen.renderer->Object().GetComponentInParent<SpriteControl>();
        const bool isOthers = owner && owner != &control;
        return isOthers || IsCount(seen.Text()) ? "" : seen.Text();
    };
    const Seen* name = firstIn(area, nameIn);
    if (!name) name = firstIn(withLabel, nameIn);
    const Seen* text = name || hasCount ? name : firstIn(withLabel, &Seen::Text);
    std::erase_if(texts, [text](const Entry& entry) { return entry.seen == text; });
    std::vector<std::string> look;
    if (text) look.push_back(text->Text());
    if (name) return look;

    const Seen* picture = firstIn(area, SignOf);
    const GameObject* around = group ? group->Parent() : nullptr;
    if (!picture && around && around->Parent()) {  // Else it holds all screens.
        group = around;
        picture = firstIn(area, SignOf);
    }
    if (picture) look.insert(look.begin(), SignOf(*picture));
    return look;
}

// What the pictures on it say: a rim around it, a shade over it, or a tick, which is of the control that a finger finds
// there.
std::string MarkOn(const Control& control, std::span<const Seen> sight) {
    const Rect area = TouchAreaOf(control);
    std::string mark;
    for (const Seen& seen : sight) {
        const Vector2 middle = seen.area.Center();
        if (!area.Contains(middle) || !IsNear(seen, control)) continue;
        const std::string picture = PictureOf(seen);
        const bool isTick = picture == "✅" || picture == "⬜";
        if (isTick && UIManager::Instance().Pick(middle).control == &control)
            mark = picture == "✅" ? " (ticked)" : " (not ticked)";
        if (!Fills(seen, area)) continue;
        if (picture == "◎") return " (chosen)";
        const Color colour = seen.Hides() ? dynamic_cast<const Sprite&>(*seen.renderer).color : Color::White();
        if (colour.a < 1 && colour == Color{0, 0, 0, colour.a}) mark = " (dimmed)";
    }
    return mark;
}

std::string StateOf(const Control& control, std::span<const Seen> sight) {
    if (!control.AcceptsInput()) return " (disabled)";
    if (control.refusal) return " (not now)";
    if (const auto* toggle = dynamic_cast<const Toggle*>(&control)) return toggle->IsOn() ? " (on)" : " (off)";
    if (const auto* radio = dynamic_cast<const RadioButton*>(&control)) return radio->Value() ? " (chosen)" : "";
    if (const auto* field = dynamic_cast<const TextField*>(&control))
        return field->HasFocus() ? " (typing)" : " (field)";
    return MarkOn(control, sight);
}

std::string Percent(const ProgressBar& bar) {
    return Format("{0:F0}%", bar.FilledShare() * 100);
}

// Figures of one name are numbered from the second on, in tree order, which stays while they move.
std::vector<Entry> Figures(std::span<const Seen> sight) {
    std::vector<Entry> figures;
    for (size_t i = 0; i < sight.size(); ++i) {
        const auto* figure = dynamic_cast<const SkeletonAnimation*>(sight[i].renderer);
        if (figure && !figure->caption.empty() && !IsCovered(sight[i], sight.subspan(i + 1)))
            figures.push_back({figure->caption, sight[i].Shown().Center(), &sight[i], nullptr, figure});
    }
    std::ranges::sort(figures, {}, [](const Entry& entry) { return entry.seen->treeOrder; });
    std::map<std::string, int> counts;
    for (Entry& entry : figures) {
        if (const int count = ++counts[entry.text]; count > 1) entry.text += Format(" {0}", count);
    }
    return figures;
}

// The bars that belong to no figure.
void AddGauges(std::span<const Seen> sight, std::vector<Entry>& entries) {
    for (size_t i = 0; i < sight.size(); ++i) {
        const auto* bar = dynamic_cast<const ProgressBar*>(sight[i].renderer);
        const auto isItsFigure = [bar](const Entry& entry) {
            const ProgressBar* gauge = entry.figure ? entry.figure->gauge.get() : nullptr;
            return gauge && bar->Object().IsChildOf(*gauge->Object().Parent());
        };
        if (!bar || std::ranges::any_of(entries, isItsFigure) || IsCovered(sight[i], sight.subspan(i + 1))) continue;
        entries.push_back({"<" + Percent(*bar) + ">", sight[i].area.Center()});
    }
}

// A note at each end of a list beyond which it goes on.
void AddOverhangs(const Scroller& list, std::vector<Entry>& entries) {
    const Camera* camera = Camera::TopmostSeeing(list.Object().layer);
    if (!camera) return;
    const auto add = [&](float overhang, std::string_view where, Vector2 side) {
        const Vector2 end =
            list.Window().Center() + Vector2{side.x * list.Window().width, side.y * list.Window().height} / 2;
        if (overhang < kLeastOverhang) return;
        entries.push_back({Format("(more {0})", where),
                           camera->WorldToScreenPoint(list.Object().LocalToWorld({end.x, end.y, 0})).XY()});
    };
    const bool isVertical = list.MovesAlong({0, 1});
    const auto [before, after] = list.ContentOverhang();
    add(before, isVertical ? "above" : "to the left", isVertical ? Vector2{0, 1} : Vector2{-1, 0});
    add(after, isVertical ? "below" : "to the right", isVertical ? Vector2{0, -1} : Vector2{1, 0});
}

// A shade of its own screen only dims a picture.
void AddPictures(std::span<const Seen> sight, std::vector<Entry>& entries) {
    for (size_t i = 0; i < sight.size(); ++i) {
        std::string picture = PictureOf(sight[i]);
        if (picture.empty()) continue;
        bool isDimmed = false, isHidden = false;
        for (const Seen& later : sight.subspan(i + 1)) {
            const bool isShade =
                later.Hides() && PictureOf(later).empty() && later.Shown().Contains(sight[i].Shown().Center());
            const bool isThin = isShade && dynamic_cast<const Sprite&>(*later.renderer).color.a < 1 &&
                                &later.OwnScreen() == &sight[i].OwnScreen();
            (isThin ? isDimmed : isHidden) |= isShade;
        }
        if (isHidden) continue;
        entries.push_back({isDimmed ? "(" + picture + ")" : picture, sight[i].Shown().Center()});
    }
}

// It only keeps touches from what it covers, is an empty place in a list, or just looks out at a list's edge.
bool IsBlank(const Control& control) {
    const auto* button = dynamic_cast<const Button*>(&control);
    const std::optional<Rect> window = control.TouchableArea();
    const bool isCutOff = window && !window->Contains(Flat(control.Collider()->WorldBounds()).Center());
    return isCutOff || control.Row() || (button && !button->AnswersTaps() && button->onDragDrop.IsEmpty());
}

// A clear one is known by what is seen through it, as when a lesson lights up a button.
std::vector<std::string> NameWithoutWords(const Control& control, std::span<const Seen> sight,
                                          std::vector<Entry>& texts) {
    if (dynamic_cast<const Toggle*>(&control)) return {"switch"};
    const Rect area = TouchAreaOf(control);
    const auto liesBehind = [area](const Entry& text) { return area.Contains(text.place); };
    auto name = area.IsEmpty() ? TakeTexts(texts, IsHint) : TakeTexts(texts, liesBehind);
    for (size_t i = 0; i < sight.size() && name.empty(); ++i) {
        const bool isBehind = area.Contains(sight[i].area.Center()) && !IsCovered(sight[i], sight.subspan(i + 1));
        if (isBehind && !SignOf(sight[i]).empty()) name.push_back(SignOf(sight[i]));
    }
    if (name.empty()) name.push_back(area.IsEmpty() ? "anywhere else" : "empty");
    return name;
}

// Texts, figures, gauges and the controls that a finger reaches, in reading order.
std::vector<Entry> Entries(std::span<const Seen> sight) {
    std::vector<Entry> texts = ReadableTexts(sight), entries = Figures(sight);
    for (Control* control : Finger::ReachableControls()) {
        if (const auto* list = dynamic_cast<const Scroller*>(control)) AddOverhangs(*list, entries);
        if (!dynamic_cast<SpriteControl*>(control)) continue;
        std::vector<std::string> captions = TakeIcon(control->Object().Parent(), TouchAreaOf(*control), sight, texts);
        if (captions.empty()) captions = TakeCaptions(*control, sight, texts);
        if (std::ranges::all_of(captions, IsCount)) {
            const std::vector<std::string> look = TakeLook(*control, sight, texts, /*hasCount=*/!captions.empty());
            captions.insert(captions.begin(), look.begin(), look.end());
            std::erase(captions, "✅");  // It is told as the state.
        }
        if (captions.empty() && IsBlank(*control)) continue;
        if (captions.empty()) captions = NameWithoutWords(*control, sight, texts);
        const Vector2 place = Finger::Look(control->Object()).point.value_or(Vector2{});
        entries.push_back({Strings::Join(captions, " "), place, nullptr, control, nullptr, std::move(captions),
                           StateOf(*control, sight)});
    }
    AddIcons(sight, texts, entries);
    AddGauges(sight, entries);
    std::ranges::move(texts, std::back_inserter(entries));
    SortForReading(entries);
    return entries;
}

std::string Words(const Entry& entry) {
    if (CanBeTapped(entry)) return entry.text + entry.state + "]";
    if (!entry.figure) return entry.text;
    return "{" + entry.text + (entry.figure->gauge ? " " + Percent(*entry.figure->gauge) : "") + "}";
}

std::string Tell(std::span<const Entry> entries, bool numbersControls) {
    std::string view;
    int number = 0;
    for (size_t i = 0; i < entries.size(); ++i) {
        const Entry& entry = entries[i];
        if (CanBeTapped(entry)) view += numbersControls ? Format("[{0} ", ++number) : "[";
        view += Words(entry);
        view += i + 1 < entries.size() && entries[i + 1].place.y == entry.place.y ? "  " : "\n";
    }
    return Printable(view);
}

std::optional<Entry> FindTappable(std::vector<Entry> entries, std::string_view wanted) {
    std::erase_if(entries, std::not_fn(CanBeTapped));
    for (size_t i = 0; i < entries.size(); ++i) {
        if (std::to_string(i + 1) == wanted) return entries[i];
    }
    const std::string path = "/" + std::string(wanted), beginning = std::string(wanted) + ' ';
    const std::function<bool(const Entry&)> ways[] = {
        [&](const Entry& entry) { return entry.text == wanted; },
        [&](const Entry& entry) { return entry.control && ("/" + entry.control->Object().Path()).ends_with(path); },
        [&](const Entry& entry) { return std::ranges::count(entry.captions, wanted) > 0; },
        [&](const Entry& entry) { return entry.text.starts_with(beginning); },
    };
    for (const auto& isMeant : ways) {
        const auto found = std::ranges::find_if(entries, isMeant);
        if (found != entries.end()) return *found;
    }
    return std::nullopt;
}

std::vector<Seen> Sight() {
    std::vector<Seen> sight;
    GatherSight(sight);
    return sight;
}

}  // namespace

std::string Describe() {
    return Tell(Entries(Sight()), /*numbersControls=*/true);
}

std::string DescribeWithPictures() {
    const std::vector<Seen> sight = Sight();
    std::vector<Entry> entries = Entries(sight);
    AddPictures(sight, entries);
    SortForReading(entries);
    return Tell(entries, /*numbersControls=*/false);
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

bool AsksForTouch() {
    const std::vector<Seen> sight = Sight();
    return std::ranges::any_of(ReadableTexts(sight), IsHint);
}

Control* FindControl(std::string_view wanted) {
    const std::vector<Seen> sight = Sight();
    const std::optional<Entry> found = FindTappable(Entries(sight), wanted);
    return found ? found->control : nullptr;
}

std::optional<Vector2> FindPoint(std::string_view name) {
    const std::vector<Seen> sight = Sight();
    if (const std::optional<Entry> found = FindTappable(Entries(sight), name))
        return found->control ? Finger::Look(found->control->Object()).point : found->seen->Shown().Center();
    for (const Entry& figure : Figures(sight)) {
        if (figure.text == name) return figure.place;
    }
    return std::nullopt;
}

}  // namespace gh::TextView
