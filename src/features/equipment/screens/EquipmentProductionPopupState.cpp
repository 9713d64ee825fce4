#include "features/equipment/screens/EquipmentProductionPopupState.h"

#include "app/Game.h"
#include "engine/animation/Animation.h"
#include "engine/controls/SpriteText.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/OptionText.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentSellAndExtractionExpendPopupState.h"
#include "features/items/ItemIcon.h"
#include "features/items/screens/StoreHousePopupState.h"

namespace gh {
namespace {
namespace produced {

const PopupClass<EquipmentProductionPopupState> registered("Popup_EquipmentMakingDisplay");

constexpr std::string_view kStage = "EquipmentMakingDisplay",
                           kTitle = "EquipmentMakingDisplay/UI_Result/01Title_Result",
                           kIcon = "EquipmentMakingDisplay/UI_Result/03Icon",
                           kButton = "EquipmentMakingDisplay/UI_Result/02Button";
constexpr int kOptionLines = 3;

}  // namespace produced
}  // namespace

EquipmentProductionPopupState::EquipmentProductionPopupState() {
    bars = {.goods = false, .energy = false, .frame = true};
}

void EquipmentProductionPopupState::Open(const std::shared_ptr<QFEquipmentInstance>& piece) {
    if (piece) Game::Push<EquipmentProductionPopupState>({.piece = piece});
}

void EquipmentProductionPopupState::Start() {
    StoreHousePopupState::storeHouseAni = true;
    const QFEquipmentInstance& piece = *given.piece;
    const std::string title(produced::kTitle);
    SetText(title + "/Text_Star", ItemIcon::QualityStr(&piece, false));
    SetText(title + "/Text_Name", piece.GetName());
    Get<SpriteText>(title + "/Text_Name").color = piece.GetNameColor();
    for (int line = 0; line < produced::kOptionLines; ++line) {
        const bool isThere = line < std::ssize(piece.option);
        SetText(Format("{0}/Text_Option0{1}", title, line + 1),
                isThere ? OptionText(line == 0 ? piece.BaseOption() : piece.option[line]) : "");
    }
    Get<ItemIcon>(produced::kIcon).SetItem(given.piece);
    BindClick(std::string(produced::kIcon) + "/button", &EquipmentProductionPopupState::OnInputItemInfo);
    BindClick(std::string(produced::kButton) + "/ClassUp_Button", [this] { Close(); });
    SetActive(produced::kButton, false);
    StartRoutine(show_.Play(Get<Animation>(produced::kStage), "EquipMake_on", [this] { OpenUI(); }));
}

void EquipmentProductionPopupState::End() {
    StoreHousePopupState::storeHouseAni = false;
}

void EquipmentProductionPopupState::OpenUI() {
    SetActive(produced::kButton, true);
    Get<Animation>(produced::kStage).Play("EquipMake_Result");
    if (QFChatUI* chat = QFChatUI::Instance()) chat->TriggerNotify(QFChatUI::GotType::EquipmentCreation);
}

// Once it is sold or extracted there, its icon turns grey.
void EquipmentProductionPopupState::OnInputItemInfo() {
    const int64_t id = given.piece->id;
    const auto piece = EquipmentManager::GetEquipment(id, kAnyOwner);
    if (!piece) return;
    EquipmentSellAndExtractionExpendPopupState::Open(piece, [id, icon = Ref(Get<ItemIcon>(produced::kIcon))] {
        if (icon && !EquipmentManager::GetEquipment(id, kAnyOwner)) icon->SetBlind(true);
    });
}

}  // namespace gh
