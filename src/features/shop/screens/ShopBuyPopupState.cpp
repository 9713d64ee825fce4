/*
 * Shows the goods of a bought offer, merged by type, in a popup with one button. Boosters are
 * treated apart twice: Start shows a notice for them, and closing opens a further message.
 */
#include "features/shop/screens/ShopBuyPopupState.h"

#include <algorithm>
#include <vector>

#include "app/Game.h"
#include "data/schema/ShopRows.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

const PopupClass<ShopBuyPopupState> registered("Popup_Buy");

// One entry for each type of goods.
std::vector<ShopItem> MergedItems(const Shop& offer) {
    std::vector<ShopItem> merged;
    for (const ShopItem& item : offer.itemList) {
        // The first entry of a type keeps its place and other fields, and later ones only add
        // their amount: gold 100, crystal 5, gold 50 becomes gold 150, crystal 5.
        const auto same = std::ranges::find(merged, item.product_type, &ShopItem::product_type);
        if (same == merged.end())
            merged.push_back(item);
        else
            same->product_amount += item.product_amount;
    }
    return merged;
}

struct BoughtGoodsRow : ScreenComponent<> {
    void Show(const ShopItem& item) {
        Get<GoodsLine>("").Show(QFGoodsType::Type{item.product_type}, item.product_amount, item.product_rsc_id);
    }
};

}  // namespace

void ShopBuyPopupState::OpenPopup(const Shop* goods) {
    // Without an offer nothing opens, so Start may dereference goods.
    if (goods) Game::Push<ShopBuyPopupState>({goods});
}

void ShopBuyPopupState::Start() {
    QFSound::PlaySE("General_PopUp_Good");
    BindTap("Popup/Button", &ShopBuyPopupState::OnCloseShopBuyPopupButton);
    SetActive("Popup/Text_NoticeForUse", UserStat::IsBooster(given.goods->Type()));
    Records<BoughtGoodsRow>("Popup/Products").Show(MergedItems(*given.goods));
}

void ShopBuyPopupState::OnCloseShopBuyPopupButton() {
    // Read before Close(), so that the answer does not depend on the popup's data afterwards.
    const bool isMailed = UserStat::IsBooster(given.goods->Type());
    Close();
    if (isMailed) GameUI::OpenMessagePopupWithTextID("Common_Notice", "ShopBuyPopupState_ThrowMailBox");
}

}  // namespace gh
