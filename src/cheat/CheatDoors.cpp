/*
 * Maps the label of a menu button to what it does, through the table kDoors that Behind searches.
 * An entry holds plain function pointers, so what a function needs comes as a template argument or
 * from shared state: BattleCheats, the log window, the hero selected in the hall or clockShift.
 * Switches change a flag and answer whether it is on; the others push a popup, act at once or send
 * requests.
 */
#include "cheat/CheatDoors.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/squads/BattleSquad.h"
#include "cheat/BattleCheats.h"
#include "cheat/DebugLogList.h"
#include "cheat/requests/CheatRequests.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "engine/base/Time.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/jewels/QFJewelInstance.h"
#include "net/QFNetwork.h"
#include "player/requests/QFReqGoodsState.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using enum SUB_GAME_STATE;

// The popup is a template argument because open takes no parameters: each state gives a function
// of its own.
template <SUB_GAME_STATE popup>
void Open() {
    Game::PushSubGameState(popup);
}

void OpenLog() {
    // The list's constructor takes its window from the common UI, so nothing is touched until that
    // is there.
    if (!DebugLogList::IsThere()) return;
    // -1 stands for the last page. It is set first because SetActive draws from the line that is
    // set.
    DebugLogList::Instance().SetShowLogLineNumber(-1);
    DebugLogList::Instance().SetActive(true);
}

// --- The hero who is chosen in the hall. What is at its highest level already stays so.

void RaiseGear() {
    const auto& hero = Game::Popup<HeroPubUIPopupState>().SelectedUnit();
    if (!hero) return;
    // Entries may be null. A request goes out for each piece below the limit.
    for (const QFEquipmentInstance* piece : hero->WornPieces()) {
        if (piece && piece->powerup_lv < Game::RSC().general->equip_powerup_limit)
            QFNetwork::RequestPacket<QFReqCheatEquipmentPowerup>(piece->id, 0);
    }
}

void RaiseJewels() {
    const auto& hero = Game::Popup<HeroPubUIPopupState>().SelectedUnit();
    if (!hero) return;
    for (const QFEquipmentInstance* piece : hero->WornPieces()) {
        // The test for a piece stands in the loop's condition, so a null piece has no rounds. A
        // socket without a jewel is passed over.
        for (int32_t socket = 0; piece && socket < piece->SocketCount(); ++socket) {
            const auto jewel = piece->GetJewel(socket);
            if (jewel && jewel->powerup_lv < GeneralData::jewel_powerup_lv_max)
                QFNetwork::RequestPacket<QFReqCheatJewelPowerup>(jewel->id, std::vector<int64_t>());
        }
    }
}

void OpenRuneSpace() {
    if (const auto& hero = Game::Popup<HeroPubUIPopupState>().SelectedUnit())
        QFNetwork::RequestPacket<QFReqCheatUnitRuneSpaceOpen>(hero->id);
}

// --- Switches

template <bool* flag>
constexpr CheatDoor Switch(std::string_view label, std::string_view meaning) {
    // Only a lambda without captures turns into a function pointer, which is why the flag's
    // address is a template argument.
    return {label, meaning, [] { *flag = !*flag; }, [] { return *flag; }};
}

template <bool BattleCheats::* flag>
constexpr CheatDoor Switch(std::string_view label, std::string_view meaning) {
    return {label, meaning, [] { BattleCheats::Instance().*flag = !(BattleCheats::Instance().*flag); },
            [] { return BattleCheats::Instance().*flag; }};
}

// In tenths. Tapped again, it gives back the player's own speed.
template <int tenths>
constexpr CheatDoor SpeedSwitch(std::string_view label) {
    // 5 gives 0.5, 50 gives 5 and 200 gives 20.
    constexpr float kSpeed = tenths / 10.f;
    return {label, "Speed",
            [] {
                float& speed = BattleCheats::Instance().speed;
                // Comparing floats exactly works since the field gets this very constant. With 5x
                // on, a tap on 20x goes straight to 20, and the switch for 5x reads as off.
                speed = speed == kSpeed ? 0 : kSpeed;
                // BattleCheats::Apply leaves the time scale alone at 0, so without this the
                // cheat's last scale would stay.
                if (speed == 0 && Battle::Instance()) Battle::Instance()->speed.RestorePlayerSpeed();
            },
            [] { return BattleCheats::Instance().speed == kSpeed; }};
}

void ClearWave() {
    Battle* battle = Battle::Instance();
    if (battle && battle->state == BATTLE_STATE::FIGHTING) battle->enemySquad.KillUnitAll();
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
    // The toast waits for the reply: shown at once, it would still tell the time from before the
    // shift.
    QFNetwork::RequestPacket<QFReqGoodsState>()->delSuccessCallback = [](QFNetResult&) { ShowTime(); };
}

void ReturnToRealTime() {
    // After + 1day and - 1hour the shift is 82800 seconds, which is subtracted here. The time that
    // has passed meanwhile stays counted, and exchange leaves 0, so a second tap moves nothing.
    Time::SetWallClock(Time::WallClock() - std::exchange(clockShift, 0));
    QFNetwork::RequestPacket<QFReqGoodsState>()->delSuccessCallback = [](QFNetResult&) { ShowTime(); };
}

constexpr int64_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;

// Labels have to match exactly, capitals included, and of equal ones the first would win. Entries
// that give no isOn leave it null and are no switches.
constexpr CheatDoor kDoors[] = {
    // --- Makers
    {"cheat1", "Heroes", Open<CHEAT_UNIT_CREATE_POPUP_STATE>},
    {"cheat2", "Pets", Open<CHEAT_PET_CREATE_POPUP_STATE>},
    {"cheat3", "Cards", Open<CHEAT_POPUP_CARD_POPUP_STATE>},
    {"cheat4", "Tickets", Open<CHEAT_TICKET_POPUP_STATE>},
    {"cheat5", "Requests", Open<CHEAT_ARENA_POPUP_STATE>},
    {"cheat6", "Sounds", Open<SOUND_DEV_POPUP_STATE>},
    {"PlayerSetting", "Makers", Open<CHEAT_POPUP_STATE>},

    // --- In the hero hall
    {"All Open", "Rune space", OpenRuneSpace},
    {"UnitLv", "Heroes", Open<CHEAT_UNIT_CREATE_POPUP_STATE>},
    {"EquipmentCreate", "Tickets", Open<CHEAT_TICKET_POPUP_STATE>},
    {"EquipmentPowerUp", "One level", RaiseGear},
    {"JewelCreate", "Tickets", Open<CHEAT_TICKET_POPUP_STATE>},
    {"JewelPowerUP", "One level", RaiseJewels},

    // --- Battles
    {"PVE", "Line-ups", Open<CHEAT_PVE_UI_POPUP_STATE>},
    {"PVP", "Parties", Open<CHEAT_PVP_UI_POPUP_STATE>},
    {"PVG", "Own decks", Open<CHEAT_GB_POPUP_STATE>},
    {"World Raid Data Init", "Four waves", Open<CHEAT_WORLD_RAID_POPUP_STATE>},
    {"Battle Log", "Requests", Open<CHEAT_ARENA_POPUP_STATE>},
    {"GUILD_BATTLE_INFO", "Its times", Open<CHEAT_GUILD_POPUP_STATE>},
    {"BuffList", "All buffs", Open<CHEAT_BUFF_LIST_POPUP_STATE>},
    {"DeBuffList", "All buffs", Open<CHEAT_BUFF_LIST_POPUP_STATE>},

    {"Wave Clear", "All fall", ClearWave},
    Switch<&BattleCheats::NotDieHero>("Not Die Hero", "They heal"),
    Switch<&BattleCheats::NotDieEnemy>("Not Die Enemy", "They heal"),
    Switch<&BattleCheats::SkillCoolTime>("SKill CoolTime", "No waiting"),
    SpeedSwitch<5>("Speed 0.5X"),
    SpeedSwitch<50>("Speed 5x"),
    SpeedSwitch<50>("Speed 5X"),
    SpeedSwitch<200>("Speed 20x"),

    // --- Logs
    {"Debug", "The log", OpenLog},
    Switch<&Game::DebugBattleLogOn>("Status View", "The trace"),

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
