// The pets that lead the village, eggs in their slots, and copies of pets that are combined into a new one.

#include <algorithm>
#include <set>
#include <vector>

#include "data/schema/GeneralRows.h"
#include "data/schema/PetRows.h"
#include "data/schema/PlayerRows.h"
#include "data/schema/TicketRows.h"
#include "features/pets/HatchPrices.h"
#include "standin/StandInReply.h"
#include "standin/player/Blocks.h"
#include "standin/player/Draws.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Hatchery.h"

namespace gh::StandIn {
namespace {

using enum QFPetHatch::HATCH_STATE;
using Slot = Hatchery::Slot;

constexpr int32_t kOwnable = 1;  // The purpose of the kinds that players can have.

int64_t DrawPet(Player& player, int32_t lowestRarity, int32_t highestRarity) {
    return Draw(player, PET_APPOINT, player.tables.pet_info->dic, [&](const Pet& row) {
        return row.purpose == kOwnable && row.rarity >= lowestRarity && row.rarity <= highestRarity;
    });
}

// --- The leaders

const StandInReply setLeaderPets("QFReqPetBossSetting", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    std::vector<int64_t> leaders = exchange.Ids("pet_id_list");
    std::erase(leaders, 0);
    Require(std::ssize(leaders) <= exchange.tables.general->pet_boss_count, Code::FAILURE_PET_BOSS_LIMIT_EXCESS);
    std::set<int64_t> seen;
    for (const int64_t id : leaders) {
        Require(player.pets.Find(id), Code::FAILURE_PET_NOT_YOURS);
        Require(seen.insert(id).second, Code::FAILURE_PET_BOSS_SETTING_DUPLICATED_PET_ID);
    }
    player.village_pets = leaders;
    exchange.Answer("pet_boss_list", IdListBlock("pet_id", leaders));
});

// --- The slots

std::vector<Slot>& SlotsOf(Player& player) {
    auto& slots = player.Of<Hatchery>().slots;
    slots.resize(player.tables.general->hatch_slot_limit_max);
    for (int32_t i = 0; i < player.tables.init_account->init_pet_slot; ++i) {
        if (slots.at(i).state == STATE_LOCK) slots.at(i).state = STATE_EMPTY;
    }
    return slots;
}

bool IsUnderWay(const Player& player, const Slot& slot) {
    return slot.state == STATE_HATCHING && slot.end > player.now;
}

JSONObject SlotBlock(Player& player, const Slot& slot) {
    const bool isFinished = slot.state == STATE_HATCHING && !IsUnderWay(player, slot);
    return JSONObject::Object({{"hatching_index", static_cast<int32_t>(&slot - SlotsOf(player).data()) + 1},
                               {"hatching_state", static_cast<int32_t>(isFinished ? STATE_FINISHED : slot.state)},
                               {"pet_ticket_rsc_id", slot.egg},
                               {"date_begin_time", DateText(slot.begin)},
                               {"date_end_time", DateText(slot.end)}});
}

Slot& ChosenSlot(StandInExchange& exchange) {
    auto& slots = SlotsOf(exchange.player);
    return slots.at(exchange.Number("hatching_index", 1, static_cast<int32_t>(slots.size())) - 1);
}

void AnswerSlot(StandInExchange& exchange, std::string_view key, const Slot& slot) {
    exchange.Answer(key, SlotBlock(exchange.player, slot)).AnswerGoods();
}

const StandInReply listSlots("QFReqPetHatchingState", [](StandInExchange& exchange) {
    auto list = JSONObject::Array();
    for (const Slot& slot : SlotsOf(exchange.player)) list.Add(SlotBlock(exchange.player, slot));
    exchange.Answer("pet_hatching_list", list);
});

const StandInReply buySlot("QFReqPetHatchingSlotBuy", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    auto& slots = SlotsOf(player);
    Slot& slot = ChosenSlot(exchange);
    Require(slot.state == STATE_LOCK, Code::FAILURE_PET_HATCHING_SLOT_ALREADY_OPENED);
    const auto firstLocked = std::ranges::find(slots, STATE_LOCK, &Slot::state);
    Require(&slot == &*firstLocked, Code::FAILURE_PET_HATCHING_NEED_TO_OPEN_PREVIOUS_SLOT);
    player.Spend({CRYSTAL, HatchPrices::OfSlot(*player.tables.general, player.tables.init_account->init_pet_slot,
                                               firstLocked - slots.begin())});
    slot.state = STATE_EMPTY;
    AnswerSlot(exchange, "pet_hatching", slot);
});

// The client counts the time by a clock that may be a moment ahead.
const StandInReply takePet("QFReqPetHatchingComplete", [](StandInExchange& exchange) {
    constexpr int64_t kClocksDiffer = 2;
    Player& player = exchange.player;
    Slot& slot = ChosenSlot(exchange);
    Require(slot.state == STATE_FINISHED || (slot.state == STATE_HATCHING && slot.end <= player.now + kClocksDiffer),
            Code::FAILURE_PET_HATCHING_CANNOT_COMPLETE);
    const TicketPet& egg = player.tables.ticket_pet->dic.At(slot.egg);
    exchange.AnswerThing("pet_info", player.pets.At(DrawPet(player, egg.rarity_min, egg.rarity_max)));
    exchange.Answer("pet_ticket_rsc_id", slot.egg);
    slot = {.state = STATE_EMPTY};
    AnswerSlot(exchange, "pet_hatching_state", slot);
});

const StandInReply finishEgg("QFReqPetHatchingForcedFinish", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const GeneralProtocol& general = *player.tables.general;
    Slot& slot = ChosenSlot(exchange);
    Require(IsUnderWay(player, slot), Code::FAILURE_PET_HATCHING_ALREADY_STATE_FINISHED);
    const auto paid = exchange.reqdata["forced_complete"].Enum<GoodsType>();
    Require(paid == CRYSTAL || paid == HATCHING_STONE, Code::FAILURE_PET_HATCHING_INVALID_FORCED_FINISH);
    player.Spend({paid, paid == CRYSTAL ? HatchPrices::ToFinish(general, slot.end - player.now)
                                        : general.hatch_time_reduce_cost});
    slot.state = STATE_FINISHED;
    slot.end = player.now;
    AnswerSlot(exchange, "pet_hatching_state", slot);
});

// --- Combinations. Each that brings no rarer pet raises the chance of the next one.

struct Combinations {
    static constexpr std::string_view kName = "pet_combinations";

    std::map<int32_t, int32_t> raised;  // Percent, by the rarity of the materials.

    void Fields(auto&& f) { f("raised", raised); }
};

constexpr int32_t kRaise = 5;
constexpr int32_t kChances[] = {0, 30, 20, 10, 0};  // Percent, by that rarity.
constexpr std::string_view kRaisedNames[] = {"", "royal_rate", "rare_rate", "legend_rate", "mythology_rate"};

void AnswerRates(JSONObject& reply, Player& player) {
    constexpr int32_t kPercent = 10000;
    const auto& raised = player.Of<Combinations>().raised;
    auto chances = JSONObject::Object(), raises = JSONObject::Object();
    for (int32_t rarity = 1; rarity < std::ssize(kChances); ++rarity) {
        const int32_t chance = kChances[rarity];
        chances.AddField(std::to_string(rarity),
                         JSONObject::Object({{std::to_string(rarity), (100 - chance) * kPercent},
                                             {std::to_string(rarity + 1), chance * kPercent}}));
        raises.AddField(kRaisedNames[rarity], raised.contains(rarity) ? raised.at(rarity) : 0);
    }
    reply.AddField("pet_combination_rate", chances);
    reply.AddField("pet_accumulation_rate", raises);
}

const StandInReply tellRates("QFReqCombineUserState", [](StandInExchange& exchange) {
    auto rates = JSONObject::Object();
    AnswerRates(rates, exchange.player);
    exchange.Answer("req_pet_combination_rate", rates);
});

// Answers the materials' rarity.
int32_t UseUpCopies(Player& player, const std::vector<int64_t>& materials) {
    const GeneralProtocol& general = *player.tables.general;
    Require(std::ssize(materials) == general.pet_combination_count, Code::FAILURE_PET_COMBINATION_LACK_MATERIAL);
    const auto rarityOf = [&player](int64_t id) {
        return player.tables.pet_info->dic.At(player.pets.At(id).rsc_id).rarity;
    };
    const int32_t rarity = rarityOf(materials.front());
    Require(rarity <= general.pet_combination_limit_rarity, Code::FAILURE_PET_COMBINATION_INVALID_RARITY);
    for (const int64_t id : materials) {
        Require(rarityOf(id) == rarity, Code::FAILURE_PET_COMBINATION_NOT_SAME_RARITY);
        Require(--player.pets.At(id).exceeds >= 0, Code::FAILURE_PET_COMBINATION_LACK_EXCEED_COUNT);
    }
    return rarity;
}

const StandInReply combine("QFReqPetCombination", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    std::vector<int64_t> materials = exchange.Ids("material_pet_id_list");
    const int32_t rarity = UseUpCopies(player, materials);
    int32_t& raised = player.Of<Combinations>().raised[rarity];
    const bool isRarer = player.Roll(100) < kChances[rarity] + raised;
    raised = isRarer ? 0 : raised + kRaise;
    const int32_t drawn = isRarer ? rarity + 1 : rarity;
    exchange.AnswerThing("pet_info", player.pets.At(DrawPet(player, drawn, drawn)));

    std::ranges::sort(materials);
    const auto repeated = std::ranges::unique(materials);
    materials.erase(repeated.begin(), repeated.end());
    auto used = JSONObject::Array();
    for (const int64_t id : materials) used.Add(Block(player, player.pets.At(id)));
    exchange.Answer("pet_material_list", used);
    AnswerRates(exchange.retdata, player);
});

}  // namespace

JSONObject PlaceEgg(Player& player, int32_t egg) {
    auto& slots = SlotsOf(player);
    const auto slot = std::ranges::find(slots, STATE_EMPTY, &Slot::state);
    Require(slot != slots.end(), Code::FAILURE_PET_HATCHING_SLOT_ALREADY_FULL);
    const TicketPet& row = player.tables.ticket_pet->dic.At(egg);
    const int32_t seconds = row.hatch_min + player.Roll(row.hatch_max - row.hatch_min + 1);
    *slot = {.state = STATE_HATCHING, .egg = egg, .begin = player.now, .end = player.now + seconds};
    return SlotBlock(player, *slot);
}

}  // namespace gh::StandIn
