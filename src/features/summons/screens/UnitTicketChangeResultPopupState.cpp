#include "features/summons/screens/UnitTicketChangeResultPopupState.h"

#include "app/Game.h"
#include "features/items/ItemIcon.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/shop/ShopManager.h"
#include "player/GoodsRows.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<UnitTicketChangeResultPopupState> registered("Shop/Popup_ScrollResult_Notice");

using Scroll = std::shared_ptr<QFUnitTicketInstance>;

struct ExchangedScrollRow : ScreenComponent<> {
    void Show(const Scroll& scroll) { Get<ItemIcon>("Icon").SetItem(scroll); }
};

}  // namespace

void UnitTicketChangeResultPopupState::Start() {
    BindClick("Popup/Confirm_Button", &UnitTicketChangeResultPopupState::OnClose);
    std::vector<Scroll> scrolls;  // What else has come is none, and its place stays empty.
    for (const auto& gain : given.itemList) scrolls.push_back(std::dynamic_pointer_cast<QFUnitTicketInstance>(gain));
    auto& list = Records<ExchangedScrollRow>("Popup/Reward");
    list.OnTap("Touch", [](const Scroll& scroll) {
        if (scroll) GameUI::ToastPopupMessege(RowOf(*scroll).field_name);
    });
    list.Show(std::move(scrolls));
}

void UnitTicketChangeResultPopupState::OnClose() {
    Game::shopManager().Clear();
    Close();
}

}  // namespace gh
