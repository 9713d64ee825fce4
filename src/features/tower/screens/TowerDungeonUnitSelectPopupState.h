#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

class HellModeInfo;

// The heroes who may fight in the hell mode. The player may have all of them drawn anew, or one.
class TowerDungeonUnitSelectPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::TOWER_DUNGEON_UNIT_SELECT_POPUP_STATE;

    bool IsAni() const { return m_isAni; }  // A draw is being shown, and nothing can be tapped.
    void StartEff(int32_t slotIndex);       // 0 for all. The new heroes show at its end.

    void Start() override;
    void GameLoop() override;
    void End() override;
    void OnPressBackKey() override;

private:
    static HellModeInfo& Hell();
    void SetUI();
    void ShowSlot(int32_t slotIndex) const;
    void ShowEffect(int32_t slotIndex, std::string_view effect, bool isShown) const;
    void CompletedEffect(int32_t slotIndex);
    void OnRefresh();
    void OnSlotChange(int32_t slotIndex);

    bool m_isAni = false;
};

}  // namespace gh
