/*
 * Makes the samples of one note from a table of shapes. Play adds a shape's tones and then its
 * noise to the room it is given, and fades both edges last, so the room has to come filled with
 * zeros. Pitch and level change by a constant factor from sample to sample, which lets the costly
 * powers be worked out once for a part, before its loop.
 */
#include "engine/audio/SoundShape.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>

namespace gh {
namespace {

constexpr float kTurn = 2 * std::numbers::pi_v<float>;
constexpr float kHighest = 7000;  // Hertz. What lies above makes a sound shrill.

// clang-format off
constexpr SoundShape kShapes[] = {
    // word, notes, attack, ring, glide, noise and tones by ratio and level
    {"click",   "C6",             0.001f, 0.12f, -0.1f, {2, 0.4f},   {{{1, 1}, {2.7f, 0.2f}}}},
    {"drop",    "C5",             0.004f, 0.12f, 1,     {},          {{{1, 1}, {2, 0.1f}}}},
    {"thud",    "A2",             0.002f, 0.5f,  -0.6f, {4, 1.6f},   {{{1, 0.6f}, {2.3f, 0.8f}, {3.9f, 0.8f}}}},
    {"clash",   "E4",             0.001f, 0.45f, -0.1f, {4, 0.9f},   {{{1, 0.7f}, {1.48f, 0.5f}, {2.13f, 0.4f}, {2.91f, 0.3f}, {4.2f, 0.15f}}}},
    {"chime",   "C5",             0.002f, 1.8f,  0,     {},          {{{1, 1}, {1.003f, 0.4f}, {2.76f, 0.22f}, {5.4f, 0.06f}}}},
    {"sparkle", "G5,C6,E6,G6,C7", 0.002f, 0.7f,  0,     {},          {{{1, 1}, {2.01f, 0.15f}}}},
    {"harp",    "C5",             0.003f, 2.6f,  0,     {},          {{{1, 1}, {2, 0.4f}, {3, 0.15f}, {4, 0.06f}}}},
    {"bass",    "C3",             0.01f,  2.4f,  0,     {},          {{{1, 1.3f}, {2, 0.9f}, {3, 0.5f}, {4, 0.15f}}}},
    {"brush",   "C7",             0.004f, 0.15f, 0,     {1, 2},      {}},
    {"flute",   "C5",             0.07f,  0,     0,     {2, 0.02f},  {{{1, 0.5f}, {1.004f, 0.25f}, {2, 0.1f}, {3, 0.03f}}}},
    {"strings", "C4",             0.5f,   0,     0,     {},          {{{1, 0.3f}, {1.005f, 0.25f}, {2, 0.12f}, {3.01f, 0.06f}}}},
    {"horn",    "C4",             0.04f,  0,     0,     {},          {{{1, 0.5f}, {2, 0.35f}, {3, 0.2f}, {4, 0.1f}, {5, 0.05f}}}},
    {"fanfare", "C4,E4,G4,C5,C5", 0.04f,  0,     0,     {},          {{{1, 0.5f}, {2, 0.35f}, {3, 0.2f}, {4, 0.1f}, {5, 0.05f}}}},
    {"whoosh",  "E4",             1,      0,     0.7f,  {1, 1},      {}},
    {"rise",    "C4",             0.08f,  0,     1,     {},          {{{1, 1}, {1.5f, 0.5f}, {2, 0.3f}}}},
    {"fall",    "C5",             0.08f,  0,     -1,    {},          {{{1, 1}, {1.5f, 0.5f}, {2, 0.3f}}}},
    {"rumble",  "C2",             0.25f,  0,     -0.3f, {6, 1},      {{{1, 0.6f}, {1.06f, 0.6f}, {2.1f, 0.7f}, {3.1f, 0.6f}, {5.2f, 0.4f}}}},
};
// clang-format on

// Of an angle from -0.5 to 0.5 turns; true to a thousandth, which nobody hears, and several times as fast.
float Sine(float turns) {
    // A parabola that is 0 at no turn and at half a turn, and 1 at a quarter; the next line bends
    // it towards the sine. An eighth of a turn gives 0.75 and then 0.7078, where the sine is
    // 0.7071.
    const float arc = turns * (8 - 16 * std::abs(turns));
    return arc * (0.775f + 0.225f * std::abs(arc));
}

void AddTone(std::span<float> room, float frequency, float level, float glide, float fade) {
    float turns = 0, step = frequency / kSampleRate;
    for (float& sample : room) {
        sample += level * Sine(turns);
        turns += step;
        // Keeps the angle in the range that Sine takes. Going back once is enough while a step is
        // below one turn: Play's limit of 7000 Hz makes it 0.22 at first, and a glide of one
        // octave up doubles that at most.
        if (turns > 0.5f) turns -= 1;
        step *= glide;
        level *= fade;
    }
}

// White noise of which a band about the frequency is left, and little above it: hissing tires.
void AddNoise(std::span<float> room, float frequency, float level, float glide, float fade) {
    constexpr float kWidth = 0.7f;
    // The same start each time, so a note's noise comes out the same whenever it is made.
    uint32_t random = 1;
    float low = 0, band = 0, dull = 0, width = kTurn * frequency / kSampleRate;
    for (float& sample : room) {
        // Unsigned numbers simply wrap round here. The division by half their range and the -1
        // then bring them to between -1 and 1.
        random = random * 1'664'525 + 1'013'904'223;
        const float white = static_cast<float>(random) / 0x8000'0000u - 1;
        // low gathers what lies below the frequency, band keeps what is about it, and dull takes
        // off what is above. low moves first and band uses its new value, which keeps the loop
        // steady; with Play's limit of 3500 Hz the width starts at 0.69 at most.
        low += width * band;
        band += width * (white - low - kWidth * band);
        dull += 1.5f * width * (band - dull);
        sample += level * dull;
        width *= glide;
        level *= fade;
    }
}

// From silence to full level within so many seconds, or half the room.
void FadeEdge(auto edge, size_t room, float seconds) {
    // With half the room at most, the fades at the two ends never overlap: an attack of 1 s in a
    // room of 1.5 s takes 0.75 s. In an empty room the length is 0, and the division below is not
    // reached.
    const auto length = std::min(static_cast<size_t>(seconds * kSampleRate), room / 2);
    for (size_t i = 0; i < length; ++i) {
        const float share = static_cast<float>(i) / length;
        *edge++ *= share * share * (3 - 2 * share);
    }
}

}  // namespace

const SoundShape* SoundShape::Find(std::string_view word) {
    // The word has to match exactly. What is found lies in the constant table, so the pointer
    // stays good and may be kept, as Score does.
    const auto* shape = std::ranges::find(kShapes, word, &SoundShape::word);
    return shape == std::end(kShapes) ? nullptr : shape;
}

void SoundShape::Play(float frequency, std::span<float> room) const {
    const auto length = static_cast<float>(room.size());
    // Multiplied in once a sample, this comes to the whole glide by the end of the room: at 1 the
    // pitch has doubled, at -1 it has halved.
    const float step = std::exp2(glide / length);
    // High parts die away sooner, as on a string or a bell.
    const auto fade = [&](float ratio) { return ring > 0 ? std::pow(0.001f, std::sqrt(ratio) / length) : 1; };

    // In a struck note, a part of ratio 1 falls to a thousandth over the room; one of ratio 4 is
    // there after half of it, as its root is 2. A held note has the factor 1 and stays level.
    // Unused entries of the array have level 0 and are passed over.
    for (const auto& [ratio, level] : tones) {
        if (level > 0 && frequency * ratio < kHighest) AddTone(room, frequency * ratio, level, step, fade(ratio));
    }
    if (noise.level > 0) {
        AddNoise(room, std::min(frequency * noise.ratio, kHighest / 2), noise.level, step, fade(noise.ratio));
    }

    FadeEdge(room.begin(), room.size(), attack);
    // Counted from the back, so the last sample is silent. Even a shape with a sharp attack gets
    // 10 ms here, as a held tone that broke off would crack.
    FadeEdge(room.rbegin(), room.size(), std::max(attack, 0.01f));
}

}  // namespace gh
