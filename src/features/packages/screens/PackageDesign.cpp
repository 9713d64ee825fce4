#include "features/packages/screens/PackageDesign.h"

#include <algorithm>

#include "data/schema/HeroRows.h"
#include "data/schema/ShopRows.h"
#include "features/packages/screens/PackageInfoPopupState.h"
#include "player/GoodsRows.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using enum SUB_GAME_STATE;
using enum PackageInfoPopupState::PACKAGE_UI_TYPE;
using enum PackageDesign::SoldOut;

constexpr std::string_view kTop = "01Title/Text_Info_Top", kBottom = "01Title/Text_Info_Bot",
                           kInfo = "01Title/Text_Info", kInfo2 = "01Title/Text_Info2";
constexpr std::string_view kOnce = "Common_BuyOnceGoods", kTwice = "Common_BuyTwoGoods";

constexpr std::string_view kRewardPicture = "01ItemList/Icon/Icon_Sprite";

// Crystals at every level but two, where a hero and a scroll are given.
const std::vector<PackageDesign::Picture> kLevelUpPictures{
    {0, 0, kRewardPicture, 10006}, {0, 1, kRewardPicture, 10004}, {0, 2, kRewardPicture, 10004},
    {0, 4, kRewardPicture, 10004}, {0, 5, kRewardPicture, 10004}, {0, 6, kRewardPicture, 10004},
    {0, 7, kRewardPicture, 10004}, {0, 8, kRewardPicture, 50901}};

const std::vector<PackageDesign> kDesigns{
    // --- For a time
    {LEGEND,
     PACKAGE_LEGEND_POPUP_STATE,
     "Popup_PackageGoods_18_19",
     0,
     {"N"},
     {{kBottom, kOnce}, {kTop, "PackageLegendPopupState_TitleChanceText"}}},
    {MYSTERY_PET,
     PACKAGE_MYSTERY_PET_POPUP_STATE,
     "Popup_PackageGoods_22_23",
     0.5f,
     {"N"},
     {{kInfo2, kOnce}, {kTop, "PackageMysteryPetPopupState_TitleChanceText"}}},
    {ANCIENT_PET,
     PACKAGE_ANCIENT_PET_POPUP_STATE,
     "Popup_PackageGoods_20_21",
     0.5f,
     {"N"},
     {{kBottom, kOnce}, {kTop, "PackageAncientPetPopupState_TitleChanceText"}},
     AfterOne,
     {{0, 1, "Icon_2"}, {0, 1, "Icon_3"}, {0, 1, "Icon_4"}}},
    {BLACKFRI_CAT,
     PACKAGE_BLACKFRIDAY_CAT_POPUP_STATE,
     "Popup_PackageGoods_24_25",
     0.5f,
     {"N"},
     {{kBottom, kOnce}},
     AfterOne,
     {{0, 0, "Icon1", 20005}, {0, 0, "Icon2", 20006}, {1, 0, "Icon1", 10005}, {1, 0, "Icon2", 10006}}},
    {RETENTION_15DAY_CRYSTAL,
     PACKAGE_RETENTION_15DAY_CRYSTAL_POPUP_STATE,
     "Popup_PackageGoods_26_27",
     0,
     {"NNNN-", "NNNNN-", "NNNN-"},
     {{kTop, "PackageRetentionFifteenDaysCrystalPopupState_TitleChanceText"},
      {kBottom, "PackageRetentionFifteenDaysCrystalPopupState_PurchasableOnlyOnce"}},
     Never},
    {TWOYEAR_ANNIVERSARY,
     PACKAGE_2YEAR_ANNYVERSARY_POPUP_STATE,
     "Popup_PackageGoods_26_27",
     0.5f,
     {"KKNNN-"},
     {{kBottom, "Package2YearAnniversaryPopupState_BuyOnceGoods"},
      {kTop, "Package2YearAnniversaryPopupState_TitleChanceText"}}},
    {GOD_PIECE,
     PACKAGE_GOD_PIECE_POPUP_STATE,
     "Popup_PackageGoods_2_3",
     0,
     {"NNNN-"},
     {{kBottom, kOnce}, {kTop, "PackageMythologyHeroPiecePopupState_TitleChanceText"}}},
    {MONEY_WITH_SEAL,
     PACKAGE_MONEY_WITH_SEAL_POPUP_STATE,
     "Popup_PackageGoods_4_9",
     0,
     {"KKNNN-"},
     {{kBottom, kOnce}, {kTop, "PackageGoodsBonusPopupState_TitleChanceText"}}},
    {BLESSED_HERO,
     PACKAGE_BLESSED_HERO_POPUP_STATE,
     "Popup_PackageGoods_15_17",
     0,
     {"NNNNN-"},
     {{kBottom, kOnce}, {kTop, "PackageBlessHeroPopupState_TitleChanceText"}},
     AfterOne,
     {{-1, 0, "MainGoodsImage/Icon1"},
      {-1, 1, "MainGoodsImage/Icon2"},
      {-1, 2, "MainGoodsImage/Icon3"},
      {0, 3, "MainGoodsImage/Icon5", 10004},
      {1, 3, "MainGoodsImage/Icon6", 10005},
      {1, 3, "MainGoodsImage/Icon7", 10004},
      {2, 3, "MainGoodsImage/Icon6", 10006},
      {2, 3, "MainGoodsImage/Icon7", 10004}}},
    {ANGEL_DEVIL,
     PACKAGE_ANGEL_DEVIL_POPUP_STATE,
     "Popup_PackageGoods_18_19",
     0.5f,
     {"N"},
     {{kBottom, kOnce}, {kTop, "PackageDemonAngelPopupState_TitleChanceText"}},
     AfterOne,
     {{1, 4, "Image", 50900}, {2, 6, "Image", 50935}}},
    {UPDATE_ANNIVERSARY_LIMITED,
     PACKAGE_UPDATE_ANNIVERSARY_LIMITED_POPUP_STATE,
     "Popup_PackageGoods_28_29",
     0.5f,
     {"N"},
     {{kBottom, kTwice}, {kTop, "PackageUpdateAnniversaryLimitedPopupState_TitleChanceText"}},
     AtLimit},
    {RUNESTONE_IMPROVE,
     PACKAGE_RUNESTONE_IMPROVE_POPUP_STATE,
     "Popup_PackageGoods_30_31",
     0,
     {"NNNNN-"},
     {{kBottom, kOnce}, {kTop, "PackageRuneStoneImprovePopupState_TitleChanceText"}}},
    {UPDATE_SPECIAL_EQUIPMENT,
     PACKAGE_UPDATE_SPECIAL_EQUIPMENT_POPUP_STATE,
     "Popup_PackageGoods_34_35",
     0.5f,
     {"N"},
     {{kInfo, kTwice}, {kTop, "PackageUpdateSpecialEquipmentPopupState_TitleChanceText"}},
     AtLimit},
    {STEP_UP_PACKAGE, PACKAGE_STEPUP_POPUP_STATE, "Popup_PackageGoods_36_37", 0.5f, {"N"}, {{kInfo, kOnce}}, InOrder},
    {ANNIVERSARY_3RD,
     PACKAGE_ANNIVERSARY_3RD_POPUP_STATE,
     "Popup_1yearAnniversaryEvent",
     0.5f,
     {"NNNNN-"},
     {{kBottom, kOnce}}},
    {ADVANCES_SOULS,
     PACKAGE_ADVANCES_SOULS_POPUP_STATE,
     "Popup_PackageGoods_1Crytsal",
     0,
     {"NNNNN-"},
     {{kBottom, "Package2YearAnniversaryPopupState_BuyOnceGoods"}}},
    {TINKER_PANDA, PACKAGE_TINKER_PANDA_POPUP_STATE, "Popup_PackageGoods_26_27", 0.5f, {"N"}, {{kBottom, kOnce}}},
    {SECRET_PANDA, PACKAGE_SECRET_PANDA_POPUP_STATE, "Popup_PackageGoods_22_23", 0, {"N"}, {{kBottom, kOnce}}},
    {CARD_PACKAGE, PACKAGE_CARD_POPUP_STATE, "Popup_PackageGoods_38_39", 0.5f, {"N"}, {{kBottom, kOnce}}},
    {SPECIAL_LEGEND, PACKAGE_SPECIAL_LEGEND_POPUP_STATE, "Popup_PackageGoods_40_41", 0, {"N"}, {{kBottom, kOnce}}},
    {CRAZY_EFFICIENCY,
     PACKAGE_CRAZY_EFFICIENCY_POPUP_STATE,
     "Popup_PackageGoods_40_41",
     0.5f,
     {"N"},
     {{kBottom, kOnce}}},
    {EQUIPMENT_POWERUP,
     PACKAGE_EQUIPMENT_POWERUP_POPUP_STATE,
     "Popup_PackageGoods_10_12",
     0.5f,
     {"NNNNN-"},
     {{kBottom, kOnce}}},
    {EQUIPMENT_TRANSCEND,
     PACKAGE_EQUIPMENT_TRANSCEND_POPUP_STATE,
     "Popup_PackageGoods_34_35",
     0,
     {"NNNN-"},
     {{kBottom, kOnce}}},
    {DIAMOND_BONUS,
     PACKAGE_DIAMOND_BONUS_POPUP_STATE,
     "Popup_PackageGoods_42_43",
     0.5f,
     {"KNN-"},
     {{kBottom, kOnce}, {kTop, "PackageGoodsBonusPopupState_TitleChanceText"}}},
    {COSTUME_PACKAGE,
     PACKAGE_COSTUME_POPUP_STATE,
     "Popup_PackageGoods_24_25",
     0,
     {"N"},
     {{kBottom, "PackageCostumePopupState_NotUnitBuyCostume"}}},

    // --- A few times in each period
    {SPECIAL_GOLD, PACKAGE_SPECIAL_GOLD_POPUP_STATE, "Popup_PackageGoods_15_17", 0.5f, {"N"}, {}, Never},
    {SPECIAL_GROWTH, PACKAGE_SPECIAL_GROWTH_POPUP_STATE, "Popup_PackageGoods_32_33", 0.5f, {"N"}, {}, Never},
    {SPECIAL_HERO, PACKAGE_SPECIAL_HERO_POPUP_STATE, "Popup_PackageGoods_13_14", 0.5f, {"HHN"}, {}, Never},
    {SPECIAL_JEWEL_IMPROVE, PACKAGE_SPECIAL_JEWEL_IMPROVE_POPUP_STATE, "Popup_PackageGoods_32_33", 0, {"N"}, {}, Never},
    {SPECIAL_PET, PACKAGE_SPECIAL_PET_POPUP_STATE, "Popup_PackageGoods_20_21", 0, {"N"}, {{kBottom, kOnce}}, Never},
    {SPECIAL_POWERUP_STONE, PACKAGE_SPECIAL_POWERUP_STONE_POPUP_STATE, "Popup_PackageGoods_10_12", 0, {"N"}, {}, Never},
    {SPECIAL_LIGHTDARK, PACKAGE_SPECIAL_LIGHTDARK_HERO_POPUP_STATE, "Popup_PackageGoods_13_14", 0, {"N"}, {}, Never},
    {THRIFTY, PACKAGE_THRIFTY_POPUP_STATE, "Popup_PackageGoods_4_9", 0.5f, {"N"}, {}, Never},

    // --- At all times
    {LEVELUP1, PACKAGE_LEVELUP1_POPUP_STATE, "", 0, {"N"}, {}, AfterOne, kLevelUpPictures},
    {LEVELUP2, PACKAGE_LEVELUP2_POPUP_STATE, "", 0, {"N"}, {}, AfterOne, kLevelUpPictures},
    {STARTER_ONCE,
     PACKAGE_STARTER_ONCE_POPUP_STATE,
     "Popup_PackageGoods_2_3",
     0.5f,
     {"NNNN-"},
     {{kInfo, kOnce}},
     AfterOne,
     {{0, 0, "Icon1", 20006}, {0, 0, "Icon2", 20006}, {1, 1, "Icon", 50910}, {2, 0, "Icon", 50902}}},
    {LEGEND_ONCE,
     PACKAGE_LEGEND_ONCE_POPUP_STATE,
     "Popup_PackageGoods_28_29",
     0,
     {"NNNNN-"},
     {{kInfo, kOnce}},
     AfterOne,
     {{0, 0, "Icon", 51040}, {2, 0, "Icon", 50901}}},
    {GOD_ONCE, PACKAGE_GOD_ONCE_POPUP_STATE, "Popup_PackageGoods_30_31", 0.5f, {"NNNNN-"}, {{kInfo, kOnce}}},
    {RETENTION_30DAY_CRYSTAL,
     PACKAGE_RETENTION_30DAY_CRYSTAL_POPUP_STATE,
     "Popup_PackageGoods_1Crytsal",
     0.5f,
     {"N", "NNNNHN", "N"},
     {{kInfo2, "Common_PurchasableOnlyOnce"}},
     Never,
     {{0, 0, "Image", 10005},
      {1, 0, "Image", 10006},
      {-1, 1, "Image", 10003},
      {-1, 3, "Image", 40002},
      {1, 4, "Image", 50934}}},
    {MASTERLEVEL_SUPPORT,
     PACKAGE_MASTERLEVEL_SUPPORT_POPUP_STATE,
     "Popup_PackageGoods_38_39",
     0,
     {"N"},
     {{kBottom, "PackageMasterLevelSupportPopupState_BuyOnceGoods"}}},
    {MASTERLEVEL_CONGRATURATION,
     PACKAGE_MASTERLEVEL_CONGRATURATION_POPUP_STATE,
     "Popup_PackageGoods_38_39",
     0,
     {"N"},
     {{kBottom, kOnce}}},
};

// "Hero with five stars x1"
std::string HeroLabel(const ShopItem& goods) {
    const FixedUnitInfo* hero = FindGoodsRow(&GhRSC::fixed_unit_info, goods.product_rsc_id);
    return hero ? LocalizedText::Get("Common_QualityDarkDevilWithCount", hero->quality, goods.product_amount) : "";
}

template <class Text>
auto At(const Text& texts, int32_t place) {
    return texts[std::min<size_t>(place, texts.size() - 1)];
}

}  // namespace

const PackageDesign* PackageDesign::Of(int32_t packageId) {
    const auto design = std::ranges::find(kDesigns, packageId, &PackageDesign::package);
    return design == kDesigns.end() ? nullptr : &*design;
}

const PackageDesign& PackageDesign::Of(SUB_GAME_STATE popup) {
    return *std::ranges::find(kDesigns, popup, &PackageDesign::popup);
}

std::string PackageDesign::LabelOf(int32_t offer, int32_t index, const ShopItem& goods) const {
    using enum QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE;
    const auto type = static_cast<QFGoodsType::Type>(goods.product_type);
    const auto label = [&](auto display, int32_t rscId) {
        return QFGoodsTypeInstance::GetGoodsAmountDisplay(display, goods.product_amount, type, rscId);
    };
    switch (FormOf(offer, index)) {
        case 'N': return label(NAME_MUL_AMOUNT, goods.product_rsc_id);
        case 'K': return label(NAME_MUL_AMOUNT, 0);  // Only its kind.
        case 'H': return HeroLabel(goods);
        default: return {};
    }
}

char PackageDesign::FormOf(int32_t offer, int32_t index) const {
    return At(At(labels, offer), index);
}

}  // namespace gh
