// Wearing and locking runes, and their slots.

#include "data/rows/FirstRow.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/PlayerRows.h"
#include "data/schema/RuneRows.h"
#include "standin/rules/Gear.h"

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

}  // namespace
}  // namespace gh::StandIn
