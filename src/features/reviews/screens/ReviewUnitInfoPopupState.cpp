#include "features/reviews/screens/ReviewUnitInfoPopupState.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentSheet.h"
#include "features/heroes/screens/sheet/ShownHero.h"
#include "features/runes/ArtifactInfo.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const PopupClass<ReviewUnitInfoPopupState> registered("Popup_ReviewHeroInfo");

constexpr std::string_view kPiece = "Equip";

}  // namespace

void ReviewUnitInfoPopupState::OnOpen(const std::shared_ptr<QFUnitInstance>& hero, std::string userName,
                                      const ArtifactInfo& artifact) {
    if (!hero) return GameUI::ToastPopupMessegeWithTextID("QFNetwork_NotBoardUnitInfo");
    Game::Push<ReviewUnitInfoPopupState>({hero, std::move(userName), std::make_shared<ArtifactInfo>(artifact)});
}

void ReviewUnitInfoPopupState::Start() {
    cardWatch_.Note(given.unitInfo.get());
    SetText("Hero/01HeroInfo/00Title/Text_ID", given.userName);
    BindClick("Equip/Close_Button", [this] { OnEquip(nullptr); });
    SetUI();
}

void ReviewUnitInfoPopupState::SetUI() {
    ShownHero::ShowTotals(*this, given.unitInfo, given.artifact.get());
    ShownHero::ShowEquipment(*this, "Hero/02Text/02Equipment", *given.unitInfo,
                             [this](const auto& piece) { OnEquip(piece); });
    const auto pieces = given.unitInfo->WornPieces();
    const auto first = std::ranges::find_if(pieces, [](const auto* piece) { return piece != nullptr; });
    OnEquip(first == pieces.end() ? nullptr : (*first)->shared_from_this());
}

void ReviewUnitInfoPopupState::OnEquip(const std::shared_ptr<QFElementSO>& piece) {
    const auto equipment = std::dynamic_pointer_cast<QFEquipmentInstance>(piece);
    SetActive(kPiece, equipment != nullptr);
    if (equipment) EquipmentSheet::On(Get(kPiece)).Show(equipment, {.hero = given.unitInfo, .hasGrowth = true});
}

void ReviewUnitInfoPopupState::GameLoop() {
    if (!cardWatch_.HasChanged(given.unitInfo.get())) return;
    cardWatch_.CatchUp(given.unitInfo.get());
    SetUI();
}

}  // namespace gh
