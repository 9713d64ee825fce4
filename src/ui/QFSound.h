#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace gh {

class AudioClip;
class AudioSource;

// The game's one sound player: a music track and any number of effects, named as in the bundles "Audios/BGM/",
// "Audios/SE/" and "Audios/Skill_SE/". A clip that is missing plays nothing.
class QFSound : public Component {
public:
    static bool BGM_ON, SE_ON;

    // --- Music. Asking for the track that plays changes nothing.

    static void PlayBGM(std::string_view track, bool loop = true, float volume = 1);
    static void PlayBGM(std::string_view track, float delay, bool loop, float volume);
    static void StopBGM();
    static void SetBGMPitch(float pitch);
    // Silences the music while the application is in the background, and starts it again.
    static void SuspendBGM();
    static void ResumeBGM();

    // --- Effects. Those played by name follow the game's speed.

    static void PlaySE(std::string_view name, bool loop = false, float volume = 1);
    static void PlaySE(std::shared_ptr<AudioClip> clip, float volume, float pitch);
    static void PlaySE(AudioSource* source, std::shared_ptr<AudioClip> clip, float volume, float pitch);
    static void PlaySE_AC_Given(std::string_view name, bool loop, AudioSource* source, float volume = 1);
    static void PlaySkillSE(AudioSource* source, std::string_view name, float volume = 1);
    static void StopSE();
    static void StopSEByName(std::string_view name);
    static void StopSEByNameOnce(std::string_view name);

    // From now on every tap that does something is heard. It clicks, unless it plays an effect, such as "Silence".
    static void LetTapsBeHeard();

    void Awake() override;

private:
    static QFSound& Player();
    AudioSource& TakeEffectSource();

    Ref<AudioSource> music_;
    RoutineHandle delayedMusic_;
    bool musicSuspended_ = false;
    std::vector<Ref<AudioSource>> effects_;  // The one that started first comes first.
};

}  // namespace gh
