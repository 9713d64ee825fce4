#include "support/PlayerTest.h"

#include <algorithm>
#include <utility>

#include "app/LogoutSequence.h"
#include "app/startup/GameTexts.h"
#include "app/startup/NetInitHelper.h"
#include "app/startup/QFReqLogin.h"
#include "engine/base/Time.h"
#include "engine/controls/Button.h"
#include "engine/words/TextView.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqPVPMatchLogList.h"
#include "features/arena/requests/QFReqPVPMatchUserList.h"
#include "features/arena/requests/QFReqPVPUserState.h"
#include "features/collection/requests/SummonMissionRequests.h"
#include "features/dungeons/requests/FarmingStateRequests.h"
#include "features/events/AttendanceDB.h"
#include "features/events/requests/AttendanceRequests.h"
#include "features/guides/GameGuideNoti.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/GuildListRequests.h"
#include "features/guild/requests/GuildMarketRequests.h"
#include "features/guildbattle/requests/GuildBattleStateRequests.h"
#include "features/packages/requests/PackageStates.h"
#include "features/packages/requests/QFReqCombineShopPackage.h"
#include "features/secret/SecretDB.h"
#include "features/secret/requests/QFReqSecretStageEventList.h"
#include "features/social/requests/QFReqMessageList.h"
#include "features/stages/DungeonDB.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/WorldBossInfo.h"
#include "features/worldboss/requests/BossStateRequests.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/requests/RaidUserRequests.h"
#include "net/PacketSecurity.h"
#include "net/QFSecManager.h"
#include "net/QFServerManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "standin/StandInAccounts.h"
#include "standin/rules/Attendance.h"
#include "support/ClientModel.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

// Puts the latest date of four boards at the player's own present, so that nothing is left to
// claim on them today.
void ClaimDailyRewards(StandIn::Player& player) {
    auto& rewards = player.Of<StandIn::Attendance>();
    for (auto* board : {&rewards.daily, &rewards.special, &rewards.third, &rewards.comeback})
        board->latest = player.now;
}

}  // namespace

PlayerTest::PlayerTest(std::string_view startingPoint, DailyRewards today) : NetTest(WithoutSession()), today_(today) {
    // ThingsOwned is static and finds the server through this pointer. The destructor sets it back
    // to null.
    running_ = this;
    // The account has to be chosen before LogIn, whose requests are answered from its record.
    server.WithAccounts([&](StandInAccounts& accounts) { accounts.ChooseStartingPoint(startingPoint); });
    LogIn();
}

void PlayerTest::TapAndSettle(std::string_view captionOrPath, double seconds) {
    // The control and the owned ids are looked up before the tap, because the tap may close the
    // screen or use things up. A control that is not found counts as not final, so the check below
    // still applies.
    const Control* control = TextView::FindControl(captionOrPath);
    const bool isFinal = control && LooksFinal(control->Object());
    const std::set<int64_t> owned = ThingsOwned();
    NetTest::TapAndSettle(captionOrPath, seconds);
    // std::ranges::includes needs both ranges sorted, which std::set grants. Gains pass and losses
    // fail: with 1 and 2 owned before, 1, 2 and 3 afterwards are fine, but 1 and 3 are not.
    if (!isFinal)
        EXPECT_TRUE(std::ranges::includes(ThingsOwned(), owned)) << captionOrPath << " does not warn that it uses up";
}

bool PlayerTest::LooksFinal(const GameObject& control) {
    // A control without a Button component is never final. The colour has to match exactly, so a
    // change of that red in the interface must be made here too.
    const auto* button = control.GetComponent<Button>();
    return button && button->color == Color::FromBytes(0xCC, 0x4A, 0x38);
}

// Reads the server's record and not the client's models, so a loss shows even before the client
// has heard of it. An account must be current.
std::set<int64_t> PlayerTest::ThingsOwned() {
    std::set<int64_t> ids;
    running_->server.WithAccounts([&](const StandInAccounts& accounts) {
        const StandIn::PlayerRecord& player = *accounts.Current();
        const auto add = [&](const auto& things) {
            for (const auto& thing : things) ids.insert(thing.id);
        };
        add(player.heroes), add(player.equipment), add(player.jewels), add(player.runes), add(player.cards);
    });
    return ids;
}

void PlayerTest::LogIn() {
    ConnectAccountPlatform();
    QFServerManager::SetCountryCheckServer();
    Send<QFReqLogin>();
    // The exchange leaves Open behind, so only the first login claims. A Restart then keeps the
    // boards as the server has them, with whatever ChangePlayer wrote there.
    if (std::exchange(today_, DailyRewards::Open) == DailyRewards::Claimed) server.WithPlayer(ClaimDailyRewards);
    constexpr int32_t kStory = 1;  // That guide would open over the first party screen.
    UserDataManager::CurrentUserData()->gameGuideNoti->m_saveData = {kStory};
    // Emptied before the startup requests, so that what they read does not mix with older data.
    LogoutSequence::ClearCaches();
    const RoutineHandle requests = Game::Instance()->StartRoutine(NetInitHelper::NetInitStartCoroutine());
    // A timeout fails the test and leaves only LogIn: the requests below are skipped, but the
    // caller goes on.
    ASSERT_TRUE(RunUntil([&] { return !requests.IsRunning(); }, 60)) << ScreenText();
    Send<QFReqEventSummonMissionState>();  // The last ones may pay by mail.
    Send<QFReqMessageList>();
    Send<QFReqCombineShopPackage>();
    Send<QFReqShopPackageEventState>();
    // Drops the login's own requests from the server's list, so that a test which looks there
    // later finds only what came after.
    server.TakeSeen();
}

void PlayerTest::EnterVillage() {
    LoadGameTexts(LocalizedText::GetLanguageCode());
    Enter(Game::PLAY_STATE);
}

void PlayerTest::Restart() {
    // Read before the restart and set again before the login, so that the login falls on the
    // test's date and not on one that the restart may bring.
    const int64_t date = Time::WallClock();
    NetTest::Restart();
    Time::SetWallClock(date);
    Connect();
    LogIn();
}

void PlayerTest::ChangePlayer(const std::function<void(StandIn::Player&)>& change) {
    // The server's record changes first, because the login within Restart is what carries the
    // change to the client.
    server.WithPlayer(change);
    Restart();
}

// The login does not tell of them. What the client knows already is left to the comparison.
void PlayerTest::AskForTheRest() {
    using enum DungeonDB::SubDB;
    const DungeonDB& known = DungeonDB::Instance();
    if (Game::attendanceDB().IsRefreshMidnight()) Send<QFReqCombineAttendance>();
    if (!known.IsbExist(Equipment)) Send<QFReqFarmingEquipmentState>();
    if (!known.IsbExist(Jewel)) Send<QFReqFarmingJewelState>();
    if (!known.IsbExist(Pet)) Send<QFReqFarmingPetState>();
    if (!known.IsbExist(MythologyEquipment)) Send<QFReqFarmingMythologyEquipmentState>();
    if (!known.IsbExist(Rune)) Send<QFReqFarmingRuneState>();
    if (!known.IsbExist(Event)) Send<QFReqFarmingEventState>();
    if (!known.IsbExist(UnitAdvance)) Send<QFReqFarmingAdvancesState>();
    using Boss = BossRaidInfo::SubDB;
    // Both boss requests go out only while the boss is open.
    if (WorldBossInfo::IsBossOpen() && !BossRaidInfo::Instance().IsbExist(Boss::State)) Send<QFReqBossUserState>();
    if (WorldBossInfo::IsBossOpen() && !BossRaidInfo::Instance().IsbExist(Boss::MatchBossList))
        Send<QFReqBossMatchBossList>();
    // Membership decides which guild data can exist: a member has a market and a battle defence,
    // while a player without a guild asks for a list of received requests.
    const bool isMember = GuildDataManager::myGuildInfo().userInfo.IsMember();
    if (isMember && !GuildDataManager::guildMarketInfoList().IsDataCompleted()) Send<QFReqMarketGuildMarketList>();
    if (isMember && !GuildDataManager::guildBattleMyInfo().IsDataCompleted()) Send<QFReqGuildBattleDefenceState>();
    if (!isMember && !GuildDataManager::findGuildInfo().IsDataCompleted()) Send<QFReqGuildRequestUserRecvList>();
    if (!SecretDB::Instance().IsbExist(SecretDB::SubDB::EventState)) Send<QFReqSecretStageEventList>();
}

// Few tests enter it, and it takes several requests.
void PlayerTest::AskForArena() {
    using enum RankData::SubDB;
    // Goes by need of an update and not by mere presence as AskForTheRest does, so arena data that
    // is there but due is asked for again.
    const RankData& arena = RankData::Instance();
    if (arena.IsbNeedUpdate(State)) Send<QFReqPVPUserState>();
    if (arena.IsbNeedUpdate(MatchingList)) Send<QFReqPVPMatchUserList>(0);
    if (arena.IsbNeedUpdate(MatchingLogList)) Send<QFReqPVPMatchLogList>();
}

std::string PlayerTest::DifferencesAfterLogin() {
    // Lets requests that are still under way finish, so that their replies count as played.
    RunRequests();
    AskForTheRest();
    // Both flags are taken before the Restart, which starts the client's knowledge anew. They make
    // the second side ask for the arena and the raid only if the first side knew them; otherwise
    // data present on one side alone would show as a difference.
    const bool knowsArena = RankData::Instance().IsbExist(RankData::SubDB::State);
    const bool knowsRaid = Game::worldRaidManager().worldRaidUserInfo.isAttend;
    if (knowsArena) AskForArena();
    const ClientModel::Values played = ClientModel::ReadAll();
    Restart();
    AskForTheRest();
    if (knowsArena) AskForArena();
    if (knowsRaid) Send<QFReqRaidUserState>();
    return ClientModel::Differences(played, ClientModel::ReadAll());
}

JSONObject PlayerTest::Ask(std::string_view api, const JSONObject& reqdata) {
    // Builds the request as the client would, with its session and key. The sequence number is
    // raised in the client's own counter: after 7 this one goes out as 8, and the client goes on
    // from there.
    const auto envelope = JSONObject::Object(
        {{"api", api}, {"sid", QFNetwork::server_sid}, {"seq", ++QFNetwork::server_Sequence}, {"reqdata", reqdata}});
    const Bytes body = ToBytes(PacketSecurity::Encrypt(envelope.Print(), QFSecManager::aes_key));
    const HttpAnswer answer = server.Serve({.method = "POST", .address = server.Address(), .body = body});
    // A reply that cannot be decrypted makes value() throw, so the test stops here.
    return JSONObject::Parse(PacketSecurity::Decrypt(ToText(answer.body), QFSecManager::aes_key).value());
}

void PlayerTest::Script(std::string_view api, std::string_view reply) {
    // Text that is no valid JSON throws here, before any request is sent.
    JSONObject retdata = JSONObject::TryParse(reply).value();
    const auto goods = QFNetwork::RequestPacket("QFReqGoodsState");
    // The callback holds retdata by reference, so RunRequests must finish the request before this
    // method returns. ReplyNext comes after it, since the scripted reply would otherwise lack the
    // goods.
    goods->delSuccessCallback = [&](QFNetResult& result) { retdata.Merge(*result.ReceivedJSONData()["retdata"]); };
    RunRequests();
    server.ReplyNext(api, retdata);
}

void PlayerTest::ExpectSameAfterLogin() {
    const std::string differences = DifferencesAfterLogin();
    EXPECT_TRUE(differences.empty()) << differences;
}

}  // namespace gh
