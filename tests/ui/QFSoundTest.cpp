#include "ui/QFSound.h"

#include "engine/audio/AudioSource.h"
#include "engine/base/Missing.h"
#include "engine/base/Time.h"
#include "support/GameTest.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;
using QFSoundTest = GameTest;

constexpr std::string_view kMenu = "3.MASTER_GLIMMERHOLD_Menu", kLobby = "4.MASTER_GLIMMERHOLD_Lobby";

int CountPlaying(std::string_view name) {
    return std::ranges::count_if(GameObject::FindComponentsInScenes<AudioSource>(), [&](const AudioSource* source) {
        return source->IsPlaying() && source->clip->name == name;
    });
}

TEST_F(QFSoundTest, PlaysOneTrackAndDoesNotRestartIt) {
    QFSound::PlayBGM(kMenu);
    QFSound::PlayBGM(kMenu);
    QFSound::PlayBGM(kMenu, 1, true, 1);
    QFSound::PlayBGM(kLobby, 1, true, 1);
    EXPECT_THAT(TakeSounds(), ElementsAre(kMenu));
    RunFor(1.1);
    EXPECT_THAT(TakeSounds(), ElementsAre(kLobby));
    EXPECT_EQ(CountPlaying(kMenu), 0);
}

TEST_F(QFSoundTest, ATrackThatStillWaitsIsDroppedByOtherMusicAndByAStop) {
    QFSound::PlayBGM(kLobby, 1, true, 1);
    QFSound::StopBGM();
    RunFor(2);
    QFSound::PlayBGM(kLobby, 1, true, 1);
    QFSound::PlayBGM(kMenu);
    RunFor(2);
    EXPECT_THAT(TakeSounds(), ElementsAre(kMenu));
}

TEST_F(QFSoundTest, TheSwitchesMuteTheMusicAndDropEffects) {
    QFSound::BGM_ON = QFSound::SE_ON = false;
    QFSound::PlayBGM(kMenu);
    QFSound::PlaySE("UI_Button_Click");
    EXPECT_THAT(AudioSource::TakePlayed(), ElementsAre(Field(&PlayedSound::volume, 0)));
}

TEST_F(QFSoundTest, EffectsFollowTheGamesSpeedButSoundInAPause) {
    for (const auto& [scale, pitch] : {std::pair{2.f, 2.f}, {0.f, 1.f}}) {
        Time::SetTimeScale(scale);
        QFSound::PlaySE("UI_Button_Click");
        EXPECT_THAT(AudioSource::TakePlayed(), ElementsAre(Field(&PlayedSound::pitch, pitch)));
    }
}

TEST_F(QFSoundTest, StopsEffectsByNameAndReusesTheOldestSource) {
    for (int i = 0; i < 3; ++i) QFSound::PlaySE("ItemReward", true);
    QFSound::StopSEByNameOnce("ItemReward");
    EXPECT_EQ(CountPlaying("ItemReward"), 2);
    for (int i = 0; i < 11; ++i) QFSound::PlaySE("UI_Button_Click");
    EXPECT_EQ(CountPlaying("ItemReward"), 1);
    QFSound::StopSEByName("UI_Button_Click");
    EXPECT_EQ(CountPlaying("UI_Button_Click"), 0);
    EXPECT_EQ(CountPlaying("ItemReward"), 1);
}

TEST_F(QFSoundTest, AMissingClipPlaysNothingAndIsNoted) {
    QFSound::PlaySE("Absent");
    EXPECT_THAT(TakeSounds(), IsEmpty());
    EXPECT_THAT(Missing::Take(), ElementsAre(testing::HasSubstr("Absent")));
}

}  // namespace
}  // namespace gh
