// What the offers of the shop cost and bring.

#include "standin/rules/Shop.h"

#include <algorithm>

#include "data/schema/TicketRows.h"
#include "standin/StandInReply.h"
#include "standin/player/Draws.h"
#include "standin/rules/SummonMissions.h"
#include "standin/rules/UsageLimits.h"

namespace gh::StandIn {
namespace {

// --- What is drawn

// For crystals, each also earns points that pay for other summons.
struct Summon {
    GoodsType thing, ticket;
    void (*draw)(Player& player, int32_t ticketRscId, const Shop& offer);
    int32_t pointRscId, points;
};

void SummonHero(Player& player, int32_t ticketRscId, const Shop& offer) {
    constexpr int32_t kCertain = 100;
    const TicketUnit& row = player.tables.ticket_unit->dic.At(ticketRscId);
    OwnedHero& hero = player.heroes.At(DrawHero(player, row.quality_min, row.quality_max));
    const ShopGoodsEtcInfo* more = player.tables.shop_goods_etc_info->dic.Find(offer.id);
    if (more && player.Roll(kCertain) < more->bless_rate) hero.bless = 1;
    AddSummonPoints(player, hero);
    NoteSummon(player, hero);
}

void SummonEquipment(Player& player, int32_t ticketRscId, const Shop&) {
    const TicketEquipment& row = player.tables.ticket_equipment->dic.At(ticketRscId);
    DrawEquipment(player, row.quality_min, row.quality_max);
}

void SummonJewel(Player& player, int32_t ticketRscId, const Shop&) {
    const TicketJewel& row = player.tables.ticket_jewel->dic.At(ticketRscId);
    DrawJewel(player, row.quality_min, row.quality_max);
}

constexpr Summon kSummons[] = {
    {UNIT_APPOINT, UNIT_TICKET, SummonHero, 101, 10},
    {EQUIPMENT_APPOINT, EQUIPMENT_TICKET, SummonEquipment, 201, 1},
    {JEWEL_APPOINT, JEWEL_TICKET, SummonJewel, 301, 1},
};

// The offer at the same place that sells tickets.
int32_t TicketFor(const GhRSC& tables, const Shop& offer, GoodsType ticket) {
    for (const Shop& other : tables.shop->list) {
        if (other.group == offer.group && other.list_index == offer.list_index && other.Type() == ticket)
            return other.itemList.front().product_rsc_id;
    }
    throw Refusal(Code::FAILURE_SHOP_GOODS_TAKE_TYPE);
}

// --- The rules

void Sell(StandInExchange& exchange, int32_t times) {
    const Shop& offer = OfferOf(exchange.tables, exchange.Id("currency_id"));
    const auto& packaged = exchange.tables.shop_package_detail->list;
    Require(std::ranges::count(packaged, offer.id, &PackageItem::currency_id) == 0,
            Code::FAILURE_SHOP_WRONG_CURRENCY_ID);
    CountUse(exchange, VoradSummonLimit::ACTION_TYPE::SUMMON_AT_STORE, offer.id, times);
    Pay(exchange.player, offer, times);
    for (int32_t sold = 0; sold < times; ++sold) Deliver(exchange.player, offer);
    exchange.Answer("currency_id", offer.id).AnswerGains("goods_take_info").AnswerGoods();
    AnswerSummonMissions(exchange);
}

const StandInReply buyOffer("QFReqShopGoodsBuy", [](StandInExchange& exchange) { Sell(exchange, 1); });

const StandInReply buyOfferOften("QFReqShopGoodsBuyMulti", [](StandInExchange& exchange) {
    constexpr int32_t kMostAtOnce = 1000;
    Sell(exchange, exchange.Number("currency_quantity", 1, kMostAtOnce));
});

}  // namespace

const Shop& OfferOf(const GhRSC& tables, int64_t id) {
    const auto offer = std::ranges::find(tables.shop->list, id, &Shop::id);
    Require(offer != tables.shop->list.end(), Code::FAILURE_SHOP_WRONG_CURRENCY_ID);
    return *offer;
}

Goods GoodsOf(const ShopItem& item) {
    return {GoodsType{item.product_type}, item.product_amount, item.product_rsc_id};
}

void Pay(Player& player, const Shop& offer, int32_t times) {
    const auto price = static_cast<int64_t>(offer.currency_amount);
    player.Spend({GoodsType{offer.currency_type}, price * times, offer.currency_rsc_id});
}

void Deliver(Player& player, const Shop& offer) {
    for (const ShopItem& item : offer.itemList) Deliver(player, offer, item);
}

void Deliver(Player& player, const Shop& offer, const ShopItem& item) {
    const Goods goods = GoodsOf(item);
    const Summon* summon = std::ranges::find(kSummons, goods.type, &Summon::thing);
    if (IsBooster(goods.type)) {
        player.Mail({.goods = goods, .kind = PostMessage::From_InApp});
        player.NoteGain(goods);
    } else if (goods.rsc_id != 0 || summon == std::end(kSummons)) {
        player.Grant(goods);
    } else {
        const int32_t ticket = TicketFor(player.tables, offer, summon->ticket);
        for (int64_t drawn = 0; drawn < goods.amount; ++drawn) summon->draw(player, ticket, offer);
        if (GoodsType{offer.currency_type} == CRYSTAL)
            player.Grant({GACHA_POINT, goods.amount * summon->points, summon->pointRscId});
    }
}

void DeliverByMail(Player& player, const Shop& offer) {
    for (const ShopItem& item : offer.itemList) player.Mail({.goods = GoodsOf(item), .kind = PostMessage::From_InApp});
}

}  // namespace gh::StandIn
