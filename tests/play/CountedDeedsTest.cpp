// What the client counts for feats, quests and the guild's missions when the player does something by touch.

#include "app/Game.h"
#include "engine/base/Random.h"
#include "engine/text/Strings.h"
#include "features/arena/requests/QFReqRankRewardPVP.h"
#include "features/guildbattle/requests/GuildBattleRequests.h"
#include "play/Walk.h"
#include "support/AsWritten.h"
#include "support/DeedWatch.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

constexpr uint32_t kGoodLuck = 1, kBadLuck = 4'000'000'000;

struct CountedDeed {
    std::string_view walk;  // From the village, with the words of ./play --account seasoned --until village --walk
    uint32_t luck = kGoodLuck;
};

// One player does all of it. The last begins a battle.
constexpr CountedDeed kDeeds[] = {
    {"Line up"},
    {"Guild; wait 2; Collect your guild points; wait 3; Draw the line's reward; wait 8; OK"},
    {"Guild; Board"},
    {"Guild; Shop; x100; Buy"},
    {"Guild; Guild battle; wait 3; My defence; X"},
    {"Feats; Claim"},
    {"Black Market; Round Ruby Lv.3; Buy; Buy"},
    {"Honor Market; Quad Core x10; Buy; Buy"},
    {"Artifacts; Well Stone; Raise; Raise"},
    {"Arena; Defence"},
    {"Storehouse; Torn Hero Scroll; Summon"},
    {"Storehouse; Fragments; Marlo's Fragment; Summon"},
    {"Storehouse; Scrolls; Gilded Hero Scroll; Summon 10; wait 5; Skip"},
    {"Shop; x900; Buy; wait 5; Skip"},
    {"Pets; Hatchery; Mossy Egg; Hatch"},
    {"Pets; Hatchery; Rows/1/FrameButton/FrameButton_normal; x1; Rows/1/FrameButton/FrameButton_normal; wait 5; X"},
    {"Hero; 25 +3 ★★★★★; Equipment; 01Equipment/1; 04Popup/Button02; EquipInfo/03PowerUp_Button; wait 5"},
    {"Hero; 25 +3 ★★★★★; Equipment; 01Equipment/1; 04Popup/Button02; "
     "MaxPowerup/ToggleBtn; Yes; 03PowerUp_Max_Button; wait 10"},
    {"Hero; 25 +3 ★★★★★; Equipment; 01Equipment/1; 04Popup/Button02; "
     "PowerUpStone/ToggleBtn; EquipInfo/03PowerUp_Button; wait 5",
     kBadLuck},
    {"Hero; Reviews; Reviews; Rows/0/Review/01Good"},
    {"Friends; Friends; Visit; Friendly match; 04UnitList/Rows/0; Start"},
};

using CountedDeedsTest = SeasonedTest;

TEST_F(CountedDeedsTest, ATouchCountsForWhatItsFileSays) {
    Send<QFReqRankRewardPVP>();  // These would be shown first.
    Send<QFReqRankRewardGuild>();
    BypassNetwork();
    EnterVillage();
    DeedWatch deeds;
    std::string counted;
    for (const auto& [walk, luck] : kDeeds) {
        Random::Seed(luck);
        server.WithPlayer([luck](StandIn::Player& player) { player.chance = luck; });
        for (const std::string& touch : Strings::Split(walk, ';')) Walk::Take(touch);
        counted.append(walk).append("\n   " + deeds.TakeText() + "\n");
        Game::ClearSubGameState(true);
    }
    ExpectAsWritten(counted);
}

}  // namespace
}  // namespace gh
