#pragma once

#include "ui/PopupState.h"

namespace gh {

// Explains the secret dungeons on three pages that look like their screens. An account sees it once.
class SecretDungeonTutoPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_TUTO_POPUP_STATE;
    enum class PAGE_STATE { DUNGEON_UI, REWARD_INFO, PARTY_INFO, PAGE_COUNT };

    static void Open();

    void Start() override;
    void OnPressBackKey() override { OnNextPage(); }

private:
    void UpdatePage();
    void OnNextPage();
    void SetPageOne() const;
    void SetPageTwo() const;
    void SetPageThree() const;

    PAGE_STATE current_page = PAGE_STATE::DUNGEON_UI;
};

}  // namespace gh
