#include "app/PopupStack.h"

#include "ProbeTest.h"
#include "engine/base/Error.h"
#include "engine/base/Missing.h"
#include "engine/base/Time.h"
#include "engine/input/Finger.h"
#include "features/worldboss/BossRaidInfo.h"
#include "net/QFNetwork.h"
#include "ui/AbstractTabPanel.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

// Windows are named in lower case, full-screen popups in upper case.
const std::map<char, SUB_GAME_STATE> kIds = {
    {'a', Game::SALE_POPUP},
    {'b', Game::POWER_UP_POPUP},
    {'f', Game::TOWER_NESTED_FRIEND_LIST_POPUP_STATE},
    {'X', Game::POST_POPUP_STATE},
    {'Y', Game::HERO_PUB_UI_POPUP_STATE},
    {'W', Game::WORLD_BOSS_UI_POPUP_STATE},
};

class PopupStackTest : public ProbeTest {
protected:
    PopupStackTest() {
        for (const auto& [name, id] : kIds) AddPopup({name}, id);
        AddState("village", Game::PLAY_STATE);
        Game::SetGameState(Game::PLAY_STATE);
    }

    static PopupState& Popup(char name) { return *Game::GetSubGSO(kIds.at(name)); }

    // "+a" opens a, "-a" closes it, "-*" closes all.
    static void Play(std::string_view steps) {
        for (; !steps.empty(); steps.remove_prefix(2)) {
            if (steps[1] == '*') {
                Game::ClearSubGameState();
            } else if (steps[0] == '+') {
                Game::PushSubGameState(kIds.at(steps[1]));
            } else {
                Popup(steps[1]).Close();
            }
        }
    }

    // From the back to the front.
    static std::string Shown() {
        std::map<float, char, std::greater<>> byDepth;
        for (const auto& [name, id] : kIds) {
            const GameObject* root = Popup(name).RootObj();
            if (root && root->ActiveSelf()) byDepth[root->Position().z] = name;
        }
        const GameObject& backdrop = GameUI::uiModelessPopupUIs()->Get("BACK_BLACK");
        if (backdrop.ActiveSelf()) byDepth[backdrop.Position().z] = '|';
        std::string names;
        for (const auto& [depth, name] : byDepth) names += name;
        return names;
    }
};

TEST_F(PopupStackTest, TellsEachPopupWhatHasChangedForIt) {
    const struct {
        const char *before, *act, *hook, *inHook, *log, *shown;
    } cases[] = {
        {"+a", "+b", "", "", "a.OnNoTop b.Start b.OnTop", "a|b"},
        {"+a+b", "+a", "", "", "", "a|b"},
        {"+a+b", "-b", "", "", "b.End a.OnTop", "|a"},
        {"+a+b", "-a", "", "", "a.End", "|b"},
        {"+a", "-b", "", "", "", "|a"},
        {"+a", "+X", "", "", "a.OnNoTop a.Suspend village.Suspend X.Start X.OnTop", "|X"},
        {"+X+a+b", "+Y", "", "", "b.OnNoTop b.Suspend a.Suspend X.Suspend Y.Start Y.OnTop", "|Y"},
        {"+X+a+b+Y", "-Y", "", "", "Y.End b.Resume a.Resume X.Resume b.OnTop", "Xa|b"},
        {"+a+X+Y", "-X", "", "", "X.End", "|Y"},
        {"+X+a", "-*", "", "", "a.End X.End village.Resume", ""},
        // Hooks that open and close popups themselves.
        {"+a", "+b", "b.Start", "-b", "a.OnNoTop b.Start b.End a.OnTop", "|a"},
        {"", "+a-b", "a.Start", "+b", "a.Start a.OnNoTop b.Start b.OnTop b.End a.OnTop", "|a"},
        {"+a+X", "-X", "X.End", "+Y", "X.End a.OnNoTop Y.Start Y.OnTop", "|Y"},
        {"+a", "-a", "a.End", "+a", "a.End a.Start a.OnTop", "|a"},
        {"+a", "-*", "a.End", "+b", "a.End b.Start b.OnTop b.End", ""},
        {"+a", "+b", "a.OnNoTop", "+b", "a.OnNoTop b.Start b.OnTop", "a|b"},
        {"+a", "+b", "a.OnNoTop", "+f", "a.OnNoTop f.Start b.Start b.OnTop", "af|b"},
        {"+a+b", "+f", "b.OnNoTop", "-b", "b.OnNoTop b.End f.Start f.OnTop", "a|f"},
        {"+a+b", "+X", "a.Suspend", "-a", "b.OnNoTop b.Suspend a.Suspend a.End village.Suspend X.Start X.OnTop", "|X"},
        {"+a", "+X", "village.Suspend", "-*", "a.OnNoTop a.Suspend village.Suspend a.End X.Start X.OnTop", "|X"},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(std::string(each.before) + " then " + each.act);
        Play(each.before);
        TakeLog();
        once[each.hook] = [&] { Play(each.inHook); };
        Play(each.act);
        EXPECT_EQ(TakeLog(), each.log);
        EXPECT_EQ(Shown(), each.shown);
        Play("-*");
        Step();
        EXPECT_EQ(GameUI::uiModelessPopupUIs()->ChildCount(), 1) << "a root was left behind";
    }
}

TEST_F(PopupStackTest, OnlyTheTopPopupTakesTouchesAndInput) {
    Play("+a+b");
    Popup('b').RootObj()->localPosition.x = 5000;
    GameUI::uiModelessPopupUIs()->Get("BACK_BLACK").SetActive(false);
    EXPECT_FALSE(CanTap("Close"));
    Step();
    EXPECT_EQ(listening, "b");

    Play("-b");
    Tap("Close");
    Step();
    EXPECT_EQ(TopPopup(), Game::SUB_GAME_STATE_MAX);
    EXPECT_EQ(listening, "village");
}

TEST_F(PopupStackTest, ATouchEndsOnlyForTheScreenOnWhichItBegan) {
    Finger::PressAt({1, 1});
    Play("+a");
    Finger::Lift();
    EXPECT_EQ(listening, "a");
    Finger::TapAt({1, 1});
    EXPECT_EQ(listening, "a to a lift");
}

TEST_F(PopupStackTest, AControlThatIsAddedLaterTakesTouchesWhileItsPopupIsOnTop) {
    Play("+a+b");
    const GameObject& row = Make("Row at=0,0,-5 button", Popup('a').RootObj());
    EXPECT_FALSE(Finger::Look(row).point);
    Play("-b");
    EXPECT_TRUE(Finger::Look(row).point);
    EXPECT_TRUE(Finger::Look(Make("Later at=0,100,-5 button", Popup('a').RootObj())).point);
}

struct Tab : AbstractTabPanel {
    void update() override {}
    void hide() override {
        told += Object().name + " hides, ";
        AbstractTabPanel::hide();
    }
    void destroy() override {
        told += Object().name + " ends, ";
        AbstractTabPanel::destroy();
    }

    static inline std::string told;
};
const ResetAtRunEnd toldReset(Tab::told);

TEST_F(PopupStackTest, TabsEndWithTheirPopupAndOnlyOpenOnesAreHidden) {
    Play("+a");
    auto& tab = Make("Tab", Popup('a').RootObj()).AddComponent<Tab>();
    auto& inner = Make("Inner", &tab.Object()).AddComponent<Tab>();
    tab.init(Popup('a'));
    inner.init(tab);
    tab.open();
    Tab::told.clear();
    Play("-a");
    EXPECT_EQ(Tab::told, "Tab hides, Inner ends, Tab ends, ");
}

TEST_F(PopupStackTest, APopupThatGoesAtTheEndOfTheFrameTakesNoMoreTouches) {
    Play("+a");
    const GameObject& button = Popup('a').Get("Popup/Close_Button");
    Popup('a').Close(false);
    EXPECT_FALSE(Finger::Look(button).point);
}

TEST_F(PopupStackTest, APooledRootServesEveryOpeningUntilThePoolIsGone) {
    GameObject& pool = GameObject::Create("PopupPool");
    once["a.Start"] = [] { Popup('a').isRootObjFromPopupPool = true; };
    Play("+a");
    const Ref<GameObject> root = Popup('a').RootObj();
    Play("-a+a-a+a");
    EXPECT_EQ(Popup('a').RootObj(), root.get());
    Tap("Close");
    EXPECT_EQ(root->Parent(), &pool);

    Play("+a");
    pool.DestroyImmediate();
    Play("-a");
    EXPECT_FALSE(root);
}

TEST_F(PopupStackTest, AFailingPopupLeavesTheStackUsable) {
    once["a.Start"] = [] { throw FormatError("broken"); };
    Play("+a");
    EXPECT_THAT(TakeErrors(), testing::SizeIs(1));
    EXPECT_TRUE(CanTap("Close"));

    PopupState withoutTemplate;
    withoutTemplate.SetPrefabName("Nowhere");
    EXPECT_THROW(PopupStack::Instance().Push(withoutTemplate), NullReferenceError);
    EXPECT_THAT(Missing::Take(), testing::SizeIs(1));
    EXPECT_TRUE(CanTap("Close"));
}

TEST_F(PopupStackTest, EveryPopupHasAClassButOneThatNothingOpens) {
    const std::vector<SUB_GAME_STATE> built = PopupTable::IdsWithClass();
    std::vector<SUB_GAME_STATE> others;
    for (SUB_GAME_STATE id{}; id < Game::SUB_GAME_STATE_MAX; id = SUB_GAME_STATE{static_cast<int>(id) + 1}) {
        ASSERT_EQ(Game::GetSubGSO(id)->sub_game_state, id);
        if (std::ranges::count(built, id) == 0) others.push_back(id);
    }
    EXPECT_THAT(others, testing::ElementsAre(Game::BATTLE_PAUSE_POPUP_FOR_BATTLELOG));
    EXPECT_EQ(Game::GetSubGSO(Game::SUB_GAME_STATE_MAX), nullptr);
}

TEST_F(PopupStackTest, NoNumberIsTakenTwice) {
    EXPECT_THAT([] { PopupClass<PlainPopup>("Popup_Second", !kFullScreen, Game::SALE_POPUP); },
                testing::ThrowsMessage<ArgumentError>("Popup_Sale and Popup_Second are both popup 4"));
}

TEST_F(PopupStackTest, PopupsWaitDuringAVisitAndComeBack) {
    Play("+X+a+f");
    TakeLog();
    Game::SavePopupStackAndVisitFriendVillage();
    EXPECT_EQ(TakeLog(), "f.OnNoTop f.Suspend a.Suspend X.Suspend village.Resume f.End");
    EXPECT_EQ(Shown(), "");

    Game::GetPopupStateAndCombackHome();
    EXPECT_EQ(TakeLog(), "a.Resume X.Resume village.Suspend a.OnTop");
    EXPECT_EQ(Shown(), "X|a");
    EXPECT_TRUE(CanTap("Close"));
}

TEST_F(PopupStackTest, WaitingPopupsEndWhenTheyAreNeededOrOverOrAFriendlyMatchBegins) {
    Play("+a+b+X");
    Game::SavePopupStackAndVisitFriendVillage();
    TakeLog();
    Play("+b-b-X");
    Game::ClearPopupStackForFriendlyMatch();
    Game::GetPopupStateAndCombackHome();
    EXPECT_EQ(TakeLog(), "b.End b.Start b.OnTop b.End X.End a.End");
    EXPECT_EQ(GameUI::uiModelessPopupUIs()->ChildCount(), 1);
}

TEST_F(PopupStackTest, TheQuestionsOnAWaitingScreenEndWithIt) {
    Play("+X+a+Y+b");
    Game::SavePopupStackAndVisitFriendVillage();
    TakeLog();
    Play("+X-X");
    EXPECT_EQ(TakeLog(), "a.End X.End village.Suspend X.Start X.OnTop X.End village.Resume");
    Game::GetPopupStateAndCombackHome();
    EXPECT_EQ(Shown(), "Y|b");
}

TEST_F(PopupStackTest, ASceneLoadEndsTheWaitingPopupsToo) {
    Play("+a");
    Game::SavePopupStackAndVisitFriendVillage();
    Enter(Game::PLAY_STATE);
    Game::GetPopupStateAndCombackHome();
    EXPECT_FALSE(Popup('a').RootObj());
}

TEST_F(PopupStackTest, TheScreenOfALeagueThatClosedDuringTheVisitStaysAway) {
    constexpr auto kIn2040 = static_cast<int32_t>(2'208'988'800);  // As the server's stamps are read.
    QFNetwork::Set_Server_time(kIn2040);
    BossRaidInfo::Instance().league.blocked = kIn2040 + 60;
    Play("+W");
    for (const bool closed : {false, true}) {
        Game::SavePopupStackAndVisitFriendVillage();
        Time::SkipRealtime(40);
        Game::GetPopupStateAndCombackHome();
        EXPECT_EQ(Popup('W').IsOpen(), !closed);
        EXPECT_EQ(ToastText().empty(), !closed);
    }
}

TEST_F(PopupStackTest, ADialogShowsTheWordsOfItsActionAlsoWhenThePopupBelowInterferes) {
    Play("+a");
    GameUI::OpenMessagePopup("Title", "First");
    once["a.OnTop"] = [] { GameUI::OpenMessagePopup("Title", "In between"); };
    GameUI::OpenMessagePopup("Title", "Last");
    EXPECT_EQ(PopupText("Popup/Text_Notice"), "Last");
}

}  // namespace
}  // namespace gh
