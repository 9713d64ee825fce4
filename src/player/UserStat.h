#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>
#include <map>
#include <memory>
#include <vector>

#include "core/QFDictionary.h"
#include "data/schema/QFGoodsType.h"
#include "engine/scene/Component.h"

namespace gh {

class AdvancesSoulInfo;
class EventInstance;
class FloraEventData;
class JSONRef;
class PackageInstance;
class TowerInfoDB;

// The client's copy of the player's own account: level, currencies and points, fragments, slots and boosters. The game
// server is the authority; between its replies, energy and the other points grow here on the server's clock.
class UserStat : public Component {
public:
    // Ids of the resources that the server counts, each under the goods type beside it.
    enum STATE_RESOURCE_ID : int32_t {
        CARD_INSTANT_LEGEND = 5001,       // CARD_INSTANT
        CARD_INSTANT_NORMAL = 5002,       // CARD_INSTANT
        ADVANCES_SOUL_BOX = 6001,         // ADVANCES_SOUL_BOX
        EQUIPMENT_MAX_POWERUP = 69001,    // EQUIPMENT_POWERUP_TICKET
        TRANSCEND_STONE = 68001,          // POWERUP_STONE_BREAKOUT
        BLESSED_TRANSCEND_STONE = 68002,  // POWERUP_STONE_BREAKOUT
        SUMMON_UNIT_3_6_POINT = 101,      // GACHA_POINT, as all that follow
        SUMMON_UNIT_3_6_POINT_EVENT = 102,
        SUMMON_EQUIP_5_6_POINT = 201,
        SUMMON_JEWEL_5_6_POINT = 301,
        SUMMON_JEWEL_6_POINT = 302,
        SUMMON_PET_TICKET_LEGEND_MYTH_POINT_EVENT = 402,
        SUMMON_PET_TICKET_LEGEND_MYTH_POINT = 405,
    };

    struct ResourceState {
        QFGoodsType::Type goodsType = QFGoodsType::Type::NONE;
        int32_t rscId = 0;
        int32_t count = 0;
    };

    // A bought booster.
    struct BoosterInfo {
        QFGoodsType::Type boosterType = QFGoodsType::Type::NONE;
        int32_t ratio = 0;        // In tenths: 15 is one and a half times.
        int64_t finish_time = 0;  // 0: none.

        bool IsbActive() const;
    };

    UserStat();
    ~UserStat() override;

    // The one in the loaded scenes. When there is none, one is made that lasts for the run.
    static UserStat& MyStat();

    // Forgets the account, at logout. No display is refreshed and the timer runs on.
    void Init();

    // --- From the server

    // Applies the block "user_goods_state". One that lacks a key that is always sent throws and changes nothing.
    void SetStatByJSON(JSONRef block);
    static int32_t CrystalsOf(JSONRef block);  // The free and the paid ones together.
    // Applies the block "user_goods_resource_state". None, or null, keeps the counts.
    void SetStateResourceByJson(JSONRef block);

    // --- Amounts. A setter clamps the value and refreshes its display; UserStat.cpp has the table of their rules.

    // clang-format off
    int32_t Crystal() const { return crystal; }
    int32_t Diamond() const { return diamond; }
    int32_t Star() const { return star = Clamped(&UserStat::star, star); }
    int32_t Gold() const { return gold; }
    int32_t Energy() const { return energy; }
    int32_t BP() const { return bp; }
    int32_t FarmingP() const { return farmingp; }
    int32_t PetP() const { return pet_point; }
    int32_t HatchingStone() const { return hatching_stone; }
    int32_t CostumePoint() const { return costume_point; }
    int32_t MythorogyEfarmingP() const { return mythology_efarmingp; }
    int32_t UnitAdvanceFarmingP() const { return unit_advance_farmingp; }
    int32_t Gacha_Unit_Advance() const { return gacha_unit_advance; }
    int32_t FriendshipPoint() const { return friendship_point = Clamped(&UserStat::friendship_point, friendship_point); }
    int32_t HonorPoint() const { return honor_point; }
    int32_t GuildPoint() const { return guild_point; }
    int32_t CoreQuad() const { return core_quad; }
    int32_t CorePenta() const { return core_penta; }
    int32_t CoreHexa() const { return core_hexa; }
    int32_t CoreMyth() const { return core_myth; }
    int32_t CardCore() const { return card_core; }
    int32_t CardRepair() const { return card_repair; }
    int32_t EquipPowerupStone() const { return equip_powerup_stone; }
    int32_t BlessedEquipPowerupStone() const { return blessed_equip_powerup_stone; }
    int32_t AutoPlayP() const { return autoplayp; }
    int32_t AchievementPoint() const { return achievement_point; }
    int32_t Level() const { return user_level = Clamped(&UserStat::user_level, user_level); }
    int32_t Exp() const { return user_exp; }

    void SetCrystal(int32_t value) { Store(&UserStat::crystal, value); }
    void SetDiamond(int32_t value) { Store(&UserStat::diamond, value); }
    void SetStar(int32_t value) { Store(&UserStat::star, value); }
    void SetGold(int32_t value) { Store(&UserStat::gold, value); }
    void SetEnergy(int32_t value) { Store(&UserStat::energy, value); }
    void SetBP(int32_t value) { Store(&UserStat::bp, value); }
    void SetFarmingP(int32_t value) { Store(&UserStat::farmingp, value); }
    void SetPetP(int32_t value) { Store(&UserStat::pet_point, value); }
    void SetHatchingStone(int32_t value) { Store(&UserStat::hatching_stone, value); }
    void SetCostumePoint(int32_t value) { Store(&UserStat::costume_point, value); }
    void SetMythorogyEfarmingP(int32_t value) { Store(&UserStat::mythology_efarmingp, value); }
    void SetUnitAdvanceFarmingP(int32_t value) { Store(&UserStat::unit_advance_farmingp, value); }
    void SetGacha_Unit_Advance(int32_t value) { Store(&UserStat::gacha_unit_advance, value); }
    void SetFriendshipPoint(int32_t value) { Store(&UserStat::friendship_point, value); }
    void SetHonorPoint(int32_t value) { Store(&UserStat::honor_point, value); }
    void SetGuildPoint(int32_t value) { Store(&UserStat::guild_point, value); }
    void SetCoreQuad(int32_t value) { Store(&UserStat::core_quad, value); }
    void SetCorePenta(int32_t value) { Store(&UserStat::core_penta, value); }
    void SetCoreHexa(int32_t value) { Store(&UserStat::core_hexa, value); }
    void SetCoreMyth(int32_t value) { Store(&UserStat::core_myth, value); }
    void SetCardCore(int32_t value) { Store(&UserStat::card_core, value); }
    void SetCardRepair(int32_t value) { Store(&UserStat::card_repair, value); }
    void SetEquipPowerupStone(int32_t value) { Store(&UserStat::equip_powerup_stone, value); }
    void SetBlessedEquipPowerupStone(int32_t value) { Store(&UserStat::blessed_equip_powerup_stone, value); }
    void SetAutoPlayP(int32_t value) { Store(&UserStat::autoplayp, value); }
    void SetAchievementPoint(int32_t value) { Store(&UserStat::achievement_point, value); }
    void SetLevel(int32_t value) { Store(&UserStat::user_level, value); }
    void SetExp(int32_t value) { Store(&UserStat::user_exp, value); }
    // clang-format on

    int32_t GetCoreAmountByGoodsType(QFGoodsType::Type type) const;
    void Update_UserStatUI();

    // --- Limits

    static constexpr int32_t kNoLimit = std::numeric_limits<int32_t>::max();
    static constexpr int32_t CrystalLimit = kNoLimit, DiamondLimit = kNoLimit, EnergyLimit = kNoLimit,
                             BPLimit = kNoLimit, FarmingPLimit = kNoLimit, PetPLimit = kNoLimit,
                             HatchingStoneLimit = kNoLimit, GoldLimit = kNoLimit, HonorLimit = kNoLimit,
                             GachaLimit = kNoLimit, GuildPointLimit = kNoLimit;
    static constexpr int32_t AutoRepeatContinueLimit = 5;
    static int32_t LevelLimit();
    static int32_t FPLimit();
    static int32_t MythologyEfarmingPLimit();
    int32_t StarLimit = 100;

    // Growth stops at these; what the player is given may stand above them.
    int32_t EnergyDefaultLimit() const;
    static constexpr int32_t BPDefaultLimit = 10;
    static int32_t FarmingPDefaultLimit();
    int32_t AutoPlayPDefaultLimit = 0;

    // --- Resources and fragments

    int32_t GetStateResourceCount(QFGoodsType::Type type, int32_t rscId) const;
    void UpdateStateResourcesUI(QFGoodsType::Type type, int32_t rscId) const;

    // For UNIT_FRAGMENT and UNIT_TICKET_FRAGMENT; any other type has none.
    int32_t GetFragment(QFGoodsType::Type type, int32_t rscId);
    void SetFragment(QFGoodsType::Type type, int32_t rscId, int32_t value);
    void ClearFragment(QFGoodsType::Type type);

    // --- Rates and marks

    int32_t JewelAlchemyBonusRate() const { return std::clamp(jewel_alchemy_bonus_rate, 0, 100); }
    void SetJewelAlchemyBonusRate(int32_t rate) { jewel_alchemy_bonus_rate = rate; }
    int32_t EquipTrascendBonusRate(int32_t transcendIndex) const;
    void SetEquipTrascendBonusRate(JSONRef block);
    static float Gacha_Unit_Advance_Point();  // The price of a hero-advance summon.

    int32_t AppStoreReView() const { return appstore_review; }
    void SetAppStoreReView(int32_t reviewed) { appstore_review = std::clamp(reviewed, 0, 1); }
    void SetMasterEvent(int32_t state) { bMasterEvent = state; }  // 0 none, 1 running, 2 completed.
    bool IsbMasterEvent() const;

    // --- Growth over time (UserStatRegeneration.cpp)

    void StartTimer();  // Runs UpdateStat every second.
    void StopTimer();
    void UpdateStat();

    void EnergyAddMachine();
    void BPAddMachine();
    void AutoPlayPAddMachine();
    void UpdateFarmingPAddMachine();

    void UpdateEnergyTimeUI();
    void UpdateBPTimeUI();
    void UpdateAutoPlayPTimeUI();
    void UpdateFarmingPUI();

    int32_t EnergyPlusTime = 0, BPPlusTime = 0;              // Seconds for one point.
    int32_t EnergyPlusRemainTime = 0, BPPlusRemainTime = 0;  // Seconds until the next.
    int32_t APRemainTime() const { return EnergyPlusRemainTime; }
    int32_t BPRemainTime() const { return BPPlusRemainTime; }

    // --- Boosters (UserStatBoosters.cpp)

    static constexpr int32_t boosterratioLimit = 20;
    static bool IsBooster(QFGoodsType::Type type);
    int32_t GetBoosterRatio(QFGoodsType::Type type);  // 0 when it has run out.
    void SetBoosterRatio(QFGoodsType::Type type, int32_t value);
    int64_t GetBoosterFinishTime(QFGoodsType::Type type);
    void SetBoosterFinishTime(QFGoodsType::Type type, int64_t time);
    // The event that boosts the same goods, running or not; or none.
    static const EventInstance* GetEventRedirectGoodsType(QFGoodsType::Type type);
    // What applies now: a running event goes before the bought booster.
    int32_t GetBoosterRatioFinal(QFGoodsType::Type type);
    int64_t GetBoosterFinishTimeFinal(QFGoodsType::Type type);

    // --- Plain values

    int64_t Userid = 0;
    int64_t ResetTime = 0;  // Of the daily reset.
    int32_t PaidSlotCount = 0, PaidEquipmentSlotCount = 0, PaidJewelSlotCount = 0, PaidRuneSlotCount = 0,
            PaidCardSlotCount = 0;
    int32_t FriendSlotCount = 0;
    int32_t LoseCount = 0;   // Auto-repeat battles lost in a row.
    int32_t APMsgCount = 0;  // Energy mails in the mailbox.
    int32_t BossScore = 0;
    bool IsBeginnerGradutionGift = false;

    // --- Held for the features that fill them

    QFDictionary<int32_t, std::shared_ptr<PackageInstance>> packageDic;
    const std::unique_ptr<AdvancesSoulInfo> advances_soul_info;
    const std::unique_ptr<TowerInfoDB> tower_info;
    std::shared_ptr<FloraEventData> floraEventData;  // None until its event sets it.

    void Methods(MethodList& method) override;

private:
    using Amount = int32_t UserStat::*;
    struct AmountRule;
    static const AmountRule kAmountRules[];

    static const AmountRule& RuleOf(Amount amount);
    int32_t Clamped(Amount amount, int32_t value) const;
    void Store(Amount amount, int32_t value);
    std::map<int32_t, int32_t>* FragmentsOf(QFGoodsType::Type type);

    static int32_t AutoPlayPPerDay();
    void GrowByInterval(Amount amount, int32_t cap, int32_t interval, int32_t& remainTime, int64_t& lastUpdate);
    void GrowByDay(Amount amount, int32_t cap, int32_t perDay, int64_t& lastUpdate);
    BoosterInfo& Booster(QFGoodsType::Type type);

    // The limits of these come with the static data and may change, so reading clamps them again.
    mutable int32_t user_level = 0, star = 0, friendship_point = 0;
    int32_t user_exp = 0;
    int32_t crystal = 0, diamond = 0, gold = 0;
    int32_t energy = 0, bp = 0, farmingp = 0, autoplayp = 0, mythology_efarmingp = 0, unit_advance_farmingp = 0;
    int32_t pet_point = 0, achievement_point = 0, honor_point = 0, guild_point = 0, costume_point = 0,
            gacha_unit_advance = 0;
    int32_t core_quad = 0, core_penta = 0, core_hexa = 0, core_myth = 0, card_core = 0, card_repair = 0;
    int32_t hatching_stone = 0, equip_powerup_stone = 0, blessed_equip_powerup_stone = 0;

    // The server times from which each amount grows.
    int64_t last_energy_update_time = 0, last_bp_update_time = 0, last_autoplayp_update_time = 0,
            last_farmingp_update_time = 0;

    int32_t jewel_alchemy_bonus_rate = 0, appstore_review = 0, bMasterEvent = 0;
    std::map<int32_t, int32_t> equip_transcend_bonus_rate_dic;
    std::map<int32_t, int32_t> tUnitFragments, tTicketFragments;
    std::map<QFGoodsType::Type, BoosterInfo> tBoostersDic;
    std::vector<ResourceState> resourceStates;
};

}  // namespace gh
