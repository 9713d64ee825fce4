// Wearing and locking cards, and their slots.

#include "data/schema/CardRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PlayerRows.h"
#include "standin/rules/Gear.h"

namespace gh::StandIn {
namespace {

// The work time starts when a card is first put on.
const StandInReply mountCard("QFReqCardMount", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    OwnedHero& hero = player.heroes.At(exchange.Id("unit_id"));
    OwnedCard& card = player.cards.At(exchange.Id("card_id"));
    Require(!player.WearerOf(card.id), Code::FAILURE_CARD_ALREADY_MOUNT_STATE);
    if (card.work_start == 0) {
        card.work_start = player.now;
        card.work_finish = player.now + player.tables.card_rarity_info->tDic.At(card.rarity).card_work_time;
    }
    Require(card.work_finish > player.now, Code::FAILURE_CARD_MOUNT_ALREADY_USED_CARD);

    const auto lost = Replace(player, player.cards, hero.card, card.id, Code::FAILURE_CARD_MISSING_LOCK);
    exchange.Answer("unit_id", hero.id).AnswerThing("card", card).Answer("delete_card_list", lost);
});

// The card comes off even when the slots are full.
const StandInReply unmountCard("QFReqCardUNMount", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const OwnedHero& hero = player.heroes.At(exchange.Id("unit_id"));
    const OwnedCard* card = player.cards.Find(hero.card);
    Require(card, Code::FAILURE_CARD_ALREADY_UNMOUNT_STATE);

    player.TakeOff(card->id);
    PayForUnmounting(player, {GOLD, player.tables.card_undress_info->tDic.At(card->rarity).cost});
    exchange.Answer("unit_id", hero.id).Answer("card_id", card->id).AnswerGoods();
});

const StandInReply lockCard("QFReqCardMissLockSetting",
                            [](StandInExchange& exchange) { SetLock(exchange, "card_id", exchange.player.cards); });

const StandInReply expandCardSlots("QFReqCardSlotExpand", [](StandInExchange& exchange) {
    const auto& general = *exchange.tables.general;
    ExpandSlots(exchange, exchange.player.slots.cards, "cur_card_total_slot",
                {exchange.tables.init_account->init_card_slot, general.card_slot_limit_max,
                 general.card_slot_limit_expand_quantity, general.card_slot_balance_A, general.card_slot_balance_B,
                 Code::FAILURE_CARD_SLOT_ALREADY_MAX_COUNT});
});

}  // namespace
}  // namespace gh::StandIn
