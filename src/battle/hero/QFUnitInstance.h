#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <variant>
#include <vector>

#include "battle/hero/UnitAction.h"
#include "battle/hero/stats/StatUtil.h"
#include "battle/hero/stats/UnitAbility.h"
#include "battle/skills/UnitEnhancedActiveSkill.h"
#include "battle/targeting/AwakenedSkillInstance.h"
#include "data/InstancesByOwner.h"
#include "data/QFElementSO.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"
#include "features/chat/CommonChat.h"
#include "features/equipment/EquipmentOption.h"
#include "features/runes/UnitRuneSpace.h"

namespace gh {

class ArtifactInfo;
class BattleSquadSlot;
class GameObject;
class JSONObject;
class JSONRef;
class QFCardInstance;
class QFCostumeInstance;
class QFEquipmentInstance;
class QFJewelInstance;
class QFPetDB;
class QFPetInstance;
class QFRuneInstance;
class UnitActor;
struct Buff;
struct UnitLevel;
enum class ActorFacing;   // ZORCharAnimation::FLIP_TYPE
enum class ActorSetting;  // UnitActor::SETTING_TYPE

// One hero: the player's, another player's, or an enemy. Each section names the file that holds its operations.
// Nothing that follows from the gear or the battle is stored; every question is answered afresh.
class QFUnitInstance : public QFElementSO {
public:
    using EQUIPMENT_TYPE = Equipment::EQUIPMENT_TYPE;
    using OPTION_FUNCTION_TYPE = EquipmentOption::OPTION_FUNCTION_TYPE;
    using JewelList = std::array<const QFJewelInstance*, 4>;  // By socket; none where there is no such jewel.
    using SkillList = std::vector<const AwakenedSkill*>;

    QFUnitInstance() = default;
    QFUnitInstance(const QFUnitInstance&) = delete;  // Its stats and its gear know it by its address.

    const UnitAbility ability{*this};

    // --- Identity and state (QFUnitInstance.cpp)

    const Unit* RSC() const;  // None for a hero whom this client's data does not know.
    const Unit& Row() const;  // Raises an ArgumentError for such a hero, as does whatever needs its row.
    void SetRSC_ID(int32_t rscId);
    int32_t quality_init() const { return Row().quality; }
    int32_t event_rarity_init() const { return Row().event_rarity; }
    Unit::AdvancedSkillType AdvancedSkillType() const { return advancedSkillType; }
    std::string GetName() const;  // In gold for a blessed hero.
    bool MyUnit() const;
    bool IsBoss() const;

    bool isLock = false;
    Unit::UnitState working_state = Unit::UnitState::NONE;
    bool IsUsedRuneDungeon = false;
    int64_t secretDungeonCooltime = 0;  // When it ends.
    bool IsDoppelganger = false;        // An enemy's copy of one of the player's heroes.

    // For another use as a pooled hero. The lock, the owner and the buff lists stay.
    void Clear();

    // --- Growth (UnitGrowth.cpp). A grade or a level that the experience table lacks raises an ArgumentError.

    int32_t exp = 0;  // In all.
    int32_t lv = 0, max_lv = 0;
    int32_t powerup_bonus_rate = 0;
    int32_t powerup_lv = 0;
    int32_t quality_now = 0;  // The star grade.
    bool isAdvanced = false;

    // These are capped by the balance values.
    int32_t Breakout_Cnt() const { return breakout_cnt; }
    int32_t Bless_Cnt() const { return bless_cnt; }
    int32_t Bless_Active_Cnt() const { return bless_active_cnt; }
    void SetBreakout_Cnt(int32_t count);
    void SetBless_Cnt(int32_t count);
    void SetBless_Active_Cnt(int32_t count);

    int32_t TotalBreakOutCount() const;        // The breakout slots: each blessing adds one.
    int32_t TotalBreakOutAcitveCount() const;  // Those that are filled.
    int32_t UnitMaxLv() const;                 // The highest level that any hero can reach.
    bool IsMastered() const;

    const UnitLevel* EXP_Table() const;
    int32_t EXP_Min() const;  // The bounds of the current level.
    int32_t EXP_Max() const;
    int32_t MAX_EXP() const;
    float GetEXP_Rate() const;  // The fill of the level bar, from 0 to 1.
    float GetEXP_Rate_UI() const { return GetEXP_Rate(); }
    int32_t AddExp(int32_t gain);  // Answers the new level.
    void SetExp(int32_t total);
    void SetLV();  // From the experience.
    int32_t GuessLV_After_PlusEXP(int32_t gain) const;

    int32_t UnitMazePoint() const;  // The summon points that it is worth.
    // The most that one enhancement with that material adds to a skill.
    static int32_t MaxInhanceRate(const QFUnitInstance* target, const QFUnitInstance* material);

    // --- As others are told of it (UnitRecords.cpp)

    JSONObject GetJSONForChatData() const;
    void SetJSONForChatData(JSONRef json);
    CommonChat::UnitData GetChat() const;
    void SetChat(const CommonChat::UnitData& data);
    JSONObject GetAbilityInfo() const;  // The base stats, for the request that starts a battle.

    // --- Where the player has put it (UnitMembership.cpp)

    bool IsPartyMember() const;
    bool IsPartyMemberExcludeParty() const;
    bool IsPartyMemberExcludeWorldBossParty() const;
    bool IsInArenaDefenceParty() const;
    bool IsInGuildBattleSetParty() const;
    bool IsInGuildBattleDefenceParty() const;
    bool IsInGuildBattleAttackParty() const;
    bool IsExplore() const;    // It stands in the party of an exploration.
    bool IsExploring() const;  // That exploration is under way.
    // Whether the arena's rule event keeps it out. With disableUI, in spite of its name, a toast says so.
    bool IsBanUnit(bool disableUI) const;
    bool IsQualityLimitUnit(bool disableUI) const;

    // --- Gear (UnitGear.cpp)

    std::shared_ptr<QFEquipmentInstance> equiped_weapon, equiped_armor, equiped_accessory;
    std::shared_ptr<QFCardInstance> equiped_card;
    std::shared_ptr<QFCostumeInstance> costume;

    std::array<QFEquipmentInstance*, 3> WornPieces() const;  // Weapon, armour, accessory; none for an empty slot.
    std::shared_ptr<QFEquipmentInstance> GetEquipment(EQUIPMENT_TYPE type) const;
    std::shared_ptr<QFEquipmentInstance> GetEquipment(int64_t equipmentId) const;
    // Taking a piece off empties the slot of its type, whatever that holds.
    void SetEquipment(const std::shared_ptr<QFEquipmentInstance>& piece, bool isMount);
    bool IsEquipEquipment() const;  // It wears a piece or a rune.
    // Whether the piece's sockets can hold the jewels that the hero's awakened skill for that slot asks for.
    bool IsbPossibleEquipment(const QFEquipmentInstance* piece) const;

    float GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE type) const;
    float GetTotalJewelOptVal(OPTION_FUNCTION_TYPE type) const;
    float GetTotalEquipedQualityVal() const;
    float EquipedATK() const { return GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::ATK); }
    float EquipedDEF() const { return GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::DEF); }
    float EquipedHP() const { return GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::HP); }
    float EquipedSpeed() const { return GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::SPEED); }
    float EquipedCritical() const { return GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::CRITICAL); }
    float EquipedCriticalBonus() const { return GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::CRITICAL_BONUS); }
    float EquipedPenetration() const { return GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::PENETRATION); }
    float EquipedHitRate() const { return GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::HIT); }
    float EquipedDodge() const { return GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::DODGE); }
    float EquipedEvasionCritical() const { return GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::CRITICAL_EVASION); }
    float EquipedReduceCriticalBonus() const {
        return GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::CRITICAL_BONUS_REDUCTION);
    }
    float EquipedReduceAttribute() const { return GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::REDUCE_ATTRIBUTE); }
    float EquipedIncreaseHeal() const { return GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::INCREASE_HEAL); }
    float EquipedIncreaseAttribute() const { return GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::INCREASE_ATTRIBUTE); }
    float EquipedWaveHeal() const { return GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::WAVE_HEAL); }

    // 1 for the attack option of its own element, -1 for that of the element that beats it, else 0.
    int32_t CompareEquipmentAttribute(OPTION_FUNCTION_TYPE type) const;
    float GetAdditionalATKByEquipmentAttribute() const;
    float GetAdditionalATKByCardAttribute() const;

    std::shared_ptr<QFJewelInstance> GetEquipedJewelByShape(Jewel::JEWEL_SHAPE shape) const;  // The strongest.
    bool IsCombineJewel() const;
    int32_t JewelLegendCount() const;

    bool hasLockedequiped_weapon() const;
    bool hasLockedequiped_armor() const;
    bool hasLockedequiped_accessory() const;
    bool hasLockedequiped_rune() const;
    bool hasLockedequiped_card() const;

    const AwakenedSkill* CardSkill() const;  // None without a card that works.
    int32_t ImgId() const;                   // By which its model and its icon are loaded.
    int64_t CostumeId() const;
    int32_t CostumeRscId() const;

    // --- Runes (UnitRunes.cpp)

    std::vector<std::shared_ptr<QFRuneInstance>> equipedRuneList;  // A rune that was not found is none.

    UnitRuneSpace& RuneSpaces() const;
    // Rebuilds equipedRuneList from the ids in the spaces, and with it the skills in force.
    void SetEquipedRunes(const InstanceDic<QFRuneInstance>* runeDic);
    std::shared_ptr<QFRuneInstance> GetRuneInstanceByIndex(int32_t index) const;
    int32_t GetEquipedRunePosition(const QFRuneInstance* rune) const;  // Its space, from 1; 0 when it is not worn.
    SkillList GetRuneSkillList() const;
    int32_t RuneBlessAndCurseTotal() const;
    int32_t RunePotentialTotal() const;
    bool IsRuneSpaceOpenUnit() const;                        // It can be given up to open another's second space.
    std::vector<int32_t> GetRuneSpaceOpenUnitRscId() const;  // The heroes whose space asks for its kind.

    // --- What artifacts add (UnitArtifacts.cpp). Given levels replace those of the hero's side.

    // Shares of the base stat.
    float GetArtifactEffect_Status(const ArtifactInfo* artifact = nullptr) const;
    float GetArtifactEffect_HP(const ArtifactInfo* artifact = nullptr) const;
    float GetArtifactEffect_HPRESEN() const;
    float GetArtifactEffect_Hp_GuildBattle() const;
    float GetArtifactEffect_Atb_SpeedRate_GuildBattle() const;
    // Percentage points.
    float GetArtifactEffect_DodgeRate(const ArtifactInfo* artifact = nullptr) const;
    float GetArtifactEffect_PenetRate(const ArtifactInfo* artifact = nullptr) const;
    float GetArtifactEffect_AccuracyRate(const ArtifactInfo* artifact = nullptr) const;

    // --- What pets add (UnitPets.cpp): all owned pets always, the party's pet in battle

    const QFPetDB& GetOwnPetDB() const;
    float GetOwnPetAbilityPlus(StatUtil::STAT_OPTION_TYPE type) const;
    float GetOwnPetAbilityPer(int32_t baseValue, StatUtil::STAT_OPTION_TYPE type) const;
    const QFPetInstance* GetPetPartyInfo() const;
    static float GetPetPartyPlusValue(const QFPetInstance* pet, StatUtil::STAT_OPTION_TYPE type);
    static float GetPetPartyPerValue(const QFPetInstance* pet, int32_t baseValue, StatUtil::STAT_OPTION_TYPE type);
    // All that goes to the stat of that flat option: with its percent option and, for attack, the hero's element.
    float GetPetOwn(StatUtil::STAT_OPTION_TYPE stat) const;
    float GetPetParty(StatUtil::STAT_OPTION_TYPE stat) const;
    float GetPetOwnWaveHeal() const { return GetPetOwn(StatUtil::STAT_OPTION_TYPE::WAVE_HEAL_PLUS); }
    float GetPetPartyWaveHeal() const { return GetPetParty(StatUtil::STAT_OPTION_TYPE::WAVE_HEAL_PLUS); }

    // --- Active skills (UnitActiveSkills.cpp)

    // With bSetCoolTime the hero's own cool time is written into the row, which all heroes share: read it at once.
    ActiveSkill* GetRealActiveSkill(int32_t index, bool bSetCoolTime) const;  // After awakening and advancement.
    ActiveSkill* GetRealNormalSkill() const;
    int32_t RealActiveSkillCount() const;
    // What advancement gives, whether or not the hero has got there. The alternative that it holds is never none.
    std::variant<std::monostate, ActiveSkill*, const AwakenedSkill*> GetAdvanceSkill(bool bSetCoolTime) const;
    bool IsAdvanced() const;  // Monsters and doppelgangers always are, except in the arena.

    UnitEnhancedActiveSkill enhancedActiveSkill;
    int32_t Extra_Skill1_Rate() const { return enhancedActiveSkill.GetValue(0); }
    int32_t Extra_Skill2_Rate() const { return enhancedActiveSkill.GetValue(1); }
    void SetExtra_Skill1_Rate(int32_t rate) { enhancedActiveSkill.SetValue(0, rate); }
    void SetExtra_Skill2_Rate(int32_t rate) { enhancedActiveSkill.SetValue(1, rate); }
    bool IsExistEnhancedSkill() const;
    bool HaveTotalEnhancedActiveSkill() const;
    int32_t EnhancementFromGear(int32_t order) const;
    int32_t GetEnhanceSkillRate(int32_t skillId, bool bAddEquip) const;

    bool IsHaveActiveSkillPattern(int32_t pattern) const { return SearchSPIByPattern(pattern) != nullptr; }
    const ActiveSkillPatternInfo* SearchSPIByPattern(int32_t pattern) const;
    int32_t GetSummonUnitCount() const;
    // The most units that one step of those skills can reach.
    int32_t NormalTargetMax() const;
    int32_t CureTargetMax() const;
    int32_t AttackTargetMax() const;
    int32_t ActiveTargetMax() const;

    // --- Its own awakened skills, and those of legend jewels (UnitAwakening.cpp)

    SkillList legendAwakenSkillList;

    int32_t RealAwakenedSkillCount() const;
    const AwakenedSkill* GetRealAwakendSkill(int32_t index) const;  // After advancement.
    int32_t HiddenAwakendSkillCount() const;
    const AwakenedSkill* GetHiddenAwakendSkill(int32_t index) const;
    const AwakenedSkill* GetAwakenedSkillByEquipmentType(EQUIPMENT_TYPE type) const;

    // A hero's skill needs its jewels. Those of monsters and doppelgangers need none, except in the arena.
    bool IsAwakening(const AwakenedSkill& skill) const;
    bool IsAwakening(int32_t index) const;
    bool IsAwakening(EQUIPMENT_TYPE type) const;
    JewelList GetJewelList_by_EquipType_and_ConditionLV(EQUIPMENT_TYPE type, int32_t level) const;
    // Takes the jewel that meets the condition out of the list.
    static bool IsSufficientConditionAwakening(const AwakenedSkill& skill, int32_t index, JewelList& jewels);
    int32_t AwakeningSkillCount(bool bOnlyEquipment) const;
    // The total list: its own skills, then the legend skills.
    int32_t AwakenedSkillCount() const { return RealAwakenedSkillCount() + JewelLegendSkillCount(); }
    bool IsAwakeningTotal(int32_t index) const;

    // The first awakened skill that serves the whole squad, or its heroes of one element.
    const AwakenedSkill* CheckHaveTeamBuff() const;
    const AwakenedSkill* CheckHaveTeamBuffAttribute() const;
    static bool IsAwakendSkillRangeAttribute(AwakenedSkill::RANGE_TYPE range);

    void SetLegendAwakendSkill();  // After a change of jewels or equipment; ends with UpdateAwakendSkill.
    void UpdateAwakendSkill();
    int32_t JewelLegendSkillCount() const { return static_cast<int32_t>(legendAwakenSkillList.size()); }
    bool FindLegendAwakenSkill(int32_t skillId) const;
    const AwakenedSkill* GetJewelLegend(const LegendEffect* effect) const;
    const AwakenedSkill* GetJewelLegend(int32_t index) const { return SkillAt(legendAwakenSkillList, index); }

    // --- The awakened skills in force (UnitBattleSkills.cpp). AwakenedSkillBattleControl fills the two lists.

    AwakenedSkillList battleAwakenSkillList;        // One for each unique number.
    AwakenedSkillList battleUniqueAwakenSkillList;  // The upgrades: further ones of those numbers.

    int32_t BattleAwakenedSkillCount() const { return static_cast<int32_t>(battleAwakenSkillList.size()); }
    AwakenedSkillInstance* GetBattleAwakenedSkillInstance(int32_t index) const;
    const AwakenedSkill* GetBattleAwakenedSkill(int32_t index) const;
    AwakenedSkillInstance::CREATE_TYPE GetBattleAwakenedSkillCreateType(int32_t index) const;
    bool GetBattleAwakenedSkillEnable(int32_t index) const;
    bool GetBattleAwakenedSkillLimitCount(int32_t index);  // Counts an attempt; true when it is one too many.

    // The skill's apply value for this hero, whose runes may have stacked it. Read this, not apply_value_cypher.
    int32_t CurrentApplyValue(const AwakenedSkill& skill) const;
    // What the skill's upgrades add, and the pattern that they make of it. The apply value may draw.
    float GetBattleAwakenedSkillCheckValue(const AwakenedSkill& skill) const;
    float GetBattleAwakenedSkillApplyValue(const AwakenedSkill& skill) const;
    int32_t GetBattleAwakenedSkillPattern(const AwakenedSkill& skill) const;
    bool HasUpgradeThatRolls() const;

    // These roll, and answer the apply pattern of the skill that has won, or 0.
    int32_t CheckApplyPatternByProb(const AwakenedSkill& skill) const;
    int32_t CheckSpellImmuneByAwakenedSkill(const Buff& buff) const;
    bool CheckReflectImmuneByAwakendSkill() const;
    const AwakenedSkill* GetAwakenedSkillPattern(int32_t pattern) const;  // The first that is enabled.
    bool IsHaveAwakenedSkillPattern(int32_t pattern) const;
    bool CheckUnspellBuffImmuneAwakenedSkill() const;
    bool CheckUnspellDeBuffImmuneAwakenedSkill() const;
    bool CheckMiniumDamageAwakenedSkill() const;
    float GetAddATKWithTargetDEF(BattleSquadSlot& attacker, const BattleSquadSlot& target) const;

    // What its squad hands it before the set-up. An index beyond a list raises an ArgumentError.
    SkillList teamBuffList, commonBuffList, petBuffList, jewelLegendList;

    void ClearTeamBuff() { teamBuffList.clear(); }
    void AddTeamBuff(const AwakenedSkill& skill) { teamBuffList.push_back(&skill); }
    const AwakenedSkill* GetTeamBuff(int32_t index) const { return SkillAt(teamBuffList, index); }
    int32_t TeamBuffCount() const { return static_cast<int32_t>(teamBuffList.size()); }
    void ClearCommonBuff() { commonBuffList.clear(); }
    void AddCommonBuff(const AwakenedSkill& skill) { commonBuffList.push_back(&skill); }
    const AwakenedSkill* GetCommonBuff(int32_t index) const { return SkillAt(commonBuffList, index); }
    int32_t CommonBuffCount() const { return static_cast<int32_t>(commonBuffList.size()); }
    void ClearPetBuff() { petBuffList.clear(); }
    void AddPetBuff(const AwakenedSkill& skill) { petBuffList.push_back(&skill); }
    const AwakenedSkill* GetPetBuff(int32_t index) const { return SkillAt(petBuffList, index); }
    int32_t PetBuffCount() const { return static_cast<int32_t>(petBuffList.size()); }
    void ClearJewelLegend() { jewelLegendList.clear(); }
    void AddJewelLegend(const AwakenedSkill& skill) { jewelLegendList.push_back(&skill); }
    float GetJewelLegendCheckValue(const AwakenedSkill& skill) const;
    float GetJewelLegendApplyValue(const AwakenedSkill& skill) const;

    // --- Battle power (UnitBattlePower.cpp)

    // The party screens of the secret and the rune dungeon store these two, and sort by them.
    int32_t UncryptedBattlePowerValue = 0;
    bool IsSecretDungeonMissionHero = false;

    int32_t BattlePowerValue(Unit::AttributeType bossAttribute, std::span<const int32_t> missionHeroes) const;
    int32_t MAX_HP() const { return ability.fEnvAbility.FULL_HP(); }

    // --- What it may be used for (UnitPurposeRules.cpp). With disableUI, in spite of its name, a toast tells why not.

    using RESTRICTION_TYPE_UNIT = UnitAction;

    Unit::PurposeType Purpose() const;  // NONE without a row.
    // Whether it may be given up for that action: nothing that the player cares about would go with it.
    bool CanDestroyByRestriction(RESTRICTION_TYPE_UNIT action, bool disableUI) const;
    static std::string GetCannotStrRestrictionByPurpose(Unit::PurposeType purpose, RESTRICTION_TYPE_UNIT action);

    bool canInven(bool disableUI) const;
    bool canLock(bool disableUI) const;
    bool canRepresentUnit(bool disableUI) const;
    bool canPartyDeck(bool disableUI) const;
    bool canExplore(bool iconBlind, bool disableUI) const;  // With iconBlind, defenders are not kept at home.
    bool canSeal(bool disableUI) const;
    bool canSell(bool disableUI) const;
    int32_t sellPrice() const;

    // Growth: whether it can be the target, and whether with that material.
    bool canPowerUp(bool disableUI) const;
    bool canPowerUpWith(const QFUnitInstance& material, bool disableUI) const;
    bool canMix(bool disableUI) const;
    bool canMixWith(const QFUnitInstance& material, bool disableUI) const;
    bool canMixRandom(bool disableUI) const;
    bool canMixRandomWith(const QFUnitInstance& material, bool disableUI) const;
    bool canTranscend(bool disableUI) const;
    bool canTranscendWith(const QFUnitInstance& material, bool disableUI) const;
    bool canSkillPowerup(bool disableUI) const;
    bool canSkillPowerupWith(const QFUnitInstance& material, bool disableUI) const;
    bool canSkillPowerupCancel(bool disableUI) const;
    bool canSkillPowerupCancelWith(const QFUnitInstance& material, bool disableUI) const;
    bool canSkillEnhance(bool disableUI) const;
    bool canSkillEnhanceWith(const QFUnitInstance& material, bool disableUI) const;  // Does not ask canSkillEnhance.

    // These never show a toast.
    bool canPartyUnitList() const;
    bool canExloreList() const;
    bool CanSimpleReview() const { return canPartyUnitList(); }
    bool isUsed() const;  // In a party or an exploration.
    bool canEquipItem() const { return canEquipItemList(Purpose()); }
    bool canEquipRune() const { return canEquipItem(); }
    static bool canEquipItemList(Unit::PurposeType purpose);
    static bool canCollection(Unit::PurposeType purpose);

    // --- Flat pictures (UnitPictures.cpp): new objects without a parent; none when the atlases lack the frame

    static GameObject* CreateIcon(int32_t rscId, float w, float h, int layer, bool bHide = false);
    static GameObject* CreateSimpleSprite(int32_t rscId, float w, float h, int layer, bool bHide = false);
    static GameObject* CreateSimpleSpriteCostumeImg(int32_t imgId, float w, float h, int layer, bool bHide = false);
    static GameObject* CreateHeroIconBlindSprite(float w, float h, int layer, bool bHide = false);  // Dims an icon.
    static void HideIcon(GameObject* icon, bool bHide);

    // --- Models (UnitModels.cpp): new objects without a parent. A missing one raises a NullReferenceError.

    static constexpr int32_t auraBodyQulity = 6;
    bool CanAuraBody() const { return quality_now >= auraBodyQulity && !CanAuraBless(); }
    bool CanAuraWeapon() const;  // All its skills are awakened.
    bool CanAuraBless() const { return bless_cnt > 0; }

    // Not set up for any use yet.
    static GameObject& LoadUnit(int32_t imgId);
    static UnitActor* CreateUnitActor_of_UnitImgId(int32_t imgId, ActorFacing facing);
    static UnitActor* CreateUnitActor_of_UnitRSC(int32_t rscId, ActorFacing facing);
    static UnitActor* CreateUnitActorCostume(QFUnitInstance& hero, ActorFacing facing);

    static UnitActor* CreateUnitActor_ForMap(QFUnitInstance& hero, ActorFacing facing);
    static UnitActor* CreateUnitActor_For_HeroInBattle(QFUnitInstance& hero);
    static UnitActor* CreateUnitActor_For_Zeded(QFUnitInstance& hero);  // The guide of the tutorial battle.
    static UnitActor* CreateUnitActor_For_EnemyInBattle(int32_t rscId);
    static UnitActor* CreateUnitActor_For_EnemyInBattleByImgId(int32_t rscId, int32_t imgId);
    static UnitActor* CreateUnitActor_For_SummonInBattle(int32_t rscId);
    static UnitActor* CreateUnitActor_Soul(ActorSetting setting);
    static UnitActor* CreateUnitActor_For_GUI(int32_t rscId, ActorSetting setting, bool hideAuras, bool hideBless);
    static UnitActor* CreateUnitActor_For_GUI_Costume(int32_t imgId, ActorSetting setting, bool hideAuras,
                                                      bool hideBless);
    // None for a setting that is not one of the preview's.
    static UnitActor* CreateUnitActor_For_HeroSkillPreview(const Unit& row, ActorSetting setting);
    static UnitActor* CreateUnitActor_For_HeroSkillPreivew_Costume(const QFUnitInstance& hero, ActorSetting setting);

private:
    static const AwakenedSkill* SkillAt(const SkillList& skills, int32_t index);
    static bool IsFightingMonsters();  // A stage is chosen that is no arena's, and no skill is being previewed.

    int32_t breakout_cnt = 0, bless_cnt = 0, bless_active_cnt = 0;
    Unit::AdvancedSkillType advancedSkillType = Unit::AdvancedSkillType::NONE;
    mutable std::optional<UnitRuneSpace> rune_spaces;  // Made at the first question.
};

}  // namespace gh
