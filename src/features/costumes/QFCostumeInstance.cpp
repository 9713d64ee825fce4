/*
 * Works out what a costume is called, how it can be bought now, how long its sales last and what
 * bonus it gives. The static numbers are not kept in the object: the getters go through Row, which
 * looks the row up by rsc_id at each call and puts an empty one in place of a missing one. The
 * state of the sales is worked out afresh too, from the row's ids, the player's packages and the
 * estimated server time, so two calls may give different answers as time passes.
 */
#include "features/costumes/QFCostumeInstance.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "core/UtilTimeText.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/ShopRows.h"
#include "features/heroes/UnitManager.h"
#include "features/packages/PackageInstance.h"
#include "features/shop/Offers.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "player/GoodsRows.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/LanguageCode.h"
#include "ui/LocalizedText.h"

namespace gh {

namespace {

// The values index the table in StateOfSales, so the order here and the order there must change
// together. RunningSale never gives kPackageSale, which is why the table needs only three rows but
// four columns.
enum Sale { kNoSale, kEventSale, kPermanentSale, kPackageSale };

// A package id makes the sale a temporary one: when that package is not running the result is
// kNoSale, even if there is a shop id as well. A shop id counts by itself only without a package,
// and then the sale has no end.
Sale RunningSale(int32_t packageId, int32_t shopId) {
    if (packageId > 0) return QFCostumeInstance::RemainEventTimeByPackageId(packageId) > 0 ? kEventSale : kNoSale;
    return shopId > 0 ? kPermanentSale : kNoSale;
}

// For example, a permanent sale for points (2) beside a running package (3) gives kStates[2][3],
// COSTUME_POINT_AND_EVENT_PACKAGE. With no sale on either side it is kStates[0][0], EVENT_END.
QFCostumeInstance::COSTUME_STATE StateOfSales(Sale forPoints, Sale forCash) {
    using enum QFCostumeInstance::COSTUME_STATE;
    // A row for each sale for points, a column for each sale for cash.
    constexpr QFCostumeInstance::COSTUME_STATE kStates[][4] = {
        {EVENT_END, ONLY_EVENT_CASH, ONLY_CASH, ONLY_EVENT_PACKAGE},
        {ONLY_EVENT_COSTUME_POINT, EVENT_COSTUME_POINT_AND_CASH, CASH_AND_EVENT_COSTUME_POINT,
         EVENT_COSTUME_POINT_AND_PACKAGE},
        {ONLY_COSTUME_POINT, COSTUME_POINT_AND_EVENT_CASH, COSTUME_POINT_AND_CASH, COSTUME_POINT_AND_EVENT_PACKAGE},
    };
    return kStates[forPoints][forCash];
}

std::string CashPriceText(int32_t shopId) {
    const Shop* row = FindOffer(shopId);
    return row ? LanguageCode::GetCurrencyValueByShopItem(*row) : std::string();
}

// A hero with any other purpose gets 0 from CostumeAddStat, whatever the costume's row holds.
bool GainsByCostumes(const QFUnitInstance& hero) {
    using enum Unit::PurposeType;
    const auto purpose = hero.Purpose();
    return purpose == HERO_NORMAL || purpose == HERO_LEGEND || purpose == HERO_TUTORIAL || purpose == HERO_GOD;
}

}  // namespace

// --- The row

const CostumeInfo* QFCostumeInstance::RSC() const {
    return FindGoodsRow(&GhRSC::costume_info, rsc_id);
}

const CostumeInfo& QFCostumeInstance::Row() const {
    // Static, because Row and CostumeName return references that must outlive the call. The
    // condition is -1 here, so IsOpenCondition is false without a row.
    static const CostumeInfo kNone{.open_condition = -1};
    const CostumeInfo* row = RSC();
    return row ? *row : kNone;
}

// The default one is called as its hero, in whatever language the texts are now.
const std::string& QFCostumeInstance::CostumeName() const {
    const Unit* hero = rsc_id == UnitRscId() ? UnitSys::GetRSC(rsc_id) : nullptr;
    return hero ? hero->field_name : Row().costume_name;
}

int32_t QFCostumeInstance::UnitRscId() const {
    return Row().unit_rsc_id;
}

int32_t QFCostumeInstance::ImgId() const {
    return Row().img_id;
}

int32_t QFCostumeInstance::OrderId() const {
    return Row().order_id;
}

int32_t QFCostumeInstance::OpenConditionId() const {
    return Row().open_condition;
}

int32_t QFCostumeInstance::PointGoodsId() const {
    return Row().point_goods_id;
}

int32_t QFCostumeInstance::PointCurrencyId() const {
    return Row().point_currency_id;
}

int32_t QFCostumeInstance::CashGoodsId() const {
    return Row().cash_goods_id;
}

int32_t QFCostumeInstance::CashCurrencyId() const {
    return Row().cash_currency_id;
}

int32_t QFCostumeInstance::PackageId() const {
    return Row().shop_package_id;
}

int32_t QFCostumeInstance::PackageCurrencyId() const {
    return Row().package_currency_id;
}

bool QFCostumeInstance::IsNewCostume() const {
    const CostumeInfo* row = RSC();
    // A version equal to the general one still counts as new.
    return row && row->costume_new_version >= Game::RSC().general->costume_update_version;
}

bool QFCostumeInstance::IsNewCostumeMark() const {
    return IsNewCostume() && UserDataManager::CurrentUserData()->IsNewCostumeByRscID(rsc_id);
}

// --- Sales

int32_t QFCostumeInstance::CostumePointGoodsType() const {
    const Shop* row = FindOffer(PointCurrencyId());
    return row ? row->currency_type : 0;
}

int32_t QFCostumeInstance::CostumePointAmount() const {
    const Shop* row = FindOffer(PointCurrencyId());
    return row ? static_cast<int32_t>(row->currency_amount) : 0;
}

std::string QFCostumeInstance::CashAmount() const {
    return CashPriceText(CashCurrencyId());
}

std::string QFCostumeInstance::PackageCashAmount() const {
    return CashPriceText(PackageCurrencyId());
}

// Gives the seconds until the package ends, and 0 for an id below 1, an unknown package or one
// that has not begun. With a start at 100 and an end at 500 it gives 0 at time 50, 300 at 200 and
// -100 at 600, so callers must test for more than 0 and not for other than 0.
int32_t QFCostumeInstance::RemainEventTimeByPackageId(int32_t packageId) {
    const auto& package = UserStat::MyStat().packageDic[packageId];
    if (packageId < 1 || !package) return 0;
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    return now < package->startTime ? 0 : static_cast<int32_t>(package->endTime - now);
}

int32_t QFCostumeInstance::RemainEventTime() const {
    // The 0 in the list hides the negative times of sales that have passed: -100, 0 and 300 give
    // 300, while -100, 0 and 0 give 0.
    return std::max({0, RemainEventTimeByPackageId(PointGoodsId()), RemainEventTimeByPackageId(CashGoodsId()),
                     RemainEventTimeByPackageId(PackageId())});
}

QFCostumeInstance::COSTUME_STATE QFCostumeInstance::CostumeState(int32_t unitRscId) const {
    // An offered costume has the id 0 just as the default one has, so the static id must tell them
    // apart. The default counts as owned only when asked for its own hero.
    if (id > 0 || (id == 0 && rsc_id == unitRscId)) return COSTUME_STATE::PURCHASED;
    // With none of these ids the costume has no sale at all. If there is one but nothing is
    // running now, the table gives EVENT_END instead.
    if (std::max({PointGoodsId(), PointCurrencyId(), CashGoodsId(), CashCurrencyId(), PackageId()}) <= 0)
        return COSTUME_STATE::NOT_PURCHASED;

    // While its package is on sale, that is offered in place of the costume alone.
    const bool isInPackage = RemainEventTimeByPackageId(PackageId()) > 0 && !QFServerManager::IsInReview();
    return StateOfSales(RunningSale(PointGoodsId(), PointCurrencyId()),
                        isInPackage ? kPackageSale : RunningSale(CashGoodsId(), CashCurrencyId()));
}

// The tests go from the strongest to the weakest: the default costume first, then an owned one,
// and only then the time left. An owned costume thus shows its detail text even while it is on
// sale, and the countdown appears only with at least one second left.
std::string QFCostumeInstance::CostumeConditionSummaryByUnitRscId(int32_t unitRscId) const {
    const std::string color = "[#907E6FFF]";
    if (unitRscId == rsc_id) return color + LocalizedText::Get("Common_DefaultConstumeCondition");
    if (id > 0) return color + Row().costume_condition_detail;
    const int32_t remaining = RemainEventTime();
    if (remaining < 1) return color + Row().costume_condition_name;
    return color + LocalizedText::Get("Common_CostumeEventRemainTime") + " " +
           Util::TimeStampToTimeString(remaining, true, m_eventLimitTime, "[#f00000]");
}

// Empty if the player has no hero with this id.
std::string QFCostumeInstance::CostumeConditionSummaryByUnitId(int64_t unitId) const {
    const auto hero = UnitManager::GetUnit(unitId, UserStat::MyStat().Userid);
    return hero ? CostumeConditionSummaryByUnitRscId(hero->rsc_id) : std::string();
}

// --- The bonus

StatUtil::STAT_OPTION_TYPE QFCostumeInstance::AddStat1() const {
    return static_cast<StatUtil::STAT_OPTION_TYPE>(Row().add_stat_type_1);
}

int32_t QFCostumeInstance::AddStatValue1() const {
    return Row().add_stat_value_1;
}

// Slots of the same type add up: 5 and 3 in two slots of the asked type give 8, and a slot of
// another type adds 0. The sum then goes through StatUtil::GetValue, so the result need not be the
// sum itself.
float QFCostumeInstance::CostumeAddStat(const QFUnitInstance* hero, StatUtil::STAT_OPTION_TYPE type) const {
    const CostumeInfo& row = Row();
    const auto ofType = [type](int32_t slotType, int32_t value) {
        return slotType == static_cast<int32_t>(type) ? value : 0;
    };
    const int32_t value = ofType(row.add_stat_type_1, row.add_stat_value_1) +
                          ofType(row.add_stat_type_2, row.add_stat_value_2) +
                          ofType(row.add_stat_type_3, row.add_stat_value_3);
    // Without a hero the purpose is not tested, so the bonus can be asked for with no wearer.
    if (value == 0 || (hero && !GainsByCostumes(*hero))) return 0;
    return StatUtil::GetValue(hero, type, value);
}

}  // namespace gh
