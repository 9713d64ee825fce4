#pragma once

#include <cstdint>

#include "features/secret/screens/SecretDungeonRewardInfoPopupState.h"

namespace gh {

// Tells that a battle has found a secret dungeon, and leads there.
class SecretDungeonOpenDisplayPopupState : public PopupWith<SecretBossOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_OPEN_DISPLAY_POPUP_STATE;

    static void Open(int32_t boss_rsc_id);

    void Start() override;

private:
    void OnConfirm();
    void OnCancel() { Close(/*immediately=*/false); }
    void OnGameSettingToggle() const;
};

}  // namespace gh
