/*
 * Announces a newly opened area and, on closing, hands the old and new area to the callback it was
 * given. Start reads both and records the new one as shown; End passes them on.
 */
#include "features/guildbattle/screens/GuildBattleMapOpenPopupState.h"

#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/GuildBattleUserDataInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

const PopupClass<GuildBattleMapOpenPopupState> registered("Guild/Popup_GBOpenMapDisplay");

}  // namespace

// The second area is the first that opens.
void GuildBattleMapOpenPopupState::Start() {
    using enum GuildBattleAreaOpening::Area;
    const std::string key = given.openType == THIRD ? "GuildBattleMapOpenPopupState_SecondBaseOpen"
                                                    : "GuildBattleMapOpenPopupState_FirstBaseOpen";
    SetTextById("Popup/Text_Title", key);
    SetTextById("Popup/Text_Info", key + "Info");

    GuildBattleUserDataInfo& shown = *UserDataManager::CurrentUserData()->guild_battle_user_data_info;
    // Read before SaveOpenMap overwrites it, otherwise both areas would be the same and the
    // unlocking would have no starting point.
    currentMap = GuildBattleAreaOpening::Area{shown.GetOpenMap()};
    nextMap = GuildDataManager::guildBattleInfo().guild_enemy_info.attackStageList.GetOpenMap();
    shown.SaveOpenMap(static_cast<int32_t>(nextMap));
    Present("Popup", "GBMapOpenNotice_on", "GBMapOpenNotice_loop");
}

void GuildBattleMapOpenPopupState::End() {
    // A copy of its own, so the callback stays alive even if running it changes what the popup was
    // given.
    const auto unlock = given.openBaseUI;
    if (unlock) unlock(currentMap, nextMap);
}

}  // namespace gh
