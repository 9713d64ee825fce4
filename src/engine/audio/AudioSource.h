#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/scene/Component.h"

namespace gh {

struct PlayedSound {
    std::string name;
    std::string source;  // The name of the source's object.
    float volume = 1;    // 0 when the source was muted.
    float pitch = 1;
    bool loop = false;
};

// Plays sounds, in real time and as fast as its pitch says. Only an enabled source on an active object plays, and
// without a clip nothing does. In a template: `audio`.
class AudioSource : public Component {
public:
    std::shared_ptr<AudioClip> clip;
    float volume = 1;
    float pitch = 1;
    float spatialBlend = 0;
    bool loop = false;
    bool mute = false;
    bool playOnAwake = false;

    void Play();  // Its clip, from the beginning.
    // Beside whatever plays, at a share of the source's volume.
    void PlayOneShot(const std::shared_ptr<AudioClip>& sound, float volumeScale = 1);
    void Stop();  // One-shots too.
    bool IsPlaying() const { return clipPlays_ || oneShotsLeft_ > 0; }

    // What all sources have started since the last call, in order; the newest few hundred at most.
    static std::vector<PlayedSound> TakePlayed();

    void OnEnable() override;
    void OnDisable() override;
    void Playback() override;
    void Fields(FieldList& field) override;

private:
    void TuneMixer();
    void Silence();
    void NotePlayed(const AudioClip& sound, float volumeScale, bool looped) const;

    bool clipPlays_ = false, isClipMixed_ = false;
    double clipLeft_ = 0;
    double oneShotsLeft_ = 0;
};

}  // namespace gh
