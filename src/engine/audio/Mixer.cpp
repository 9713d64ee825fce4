#include "engine/audio/Mixer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/audio/SoundShape.h"

namespace gh {
namespace {

Mixer* current = nullptr;

}  // namespace

Mixer::Mixer() {
    current = this;
}

Mixer::~Mixer() {
    current = nullptr;
}

Mixer* Mixer::Current() {
    return current;
}

// Both may come from downloaded tables, so they may be anything.
void Mixer::Voice::Tune(float newVolume, float newPitch) {
    constexpr float kMostVolume = 4, kMostPitch = 8;
    volume = sound.share * std::min(kMostVolume, std::abs(newVolume));
    pitch = std::min(kMostPitch, std::abs(newPitch));
}

void Mixer::Play(const void* source, Sound sound, float volume, float pitch) {
    sound.clip->Prepare();
    // Declared before the lock, as it takes the former clip along, whose end may last.
    Voice voice{.sound = std::move(sound), .source = source, .isOver = false};
    voice.position = voice.sound.from * kSampleRate;

    const std::lock_guard lock(mutex_);
    const auto free = std::ranges::find_if(voices_, &Voice::isOver);
    if (free == voices_.end()) return;  // Nobody would make it out.

    // One blow on many heroes is a little louder than on one, not many times.
    const auto together = std::ranges::count_if(voices_, [&](const Voice& other) {
        return !other.isOver && other.position == 0 && other.sound.clip == voice.sound.clip;
    });
    voice.sound.share /= (1 + together) * (1 + together);
    voice.Tune(volume, pitch);
    if (voice.position == 0 && !voice.sound.loop) voice.heard = voice.volume;
    std::swap(*free, voice);
}

void Mixer::Tune(const void* source, float volume, float pitch) {
    const std::lock_guard lock(mutex_);
    for (Voice& voice : voices_) {
        if (voice.source == source) voice.Tune(volume, pitch);
    }
}

void Mixer::Stop(const void* source) {
    const std::lock_guard lock(mutex_);
    for (Voice& voice : voices_) {
        if (voice.source == source) voice.isStopped = true;
    }
}

void Mixer::WaitUntilPrepared() const {
    for (const Voice& voice : voices_) {
        if (!voice.isOver) voice.sound.clip->WaitUntilPrepared();
    }
}

void Mixer::Mix(std::span<float> samples) {
    std::ranges::fill(samples, 0.f);
    {
        const std::lock_guard lock(mutex_);
        for (Voice& voice : voices_) {
            if (!voice.isOver) Add(voice, samples);
        }
    }
    Soften(samples);
}

// A change of volume is spread over the samples, and so is a stop: a leap would crack.
void Mixer::Add(Voice& voice, std::span<float> samples) {
    const std::vector<float>* clip = voice.sound.clip->Samples();
    const float goal = voice.isStopped ? 0 : voice.volume, step = (goal - voice.heard) / samples.size();
    for (float& sample : clip ? samples : std::span<float>()) {
        if (voice.position >= clip->size()) {
            if (!voice.sound.loop || clip->empty()) {
                voice.isOver = true;
                return;
            }
            voice.position = std::fmod(voice.position, clip->size());
        }
        const auto index = static_cast<size_t>(voice.position);
        const float here = (*clip)[index];
        const float next = index + 1 < clip->size() ? (*clip)[index + 1] : voice.sound.loop ? clip->front() : 0;
        sample += voice.heard * (here + (next - here) * static_cast<float>(voice.position - index));
        voice.heard += step;
        voice.position += voice.pitch;
    }
    voice.isOver = voice.isStopped;
}

// Turns the whole down while it is too loud, and gently up again, so that it is never cut off.
void Mixer::Soften(std::span<float> samples) {
    constexpr float kKnee = 0.5f, kRecovery = 0.9998f;
    for (float& sample : samples) {
        peak_ = std::max({kKnee, peak_ * kRecovery, std::abs(sample)});
        sample *= (1 - (1 - kKnee) * (1 - kKnee) / (peak_ + 1 - 2 * kKnee)) / peak_;
    }
}

}  // namespace gh
