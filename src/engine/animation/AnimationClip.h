#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/animation/KeyTrack.h"
#include "engine/assets/Asset.h"

namespace gh {

struct TemplateWord;

enum class WrapMode { Default, Once, Loop };  // Default plays once.

struct AnimationEvent {
    float time = 0;
    std::string name;  // For a clip player, the method that it calls.
    std::string text;
    std::optional<float> number;

    int IntValue() const;  // 0 without a number.
};

// A motion: how long it lasts, what it moves and what happens when.
class AnimationClip : public Asset {
public:
    float length = 0;
    WrapMode wrapMode = WrapMode::Default;
    std::vector<KeyTrack> tracks;

    static std::shared_ptr<AnimationClip> Create(std::string name, float length = 0);

    std::span<const AnimationEvent> Events() const { return events_; }  // In the order of their times.
    size_t AddEvent(AnimationEvent event);                              // Answers its place among them.

private:
    std::vector<AnimationEvent> events_;
};

// A clip as content describes it:  NAME LENGTH [loop] [default] [auto] Event@0.8 Event(3)@0.5 pop Title:fade=0>1
struct DescribedClip {
    std::shared_ptr<AnimationClip> clip;
    bool isDefault = false;
    bool playsByItself = false;

    static DescribedClip Read(std::span<const TemplateWord> words);  // Raises a FormatError.
};

}  // namespace gh
