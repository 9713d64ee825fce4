/*
 * Turns the words of a clip description into an AnimationClip. After the name and the length, each
 * word is tried as a flag, then as keys or a preset through KeyTrack::Read, and last as an event.
 * Events stay sorted by time as they are added, so whoever plays the clip can walk them in order.
 */
#include "engine/animation/AnimationClip.h"

#include "engine/base/Error.h"
#include "engine/scene/TemplateWord.h"

namespace gh {
namespace {

// OnHit(3)@0.5 gives the time 0.5, the name OnHit, the text "3" and the number 3. The last @ parts
// off the time, so the text in brackets may hold one too. A time past the clip's length is an
// error.
AnimationEvent ReadEvent(const TemplateWord& word, float clipLength) {
    const std::string_view written = word.value;
    const size_t at = written.rfind('@');
    if (!word.key.empty() || at == std::string_view::npos) word.Refuse();

    AnimationEvent event;
    ReadValue(written.substr(at + 1), event.time);
    if (event.time < 0 || event.time > clipLength) throw FormatError(word.value + " lies outside its clip");

    const std::string_view call = written.substr(0, at);
    const size_t open = call.find('(');
    event.name = call.substr(0, open);
    if (event.name.empty()) word.Refuse();
    if (open != std::string_view::npos) {
        if (!call.ends_with(')')) word.Refuse();
        event.text = call.substr(open + 1, call.size() - open - 2);
        event.number = TemplateWord{.value = event.text}.AsNumber();
    }
    return event;
}

}  // namespace

int AnimationEvent::IntValue() const {
    return TruncateToInt(number.value_or(0));
}

std::shared_ptr<AnimationClip> AnimationClip::Create(std::string name, float length) {
    auto clip = std::make_shared<AnimationClip>();
    clip->name = std::move(name);
    clip->length = length;
    return clip;
}

size_t AnimationClip::AddEvent(AnimationEvent event) {
    // The upper bound puts an event behind those of the same time, so they keep the order in which
    // they were added.
    const auto later = std::ranges::upper_bound(events_, event.time, {}, &AnimationEvent::time);
    // Worked out before the insertion, which makes the iterators invalid.
    const size_t place = later - events_.begin();
    events_.insert(later, std::move(event));
    return place;
}

DescribedClip DescribedClip::Read(std::span<const TemplateWord> words) {
    const auto length = words.size() >= 2 && words[0].key.empty() ? words[1].AsNumber() : std::nullopt;
    if (!length || *length < 0) throw FormatError("a clip needs a name and a length in seconds");

    DescribedClip described{AnimationClip::Create(words[0].value, *length)};
    for (const TemplateWord& word : words.subspan(2)) {
        if (word.Is("loop")) {
            described.clip->wrapMode = WrapMode::Loop;
        } else if (word.Is("default")) {
            described.isDefault = true;
        } else if (word.Is("auto")) {
            described.isDefault = described.playsByItself = true;
        } else if (!KeyTrack::Read(word.key.empty() ? word.value : word.key + "=" + word.value, *length,
                                   described.clip->tracks)) {
            described.clip->AddEvent(ReadEvent(word, *length));
        }
    }
    return described;
}

}  // namespace gh
