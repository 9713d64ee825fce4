#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace gh {

class Animation;
class AnimationClip;
class ParticleSystem;

// Places in a list of clips, joined by "-". An "L" loops the clip before it; at the end of a flow, until it is stopped.
struct AnimationFlowInfo {
    std::string name;
    std::string flowString;
};

void ReadValue(std::string_view text, AnimationFlowInfo& flow);  // NAME:FLOW

// Plays clips one after another on its object, with components that it adds for the time. The clips are resources.
//
//     Chest   QFAnimationController clips=Clips/Shake,Clips/Open,Clips/Shine flowList=Open:0-0-1,Shine:2-L
class QFAnimationController : public Component {
public:
    using Callback = std::function<void()>;

    static constexpr int kLoopMark = -1;

    std::vector<std::shared_ptr<const AnimationClip>> animationClipList;
    std::vector<AnimationFlowInfo> flowList;
    bool isTimeIndependentAnimation = false, isTimeIndependentParticle = false;
    bool isContainsAlphaBlend = false;
    bool useCrossFade = false;
    bool playOnStart = false;                                   // The first flow.
    std::shared_ptr<const AnimationClip> currentAnimationClip;  // None while no flow plays.

    // In place of the flow that plays, whose callback does not run. An unknown or empty flow changes nothing.
    void Play(int flowIndex, Callback callback = {});
    void Play(std::string_view flowName, Callback callback = {});
    void Stop(bool runCallback);
    bool IsPlaying() const { return !currentFlowList.empty(); }

    std::string_view GetFlowString(std::string_view flowName) const;  // Empty for an unknown name.
    static std::vector<int> Parse_AnimationFlowString(std::string_view flowString);

    void Start() override;
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;

private:
    std::shared_ptr<const AnimationClip> ClipAt(size_t position) const;
    void AddComponents();
    void RemoveComponents();
    Routine PlayFlow();

    std::vector<int> currentFlowList;
    Callback callbackAction;
    RoutineHandle currentCoroutine;
    Ref<Animation> currentAnimation;
    std::vector<Ref<ParticleSystem>> realTimeParticles_;
};

}  // namespace gh
