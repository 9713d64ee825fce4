#include "features/packages/screens/PackagePopups.h"

#include <tuple>

#include "data/schema/ShopRows.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/screens/PackageDesign.h"
#include "net/QFServerManager.h"
#include "player/GoodsRows.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const std::tuple<
    PopupClass<PackageLegendPopupState>, PopupClass<PackageMysteryPetPopupState>,
    PopupClass<PackageAncientPetPopupState>, PopupClass<PackageBlackFridayCatPopupState>,
    PopupClass<PackageRetentionFifteenDaysCrystalPopupState>, PopupClass<Package2YearAnniversaryPopupState>,
    PopupClass<PackageGodPiecePopupState>, PopupClass<PackageMoneyWithSealPopupState>,
    PopupClass<PackageBlessedHeroPopupState>, PopupClass<PackageAngelDevilPopupState>,
    PopupClass<PackageUpdateAnniversaryLimitedPopupState>, PopupClass<PackageRuneStoneImprovePopupState>,
    PopupClass<PackageUpdateSpecialEquipmentPopupState>, PopupClass<PackageStepUpPopupState>,
    PopupClass<PackageAnniversary3rdPopupState>, PopupClass<PackageAdvancesSoulsPopupState>,
    PopupClass<PackageTinkerPandaPopupState>, PopupClass<PackageSecretPandaPopupState>,
    PopupClass<PackageCardPopupState>, PopupClass<PackageSpecialLegendPopupState>,
    PopupClass<PackageCrazyEfficiencyPopupState>, PopupClass<PackageEquipmentPowerupPopupState>,
    PopupClass<PackageEquipmentTranscendPopupState>, PopupClass<PackageDiamondBonusPopupState>,
    PopupClass<PackageSpecialGoldPopupState>, PopupClass<PackageSpecialGrowthPopupState>,
    PopupClass<PackageSpecialHeroPopupState>, PopupClass<PackageSpecialJewelPopupState>,
    PopupClass<PackageSpecialPetPopupState>, PopupClass<PackageSpecialPowerupStonePopupState>,
    PopupClass<PackageSummonLightDarkHeroPopupState>, PopupClass<PackageThriftyPopupState>,
    PopupClass<PackageStarterOncePopupState>, PopupClass<PackageLegendOncePopupState>,
    PopupClass<PackageGodOncePopupState>, PopupClass<PackageMasterLevelCongraturationPopupState>,
    PopupClass<PackageMasterLevelSupportPopupState>, PopupClass<PackageRetentionThirtyDaysCrystalPopupState>,
    PopupClass<PackageLevelUp1PopupState>, PopupClass<PackageLevelUp2PopupState>>
    packagePopups;

using AmountDisplay = QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE;

std::string Times(int64_t amount) {
    return QFGoodsTypeInstance::GetGoodsAmountDisplay(AmountDisplay::MUL_AMOUNT, static_cast<double>(amount));
}

// Over all days.
int64_t TotalOf(const Shop& offer, QFGoodsType::Type type) {
    int64_t total = 0;
    for (const ShopItem& goods : offer.itemList) {
        if (goods.product_type == static_cast<int32_t>(type))
            total += int64_t{goods.product_amount} * goods.retention_count;
    }
    return total;
}

}  // namespace

// --- The levels of what is inside differ by region

void PackageTinkerPandaPopupState::Start() {
    PackagePopup::Start();
    if (!PopupState::IsOpen()) return;
    const bool isChina = QFServerManager::IsChinaServerAndLanguage();
    const ObjectPart goods(Get("02PackageItem/PackageGoodsItemContainer_0/01ItemList"));
    for (const auto& [frame, level] : {std::pair("Icon_Frame_1/Lv_Text", 5), std::pair("Icon_Frame_2/Lv_Text", 4)})
        goods.SetText(frame, isChina ? LocalizedText::Get("Common_LevelForVorad", level) : "Lv.5");
}

// --- For the player's level

PackageInfoPopupState::Goods PackageMasterLevelSupportPopupState::GetShopItemList(const Shop& offer) const {
    return Instance()->GetItemInfo(offer.id).CurrentItemInfo().RSCList();
}

int32_t PackageMasterLevelSupportPopupState::BoughtCount(const Shop& offer) const {
    return Instance()->GetItemInfo(offer.id).CurrentItemInfo().count;
}

// --- Day by day

void PackageRetentionFifteenDaysCrystalPopupState::SetItemInfo(const ObjectPart& frame, const ShopItem& goods,
                                                               int32_t place) {
    PackagePopup::SetItemInfo(frame, goods, place);
    const int32_t daily = place + 3;
    if (goods.index == daily) frame.SetTextById("bubble/Text", "PackageRetentionFifteenDaysCrystalPopupState_15Days");
}

void PackageRetentionThirtyDaysCrystalPopupState::SetShopInfo(const ObjectPart& block, const Shop& offer, int32_t) {
    const ObjectPart total(block.Get("ImageGroupTotal/ToTal"));
    total.SetText("Crystal/Text_Crystal", Times(TotalOf(offer, QFGoodsType::Type::CRYSTAL)));
    total.SetText("Diamond/Text_Diamond", Times(TotalOf(offer, QFGoodsType::Type::DIAMOND)));
}

void PackageRetentionThirtyDaysCrystalPopupState::SetItemInfo(const ObjectPart& frame, const ShopItem& goods,
                                                              int32_t place) {
    ShowPicture(frame, "Image", goods, place);
    ShowLabel(frame, goods, place);
    frame.SetText("Text_Title", goods.index == 0   ? LocalizedText::Get("Common_Immediately")
                                : goods.index == 1 ? LocalizedText::Get("Common_ThirtyDaysCrystal")
                                                   : "");
}

// --- From level to level

void PackageLevelUpPopupState::Start() {
    PackageInfoTimePopupState::Start();
    if (!PopupState::IsOpen()) return;
    const ShopItem* first = Instance()->FirstGoods();
    SetTextById("03Info/Text",
                Instance()->id == LEVELUP1 ? "PackageLevelUp1PopupState_PackageInfoText"
                                           : "PackageLevelUp2PopupState_PackageInfoText",
                first ? first->product_amount : 0);
}

void PackageLevelUpPopupState::OnCloseButton() {
    auto& isTold = UserDataManager::CurrentUserData()->levelupPackageCloseNotice;
    if (isTold()) return PackageInfoTimePopupState::OnCloseButton();
    isTold.Set(true);
    if (Instance()->PurchasesLeft() > 0)
        GameUI::OpenMessagePopupWithTextID("Common_Notice", "PackageInfoPopupState_OpenablePackageTabInShop",
                                           [this] { Close(/*immediately=*/false); });
}

void PackageLevelUpPopupState::SetShopInfo(const ObjectPart& block, const Shop&, int32_t) {
    ShowSoldOut(block, Instance()->PurchasesLeft() < 1, "04Button/FrameButton_normal/05SoldOut");
}

void PackageLevelUpPopupState::SetItemInfo(const ObjectPart& frame, const ShopItem& goods, int32_t place) {
    const auto type = static_cast<QFGoodsType::Type>(goods.product_type);
    const bool isNamed = type == QFGoodsType::Type::UNIT_APPOINT_FIXED || type == QFGoodsType::Type::UNIT_TICKET;
    ShowPicture(frame, "01ItemList/Icon/Icon_Sprite", goods, place);
    frame.SetText("01ItemList/RewardQty", isNamed ? "" : Times(goods.product_amount));
    frame.SetText("01ItemList/ItemName", isNamed ? QFGoodsTypeInstance::GetGoodsName(type, goods.product_rsc_id) : "");
    frame.SetText("02Level/Text", goods.index == 0 ? LocalizedText::Get("PackageLevelUpPopupState_ImmediatelyReward")
                                                   : LocalizedText::Get("PackageLevelUpPopupState_RewardAtLevel",
                                                                        goods.reference_value));

    const auto& offers = Instance()->subPackageList;
    const auto& paid =
        offers.empty() ? std::vector<PackageInstance::SubItemInfo>() : offers.front().subShopItemInfoList;
    frame.SetActive("05Get", goods.index < std::ssize(paid) && paid[goods.index].count > 0);
}

}  // namespace gh
