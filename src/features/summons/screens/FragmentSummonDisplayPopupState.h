#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct FragmentHero {
    int64_t summon_id = 0;  // One of the player's heroes.
};

// Reveals a hero who was made of fragments. A tap after the opening closes it.
class FragmentSummonDisplayPopupState : public PopupWith<FragmentHero> {
public:
    static constexpr auto kId = SUB_GAME_STATE::FRAGMENT_SUMMON_DISPLAY_POPUP_STATE;

    static void OpenPopup(int64_t heroId);  // Of several heroes, the first one stays.

    void Start() override;
    void InputListener() override;

private:
    void ShowHero() const;
};

}  // namespace gh
