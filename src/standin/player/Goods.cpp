/*
 * Sorts types of goods into groups and finds the refusal code for a price that cannot be paid.
 * Currencies stand in one table, which serves both the search for a single one and the walk over
 * them all; other stocks with a code of their own stand in a second. ShortageCode tries the
 * currencies, the tickets and the stocks in turn, then falls back to a general code. Nothing here
 * knows a player or an amount, so the caller must find out first that something is short.
 */
#include "standin/player/Goods.h"

#include <algorithm>
#include <utility>

#include "standin/player/Refusal.h"

namespace gh::StandIn {
namespace {

// Needs one entry at most for each type, since Currency::Of stops at the first. The table is
// static, so the spans and pointers handed out stay valid while the program runs.
constexpr Currency kCurrencies[] = {
    {CRYSTAL, "crystal_free", Code::FAILURE_NOT_ENOUGH_CRYSTAL},
    {DIAMOND, "diamond", Code::FAILURE_NOT_ENOUGH_DIAMOND},
    {GOLD, "gold", Code::FAILURE_NOT_ENOUGH_GOLD},
    {ACTION_POINT, "action_point", Code::FAILURE_NOT_ENOUGH_ACTION_POINT},
    {BATTLE_POINT, "battle_point", Code::FAILURE_NOT_ENOUGH_BATTLE_POINT},
    {FARMING_POINT, "farming_point", Code::FAILURE_NOT_ENOUGH_FARMING_POINT},
    {AUTO_PLAY, "auto_start", Code::FAILURE_NOT_ENOUGH_AUTO_START},
    {PET_POINT, "pet_point", Code::FAILURE_NOT_ENOUGH_PET_POINT},
    {HATCHING_STONE, "hatching_stone", Code::FAILURE_NOT_ENOUGH_HATCHING_STONE},
    {COSTUME_POINT, "costume_point", Code::FAILURE_NOT_ENOUGH_COSTUME_TICKET},
    {MYTHOLOGY_EQUIPMENT_FARMING, "mythology_efarming_point", Code::FAILURE_NOT_ENOUGH_MYTHOLOGY_EFARMING_POINT},
    {ADVANCES_FARMING, "unit_advances_farming", Code::FAILURE_NOT_ENOUGH_UNIT_ADVANCES_FARMING},
    {GACHA_POINT_ADVANCES, "gacha_point_unit_advances", Code::FAILURE_NOT_ENOUGH_GACHA_POINT_UNIT_ADVANCES},
    {FRIEND_POINT, "friend_point", Code::FAILURE_NOT_ENOUGH_FRIEND_POINT},
    {HONORS_POINT, "honors_point", Code::FAILURE_NOT_ENOUGH_HONORS_POINT},
    {GUILD_POINT, "guild_point", Code::FAILURE_NOT_ENOUGH_GUILD_POINT},
    {CORE_QUAD, "core_quad", Code::FAILURE_NOT_ENOUGH_CORE_QUAD},
    {CORE_PENTA, "core_penta", Code::FAILURE_NOT_ENOUGH_CORE_PENTA},
    {CORE_HEXA, "core_hexa", Code::FAILURE_NOT_ENOUGH_CORE_HEXA},
    {CORE_MYTH, "core_myth", Code::FAILURE_NOT_ENOUGH_CORE_MYTH},
    {CARD_CORE, "card_core", Code::FAILURE_NOT_ENOUGH_CARD_CORE},
    {CARD_RESTOR_KIT, "card_repair", Code::FAILURE_NOT_ENOUGH_CARD_REPAIR},
    {POWERUP_STONE, "powerup_stone", Code::FAILURE_NOT_ENOUGH_POWERUP_STONE},
    {BLESSED_POWERUP_STONE, "powerup_stone_blessed", Code::FAILURE_NOT_ENOUGH_POWERUP_STONE_BLESSED},
};

// Stocks that are neither currencies nor tickets, which ShortageCode has tested for by the time it
// comes here. Types may share a code, as EFARMING_POINT and JFARMING_POINT do.
constexpr std::pair<GoodsType, int32_t> kStockShortages[] = {
    {EFARMING_POINT, Code::FAILURE_NOT_ENOUGH_DUNGEON_POINT},
    {JFARMING_POINT, Code::FAILURE_NOT_ENOUGH_DUNGEON_POINT},
    {UNIT_FRAGMENT, Code::FAILURE_NOT_ENOUGH_FRAGMENT},
    {UNIT_TICKET_FRAGMENT, Code::FAILURE_NOT_ENOUGH_FRAGMENT},
    {COSTUME_TICKET, Code::FAILURE_NOT_ENOUGH_COSTUME_TICKET},
    {GACHA_VIP, Code::FAILURE_NOT_ENOUGH_GACHA_VIP},
    {GACHA_VIP_PREMIUM, Code::FAILURE_NOT_ENOUGH_GACHA_PREMIUM},
    {GACHA_LIGHTDARK, Code::FAILURE_NOT_ENOUGH_GACHA_LIGHTDARK},
    {GACHA_LEGEND, Code::FAILURE_NOT_ENOUGH_GACHA_LEGEND},
    {GACHA_EQUIPMENT_5_6, Code::FAILURE_NOT_ENOUGH_GACHA_POINT_EQUIPMENT_1},
    {GACHA_EQUIPMENT_6_6, Code::FAILURE_NOT_ENOUGH_GACHA_POINT_EQUIPMENT_2},
    {POWERUP_STONE_BREAKOUT, Code::FAILURE_NOT_ENOUGH_TRANSCEND_STONE},
    {CARD_INSTANT, Code::FAILURE_NOT_ENOUGH_CARD_INSTANT},
    {ADVANCES_SOUL, Code::FAILURE_NOT_ENOUGH_UNIT_ADVANCES_SOUL},
};

}  // namespace

std::span<const Currency> Currency::All() {
    return kCurrencies;
}

const Currency* Currency::Of(GoodsType type) {
    const Currency* found = std::ranges::find(kCurrencies, type, &Currency::type);
    // The search answers with the end of the table when it finds nothing; callers get null
    // instead, and can use the answer itself as the test.
    return found == std::end(kCurrencies) ? nullptr : found;
}

// The types whose things lie in player.tickets: AddThing puts them there and the reply blocks look
// for them there, so both follow this list. CARD_TICKET is left out because it turns into a card
// at once.
bool IsTicket(GoodsType type) {
    constexpr GoodsType kTickets[] = {UNIT_TICKET, EQUIPMENT_TICKET, JEWEL_TICKET,
                                      PET_TICKET,  RUNE_TICKET,      ADVANCES_SOUL_TICKET};
    return std::ranges::count(kTickets, type) > 0;
}

bool IsFragment(GoodsType type) {
    return type == UNIT_FRAGMENT || type == UNIT_TICKET_FRAGMENT;
}

bool IsBooster(GoodsType type) {
    return type == BOOSTER_EFARMING || type == BOOSTER_JFARMING || type == BOOSTER_EXPERIENCE || type == BOOSTER_GOLD;
}

// DIAMOND gets the code of its currency, UNIT_TICKET gets FAILURE_NOT_EXIST_TICKET, CARD_INSTANT
// gets its code from kStockShortages, and UNIT, which is in none of these groups, gets
// FAILURE_NOT_EXIST_ITEM.
int32_t ShortageCode(GoodsType type) {
    if (const Currency* currency = Currency::Of(type)) return currency->shortage;
    if (IsTicket(type)) return Code::FAILURE_NOT_EXIST_TICKET;
    for (const auto& [stock, code] : kStockShortages) {
        if (stock == type) return code;
    }
    return Code::FAILURE_NOT_EXIST_ITEM;
}

}  // namespace gh::StandIn
