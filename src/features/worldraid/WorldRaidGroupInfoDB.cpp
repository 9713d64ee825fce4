/*
 * Reads the members of the player's raid group and the logs of their battles. ReadRaidGroup builds
 * the members and ranks them by score; SetJsonToTryInfo then finds one of them and fills the
 * battles that the log names. Mission states are read against the waves in WorldRaidDungeonInfo,
 * so that table has to be filled before the logs are.
 */
#include "features/worldraid/WorldRaidGroupInfoDB.h"

#include <algorithm>
#include <functional>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/JSONObject.h"
#include "features/pets/QFPetInstance.h"
#include "features/worldraid/WorldRaidManager.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

using CommonPacket::Elements;

std::vector<SimplePartySlot> ReadLoggedParty(JSONRef json) {
    const auto heroes = User::ReadHeroesApart(json, "log_unit", "log_{0}");
    std::vector<SimplePartySlot> party;
    for (int32_t position = 1; const JSONRef id : CommonPacket::AllElements(json["log_party"])) {
        // The position moves on for empty places too: ids 0, 55, 0, 81 put hero 55 at position 2
        // and hero 81 at 4.
        if (id.Int64() > 0) party.push_back({.unit_position = position, .unit = heroes[id.Int64()]});
        ++position;
    }
    return party;
}

}  // namespace

void WorldRaidGroupMemberTryInfo::SetJsonToData(JSONRef json) {
    isTry = true;
    wave = json["wave"].Int32Or(wave);
    score = json["score"].Int32Or(score);

    // The parts below are cleared before they are read, so a battle whose log comes again keeps
    // nothing of its former missions, pet or artifacts.
    mission_state.Clear();
    if (const JSONRef states = json["mission_state"]; !states.IsNull()) {
        // Each wave with a mission gets an entry, and 0 stands for one that this log doesn't
        // mention.
        for (const auto& mission : Game::worldRaidManager().worldRaidDungeonInfo.MissionStateServer)
            mission_state.Add(mission.Key, WorldRaidDungeonInfo::StateOf(states, mission.Key).value_or(0));
    }

    PartySlots = ReadLoggedParty(json);
    PetSlot = {};
    if (const JSONRef pet = json["log_pet"]; !pet.IsNull()) {
        const auto shown = std::make_shared<QFPetInstance>();
        shown->SetJsonData(pet);
        PetSlot.SetPet(shown);
    }
    artifact.Clear();
    for (const JSONRef level : Elements(json["log_artifact"]))
        artifact.SetCurrentArtifactLevel(level["artifact_rsc_id"].Enum<ArtifactInfo::Type>(),
                                         level["artifact_level"].Int32());
}

// --- A member

void WorldRaidGroupMember::SetJsonToData(JSONRef json) {
    server_id = json["server_id"].Int32Or(server_id);
    userid = json["user_id"].Int64Or(userid);
    platform_uid = json["platform_id"].Int64Or(platform_uid);
    username = json["nickname"].StrOr(username);
    user_level = json["level_snapshot"].Int32Or(user_level);
    score = json["score"].Int32Or(score);
    // A reply without this field counts as an open log.
    open_state_log = json["open_state_log"].Int32Or(1) > 0;
}

std::vector<WorldRaidGroupMemberTryInfo>& WorldRaidGroupMember::TryInfos() {
    // The battles are made on first use, numbered from 1 to the most tries allowed, so those not
    // fought yet have an entry too.
    if (tryInfos_.empty()) {
        for (int32_t index = 1; index <= Game::RSC().general->max_chance_world_raid; ++index)
            tryInfos_.push_back({.index = index});
    }
    return tryInfos_;
}

WorldRaidGroupMemberTryInfo* WorldRaidGroupMember::GetTryInfoByIndex(int32_t index) {
    const auto found = std::ranges::find(TryInfos(), index, &WorldRaidGroupMemberTryInfo::index);
    // The pointer leads into the member's own vector, so it is good only while the member lives.
    return found == tryInfos_.end() ? nullptr : &*found;
}

QFDictionary<int32_t, int32_t> WorldRaidGroupMember::GetBestMissionState() {
    QFDictionary<int32_t, int32_t> best;
    for (const auto& mission : Game::worldRaidManager().worldRaidDungeonInfo.MissionStateServer) {
        int32_t& state = best.Add(mission.Key, 0);
        for (const auto& battle : TryInfos()) {
            // The last battle with a state above 0 decides, not the highest state: 2, 0, 1 gives
            // 1.
            if (const int32_t later = battle.mission_state[mission.Key]; later > 0) state = later;
        }
    }
    return best;
}

// --- The group

WorldRaidGroupMembers ReadRaidGroup(JSONRef list) {
    WorldRaidGroupMembers members;
    for (const JSONRef json : Elements(list))
        members.emplace_back(std::make_shared<WorldRaidGroupMember>())->SetJsonToData(json);
    // Members with equal scores stay in the order in which the server sent them.
    std::ranges::stable_sort(members, std::greater(), &WorldRaidGroupMember::score);

    const WorldRaidGroupMember* before = nullptr;
    for (const auto& member : members) {
        const int32_t rank = before ? before->rankerInfo.rank : 0;
        // Equal scores share a rank and the next lower score takes the number right after it: 900,
        // 700, 700, 500 become 1, 2, 2, 3.
        member->rankerInfo.rank = before && member->score == before->score ? rank : rank + 1;
        before = member.get();
    }
    return members;
}

std::shared_ptr<WorldRaidGroupMember> WorldRaidGroupInfoDB::GetGroupMemberInfo(int64_t userId, int32_t serverId) const {
    const auto member = std::ranges::find_if(
        worldRaidGroupMembers, [=](const auto& one) { return one->userid == userId && one->server_id == serverId; });
    return member == worldRaidGroupMembers.end() ? nullptr : *member;
}

void WorldRaidGroupInfoDB::SetJsonToTryInfo(JSONRef log, int64_t userId, int32_t serverId) {
    const auto member = GetGroupMemberInfo(userId, serverId);
    if (!member) return;
    for (const JSONRef json : CommonPacket::ElementsWith("battle_count", log)) {
        // A battle_count that has no entry, such as 0 or one above the most tries allowed, is
        // passed over.
        if (auto* battle = member->GetTryInfoByIndex(json["battle_count"].Int32())) battle->SetJsonToData(json);
    }
}

}  // namespace gh
