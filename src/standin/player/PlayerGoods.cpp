// Player's goods: what grows back, what is paid and what is given.

#include <algorithm>
#include <array>
#include <limits>
#include <utility>

#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/ShopRows.h"
#include "engine/text/DateTime.h"
#include "standin/player/ArtifactEffects.h"
#include "standin/player/NewThings.h"
#include "standin/player/Player.h"
#include "standin/player/ServerClock.h"

namespace gh::StandIn {
namespace {

// Counts are added in 64 bits but held to what 32 bits can carry, as CappedSum narrows its result.
constexpr int64_t kMostCounted = std::numeric_limits<int32_t>::max();
constexpr int64_t kMostThingsAtOnce = 1000;
constexpr int32_t kBattlePointLimit = 10;

// A currency that comes back up to a limit: a point in so many seconds, or so many points at midnight.
struct Growth {
    // Either seconds or perDay is set, and the other stays 0. Regenerate takes seconds above 0 as
    // the sign of steady growth.
    GoodsType type;
    int32_t limit;
    int32_t seconds = 0, perDay = 0;
};

// Worked out anew at each call, because the limits and times depend on the player's level and
// artifacts, which may change during the request.
std::array<Growth, 4> GrowthsOf(const Player& player) {
    using enum Artifact::ArtifactType;
    const GeneralProtocol& general = *player.tables.general;
    const auto shortened = [&player](int32_t seconds, Artifact::ArtifactType artifact) {
        return static_cast<int32_t>(seconds - ArtifactShare(player, artifact, seconds));
    };
    return {{
        {ACTION_POINT, player.EnergyLimit(), shortened(general.add_time_action_point, EnergyReduce)},
        {BATTLE_POINT, kBattlePointLimit, shortened(general.add_time_battle_point, BattleReduce)},
        {AUTO_PLAY, general.limit_auto_start + ArtifactEffect(player, RepeatBattleUp), 0, general.add_count_auto_start},
        {FARMING_POINT, general.max_farming_point, 0, general.max_farming_point},
    }};
}

// A currency asked for the first time begins to grow now, so a new record is owed nothing for the
// past. The type must be a currency, since its key is read unchecked.
int64_t& GrowingSince(Player& player, GoodsType type) {
    return player.growing_since.try_emplace(std::string(Currency::Of(type)->key), player.now).first->second;
}

// Time spent at the limit earns nothing.
void RestartGrowthIfFull(Player& player, GoodsType type) {
    for (const Growth& growth : GrowthsOf(player)) {
        // Regenerate leaves the mark of a full currency where it was. Without this step, spending
        // 10 points after a day at the limit would give them back at the next request.
        if (growth.type == type && player.Amount(type) >= growth.limit) GrowingSince(player, type) = player.now;
    }
}

int32_t* SlotsOf(SlotTotals& slots, GoodsType type) {
    switch (type) {
        case SLOT_EXPAND_UNIT: return &slots.heroes;
        case SLOT_EXPAND_EQUIPMENT: return &slots.equipment;
        case SLOT_EXPAN_RUNE: return &slots.runes;
        default: return nullptr;
    }
}

// A count that is already above the limit comes down to it, so Regenerate leaves out full
// currencies before it calls this.
int32_t CappedSum(int64_t count, int64_t more, int64_t limit = kMostCounted) {
    return static_cast<int32_t>(std::min(count + more, limit));
}

// Rewards have a type of their own for a soul that is named.
GoodsType CountedAs(GoodsType type) {
    return type == ADVANCES_SOUL_APPOINT ? ADVANCES_SOUL : type;
}

}  // namespace

void Player::Regenerate() {
    for (const auto& [type, limit, seconds, perDay] : GrowthsOf(*this)) {
        int64_t& since = GrowingSince(*this, type);
        since = std::min(since, now);  // The clock may have been set back.
        if (Amount(type) >= limit) continue;
        // With 300 seconds a point, a mark at 1000 and now at 1700, this gives 2 points. Daily
        // growth counts the midnights passed, not the hours: one minute across midnight earns a
        // full day's points.
        const int64_t points = seconds > 0 ? (now - since) / seconds : (DayOf(now) - DayOf(since)) * perDay;
        // The mark stays, so that the part of an interval already waited is not lost.
        if (points <= 0) continue;
        Count(type, 0) = CappedSum(Amount(type), points, limit);
        // Moves on by whole points: in the example to 1600, and the 100 seconds left count towards
        // the next point.
        since = seconds > 0 ? since + points * seconds : now;
    }
}

int64_t Player::Amount(GoodsType type, int32_t rscId) const {
    if (const Currency* currency = Currency::Of(type)) {
        const auto held = purse.find(currency->key);
        return held == purse.end() ? 0 : held->second;
    }
    // Tickets are entries of their own and are counted one by one, while a stock is one entry with
    // an amount. For a currency the rscId plays no part.
    const auto isAsked = [&](const auto& goods) { return goods.type == CountedAs(type) && goods.rsc_id == rscId; };
    if (IsTicket(type)) return std::ranges::count_if(tickets, isAsked);
    const auto stock = std::ranges::find_if(stocks, isAsked);
    return stock == stocks.end() ? 0 : stock->amount;
}

// Makes the entry at 0 if there is none. The reference may point into the stocks, so use it before
// another call adds a stock and moves them.
int64_t& Player::Count(GoodsType type, int32_t rscId) {
    if (const Currency* currency = Currency::Of(type)) return purse[std::string(currency->key)];
    for (Goods& stock : stocks) {
        if (stock.type == CountedAs(type) && stock.rsc_id == rscId) return stock.amount;
    }
    return stocks.emplace_back(Goods{CountedAs(type), 0, rscId}).amount;
}

void Player::Spend(const Goods& price) {
    Require(price.amount >= 0);
    if (price.amount == 0 || price.type == CASH) return;  // The phone's store takes the money.
    // Checked before anything is taken, so the subtraction below cannot make a count negative.
    Require(Amount(price.type, price.rsc_id) >= price.amount, ShortageCode(CountedAs(price.type)));
    if (IsTicket(price.type)) return SpendTickets(price);
    // Has to come before the subtraction, as it looks at whether the amount is still at the limit.
    RestartGrowthIfFull(*this, price.type);
    Count(price.type, price.rsc_id) -= price.amount;
}

void Player::SpendTickets(const Goods& price) {
    int64_t due = price.amount;
    tickets.remove_if([&](const OwnedTicket& ticket) {
        // The count falls only at a ticket that matches, because the && stops earlier at others.
        // With 2 due and 5 matching, the first two see 2 and 1 and go; the third sees 0 and stays.
        return ticket.type == price.type && ticket.rsc_id == price.rsc_id && due-- > 0;
    });
}

int64_t Player::Grant(const Goods& reward) {
    Require(reward.amount >= 0 && reward.amount <= kMostCounted);
    if (reward.amount == 0 || reward.type == NONE) return 0;
    if (!IsThing(reward.type)) {
        IsBooster(reward.type) ? GrantBooster(reward) : GrantCounted(reward);
        // Lists the full amount, even if a limit cut it or a part went by mail.
        gains_.push_back({CountedAs(reward.type), reward.amount, reward.rsc_id});
        return 0;
    }
    Require(reward.amount <= kMostThingsAtOnce);
    for (int64_t made = 0; made < reward.amount; ++made) gains_.push_back(AddThing(*this, reward.type, reward.rsc_id));
    // There is a last entry, since an amount of 0 has returned above.
    return gains_.back().id;
}

void Player::GrantCounted(const Goods& reward) {
    if (reward.type == EXPERIENCE_USER) {
        // Has to run before exp grows. With 50 of 50 points and a new limit of 52, the hours spent
        // full would otherwise pay out at once.
        RestartGrowthIfFull(*this, ACTION_POINT);  // A new level raises the limit.
        exp = CappedSum(exp, reward.amount);
    } else if (int32_t* total = SlotsOf(slots, reward.type)) {
        *total = CappedSum(*total, reward.amount);
    } else {
        int64_t& count = Count(reward.type, reward.rsc_id);
        const int64_t limit = reward.type == FRIEND_POINT ? tables.general->max_friendship_point : kMostCounted;
        // Taken before the count changes. With a limit of 1000, 980 held and 50 given, 30 are left
        // over: the count becomes 1000 and the letter brings 30. What other goods have above their
        // limit is dropped.
        const int64_t rest = count + reward.amount - limit;
        count = CappedSum(count, reward.amount, limit);
        if (rest > 0 && reward.type == FRIEND_POINT)
            Mail({.goods = {FRIEND_POINT, rest}, .kind = PostMessage::CustomMessage, .text = "You had no room left."});
    }
}

// One that still runs is prolonged.
void Player::GrantBooster(const Goods& reward) {
    const BoostItem& row = tables.boost->tDic.At(reward.rsc_id);
    RunningBooster& booster = boosters[static_cast<int32_t>(reward.type)];
    booster.tenths = row.boost_amount;
    // A booster with two days left and a new one of three days end in five; one that has run out
    // starts from now. The new factor holds for the time that was left, too.
    booster.finish = std::max(booster.finish, now) + reward.amount * row.boost_time * DateTime::kSecondsPerDay;
}

int32_t Player::BoosterTenths(GoodsType type) const {
    constexpr int32_t kNone = 10;
    const auto booster = boosters.find(static_cast<int32_t>(type));
    // Boosters that have run out stay in the map, so the finish is compared here. The factor is in
    // tenths: 15 means one and a half times.
    return booster != boosters.end() && booster->second.finish > now ? booster->second.tenths : kNone;
}

std::vector<Goods> Player::TakeGains() {
    return std::exchange(gains_, {});
}

void Player::Mail(Letter letter, int32_t days) {
    Require(letter.goods.amount > 0);
    // Letters draw their ids from the same counter as whatever else calls NewId, so the two do not
    // collide.
    letter.id = NewId();
    letter.expires = now + days * DateTime::kSecondsPerDay;
    Of<Mailbox>().letters.push_back(std::move(letter));
}

}  // namespace gh::StandIn
