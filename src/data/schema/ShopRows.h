#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/QFGoodsType.h"
#include "data/schema/RowMap.h"

namespace gh {

// One of the goods that make up an offer.
struct ShopItem {
    enum class BonusType { MainGoods = 0, BonusGoods = 1, OnlyOneGoods = 2 };

    int32_t id = 0;
    int32_t index = 0;
    int32_t product_type = 0;  // a QFGoodsType::Type
    int32_t product_amount = 0;
    int32_t product_rsc_id = 0;
    int32_t bonus = 0;  // a BonusType
    int32_t provision_type = 0;
    int32_t retention_type = 0;
    int32_t retention_count = 0;
    int32_t fixed_product = 0;
    int32_t reference_value = 0;
    int32_t reference_value2 = 0;

    BonusType Bonus() const { return static_cast<BonusType>(bonus); }

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "index", index);
        f(3, "product_type", product_type);
        f(4, "product_amount", product_amount);
        f(5, "product_rsc_id", product_rsc_id);
        f(6, "bonus", bonus);
        f(7, "provision_type", provision_type);
        f(8, "retention_type", retention_type);
        f(9, "retention_count", retention_count);
        f(10, "fixed_product", fixed_product);
        f(11, "reference_value", reference_value);
        f(12, "reference_value2", reference_value2);
    }
};

// An offer of the shop.
struct Shop {
    enum class CurrencyType {
        Cash = 70,
        Crystal = 1,
        FriendPoint = 5,
        Gold = 2,
        Diamond = 9,
        PetPoint = 14,
        GachaPoint = 120,
        GachaEquipment_5_6 = 60,
        GachaEquipment_6_6 = 61,
        CostumePoint = 28,
        EventLegendGachaPoint = 59,
        EventPetGachaPoint = 75,
    };

    Shop() = default;
    // A price in Cash is given in hundredths.
    Shop(int32_t id, int32_t group, int32_t product_count, int32_t currency_type, float currency_amount,
         int32_t list_index, int32_t img_id, int32_t sub_popup_id, std::string log_product_name,
         int32_t currency_rsc_id);

    int32_t id = 0;
    int32_t group = 0;
    int32_t product_count = 0;
    int32_t currency_type = 0;  // a CurrencyType
    float currency_amount = 0;  // the price
    std::vector<ShopItem> itemList;
    int32_t list_index = 0;
    int32_t img_id = 0;
    int32_t sub_popup_id = 0;
    std::optional<std::string> log_product_name;
    int32_t currency_rsc_id = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    std::string field_detail;

    CurrencyType Currency() const { return static_cast<CurrencyType>(currency_type); }
    // The kind and amount of the main goods, which are the first item, and how many more of them come as a bonus.
    QFGoodsType::Type Type() const;
    int32_t QTY() const;
    int32_t QTY_BONUS() const;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "group", group);
        f(3, "product_count", product_count);
        f(4, "currency_type", currency_type);
        f(5, "currency_amount", currency_amount);
        f(6, "itemList", itemList);
        f(7, "list_index", list_index);
        f(8, "img_id", img_id);
        f(9, "sub_popup_id", sub_popup_id);
        f(10, "log_product_name", log_product_name);
        f(11, "currency_rsc_id", currency_rsc_id);
    }
};

struct ShopProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1009;

    std::vector<Shop> list;

    void Fields(auto& f) { f(1, "list", list); }
};

struct ShopDetailProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1010;

    std::vector<ShopItem> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// One purchase within a package.
struct PackageItem {
    enum class PurchasePatternType {
        None = 0,
        FreeAndPurchasableInCoolTime = 1,
        PurchaseAndPurchasableAfterCoolTime = 2,
        PurchaseAndPurchasableAfterMidnight = 3
    };

    int32_t id = 0;
    int32_t index = 0;
    int32_t currency_id = 0;
    int32_t product_type = 0;  // a PurchasePatternType
    int32_t cooldown = 0;
    int32_t purchase_limit = 0;

    PurchasePatternType PurchasePattern() const { return static_cast<PurchasePatternType>(product_type); }

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "index", index);
        f(3, "currency_id", currency_id);
        f(4, "product_type", product_type);
        f(5, "cooldown", cooldown);
        f(6, "purchase_limit", purchase_limit);
    }
};

// A package of the shop, and when it is on sale.
struct Package {
    enum class PackageType {
        Starter = 1,
        Limited = 2,
        Bonus = 3,
        Event = 4,
        Diamond = 5,
        SupplyDivided = 6,
        PaidCoolTime = 7,
        FreeCoolTime = 8,
        Expert = 9,
        Special = 10,
        LevelUp = 11,
        Legendary = 12,
        Pet = 13,
        StepUp = 15,
        LevelStepUp = 16,
    };

    enum class PeriodType {
        NotSale = 0,
        Always = 1,
        FirstOfHalfMonth = 2,
        SecondOfHalfMonth = 3,
        Monthly = 4,
        FromAdmin = 5,
        FromMondayToSunday = 6,
        Daily = 7,
        DailyAfterUnlimited = 8,
    };

    enum class OpenCondition {
        NotSale = 0,
        Always = 1,
        UserLevelAnd7Days = 2,
        AlwaysUntilSale = 3,
        UntilStarterOrLevel = 4,
        StarterUserLevelFromTo = 5,
        ExpertUserLevelFromTo = 6,
        LvPackage1UserLevelFromTo = 7,
        LvPackage2UserLevelFromTo = 8,
        LegendaryUserLevelFromTo = 9,
        FromMasterUserLevel = 10,
    };

    enum class PopupOpenCondition {
        None = 0,
        Login = 1,
        LoginUntilSale = 2,
        DailyOnWorldMap = 3,
        DailyOnShop = 4,
        OnVillageAfterStarterLevelUp = 5,
        OnClosePostBoxWithoutRetention = 6,
        OnVillageAfterExpertLevelUp = 7,
        OnShopAfterLogin = 8,
        LoginUntilWeek = 9,
        OnVillageAfterLegendaryLevelUp = 10,
    };

    int32_t id = 0;
    int32_t package_type = 0;  // a PackageType
    int32_t period_type = 0;   // a PeriodType
    int32_t shop_list_count = 0;
    int32_t purchase_limit = 0;
    int32_t condition_open = 0;  // an OpenCondition
    int32_t condition_pop = 0;   // a PopupOpenCondition
    int32_t condition_value = 0;
    std::vector<PackageItem> itemList;
    int32_t img_id = 0;
    int32_t condition_priority = 0;
    int32_t show_priority = 0;
    bool combine_package = false;

    // Not in the file: the client fills these.
    std::string field_name;
    std::string field_detail;

    PackageType Type() const { return static_cast<PackageType>(package_type); }
    PeriodType Period() const { return static_cast<PeriodType>(period_type); }
    OpenCondition ConditionOpen() const { return static_cast<OpenCondition>(condition_open); }
    PopupOpenCondition ConditionPopup() const { return static_cast<PopupOpenCondition>(condition_pop); }

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "package_type", package_type);
        f(3, "period_type", period_type);
        f(4, "shop_list_count", shop_list_count);
        f(5, "purchase_limit", purchase_limit);
        f(6, "condition_open", condition_open);
        f(7, "condition_pop", condition_pop);
        f(8, "condition_value", condition_value);
        f(9, "itemList", itemList);
        f(10, "img_id", img_id);
        f(11, "condition_priority", condition_priority);
        f(12, "show_priority", show_priority);
        f(13, "combine_package", combine_package);
    }
};

struct ShopPackageProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1041;

    std::vector<Package> list;

    void Fields(auto& f) { f(1, "list", list); }
};

struct ShopPackageDetailProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1042;

    std::vector<PackageItem> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// A product of the phone's store.
struct InAppInfo {
    enum class MarketType { Apple = 1, Google = 2, Crest = 3 };

    int32_t id = 0;
    int32_t market = 0;  // a MarketType
    int32_t index = 0;
    std::optional<std::string> product_id;
    float price = 0;
    int32_t currency_id = 0;

    MarketType Market() const { return static_cast<MarketType>(market); }

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "market", market);
        f(3, "index", index);
        f(4, "product_id", product_id);
        f(5, "price", price);
        f(6, "currency_id", currency_id);
    }
};

struct InAppInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1045;

    std::vector<InAppInfo> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// How amounts of a store currency are shown.
struct CurrencyCode {
    int32_t id = 0;
    std::optional<std::string> code;
    std::optional<std::string> format_str;  // holds "{0}" for the amount

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "code", code);
        f(3, "format_str", format_str);
    }
};

struct CurrencyCodeProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1091;

    std::vector<CurrencyCode> list;

    // The format of amounts in this currency. An unknown one is shown with its code in front.
    std::string GetFormatedStringByCode(std::string_view code) const;

    void Fields(auto& f) { f(1, "list", list); }
};

struct ShopGoodsEtcInfo {
    int32_t bless_rate = 0;

    void Fields(auto& f) { f(1, "bless_rate", bless_rate); }
};

struct ShopGoodsEtcProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1083;

    RowMap<int32_t, ShopGoodsEtcInfo> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A limit on how often the player may do something.
struct VoradSummonLimit {
    enum class ACTION_TYPE {
        SUMMON_AT_STORE = 1,
        SUMMON_TICKET_UNIT = 2,
        SUMMON_TICKET_JEWEL = 3,
        SUMMON_TICKET_EQUIPMENT = 4,
        BLACKMARKET_REFRESH = 5,
        EQUIPMENT_POWERUP = 6,
        SUMMON_TICKET_PET = 7,
        RUNE_TICKET = 8,
        RUNE_POWERUP = 9,
        SUMMON_TICKET_UNIT_ADVANCES_SOUL = 10,
    };

    int32_t id = 0;
    int32_t action_id = 0;  // an ACTION_TYPE
    int32_t rsc_id = 0;
    int32_t limit_count = 0;

    // Not in the file: the client fills it.
    int32_t count = 0;  // the uses so far

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "action_id", action_id);
        f(3, "rsc_id", rsc_id);
        f(4, "limit_count", limit_count);
    }
};

struct VoradSummonLimitProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1086;

    std::vector<VoradSummonLimit> list;

    // None for an action without a limit. Refreshing the black market and powering up have one limit for all goods.
    VoradSummonLimit* GetLimitInfo(VoradSummonLimit::ACTION_TYPE type, int32_t rsc_id);

    void Fields(auto& f) { f(1, "list", list); }
};

// A booster that raises a yield for some time.
struct BoostItem {
    int32_t boost_rsc_id = 0;
    int32_t boost_type = 0;
    int32_t boost_amount = 0;
    int32_t boost_time = 0;
    int32_t img_id = 0;

    void Fields(auto& f) {
        f(1, "boost_rsc_id", boost_rsc_id);
        f(2, "boost_type", boost_type);
        f(3, "boost_amount", boost_amount);
        f(4, "boost_time", boost_time);
        f(5, "img_id", img_id);
    }
};

struct BoostProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1031;

    RowMap<int32_t, BoostItem> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct GachaPoint {
    int32_t gacha_point_rsc_id = 0;
    int32_t img_id = 0;

    // Not in the file: the client fills it.
    std::string field_name;

    void Fields(auto& f) {
        f(1, "gacha_point_rsc_id", gacha_point_rsc_id);
        f(2, "img_id", img_id);
    }
};

struct GachaPointProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1171;

    RowMap<int32_t, GachaPoint> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

}  // namespace gh
