#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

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

// What the game's rules know of a motion: how long it lasts and what happens when.
class AnimationClip : public Asset {
public:
    float length = 0;
    WrapMode wrapMode = WrapMode::Default;

    static std::shared_ptr<AnimationClip> Create(std::string name, float length = 0);

    std::span<const AnimationEvent> Events() const { return events_; }  // In the order of their times.
    size_t AddEvent(AnimationEvent event);                              // Answers its place among them.

private:
    std::vector<AnimationEvent> events_;
};

// A clip as content describes it:  NAME LENGTH [loop] [default] [auto] Event@0.8 Event(3)@0.5
struct DescribedClip {
    std::shared_ptr<AnimationClip> clip;
    bool isDefault = false;
    bool playsByItself = false;

    static DescribedClip Read(std::span<const TemplateWord> words);  // Raises a FormatError.
};

}  // namespace gh
