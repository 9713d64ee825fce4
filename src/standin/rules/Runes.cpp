// Runes: wearing and locking them, their slots, their power-up, and the sacrifice of heroes for a second space.

#include <algorithm>
#include <string>

#include "data/rows/FirstRow.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/PlayerRows.h"
#include "data/schema/RuneRows.h"
#include "standin/rules/Gear.h"
#include "standin/rules/Growth.h"
#include "standin/rules/UsageLimits.h"

namespace gh::StandIn {
namespace {

int32_t RuneSpacesOf(const GhRSC& tables, const OwnedHero& hero) {
    const Unit& unit = tables.unit->dic.At(hero.rsc_id);
    const auto* row = FirstRow(tables.unit_rune_space_count->list, [&](const UnitRuneSpaceCountInfo& count) {
        return count.unit_purpose == unit.purpose && count.unit_quality == unit.quality;
    });
    return row ? row->space_count : 0;
}

// The rune goes into an open space that is empty, or else takes the place of the first.
const StandInReply mountRune("QFReqRuneMount", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    OwnedHero& hero = player.heroes.At(exchange.Id("unit_id"));
    const int64_t runeId = player.runes.At(exchange.Id("rune_id")).id;
    Require(!player.WearerOf(runeId), Code::FAILURE_RUNE_ALREADY_MOUNT_STATE);
    Require(RuneSpacesOf(player.tables, hero) > 0, Code::FAILURE_UNIT_RUNE_SPACE_NOT_EXIST);

    const bool takesSecond = hero.rune1 != 0 && hero.rune2_open && hero.rune2 == 0;
    const auto lost = Replace(player, player.runes, takesSecond ? hero.rune2 : hero.rune1, runeId, kBadRequest);
    exchange.Answer("unit_id", hero.id).Answer("rune_id", runeId).Answer("rune_space", takesSecond ? 2 : 1);
    exchange.Answer("delete_rune_list", lost);
});

const StandInReply unmountRune("QFReqRuneUnmount", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const OwnedHero& hero = player.heroes.At(exchange.Id("unit_id"));
    const int32_t space = exchange.Number("rune_space", 1, 2);
    const OwnedRune& rune = player.runes.At(space == 1 ? hero.rune1 : hero.rune2);

    player.TakeOff(rune.id);
    RequireRoom(player, player.runes, player.slots.runes, Code::FAILURE_RUNE_SLOT_ALREADY_FULL);
    const auto isItsRow = [&](const RuneUndressCost& row) { return row.rarity == rune.rarity; };
    if (const auto* undress = FirstRow(player.tables.rune_undress_cost->list, isItsRow))
        PayForUnmounting(player, {GOLD, undress->asset_cost});
    exchange.Answer("unit_id", hero.id).Answer("rune_id", rune.id).Answer("rune_space", space).AnswerGoods();
});

const StandInReply lockRune("QFReqRuneMissLockSetting",
                            [](StandInExchange& exchange) { SetLock(exchange, "rune_id", exchange.player.runes); });

const StandInReply expandRuneSlots("QFReqRuneSlotExpand", [](StandInExchange& exchange) {
    const auto& general = *exchange.tables.general;
    ExpandSlots(exchange, exchange.player.slots.runes, "cur_rune_total_slot",
                {exchange.tables.init_account->init_rune_slot, general.rune_slot_limit_max,
                 general.rune_slot_limit_expand_quality, general.rune_slot_balance_A, general.rune_slot_balance_B,
                 kBadRequest});
});

// --- Power-up

bool Succeeds(Player& player, int32_t rate) {
    constexpr int32_t kSure = 1'000'000;
    return player.Roll(kSure) < rate;
}

// An option that is not there, or at its highest level, can't be raised. Of two, chance takes one.
Bonus* OptionToRaise(Player& player, OwnedRune& rune) {
    std::vector<Bonus*> options{&rune.blessing, &rune.curse};
    std::erase_if(options, [&](const Bonus* option) {
        const RuneOption* row = player.tables.rune_option->dic.Find(option->type);
        return !row || option->capacity >= std::ssize(row->skill_id_list_by_lv);
    });
    return options.empty() ? nullptr : options[player.Roll(static_cast<int32_t>(options.size()))];
}

JSONObject RaiseLevel(Player& player, OwnedRune& rune, bool withStones) {
    ++rune.level;
    const bool isBetter = Succeeds(player, player.tables.rune_upgrade_rate->GetRate(rune.rarity, rune.level));
    if (isBetter) ++rune.rarity;
    const RunePowerUpStoneInfo& row = player.tables.rune_powerup_stone_info->tDic.At(rune.level);
    if (withStones) player.Spend({GoodsType{row.type}, row.cost});
    Bonus* raised =
        Succeeds(player, withStones ? row.bless_stone_rate : row.bless_rate) ? OptionToRaise(player, rune) : nullptr;
    if (raised) ++raised->capacity;
    return JSONObject::Object({{"option_up", !raised                    ? 0
                                             : raised == &rune.blessing ? 1
                                                                        : 2},
                               {"quality_up", isBetter},
                               {"rune_rsc_id_base", rune.rsc_id},
                               {"rune_rsc_id_new", isBetter ? rune.rsc_id : 0}});
}

const StandInReply powerUpRune("QFReqRunePowerup", [](StandInExchange& exchange) {
    constexpr int64_t kMost = 6;
    Player& player = exchange.player;
    const GhRSC& tables = exchange.tables;
    OwnedRune& rune = player.runes.At(exchange.Id("original_rune_id"));
    const std::vector<int64_t> materials = exchange.Ids("material_rune_id_list");
    const bool withStones = exchange.Flag("stone_checked");
    Require(!materials.empty() && std::ssize(materials) <= kMost);
    Require(rune.level < tables.rune_powerup_level->maxLevel);
    CountUse(exchange, VoradSummonLimit::ACTION_TYPE::RUNE_POWERUP);

    int64_t price = 0;
    for (const int64_t id : materials) {
        const OwnedRune& material = player.runes.At(id);
        Require(id != rune.id && !material.locked && !player.WearerOf(id));
        rune.exp += tables.rune_powerup_material->GetEexperience(material.rarity, material.level);
        price += tables.rune_powerup_material->GetPowerUpCost(material.rarity, material.level);
        player.Discard(id);
    }
    PayReduced(player, {GOLD, price}, Artifact::ArtifactType::RunePowerupCostReduce);

    JSONObject gained = JSONObject::Object();
    while (rune.level < tables.rune_powerup_level->maxLevel &&
           rune.exp >= tables.rune_powerup_level->dic.At(rune.level + 1).total_experience) {
        const std::string from = std::to_string(rune.level);
        gained.AddField(from, RaiseLevel(player, rune, withStones));
    }
    exchange.Answer("original_rune_id", rune.id).Answer("material_rune_id_list", materials);
    exchange.AnswerThing("powerup_rune", rune).Answer("combine_state_list", gained).AnswerGoods();
});

// --- The second space

// The condition that such a hero fulfils, as long as it is open.
int32_t ConditionFor(const UnitRuneSpaceOpenInfo& space, const OwnedHero& hero, const OwnedHero& material) {
    Require(material.bless > 0, Code::FAILURE_UNIT_RUNE_SPACE_MATERIAL_NOT_BLESS);
    bool isWanted = false;
    for (const UnitRuneSpaceOpenCondition& condition : space.list) {
        if (condition.material_unit_rsc_id != material.rsc_id) continue;
        isWanted = true;
        if (std::ranges::count(hero.rune2_conditions, condition.idx) == 0) return condition.idx;
    }
    throw Refusal(isWanted ? Code::FAILURE_UNIT_RUNE_SPACE_MATERIAL_ALREADY_USED
                           : Code::FAILURE_UNIT_RUNE_SPACE_MATERIAL_UNMATCHED);
}

const StandInReply openRuneSpace("QFReqUnitRuneSpaceOpen", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    OwnedHero& hero = player.heroes.At(exchange.Id("original_unit_id"));
    const std::vector<int64_t> materials = exchange.Ids("material_unit_id");
    const UnitRuneSpaceOpenInfo* space = exchange.tables.unit_rune_space_open->dic.Find(hero.rsc_id);
    Require(space && RuneSpacesOf(exchange.tables, hero) > 1, Code::FAILURE_UNIT_RUNE_SPACE_NOT_EXIST);
    Require(!hero.rune2_open, Code::FAILURE_UNIT_RUNE_SPACE_ALREADY_OPEN);
    Require(!materials.empty() && std::ranges::count(materials, hero.id) == 0);

    LostGear lost;  // The reply does not list it: it goes with its hero.
    for (const int64_t id : materials) {
        hero.rune2_conditions.push_back(ConditionFor(*space, hero, player.heroes.At(id)));
        UseUp(player, id, lost);
    }
    hero.rune2_open = hero.rune2_conditions.size() == space->list.size();
    exchange.Answer("is_open", hero.rune2_open).Answer("material_unit_id", materials);
    exchange.AnswerThing("original_unit", hero);
});

}  // namespace
}  // namespace gh::StandIn
