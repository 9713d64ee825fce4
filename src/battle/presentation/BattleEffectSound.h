#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace gh {

class AudioClip;
class AudioSource;

// A sound of an effect or a bolt, which comes some time after its start. Without a clip it does nothing.
class BattleEffectSound : public Component {
public:
    std::shared_ptr<AudioClip> effect_soundclip;
    float effect_soundvolume = 1, effect_soundpitch = 1;
    float effect_soundstartTime = 0;

    void Init();
    void PlaySound();
    static void PlayAllOn(const GameObject& object);

private:
    Routine PlayInTime();

    Ref<AudioSource> audio_src;
};

}  // namespace gh
