#include "features/runes/screens/ArtifactUpgradePopupState.h"

#include "app/Game.h"
#include "features/runes/ArtifactInfo.h"
#include "features/runes/requests/QFReqArtifactLevelup.h"
#include "features/runes/screens/ArtifactView.h"
#include "net/QFNetwork.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

const PopupClass<ArtifactUpgradePopupState> registered("Popup_ArtifactUpgrade");

}  // namespace

void ArtifactUpgradePopupState::OpenPopup(Artifact::ArtifactType type) {
    Game::Push<ArtifactUpgradePopupState>({type});
}

void ArtifactUpgradePopupState::Start() {
    SetTextById("Popup/Text_Product", "ArtifactUpgradePopupState_ArtifactUpgrade",
                ArtifactInfo::GetArtifactName(given.m_type).value_or(""),
                Game::artifact().GetCurrentArtifactLevel(given.m_type) + 1);
    Get<CurrencyText>("Popup/Total_Point/Amount").SetOwned(QFGoodsType::Type::HONORS_POINT);
    Get<CurrencyText>("Popup/Price_Point/Amount")
        .SetCost(QFGoodsType::Type::HONORS_POINT, ArtifactView::CostOf(given.m_type));
    BindClick("Popup/BT01_Yes", &ArtifactUpgradePopupState::OnUpgrade);
}

// The reply shows the new level.
void ArtifactUpgradePopupState::OnUpgrade() {
    const Artifact::ArtifactType type = given.m_type;
    if (!ArtifactView::HasHonor(ArtifactView::CostOf(type), "ArtifactUpgradePopupState_NeedHornorPoint")) return;
    CloseAndRun([type] { QFNetwork::RequestPacket<QFReqArtifactLevelup>(type); });
}

}  // namespace gh
