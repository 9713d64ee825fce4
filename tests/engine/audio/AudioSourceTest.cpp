/*
 * Checks how long an AudioSource counts as playing and which records of its sounds TakePlayed
 * hands over.
 */
#include "engine/audio/AudioSource.h"

#include "engine/base/Time.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::FieldsAre;

class AudioSourceTest : public EngineTest {
protected:
    AudioSourceTest() {
        click->name = "Click";
        click->length = 0.5f;
    }

    const std::shared_ptr<AudioClip> click = std::make_shared<AudioClip>();
    AudioSource& source = *Make("Speaker audio volume=0.5").GetComponent<AudioSource>();
};

// Half a second at pitch 2 lasts 0.25 s, or 15 steps at 60 a second, although the time scale is 0.
TEST_F(AudioSourceTest, PlaysInRealTimeAtItsPitch) {
    Time::SetTimeScale(0);
    source.clip = click;
    source.pitch = 2;
    source.Play();
    Step(14);
    EXPECT_TRUE(source.IsPlaying());
    Step();
    EXPECT_FALSE(source.IsPlaying());

    source.loop = true;
    source.Play();
    RunFor(3);
    EXPECT_TRUE(source.IsPlaying());
    source.Object().SetActive(false);
    source.PlayOneShot(click);
    EXPECT_FALSE(source.IsPlaying());
}

// Neither Play without a clip nor a null one-shot leaves a record. Recorded volume is the source's
// times the shot's: 0.5 * 0.5 = 0.25.
TEST_F(AudioSourceTest, KeepsTheNewestOfWhatWasPlayed) {
    source.Play();
    source.PlayOneShot(nullptr);
    source.PlayOneShot(click, 0.5f);
    EXPECT_THAT(AudioSource::TakePlayed(), ElementsAre(FieldsAre("Click", "Speaker", 0.25f, 1, false)));

    for (int i = 1; i <= 1000; ++i) source.PlayOneShot(click, i);
    const auto played = AudioSource::TakePlayed();
    EXPECT_LT(played.size(), 1000u);
    // Old records give way to new ones, so the last is 1000 * 0.5.
    EXPECT_EQ(played.back().volume, 500);
}

}  // namespace
}  // namespace gh
