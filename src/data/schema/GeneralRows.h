#pragma once

#include <cstdint>

#include "data/schema/MetaInfo.h"

namespace gh {

// The balance values of the whole game. The client reads those that have a comment.
struct GeneralProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1023;

    int32_t add_time_action_point = 0;     // time for one energy point to regenerate (the player's energy timer)
    int32_t add_time_battle_point = 0;     // time for one battle point to regenerate
    int32_t max_friendship_point = 0;      // upper limit of friendship points
    int32_t max_reward_invite_friend = 0;  // limit of rewarded friend invitations
    // Friendship points for using a friend's hero in a battle (the start asks first when they would pass the limit).
    int32_t reward_use_friend_unit = 0;
    int32_t refresh_term_use_friend_unit = 0;  // time before a friend's hero can be used again
    int32_t unit_slot_limit_max = 0;           // maximum hero slots
    // Initial hero slot limit; the client uses it as the number of hero-slot list templates pooled at start-up.
    int32_t unit_slot_limit_initial = 0;
    int32_t unit_slot_limit_expand_quantity = 0;  // hero slots added by one expansion
    int32_t equipment_slot_limit_max = 0;         // maximum equipment slots
    int32_t refresh_term_current_rank = 0;
    int32_t refresh_term_weekly_rank = 0;
    int32_t max_chance_boss_raid = 0;            // world boss tries
    int32_t refresh_cost_blackmarket_goods = 0;  // cost of refreshing the black market goods
    int32_t open_cost_secret_dungeon = 0;        // the player's star limit
    int32_t reward_join_ambrel_account = 0;
    int32_t reward_recommend_friend = 0;
    int32_t gacha_unit_crystal = 0;
    int32_t gacha_unit_friendship_point = 0;
    int32_t gacha_equipment_crystal = 0;
    int32_t last_secret_dungeon_stage_id = 0;
    int32_t unit_powerup_cost_const = 0;  // constant of the hero power-up cost
    int32_t max_lv = 0;                   // maximum hero level
    int32_t unit_powerup_limit = 0;       // highest hero power-up level
    int32_t equip_powerup_limit = 0;      // highest equipment power-up level; transcendence needs it reached
    int32_t master_lv = 0;                // basic maximum hero level
    int32_t hero_gacha_cost = 0;
    int32_t hero_gacha_fp_cost = 0;
    int32_t max_frd_total_slot = 0;
    int32_t max_breakout_cnt = 0;  // maximum hero break-outs
    int32_t bonus_number = 0;
    int32_t initial_leader_unit_rsc_id = 0;  // hero id of the initial representative hero
    int32_t reward_set_nickname = 0;
    float Normal_Skill_time = 0;  // pause before a normal attack in battle, seconds
    float Damageval1 = 0;         // battle damage constant 1
    float Reduceval1 = 0;       // damage-reduction constant 1 of the final damage-reduction rate (used divided by 100)
    float Reduceval2 = 0;       // damage-reduction constant 2 of the final damage-reduction rate
    float Attribute_bonus = 0;  // attribute advantage bonus of skills, as a fraction
    int32_t turn_delay_time = 0;            // battle turn delay time (used divided by 1000)
    int32_t global_delay_time = 0;          // battle global delay time (used divided by 1000)
    int32_t turn_limit = 0;                 // arena turn limit
    int32_t last_floor_tower_stage_id = 0;  // last stage of the normal tower of treasure
    // Initial equipment slot limit; the client uses it as the number of item-slot list templates pooled at start-up.
    int32_t equipment_slot_limit_initial = 0;
    int32_t equipment_slot_limit_expand_quantity = 0;  // equipment slots added by one expansion
    int32_t last_floor_equipment_stage_id = 0;         // last stage of the equipment dungeon
    int32_t last_floor_jewel_stage_id = 0;             // last stage of the jewel dungeon
    float bal_const_powerup = 0;                       // hero stat constant of power-up
    float bal_const_fusion_1 = 0;                      // hero stat constant 1 of mixing
    float bal_const_fusion_2 = 0;                      // hero stat constant 2 of mixing
    float bal_const_breakout = 0;                      // hero stat constant of break-out
    int32_t bal_const_init_accuracy_1 = 0;             // base accuracy rate of heroes
    int32_t bal_const_init_accuracy_2 = 0;
    int32_t tutorial_stage_id = 0;  // tutorial stage
    int32_t tutorial_boss_id = 0;   // tutorial boss
    int32_t tutorial_unit_1 = 0;    // tutorial hero of fire
    int32_t tutorial_unit_2 = 0;    // tutorial hero of water
    int32_t tutorial_unit_3 = 0;    // tutorial hero of wood
    int32_t tutorial_unit_4 = 0;    // tutorial hero of light
    int32_t tutorial_unit_5 = 0;    // tutorial hero of dark
    int32_t avoid_value = 0;
    int32_t unit_quality_limit = 0;  // hero grade limit: evolution costs and mixing apply below it
    int32_t add_time_efarming_point = 0;
    int32_t max_efarming_point = 0;
    int32_t add_time_jfarming_point = 0;
    int32_t max_jfarming_point = 0;
    int32_t arena_refresh_term_pvp_list = 0;  // refresh interval of the arena opponent list
    int32_t arena_refresh_cost_pvp_list = 0;  // cost of refreshing the arena opponent list
    int32_t arena_defence_status_bonus = 0;
    int32_t arena_default_initial_point = 0;
    int32_t friend_request_time_expiry = 0;
    int32_t reset_account_refresh_term = 0;           // waiting time of an account reset, seconds (shown in hours)
    int32_t friend_recommend_refresh_time = 0;        // refresh interval of friend recommendations, seconds
    int32_t unit_advanced_skill_cost = 0;             // cost of an advanced skill power-up
    int32_t turn_delay_const_val = 0;                 // battle turn delay constant
    int32_t limit_letter_chat = 0;                    // maximum characters of a chat message (a longer text is cut)
    int32_t limit_byte_nickname = 0;                  // maximum nickname length in bytes
    int32_t limit_byte_review = 0;                    // maximum hero review length in bytes
    int32_t limit_chat_use_lv_china = 0;              // player level needed to chat on the China server
    int32_t explore_quality = 0;                      // exploration efficiency per hero grade
    int32_t explore_powerup_lv = 0;                   // exploration efficiency per power-up level
    int32_t explore_lv_A = 0;                         // exploration efficiency constant A
    int32_t explore_lv_B = 0;                         // exploration efficiency constant B
    int32_t arena_win_count_reward_win_point = 0;     // arena win bonus: win points
    int32_t arena_win_count_reward_honor_point = 0;   // arena win bonus: honor points
    int32_t arena_win_count_reward_battle_point = 0;  // arena win bonus: battle points
    int32_t unit_slot_balance_A = 0;                  // hero slot expansion cost step
    int32_t unit_slot_balance_B = 0;                  // hero slot expansion cost cap
    int32_t equipment_slot_balance_A = 0;             // equipment slot expansion cost step
    int32_t equipment_slot_balance_B = 0;             // equipment slot expansion cost cap
    int32_t score_update_frequency = 0;
    int32_t selling_price_unit_a = 0;
    int32_t selling_price_unit_b = 0;
    int32_t selling_price_unit_c = 0;
    int32_t selling_price_unit_d = 0;
    int32_t selling_price_equipment_a = 0;  // equipment sell price factor a
    int32_t selling_price_equipment_b = 0;  // equipment sell price factor b
    int32_t selling_price_equipment_c = 0;  // equipment sell price factor c
    int32_t selling_price_equipment_d = 0;  // equipment sell price growth per power-up level, percent
    int32_t selling_price_jewel_a = 0;      // jewel sell price growth per power-up level, percent
    int32_t selling_price_jewel_b = 0;      // jewel sell price factor, percent
    int32_t selling_price_jewel_c = 0;
    int32_t selling_price_jewel_d = 0;
    int32_t package_retention_sale_rate = 0;
    int32_t guild_max_lv = 0;       // highest guild level
    int32_t guild_create_cost = 0;  // guild creation cost
    int32_t guild_limit_point = 0;
    int32_t guild_limit_user = 0;    // guild member limit
    int32_t guild_limit_senior = 0;  // guild senior member limit
    int32_t guild_limit_user_dismiss = 0;
    int32_t guild_limit_request = 0;  // join requests that a guild holds
    // Guild requests that a player holds; the guild-finding panel lists at most this many.
    int32_t guild_limit_request_user = 0;
    int32_t guild_limit_byte_chat = 0;      // maximum guild notice length in bytes
    int32_t guild_limit_byte_summary = 0;   // maximum guild message length in bytes
    int32_t guild_limit_byte_min_name = 0;  // minimum guild name length in bytes
    int32_t guild_limit_byte_max_name = 0;  // maximum guild name length in bytes
    // Guild master absence after which the master role can be taken (time value).
    int32_t guild_master_reset_condition = 0;
    int32_t guild_master_reset_target = 0;     // guild master reset target (time value)
    int32_t guild_refresh_time_recommend = 0;  // refresh interval of recommended guilds
    int32_t guild_refresh_time_receive = 0;    // refresh interval of the player's list of guild requests
    int32_t guild_refresh_time_request = 0;    // refresh interval of a guild's received requests
    int32_t guild_recommend = 0;               // recommended guilds listed
    int32_t limit_auto_start = 0;              // default limit of auto-play points
    int32_t add_count_auto_start = 0;          // auto-play points added per elapsed day, up to the limit
    int32_t user_max_lv = 0;                   // maximum player level
    int32_t basic_mark_start_index = 0;        // first basic guild mark
    // Last basic guild mark; a guild without a mark is given a random one from first to last, both included.
    int32_t basic_mark_end_index = 0;
    int32_t guild_mission_refresh_time = 0;  // refresh interval of guild missions
    int32_t tutorial_gold_rune_id = 0;       // rune given by the tutorial
    int32_t best_review_point_limit = 0;     // likes that a hero review needs to keep its best mark
    int32_t guild_mission_reward_count = 0;  // hero participations needed for the guild mission streak reward
    int32_t guild_mission_reward_boost_id = 0;
    int32_t guild_mission_bingo_count = 0;  // completed mission lines needed for the guild bingo
    int32_t guild_bingo_top_list = 0;
    int32_t guild_bingo_reward = 0;
    int32_t guild_leave_cost = 0;  // guild point cost of leaving a guild
    int32_t guild_dismiss_cost = 0;
    int32_t guild_dismiss_free = 0;
    int32_t guild_refresh_member_info = 0;       // refresh interval of guild member information
    int32_t last_floor_tower_hard_stage_id = 0;  // last stage of the hard tower of treasure
    int32_t tower_hard_open_stage_id = 0;        // stage that opens the hard tower of treasure
    int32_t equipment_powerup_repeat_count = 0;  // repeats of the repeated equipment power-up
    int32_t equipment_sell_limit = 0;            // equipment selectable at once for selling
    int32_t equipment_extract_limit = 0;         // equipment selectable at once for extraction
    int32_t turn_limit_boss_raid = 0;            // turn limit per wave of world boss battles
    int32_t guild_mission_notice = 0;            // interval of guild mission notices in chat
    int32_t guild_battle_initial_attack_point = 0;
    int32_t guild_battle_turn_limit = 0;         // turn limit per wave of guild battles
    int32_t guild_battle_refresh_time = 0;       // refresh interval of guild battle data
    int32_t guild_battle_auto_refresh_time = 0;  // automatic refresh interval of guild battle data
    int32_t guild_battle_flag_win = 0;
    int32_t guild_leave_free_user_level = 0;  // player level up to which leaving a guild costs nothing
    int32_t guild_battle_forced_icon_remain_time = 0;
    int32_t guild_mission_notice_first = 0;   // delay of the first guild mission notice
    int32_t guild_notice_noti = 0;            // interval of guild notice reminders in chat
    int32_t guild_notice_noti_first = 0;      // delay of the first guild notice reminder
    int32_t guild_noti_random_time = 0;       // random extra delay of guild notices, from 0 up to this value
    int32_t jewel_batch_power_up_lv_max = 0;  // highest level of the batch jewel power-up
    int32_t jewel_batch_max_count = 0;        // jewels in one batch power-up
    int32_t shop_unit_gacha_event_flag = 0;
    // 1 or more: the party screen's battle loading sends the battle-start request through the battle-start state and
    // waits for it before the battle scene loads.
    int32_t battle_network_timeout_check_flag = 0;
    int32_t break_out_level_normal = 0;  // hero level needed for a normal break-out
    // Number of normal break-outs; the break-out cost list unit_breakout_cost is indexed below it.
    int32_t break_out_count_normal = 0;
    int32_t selling_price_unit_a_15 = 0;
    int32_t selling_price_unit_b_15 = 0;
    int32_t selling_price_unit_c_15 = 0;
    int32_t selling_price_unit_d_15 = 0;
    int32_t unit_seal_condition_unit_level = 0;    // hero level needed to seal a hero
    int32_t unit_seal_condition_unit_quality = 0;  // hero grade needed to seal a hero
    int32_t common_info_noti_refresh_term = 0;     // refresh interval of the common information notices
    int32_t event_chat_noti_term = 0;
    int32_t guild_mission_hidden_bonus = 0;  // guild point multiplier of hidden guild missions
    int32_t max_bless_cnt = 0;  // maximum blessings of a hero; the cost list unit_bless_cost_info is indexed below it
    float bal_const_bless = 0;  // hero stat constant of blessing
    int32_t bal_const_bless_speed = 0;        // speed added per blessing level
    int32_t hero_initial_attack_point = 0;    // sky castle attack points at the start
    int32_t hero_attack_point_recharge = 0;   // cost of buying sky castle attack points
    int32_t time_bonus_user_save_time = 0;    // interval at which the time-reward progress is saved
    int32_t time_bonus_packet_send_time = 0;  // random delay of the time reward request, from 0 up to this value
    int32_t time_reward_icon_forced_open = 0;
    int32_t skycastle_icon_preview_show_time = 0;
    int32_t extend_resource_cache = 0;  // 1: the cache of loaded resources is enlarged
    // Power-up level above which normal power-up stones no longer serve.
    int32_t equip_normal_powerup_stone_limit = 0;
    // 1: on the China server a guest must join an account (the guest alert ends the game).
    int32_t guestuser_joinforce_china = 0;
    int32_t battle_const_dotrr_base = 0;          // damage-over-time constant, base
    int32_t battle_const_dotrr_power = 0;         // damage-over-time constant, power
    int32_t guild_board_limit_byte = 0;           // maximum guild board post length in bytes
    int32_t boss_raid_retry_wave_count = 0;       // waves taken back when a world boss battle starts again
    int32_t unit_advanced_skill_cancel_cost = 0;  // cost of cancelling an advanced skill
    int32_t max_farming_point = 0;                // limit of farming points; also the points added per elapsed day
    int32_t limit_pet_use_lv = 0;                 // player level needed for pets
    int32_t hatch_slot_balance_A = 0;             // pet hatching slot opening cost step
    int32_t hatch_slot_balance_B = 0;             // pet hatching slot opening cost cap
    int32_t hatch_time_balance_A = 0;             // constant A of the crystal cost of finishing a hatch at once
    int32_t hatch_time_balance_B = 0;             // constant B of the crystal cost of finishing a hatch at once
    int32_t hatch_slot_limit_max = 0;             // maximum pet hatching slots
    int32_t pet_boss_count = 0;                   // maximum representative pets
    // Tries of the pet dungeon; the replies of the pet dungeon state and of the pet battle finish overwrite it with
    // their "try_count_max".
    int32_t pet_dungeon_limit_normal = 0;
    int32_t hatch_time_max = 0;          // full hatching time used by the cost of finishing a hatch at once
    int32_t hatch_time_reduce_cost = 0;  // hatching stones needed to finish a hatch at once
    // 1 or more: pet lists show icons instead of pet models on devices whose memory does not exceed pet_icon_on_memory.
    int32_t pet_icon_on = 0;
    int32_t pet_icon_on_memory = 0;     // device memory size up to which pet lists show icons instead of pet models
    int32_t pet_optimize_on = 0;        // above 0: pet optimisation on
    int32_t pet_combination_count = 0;  // pets needed for one pet combination
    int32_t pet_combination_limit_rarity = 0;  // highest pet rarity that can be combined
    // Upper bound of skill enhancement values and range of the enhancement roll.
    int32_t skill_enhancement_maximum_value = 0;
    int32_t skill_enhancement_gold_cost = 0;  // gold cost of a skill enhancement
    int32_t nest_score_cons = 0;              // score constant of the world boss and world raid bonus score
    int32_t costume_update_version = 0;       // costume version from which a costume counts as new
    // Player level at which the level-up popup opens the two-year anniversary event.
    int32_t two_year_anniversary_event_limit = 0;
    int32_t link_summon_rate_page_on_global = 0;  // 1: the summon-rate page link is shown outside the Korean language
    int32_t unit_boss_count = 0;                  // heroes walking in the village
    // Auto-play points above which the shop refuses auto-play goods (an artifact effect raises it).
    int32_t auto_start_market_limit = 0;
    int32_t write_illegal_log = 0;
    int32_t game_guide_reward = 0;                     // reward amount of the game guide
    int32_t mythology_efarmingp_limit = 0;             // limit of mythology equipment farming points
    int32_t skill_enhancement_revision_gold_cost = 0;  // gold cost of revising a skill enhancement
    int32_t skill_enhancement_value_min = 0;
    int32_t skill_enhancement_value_max = 0;  // maximum skill enhancement rate
    int32_t skill_enhancement_with_HA_min = 0;
    // Maximum skill enhancement rate when the material is an enhancement hero and the target hero is neither light nor
    // dark.
    int32_t skill_enhancement_with_HA_max = 0;
    int32_t jewel_slot_limit_max = 0;  // maximum jewel slots
    int32_t jewel_slot_limit_initial = 0;
    int32_t jewel_slot_limit_expand_quantity = 0;  // jewel slots added by one expansion
    int32_t jewel_slot_expand_cost = 0;            // jewel slot expansion cost
    int32_t jewel_mix_cost = 0;                    // cost of combining jewels
    int32_t jewel_alchemy_cost = 0;                // cost of jewel alchemy
    int32_t rune_slot_limit_max = 0;               // maximum rune slots
    int32_t rune_slot_limit_expand_quality = 0;    // rune slots added by one expansion
    int32_t rune_slot_balance_A = 0;               // rune slot expansion cost step
    int32_t rune_slot_balance_B = 0;               // rune slot expansion cost cap
    int32_t runedungeon_timelimit = 0;             // turn limit per wave of rune dungeon battles
    int32_t runedungeon_buff_id = 0;               // buff whose duration counts the rune boss turns
    int32_t security_key_time = 0;
    int32_t secret_dungeon_cool_time = 0;  // cool time before a secret dungeon opens again
    int32_t secret_dungeon_limit_max = 0;  // attacks per secret dungeon
    int32_t security_power_max = 0;
    int32_t secret_dungeon_find_reward = 0;
    int32_t secret_dungeon_goods_reset = 0;  // cost of resetting the secret dungeon cool time
    int32_t pet_level_power = 0;             // pet battle power per level
    int32_t pet_purpose_power = 0;           // pet battle power per purpose, percent
    int32_t pet_relation_power = 0;          // pet battle power bonus of related pets, percent
    // Divider applied to the secret dungeon boss's hit points in the secret dungeon battle screen.
    int32_t secret_dungeon_boss_hp_divider = 0;
    int32_t summon_repeat_max_count = 0;  // summons in one repeated ticket summon
    int32_t friend_common_max_limit = 0;  // friend limit
    int32_t friend_beginner_max_limit = 0;
    int32_t friend_receive_gift_limit = 0;
    int32_t friend_beginner_condition_level = 0;  // player level up to which a friend counts as a beginner
    int32_t friend_common_condition_level = 0;    // player level needed to send friend gifts
    int32_t secret_dungeon_clear_gold_bonus = 0;  // gold bonus per extra contributor of a secret dungeon reward
    int32_t last_floor_tower_hell_stage_id = 0;   // last stage of the hell tower of treasure
    int32_t tower_hell_limit_clear_count = 0;     // hell tower clears per day
    int32_t tower_hell_limit_single_reset_count = 0;
    // Achievement that unlocks automatic battles in the normal tower.
    int32_t tower_normal_perfect_clear_achievement_id = 0;
    int32_t tower_hell_open_stage_id = 0;  // stage that opens the hell tower of treasure
    int32_t doppelganger_unit_level_1 = 0;
    int32_t doppelganger_unit_level_2 = 0;
    int32_t doppelganger_unit_level_3 = 0;
    int32_t guild_rejoin_limit_time = 0;  // waiting time before rejoining a guild, seconds (shown in days)
    int32_t doppelganger_awakened_skill_rsc_id_1 = 0;
    int32_t doppelganger_awakened_skill_rsc_id_2 = 0;
    int32_t doppelganger_awakened_skill_rsc_id_3 = 0;
    int32_t card_slot_limit_max = 0;              // maximum card slots
    int32_t card_slot_limit_expand_quantity = 0;  // card slots added by one expansion
    int32_t card_slot_balance_A = 0;              // card slot expansion cost step
    int32_t card_slot_balance_B = 0;              // card slot expansion cost cap
    int32_t card_maker_cool_time = 0;
    int32_t card_maker_cost = 0;               // cost of making a card
    int32_t card_repair_fragment_max = 0;      // card fragments usable in one restoration
    int32_t card_repair_kit_max = 0;           // repair kits usable in one restoration
    int32_t blackmarket_extra_slot_count = 0;  // extra black market slots
    int32_t blackmarket_fixed_slot_count = 0;
    int32_t blackmarket_extra1_open_level = 0;  // player level needed for the first extra black market slot
    int32_t blackmarket_extra1_open_cost = 0;   // crystal cost of opening the first extra black market slot
    int32_t tower_hell_limit_reset_count = 0;   // hell tower resets
    // Achievement that unlocks automatic battles in the hard tower.
    int32_t tower_hard_perfect_clear_achievement_id = 0;
    int32_t boss_1_clear_achievement_id = 0;
    int32_t boss_2_clear_achievement_id = 0;
    int32_t boss_3_clear_achievement_id = 0;
    int32_t boss_4_clear_achievement_id = 0;
    int32_t boss_5_clear_achievement_id = 0;
    int32_t equipment_transcend_limit = 0;   // maximum equipment transcendences
    int32_t selling_price_equipment_e = 0;   // equipment sell price bonus per transcendence, percent
    int32_t max_chance_world_raid = 0;       // world raid tries
    int32_t turn_limit_world_boss_raid = 0;  // turn limit per wave of world raid battles
    int32_t shop_unit_summon_change_time = 0;
    int32_t shop_unit_summon_change_type = 0;
    int32_t shop_unit_summon_change_count = 0;  // summon points spent by one hero-ticket change summon
    int32_t monthly_event_time = 0;
    int32_t monthly_event_reset_temp_cost = 0;          // base crystal cost of resetting the monthly event
    int32_t monthly_event_exchange_max = 0;             // limit of monthly event points
    int32_t advances_farming_point_exchange_limit = 0;  // most exchanges that the advance point sale offers at once

    void Fields(auto& f) {
        f(1, "add_time_action_point", add_time_action_point);
        f(2, "add_time_battle_point", add_time_battle_point);
        f(3, "max_friendship_point", max_friendship_point);
        f(4, "max_reward_invite_friend", max_reward_invite_friend);
        f(5, "reward_use_friend_unit", reward_use_friend_unit);
        f(6, "refresh_term_use_friend_unit", refresh_term_use_friend_unit);
        f(7, "unit_slot_limit_max", unit_slot_limit_max);
        f(8, "unit_slot_limit_initial", unit_slot_limit_initial);
        f(9, "unit_slot_limit_expand_quantity", unit_slot_limit_expand_quantity);
        f(10, "equipment_slot_limit_max", equipment_slot_limit_max);
        f(11, "refresh_term_current_rank", refresh_term_current_rank);
        f(12, "refresh_term_weekly_rank", refresh_term_weekly_rank);
        f(13, "max_chance_boss_raid", max_chance_boss_raid);
        f(14, "refresh_cost_blackmarket_goods", refresh_cost_blackmarket_goods);
        f(15, "open_cost_secret_dungeon", open_cost_secret_dungeon);
        f(16, "reward_join_ambrel_account", reward_join_ambrel_account);
        f(17, "reward_recommend_friend", reward_recommend_friend);
        f(18, "gacha_unit_crystal", gacha_unit_crystal);
        f(19, "gacha_unit_friendship_point", gacha_unit_friendship_point);
        f(20, "gacha_equipment_crystal", gacha_equipment_crystal);
        f(21, "last_secret_dungeon_stage_id", last_secret_dungeon_stage_id);
        f(22, "unit_powerup_cost_const", unit_powerup_cost_const);
        f(23, "max_lv", max_lv);
        f(24, "unit_powerup_limit", unit_powerup_limit);
        f(25, "equip_powerup_limit", equip_powerup_limit);
        f(26, "master_lv", master_lv);
        f(27, "hero_gacha_cost", hero_gacha_cost);
        f(28, "hero_gacha_fp_cost", hero_gacha_fp_cost);
        f(29, "max_frd_total_slot", max_frd_total_slot);
        f(30, "max_breakout_cnt", max_breakout_cnt);
        f(31, "bonus_number", bonus_number);
        f(32, "initial_leader_unit_rsc_id", initial_leader_unit_rsc_id);
        f(33, "reward_set_nickname", reward_set_nickname);
        f(34, "Normal_Skill_time", Normal_Skill_time);
        f(35, "Damageval1", Damageval1);
        f(36, "Reduceval1", Reduceval1);
        f(37, "Reduceval2", Reduceval2);
        f(38, "Attribute_bonus", Attribute_bonus);
        f(39, "turn_delay_time", turn_delay_time);
        f(40, "global_delay_time", global_delay_time);
        f(41, "turn_limit", turn_limit);
        f(42, "last_floor_tower_stage_id", last_floor_tower_stage_id);
        f(43, "equipment_slot_limit_initial", equipment_slot_limit_initial);
        f(44, "equipment_slot_limit_expand_quantity", equipment_slot_limit_expand_quantity);
        f(45, "last_floor_equipment_stage_id", last_floor_equipment_stage_id);
        f(46, "last_floor_jewel_stage_id", last_floor_jewel_stage_id);
        f(47, "bal_const_powerup", bal_const_powerup);
        f(48, "bal_const_fusion_1", bal_const_fusion_1);
        f(49, "bal_const_fusion_2", bal_const_fusion_2);
        f(50, "bal_const_breakout", bal_const_breakout);
        f(51, "bal_const_init_accuracy_1", bal_const_init_accuracy_1);
        f(52, "bal_const_init_accuracy_2", bal_const_init_accuracy_2);
        f(53, "tutorial_stage_id", tutorial_stage_id);
        f(54, "tutorial_boss_id", tutorial_boss_id);
        f(55, "tutorial_unit_1", tutorial_unit_1);
        f(56, "tutorial_unit_2", tutorial_unit_2);
        f(57, "tutorial_unit_3", tutorial_unit_3);
        f(58, "tutorial_unit_4", tutorial_unit_4);
        f(59, "tutorial_unit_5", tutorial_unit_5);
        f(60, "avoid_value", avoid_value);
        f(61, "unit_quality_limit", unit_quality_limit);
        f(62, "add_time_efarming_point", add_time_efarming_point);
        f(63, "max_efarming_point", max_efarming_point);
        f(64, "add_time_jfarming_point", add_time_jfarming_point);
        f(65, "max_jfarming_point", max_jfarming_point);
        f(66, "arena_refresh_term_pvp_list", arena_refresh_term_pvp_list);
        f(67, "arena_refresh_cost_pvp_list", arena_refresh_cost_pvp_list);
        f(68, "arena_defence_status_bonus", arena_defence_status_bonus);
        f(69, "arena_default_initial_point", arena_default_initial_point);
        f(70, "friend_request_time_expiry", friend_request_time_expiry);
        f(71, "reset_account_refresh_term", reset_account_refresh_term);
        f(72, "friend_recommend_refresh_time", friend_recommend_refresh_time);
        f(73, "unit_advanced_skill_cost", unit_advanced_skill_cost);
        f(74, "turn_delay_const_val", turn_delay_const_val);
        f(75, "limit_letter_chat", limit_letter_chat);
        f(76, "limit_byte_nickname", limit_byte_nickname);
        f(77, "limit_byte_review", limit_byte_review);
        f(78, "limit_chat_use_lv_china", limit_chat_use_lv_china);
        f(79, "explore_quality", explore_quality);
        f(80, "explore_powerup_lv", explore_powerup_lv);
        f(81, "explore_lv_A", explore_lv_A);
        f(82, "explore_lv_B", explore_lv_B);
        f(83, "arena_win_count_reward_win_point", arena_win_count_reward_win_point);
        f(84, "arena_win_count_reward_honor_point", arena_win_count_reward_honor_point);
        f(85, "arena_win_count_reward_battle_point", arena_win_count_reward_battle_point);
        f(86, "unit_slot_balance_A", unit_slot_balance_A);
        f(87, "unit_slot_balance_B", unit_slot_balance_B);
        f(88, "equipment_slot_balance_A", equipment_slot_balance_A);
        f(89, "equipment_slot_balance_B", equipment_slot_balance_B);
        f(90, "score_update_frequency", score_update_frequency);
        f(91, "selling_price_unit_a", selling_price_unit_a);
        f(92, "selling_price_unit_b", selling_price_unit_b);
        f(93, "selling_price_unit_c", selling_price_unit_c);
        f(94, "selling_price_unit_d", selling_price_unit_d);
        f(95, "selling_price_equipment_a", selling_price_equipment_a);
        f(96, "selling_price_equipment_b", selling_price_equipment_b);
        f(97, "selling_price_equipment_c", selling_price_equipment_c);
        f(98, "selling_price_equipment_d", selling_price_equipment_d);
        f(99, "selling_price_jewel_a", selling_price_jewel_a);
        f(100, "selling_price_jewel_b", selling_price_jewel_b);
        f(101, "selling_price_jewel_c", selling_price_jewel_c);
        f(102, "selling_price_jewel_d", selling_price_jewel_d);
        f(103, "package_retention_sale_rate", package_retention_sale_rate);
        f(104, "guild_max_lv", guild_max_lv);
        f(105, "guild_create_cost", guild_create_cost);
        f(106, "guild_limit_point", guild_limit_point);
        f(107, "guild_limit_user", guild_limit_user);
        f(108, "guild_limit_senior", guild_limit_senior);
        f(109, "guild_limit_user_dismiss", guild_limit_user_dismiss);
        f(110, "guild_limit_request", guild_limit_request);
        f(111, "guild_limit_request_user", guild_limit_request_user);
        f(112, "guild_limit_byte_chat", guild_limit_byte_chat);
        f(113, "guild_limit_byte_summary", guild_limit_byte_summary);
        f(114, "guild_limit_byte_min_name", guild_limit_byte_min_name);
        f(115, "guild_limit_byte_max_name", guild_limit_byte_max_name);
        f(116, "guild_master_reset_condition", guild_master_reset_condition);
        f(117, "guild_master_reset_target", guild_master_reset_target);
        f(118, "guild_refresh_time_recommend", guild_refresh_time_recommend);
        f(119, "guild_refresh_time_receive", guild_refresh_time_receive);
        f(120, "guild_refresh_time_request", guild_refresh_time_request);
        f(121, "guild_recommend", guild_recommend);
        f(122, "limit_auto_start", limit_auto_start);
        f(123, "add_count_auto_start", add_count_auto_start);
        f(124, "user_max_lv", user_max_lv);
        f(125, "basic_mark_start_index", basic_mark_start_index);
        f(126, "basic_mark_end_index", basic_mark_end_index);
        f(127, "guild_mission_refresh_time", guild_mission_refresh_time);
        f(128, "tutorial_gold_rune_id", tutorial_gold_rune_id);
        f(129, "best_review_point_limit", best_review_point_limit);
        f(130, "guild_mission_reward_count", guild_mission_reward_count);
        f(131, "guild_mission_reward_boost_id", guild_mission_reward_boost_id);
        f(132, "guild_mission_bingo_count", guild_mission_bingo_count);
        f(133, "guild_bingo_top_list", guild_bingo_top_list);
        f(134, "guild_bingo_reward", guild_bingo_reward);
        f(135, "guild_leave_cost", guild_leave_cost);
        f(136, "guild_dismiss_cost", guild_dismiss_cost);
        f(137, "guild_dismiss_free", guild_dismiss_free);
        f(138, "guild_refresh_member_info", guild_refresh_member_info);
        f(139, "last_floor_tower_hard_stage_id", last_floor_tower_hard_stage_id);
        f(140, "tower_hard_open_stage_id", tower_hard_open_stage_id);
        f(141, "equipment_powerup_repeat_count", equipment_powerup_repeat_count);
        f(142, "equipment_sell_limit", equipment_sell_limit);
        f(143, "equipment_extract_limit", equipment_extract_limit);
        f(144, "turn_limit_boss_raid", turn_limit_boss_raid);
        f(145, "guild_mission_notice", guild_mission_notice);
        f(146, "guild_battle_initial_attack_point", guild_battle_initial_attack_point);
        f(147, "guild_battle_turn_limit", guild_battle_turn_limit);
        f(148, "guild_battle_refresh_time", guild_battle_refresh_time);
        f(149, "guild_battle_auto_refresh_time", guild_battle_auto_refresh_time);
        f(150, "guild_battle_flag_win", guild_battle_flag_win);
        f(151, "guild_leave_free_user_level", guild_leave_free_user_level);
        f(152, "guild_battle_forced_icon_remain_time", guild_battle_forced_icon_remain_time);
        f(153, "guild_mission_notice_first", guild_mission_notice_first);
        f(154, "guild_notice_noti", guild_notice_noti);
        f(155, "guild_notice_noti_first", guild_notice_noti_first);
        f(156, "guild_noti_random_time", guild_noti_random_time);
        f(157, "jewel_batch_power_up_lv_max", jewel_batch_power_up_lv_max);
        f(158, "jewel_batch_max_count", jewel_batch_max_count);
        f(159, "shop_unit_gacha_event_flag", shop_unit_gacha_event_flag);
        f(160, "battle_network_timeout_check_flag", battle_network_timeout_check_flag);
        f(161, "break_out_level_normal", break_out_level_normal);
        f(162, "break_out_count_normal", break_out_count_normal);
        f(163, "selling_price_unit_a_15", selling_price_unit_a_15);
        f(164, "selling_price_unit_b_15", selling_price_unit_b_15);
        f(165, "selling_price_unit_c_15", selling_price_unit_c_15);
        f(166, "selling_price_unit_d_15", selling_price_unit_d_15);
        f(167, "unit_seal_condition_unit_level", unit_seal_condition_unit_level);
        f(168, "unit_seal_condition_unit_quality", unit_seal_condition_unit_quality);
        f(169, "common_info_noti_refresh_term", common_info_noti_refresh_term);
        f(170, "event_chat_noti_term", event_chat_noti_term);
        f(171, "guild_mission_hidden_bonus", guild_mission_hidden_bonus);
        f(172, "max_bless_cnt", max_bless_cnt);
        f(173, "bal_const_bless", bal_const_bless);
        f(174, "bal_const_bless_speed", bal_const_bless_speed);
        f(175, "hero_initial_attack_point", hero_initial_attack_point);
        f(176, "hero_attack_point_recharge", hero_attack_point_recharge);
        f(177, "time_bonus_user_save_time", time_bonus_user_save_time);
        f(178, "time_bonus_packet_send_time", time_bonus_packet_send_time);
        f(179, "time_reward_icon_forced_open", time_reward_icon_forced_open);
        f(180, "skycastle_icon_preview_show_time", skycastle_icon_preview_show_time);
        f(181, "extend_resource_cache", extend_resource_cache);
        f(182, "equip_normal_powerup_stone_limit", equip_normal_powerup_stone_limit);
        f(183, "guestuser_joinforce_china", guestuser_joinforce_china);
        f(184, "battle_const_dotrr_base", battle_const_dotrr_base);
        f(185, "battle_const_dotrr_power", battle_const_dotrr_power);
        f(186, "guild_board_limit_byte", guild_board_limit_byte);
        f(187, "boss_raid_retry_wave_count", boss_raid_retry_wave_count);
        f(188, "unit_advanced_skill_cancel_cost", unit_advanced_skill_cancel_cost);
        f(189, "max_farming_point", max_farming_point);
        f(190, "limit_pet_use_lv", limit_pet_use_lv);
        f(191, "hatch_slot_balance_A", hatch_slot_balance_A);
        f(192, "hatch_slot_balance_B", hatch_slot_balance_B);
        f(193, "hatch_time_balance_A", hatch_time_balance_A);
        f(194, "hatch_time_balance_B", hatch_time_balance_B);
        f(195, "hatch_slot_limit_max", hatch_slot_limit_max);
        f(196, "pet_boss_count", pet_boss_count);
        f(197, "pet_dungeon_limit_normal", pet_dungeon_limit_normal);
        f(198, "hatch_time_max", hatch_time_max);
        f(199, "hatch_time_reduce_cost", hatch_time_reduce_cost);
        f(200, "pet_icon_on", pet_icon_on);
        f(201, "pet_icon_on_memory", pet_icon_on_memory);
        f(202, "pet_optimize_on", pet_optimize_on);
        f(203, "pet_combination_count", pet_combination_count);
        f(204, "pet_combination_limit_rarity", pet_combination_limit_rarity);
        f(205, "skill_enhancement_maximum_value", skill_enhancement_maximum_value);
        f(206, "skill_enhancement_gold_cost", skill_enhancement_gold_cost);
        f(207, "nest_score_cons", nest_score_cons);
        f(208, "costume_update_version", costume_update_version);
        f(209, "two_year_anniversary_event_limit", two_year_anniversary_event_limit);
        f(210, "link_summon_rate_page_on_global", link_summon_rate_page_on_global);
        f(211, "unit_boss_count", unit_boss_count);
        f(212, "auto_start_market_limit", auto_start_market_limit);
        f(213, "write_illegal_log", write_illegal_log);
        f(214, "game_guide_reward", game_guide_reward);
        f(215, "mythology_efarmingp_limit", mythology_efarmingp_limit);
        f(216, "skill_enhancement_revision_gold_cost", skill_enhancement_revision_gold_cost);
        f(217, "skill_enhancement_value_min", skill_enhancement_value_min);
        f(218, "skill_enhancement_value_max", skill_enhancement_value_max);
        f(219, "skill_enhancement_with_HA_min", skill_enhancement_with_HA_min);
        f(220, "skill_enhancement_with_HA_max", skill_enhancement_with_HA_max);
        f(221, "jewel_slot_limit_max", jewel_slot_limit_max);
        f(222, "jewel_slot_limit_initial", jewel_slot_limit_initial);
        f(223, "jewel_slot_limit_expand_quantity", jewel_slot_limit_expand_quantity);
        f(224, "jewel_slot_expand_cost", jewel_slot_expand_cost);
        f(225, "jewel_mix_cost", jewel_mix_cost);
        f(226, "jewel_alchemy_cost", jewel_alchemy_cost);
        f(227, "rune_slot_limit_max", rune_slot_limit_max);
        f(228, "rune_slot_limit_expand_quality", rune_slot_limit_expand_quality);
        f(229, "rune_slot_balance_A", rune_slot_balance_A);
        f(230, "rune_slot_balance_B", rune_slot_balance_B);
        f(231, "runedungeon_timelimit", runedungeon_timelimit);
        f(232, "runedungeon_buff_id", runedungeon_buff_id);
        f(233, "security_key_time", security_key_time);
        f(234, "secret_dungeon_cool_time", secret_dungeon_cool_time);
        f(235, "secret_dungeon_limit_max", secret_dungeon_limit_max);
        f(236, "security_power_max", security_power_max);
        f(237, "secret_dungeon_find_reward", secret_dungeon_find_reward);
        f(238, "secret_dungeon_goods_reset", secret_dungeon_goods_reset);
        f(239, "pet_level_power", pet_level_power);
        f(240, "pet_purpose_power", pet_purpose_power);
        f(241, "pet_relation_power", pet_relation_power);
        f(242, "secret_dungeon_boss_hp_divider", secret_dungeon_boss_hp_divider);
        f(243, "summon_repeat_max_count", summon_repeat_max_count);
        f(244, "friend_common_max_limit", friend_common_max_limit);
        f(245, "friend_beginner_max_limit", friend_beginner_max_limit);
        f(246, "friend_receive_gift_limit", friend_receive_gift_limit);
        f(247, "friend_beginner_condition_level", friend_beginner_condition_level);
        f(248, "friend_common_condition_level", friend_common_condition_level);
        f(249, "secret_dungeon_clear_gold_bonus", secret_dungeon_clear_gold_bonus);
        f(250, "last_floor_tower_hell_stage_id", last_floor_tower_hell_stage_id);
        f(251, "tower_hell_limit_clear_count", tower_hell_limit_clear_count);
        f(252, "tower_hell_limit_single_reset_count", tower_hell_limit_single_reset_count);
        f(253, "tower_normal_perfect_clear_achievement_id", tower_normal_perfect_clear_achievement_id);
        f(254, "tower_hell_open_stage_id", tower_hell_open_stage_id);
        f(255, "doppelganger_unit_level_1", doppelganger_unit_level_1);
        f(256, "doppelganger_unit_level_2", doppelganger_unit_level_2);
        f(257, "doppelganger_unit_level_3", doppelganger_unit_level_3);
        f(258, "guild_rejoin_limit_time", guild_rejoin_limit_time);
        f(259, "doppelganger_awakened_skill_rsc_id_1", doppelganger_awakened_skill_rsc_id_1);
        f(260, "doppelganger_awakened_skill_rsc_id_2", doppelganger_awakened_skill_rsc_id_2);
        f(261, "doppelganger_awakened_skill_rsc_id_3", doppelganger_awakened_skill_rsc_id_3);
        f(262, "card_slot_limit_max", card_slot_limit_max);
        f(263, "card_slot_limit_expand_quantity", card_slot_limit_expand_quantity);
        f(264, "card_slot_balance_A", card_slot_balance_A);
        f(265, "card_slot_balance_B", card_slot_balance_B);
        f(266, "card_maker_cool_time", card_maker_cool_time);
        f(267, "card_maker_cost", card_maker_cost);
        f(268, "card_repair_fragment_max", card_repair_fragment_max);
        f(269, "card_repair_kit_max", card_repair_kit_max);
        f(270, "blackmarket_extra_slot_count", blackmarket_extra_slot_count);
        f(271, "blackmarket_fixed_slot_count", blackmarket_fixed_slot_count);
        f(272, "blackmarket_extra1_open_level", blackmarket_extra1_open_level);
        f(273, "blackmarket_extra1_open_cost", blackmarket_extra1_open_cost);
        f(274, "tower_hell_limit_reset_count", tower_hell_limit_reset_count);
        f(275, "tower_hard_perfect_clear_achievement_id", tower_hard_perfect_clear_achievement_id);
        f(276, "boss_1_clear_achievement_id", boss_1_clear_achievement_id);
        f(277, "boss_2_clear_achievement_id", boss_2_clear_achievement_id);
        f(278, "boss_3_clear_achievement_id", boss_3_clear_achievement_id);
        f(279, "boss_4_clear_achievement_id", boss_4_clear_achievement_id);
        f(280, "boss_5_clear_achievement_id", boss_5_clear_achievement_id);
        f(281, "equipment_transcend_limit", equipment_transcend_limit);
        f(282, "selling_price_equipment_e", selling_price_equipment_e);
        f(283, "max_chance_world_raid", max_chance_world_raid);
        f(284, "turn_limit_world_boss_raid", turn_limit_world_boss_raid);
        f(285, "shop_unit_summon_change_time", shop_unit_summon_change_time);
        f(286, "shop_unit_summon_change_type", shop_unit_summon_change_type);
        f(287, "shop_unit_summon_change_count", shop_unit_summon_change_count);
        f(288, "monthly_event_time", monthly_event_time);
        f(289, "monthly_event_reset_temp_cost", monthly_event_reset_temp_cost);
        f(290, "monthly_event_exchange_max", monthly_event_exchange_max);
        f(291, "advances_farming_point_exchange_limit", advances_farming_point_exchange_limit);
    }
};

}  // namespace gh
