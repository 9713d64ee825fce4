// What the client counts for feats, quests and the guild's missions when the player does something by touch. The screen
// also names what it costs and brings, and then shows what has changed.

#include <regex>

#include "app/Game.h"
#include "engine/base/Random.h"
#include "engine/controls/ScrollList.h"
#include "engine/text/Strings.h"
#include "engine/words/TextView.h"
#include "features/arena/requests/QFReqRankRewardPVP.h"
#include "features/guides/NoticeGuideManager.h"
#include "features/guildbattle/requests/GuildBattleRequests.h"
#include "features/social/QFSocial.h"
#include "net/OnlyAsks.h"
#include "net/RequestKind.h"
#include "play/Walk.h"
#include "support/AsWritten.h"
#include "support/DeedWatch.h"
#include "support/PlayerTest.h"
#include "support/PurseWatch.h"
#include "support/ScreenClips.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

constexpr uint32_t kGoodLuck = 1, kBadLuck = 4'000'000'000;

struct CountedDeed {
    std::string_view walk;  // From the village, with the words of ./play --account seasoned --until village --walk
    uint32_t luck = kGoodLuck;
};

// One player does all of it. The last begins a battle.
constexpr CountedDeed kDeeds[] = {
    {"Guild; wait 2; 3/5; Show the rewards; wait 2"},
    {"Line up"},
    {"Guild; wait 2; Collect your guild points; wait 3; Draw the line's reward; wait 8; OK"},
    {"Guild; Board"},
    {"Guild; Shop; x100; Buy"},
    {"Guild; Guild battle; wait 3; My defence; X"},
    {"Guild; wait 2; Members; /Rows/0/Button_Setting; Make deputy; Apply; OK; wait 2"},
    {"Guild; wait 2; Applicants; /Rows/0/Button_Accept; OK; wait 2"},
    {"Guild; wait 2; Applicants; Refuse players; /Rows/0/Button_Delete; OK; wait 2"},
    {"Guild; wait 2; Members; /Rows/0/Button_Setting; Expel; Apply; OK; wait 2"},
    {"Feats; Claim"},
    {"/UnitCollectionIcon/Button; Events; /Rows/0/Button"},
    {"Black Market; Round Ruby; Buy; Buy"},
    {"Honor Market; Quad Core x10; Buy; Buy"},
    {"Artifacts; Well Stone; Raise; Raise"},
    {"Arena; Defence"},
    {"Storehouse; Torn Hero Scroll; /03Button_Buy"},
    {"Storehouse; Fragments; Marlo's Fragment; Summon"},
    {"Storehouse; Scrolls; Gilded Hero Scroll; Use 10; wait 5; Skip"},
    {"Shop; x900; Buy; wait 5; Skip"},
    {"Pets; Hatchery; Mossy Egg; Hatch"},
    {"Pets; Hatchery; /Rows/1/FrameButton/FrameButton_normal; x1; /Rows/1/FrameButton/FrameButton_normal; wait 5; X"},
    {"Hero; Jewels; /01Left_SubTab/08; /ItemList/Rows/13/Slot; /ItemList/Rows/13/Slot; /ItemList/Rows/14/Slot; "
     "/ItemList/Rows/15/Slot; /03PowerUp_Button; wait 5"},
    {"Hero; Tamsin Ashgrove, Fire, Lv.25, +3; Equipment; /01Equipment/1; /04Popup/Button02; "
     "/EquipInfo/03PowerUp_Button; "
     "wait 5"},
    {"Hero; Tamsin Ashgrove, Fire, Lv.25, +3; Equipment; /01Equipment/1; /04Popup/Button02; "
     "/MaxPowerup/ToggleBtn; Yes; /03PowerUp_Max_Button; wait 10"},
    {"Hero; Tamsin Ashgrove, Fire, Lv.25, +3; Equipment; /01Equipment/1; /04Popup/Button02; "
     "/PowerUpStone/ToggleBtn; /EquipInfo/03PowerUp_Button; wait 5",
     kBadLuck},
    {"Hero; Reviews; Reviews; /Rows/0/Review/01Good"},
    {"Hero; Power up; Seal; /04UnitList/Rows/0; /Seal_Button_L; OK; wait 3"},
    {"Hero; Power up; Mix; /04UnitList/Rows/0; /04UnitList/Rows/1; /Mix_Button; OK; wait 8"},
    {"Hero; Power up; Awaken; /04UnitList/Rows/0; /04UnitList/Rows/1; /Powerup_Button; wait 3"},
    {"Hero; Equipment; Extract; /ScrollList/Rows/0/Slot; /ScrollList/Rows/2/Slot; Extract; OK; wait 6"},
    {"Hero; Equipment; Sell; /ScrollList/Rows/6/Slot; /ScrollList/Rows/7/Slot; Sell; Sell"},
    {"Hero; Card; Extract; /ScrollList/Rows/0/Slot; /ScrollList/Rows/1/Slot; Extract; OK; wait 4"},
    {"Hero; Jewels; Combine; /ItemList/Rows/0/Slot; /ItemList/Rows/1/Slot; /ItemList/Rows/2/Slot; "
     "/ItemList/Rows/3/Slot; "
     "/03PowerUp_Button; wait 5"},
    {"Card Maker; Small card table; /ScrollList/Rows/0/Slot; Put in; OK"},
    {"Storehouse; Soul Casket; Soul of Embers; Exchange; wait 3"},
    {"Storehouse; /Tap_04Advance; Next; OK; /Notice; Faint Soul; /Popup05_Advence_Exchange/03Button_Ok; /Button_Yes; "
     "wait 3"},
    {"Hero; /TopMenu04; /Rows/1; x300; Buy; wait 3"},
    {"Hero; /TopMenu04; /Rows/1; Put on; wait 2"},
    {"Hero; Equipment; Filter options; Attack; Show; /BT_Filter_Quit; "
     "Power up; /04UnitList/Rows/2; /04UnitList/Rows/26; /Powerup_Button; One success; wait 4"},
    {"Hero; Jewels; Alchemy; /ItemList/Rows/1/Slot; /ItemList/Rows/1/Slot; /ItemList/Rows/2/Slot; "
     "/ItemList/Rows/3/Slot; "
     "/03PowerUp_Button; wait 5",
     kBadLuck},
    {"Storehouse; Magic cube; /02GoodsList/Rows/0; wait 2"},
    {"/01NormalDungeonButton; wait 5; Tower of Treasure; Normal; Hard; wait 2"},
    {"Guild; Guild battle; wait 3; To the defence; wait 3; Base 2; /BasePosition4/base/Object_Button; Attackers"},
    {"Friends; Friends; /Rows/0/Button_Visit; Friendly match; /04UnitList/Rows/0; Start"},
};

class CountedDeedsTest : public SeasonedTest {
protected:
    // What a walk has changed on the screen that it has opened first, once all that lies over it is closed.
    class ScreenWatch {
    public:
        void ReadBefore(std::string_view touch) {
            if (Game::CountSubGameStateStack() == 1 && !touch.starts_with(" wait")) before_ = Screen();
        }
        std::string TakeNews() const {
            GameUI::HideToastPopup();
            while (Game::CountSubGameStateStack() > 1) Game::PopSubGameState();
            RunFor(0.5);
            RunRequests();
            return Game::CountSubGameStateStack() == 1 ? LinesMissingIn(before_, Screen(), "      ") : "";
        }

    private:
        // Without what passes: clocks, and the banners that lie over any screen for a while.
        static std::string Screen() {
            if (ScrollList* banners = NoticeGuideManager::noticeGuideScrollList()) banners->Clear(RemovedRow::Destroy);
            static const std::regex clock(R"(\d+(:\d\d)+|\d+ (min|s)\b)");
            return std::regex_replace(TextView::DescribeWithPictures(), clock, "0:00");
        }

        std::string before_;
    };

    CountedDeedsTest() {
        Send<QFReqRankRewardPVP>();  // These would be shown first.
        Send<QFReqRankRewardGuild>();
        EnterVillage();
    }
};

TEST_F(CountedDeedsTest, ATouchCountsForWhatItsFileSays) {
    DeedWatch deeds;
    std::string counted;
    for (const auto& [walk, luck] : kDeeds) {
        Random::Seed(luck);
        server.WithPlayer([luck](StandIn::Player& player) { player.chance = luck; });
        PurseWatch purse(server);
        ScreenWatch screen;
        TakeScreenClips();
        for (const std::string& touch : Strings::Split(walk, ';'))
            screen.ReadBefore(touch), Walk::Take(touch), purse.Read();
        EXPECT_EQ(purse.TakeUntold(), "") << walk;
        counted.append(walk).append("\n   " + deeds.TakeText() + "\n" + TakeScreenClips() + screen.TakeNews());
        Game::ClearSubGameState(true);
    }
    ExpectAsWritten(counted);
}

// Each walk ends at the request that the server refuses. Whatever might tell of a success then is written.
TEST_F(CountedDeedsTest, ARefusedTouchIsNoSuccess) {
    constexpr int32_t kAnyCode = 1181;
    DeedWatch deeds;
    std::string told;
    for (const auto& [walk, luck] : kDeeds) {
        for (const RequestKind* kind : RequestKind::All()) {
            const bool bringsNothing = kind->name.ends_with("Action") || kind->name.ends_with("Setting");
            if (!bringsNothing && !OnlyAsks(kind->name)) server.FailNext(kind->name, kAnyCode);
        }
        for (const std::string& touch : Strings::Split(walk, ';')) {
            server.TakeSeen(), deeds.TakeText();
            const int32_t popups = Game::CountSubGameStateStack();
            const std::string toast = ToastText();
            if (!touch.starts_with(" wait") && !TextView::FindPoint(Strings::Trim(touch)))
                break;  // It needs the deed of another walk.
            Walk::Take(touch);
            const auto seen = server.Seen();
            const auto refused = std::ranges::find(seen, kAnyCode, &StandInGameServer::SeenRequest::retcode);
            if (refused == seen.end()) continue;

            told.append(walk).append("\n    " + refused->api +
                                     (ErrorDialogText() ? " is refused" : " is refused in silence"));
            for (RunRequests(); ErrorDialogText(); RunRequests()) ConfirmErrorDialog();
            told += deeds.TakeText();
            if (ToastText() != toast && !ToastText().empty()) told += Format(" \"{0}\"", ToastText());
            if (Game::CountSubGameStateStack() > popups) told += " " + Game::SubGameStateOBJECT()->PrefabName();
            told += "\n";
            break;
        }
        server.WorkAsUsual();
        Game::ClearSubGameState(true);
        if (!QFSocial::isHome) PressBackKey(), RunFor(3);
    }
    ExpectAsWritten(told);
}

}  // namespace
}  // namespace gh
