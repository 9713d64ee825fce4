#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace gh {

class BattleSquadSlot;

// Plays a skill's effect in battle: its clips, sounds and particles. It lasts as long as the particles on its first
// child, and the action waits for it.
class BattleEffectHandler : public Component {
public:
    static constexpr float DELAY_VALUE = 0.01f;  // Between two looks at whether something has ended.

    virtual void EffectStart(float delay, std::function<void()> action = {});  // The action runs as the effect begins.
    virtual void EffectFinish();
    bool IsPlaying() const { return isPlaying; }
    bool IsHandlerDuration() const { return isHandlerDuration; }  // It still waits to begin.

    void Play();
    void PlayChildAnimations() const;
    void StopChildAnimations() const;
    void PlayChildParticles() const;
    void StopChildParticles() const;

    // Turns what covers the whole field, and lays it before (0) or behind the units.
    void SetBackGroundParticle(Quaternion rotation, int side, BattleSquadSlot* slot);
    void UapateGrounPaticle() const;  // Keeps "Particle_fieldfix" on the middle of that slot's camp.

    void Awake() override;

protected:
    virtual Routine EffectCoroutine();
    virtual void HandlerDurationFinish() { isHandlerDuration = false; }

    bool isPlaying = false, isHandlerDuration = false;

private:
    float delayBeforePlaying = 0;
    std::function<void()> effectAction;
    Ref<GameObject> particleFieldTrans, particleFieldFixTrans;
    Ref<BattleSquadSlot> particleFieldFixSlot;
};

}  // namespace gh
