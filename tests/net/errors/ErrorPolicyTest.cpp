#include "net/errors/ErrorPolicy.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "app/SceneLoadState.h"
#include "app/startup/TitleState.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "features/arena/RankData.h"
#include "features/equipment/requests/EquipmentMountRequests.h"
#include "features/events/AttendanceDB.h"
#include "features/events/requests/AttendanceRequests.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/QFReqGuildMemberState.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/requests/SlotExpandRequests.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/requests/PackagePurchases.h"
#include "features/packages/screens/PackageInfoPopupState.h"
#include "features/pets/requests/HatchingRequests.h"
#include "features/shop/GameUIShop.h"
#include "features/social/UserDB.h"
#include "features/stages/DungeonDB.h"
#include "features/worldraid/requests/RaidGroupRequests.h"
#include "net/QFNetErrorCode.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "net/Refusals.h"
#include "player/PlayerInfo.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "player/requests/QFReqGoodsState.h"
#include "standin/player/Player.h"
#include "standin/player/Refusal.h"
#include "standin/rules/Guild.h"
#include "support/AsWritten.h"
#include "support/NetTest.h"
#include "ui/GameUI.h"
#include "ui/TextTable.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

using enum SUB_GAME_STATE;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

using Names = std::vector<std::string>;
using Popups = std::vector<SUB_GAME_STATE>;

constexpr const char* kAnyApi = "QFReqArtifactLevelup";
constexpr int32_t kAnyCode = 1181;           // No rule names it.
constexpr const char* kMessage = "message";  // In place of a key: the code's own message.

// One error, from its arrival until the player has answered it and all its requests have been served.
struct Case {
    std::string api;
    int32_t code;
    struct {
        Popups open{};          // Beforehand.
        std::string refused{};  // A request of the rule that fails in its turn.

        std::string toast{}, dialog{}, notice{};  // Keys.
        Names sends{};
        Popups closes{}, opens{};
    } is;
};

class ErrorPolicyTest : public NetTest {
protected:
    ErrorPolicyTest() {
        UserDataManager::Load("Tester");
        TextTable messages;
        messages.LoadFromCSV("Texts/error_str", "ENG");
        QFNetErrorCode::Init(messages);
        server.WithPlayer(
            [](StandIn::Player& player) { player.parties[8].members[0] = 101; });  // The arena asks for it.
    }

    // As the transport does. The player has asked for it.
    static void Refuse(std::string_view api, int32_t code) {
        auto envelope = std::make_unique<JSONObject>(JSONObject::Parse(R"({"reqdata": {"package_id": 190}})"));
        envelope->AddField("api", api);
        QFNetResult request(std::move(envelope));
        request.isSucces = false;
        request.deed = Refusals::Instance().NextDeed();
        QFNetwork::HandlerFromServerError(api, code, JSONRef(), request);
        Step();
    }

    struct Shown {
        std::string toast, dialog, notice;
    };

    // Reads and confirms what the error has put on the screen, and waits for the end of what follows from it.
    static Shown Answer() {
        Shown shown{.toast = ToastText(), .dialog = ErrorDialogText().value_or(""), .notice = {}};
        if (ErrorDialogText()) ConfirmErrorDialog();
        if (TopPopup() == MESSAGE_POPUP) {
            shown.notice = PopupText("Popup/Text_Notice");
            Tap("OK");
        }
        RunRequests();
        EXPECT_TRUE(RunUntil([] { return !SceneLoadState::IsLoading(); }));
        if (shown.toast.empty()) shown.toast = ToastText();
        GameUI::HideToastPopup();
        return shown;
    }

    // What the client has asked for, or that it has gone to the village, which asks for much.
    std::string TellRequests() {
        const bool isHome = Game::GameState == Game::PLAY_STATE;
        if (isHome) RunFor(2);
        // The guild's records are marked, and sent on the next tick.
        const auto state = std::exchange(Game::GameState, Game::PLAY_STATE);
        GuildDataManager::UpdateGuildPacket();
        Game::GameState = state;
        RunRequests();
        Names sent = TakeSentApis();
        std::erase_if(sent, [](const std::string& api) {  // The chat connects in its own time.
            return api == "QFReqChatServerList" || api == "QFReqNoticeList";
        });
        return isHome ? "to the village" : Strings::Join(sent, " ");
    }

    static std::string Words(const std::string& key, int32_t code) {
        if (key.empty()) return {};
        if (key == kMessage) return QFNetErrorCode::Get(code);
        return key.starts_with("msg_") ? TitleText::Get(key) : LocalizedText::Get(key);
    }

    void Check(const std::vector<Case>& cases) {
        for (const auto& [api, code, is] : cases) {
            SCOPED_TRACE(api + " " + std::to_string(code));
            for (const SUB_GAME_STATE popup : is.open) Game::PushSubGameState(popup);
            RunRequests();  // What the screens ask for as they open is not the rule's doing.
            TakeSentApis();
            if (!is.refused.empty()) server.FailNext(is.refused, QFNetErrorCode::FAILURE_BATTLE_IS_NOT_STARTED);

            Refuse(api, code);
            const Shown shown = Answer();

            EXPECT_EQ(shown.toast, Words(is.toast, code));
            EXPECT_EQ(shown.dialog, Words(is.dialog, code));
            EXPECT_EQ(shown.notice, Words(is.notice, code));
            EXPECT_EQ(TakeSentApis(), is.sends);
            Popups closed = is.open;
            std::erase_if(closed, Game::IsStackedSubGameState);
            EXPECT_EQ(closed, is.closes);
            for (const SUB_GAME_STATE popup : is.opens) EXPECT_TRUE(Game::IsStackedSubGameState(popup));
            Game::ClearSubGameState();
        }
    }
};

TEST_F(ErrorPolicyTest, SomeCodesMeanTheSameForEveryRequest) {
    constexpr const char* kWithRules = "QFReqUnitPowerup";  // They would show the dialog for any code.
    Check({
        {kWithRules, 100, {}},
        {kWithRules, 3110, {}},
        {kWithRules, 3050, {}},  // A line in the chat.
        {kWithRules, 2901, {.dialog = "msg_failVaneCheckGuestBindCheck"}},
        {kWithRules, 2902, {.dialog = "msg_failToAmbrelTransfer"}},
        {kWithRules, 1182, {.open = {BLOCK_ACCOUNT_INFO_POPUP_STATE}}},
        {kWithRules, 1182, {.refused = "QFReqBlockAccountInfo", .sends = {"QFReqBlockAccountInfo"}}},
        {kWithRules, 3305, {.sends = {"QFReqAchievementState"}}},
        {kWithRules, 3931, {.sends = {"QFReqGuildUpdateMissionGuild", "QFReqGuildMemberState"}}},
        {kWithRules, 3932, {.sends = {"QFReqGuildUpdateMissionMember", "QFReqGuildMemberState"}}},
        {kWithRules, 5001, {.sends = {"QFReqGuildUpdateBattleGuild", "QFReqGuildBattleDefenceState"}}},
        {kWithRules, 5002, {.sends = {"QFReqGuildUpdateBattleMember", "QFReqGuildBattleDefenceState"}}},
        {kWithRules, 5005, {.sends = {"QFReqGuildBattleDefenceState"}}},
        {kWithRules,
         5134,
         {.open = {SHOP_UI_POPUP_STATE, HELP_POPUP_STATE},
          .toast = "SearchFriendTabPanel_RetryOneMoment",
          .sends = {"QFReqChinaLimitState"},
          .closes = {SHOP_UI_POPUP_STATE, HELP_POPUP_STATE}}},
    });
}

TEST_F(ErrorPolicyTest, StaleCachesAreFetchedAndThenTheRequestsOwnRulesRun) {
    const Popups cardMaker = {CARD_MAKER_POPUP_STATE, CARD_MAKER_DETAIL_POPUP_STATE, CARD_MAKER_NOTICE_POPUP_STATE};
    const Popups hall = {HERO_PUB_UI_POPUP_STATE}, store = {STORE_HOUSE_POPUP_STATE};
    Check({
        {kAnyApi, 1022, {.dialog = kMessage, .sends = {"QFReqFriendList"}}},
        {kAnyApi, 1024, {.dialog = kMessage, .sends = {"QFReqFriendRequestSendList"}}},
        {kAnyApi, 1026, {.dialog = kMessage, .sends = {"QFReqFriendRequestRecvList"}}},
        {kAnyApi, 1162, {.dialog = kMessage, .sends = {"QFReqGuildRequestUserRecvList"}}},
        {kAnyApi, 2651, {.dialog = kMessage, .sends = {"QFReqMessageList"}}},
        {kAnyApi, 1954, {.dialog = kMessage, .sends = {"QFReqPetList"}}},
        {"QFReqPetBossSetting", 1950, {.sends = {"QFReqPetList", "QFReqPetHatchingState", "QFReqPetList"}}},
        {"QFReqPetBossSetting", 6200, {.toast = "QFNetError_FAILURE_PET_NOT_YOURS", .sends = {"QFReqPetList"}}},
        {kAnyApi, 6222, {.refused = "QFReqCostumeList", .dialog = kMessage, .sends = {"QFReqCostumeList"}}},
        {kAnyApi,
         1353,
         {.open = hall,
          .refused = "QFReqUnitList",
          .dialog = kMessage,
          .sends = {"QFReqCardList", "QFReqUnitList"},
          .closes = hall}},
        {kAnyApi, 1371, {.refused = "QFReqCardList", .dialog = kMessage, .sends = {"QFReqCardList"}}},
        {kAnyApi, 1360, {.open = cardMaker, .dialog = kMessage, .sends = {"QFReqGoodsState"}, .closes = cardMaker}},
        {kAnyApi, 1361, {.open = cardMaker, .dialog = kMessage, .sends = {"QFReqGoodsState"}}},
        {kAnyApi, 1364, {.open = cardMaker, .dialog = kMessage, .sends = {"QFReqCardMakerState"}, .closes = cardMaker}},
        {kAnyApi, 6601, {.open = store, .dialog = kMessage, .sends = {"QFReqTicketList"}, .closes = store}},
        {kAnyApi, 6601, {.dialog = kMessage}},
    });
}

TEST_F(ErrorPolicyTest, OnlyARequestWithoutRulesOffersTheShop) {
    GameUI::TopShopButtonLock = true;
    Check({
        {kAnyApi,
         1200,
         {.dialog = "Common_GuideNeedGemStone", .sends = {"QFReqCombineShopPackage"}, .opens = {SHOP_UI_POPUP_STATE}}},
        {kAnyApi, 1202, {.dialog = "Common_GuideNeedGold", .opens = {SHOP_UI_POPUP_STATE}}},
        {kAnyApi, 1204, {.dialog = "Common_GuideNeedEnergy", .opens = {SHOP_UI_POPUP_STATE}}},
        {kAnyApi, 1000, {.toast = "Common_DoseNotExistUser"}},
        {"QFReqUnitPowerup", 1200, {.dialog = kMessage}},
        {"QFReqCheckVersion", 1000, {.dialog = kMessage}},
        {"QFReqPVPUserState", 1200, {}},
        {"QFReqEventDailyCheckReward", 1200, {.sends = {"QFReqEventDailyCheckState"}}},
    });
    EXPECT_FALSE(GameUI::TopShopButtonLock);

    Refuse(kAnyApi, 1202);
    EXPECT_EQ(PopupText("Popup/Text_Title"), "Notice");
    CancelErrorDialog();
    EXPECT_FALSE(Game::IsStackedSubGameState(SHOP_UI_POPUP_STATE));
}

TEST_F(ErrorPolicyTest, RewardsAndFriends) {
    const Popups board = {COMBINE_ATTENDANCE_POPUP_STATE}, guide = {GAME_GUIDE_POPUP_STATE};
    Game::attendanceDB().SetJsonToData(JSONObject::Object());
    const std::string daily = "QFReqEventDailyCheckState", anniversary = "QFReqSupportAnniversaryState";
    Check({
        {"QFReqEventDailyCheckReward", kAnyCode, {.open = board, .sends = {daily}}},
        {"QFReqEventDailyCheckReward", kAnyCode, {.open = board, .refused = daily, .sends = {daily}}},
        {"QFReqEventMaintainConnectAction", kAnyCode, {.sends = {"QFReqEventMaintainConnectState"}}},
        {"QFReqSupportAnniversaryReward", 3616, {.open = board, .refused = anniversary, .sends = {anniversary}}},
        {"QFReqSupportAnniversaryReward",
         3617,
         {.open = board, .dialog = kMessage, .sends = {anniversary}, .closes = board}},
        {"QFReqSupportAnniversary3rdReward", 3617, {.open = board, .dialog = kMessage}},
        {"QFReqEventComebackReward", 6406, {.open = board, .sends = {"QFReqEventComebackState"}}},
        {"QFReqEventComebackReward",
         6405,
         {.open = board, .dialog = kMessage, .sends = {"QFReqEventComebackState"}, .closes = board}},
        {"QFReqEventCollectHeroPeriodReward",
         6151,
         {.toast = "UnitCollectError_FAILURE_EVENT_COLLECT_HERO_NOT_COMPLETE",
          .sends = {"QFReqEventCollectHeroState"}}},
        {"QFReqAchievementReward", kAnyCode, {}},
        {"QFReqExploreReward", 3353, {}},
        {"QFReqGameGuideReward",
         1800,
         {.open = guide, .dialog = kMessage, .sends = {"QFReqGameGuideRewardState"}, .closes = guide}},
        {"QFReqFriendRequest", 1610, {.toast = kMessage, .sends = {"QFReqFriendList"}}},
        {"QFReqFriendAccept", 1610, {.dialog = kMessage, .sends = {"QFReqFriendList"}}},
        {"QFReqRecommendUserSetting", 2401, {.dialog = "QFNetResult_CannotFriendRecommendAtSameDevice"}},
    });
}

TEST_F(ErrorPolicyTest, HeroesGearAndPets) {
    const Popups hall = {HERO_PUB_UI_POPUP_STATE}, pets = {PET_MANAGE_POPUP_STATE};
    Check({
        {"QFReqGoodsSale", kAnyCode, {.open = hall, .dialog = kMessage, .closes = hall}},
        {"QFReqJewelMount", 1500, {.open = hall, .dialog = kMessage, .sends = {"QFReqEquipmentList"}}},
        {"QFReqRuneMount", 1558, {.dialog = kMessage, .sends = {"QFReqRuneList"}}},
        {"QFReqEquipmentMount", 1500, {.dialog = kMessage}},
        {"QFReqEquipmentExtraction",
         kAnyCode,
         {.open = hall, .dialog = kMessage, .sends = {"QFReqGoodsState", "QFReqEquipmentList"}, .closes = hall}},
        {"QFReqJewelCombination", 2810, {.open = hall, .dialog = kMessage}},
        {"QFReqJewelAlchemy", 2820, {.open = hall, .dialog = kMessage, .sends = {"QFReqJewelList"}, .closes = hall}},
        {"QFReqJewelPowerup",
         2800,
         {.open = {JEWEL_BATCH_POWER_UP_POPUP_STATE},
          .dialog = kMessage,
          .sends = {"QFReqJewelList", "QFReqEquipmentList"},
          .closes = {JEWEL_BATCH_POWER_UP_POPUP_STATE}}},
        {"QFReqUnitBossSetting",
         6254,
         {.open = hall, .toast = "QFNetError_BossSettingFail", .sends = {"QFReqUnitBossList"}, .closes = hall}},
        {"QFReqUnitBossSetting", kAnyCode, {.open = hall, .toast = "VillageUnitTapPanel_SaveError", .closes = hall}},
        {"QFReqPetHatchingComplete", kAnyCode, {.sends = {"QFReqPetHatchingState"}}},
        {"QFReqPetHatchingForcedFinish",
         6208,
         {.open = {PET_MANAGE_POPUP_STATE, PET_EGG_HATCH_FORCED_POPUP_STATE},
          .toast = "QFNetError_FAILURE_PET_HATCHING_INVALID_FORCED_FINISH",
          .sends = {"QFReqPetHatchingState"},
          .closes = {PET_EGG_HATCH_FORCED_POPUP_STATE}}},
        {"QFReqPetCombination",
         kAnyCode,
         {.open = pets, .dialog = kMessage, .sends = {"QFReqPetList"}, .closes = pets}},
    });

    auto& heroHall = Game::Push<HeroPubUIPopupState>();
    heroHall.callbackAction = [](const auto&) {};
    Refuse("QFReqUnitAwaken", kAnyCode);
    EXPECT_FALSE(heroHall.callbackAction);
}

TEST_F(ErrorPolicyTest, PartiesAndBattles) {
    BattleInfo::SetStageInfo(DungeonDB::Instance().dungeonSet.GetDungeonStage(101));
    const Popups party = {PARTY_SELECT_UI_POPUP_STATE}, raid = {WORLD_RAID_BOSS_UI_POPUP_STATE};
    const Popups tower = {TOWER_OF_TREASURE_UI_POPUP_STATE};
    const Popups heroReset = {TOWER_OF_TREASURE_UI_POPUP_STATE, TOWER_DUNGEON_UNIT_SELECT_POPUP_STATE};
    const Popups arena = {ARENA_UI_POPUP_STATE, PARTY_SELECT_UI_POPUP_STATE};
    Check({
        {"QFReqPartyListSetting", 2562, {.open = party}},  // Neither in the village nor in a battle.
        {"QFReqPartyListSetting",
         2553,
         {.open = party,
          .dialog = kMessage,
          .sends = {"QFReqClientSaveUpdate", "QFReqGoodsState"},  // The rollback uploads the decks.
          .closes = party}},
        {"QFReqPartyListSetting", 2553, {.open = {PARTY_SELECT_UI_POPUP_STATE, HELP_POPUP_STATE}, .dialog = kMessage}},
        {"QFReqPartyListSetting", 2553, {.open = {GUILD_BATTLE_PARTY_SELECT_POPUP_STATE}}},
        {"QFReqBattleStartPet", 1939, {.dialog = kMessage, .sends = {"QFReqFarmingPetState"}}},
        {"QFReqBattleStartRune", 1939, {.dialog = kMessage}},
        {"QFReqBattleEnemyList", 3450, {.open = tower}},
        {"QFReqBattleEnemyList", 3451, {.open = tower, .dialog = kMessage, .closes = tower}},
        {"QFReqTowerHellChallengeUnitReset",
         6291,
         {.open = heroReset, .dialog = kMessage, .sends = {"QFReqTowerState"}, .closes = {heroReset[1]}}},
        {"QFReqTowerHellChallengeUnitReset", 6299, {.open = heroReset, .dialog = kMessage, .closes = heroReset}},
        {"QFReqOpenRaidMemberLogUnitInfo",
         1180,
         {.open = raid, .toast = "Common_DoseNotExistUser", .sends = {"QFReqCommonRaidGroupInfo"}}},
        {"QFReqCommonRaidGroupInfo",
         kAnyCode,
         {.open = raid, .dialog = kMessage, .sends = {"QFReqRaidUserState"}, .closes = raid}},
        {"QFReqPVPUserState", 3380, {.open = arena, .sends = {"QFReqCommonInfoNoti", "QFReqPVPUserRewardState"}}},
        {"QFReqPVPUserState", 3382, {.sends = {"QFReqCommonInfoNoti", "QFReqPVPUserRewardState"}}},
        {"QFReqBattleStartPVP",
         3383,
         {.open = arena, .dialog = kMessage, .sends = {"QFReqCommonInfoNoti"}, .closes = party}},
        {"QFReqBattleStartPVP",
         3383,
         {.open = arena, .refused = "QFReqCommonInfoNoti", .dialog = kMessage, .sends = {"QFReqCommonInfoNoti"}}},
    });
    Game::GameState = Game::BATTLE_STATE;
    Check({{"QFReqPartyListSetting",
            2562,
            {.open = party,
             .dialog = kMessage,
             .sends = {"QFReqClientSaveUpdate", "QFReqGoodsState"},
             .closes = party}}});
}

TEST_F(ErrorPolicyTest, AFailedFinishLeadsToTheVillageUnlessTheFloorIsReplayed) {
    Game::PushSubGameState(BATTLE_PAUSE_POPUP);
    BattleInfo::Instance().towerReplay = true;
    Refuse("QFReqBattleFinishTowerHell", kAnyCode);
    EXPECT_EQ(TopPopup(), BATTLE_PAUSE_POPUP);

    BattleInfo::Instance().towerReplay = false;
    for (const int32_t code : {kAnyCode, 1000, 1200, 2901, 3110, 3304, 3931, 5000, 5005, 5134}) {
        SCOPED_TRACE(code);
        Game::GameState = Game::GAME_STATE_MAX;
        server.ReplyNext("QFReqGuildBattleDefenceState", {});  // Two of the codes lead to it.
        Refuse("QFReqBattleFinishTowerHell", code);
        EXPECT_EQ(Answer().dialog, QFNetErrorCode::Get(code));
        EXPECT_EQ(Game::GameState, Game::PLAY_STATE);
        EXPECT_EQ(Game::CountSubGameStateStack(), 0);
    }
}

TEST_F(ErrorPolicyTest, TheDialogsButtonMarksWhatCannotBeTrustedAnyMore) {
    const struct {
        const char* api;
        int32_t code;
        AbstractDB& cache;
        AbstractDB::Index part;
    } cases[] = {
        {"QFReqBattleStartJewel", 3150, UserDB::Instance(), UserDB::SubDB::FriendList},
        {"QFReqBattleStartPVP", 1250, RankData::Instance(), RankData::SubDB::State},
        {"QFReqOpenPVPUserInfo", kAnyCode, RankData::Instance(), RankData::SubDB::MatchingList},
        {"QFReqTowerHellChallengeUnitResetForced", kAnyCode, DungeonDB::Instance(), DungeonDB::SubDB::Tower},
    };
    for (const auto& [api, code, cache, part] : cases) {
        cache.SetExist(part);
        Refuse(api, code);
        EXPECT_FALSE(cache.IsbNeedUpdate(part)) << api;
        Answer();
        EXPECT_TRUE(cache.IsbNeedUpdate(part)) << api;
    }
}

TEST_F(ErrorPolicyTest, TheRepresentativeHeroDefendsAPlayerWithoutADefenceParty) {
    const auto hero = std::make_shared<QFUnitInstance>();
    hero->SetRSC_ID(10001);
    hero->id = PlayerInfo::represent_unit_id = 77;
    UnitManager::AddUnit(hero, kUserId, true);

    Refuse("QFReqPVPUserState", QFNetErrorCode::FAILURE_BATTLE_PVP_EMPTY_PVP_DEF_PARTY);
    RunRequests();
    const auto seen = server.TakeSeen();
    ASSERT_EQ(seen.size(), 1u);
    for (const int i : {0, 1, 2}) {
        EXPECT_EQ(seen[0].Data()["party"][i]["partyid"].Int32(), 8 + i);
        EXPECT_EQ(seen[0].Data()["party"][i]["member"][0].Int32(), 77);
    }
    Check({{"QFReqPVPUserState", QFNetErrorCode::FAILURE_BATTLE_PVP_EMPTY_PVP_DEF_PARTY, {}}});
}

TEST_F(ErrorPolicyTest, APurchaseThatMayHaveArrivedIsFetchedAndShown) {
    const std::string limited = "QFReqShopPackageLimitedState", event = "QFReqShopPackageEventState";
    for (const int32_t id : {PackageInfoPopupState::LEGEND, PackageInfoPopupState::LEVELUP2}) {
        const auto package = std::make_shared<PackageInstance>();
        package->id = id;
        package->endTime = QFNetwork::EstimatedCurrentServerTime() + 3600;
        UserStat::MyStat().packageDic.Add(id, package);
    }
    const Popups shop = {SHOP_UI_POPUP_STATE}, levelUp = {SHOP_UI_POPUP_STATE, PACKAGE_LEVELUP2_POPUP_STATE};
    Check({
        {"QFReqShopGoodsBuyMulti",
         kAnyCode,
         {.open = shop, .refused = "QFReqGoodsState", .dialog = kMessage, .sends = {"QFReqGoodsState"}}},
        {"QFReqShopPackageLimitedBuy", kAnyCode, {.dialog = kMessage, .sends = {limited}}},
        {"QFReqShopPackageLimitedBuy", kAnyCode, {.open = shop, .dialog = kMessage, .sends = {limited}}},
        {"QFReqShopPackageAdventureBuy",
         kAnyCode,
         {.open = shop, .dialog = kMessage, .sends = {"QFReqShopPackageAdventureState"}}},
        {"QFReqShopPackageEventBuy",
         kAnyCode,
         {.open = {PACKAGE_LEGEND_POPUP_STATE}, .dialog = kMessage, .sends = {event}}},
        {"QFReqShopPackageEventBuy",
         kAnyCode,
         {.open = {PACKAGE_LEGEND_POPUP_STATE}, .refused = event, .dialog = kMessage, .sends = {event}}},
        {"QFReqShopPackageLevelBuy",
         kAnyCode,
         {.open = levelUp, .dialog = kMessage, .sends = {"QFReqShopPackageLevelState"}}},
        {"QFReqShopPackageLevelBuy",
         QFNetErrorCode::FAILURE_NOT_ENOUGH_DIAMOND,
         {.open = levelUp, .dialog = kMessage, .sends = {"QFReqShopPackageLevelState"}}},
    });
}

TEST_F(ErrorPolicyTest, Guilds) {
    const Names members = {"QFReqGuildMemberState"};
    const Popups guild = {GUILD_UI_POPUP_STATE};
    Check({
        {"QFReqGuildMemberWithdraw",
         1215,
         {.open = guild, .toast = "Common_NeedMoreGuildPoint", .dialog = kMessage, .closes = guild}},
        {"QFReqGuildMemberWithdraw", 3915, {.open = guild, .notice = "Common_NotGuildMemberRefresh", .sends = members}},
        {"QFReqGuildRequestUserAccept", 3924, {.notice = "Common_IsAlreadyGuildMember"}},
        {"QFReqGuildRequestUserAccept",
         3924,
         {.open = guild, .notice = "Common_IsAlreadyGuildMember", .sends = members}},
        {"QFReqMarketGuildMarketList", 3915, {.dialog = kMessage}},
        {"QFReqMarketGuildMarketList",
         3915,
         {.open = guild, .notice = "Common_NotGuildMemberRefresh", .sends = members}},
        {"QFReqGuildManageMember",
         3919,
         {.open = guild, .toast = "GuildError_FAILURE_GUILD_ALREADY_LEADER_MEMBER", .sends = members}},
        {"QFReqGuildManageMember", 3920, {.open = guild, .toast = "GuildError_FAILURE_GUILD_ALREADY_MAX_SENIOR_COUNT"}},
        {"QFReqGuildRequestGuildRecvList",
         3914,
         {.open = guild, .dialog = kMessage, .sends = members, .closes = guild}},
        {"QFReqGuildMemberMissionAction", 3952, {.open = guild, .dialog = kMessage}},
        {"QFReqGuildMemberMissionReward",
         3942,
         {.toast = "Common_AlreadyMissionReward", .sends = {"QFReqMessageList"}}},
    });
}

TEST_F(ErrorPolicyTest, GuildBattles) {
    const Names members = {"QFReqGuildMemberState"};
    const Popups guild = {GUILD_UI_POPUP_STATE}, map = {GUILD_BATTLE_MAP_UI_POPUP_STATE};
    const Popups all = {GUILD_UI_POPUP_STATE, GUILD_BATTLE_MAP_UI_POPUP_STATE, GUILD_BOARD_POPUP_STATE};
    const Popups base = {GUILD_BATTLE_MAP_UI_POPUP_STATE, GUILD_BATTLE_DEFENCE_BASE_SETTING_POPUP_STATE};
    const std::string noPractice = "GuildVirtualBattlePartySelectPopupState_NotUseVirtualGuildBattle";
    server.WithPlayer([](StandIn::Player& player) {  // The screens ask for more as they open.
        player.Of<StandIn::OwnGuild>() = {.id = 501, .rank = StandIn::GuildRank::LEADER};
    });
    QFNetwork::RequestPacket<QFReqGuildMemberState>();
    RunRequests();
    Check({
        {"QFReqBoardGuildWrite",
         1150,
         {.open = all, .toast = "GuildBoardError_FAILURE_NOT_EXIST_GUILD_INFO", .sends = members, .closes = all}},
        {"QFReqGuildBattleOffenceState", 5032, {}},
        {"QFReqGuildBattleOffenceState", 5032, {.open = map, .dialog = kMessage, .closes = map}},
        {"QFReqBattleStartGuild",
         5052,
         {.toast = "GuildBattleMapUIPopupState_RefreshInfo",
          .dialog = kMessage,
          .sends = {"QFReqGuildBattleOffenceState"}}},
        {"QFReqBattleStartGuild",
         5052,
         {.open = map, .toast = "GuildBattleMapUIPopupState_RefreshInfo", .sends = {"QFReqGuildBattleOffenceState"}}},
        {"QFReqBattleStartVirtualGuild",
         kAnyCode,
         {.open = map, .toast = noPractice, .sends = {"QFReqGuildBattleDefenceState"}}},
        {"QFReqBattleStartVirtualGuild", kAnyCode, {.open = guild, .toast = noPractice}},
        {"QFReqBattleStartVirtualGuild", kAnyCode, {.toast = noPractice, .dialog = kMessage}},
        {"QFReqGuildBattleDefenceMemberTarget",
         3913,
         {.open = base, .dialog = kMessage, .sends = members, .closes = base}},
        {"QFReqGuildBattleDefenceMemberTarget", 3916, {.open = base, .dialog = kMessage, .closes = {base[1]}}},
    });
}

TEST_F(ErrorPolicyTest, TheAttackedGuildIsUpdatedOnItsOwnServer) {
    GuildDataManager::guildBattleMyInfo().guild_battle_guild = {.guild_id_offence = 42,
                                                                .server_id_offence = GS_SEVER_TYPE::_ASIA};
    Refuse(kAnyApi, QFNetErrorCode::FAILURE_GUILD_BATTLE_MUST_UPDATE_BATTLE_GUILD_WEEK_OFFENCE);
    ASSERT_TRUE(QFNetwork::IsExistPacketQueue("QFReqGuildUpdateBattleGuildOffence"));
    EXPECT_EQ(QFNetwork::PacketQueue.front()->server_id, QFServerManager::GetAsiaServer());
    EXPECT_EQ(QFNetwork::PacketQueue.front()->RequestJSONData()["reqdata"]["guild_id"].Int32(), 42);
}

TEST_F(ErrorPolicyTest, MessagesNameTheirNumbers) {
    Game::RSC().general->reset_account_refresh_term = 86399;
    Refuse("QFReqInitializeUser", QFNetErrorCode::FAILURE_RAMAIN_RESET_COOL_TIME);
    EXPECT_THAT(Answer().dialog, HasSubstr(" 23 hours"));

    Game::RSC().general->pet_boss_count = 4;
    Refuse("QFReqPetBossSetting", QFNetErrorCode::FAILURE_PET_BOSS_LIMIT_EXCESS);
    EXPECT_THAT(Answer().toast, HasSubstr("up to 4 "));

    Refuse(kAnyApi, 7777);
    EXPECT_THAT(Answer().dialog, HasSubstr("(Error #7777)"));
}

TEST_F(ErrorPolicyTest, ARefusedLoginGivesTheTitleBack) {
    Game::IsAutoLogin = TitleState::isAmbrelLogin = true;
    Check({{"QFReqLogin", QFNetErrorCode::FAILURE_LOGIN_VERIFY_APP_ID, {.dialog = kMessage}}});
    EXPECT_FALSE(Game::IsAutoLogin);
    EXPECT_FALSE(TitleState::isAmbrelLogin);
}

// --- The session

TEST_F(ErrorPolicyTest, ALostSessionEndsInTheLogout) {
    const struct {
        const char* api;
        int32_t code;
        bool expiresAtOnce, logsInAgain;
    } cases[] = {
        {"Error Can't Read", 444, false, true},
        {kAnyApi, 260, false, true},
        {kAnyApi, 2001, false, true},
        {kAnyApi, 271, true, true},
        {kAnyApi, 272, false, true},
        {kAnyApi, 1991, true, false},
        {"QFReqAchievementReward", 1800, false, false},
    };
    for (const auto& [api, code, expiresAtOnce, logsInAgain] : cases) {
        SCOPED_TRACE(code);
        Restart();
        Connect();
        OpenSession();
        Enter(Game::PLAY_STATE);
        Game::IsAutoLogin = !logsInAgain;

        Refuse(api, code);
        EXPECT_EQ(QFNetwork::session_expired_sid == QFNetwork::server_sid, expiresAtOnce);
        EXPECT_EQ(Game::Logout_Seq, Game::LOGOUT_SEQ_NULL);
        if (expiresAtOnce) PressBackKey();  // It must not leave the player in a village without a session.
        ConfirmErrorDialog();
        EXPECT_NE(Game::GameState, Game::PLAY_STATE);
        EXPECT_EQ(Game::IsAutoLogin, logsInAgain);
    }
}

struct SecondTry {
    std::string_view api;
    int32_t code;
    void (*send)();
};

class SecondTryTest : public ErrorPolicyTest, public testing::WithParamInterface<SecondTry> {};

// The first may have held. That is so also where the request has rules of its own.
TEST_P(SecondTryTest, LeadsToANewLoginWhenRefused) {
    const auto& [api, code, send] = GetParam();
    Enter(Game::PLAY_STATE);
    RunRequests();
    server.BreakNext(StandInGameServer::Mishap::Drop);
    send();
    RunRequests();
    server.FailNext(api, code);
    ConfirmErrorDialog();
    RunRequests();
    EXPECT_EQ(ErrorDialogText(), QFNetErrorCode::Get(QFNetErrorCode::NETWORK_FAIL));
    ConfirmErrorDialog();
    EXPECT_TRUE(Game::GameState != Game::PLAY_STATE && Game::IsAutoLogin);
}

INSTANTIATE_TEST_SUITE_P(
    , SecondTryTest,
    testing::Values(SecondTry{"QFReqUnitSlotExpand", QFNetErrorCode::FAILURE_NOT_ENOUGH_CRYSTAL,
                              [] { QFNetwork::RequestPacket<QFReqUnitSlotExpand>(); }},
                    SecondTry{"QFReqPetHatchingComplete", QFNetErrorCode::FAILURE_PET_HATCHING_CANNOT_COMPLETE,
                              [] { QFNetwork::RequestPacket<QFReqPetHatchingComplete>(1); }},
                    SecondTry{"QFReqEquipmentUNMount", QFNetErrorCode::FAILURE_EQUIPMENT_ALREADY_UNMOUNT_STATE,
                              [] {
                                  QFNetwork::RequestPacket<QFReqEquipmentUNMount>(
                                      101, Equipment::EQUIPMENT_TYPE::WEAPON, 101);
                              }},
                    SecondTry{"QFReqSupportAnniversaryReward", QFNetErrorCode::FAILURE_SUPPORT_ANNIVERSARY_REWARDED,
                              [] { QFNetwork::RequestPacket<QFReqSupportAnniversaryReward>(); }},
                    SecondTry{"QFReqShopPackageThriftyBuy", StandIn::kBadRequest,
                              [] { QFNetwork::RequestPacket<QFReqShopPackageThriftyBuy>(2800, 531, 1); }}),
    [](const auto& test) { return std::string(test.param.api); });

TEST_F(ErrorPolicyTest, OnTheTitleMaintenanceOnlyAsksForItsNotice) {
    for (const bool isNoticeRefused : {true, false}) {
        constexpr int32_t kClosed = QFNetErrorCode::FAILURE_INSPECT_STATE_BLOCK;
        if (isNoticeRefused) server.GoOnRefusing("QFReqInspectStateInfo", kClosed);
        Game::GameState = Game::TITLE_STATE;
        Refuse("QFReqLogin", kClosed);
        EXPECT_FALSE(ErrorDialogText());
        RunRequests();
        Game::GameState = Game::GAME_STATE_MAX;
        EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqInspectStateInfo"));
        EXPECT_EQ(ErrorDialogText() == QFNetErrorCode::Get(kClosed), isNoticeRefused);
        Game::PopSubGameState();
        server.WorkAsUsual();
    }
}

TEST_F(ErrorPolicyTest, ARequestIsSentAgainAfterItsServerHasCheckedTheSession) {
    const SERVER_TYPE guildServer = QFServerManager::GetCurrentGuildServer();
    server.FailNext("QFReqCommonRaidGroupInfo", QFNetErrorCode::FAILURE_BATTLE_SESSION_MISMATCH);
    std::vector<bool> outcomes;
    QFNetwork::RequestPacketByServerId<QFReqCommonRaidGroupInfo>(guildServer, 3)->delSuccessCallback =
        [&](const QFNetResult& result) { outcomes.push_back(result.isSucces); };

    ASSERT_TRUE(
        RunUntil([&] { return !outcomes.empty() && QFNetwork::IsExistPacketQueue<QFReqCommonRaidGroupInfo>(); }));
    EXPECT_EQ(QFNetwork::PacketQueue.back()->server_id, guildServer);
    RunRequests();

    const auto seen = server.TakeSeen();
    ASSERT_EQ(seen.size(), 3u);
    EXPECT_EQ(seen[1].Data()["req_server_id"].Int32(),
              static_cast<int32_t>(QFServerManager::ConvertClientTypeToServerType(guildServer)));
    EXPECT_EQ(seen[2].Data()["target_group_id"].Int32(), 3);
    EXPECT_EQ(seen[2].retcode, QFNetErrorCode::SUCCESS);
    EXPECT_THAT(outcomes, ElementsAre(false));
    EXPECT_FALSE(ErrorDialogText());

    Check({{"QFReqGoodsState", 400, {.refused = "QFReqUpdateCheckSession", .sends = {"QFReqUpdateCheckSession"}}}});
}

// What the rules for it ask first doesn't help.
TEST_F(ErrorPolicyTest, AnErrorThatKeepsComingBackEndsInItsDialog) {
    const std::pair<const char*, int32_t> cases[] = {{"QFReqGoodsState", 400},
                                                     {"QFReqUpdateCheckSession", 6100},
                                                     {"QFReqPushSettingInfo", 3800},
                                                     {"QFReqAchievementState", 3304}};
    for (const auto& [api, code] : cases) {
        const bool isOfRule = std::string_view(api) == "QFReqUpdateCheckSession";
        if (isOfRule) server.FailNext("QFReqGoodsState", QFNetErrorCode::FAILURE_INNER_NETWORK_ERROR);
        server.GoOnRefusing(api, code);
        QFNetwork::RequestPacket(isOfRule ? "QFReqGoodsState" : api);
        RunRequests();
        EXPECT_EQ(Answer().dialog, QFNetErrorCode::Get(code));
        EXPECT_LE(std::ranges::count(TakeSentApis(), api), 2) << api;
        EXPECT_FALSE(GameUI::IsLockedInput());
        server.WorkAsUsual();
    }
}

// --- All of them

TEST_F(ErrorPolicyTest, NoErrorShowsAKeyOrLeavesThePlayerWaiting) {
    const auto& policy = ServerErrors::ErrorPolicy::Get();
    std::vector<std::pair<std::string_view, int32_t>> errors;
    for (const auto* table : {&policy.requests, &policy.battleEnds, &policy.afterDialog}) {
        for (const auto& [api, rules] : table->ByApi()) {
            errors.emplace_back(api, kAnyCode);
            for (const int32_t code : rules->NamedCodes()) errors.emplace_back(api, code);
        }
    }
    for (int32_t code = QFNetErrorCode::SUCCESS; code < 10000; ++code) {
        const bool isKnown = !QFNetErrorCode::Get(code).empty();
        const bool isOnlyForReset = code == QFNetErrorCode::FAILURE_RAMAIN_RESET_COOL_TIME;
        if (isKnown && !isOnlyForReset) errors.emplace_back("QFReqGoodsState", code);
    }
    // The logout has its own test.
    const std::vector<int32_t> sessionEnds = policy.sessionEnds.NamedCodes();
    std::erase_if(errors, [&](const auto& error) {
        return std::ranges::count(sessionEnds, error.second) > 0 || error.first == "QFReqAchievementReward";
    });

    Send<QFReqGuildMemberState>();  // Before, nothing else is asked of the guild.
    TakeSentApis();
    const std::string kOwnMessage = " (message)";                           // The code's.
    std::map<std::pair<std::string_view, std::string>, std::string> codes;  // By what is done about them.
    for (const auto& [api, code] : std::set(errors.begin(), errors.end())) {
        SCOPED_TRACE(std::string(api) + " " + std::to_string(code));
        Game::GameState = Game::BATTLE_STATE;  // There rules do what they leave out elsewhere.
        Refusals::Instance() = {};
        Refuse(api, code);
        const auto [toast, dialog, notice] = Answer();
        std::string done = TellRequests();
        for (const std::string& words : {toast, dialog, notice}) {
            if (words.empty()) continue;
            done += words == QFNetErrorCode::Get(code) ? kOwnMessage : " \"" + Strings::Replace(words, "\n", " ") + '"';
        }
        if (done != kOwnMessage) codes[{api, done}] += Format(" {0}", code);
        EXPECT_EQ((toast + dialog + notice).find_first_of("_{"), std::string::npos) << toast << dialog << notice;
        ASSERT_FALSE(GameUI::IsLockedInput());
        ASSERT_THAT(TakeErrors(), IsEmpty());
        Game::ClearSubGameState();
    }
    std::string told;  // Without those that only show their own message.
    for (const auto& [answer, after] : codes) told += Format("{0}{1}: {2}\n", answer.first, after, answer.second);
    ExpectAsWritten(told);
}

}  // namespace
}  // namespace gh
