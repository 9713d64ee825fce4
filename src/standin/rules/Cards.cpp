// Wearing and locking cards, their repair and extraction, and their slots.

#include "data/schema/CardRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PlayerRows.h"
#include "standin/player/NewThings.h"
#include "standin/rules/Gear.h"

namespace gh::StandIn {
namespace {

// The work time starts when a card is first put on.
const StandInReply mountCard("QFReqCardMount", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    OwnedHero& hero = player.heroes.At(exchange.Id("unit_id"));
    OwnedCard& card = player.cards.At(exchange.Id("card_id"));
    Require(!player.WearerOf(card.id), Code::FAILURE_CARD_ALREADY_MOUNT_STATE);
    // A card can only be worn by the hero it belongs to, which shows in their equal rsc_id.
    Require(card.rsc_id == hero.rsc_id);
    // A work_start of 0 marks a card that has not begun, or that repairCard has reset while loose.
    // It has to start before the next check, because the reset leaves work_finish at 0 too, which
    // would pass for used up.
    if (card.work_start == 0) StartWork(player, card);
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
    // The price goes by the card's rarity and is taken after the card is off.
    PayForUnmounting(player, {GOLD, player.tables.card_undress_info->tDic.At(card->rarity).cost});
    exchange.Answer("unit_id", hero.id).Answer("card_id", card->id).AnswerGoods();
});

// A worn card starts anew at once, a loose one when it is next put on.
const StandInReply repairCard("QFReqCardRepair", [](StandInExchange& exchange) {
    constexpr int64_t kClocksDiffer = 2;
    Player& player = exchange.player;
    OwnedCard& card = player.cards.At(exchange.Id("card_id"));
    const auto& general = *exchange.tables.general;
    // A card that never started has nothing to repair. One that finishes at 100 can be repaired
    // from 98 on, which allows for a client whose clock is a little ahead.
    Require(card.work_start != 0 && card.work_finish <= player.now + kClocksDiffer,
            Code::FAILURE_CARD_WORKING_TIME_REMAIN);
    if (exchange.Flag("use_card_repair")) {
        // The count is compared before it is raised: with a maximum of 3, counts 0, 1 and 2 pass
        // and the fourth repair is refused. Kits and fragments have separate counts and limits.
        Require(card.repair_kits++ < general.card_repair_kit_max, Code::FAILURE_CARD_REPAIR_MAX_REPAIR_KIT);
        player.Spend({CARD_RESTOR_KIT, 1});
    } else {
        Require(card.repair_fragments++ < general.card_repair_fragment_max, Code::FAILURE_CARD_REPAIR_MAX_FRAGMENT);
        player.Spend({CARD_CORE, player.tables.card_repair_info->tDic.At(card.rarity).repair});
    }
    // Both times are cleared first, so that a loose card looks unstarted to mountCard.
    card.work_start = card.work_finish = 0;
    if (player.WearerOf(card.id)) StartWork(player, card);
    exchange.AnswerThing("card", card).AnswerGoods();
});

// The better the card, the more cores.
const StandInReply extractCards("QFReqCardExtraction", [](StandInExchange& exchange) {
    constexpr int32_t kCoresByRarity = 3;
    Player& player = exchange.player;
    const std::vector<int64_t> cards = exchange.Ids("card_list"), wearers = exchange.Ids("unit_list");
    Require(!cards.empty());
    // Each hero named must wear one of the cards, and the loop below demands the reverse, that the
    // wearer of a worn card is named. This runs first, while the heroes still have their cards.
    for (const int64_t id : wearers)
        Require(std::ranges::count(cards, player.heroes.At(id).card) > 0, Code::FAILURE_CARD_EXTRACTION_NOT_FOUND_UNIT);
    for (const int64_t id : cards) {
        const OwnedCard& card = player.cards.At(id);
        const OwnedHero* wearer = player.WearerOf(id);
        Require(!card.locked, Code::FAILURE_CARD_MISSING_LOCK);
        Require(!wearer || std::ranges::count(wearers, wearer->id) > 0, Code::FAILURE_CARD_IS_MOUNTED);
        // A card of rarity 4 gives 3 * 4 = 12 cores. They are granted before the card is
        // discarded, since its rarity is read here.
        player.Grant({CARD_CORE, kCoresByRarity * card.rarity});
        player.Discard(id);
    }
    exchange.Answer("unit_list", wearers).Answer("card_list", cards).AnswerGains("goods_info").AnswerGoods();
});

const StandInReply lockCard("QFReqCardMissLockSetting",
                            [](StandInExchange& exchange) { SetLock(exchange, "card_id", exchange.player.cards); });

const StandInReply expandCardSlots("QFReqCardSlotExpand", [](StandInExchange& exchange) {
    // The starting number of slots comes from the account table, the limit, the step and the
    // balance figures from the general one.
    const auto& general = *exchange.tables.general;
    ExpandSlots(exchange, exchange.player.slots.cards, "cur_card_total_slot",
                {exchange.tables.init_account->init_card_slot, general.card_slot_limit_max,
                 general.card_slot_limit_expand_quantity, general.card_slot_balance_A, general.card_slot_balance_B,
                 Code::FAILURE_CARD_SLOT_ALREADY_MAX_COUNT});
});

}  // namespace
}  // namespace gh::StandIn
