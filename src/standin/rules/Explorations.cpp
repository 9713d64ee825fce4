// The areas to explore, and the heroes who are there.

#include "standin/rules/Explorations.h"

#include <algorithm>
#include <array>
#include <set>
#include <string_view>
#include <utility>
#include <vector>

#include "data/schema/ExploreRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/TicketRows.h"
#include "features/exploration/ExploreDeck.h"
#include "standin/StandInReply.h"
#include "standin/player/Draws.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Gear.h"
#include "standin/rules/Guild.h"
#include "standin/rules/GuildBattle.h"

namespace gh::StandIn {
namespace {

struct Place {
    int32_t attribute = 0, quality = 0;
};

std::vector<Place> PlacesOf(const Explore& area) {
    std::vector<Place> places = {{area.unit_1_attribute, area.unit_1_quality},
                                 {area.unit_2_attribute, area.unit_2_quality},
                                 {area.unit_3_attribute, area.unit_3_quality}};
    std::erase_if(places, [](const Place& place) { return place.quality == 0; });
    return places;
}

// Heroes whom the player has given up leave their places.
Expedition& ExpeditionTo(Player& player, const Explore& area) {
    Expedition& expedition = player.Of<ExpeditionRecord>().of[area.explore_id];
    expedition.heroes.resize(PlacesOf(area).size());
    for (int64_t& id : expedition.heroes) {
        if (!player.heroes.Find(id)) id = 0;
    }
    return expedition;
}

const Explore& AreaOf(const Player& player, int64_t id) {
    const Explore* area = player.tables.explore->dic.Find(static_cast<int32_t>(id));
    Require(area, Code::FAILURE_NOT_EXIST_EXPLORE_STATE_INFO);
    return *area;
}

bool IsInParty(Player& player, int64_t heroId) {
    const bool isInGuild = player.Of<OwnGuild>().id != 0;
    return std::ranges::any_of(player.parties, [=](const auto& entry) {
        return (isInGuild || !DefendsGuild(entry.first)) && std::ranges::count(entry.second.members, heroId) > 0;
    });
}

JSONObject StateBlock(Player& player, const Explore& area) {
    const Expedition& expedition = ExpeditionTo(player, area);
    return JSONObject::Object({{"explore_rsc_id", area.explore_id},
                               {"explore_state_locked", player.Level() >= area.open_level ? 1 : 0},  // 1 for open.
                               {"explore_state_rewarded", expedition.ends == 0 ? 1 : 0},
                               {"explore_state_done", expedition.ends != 0 && expedition.ends <= player.now ? 1 : 0},
                               {"date_explore_close_time", DateText(expedition.ends)}});
}

const StandInReply showAreas("QFReqExploreState", [](StandInExchange& exchange) {
    auto states = JSONObject::Array(), heroes = JSONObject::Array();
    for (const auto& [id, area] : exchange.tables.explore->dic) {
        states.Add(StateBlock(exchange.player, area));
        for (int32_t index = 0; const int64_t hero : ExpeditionTo(exchange.player, area).heroes) {
            if (hero != 0)
                heroes.Add(JSONObject::Object({{"explore_rsc_id", id}, {"unit_index", index}, {"unit_id", hero}}));
            ++index;
        }
    }
    exchange.Answer("explore_state_list", states).Answer("explore_unit_list", heroes);
});

// --- Who goes where

void RequireFit(Player& player, const Place& place, int64_t heroId) {
    const OwnedHero& hero = player.heroes.At(heroId);
    const Unit& row = player.tables.unit->dic.At(hero.rsc_id);
    Require(row.attribute == place.attribute && hero.quality >= place.quality, Code::FAILURE_EXPLORE_WRONG_UNIT_TERMS);
    Require(!IsInParty(player, heroId), Code::FAILURE_EXPLORE_WRONG_UNIT_TERMS);
}

const StandInReply chooseHeroes("QFReqExploreSetting", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const JSONRef settings = exchange.reqdata["explore_setting_list"];
    std::set<int32_t> changed;
    Require(settings && settings->IsArray());
    for (const JSONRef setting : settings) {
        const Explore& area = AreaOf(player, setting["explore_rsc_id"].Int64());
        Expedition& expedition = ExpeditionTo(player, area);
        Require(player.Level() >= area.open_level, Code::FAILURE_EXPLORE_LOCKED_STATE);
        Require(expedition.ends == 0, Code::FAILURE_EXPLORE_NOT_REWARDED);
        const JSONRef heroes = setting["explore_unit_list"];
        Require(heroes.Count() == std::ssize(expedition.heroes), Code::FAILURE_EXPLORE_WRONG_UNIT_COUNT);
        for (size_t place = 0; const JSONRef hero : heroes) expedition.heroes[place++] = hero.Int64();
        changed.insert(area.explore_id);
    }
    // A hero may have gone from one of these areas to another, so all are looked at together. Whoever waits in another
    // area may have got into a party since, which stops nobody else.
    std::vector<int64_t> sent;
    for (auto& [id, expedition] : player.Of<ExpeditionRecord>().of) {
        const std::vector<Place> places = PlacesOf(AreaOf(player, id));
        for (size_t place = 0; place < expedition.heroes.size(); ++place) {
            const int64_t hero = expedition.heroes[place];
            if (hero == 0) continue;
            Require(std::ranges::count(sent, hero) == 0, Code::FAILURE_UNIT_ALREADY_WORKING_EXPLORE);
            if (changed.contains(id)) RequireFit(player, places[place], hero);
            sent.push_back(hero);
        }
    }
    exchange.Answer("explore_setting_list", *settings);
});

// --- There and back

// The first must be paid for, and the others go as far as the energy reaches.
const StandInReply start("QFReqExploreStart", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    auto states = JSONObject::Array();
    for (const int64_t id : exchange.Ids("explore_rsc_id")) {
        const Explore& area = AreaOf(player, id);
        Expedition& expedition = ExpeditionTo(player, area);
        Require(player.Level() >= area.open_level, Code::FAILURE_EXPLORE_WRONG_USER_LEVEL);
        Require(expedition.ends == 0, Code::FAILURE_EXPLORE_NOT_REWARDED);
        Require(std::ranges::count(expedition.heroes, 0) == 0, Code::FAILURE_EXPLORE_WRONG_UNIT_COUNT);
        if (states.Count() == 0 || player.Amount(ACTION_POINT) >= area.action_point) {
            player.Spend({ACTION_POINT, area.action_point});
            const int64_t saved = ArtifactShare(player, Artifact::ArtifactType::ExploreReduce, area.default_time);
            expedition.ends = player.now + area.default_time - saved;
        }
        states.Add(StateBlock(player, area));
    }
    exchange.Answer("explore_state_start", states).AnswerGoods();
});

const StandInReply stop("QFReqExploreStop", [](StandInExchange& exchange) {
    Expedition& expedition = ExpeditionTo(exchange.player, AreaOf(exchange.player, exchange.Id("explore_rsc_id")));
    Require(expedition.ends != 0, Code::FAILURE_EXPLORE_ALREADY_REWARDED);
    expedition.ends = 0;
});

// The rarest stand last. Each level of the heroes' luck draws once more, and the rarest of all draws counts.
const ExploreRewardItem& DrawReward(Player& player, const Explore& area) {
    int32_t efficiency = 0;
    for (const int64_t id : ExpeditionTo(player, area).heroes) {
        if (const OwnedHero* hero = player.heroes.Find(id))
            efficiency += ExploreDeck::EfficiencyOf(*player.tables.general, hero->quality, hero->powerup, hero->level);
    }
    int32_t rarest = 0;
    for (int32_t draws = ExploreDeck::LuckOf(efficiency); draws > 0; --draws)
        rarest = std::max(rarest, player.Roll(static_cast<int32_t>(area.rewardItems.size())));
    return area.rewardItems[rarest];
}

// Heroes and gear are drawn as by that ticket.
void Give(Player& player, const ExploreRewardItem& reward) {
    const int32_t row = reward.reward_rsc_id;
    if (reward.RewardType() == UNIT_APPOINT) {
        const TicketUnit& ticket = player.tables.ticket_unit->dic.At(row);
        DrawHero(player, ticket.quality_min, ticket.quality_max);
    } else if (reward.RewardType() == EQUIPMENT_APPOINT) {
        const TicketEquipment& ticket = player.tables.ticket_equipment->dic.At(row);
        DrawEquipment(player, ticket.quality_min, ticket.quality_max);
    } else if (reward.RewardType() == JEWEL_APPOINT) {
        const TicketJewel& ticket = player.tables.ticket_jewel->dic.At(row);
        DrawJewel(player, ticket.quality_min, ticket.quality_max);
    } else {
        player.Grant({reward.RewardType(), reward.reward_amount, row});
    }
}

const StandInReply openChests("QFReqExploreReward", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    auto types = JSONObject::Array();
    for (const int64_t id : exchange.Ids("explore_rsc_id")) {
        const Explore& area = AreaOf(player, id);
        Expedition& expedition = ExpeditionTo(player, area);
        Require(expedition.ends != 0, Code::FAILURE_EXPLORE_ALREADY_REWARDED);
        Require(expedition.ends <= player.now, Code::FAILURE_EXPLORE_NOT_COMPLETED);
        Require(!area.rewardItems.empty(), Code::FAILURE_EXPLORE_NOT_EXIST_REWARD);
        const ExploreRewardItem& reward = DrawReward(player, area);
        Give(player, reward);
        types.Add(reward.reward_type);
        expedition.ends = 0;
    }
    exchange.Answer("explore_rsc_id", *exchange.reqdata["explore_rsc_id"]).Answer("explore_reward_type", types);
    exchange.AnswerGains("explore_reward_info").AnswerGoods();
});

}  // namespace
}  // namespace gh::StandIn
