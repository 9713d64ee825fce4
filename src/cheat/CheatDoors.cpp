#include "cheat/CheatDoors.h"

#include "app/Game.h"
#include "cheat/DebugLogList.h"
#include "engine/base/Time.h"
#include "net/QFNetwork.h"
#include "player/requests/QFReqGoodsState.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using enum SUB_GAME_STATE;

template <SUB_GAME_STATE popup>
void Open() {
    Game::PushSubGameState(popup);
}

void OpenLog() {
    if (!DebugLogList::IsThere()) return;
    DebugLogList::Instance().SetShowLogLineNumber(-1);
    DebugLogList::Instance().SetActive(true);
}

// --- The clock. The stand-in servers follow the device's; the next reply tells the client.

int64_t clockShift = 0;
const ResetAtRunEnd resetClockShift(clockShift);

void ShowTime() {
    GameUI::ToastPopupMessege(QFNetwork::EstimatedCurrentServerDateTime().ToString("yyyy-MM-dd HH:mm:ss"));
}

template <int64_t seconds>
void PassTime() {
    clockShift += seconds;
    Time::SetWallClock(Time::WallClock() + seconds);
    QFNetwork::RequestPacket<QFReqGoodsState>()->delSuccessCallback = [](QFNetResult&) { ShowTime(); };
}

void ReturnToRealTime() {
    Time::SetWallClock(Time::WallClock() - std::exchange(clockShift, 0));
    QFNetwork::RequestPacket<QFReqGoodsState>()->delSuccessCallback = [](QFNetResult&) { ShowTime(); };
}

constexpr int64_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;

constexpr CheatDoor kDoors[] = {
    // --- Makers
    {"cheat1", "Heroes", Open<CHEAT_UNIT_CREATE_POPUP_STATE>},
    {"cheat2", "Pets", Open<CHEAT_PET_CREATE_POPUP_STATE>},
    {"cheat3", "Cards", Open<CHEAT_POPUP_CARD_POPUP_STATE>},
    {"cheat4", "Tickets", Open<CHEAT_TICKET_POPUP_STATE>},
    {"cheat5", "Requests", Open<CHEAT_ARENA_POPUP_STATE>},
    {"cheat6", "Sounds", Open<SOUND_DEV_POPUP_STATE>},
    {"PlayerSetting", "Makers", Open<CHEAT_POPUP_STATE>},

    // --- Battles
    {"PVE", "Line-ups", Open<CHEAT_PVE_UI_POPUP_STATE>},
    {"PVP", "Parties", Open<CHEAT_PVP_UI_POPUP_STATE>},
    {"PVG", "Own decks", Open<CHEAT_GB_POPUP_STATE>},
    {"World Raid Data Init", "Four waves", Open<CHEAT_WORLD_RAID_POPUP_STATE>},
    {"Battle Log", "Requests", Open<CHEAT_ARENA_POPUP_STATE>},
    {"GUILD_BATTLE_INFO", "Its times", Open<CHEAT_GUILD_POPUP_STATE>},
    {"BuffList", "All buffs", Open<CHEAT_BUFF_LIST_POPUP_STATE>},

    // --- Logs
    {"Debug", "The log", OpenLog},
    {"Status View", "The trace", [] { Game::DebugBattleLogOn = !Game::DebugBattleLogOn; },
     [] { return Game::DebugBattleLogOn; }},

    // --- Time
    {"- 1min", "The clock", PassTime<-kMinute>},
    {"- 1hour", "The clock", PassTime<-kHour>},
    {"- 1day", "The clock", PassTime<-kDay>},
    {"+ 1min", "The clock", PassTime<kMinute>},
    {"+ 1hour", "The clock", PassTime<kHour>},
    {"+ 1day", "The clock", PassTime<kDay>},
    {"Time View", "Server", ShowTime},
    {"Time Init", "Real time", ReturnToRealTime},
};

}  // namespace

const CheatDoor* CheatDoor::Behind(std::string_view label) {
    const auto* door = std::ranges::find(kDoors, label, &CheatDoor::label);
    return door == std::end(kDoors) ? nullptr : door;
}

}  // namespace gh
