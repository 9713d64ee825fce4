#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"
#include "ui/PopupState.h"

namespace gh {

// The shop: its tabs list what can be bought. It may also open over a battle.
class ShopUIPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SHOP_UI_POPUP_STATE;

    enum class TOP_MENU_TAP_STATE : int32_t { GACHA = 1, CURRENCY, LIMITED, ETC, PACKAGE, MAX };
    enum class TOP_MENU_SUBTAP_STATE : int32_t { HERO, EQUIP, JEWEL, PET };  // Of the summons.

    TOP_MENU_TAP_STATE topTapState = TOP_MENU_TAP_STATE::GACHA;
    TOP_MENU_SUBTAP_STATE subTapState = TOP_MENU_SUBTAP_STATE::HERO;

    static void OpenPopup(TOP_MENU_TAP_STATE tab, TOP_MENU_SUBTAP_STATE subTab);

    // While it is closed, these do nothing.
    void UpdateGoods(bool isDataUpdated);    // After a purchase; with the flag, other offers may be listed.
    void ScrollTo(QFGoodsType::Type goods);  // The first offer of them.

    void Start() override;
    void InputListener() override;
    void GameLoop() override;
    void End() override;
    void OnPressBackKey() override;

private:
    void AskForPackages();
    void OnTabButton(TOP_MENU_TAP_STATE tab);
    void OnSubTabButton(TOP_MENU_SUBTAP_STATE subTab);
    void ShowTab();
    void SetShopItemScrollList();
    void UpdateLinkUI() const;
    void UpdateCrestInfo() const;
    void ExplainSummons() const;

    void HoldBattle();
    void ReleaseBattle();

    float m_prevGameSpeed = -1;  // The time scale of the battle beneath; -1 for none that is paused.
};

}  // namespace gh
