/*
 * Sends the combined requests that load an account and checks how their replies are spread over
 * heroes, gear, tickets, pets, parties and user state. Tests either let the test server answer by
 * itself or use Answer() to lay down a reply first and then send. Some replies set off further
 * requests, which are checked through the server's record of what was sent.
 */
#include "app/Game.h"
#include "app/LogoutSequence.h"
#include "app/startup/NetInitHelper.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitDB.h"
#include "features/heroes/UnitManager.h"
#include "features/items/QFTicketManager.h"
#include "features/parties/PartyDB.h"
#include "features/pets/QFPetManager.h"
#include "net/replies/QFReqCombineObjectList.h"
#include "net/replies/QFReqCombineObjectListSimple.h"
#include "net/replies/QFReqCombineUserState.h"
#include "net/replies/ReplyTest.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {

namespace {

class CombinedRequestsTest : public ReplyTest {
protected:
    CombinedRequestsTest() { UserDataManager::Load(UserDataManager::GUESTPLAYERNAME); }

    // The reply has to be set before Send, as it is kept for the next request of that name.
    // ASSERT_TRUE ends this helper alone, not the test that calls it.
    template <class Request>
    void Answer(JSONObject reply) {
        server.ReplyNext(RequestName<Request>(), reply);
        ASSERT_TRUE(Send<Request>()->isSucces);
    }

    // Bound before the constructor's body loads the guest. The tests therefore need loading and
    // logout to refill or empty this party in place; a replaced object would leave the reference
    // behind.
    const Party& storyParty =
        PartyDB::Instance().partySet.GetPartyByPartyType(PartySet::ServerParty::Type::NormalDungeon);
};

TEST_F(CombinedRequestsTest, ANewGuestHasHeroesGearAndAPartyUntilTheLogout) {
    Send<QFReqCombineObjectList>();
    Send<QFReqCombineUserState>();
    // Two were sent by hand, and the third is the goods request that follows by itself. A fourth
    // would mean that a party had been found in need of correction.
    EXPECT_EQ(TakeSentApis().size(), 3u) << "the goods follow the artifacts, and no party needs mending";

    EXPECT_EQ(storyParty.MemberCount(), 3);
    // Holds for filled and empty slots alike: a slot counts as filled exactly when its hero is in
    // the player's store.
    for (const PartySlot& slot : storyParty.partySlotList)
        EXPECT_EQ(slot.IsExistUnit(), UnitManager::IsExist(slot.unit_id, kUserId));
    const auto leader = UnitManager::GetUnit(101, kUserId);
    ASSERT_TRUE(leader->RSC() && leader->equiped_weapon);
    // Walks the whole chain from hero to weapon to socket to jewel, so it fails if any of these
    // links was not made.
    EXPECT_TRUE(leader->equiped_weapon->jewel_socket.at(0).jewel && leader->equipedRuneList.at(0));
    EXPECT_TRUE(Game::petManager().MyPetDB.GetQFPetInstanceById(storyParty.pet_id));
    EXPECT_TRUE(QFTicketManager::GetUnitTicket(7001));

    LogoutSequence::ForgetAccountData();
    // Asks with kAnyOwner, so that a hero or piece of equipment left under another user's id would
    // be found too.
    EXPECT_FALSE(UnitManager::IsExist(101, kAnyOwner) || EquipmentManager::IsExist(1001, kAnyOwner) ||
                 QFTicketManager::GetUnitTicket(7001) || Game::petManager().MyPetDB.GetQFPetInstanceById(5001));
    EXPECT_EQ(storyParty.MemberCount(), 0);
}

TEST_F(CombinedRequestsTest, OnlyTheBlocksThatCameCountAsAnswered) {
    // Both blocks are empty but present, and presence is what counts.
    Answer<QFReqCombineObjectListSimple>(Json(R"({"req_fragment_list": {}, "req_unit_list": {}})"));
    EXPECT_TRUE(Game::netInitHelper().IsComputeField("QFReqFragmentList"));
    EXPECT_FALSE(Game::netInitHelper().IsComputeField("QFReqUnitBossList"));
    // The hero list did come, yet it is noted in UnitDB, as the next check shows, and not in the
    // helper's table.
    EXPECT_FALSE(Game::netInitHelper().IsComputeField("QFReqUnitList"));
    EXPECT_TRUE(UnitDB::Instance().IsbExist(UnitDB::SubDB::Base));
}

TEST_F(CombinedRequestsTest, PartiesLeftInTheSkyCastleOrTheSecretDungeonAreEmptied) {
    auto parties = JSONObject::Array();
    // Gives the 29 parties the same single hero, so that a party which is emptied stands out from
    // those left alone.
    for (int id = 1; id <= 29; ++id) parties.Add(JSONObject::Object({{"partyid", id}, {"member", List({1})}}));
    Answer<QFReqCombineUserState>(JSONObject::Object({{"req_party_list", JSONObject::Object({{"party", parties}})}}));

    // This request was not sent by the test itself; it follows from the reply.
    const auto setting = server.Seen().back();
    EXPECT_EQ(setting.api, "QFReqPartyListSetting");
    // Just parties 3 and 20 are sent back, with nine zeros for their members and no pet or friend.
    // The other 27 must not appear.
    EXPECT_EQ(*setting.Data(),
              Json(R"({"party": [{"partyid": 3, "member": [0, 0, 0, 0, 0, 0, 0, 0, 0], "frd_idx": 0, "pet_id": 0},
        {"partyid": 20, "member": [0, 0, 0, 0, 0, 0, 0, 0, 0], "frd_idx": 0, "pet_id": 0}]})"));
    EXPECT_EQ(storyParty.MemberCount(), 1);
}

TEST_F(CombinedRequestsTest, TheGraduationGiftWaitsUntilADayIsNamed) {
    // The order matters: the named day turns the flag off, and the empty string after it must turn
    // it on again, so the reader has to write both values. A missing field, an empty string and
    // null mean the same.
    const std::pair<const char*, bool> cases[] = {{"{}", true},
                                                  {R"({"s_date_transition": "2024-05-01 00:00:00"})", false},
                                                  {R"({"s_date_transition": ""})", true},
                                                  {R"({"s_date_transition": null})", true}};
    for (const auto& [block, waits] : cases) {
        Answer<QFReqCombineUserState>(JSONObject::Object({{"req_friend_beginner_gift", Json(block)}}));
        EXPECT_EQ(UserStat::MyStat().IsBeginnerGradutionGift, waits) << block;
    }
}

}  // namespace

}  // namespace gh
