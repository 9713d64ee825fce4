/*
 * Keeps the time of what a source plays by a clock of its own, with or without a mixer, and passes
 * the sound on to the mixer if there is one. Play and PlayOneShot set the seconds that are left
 * and rouse the playback; Playback counts them down and asks for rest once nothing is left. Both
 * also note what they start in a ring that the sources share, from which TakePlayed reads.
 */
#include "engine/audio/AudioSource.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/Mixer.h"
#include "engine/base/PerRun.h"
#include "engine/base/Time.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/RoutineScheduler.h"
#include "engine/scene/World.h"

namespace gh {
namespace {

const TemplateComponent<AudioSource> registered("audio");

// A ring whose entries are written over, so that a long battle's sounds need no new memory.
struct PlayedSounds {
    std::vector<PlayedSound> ring = std::vector<PlayedSound>(256);
    size_t count = 0;

    // An entry with room for 48 characters takes a name of that length without new memory.
    PlayedSounds() {
        constexpr size_t kLongName = 48;
        for (PlayedSound& entry : ring) {
            entry.name.reserve(kLongName);
            entry.source.reserve(kLongName);
        }
    }
    // The number may go on past the ring's size: sound 300 comes to entry 44 and replaces sound
    // 44.
    PlayedSound& At(size_t number) { return ring[number % ring.size()]; }
};

}  // namespace

void AudioSource::Play() {
    clipPlays_ = clip && IsActiveAndEnabled();
    if (!clipPlays_) return;
    clipLeft_ = clip->length;
    World::Get().RousePlayback(*this);
    NotePlayed(*clip, 1, loop);
    // Has to come before TuneMixer: it clears isClipMixed_, without which a clip that is already
    // mixed would not start again.
    Silence();
    TuneMixer();
}

void AudioSource::PlayOneShot(const std::shared_ptr<AudioClip>& sound, float volumeScale) {
    if (!sound || !IsActiveAndEnabled()) return;
    // One-shots overlap, so the longest counts. With 0.5 s left, a sound of 2 s makes it 2, and
    // one of 0.2 s changes nothing.
    oneShotsLeft_ = std::max<double>(oneShotsLeft_, sound->length);
    World::Get().RousePlayback(*this);
    NotePlayed(*sound, volumeScale, false);
    if (Mixer* mixer = Mixer::Current(); mixer && !mute)
        mixer->Play(this, {.clip = sound, .share = volumeScale}, volume, pitch);
}

void AudioSource::Stop() {
    Silence();
    clipPlays_ = false;
    oneShotsLeft_ = 0;
}

std::vector<PlayedSound> AudioSource::TakePlayed() {
    auto& played = PerRun<PlayedSounds>();
    const size_t count = std::exchange(played.count, 0);
    std::vector<PlayedSound> sounds;
    // After 300 sounds this runs from 44 to 299: the newest 256, oldest first.
    for (size_t i = count - std::min(count, played.ring.size()); i < count; ++i) sounds.push_back(played.At(i));
    return sounds;
}

void AudioSource::OnEnable() {
    if (playOnAwake) Play();
}

void AudioSource::OnDisable() {
    Stop();
}

void AudioSource::Playback() {
    if (!IsPlaying()) return World::Get().RestPlayback();
    TuneMixer();
    const double seconds = Time::UnscaledDeltaTime() * std::abs(pitch);
    if ((oneShotsLeft_ -= seconds) <= kClockTolerance) oneShotsLeft_ = 0;
    if (!clipPlays_ || (clipLeft_ -= seconds) > kClockTolerance) return;
    clipPlays_ = loop && clip;
    // Added rather than set, so that the time past the end counts for the next round: 0.01 s over
    // in a clip of 2 s leaves 1.99 s.
    if (clipPlays_) clipLeft_ += clip->length;
    if (!clipPlays_) isClipMixed_ = false;  // The mixer comes to the end by itself.
}

void AudioSource::Fields(FieldList& field) {
    field.Copied(clip);
    field("volume", volume);
    field("pitch", pitch);
    field("spatialBlend", spatialBlend);
    field("loop", loop);
    field("mute", mute);
    field("auto", playOnAwake);
}

// Volume, pitch and mute may have been set meanwhile. A muted clip is not mixed at all.
void AudioSource::TuneMixer() {
    Mixer* mixer = Mixer::Current();
    if (!mixer) return;
    if (mute) return Silence();
    mixer->Tune(this, volume, pitch);
    if (!clipPlays_ || std::exchange(isClipMixed_, true)) return;
    // A clip that began while muted or without a mixer comes in where it would be by now: with 1 s
    // of 3 left, from second 2.
    mixer->Play(this, {.clip = clip, .loop = loop, .from = clip->length - clipLeft_}, volume, pitch);
}

void AudioSource::Silence() {
    isClipMixed_ = false;
    if (Mixer* mixer = Mixer::Current()) mixer->Stop(this);
}

void AudioSource::NotePlayed(const AudioClip& sound, float volumeScale, bool looped) const {
    auto& played = PerRun<PlayedSounds>();
    PlayedSound& entry = played.At(played.count++);
    entry.name = sound.name;
    entry.source = Object().name;
    entry.volume = mute ? 0 : volume * volumeScale;
    entry.pitch = pitch;
    entry.loop = looped;
}

}  // namespace gh
