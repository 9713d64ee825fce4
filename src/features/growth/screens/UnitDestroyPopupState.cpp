#include "features/growth/screens/UnitDestroyPopupState.h"

#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/ItemIcon.h"
#include "features/items/TakingOff.h"
#include "features/runes/QFRuneInstance.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {
namespace loss {

const PopupClass<UnitDestroyPopupState> registered("Popup_UnitDestroy");

struct Words {
    std::string_view title, warning;
    std::string_view price = "Common_UseMoney";  // Without these words there is none.
    bool isPaidInGold = true;                    // Here; otherwise who opens it has asked for the goods.
};

// By type. The last one has its two texts the other way round.
constexpr Words kWords[] = {
    {"Common_DoingSell", "UnitDestroyPopupState_WarningExp_Sell", "Common_CostOfSell", false},
    {"Common_DoingPowerUp", "UnitDestroyPopupState_WarningExp_PowerUp"},
    {"Common_DoTranscend", "UnitDestroyPopupState_WarningExp_Transend"},
    {"UnitDestroyPopupState_DoingMix", "UnitDestroyPopupState_WarningExp_Evolution"},
    {"UnitDestroyPopupState_DoingMix", "UnitDestroyPopupState_WarningExp_Evolution"},
    {"UnitDestroyPopupState_DoingAdvance", "UnitDestroyPopupState_WarningExp_Advance"},
    {"UnitDestroyPopupState_DoingSeal", "UnitDestroyPopupState_WarningExp_Seal", "Common_UseMoney", false},
    {"UnitDestroyPopupState_DoingSeal", "UnitDestroyPopupState_WarningExp_Seal", "Common_UseMoney", false},
    {"UnitDestroyPopupState_DoingAdvanceCancel", "UnitDestroyPopupState_WarningExp_AdvanceCancel"},
    {"UnitDestroyPopupState_DoingEnhanceSkill", "UnitDestroyPopupState_WarningExp_EnhanceSkill"},
    {"UnitDestroyPopupState_RuneSpaceOpen", "UnitDestroyPopupState_WarningExp_RuneSpaceOpen", {}, false},
    {"UnitDestroyPopupState_WarningExp_AdvancesSelect", "UnitDestroyPopupState_AdvancesSelect", {}, false},
};

constexpr size_t kHeroes = 2, kPlaces = 6;  // For each hero, what it wears.

std::vector<ItemIcon::Item> WornBy(const QFUnitInstance& hero) {
    std::vector<ItemIcon::Item> worn{hero.equiped_weapon, hero.equiped_armor, hero.equiped_accessory};
    worn.insert(worn.end(), hero.equipedRuneList.begin(), hero.equipedRuneList.end());
    worn.push_back(hero.equiped_card);
    std::erase(worn, nullptr);
    return worn;
}

}  // namespace loss
}  // namespace

bool UnitDestroyPopupState::IsNeedView(const QFUnitInstance& hero) {
    return hero.IsEquipEquipment() || hero.equiped_card;
}

void UnitDestroyPopupState::AskIfNeeded(HeroLoss loss) {
    if (IsNeedView(*loss.items.front()))
        Game::Push<UnitDestroyPopupState>(std::move(loss));
    else
        loss.onCallBack();
}

void UnitDestroyPopupState::Start() {
    const loss::Words& words = loss::kWords[static_cast<int>(given.tType)];
    SetTextById("Popup/Text_Title", words.title);
    SetTextById("Popup/Text_Warning", words.warning);
    SetActive("Popup/Asset", !words.price.empty());
    if (!words.price.empty()) {
        SetTextById("Popup/Asset/Text_Sale", words.price);
        auto& price = Get<CurrencyText>("Popup/Asset/Text_Money");
        given.tType == HeroLoss::DestroyType::Unit_Sale ? price.SetGain(given.goodsType, given.nValue)
                                                        : price.SetCost(given.goodsType, given.nValue);
    }
    ShowLost();
    BindClick("Popup/BT01_Yes", &UnitDestroyPopupState::OnConfirmButton);
}

void UnitDestroyPopupState::ShowLost() const {
    for (size_t index = 0; index < loss::kHeroes; ++index) {
        const std::string row = Format("Popup/Anchor/{0}", index);
        const bool isShown = index < given.items.size();
        SetActive(row, isShown);
        if (!isShown) continue;
        Get<UnitIcon>(row + "/Hero/Icon").SetUnit(given.items[index]);
        const auto worn = loss::WornBy(*given.items[index]);
        for (size_t place = 0; place < loss::kPlaces; ++place) {
            const std::string slot = Format("{0}/{1}", row, place);
            SetActive(slot, place < worn.size());
            if (place < worn.size()) Get<ItemIcon>(slot + "/Icon").SetItem(worn[place]);
        }
    }
}

void UnitDestroyPopupState::OnConfirmButton() {
    const bool isPaidInGold = loss::kWords[static_cast<int>(given.tType)].isPaidInGold;
    if (!isPaidInGold || TakingOff::HasGold(given.nValue)) CloseAndRun(given.onCallBack);
}

}  // namespace gh
