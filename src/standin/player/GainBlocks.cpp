// The three forms in which a reply tells what the player has gained.

#include <algorithm>
#include <string>

#include "standin/player/Blocks.h"

namespace gh::StandIn {
namespace {

// The list that holds one type of goods, in each form; empty where the form has none.
struct GainLists {
    // The key by which GainsBlock finds the entry. The names beside it belong to one form each,
    // and types may share a name, as the ticket types do with "ticket_list".
    GoodsType type;
    std::string_view goods, battle, achievement;
    std::string_view stem = {};  // Of the keys of an entry that counts one kind.
};

// clang-format off
constexpr GainLists kGainLists[] = {
    {UNIT,                  "unit_list",                  "unit",                       "unit_list"},
    {EQUIPMENT,             "equipment_list",             "equipment",                  "equipment_list"},
    {JEWEL,                 "jewel_list",                 "jewel",                      "jewel_list"},
    {RUNE,                  "rune_list",                  "rune",                       ""},
    {CARD,                  "card_list",                  "",                           ""},
    {PET,                   "pet_list",                   "",                           ""},
    {COSTUME,               "costume_list",               "",                           ""},
    {UNIT_TICKET,           "ticket_list",                "ticket",                     "reward_ticket_list"},
    {EQUIPMENT_TICKET,      "ticket_list",                "ticket",                     "reward_ticket_list"},
    {JEWEL_TICKET,          "ticket_list",                "ticket",                     "reward_ticket_list"},
    {PET_TICKET,            "ticket_list",                "ticket",                     "reward_ticket_list"},
    {RUNE_TICKET,           "ticket_list",                "",                           "reward_ticket_list"},
    {ADVANCES_SOUL_TICKET,  "ticket_list",                "",                           "reward_ticket_list"},
    {UNIT_FRAGMENT,         "fragment_list",              "fragment",                   ""},
    {UNIT_TICKET_FRAGMENT,  "fragment_list",              "fragment",                   ""},
    {BOOSTER_EFARMING,      "booster_list",               "",                           ""},
    {BOOSTER_JFARMING,      "booster_list",               "",                           ""},
    {BOOSTER_EXPERIENCE,    "booster_list",               "",                           ""},
    {BOOSTER_GOLD,          "booster_list",               "",                           ""},
    {GOLD,                  "gold_list",                  "drop_gold",                  "reward_gold_list"},
    {CRYSTAL,               "crystal_list",               "drop_crystal",               "reward_crystal_list"},
    {DIAMOND,               "diamond_list",               "",                           "reward_diamond_list"},
    {ACTION_POINT,          "action_point_list",          "drop_action_point",          "reward_action_point_list"},
    {BATTLE_POINT,          "battle_point_list",          "drop_battle_point",          "reward_battle_point"},
    {FRIEND_POINT,          "friend_point_list",          "drop_friend_point",          "reward_friend_point_list"},
    {HONORS_POINT,          "honors_point_list",          "",                           "reward_honors_point_list"},
    {GUILD_POINT,           "guild_point_list",           "",                           "reward_guild_point_list"},
    {FARMING_POINT,         "farming_point_list",         "",                           "reward_farming_point_list"},
    {PET_POINT,             "pet_point_list",             "drop_pet_point",             ""},
    {COSTUME_POINT,         "costume_point_list",         "",                           ""},
    {HATCHING_STONE,        "hatching_stone_list",        "drop_hatching_stone",        "reward_hatching_stone_list"},
    {CORE_QUAD,             "core_quad_list",             "drop_core_quad",             "reward_core_quad_list"},
    {CORE_PENTA,            "core_penta_list",            "drop_core_penta",            "reward_core_penta_list"},
    {CORE_HEXA,             "core_hexa_list",             "drop_core_hexa",             "reward_core_hexa_list"},
    {CORE_MYTH,             "core_myth_list",             "drop_core_myth",             ""},
    {POWERUP_STONE,         "powerup_stone_list",         "drop_powerup_stone",         "reward_powerup_stone_list"},
    {BLESSED_POWERUP_STONE, "powerup_stone_blessed_list", "drop_powerup_stone_blessed",
                                                                                  "reward_powerup_stone_blessed_list"},
    {AUTO_PLAY,             "auto_start_list",            "",                           ""},
    {CARD_CORE,             "card_core_list",             "",                           ""},
    {CARD_RESTOR_KIT,       "card_repair_list",           "",                           ""},
    {ADVANCES_FARMING,      "unit_advances_farming_list", "",                           ""},
    {GACHA_EVENT_LEGEND,    "gacha_event_legend_list",    "",                           ""},
    {GACHA_EVENT_PET,       "gacha_event_pet_list",       "",                           ""},
    {GACHA_POINT_ADVANCES,  "gacha_unit_advancement_list", "",                          ""},
    {MYTHOLOGY_EQUIPMENT_FARMING, "mythology_efarming_point", "drop_mythology_efarming_point", ""},

    {ADVANCES_SOUL,          "unit_advances_soul_list",     "drop_unit_advances_soul", "", "unit_advances_soul"},
    {ADVANCES_SOUL_BOX,      "unit_advances_soul_box_list", "",                        "", "unit_advances_soul_box"},
    {POWERUP_STONE_BREAKOUT, "transcend_stone_list",        "drop_transcend_stone",    "", "transcend_stone"},
    {CARD_INSTANT,           "card_instant_list",           "",       "card_instant_list", "card_instant"},
    {EQUIPMENT_POWERUP_TICKET, "equipment_powerup_ticket_list", "drop_equipment_powerup_ticket", "",
                                                                                           "equipment_powerup_ticket"},
};
// clang-format on

using Form = std::string_view GainLists::*;

// An entry for goods that are counted rather than owned one by one. GOLD with an amount of 500
// becomes the bare number 500 in the goods and achievement forms, and an object with "qty" 500 in
// the battle form.
JSONObject CountedEntry(const Goods& gain, const GainLists& lists, Form form) {
    // This test comes before the one for the stem, because the achievement form gets a bare number
    // even where a stem exists. Three CARD_INSTANT give 3 here, while the goods form also names
    // their type and row.
    if (form == &GainLists::achievement) return gain.amount;
    // Copied into a string because the keys below are joined with +.
    if (const std::string stem(lists.stem); !stem.empty()) {
        // With the stem "transcend_stone" the keys are "transcend_stone_type",
        // "transcend_stone_rsc_id" and "transcend_stone_count". The goods and battle forms share
        // this object, so such goods have no "qty" in a battle.
        return JSONObject::Object(
            {{stem + "_type", gain.type}, {stem + "_rsc_id", gain.rsc_id}, {stem + "_count", gain.amount}});
    }
    return form == &GainLists::battle ? JSONObject::Object({{"qty", gain.amount}}) : JSONObject(gain.amount);
}

// Turns one gain into what stands in its list. A thing with an id is looked up in the player's
// record, so the block shows it as it is when the reply is built, not as it was when gained. The
// form matters only for counted goods: a hero gets the same block in all three.
JSONObject GainEntry(const Player& player, const Goods& gain, const GainLists& lists, Form form) {
    // Tickets have several types but share one collection, so one test ahead of the switch covers
    // them and the id picks out the ticket.
    if (IsTicket(gain.type)) return Block(player, player.tickets.At(gain.id));
    if (IsFragment(gain.type)) return FragmentBlock(gain);
    // A booster is told by its type and row; the amount is left out.
    if (IsBooster(gain.type)) return JSONObject::Object({{"boost_type", gain.type}, {"boost_rsc_id", gain.rsc_id}});
    switch (gain.type) {
        // These cases fit the types that AddThing answers with, such as UNIT for a UNIT_APPOINT
        // reward. The lookup goes by the id of the owned thing, not by its row, so the gain must
        // carry that id.
        case UNIT: return Block(player, player.heroes.At(gain.id));
        case EQUIPMENT: return Block(player, player.equipment.At(gain.id));
        case JEWEL: return Block(player, player.jewels.At(gain.id));
        case RUNE: return Block(player, player.runes.At(gain.id));
        case CARD: return Block(player, player.cards.At(gain.id));
        case PET: return Block(player, player.pets.At(gain.id));
        case COSTUME: return Block(player, player.costumes.At(gain.id));
        // Currencies, stones, souls and other goods without a block of their own. A type newly
        // added to kGainLists also ends here until it gets a case above.
        default: return CountedEntry(gain, lists, form);
    }
}

// Sorts the gains into one array for each list name of the chosen form, in the order of the gains.
// Nothing is added up: gold gains of 500 and 200 make a "gold_list" with the two entries 500 and
// 200.
JSONObject GainsBlock(const Player& player, std::span<const Goods> gains, Form form) {
    auto block = JSONObject::Object();
    for (const Goods& gain : gains) {
        // The search stops at the first entry of that type, so a second entry for the same type
        // would never be read.
        const GainLists* lists = std::ranges::find(kGainLists, gain.type, &GainLists::type);
        // The end has to be tested first, since the name is read through the same pointer. A gain
        // is passed over silently if its type has no entry, like UNIT_APPOINT, or no name in this
        // form: a PET appears among the goods, but in neither of the other forms.
        if (lists == std::end(kGainLists) || (lists->*form).empty()) continue;
        // A list comes into being with its first entry. The block therefore holds no empty arrays,
        // and without gains it is an empty object.
        if (!block.HasField(lists->*form)) block.AddField(lists->*form, JSONObject::Array());
        // Types with the same list name meet here: a UNIT_TICKET followed by a PET_TICKET makes
        // one array of two entries.
        block.GetField(lists->*form)->Add(GainEntry(player, gain, *lists, form));
    }
    return block;
}

}  // namespace

// The widest form: each entry of kGainLists has a name for it, so a gain is missing here only if
// its type is not in the table.
JSONObject GoodsListsBlock(const Player& player, std::span<const Goods> gains) {
    return GainsBlock(player, gains, &GainLists::goods);
}

// Narrower than the goods form: cards, pets and costumes, for example, have no list here.
JSONObject BattleRewardBlock(const Player& player, std::span<const Goods> gains) {
    return GainsBlock(player, gains, &GainLists::battle);
}

// Runes, fragments and pet points, among others, have no list in this form.
JSONObject AchievementRewardBlock(const Player& player, std::span<const Goods> gains) {
    return GainsBlock(player, gains, &GainLists::achievement);
}

}  // namespace gh::StandIn
