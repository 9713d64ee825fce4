#include "features/items/screens/ItemFilterPopupState.h"

#include <algorithm>

#include "features/items/ItemFilters.h"
#include "features/items/screens/GearTabPanel.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {

void ItemFilterPopupState::OptionRow::Show(ItemFilterEnum filter) {
    SetText("Text", ItemFilters::NameOf(filter));
}

void ItemFilterPopupState::Start() {
    tFilterList = AppliedFilter();
    SetTextById("Popup/Text_Title", kind_.titleKey);
    SetTextById("Popup/Text_Choose", kind_.chooseKey);
    BindClick("Popup/Close_Button", &ItemFilterPopupState::OnClose);
    BindClick("Popup/Button_Apply", &ItemFilterPopupState::OnApply);

    auto& options = Records<OptionRow>("Popup/Options");
    options.OnTap("", [this](ItemFilterEnum filter) { OnSelect(filter); });
    options.Decorate([this](OptionRow& row, ItemFilterEnum filter) {
        row.SetActive("List_yellow", std::ranges::count(tFilterList, filter) > 0);
        row.SetActive("Icon_Good", IsRecommended(filter));
    });
    std::vector<ItemFilterEnum> filters;
    for (int32_t option = 0; option < static_cast<int32_t>(ItemFilterEnum::MAX); ++option) {
        const auto filter = static_cast<ItemFilterEnum>(option);
        if (std::ranges::count(kind_.absent, filter) == 0) filters.push_back(filter);
    }
    options.Show(filters);
}

void ItemFilterPopupState::OnSelect(ItemFilterEnum filter) {
    if (std::erase(tFilterList, filter) == 0) {
        if (tFilterList.size() >= kind_.limit) tFilterList.pop_back();
        tFilterList.push_back(filter);
    }
    Records<OptionRow>("Popup/Options").Refresh();
}

// What nothing matches is kept all the same, so that the player can amend it.
void ItemFilterPopupState::OnApply() {
    SaveFilter();
    if (GearTabPanel* tab = Tab()) {
        if (HasChoice() && !HasMatch()) return GameUI::ToastPopupMessegeWithTextID(kind_.noMatchKey);
        HasChoice() ? tab->SetFilterMode() : tab->ExitFilterMode(/*immediately=*/false);
        tab->DeselectItemList();
        tab->SetFilterUI();
        tab->update();
        tab->SetItemScrollListPosition(0);
    }
    Close();
}

void ItemFilterPopupState::OnClose() {
    if (GearTabPanel* tab = Tab()) {
        tab->SetFilterUI();
        tab->UpdateItemList();
    }
    Close();
}

}  // namespace gh
