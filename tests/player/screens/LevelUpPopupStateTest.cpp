#include "player/screens/LevelUpPopupState.h"

#include "data/schema/GhRSC.h"
#include "data/schema/PlayerRows.h"
#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/controls/Sprite.h"
#include "engine/device/Application.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/Blemishes.h"
#include "support/NetTest.h"

namespace gh {
namespace {

using namespace testing;

class LevelUpPopupStateTest : public NetTest {
protected:
    static void OpenAt(int32_t level, std::function<void()> callback = {}) {
        UserStat::MyStat().SetLevel(level);
        LevelUpPopupState::OpenPopup(std::move(callback));
    }

    static void Touch() { Finger::TapAt(Screen::Size() / 2); }
    static LevelUpPopupState& Popup() { return Game::Popup<LevelUpPopupState>(); }

    static void SetRow(int32_t level, const std::vector<int32_t>& ids) {
        UserLevelContents row{.lv = level};
        for (const int32_t id : ids) row.contents.push_back({id, id});
        if (!ids.empty()) Game::RSC().user_level_contents->tDic.Set(level, row);
    }

    // The title and the lines of each group that is shown.
    static std::string Groups() {
        std::string shown;
        for (const std::string number : {"0", "1", "2"}) {
            const std::string group = "Reward/" + number;
            if (!Popup().Get(group).ActiveSelf()) continue;
            shown += "[" + number + " " + PopupText(group + "/TITLE/TEXT_RewardTitle");
            for (const char* line : {"/REWARD1", "/REWARD2", "/REWARD3", "/REWARD4"}) {
                if (Popup().Get(group + line).ActiveSelf()) shown += "|" + PopupText(group + line + "/TEXT");
            }
            shown += "]";
        }
        return shown;
    }

    static std::string PlayingClip() {
        auto& animation = *Popup().RootObj()->GetComponent<Animation>();
        for (const AnimationState& clip : animation.States()) {
            if (animation.IsPlaying(clip.Name())) return clip.Name();
        }
        return "";
    }
};

TEST_F(LevelUpPopupStateTest, ListsWhatThisLevelAndTheNextUnlock) {
    const struct {
        std::vector<int32_t> atSeven, atTen;
        std::string groups, clip;
    } cases[] = {
        {{5, 6},
         {10, 18, 19, 20},
         "[1 Yours from now on|Energy + 26|The arena|Explorations]"
         "[2 Coming at level 10|Artifacts|One more black market slot can be opened|Card making]",
         "4"},
        {{}, {5, 6}, "[1 Yours from now on|Energy + 26][2 Coming at level 10|The arena|Explorations]", "2"},
        {{5, 6}, {}, "[0 Yours from now on|Energy + 26|The arena|Explorations]", "3"},
        {{5, 14, 99, 6}, {}, "[0 Yours from now on|Energy + 26|The arena||]", ""},  // Too many, and unknown ones.
        {{}, {}, "", "1"},
    };
    for (const auto& [atSeven, atTen, groups, clip] : cases) {
        SCOPED_TRACE(groups);
        Game::RSC().user_level_contents->tDic = {};
        SetRow(7, atSeven);
        SetRow(10, atTen);
        SetRow(UserStat::LevelLimit() + 1, {5});
        OpenAt(7);
        EXPECT_EQ(Groups(), groups);
        EXPECT_EQ(PlayingClip(), clip.empty() ? "" : "UserLevelUP_ON_reward" + clip);
        RunFor(1.5);
        EXPECT_EQ(PlayingClip(), clip.empty() ? "" : "UserLevelUP_Loop_reward" + clip);
        EXPECT_THAT(Blemishes(), IsEmpty());
        Touch();
    }
}

TEST_F(LevelUpPopupStateTest, UnfoldsItsLinesAndOnlyThenTakesATouch) {
    SetRow(3, {5});
    int callbacks = 0;
    OpenAt(3, [&] { ++callbacks; });
    EXPECT_THAT(TakeSounds(), ElementsAre("PopUpLevelUp"));
    Touch();
    EXPECT_THAT(ScreenTexts(), Not(Contains(HasSubstr("The arena"))));

    RunFor(1.5);
    EXPECT_THAT(ScreenTexts(), AllOf(Contains("Level 3"), Contains("Yours from now on: Energy + 22, The arena")));
    EXPECT_THAT(Popup().Get("Reward/1/REWARD2/Frame").Child(0).Get<Sprite>("5_Arena/Image").picture, HasSubstr("9101"));
    Touch();
    EXPECT_FALSE(Popup().IsOpen());
    EXPECT_EQ(callbacks, 1);

    OpenAt(4);  // Closed before its lines unfold.
    Game::ClearSubGameState();
    RunFor(2);
    EXPECT_EQ(callbacks, 1);
    EXPECT_EQ(Game::CountSubGameStateStack(), 0);
}

TEST_F(LevelUpPopupStateTest, ChinaHasItsOwnParticles) {
    for (const bool china : {false, true}) {
        if (china) QFServerManager::SetServer(QFServerManager::GetChinaServer());
        UserDataManager::CommonData().currentLanguage.Set("CHI");
        OpenAt(2);
        EXPECT_EQ(Popup().Get<ParticleSystem>("particle_center_once_vorad").IsPlaying(), china);
        EXPECT_EQ(Popup().Get<ParticleSystem>("particle_center_loop").IsPlaying(), !china);
        Popup().Close();
    }
}

TEST_F(LevelUpPopupStateTest, LevelFiveAsksForAReview) {
    for (const bool agrees : {false, true}) {
        OpenAt(5);
        RunFor(1.5);
        Touch();
        EXPECT_EQ(Game::CountSubGameStateStack(), 0);
        RunFor(1.1);
        Tap(agrees ? "Yes" : "No");
        RunRequests();
        EXPECT_EQ(Application::LastOpenedURL(), agrees ? QFNetwork::AppStoreReviewURL() : "");
        EXPECT_EQ(UserStat::MyStat().AppStoreReView(), agrees ? 1 : 0);
    }
}

TEST_F(LevelUpPopupStateTest, MilestonesWaitForTheVillage) {
    const auto reach = [](int32_t level) {
        OpenAt(level);
        Popup().Close();
        return std::vector{Game::isFirstReachLevel10, Game::isFirstReachLevel3_20, Game::isFirstReachLevel20_40,
                           Game::isFirstReachLevel40_80};
    };
    EXPECT_THAT(reach(2), ElementsAre(false, false, false, false));
    EXPECT_THAT(reach(3), ElementsAre(false, true, false, false));
    EXPECT_THAT(reach(10), ElementsAre(true, true, false, false));
    EXPECT_THAT(reach(39), ElementsAre(true, true, true, false));
    EXPECT_THAT(reach(40), ElementsAre(true, true, true, true));
}

}  // namespace
}  // namespace gh
