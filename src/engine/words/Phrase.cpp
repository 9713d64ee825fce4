#include "engine/words/Phrase.h"

#include <algorithm>
#include <cctype>
#include <unordered_map>

#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/display/Sight.h"
#include "engine/display/Sign.h"
#include "engine/text/Strings.h"
#include "engine/words/Aside.h"
#include "engine/words/Pictures.h"
#include "engine/words/Told.h"

namespace gh {
namespace {

// Finds who speaks for an object: the outermost component around it that has something to say.
class Speakers {
public:
    struct Speaker {
        const GameObject* object = nullptr;
        std::string words;
    };

    const Speaker& Of(const GameObject& object) {
        const auto known = speakers_.find(&object);
        if (known != speakers_.end()) return known->second;
        Speaker speaker = object.Parent() ? Of(*object.Parent()) : Speaker{};
        if (!speaker.object) {
            const auto* told = object.GetComponent<Told>();
            if (std::string words = told ? told->InWords() : ""; !words.empty()) speaker = {&object, std::move(words)};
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
    return sprite && sprite->color.a < kThinnest && &shade.OwnScreen() == &seen.OwnScreen();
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
    return sprite ? Sign::WordsFor(sprite->frameSign.empty() ? sprite->picture : sprite->frameSign) : "";
}

constexpr std::string_view kClosed[] = {"(disabled)", "(not now)", "(dimmed)"};

bool IsAmount(std::string_view text) {
    return text.find_first_of("+0123456789") != text.npos && text.find_first_not_of("x+~,/%. 0123456789") == text.npos;
}

}  // namespace

bool Phrase::IsOpen() const {
    return control && std::ranges::none_of(kClosed, [this](auto mark) { return state.ends_with(mark); });
}

bool IsCount(std::string_view text) {
    constexpr size_t kLongestSign = 3;
    const size_t digit = text.find_first_of("0123456789");
    text.remove_prefix(std::min(digit <= kLongestSign ? digit : text.find_first_not_of("★"), text.size()));
    return std::ranges::none_of(text, [](unsigned char letter) { return std::isalpha(letter) || letter >= 0x80; });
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
            return later.Hides() && later.Shown().Contains(shown.Center()) && !object.GetComponentInParent<Aside>() &&
                   !(speaker.object && object.IsChildOf(*speaker.object)) && !OnlyDims(later, seen);
        };
        std::string words = speaker.object ? speaker.words : seen.Text();
        const bool isSign = Strings::Trim(words).empty();
        if (isSign) words = SignWords(seen);
        if (Strings::Trim(words).empty() || std::ranges::any_of(sight.subspan(i + 1), isBefore)) continue;
        words = Strings::Join(Strings::Words(words), " ");  // A terminal has lines of its own.
        if (speaker.object) {
            const auto [known, isNew] = told.emplace(speaker.object, phrases.size());
            if (isNew)
                phrases.push_back({std::move(words), shown, speaker.object});
            else
                phrases[known->second].area = phrases[known->second].area.Union(shown);
        } else {
            const auto* label = dynamic_cast<const SpriteText*>(seen.renderer);
            phrases.push_back({.words = std::move(words),
                               .area = shown,
                               .object = &seen.renderer->Object(),
                               .isSign = isSign,
                               .asksForTouch = label && label->asksForTouch,
                               .state = ShadeOn(seen, sight.subspan(i + 1))});
        }
    }
    return phrases;
}

std::vector<std::string> WithoutIdleSigns(std::span<const Phrase> phrases) {
    std::vector<std::string> words;
    const bool hasText = !std::ranges::all_of(phrases, &Phrase::isSign);
    std::string sign;
    for (const Phrase& phrase : phrases) {
        if (phrase.isSign) {
            if (hasText)
                sign = phrase.words + " ";
            else
                words.push_back(phrase.words);
            continue;
        }
        words.push_back((IsAmount(phrase.words) ? sign : "") + phrase.words);
        sign.clear();
    }
    return words;
}

}  // namespace gh
