/*
 * Opens the screen of a dungeon category and makes sure that it has the server's state to show. A
 * table ties each category to its popup, its cached state, its request and the rule for when to
 * ask. Open either shows the cached state at once or sends the request and shows the screen from
 * its callback. Screens with a refresh function are pushed before the answer and filled after it;
 * the others are pushed only when the state is there.
 */
#include "features/stages/FeatureScreen.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/DungeonRows.h"
#include "engine/base/Error.h"
#include "features/dungeons/requests/FarmingStateRequests.h"
#include "features/dungeons/screens/EquipmentDungeonPopupState.h"
#include "features/dungeons/screens/JewelDungeonPopupState.h"
#include "features/dungeons/screens/PetDungeonPopupState.h"
#include "features/dungeons/screens/RuneDungeonPopupState.h"
#include "features/dungeons/screens/UnitAdvanceDungeonPopupState.h"
#include "features/tower/requests/QFReqTowerState.h"
#include "features/tower/screens/TowerOfTreasureUIPopupState.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

// Turns each request type into a plain function of one signature, so that the table can store it.
template <class StateRequest>
FeatureScreen::Request AskFor() {
    return QFNetwork::RequestPacket<StateRequest>();
}

// The refresh method is a template argument, so the lambda captures nothing and can become a plain
// function pointer. A screen that refreshes through another method names it as the third argument,
// as the advance dungeon does.
template <class Screen, class StateRequest, auto refresh = &Screen::OnInitPopupNetworkCallback>
constexpr FeatureScreen ScreenRow(DUNGEON_CATEGORY category, DungeonDB::SubDB cache, FeatureScreen::Ask ask) {
    return {category, Screen::kId, cache, ask, AskFor<StateRequest>, [] { (Game::Popup<Screen>().*refresh)(); }};
}

}  // namespace

const FeatureScreen& FeatureScreen::Of(DUNGEON_CATEGORY category) {
    using enum DUNGEON_CATEGORY;
    using enum DungeonDB::SubDB;
    using enum Ask;
    // Static, because the caller gets a reference to a row.
    static constexpr FeatureScreen kScreens[] = {
        ScreenRow<TowerOfTreasureUIPopupState, QFReqTowerState>(TOWER_OF_TREASURE, Tower, WhenStale),
        ScreenRow<EquipmentDungeonPopupState, QFReqFarmingEquipmentState>(EQUIPMENT, Equipment, WhenMissing),
        ScreenRow<JewelDungeonPopupState, QFReqFarmingJewelState>(JEWEL, Jewel, WhenMissing),
        ScreenRow<PetDungeonPopupState, QFReqFarmingPetState>(PET, Pet, WhenStale),
        ScreenRow<RuneDungeonPopupState, QFReqFarmingRuneState>(RUNE, Rune, Always),
        ScreenRow<UnitAdvanceDungeonPopupState, QFReqFarmingAdvancesState, &UnitAdvanceDungeonPopupState::RefreshList>(
            ADVANCE, UnitAdvance, Always),
        {EVENT, Game::EVENT_DUNGEON_SELECT_POPUP_STATE, Event, WhenStale, AskFor<QFReqFarmingEventState>, nullptr},
    };
    const auto* screen = std::ranges::find(kScreens, category, &FeatureScreen::category);
    if (screen == std::end(kScreens)) throw ArgumentError("no feature screen shows this category of dungeons");
    return *screen;
}

FeatureScreen::Request FeatureScreen::Open(Ask when) const {
    // The refresh function works on the popup, so the push has to come first.
    if (refresh) Game::PushSubGameState(popup);
    if (!MustAsk(when)) {
        ShowState();
        return nullptr;
    }
    const Request sent = request();
    // The callback keeps its own copy of the row, so it does not depend on this object when the
    // reply arrives. It handles refusals too, and then takes the popup away again.
    sent->delSuccessCallback = [screen = *this](const QFNetResult& result) {
        result.isSucces ? screen.ShowState() : Game::PopSubGameState(screen.popup, true);
    };
    return sent;
}

bool FeatureScreen::MustAsk(Ask when) const {
    const DungeonDB& states = DungeonDB::Instance();
    // WhenStale goes by the update mark of the cached state, while WhenMissing asks only if there
    // is no state at all, however old it may be.
    return when == Ask::Always || (when == Ask::WhenStale ? states.IsbNeedUpdate(cache) : !states.IsbExist(cache));
}

void FeatureScreen::ShowState() const {
    refresh ? refresh() : Game::PushSubGameState(popup);
}

}  // namespace gh
