/*
 * Grows energy, BP, auto-play points and farming points by the estimated server time and redraws
 * what shows them. A repeating timer calls UpdateStat, which runs each growth step before its
 * display, so the display reads the new amount. Energy and BP grow by the interval, the other two
 * by the midnights passed. Both ways count from a last update time, stop at a cap and write
 * through Store.
 */
#include <string>
#include <string_view>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/setup/BattleInfo.h"
#include "core/UtilTime.h"
#include "core/UtilUI.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/MethodList.h"
#include "engine/text/Format.h"
#include "features/dungeons/screens/EquipmentDungeonSelectPopupState.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/stages/screens/buttons/UIAdvanceDungeon.h"
#include "features/stages/screens/buttons/UIArenaDungeon.h"
#include "features/stages/screens/buttons/UIPetDungeon.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

using Category = Dungeon::DUNGEON_CATEGORY;

// The timer finds its method by this text, so Methods, StartTimer and StopTimer must share it.
constexpr std::string_view kTimerMethod = "UpdateStat";

// The popups that show the farming points; only the first that is open is refreshed.
constexpr struct {
    SUB_GAME_STATE id;
    std::string_view label;  // Empty: it refreshes itself.
} kFarmingPopups[] = {
    {Game::EQUIPMENT_DUNGEON_POPUP_STATE, "SpecialDungeonUI/02Top_TapMenu/EnergyGroup/Text_Energy"},
    {EquipmentDungeonSelectPopupState::kId, {}},
    {Game::JEWEL_DUNGEON_POPUP_STATE, "SpecialDungeonUI/02Top_TapMenu/EnergyGroup/Text_Energy"},
    {Game::PET_DUNGEON_POPUP_STATE, "PetDungeonUI/02Top_TapMenu/EnergyGroup/Text_Energy"},
    {Game::RUNE_DUNGEON_POPUP_STATE, "RuneStoneDungeonUI/02Top_TapMenu/EnergyGroup/Text_Energy"},
};

Battle* CurrentBattle() {
    return Game::GameState == Game::BATTLE_STATE ? Battle::Instance() : nullptr;
}

// A battle that shows its result no longer counts as a fight, so interval growth resumes on that
// screen.
bool IsFighting() {
    const Battle* battle = CurrentBattle();
    return battle && battle->state != Battle::BATTLE_STATE::RESULT;
}

// None while the world map is closed.
template <class Button>
Button* WorldMapButton(Category category) {
    if (!Game::IsStackedSubGameState(Game::WORLD_MAP_UI_POPUP_STATE)) return nullptr;
    const GameObject* object = UIDungeon::GetGameObject(category, 0);
    return object ? object->GetComponent<Button>() : nullptr;
}

// 125 seconds split into 2 and 5 and read 2:05.
void ShowCountdown(std::string_view label, int32_t seconds) {
    Util::SetUITextByText(GameUI::uiCommonUI(), label, Format("{0}:{1,2:00}", seconds / 60, seconds % 60));
}

void ShowInFarmingPopup(std::string_view tries) {
    for (const auto& [id, label] : kFarmingPopups) {
        if (!Game::IsStackedSubGameState(id)) continue;
        if (label.empty()) return Game::Popup<EquipmentDungeonSelectPopupState>().UpdateAsset();
        return Util::SetUITextByText(Game::GetSubGSO(id)->RootObj()->FindOptional<SpriteText>(label), tries);
    }
}

// Empty for a dungeon that costs no farming points.
std::string_view ResultLabelOf(const Dungeon& dungeon) {
    switch (Category{dungeon.type}) {
        case Category::EQUIPMENT:
        case Category::JEWEL: return "BattleHUD/EquipJewel/BattleResult/Challenge/Text_Challenge";
        case Category::PET: return "BattleHUD/Pet/BattleResult/Challenge/Text_Challenge";
        case Category::RUNE: return "BattleHUD/Rune/BattleResult/Challenge/Text_Challenge";
        default: return {};
    }
}

// Draws only in the result state of a battle whose dungeon is known; an empty label leaves the
// screen as it is.
void ShowInBattleResult(std::string_view tries) {
    const Battle* battle = CurrentBattle();
    if (!battle || IsFighting() || !BattleInfo::CurrentDungeon) return;
    if (const auto label = ResultLabelOf(*BattleInfo::CurrentDungeon); !label.empty())
        Util::SetUITextByText(battle->Root(), label, tries);
}

}  // namespace

// --- The timer

void UserStat::Methods(MethodList& method) {
    method(kTimerMethod, &UserStat::UpdateStat);
}

// Cancelling first keeps a repeated call from leaving two timers running.
void UserStat::StartTimer() {
    StopTimer();  // The static data is applied again after a change of server.
    InvokeRepeating(kTimerMethod, 1, 1);
}

void UserStat::StopTimer() {
    CancelInvoke(kTimerMethod);
}

void UserStat::UpdateStat() {
    // The lock skips growth as well as displays. No points are lost, because growth is worked out
    // from the last update times and the next open tick catches up.
    if (GameUI::TopShopButtonLock) return;
    EnergyAddMachine();
    UpdateEnergyTimeUI();
    BPAddMachine();
    UpdateBPTimeUI();
    AutoPlayPAddMachine();
    UpdateAutoPlayPTimeUI();
    UpdateFarmingPAddMachine();
    UpdateFarmingPUI();
}

// --- Growth. Of what the server has not told yet there is none.

void UserStat::EnergyAddMachine() {
    GrowByInterval(&UserStat::energy, EnergyDefaultLimit(), EnergyPlusTime, EnergyPlusRemainTime,
                   last_energy_update_time);
}

void UserStat::BPAddMachine() {
    GrowByInterval(&UserStat::bp, BPDefaultLimit, BPPlusTime, BPPlusRemainTime, last_bp_update_time);
}

void UserStat::AutoPlayPAddMachine() {
    GrowByDay(&UserStat::autoplayp, AutoPlayPDefaultLimit, AutoPlayPPerDay(), last_autoplayp_update_time);
}

void UserStat::UpdateFarmingPAddMachine() {
    // The same limit is cap and daily amount, so a single midnight fills the points up.
    GrowByDay(&UserStat::farmingp, FarmingPDefaultLimit(), FarmingPDefaultLimit(), last_farmingp_update_time);
}

// One point for each whole interval; the begun one keeps running. What is due during a fight comes after it.
void UserStat::GrowByInterval(Amount amount, int32_t cap, int32_t interval, int32_t& remainTime, int64_t& lastUpdate) {
    // The test of interval also guards the division below. At the cap, remainTime is left as it
    // was.
    if (lastUpdate == 0 || this->*amount >= cap || interval <= 0 || IsFighting()) return;
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    // With an interval of 300, lastUpdate 1000 and now 1700, this gives 2 points and 100 seconds
    // begun; 200 remain and lastUpdate becomes 1600.
    const int64_t points = (now - lastUpdate) / interval;
    const auto begun = static_cast<int32_t>((now - lastUpdate) % interval);
    remainTime = interval - begun;
    // lastUpdate must not move here: if each tick restarted the interval, no point would ever fall
    // due.
    if (points <= 0) return;
    // The sum is taken in 64 bits and cut to the cap before the cast, so a long absence cannot
    // overflow it.
    Store(amount, static_cast<int32_t>(std::min<int64_t>(this->*amount + points, cap)));
    // Taking off the begun seconds carries them into the next point; plain now would drop them.
    lastUpdate = now - begun;
}

// A day's points for each midnight of the player's time zone.
void UserStat::GrowByDay(Amount amount, int32_t cap, int32_t perDay, int64_t& lastUpdate) {
    // There is no test for a fight here, so daily points also arrive during a battle.
    if (lastUpdate == 0 || this->*amount >= cap) return;
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    // Stamps are moved to the local clock before they become day numbers, so 23:50 to 00:10 counts
    // as one day although only twenty minutes passed.
    const auto dayOf = [](int64_t stamp) { return Util::TimeStampToTotalDays(Util::OnLocalServerClock(stamp)); };
    const int64_t days = dayOf(now) - dayOf(lastUpdate);
    // Covers the same day, a clock that went back and a daily amount of 0; lastUpdate stays, so
    // the day is not used up.
    if (days * perDay <= 0) return;
    Store(amount, static_cast<int32_t>(std::min<int64_t>(this->*amount + days * perDay, cap)));
    // The time of day need not be kept, since only the day of this stamp is compared.
    lastUpdate = now;
}

// --- Displays

void UserStat::UpdateEnergyTimeUI() {
    // No countdown is drawn at the cap, where EnergyPlusRemainTime is no longer renewed.
    if (Game::GameState == Game::PLAY_STATE && energy < EnergyDefaultLimit())
        ShowCountdown("InfoUIGroup/IconGroup/Group/EnergyGroup/Time/Time_Text", EnergyPlusRemainTime);
}

void UserStat::UpdateBPTimeUI() {
    if (Game::GameState != Game::PLAY_STATE) return;
    // Comes before the test of the cap, so the arena button is refreshed even when BP is full.
    if (auto* arena = WorldMapButton<UIArenaDungeon>(Category::PVP)) arena->UpdateAssetKey();
    if (bp < BPDefaultLimit) ShowCountdown("InfoUIGroup/IconGroup/Group/BPGroup/Time/Time_Text", BPPlusRemainTime);
}

void UserStat::UpdateAutoPlayPTimeUI() {
    if (Game::TopSubGameState() == PartySelectUIPopupState::kId) Game::Popup<PartySelectUIPopupState>().SetUIAutoPlay();
    // Asks for any current battle, so the result screen is refreshed too.
    if (Battle* battle = CurrentBattle()) battle->speed.SetAutoRepeatUI();
}

void UserStat::UpdateFarmingPUI() {
    if (Game::GameState != Game::PLAY_STATE && Game::GameState != Game::BATTLE_STATE) return;
    // The first number may exceed the second, as points can stand above the default limit.
    const std::string tries = Format("{0}/{1}", farmingp, FarmingPDefaultLimit());
    ShowInFarmingPopup(tries);
    if (auto* pets = WorldMapButton<UIPetDungeon>(Category::PET)) pets->UpdateTryCount();
    if (auto* advance = WorldMapButton<UIAdvanceDungeon>(Category::ADVANCE)) advance->UpdateTryCount();
    ShowInBattleResult(tries);
}

}  // namespace gh
