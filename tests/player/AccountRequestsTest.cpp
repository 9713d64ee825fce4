/*
 * Sends account requests to the test's server and checks both ends: the data that the request
 * carried, and what the client's shared state holds after the reply. UserDataManager, PlayerInfo
 * and UserStat are static, so a test sets them up before it sends and reads them again afterwards.
 * Where a value must have come from the server, the client's copy is emptied or given another
 * value first.
 */
#include "battle/hero/QFUnitInstance.h"
#include "core/UtilText.h"
#include "features/growth/UnitPowerupSettingInfo.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/UserDeckData.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "player/requests/QFReqClientSaveState.h"
#include "player/requests/QFReqInitializeUser.h"
#include "player/requests/QFReqUnitBossSetting.h"
#include "standin/player/Player.h"
#include "support/DeedWatch.h"
#include "support/NetTest.h"

namespace gh {
namespace {

using AccountRequestsTest = NetTest;

TEST_F(AccountRequestsTest, UploadedSettingsComeBackAtTheNextLogin) {
    auto& powerup = UserDataManager::UnitPowerupSetting();
    auto& decks = UserDataManager::CurrentUserDeckData();
    powerup.targetSettingList[5].slotSettingList[2] = {.quality = 3, .use_lv1 = true};
    powerup.targetSettingList[0].continue_by_last_quality = false;
    // The id is above the 32-bit range, so a narrowing anywhere on the way would change the text
    // compared below.
    decks.m_arena_deck[1].m_saveData.Add(4, 9'000'000'000);
    decks.m_arena_deck[1].m_savePetId = 77;
    const JSONObject uploaded = powerup.GetData();
    UserDataManager::SaveUserDataSetting();
    RunRequests();

    const auto request = server.TakeSeen().at(0);
    EXPECT_EQ(request.Data()["save_key_list"].Print(), "[1,2]");
    // An entry of save_data_list is Base64 over JSON text. Key 2 carries the decks, where index 1
    // of m_arena_deck appears as "arena1".
    const auto deckText = JSONObject::Parse(Util::Base64Decode(request.Data()["save_data_list"]["2"].Str()));
    EXPECT_EQ(deckText["arena1"].Print(), R"({"4":9000000000,"savePetId":77})");

    // Both objects are emptied so that the equal values below can come from the reply alone.
    powerup.Init();
    decks.InitDeck();
    ASSERT_TRUE(Send<QFReqClientSaveState>()->isSucces);
    EXPECT_EQ(powerup.GetData(), uploaded);
    EXPECT_EQ(decks.GetJSONStringforDeck(), deckText.Print());
}

TEST_F(AccountRequestsTest, OneSpoiledSettingDoesNotKeepTheOtherFromLoading) {
    // The first text is not Base64, the second decodes to something that is not JSON. The pet is
    // counted up before use, 2 and then 3, so a value left by the first round cannot pass the
    // second.
    for (int64_t pet = 1; const std::string& spoiled : {std::string("?!"), Util::Base64Encode("{no json")}) {
        const auto decks = JSONObject::Object({{"event2", JSONObject::Object({{"savePetId", ++pet}})}});
        const auto texts = JSONObject::Object({{"1", spoiled}, {"2", Util::Base64Encode(decks.Print())}});
        server.ReplyNext("QFReqClientSaveState", JSONObject::Object({{"save_data_list", texts}}));
        EXPECT_TRUE(Send<QFReqClientSaveState>()->isSucces);
        EXPECT_EQ(UserDataManager::CurrentUserDeckData().m_event_deck[2].m_savePetId, pet);
        EXPECT_EQ(UserDataManager::UnitPowerupSetting().GetData(), UnitPowerupSettingInfo().GetData());
    }
}

TEST_F(AccountRequestsTest, OnlyANewRepresentativeIsSentAsOneAndCountsForTheGuide) {
    using enum VillageUnitManager::BOSS_SETTING_TYPE;
    PlayerInfo::represent_unit_id = 101;
    for (const auto& [id, kind] : {std::pair{101, 10001}, {102, 10002}, {23, 10001}, {24, 10003}}) {
        const auto hero = std::make_shared<QFUnitInstance>();
        hero->id = id;
        hero->SetRSC_ID(kind);
        UnitManager::GetUnitDic(kUserId)->Add(id, hero);
    }
    // Of the six entries two remain, 102 and 101. One has no id, 99 is not among the owned units,
    // 23 is of kind 10001 like 101 before it, and 24 is removed after the list was read.
    PlayerInfo::villageUnit.SetJsonToData(JSONObject::Parse(R"({"unit_boss_list":
        [{"unit_id":102}, {}, {"unit_id":99}, {"unit_id":101}, {"unit_id":23}, {"unit_id":24}]})"),
                                          kUserId);
    UnitManager::GetUnitDic(kUserId)->Remove(24);

    DeedWatch deeds;
    // Without a second argument the present representative, 101, goes along, and that must not
    // count as a change.
    ASSERT_TRUE(Send<QFReqUnitBossSetting>(TOWN_PARTY)->isSucces);
    EXPECT_EQ(server.Seen().back().Data().Print(),
              R"({"setting_type":2,"unit_id_representative":101,"unit_id_list_town_party":[102,101]})");
    EXPECT_TRUE(deeds.TakeQuests().empty());

    // 104 is no owned unit and is sent all the same. The town party stays as it was.
    ASSERT_TRUE(Send<QFReqUnitBossSetting>(REPRESENTATIVE, 104)->isSucces);
    EXPECT_EQ(server.Seen().back().Data()["unit_id_representative"].Int64(), 104);
    EXPECT_EQ(deeds.TakeQuests(), DeedWatch::Quests{DeedWatch::Quest::CHANGE_REPRESENT_UNIT});
    EXPECT_EQ(PlayerInfo::villageUnit.GetJson().Print(), "[102,101]");
}

TEST_F(AccountRequestsTest, AResetForgetsTheAccountsPreferencesAndLogsOut) {
    for (const std::string nickname : {"Wren", ""}) {
        SCOPED_TRACE(nickname);
        Restart();
        Connect();
        OpenSession();
        server.WithPlayer([](StandIn::Player& player) { player.last_reset = 0; });
        PlayerInfo::username = nickname;
        UserStat::MyStat().SetGold(5);
        UserDataManager::Load(nickname);
        UserDataManager::CurrentUserData()->battle_play_speed.Set(1);

        Send<QFReqInitializeUser>();
        EXPECT_EQ(UserStat::MyStat().Gold(), 0);
        EXPECT_EQ(PlayerInfo::username, "");
        // The record is loaded anew under the same nickname. Speed 3 is the first value of a fresh
        // record, so the 1 set above is gone.
        UserDataManager::Load(nickname);
        EXPECT_EQ(UserDataManager::CurrentUserData()->battle_play_speed(), 3);
    }
}

}  // namespace
}  // namespace gh
