#include "features/items/screens/EtcPackageInfoPopupState.h"

#include <utility>

#include "app/Game.h"

namespace gh {
namespace {

const PopupClass<EtcPackageInfoPopupState> registered("Popup_EtcPackageInfoUI");

}  // namespace

void EtcPackageInfoPopupState::OpenPopup(int32_t imgId, std::string title, std::string summary, PopupPosition position,
                                         CloseAction onClose, CloseAction onBuy) {
    Game::EndSubGameState(kId);
    auto& popup = Game::Popup<EtcPackageInfoPopupState>();
    popup.m_img_id = imgId;
    popup.m_titleText = std::move(title);
    popup.m_summaryText = std::move(summary);
    Game::Push<EtcPackageInfoPopupState>({Btn_Type::OK, position, std::move(onClose), std::move(onBuy)});
}

void EtcPackageInfoPopupState::Start() {
    GoodsInfoPopupState::Start();
    Describe(m_titleText, m_summaryText);
    for (GameObject* picture : Get(kFrame).Children()) picture->SetActive(picture->name == std::to_string(m_img_id));
}

}  // namespace gh
