#include "engine/words/Phrase.h"

#include <algorithm>
#include <cctype>
#include <optional>
#include <unordered_map>
#include <utility>

#include "engine/base/Log.h"
#include "engine/controls/Control.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteControl.h"
#include "engine/controls/SpriteText.h"
#include "engine/display/Sight.h"
#include "engine/display/Sign.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/words/Aside.h"
#include "engine/words/Headed.h"
#include "engine/words/Pictures.h"
#include "engine/words/Told.h"

namespace gh {
namespace {

// Finds who speaks for an object: the outermost component around it that has something to say. What can be tapped or is
// read by itself speaks for itself, such as the preview that opens on a dungeon of the map.
class Speakers {
public:
    struct Speaker {
        const GameObject* object = nullptr;
        std::string words;
    };

    const Speaker& Of(const GameObject& object) {
        const auto known = speakers_.find(&object);
        if (known != speakers_.end()) return known->second;
        const bool hasVoice = !object.Parent() || object.GetComponent<SpriteControl>() || object.GetComponent<Headed>();
        Speaker speaker = hasVoice ? Speaker{} : Of(*object.Parent());
        if (!speaker.object) {
            std::string words = WordsOf(object.GetComponent<Told>());
            if (!words.empty()) speaker = {&object, std::move(words)};
        }
        return speakers_[&object] = std::move(speaker);
    }

private:
    std::unordered_map<const GameObject*, Speaker> speakers_;
};

// What is closed or done can still be read through the shade that its own screen lays over it.
bool OnlyDims(const Seen& shade, const Seen& seen) {
    constexpr float kThinnest = 0.75f;
    const auto* sprite = dynamic_cast<const Sprite*>(shade.renderer);
    const bool isThin = sprite && (sprite->color.a < kThinnest || sprite->picture == kTick);
    return isThin && &shade.OwnScreen() == &seen.OwnScreen();
}

// What the shades say that only dim it, and the ticks on them.
std::string ShadeOn(const Seen& seen, std::span<const Seen> later) {
    std::string state;
    for (const Seen& shade : later) {
        if (!shade.Hides() || !shade.Shown().Contains(seen.Shown().Center()) || !OnlyDims(shade, seen)) continue;
        const bool isTicked = std::ranges::any_of(later, [&](const Seen& sign) {
            return PictureOf(sign) == kTick && shade.Shown().Contains(sign.Shown().Center());
        });
        state = isTicked ? " (ticked)" : " (dimmed)";
    }
    return state;
}

std::string_view SignWords(const Seen& seen) {
    const auto* sprite = dynamic_cast<const Sprite*>(seen.renderer);
    if (!sprite || sprite->picture == kPadlock) return {};  // That is a state.
    return Sign::WordsFor(sprite->frameSign.empty() ? sprite->picture : sprite->frameSign);
}

constexpr std::string_view kClosed[] = {"(disabled)", "(not now)", "(dimmed)"};

bool IsAmount(std::string_view text) {
    return text.find_first_of("+0123456789") != text.npos && text.find_first_not_of("x+~,/%. 0123456789") == text.npos;
}

// What names something without words that can be seen.
bool IsPicture(const Phrase& phrase) {
    const GameObject& object = *phrase.object;
    return phrase.isSign ||
           (object.GetComponent<Told>() && !object.GetComponent<SpriteText>() && !object.GetComponent<SpriteControl>());
}

// What a label says more than a picture: nothing, an amount, a level. None if it says something else.
std::optional<std::string> Beyond(const Phrase& picture, const Phrase& label) {
    const auto isLetter = [](unsigned char letter) { return std::isalpha(letter) || letter >= 0x80; };
    if (std::ranges::none_of(label.words, isLetter)) return std::nullopt;  // A value of something else.
    if (picture.words.starts_with(label.words + " ")) return "";
    std::string more = " " + label.words + " ";
    for (const std::string& known : Strings::Split(picture.words, ", ")) {
        const size_t place = more.find(" " + known + " ");
        if (place != more.npos) more.erase(place, known.size() + 1);
    }
    more = Strings::Trim(more);
    const bool isAmount = more.starts_with('x') && IsAmount(more) && picture.words.find(" x") == std::string::npos;
    const bool isOfName = more != label.words && IsCount(more);
    return more.empty() || isAmount || isOfName ? std::optional(more) : std::nullopt;
}

float GapBetween(const Rect& one, const Rect& other) {
    const Vector2 way = one.Center() - other.Center(), reach = (one.Size() + other.Size()) / 2;
    return std::max(std::abs(way.x) - reach.x, std::abs(way.y) - reach.y);
}

// A label may say what a picture beside it says too, or how many there are. Then that speaks for both.
bool JoinsPicture(const Phrase& label, Phrases& phrases) {
    const GameObject* group = label.object->Parent();
    if (!group || label.isSign || label.object->GetComponent<Told>()) return false;
    Phrase* nearest = nullptr;
    float gap = 0;
    for (Phrase& picture : phrases) {
        const float gapHere = GapBetween(picture.area, label.area);
        if (!IsPicture(picture) || !picture.object->IsChildOf(*group) || gapHere > 2 * picture.area.width) continue;
        if ((!nearest || gapHere < gap) && Beyond(picture, label)) nearest = &picture, gap = gapHere;
    }
    if (!nearest) return false;
    std::string& words = nearest->words;
    if (const std::string more = *Beyond(*nearest, label); more.starts_with('x'))
        words.insert(std::min(words.find(','), words.size()), " " + more);
    else if (!more.empty())
        words = nearest->isSign ? label.words : words + ", " + more;
    nearest->isSign = false;
    return true;
}

}  // namespace

bool Phrase::IsOpen() const {
    return control && std::ranges::none_of(kClosed, [this](auto mark) { return state.ends_with(mark); });
}

bool Phrase::IsLitUp() const {
    return control && control->litUp;
}

bool IsCount(std::string_view text) {
    constexpr size_t kLongestSign = 3;
    const size_t digit = text.find_first_of("0123456789");
    text.remove_prefix(std::min(digit <= kLongestSign ? digit : text.find_first_not_of("★"), text.size()));
    return std::ranges::none_of(text, [](unsigned char letter) { return std::isalpha(letter) || letter >= 0x80; });
}

std::string WordsOf(const Told* speaker) {
    std::string words;
    if (speaker) Guarded("the words of the screen", [&] { words = speaker->InWords(); });
    return words;
}

Phrases ReadPhrases(std::span<const Seen> sight) {
    Speakers speakers;
    Phrases phrases;
    std::unordered_map<const GameObject*, size_t> told;
    for (size_t i = 0; i < sight.size(); ++i) {
        const Seen& seen = sight[i];
        const Rect shown = seen.Shown();
        const Speakers::Speaker& speaker = speakers.Of(seen.renderer->Object());
        const auto isBefore = [&](const Seen& later) {
            const GameObject& object = later.renderer->Object();
            return later.Hides() && PictureOf(later) != kTick && later.Shown().Contains(shown.Center()) &&
                   !object.GetComponentInParent<Aside>() && !(speaker.object && object.IsChildOf(*speaker.object)) &&
                   !OnlyDims(later, seen);
        };
        std::string words = speaker.object ? speaker.words : seen.Text();
        const bool isSign = Strings::Trim(words).empty();
        if (isSign) words = SignWords(seen);
        if (Strings::Trim(words).empty() || std::ranges::any_of(sight.subspan(i + 1), isBefore)) continue;
        words = Strings::Join(Strings::Words(words), " ");  // A terminal has lines of its own.
        const auto* label = dynamic_cast<const SpriteText*>(seen.renderer);
        if (!label && shown.height < seen.area.height / 3) continue;  // It looks out at a list's edge.
        const bool asksForTouch = label && label->asksForTouch;
        if (speaker.object) {
            const auto [known, isNew] = told.emplace(speaker.object, phrases.size());
            if (isNew)
                phrases.push_back({.words = std::move(words),
                                   .area = shown,
                                   .object = speaker.object,
                                   .drawn = i,
                                   .state = ShadeOn(seen, sight.subspan(i + 1))});
            else
                phrases[known->second].area = phrases[known->second].area.Union(shown);
            phrases[known->second].asksForTouch |= asksForTouch;
        } else {
            phrases.push_back({.words = std::move(words),
                               .area = shown,
                               .object = &seen.renderer->Object(),
                               .drawn = i,
                               .isSign = isSign,
                               .asksForTouch = asksForTouch,
                               .state = ShadeOn(seen, sight.subspan(i + 1))});
        }
    }
    for (size_t i = 0; i < phrases.size();) {
        if (JoinsPicture(phrases[i], phrases))
            phrases.erase(phrases.begin() + i);
        else
            ++i;
    }
    return phrases;
}

std::vector<std::string> WithoutIdleSigns(std::span<const Phrase> phrases) {
    std::vector<std::string> words;
    const bool hasName =
        std::ranges::any_of(phrases, [](const Phrase& phrase) { return !phrase.isSign && !IsCount(phrase.words); });
    std::string_view sign;
    const auto tellSign = [&] {
        if (!hasName && !sign.empty()) words.emplace_back(sign);
        sign = {};
    };
    for (const Phrase& phrase : phrases) {
        if (!phrase.isSign && !sign.empty() && IsAmount(phrase.words)) {
            words.push_back(Format("{0} {1}", std::exchange(sign, {}), phrase.words));
            continue;
        }
        tellSign();
        if (phrase.isSign)
            sign = phrase.words;
        else
            words.push_back(phrase.words);
    }
    tellSign();
    return words;
}

}  // namespace gh
