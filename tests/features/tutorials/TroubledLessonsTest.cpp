// The lessons of the village and of the features, with a server that is slow, loses replies or refuses, and in a game
// that is killed.

#include <gmock/gmock.h>

#include <algorithm>
#include <map>
#include <set>

#include "app/Game.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "features/shop/GameUIShop.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "net/OnlyAsks.h"
#include "standin/StandInAccounts.h"
#include "standin/rules/Attendance.h"
#include "support/LessonTest.h"

namespace gh {
namespace {

struct Taught {
    std::string_view name;
    std::vector<TutorialType> parts;  // The last is recorded at the end.
    void (*visit)() = [] {};          // Begins it, unless the village does.
    bool isBeginner = false;
    bool spendsLast = false;  // It is recorded before, so who is killed in between keeps what the lesson would use.

    friend void PrintTo(const Taught& lesson, std::ostream* out) { *out << lesson.name; }
};

void OpenMap() {
    Game::PushSubGameState(Game::WORLD_MAP_UI_POPUP_STATE);
}

void OpenRunes() {
    HeroPubUIPopupState::top_tab_index = static_cast<int32_t>(HeroPubUIPopupState::TAB_PANEL_TYPE::HERO_PANEL);
    HeroPubUIPopupState::sub_tab_index = static_cast<int32_t>(HeroManageTabPanel::SUB_TAB_PANEL_TYPE::RUNE_PANEL);
    Game::PushSubGameState(HeroPubUIPopupState::kId);
}

void OpenPets() {
    PetManagePopupState::OnOpen(PetManagePopupState::PET_MANAGE_POPUP_STATE::PET_MANAGE, 0);
}

class TroubledLessonsTest : public LessonTest, public testing::WithParamInterface<Taught> {
public:
    static std::vector<Taught> All() {
        return {{"first days",
                 {BeginnerPack, NicknameSetting, OneYearEvent, DungeonClearReward, PartyManagement},
                 [] {},
                 true},
                {"artifacts", {Artifact}, [] { TapWhenShown("ArtifactTutorialIcon/Button"); }},
                {"card maker", {Card}, [] { TapWhenShown("CardTutorialIcon/Button"); }},
                {"hard mode", {HardMode}, [] { TapWhenShown("HardModeTutorialIcon/Button"); }},
                {"runes", {RuneReward, Rune}, OpenRunes},
                {.name = "explorations", .parts = {BattleForExplore, Explore}, .spendsLast = true},
                {.name = "random mix",
                 .parts = {UnitMixRandomTarget, UnitMixRandomMaterial, UnitMixRandomCost, UnitMixRandom},
                 .spendsLast = true},
                {"jewels", {JewelDungeon}},
                {"equipment", {EquipmentDungeon}},
                {"pet dungeon", {PetDungeon}},
                {"tower", {TreasureTower}},
                {"hard tower", {TreasureTowerHard}},
                {"world boss", {Worldboss}},
                {"world raid", {WorldRaid}},
                {"arena", {Arena}},
                {"advance dungeon", {AdvanceDungeonIntro, AdvanceDungeon}, OpenMap},
                {"rune dungeon", {RuneDungeonIntro, RuneDungeon, RuneParty}, OpenMap},
                {"honor market", {PointMarket}, GameUI::OpenPointMarketButton},
                {"black market", {BlackMarket}, GameUI::OpenBlackMarketButton},
                {"guild battle", {GuildBattle, GuildBattle_PartySetting}, GuildBattleMapUIPopupState::Open},
                {"pets", {PetIntro, PetHatch, Pet}, OpenPets}};
    }

protected:
    using Wealth = std::map<std::string, int64_t>;

    static void TapWhenShown(std::string_view icon) {
        if (RunUntil([=] { return CanTap(icon); }, 20)) Tap(icon);
    }

    TroubledLessonsTest() : LessonTest(GetParam().isBeginner ? "new" : "seasoned") {
        if (GetParam().isBeginner) {
            LogInAsNew({Prologue, BeforeMaxLevelBattle, MaxLevelBattle, AfterMaxLevelBattle, First_1Wave, First_Clear,
                        Second_1Wave, Second_PartySetting, Second_Clear});
            ChangePlayer([](StandIn::Player& player) { player.Of<StandIn::Attendance>().special = {}; });
        } else {
            LogInWithout(GetParam().parts);
        }
        server.WithAccounts([this](const StandInAccounts& accounts) { before_ = *accounts.Current(); });
    }

    void BeginAnew() {
        server.WorkAsUsual();
        ChangePlayer([this](StandIn::Player& player) { player.StartOver(before_); });
    }

    void Arrive() {
        EnterVillage();
        server.TakeSeen();
        GetParam().visit();
    }

    static bool IsTaught() {
        RunRequests();
        for (int attempts = 0; attempts < 5 && ErrorDialogText(); ++attempts) {
            ConfirmErrorDialog();
            RunFor(0.1);
            RunRequests();
        }
        return TutorialManager::IsTutorialCleared(GetParam().parts.back());
    }
    static bool IsGoingOn() { return IsLedOn() || GameUI::IsTutorialLock(); }
    // One lesson may lead to the next.
    static bool HasNext() { return IsGoingOn() || RunUntil(IsGoingOn, 2); }
    static void LearnAll(const std::function<bool()>& isGoingOn = IsGoingOn) {
        while (HasNext()) Follow(isGoingOn);
    }

    Wealth Owned() {
        Wealth owned;
        server.WithPlayer([&](const StandIn::Player& player) {
            owned = {player.purse.begin(), player.purse.end()};
            owned["hero"] = static_cast<int64_t>(player.heroes.size());
            owned["gear"] = static_cast<int64_t>(player.equipment.size() + player.jewels.size() + player.runes.size());
            owned["pet"] = static_cast<int64_t>(player.pets.size());
            owned["ticket"] = static_cast<int64_t>(player.tickets.size());
        });
        return owned;
    }

private:
    StandIn::PlayerRecord before_;
};

TEST_P(TroubledLessonsTest, NeitherHoldThePlayerNorPayTwice) {
    std::vector<int> deeds;  // The answers that have changed something on the server.
    std::set<std::string> requests;
    std::map<std::string, int> held;  // Each thing, and the answers before that.
    Arrive();
    for (int answers = 0; HasNext(); ++answers) {
        ASSERT_LT(answers, 60) << ScreenText();
        for (const std::string& thing : Held()) held.emplace(thing, answers);
        AnswerNext(IsGoingOn);
        const std::vector<std::string> sent = TakeSentApis();
        if (!std::ranges::all_of(sent, OnlyAsks)) deeds.push_back(answers);
        requests.insert(sent.begin(), sent.end());
    }
    EXPECT_TRUE(IsTaught());
    const Wealth owned = Owned();

    BeginAnew();
    server.SetDelay(2);
    Arrive();
    bool isLost = false;  // Every other reply, so that the client gets the one that it asks for again.
    LearnAll([&] {
        if (!server.TakeSeen().empty() && (isLost = !isLost)) server.BreakNext(StandInGameServer::Mishap::Drop);
        return IsGoingOn();
    });
    EXPECT_TRUE(IsTaught()) << "slow and lost replies";
    EXPECT_EQ(Owned(), owned) << "slow and lost replies";

    for (const auto& [thing, answersBefore] : held) {
        BeginAnew();
        Arrive();
        for (int answers = 0; HasNext() && answers < answersBefore; ++answers) AnswerNext(IsGoingOn);
        for (AbstractTutorialProcess* lesson :
             {TutorialManager::CurrentTutorialProcess(), TutorialManager::CurrentQuest()})
            if (lesson) lesson->End();
        EXPECT_THAT(Held(), testing::Not(testing::Contains(thing)));
    }

    BeginAnew();
    Arrive();
    for (const std::string& api : requests) server.FailNext(api, 7777);
    LearnAll();
    server.WorkAsUsual();
    if (!IsTaught()) {
        Restart();
        Arrive();
        LearnAll();
    }
    EXPECT_TRUE(IsTaught()) << "refusals";

    BeginAnew();
    for (const int deed : deeds) {
        Arrive();
        for (int answers = 0; HasNext() && answers < deed; ++answers) AnswerNext(IsGoingOn);
        server.BreakNext(StandInGameServer::Mishap::Drop);
        if (HasNext()) AnswerNext(IsGoingOn);
        server.WorkAsUsual();
        Restart();
    }
    Arrive();
    LearnAll();
    EXPECT_TRUE(IsTaught()) << "kills";
    if (!GetParam().spendsLast) EXPECT_EQ(Owned(), owned) << "kills";
}

INSTANTIATE_TEST_SUITE_P(Tutorials, TroubledLessonsTest, testing::ValuesIn(TroubledLessonsTest::All()));

}  // namespace
}  // namespace gh
