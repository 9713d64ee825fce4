#include "engine/words/TextView.h"

#include <algorithm>
#include <cctype>
#include <functional>
#include <map>

#include "engine/animation/SkeletonAnimation.h"
#include "engine/controls/Control.h"
#include "engine/controls/Scroller.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteControl.h"
#include "engine/controls/SpriteText.h"
#include "engine/display/Sight.h"
#include "engine/input/Finger.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"
#include "engine/view/Camera.h"
#include "engine/words/Aside.h"
#include "engine/words/ControlWords.h"
#include "engine/words/Headed.h"
#include "engine/words/Pictures.h"
#include "engine/words/ReadingOrder.h"
#include "engine/words/Told.h"

namespace gh::TextView {
namespace {

constexpr float kLeastOverhang = 2.5f;  // Units; a list with less is read as whole.

// Figures of one name are numbered from the second on, in tree order, which stays while they move.
Phrases Figures(std::span<const Seen> sight) {
    std::map<size_t, Phrase> inTreeOrder;
    for (size_t i = 0; i < sight.size(); ++i) {
        const auto* figure = dynamic_cast<const SkeletonAnimation*>(sight[i].renderer);
        if (figure && !figure->caption.empty() && !IsCoveredAt(sight[i].Shown().Center(), sight.subspan(i + 1))) {
            inTreeOrder[sight[i].treeOrder] = {
                .words = figure->caption, .area = sight[i].Shown(), .object = &figure->Object(), .figure = figure};
        }
    }
    Phrases figures;
    for (auto& [order, figure] : inTreeOrder) figures.push_back(std::move(figure));
    std::map<std::string, int> counts;
    for (Phrase& figure : figures) {
        if (const int count = ++counts[figure.words]; count > 1) figure.words += Format(" {0}", count);
        figure.captions = {figure.words};
    }
    return figures;
}

// Whether something else speaks for it, as a camp does for those who stand there.
bool IsTold(const GameObject& object) {
    return !WordsOf(object.GetComponentInParent<Told>()).empty();
}

// A way on at each end of a list beyond which there is more.
void AddOverhangs(Scroller& list, Phrases& phrases) {
    constexpr float kStep = 0.8f;  // Of the window, so that nothing is passed over.
    const Camera* camera = Camera::TopmostSeeing(list.Object().layer);
    if (!camera) return;
    const Rect window = list.Window();
    const auto project = [&](Vector2 at) {
        return camera->WorldToScreenPoint(list.Object().LocalToWorld({at.x, at.y, 0})).XY();
    };
    const auto add = [&](float overhang, std::string_view where, Vector2 from, Vector2 to, Vector2 step) {
        if (overhang < kLeastOverhang) return;
        phrases.push_back({.words = Format("further {0}", where),
                           .area = Rect::Spanning(project(from), project(to)),
                           .object = &list.Object(),
                           .control = &list,
                           .step = step * kStep});
    };
    const Vector2 low = window.Min(), high = window.Max();
    const bool isVertical = list.MovesAlong({0, 1});
    const auto [before, after] = list.ContentOverhang();
    const Vector2 step = isVertical ? Vector2{0, window.height} : Vector2{-window.width, 0};
    add(before, isVertical ? "up" : "left", isVertical ? Vector2{low.x, high.y} : low,
        isVertical ? high : Vector2{low.x, high.y}, -step);
    add(after, isVertical ? "down" : "right", isVertical ? low : Vector2{high.x, low.y},
        isVertical ? Vector2{high.x, low.y} : high, step);
}

// A shade of its own screen only dims a picture.
Phrases Pictures(std::span<const Seen> sight) {
    Phrases phrases;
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
        phrases.push_back(
            {isDimmed ? "(" + picture + ")" : picture, sight[i].Shown(), &sight[i].renderer->Object(), i});
    }
    return phrases;
}

// The popup or menu that it stands on, or none.
const GameObject* PopupOf(const GameObject& object) {
    const auto* headed = object.GetComponentInParent<Headed>();
    if (!headed) return nullptr;
    const bool isPopup = headed->Enabled() && headed->heading.empty();
    if (isPopup) return &headed->Object();
    return headed->Object().Parent() ? PopupOf(*headed->Object().Parent()) : nullptr;
}

// A popup or menu is told without what it lies on, unless a lesson lights up something there.
std::vector<Part> InFront(std::vector<Part> parts) {
    const auto pointsBehind = [](const Part& part) {
        return std::ranges::any_of(part.lines, [](auto& line) { return std::ranges::any_of(line, &Phrase::IsLitUp); });
    };
    for (size_t i = parts.size(); i-- > 1 && !parts[i - 1].isAside;) {
        if (PopupOf(*parts[i].object) == PopupOf(*parts[i - 1].object) || pointsBehind(parts[i])) continue;
        parts.erase(std::ranges::find(parts, false, &Part::isAside), parts.begin() + i);
        break;
    }
    return parts;
}

// What stands aside keeps its numbers on all screens, and so do the two ways on of each list. A list that is longer
// than its place always has one of them.
void NumberControls(std::vector<Part>& parts) {
    std::vector<Phrase*> screen, ways, aside, notices;
    std::vector<const Control*> lists;
    for (Part& part : parts) {
        for (Phrases& line : part.lines) {
            for (Phrase& phrase : line) {
                if (!phrase.control) continue;
                const bool isWay = !part.isAside && phrase.step != Vector2{};
                auto& kind = part.isAside ? (part.passes ? notices : aside) : isWay ? ways : screen;
                kind.push_back(&phrase);
                if (isWay && std::ranges::count(lists, phrase.control) == 0) lists.push_back(phrase.control);
            }
        }
    }
    int last = 0;
    const auto number = [&last](std::span<Phrase* const> phrases, int before) {
        last = std::max(last, before);
        for (Phrase* phrase : phrases) phrase->number = ++last;
    };
    number(screen, 0);
    last = std::max(last, 90);
    for (Phrase* way : ways) {
        const bool isBack = way->step.y < 0 || way->step.x > 0;  // The list moves against it.
        const auto list = std::ranges::find(lists, way->control) - lists.begin();
        way->number = last + 1 + 2 * static_cast<int>(list) + isBack;
    }
    number(aside, std::max(100, last + 2 * static_cast<int>(lists.size())));
    number(notices, 200);
}

// All that can be read or tapped.
std::vector<Part> ReadScreen(std::span<const Seen> sight) {
    Phrases texts = ReadPhrases(sight), phrases = Figures(sight);
    std::erase_if(phrases, [](const Phrase& figure) { return IsTold(*figure.object); });
    for (Control* control : Finger::ReachableControls()) {
        if (auto* list = dynamic_cast<Scroller*>(control)) AddOverhangs(*list, phrases);
        if (!dynamic_cast<SpriteControl*>(control)) continue;
        Phrase told = TellControl(*control, sight, texts);
        if (!told.captions.empty()) phrases.push_back(std::move(told));
    }
    JoinCaptions(texts);
    std::ranges::move(texts, std::back_inserter(phrases));

    return InReadingOrder(std::move(phrases), sight);
}

// As it is told, with the numbers by which it is tapped.
std::vector<Part> ReadInFront(std::span<const Seen> sight) {
    std::vector<Part> parts = InFront(ReadScreen(sight));
    NumberControls(parts);
    return parts;
}

std::string Words(const Phrase& phrase, bool withNumber) {
    std::string words = phrase.words;  // What others write must not look like a control or a figure.
    for (char& letter : words) {
        if (letter == '[' || letter == '{') letter = '(';
        if (letter == ']' || letter == '}') letter = ')';
    }
    if (phrase.control) return (withNumber ? Format("[{0} ", phrase.number) : "[") + words + phrase.state + "]";
    return phrase.figure ? "{" + words + "}" : words;
}

// Of a line whose texts all lie in the same shade: it is done, or not possible now.
std::string StateOf(const Phrases& line) {
    std::string state;
    for (const Phrase& phrase : line) {
        if (phrase.control || phrase.figure) continue;
        if (phrase.state.empty()) return {};
        state = phrase.state;
    }
    return state;
}

std::string Tell(const Part& part, bool withNumbers) {
    std::string told;
    for (Phrases line : part.lines) {
        if (std::ranges::all_of(line, &Phrase::isSign)) continue;  // Or there is none left.
        const std::string state = StateOf(line);
        for (Phrase& phrase : line) phrase.words = Words(phrase, withNumbers);
        told += Strings::Join(WithoutIdleSigns(line), "  ") + state + "\n";
    }
    return Printable(part.heading.empty() || told.empty() ? told : part.heading + ": " + told);
}

std::string Tell(std::span<const Part> parts, bool withNumbers) {
    std::string told;
    for (const Part& part : parts) told += Tell(part, withNumbers);
    return told;
}

using Likeness = std::function<bool(const Phrase&)>;

// What a number or a name may stand for, the nearest first. A part of a name is enough, but no part of a price.
std::vector<Likeness> LikenessesTo(std::string_view name) {
    const std::string wanted = Strings::ToLower(name);
    const auto isWanted = [=](const std::string& words) { return Strings::ToLower(words) == wanted; };
    const auto nameOf = [](const Phrase& phrase) {
        return phrase.captions.empty() ? "" : Strings::ToLower(phrase.captions.front());
    };
    const bool isNumber = wanted.find_first_not_of("0123456789") == wanted.npos;  // It is no "3 d", nor an amount.
    std::vector<Likeness> likenesses = {
        [=](const Phrase& phrase) { return phrase.control && std::to_string(phrase.number) == wanted; },
        [=](const Phrase& phrase) {
            return isWanted(phrase.words) || (!isNumber && std::ranges::any_of(phrase.captions, isWanted));
        },
    };
    if (isNumber) return likenesses;
    likenesses.push_back([=](const Phrase& phrase) {
        const std::string its = nameOf(phrase);
        return its.starts_with(wanted) && its.find_first_of(" ,:", wanted.size()) == wanted.size();
    });
    likenesses.push_back([=](const Phrase& phrase) {
        const std::string its = nameOf(phrase);
        return its.substr(0, its.find(',')).ends_with(" " + wanted);
    });
    return likenesses;
}

Phrases AllLike(std::span<const Part> parts, std::span<const Likeness> likenesses) {
    Phrases found;
    for (const Likeness& isLike : likenesses) {
        for (const Part& part : parts) {
            for (const Phrases& line : part.lines)
                std::ranges::copy_if(line, std::back_inserter(found), [&](const Phrase& phrase) {
                    return (phrase.CanBeTapped() || phrase.figure) && isLike(phrase);
                });
        }
        if (!found.empty()) break;
    }
    return found;
}

Likeness HasPath(std::string_view end) {
    return [path = "/" + std::string(end)](const Phrase& phrase) {
        return phrase.control && ("/" + phrase.object->Path()).ends_with(path);
    };
}

// What is meant is rather in front, and open.
Control* Foremost(std::span<const Part> parts, std::span<const Likeness> likenesses) {
    const Phrases found = AllLike(parts, likenesses);
    const GameObject* front = parts.empty() ? nullptr : PopupOf(*parts.back().object);
    const auto rank = [&](const Phrase& phrase) {
        return std::pair(PopupOf(*phrase.object) != front, !phrase.IsOpen());
    };
    return found.empty() ? nullptr : std::ranges::min(found, {}, rank).control;
}

// The only one that somebody can mean who has read the screen.
std::optional<Phrase> Meant(std::span<const Part> parts, std::string_view name) {
    Phrases found = AllLike(parts, LikenessesTo(name));
    if (std::ranges::any_of(found, &Phrase::IsOpen)) std::erase_if(found, std::not_fn(&Phrase::IsOpen));
    if (found.size() > 1)
        throw AmbiguousError(Format("There are several \"{0}\". Type the number of the one that you mean.", name));
    return found.empty() ? std::nullopt : std::optional(found.front());
}

std::vector<Seen> Sight() {
    std::vector<Seen> sight;
    GatherSight(sight);
    return sight;
}

Vector2 TouchPoint(const Phrase& phrase) {
    const auto reach = phrase.control ? Finger::Look(phrase.control->Object()).point : std::nullopt;
    return reach.value_or(phrase.area.Center());
}

// What says something is no backdrop, however wide it is.
Control* Backdrop() {
    for (Control* control : Finger::ReachableControls()) {
        const bool isWordless = !control->Object().GetComponentInChildren<SpriteText>();
        if (isWordless && IsBackdrop(*control) && control->AnswersTaps() && !control->refusal) return control;
    }
    return nullptr;
}

Section SectionOf(const Part& part) {
    Section section{.object = part.object,
                    .popup = PopupOf(*part.object),
                    .passes = part.passes,
                    .words = Tell(part, /*withNumbers=*/true)};
    Part said = part;
    for (Phrases& line : said.lines) std::erase_if(line, &Phrase::CanBeTapped);
    section.said = Tell(said, /*withNumbers=*/false);
    for (const Phrases& line : part.lines) {
        for (const Phrase& phrase : line) {
            section.hasFigures |= phrase.figure != nullptr;
            section.pointsBehind |= phrase.IsLitUp();
            section.asksForTouch |= phrase.asksForTouch;
            if (phrase.IsOpen())
                section.choices.push_back(phrase.words);
            else if (!phrase.control && !phrase.figure && !phrase.isSign && !IsCount(phrase.words))
                section.texts.push_back(phrase.words);
        }
    }
    return section;
}

}  // namespace

Reading Read() {
    Reading reading;
    for (const Part& part : ReadInFront(Sight()))
        (part.isAside ? reading.aside : reading.front).push_back(SectionOf(part));
    return reading;
}

std::string LettersOf(std::string words) {
    std::erase_if(words, [](unsigned char character) { return character < 0x80 && !std::isalpha(character); });
    return words;
}

std::string Describe() {
    return Tell(ReadInFront(Sight()), /*withNumbers=*/true);
}

std::string DescribeWithPictures() {
    const std::vector<Seen> sight = Sight();
    const std::string words = Tell(ReadScreen(sight), /*withNumbers=*/false);
    return words + Tell(InReadingOrder(Pictures(sight), sight), /*withNumbers=*/false);
}

std::string Printable(std::string_view text) {
    std::string printable;
    while (!text.empty()) {
        const char32_t character = Utf::Take(text);
        const bool isControl = (character < U' ' && character != U'\n') || (character >= 0x7F && character < 0xA0) ||
                               (character >= 0x2028 && character <= 0x202E) ||  // Line breaks, and what turns a line
                               (character >= 0x2066 && character <= 0x2069);    // round.
        Utf::Append(printable, isControl ? U' ' : character);
    }
    return printable;
}

std::vector<std::string> Texts() {
    std::vector<Seen> sight = Sight();
    std::vector<std::string> texts;
    for (const Part& part : InReadingOrder(ReadPhrases(sight), sight)) {
        for (const Phrases& line : part.lines) {
            for (const Phrase& phrase : line) {
                if (!phrase.isSign) texts.push_back(phrase.words);
            }
        }
    }
    return texts;
}

bool AsksForTouch() {
    const std::vector<Seen> sight = Sight();
    return std::ranges::any_of(ReadPhrases(sight), &Phrase::asksForTouch);
}

std::optional<Vector2> HintPoint() {
    constexpr std::string_view kAgreements[] = {"OK", "Next", "Close", "X"};  // Any other word may be a choice.
    const std::vector<Seen> sight = Sight();
    std::optional<Vector2> hint;
    Phrases choices;  // On the popup in front.
    for (const Part& part : ReadInFront(sight)) {
        for (const Phrases& line : part.lines) {
            for (const Phrase& phrase : line) {
                if (phrase.IsLitUp()) return TouchPoint(phrase);
                if (phrase.asksForTouch) hint = TouchPoint(phrase);
                if (phrase.IsOpen() && !part.isAside && PopupOf(*part.object)) choices.push_back(phrase);
            }
        }
    }
    if (hint) return hint;
    const bool agrees = choices.size() == 1 && std::ranges::count(kAgreements, choices.front().words) > 0;
    const Control* next = choices.empty() ? Backdrop() : agrees ? choices.front().control : nullptr;
    return next && !next->deliberate ? Finger::Look(next->Object()).point : std::nullopt;
}

Control* FindControl(std::string_view captionOrPath) {
    const std::vector<Seen> sight = Sight();
    std::vector<Likeness> likenesses = LikenessesTo(captionOrPath);
    likenesses.insert(likenesses.begin() + 2, HasPath(captionOrPath));
    if (Control* found = Foremost(ReadScreen(sight), likenesses)) return found;
    Control* backdrop = Backdrop();
    return backdrop && backdrop->Object().name == captionOrPath ? backdrop : nullptr;
}

bool ShowMore(std::string_view wanted) {
    const std::vector<Seen> sight = Sight();
    const std::optional<Phrase> meant = Meant(ReadInFront(sight), wanted);
    if (!meant || meant->step == Vector2{}) return false;
    dynamic_cast<Scroller&>(*meant->control).Shift(meant->step);
    return true;
}

std::optional<Vector2> FindPoint(std::string_view name) {
    const std::vector<Seen> sight = Sight();
    if (name.starts_with('/')) {
        const Control* control = Foremost(ReadScreen(sight), std::vector{HasPath(name.substr(1))});
        return control ? Finger::Look(control->Object()).point : std::nullopt;
    }
    const std::vector<Part> parts = ReadInFront(sight);
    if (const std::optional<Phrase> meant = Meant(parts, name)) return TouchPoint(*meant);
    const GameObject* front = parts.empty() ? nullptr : PopupOf(*parts.back().object);
    Phrases figures = Figures(sight);
    std::erase_if(figures, [&](const Phrase& figure) { return PopupOf(*figure.object) != front; });
    if (const auto meant = Meant(std::vector<Part>{{.lines = {std::move(figures)}}}, name)) return meant->area.Center();
    return std::nullopt;
}

}  // namespace gh::TextView
