#include "features/cards/screens/EquipCardChangePopupState.h"

#include "app/Game.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/requests/CardMountRequests.h"
#include "features/items/ItemIcon.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const PopupClass<EquipCardChangePopupState> registered("Card/Popup_CardChange");

}  // namespace

void EquipCardChangePopupState::OnOpen(int64_t unitId, int64_t wornCardId, int64_t newCardId) {
    Game::Push<EquipCardChangePopupState>({unitId, wornCardId, newCardId});
}

void EquipCardChangePopupState::Start() {
    Get<ItemIcon>("Popup/Card").SetItem(CardManager::GetCard(given.m_cardId, UserStat::MyStat().Userid));
    BindClick("Popup/Confirm_Button", [this] {
        QFNetwork::RequestPacket<QFReqCardMount>(given.m_selectUnitId, given.m_selectCardId);
        Close();
    });
}

}  // namespace gh
