#pragma once

#include <string_view>

#include "ui/PopupState.h"

namespace gh {

// A menu of the developers' tools: a page of buttons in the village and another in a battle. Which menu shows what is a
// row in the .cpp file, and what a button does is the row of its label in CheatDoors.cpp.
class CheatPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::CHEAT_POPUP_STATE;

    // The menu that belongs to what the developer sees.
    static SUB_GAME_STATE MenuOfScreen();

    void Start() override;

private:
    void AddButton(std::string_view label);
    void MarkSwitches() const;

    Ref<GameObject> page_;
};

}  // namespace gh
