#include "engine/audio/Score.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <string>

#include "engine/audio/SoundShape.h"
#include "engine/base/Error.h"

namespace gh {
namespace {

// In hertz, of a note like A4, F#4 or Bb4.
float FrequencyOf(std::string_view note) {
    const bool isNote = (note.size() == 2 || (note.size() == 3 && (note[1] == '#' || note[1] == 'b'))) &&
                        note.front() >= 'A' && note.front() <= 'G' && note.back() >= '0' && note.back() <= '8';
    if (!isNote) throw FormatError("\"" + std::string(note) + "\" is no note like A4, F#4 or Bb4");

    constexpr int kHalfTones[] = {0, 2, -9, -7, -5, -4, -2};  // From the A of the same octave.
    const int shift = note.size() == 2 ? 0 : note[1] == '#' ? 1 : -1;
    return 440 * std::exp2(note.back() - '4' + (kHalfTones[note.front() - 'A'] + shift) / 12.f);
}

std::vector<float> ReadChord(std::string_view text) {
    std::vector<float> frequencies;
    if (text == "-") return frequencies;
    for (size_t end = 0; end != text.npos; text.remove_prefix(end == text.npos ? 0 : end + 1)) {
        end = text.find('+');
        frequencies.push_back(FrequencyOf(text.substr(0, end)));
    }
    return frequencies;
}

// Notes like "C4,E4+G4,-", or "8*C3,-" for the same eight times.
std::vector<std::vector<float>> ReadNotes(std::string_view text) {
    constexpr int kMostTimes = 64;
    int times = 1;
    if (const size_t star = text.find('*'); star != text.npos) {
        ReadValue(text.substr(0, star), times);
        text.remove_prefix(star + 1);
    }
    std::vector<std::vector<float>> notes;
    for (times = std::clamp(times, 1, kMostTimes); times > 0; --times) {
        for (const std::string_view entry : ListEntries(text)) notes.push_back(ReadChord(entry));
    }
    if (notes.empty()) throw FormatError("there are no notes");
    return notes;
}

// How loud the loudest moment is to an ear, which takes an eighth of a second and makes little of the lowest tones.
float LoudnessOf(std::span<const float> samples) {
    constexpr float kDeafness = 0.07f, kHaste = 8.f / kSampleRate;
    float low = 0, power = 0, loudest = 0;
    for (const float sample : samples) {
        low += kDeafness * (sample - low);
        power += kHaste * ((sample - low) * (sample - low) - power);
        loudest = std::max(loudest, power);
    }
    return std::sqrt(loudest);
}

float PeakOf(std::span<const float> samples) {
    float peak = 0;
    for (const float sample : samples) peak = std::max(peak, std::abs(sample));
    return peak;
}

}  // namespace

Score::Score(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        if (word.Is("loop")) {
            loops_ = true;
            continue;
        }
        const SoundShape* shape = SoundShape::Find(word.key.empty() ? word.value : word.key);
        if (!shape || word.IsText()) word.Refuse();
        voices_.push_back({shape, ReadNotes(word.key.empty() ? shape->notes : word.value)});
    }
    if (voices_.empty()) *this = Score(std::array{TemplateWord{.value = "click"}});
}

std::vector<float> Score::Play(float seconds) const {
    std::vector<float> samples(static_cast<size_t>(seconds * kSampleRate));
    for (const Voice& voice : voices_) Add(voice, samples);

    constexpr float kMostLoudness = 0.1f, kMostPeak = 0.5f, kSilence = 1e-6f;
    const float goal = kMostLoudness * 4 / std::clamp(seconds, 4.f, 16.f);
    // A short blow gets its force from peaks that are rounded off, up to half of them.
    const float level = std::min(goal / (LoudnessOf(samples) + kSilence), 2 * kMostPeak / (PeakOf(samples) + kSilence));
    for (float& sample : samples) sample = kMostPeak * std::tanh(level * sample / kMostPeak);
    return samples;
}

// The notes share the time evenly. A struck one rings on beside those that follow.
void Score::Add(const Voice& voice, std::span<float> samples) const {
    const SoundShape& shape = *voice.shape;
    const float held = static_cast<float>(samples.size()) / voice.notes.size() + shape.attack * kSampleRate;
    const auto length = static_cast<size_t>(shape.ring > 0 ? shape.ring * kSampleRate : held);
    std::vector<float> room;
    for (size_t note = 0; note < voice.notes.size(); ++note) {
        const size_t begin = samples.size() * note / voice.notes.size();
        for (const float frequency : voice.notes[note]) {
            room.assign(std::min(length, loops_ ? samples.size() : samples.size() - begin), 0);
            shape.Play(frequency, room);
            for (size_t i = 0; i < room.size(); ++i) samples[(begin + i) % samples.size()] += room[i];
        }
    }
}

}  // namespace gh
