#pragma once

#include <array>
#include <memory>
#include <mutex>
#include <span>

#include "engine/audio/AudioClip.h"

namespace gh {

// Adds up what the sources play. They play through the mixer that exists; while there is none, as in tests, sounds take
// their time and cost nothing. One thread plays, and another may mix.
class Mixer {
public:
    Mixer();
    ~Mixer();
    Mixer(const Mixer&) = delete;
    Mixer& operator=(const Mixer&) = delete;

    static Mixer* Current();

    struct Sound {
        std::shared_ptr<AudioClip> clip;
        float share = 1;  // Of its source's volume.
        bool loop = false;
        double from = 0;  // Seconds of the clip that are over.
    };
    void Play(const void* source, Sound sound, float volume, float pitch);
    // Changes what the source is playing.
    void Tune(const void* source, float volume, float pitch);
    void Stop(const void* source);

    void WaitUntilPrepared() const;
    // The next samples of all sounds together, from -1 to 1 however many there are. Allocates nothing.
    void Mix(std::span<float> samples);

private:
    struct Voice {
        Sound sound;
        const void* source = nullptr;
        float volume = 0, pitch = 1;
        float heard = 0;  // The volume at the end of the last samples.
        double position = 0;
        bool isOver = true, isStopped = false;

        void Tune(float newVolume, float newPitch);
    };
    static void Add(Voice& voice, std::span<float> samples);
    void Soften(std::span<float> samples);

    std::mutex mutex_;
    std::array<Voice, 48> voices_;  // One that is over keeps its clip, so that only the playing thread frees memory.
    float peak_ = 0;
};

}  // namespace gh
