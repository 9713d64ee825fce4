/*
 * Checks the rules that a piece of equipment keeps by itself and the requests that put it on and
 * off. The first tests set fields on a piece and read back sums, texts, sockets, prices, yields
 * and chat data without a screen. The later ones send requests with Ask, some against replies
 * written with Script, and look at the notices, the heroes and the owned pieces afterwards.
 * FittedSword changes the player's own piece 1001 in place, so two calls in one test give the same
 * object.
 */
#include <limits>

#include "app/Game.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GhRSC.h"
#include "features/equipment/requests/EquipmentMountRequests.h"
#include "features/equipment/requests/QFReqEquipmentTranscendState.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "player/QFGoodsTypeInstance.h"
#include "support/GearTest.h"

namespace gh {
namespace {

class EquipmentTest : public GearTest {
protected:
    using enum EquipmentOption::OPTION_FUNCTION_TYPE;
    using Attribute = EquipmentOption::OPTION_ATTRIBUTE;
    using Shape = Jewel::JEWEL_SHAPE;

    // The weapon of the fire hero 101, with options of every sort. Its row adds 4 a level.
    static std::shared_ptr<QFEquipmentInstance> FittedSword() {
        const auto sword = PieceOf(1001);
        sword->powerup_lv = 2;
        sword->transcend_count = 1;
        sword->option = {{.type = ATK, .value = 10}, {.type = ATK, .value = 3}};
        sword->extra_option = {{Attribute::FIRE, ATK, 100}, {Attribute::WATER, HIT, 2.5f}};
        sword->transcend_option = {{.type = ATK, .value = 1000}};
        return sword;
    }
};

TEST_F(EquipmentTest, SumsItsOptions) {
    const auto sword = FittedSword();
    EXPECT_EQ(sword->BaseOption().value, 22);
    // The total takes in the base of 22, the second option of 3, the fire option of 100 and the
    // transcend option of 1000. For water the 100 drops out, which leaves 1025. Jewels are not
    // part of it; GetJewelOptVal sums them apart.
    EXPECT_EQ(sword->GetOptVal(ATK, Attribute::FIRE), 1125);
    EXPECT_EQ(sword->GetOptVal(ATK, Attribute::WATER), 1025);
    EXPECT_EQ(sword->GetOptCount(ATK, Attribute::FIRE), 4);
    JewelOf(2001)->extra_option = {.type = ATK, .value = 5};
    EXPECT_EQ(sword->GetJewelOptVal(ATK), 13);

    // Places 0 and 1 belong to the transcend options, 2 and 3 to the extra ones. FittedSword fills
    // 0, 2 and 3.
    EXPECT_EQ(sword->GetExtraOptValByIndex(0), 1000);
    EXPECT_EQ(sword->GetExtraOptTypeByIndex(3), HIT);
    EXPECT_EQ(sword->GetExtraOptAttributeByIndex(2), Attribute::FIRE);
    // An empty or impossible place answers with the smallest positive float and not with 0, so a
    // caller that looks for zero would take it for a value.
    for (const int32_t empty : {-1, 1, 4, 5})
        EXPECT_EQ(sword->GetExtraOptValByIndex(empty), std::numeric_limits<float>::denorm_min()) << empty;
}

TEST_F(EquipmentTest, GreysOutAddedOptionsThatDoNotServeTheHero) {
    const auto sword = FittedSword();
    // The places are those of GetExtraOptValByIndex. The water option is grey even for the wearer,
    // who is a fire hero, and being recommended does not change that. Without useColorTag the same
    // line comes bare, and the empty place 1 gives an empty line.
    const struct {
        int32_t slot;
        int64_t hero;
        bool isRecommend, useColorTag;
        std::string_view line;
    } cases[] = {
        {2, 101, false, true, "[#E6E6E6FF]Fire Attack [#19FF00FF]+100"},
        {0, 101, true, true, "[#00C6FFFF]Attack +1000"},
        {3, 101, true, true, "[#878787FF]Water Accuracy +2.5%"},
        {2, 106, false, true, "[#878787FF]Fire Attack +100"},  // A fire hero, but not the wearer.
        {3, 101, false, false, "Water Accuracy +2.5%"},
        {1, 101, false, true, ""},
    };
    for (const auto& c : cases)
        EXPECT_EQ(sword->GetExtraOptionCommentsByIndex(c.slot, HeroOf(c.hero).get(), c.isRecommend, c.useColorTag),
                  c.line);
}

TEST_F(EquipmentTest, AJewelPrefersItsOwnShapeToTheRainbow) {
    const auto piece = PieceOf(1003);
    piece->jewel_socket = {{Shape::RAINBOW, nullptr}, {Shape::SQUARE, nullptr}};
    // The first jewel passes over the rainbow socket at 0 for the square one at 1. With that
    // taken, the second goes into the rainbow socket, which turns square. Asked after both, the
    // order of these two calls decides who sits where.
    piece->EquipJewel(JewelOf(2010));
    piece->EquipJewel(JewelOf(2009));
    EXPECT_EQ(piece->GetSocketIndex(2010), 1);
    EXPECT_EQ(piece->GetSocketShape(0), Shape::SQUARE);
    EXPECT_EQ(piece->GetEquipedJewelByShape(Shape::SQUARE)->id, 2010);
    // The answer is 0 although a jewel already sits there, so an available socket need not be
    // empty. The round jewel 2003 finds none, because the rainbow socket has become a square one.
    EXPECT_EQ(piece->GetAvailableSocketIndex(*JewelOf(2011)), 0);
    EXPECT_EQ(piece->GetAvailableSocketIndex(*JewelOf(2003)), QFEquipmentInstance::NotAvailableSocket);

    QFEquipmentInstance preview;
    // The keys count sockets from one: 2 means index 1, and 7 is beyond the piece and is ignored.
    // Jewels that are not named do not come along, and the preview does not mark 2003 as mounted.
    preview.CopyAndChangeJewel(*piece, {{2, 2003}, {7, 2004}});
    EXPECT_EQ(preview.GetJewel(0), nullptr);
    EXPECT_EQ(preview.GetSocketShape(1), Shape::CIRCLE);
    EXPECT_FALSE(JewelOf(2003)->isMounted);

    // Taking the jewel out leaves the socket square. It takes RevertRainbowSocket to make it a
    // rainbow again, and that call does nothing to a socket that was square from the start.
    piece->UnEquipJewel(0);
    EXPECT_FALSE(JewelOf(2009)->isMounted);
    EXPECT_EQ(piece->GetSocketShape(0), Shape::SQUARE);
    piece->RevertRainbowSocket(0);
    piece->RevertRainbowSocket(1);
    EXPECT_EQ(piece->GetSocketShape(0), Shape::RAINBOW);
    EXPECT_EQ(piece->GetSocketShape(1), Shape::SQUARE);
}

TEST_F(EquipmentTest, PriceAndGrowthFollowRowAndLevel) {
    // Level 15 rules out more levels, and at that level row 1504 can transcend after two times but
    // not after three. The third time raises the price by half: 23619 becomes 35428.5, rounded up
    // to 35429. An unknown row is worth 0 and can do nothing, and a price too large for the type
    // stops at its maximum instead of wrapping round.
    const struct {
        int32_t row, level, transcends, price;
        bool canPowerUp, canTranscend;
    } cases[] = {
        {1101, 0, 0, 100, true, false},
        {1302, 2, 0, 588, true, false},
        {1403, 15, 0, 4872, false, false},
        {1504, 15, 2, 23619, false, true},
        {1504, 15, 3, 35429, false, false},
        {9999, 0, 0, 0, false, false},
        {1101, 9999, 0, std::numeric_limits<int32_t>::max(), false, false},
    };
    for (const auto& c : cases) {
        QFEquipmentInstance piece;
        piece.rsc_id = c.row;
        piece.powerup_lv = c.level;
        piece.transcend_count = c.transcends;
        EXPECT_EQ(piece.sellPrice(), c.price) << c.row;
        EXPECT_EQ(piece.canPowerUp(), c.canPowerUp) << c.row;
        EXPECT_EQ(piece.canTranscend(), c.canTranscend) << c.row;
    }
}

TEST_F(EquipmentTest, TellsWhatExtractionYieldsAndWhenCoresCoverARecipe) {
    using enum QFGoodsType::Type;
    Game::RSC().equipment_extraction_info->dic.At(5004).bonus_index_2 = 1;
    std::vector<QFGoodsType::Type> kinds;
    for (const auto& goods : PieceOf(1009)->GetExtractionGoods()) kinds.push_back(goods.GoodsType);
    EXPECT_EQ(kinds, (std::vector{CORE_QUAD, CORE_PENTA, POWERUP_STONE, BLESSED_POWERUP_STONE}));
    EXPECT_TRUE(PieceOf(1001)->GetExtractionGoods().empty());

    // With isCounted the gain is already part of what is held. So 15 held and 5 gained reach the
    // 20 when not counted, but stay at 15 when counted. The 99 penta held set no mark when only
    // hexa cores come in.
    const struct {
        int32_t held, penta, hexa;
        bool isCounted, marks;
    } cases[] = {{15, 5, 0, false, true}, {15, 5, 0, true, false}, {99, 0, 5, false, false}};  // It takes 20 penta.
    for (const auto& c : cases) {
        // The flag is global and is not lowered by the check, so without this the first case would
        // carry over into the next.
        Game::newCoreEquipCreate = false;
        UserStat::MyStat().SetCorePenta(c.held);
        QFEquipmentInstance::CheckNewCoreNoti(0, c.penta, c.hexa, 0, c.isCounted);
        EXPECT_EQ(Game::newCoreEquipCreate, c.marks);
    }
}

TEST_F(EquipmentTest, TravelsThroughTheChatWithoutItsJewels) {
    const auto sword = FittedSword();
    CommonChat::EquipmentData record;
    sword->GetChat(record);
    const auto shown = std::make_shared<QFEquipmentInstance>();
    shown->SetChat(record, JewelManager::GetJewelDic(kUserId));

    EXPECT_EQ(shown->option, sword->option);
    EXPECT_EQ(shown->extra_option, sword->extra_option);
    EXPECT_EQ(shown->transcend_option, sword->transcend_option);
    EXPECT_FALSE(shown->isMountedJewel());
    // The base goes out as the plain 10, not the grown 22, with the level beside it. The extra and
    // transcend options are not in this text, and the socket keeps its shape with jewel 0. The
    // whole string is compared, so the order of the keys counts too.
    EXPECT_EQ(
        shown->GetJSONForChatData().Print(),
        R"({"equipment_id":1001,"equipment_rsc_id":1101,"equipment_powerup_level":2,"equipment_breakout_count":1,)"
        R"("equipment_mount_state":0,"equipment_socket_count":1,"base":{"type":1,"capacity":10},)"
        R"("option1":{"type":1,"capacity":3},"socket1":{"mount_state":0,"jewel_shape":1,"jewel_id":0}})");
}

TEST_F(EquipmentTest, MountingDestroysTheOldPieceAndUnmountingCostsGold) {
    int hallActions = 0;
    Game::Push<HeroPubUIPopupState>().callbackAction = [&](const std::any&) { ++hallActions; };
    // Holding the pointer keeps the old piece readable after the player has lost it, along with
    // jewel 2001.
    const auto old = PieceOf(1001);
    EXPECT_EQ(Ask<QFReqEquipmentMount>(101, 1007), Notices{"on 1007"});
    EXPECT_EQ(HeroOf(101)->equiped_weapon, PieceOf(1007));
    EXPECT_FALSE(old->isMounted);
    EXPECT_FALSE(PieceOf(1001) || JewelOf(2001));

    const int32_t spent = GoldSpentOn([] {
        // The last argument is the hero that the hall shows. Here it is also the one who loses the
        // piece, and that unmounting is paid in gold but keeps the piece.
        EXPECT_EQ(Ask<QFReqEquipmentUNMount>(101, Equipment::EQUIPMENT_TYPE::WEAPON, 101), Notices{"off 1007"});
    });
    EXPECT_EQ(spent, PieceOf(1007)->unMountCost());
    // Mounting and unmounting together call the hall back once.
    EXPECT_EQ(hallActions, 1);

    // From another hero than the one that the hall shows.
    EXPECT_EQ(Ask<QFReqEquipmentUNMount>(103, Equipment::EQUIPMENT_TYPE::ARMOR, 101), Notices{});
    EXPECT_FALSE(PieceOf(1002)->isMounted);
    Ask<QFReqEquipmentMount>(101, 1002);
    ExpectSameAfterLogin();
}

TEST_F(EquipmentTest, BearsRepliesAboutWhatItDoesNotKnow) {
    // Each reply names a hero, a piece or a type that the player does not have. The first and the
    // last request just have to come back without harm; the second has to report that nothing was
    // put on.
    Script("QFReqEquipmentMount", R"({"unit_id": 9, "equipment_id": 1003, "equipment_type": 3})");
    Ask<QFReqEquipmentMount>(9, 1003);
    Script("QFReqEquipmentMount", R"({"unit_id": 101, "equipment_id": 9, "equipment_type": 77})");
    EXPECT_EQ(Ask<QFReqEquipmentMount>(101, 9), Notices{"on none"});
    Script("QFReqEquipmentUNMount", R"({"unit_id": 9, "equipment_type": 1})");
    Ask<QFReqEquipmentUNMount>(9, Equipment::EQUIPMENT_TYPE::WEAPON, 9);
    ExpectSameAfterLogin();
}

TEST_F(EquipmentTest, ReadsTheBonusRatesOfTranscendence) {
    // The null comes first, so the reader has to step over it to reach the rate for index 2.
    Script("QFReqEquipmentTranscendState",
           R"({"equipment_transcend_info_data_list": [null, {"transcend_index": 2, "save_rate": 50000}]})");
    Ask<QFReqEquipmentTranscendState>();
    EXPECT_EQ(UserStat::MyStat().EquipTrascendBonusRate(2), 50000);
}

}  // namespace
}  // namespace gh
