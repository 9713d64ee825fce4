#include "engine/words/ControlWords.h"

#include <algorithm>
#include <concepts>
#include <iterator>
#include <map>

#include "engine/controls/Area.h"
#include "engine/controls/Button.h"
#include "engine/controls/RadioButton.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/TextField.h"
#include "engine/controls/Toggle.h"
#include "engine/controls/UIManager.h"
#include "engine/display/Sight.h"
#include "engine/input/Finger.h"
#include "engine/text/Strings.h"
#include "engine/view/Camera.h"
#include "engine/words/Headed.h"
#include "engine/words/Pictures.h"
#include "engine/words/Says.h"
#include "engine/words/Told.h"

namespace gh {
namespace {

constexpr float kWidestCaptioned = 0.8f;  // Of the screen; a wider control is a backdrop.

auto FaceIn(const Control& control, std::span<const Seen> sight) {
    return std::ranges::find(sight, dynamic_cast<const Renderer*>(&control), &Seen::renderer);
}

// The control's own picture on the screen; empty when it shows none or is a backdrop.
Rect FaceOf(const Control& control, std::span<const Seen> sight) {
    const auto seen = FaceIn(control, sight);
    if (seen == sight.end()) return {};
    return seen->area.width < seen->camera->PixelRect().width * kWidestCaptioned ? seen->Shown() : Rect{};
}

Rect TouchAreaOf(const Control& control) {
    const Camera* camera = Camera::TopmostSeeing(control.Object().layer);
    if (!camera) return {};
    const Bounds box = control.Collider()->WorldBounds();
    const auto project = [&](Vector2 at) { return camera->WorldToScreenPoint({at.x, at.y, box.center.z}).XY(); };
    const Rect area = Rect::Spanning(project(Flat(box).Min()), project(Flat(box).Max()));
    return area.width < camera->PixelRect().width * kWidestCaptioned ? area : Rect{};
}

const GameObject* OwnerOf(const GameObject& object) {
    const auto* owner = object.GetComponentInParent<SpriteControl>();
    return owner ? &owner->Object() : nullptr;
}

// Whether it stands in the tree with this control or with its parent, and is read together with it.
bool IsNear(const GameObject& object, const Control& control) {
    const GameObject* group = control.Object().Parent();
    if (group && group->Parent()) group = group->Parent();
    return group && object.IsChildOf(*group) &&
           object.GetComponentInParent<Headed>() == control.Object().GetComponentInParent<Headed>();
}

// Whether it is on no other control.
bool IsFreeAndNear(const Phrase& phrase, const Control& control) {
    return IsNear(*phrase.object, control) && !OwnerOf(*phrase.object);
}

// Moves what the rule picks out of the list.
Phrases Take(Phrases& phrases, const std::predicate<const Phrase&> auto& isPicked) {
    Phrases taken;
    std::erase_if(phrases, [&](const Phrase& phrase) {
        if (!isPicked(phrase)) return false;
        taken.push_back(phrase);
        return true;
    });
    return taken;
}

// In the order of drawing: it lies on its own face, or where its captions do.
size_t PlaceOf(const Control& control, std::span<const Seen> sight, const Phrases& captions) {
    const auto face = FaceIn(control, sight);
    if (face != sight.end()) return face - sight.begin() + 1;
    return captions.empty() ? Phrase::kOnTop : captions.front().drawn;
}

bool SaysNothing(const Phrases& phrases) {
    return std::ranges::all_of(phrases, [](const Phrase& phrase) { return phrase.isSign || IsCount(phrase.words); });
}

// The name before its counts. Of several names each keeps its own: "Level, 4, Gold, 25,000".
std::vector<std::string> NameFirst(Phrases captions) {
    const auto name =
        std::ranges::find_if(captions, [](const Phrase& phrase) { return !phrase.isSign && !IsCount(phrase.words); });
    if (name != captions.end()) std::rotate(captions.begin(), name, name + 1);
    return WithoutIdleSigns(captions);
}

// A control's caption is what stands below it in the tree, else what lies on it, else for a switch the nearest text of
// its line and group.
Phrases TakeCaptions(const Control& control, std::span<const Seen> sight, Phrases& phrases) {
    const Rect face = FaceOf(control, sight);
    const auto isOnIt = [&](const Phrase& phrase) {
        const Vector2 middle = phrase.area.Center();
        return OwnerOf(*phrase.object) == &control.Object() ||
               (!face.IsEmpty() && face.Contains(middle) && IsFreeAndNear(phrase, control) &&
                UIManager::Instance().Pick(middle).control == &control);
    };
    if (Phrases onIt = Take(phrases, isOnIt); !onIt.empty() || face.IsEmpty()) return onIt;

    if (!dynamic_cast<const Toggle*>(&control) && !dynamic_cast<const RadioButton*>(&control)) return {};
    const GameObject* nearest = nullptr;
    float leastGap = 0;
    for (const Phrase& phrase : phrases) {
        const Vector2 middle = phrase.area.Center();
        const float gap = std::abs(middle.x - face.Center().x) - phrase.area.width / 2;
        const bool isBeside = !phrase.isSign && std::abs(middle.y - face.Center().y) < face.height / 2 &&
                              IsFreeAndNear(phrase, control) && phrase.object->IsChildOf(*control.Object().Parent());
        if (isBeside && (!nearest || gap < leastGap)) nearest = phrase.object, leastGap = gap;
    }
    return Take(phrases, [&](const Phrase& phrase) { return phrase.object == nearest; });
}

// For a control that is a bare touch area or shows only a picture or a count: what its group shows there.
Phrases TakeSurroundings(const Control& control, Phrases& phrases) {
    const GameObject* group = control.Object().Parent();
    const Rect area = TouchAreaOf(control);
    if (!group || area.IsEmpty()) return {};
    return Take(phrases, [&](const Phrase& phrase) {
        return phrase.object->IsChildOf(*group) && area.Contains(phrase.area.Center()) &&
               IsFreeAndNear(phrase, control);
    });
}

// What is said of the whole on which it lies, such as an amount of goods whose picture can be tapped.
Phrases TakeSpoken(const Control& control, Phrases& phrases) {
    return Take(phrases, [&](const Phrase& phrase) {
        return phrase.object->GetComponent<Told>() && control.Object().IsChildOf(*phrase.object);
    });
}

// What is written on it, though something lies on that.
std::string CoveredLabel(const Control& control) {
    for (const SpriteText* label : control.Object().GetComponentsInChildren<SpriteText>()) {
        if (std::string words = label->PlainText(); label->Object().ActiveInHierarchy() && !words.empty()) return words;
    }
    return {};
}

// A clear one is known by what is seen through it, as when a lesson lights up a button of the screen behind.
std::vector<std::string> NameOfNameless(const Control& control, std::span<const Seen> sight, Phrases& phrases) {
    if (std::string label = CoveredLabel(control); !label.empty()) return {std::move(label)};
    if (dynamic_cast<const Toggle*>(&control)) return {"switch"};
    if (dynamic_cast<const TextField*>(&control)) return {"type here"};
    const Rect area = TouchAreaOf(control);
    for (const float margin : {0.f, 0.25f}) {  // A label may stand below what is lit up.
        const Vector2 edge = area.Size() * margin;
        const Rect around = Rect::Spanning(area.Min() - edge, area.Max() + edge);
        Phrases behind = Take(phrases, [&](const Phrase& phrase) { return around.Contains(phrase.area.Center()); });
        if (behind.empty()) continue;
        const auto* headed = behind.front().object->GetComponentInParent<Headed>();
        std::vector<std::string> name = NameFirst(behind);
        if (headed && !headed->heading.empty()) name.front() = headed->heading + ": " + name.front();
        return name;
    }
    std::string signs;  // A test asks for their words.
    for (const Seen& seen : sight) {
        if (seen.renderer->Object().IsChildOf(control.Object())) signs += PictureOf(seen);
    }
    return {signs.empty() ? "empty" : signs};
}

// Whether a picture on a control is about as large as that, such as a portrait, a shade or a rim.
bool Fills(const Seen& seen, const Rect& area) {
    constexpr float kShare = 0.4f;  // That they have in common.
    const auto sizeOf = [](const Rect& rect) { return rect.width * rect.height; };
    return sizeOf(seen.area.Intersection(area)) > kShare * std::max(sizeOf(seen.area), sizeOf(area));
}

// What the pictures on it say: a rim around it, a shade over it, or a tick.
std::string MarkOn(const Control& control, std::span<const Seen> sight) {
    const Rect area = TouchAreaOf(control);
    std::string mark;
    for (const Seen& seen : sight) {
        if (!area.Contains(seen.area.Center()) || !IsNear(seen.renderer->Object(), control)) continue;
        const std::string picture = PictureOf(seen);
        if (picture == kTick) mark = " (ticked)";
        if (picture == "⬜") mark = " (not ticked)";
        const auto* sprite = dynamic_cast<const Sprite*>(seen.renderer);
        if (sprite && sprite->picture == kPadlock) return " (not now)";
        const bool isTold = seen.renderer->Object().GetComponent<Says>();
        if (isTold || !Fills(seen, area)) continue;
        if (picture == kRim) return " (chosen)";
        const Color colour = seen.Hides() ? dynamic_cast<const Sprite&>(*seen.renderer).color : Color::White();
        if (colour.a < 1 && colour == Color{0, 0, 0, colour.a}) mark = " (dimmed)";
    }
    return mark;
}

// The red badge on its upper rim says that something waits there.
bool HasNews(const Control& control, std::span<const Seen> sight) {
    constexpr Vector2 kRimPixels{12, 24};  // It may hover above the sign of a building.
    const Rect area = TouchAreaOf(control);
    if (area.IsEmpty()) return false;
    const Rect around = Rect::Spanning(area.Min() - kRimPixels, area.Max() + kRimPixels);
    for (size_t i = 0; i < sight.size(); ++i) {
        const Vector2 middle = sight[i].area.Center();
        const bool isOnRim =
            around.Contains(middle) && middle.y > area.Center().y && IsNear(sight[i].renderer->Object(), control);
        if (isOnRim && PictureOf(sight[i]) == "!" && !IsCoveredAt(middle, sight.subspan(i + 1))) return true;
    }
    return false;
}

// Of a bare touch area nothing is seen, or its icon is half covered.
std::string HiddenWords(const Control& control) {
    if (IsBlank(control)) return {};
    return std::string(Strings::Trim(WordsOf(control.Object().GetComponent<Told>())));
}

// Without words, nobody needs to be told of it.
bool IsIdle(const Control& control, std::span<const Seen> sight) {
    const auto face = FaceIn(control, sight);
    const bool hasPicture = face != sight.end() && !PictureOf(*face).empty();
    return IsBackdrop(control) || control.Object().GetComponent<Says>() || (IsBlank(control) && !hasPicture);
}

std::string StateOf(const Control& control, std::span<const Seen> sight) {
    if (control.litUp) return " (lit up: tap here)";
    if (!control.AcceptsInput()) return " (disabled)";
    if (control.refusal) return " (not now)";
    const auto* toggle = dynamic_cast<const Toggle*>(&control);
    if (toggle && !toggle->looksChosen) return toggle->IsOn() ? " (on)" : " (off)";
    if (toggle) return toggle->IsOn() ? " (chosen)" : "";
    if (const auto* radio = dynamic_cast<const RadioButton*>(&control)) return radio->Value() ? " (chosen)" : "";
    if (const auto* field = dynamic_cast<const TextField*>(&control))
        return field->HasFocus() ? " (typing)" : " (field)";
    return MarkOn(control, sight);
}

}  // namespace

void JoinCaptions(Phrases& phrases) {
    std::map<const GameObject*, size_t> places;
    std::vector<Phrases> captions;
    std::erase_if(phrases, [&](const Phrase& phrase) {
        const GameObject* owner = OwnerOf(*phrase.object);
        if (!owner) return false;
        const size_t place = places.emplace(owner, captions.size()).first->second;
        if (place == captions.size()) captions.emplace_back();
        captions[place].push_back(phrase);
        return true;
    });
    for (Phrases& onIt : captions) {
        Phrase whole = onIt.front();
        whole.isSign = std::ranges::all_of(onIt, &Phrase::isSign);
        whole.words = Strings::Join(NameFirst(std::move(onIt)), ", ");
        phrases.push_back(std::move(whole));
    }
}

bool IsBlank(const Control& control) {
    const auto* button = dynamic_cast<const Button*>(&control);
    const std::optional<Rect> window = control.TouchableArea();
    const bool isCutOff = window && !window->Contains(Flat(control.Collider()->WorldBounds()).Center());
    return isCutOff || control.Row() || (button && !button->AnswersTaps() && button->onDragDrop.IsEmpty());
}

bool IsBackdrop(const Control& control) {
    return dynamic_cast<const Button*>(&control) && TouchAreaOf(control).IsEmpty();
}

Phrase TellControl(Control& control, std::span<const Seen> sight, Phrases& phrases) {
    Phrases captions = TakeCaptions(control, sight, phrases);
    if (SaysNothing(captions)) std::ranges::move(TakeSurroundings(control, phrases), std::back_inserter(captions));
    std::ranges::stable_sort(captions, {}, [&](const Phrase& caption) { return sight[caption.drawn].treeOrder; });
    if (captions.empty()) captions = TakeSpoken(control, phrases);

    Phrase told{.object = &control.Object(),
                .drawn = PlaceOf(control, sight, captions),
                .asksForTouch = std::ranges::any_of(captions, &Phrase::asksForTouch),
                .control = &control};
    told.captions = NameFirst(std::move(captions));
    if (std::string words = told.captions.empty() ? HiddenWords(control) : ""; !words.empty())
        told.captions.push_back(std::move(words));
    if (told.captions.empty() && IsIdle(control, sight)) return told;

    told.state = StateOf(control, sight);
    if (told.captions.empty()) told.captions = NameOfNameless(control, sight, phrases);
    if (HasNews(control, sight)) told.state = " !" + told.state;
    told.words = Strings::Join(told.captions, ", ");
    told.area = Finger::Look(control.Object()).area;
    return told;
}

}  // namespace gh
