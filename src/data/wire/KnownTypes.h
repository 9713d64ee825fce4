/*
 * Brings together the message types of the static data in one ordered list and gives the include
 * tag of a type at compile time. The position in the list is the key that GhRSCProtocol uses, so
 * the order is part of the code's meaning. The root and the tables come first, then MetaInfo, then
 * the rows, then the map entries. Including this header pulls in the row headers it lists, which
 * is why GhRSCProtocol.h does not include it.
 */
#pragma once

#include "data/schema/ArenaRows.h"
#include "data/schema/ArtifactRows.h"
#include "data/schema/BuffRows.h"
#include "data/schema/CardRows.h"
#include "data/schema/ClientRows.h"
#include "data/schema/CollectionRows.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/EventRows.h"
#include "data/schema/ExploreRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GrowthRows.h"
#include "data/schema/GuildBattleRows.h"
#include "data/schema/GuildRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/JewelRows.h"
#include "data/schema/PetRows.h"
#include "data/schema/PlayerRows.h"
#include "data/schema/QFGoodsType.h"
#include "data/schema/QFPushType.h"
#include "data/schema/QuestRows.h"
#include "data/schema/RaidRows.h"
#include "data/schema/RewardRows.h"
#include "data/schema/RuneRows.h"
#include "data/schema/SecProto.h"
#include "data/schema/SecretDungeonRows.h"
#include "data/schema/ShopRows.h"
#include "data/schema/SkillRows.h"
#include "data/schema/TicketRows.h"
#include "data/schema/TowerRows.h"
#include "data/wire/MapEntry.h"

namespace gh {

// Carries a list of types and no data; code that needs them matches TypeList<T...> and expands the
// pack. Positions count from 0: GhRSC is 0, ActiveSkillProtocol 17, MetaInfo 167 and SecProtoInt
// 168. A table added before MetaInfo moves it, and GhRSCProtocol::kMetaInfoKey must move with it.
// Do not work out a key from a tag: ActiveSkillProtocol has 17 and 1017, but TowerRewardProtocol
// has 78 and 1085. A map with a new pair of key and value types needs its own MapEntry, while maps
// with the same pair share one.
template <class... T>
struct TypeList {};

// Every message type of the static data. Its position here is its key.
using AllTypes = TypeList<
    // The root, the tables in the order of their include tags, and their base.
    GhRSC, UserLevelProtocol, AwakenedSkillProtocol, PatternProtocol, BuffProtocol, UnitLevelProtocol,
    UnitPowerupCostProtocol, UnitPowerupRateProtocol, DungeonProtocol, ShopProtocol, ShopDetailProtocol,
    EquipmentPowerupCostProtocol, RewardRankArenaProtocol, RewardInviteProtocol, TicketUnitProtocol,
    TicketEquipmentProtocol, TicketJewelProtocol, ActiveSkillProtocol, UnitProtocol, JewelProtocol, EquipmentProtocol,
    JewelCostProtocol, UnitFragmentProtocol, GeneralProtocol, SkillEffectProtocol, AchievementProtocol,
    TutorialProtocol, ExploreProtocol, RewardRankBossRaidProtocol, BossRaidProtocol, SummonProtocol, BoostProtocol,
    SkillEffectSoundProtocol, ArtifactProtocol, TargetProtocol, EquipmentUndressCostProtocal, SkillInvocationProtocal,
    UnitEvolutionCostProtocol, UnitBreakOutCostCostProtocol, BeginnerPackProtocol, VersionAssetProtocol,
    ShopPackageProtocol, ShopPackageDetailProtocol, LegendEffectProtocol, EnemyPositionProtocol, InAppInfoProtocol,
    SupportBeginnerBonusProtocol, WaveDetailProtocol, DungeonClearRewardProtocol, FixedUnitInfoProtocol,
    FixedEquipmentInfoProtocol, FixedJewelInfoProtocol, PushMsgInfoProtocol, InitAccountProtocol, RewardDataProtocol,
    GuildLevelProtocol, UserLevelContentsProtocol, CinnabarEventPidProtocol, GuildConditionInfoProtocol,
    GuildMissionInfoProtocol, GuildShopProtocol, GameDBProtocol, EquipmentCreateLegendaryProtocol,
    EquipmentExtractionProtocol, BeLegendPointProtocol, BeLegendRewardProtocol, GuideQuestProtocol,
    UnitTicketFragmentProtocol, GuildMissionLevelProtocol, ArenaBuffProtocol, GuildBattleStageProtocol,
    RewardRankGuildBattleProtocol, RewardReturnUserProtocol, UnitSealProtocol, OneYearAnniversaryEventProtocol,
    UnitBlessCostProtocol, ShopGoodsEtcProtocol, TimeBonusRewardProtocol, TowerRewardProtocol, VoradSummonLimitProtocol,
    GuildBattleRankRewardProtocol, GuildBattleInfoProtocol, ActiveSkillSetProtocol, RecommandFilterProtocol,
    CurrencyCodeProtocol, GuildBattleUniStageProtocol, EquipmentPowerupStoneProtocol, EquipmentExtractionBonusProtocol,
    CollectionUnitProtocol, BeginnerQuestProtocol, PetProtocol, PetLevelUpProtocol, TicketPetProtocol,
    FixedPetInfoProtocol, CollectionProtocol, VillageProtocol, OptimizationProtocol, TimeEventProtocol,
    CostumeInfoProtocol, CostumeSkillEffectProtocol, EnhancedActiveSkillProtocol, TwoYearAnniversaryEvent,
    UnitRuneSpaceOpenProtocol, UnitRuneSpaceCountProtocol, RuneProtocol, RuneOptionProtocol,
    RunePotentialOptionProtocol, RuneSellCostProtocol, RuneUndressCostProtocol, RunePowerUpLevelProtocol,
    RunePowerUpMaterialProtocol, RuneUpgradeRateProtocol, SummonCollectionRewardProtocol,
    SummonCollectionRewardDetailProtocol, SummonCollectionGroupProtocol, FixedRuneInfoProtocol,
    RunePowerUpStoneInfoProtocol, SecretDungeonUnitProtocol, SecretDungeonTurnProtocol, SecretDungeonStatPowerProtocol,
    SecretDungeonWeightPowerProtocol, SecretDungeonRewardProtocol, SecretDungeonGoodsRewardProtocol,
    SecretDungeonMissionUnitProtocol, TicketRuneProtocol, FriendGiftInfoProtocol, TowerUnitRandomSlotInfoProtocol,
    TowerUnitResetCostInfoProtocol, StageRestrictionProtocol, AdvancesSoulProtocol, AdvancesConditionProtocol,
    AdvancesSoulExchangeProtocol, UnitMazePointProtocol, SecretDungeonTurnLevelProtocol, DailyBonusProtocol,
    ThreeYearAnniversaryEvent, TicketAdvancesSoulProtocol, SecretDungeonEventTurnProtocol,
    SecretDungeonEventRankProtocol, SecretDungeonEventRewardProtocol, SummonMissionCompletionCostProtocol,
    CardMakeInfoProtocol, CardAwakendSkillInfoProtocol, CardTicketInfoProtocol, CardRepairInfoProtocol,
    CardUndressInfoProtocol, CardImgInfoProtocol, FixedCardInfoProtocol, CardRarityInfoProtocol,
    UpdateFunctionControlProtocol, CardInstantProtocol, CardInstantListProtocol, TicketUnitRscIdsProtocol,
    SpecialTicketUnitResetProtocol, WorldRaidUnitGroupProtocol, RewardWorldRaidProtocol, RewardWorldRaidGroupProtocol,
    PartySettingConditionProtocol, EquipmentTranscendCostProtocol, EquipmentPowerupTicketProtocol,
    WorldRaidMissionInfoProtocol, EquipmentTranscendStoneProtocol, ShopTicketUnitChangeProtocol, GachaPointProtocol,
    AdvancesSoulBoxProtocol, MonthlyEventListProtocol, MonthlyEventRewardProtocol, MetaInfo,
    // The value records and the rows.
    SecProtoInt, SecProtoFloat, SecProtoDouble, UserLevel, AwakenedSkill, Pattern, Buff, UnitCostPowerup,
    UnitPowerupRate, Achievement, Dungeon, Stage, DungeonItem, Package, PackageItem, Shop, ShopItem,
    EquipmentPowerupCost, RewardRankArena, RewardInvite, TicketUnit, TicketEquipment, TicketJewel, ActiveSkill, Unit,
    Jewel, Equipment, JewelCost, SkillEffect, UnitFragment, UnitLevel, QFGoodsType, Tutorial, ActiveSkillPatternInfo,
    AwakeningJewelCondition, ExploreRewardItem, Explore, RewardRankBossRaid, BossRaid, SummonItem, BoostItem,
    SkillEffectSound, Artifact, Artifact::LevelData, Target, EquipmentUndressCost, SkillInvocation, UnitEvolutionCost,
    BeginnerPack, VersionAsset, LegendEffect, EnemyPositionList, EnemyPosition, InAppInfo, SupportBeginnerBonus,
    WaveDetail, WaveUnit, DungeonClearReward, DungeonClearRewardItem, FixedUnitInfo, FixedEquipmentInfo, FixedJewelInfo,
    QFPushType, PushMsg, PushMsgInfo, RewardDataInfo, RewardDataGroup, GuildLevel, UserLevelContents, LevelContents,
    CinnabarEventPid, GuildMissionConditionInfo, GuildMissionInfo, GuildShop, EquipmentCreateMaterial,
    EquipmentCreateLegendary, EquipmentExtraction, BeLegendPoint, BeLegendReward, GuideQuest, UnitTicketFragment,
    ArenaBuffInfo, GuildBattleStageInfo, RewardRankGuildBattle, RewardReturnUser, RewardReturnUserInfo, UnitSealInfo,
    OneYearAnniversaryEvent, ShopGoodsEtcInfo, TimeBonusReward, TowerReward, VoradSummonLimit, GuildBattleRankReward,
    ActiveSkillSet, RecommandFilter, CurrencyCode, GuildBattleUniStageInfo, EquipmentPowerupStone,
    EquipmentExtractionBonus, CollectionUnitData, CollectionUnitInfo, RewardInfo, BeginnerQuest, Pet, PetLevelUp,
    TicketPet, FixedPetInfo, CollectionData, CollectionRewardData, CollectionInfoData, VillageTimeData, TimeEventInfo,
    CostumeInfo, EnhancedActiveSkill, TwoYearAnniversaryInfo, UnitRuneSpaceCountInfo, UnitRuneSpaceOpenCondition,
    UnitRuneSpaceOpenInfo, Rune, RuneOption, RunePotentialOption, RuneSellCost, RuneUndressCost, RunePowerUpLevel,
    RunePowerUpMaterial, RuneUpgradeRate, SummonCollectionReward, SummonCollectionRewardDetail, SummonCollectionGroup,
    FixedRuneInfo, RunePowerUpStoneInfo, SecretDungeonUnit, SecretDungeonTurn, SecretDungeonStatPower,
    SecretDungeonWeightPower, SecretDungeonReward, SecretDungeonGoodsReward, SecretDungeonMissionUnit, TicketRune,
    FriendGiftInfo, TowerUnitRandomSlot, TowerUnitResetCost, StageRestriction, AdvancesConditionInfo, AdvancesCondition,
    AdvancesSoul, AdvancesSoulExchange, UnitMazePoint, SecretDungeonTurnLevel, DailyBonus, ThreeYearAnniversaryInfo,
    TicketAdvancesSoul, SecretDungeonEventTurn, SecretDungeonEventRank, SecretDungeonEventReward,
    SummonMissionCompletionCost, CardMakeInfo, CardTicketInfo, CardAwakendSkillInfo, CardRepairInfo, CardImgInfo,
    CardUndressInfo, FixedCardInfo, CardRarityInfo, CardInstant, SpecialTicketUnitReset, RewardWorldRaid,
    RewardWorldRaidGroup, PartySettingCondition, EquipmentTranscendCost, EquipmentPowerupTicket,
    GhRSCProtoBuff::WorldRaidMissionInfo, EquipmentTranscendStone, ShopTicketUnitChange, GachaPoint, AdvancesSoulBox,
    MonthlyEventList, MonthlyEventReward,
    // The entries of the maps.
    MapEntry<int32_t, AwakenedSkill>, MapEntry<int32_t, Pattern>, MapEntry<int32_t, Buff>, MapEntry<int32_t, Dungeon>,
    MapEntry<int32_t, TicketUnit>, MapEntry<int32_t, TicketEquipment>, MapEntry<int32_t, TicketJewel>,
    MapEntry<int32_t, ActiveSkill>, MapEntry<int32_t, Unit>, MapEntry<int32_t, Jewel>, MapEntry<int32_t, Equipment>,
    MapEntry<int32_t, UnitFragment>, MapEntry<int32_t, SkillEffect>, MapEntry<int32_t, Achievement>,
    MapEntry<int32_t, Tutorial>, MapEntry<int32_t, Explore>, MapEntry<int32_t, std::vector<SummonItem>>,
    MapEntry<int32_t, BoostItem>, MapEntry<int32_t, std::vector<SkillEffectSound>>,
    MapEntry<Artifact::ArtifactType, Artifact>, MapEntry<int32_t, Target>, MapEntry<int32_t, SkillInvocation>,
    MapEntry<int32_t, BeginnerPack>, MapEntry<std::string, VersionAsset>, MapEntry<int32_t, LegendEffect>,
    MapEntry<int32_t, EnemyPositionList>, MapEntry<int32_t, WaveDetail>, MapEntry<int32_t, DungeonClearReward>,
    MapEntry<int64_t, FixedUnitInfo>, MapEntry<int64_t, FixedEquipmentInfo>, MapEntry<int64_t, FixedJewelInfo>,
    MapEntry<int32_t, PushMsgInfo>, MapEntry<int32_t, UserLevelContents>, MapEntry<int32_t, CinnabarEventPid>,
    MapEntry<int32_t, GuildMissionConditionInfo>, MapEntry<int32_t, GuildMissionInfo>, MapEntry<int32_t, GuildShop>,
    MapEntry<int32_t, EquipmentCreateLegendary>, MapEntry<int32_t, EquipmentExtraction>,
    MapEntry<int32_t, BeLegendPoint>, MapEntry<int32_t, BeLegendReward>, MapEntry<int32_t, GuideQuest>,
    MapEntry<int32_t, UnitTicketFragment>, MapEntry<int32_t, int32_t>, MapEntry<int32_t, ArenaBuffInfo>,
    MapEntry<int32_t, RewardReturnUser>, MapEntry<int32_t, UnitSealInfo>,
    MapEntry<int32_t, std::vector<OneYearAnniversaryEvent>>, MapEntry<int32_t, ShopGoodsEtcInfo>,
    MapEntry<int32_t, std::vector<TowerReward>>, MapEntry<int32_t, std::vector<GuildBattleRankReward>>,
    MapEntry<int32_t, ActiveSkillSet>, MapEntry<int32_t, RecommandFilter>,
    MapEntry<int32_t, std::vector<GuildBattleUniStageInfo>>, MapEntry<int32_t, EquipmentExtractionBonus>,
    MapEntry<int32_t, BeginnerQuest>, MapEntry<int32_t, Pet>, MapEntry<int32_t, std::vector<PetLevelUp>>,
    MapEntry<int32_t, TicketPet>, MapEntry<int64_t, FixedPetInfo>, MapEntry<int32_t, std::vector<CollectionInfoData>>,
    MapEntry<std::string, TimeEventInfo>, MapEntry<int32_t, CostumeInfo>, MapEntry<int32_t, RowMap<int32_t, int32_t>>,
    MapEntry<int32_t, EnhancedActiveSkill>, MapEntry<int32_t, UnitRuneSpaceOpenInfo>, MapEntry<int32_t, Rune>,
    MapEntry<int32_t, RuneOption>, MapEntry<int32_t, RunePotentialOption>, MapEntry<int32_t, RunePowerUpLevel>,
    MapEntry<int32_t, std::vector<RunePowerUpMaterial>>, MapEntry<int32_t, std::vector<RuneUpgradeRate>>,
    MapEntry<int32_t, SummonCollectionReward>, MapEntry<int32_t, std::vector<SummonCollectionRewardDetail>>,
    MapEntry<int32_t, std::vector<SummonCollectionGroup>>, MapEntry<int64_t, FixedRuneInfo>,
    MapEntry<int32_t, RunePowerUpStoneInfo>, MapEntry<int32_t, SecretDungeonUnit>, MapEntry<int32_t, SecretDungeonTurn>,
    MapEntry<int32_t, SecretDungeonStatPower>, MapEntry<int32_t, SecretDungeonReward>,
    MapEntry<int32_t, SecretDungeonGoodsReward>, MapEntry<int32_t, SecretDungeonMissionUnit>,
    MapEntry<int32_t, TicketRune>, MapEntry<int32_t, std::vector<FriendGiftInfo>>,
    MapEntry<int32_t, TowerUnitResetCost>, MapEntry<int32_t, StageRestriction>, MapEntry<int32_t, AdvancesSoul>,
    MapEntry<int32_t, std::vector<AdvancesCondition>>, MapEntry<int32_t, AdvancesSoulExchange>,
    MapEntry<int32_t, SecretDungeonTurnLevel>, MapEntry<int32_t, TicketAdvancesSoul>,
    MapEntry<int32_t, SecretDungeonEventTurn>, MapEntry<int32_t, SecretDungeonEventRank>,
    MapEntry<int32_t, CardAwakendSkillInfo>, MapEntry<int32_t, CardTicketInfo>, MapEntry<int32_t, CardRepairInfo>,
    MapEntry<int32_t, CardUndressInfo>, MapEntry<int32_t, CardImgInfo>, MapEntry<int64_t, FixedCardInfo>,
    MapEntry<int32_t, CardRarityInfo>, MapEntry<std::string, int32_t>, MapEntry<int32_t, CardInstant>,
    MapEntry<int32_t, std::vector<int32_t>>, MapEntry<int32_t, PartySettingCondition>,
    MapEntry<int32_t, EquipmentTranscendCost>, MapEntry<int32_t, EquipmentPowerupTicket>,
    MapEntry<int32_t, GhRSCProtoBuff::WorldRaidMissionInfo>, MapEntry<int32_t, EquipmentTranscendStone>,
    MapEntry<int32_t, ShopTicketUnitChange>, MapEntry<int32_t, GachaPoint>, MapEntry<int32_t, AdvancesSoulBox>,
    MapEntry<int32_t, MonthlyEventList>, MapEntry<int32_t, MonthlyEventReward>, MapEntry<int32_t, Artifact::LevelData>,
    MapEntry<std::string, PushMsg>, MapEntry<int32_t, RewardReturnUserInfo>>;

// The general case, 0, stands for a type without an include tag, such as the row TowerReward. Code
// can therefore ask about any listed type without first testing whether it has the member.
template <class T>
constexpr int kIncludeTagOf = 0;
// Chosen over the general case when T has a kIncludeTag above 0, so
// kIncludeTagOf<TowerRewardProtocol> is 1085. For a type without the member the constraint is
// simply not met, which is no compile error, and the 0 above applies. A tag inherited from a base
// class counts too, so a table derived from another table must declare its own, or both would
// answer the same number.
template <class T>
    requires(T::kIncludeTag > 0)
constexpr int kIncludeTagOf<T> = T::kIncludeTag;

}  // namespace gh
