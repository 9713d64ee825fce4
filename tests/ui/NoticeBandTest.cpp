#include "ui/NoticeBand.h"

#include <gmock/gmock.h>

#include "engine/controls/Area.h"
#include "engine/controls/Sprite.h"
#include "engine/input/Finger.h"
#include "features/guides/NoticeGuideData.h"
#include "features/guides/NoticeGuideManager.h"
#include "support/StageTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

class NoticeBandTest : public GameTest {
protected:
    NoticeBandTest() { GameUI::SetInputCamera__InUIManager(GameUI::CAMERA_INPUT_TYPE::VILLAGE); }

    static const NoticeBand& Show(std::string_view words) {
        return Make(Format("Band layer=COMMON_GUI at=0,0,-50 NoticeBand {0}\n  Plate sprite 400x60", words))
            .Get<NoticeBand>("");
    }
    static GameObject& Put(std::string_view words) { return Make(Format("Thing layer=COMMON_GUI {0}", words)); }
    // They make way when somebody looks.
    static Rect PlaceOf(const NoticeBand& band) {
        ScreenText();
        return Flat(band.Get<Sprite>("Plate").WorldBounds());
    }
    static bool IsSeen(const NoticeBand& band) {
        ScreenText();
        return band.IsSeen();
    }
};

TEST_F(NoticeBandTest, ItMakesWayForWhateverThePlayerNeeds) {
    const NoticeBand& band = Show("");
    Step();
    EXPECT_EQ(PlaceOf(band).Center(), Vector2{});
    for (const char* words : {"at=0,10 button 300x90", "at=0,-20 text \"Tap a skill\" size=40",
                              "at=0,-20 text \"Look\" size=40\n  Lock at=0,0,-10 button 6000x3000 color=#00000000"}) {
        GameObject& thing = Put(words);
        RunFor(0.6);
        EXPECT_TRUE(PlaceOf(band).Intersection(Flat(thing.GetComponent<Renderer>()->WorldBounds())).IsEmpty());
        EXPECT_LT(PlaceOf(band).Center().Length(), 120) << "It stays near.";
        thing.DestroyImmediate();
    }
    const Vector2 finger = Finger::PointOf(band.Get("Plate"));
    Finger::PressAt(finger - Vector2{0, 200});
    Finger::MoveTo(finger, 5);
    PlaceOf(band);
    EXPECT_GT((Finger::PointOf(band.Get("Plate")) - finger).Length(), 50) << "Something may hang on the finger.";
}

TEST_F(NoticeBandTest, TheMoreImportantKeepsItsPlaceAndWhoFindsNoneWaits) {
    const NoticeBand &lesser = Show("importance=1 margin=100"), &greater = Show("importance=2");
    Step();
    EXPECT_LT(PlaceOf(greater).Center().Length(), 70);
    EXPECT_GT(std::abs(PlaceOf(lesser).Center().y), 380) << "It keeps to the edge.";

    GameObject &above = Put("at=0,420 button 900x120"), &below = Put("at=0,-420 button 900x120");
    Put("at=-560,0 button 210x900"), Put("at=560,0 button 210x900");
    Step();
    EXPECT_FALSE(IsSeen(lesser));
    EXPECT_TRUE(IsSeen(greater));
    above.DestroyImmediate(), below.DestroyImmediate();
    Step();
    EXPECT_TRUE(IsSeen(lesser));
}

class NoticesInBattleTest : public StageTest {};

TEST_F(NoticesInBattleTest, AFightIsOnlyDisturbedByAnswers) {
    StartStage(101);
    PlayByItself();
    RunTo(BATTLE_STATE::FIGHTING);
    NoticeGuideManager::EnqueueNoticeGuideOnReward(
        {.m_type = NoticeGuideData::NoticeGuideType::BeTheLegend, .m_title = "A prize waits"});
    RunFor(2);
    EXPECT_THAT(ScreenText(), testing::Not(testing::HasSubstr("A prize waits")));
    GameUI::ToastPopupMessege("Not now");
    Step();
    EXPECT_THAT(ScreenText(), testing::HasSubstr("Not now"));
    WinByForce();
    TheBattle().GoToResultState();
    EXPECT_TRUE(RunUntil([] { return ScreenText().find("A prize waits") != std::string::npos; }, 15));
}

}  // namespace
}  // namespace gh
