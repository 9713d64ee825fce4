// The player's parties, one for each kind of battle.

#include <algorithm>

#include "standin/StandInReply.h"
#include "standin/rules/Guild.h"

namespace gh::StandIn {
namespace {

// The members are not checked against the player's heroes: a guild's party also holds those that others have lent.
SavedParty PartyOf(JSONRef sent) {
    const SavedParty party{.members = FromJSON<std::vector<int64_t>>(*sent["member"]),
                           .pet = sent["pet_id"].Int64(),
                           .friend_position = sent["frd_idx"].Int32()};
    Require(std::ssize(party.members) == SavedParty::kPositions && std::ranges::min(party.members) >= 0);
    Require(party.friend_position >= 0 && party.friend_position <= SavedParty::kPositions);
    return party;
}

// The client places the parties by their order, so the empty ones are listed too.
const StandInReply listParties("QFReqPartyList", [](StandInExchange& exchange) {
    FollowGuild(exchange);
    auto parties = exchange.player.parties;
    auto list = JSONObject::Array();
    for (int32_t id = 1; id <= SavedParty::kCount; ++id) list.Add(PartyBlock(id, parties[id]));
    exchange.Answer("party", list);
});

const StandInReply storeParties("QFReqPartyListSetting", [](StandInExchange& exchange) {
    for (const JSONRef sent : exchange.reqdata["party"]) {
        const int32_t id = sent["partyid"].Int32();
        Require(id >= 1 && id <= SavedParty::kCount, Code::FAILURE_NOT_EXIST_PARTY);
        const SavedParty& party = exchange.player.parties[id] = PartyOf(sent);
        Require(party.pet == 0 || exchange.player.pets.Find(party.pet), Code::FAILURE_NOT_EXIST_PET);
    }
    AnswerGuildBattleMember(exchange);
});

}  // namespace
}  // namespace gh::StandIn
