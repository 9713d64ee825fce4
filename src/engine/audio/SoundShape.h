#pragma once

#include <array>
#include <span>
#include <string_view>

namespace gh {

// One of the few shapes that all sounds are made of: what swings along with a note, and how the note comes and goes.
struct SoundShape {
    struct Part {
        float ratio = 0;  // To the note's pitch.
        float level = 0;
    };

    std::string_view word;
    std::string_view notes;  // What it plays where nobody names notes.
    float attack = 0;        // Seconds.
    float ring = 0;          // A struck note has died away after so many seconds. 0: it is held.
    float glide = 0;         // So many octaves up until its end.
    Part noise;              // A band of noise.
    std::array<Part, 5> tones;

    static const SoundShape* Find(std::string_view word);

    // Writes one note, which takes the whole room.
    void Play(float frequency, std::span<float> room) const;
};

inline constexpr int kSampleRate = 32'000;

}  // namespace gh
