#include "features/runes/screens/ArtifactPopupState.h"

#include <vector>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/RadioButton.h"
#include "features/runes/ArtifactInfo.h"
#include "features/runes/screens/ArtifactInfoPopupState.h"
#include "features/runes/screens/ArtifactView.h"
#include "lobby/GameUIResourceBar.h"
#include "lobby/GameUIVillage.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {
namespace artifacts {

const PopupClass<ArtifactPopupState> registered("Popup_Artifact", kFullScreen);

using enum ArtifactPopupState::ARTIFACT_TAB_TYPE;

struct Tab {
    std::string_view path;
    ArtifactPopupState::ARTIFACT_TAB_TYPE type;
};
constexpr Tab kTabs[] = {{"ArtifactUI/02TopMenu/01Button_Battle", BATTLE},
                         {"ArtifactUI/02TopMenu/02Button_Growth", GROWTH},
                         {"ArtifactUI/02TopMenu/03Button_Legend", LEGEND},
                         {"ArtifactUI/02TopMenu/04Button_Consume", CONSUME}};

constexpr std::string_view kList = "ArtifactUI/ArtifactItemList";

}  // namespace artifacts
}  // namespace

// An artifact describes itself before it names a price, since both count from its own highest level.
void ArtifactPopupState::ArtifactListItemContainer::Show(Artifact::ArtifactType type) const {
    const ArtifactInfo& owned = Game::artifact();
    const int32_t level = owned.GetCurrentArtifactLevel(type);
    SetText("Text_Title", ArtifactInfo::GetArtifactName(type).value_or(""));
    SetText("Text_Info", ArtifactInfo::GetArtifactDetailAfterSetLevelMax(type, level).value_or(""));
    SetActive("Text_Level", level > 0);
    SetText("Text_Level", ArtifactView::LevelText(level));
    ArtifactView::ShowPicture(Get("Icon"), type);

    const bool canRise = ArtifactInfo::IsExistNextLevel(level);
    SetActive("Currency", canRise);
    SetActive("Text_Max", !canRise);
    if (canRise)
        Get<CurrencyText>("Currency").SetCost(QFGoodsType::Type::HONORS_POINT, owned.GetCurrentLevelUpCost(type));
}

void ArtifactPopupState::Start() {
    bars = {.points = {GameUI::SetVisibleHonorPointUI}, .frame = true, .titleKey = "Common_Artifact"};
    BindTap("ArtifactUI/Close_Button", GameUI::CloseArtifactButton);
    for (const auto& [path, type] : artifacts::kTabs) BindTap(path, [this, type] { OnTab(type); });
    Records<ArtifactListItemContainer>(artifacts::kList).OnTap("", [](Artifact::ArtifactType type) {
        ArtifactInfoPopupState::OpenPopup(type);
    });
    selectedTabIndex = artifacts::BATTLE;
    Get<RadioButton>(artifacts::kTabs[0].path).SetValue(true);
    SetArtifactList();
}

void ArtifactPopupState::OnTab(ARTIFACT_TAB_TYPE tab) {
    if (tab == selectedTabIndex) return;
    QFSound::PlaySE(kClick);
    selectedTabIndex = tab;
    SetArtifactList();
}

void ArtifactPopupState::SetArtifactList() const {
    std::vector<Artifact::ArtifactType> types;
    for (const auto& [type, artifact] : Game::RSC().artifact->tDic) {
        if (static_cast<int32_t>(artifact.category) == static_cast<int32_t>(selectedTabIndex)) types.push_back(type);
    }
    Records<ArtifactListItemContainer>(artifacts::kList).Show(std::move(types));
}

void ArtifactPopupState::UpdateData() const {
    Records<ArtifactListItemContainer>(artifacts::kList).Refresh();
}

}  // namespace gh
