// The three chains of quests, each followed from its first quest to its last: by "Go", and by the deed that it names.

#include <gmock/gmock.h>

#include "battle/loop/BattleATB.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "engine/text/Strings.h"
#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/screens/BeginnerGuidePopupState.h"
#include "features/social/screens/PostPopupState.h"
#include "play/Walk.h"
#include "player/QFGoodsTypeInstance.h"
#include "support/StageTest.h"

namespace gh {
namespace {

using testing::AnyOf;
using testing::EndsWith;
using Category = BeginnerQuest::CATEGORY;

// The deed is a walk from the quest's "Go" on, and is done as often as the quest counts. Without one the quest is
// finished as soon as it opens.
struct Quest {
    std::string_view name, deed = {};
};

constexpr Quest kGrowingHeroes[] = {
    {"Win Celie over", "The Tyrant's Forge; Start; win"},
    {"Make Celie stronger",
     "Mix; Celie; Glimmer Bloom, Light, Lv.1; /Mix_Button; OK; wait 3; X; /01Left_SubTab/01; Celie; "
     "Glimmer Sprout, Wood, Lv.1; Yes; Glimmer Sprout, Wood, Lv.2; Yes; Glimmer Sprout, Wood, Lv.3; Yes; "
     "Glimmer Sprout, Wood, Lv.4; Yes; Glimmer Sprout, Wood, Lv.5; Yes; /Powerup_Button; All"},
    {"A jewel skill for Celie", "Steel Sword; Put on"},
    {"Show them Celie's skill", "Outer Ward; Celie; Start; Morning Star; used; win"},
    {"Find Auda", "The Tyrant's Forge; Start; win"},
    {"Fifty victories", "Bramble Vale; The Mill Road; Start; win"},
    {"A jewel skill for Auda", "Moonsilver Sword; Put on"},
    {"Awaken Hazel's skill", "Sage Snail, Water, Lv.1; /Powerup_Button"},
    {"Six stars for Tamsin", "Glimmer Bloom; /Mix_Button; OK"},
    {"A jewel skill for Tamsin", "Tin Sword; Put on"},
    {"Awaken Tamsin's skill", "Sage Snail; /Powerup_Button"},
    {"Tamsin goes ahead", "The Wreck; Start; Wide Swing; used; win"},
    {"Tamsin goes through hell", "Dusk Path; Sir Aldwin; Start; Wide Swing; used; win"},
    {"A grown party"},
};

constexpr Quest kJewelDungeon[] = {
    {"First sparkle", "Form your party; Burr; Start; win"},
    {"Deeper down", "Form your party; Start; win"},
    {"Burr holds the line", "Form your party; Start; Root Slam; used; Pause; Give up; Leave"},
    {"Better steel", "Steel Sword; /Button02; /EquipInfo/03PowerUp_Button"},
    {"The third vein", "Form your party; Start; win"},
    {"Cut and polished",
     "/01Left_SubTab/08; Square Emerald, Lv.4; /ItemList/Rows/0/Slot; /ItemList/Rows/1/Slot; /ItemList/Rows/2/Slot; "
     "/03PowerUp_Button"},
    {"Where lamps go out", "Form your party; Start; win"},
    {"The heart of the mountain", "Form your party; Start; win; Form your party; Start; win"},
    {"A miner's pride"},
};

constexpr Quest kEquipmentDungeon[] = {
    {"Old iron", "/04Button/Button_On; Form your party; Odile; Start; win"},
    {"The second gate", "/04Button/Button_On; Form your party; Start; win"},
    {"Odile knows a way",
     "/04Button/Button_On; Form your party; Start; Clear Spring; wait 3; Mending Rain; used; Pause; Give up; Leave"},
    {"A jewel skill for Odile"},
    {"The third gate", "/04Button/Button_On; Form your party; Start; win"},
    {"Five stars for Odile", "Pell; /Mix_Button; OK"},
    {"The fourth gate", "/04Button/Button_On; Form your party; Start; win"},
    {"The armourer's throne",
     "/04Button/Button_On; Form your party; Start; win; Form your party; /Start_Button; Go; win"},
    {"An armourer's pride"},
};

class QuestChainsTest : public StageTest {
protected:
    QuestChainsTest() : StageTest("questing") { EnterVillage(); }

    static void Take(std::string_view walk) {
        for (const std::string& step : Strings::Split(walk, ';')) {
            const std::string_view touch = Strings::Trim(step);
            if (touch == "Start" || touch == "Go") {
                Tap(touch);
                AwaitBattle();
                RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY);
            } else if (touch == "used") {  // The skill that was chosen.
                EXPECT_TRUE(RunUntil([] { return TheBattle().ATB.choice.heroSel().IsEmpty(); }, 60));
            } else if (touch == "win") {
                WinAndLeave();
            } else {
                Walk::Take(touch);
            }
        }
    }

    void Follow(Category chain, const auto& quests) {
        for (const auto& [name, deed] : quests) {
            SCOPED_TRACE(name);
            OpenList(chain);
            const auto& records = Game::beginnerguideInstanceDic();
            const auto found = std::ranges::find(records, name, [](const auto& entry) { return entry.Value->Name(); });
            ASSERT_TRUE(found != records.end());
            const BeginnerGuideInstance& quest = *(*found).Value;
            for (int32_t times = 0; !deed.empty() && times < quest.Count(); ++times) {
                Walk::Take("Go");
                Take(deed);
                OpenList(chain);
            }
            ASSERT_TRUE(quest.IsClaimable()) << ScreenText();
            Claim(quest);
        }
        EXPECT_TRUE(BeginnerGuideManager::IsCompleted(chain));
        ExpectSameAfterLogin();
    }

private:
    // Past what the win brings, such as a chest that a touch opens.
    static void WinAndLeave() {
        constexpr std::string_view kAnswers[] = {"Cancel", "OK", "World map", "Leave"};
        WinByForce();
        ShowWholeResult();
        for (int touches = 0; touches < 9 && Game::GameState == Game::BATTLE_STATE; ++touches, RunFor(2)) {
            const auto* answer = std::ranges::find_if(kAnswers, CanTap);
            answer == std::end(kAnswers) ? Finger::TapAt(Screen::Size() / 2) : Tap(*answer);
        }
        AwaitVillage();
    }
    static void OpenList(Category chain) {
        AwaitVillage();
        Settle(3);  // Deeds are reported once the player is quiet.
        Game::ClearSubGameState(true);
        BeginnerGuidePopupState::OpenPopup(chain);
        Settle();
    }
    static void Claim(const BeginnerGuideInstance& quest) {
        Walk::Take("To the next reward");
        TapAndSettle("Claim");
        Game::ClearSubGameState(true);
        PostPopupState::OpenPopup(PostPopupState::POST_TAB_TYPE::ETC);
        Settle();
        // The newest letter lies on top. Things are named without a number.
        for (const auto& [type, amount, id, _, thing] : quest.Rewards() | std::views::reverse) {
            TapAndSettle("0/04Button");
            EXPECT_THAT(ToastText(), AnyOf(EndsWith(QFGoodsTypeInstance::GetGoodsName(type, id)),
                                           EndsWith(QFGoodsTypeInstance::GetCountedName(type, amount, id))));
        }
    }
};

TEST_F(QuestChainsTest, GrowingHeroesCanBeFinished) {
    Follow(Category::HeroGrowing, kGrowingHeroes);
}

TEST_F(QuestChainsTest, TheJewelDungeonCanBeFinished) {
    Follow(Category::JewelDungeon, kJewelDungeon);
}

TEST_F(QuestChainsTest, TheEquipmentDungeonCanBeFinished) {
    Take("Hero; Odile; Equipment; Copper Ring; Put on");  // Before a quest asks for it.
    Follow(Category::EquipmentDungeon, kEquipmentDungeon);
}

}  // namespace
}  // namespace gh
