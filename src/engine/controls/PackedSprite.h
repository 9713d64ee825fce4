#pragma once

#include <string>
#include <vector>

#include "engine/controls/Sprite.h"

namespace gh {

struct FrameAnimation {
    enum class EndAction { Stay, ShowFirstFrame, Repeat, Hide };
    static constexpr int kEndless = -1;

    std::vector<std::string> frames;  // Names of pictures.
    float framesPerSecond = 15;
    int loopCount = 0;  // Passes after the first.
    EndAction endAction = EndAction::Stay;
};

// A sprite with named frames, which it can play in game time. Each `frames=` begins an animation:
//
//     Flame   packed 64x64 frames=flame1,flame2,flame3 fps=12 loops=-1 playOnStart
class PackedSprite : public Sprite {
public:
    std::vector<FrameAnimation> animations;
    bool playOnStart = false;

    void PlayAnimation(int index);  // From its first frame, and shows the sprite.
    void StopAnimation();           // One that hides the sprite at its end does so now.
    bool IsAnimating() const { return playing_ != kNone; }

    void Start() override;
    void Playback() override;
    void Fields(FieldList& field) override;

protected:
    bool ReadWord(const TemplateWord& word) override;

private:
    static constexpr size_t kNone = -1;

    void Finish(const FrameAnimation& animation);

    size_t playing_ = kNone;
    double seconds_ = 0;
};

}  // namespace gh
