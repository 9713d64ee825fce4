#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class SecretDungeonInfo;

// The list of the secret dungeons that are open to the player.
class SecretDungeonUIPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_UI_POPUP_STATE;

    std::shared_ptr<SecretDungeonInfo> selectedDungeon;
    void UpdateSecretDB_State() override { Pending("SecretDungeonUIPopupState::UpdateSecretDB_State"); }
};

inline const PopupClass<SecretDungeonUIPopupState> kSecretDungeonUIPopupClass;

}  // namespace gh
