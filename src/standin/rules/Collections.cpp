// The collections of heroes and pets, and the events that collect heroes. Their rewards come by mail.

#include <algorithm>
#include <span>

#include "data/schema/CollectionRows.h"
#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/HeroBook.h"

namespace gh::StandIn {
namespace {

struct Collections {
    static constexpr std::string_view kName = "collections";

    // Collections and events share this map, so an event's id must not be that of a collection, or
    // claiming one would block the other.
    std::map<int32_t, int64_t> rewarded;  // When, by collection or event.

    void Fields(auto&& f) { f("rewarded", rewarded); }
};

// --- The events. Their times count from the player's first login.

struct CollectionEvent {
    int32_t id, collection;
    std::string_view name;
    // Both are offsets from the player's creation. A negative begin means that the event was
    // already under way at the first login.
    int64_t begins, ends;
    std::array<int32_t, 3> heroes;
    Goods reward;

    bool IsOpen(const Player& player) const {
        // The begin belongs to the event and the end does not, so at the very moment of the end it
        // is closed and MailUnclaimedReward takes over.
        return player.created + begins <= player.now && player.now < player.created + ends;
    }
    std::vector<CollectionData> Wanted() const {
        std::vector<CollectionData> goods;
        for (const int32_t hero : heroes) goods.push_back({.goods_type = static_cast<int32_t>(UNIT), .rsc_id = hero});
        return goods;
    }
};

// The first is open for a new player's first 14 days, the second for the first 3. The ids are the
// keys under which claims are saved, so changing one would let its reward be claimed again.
constexpr CollectionEvent kCollectionEvents[] = {
    {7001, 901, "Moonlit Reunion", -kDay, 14 * kDay, {10011, 10018, 10024}, {UNIT_TICKET, 2, 4}},
    {7002, 902, "The Last Lanterns", -7 * kDay, 3 * kDay, {10012, 10007, 10023}, {GOLD, 50000}},
};

// --- What the client reads

bool HasCollected(const HeroBook& book, const CollectionData& goods) {
    // Pets are sorted out first, so a bless value makes no difference to them. A hero wanted with
    // a bless above 0 has to be in the blessed list; being collected is not enough.
    const auto& kinds = GoodsType{goods.goods_type} == PET ? book.pets
                        : goods.bless > 0                  ? book.blessed
                                                           : book.collected;
    return std::ranges::count(kinds, goods.rsc_id) > 0;
}

bool HasCollectedAll(Player& player, std::span<const CollectionData> wanted) {
    const HeroBook& book = HeroBookOf(player);
    // An empty list of wanted goods counts as complete.
    return std::ranges::all_of(wanted, [&](const CollectionData& goods) { return HasCollected(book, goods); });
}

JSONObject ProgressBlock(Player& player, int32_t id, int32_t collection, std::span<const CollectionData> wanted) {
    const HeroBook& book = HeroBookOf(player);
    const auto& rewarded = player.Of<Collections>().rewarded;
    auto collected = JSONObject::Array();
    for (const CollectionData& goods : wanted) {
        if (HasCollected(book, goods))
            collected.Add(JSONObject::Object({{"goods_type", goods.goods_type}, {"rsc_id", goods.rsc_id}}));
    }
    auto block = JSONObject::Object({{"event_id", id}, {"rsc_id", collection}, {"collect_goods", collected}});
    // The date is only there once a claim is recorded, so a block without it stands for a reward
    // not yet claimed.
    if (const auto claim = rewarded.find(id); claim != rewarded.end())
        block.AddField("date_reward", DateText(claim->second));
    return block;
}

JSONObject EventBlock(const Player& player, const CollectionEvent& event) {
    auto goods = JSONObject::Array();
    for (const CollectionData& wanted : event.Wanted())
        goods.Add(JSONObject::Object(
            {{"goods_type", wanted.goods_type}, {"rsc_id", wanted.rsc_id}, {"bless", wanted.bless}}));
    const auto reward = JSONObject::Object({{"reward_type", event.reward.type},
                                            {"reward_amount", event.reward.amount},
                                            {"reward_rsc_id", event.reward.rsc_id}});
    return JSONObject::Object({{"event_id", event.id},
                               {"rsc_id", event.collection},
                               {"index", event.id},
                               {"date_start", DateText(player.created + event.begins)},
                               {"date_finish", DateText(player.created + event.ends)},
                               {"goods", goods},
                               {"rewards", JSONObject::Array({reward})},
                               {"message_text_list", JSONObject::Object({{"ENG", event.name}})}});
}

// Whoever has collected all, and has not claimed it by the end, gets it all the same.
void MailUnclaimedReward(Player& player, const CollectionEvent& event) {
    if (player.now < player.created + event.ends) return;
    // The entry is made before the goods are checked, and also when they are incomplete. The
    // matter is thus settled once, at the first call after the end, and heroes collected later
    // earn nothing. An entry from a claim in time stops a second mail.
    if (!player.Of<Collections>().rewarded.try_emplace(event.id, player.now).second) return;
    if (HasCollectedAll(player, event.Wanted()))
        player.Mail({.goods = event.reward, .kind = PostMessage::CustomMessage, .text = std::string(event.name)});
}

void AnswerCollections(StandInExchange& exchange) {
    Player& player = exchange.player;
    auto regular = JSONObject::Array(), events = JSONObject::Array(), progress = JSONObject::Array();
    for (const auto& [category, collections] : exchange.tables.collection_info->dic) {
        for (const CollectionInfoData& row : collections)
            regular.Add(ProgressBlock(player, row.id, row.id, row.goods_data));
    }
    for (const CollectionEvent& event : kCollectionEvents) {
        // This has to come before closed events are skipped, because it acts on just those. It
        // runs whenever the collections are answered, so asking for the state is enough to bring
        // the mail.
        MailUnclaimedReward(player, event);
        if (!event.IsOpen(player)) continue;
        events.Add(EventBlock(player, event));
        progress.Add(ProgressBlock(player, event.id, event.collection, event.Wanted()));
    }
    exchange.Answer("internal_event_collect_hero_regular_user_info", regular);
    exchange.Answer("internal_event_collect_hero_period_server_info", events);
    exchange.Answer("internal_event_collect_hero_period_user_info", progress);
}

// --- The rules

void PayCollection(StandInExchange& exchange, int32_t id, std::span<const CollectionData> wanted, std::string_view name,
                   std::span<const Goods> rewards, std::string_view key) {
    Player& player = exchange.player;
    // Completeness is checked first because the next check also records the claim. The other way
    // round, an unfinished collection would be marked as rewarded.
    Require(HasCollectedAll(player, wanted), Code::FAILURE_EVENT_COLLECT_HERO_NOT_COMPLETE);
    Require(player.Of<Collections>().rewarded.try_emplace(id, player.now).second,
            Code::FAILURE_EVENT_COLLECT_HERO_ALREADY_REWARDED);
    auto told = JSONObject::Array();
    for (const Goods& reward : rewards) {
        player.Mail({.goods = reward, .kind = PostMessage::CustomMessage, .text = std::string(name)});
        told.Add(JSONObject::Object(
            {{"goods_type", reward.type}, {"goods_rsc_id", reward.rsc_id}, {"goods_quantity", reward.amount}}));
    }
    exchange.Answer(key, told);
    // The state is answered after the claim is recorded, so the client sees its date at once.
    AnswerCollections(exchange);
}

const StandInReply tellCollections("QFReqEventCollectHeroState", AnswerCollections);

const StandInReply payCollection("QFReqEventCollectHeroRegularReward", [](StandInExchange& exchange) {
    const int64_t id = exchange.Id("event_rsc_id");
    for (const auto& [category, collections] : exchange.tables.collection_info->dic) {
        const auto row = std::ranges::find(collections, id, &CollectionInfoData::id);
        if (row == collections.end()) continue;
        std::vector<Goods> rewards;
        for (const CollectionRewardData& reward : row->reward_data)
            rewards.push_back({GoodsType{reward.reward_type}, reward.reward_amount, reward.reward_rsc_id});
        // The return ends the search at the first match. Only an id that no category has gets to
        // the refusal below.
        return PayCollection(exchange, row->id, row->goods_data, row->collection_name.value_or(""), rewards,
                             "internal_event_collect_hero_regular_reward");
    }
    throw Refusal(Code::FAILURE_NOT_EXIST_EVENT_COLLECT_HERO_REGULAR_INFO);
});

const StandInReply payCollectionEvent("QFReqEventCollectHeroPeriodReward", [](StandInExchange& exchange) {
    const auto* event = std::ranges::find(kCollectionEvents, exchange.Id("event_id"), &CollectionEvent::id);
    // An event that has ended is refused here even if its heroes are complete, since its reward
    // then comes from MailUnclaimedReward.
    Require(event != std::end(kCollectionEvents) && event->IsOpen(exchange.player),
            Code::FAILURE_NOT_EXIST_EVENT_COLLECT_HERO_PERIOD_SERVER_DATA);
    // An event has a single reward, passed as a span of one, so that both kinds of claim go
    // through PayCollection.
    PayCollection(exchange, event->id, event->Wanted(), event->name, {&event->reward, 1},
                  "internal_event_collect_hero_period_reward");
});

}  // namespace
}  // namespace gh::StandIn
