/*
 * Plays the daily habits of a simulated player: collecting what is due, forming a party, spending
 * currencies, raising artifacts and heroes, and selling the surplus. The methods read the player's
 * state through Mine and WithPlayer or from the client's Game and UserStat, choose with the
 * rankings of LifeWorth, and act by sending requests through Ask. Loops that spend something read
 * the state again before the next request, since the last one may have changed balances and free
 * slots. MakeRoom ties the growth methods together: powering up comes before mixing, because
 * mixing takes only heroes that are fully powered up.
 */
#include <algorithm>
#include <vector>

#include "Life.h"
#include "Worth.h"
#include "app/Game.h"
#include "data/schema/ArtifactRows.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/DateTime.h"
#include "features/achievements/AchievementManager.h"
#include "features/parties/PartyDB.h"
#include "features/shop/BalckMarketInfoList.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserStat.h"
#include "standin/player/Mailbox.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Attendance.h"
#include "standin/rules/Hatchery.h"
#include "standin/rules/Shop.h"

namespace gh {

namespace {

using namespace LifeWorth;
using StandIn::OwnedEquipment;
using StandIn::OwnedHero;
using StandIn::PlayerRecord;

constexpr int32_t kHighestLevel = 30, kHighestPowerUp = 5, kHighestGrade = 6;

// What is there for it goes first, and nobody of the best few is used up.
const OwnedHero* MaterialFor(const PlayerRecord& me, const OwnedHero& hero) {
    // The first eight places of the ranking are closed to the second loop, so an ordinary fighter
    // is offered from the ninth place on.
    constexpr size_t kBench = 8;
    // The pointers lead into me.heroes, so the result is valid only as long as the caller's record
    // is.
    const auto heroes = BestFirst(me.heroes);
    for (const OwnedHero* other : heroes) {
        const bool isMaterial = RowOf(*other).Purpose() == Unit::PurposeType::STRENGTHEN_MONSTER;
        // A material may be up to two grades below the hero, but not above: for a hero of quality
        // 4 it has 2, 3 or 4.
        if (isMaterial && other->quality <= hero.quality && other->quality + 2 >= hero.quality) return other;
    }
    for (size_t place = kBench; place < heroes.size(); ++place) {
        const OwnedHero& other = *heroes[place];
        // The list falls by worth, where a grade counts 100 and level 30 with five power-ups only
        // 50. The first fighter that fits therefore has the highest grade on offer, and if that is
        // over two below the hero's, the search ends with null instead of going on to lower ones.
        if (CanFight(other) && other.id != me.representative && other.quality <= hero.quality)
            return other.quality + 2 >= hero.quality ? &other : nullptr;
    }
    return nullptr;
}

}  // namespace

void Life::ClaimWhatIsDue() {
    // Inside WithPlayer the names are only gathered; the requests follow once it has returned.
    std::vector<std::string> stamps;
    server.WithPlayer([&](StandIn::Player& player) {
        const auto& boards = player.Of<StandIn::Attendance>();
        const auto isDue = [&](const auto& board) {
            // Calendar days are compared, not elapsed time: a stamp taken late yesterday is due
            // again early today.
            return StandIn::DayOf(board.latest) != StandIn::DayOf(player.now);
        };
        if (isDue(boards.daily)) stamps.push_back("QFReqEventDailyCheckReward");
        // The special boards run out: once as many stamps are claimed as the table has rows,
        // nothing more is asked for. The daily one has no such limit here.
        if (isDue(boards.special) && boards.special.claimed < player.tables.one_year_anniversary_event->dic.Count())
            stamps.push_back("QFReqSupportAnniversaryReward");
        if (isDue(boards.third) && boards.third.claimed < std::ssize(player.tables.three_year_anniversary->list))
            stamps.push_back("QFReqSupportAnniversary3rdReward");
    });
    for (const std::string& stamp : stamps) Ask(stamp);
    Ask("QFReqMessageList");
    std::vector<int64_t> letters;
    server.WithPlayer([&](StandIn::Player& player) {
        // Copied ids keep the loop below independent of the mailbox, which receiving may change.
        for (const auto& letter : player.Of<StandIn::Mailbox>().letters) letters.push_back(letter.id);
    });
    for (const int64_t id : letters)
        Ask("QFReqMessageReceive", JSONObject::Object({{"message_id", id}, {"recv_type", 1}}));

    // The state is asked for before the client's dictionary is read, and the waiting ids are
    // gathered before the first reward, so that no reply can change the dictionary during the
    // walk.
    Ask("QFReqAchievementState");
    std::vector<int64_t> due;
    for (const auto& [id, record] : Game::achievementInstanceDic()) {
        if (record->IsWaiting()) due.push_back(id);
    }
    for (const int64_t id : due) Ask("QFReqAchievementReward", JSONObject::Object({{"achievement_rsc_id", id}}));
}

// Puts the best team into all the listed parties, with its last places given to as many heroes
// below the highest level as beginners says. It must lie between 0 and kPartySize, and the team
// must be full when somebody is swapped in, or at() throws.
void Life::FormParty(int32_t beginners) {
    const PlayerRecord me = Mine();
    auto team = Team(me);
    for (const OwnedHero* hero : BestFirst(me.heroes)) {
        if (beginners == 0) break;
        const bool isThere = std::ranges::count(team, hero->rsc_id, &OwnedHero::rsc_id) > 0;
        // Team is sorted by worth, so the weakest make way. With two beginners, the first takes
        // place 5 - 2 = 3 and the next 5 - 1 = 4; the count then is 0 and the loop ends.
        if (CanFight(*hero) && hero->level < kHighestLevel && !isThere) team.at(kPartySize - beginners--) = hero;
    }
    std::ranges::stable_sort(team, std::less(), [](const OwnedHero* hero) { return RowOf(*hero).class_index; });
    constexpr int kPlaces[kPartySize] = {1, 0, 2, 3, 5};  // Defenders in front.
    std::vector<int64_t> members(StandIn::SavedParty::kPositions);
    // After the sort by class, the first hero goes to position 1, the second to 0 and the fifth to
    // 5. Position 4 is never filled and keeps its 0.
    for (size_t i = 0; i < team.size(); ++i) members[kPlaces[i]] = team[i]->id;
    // Party 1 stands for all of them: if it already has these members, nothing is sent.
    if (members == me.parties.at(1).members) return;

    using enum PartySet::ServerParty::Type;
    auto parties = JSONObject::Array();
    for (const auto type :
         {NormalDungeon, TreasureTower, PartySet::ServerParty::Type::Equipment, Jewel, PetDungeon,
          PartySet::ServerParty::Type::Rune, Event, Arena_Attack, Arena_Defence1, Arena_Defence2, Arena_Defence3})
        parties.Add(JSONObject::Object({{"partyid", PartySet::IdOf(type)},
                                        {"member", members},
                                        {"pet_id", me.parties.at(1).pet},
                                        {"frd_idx", 0}}));
    Ask("QFReqPartyListSetting", JSONObject::Object({{"party", parties}}));
    Ask("QFReqPartyList");
}

// --- Gains

void Life::UseTickets() {
    constexpr int kFreeSlots = 10;
    for (const auto& ticket : Mine().tickets) {
        const PlayerRecord me = Mine();
        // One free hero slot is enough, but ten are wanted for equipment: with 100 slots, 90
        // pieces still pass and 91 end the whole round.
        if (std::ssize(me.heroes) >= me.slots.heroes || std::ssize(me.equipment) + kFreeSlots > me.slots.equipment)
            return;
        Ask("QFReqTicketChange", JSONObject::Object({{"ticket_id_list", JSONObject::Array({ticket.id})}}));
    }
}

void Life::TakePets() {
    constexpr int32_t kEggs = 58, kSpeckledEgg = 317, kPrice = 200;
    // Both too few points and a refused request end the buying; without the break a refusal would
    // repeat forever.
    while (UserStat::MyStat().PetP() >= kPrice) {
        if (!Ask("QFReqShopPackagePetBuy", JSONObject::Object({{"package_id", kEggs}, {"currency_id", kSpeckledEgg}})))
            break;
    }
    std::vector<int32_t> hatched;
    server.WithPlayer([&](StandIn::Player& player) {
        const auto& slots = player.Of<StandIn::Hatchery>().slots;
        // The request counts slots from 1, and empty ones count too, so the index grows whether or
        // not the slot is ready.
        for (int32_t index = 1; const auto& slot : slots) {
            if (slot.egg != 0 && slot.end <= player.now) hatched.push_back(index);
            ++index;
        }
    });
    for (const int32_t index : hatched)
        Ask("QFReqPetHatchingComplete", JSONObject::Object({{"hatching_index", index}}));
}

void Life::SummonHeroes() {
    struct Summon {
        int32_t offer, price;
        // A pointer to the getter, not an amount, so that the balance is read anew before every
        // purchase.
        int32_t (UserStat::*purse)() const;
    };
    constexpr Summon kSummons[] = {{302, 100, &UserStat::Crystal}, {301, 100, &UserStat::FriendshipPoint}};
    constexpr int32_t kFreeSummons = 51;
    constexpr std::pair<int32_t, int> kDaysBetween[] = {{321, 1}, {322, 2}};
    // Asks for the record at each call, because every summon may take a slot.
    const auto hasRoom = [this] { return std::ssize(Mine().heroes) < Mine().slots.heroes; };
    for (const auto& [offer, days] : kDaysBetween) {
        bool isReady = false;
        server.WithPlayer([&](StandIn::Player& player) {
            // A full span must have passed since the last purchase, whatever the calendar says:
            // two days are 172,800 seconds.
            isReady = player.now >= player.Of<StandIn::Purchases>().of[offer].last + days * DateTime::kSecondsPerDay;
        });
        if (isReady && hasRoom())
            Ask("QFReqShopPackageCooltimeFreeBuy",
                JSONObject::Object({{"package_id", kFreeSummons}, {"currency_id", offer}}));
    }
    for (const auto& [offer, price, purse] : kSummons) {
        while ((UserStat::MyStat().*purse)() >= price && hasRoom()) {
            // A refusal ends the method, so the second currency isn't tried after the first was
            // refused.
            if (!Ask("QFReqShopGoodsBuy", JSONObject::Object({{"currency_id", offer}}))) return;
        }
    }
}

void Life::BuyAtBlackMarket() {
    constexpr int32_t kReserve = 200'000;  // For growth.
    using enum QFGoodsType::Type;
    if (!TutorialManager::IsStartLevelReached(TutorialType::BlackMarket)) return;
    Ask("QFReqMarketBlackMarketList", JSONObject::Object({{"refresh_type", 0}}));
    // The list is copied, so a reply that replaces the client's list doesn't disturb the loop.
    const auto offers = Game::balckMarketInfoList().itemList;
    for (const auto& offer : offers) {
        const PlayerRecord me = Mine();
        // All three stores need a free slot, since the kind of goods isn't looked at before
        // buying.
        const bool hasRoom = std::ssize(me.heroes) < me.slots.heroes && std::ssize(me.equipment) < me.slots.equipment &&
                             std::ssize(me.jewels) < me.slots.jewels;
        // An offer of 50,000 needs 250,000 gold. One that is too dear is passed over, and a
        // cheaper one after it can still be bought.
        if (!hasRoom || offer->ID == 0 || offer->BUY || UserStat::MyStat().Gold() < offer->PRICE + kReserve) continue;
        Ask("QFReqMarketBlackMarketBuy",
            JSONObject::Object({{"goods_id", offer->ID}, {"select_index", offer->Index}, {"slot_type", 0}}));
    }
}

// The artifact that is the cheapest to raise.
void Life::RaiseArtifacts() {
    if (!TutorialManager::IsStartLevelReached(TutorialType::Artifact)) return;
    while (true) {
        const auto& levels = Mine().artifacts;
        // One more than the balance makes the strict comparison below admit a cost equal to it:
        // with 300 points the bound is 301, so 300 passes, and from then on only something cheaper
        // wins.
        int32_t chosen = 0, price = UserStat::MyStat().HonorPoint() + 1;
        for (const auto& [type, row] : Game::RSC().artifact->tDic) {
            const auto id = static_cast<int32_t>(type);
            const int32_t next = levels.contains(id) ? levels.at(id) + 1 : 1;
            // The check of the highest level must come first, as there may be no row to look up
            // beyond it.
            if (next > row.GetLevelMax() || row.tData.At(next).cost >= price) continue;
            chosen = id, price = row.tData.At(next).cost;
        }
        // Zero means that nothing is affordable or everything is at its highest level.
        if (chosen == 0 || !Ask("QFReqArtifactLevelup", JSONObject::Object({{"artifact_id", chosen}}))) return;
    }
}

// --- Growth

void Life::PowerUpHeroes() {
    // Team's pointers lead into this record, so it has to outlive the loop.
    const PlayerRecord before = Mine();
    for (const OwnedHero* member : Team(before)) {
        while (true) {
            const PlayerRecord me = Mine();
            // The hero is looked up by id in the fresh record, because the one in before still
            // shows the old power-up.
            const OwnedHero& hero = me.heroes.At(member->id);
            const OwnedHero* material = hero.powerup < kHighestPowerUp ? MaterialFor(me, hero) : nullptr;
            if (!material) break;
            const auto materials = JSONObject::Array({material->id});
            if (!Ask("QFReqUnitPowerup", JSONObject::Object({{"original_unit_id", hero.id},
                                                             {"material_unit_id_list", materials},
                                                             {"first_sucess_break", 0}})))
                return;
        }
    }
}

// Two fully grown heroes of a grade make one of the next. Somebody of the party is given up only once nobody there can
// grow any more.
void Life::MixHeroes() {
    constexpr int32_t kFixed = 4;
    const auto isGrown = [](const OwnedHero* hero) {
        return hero->level >= kHighestLevel && hero->powerup >= kHighestPowerUp;
    };
    const PlayerRecord me = Mine();
    const auto team = Team(me);
    const bool isTeamGrown = std::ranges::all_of(team, isGrown);
    auto heroes = BestFirst(me.heroes);
    // What remains is grown and below the highest grade, still sorted by worth, so that equals of
    // a grade stand side by side.
    std::erase_if(heroes, [&](const OwnedHero* hero) { return !isGrown(hero) || hero->quality >= kHighestGrade; });
    const auto pair = std::ranges::adjacent_find(heroes, [&](const OwnedHero* better, const OwnedHero* other) {
        // Only the second of the pair is checked against the team, as it is the one to be used up.
        return better->quality == other->quality && (isTeamGrown || std::ranges::count(team, other) == 0);
    });
    if (pair == heroes.end()) return;
    const OwnedHero *target = pair[0], *material = pair[1];
    // The representative must not be used up, so the two change roles.
    if (material->id == me.representative) std::swap(target, material);
    using enum Equipment::EQUIPMENT_TYPE;
    const std::pair<Equipment::EQUIPMENT_TYPE, int64_t> worn[] = {
        {WEAPON, material->weapon}, {ARMOR, material->armor}, {ACCESSORY, material->accessory}};
    for (const auto& [type, piece] : worn) {  // It would go with its hero.
        if (piece != 0)
            Ask("QFReqEquipmentUNMount", JSONObject::Object({{"unit_id", material->id}, {"equipment_type", type}}));
    }
    Ask("QFReqUnitEvolution",
        JSONObject::Object({{"type", kFixed}, {"original_unit_id", target->id}, {"material_unit_id", material->id}}));
}

// What growth can't use is sold: the worse half.
void Life::MakeRoom() {
    if (care_ == Care::Grows) {
        PowerUpHeroes();
        MixHeroes();
    }
    // Read after the growth, so that heroes used up there are no longer in the list.
    const PlayerRecord me = Mine();
    const auto heroes = BestFirst(me.heroes);
    std::vector<int64_t> sold;
    // With nine heroes the places 4 to 8 are sold, five in all, less the representative. Those who
    // can't fight have worth 0 and stand at the end.
    for (size_t place = heroes.size() / 2; place < heroes.size(); ++place) {
        if (heroes[place]->id != me.representative) sold.push_back(heroes[place]->id);
    }
    Ask("QFReqUnitSale", JSONObject::Object({{"sale_unit_id_list", sold}}));
}

}  // namespace gh
