#include "features/packages/screens/PackageInfoPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "app/TexturesManager.h"
#include "core/UtilScene.h"
#include "data/schema/ShopRows.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/Toggle.h"
#include "engine/controls/UIManager.h"
#include "engine/text/Format.h"
#include "engine/words/Says.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/requests/PackagePurchases.h"
#include "features/packages/screens/PackageDesign.h"
#include "features/shop/Offers.h"
#include "lobby/VillageSideIconManager.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "platform/QFWebView.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/ShowOnTodayController.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/LanguageCode.h"
#include "ui/widgets/GoodsPicture.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

using PackageType = Package::PackageType;

constexpr std::string_view kBackground = "00BG/BG_Image", kTodayToggle = "00BG/ToggleFrame/Toggle_ListItem",
                           packageItemName = "02PackageItem/PackageGoodsItemContainer_",
                           shopItemName = "01ItemList/Icon_Frame_", kPrice = "04Button/FrameButton_normal";

std::string TexturePath(const PackageDesign& design) {
    return Format("Textures/{0}", design.background);
}

// Of the others there is only one of each type.
bool IsNamedByRow(QFGoodsType::Type type) {
    using enum QFGoodsType::Type;
    return type == RUNE_TICKET || (PET_APPOINT <= type && type <= COSTUME_APPOINT) ||
           (UNIT_APPOINT <= type && type <= UNIT_TICKET_FRAGMENT) ||
           (UNIT_APPOINT_FIXED <= type && type <= BOOSTER_JFARMING) || type == BOOSTER_EXPERIENCE ||
           type == BOOSTER_GOLD || type == ADVANCES_SOUL_TICKET;
}

bool IsSame(const ShopItem& one, const ShopItem& other) {
    const auto terms = [](const ShopItem& goods) {
        const bool isNamed = IsNamedByRow(static_cast<QFGoodsType::Type>(goods.product_type));
        return std::tuple(goods.product_type, isNamed ? goods.product_rsc_id : 0, goods.provision_type,
                          goods.retention_type, goods.bonus, goods.reference_value, goods.reference_value2);
    };
    return terms(one) == terms(other);
}

bool MayOpen(const PackageInstance& package) {
    if (!package.RSC()) return false;
    const bool isOwed = package.RSC()->Type() == PackageType::LevelUp && !package.LevelupPackageAllRewarded();
    return isOwed || package.PurchasesLeft() > 0;
}

// One that gives something every day can be bought again when that is over; one for levels stays until all is given.
bool IsOver(PackageInstance& package) {
    if (package.id == PackageInfoPopupState::COSTUME_PACKAGE) {
        package.UpdatePurchaseState();
        return !package.isPurchase;
    }
    switch (package.RSC()->Type()) {
        case PackageType::LevelUp: return package.LevelupPackageAllRewarded();
        case PackageType::SupplyDivided: return package.endTime >= QFNetwork::EstimatedCurrentServerTime();
        default: return package.PurchasesLeft() < 1;
    }
}

}  // namespace

// --- By package

SUB_GAME_STATE PackageInfoPopupState::GetPackagePopupState(int32_t package_id) {
    const PackageDesign* design = PackageDesign::Of(package_id);
    return design ? design->popup : SUB_GAME_STATE{-1};
}

bool PackageInfoPopupState::HasPopup(int32_t package_id) {
    return PackageDesign::Of(package_id) != nullptr;
}

bool PackageInfoPopupState::IsOpen(int32_t package_id) {
    return HasPopup(package_id) && Game::IsStackedSubGameState(GetPackagePopupState(package_id));
}

void PackageInfoPopupState::OpenPopup(int32_t package_id) {
    const auto package = UserStat::MyStat().packageDic[package_id];
    if (HasPopup(package_id) && package && MayOpen(*package)) Game::PushSubGameState(GetPackagePopupState(package_id));
}

void PackageInfoPopupState::OnUpdatePopup(int32_t package_id) {
    if (!IsOpen(package_id)) return;
    auto& popup = dynamic_cast<PackageInfoPopupState&>(*Game::GetSubGSO(GetPackagePopupState(package_id)));
    popup.SetShopItem();
    UIManager::Instance().NoteChange();  // The second half of a double tap is not meant for the next purchase.
    popup.UpdatePopup();
}

// --- Its life

PackageInfoPopupState::PackageInfoPopupState(SUB_GAME_STATE id) : design_(PackageDesign::Of(id)) {
    bars = {.village = true};
}

std::shared_ptr<PackageInstance> PackageInfoPopupState::Instance() const {
    const auto package = UserStat::MyStat().packageDic[design_.package];
    return package && package->RSC() ? package : nullptr;
}

void PackageInfoPopupState::Start() {
    if (!Instance()) return Close();
    BindTap("00BG/CloseFrame/Button_Close", [this] { OnCloseButton(); }, kChoose);
    SetText("01Title/Text_Title", Instance()->RSC()->field_name);
    for (const auto& [path, key] : design_.words) SetTextById(path, key);
    SetNotification();
    ShowToggle();
    SetShopItem();
    UpdatePopup();
}

// Two packages share a texture.
void PackageInfoPopupState::LoadTexture() {
    if (!design_.background.empty())
        TexturesManager::Show(*this, kBackground, TexturePath(design_), {0, design_.half, 1, 0.5f});
}

void PackageInfoPopupState::UnLoadTexture() {
    if (!design_.background.empty()) TexturesManager::Hide(*this, kBackground, TexturePath(design_));
}

void PackageInfoPopupState::UpdatePopup() {
    if (!IsOver(*Instance())) return;
    Close(/*immediately=*/false);
    VillageSideIconManager::MarkPackageCollection();
}

// Two regions ask for the terms of purchases beside every offer.
void PackageInfoPopupState::SetNotification() const {
    const bool isChina = QFServerManager::IsChinaUserAndLanguage();
    if (!isChina && LocalizedText::GetLanguageCode() != "KOR") return;
    GameObject& object = Util::CreateObjectFromPrefab("Prefabs/ShopPackage_Notification");
    object.SetParentKeepLocal(RootObj());
    const ObjectPart notice(object);
    notice.SetActive("button", !isChina);
    notice.SetTextById("TextInfo", isChina ? "Common_ShopPolicyForVorad" : "Common_ShopPolicy");
    notice.BindTap("button", [] { QFWebView::Instance().OpenWithURLString(QFNetwork::ShopPolicyURL()); }, kChoose);
}

// --- Not again today

void PackageInfoPopupState::ShowToggle() {
    auto* toggle = RootObj()->FindOptional<Toggle>(kTodayToggle);
    if (!toggle) return;
    toggle->ShowOn(UserDataManager::CurrentUserData()->showOnToday->IsToday(design_.package));
    toggle->onChange.Set(this, &PackageInfoPopupState::OnShowOnTodayButton);
}

void PackageInfoPopupState::OnShowOnTodayButton(Control& control) {
    const bool isHidden = control.As<Toggle>().IsOn();
    UserDataManager::CurrentUserData()->showOnToday->SetByID(design_.package,
                                                             isHidden ? ShowOnTodayController::Today() : 0);
    if (isHidden) Close(/*immediately=*/false);
}

// --- Its offers

std::vector<const Shop*> PackageInfoPopupState::Offers() const {
    std::vector<const Shop*> offers;
    for (const PackageItem& item : Instance()->RSC()->itemList) offers.push_back(FindOffer(item.currency_id));
    return offers;
}

void PackageInfoPopupState::SetShopItem() {
    int32_t place = 0;
    for (const Shop* offer : Offers()) {
        GameObject* block = RootObj()->FindOptional(Format("{0}{1}", packageItemName, place));
        if (block && offer) FillBlock(ObjectPart(*block), *offer, place);
        ++place;
    }
}

void PackageInfoPopupState::FillBlock(const ObjectPart& block, const Shop& offer, int32_t place) {
    const Goods goods = GetShopItemList(offer);
    for (size_t i = 0; GameObject* frame = block.RootObj()->FindOptional(Format("{0}{1}", shopItemName, i)); ++i) {
        frame->SetActive(i < goods.size());
        if (i < goods.size()) SetItemInfo(ObjectPart(*frame), goods[i], place);
    }
    block.SetText(Format("{0}/Text", kPrice), LanguageCode::GetCurrencyValueByShopItem(offer));
    block.BindClick(kPrice, [this, &offer] { OnBuy(offer); });
    SetShopInfo(block, offer, place);
}

PackageInfoPopupState::Goods PackageInfoPopupState::GetShopItemList(const Shop& offer) const {
    Goods merged;
    for (const ShopItem& goods : offer.itemList) {
        const auto same = std::ranges::find_if(merged, [&](const ShopItem& other) { return IsSame(goods, other); });
        if (same == merged.end())
            merged.push_back(goods);
        else
            same->product_amount += goods.product_amount;
    }
    return merged;
}

void PackageInfoPopupState::SetItemInfo(const ObjectPart& frame, const ShopItem& goods, int32_t place) {
    ShowPicture(frame, "Icon", goods, place);
    frame.SetText("Text", design_.LabelOf(place, goods.index, goods));
    Tell(frame, goods, place);
}

void PackageInfoPopupState::Tell(const ObjectPart& frame, const ShopItem& goods, int32_t place,
                                 std::string_view when) const {
    const std::string label = design_.LabelOf(place, goods.index, goods);
    const std::string name =
        QFGoodsTypeInstance::GetGoodsName(static_cast<QFGoodsType::Type>(goods.product_type), goods.product_rsc_id);
    const std::string lead = !when.empty() ? Format("{0}: ", when) : goods.index == 0 ? "You get " : "";
    Says::On(*frame.RootObj(), Format("{0}{1}{2}", lead, label.starts_with(name) ? "" : name + ", ", label));
}

// A tap on it tells what the goods are.
void PackageInfoPopupState::ShowPicture(const ObjectPart& frame, std::string_view icon, const ShopItem& goods,
                                        int32_t place) const {
    const auto type = static_cast<QFGoodsType::Type>(goods.product_type);
    GoodsPicture::On(frame.Get(icon)).Show(type, goods.product_rsc_id);
    GameUI::ItemSimpleSummaryByImg(frame.Find(icon), type, goods.product_rsc_id);
    for (const PackageDesign::Picture& picture : design_.pictures) {
        if ((picture.offer != place && picture.offer >= 0) || picture.index != goods.index) continue;
        GameObject* node = frame.RootObj()->FindOptional(picture.node);
        if (!node) node = &frame.RootObj()->Parent()->Get(picture.node);
        GoodsPicture& own = GoodsPicture::On(*node);
        if (picture.image == 0) {
            own.Show(type, goods.product_rsc_id);
            if (!node->IsChildOf(*frame.RootObj())) Says::On(*node, " ");  // The goods are told already.
            continue;
        }
        own.Clear();
        const float size = node->Get<Sprite>("").height * 0.8f;
        ZORIconCreater::SetForcedZORIconPath(ZORIconCreater::SHOP_ICON, node, "Picture", picture.image, size, size);
    }
}

int32_t PackageInfoPopupState::BoughtCount(const Shop& offer) const {
    return Instance()->GetItemInfo(offer.id).count;
}

void PackageInfoPopupState::SetShopInfo(const ObjectPart& block, const Shop& offer, int32_t place) {
    using enum PackageDesign::SoldOut;
    if (design_.soldOut == Never) return;
    const PackageItem* item = PackageInstance::GetPackageItemRSC(offer.id);
    const int32_t limit = design_.soldOut == AtLimit && item ? item->purchase_limit : 1;
    const bool isSold = BoughtCount(offer) >= limit;
    ShowSoldOut(block, isSold);
    if (design_.soldOut != InOrder) return;
    const bool isLocked = !isSold && Instance()->purchase_count < place;
    block.SetActive("06Lock", isLocked);
    if (isLocked) block.SetActive(Format("{0}/Text", kPrice), false);
}

void PackageInfoPopupState::ShowSoldOut(const ObjectPart& block, bool isSold, std::string_view cover) {
    block.SetActive(Format("{0}/Text", kPrice), !isSold);
    block.SetActive("04Button/Text_SoldOut", isSold);
    block.SetActive(cover, isSold);
    if (GameObject* tag = block.RootObj()->FindOptional("SaleTag")) tag->SetActive(!isSold);
}

// --- Buying

bool PackageInfoPopupState::IsLimitReached(const Shop& offer) const {
    if (Instance()->RSC()->Type() == PackageType::LevelUp) return Instance()->PurchasesLeft() < 1;
    const PackageItem* item = PackageInstance::GetPackageItemRSC(offer.id);
    return item && BoughtCount(offer) >= item->purchase_limit;
}

bool PackageInfoPopupState::IsBuyCondition(const Shop& offer) const {
    if (design_.soldOut != PackageDesign::SoldOut::InOrder || Instance()->purchase_count >= offer.list_index)
        return true;
    GameUI::ToastPopupMessegeWithTextID("PackageStepUpPopupState_ErrorConditionBeforeItem");
    return false;
}

void PackageInfoPopupState::OnBuy(const Shop& offer) {
    if (IsLimitReached(offer))
        return GameUI::ToastPopupMessegeWithTextID("PackageGoodsPopupState_CannotPurchaseByLimitCount");
    const PackageItem* item = PackageInstance::GetPackageItemRSC(offer.id);
    if (item && IsBuyCondition(offer)) BuyPackageItem(*Instance()->RSC(), *item);
}

}  // namespace gh
