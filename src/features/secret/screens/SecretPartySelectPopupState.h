#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Chooses the party for a secret dungeon.
class SecretPartySelectPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_PARTY_SELECT_POPUP_STATE;

    // Its dungeon is an event's, after which heroes need no rest.
    bool IsZededDungeon() const {
        Pending("SecretPartySelectPopupState::IsZededDungeon");
        return false;
    }
};

inline const PopupClass<SecretPartySelectPopupState> kSecretPartySelectPopupClass;

}  // namespace gh
