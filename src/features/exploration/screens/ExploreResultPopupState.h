#pragma once

#include <vector>

#include "data/schema/ExploreRows.h"
#include "ui/PopupState.h"

namespace gh {

// What the chests of several areas have held.
class ExploreResultPopupState : public PopupWith<std::vector<ExploreRewardItem>> {
public:
    static constexpr auto kId = SUB_GAME_STATE::EXPLORE_RESULT_POPUP_STATE;

    static void Open(std::vector<ExploreRewardItem> rewards);  // Nothing for none.

    void Start() override;
    void OnPressBackKey() override { Close(); }
};

// What one area may bring.
class ExploreExpPopupState : public PopupWith<const Explore*> {
public:
    static constexpr auto kId = SUB_GAME_STATE::EXPLORE_EXP_POPUP_STATE;

    static void Open(const Explore& area);

    void Start() override;
};

}  // namespace gh
