/*
 * Listens to the mixer's output as plain samples. Clip builds a sound from a written score, Play
 * starts it on a new Speaker, and Hear pulls the next stretch out of the one mixer of the test, so
 * successive calls continue where the last one ended. Peak and Swings then reduce the samples to
 * loudness and pitch.
 */
#include "engine/audio/Mixer.h"

#include "engine/audio/AudioSource.h"
#include "engine/audio/SoundShape.h"
#include "engine/scene/TemplateLines.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using testing::Each;

class MixerTest : public EngineTest {
protected:
    static std::shared_ptr<AudioClip> Clip(float length, const std::string& score) {
        const auto lines = SplitTemplate("Sound " + score, "test");
        auto clip = std::make_shared<AudioClip>();
        clip->length = length;
        clip->score = Score(lines.front().words);
        return clip;
    }

    AudioSource& Play(std::shared_ptr<AudioClip> clip, float pitch = 1, bool loop = false) {
        AudioSource& source = *Make("Speaker audio").GetComponent<AudioSource>();
        source.clip = std::move(clip);
        source.pitch = pitch;
        source.loop = loop;
        source.Play();
        return source;
    }

    // What is heard next, in pieces as a device asks for them.
    std::vector<float> Hear(double seconds) {
        constexpr size_t kPiece = 500;
        // Without this wait the result would depend on whether the samples were ready in time.
        mixer.WaitUntilPrepared();
        std::vector<float> heard(static_cast<size_t>(seconds * kSampleRate));
        for (size_t begin = 0; begin < heard.size(); begin += kPiece)
            mixer.Mix(std::span(heard).subspan(begin, std::min(kPiece, heard.size() - begin)));
        return heard;
    }

    static float Peak(const std::vector<float>& samples) {
        return std::max(std::ranges::max(samples), -std::ranges::min(samples));
    }
    // Counts rises through zero, one for each cycle of a plain tone, so a second of A4 gives about
    // 440.
    static int Swings(const std::vector<float>& samples) {
        int swings = 0;
        for (size_t i = 1; i < samples.size(); ++i) swings += samples[i - 1] < 0 && samples[i] >= 0;
        return swings;
    }

    Mixer mixer;
};

TEST_F(MixerTest, TwentyBlowsAtOnceStayBearable) {
    const auto blow = Clip(0.4f, "thud clash");
    Play(blow);
    const float one = Peak(Hear(1));
    for (int i = 0; i < 20; ++i) Play(blow);
    const float many = Peak(Hear(1));
    // Each pass makes a clip of its own, so these count as different sounds although their scores
    // are equal.
    for (int i = 0; i < 40; ++i) Play(Clip(0.4f, "thud clash"));
    const float different = Peak(Hear(1));

    EXPECT_GT(one, 0.2f);
    EXPECT_GT(many, one);
    EXPECT_LT(many, 2 * one);
    EXPECT_LT(different, 1);
}

TEST_F(MixerTest, PitchMakesASoundHigherAndShorter) {
    const auto tone = Clip(1, "flute=A4");
    Play(tone);
    EXPECT_NEAR(Swings(Hear(1)), 440, 5);
    EXPECT_THAT(Hear(0.1), Each(0));
    Play(tone, 2);
    // Pitch 2 turns 440 Hz into 880 Hz, which is 220 cycles in a quarter of a second. The clip of
    // one second is over after half a second.
    EXPECT_NEAR(Swings(Hear(0.25)), 220, 5);
    Hear(0.25);
    EXPECT_THAT(Hear(0.1), Each(0));
}

TEST_F(MixerTest, ALoopFadesInAndGoesRoundWithoutASeam) {
    constexpr int kRound = kSampleRate / 2;
    Play(Clip(0.5f, "loop strings=A3,E4 harp=-,A4"), 1, /*loop=*/true);
    const auto heard = Hear(1.5);

    float longestStep = 0;
    for (int i = 1; i < kRound; ++i) longestStep = std::max(longestStep, std::abs(heard[i] - heard[i - 1]));
    // The harp note still rings when the clip ends. The step across the seam may be no larger than
    // the largest one inside the first round.
    EXPECT_LE(std::abs(heard[kRound] - heard[kRound - 1]), longestStep);
    EXPECT_EQ(heard.front(), 0);
    // Compares the second round with the third, as the first one differs by its fade-in.
    for (int i = kRound; i < 2 * kRound; ++i) ASSERT_NEAR(heard[kRound + i], heard[i], 1e-4f);
    EXPECT_GT(Peak(heard), 0.05f);
}

TEST_F(MixerTest, AStopFadesWithinAFrameAndVolumeFollowsTheSource) {
    AudioSource& source = Play(Clip(2, "flute"));
    const float loud = Peak(Hear(0.5));
    source.volume = 0.5f;
    Step();
    Hear(0.1);
    EXPECT_NEAR(Peak(Hear(0.3)), loud / 2, loud / 10);
    source.Stop();
    // The fade has to be over within these 0.02 s, since exact silence is expected afterwards.
    Hear(0.02);
    EXPECT_THAT(Hear(0.5), Each(0));
}

TEST_F(MixerTest, WhatIsMutedIsNotEvenMadeAndComesInWhereItWouldBe) {
    const auto track = Clip(2, "flute=-,A4"), effect = Clip(1, "click");
    AudioSource& source = *Make("Speaker audio mute loop").GetComponent<AudioSource>();
    source.clip = track;
    source.Play();
    source.PlayOneShot(effect);
    RunFor(1);
    EXPECT_THAT(Hear(0.5), Each(0));
    EXPECT_FALSE(track->Samples() || effect->Samples());

    source.mute = false;
    Step();
    // The first half of the track is a rest. Sound right after unmuting shows that the track went
    // on while muted, as a start from the beginning would give silence here.
    EXPECT_GT(Peak(Hear(0.5)), 0.05f);
}

}  // namespace
}  // namespace gh
