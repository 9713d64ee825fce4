#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/items/SlotExpandType.h"
#include "features/items/screens/EtcInfoPopupState.h"
#include "features/items/screens/EtcPackageInfoPopupState.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const SampleOpening inventoryFull(Game::SLOT_EXPEND_MESSAGE_TWOBUTTON_POPUP, [] {
    GameUI::OpenInventoryFullMessagePopupWithTextID(SlotExpandType::UnitSlot, "Common_Notice",
                                                    "SlotExpandPopupState_AskAddSlot", "Common_No", "Common_Yes", {});
});

const SampleOpening goodsInfo(Game::ETC_INFO_POPUP_STATE, [] {
    EtcInfoPopupState::OpenPopup_YesNo(QFGoodsType::Type::CORE_QUAD, 5, PopupState::PopupPosition::RIGHT, {}, {});
});

const SampleOpening packageInfo(Game::ETC_PACKAGE_INFO_POPUP_STATE, [] {
    EtcPackageInfoPopupState::OpenPopup(41, "Starter gear", "A weapon, armour and a ring.", {}, {}, {});
});

}  // namespace
}  // namespace gh
