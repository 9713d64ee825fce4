#include "features/runes/screens/ArtifactInfoPopupState.h"

#include "app/Game.h"
#include "features/guild/GuildMissionManager.h"
#include "features/runes/ArtifactInfo.h"
#include "features/runes/screens/ArtifactUpgradePopupState.h"
#include "features/runes/screens/ArtifactView.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

const PopupClass<ArtifactInfoPopupState> registered("Popup_ArtifactInfo");

constexpr std::string_view kUpgrade = "Popup/Button_Upgrade";

}  // namespace

void ArtifactInfoPopupState::OpenPopup(Artifact::ArtifactType type) {
    Game::Push<ArtifactInfoPopupState>({type});
}

void ArtifactInfoPopupState::Start() {
    BindClick(kUpgrade, [this] { OnUpgrade(); });
    SetText("Popup/Text_Title", ArtifactInfo::GetArtifactName(given.m_type).value_or(""));
    SetText("Popup/Text_Info", ArtifactInfo::GetArtifactCommentAfterSetLevelMax(given.m_type).value_or(""));
    ArtifactView::ShowPicture(Get("Popup/Icon"), given.m_type, 120);
}

void ArtifactInfoPopupState::End() {
    GuildMissionManager::ClearMissionInfoInstance(QFGuild::MISSION_TYPE::GOODS_CONSUME);
}

void ArtifactInfoPopupState::UpdateData() const {
    const int32_t level = Game::artifact().GetCurrentArtifactLevel(given.m_type);
    const auto effectAt = [&](int32_t at) {
        return ArtifactInfo::GetArtifactDetailAfterSetLevelMax(given.m_type, at).value_or("");
    };
    SetText("Popup/Text_Level", ArtifactView::LevelText(level));
    SetText("Popup/Text_Now", effectAt(level));
    const bool canRise = ArtifactInfo::IsExistNextLevel(level);
    SetActive("Popup/After", canRise);
    SetActive("Popup/Text_MaxLevel", !canRise);
    if (canRise) SetText("Popup/After/Text", effectAt(level + 1));
    Get<CurrencyText>("Popup/Button_Upgrade/Currency")
        .SetCost(QFGoodsType::Type::HONORS_POINT, ArtifactView::CostOf(given.m_type));
    SetActive("Popup/Button_Upgrade/Currency", canRise);
    CloseFor(kUpgrade, canRise ? "" : LocalizedText::Get("ArtifactInfoPopupState_HighestLevel"));
}

void ArtifactInfoPopupState::OnUpgrade() const {
    if (ArtifactView::HasHonor(ArtifactView::CostOf(given.m_type), "Common_NeedHonorPoint"))
        ArtifactUpgradePopupState::OpenPopup(given.m_type);
}

}  // namespace gh
