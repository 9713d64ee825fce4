#include "features/guild/screens/GuildShopPanel.h"

#include <string>

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "data/schema/GuildRows.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/guild/requests/GuildMarketRequests.h"
#include "features/guild/screens/GuildPopupState.h"
#include "features/items/StoreHouseGoods.h"
#include "features/shop/screens/ShopPopupState.h"
#include "lobby/FollowUps.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/CurrencyText.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {
namespace guildshop {

using PeriodType = GuildMarketItem::PeriodType;

GuildMarketInfoList& Goods() {
    return GuildDataManager::guildMarketInfoList();
}

bool IsOpen(const GuildMarketItem& item) {
    return GuildDataManager::myGuildInfo().guildInfo.Lv() >= item.open_guild_level;
}

std::string_view LimitKey(PeriodType period) {
    switch (period) {
        case PeriodType::Daily: return "GuildShopListItemContainer_LimitedDayPurchasable";
        case PeriodType::Weekly: return "GuildShopListItemContainer_LimitedWeekPurchasable";
        case PeriodType::Monthly: return "GuildShopListItemContainer_LimitedMonthPurchasable";
        case PeriodType::LifeTime: return "GuildShopListItemContainer_LimitedLifeTimePurchasable";
        case PeriodType::None: break;
    }
    return {};
}

std::string NameOf(const GuildMarketItem& item) {
    const std::string name = QFGoodsTypeInstance::GetGoodsName(item.goods_type, item.goods_rsc_id);
    return item.goods_amount > 1 ? Format("{0} x{1:N0}", name, item.goods_amount) : name;
}

// Why it cannot be bought now, or nothing.
std::string RefusalOf(const GuildMarketItem& item) {
    if (!IsOpen(item))
        return LocalizedText::Get("GuildShopListItemContainer_LimitedGuildLevelToast", item.open_guild_level);
    if (!item.IsSoldOut()) return {};
    const int64_t wait = Goods().REFRESH_TIME(item.period_type) - QFNetwork::EstimatedCurrentServerTime();
    return wait > 0 ? LocalizedText::Get("ShopListItemContainer_CannotBuyInCooltime", Util::TimeStampToTimeString(wait))
                    : LocalizedText::Get("PackageGoodsPopupState_CannotPurchaseByLimitCount");
}

}  // namespace guildshop

struct GuildShopListItemContainer : ScreenComponent<> {
    void Show(const GuildMarketItem& item) {
        constexpr float kIconSize = 104;
        const GuildShop* row = FindGoodsRow(&GhRSC::guild_point_shop, item.goods_id);
        const std::string_view limit = guildshop::LimitKey(item.period_type);
        SetText("Text_title", row ? row->field_name : guildshop::NameOf(item));
        SetText("Text_info", row ? row->field_detail : "");
        ZORIconCreater::SetForcedZORIconPath(ZORIconCreater::SHOP_ICON, RootObj(), "Icon/Picture", item.img_id,
                                             kIconSize, kIconSize);
        SetActive("Text_Limit_vorad", !guildshop::IsOpen(item));
        SetTextById("Text_Limit_vorad", "GuildShopListItemContainer_LimitedGuildLevel", item.open_guild_level);
        SetText("Text_Time", limit.empty() ? "" : LocalizedText::Get(limit, item.purchase_limit, item.buy_count));
        Get<CurrencyText>("Buy_Button/Cost").SetCost(item.cost_type, item.cost_amount);
    }
};

}  // namespace

GuildPacketInfo* GuildShopPanel::Record() const {
    return &guildshop::Goods();
}

void GuildShopPanel::init(PopupState& owner) {
    GuildBasicPanel::init(owner);
    auto& list = Records<GuildShopListItemContainer>("ShopScrollList");
    list.OnTap("Buy_Button", [this](const GuildMarketItem& item) { OnBuy(item); });
    // Closed or not, a tap first makes sure that the offer still stands.
    list.Decorate([this](GuildShopListItemContainer& row, const GuildMarketItem& item) {
        auto& button = row.Get<Control>("Buy_Button");
        button.refusal = nullptr;
        if (!guildshop::RefusalOf(item).empty()) {
            button.refusal = [this, item] {
                QFSound::PlaySE(kClick);
                OnBuy(item);
            };
        }
    });
}

void GuildShopPanel::open() {
    GuildBasicPanel::open();
    if (guildshop::Goods().IsDataCompleted() && guildshop::Goods().NEW()) Load(/*anew=*/true);
    Records<GuildShopListItemContainer>("ShopScrollList").View().ScrollTo(0);
}

void GuildShopPanel::SetUI() {
    std::vector<GuildMarketItem> offers = guildshop::Goods().itemList;
    std::erase_if(offers, [](const GuildMarketItem& item) {
        return item.period_type == guildshop::PeriodType::LifeTime && item.IsSoldOut();
    });
    SetActive("ShopScrollList", true);
    SetActive("Loading", false);
    Records<GuildShopListItemContainer>("ShopScrollList").Show(std::move(offers));
}

void GuildShopPanel::SetUIWait() {
    SetActive("ShopScrollList", false);
    SetActive("Loading", true);
    GameUI::ToastPopupMessegeWithTextID("Common_GuildShopRefresh");
}

void GuildShopPanel::OnBuy(const GuildMarketItem& item) {
    if (guildshop::Goods().NEW()) return Load(/*anew=*/true);
    const std::string refusal = guildshop::RefusalOf(item);
    if (!refusal.empty()) return GameUI::ToastPopupMessege(refusal);
    if (UserStat::MyStat().GuildPoint() < item.cost_amount)
        return GameUI::ToastPopupMessegeWithTextID("Common_NeedMoreGuildPoint");
    if (!StoreHouseGoods::Inventory::HasRoomFor(item.goods_type, item.goods_amount, FollowUps::OpenHeroHall)) return;
    Game::Push<ShopPopupState>({
        .title = LocalizedText::Get("ShopPopupState_BuyTitle"),
        .text = LocalizedText::Get("Common_AskPurchaseConfirm", guildshop::NameOf(item)),
        .buyLabel = LocalizedText::Get("Common_DoingPurchase"),
        .currency = QFGoodsType::Type::GUILD_POINT,
        .price = item.cost_amount,
        .buy =
            [self = Ref(this), item] {
                if (!guildshop::Goods().NEW())
                    Buy(item);
                else if (self)
                    self->Load(/*anew=*/true);
            },
    });
}

void GuildShopPanel::Buy(const GuildMarketItem& item) {
    QFNetwork::RequestPacket<QFReqMarketGuildMarketBuy>(item)->delSuccessCallback = [item](QFNetResult& result) {
        using enum QFGuild::CONDITION_TYPE;
        if (!result.isSucces) return;
        GameUI::ToastPopupMessegeWithTextID("Common_GuidePackaageGoodsBuy_ForToast");
        QFNetwork::RequestPacketByUnLock<QFReqMarketGuildMarketList>()->delSuccessCallback = [](QFNetResult&) {
            if (GuildPopupState::IsUpdateUI(GuildPopupState::GUILD_TAB::GUILD_SHOP))
                Game::Popup<GuildPopupState>().UpdatePanelUI();
        };
        GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GOODS_CONSUME,
                                        {{MENU_INDEX, QFGuild::MENU_INDEX_VALUE::GUILD_POINT_SHOP_BUY},
                                         {GOODS_CONSUME_TYPE, QFGoodsType::Type::GUILD_POINT},
                                         {GOODS_CONSUME_AMOUNT, item.cost_amount}});
    };
}

}  // namespace gh
