/*
 * Registers the package popups under their template names and fills in those whose content needs
 * more than the base draws. SetShopInfo works on the block of an offer and SetItemInfo on the
 * frame of one goods entry, while Times turns amounts into text, after TotalOf has added them up
 * where a sum over days is shown. The Start overrides let the base start first and go on only if
 * the popup is still open.
 */
#include "features/packages/screens/PackagePopups.h"

#include "data/schema/ShopRows.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/screens/PackageDesign.h"
#include "net/QFServerManager.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

// The value is never read here: it exists so that its initialiser runs and makes the
// registrations. PackageLevelUpPopupState has no line because it serves only as the base of the
// two level-up popups.
const bool registered = [] {
    PopupClass<PackageLegendPopupState>("Popup_PackageGoods_19Legend");
    PopupClass<PackageMysteryPetPopupState>("Popup_PackageGoods_26MysteryPet");
    PopupClass<PackageAncientPetPopupState>("Popup_PackageGoods_25AncientPet");
    PopupClass<PackageBlackFridayCatPopupState>("Popup_PackageGoods_28BlackFridayCat");
    PopupClass<PackageRetentionFifteenDaysCrystalPopupState>("Popup_PackageGoods_31Limited");
    PopupClass<Package2YearAnniversaryPopupState>("Popup_PackageGoods_30TwoYearAnniversary");
    PopupClass<PackageGodPiecePopupState>("Popup_PackageGoods_32GodPiece");
    PopupClass<PackageMoneyWithSealPopupState>("Popup_PackageGoods_33MoneyWithSeal");
    PopupClass<PackageBlessedHeroPopupState>("Popup_PackageGoods_35BlessedHero");
    PopupClass<PackageAngelDevilPopupState>("Popup_PackageGoods_36AngelDevil");
    PopupClass<PackageUpdateAnniversaryLimitedPopupState>("Popup_PackageGoods_37UpdateLimited");
    PopupClass<PackageRuneStoneImprovePopupState>("Popup_PackageGoods_40RuneStone");
    PopupClass<PackageUpdateSpecialEquipmentPopupState>("Popup_PackageGoods_39UpdateEquip");
    PopupClass<PackageStepUpPopupState>("Popup_PackageGoods_3Stepup");
    PopupClass<PackageAnniversary3rdPopupState>("Popup_PackageGoods_41 3YearEvent");
    PopupClass<PackageAdvancesSoulsPopupState>("Popup_PackageGoods_42Advence");
    PopupClass<PackageTinkerPandaPopupState>("Popup_PackageGoods_27Panda1");
    PopupClass<PackageSecretPandaPopupState>("Popup_PackageGoods_27Panda2");
    PopupClass<PackageCardPopupState>("Popup_PackageGoods_43Card");
    PopupClass<PackageSpecialLegendPopupState>("Popup_PackageGoods_45SpecialSummon");
    PopupClass<PackageCrazyEfficiencyPopupState>("Popup_PackageGoods_46Efficiency");
    PopupClass<PackageEquipmentPowerupPopupState>("Popup_PackageGoods_47EquipPowerup");
    PopupClass<PackageEquipmentTranscendPopupState>("Popup_PackageGoods_48EquipTranscend");
    PopupClass<PackageDiamondBonusPopupState>("Popup_PackageGoods_49Diamond");
    PopupClass<PackageSpecialGoldPopupState>("Popup_PackageGoods_15SpecialGold");
    PopupClass<PackageSpecialGrowthPopupState>("Popup_PackageGoods_16SpecialGrowth");
    PopupClass<PackageSpecialHeroPopupState>("Popup_PackageGoods_13SummonHero");
    PopupClass<PackageSpecialJewelPopupState>("Popup_PackageGoods_12SpecialJewel");
    PopupClass<PackageSpecialPetPopupState>("Popup_PackageGoods_24SpecialPet");
    PopupClass<PackageSpecialPowerupStonePopupState>("Popup_PackageGoods_22SpecialPowerUpStone");
    PopupClass<PackageSummonLightDarkHeroPopupState>("Popup_PackageGoods_14SummonHero_LightDark");
    PopupClass<PackageThriftyPopupState>("Popup_PackageGoods_4Monthly");
    PopupClass<PackageStarterOncePopupState>("Popup_PackageGoods_2StarterOnce");
    PopupClass<PackageLegendOncePopupState>("Popup_PackageGoods_8LegendOnce");
    PopupClass<PackageGodOncePopupState>("Popup_PackageGoods_23GodOnce");
    PopupClass<PackageMasterLevelCongraturationPopupState>("Popup_PackageGoods_44Lunique2");
    PopupClass<PackageMasterLevelSupportPopupState>("Popup_PackageGoods_44Lunique1");
    PopupClass<PackageRetentionThirtyDaysCrystalPopupState>("Popup_PackageGoods_1Crytsal");
    PopupClass<PackageLevelUp1PopupState>("Popup_PackageGoods_20LevelUp1");
    PopupClass<PackageLevelUp2PopupState>("Popup_PackageGoods_21LevelUp2");
    return true;
}();

using AmountDisplay = QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE;

std::string Times(int64_t amount) {
    return QFGoodsTypeInstance::GetGoodsAmountDisplay(AmountDisplay::MUL_AMOUNT, static_cast<double>(amount));
}

// Over all days.
int64_t TotalOf(const Shop& offer, QFGoodsType::Type type) {
    // One factor is widened to 64 bits before the product, so a large amount times many days can't
    // overflow 32 bits. Amounts of 50 and 20 with retention counts of 30 and 1 give 1500 + 20 =
    // 1520.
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
    // If the server and language are Chinese, the first frame reads level 5 and the second level 4
    // through the localized text; otherwise both read Lv.5 and the number in the pair goes unused.
    for (const auto& [frame, level] : {std::pair("Icon_Frame_1/Lv_Text", 5), std::pair("Icon_Frame_2/Lv_Text", 4)})
        goods.SetText(frame, isChina ? LocalizedText::Get("Common_LevelForVorad", level) : "Lv.5");
}

// --- For the player's level

PackageInfoPopupState::Goods PackageMasterLevelSupportPopupState::GetShopItemList(const Shop& offer) const {
    // Takes the goods from the current item info of the offer and not from offer.itemList.
    // BoughtCount reads the same entry, which keeps the goods and their count together.
    return Instance()->GetItemInfo(offer.id).CurrentItemInfo().RSCList();
}

int32_t PackageMasterLevelSupportPopupState::BoughtCount(const Shop& offer) const {
    return Instance()->GetItemInfo(offer.id).CurrentItemInfo().count;
}

// --- Day by day

void PackageRetentionFifteenDaysCrystalPopupState::SetItemInfo(const ObjectPart& frame, const ShopItem& goods,
                                                               int32_t place) {
    PackagePopup::SetItemInfo(frame, goods, place);
    // The bubble is written only where the index is three above the place: at place 0 index 3
    // matches, at place 2 index 5. Other frames keep what the base drew.
    const int32_t daily = place + 3;
    if (goods.index != daily) return;
    const std::string when = LocalizedText::Get("PackageRetentionFifteenDaysCrystalPopupState_15Days");
    frame.SetText("bubble/Text", when);
    Tell(frame, goods, place, when);
}

void PackageRetentionThirtyDaysCrystalPopupState::SetShopInfo(const ObjectPart& block, const Shop& offer, int32_t) {
    const ObjectPart total(block.Get("ImageGroupTotal/ToTal"));
    total.SetText("Crystal/Text_Crystal", Times(TotalOf(offer, QFGoodsType::Type::CRYSTAL)));
    total.SetText("Diamond/Text_Diamond", Times(TotalOf(offer, QFGoodsType::Type::DIAMOND)));
}

// Draws the frame without calling the inherited SetItemInfo, so the picture, the label and Tell
// must be handled here.
void PackageRetentionThirtyDaysCrystalPopupState::SetItemInfo(const ObjectPart& frame, const ShopItem& goods,
                                                              int32_t place) {
    // A retention_type of 0 means at once; every other value gets the thirty-day text.
    const std::string when =
        LocalizedText::Get(goods.retention_type == 0 ? "Common_Immediately" : "Common_ThirtyDaysCrystal");
    ShowPicture(frame, "Image", goods, place);
    frame.SetText("Text", Design().LabelOf(place, goods.index, goods));
    // Indexes 0 and 1 show the title and from 2 on it is blank, while Tell still gets the full
    // text.
    frame.SetText("Text_Title", goods.index > 1 ? "" : when);  // It stands for those below it.
    Tell(frame, goods, place, when);
}

// --- From level to level

void PackageLevelUpPopupState::Start() {
    PackageInfoTimePopupState::Start();
    if (!PopupState::IsOpen()) return;
    const ShopItem* first = Instance()->FirstGoods();
    // Any id but LEVELUP1 takes the text of the second package, so a third level-up package would
    // need its own case. A package without goods passes 0 as the amount.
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
    // These two types are shown by name and the rest by amount. The field not in use is set to
    // empty, so that no earlier text stays in it.
    const bool isNamed = type == QFGoodsType::Type::UNIT_APPOINT_FIXED || type == QFGoodsType::Type::UNIT_TICKET;
    ShowPicture(frame, "01ItemList/Icon/Icon_Sprite", goods, place);
    frame.SetText("01ItemList/RewardQty", isNamed ? "" : Times(goods.product_amount));
    frame.SetText("01ItemList/ItemName", isNamed ? QFGoodsTypeInstance::GetGoodsName(type, goods.product_rsc_id) : "");
    // Index 0 is given at once; for the others the level comes from reference_value, so a 30 there
    // is passed on as level 30.
    const std::string when = goods.index == 0
                                 ? LocalizedText::Get("PackageLevelUpPopupState_ImmediatelyReward")
                                 : LocalizedText::Get("PackageLevelUpPopupState_RewardAtLevel", goods.reference_value);
    frame.SetText("02Level/Text", when);
    Tell(frame, goods, place, when);

    const auto& offers = Instance()->subPackageList;
    // The conditional yields a temporary in both cases, an empty list or a copy of the offer's,
    // and the const reference keeps it alive to the end of the method.
    const auto& paid =
        offers.empty() ? std::vector<PackageInstance::SubItemInfo>() : offers.front().subShopItemInfoList;
    // goods.index is the position in the first offer's list, and the bound is tested before the
    // access: with two entries, index 1 is looked up and index 2 switches the mark off.
    frame.SetActive("05Get", goods.index < std::ssize(paid) && paid[goods.index].count > 0);
}

}  // namespace gh
