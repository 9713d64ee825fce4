/*
 * Decides when a block of guild battle data is out of date. Each reply sets two deadlines, one for
 * the automatic refresh and one for the player's own, and notes the day it belongs to by that
 * day's closing time. When the schedule moves to another closing time, the block no longer counts
 * as known, whatever the deadlines say.
 */
#include "features/guildbattle/GuildBattleData.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/guild/GuildDataManager.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

int64_t EndOfToday() {
    return GuildDataManager::guildBattleInfo().guild_battle_time.guild_battle_daily_account_finish;
}

}  // namespace

void GuildBattleData::Init(SERVER_TYPE server) {
    GuildBattleSimpleData::Init(server);
    endOfDay_ = EndOfToday();
    // Makes the block due at once. refreshTime is left as it is, so the player's wait outlasts an
    // Init.
    auto_refresh_time = 0;
    isNeedUpdate = false;
}

bool GuildBattleData::IsKnown() const {
    return GuildBattleSimpleData::IsKnown() && endOfDay_ == EndOfToday();
}

bool GuildBattleData::IsRefresh() const {
    const bool isOld = QFNetwork::EstimatedCurrentServerTime() >= auto_refresh_time;
    return GuildBattleSimpleData::IsRefresh() || (isOld && !IsSendPacket());
}

int32_t GuildBattleData::GetRefreshTime() const {
    // With refreshTime 1000 this gives 10 at 990, and 0 from 1000 on.
    return static_cast<int32_t>(std::max<int64_t>(refreshTime - QFNetwork::EstimatedCurrentServerTime(), 0));
}

bool GuildBattleData::IsForcedRefresh() const {
    return GetRefreshTime() == 0 && !IsSendPacket();
}

void GuildBattleData::ForcedPacket() {
    if (!IsForcedRefresh()) return GameUI::ToastPopupMessegeWithTextID("Common_RetryOneMoment");
    InitData();
    Fetch(/*isLocked=*/true);
}

void GuildBattleData::SetJsonToData(JSONRef) {
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    auto_refresh_time = now + Game::RSC().general->guild_battle_auto_refresh_time;
    refreshTime = now + Game::RSC().general->guild_battle_refresh_time;
    endOfDay_ = EndOfToday();
    isNeedUpdate = false;
}

}  // namespace gh
