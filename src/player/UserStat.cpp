/*
 * Holds the player's amounts, limits, resources and fragments, and refreshes the displays that
 * show them. One table of rules drives the amounts: Init resets by it, SetStatByJSON walks it to
 * read the server's goods block, and Store uses it to report spending and to refresh the screen.
 * After the amounts come the update times, then the countdowns, and last the notifications that
 * depend on both. Resources told apart by an id, and fragments, live in containers of their own.
 * Limits come from the static data and fall back to fixed values until it is loaded.
 */
#include "player/UserStat.h"

#include <optional>
#include <string_view>
#include <utility>

#include "app/Game.h"
#include "core/UtilTime.h"
#include "data/GeneralData.h"
#include "data/rows/FirstRow.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PlayerRows.h"
#include "data/schema/ShopRows.h"
#include "engine/base/PerRun.h"
#include "engine/text/JSONObject.h"
#include "features/achievements/AchievementManager.h"
#include "features/achievements/screens/AchievementPopupState.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "features/items/StoreHouseInfoList.h"
#include "features/runes/ArtifactInfo.h"
#include "features/shop/GameUIShop.h"
#include "features/tower/TowerInfoDB.h"
#include "lobby/GameUIResourceBar.h"
#include "lobby/GameUIVillage.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

using Goods = QFGoodsType::Type;
using Purpose = Achievement::PURPOSE_TYPE;

const TemplateComponent<UserStat> registered("UserStat");

// What it means when the goods block lacks an amount's key.
enum class Absent { IsZero, Keeps };
using enum Absent;

// None until the static data is loaded.
const GeneralProtocol* Balance() {
    return Game::ghRSC ? Game::ghRSC->general.Get() : nullptr;
}

// The parameter is unused; it is there so that the function fits AmountRule::show.
void ShowAchievementPoints(const UserStat&) {
    if (Game::IsStarted()) Game::Popup<AchievementPopupState>().SetAchievementPointUI();
}

// A missing time keeps the former one, so a partial block does not reset it.
void ReadTime(JSONRef text, int64_t& time) {
    if (!text.IsNull()) time = Util::StringToTimeStamp(text.Str());
}

}  // namespace

struct UserStat::AmountRule {
    Amount amount;
    // Null for an amount that needs no refresh when it is stored.
    void (*show)(const UserStat&) = nullptr;
    std::string_view key;  // In the goods block, which is applied in the order of these rules.
    // A rule without a key has to stay at Keeps, or every block would set its amount to 0.
    // Crystals have no key because they are summed from two fields.
    Absent absent = Keeps;
    // The achievement that advances by the amount spent whenever the value falls; empty when
    // spending is not counted.
    std::optional<Purpose> spendingCounts;
};

// clang-format off
const UserStat::AmountRule UserStat::kAmountRules[] = {
    {&UserStat::crystal,                     GameUI::SetCrystalUI},
    {&UserStat::diamond,                     GameUI::SetDiamondUI,          "diamond",                   Keeps},
    {&UserStat::star,                        nullptr,                       "star",                      Keeps},
    {&UserStat::gold,                        GameUI::SetGoldUI,             "gold",                      Keeps,
                                             Purpose::USAGE_GOLD},
    {&UserStat::energy,                      GameUI::SetEnergyUI,           "action_point",              Keeps},
    {&UserStat::bp,                          GameUI::SetBPUI,               "battle_point",              Keeps},
    {&UserStat::farmingp,                    GameUI::SetFarmingPUI,         "farming_point",             IsZero},
    {&UserStat::pet_point,                   GameUI::SetPetPointUI,         "pet_point",                 IsZero,
                                             Purpose::USAGE_PET_POINT},
    {&UserStat::hatching_stone,              GameUI::SetHatchingStoneUI,    "hatching_stone",            IsZero},
    {&UserStat::costume_point,               GameUI::SetCostumePointUI,     "costume_point",             IsZero},
    {&UserStat::mythology_efarmingp,         GameUI::SetGodEquipFarmingPUI, "mythology_efarming_point",  IsZero},
    {&UserStat::unit_advance_farmingp,       GameUI::SetAdvancesFarmingP,   "unit_advances_farming",     IsZero},
    {&UserStat::gacha_unit_advance,          nullptr,                       "gacha_point_unit_advances", Keeps},
    {&UserStat::friendship_point,            GameUI::SetFPUI,               "friend_point",              Keeps},
    {&UserStat::honor_point,                 GameUI::SetHonorPointUI,       "honors_point",              Keeps},
    {&UserStat::guild_point,                 GameUI::SetGuildPointUI,       "guild_point",               IsZero},
    {&UserStat::core_quad,                   nullptr,                       "core_quad",                 IsZero},
    {&UserStat::core_penta,                  nullptr,                       "core_penta",                IsZero},
    {&UserStat::core_hexa,                   nullptr,                       "core_hexa",                 IsZero},
    {&UserStat::core_myth,                   nullptr,                       "core_myth",                 IsZero},
    {&UserStat::card_core,                   GameUI::SetCardCore,           "card_core",                 IsZero},
    {&UserStat::card_repair,                 GameUI::SetCardRepairKit,      "card_repair",               IsZero},
    {&UserStat::equip_powerup_stone,         GameUI::SetPowerupStoneUI,     "powerup_stone",             Keeps},
    {&UserStat::blessed_equip_powerup_stone, GameUI::SetB_PowerupStoneUI,   "powerup_stone_blessed",     Keeps},
    {&UserStat::autoplayp,                   GameUI::SetAutoPlayPUI,        "auto_start",                Keeps},
    {&UserStat::achievement_point,           ShowAchievementPoints},
    {&UserStat::user_level},
    {&UserStat::user_exp},
};
// clang-format on

UserStat::UserStat()
    : advances_soul_info(std::make_unique<AdvancesSoulInfo>()), tower_info(std::make_unique<TowerInfoDB>()) {}

UserStat::~UserStat() = default;

UserStat& UserStat::MyStat() {
    Ref<UserStat>& mine = PerRun<Ref<UserStat>>();
    // Searches the scenes before creating anything, since a second component would hold a separate
    // set of amounts. A newly made holder outlives scene changes, and the amounts with it.
    if (!mine) mine = GameObject::FindComponentInScenes<UserStat>();
    if (!mine) {
        GameObject& holder = GameObject::Create("UserStat");
        holder.DontDestroyOnLoad();
        mine = holder.AddComponent<UserStat>();
    }
    return *mine;
}

void UserStat::Init() {
    // Writes the fields directly instead of through Store. Dropping 500 gold to 0 here is a reset,
    // so it must not count as 500 spent, and no display is refreshed.
    for (const AmountRule& rule : kAmountRules) this->*rule.amount = 0;
    // Levels start at 1, and EnergyDefaultLimit relies on that when it picks its row.
    user_level = 1;
    tUnitFragments.clear();
    tTicketFragments.clear();
    resourceStates.clear();
    tBoostersDic.clear();

    // Without static data the two recharge times keep their former values.
    if (const auto* balance = Balance()) {
        EnergyPlusTime = balance->add_time_action_point;
        BPPlusTime = balance->add_time_battle_point;
    }
    EnergyPlusRemainTime = BPPlusRemainTime = 0;
    last_energy_update_time = last_bp_update_time = last_autoplayp_update_time = last_farmingp_update_time = 0;

    PaidSlotCount = PaidEquipmentSlotCount = PaidJewelSlotCount = PaidRuneSlotCount = PaidCardSlotCount = 0;
    FriendSlotCount = LoseCount = APMsgCount = 0;
    ResetTime = 0;

    tower_info->Init();
    packageDic.Clear();
    advances_soul_info->Clear();
}

// --- From the server

void UserStat::SetStatByJSON(JSONRef block) {
    // An empty block must stop here: the loop below would set every IsZero amount to 0.
    if (block.Count() == 0) return;
    // One of the two parts is enough to replace the total; the other then counts as 0.
    if (!block["crystal_free"].IsNull() || !block["crystal_cash"].IsNull())
        Store(&UserStat::crystal, CrystalsOf(block));
    for (const AmountRule& rule : kAmountRules) {
        const JSONRef value = block[rule.key];
        // If a block names neither gold nor pet_point, gold stays as it was and pet_point becomes
        // 0.
        if (rule.absent == IsZero || !value.IsNull()) Store(rule.amount, value.Int32());
    }

    ReadTime(block["last_energy_update_time"], last_energy_update_time);
    ReadTime(block["last_bp_update_time"], last_bp_update_time);
    ReadTime(block["last_auto_start_update_time"], last_autoplayp_update_time);
    ReadTime(block["last_fp_update_time"], last_farmingp_update_time);

    // These come before UpdateStat, which rests while a popup moves: the notifications need true countdowns.
    EnergyAddMachine();
    BPAddMachine();
    AutoPlayPAddMachine();
    UpdateFarmingPAddMachine();
    UpdateStat();
    Update_UserStatUI();
    // Before a login there are no preferences, hence no switches to consult, and nothing is
    // rescheduled.
    if (const auto preferences = UserDataManager::CurrentUserData()) preferences->RescheduleRechargePushes();
}

int32_t UserStat::CrystalsOf(JSONRef block) {
    // Added in 64 bits: two parts of 1500000000 make 3000000000, more than an int32_t holds. The
    // sum is cut to the limit before it is narrowed again.
    const int64_t sum = int64_t{block["crystal_free"].Int32()} + block["crystal_cash"].Int32();
    return static_cast<int32_t>(std::clamp<int64_t>(sum, 0, CrystalLimit));
}

void UserStat::SetStateResourceByJson(JSONRef block) {
    if (block.IsNull()) return;
    // A list that is present but empty clears all resources, whereas a null block above keeps
    // them.
    resourceStates.clear();
    for (const JSONRef element : block) {
        const ResourceState state{.goodsType = Goods{element["goods_type"].Int32()},
                                  .rscId = element["rsc_id"].Int32(),
                                  .count = std::max(element["count"].Int32(), 0)};
        if (state.goodsType == Goods::NONE) continue;
        // Stored before the refresh, which is handed this object and so finds the new count.
        resourceStates.push_back(state);
        UpdateStateResourcesUI(state.goodsType, state.rscId);
    }
}

// --- Amounts

const UserStat::AmountRule& UserStat::RuleOf(Amount amount) {
    // The result is dereferenced without a test, so every amount passed to Store needs a line in
    // kAmountRules.
    return *std::ranges::find(kAmountRules, amount, &AmountRule::amount);
}

int32_t UserStat::Clamped(Amount amount, int32_t value) const {
    // The lower bound is applied last, so the level is at least 1 whatever the limit says. With a
    // limit of 60, 75 becomes 60 and 0 becomes 1.
    if (amount == &UserStat::user_level) return std::max(std::min(value, LevelLimit()), 1);
    if (amount == &UserStat::star) value = std::min(value, StarLimit);
    if (amount == &UserStat::friendship_point) value = std::min(value, FPLimit());
    // The remaining amounts have only a floor: -5 becomes 0, while energy may exceed
    // EnergyDefaultLimit.
    return std::max(value, 0);
}

void UserStat::Store(Amount amount, int32_t value) {
    const AmountRule& rule = RuleOf(amount);
    // Spending is measured between stored values, after clamping. Gold going from 500 to 380
    // reports 120; going from 50 to -20 stores 0 and reports 50. A rise gives a negative number
    // and reports nothing, and neither does any change during the first loading.
    const int32_t before = std::exchange(this->*amount, Clamped(amount, value));
    const int32_t spent = before - this->*amount;
    if (rule.spendingCounts && spent > 0 && !Game::isFirstLoading)
        AchievementManager::DoAchievement(*rule.spendingCounts, spent);
    // Runs after the write, and even when the value did not change.
    if (rule.show) rule.show(*this);
}

int32_t UserStat::GetCoreAmountByGoodsType(Goods type) const {
    switch (type) {
        case Goods::CORE_QUAD: return core_quad;
        case Goods::CORE_PENTA: return core_penta;
        case Goods::CORE_HEXA: return core_hexa;
        case Goods::CORE_MYTH: return core_myth;
        // Goods that are no cores also give 0, so the answer does not tell them from a core the
        // player has run out of.
        default: return 0;
    }
}

void UserStat::Update_UserStatUI() {
    GameUI::SetUserInfoUI(false);
    // Store refreshes only the amount it wrote; these are repainted whether or not the block named
    // them. The list is separate from kAmountRules and has to be extended by hand.
    for (const auto show : {GameUI::SetCrystalUI, GameUI::SetDiamondUI, GameUI::SetEnergyUI, GameUI::SetBPUI,
                            GameUI::SetGoldUI, GameUI::SetFPUI, GameUI::SetAutoPlayPUI, GameUI::SetHonorPointUI,
                            GameUI::SetPowerupStoneUI, GameUI::SetB_PowerupStoneUI, GameUI::SetPetPointUI})
        show(*this);
}

// --- Limits. Without static data nothing is cut off and nothing grows.

int32_t UserStat::LevelLimit() {
    return Balance() ? Balance()->user_max_lv : kNoLimit;
}

int32_t UserStat::FPLimit() {
    // The limit itself lies in GeneralData; Balance only tells whether the static data is there.
    return Balance() ? GeneralData::GetGeneralData().FriendshipPointLimit : kNoLimit;
}

int32_t UserStat::MythologyEfarmingPLimit() {
    return Balance() ? Balance()->mythology_efarmingp_limit : kNoLimit;
}

int32_t UserStat::FarmingPDefaultLimit() {
    return Balance() ? Balance()->max_farming_point : 0;
}

int32_t UserStat::AutoPlayPPerDay() {
    return Balance() ? Balance()->add_count_auto_start : 0;
}

int32_t UserStat::EnergyDefaultLimit() const {
    const auto* levels = Game::ghRSC ? Game::ghRSC->user_level.Get() : nullptr;
    if (!levels || levels->list.empty()) return 0;
    // Row 0 belongs to level 1, and levels past the table use its last row: with 100 rows, level
    // 120 reads row 99. The level must be at least 1, since 0 would wrap around to a huge index;
    // Init and Clamped see to that.
    const UserLevel& row = levels->list[std::min<size_t>(Level(), levels->list.size()) - 1];
    return row.max_stamina + Game::artifact().GetCurrentEffect(Artifact::ArtifactType::EnergyInc);
}

// --- Resources and fragments

int32_t UserStat::GetStateResourceCount(Goods type, int32_t rscId) const {
    for (const ResourceState& state : resourceStates) {
        if (state.goodsType == type && state.rscId == rscId) return state.count;
    }
    return 0;
}

// The id is ignored, because one display serves all resources of a type.
void UserStat::UpdateStateResourcesUI(Goods type, int32_t) const {
    switch (type) {
        case Goods::POWERUP_STONE_BREAKOUT: return GameUI::SetTranscendStoneUI(*this);
        case Goods::EQUIPMENT_POWERUP_TICKET: return GameUI::SetEquipMaxPowerup(*this);
        case Goods::CARD_INSTANT: return GameUI::SetCardInstant(*this);
        default: return;
    }
}

// Null for goods that are not fragments; callers have to test for it.
std::map<int32_t, int32_t>* UserStat::FragmentsOf(Goods type) {
    if (type == Goods::UNIT_FRAGMENT) return &tUnitFragments;
    return type == Goods::UNIT_TICKET_FRAGMENT ? &tTicketFragments : nullptr;
}

int32_t UserStat::GetFragment(Goods type, int32_t rscId) {
    const auto* counts = FragmentsOf(type);
    // Asks with contains instead of indexing, so that reading an unknown id does not add an entry.
    return counts && counts->contains(rscId) ? counts->at(rscId) : 0;
}

void UserStat::SetFragment(Goods type, int32_t rscId, int32_t value) {
    if (auto* counts = FragmentsOf(type)) (*counts)[rscId] = std::max(value, 0);
    // Checked after the new count is stored. An id is appended on each call that finds it makable,
    // so the list can hold it more than once; the first loading adds none.
    if (!Game::isFirstLoading && Game::storeHouseInfoList().IsMakableFragment(type, rscId))
        Game::newFragementList.push_back(rscId);
}

void UserStat::ClearFragment(Goods type) {
    if (auto* counts = FragmentsOf(type)) counts->clear();
}

// --- Rates and marks

int32_t UserStat::EquipTrascendBonusRate(int32_t transcendIndex) const {
    const auto rate = equip_transcend_bonus_rate_dic.find(transcendIndex);
    // An index the server has not sent yet gives no bonus.
    return rate == equip_transcend_bonus_rate_dic.end() ? 0 : rate->second;
}

void UserStat::SetEquipTrascendBonusRate(JSONRef block) {
    if (block.IsNull()) return;
    // Each block carries one index and replaces its rate; the rates of other indexes stay.
    equip_transcend_bonus_rate_dic[block["transcend_index"].Int32()] = block["save_rate"].Int32();
}

float UserStat::Gacha_Unit_Advance_Point() {
    // This is the price of the shop's offer, not what the player owns, which is
    // gacha_unit_advance. Without such an offer it is 0.
    const Shop* offer =
        FirstRow(Game::RSC().shop->list, [](const Shop& row) { return row.id == GameUI::advancesShopGoodsId; });
    return offer ? offer->currency_amount : 0;
}

bool UserStat::IsbMasterEvent() const {
    constexpr int32_t kNone = 0, kCompleted = 2;
    // Any state but 0 and 2 counts as running, from level 2 on: state 1 gives false at level 1 and
    // true at level 2.
    return Level() > 1 && bMasterEvent != kNone && bMasterEvent != kCompleted;
}

}  // namespace gh
