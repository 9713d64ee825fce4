/*
 * Checks how lists of goods become entries for display and what they change in the player's
 * stores. Receive() and Achieve() run the two readers and reduce their output to Summary tuples,
 * which can be compared as a whole. The goods reader makes an entry per item, while the
 * achievement reader folds a block into one. Things such as heroes and gear are stored along the
 * way, whereas market goods are only built and handed back.
 */
#include <limits>

#include "app/Game.h"
#include "features/cards/CardManager.h"
#include "features/costumes/CostumeManager.h"
#include "features/equipment/EquipmentManager.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "features/heroes/UnitManager.h"
#include "features/items/QFTicketManager.h"
#include "features/items/QFUnitTicketFragmentInstance.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/jewels/JewelManager.h"
#include "features/runes/RuneManager.h"
#include "net/replies/ReplyTest.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"

namespace gh {

namespace {

using namespace CommonPacket;
using Type = QFGoodsType::Type;
using enum Type;

// Type, amount, static id, instance id, and whether there is an element.
using Summary = std::tuple<Type, int32_t, int32_t, int64_t, bool>;

// The element is reduced to whether it exists, because its address differs from run to run and
// could not be written into an expected value.
Summary SummaryOf(const QFGoodsTypeInstance& goods) {
    return {goods.GoodsType, goods.GoodsQty, goods.GoodsRSCID, goods.GoodsID, goods.GoodsElement != nullptr};
}

class GoodsListsTest : public ReplyTest {
protected:
    static std::vector<Summary> Receive(const JSONObject& block) {
        std::vector<QFGoodsTypeInstance> goods;
        ParserSub__goods_itemlist(goods, block, false);
        std::vector<Summary> summaries;
        for (const auto& entry : goods) summaries.push_back(SummaryOf(entry));
        return summaries;
    }
    // Starts from a fresh entry, so a reader that fills in nothing gives a tuple equal to
    // Summary().
    static Summary Achieve(const JSONObject& block) {
        QFGoodsTypeInstance goods;
        ParserSub__Achievement_Reward_item(block, goods);
        return SummaryOf(goods);
    }
};

TEST_F(GoodsListsTest, EveryItemGivesAnEntryInTheFixedOrderAndThingsAreStored) {
    // Hero gains are reported to the collection only after the first loading. With the flag left
    // on, QFReqUnitCollectionSetting would be missing from the requests at the end.
    Game::isFirstLoading = false;
    // The keys stand in another order than the expected entries, with cards first here and near
    // the end there, so the result can't just follow the JSON.
    const auto things =
        JSONObject::Object({{"card_list", List({CardJson(5)})},
                            {"rune_list", List({RuneJson(4)})},
                            {"jewel_list", List({JewelJson(3)})},
                            {"unit_list", List({HeroJson(2)})},
                            {"equipment_list", List({EquipmentJson(1, R"("equipment_rsc_id": 1605)")})}});
    // The null among the gold amounts and the unknown list must give no entry. message_list gives
    // none either, but leads to the message request checked at the end.
    const auto block = With(things, R"("message_list": 0, "gold_list": [100, null, 50], "unknown_list": [1],
        "transcend_stone_list": [{"transcend_stone_rsc_id": 68001, "transcend_stone_count": 2}],
        "pet_list": [{"pet_id": 6, "pet_rsc_id": 30001}], "booster_list": [{"boost_rsc_id": 1, "boost_type": 52}],
        "unit_advances_soul_list": [{"unit_advances_soul_rsc_id": 1, "unit_advances_soul_count": 7}],
        "fragment_list": [{"fragment_type": 37, "fragment_rsc_id": 1, "fragment_count": 3}],
        "costume_list": [{"costume_rsc_id": 1, "costume_id": 8}],
        "ticket_list": [{"ticket_type": 20, "ticket_rsc_id": 1, "ticket_id": 9}, {"ticket_type": 32, "ticket_rsc_id": 2},
                        {"ticket_type": 2, "ticket_rsc_id": 3, "ticket_id": 10}])");

    // A ticket's type decides its entry: type 20 with id 9 has an element, type 32 without an id
    // gets -1 and none, and type 2 becomes GOLD. The two gold amounts stay separate entries. Pets,
    // runes and cards carry the amount 0, unlike equipment, heroes, jewels and costumes with 1.
    EXPECT_EQ(Receive(block), (std::vector<Summary>{
                                  {RUNE_TICKET, 1, 1, 9, true},
                                  {UNIT_TICKET, 1, 2, -1, false},
                                  {GOLD, 1, 3, 10, false},
                                  {EQUIPMENT_APPOINT, 1, 1605, 1, true},
                                  {UNIT_APPOINT, 1, 10001, 2, true},
                                  {JEWEL_APPOINT, 1, 101, 3, true},
                                  {COSTUME_APPOINT, 1, 1, 0, true},
                                  {GOLD, 100, 0, 0, false},
                                  {GOLD, 50, 0, 0, false},
                                  {ADVANCES_SOUL, 7, 1, 0, true},
                                  {UNIT_FRAGMENT, 3, 1, 0, false},
                                  {BOOSTER_GOLD, 1, 1, 0, true},
                                  {PET_APPOINT, 0, 30001, 6, true},
                                  {RUNE_FIXED, 0, 102, 4, true},
                                  {CARD_FIXED, 0, 0, 5, true},
                                  {POWERUP_STONE_BREAKOUT, 2, 68001, 0, true},
                              }));
    EXPECT_TRUE(EquipmentManager::IsExist(1, kUserId) && UnitManager::IsExist(2, kUserId) &&
                JewelManager::IsExist(3, kUserId) && RuneManager::IsExist(4, kUserId) &&
                CardManager::IsExist(5, kUserId));
    EXPECT_TRUE(QFTicketManager::GetRuneTicket(9));
    // Three tickets came, but only one of them counts as new.
    EXPECT_EQ(Game::newTicketList.size(), 1u);
    // The entry above shows 0 as the costume's instance id; the real id 8 is found in the costume
    // store under hero 10001.
    EXPECT_TRUE(Game::costumeManager().GetCostumeInstanceById(10001, 8));
    EXPECT_EQ(UserStat::MyStat().advances_soul_info->GetAdvancesSoulAmount(1), 7);
    // Gold is listed for display and not added to the balance, which remains 0 despite the entries
    // of 100 and 50.
    EXPECT_EQ(UserStat::MyStat().Gold(), 0);

    // Checked before the requests run: those that the reader queued must not hold a network lock.
    EXPECT_EQ(QFNetwork::LockCount(), 0);
    RunRequests();
    EXPECT_EQ(TakeSentApis(), (std::vector<std::string>{"QFReqUnitCollectionSetting", "QFReqMessageList"}));
}

TEST_F(GoodsListsTest, GearThatIsOwnedAlreadyEndsTheReading) {
    // The first copy is stored and listed. The second is then owned already and stops the reader,
    // so card_core_list adds nothing and one entry remains.
    for (const auto& [key, record] : {std::pair{"equipment_list", EquipmentJson(1)},
                                      {"jewel_list", JewelJson(1)},
                                      {"rune_list", RuneJson(1)},
                                      {"card_list", CardJson(1)}}) {
        EXPECT_EQ(Receive(JSONObject::Object({{key, List({record, record})}, {"card_core_list", List({5})}})).size(),
                  1u)
            << key;
    }
    // Relies on jewel 1 having been stored by the loop above. The reading ends there, so the 5
    // gold are not taken and the entry keeps its initial values.
    EXPECT_EQ(Achieve(JSONObject::Object({{"jewel_list", List({JewelJson(1)})}, {"reward_gold_list", List({5})}})),
              Summary());
}

TEST_F(GoodsListsTest, AnAchievementsRewardIsOneEntry) {
    // Amounts within a list are summed, 100 + 50 = 150, where the goods reader would make two
    // entries. The sum stops at the int32 maximum: 2147483647 + 1 must not wrap round to a
    // negative amount.
    const std::pair<JSONObject, Summary> cases[] = {
        {Json(R"({"reward_gold_list": [100, 50]})"), {GOLD, 150, 0, 0, false}},
        {Json(R"({"reward_battle_point": [2147483647, 1]})"),
         {BATTLE_POINT, std::numeric_limits<int32_t>::max(), 0, 0, false}},
        {Json(R"({"reward_ticket_list": [{"ticket_type": 32, "ticket_rsc_id": 2, "ticket_id": 9}]})"),
         {UNIT_TICKET, 1, 2, 9, false}},
        {JSONObject::Object({{"unit_list", List({HeroJson(4)})}}), {UNIT_APPOINT, 0, 10001, 4, false}},
    };
    for (const auto& [block, expected] : cases) EXPECT_EQ(Achieve(block), expected) << block;
    // The entries have no element, yet the ticket and the hero are in the stores.
    EXPECT_TRUE(QFTicketManager::GetUnitTicket(9) && UnitManager::IsExist(4, kUserId));
}

TEST_F(GoodsListsTest, MarketGoodsAreReadIntoNoStore) {
    std::shared_ptr<QFUnitTicketInstance> ticket;
    // An empty argument creates no object, so callers have to expect a null pointer.
    ParserSub__ticket_unit({}, ticket);
    EXPECT_FALSE(ticket);
    ParserSub__ticket_unit(Json(R"({"ticket_id": 5, "ticket_rsc_id": 2})"), ticket);
    // The id comes from the record, whereas quality_max comes from the static row that
    // ticket_rsc_id 2 selects.
    EXPECT_EQ(std::tuple(ticket->id, ticket->RSC()->quality_max), std::tuple(5, 6));
    EXPECT_FALSE(QFTicketManager::GetUnitTicket(5));

    std::shared_ptr<QFUnitTicketFragmentInstance> fragment;
    ParserSub__unit_ticket_fragment(Json(R"({"unit_ticket_fragment_quantity": 12, "unit_ticket_fragment_rsc_id": 1})"),
                                    fragment);
    // A fragment has no id of its own in the record; its quantity, 12, is what ends up in id.
    EXPECT_EQ(fragment->id, 12);
}

}  // namespace

}  // namespace gh
