/*
 * Checks the rules of single jewels and the requests that mount, raise and transmute them, without
 * tapping through screens. The first tests set fields on jewels directly and read back values,
 * prices and conditions. The others send a request, some with a scripted answer, and then look at
 * jewels, sockets, gold, deeds and the notices that screens would get. The scripted answers differ
 * from what was asked, which shows that the client follows the server.
 */
#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SkillRows.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/jewels/requests/JewelMountRequests.h"
#include "features/jewels/requests/QFReqJewelAlchemy.h"
#include "features/jewels/requests/QFReqJewelPowerup.h"
#include "support/DeedWatch.h"
#include "support/GearTest.h"

namespace gh {
namespace {

class JewelTest : public GearTest {
protected:
    using Ids = std::vector<int64_t>;
    using Sockets = std::vector<int32_t>;
};

TEST_F(JewelTest, ValuesAndPricesFollowTheLevel) {
    // Attack grows by 8 a level, while prices double: the sale price is 25 * 2^level, so 200 at
    // level 3 and 6400 at level 8, and raising costs 500 * 2^(level - 1). Levels 0 and 8 cannot be
    // raised or unmounted for a price. Row 999 has no attack but still a sale price.
    const struct {
        int32_t row, level;
        float attack;
        int32_t sale, powerUp, unmount;
    } cases[] = {
        {101, 1, 8, 50, 500, 190}, {101, 3, 24, 200, 2000, 760}, {101, 0, 0, 25, 0, 0}, {999, 8, 0, 6400, 0, 0}};
    for (const auto& c : cases) {
        QFJewelInstance jewel;
        jewel.rsc_id = c.row;
        jewel.powerup_lv = c.level;
        EXPECT_EQ(jewel.GetOptVal(QFJewelInstance::OptionType::ATK), c.attack) << c.level;
        EXPECT_EQ(jewel.sellPrice(), c.sale) << c.level;
        EXPECT_EQ(jewel.powerupCost(), c.powerUp) << c.level;
        EXPECT_EQ(jewel.unmountPrice(), c.unmount) << c.level;
    }
}

TEST_F(JewelTest, APowerUpNeedsThreeLooseJewelsOfItsLevelAndShapeOrOfTheRainbow) {
    const auto jewel = JewelOf(2005);  // Round and of level 3, as is a rainbow jewel.
    EXPECT_FALSE(jewel->canPowerUp());
    // With the rainbow jewel that makes two loose materials; 2001 has the right level but is
    // mounted, so it does not count.
    JewelOf(2003)->powerup_lv = JewelOf(2001)->powerup_lv = 3;
    EXPECT_FALSE(jewel->canPowerUp()) << "One of them is in a socket";
    JewelOf(2004)->powerup_lv = 3;
    EXPECT_TRUE(jewel->canPowerUp());
    // The three materials are still there and of equal level, so it is level 6 itself that rules
    // out a further step.
    for (const int64_t id : {2003, 2004, 2005, 2054}) JewelOf(id)->powerup_lv = 6;
    EXPECT_FALSE(jewel->canPowerUp());
}

TEST_F(JewelTest, ALegendJewelKeepsItsSkillAndOptionInTheChat) {
    const auto jewel = JewelOf(2003);
    jewel->extend_skill_group_id = 1;
    jewel->extra_option = {.type = QFJewelInstance::OptionType::HIT, .value = 2.5f};
    // A round trip: the record is all that the second jewel learns about the first.
    CommonChat::JewelData record;
    jewel->GetChat(record);
    QFJewelInstance shown;
    shown.SetChat(record);

    EXPECT_EQ(shown.GetImgID(), 111);
    EXPECT_EQ(shown.GetLegendSKill()->awakened_skill_rsc_id, shown.GetLegendEffect()->awakenSkillList.front());
    EXPECT_EQ(shown.extra_option, jewel->extra_option);
    EXPECT_EQ(shown.GetJSONForChatData()["jewel_base"].Print(), R"({"type":1,"capacity":8})");
}

TEST_F(JewelTest, GoesIntoSocketsAndComesOutForGold) {
    ChangePlayer([](StandIn::Player& player) { player.equipment.At(1009).sockets[0].shape = 6; });
    // Requests count sockets from 1 and GetSocketIndex() from 0, so 2010 goes to socket 1 and is
    // found at 0. There is one notice for both jewels, and it names the one in the first socket.
    EXPECT_EQ(Ask<QFReqJewelMount>(1009, Sockets{2, 1}, Ids{2003, 2010}), Notices{"on 2010"});
    EXPECT_EQ(PieceOf(1009)->GetSocketIndex(2010), 0);
    EXPECT_TRUE(JewelOf(2003)->isMounted);

    // With the hall closed the waiting action must be dropped without being run; the check below
    // sees that it is gone.
    Game::Popup<HeroPubUIPopupState>().callbackAction = [](const std::any&) { ADD_FAILURE() << "The hall is closed"; };
    const int32_t spent =
        GoldSpentOn([] { EXPECT_EQ(Ask<QFReqJewelUNMount>(1009, Sockets{1}, Ids{2010}), Notices{"off 2010"}); });
    EXPECT_EQ(spent, JewelOf(2010)->unmountPrice());
    EXPECT_FALSE(Game::Popup<HeroPubUIPopupState>().callbackAction);

    // The answer names a piece and a jewel that do not exist, and an id of -1. The client has to
    // get through it and still agree with the server after a login.
    Script("QFReqJewelMount", R"({"equipment_id": 9, "jewel_id_list": {"1": 9, "2": -1, "5": 2004}})");
    EXPECT_EQ(Ask<QFReqJewelMount>(9, Sockets{}, Ids{}), Notices{"on none"});
    ExpectSameAfterLogin();
}

TEST_F(JewelTest, APowerUpUsesUpItsMaterialsAndCountsLater) {
    // The answer uses up 2005 as well, which was not asked for, and its second entry names an
    // unknown jewel without a level.
    Script("QFReqJewelPowerup", R"({"jewel_powerup_info": [
        {"jewel_id_base": 2001, "jewel_id_material": [2002, 2003, 2004, 2005], "jewel_powerup_level": 4, "jewel_powerup_skill": 1},
        {"jewel_id_base": 9}]})");
    using enum Achievement::PURPOSE_TYPE;
    DeedWatch deeds;
    Ask<QFReqJewelPowerup>(2001, Ids{2002, 2003, 2004});

    EXPECT_EQ(JewelOf(2001)->powerup_lv, 4);
    EXPECT_NE(JewelOf(2001)->GetLegendSKill(), nullptr) << "Its wearer has the skill at once";
    EXPECT_FALSE(JewelOf(2002) || JewelOf(2005));
    EXPECT_EQ(deeds.TakeQuests(), DeedWatch::Quests{DeedWatch::Quest::GOT_LEVEL4_JEWEL_AT_JEWEL_POWERUP});
    // These count at once, while the power-ups are counted about three seconds later. Take()
    // empties the list, so the later check shows just what was added since.
    EXPECT_EQ(deeds.Take(), DeedWatch::Deeds{GET_LEGEND_JEWEL_COUNT});
    RunFor(3.1);
    EXPECT_EQ(deeds.Take(), (DeedWatch::Deeds{JEWEL_POWERUP, JEWEL_POWERUP}));
}

TEST_F(JewelTest, ABatchLeavesOutWhatLacksAJewel) {
    // The second entry has one material instead of three, so it must be missing from the packet
    // while the first is sent unchanged.
    const std::vector<JewelBatchInfoManager::JewelPowerUpInfo> plan{
        {JewelOf(2003), {JewelOf(2002), JewelOf(2008), JewelOf(2013)}}, {JewelOf(2004), {JewelOf(2009)}}};
    JSONObject sent;
    QFReqJewelPowerup::MakePacket(sent, plan);
    EXPECT_EQ(sent["jewel_info_list"].Print(), R"([{"jewel_id_base":2003,"jewel_id_material":[2002,2008,2013]}])");
}

TEST_F(JewelTest, GoesIntoTheSocketThatTheServerNames) {
    ChangePlayer([](StandIn::Player& player) { player.equipment.At(1009).sockets = {{6}, {5}}; });
    // Both jewels have the same shape, so the shape alone cannot tell which socket is meant.
    EXPECT_EQ(Ask<QFReqJewelMount>(1009, Sockets{1, 2}, Ids{2015, 2016}), Notices{"on 2015"});  // Two hearts.
    EXPECT_EQ(PieceOf(1009)->GetSocketIndex(2015), 0);
    EXPECT_EQ(PieceOf(1009)->GetSocketIndex(2016), 1);
    Ask<QFReqJewelUNMount>(1009, Sockets{2}, Ids{2016});
    ExpectSameAfterLogin();
}

TEST_F(JewelTest, AFailedAlchemyTellsNoScreen) {
    Script(
        "QFReqJewelAlchemy",
        R"({"jewel_alchemy_bonus_rate": 15, "jewel_alchemy_info": {"jewel_id_base": 2006, "jewel_id_material": [2011]}})");
    // The material is lost and the bonus rate rises, but no notice goes out.
    EXPECT_EQ(Ask<QFReqJewelAlchemy>(2006, Ids{2011}), Notices{});
    EXPECT_EQ(UserStat::MyStat().JewelAlchemyBonusRate(), 15);
    EXPECT_EQ(JewelOf(2011), nullptr);
}

}  // namespace
}  // namespace gh
