// The card maker: what its slots ask for, the equipment that is put into them, and the cards that they make.

#include <algorithm>
#include <map>
#include <vector>

#include "data/schema/CardRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/cards/QFCardMakeInfo.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Gear.h"

namespace gh::StandIn {
namespace {
namespace cardmaker {

using Condition = QFCardMakeInfo::CardMakeCondition;
using enum QFCardMakeInfo::CARD_MAKE_CONDITION;
using enum QFCardMakeInfo::CARD_MAKE_STATE;

// A slot stores no state of its own: IsReady derives it from the time. Its options keep their
// progress until makeCard replaces the whole slot.
struct Slot {
    int64_t rests_until = 0;
    std::map<int32_t, Condition> options;  // By their places.

    void Fields(auto&& f) { f("rests_until", rests_until), f("options", options); }
};

struct CardMaker {
    static constexpr std::string_view kName = "card_maker";

    std::vector<Slot> slots;

    void Fields(auto&& f) { f("slots", slots); }
};

// --- What a slot asks for: as many main stats as its index tells, and two others, each of which makes a better card.

std::map<int32_t, Condition> DrawConditions(Player& player, int32_t index) {
    using enum EquipmentOption::OPTION_FUNCTION_TYPE;
    // kMostMain is also the number of kinds at the head of the list below that are no percentages,
    // so the two have to change together. Slot 1 asks for one main stat and two others, and slots
    // from 3 on for three and two.
    constexpr int32_t kMostMain = 3, kSub = 2;
    std::vector<Condition> kinds = {{.type = ATK, .need = 150},    {.type = DEF, .need = 120},
                                    {.type = HP, .need = 1200},    {.type = ATK_PER, .need = 15},
                                    {.type = DEF_PER, .need = 15}, {.type = HP_PER, .need = 15}};
    const int32_t mainCount = std::min(index, kMostMain);
    std::map<int32_t, Condition> drawn;
    for (int32_t place = 1; place <= mainCount + kSub; ++place) {
        const bool isMain = place <= mainCount;  // The main ones are no percentages, which few pieces have.
        // The main places roll among 3, 2 and 1 kinds, which are just the flat ones still left at
        // the head of the list. The others roll among all that remain, flat or not.
        const auto kind = kinds.begin() + player.Roll(isMain ? kMostMain + 1 - place : std::ssize(kinds));
        kind->core = isMain ? MAIN : SUB;
        drawn.emplace(place, *kind);
        // A drawn kind is taken out, so no slot asks for the same stat twice. The copy has to be
        // made first, because erasing ends the iterator. Six kinds are enough for the five places
        // at most.
        kinds.erase(kind);
    }
    return drawn;
}

// At first only one is ready, and each further one rests for longer.
std::vector<Slot>& SlotsOf(Player& player) {
    // Slots are made when they are first needed, up to the number of rows in the table. With a
    // cool time of 3600 the first rests for 0, the second for 3600 and the third for 7200.
    auto& slots = player.Of<CardMaker>().slots;
    while (slots.size() < player.tables.card_make_info->list.size()) {
        const auto earlier = static_cast<int32_t>(slots.size());
        slots.push_back({player.now + int64_t{earlier} * player.tables.general->card_maker_cool_time,
                         DrawConditions(player, earlier + 1)});
    }
    return slots;
}

// The client counts the time by a clock that may be a moment ahead.
bool IsReady(const Player& player, const Slot& slot) {
    // A slot that rests until 100 is ready from 98 on.
    constexpr int64_t kClocksDiffer = 2;
    return slot.rests_until <= player.now + kClocksDiffer;
}

JSONObject SlotBlock(const Player& player, int32_t index, const Slot& slot) {
    return JSONObject::Object({{"maker_index", index},
                               {"state", IsReady(player, slot) ? READY : WAIT},
                               {"date_next_init", DateText(slot.rests_until)},
                               {"options", ToJSON(slot.options)}});
}

const StandInReply showSlots("QFReqCardMakerState", [](StandInExchange& exchange) {
    auto list = JSONObject::Array();
    for (int32_t index = 1; const Slot& slot : SlotsOf(exchange.player))
        list.Add(SlotBlock(exchange.player, index++, slot));
    exchange.Answer("card_maker_list", list);
});

// The index counts from 1, as the client does. The slot is a reference into the player's state, so
// putting in equipment and making a card change the stored one.
struct Chosen {
    int32_t index;
    Slot& slot;
};

Chosen ChosenSlot(StandInExchange& exchange) {
    auto& slots = SlotsOf(exchange.player);
    const auto index = static_cast<int32_t>(exchange.Id("maker_index"));
    Require(index >= 1 && index <= std::ssize(slots), Code::FAILURE_NOT_EXIST_CARD_MAKER);
    Slot& slot = slots[index - 1];
    Require(IsReady(exchange.player, slot), Code::FAILURE_CARD_MAKER_INVALID_STATE);
    return {index, slot};
}

// --- Equipment

int32_t StatOf(const Player& player, const OwnedEquipment& piece, EquipmentOption::OPTION_FUNCTION_TYPE type) {
    const auto wanted = static_cast<int32_t>(type);
    int32_t sum = 0;
    // The base stat counts only if it is of the wanted type, and each powerup raises it. A
    // capacity of 40 with base_powerup 5 and powerup 3 gives 55, and an option of the same type
    // with 10 makes it 65.
    if (piece.base.type == wanted)
        sum = piece.base.capacity + player.tables.equipment->dic.At(piece.rsc_id).base_powerup * piece.powerup;
    for (const Bonus& option : piece.options) sum += option.type == wanted ? option.capacity : 0;
    return sum;
}

const StandInReply putIn("QFReqCardMakerSave", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const auto [index, slot] = ChosenSlot(exchange);
    const std::vector<int64_t> pieces = exchange.Ids("equipment_id_list");
    Require(!pieces.empty());
    // The price is for each piece, whether or not its stats are of use to the slot.
    player.Spend({GOLD, int64_t{exchange.tables.general->card_maker_cost} * std::ssize(pieces)});
    for (const int64_t id : pieces) {
        const OwnedEquipment& piece = player.equipment.At(id);
        Require(!piece.locked, Code::FAILURE_EQUIPMENT_MISSING_LOCK);
        Require(!player.WearerOf(id), Code::FAILURE_EQUIPMENT_ALREADY_MOUNT_STATE);
        Require(piece.transcends == 0 &&
                std::ranges::all_of(piece.sockets, [](const JewelSocket& socket) { return socket.jewel == 0; }));
        // One piece feeds all conditions that its stats match. Progress stops at the need: 130 of
        // 150 and a stat of 40 give 150, and the other 20 are lost.
        for (auto& [place, condition] : slot.options)
            condition.now = std::min(condition.need, condition.now + StatOf(player, piece, condition.type));
        // The piece is discarded last, since the stats above are read from it.
        player.Discard(id);
    }
    exchange.Answer("equipment_list", pieces).Answer("card_maker", SlotBlock(player, index, slot)).AnswerGoods();
});

// --- Cards

// The ticket by which a slot's card is drawn.
int32_t TicketFor(int32_t index, const Slot& slot) {
    // Every main condition has to be met, and each other one that is met raises the ticket by one.
    // Slot 2 thus gives ticket 2, 3 or 4.
    int32_t ticket = index;
    for (const auto& [place, condition] : slot.options) {
        Require(condition.core == SUB || condition.IsMet(), Code::FAILURE_NOT_ENOUGH_CARD_MATERIAL_OPTIONS);
        if (condition.core == SUB && condition.IsMet()) ++ticket;
    }
    return ticket;
}

const StandInReply makeCard("QFReqCardMakerMake", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const auto [index, slot] = ChosenSlot(exchange);
    const auto sealedCard = static_cast<int32_t>(exchange.Id("card_instant_rsc_id"));
    if (sealedCard != 0) player.Spend({CARD_INSTANT, 1, sealedCard});
    // A sealed card is its own ticket and passes over the slot's conditions, met or not. The slot
    // still has to be ready.
    const int32_t ticket = sealedCard != 0 ? sealedCard : TicketFor(index, slot);
    const int64_t card = player.Grant({CARD_TICKET, 1, ticket});
    RequireRoom(player, player.cards, player.slots.cards, Code::FAILURE_CARD_SLOT_ALREADY_FULL);

    // The ticket has been worked out by now, so the old progress can go. After a card each slot
    // rests for one cool time, whatever its index, unlike the staggered rests in SlotsOf.
    slot = {player.now + exchange.tables.general->card_maker_cool_time, DrawConditions(player, index)};
    exchange.Answer("card_maker", SlotBlock(player, index, slot)).Answer("ticket_rsc_id", ticket);
    exchange.AnswerThing("new_card", player.cards.At(card)).AnswerGoods();
});

}  // namespace cardmaker
}  // namespace
}  // namespace gh::StandIn
