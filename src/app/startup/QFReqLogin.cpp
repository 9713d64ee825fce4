/*
 * Sends the player's platform identity and the device's details, then uses the answer to open the
 * session, fill the player's state and choose what follows. The order is fixed: session, time
 * zones, account, preferences, since the later steps use what the earlier ones have stored. If the
 * title is still showing at the end, a guest of a platform login is passed to VaneManager and the
 * others go on to GAMEINIT_STATE.
 */
#include "app/startup/QFReqLogin.h"

#include "app/Game.h"
#include "app/startup/QFReqCheckVersion.h"
#include "app/startup/ServerTimeZones.h"
#include "app/startup/TitleState.h"
#include "core/UtilData.h"
#include "core/UtilTime.h"
#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "features/growth/UnitPowerupSettingInfo.h"
#include "features/parties/PartyDB.h"
#include "features/parties/UserDeckData.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "platform/AttributionManager.h"
#include "platform/DeviceInfo.h"
#include "platform/NativeBridgeInterface.h"
#include "platform/PushManager.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "player/requests/QFReqClientSaveState.h"

namespace gh {
namespace {

void ReadAccount(JSONRef user) {
    UserStat& stat = UserStat::MyStat();
    stat.Userid = user["user_id"].Int64();
    stat.PaidSlotCount = user["cur_unit_total_slot"].Int32();
    stat.PaidEquipmentSlotCount = user["cur_equipment_total_slot"].Int32();
    stat.PaidJewelSlotCount = user["cur_jewel_total_slot"].Int32();
    stat.PaidRuneSlotCount = user["cur_rune_total_slot"].Int32();
    stat.PaidCardSlotCount = user["cur_card_total_slot"].Int32();
    stat.SetExp(user["user_exp"].Int32());
    // The level is worked out from the total experience, so SetExp must come before it.
    stat.SetLevel(Util::GetUserLevelByTotalExp(stat.Exp()));
    stat.SetAppStoreReView(user["appstore_review"].Int32());
    stat.ResetTime = Util::StringToTimeStamp(user["reset_time"].Str());
    stat.FriendSlotCount = user["cur_frd_total_slot"].Int32();
    // An answer without this rate leaves the present one in place.
    if (const JSONRef rate = user["jewel_alchemy_bonus_rate"]; !rate.IsNull())
        stat.SetJewelAlchemyBonusRate(rate.Int32());

    PlayerInfo::username = user["nickname"].Str();
    // The present id doubles as the default, so an answer without a boss unit does not clear it.
    PlayerInfo::represent_unit_id = user["boss_unit"]["unit_id"].Int64Or(PlayerInfo::represent_unit_id);
}

// Must follow ReadAccount, because the data is looked up by the nickname stored there; run
// earlier, it would load under the previous name.
void LoadPreferences() {
    UserDataManager::Load(PlayerInfo::username);
    UserDataManager::CurrentUserData()->lastConnectTime.Set(QFNetwork::EstimatedCurrentServerTime());
    UserDataManager::CheckUserDataCount();
    UserDataManager::UnitPowerupSetting().Init();
    UserDataManager::CurrentUserDeckData().InitDeck();
    QFNetwork::RequestPacketByUnLock<QFReqClientSaveState>();
}

}  // namespace

void QFReqLogin::MakePacket(JSONObject& json) {
    NativeInterface& phone = NativeBridgeInterface::getInstance();
    json.AddField("platform_uid", PlayerInfo::socialInfo.uid);
    json.AddField("did", DeviceInfo::vid);
    json.AddField("session_key", DeviceInfo::sessionkey);
    json.AddField("push_token", PushManager::GetRegistrationID());
    json.AddField("device", phone.getDeviceName());
    json.AddField("app_size", phone.GetAppSize());
    // Adds app_version and app_id, the same two fields that the version check sends.
    QFReqCheckVersion::MakePacket(json);
}

void QFReqLogin::ReceivePacket(JSONRef json, QFNetResult&) {
    // The session has to be open before LoadPreferences, further down this path, sends a request
    // of its own.
    QFNetwork::BeginSession(json["sid"].Str(), json["seq"].Int32());
    // An answer without a zone keeps the one known so far; the phone is told the zones either way.
    if (const JSONRef zone = json["local_timezone"]; !zone.IsNull())
        QFServerManager::LocalServerTimeZoneID = zone.Str();
    TellPhoneTheTimeZones();
    ParserSub__user(json["user"]);
    PartyDB::Instance().partySet.currentType = PartySet::ServerParty::Type::NormalDungeon;
    AttributionManager::SetAmbrelUID();
    Log::Info(Format("Logged in as player {0}, a {1}.", UserStat::MyStat().Userid,
                     PlayerInfo::isGuestPlay ? "guest" : "member"));

    // The session and the account are already in place here, so only the step to the next state is
    // skipped.
    if (Game::GameState != Game::TITLE_STATE) return;  // A late answer of the platform has left it meanwhile.
    // A guest's login is not finished yet: GuestAcquireUID takes over, and this answer does not
    // change the game state.
    if (TitleState::isAmbrelLogin && PlayerInfo::isGuestPlay) return VaneManager::GuestAcquireUID();
    Game::SetGameState(Game::GAMEINIT_STATE);
}

void QFReqLogin::ParserSub__user(JSONRef user) {
    ReadAccount(user);
    LoadPreferences();
}

}  // namespace gh
