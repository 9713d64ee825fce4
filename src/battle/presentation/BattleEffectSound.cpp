/*
 * Plays a clip after its start time, through an audio source that is added when first needed and
 * then reused.
 */
#include "battle/presentation/BattleEffectSound.h"

#include "engine/audio/AudioSource.h"
#include "ui/QFSound.h"

namespace gh {

void BattleEffectSound::Init() {
    if (effect_soundclip && !audio_src) audio_src = Object().AddComponent<AudioSource>();
}

void BattleEffectSound::PlaySound() {
    Init();
    if (effect_soundclip) StartRoutine(PlayInTime());
}

void BattleEffectSound::PlayAllOn(const GameObject& object) {
    object.ForEachInChildren<BattleEffectSound>([&](BattleEffectSound& sound) {
        // Sounds on children are left out, because a bolt starts its own when it is fired.
        if (&sound.Object() == &object) sound.PlaySound();
    });
}

Routine BattleEffectSound::PlayInTime() {
    co_await Seconds(effect_soundstartTime);
    Init();
    QFSound::PlaySE(audio_src, effect_soundclip, effect_soundvolume, effect_soundpitch);
}

}  // namespace gh
