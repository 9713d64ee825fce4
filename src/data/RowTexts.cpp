/*
 * Loads one text file per table of the static data and writes the texts into the string fields of
 * that table's rows. FillRowTexts takes the tables in turn; for each that is present it builds a
 * TableTexts, which reads the file and is dropped once the rows are filled. Keys are made from row
 * ids, so a row and its texts meet only through the id. Some texts contain numbers, which are
 * taken from the row itself or, for shop offers and guild missions, also from other tables in the
 * same GhRSC; those tables must be loaded before the call.
 */
#include "data/RowTexts.h"

#include <array>
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "data/schema/ArtifactRows.h"
#include "data/schema/BuffRows.h"
#include "data/schema/CardRows.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/ExploreRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GrowthRows.h"
#include "data/schema/GuildRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/JewelRows.h"
#include "data/schema/PetRows.h"
#include "data/schema/QuestRows.h"
#include "data/schema/RaidRows.h"
#include "data/schema/RuneRows.h"
#include "data/schema/ShopRows.h"
#include "data/schema/SkillRows.h"
#include "data/schema/TicketRows.h"
#include "player/UserStat.h"
#include "ui/LanguageCode.h"
#include "ui/TextTable.h"

namespace gh {
namespace {

// The texts of one table of the static data.
class TableTexts {
public:
    // The fields that take a row's name, its detail and its comment.
    template <class Row>
    using Fields = std::array<std::string Row::*, 3>;
    // The numbers that a row's texts may tell, as in "{0} gold".
    template <class Row>
    using Numbers = std::type_identity_t<std::function<std::vector<FormatArg>(const Row& row)>>;

    // For the table "jewel" the path is "Texts/jewel_str". The file is read here once, so one
    // object should serve all rows of a table.
    TableTexts(std::string_view table, std::string_view languageCode) {
        const std::string path = "Texts/" + std::string(table) + "_str";
        // The fallback is for the file as a whole: the default language is tried only when the
        // wanted one fails to load. A file that loads but lacks some keys is not completed from
        // the default language.
        if (!texts_.LoadFromCSV(path, languageCode)) texts_.LoadFromCSV(path, LanguageCode::GetDefaultLanCode());
    }

    // Writes up to three texts into a row. The position in fields, not the name of the member,
    // decides the key: for id 12 the first member gets "12", the second "12_detail" and the third
    // "12_comment". Row is deduced from the row alone, which is why Numbers is wrapped in
    // type_identity_t: a lambda can then be passed and converts to the std::function.
    template <class Row>
    void FillRow(Row& row, int32_t id, const Fields<Row>& fields, const Numbers<Row>& numbers = {}) const {
        constexpr std::array kKeyEndings = {"", "_detail", "_comment"};
        // An empty function means that the texts of this table tell no numbers. All texts of a row
        // get the same list, so {0} is the same number in its name and in its detail.
        const std::vector<FormatArg> told = numbers ? numbers(row) : std::vector<FormatArg>();
        // A shorter list leaves null member pointers at its end, and the first null stops the
        // loop. A gap in the middle would therefore also cut off the members after it.
        for (size_t i = 0; i < fields.size() && fields[i]; ++i)
            row.*fields[i] = texts_.GetList(std::to_string(id) + kKeyEndings[i], told);
    }

    // For tables kept as a map: the id is the map's key, and any id stored in the row is not
    // looked at. The cast lets keys of other types than int32_t be used.
    template <class Key, class Row>
    void Fill(RowMap<Key, Row>& rows, const Fields<Row>& fields, const Numbers<Row>& numbers = {}) const {
        for (auto& [id, row] : rows) FillRow(row, static_cast<int32_t>(id), fields, numbers);
    }

    // For tables kept as a plain list: there is no key, so the row must have a member called id.
    template <class Row>
    void Fill(std::vector<Row>& rows, const Fields<Row>& fields, const Numbers<Row>& numbers = {}) const {
        for (Row& row : rows) FillRow(row, row.id, fields, numbers);
    }

private:
    TextTable texts_;
};

// Stages lie inside their dungeons but have a text file of their own, keyed by stage_id. The key
// of the outer map is the dungeon's and plays no part.
void FillStages(DungeonProtocol& dungeons, const TableTexts& texts) {
    for (auto& [id, dungeon] : dungeons.dic) {
        for (Stage& stage : dungeon.list) texts.FillRow(stage, stage.stage_id, {&Stage::field_name});
    }
}

// Each map entry is a list of steps, so neither overload of Fill fits; every step is looked up by
// its own rsc_id.
void FillAdvancementSteps(AdvancesConditionProtocol& conditions, const TableTexts& texts) {
    for (auto& [id, steps] : conditions.dic) {
        for (AdvancesCondition& step : steps) texts.FillRow(step, step.rsc_id, {&AdvancesCondition::field_name});
    }
}

// How much an offer holds; of a booster, how many times as much it brings and for how many days.
std::vector<FormatArg> NumbersOf(const Shop& offer, const GhRSC& rsc) {
    // Any offer that is not a booster tells one number, the amount of its first item.
    if (!UserStat::IsBooster(offer.Type())) return {offer.QTY()};
    // The booster's row is found through the first item of the offer; further items are not
    // considered.
    const BoostItem* booster = rsc.boost ? rsc.boost->tDic.Find(offer.itemList.front().product_rsc_id) : nullptr;
    // Without a booster row there is nothing to tell, so the text gets no numbers at all instead
    // of zeros.
    if (!booster) return {};
    // The amount is stored in tenths: 15 is told as 1.5. Dividing by 10.0 keeps the fraction,
    // which an integer division would drop. The order matters, as {0} is the factor and {1} the
    // time.
    return {booster->boost_amount / 10.0, booster->boost_time};
}

// What each of its conditions asks for.
std::vector<FormatArg> NumbersOf(const GuildMissionInfo& mission, const GhRSC& rsc) {
    std::vector<FormatArg> numbers;
    // The list has four entries whatever the mission uses, in the order of the conditions, so that
    // condition_3 is always {2}.
    for (const int32_t id : {mission.condition_1, mission.condition_2, mission.condition_3, mission.condition_4}) {
        const auto* condition = rsc.guild_condition_info ? rsc.guild_condition_info->GetCondtionInfo(id) : nullptr;
        // An unknown condition, or a missing condition table, adds a 0 rather than nothing. If it
        // were skipped, the numbers behind it would move into the wrong placeholders.
        numbers.emplace_back(condition ? condition->condition_value : 0);
    }
    return numbers;
}

}  // namespace

// Only text fields are written, and the keys and numbers come from other fields, so the call can
// be repeated with another language. Each table is checked for null first; one that is absent is
// passed over and its text file is not read.
void FillRowTexts(GhRSC& rsc, std::string_view languageCode) {
    // Makes the texts of one table on demand. Each result is a temporary that lives until the end
    // of its statement, long enough for the Fill called on it, so the files are not all held in
    // memory together.
    const auto texts = [languageCode](std::string_view table) { return TableTexts(table, languageCode); };

    if (rsc.dungeon) FillStages(*rsc.dungeon, texts("stage"));
    if (rsc.advances_condition) FillAdvancementSteps(*rsc.advances_condition, texts("advances_condition"));
    // The achievement's count is handed over as {0}, so a change of the count in the static data
    // shows in the text without editing it.
    if (rsc.achievement)
        texts("achievement")
            .Fill(rsc.achievement->dic, {&Achievement::achievement_name, &Achievement::achievement_detail},
                  [](const Achievement& feat) { return std::vector<FormatArg>{feat.count}; });
    // field_comment stands second here and so takes the "_detail" key, not "_comment". The same
    // goes for the awakened and the enhanced active skills.
    if (rsc.active_skill)
        texts("active_skill").Fill(rsc.active_skill->dic, {&ActiveSkill::field_name, &ActiveSkill::field_comment});
    if (rsc.advances_soul) texts("advances_soul").Fill(rsc.advances_soul->dic, {&AdvancesSoul::field_name});
    if (rsc.advances_soul_box)
        texts("advances_soul_box")
            .Fill(rsc.advances_soul_box->tDic, {&AdvancesSoulBox::field_name, &AdvancesSoulBox::field_detail});
    if (rsc.artifact)
        texts("artifact")
            .Fill(rsc.artifact->tDic, {&Artifact::field_name, &Artifact::field_detail, &Artifact::field_comment});
    if (rsc.awakened_skill)
        texts("awakened_skill")
            .Fill(rsc.awakened_skill->dic, {&AwakenedSkill::field_name, &AwakenedSkill::field_comment});
    if (rsc.beginner_quest)
        texts("beginner_quest")
            .Fill(rsc.beginner_quest->dic, {&BeginnerQuest::quest_name, &BeginnerQuest::quest_detail});
    if (rsc.card_instant)
        texts("card_instant").Fill(rsc.card_instant->tDic, {&CardInstant::field_name, &CardInstant::field_detail});
    // By position, the name of the condition comes from "_detail" and its detail from "_comment".
    if (rsc.costume_info)
        texts("costume_info")
            .Fill(rsc.costume_info->dic, {&CostumeInfo::costume_name, &CostumeInfo::costume_condition_name,
                                          &CostumeInfo::costume_condition_detail});
    if (rsc.dungeon) texts("dungeon").Fill(rsc.dungeon->dic, {&Dungeon::field_name});
    if (rsc.enhanced_active_skill)
        texts("enhanced_active_skill")
            .Fill(rsc.enhanced_active_skill->dic,
                  {&EnhancedActiveSkill::field_summary, &EnhancedActiveSkill::field_comment});
    if (rsc.equipment) texts("equipment").Fill(rsc.equipment->dic, {&Equipment::field_name});
    if (rsc.equipment_powerup_ticket)
        texts("equipment_powerup_ticket")
            .Fill(rsc.equipment_powerup_ticket->tDic,
                  {&EquipmentPowerupTicket::field_name, &EquipmentPowerupTicket::field_detail});
    if (rsc.equipment_transcend_stone)
        texts("equipment_transcend_stone")
            .Fill(rsc.equipment_transcend_stone->tDic,
                  {&EquipmentTranscendStone::field_name, &EquipmentTranscendStone::field_detail});
    // The file is "Texts/explore_name_str"; here the name of the text table differs from that of
    // the member.
    if (rsc.explore) texts("explore_name").Fill(rsc.explore->dic, {&Explore::field_name});
    if (rsc.gacha_point) texts("gacha_point").Fill(rsc.gacha_point->tDic, {&GachaPoint::field_name});
    if (rsc.guide_quest) texts("guide_quest").Fill(rsc.guide_quest->dic, {&GuideQuest::quest_name});
    // The lambda captures rsc because the numbers of a mission stand in guild_condition_info, not
    // in the mission's row.
    if (rsc.guild_mission_info)
        texts("guild_mission_info")
            .Fill(rsc.guild_mission_info->tDic_mission,
                  {&GuildMissionInfo::title_text, &GuildMissionInfo::summary_text},
                  [&](const GuildMissionInfo& mission) { return NumbersOf(mission, rsc); });
    if (rsc.guild_point_shop)
        texts("guild_point_shop")
            .Fill(rsc.guild_point_shop->dic, {&GuildShop::field_name, &GuildShop::field_detail},
                  [](const GuildShop& goods) { return std::vector<FormatArg>{goods.goods_amount}; });
    if (rsc.jewel) texts("jewel").Fill(rsc.jewel->dic, {&Jewel::field_name});
    if (rsc.pattern)
        texts("pattern").Fill(rsc.pattern->dic, {&Pattern::pattern_af_text, &Pattern::pattern_excute_af_text});
    if (rsc.pet_info) texts("pet_info").Fill(rsc.pet_info->dic, {&Pet::pet_name, &Pet::pet_skill_detail});
    if (rsc.rune) texts("rune").Fill(rsc.rune->dic, {&Rune::field_name});
    // Captures rsc for the boosters, whose factor and duration stand in rsc.boost. The offers are
    // a list, so their texts go by Shop::id.
    if (rsc.shop)
        texts("shop").Fill(rsc.shop->list, {&Shop::field_name, &Shop::field_detail},
                           [&](const Shop& offer) { return NumbersOf(offer, rsc); });
    if (rsc.shop_package)
        texts("shop_package").Fill(rsc.shop_package->list, {&Package::field_name, &Package::field_detail});
    if (rsc.skill_invocation)
        texts("skill_invocation").Fill(rsc.skill_invocation->dic, {&SkillInvocation::pattern_effect_txt});
    if (rsc.stage_restriction)
        texts("stage_restriction").Fill(rsc.stage_restriction->tDic, {&StageRestriction::str_key});
    if (rsc.ticket_advances_soul)
        texts("ticket_advances_soul")
            .Fill(rsc.ticket_advances_soul->dic, {&TicketAdvancesSoul::field_name, &TicketAdvancesSoul::detail});
    if (rsc.ticket_equipment)
        texts("ticket_equipment")
            .Fill(rsc.ticket_equipment->dic, {&TicketEquipment::field_name, &TicketEquipment::detail});
    if (rsc.ticket_jewel)
        texts("ticket_jewel").Fill(rsc.ticket_jewel->dic, {&TicketJewel::field_name, &TicketJewel::detail});
    if (rsc.ticket_pet) texts("ticket_pet").Fill(rsc.ticket_pet->dic, {&TicketPet::field_name, &TicketPet::detail});
    if (rsc.ticket_rune)
        texts("ticket_rune").Fill(rsc.ticket_rune->dic, {&TicketRune::field_name, &TicketRune::detail});
    if (rsc.ticket_unit)
        texts("ticket_unit").Fill(rsc.ticket_unit->dic, {&TicketUnit::field_name, &TicketUnit::detail});
    if (rsc.unit) texts("unit").Fill(rsc.unit->dic, {&Unit::field_name});
    if (rsc.unit_fragment)
        texts("unit_fragment").Fill(rsc.unit_fragment->dic, {&UnitFragment::field_name, &UnitFragment::detail});
    if (rsc.unit_ticket_fragment)
        texts("unit_ticket_fragment")
            .Fill(rsc.unit_ticket_fragment->dic, {&UnitTicketFragment::field_name, &UnitTicketFragment::detail});
    if (rsc.world_raid_mission_info)
        texts("world_raid_mission_info")
            .Fill(rsc.world_raid_mission_info->tDic, {&GhRSCProtoBuff::WorldRaidMissionInfo::field_name});
}

}  // namespace gh
