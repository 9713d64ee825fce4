/*
 * Works out which shop packages the player has, may see and is greeted with, by joining the
 * instances in the player's packageDic with their table rows. Instances hold counts and times;
 * rows hold type, limits and conditions and are looked up by id when needed. IsShowSideIcon is the
 * central test, combining type, level, purchases left and IsOpenToPlayer, and the lists of shown
 * packages rest on it. Asking can also write: it may clear isPurchase or begin the starter week,
 * and MayGreetForAWeek stores an end time. OpenAutoPopup does not open anything itself but queues
 * an action for later.
 */
#include "features/packages/PackageInstance.h"

#include <algorithm>
#include <iterator>
#include <limits>
#include <set>

#include "app/Game.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/GhRSC.h"
#include "features/costumes/CostumeManager.h"
#include "features/costumes/QFCostumeInstance.h"
#include "features/packages/screens/PackageInfoPopupState.h"
#include "features/shop/Offers.h"
#include "lobby/InterruptActionManager.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "player/ShowOnTodayController.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// Searches from the front and returns a pointer into the given rows, or null if the id is absent.
// The rows must outlive the pointer, so a temporary must not be passed.
template <class Rows>
const typename Rows::value_type* RowWithId(const Rows& rows, int32_t id) {
    const auto row = std::ranges::find(rows, id, &Rows::value_type::id);
    return row == rows.end() ? nullptr : &*row;
}

// In seconds: 604,800.
constexpr int64_t kWeek = 7 * 24 * 60 * 60;

// Both ends count: 3 to 19 accepts levels 3 and 19 but not 20.
bool IsLevelWithin(int32_t least, int32_t most) {
    return least <= UserStat::MyStat().Level() && UserStat::MyStat().Level() <= most;
}

}  // namespace

const PackageItem* PackageInstance::SubPackageInfo::RSC() const {
    return GetPackageItemRSC(id);
}

const Shop* PackageInstance::SubPackageInfo::ShopRSC() const {
    return FindOffer(id);
}

std::vector<ShopItem> PackageInstance::SubLevelItemInfo::RSCList() const {
    std::vector<ShopItem> goods;
    // The id alone is not enough, because an offer can have goods for several level ranges. The
    // two reference values must match this range exactly.
    std::ranges::copy_if(Game::RSC().shop_detail->list, std::back_inserter(goods), [this](const ShopItem& item) {
        return item.id == id && item.reference_value == level_min && item.reference_value2 == level_max;
    });
    return goods;
}

PackageInstance::SubLevelItemInfo PackageInstance::SubPackageInfo::CurrentItemInfo() const {
    // The first range that holds the player's level wins. If none does, a default entry is
    // returned, so callers need no null check.
    for (const SubLevelItemInfo& reward : subLevelShopItemInfoList) {
        if (IsLevelWithin(reward.level_min, reward.level_max)) return reward;
    }
    return {};
}

const Package* PackageInstance::RSC() const {
    return RowWithId(Game::RSC().shop_package->list, id);
}

PackageInstance::SubPackageInfo PackageInstance::GetItemInfo(int32_t shopId) const {
    const SubPackageInfo* item = RowWithId(subPackageList, shopId);
    return item ? *item : SubPackageInfo();
}

int32_t PackageInstance::CurrentPurchaseCount() const {
    int32_t count = 0;
    // Counts purchases in the range of the player's present level. What was bought in an earlier
    // range drops out once the level moves on.
    for (const SubPackageInfo& item : subPackageList) count += item.CurrentItemInfo().count;
    return count;
}

bool PackageInstance::LevelupPackageAllRewarded() const {
    // A package that can still be bought has not paid out, so purchases left means false, as does
    // a missing row or another type.
    if (!RSC() || RSC()->Type() != Package::PackageType::LevelUp || PurchasesLeft() > 0) return false;
    // Looks at the first offer alone. One reward with a count of 0 is enough for false: counts of
    // 1, 1, 0 fail and 1, 1, 1 pass. A package without offers passes.
    return subPackageList.empty() ||
           std::ranges::count(subPackageList.front().subShopItemInfoList, 0, &SubItemInfo::count) == 0;
}

int32_t PackageInstance::PurchasesLeft() const {
    // Without a row the package counts as sold out.
    if (!RSC()) return 0;
    if (id != PackageInfoPopupState::MASTERLEVEL_SUPPORT) return RSC()->purchase_limit - purchase_count;
    // This package is limited by its number of items and not by purchase_limit: with five items
    // and two bought in the present level range, three are left.
    return static_cast<int32_t>(RSC()->itemList.size()) - CurrentPurchaseCount();
}

void PackageInstance::UpdatePurchaseState() {
    if (id != PackageInfoPopupState::COSTUME_PACKAGE) return;
    // A set, since several offers may contain the same costume.
    std::set<int32_t> costumes;
    for (const SubPackageInfo& item : subPackageList) {
        if (const Shop* offer = item.ShopRSC())
            std::ranges::copy(CostumesOf(*offer), std::inserter(costumes, costumes.end()));
    }
    // Clears the flag once every costume is owned, and also when the offers yield no costume at
    // all. It is not set back to true here.
    if (std::ranges::all_of(costumes, OwnsCostume)) isPurchase = false;
}

// Returns null if the package has no offers, the first offer has no row, or that row has no goods.
// IsOpenToPlayer relies on this to know that the first offer can be dereferenced.
const ShopItem* PackageInstance::FirstGoods() const {
    const Shop* shop = subPackageList.empty() ? nullptr : subPackageList.front().ShopRSC();
    return shop && !shop->itemList.empty() ? &shop->itemList.front() : nullptr;
}

// --- Costumes

std::vector<int32_t> PackageInstance::CostumesOf(const Shop& offer) {
    std::vector<int32_t> costumes;
    for (const ShopItem& item : offer.itemList) {
        if (item.product_type == static_cast<int32_t>(QFGoodsType::Type::COSTUME_APPOINT))
            costumes.push_back(item.product_rsc_id);
    }
    return costumes;
}

bool PackageInstance::OwnsCostume(int32_t costumeRscId) {
    const CostumeInfo* row = CostumeManager::GetCostumeInfoByRscId(costumeRscId);
    // The lookup needs the hero's id as well, which comes from the costume's row; without a row
    // the costume counts as not owned.
    const auto costume =
        row ? Game::costumeManager().GetMyCostumeInstanceByRscId(row->unit_rsc_id, costumeRscId) : nullptr;
    // Finding an instance does not prove ownership; its id must also be above 0.
    return costume && costume->id > 0;
}

// --- The player's packages

PackageInstance::List PackageInstance::GetAllPackageInstance() {
    List packages;
    for (const auto& package : UserStat::MyStat().packageDic.Values()) {
        // Drops packages without a table row, which is why the methods built on this list use
        // RSC() without a null check.
        if (package && package->RSC()) packages.push_back(package);
    }
    return packages;
}

PackageInstance::List PackageInstance::GetPackageInstance(Package::PackageType type) {
    List packages = GetAllPackageInstance();
    std::erase_if(packages, [type](const auto& package) { return package->RSC()->Type() != type; });
    return packages;
}

// Searches by the id of an offer inside the package, not by the package's own id. The result may
// lack a table row, so callers must check RSC() themselves.
std::shared_ptr<PackageInstance> PackageInstance::GetPackageInstance(int32_t shopId) {
    for (const auto& package : UserStat::MyStat().packageDic.Values()) {
        if (package && RowWithId(package->subPackageList, shopId)) return package;
    }
    return nullptr;
}

const PackageItem* PackageInstance::GetPackageItemRSC(int32_t shopId) {
    const auto& rows = Game::RSC().shop_package_detail->list;
    // RowWithId does not serve here because these rows are matched by currency_id, not by id.
    const auto row = std::ranges::find(rows, shopId, &PackageItem::currency_id);
    return row == rows.end() ? nullptr : &*row;
}

namespace {

// Finds the first offer with goods that shares the item's group, list place, type and currency and
// passes the extra test; 0 means none. The item is not excluded, so the extra test has to reject
// it where that matters.
int32_t IdOfTwin(const Shop& item, const auto& fits) {
    for (const Shop& other : Game::RSC().shop->list) {
        if (other.group == item.group && other.list_index == item.list_index && !other.itemList.empty() &&
            other.Type() == item.Type() && other.currency_type == item.currency_type && fits(other))
            return other.id;
    }
    return 0;
}

}  // namespace

int32_t PackageInstance::GetFreeCoolTimeShopID(const Shop& item) {
    return IdOfTwin(item, [](const Shop& other) { return other.currency_amount == 0; });
}

int32_t PackageInstance::GetDiscountCoolTimeShopID(const Shop& item) {
    return IdOfTwin(item, [&item](const Shop& other) {
        // Strictly cheaper, which also rules out the item itself: for a price of 100, an offer at
        // 80 goes on to the next test and one at 100 does not.
        if (other.currency_amount >= item.currency_amount) return false;
        const auto package = GetPackageInstance(other.id);
        // A cheaper offer that belongs to no package is accepted. One inside a package needs a
        // table row with the DailyAfterUnlimited period.
        return !package || (package->RSC() && package->RSC()->Period() == Package::PeriodType::DailyAfterUnlimited);
    });
}

// Summons are sold as heroes or as tickets, and what is meant for the other region does not count.
int32_t PackageInstance::CountReadyFreeGoods() {
    using enum QFGoodsType::Type;
    // Among offers priced in crystals, the China server leaves out UNIT_APPOINT and other servers
    // leave out UNIT_TICKET. An offer without a row is not left out by this test.
    const auto isForOtherRegion = [](const Shop* offer) {
        return offer && offer->Currency() == Shop::CurrencyType::Crystal &&
               offer->Type() == (QFServerManager::IsChinaServer() ? UNIT_APPOINT : UNIT_TICKET);
    };
    int32_t count = 0;
    for (const auto& package : GetPackageInstance(Package::PackageType::FreeCoolTime)) {
        for (const PackageItem& item : package->RSC()->itemList) {
            const SubPackageInfo offer = package->GetItemInfo(item.currency_id);
            // The condition adds 1 or 0. An offer is ready once its update_time lies in the past;
            // at exactly that second it is not yet.
            count += !isForOtherRegion(offer.ShopRSC()) && offer.update_time < QFNetwork::EstimatedCurrentServerTime();
        }
    }
    return count;
}

PackageInstance::List PackageInstance::GetShowPackageInstance(Package::PackageType type) {
    List packages = GetPackageInstance(type);
    std::erase_if(packages, [](const auto& package) { return !package->IsShowSideIcon(); });
    return packages;
}

// --- In the village

std::vector<Package::PackageType> PackageInstance::GetShowPackageTypeInVillage() {
    std::vector<Package::PackageType> types;
    for (const Package& row : Game::RSC().shop_package->list) {
        // Rows with a show_priority of 0 do not bring their type into the village. A type is added
        // once, at its first such row, so the table's order is kept.
        if (row.show_priority != 0 && std::ranges::count(types, row.Type()) == 0) types.push_back(row.Type());
    }
    return types;
}

PackageInstance::List PackageInstance::GetVillagePackages() {
    List packages;
    // Since no type repeats, no package is gathered twice. Packages that are hidden at the moment
    // are still included, so callers test visibility themselves.
    for (const auto type : GetShowPackageTypeInVillage())
        std::ranges::move(GetPackageInstance(type), std::back_inserter(packages));
    return packages;
}

std::shared_ptr<PackageInstance> PackageInstance::GetPackageInstanceWithMinimumRemainingTime(
    Package::PackageType type) {
    if (type != Package::PackageType::Event && type != Package::PackageType::StepUp) return nullptr;
    const List shown = GetShowPackageInstance(type);
    // Compares end time first and uses condition_priority to break ties: (500, 2) comes before
    // (500, 7), and both before (600, 1).
    const auto soonest = std::ranges::min_element(
        shown, {}, [](const auto& package) { return std::pair(package->endTime, package->RSC()->condition_priority); });
    return soonest == shown.end() ? nullptr : *soonest;
}

int32_t PackageInstance::GetPriorityInFilteredPackages() {
    // Lower numbers win. The largest int32_t is the starting value and is returned when no shown
    // package combines.
    int32_t priority = std::numeric_limits<int32_t>::max();
    for (const auto& package : GetVillagePackages()) {
        if (package->IsShowSideIcon() && package->RSC()->combine_package)
            priority = std::min(priority, package->RSC()->condition_priority);
    }
    return priority;
}

bool PackageInstance::IsShowSideIcon() {
    using enum Package::PackageType;
    if (!RSC()) return false;
    const Package::PackageType type = RSC()->Type();
    if (type == Special || type == Limited) return false;
    // The costume package is judged by isPurchase and skips the level test. Other packages need
    // AutoPopupMinLevel, except the starter and level-up types.
    if (id == PackageInfoPopupState::COSTUME_PACKAGE) {
        // Must come before the flag is read, since the player may have gained the last costume in
        // the meantime.
        UpdatePurchaseState();
        if (!isPurchase) return false;
    } else if (UserStat::MyStat().Level() < AutoPopupMinLevel && type != Starter && type != LevelUp) {
        return false;
    }
    if (type == Bonus && !IsInSaleWindow()) return false;
    // A level-up package goes on giving after it is bought.
    const bool outlastsPurchase = type == LevelUp && id != PackageInfoPopupState::MASTERLEVEL_SUPPORT;
    // For a level-up package that outlasts its purchase, the count is ignored here and
    // IsOpenToPlayer hides it once every reward is taken.
    return (outlastsPurchase || PurchasesLeft() > 0) && IsOpenToPlayer();
}

// Both the first and the last second belong to the window.
bool PackageInstance::IsInSaleWindow() const {
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    return startTime <= now && now <= endTime;
}

bool PackageInstance::IsOpenToPlayer() {
    using enum Package::OpenCondition;
    constexpr int32_t kStarterWeekLevel = 6;
    const int32_t level = UserStat::MyStat().Level();
    const ShopItem* goods = FirstGoods();
    switch (RSC()->ConditionOpen()) {
        case NotSale: return false;
        case UserLevelAnd7Days:
            // Runs on every call at level 6 or above, which is harmless to the start time because
            // BeginStarterWeek stores it once.
            if (level >= kStarterWeekLevel) BeginStarterWeek();
            return level >= kStarterWeekLevel;
        case StarterUserLevelFromTo: return IsLevelWithin(3, 19);
        case ExpertUserLevelFromTo: return IsLevelWithin(20, 39);
        case LegendaryUserLevelFromTo: return IsLevelWithin(40, 90);
        case LvPackage1UserLevelFromTo: return !LevelupPackageAllRewarded();
        case LvPackage2UserLevelFromTo: {
            const auto first = UserStat::MyStat().packageDic[PackageInfoPopupState::LEVELUP1];
            // Opens when the level reaches the first goods' reference_value and the first level-up
            // package is bought out, and closes when this package's own rewards are taken. A
            // missing first package keeps it shut.
            return goods && level >= goods->reference_value && first && first->PurchasesLeft() <= 0 &&
                   !LevelupPackageAllRewarded();
        }
        case FromMasterUserLevel:  // At each stage, since all can be bought anew at the next one.
            // Testing goods first also proves that the first offer and its row exist, so the chain
            // behind it can be dereferenced.
            return goods && std::ranges::any_of(subPackageList.front().ShopRSC()->itemList, [](const ShopItem& stage) {
                       return IsLevelWithin(stage.reference_value, stage.reference_value2);
                   });
        case UntilStarterOrLevel: return true;
        default:
            // These two types are open whatever their sale times say; the rest depend on the
            // window.
            return RSC()->Type() == Package::PackageType::SupplyDivided ||
                   RSC()->Type() == Package::PackageType::LevelStepUp || IsInSaleWindow();
    }
}

void PackageInstance::BeginStarterWeek() {
    UserData* account = UserDataManager::CurrentUserData();
    if (!account) return;
    auto& start = account->StarterPackStartTime;
    // The start is stored with the account, and 0 means not begun. Later calls keep the first
    // value, so the week is not extended.
    if (start() == 0) start.Set(QFNetwork::EstimatedCurrentServerTime());
    // Times are filled in only when both are -1, so a package that already has a start or an end
    // keeps them. A start of 1,000,000 gives an end of 1,604,800.
    if (startTime != -1 || endTime != -1) return;
    startTime = start();
    endTime = start() + kWeek;
}

// --- Its popup, which opens by itself

void PackageInstance::OpenAutoPopup() const {
    using enum Package::PopupOpenCondition;
    using Queue = InterruptActionManager;
    // The queued action captures the mark and receives the package id, not this instance, so it
    // does not depend on the instance staying alive. The mark is set when the popup opens and not
    // when it is queued.
    const auto enqueue = [this](Queue::QueueType queue, Queue::ShowType show, int64_t mark = 0) {
        Queue::EnqueueAction(
            queue, show, RSC()->condition_priority,
            [mark](int32_t packageId) {
                if (mark != 0) UserDataManager::CurrentUserData()->showOnToday->SetByID(packageId, mark);
                PackageInfoPopupState::OpenPopup(packageId);
            },
            id);
    };
    UserData* account = UserDataManager::CurrentUserData();
    const Package::PackageType type = RSC()->Type();
    const bool isForBeginners = type == Package::PackageType::Starter || type == Package::PackageType::LevelUp;
    if (!account || (UserStat::MyStat().Level() < AutoPopupMinLevel && !isForBeginners)) return;
    // A login greeting needs both the first loading and no showing recorded for today.
    const bool isLogin = Game::isFirstLoading, isWelcomeToday = isLogin && !account->showOnToday->IsToday(id);
    const auto afterLevelUp = [&](bool isReached) {
        if (!isLogin && isReached) enqueue(Queue::OnVillage, Queue::FirstOnVillageAfterLevelUp);
    };
    switch (RSC()->ConditionPopup()) {
        case Login:
        case LoginUntilSale:
            if (isWelcomeToday) enqueue(Queue::OnVillage, Queue::FirstLogin);
            break;
        case LoginUntilWeek:
            // MayGreetForAWeek comes first on purpose: it may start the week, which must happen
            // even if there is no greeting this time.
            if (MayGreetForAWeek() && isWelcomeToday) enqueue(Queue::OnVillage, Queue::FirstLogin);
            break;
        case DailyOnWorldMap:
            // Today's mark is written as the popup opens, so the daily test finds it afterwards.
            if (isWelcomeToday)
                enqueue(Queue::OnWorldmap, Queue::FirstNormalDungeonClear, ShowOnTodayController::Today());
            break;
        case OnClosePostBoxWithoutRetention:
            // Queued while the stored mark is 0. Opening sets it to 1, so this greeting is not
            // repeated while that mark stands.
            if (!IsRetentioning() && account->showOnToday->GetByID(id) == 0)
                enqueue(Queue::OnVillage, Queue::FirstLogin, /*mark=*/1);
            break;
        case OnVillageAfterStarterLevelUp: afterLevelUp(Game::isFirstReachLevel3_20); break;
        case OnVillageAfterExpertLevelUp: afterLevelUp(Game::isFirstReachLevel20_40); break;
        case OnVillageAfterLegendaryLevelUp: afterLevelUp(Game::isFirstReachLevel40_80); break;
        case None:
        case DailyOnShop:
        case OnShopAfterLogin: break;
    }
}

// The week begins when this is first asked. The second level-up package waits until the first has paid everything.
bool PackageInstance::MayGreetForAWeek() const {
    // Dereferenced without a check: call this only with an account present, as OpenAutoPopup
    // ensures by returning early.
    UserData& account = *UserDataManager::CurrentUserData();
    const bool isFirst = id == PackageInfoPopupState::LEVELUP1;
    // Any id other than LEVELUP1 uses the second package's end time.
    auto& end = isFirst ? account.LevelUpPack1EndTime : account.LevelUpPack2EndTime;
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    // An end of 0 means the week has not begun. At 2,000,000 it becomes 2,604,800, and later calls
    // leave it alone.
    if (end() == 0) end.Set(now + kWeek);
    const auto first = UserStat::MyStat().packageDic[PackageInfoPopupState::LEVELUP1];
    // A purchase ends the greetings early, and at the end time itself they have already stopped.
    return now < end() && purchase_count == 0 && (isFirst || (first && first->LevelupPackageAllRewarded()));
}

// True while at least one SupplyDivided package has not passed its end time; the last second still
// counts. With no such package it is false.
bool PackageInstance::IsRetentioning() {
    const auto packages = GetPackageInstance(Package::PackageType::SupplyDivided);
    return std::ranges::any_of(
        packages, [](const auto& package) { return package->endTime >= QFNetwork::EstimatedCurrentServerTime(); });
}

}  // namespace gh
