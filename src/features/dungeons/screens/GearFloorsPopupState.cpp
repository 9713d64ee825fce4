/*
 * Extends the floors screen for gear dungeons with a game guide, the enemies of the chosen floor
 * and a memory of the last floor played. Floors lets only one floor be ready, and DefaultFloor
 * looks for that one first. If there is none, it falls back on the floor that OpenPartyScreen
 * stored in the user data.
 */
#include "features/dungeons/screens/GearFloorsPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "features/guides/screens/GameGuidePopupState.h"
#include "features/parties/EnemyIcons.h"
#include "player/UserDataManager.h"

namespace gh {

namespace {

constexpr int32_t kFloorForFirstVisit = 6;  // Once all are cleared.

}  // namespace

void GearFloorsPopupState::Start() {
    FloorsPopupState::Start();
    BindClick(In("helpBtn"), [this] { GameGuidePopupState::OnOpen(Category()); });
}

void GearFloorsPopupState::OnTop() {
    FloorsPopupState::OnTop();
    GameGuidePopupState::OnNotiGameGuideReward(Find(In("GameGuide_Crystal")), Category());
    GameGuidePopupState::OnNotiGameGuide(Category());
}

std::vector<DungeonFloor> GearFloorsPopupState::Floors() const {
    using enum DungeonFloor::State;
    std::vector<DungeonFloor> floors = FloorsPopupState::Floors();
    bool isNext = true;
    // Only the first uncleared floor becomes Ready. Cleared, open, cleared, open gives Ready to
    // the second and Locked to the fourth, which the base class would make Ready too.
    for (DungeonFloor& floor : floors) {
        if (floor.state != Cleared) floor.state = std::exchange(isNext, false) ? Ready : Locked;
    }
    return floors;
}

const DungeonFloor* GearFloorsPopupState::DefaultFloor(const std::vector<DungeonFloor>& floors) const {
    const auto next = std::ranges::find(floors, DungeonFloor::State::Ready, &DungeonFloor::state);
    if (next != floors.end()) return &*next;
    const int32_t last = (*UserDataManager::CurrentUserData().*lastPlayed_)();
    // A stored 0 means that no floor was recorded. A floor that is not in the list gives no
    // default at all.
    const auto played = std::ranges::find(floors, last == 0 ? kFloorForFirstVisit : last, &DungeonFloor::floor);
    return played == floors.end() ? nullptr : &*played;
}

void GearFloorsPopupState::ShowFloor(const DungeonFloor& floor) {
    const auto& waves = floor.stage->waveList;
    // The last wave stands for the whole floor.
    const WaveDetail* wave = waves.empty() ? nullptr : Game::RSC().wave_detail->GetWaveDetail(waves.back());
    auto& enemies = Get<EnemyIcons>(In("03Middle_SubPanel/01DungeonInfoPanel/01Right_Party/Party"));
    // Without a wave the icons are cleared, so those of the floor chosen before do not stay.
    wave ? enemies.Show(wave->tUnitList) : enemies.Clear();
}

void GearFloorsPopupState::OpenPartyScreen(const DungeonFloor& floor) {
    (*UserDataManager::CurrentUserData().*lastPlayed_).Set(floor.floor);
    // The floor is stored by now, so it counts as played once the party screen opens, whatever
    // comes of the battle.
    FloorsPopupState::OpenPartyScreen(floor);
}

}  // namespace gh
