/*
 * Gathers the static data tables into one struct, GhRSC, using row types that are only
 * forward-declared, so the row headers are not among the includes. GhRSC::Fields is the path to
 * the tables as a whole: it hands a visitor supplied by the caller the number, the name and a
 * reference for each table, in rising order of number. A visitor that descends into a row struct
 * such as UnitLevelProtocol meets a Fields of the same shape, where numbering starts again at 1.
 * Each table therefore needs three matching entries here: the forward declaration, the member and
 * the call in Fields.
 */
#pragma once

#include "data/schema/MetaInfo.h"
#include "data/schema/Table.h"

namespace gh {

// ArenaRows.h
struct RewardRankArenaProtocol;
// A forward declaration has to repeat the name and the namespace of the real struct exactly. A
// slip in either one is not an error on this line: it introduces a second type that never gets a
// definition, and the problem shows up only where code tries to look inside the table.
struct BeLegendPointProtocol;
struct BeLegendRewardProtocol;
// Listed with the arena rows, not with BuffRows.h, so including the buff header does not give
// access to the arenaBuff table.
struct ArenaBuffProtocol;

// ArtifactRows.h
struct ArtifactProtocol;

// BuffRows.h
struct PatternProtocol;
struct BuffProtocol;
// The name ends in Protocal, and the skill_invocation member uses the same spelling. Correcting it
// in one place would split it into two unrelated types, so the definition, this line and the
// member have to change together. It also sits with the buff rows, although the other skill tables
// are mostly found under SkillRows.h.
struct SkillInvocationProtocal;

// CardRows.h
struct CardMakeInfoProtocol;
struct CardTicketInfoProtocol;
struct CardAwakendSkillInfoProtocol;
struct CardRepairInfoProtocol;
struct CardUndressInfoProtocol;
struct CardImgInfoProtocol;
// The Fixed...InfoProtocol types are spread over the headers of their subjects: cards here, and
// equipment, heroes, jewels, pets and runes in their own. Code that handles all six needs six
// includes. Their numbers are scattered too: 49, 50 and 51 for heroes, equipment and jewels, then
// 93 for pets, 115 for runes and 147 for cards.
struct FixedCardInfoProtocol;
struct CardRarityInfoProtocol;
struct CardInstantProtocol;
struct CardInstantListProtocol;

// ClientRows.h
struct VersionAssetProtocol;
struct PushMsgInfoProtocol;
struct GameDBProtocol;
struct VillageProtocol;
struct OptimizationProtocol;
struct UpdateFunctionControlProtocol;

// CollectionRows.h
struct CollectionUnitProtocol;
struct CollectionProtocol;
struct SummonCollectionRewardProtocol;
struct SummonCollectionRewardDetailProtocol;
struct SummonCollectionGroupProtocol;
// Three further summon tables stand just above with the collection rows, but SummonProtocol itself
// is listed under SkillRows.h and VoradSummonLimitProtocol under ShopRows.h. Code that works
// across the summon tables therefore includes three headers.
struct SummonMissionCompletionCostProtocol;

// CostumeRows.h
struct CostumeInfoProtocol;
struct CostumeSkillEffectProtocol;

// DungeonRows.h
struct DungeonProtocol;
struct EnemyPositionProtocol;
struct WaveDetailProtocol;
struct DungeonClearRewardProtocol;
struct StageRestrictionProtocol;

// EquipmentRows.h
struct EquipmentPowerupCostProtocol;
struct EquipmentProtocol;
// Spelled Protocal like SkillInvocationProtocal, while CardUndressInfoProtocol and
// RuneUndressCostProtocol end in Protocol. A search for the undress tables by suffix misses this
// one.
struct EquipmentUndressCostProtocal;
struct FixedEquipmentInfoProtocol;
struct EquipmentCreateLegendaryProtocol;
struct EquipmentExtractionProtocol;
struct EquipmentPowerupStoneProtocol;
struct EquipmentExtractionBonusProtocol;
struct EquipmentTranscendCostProtocol;
struct EquipmentPowerupTicketProtocol;
struct EquipmentTranscendStoneProtocol;

// EventRows.h
struct BeginnerPackProtocol;
struct SupportBeginnerBonusProtocol;
struct CinnabarEventPidProtocol;
// A Reward prefix does not mean RewardRows.h. That header covers RewardInviteProtocol and
// RewardDataProtocol, while the ranking rewards are listed with the arena, guild battle and raid
// rows, and this one with the events.
struct RewardReturnUserProtocol;
struct OneYearAnniversaryEventProtocol;
struct TimeBonusRewardProtocol;
struct TimeEventProtocol;
// This type and ThreeYearAnniversaryEvent carry no Protocol suffix, unlike the other row types
// declared here. Their members differ as well: two_year_anniversary_event keeps the word event and
// three_year_anniversary drops it, so neither name can be worked out from the other.
struct TwoYearAnniversaryEvent;
struct DailyBonusProtocol;
struct ThreeYearAnniversaryEvent;
struct MonthlyEventListProtocol;
struct MonthlyEventRewardProtocol;

// ExploreRows.h
struct ExploreProtocol;

// GeneralRows.h
struct GeneralProtocol;

// GrowthRows.h
struct UnitLevelProtocol;
// The twelve types of this group are close together in GrowthRows.h but far apart in GhRSC: they
// take the numbers 5 to 7, 37, 38, 73, 75, 129 to 132 and 164. The position in a header says
// nothing about the number.
struct UnitPowerupCostProtocol;
struct UnitPowerupRateProtocol;
struct UnitEvolutionCostProtocol;
// The doubled Cost belongs to the type name. The member is called unit_breakout_cost, with a
// single cost, and that shorter form is also what the visitor receives.
struct UnitBreakOutCostCostProtocol;
struct UnitSealProtocol;
struct UnitBlessCostProtocol;
struct AdvancesSoulProtocol;
struct AdvancesConditionProtocol;
struct AdvancesSoulExchangeProtocol;
struct UnitMazePointProtocol;
struct AdvancesSoulBoxProtocol;

// GuildRows.h
struct GuildLevelProtocol;
struct GuildConditionInfoProtocol;
struct GuildMissionInfoProtocol;
struct GuildShopProtocol;
struct GuildMissionLevelProtocol;

// GuildBattleRows.h
struct GuildBattleStageProtocol;
struct RewardRankGuildBattleProtocol;
struct GuildBattleRankRewardProtocol;
struct GuildBattleInfoProtocol;
struct GuildBattleUniStageProtocol;

// HeroRows.h
struct UnitProtocol;
struct UnitFragmentProtocol;
struct LegendEffectProtocol;
struct FixedUnitInfoProtocol;
// A hero row despite the word Ticket: its table is unit_ticket_fragment, number 67, and
// TicketRows.h does not cover it.
struct UnitTicketFragmentProtocol;
struct RecommandFilterProtocol;
struct PartySettingConditionProtocol;

// JewelRows.h
struct JewelProtocol;
struct JewelCostProtocol;
struct FixedJewelInfoProtocol;

// PetRows.h
struct PetProtocol;
struct PetLevelUpProtocol;
struct FixedPetInfoProtocol;

// PlayerRows.h
struct UserLevelProtocol;
struct InitAccountProtocol;
struct UserLevelContentsProtocol;

// QuestRows.h
struct AchievementProtocol;
struct TutorialProtocol;
struct GuideQuestProtocol;
struct BeginnerQuestProtocol;

// RaidRows.h
struct RewardRankBossRaidProtocol;
struct BossRaidProtocol;
struct WorldRaidUnitGroupProtocol;
struct RewardWorldRaidProtocol;
struct RewardWorldRaidGroupProtocol;
struct WorldRaidMissionInfoProtocol;

// RewardRows.h
struct RewardInviteProtocol;
struct RewardDataProtocol;
struct FriendGiftInfoProtocol;

// RuneRows.h
struct UnitRuneSpaceOpenProtocol;
// The two rune space tables begin with Unit but are listed with the runes, so HeroRows.h is not
// enough to read them.
struct UnitRuneSpaceCountProtocol;
struct RuneProtocol;
struct RuneOptionProtocol;
struct RunePotentialOptionProtocol;
struct RuneSellCostProtocol;
struct RuneUndressCostProtocol;
struct RunePowerUpLevelProtocol;
struct RunePowerUpMaterialProtocol;
struct RuneUpgradeRateProtocol;
struct FixedRuneInfoProtocol;
struct RunePowerUpStoneInfoProtocol;

// SecretDungeonRows.h
struct SecretDungeonUnitProtocol;
struct SecretDungeonTurnProtocol;
struct SecretDungeonStatPowerProtocol;
struct SecretDungeonWeightPowerProtocol;
struct SecretDungeonRewardProtocol;
struct SecretDungeonGoodsRewardProtocol;
struct SecretDungeonMissionUnitProtocol;
struct SecretDungeonTurnLevelProtocol;
struct SecretDungeonEventTurnProtocol;
struct SecretDungeonEventRankProtocol;
struct SecretDungeonEventRewardProtocol;

// ShopRows.h
struct ShopProtocol;
struct ShopDetailProtocol;
struct BoostProtocol;
struct ShopPackageProtocol;
struct ShopPackageDetailProtocol;
struct InAppInfoProtocol;
struct ShopGoodsEtcProtocol;
struct VoradSummonLimitProtocol;
struct CurrencyCodeProtocol;
struct GachaPointProtocol;

// SkillRows.h
struct AwakenedSkillProtocol;
struct ActiveSkillProtocol;
struct SkillEffectProtocol;
struct SummonProtocol;
struct SkillEffectSoundProtocol;
struct TargetProtocol;
struct ActiveSkillSetProtocol;
struct EnhancedActiveSkillProtocol;

// TicketRows.h
struct TicketUnitProtocol;
struct TicketEquipmentProtocol;
struct TicketJewelProtocol;
struct TicketPetProtocol;
struct TicketRuneProtocol;
struct TicketAdvancesSoulProtocol;
struct TicketUnitRscIdsProtocol;
struct SpecialTicketUnitResetProtocol;
// Listed with the tickets although it starts with Shop. Code that already includes ShopRows.h for
// the other shop tables needs TicketRows.h as well before it can read shop_ticket_unit_change.
struct ShopTicketUnitChangeProtocol;

// TowerRows.h
struct TowerRewardProtocol;
struct TowerUnitRandomSlotInfoProtocol;
struct TowerUnitResetCostInfoProtocol;

// The static game data: one field for each table, absent when the file does not carry it. To read a table, include the
// header that it is listed under above.
struct GhRSC : MetaInfo {
    // This tag identifies the struct as a kind of MetaInfo and is separate from the numbers that
    // Fields passes on. The table types carry tags of their own, for example 1005 for
    // UnitLevelProtocol, so a new type derived from MetaInfo must not reuse a value that is
    // already taken.
    static constexpr int kIncludeTag = 1000;

    // Table has to be usable as a member while its row type is still incomplete, which is what
    // lets this header get by with forward declarations. A change to Table that stores a row by
    // value or asks for its size at this point would force the row headers in here. The members
    // stand in the same order as the calls in Fields. The language does not require that, but it
    // makes a forgotten table easy to spot when the two lists are compared.
    Table<UserLevelProtocol> user_level;
    Table<AwakenedSkillProtocol> awakened_skill;
    Table<PatternProtocol> pattern;
    Table<BuffProtocol> buff;
    Table<UnitLevelProtocol> unit_level;
    Table<UnitPowerupCostProtocol> unit_powerup_cost;
    Table<UnitPowerupRateProtocol> unit_powerup_rate;
    Table<DungeonProtocol> dungeon;
    Table<ShopProtocol> shop;
    Table<ShopDetailProtocol> shop_detail;
    Table<EquipmentPowerupCostProtocol> equipment_powerup_cost;
    Table<RewardRankArenaProtocol> reward_rank_arena;
    Table<RewardInviteProtocol> reward_invite;
    Table<TicketUnitProtocol> ticket_unit;
    Table<TicketEquipmentProtocol> ticket_equipment;
    Table<TicketJewelProtocol> ticket_jewel;
    Table<ActiveSkillProtocol> active_skill;
    Table<UnitProtocol> unit;
    Table<JewelProtocol> jewel;
    Table<EquipmentProtocol> equipment;
    Table<JewelCostProtocol> jewel_cost;
    Table<UnitFragmentProtocol> unit_fragment;
    Table<GeneralProtocol> general;
    Table<SkillEffectProtocol> skill_effect;
    Table<AchievementProtocol> achievement;
    Table<TutorialProtocol> tutorial;
    Table<ExploreProtocol> explore;
    Table<RewardRankBossRaidProtocol> reward_rank_boss_raid;
    Table<BossRaidProtocol> boss_raid;
    Table<SummonProtocol> summon;
    Table<BoostProtocol> boost;
    Table<SkillEffectSoundProtocol> skill_effect_sound;
    Table<ArtifactProtocol> artifact;
    Table<TargetProtocol> target;
    Table<EquipmentUndressCostProtocal> equipment_undress_cost;
    Table<SkillInvocationProtocal> skill_invocation;
    Table<UnitEvolutionCostProtocol> unit_evolution_cost;
    // The number of this table is 38 and the tag of its row type is 1038. That match of 1000 plus
    // the number holds for some tables only, so read the tag from the row type instead of
    // computing it.
    Table<UnitBreakOutCostCostProtocol> unit_breakout_cost;
    Table<BeginnerPackProtocol> beginner_pack;
    Table<VersionAssetProtocol> version_asset;
    Table<ShopPackageProtocol> shop_package;
    Table<ShopPackageDetailProtocol> shop_package_detail;
    Table<LegendEffectProtocol> legend_effect;
    Table<EnemyPositionProtocol> enemy_position;
    Table<InAppInfoProtocol> inapp;
    Table<SupportBeginnerBonusProtocol> support_beginner_bonus;
    Table<WaveDetailProtocol> wave_detail;
    Table<DungeonClearRewardProtocol> dungeon_clear_reward;
    Table<FixedUnitInfoProtocol> fixed_unit_info;
    Table<FixedEquipmentInfoProtocol> fixed_equipment_info;
    Table<FixedJewelInfoProtocol> fixed_jewel_info;
    Table<PushMsgInfoProtocol> push_msg_info;
    Table<InitAccountProtocol> init_account;
    Table<RewardDataProtocol> reward_data;
    Table<GuildLevelProtocol> guild_level;
    Table<UserLevelContentsProtocol> user_level_contents;
    Table<CinnabarEventPidProtocol> cinnabar_event_pid;
    Table<GuildConditionInfoProtocol> guild_condition_info;
    Table<GuildMissionInfoProtocol> guild_mission_info;
    // The member says point_shop where the type says only GuildShop. Searching for one form does
    // not find the other, so follow the type when going from the forward declaration to the table.
    Table<GuildShopProtocol> guild_point_shop;
    Table<GameDBProtocol> game_db;
    Table<EquipmentCreateLegendaryProtocol> equipment_create_legendary_info;
    Table<EquipmentExtractionProtocol> equipment_extraction_info;
    Table<BeLegendPointProtocol> belegend_point;
    Table<BeLegendRewardProtocol> belegend_reward;
    Table<GuideQuestProtocol> guide_quest;
    Table<UnitTicketFragmentProtocol> unit_ticket_fragment;
    Table<GuildMissionLevelProtocol> guild_mission_level_info;
    Table<ArenaBuffProtocol> arenaBuff;
    Table<GuildBattleStageProtocol> guild_battle_stage_info;
    Table<RewardRankGuildBattleProtocol> reward_rank_guild_battle;
    Table<RewardReturnUserProtocol> reward_return_user;
    // An example of how the parts link up: the member is unit_seal_info, Fields passes it with the
    // number 73, and its row type UnitSealProtocol has the tag 1080. The three are set
    // independently of one another.
    Table<UnitSealProtocol> unit_seal_info;
    Table<OneYearAnniversaryEventProtocol> one_year_anniversary_event;
    Table<UnitBlessCostProtocol> unit_bless_cost_info;
    Table<ShopGoodsEtcProtocol> shop_goods_etc_info;
    Table<TimeBonusRewardProtocol> time_bonus_reward_info;
    Table<TowerRewardProtocol> tower_reward_info;
    Table<VoradSummonLimitProtocol> vorad_summon_limit;
    Table<GuildBattleRankRewardProtocol> guild_battle_rank_reward_info;
    Table<GuildBattleInfoProtocol> guild_battle_info;
    Table<ActiveSkillSetProtocol> active_skill_set;
    Table<RecommandFilterProtocol> recommand_filter_info;
    Table<CurrencyCodeProtocol> currency_code;
    Table<GuildBattleUniStageProtocol> guild_battle_uni_stage_info;
    Table<EquipmentPowerupStoneProtocol> equipment_powerup_stone;
    Table<EquipmentExtractionBonusProtocol> equipment_extraction_bonus;
    Table<CollectionUnitProtocol> collection_unit_info;
    Table<BeginnerQuestProtocol> beginner_quest;
    Table<PetProtocol> pet_info;
    Table<PetLevelUpProtocol> pet_level_up;
    Table<TicketPetProtocol> ticket_pet;
    Table<FixedPetInfoProtocol> fixed_pet_info;
    Table<CollectionProtocol> collection_info;
    // The row type is VillageProtocol, listed with the client rows. The words time_table appear
    // only in the member and in the name given to the visitor.
    Table<VillageProtocol> village_time_table;
    Table<OptimizationProtocol> optimization;
    Table<TimeEventProtocol> time_event;
    Table<CostumeInfoProtocol> costume_info;
    Table<CostumeSkillEffectProtocol> costume_skill_effect;
    Table<EnhancedActiveSkillProtocol> enhanced_active_skill;
    Table<TwoYearAnniversaryEvent> two_year_anniversary_event;
    Table<UnitRuneSpaceOpenProtocol> unit_rune_space_open;
    Table<UnitRuneSpaceCountProtocol> unit_rune_space_count;
    Table<RuneProtocol> rune;
    Table<RuneOptionProtocol> rune_option;
    Table<RunePotentialOptionProtocol> rune_potential_option;
    Table<RuneSellCostProtocol> rune_sell_cost;
    Table<RuneUndressCostProtocol> rune_undress_cost;
    Table<RunePowerUpLevelProtocol> rune_powerup_level;
    Table<RunePowerUpMaterialProtocol> rune_powerup_material;
    Table<RuneUpgradeRateProtocol> rune_upgrade_rate;
    Table<SummonCollectionRewardProtocol> summon_collection_reward;
    Table<SummonCollectionRewardDetailProtocol> summon_collection_reward_detail;
    Table<SummonCollectionGroupProtocol> summon_collection_group;
    Table<FixedRuneInfoProtocol> fixed_rune_info;
    Table<RunePowerUpStoneInfoProtocol> rune_powerup_stone_info;
    // The secret dungeon tables do not form one run. Seven follow each other from here as numbers
    // 117 to 123, the turn level table comes later as 133, and the three event tables take 137 to
    // 139. A loop over a single range of numbers would miss some or take in unrelated tables.
    Table<SecretDungeonUnitProtocol> secret_dungeon_unit;
    Table<SecretDungeonTurnProtocol> secret_dungeon_turn;
    Table<SecretDungeonStatPowerProtocol> secret_dungeon_stat_power;
    Table<SecretDungeonWeightPowerProtocol> secret_dungeon_weight_power;
    Table<SecretDungeonRewardProtocol> secret_dungeon_reward;
    Table<SecretDungeonGoodsRewardProtocol> secret_dungeon_goods_reward;
    Table<SecretDungeonMissionUnitProtocol> secret_dungeon_mission_unit;
    Table<TicketRuneProtocol> ticket_rune;
    Table<FriendGiftInfoProtocol> friend_gift;
    Table<TowerUnitRandomSlotInfoProtocol> tower_unit_random_slot;
    Table<TowerUnitResetCostInfoProtocol> tower_unit_reset_cost;
    Table<StageRestrictionProtocol> stage_restriction;
    Table<AdvancesSoulProtocol> advances_soul;
    Table<AdvancesConditionProtocol> advances_condition;
    Table<AdvancesSoulExchangeProtocol> advances_soul_exchange;
    Table<UnitMazePointProtocol> unit_maze_point;
    Table<SecretDungeonTurnLevelProtocol> secret_dungeon_turn_level;
    Table<DailyBonusProtocol> daily_bonus;
    Table<ThreeYearAnniversaryEvent> three_year_anniversary;
    Table<TicketAdvancesSoulProtocol> ticket_advances_soul;
    Table<SecretDungeonEventTurnProtocol> secret_dungeon_event_turn;
    Table<SecretDungeonEventRankProtocol> secret_dungeon_event_rank;
    Table<SecretDungeonEventRewardProtocol> secret_dungeon_event_reward;
    Table<SummonMissionCompletionCostProtocol> summon_mission_completion_cost;
    Table<CardMakeInfoProtocol> card_make_info;
    Table<CardTicketInfoProtocol> card_ticket_info;
    Table<CardAwakendSkillInfoProtocol> card_awakend_skill_info;
    Table<CardRepairInfoProtocol> card_repair_info;
    Table<CardUndressInfoProtocol> card_undress_info;
    Table<CardImgInfoProtocol> card_img_info;
    Table<FixedCardInfoProtocol> fixed_card_info;
    Table<CardRarityInfoProtocol> card_rarity_info;
    Table<UpdateFunctionControlProtocol> update_function_control;
    Table<CardInstantProtocol> card_instant;
    Table<CardInstantListProtocol> card_instant_list;
    Table<TicketUnitRscIdsProtocol> ticket_unit_rsc_ids;
    Table<SpecialTicketUnitResetProtocol> special_ticket_unit_reset;
    // Three world raid tables stand together as 154 to 156, but world_raid_mission_info comes
    // later as 160, after the party condition and two equipment tables.
    Table<WorldRaidUnitGroupProtocol> world_raid_unit_group;
    Table<RewardWorldRaidProtocol> reward_world_raid;
    Table<RewardWorldRaidGroupProtocol> reward_world_raid_group;
    Table<PartySettingConditionProtocol> party_setting_condition;
    Table<EquipmentTranscendCostProtocol> equipment_transcend_cost;
    Table<EquipmentPowerupTicketProtocol> equipment_powerup_ticket;
    Table<WorldRaidMissionInfoProtocol> world_raid_mission_info;
    Table<EquipmentTranscendStoneProtocol> equipment_transcend_stone;
    Table<ShopTicketUnitChangeProtocol> shop_ticket_unit_change;
    Table<GachaPointProtocol> gacha_point;
    Table<AdvancesSoulBoxProtocol> advances_soul_box;
    Table<MonthlyEventListProtocol> monthly_event_list;
    Table<MonthlyEventRewardProtocol> monthly_event_reward;

    // Being a template on the visitor, the body is compiled only when some code calls it. A
    // visitor that looks inside the rows needs their definitions at that point, so code that walks
    // the full set includes the row headers, while code that merely holds a GhRSC does not. The
    // function is not const and passes references to the members themselves, so a visitor can fill
    // the tables as well as read them, and a const GhRSC cannot be walked. The visitor is taken by
    // plain reference: it must be a named object, and it keeps its state from one call to the
    // next.
    void Fields(auto& f) {
        // The third argument has a different type in each call, so the visitor needs a generic
        // call operator, not one fixed signature. For the same reason a generic visitor accepts a
        // line that pairs one table's name with another table's reference, and the compiler does
        // not object. Check number, name and member together when editing a line.
        f(1, "user_level", user_level);
        f(2, "awakened_skill", awakened_skill);
        f(3, "pattern", pattern);
        f(4, "buff", buff);
        f(5, "unit_level", unit_level);
        f(6, "unit_powerup_cost", unit_powerup_cost);
        f(7, "unit_powerup_rate", unit_powerup_rate);
        f(8, "dungeon", dungeon);
        f(9, "shop", shop);
        f(10, "shop_detail", shop_detail);
        f(11, "equipment_powerup_cost", equipment_powerup_cost);
        f(12, "reward_rank_arena", reward_rank_arena);
        f(13, "reward_invite", reward_invite);
        f(14, "ticket_unit", ticket_unit);
        f(15, "ticket_equipment", ticket_equipment);
        f(16, "ticket_jewel", ticket_jewel);
        f(17, "active_skill", active_skill);
        f(18, "unit", unit);
        f(19, "jewel", jewel);
        f(20, "equipment", equipment);
        f(21, "jewel_cost", jewel_cost);
        f(22, "unit_fragment", unit_fragment);
        f(23, "general", general);
        f(24, "skill_effect", skill_effect);
        f(25, "achievement", achievement);
        f(26, "tutorial", tutorial);
        f(27, "explore", explore);
        f(28, "reward_rank_boss_raid", reward_rank_boss_raid);
        f(29, "boss_raid", boss_raid);
        f(30, "summon", summon);
        f(31, "boost", boost);
        f(32, "skill_effect_sound", skill_effect_sound);
        f(33, "artifact", artifact);
        f(34, "target", target);
        f(35, "equipment_undress_cost", equipment_undress_cost);
        f(36, "skill_invocation", skill_invocation);
        f(37, "unit_evolution_cost", unit_evolution_cost);
        f(38, "unit_breakout_cost", unit_breakout_cost);
        f(39, "beginner_pack", beginner_pack);
        f(40, "version_asset", version_asset);
        f(41, "shop_package", shop_package);
        f(42, "shop_package_detail", shop_package_detail);
        f(43, "legend_effect", legend_effect);
        f(44, "enemy_position", enemy_position);
        f(45, "inapp", inapp);
        f(46, "support_beginner_bonus", support_beginner_bonus);
        f(47, "wave_detail", wave_detail);
        f(48, "dungeon_clear_reward", dungeon_clear_reward);
        f(49, "fixed_unit_info", fixed_unit_info);
        f(50, "fixed_equipment_info", fixed_equipment_info);
        f(51, "fixed_jewel_info", fixed_jewel_info);
        f(52, "push_msg_info", push_msg_info);
        f(53, "init_account", init_account);
        f(54, "reward_data", reward_data);
        f(55, "guild_level", guild_level);
        f(56, "user_level_contents", user_level_contents);
        f(57, "cinnabar_event_pid", cinnabar_event_pid);
        f(58, "guild_condition_info", guild_condition_info);
        f(59, "guild_mission_info", guild_mission_info);
        f(60, "guild_point_shop", guild_point_shop);
        f(61, "game_db", game_db);
        f(62, "equipment_create_legendary_info", equipment_create_legendary_info);
        f(63, "equipment_extraction_info", equipment_extraction_info);
        f(64, "belegend_point", belegend_point);
        f(65, "belegend_reward", belegend_reward);
        f(66, "guide_quest", guide_quest);
        f(67, "unit_ticket_fragment", unit_ticket_fragment);
        f(68, "guild_mission_level_info", guild_mission_level_info);
        // The name keeps its capital B, whereas the other table names are in lower case. A visitor
        // that matches names exactly must be given arenaBuff, not arena_buff.
        f(69, "arenaBuff", arenaBuff);
        f(70, "guild_battle_stage_info", guild_battle_stage_info);
        f(71, "reward_rank_guild_battle", reward_rank_guild_battle);
        f(72, "reward_return_user", reward_return_user);
        f(73, "unit_seal_info", unit_seal_info);
        f(74, "one_year_anniversary_event", one_year_anniversary_event);
        f(75, "unit_bless_cost_info", unit_bless_cost_info);
        f(76, "shop_goods_etc_info", shop_goods_etc_info);
        f(77, "time_bonus_reward_info", time_bonus_reward_info);
        f(78, "tower_reward_info", tower_reward_info);
        f(79, "vorad_summon_limit", vorad_summon_limit);
        f(80, "guild_battle_rank_reward_info", guild_battle_rank_reward_info);
        f(81, "guild_battle_info", guild_battle_info);
        f(82, "active_skill_set", active_skill_set);
        f(83, "recommand_filter_info", recommand_filter_info);
        f(84, "currency_code", currency_code);
        f(85, "guild_battle_uni_stage_info", guild_battle_uni_stage_info);
        f(86, "equipment_powerup_stone", equipment_powerup_stone);
        f(87, "equipment_extraction_bonus", equipment_extraction_bonus);
        f(88, "collection_unit_info", collection_unit_info);
        f(89, "beginner_quest", beginner_quest);
        f(90, "pet_info", pet_info);
        f(91, "pet_level_up", pet_level_up);
        f(92, "ticket_pet", ticket_pet);
        f(93, "fixed_pet_info", fixed_pet_info);
        f(94, "collection_info", collection_info);
        f(95, "village_time_table", village_time_table);
        f(96, "optimization", optimization);
        f(97, "time_event", time_event);
        f(98, "costume_info", costume_info);
        f(99, "costume_skill_effect", costume_skill_effect);
        f(100, "enhanced_active_skill", enhanced_active_skill);
        f(101, "two_year_anniversary_event", two_year_anniversary_event);
        f(102, "unit_rune_space_open", unit_rune_space_open);
        f(103, "unit_rune_space_count", unit_rune_space_count);
        f(104, "rune", rune);
        f(105, "rune_option", rune_option);
        f(106, "rune_potential_option", rune_potential_option);
        f(107, "rune_sell_cost", rune_sell_cost);
        f(108, "rune_undress_cost", rune_undress_cost);
        f(109, "rune_powerup_level", rune_powerup_level);
        f(110, "rune_powerup_material", rune_powerup_material);
        f(111, "rune_upgrade_rate", rune_upgrade_rate);
        f(112, "summon_collection_reward", summon_collection_reward);
        f(113, "summon_collection_reward_detail", summon_collection_reward_detail);
        f(114, "summon_collection_group", summon_collection_group);
        f(115, "fixed_rune_info", fixed_rune_info);
        f(116, "rune_powerup_stone_info", rune_powerup_stone_info);
        f(117, "secret_dungeon_unit", secret_dungeon_unit);
        f(118, "secret_dungeon_turn", secret_dungeon_turn);
        f(119, "secret_dungeon_stat_power", secret_dungeon_stat_power);
        f(120, "secret_dungeon_weight_power", secret_dungeon_weight_power);
        f(121, "secret_dungeon_reward", secret_dungeon_reward);
        f(122, "secret_dungeon_goods_reward", secret_dungeon_goods_reward);
        f(123, "secret_dungeon_mission_unit", secret_dungeon_mission_unit);
        f(124, "ticket_rune", ticket_rune);
        f(125, "friend_gift", friend_gift);
        f(126, "tower_unit_random_slot", tower_unit_random_slot);
        f(127, "tower_unit_reset_cost", tower_unit_reset_cost);
        f(128, "stage_restriction", stage_restriction);
        // The calls run from 1 to 166 without a gap or a repeat. Removing a table from the middle
        // should leave the later numbers as they are: if this line went away and the rest moved
        // up, advances_condition would turn from 130 into 129 and a visitor that goes by number
        // would take it for advances_soul.
        f(129, "advances_soul", advances_soul);
        f(130, "advances_condition", advances_condition);
        f(131, "advances_soul_exchange", advances_soul_exchange);
        f(132, "unit_maze_point", unit_maze_point);
        f(133, "secret_dungeon_turn_level", secret_dungeon_turn_level);
        f(134, "daily_bonus", daily_bonus);
        f(135, "three_year_anniversary", three_year_anniversary);
        f(136, "ticket_advances_soul", ticket_advances_soul);
        f(137, "secret_dungeon_event_turn", secret_dungeon_event_turn);
        f(138, "secret_dungeon_event_rank", secret_dungeon_event_rank);
        f(139, "secret_dungeon_event_reward", secret_dungeon_event_reward);
        f(140, "summon_mission_completion_cost", summon_mission_completion_cost);
        f(141, "card_make_info", card_make_info);
        f(142, "card_ticket_info", card_ticket_info);
        f(143, "card_awakend_skill_info", card_awakend_skill_info);
        f(144, "card_repair_info", card_repair_info);
        f(145, "card_undress_info", card_undress_info);
        f(146, "card_img_info", card_img_info);
        f(147, "fixed_card_info", fixed_card_info);
        f(148, "card_rarity_info", card_rarity_info);
        f(149, "update_function_control", update_function_control);
        f(150, "card_instant", card_instant);
        f(151, "card_instant_list", card_instant_list);
        f(152, "ticket_unit_rsc_ids", ticket_unit_rsc_ids);
        f(153, "special_ticket_unit_reset", special_ticket_unit_reset);
        f(154, "world_raid_unit_group", world_raid_unit_group);
        f(155, "reward_world_raid", reward_world_raid);
        f(156, "reward_world_raid_group", reward_world_raid_group);
        f(157, "party_setting_condition", party_setting_condition);
        f(158, "equipment_transcend_cost", equipment_transcend_cost);
        f(159, "equipment_powerup_ticket", equipment_powerup_ticket);
        f(160, "world_raid_mission_info", world_raid_mission_info);
        f(161, "equipment_transcend_stone", equipment_transcend_stone);
        f(162, "shop_ticket_unit_change", shop_ticket_unit_change);
        f(163, "gacha_point", gacha_point);
        f(164, "advances_soul_box", advances_soul_box);
        f(165, "monthly_event_list", monthly_event_list);
        // The highest number in use is 166, so a further table would take 167. It also needs a
        // forward declaration and a member, because a member without a call here is never shown to
        // the visitor and keeps its initial state.
        f(166, "monthly_event_reward", monthly_event_reward);
    }
};

}  // namespace gh
