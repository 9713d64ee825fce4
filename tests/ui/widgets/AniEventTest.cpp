#include "ui/widgets/AniEvent.h"

#include "WidgetTest.h"
#include "engine/animation/Animation.h"
#include "engine/controls/Button.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"

namespace gh {
namespace {

class AniEventTest : public WidgetTest {
protected:
    AniEvent::Callback Note(char letter) {
        return [this, letter] { ran += letter; };
    }
    void Send(std::string_view event, int times = 1) {
        for (int i = 0; i < times; ++i) EXPECT_TRUE(object.SendMessage(event)) << event;
    }

    std::string ran;
    GameObject& object = Show(R"(
Banner          clip Warning 0.5 loop OnCompleted@0.5 AniEvent
  Item/sprite   sprite hidden
    Text        text "Boss")");
    AniEvent& events = object.Get<AniEvent>("");
};

TEST_F(AniEventTest, RunsTheCallbackAtSoManyEndsAndThenTheLastOne) {
    for (const auto& [count, expected] : {std::pair{3, "fffg"}, {1, "fg"}, {0, "fg"}}) {
        ran.clear();
        events.SetRoutine(Note('x'), 1, Note('y'));
        events.SetRoutine(Note('f'), count, Note('g'));
        object.Get<Animation>("").Play();
        RunFor(2.2);
        EXPECT_EQ(ran, expected);
    }
}

TEST_F(AniEventTest, ACallbackMaySetTheNext) {
    events.SetRoutine([&] { events.SetRoutine(Note('a'), 1, [&] { events.SetRoutine(Note('b'), 1, Note('c')); }); });
    Send("OnCompleted", 4);
    EXPECT_EQ(ran, "abc");
}

TEST_F(AniEventTest, HearsTheEndOfAClipAfterItsColourChangeAndMayBeDestroyedByIt) {
    events.FinishColorChange();
    events.SetRoutine([&] { object.DestroyImmediate(); }, 1, Note('g'));
    object.Get<Animation>("").Play();
    RunFor(1.2);
    EXPECT_EQ(ran, "g");
}

TEST_F(AniEventTest, SwapsTheMenusButtonsAndTurnsTheCard) {
    GameObject& board = Show("Board clip Card_magic_rotate 1 AniEvent");
    const auto addButton = [&](const char* group, const char* name) -> Button& {
        return GameObject::Create(name, &GameObject::Create(group, &board)).AddComponent<Button>();
    };
    Button &open = addButton("MenuopenButtonGroup", "Menuopen Button"),
           &close = addButton("MenucloseButtonGroup", "Menuclose Button");
    close.hidden = true;
    board.SendMessage("MenuBoardIn_End_AnimationEvent");
    board.SendMessage("CardScaleUpAni_End_AnimationEvent");
    EXPECT_TRUE(open.hidden);
    EXPECT_FALSE(close.hidden);
    EXPECT_TRUE(board.Get<Animation>("").IsPlaying("Card_magic_rotate"));
}

TEST_F(AniEventTest, QueuedAndToastCallbacksRunOnce) {
    events.SetRoutineMulti({Note('x')});
    events.SetRoutineMulti({Note('a'), Note('b')});
    events.SetToastAnimationCallback(Note('t'));
    Send("OnMultiCompleted", 3);
    Send("GuideToastAnimationOffCallback", 2);
    EXPECT_EQ(ran, "abt");
}

TEST_F(AniEventTest, AColourChangeShowsThePartsAndLastsAsLongAsTheClip) {
    const auto& sprite = object.Get<Sprite>("Item/sprite");
    object.Get<Animation>("").Play();
    Step(5);
    EXPECT_FALSE(sprite.hidden);
    EXPECT_TRUE(events.pumpIsRunning());
    object.Get<Animation>("").Stop();
    Step();
    EXPECT_FALSE(events.pumpIsRunning());

    Send("FinishColorChangeAndHide");
    EXPECT_TRUE(sprite.hidden);
    EXPECT_FALSE(events.Enabled());
    Send("ItemAniAlphaBlendStart_End_AnimationEvent");
    EXPECT_FALSE(sprite.hidden);
}

TEST_F(AniEventTest, FadesAnItemInFiveSteps) {
    const Color& color = object.Get<SpriteText>("Item/sprite/Text").color;
    Send("HiddenItemByOneSecond");
    EXPECT_FLOAT_EQ(color.a, 0.8f);
    RunFor(0.25);
    EXPECT_NEAR(color.a, 0, 1e-6);
}

TEST_F(AniEventTest, TellsThePrologueWithItsLinesAndSounds) {
    const GameObject& narration = Make("Narration\n  {1..7} off");
    Send("Prologue_Naration_1__ON");
    Send("Prologue_Naration_7__ON");
    Send("Prologue_Naration_7__OFF");
    EXPECT_TRUE(narration.Get("1").ActiveSelf());
    EXPECT_FALSE(narration.Get("7").ActiveSelf());

    for (int number = 0; number <= 13; ++number) object.SendMessage("OnPrologueSound", static_cast<float>(number));
    const auto sounds = TakeSounds();
    ASSERT_EQ(sounds.size(), 12);
    EXPECT_EQ(sounds.back(), "p10.Fly&Landing_Dragon_56Sec");
}

TEST_F(AniEventTest, BattleEventsBearWhatIsNotThere) {
    for (const auto event :
         {"OnEvent_Jump_start", "SetInvisible", "Finish_BuffIconOff", "WorldBossEarthquakeAniCompleted"}) {
        Send(event);
    }
    GameObject& bar = Make("Bar\n  BuffIconPool at=500,0\n  Buffs/Icon at=10,10 AniEvent");
    bar.Get("Buffs/Icon").SendMessage("Finish_BuffIconOff");
    EXPECT_EQ(bar.Get("BuffIconPool/Icon").localPosition, Vector3{});
}

TEST_F(AniEventTest, ClipsUnderIgnoreTimeAniKeepRealTime) {
    auto& player = Make("Hud IgnoreTimeAni\n  Mark clip Blink 1 clip Other 1").Get<Animation>("Mark");
    for (const auto& [scale, speed] : {std::pair{2.f, 0.5f}, {0, 1}}) {
        Game::SetTimeScale(scale);
        EXPECT_EQ(player.State("Blink")->speed, speed);
        EXPECT_EQ(player.State("Other")->speed, 1);
    }
}

}  // namespace
}  // namespace gh
