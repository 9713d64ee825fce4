// What tickets bring, and the heroes that the player chooses for them.

#include <algorithm>
#include <map>
#include <vector>

#include "data/schema/GrowthRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/RuneRows.h"
#include "data/schema/TicketRows.h"
#include "standin/StandInReply.h"
#include "standin/player/Draws.h"
#include "standin/rules/Gear.h"
#include "standin/rules/Hatchery.h"
#include "standin/rules/SummonMissions.h"
#include "standin/rules/UsageLimits.h"

namespace gh::StandIn {
namespace {

// For the kinds of hero tickets that let the player choose.
struct TicketTargets {
    static constexpr std::string_view kName = "ticket_targets";

    struct Target {
        int32_t hero = 0;     // The chosen one, or 0.
        int32_t changes = 0;  // Since the last one came. Each next choice costs more.
        std::vector<int32_t> summoned;

        void Fields(auto&& f) { f("hero", hero), f("changes", changes), f("summoned", summoned); }
    };
    std::map<int32_t, Target> of;  // By the ticket's row.

    void Fields(auto&& f) { f("of", of); }
};
using Target = TicketTargets::Target;

// --- What one ticket brings, as the reply tells it

// Some heroes are blessed, as often as the scroll exchange promises for their scroll.
int32_t BlessRate(const GhRSC& tables, int32_t rscId) {
    for (const auto& [_, row] : tables.shop_ticket_unit_change->tDic)
        if (GoodsType{row.type} == UNIT_TICKET && row.rsc_id == rscId) return row.bless_rate;
    return 0;
}

// Scrolls of some kinds call heroes of one rank only.
int64_t DrawByScroll(Player& player, const TicketUnit& scroll) {
    using enum Unit::PurposeType;
    constexpr int32_t kOfLegends = 3, kOfMyths = 4;  // ticket_unit_type
    const int32_t kind = scroll.ticket_unit_type;
    if (kind != kOfLegends && kind != kOfMyths) return DrawHero(player, scroll.quality_min, scroll.quality_max);
    return Draw(player, UNIT_APPOINT, player.tables.unit->dic, [&](const Unit& row) {
        return row.Purpose() == (kind == kOfLegends ? HERO_LEGEND : HERO_GOD) && row.quality >= scroll.quality_min &&
               row.quality <= scroll.quality_max;
    });
}

// A ticket that lets the player choose brings the chosen hero. When all have come, each can come again.
JSONObject UseHeroTicket(Player& player, int32_t rscId) {
    int64_t id = 0;
    if (const auto* candidates = player.tables.ticket_unit_rsc_ids->tDic.Find(rscId)) {
        Target& target = player.Of<TicketTargets>().of[rscId];
        Require(target.hero != 0, Code::FAILURE_TICKET_TARGET_IS_NOT_UPDATE);
        id = player.Grant({UNIT_APPOINT, 1, target.hero});
        target.summoned.push_back(target.hero);
        if (std::size(target.summoned) >= std::size(*candidates)) target.summoned.clear();
        target.hero = target.changes = 0;
    } else {
        id = DrawByScroll(player, player.tables.ticket_unit->dic.At(rscId));
    }
    constexpr int32_t kCertain = 100;
    OwnedHero& hero = player.heroes.At(id);
    if (player.Roll(kCertain) < BlessRate(player.tables, rscId)) hero.bless = 1;
    AddSummonPoints(player, hero);
    NoteSummon(player, hero);
    return Block(player, hero);
}

JSONObject UseEquipmentTicket(Player& player, int32_t rscId) {
    const TicketEquipment& row = player.tables.ticket_equipment->dic.At(rscId);
    return Block(player, player.equipment.At(DrawEquipment(player, row.quality_min, row.quality_max)));
}

JSONObject UseJewelTicket(Player& player, int32_t rscId) {
    const TicketJewel& row = player.tables.ticket_jewel->dic.At(rscId);
    return Block(player, player.jewels.At(DrawJewel(player, row.quality_min, row.quality_max)));
}

JSONObject UseRuneTicket(Player& player, int32_t rscId) {
    const TicketRune& row = player.tables.ticket_rune->dic.At(rscId);
    return Block(player, player.runes.At(DrawRune(player, row.rariry_min, row.rarity_max)));
}

JSONObject UseSoulTicket(Player& player, int32_t rscId) {
    const TicketAdvancesSoul& row = player.tables.ticket_advances_soul->dic.At(rscId);
    const int32_t soul = DrawRow(player, player.tables.advances_soul->dic, [](const AdvancesSoul&) { return true; });
    const int32_t amount = row.amount_min + player.Roll(row.amount_max - row.amount_min + 1);
    player.Grant({ADVANCES_SOUL, amount, soul});
    return JSONObject::Object({{"unit_advances_soul_rsc_id", soul}, {"unit_advances_soul_count", amount}});
}

using Limited = VoradSummonLimit::ACTION_TYPE;

struct TicketUse {
    GoodsType ticket, brings;
    Limited limited;
    JSONObject (*use)(Player& player, int32_t rscId);
    std::string_view answer = "goods_created_list";
};

constexpr TicketUse kTicketUses[] = {
    {UNIT_TICKET, UNIT_APPOINT, Limited::SUMMON_TICKET_UNIT, UseHeroTicket},
    {EQUIPMENT_TICKET, EQUIPMENT_APPOINT, Limited::SUMMON_TICKET_EQUIPMENT, UseEquipmentTicket},
    {JEWEL_TICKET, JEWEL_APPOINT, Limited::SUMMON_TICKET_JEWEL, UseJewelTicket},
    {RUNE_TICKET, RUNE_APPOINT, Limited::RUNE_TICKET, UseRuneTicket},
    {ADVANCES_SOUL_TICKET, ADVANCES_SOUL_APPOINT, Limited::SUMMON_TICKET_UNIT_ADVANCES_SOUL, UseSoulTicket},
    {PET_TICKET, NONE, Limited::SUMMON_TICKET_PET, PlaceEgg, "pet_hatching_state_list"},
};

// --- The chosen heroes

void AnswerTargets(StandInExchange& exchange) {
    auto list = JSONObject::Array();
    for (const auto& [ticket, target] : exchange.player.Of<TicketTargets>().of) {
        const std::vector<int32_t> chosen(target.hero != 0, target.hero);
        list.Add(JSONObject::Object({{"ticket_type", UNIT_TICKET},
                                     {"ticket_rsc_id", ticket},
                                     {"target_change_count", target.changes},
                                     {"target_rsc_id_list", chosen},
                                     {"summoned_rsc_id_list", target.summoned}}));
    }
    exchange.Answer("ticket_target_info_list", list);
}

// --- The rules

const StandInReply listTickets("QFReqTicketList", [](StandInExchange& exchange) {
    exchange.AnswerThing("ticket_list", exchange.player.tickets);
    AnswerTargets(exchange);
});

const StandInReply useTickets("QFReqTicketChange", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const std::vector<int64_t> ids = exchange.Ids("ticket_id_list");
    Require(!ids.empty());
    const OwnedTicket kind = player.tickets.At(ids.front());
    const auto* use = std::ranges::find(kTicketUses, kind.type, &TicketUse::ticket);
    Require(use != std::end(kTicketUses));
    CountUse(exchange, use->limited, kind.rsc_id, std::ssize(ids));

    auto created = JSONObject::Array(), successes = JSONObject::Object();
    for (const int64_t id : ids) {
        const OwnedTicket& ticket = player.tickets.At(id);
        Require(ticket.type == kind.type && ticket.rsc_id == kind.rsc_id);
        player.Discard(id);
        created.Add(use->use(player, kind.rsc_id));
        if (player.Of<TicketTargets>().of.contains(kind.rsc_id)) successes.AddField(std::to_string(id), 1);
    }
    RequireRoomFor(player, use->brings);

    exchange.Answer("goods_type", use->brings).Answer(use->answer, created).AnswerGoods();
    exchange.Answer("ticket_target_success_info", successes);
    AnswerSummonMissions(exchange);
    AnswerTargets(exchange);
});

const StandInReply chooseTarget("QFReqTicketTargetUpdate", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    Require(exchange.reqdata["ticket_type"].Enum<GoodsType>() == UNIT_TICKET);
    const int32_t ticket = exchange.reqdata["ticket_rsc_id"].Int32();
    const std::vector<int64_t> chosen = exchange.Ids("target_rsc_id");
    const auto* candidates = player.tables.ticket_unit_rsc_ids->tDic.Find(ticket);
    Require(candidates && chosen.size() == 1 && std::ranges::count(*candidates, chosen.front()) > 0,
            Code::FAILURE_NOT_EXIST_TICKET_TARGET);

    const auto hero = static_cast<int32_t>(chosen.front());
    Target& target = player.Of<TicketTargets>().of[ticket];
    Require(target.hero != hero, Code::FAILURE_TICKET_TARGET_IS_ALREADY_EXIST);
    Require(std::ranges::count(target.summoned, hero) == 0, Code::FAILURE_TICKET_TARGET_ALREADY_SUMMONED);

    const auto& prices = player.tables.special_ticket_unit_reset->list;
    Require(target.changes < std::ssize(prices), Code::FAILURE_TICKET_TARGET_CHANGE_MAX_COUNT);
    const SpecialTicketUnitReset& price = prices.at(target.changes++);
    player.Spend({GoodsType{price.condition_type}, price.cost, price.condition_rsc_id});
    target.hero = hero;
    exchange.AnswerGoods();
    AnswerTargets(exchange);
});

}  // namespace
}  // namespace gh::StandIn
