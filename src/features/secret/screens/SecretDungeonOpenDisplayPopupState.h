#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Tells that a battle has found a secret dungeon.
class SecretDungeonOpenDisplayPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_OPEN_DISPLAY_POPUP_STATE;

    static void Open(int32_t bossRscId) { Pending("SecretDungeonOpenDisplayPopupState::Open", bossRscId); }
};

inline const PopupClass<SecretDungeonOpenDisplayPopupState> kSecretDungeonOpenDisplayPopupClass;

}  // namespace gh
