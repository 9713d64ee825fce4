#include "References.h"

#include <algorithm>
#include <map>
#include <memory>
#include <set>
#include <utility>

#include "TableWalk.h"
#include "app/ContentsManager.h"
#include "engine/text/Format.h"
#include "ui/TextTable.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

using Named = Reference::Kind;
using enum ZORIconCreater::ZOR_TYPE;

// --- What can be named

// The rows of a table by their keys, "unit", or by another field, "dungeon.list.stage_id".
class Rows {
public:
    explicit Rows(const std::vector<TableRecord>& records) {
        for (const TableRecord& record : records) {
            for (const auto& [name, values] : record.fields) (*ids_)[name].insert(values.begin(), values.end());
        }
    }

    Named operator()(const std::string& table) const { return By(table + ".key", table); }
    Named By(const std::string& field, const std::string& name) const {
        return {name, [ids = ids_, field](const std::string& id, auto&) { return (*ids)[field].contains(id); }};
    }

private:
    std::shared_ptr<std::map<std::string, std::set<std::string>>> ids_ =
        std::make_shared<std::map<std::string, std::set<std::string>>>();
};

Named Either(const Named& one, const Named& other) {
    return {one.name + " or " + other.name, [=](const std::string& id, const TableRecord& record) {
                return one.exists(id, record) || other.exists(id, record);
            }};
}

// By what another field of the record says. Of any other type there is just one kind, so an id would name nothing.
Named ByType(std::string_view typeField, const std::map<int, Named>& kinds) {
    return {"kind of that type", [=](const std::string& id, const TableRecord& record) {
                const auto kind = kinds.find(std::stoi(record.ValueOf(typeField)));
                return kind != kinds.end() && kind->second.exists(id, record);
            }};
}

// Only in records whose other field has one of these values.
Named Where(std::string_view otherField, const std::set<std::string>& values, const Named& kind) {
    return {kind.name, [=](const std::string& id, const TableRecord& record) {
                return !values.contains(record.ValueOf(otherField)) || kind.exists(id, record);
            }};
}

// A frame of one of the atlases.
Named Picture(std::vector<ZORIconCreater::ZOR_TYPE> atlases, std::string_view form = "{0}") {
    return {"picture", [=](const std::string& id, auto&) {
                const std::string frame = Format(form, std::stoi(id));
                return std::ranges::any_of(atlases,
                                           [&](auto atlas) { return ZORIconCreater::IsValidId(atlas, frame); });
            }};
}

// An object of a content bundle. The id stands in the bundle's path or is the object's name.
Named Content(std::string_view bundle, std::string_view object, AssetBundleManager::BUNDLE_OBJECT_TYPE type) {
    return {std::string(bundle) + std::string(object), [=, bundle = std::string(bundle)](const std::string& id, auto&) {
                const std::string name = AssetBundleManager::GetBundleObjectName(Format(object, id), type);
                return ContentsManager::LoadExcepted(Format(bundle, id), name) != nullptr;
            }};
}

Named Model(const std::string& folder) {
    return Content("Prefabs/" + folder + "/{0}/", "model", AssetBundleManager::PREFAB);
}

Named Effect(const std::string& folder) {
    return Content("Prefabs/BattleEF/" + folder + "/", "{0}", AssetBundleManager::PREFAB);
}

// A line of a text table, whose key is made of the id.
Named Words(std::string_view table, std::string_view key = "{0}") {
    auto texts = std::make_shared<TextTable>();
    texts->LoadFromCSV(Format("Texts/{0}_str", table), "ENG");
    return {Format("text \"{0}\" in {1}_str", key, table),
            [=](const std::string& id, auto&) { return texts->Contains(Format(key, id)); }};
}

// --- The table

std::vector<Reference> References(const Rows& row) {
    const Named stage = row.By("dungeon.list.stage_id", "stage"), offer = row.By("shop.id", "shop offer"),
                package = row.By("shop_package.id", "package"), hero = row("unit"), skill = row("active_skill"),
                awakened = row("awakened_skill"), buff = row("buff"), target = row("target"), pattern = row("pattern"),
                achievement = row("achievement"),
                eventReward = row.By("secret_dungeon_event_reward.id", "event reward"),
                ticket = Picture({SUMMON_SCROLL}), shopIcon = Picture({SHOP_ICON}), rangeIcon = Picture({RANGE_ICON}),
                heroIcon = Picture({HERO, HERO2}), skillIcon = Picture({SKILL, SKILL2});
    return {
        // --- Heroes
        {"unit_rsc_id", hero},
        {"unit_rsc_ids", hero},
        {"unit.img_id", heroIcon},
        {"unit.img_id", Picture({HERO_BUST})},
        {"unit.img_id", Model("HeroGroup")},
        {"unit.key", Words("unit")},
        {"unit.key", Where("purpose", {"1", "2", "13"}, Words("UI", "ItemSummary_UnitInfo_{0}"))},
        {"unit.exp_table_id", row.By("unit_level.position", "unit_level")},
        {"unit.normal_skill", skill},
        {"unit.active_skill_id_list", skill},
        {"unit.awakened_skill_id_list", awakened},
        {"hidden_awakened_skill_id_list", awakened},
        {"unit.advanced_skill_id", ByType("advanced_skill_type", {{1, skill}, {2, awakened}})},
        {"unit_fragment.img_id", hero},
        {"unit_ticket_fragment.img_id", row("ticket_unit")},
        {"unit_fragment.key", Words("unit_fragment")},
        {"unit_ticket_fragment.key", Words("unit_ticket_fragment")},
        {"unit_ticket_fragment.key", Words("UI", "ItemSummary_LegendScrollFragment_{0}")},
        {"fixed_unit_info.key", Words("UI", "ItemSummary_UnitInfo_{0}")},
        {"ticket_unit_rsc_ids.key", row("ticket_unit")},
        {"ticket_unit_rsc_ids.value", hero},
        {"recommand_filter_info.key", hero},
        {"unit_rune_space_open.key", hero},
        {"material_unit_rsc_id", hero},
        {"advances_condition.key", hero},
        {"world_raid_unit_group.value", hero},
        {"relation_unit_rsc_id", hero},
        {"initial_leader_unit_rsc_id", hero},

        // --- Skills
        {"active_skill.key", Words("active_skill")},
        {"active_skill.key", Words("active_skill", "{0}_detail")},
        {"awakened_skill.key", Words("awakened_skill")},
        {"awakened_skill.key", Words("awakened_skill", "{0}_detail")},
        {"icon_id", skillIcon},
        {"active_skill.effect_rsc_id", row("skill_effect")},
        {"active_skill.ui_target_id", rangeIcon},
        {"activeSkillPatternInfo.target", target},
        {"activeSkillPatternInfo.pattern", pattern},
        {"enhanced_active_skill.key", skill},
        {"enhanced_active_skill.target1", target},
        {"enhanced_active_skill.target2", target},
        {"enhanced_active_skill.pattern1", pattern},
        {"enhanced_active_skill.pattern2", pattern},
        {"apply_target", target},
        {"apply_pattern", pattern},
        {"buff_rsc_id", buff},
        {"buff1_rsc_id", buff},
        {"buff2_rsc_id", buff},
        {"invoke_rsc_id", buff},
        {"buff.pattern_rsc_id", pattern},
        {"buff.pattern_rsc_id", row("skill_invocation")},
        {"pattern.key", Words("pattern")},
        {"skill_invocation.key", Words("skill_invocation")},
        {"awakend_skill_rsc_id_1", awakened},
        {"awakend_skill_rsc_id_2", awakened},
        {"pattern_effect_id", Picture({BUFF_ICON})},
        {"pattern_effect_id", Effect("Buff")},
        {"summon.key", Either(Either(skill, awakened), pattern)},
        {"summon.value.unit_id", hero},
        {"active_skill_set.key", skill},
        {"attack_effect_id", Effect("A")},
        {"bolt_effect_id", Effect("B")},
        {"main_effect_id", Effect("M")},
        {"target_effect_id", Effect("T")},
        {"skill_effect_rsc_id", row("skill_effect")},
        {"clip_rsc_name", Content("Audios/Skill_SE/", "{0}", AssetBundleManager::WAV)},
        {"legend_effect.awakenSkillList", awakened},

        // --- Stages
        {"stage_id", stage},
        {"need_clear_stage_id", stage},
        {"dungeon_id", row("dungeon")},
        {"dungeon.key", Words("dungeon")},
        {"dungeon.list.stage_id", Words("stage")},
        {"dungeon.list.background", Model("MapSet")},
        {"dungeon.list.boss", hero},
        {"dungeon.list.restriction", row("stage_restriction")},
        {"dungeon.list.waveList", row("wave_detail")},
        {"dungeonItemList.rsc_id", hero},
        {"stage_restriction.key", Words("stage_restriction")},
        {"wave_detail.tUnitList.rsc_id", hero},
        {"dungeon_clear_reward.key", row("dungeon")},
        {"tower_reward_info.key", row("dungeon")},
        {"explore.key", Words("explore_name")},
        {"explore.key", Picture({EXPLORE_IMAGE}, "{0:D2}")},
        {"clear_reward_rsc_id", eventReward},
        {"fail_reward_rsc_id", eventReward},
        {"turn_reward_id", eventReward},
        {"arena_buff_rsc_id", rangeIcon},
        {"arena_buff_name", Words("UI")},
        {"arena_buff_desc", Words("UI")},
        {"one_year_anniversary_event.key", Words("UI", "OneYearAnniversaryEvent_RewardTitle{0}")},

        // --- Gear
        {"equipment_rsc_id", row("equipment")},
        {"equipment.key", Words("equipment")},
        {"equipment.key", Words("UI", "ItemSummary_EquipInfo_{0}")},
        {"fixed_equipment_info.key", Words("UI", "ItemSummary_EquipInfo_{0}")},
        {"equipment.img_id", Picture({EQUIPMENT})},
        {"ticket_equipment_id", row("ticket_equipment")},
        {"equipment_create_legendary_info.img_id", ticket},
        {"equipment_extraction_info.bonus_index", row("equipment_extraction_bonus")},
        {"equipment_extraction_info.bonus_index_2", row("equipment_extraction_bonus")},
        {"equipment_transcend_cost.stone_rsc_id", row("equipment_transcend_stone")},
        {"bless_stone_rsc_id", row("equipment_transcend_stone")},
        {"stone_img_id", ticket},
        {"powerup_img_id", ticket},
        {"jewel_rsc_id", row("jewel")},
        {"jewel.key", Words("jewel")},
        {"jewel.key", Words("UI", "ItemSummary_JewelInfo_{0}")},
        {"fixed_jewel_info.key", Words("UI", "ItemSummary_JewelInfo_{0}")},
        {"jewel.img_id", Picture({JEWEL})},
        {"legend_option", row("legend_effect")},
        {"rune_rsc_id", row("rune")},
        {"rune.key", Words("rune")},
        {"rune.key", Words("UI", "ItemSummary_RuneInfo_{0}")},
        {"fixed_rune_info.key", Words("UI", "ItemSummary_RuneInfo_{0}")},
        {"rune.img_id", Picture({RUNE})},
        {"potential_option_type", row("rune_potential_option")},
        {"skill_id_list_by_lv", awakened},
        {"blessing1_type", row("rune_option")},
        {"curse1_type", row("rune_option")},
        {"card_make_info.img_id", Picture({CARD})},
        {"card_make_info.index", Words("UI", "CardMakeName_{0}")},
        {"card_make_info.index", Words("UI", "CardMakeNameFixed_{0}")},
        {"card_img_info.normal", Picture({CARD})},
        {"card_img_info.rare", Picture({CARD})},
        {"card_img_info.legend", Picture({CARD})},
        {"card_ticket_info.card_awakend_skills", row("card_awakend_skill_info")},
        {"card_awakend_skill_info.key", awakened},
        {"block_unit_rsc_ids", hero},
        {"fixed_card_info.awakened_skill", row("card_awakend_skill_info")},
        {"card_instant_list.key", row("card_instant")},

        // --- Pets and costumes
        {"pet_rsc_id", row("pet_info")},
        {"pet_info.key", Words("pet_info")},
        {"pet_info.key", Words("pet_info", "{0}_detail")},
        {"pet_info.key", Words("UI", "ItemSummary_PetInfo_{0}")},
        {"fixed_pet_info.key", Words("UI", "ItemSummary_PetInfo_{0}")},
        {"pet_info.img_id", Picture({PET})},
        {"pet_info.img_id", Model("PetGroup")},
        {"pet_info.relation_skill_lv", awakened},
        {"pet_info.rarity", row("pet_level_up")},
        {"costume_rsc_id", row("costume_info")},
        {"costume_info.key", Words("costume_info")},
        {"costume_info.key", Words("UI", "ItemSummary_CostumeInfo_{0}")},
        {"costume_info.img_id", heroIcon},
        {"costume_info.img_id", Model("HeroGroup")},
        {"costume_info.open_condition", achievement},
        {"point_goods_id", package},
        {"cash_goods_id", package},
        {"shop_package_id", package},
        {"point_currency_id", offer},
        {"cash_currency_id", offer},
        {"package_currency_id", offer},
        {"costume_skill_effect.key", row("costume_info")},
        {"costume_skill_effect.value.key", skill},
        {"costume_skill_effect.value.value", row("skill_effect")},

        // --- Tickets and other things in the storehouse
        {"ticket_unit.img_id", ticket},
        {"ticket_unit.key", Words("ticket_unit")},
        {"ticket_unit.key", Words("UI", "ItemSummary_UnitTicket_{0}")},
        {"ticket_equipment.img_id", ticket},
        {"ticket_equipment.key", Words("ticket_equipment")},
        {"ticket_equipment.key", Words("UI", "ItemSummary_EquipTicket_{0}")},
        {"ticket_jewel.img_id", ticket},
        {"ticket_jewel.key", Words("ticket_jewel")},
        {"ticket_jewel.key", Words("UI", "ItemSummary_JewelTicket_{0}")},
        {"ticket_pet.img_id", ticket},
        {"ticket_pet.key", Words("ticket_pet")},
        {"ticket_pet.key", Words("UI", "ItemSummary_PetTicket_{0}")},
        {"ticket_rune.img_id", ticket},
        {"ticket_rune.key", Words("ticket_rune")},
        {"ticket_rune.key", Words("UI", "ItemSummary_RuneTicket_{0}")},
        {"ticket_advances_soul.img_id", ticket},
        {"ticket_advances_soul.key", Words("ticket_advances_soul")},
        {"ticket_advances_soul.key", Words("UI", "ItemSummary_AdvancesSoulTicket_{0}")},
        {"advances_soul.img_id", ticket},
        {"advances_soul.key", Words("advances_soul")},
        {"advances_soul.key", Words("UI", "ItemSummary_AdvancesSoul_{0}")},
        {"advances_soul_box.img_id", ticket},
        {"advances_soul_box.key", Words("advances_soul_box")},
        {"advances_soul_box.key", Words("UI", "ItemSummary_AdvancesSoulBox_{0}")},
        {"card_instant.img_id", ticket},
        {"card_instant.key", Words("card_instant")},
        {"card_instant.key", Words("UI", "ItemSummary_CardInstantInfo_{0}")},
        {"equipment_transcend_stone.key", Words("equipment_transcend_stone")},
        {"equipment_transcend_stone.key", Words("UI", "ItemSummary_EquipmentTranscendStone_{0}")},
        {"equipment_powerup_ticket.key", Words("equipment_powerup_ticket")},
        {"equipment_powerup_ticket.key", Words("UI", "ItemSummary_EquipmentPowerupTicket_{0}")},
        {"advances_soul_exchange.key", row("advances_soul")},
        {"boost.key", Picture({BOOSTER_ICON})},
        {"boost.img_id", Picture({BOOSTER_ICON})},
        {"gacha_point.key", Words("gacha_point")},
        {"artifact.img_id", Picture({ARTIFACT_ICON})},
        {"artifact.key", Words("artifact")},

        // --- The shop
        {"shop.id", Words("shop")},
        {"shop.img_id", shopIcon},
        {"shop_package.id", Words("shop_package")},
        {"shop_package.itemList.currency_id", offer},
        {"shop_package_detail.currency_id", offer},
        {"inapp.currency_id", offer},
        {"vorad_summon_limit.rsc_id", ByType("action_id", {{1, offer},
                                                           {2, row("ticket_unit")},
                                                           {3, row("ticket_jewel")},
                                                           {4, row("ticket_equipment")},
                                                           {7, row("ticket_pet")},
                                                           {8, row("ticket_rune")},
                                                           {10, row("ticket_advances_soul")}})},
        {"guild_point_shop.key", Words("guild_point_shop")},
        {"guild_point_shop.img_id", shopIcon},

        // --- Goals
        {"achievement.key", Words("achievement")},
        {"achievement.imgid", Picture({ACHIEVEMENT})},
        {"achievement.next_id", achievement},
        {"beginner_quest.key", Words("beginner_quest")},
        {"beginner_quest.img_id", Picture({BEGINNER_QUEST})},
        {"beginner_quest.next_id", row("beginner_quest")},
        {"condition_unit_rsc_id_1", hero},
        {"condition_unit_rsc_id_2", hero},
        {"condition_active_skill_rsc_id", skill},
        {"condition_awaken_skill_rsc_id", awakened},
        {"guide_quest.key", Words("guide_quest")},
        {"guide_quest.next_id", row("guide_quest")},
        {"tutorial.next_id", row("tutorial")},
        {"guild_mission_info.key", Words("guild_mission_info")},
        {"guild_mission_info.condition_1", row("guild_condition_info")},
        {"guild_mission_info.condition_2", row("guild_condition_info")},
        {"guild_mission_info.condition_3", row("guild_condition_info")},
        {"guild_mission_info.condition_4", row("guild_condition_info")},
        {"guild_mission_level_info.key", row("guild_mission_info")},
        {"summon_collection_reward.key", row("summon_collection_group")},
        {"summon_collection_reward.reward_id_1", row("summon_collection_reward_detail")},
        {"summon_collection_reward.reward_id_2", row("summon_collection_reward_detail")},
        {"world_raid_mission_info.key", Words("world_raid_mission_info")},
        {"monthly_event_list.text_id", Words("UI")},

        // --- The balance values
        {"tutorial_stage_id", stage},
        {"last_floor_tower_stage_id", stage},
        {"last_floor_tower_hard_stage_id", stage},
        {"last_floor_tower_hell_stage_id", stage},
        {"tower_hard_open_stage_id", stage},
        {"tower_hell_open_stage_id", stage},
        {"last_floor_equipment_stage_id", stage},
        {"last_floor_jewel_stage_id", stage},
        {"last_secret_dungeon_stage_id", stage},
        {"tutorial_boss_id", hero},
        {"tutorial_unit_1", hero},
        {"tutorial_unit_2", hero},
        {"tutorial_unit_3", hero},
        {"tutorial_unit_4", hero},
        {"tutorial_unit_5", hero},
        {"tutorial_gold_rune_id", row("rune")},
        {"runedungeon_buff_id", buff},
        {"doppelganger_awakened_skill_rsc_id_1", awakened},
        {"doppelganger_awakened_skill_rsc_id_2", awakened},
        {"doppelganger_awakened_skill_rsc_id_3", awakened},
        {"guild_mission_reward_boost_id", row("boost")},
        {"tower_normal_perfect_clear_achievement_id", achievement},
        {"tower_hard_perfect_clear_achievement_id", achievement},
        {"boss_1_clear_achievement_id", achievement},
        {"boss_2_clear_achievement_id", achievement},
        {"boss_3_clear_achievement_id", achievement},
        {"boss_4_clear_achievement_id", achievement},
        {"boss_5_clear_achievement_id", achievement},
    };
}

// --- Goods, whose id belongs to their type

constexpr std::pair<std::string_view, std::string_view> kGoodsFields[] = {
    {"reward_type", "reward_rsc_id"},
    {"reward_type", "guide_quest.reward_id"},
    {"reward_type", "tower_reward_info.value.reward_id"},
    {"reward_type", "daily_bonus.ticket_rsc_id"},
    {"reward_type_1", "reward_rsc_id_1"},
    {"reward_type_2", "reward_rsc_id_2"},
    {"reward_type_1", "tower_reward_info.value.reward_id_1"},
    {"reward_type_2", "tower_reward_info.value.reward_id_2"},
    {"reward_type_3", "tower_reward_info.value.reward_id_3"},
    {"reward_type_1", "beginner_quest.reward_id_1"},
    {"reward_type_2", "beginner_quest.reward_id_2"},
    {"reward1_type", "reward1_rsc_id"},
    {"reward_2_type", "reward_2_rsc_id"},
    {"bonus_type", "bonus_rsc_id"},
    {"bonus_type_1", "bonus_rsc_id_1"},
    {"bonus_type_2", "bonus_rsc_id_2"},
    {"bonus_type_3", "bonus_rsc_id_3"},
    {"bonus_type_4", "bonus_rsc_id_4"},
    {"bonus_type_5", "bonus_rsc_id_5"},
    {"goods_type", "goods_rsc_id"},
    {"goods_type", "goods_data.rsc_id"},
    {"goods_type", "reward_info_list.rsc_id"},
    {"goods_type", "secret_dungeon_turn.rsc_id"},
    {"goods_type", "secret_dungeon_event_turn.rsc_id"},
    {"goods_reward_type", "goods_reward_rsc_id"},
    {"product_type", "product_rsc_id"},
    {"currency_type", "currency_rsc_id"},
    {"provision_type", "provision_id"},
    {"condition_type", "condition_rsc_id"},
    {"seal_result_type", "seal_result_rsc_id"},
    {"type", "reward_data.tList.rsc_id"},
    {"type", "friend_gift.value.rsc_id"},
    {"type", "shop_ticket_unit_change.rsc_id"},
    {"type", "summon_collection_reward_detail.value.rsc_id"},
};

std::map<int, Named> GoodsKinds(const Rows& row) {
    using enum QFGoodsType::Type;
    const std::pair<const char*, std::vector<QFGoodsType::Type>> tables[] = {
        {"unit", {UNIT_APPOINT, UNIT, CARD_APPOINT}},
        {"ticket_unit", {UNIT_TICKET}},
        {"fixed_unit_info", {UNIT_APPOINT_FIXED}},
        {"unit_fragment", {UNIT_FRAGMENT}},
        {"unit_ticket_fragment", {UNIT_TICKET_FRAGMENT}},
        {"equipment", {EQUIPMENT_APPOINT, EQUIPMENT}},
        {"ticket_equipment", {EQUIPMENT_TICKET}},
        {"fixed_equipment_info", {EQUIPMENT_APPOINT_FIXED}},
        {"equipment_transcend_stone", {POWERUP_STONE_BREAKOUT}},
        {"equipment_powerup_ticket", {EQUIPMENT_POWERUP_TICKET}},
        {"jewel", {JEWEL_APPOINT, JEWEL}},
        {"ticket_jewel", {JEWEL_TICKET}},
        {"fixed_jewel_info", {JEWEL_APPOINT_FIXED}},
        {"rune", {RUNE_APPOINT, RUNE}},
        {"ticket_rune", {RUNE_TICKET}},
        {"fixed_rune_info", {RUNE_FIXED}},
        {"pet_info", {PET_APPOINT, PET}},
        {"ticket_pet", {PET_TICKET}},
        {"fixed_pet_info", {PET_APPOINT_FIXED}},
        {"costume_info", {COSTUME_APPOINT, COSTUME, COSTUME_APPOINT_FIXED}},
        {"card_ticket_info", {CARD_TICKET}},
        {"fixed_card_info", {CARD_FIXED}},
        {"card_instant", {CARD_INSTANT}},
        {"advances_soul", {ADVANCES_SOUL, ADVANCES_SOUL_APPOINT}},
        {"ticket_advances_soul", {ADVANCES_SOUL_TICKET}},
        {"advances_soul_box", {ADVANCES_SOUL_BOX}},
        {"boost", {BOOSTER_EFARMING, BOOSTER_JFARMING, BOOSTER_EXPERIENCE, BOOSTER_GOLD}},
        {"gacha_point", {GACHA_POINT}},
    };
    std::map<int, Named> kinds;
    for (const auto& [table, types] : tables) {
        for (const QFGoodsType::Type type : types) kinds.emplace(static_cast<int>(type), row(table));
    }
    // What an exploration finds is drawn as by a ticket.
    constexpr std::pair<QFGoodsType::Type, const char*> kFound[] = {
        {UNIT_APPOINT, "ticket_unit"}, {EQUIPMENT_APPOINT, "ticket_equipment"}, {JEWEL_APPOINT, "ticket_jewel"}};
    for (const auto& [type, ticket] : kFound) {
        Named& kind = kinds.at(static_cast<int>(type));
        kind.exists = [usual = kind, drawn = row(ticket)](const std::string& id, const TableRecord& record) {
            return (record.place.starts_with("explore ") ? drawn : usual).exists(id, record);
        };
    }
    return kinds;
}

}  // namespace

std::vector<Reference> ReferencesAmong(const std::vector<TableRecord>& records) {
    const Rows row(records);
    std::vector<Reference> all = References(row);
    const std::map<int, Named> goods = GoodsKinds(row);
    for (const auto& [typeField, idField] : kGoodsFields) all.push_back({idField, ByType(typeField, goods)});
    return all;
}

GoodsNamed GoodsAmong(const std::vector<TableRecord>& records) {
    GoodsNamed goods;
    for (const TableRecord& record : records) {
        for (const auto& [typeField, idField] : kGoodsFields) {
            const auto isIt = [&](const TableRecord::Field& field) { return IsNamed(field.name, idField); };
            const auto id = std::ranges::find_if(record.fields, isIt);
            if (id == record.fields.end()) continue;
            const bool isPrice = typeField == "currency_type" || typeField == "condition_type";
            const QFGoodsType::Type type{std::stoi(record.ValueOf(typeField))};
            (isPrice ? goods.taken : goods.given).emplace(type, std::stoi(id->values.front()));
        }
    }
    return goods;
}

bool IsNamed(std::string_view fullName, std::string_view end) {
    return fullName.ends_with(end) &&
           (fullName.size() == end.size() || fullName[fullName.size() - end.size() - 1] == '.');
}

}  // namespace gh
