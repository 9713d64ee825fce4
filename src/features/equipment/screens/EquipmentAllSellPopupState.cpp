#include "features/equipment/screens/EquipmentAllSellPopupState.h"

#include "engine/controls/RadioButton.h"
#include "engine/controls/Toggle.h"
#include "features/equipment/EquipBulkOption.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentAllSellConfirmPopupState.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {
namespace bulksale {

const PopupClass<EquipmentAllSellPopupState> registered("Popup_SaleByBulk");

using Options = EquipBulkOption;

struct OptionRow {
    std::string_view path;
    Options::Choice choice;
    std::string_view key;
    int32_t stars = 0;
};
constexpr OptionRow kRows[] = {
    {"01Part/03PartOption/List_WEAPON", &Options::equipPartWeapon, "Common_Equipment_WEAPON"},
    {"01Part/03PartOption/List_ARMOR", &Options::equipPartArmor, "Common_Equipment_ARMOR"},
    {"01Part/03PartOption/List_ACC", &Options::equipPartAcc, "Common_Equipment_ACC"},
    {"02Grade/03GradeOption/List_STAR4", &Options::equipGradeStar4, "Common_EquipmentGrade", 6},
    {"02Grade/03GradeOption/List_STAR3", &Options::equipGradeStar3, "Common_EquipmentGrade", 5},
    {"02Grade/03GradeOption/List_STAR2", &Options::equipGradeStar2, "Common_EquipmentGrade", 4},
    {"02Grade/03GradeOption/List_STAR1", &Options::equipGradeStar1, "Common_EquipmentGradeUnder", 3},
    {"03Rarity/03RarityOption/List_LEGEND", &Options::equipRarityLegend, "Common_Equipment_LEGEND"},
    {"03Rarity/03RarityOption/List_RARE", &Options::equipRarityRare, "Common_Equipment_RARE"},
    {"03Rarity/03RarityOption/List_HIGH", &Options::equipRarityHigh, "Common_Equipment_HIGH"},
    {"03Rarity/03RarityOption/List_NORMAL", &Options::equipRarityNormal, "Common_Equipment_NORMAL"},
};
constexpr OptionRow kPowerUps{"05IncludePowerUpToggleBtn", &Options::equipIncludePowerUp, {}};

struct Words {
    std::string_view button, tip, closedGrade;
};
constexpr Words kWords[] = {
    {"Common_AllSellEquipment", "EquipmentAllSellPopupState_EquipSellTip",
     "EquipmentAllSellPopupState_LegendLimitQuality"},
    {"Common_AllExtractEquipment", "EquipmentAllSellPopupState_EquipExtractTip",
     "EquipmentAllSellPopupState_ExtractLegendLimitQuality"},
};

}  // namespace bulksale
}  // namespace

void EquipmentAllSellPopupState::Start() {
    using enum EQUIPMENT_MANAGE_TYPE;
    const auto bind = [this](const bulksale::OptionRow& row) {
        auto& toggle = Get<Toggle>(row.path);
        toggle.onChange.Set(this, [this, &toggle, choice = row.choice] {
            Options().Set(choice, toggle.IsOn());
            CloseGradesOfLegends();
        });
    };
    for (const bulksale::OptionRow& row : bulksale::kRows) {
        SetTextById(std::string(row.path) + "/Text", row.key, row.stars);
        bind(row);
    }
    bind(bulksale::kPowerUps);
    BindClick("01Title/01Menu", [this] { SetManageType(SELL); });
    BindClick("01Title/02Menu", [this] { SetManageType(EXTRACT); });
    BindClick("04AllSellBtn", [this] { OnSellConfirmPopup(); });
    Get<RadioButton>("01Title/01Menu").SetValue(true);
    SetManageType(SELL);
}

void EquipmentAllSellPopupState::SetManageType(EQUIPMENT_MANAGE_TYPE type) {
    manageType = type;
    SetUI();
}

void EquipmentAllSellPopupState::SetUI() const {
    const bulksale::Words& words = bulksale::kWords[static_cast<int>(manageType)];
    SetTextById("04AllSellBtn/Text", words.button);
    SetTextById("06Tip_box/02Tip/02Text", words.tip);
    for (const bulksale::OptionRow& row : bulksale::kRows) Get<Toggle>(row.path).ShowOn(Options().*row.choice);
    Get<Toggle>(bulksale::kPowerUps.path).ShowOn(Options().equipIncludePowerUp);
    CloseGradesOfLegends();
}

void EquipmentAllSellPopupState::CloseGradesOfLegends() const {
    const std::string reason = LocalizedText::Get(bulksale::kWords[static_cast<int>(manageType)].closedGrade);
    for (const bulksale::OptionRow& row : bulksale::kRows)
        CloseFor(row.path, Options().IsOpen(row.choice) ? "" : reason);
}

EquipBulkOption& EquipmentAllSellPopupState::Options() const {
    const UserData& account = *UserDataManager::CurrentUserData();
    if (manageType == EQUIPMENT_MANAGE_TYPE::SELL) return *account.equipAllSellOptionInfo;
    return *account.equipAllExtractOptionInfo;
}

std::vector<std::shared_ptr<QFElementSO>> EquipmentAllSellPopupState::ChosenPieces() const {
    std::vector<std::shared_ptr<QFElementSO>> chosen;
    const auto* pieces = EquipmentManager::GetEquipmentDic(UserStat::MyStat().Userid);
    if (!pieces) return chosen;
    for (const auto& piece : pieces->Values()) {
        if (Options().Accepts(*piece) && (manageType == EQUIPMENT_MANAGE_TYPE::SELL || piece->CanBeExtracted()))
            chosen.push_back(piece);
    }
    return chosen;
}

void EquipmentAllSellPopupState::OnSellConfirmPopup() const {
    if (!Options().IsComplete())
        return GameUI::ToastPopupMessegeWithTextID("EquipmentAllSellPopupState_NotOptionSelected");
    const auto pieces = ChosenPieces();
    if (pieces.empty()) return GameUI::ToastPopupMessegeWithTextID("EquipmentAllSellPopupState_NotHaveEquipment");
    EquipmentAllSellConfirmPopupState::OnOpen(pieces, manageType);
}

}  // namespace gh
