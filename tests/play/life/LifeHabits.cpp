#include <algorithm>
#include <vector>

#include "Life.h"
#include "Worth.h"
#include "app/Game.h"
#include "features/achievements/AchievementManager.h"
#include "features/parties/PartyDB.h"
#include "features/shop/BalckMarketInfoList.h"
#include "player/UserStat.h"
#include "standin/player/Mailbox.h"

namespace gh {

namespace {

using namespace LifeWorth;
using StandIn::OwnedEquipment;
using StandIn::OwnedHero;
using StandIn::PlayerRecord;

constexpr int32_t kHighestLevel = 30, kHighestPowerUp = 5, kHighestGrade = 6;

int64_t PieceOf(const OwnedHero& hero, Equipment::EQUIPMENT_TYPE type) {
    switch (type) {
        case Equipment::EQUIPMENT_TYPE::WEAPON: return hero.weapon;
        case Equipment::EQUIPMENT_TYPE::ARMOR: return hero.armor;
        case Equipment::EQUIPMENT_TYPE::ACCESSORY: return hero.accessory;
    }
    return 0;
}

// The best of that type which nobody wears, if it is better than what the hero wears.
const OwnedEquipment* BetterPiece(const PlayerRecord& me, const OwnedHero& hero, Equipment::EQUIPMENT_TYPE type) {
    const OwnedEquipment* worn = me.equipment.Find(PieceOf(hero, type));
    for (const OwnedEquipment* piece : BestFirst(me.equipment)) {
        const bool isWorn =
            std::ranges::any_of(me.heroes, [&](const OwnedHero& other) { return PieceOf(other, type) == piece->id; });
        if (RowOf(*piece).Type() != type || isWorn) continue;
        return !worn || Worth(*piece) > Worth(*worn) ? piece : nullptr;
    }
    return nullptr;
}

// What is there for it goes first, and nobody of the best few is used up.
const OwnedHero* MaterialFor(const PlayerRecord& me, const OwnedHero& hero) {
    constexpr size_t kBench = 8;
    const auto heroes = BestFirst(me.heroes);
    for (const OwnedHero* other : heroes) {
        const bool isMaterial = RowOf(*other).Purpose() == Unit::PurposeType::STRENGTHEN_MONSTER;
        if (isMaterial && other->quality <= hero.quality && other->quality + 2 >= hero.quality) return other;
    }
    for (size_t place = kBench; place < heroes.size(); ++place) {
        const OwnedHero& other = *heroes[place];
        if (CanFight(other) && other.id != me.representative && other.quality <= hero.quality)
            return other.quality + 2 >= hero.quality ? &other : nullptr;
    }
    return nullptr;
}

}  // namespace

void Life::ClaimWhatIsDue() {
    Ask("QFReqMessageList");
    std::vector<int64_t> letters;
    server.WithPlayer([&](StandIn::Player& player) {
        for (const auto& letter : player.Of<StandIn::Mailbox>().letters) letters.push_back(letter.id);
    });
    for (const int64_t id : letters)
        Ask("QFReqMessageReceive", JSONObject::Object({{"message_id", id}, {"recv_type", 1}}));

    Ask("QFReqAchievementState");
    std::vector<int64_t> due;
    for (const auto& [id, record] : Game::achievementInstanceDic()) {
        if (record->IsClaimable() && record->IsOpen() && record->IsShown()) due.push_back(id);
    }
    for (const int64_t id : due) Ask("QFReqAchievementReward", JSONObject::Object({{"achievement_rsc_id", id}}));
}

void Life::FormParty(int32_t beginners) {
    const PlayerRecord me = Mine();
    auto team = Team(me);
    for (const OwnedHero* hero : BestFirst(me.heroes)) {
        if (beginners == 0) break;
        const bool isThere = std::ranges::count(team, hero->rsc_id, &OwnedHero::rsc_id) > 0;
        if (CanFight(*hero) && hero->level < kHighestLevel && !isThere) team.at(kPartySize - beginners--) = hero;
    }
    std::ranges::stable_sort(team, std::less(), [](const OwnedHero* hero) { return RowOf(*hero).class_index; });
    constexpr int kPlaces[kPartySize] = {1, 0, 2, 3, 5};  // Defenders in front.
    std::vector<int64_t> members(StandIn::SavedParty::kPositions);
    for (size_t i = 0; i < team.size(); ++i) members[kPlaces[i]] = team[i]->id;
    if (members == me.parties.at(1).members) return;

    using enum PartySet::ServerParty::Type;
    auto parties = JSONObject::Array();
    for (const auto type : {NormalDungeon, TreasureTower, PartySet::ServerParty::Type::Equipment})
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
        if (std::ssize(me.heroes) >= me.slots.heroes || std::ssize(me.equipment) + kFreeSlots > me.slots.equipment)
            return;
        Ask("QFReqTicketChange", JSONObject::Object({{"ticket_id_list", JSONObject::Array({ticket.id})}}));
    }
}

void Life::SummonHeroes() {
    constexpr int32_t kGrandSummon = 302, kPrice = 100;
    while (UserStat::MyStat().Crystal() >= kPrice && std::ssize(Mine().heroes) < Mine().slots.heroes) {
        if (!Ask("QFReqShopGoodsBuy", JSONObject::Object({{"currency_id", kGrandSummon}}))) return;
    }
}

void Life::BuyAtBlackMarket() {
    constexpr int32_t kReserve = 200'000;  // For growth.
    using enum QFGoodsType::Type;
    Ask("QFReqMarketBlackMarketList", JSONObject::Object({{"refresh_type", 0}}));
    const auto offers = Game::balckMarketInfoList().itemList;
    for (const auto& offer : offers) {
        const PlayerRecord me = Mine();
        const bool isWanted = (offer->TYPE == UNIT_APPOINT && std::ssize(me.heroes) < me.slots.heroes) ||
                              (offer->TYPE == EQUIPMENT_APPOINT && std::ssize(me.equipment) < me.slots.equipment);
        if (!isWanted || offer->BUY || UserStat::MyStat().Gold() < offer->PRICE + kReserve) continue;
        Ask("QFReqMarketBlackMarketBuy",
            JSONObject::Object({{"goods_id", offer->ID}, {"select_index", offer->Index}, {"slot_type", 0}}));
    }
}

// --- Growth

void Life::Equip() {
    using enum Equipment::EQUIPMENT_TYPE;
    const PlayerRecord before = Mine();
    for (const auto type : {WEAPON, ARMOR, ACCESSORY}) {
        for (const OwnedHero* member : Team(before)) {
            const PlayerRecord me = Mine();
            if (const OwnedEquipment* piece = BetterPiece(me, me.heroes.At(member->id), type))
                Ask("QFReqEquipmentMount", JSONObject::Object({{"unit_id", member->id}, {"equipment_id", piece->id}}));
        }
    }
}

void Life::PowerUpGear() {
    constexpr int32_t kEnough = 10, kReserve = 20'000, kTries = 5;
    const PlayerRecord me = Mine();
    for (const OwnedHero* hero : Team(me)) {
        for (const int64_t id : {hero->weapon, hero->armor, hero->accessory}) {
            for (int tries = 0; id != 0 && tries < kTries && Mine().equipment.At(id).powerup < kEnough; ++tries) {
                if (UserStat::MyStat().Gold() < kReserve) return;
                Ask("QFReqEquipmentPowerup", JSONObject::Object({{"equipment_id", id}, {"stone_checked", 0}}));
            }
        }
    }
}

void Life::PowerUpHeroes() {
    const PlayerRecord before = Mine();
    for (const OwnedHero* member : Team(before)) {
        while (true) {
            const PlayerRecord me = Mine();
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

// Two fully grown heroes of a grade make one of the next. Nobody of the party is given up for it.
void Life::MixHeroes() {
    constexpr int32_t kFixed = 4;
    const PlayerRecord me = Mine();
    auto heroes = BestFirst(me.heroes);
    std::erase_if(heroes, [](const OwnedHero* hero) {
        return hero->level < kHighestLevel || hero->powerup < kHighestPowerUp || hero->quality >= kHighestGrade;
    });
    const auto team = Team(me);
    const auto pair = std::ranges::adjacent_find(heroes, [&](const OwnedHero* better, const OwnedHero* other) {
        return better->quality == other->quality && std::ranges::count(team, other) == 0;
    });
    if (pair == heroes.end()) return;
    const OwnedHero *target = pair[0], *material = pair[1];
    if (material->id == me.representative) std::swap(target, material);
    Ask("QFReqUnitEvolution",
        JSONObject::Object({{"type", kFixed}, {"original_unit_id", target->id}, {"material_unit_id", material->id}}));
}

// What growth can't use is sold: the worse half.
void Life::MakeRoom() {
    PowerUpHeroes();
    MixHeroes();
    const PlayerRecord me = Mine();
    const auto heroes = BestFirst(me.heroes);
    std::vector<int64_t> sold;
    for (size_t place = heroes.size() / 2; place < heroes.size(); ++place) {
        if (heroes[place]->id != me.representative) sold.push_back(heroes[place]->id);
    }
    Ask("QFReqUnitSale", JSONObject::Object({{"sale_unit_id_list", sold}}));
}

}  // namespace gh
