#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "features/tower/TowerInfoDB.h"
#include "features/tower/screens/TowerFloorSlotListItemContainer.h"
#include "ui/PopupState.h"

namespace gh {

struct WaveUnit;
template <class Row, class Record>
class RecordList;

// The tower of treasure: the floors of one mode, and the enemies of the chosen floor. It opens black, and shows itself
// once the server has told the state and the friends' photos are there.
class TowerOfTreasureUIPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::TOWER_OF_TREASURE_UI_POPUP_STATE;
    using TOWER_MODE = TowerInfoDB::TOWER_MODE;

    void Start() override;
    void InputListener() override { ShowUserPositionState(); }

    // These two do nothing while it is closed.
    void OnInitPopupNetworkCallback();  // The state has arrived.
    void OnInitRefreshCallback();       // Only the countdown begins anew.
    void SetFloorInfo();                // Draws the enemies anew.

    TOWER_MODE CurrentDifficult() const { return m_difficult; }
    TOWER_MODE GetDifficult() const { return m_difficult == TowerInfoDB::DISABLE ? TowerInfoDB::NORMAL : m_difficult; }
    void CommonTransitionMode(TOWER_MODE mode);  // Behind a black veil.
    void SetTutorialGoToHardMode();
    void StartProcess();  // Opens the party screen of the chosen floor, if it can be paid.
    void OnReward() const;
    static void DrawHellHeroes(int32_t floor);  // Who may fight on that floor of the hell mode.

private:
    static TowerInfoDB& Tower();
    int32_t GetMyFloor() const;
    const TowerFloor* MyFloor() const;

    // --- The modes
    void SetDifficult(TOWER_MODE mode);
    void SetActiveSelectModeUI(bool isShown) const;
    Routine ShowWhenReady();
    void TeachHardMode() const;

    // --- The floors
    void InitList();
    void ScrollToMyFloor(float seconds) const;
    void SetDefaultStage();
    void Choose(const TowerFloor& floor);
    void OnFloorSelected(const TowerFloor& floor);
    void ShowAllCleared(bool isCleared) const;
    void ShowUserPositionState() const;
    std::vector<WaveUnit> ShownEnemies() const;

    // --- The start
    void OnStartButton();
    bool MayEnterHellFloor();
    void ResetTowerHellParty(const TowerFloor& chosen) const;

    TOWER_MODE m_difficult = TowerInfoDB::DISABLE;
    std::vector<TowerFloor> floors_;  // Of the mode, from the first on.
    std::optional<TowerFloor> chosen_;
    RoutineHandle opening_;
    Ref<RecordList<TowerFloorSlotListItemContainer, TowerFloor>> list_;
    Ref<GameObject> up_, down_;  // The arrows.
};

}  // namespace gh
