/*
 * Builds the bases of one guild from the stage table, lays the server's replies over them and
 * answers questions about single bases and the whole map. A reply that tells who defends rebuilds
 * the list first; others only update it. Each defence reply ends in UpdateStates, which derives
 * every base_state from the life left and, on the enemy's map, from the gates. The queries read
 * those states, so they are right only after that step.
 */
#include "features/guildbattle/GuildBattleBaseListData.h"

#include <algorithm>
#include <string>

#include "data/schema/GuildBattleRows.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMember.h"
#include "features/guildbattle/GuildBattleUserDataInfo.h"
#include "features/guildbattle/GuildUtil.h"
#include "net/replies/Reading.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {

using QFGuild::BASE_OWNER;
using BaseState = QFGuild::GUILD_BATTLE_BASE_STATE;

void GuildBattleBaseListData::Init(BASE_OWNER owner) {
    baseOwner = owner;
    baseList.clear();
    condition.clear();
    const auto* rows = GuildUtil::GetGuildBattleStageInfoList();
    if (!rows) return;
    for (const GuildBattleUniStageInfo& row : *rows) {
        // Collects each distinct open_condition once, in table order. Conditions of 0, 0, 4, 4, 8
        // give {0, 4, 8}, which makes the bases 4 and 8 gates. This takes a pass of its own
        // because a gate's row may come before the rows that name it.
        if (std::ranges::count(condition, row.open_condition) == 0) condition.push_back(row.open_condition);
    }
    for (const GuildBattleUniStageInfo& row : *rows)
        baseList.emplace_back(row, std::ranges::count(condition, row.position_index) > 0);
}

void GuildBattleBaseListData::SetDeleteGuildBaseData() {
    std::ranges::for_each(baseList, &GuildBattleBaseData::DeleteBaseData);
}

// --- Replies

bool GuildBattleBaseListData::IsTold(JSONRef json) {
    const JSONRef bases = json["guild_battle_defence"];
    const auto tells = [](JSONRef base) { return !base["battle_index"].IsNull() && !base["defence_user_id"].IsNull(); };
    return bases->IsArray() && (bases.Count() == 0 || std::ranges::any_of(bases, tells));
}

void GuildBattleBaseListData::SetJsonToData(BASE_OWNER owner, JSONRef json) {
    // Starting from fresh bases keeps an old defender or score from outliving a full reply. The
    // defence list must be read before the user info, which is taken only for bases whose
    // defence_userId is set.
    if (IsTold(json)) Init(owner);
    SetJsonToDataGuildBattleDefence(json);
    SetJsonToDataNotiList(json);
    SetJsonToDataUserInfo(json);
}

void GuildBattleBaseListData::SetJsonToDataGuildBattleDefence(JSONRef json) {
    for (const JSONRef entry : CommonPacket::Elements(json["guild_battle_defence"])) {
        if (GuildBattleBaseData* base = GetBaseData(entry["battle_index"].Int32())) base->SetJsonToData(entry);
    }
    UpdateStates();
}

void GuildBattleBaseListData::UpdateStates() {
    // All states are settled from life before any lock is looked at, because IsOccupied(gate)
    // reads the gate's base_state and the gate may stand later in the list. A base behind gate 4
    // stays NORMAL if 4 has no life left, and becomes LOCK otherwise. A base already taken stays
    // OCCUPY whatever its gate.
    for (GuildBattleBaseData& base : baseList)
        base.base_state = base.GetLife() > 0 ? BaseState::NORMAL : BaseState::OCCUPY;
    for (GuildBattleBaseData& base : baseList) {
        const int32_t gate = base.stageInfo->open_condition;
        if (baseOwner == BASE_OWNER::ENEMY && gate > 0 && !base.IsOccupied() && !IsOccupied(gate))
            base.base_state = BaseState::LOCK;
    }
}

void GuildBattleBaseListData::SetJsonToDataNotiList(JSONRef json) {
    for (const JSONRef entry : CommonPacket::Elements(json["guild_battle_noti_list"])) {
        if (GuildBattleBaseData* base = GetBaseData(entry["battle_index"].Int32()))
            base->SetJsonToBattleNotiData(entry);
    }
}

void GuildBattleBaseListData::SetJsonToDataUserInfo(JSONRef json) {
    const JSONRef defenders = json["guild_battle_defence_user_info"];
    for (GuildBattleBaseData& base : baseList) {
        // The defenders are keyed by base index written as text, so base 3 is looked up under "3".
        if (base.defence_userId > 0) ReadJSON(defenders[std::to_string(base.battle_index)], base.user_info);
    }
}

void GuildBattleBaseListData::SetJsonToDataGuildBattlePartyOK(JSONRef json) {
    const JSONRef defenders = json["guild_battle_defence_user_info"];
    for (const GuildBattleBaseData& base : baseList) {
        const JSONRef defender = defenders[std::to_string(base.battle_index)];
        GuildMember* mate = GuildDataManager::myGuildInfo().GetMemberInfoByUserId(base.defence_userId);
        // The flag arrives by base but is kept with the guild member who defends it. A defender
        // who is not found among the members is passed over.
        if (mate && base.defence_userId > 0) ReadJSON(defender["guild_battle_party_ok"], mate->guild_battle_party_ok);
    }
}

void GuildBattleBaseListData::SetJsonToDataStageUserInfo(JSONRef json) {
    for (const JSONRef player : CommonPacket::Elements(json["guild_user_info_list"])) {
        const int64_t userId = player["user_id"].Int64();
        for (GuildBattleBaseData& base : baseList) {
            // Bases without a defender hold the id 0, so a player without an id must not match
            // them. The search goes on after a match, since nothing here limits a player to one
            // base.
            if (userId != 0 && base.defence_userId == userId) ReadJSON(player, base.user_info);
        }
    }
}

// --- One base

const GuildBattleBaseData* GuildBattleBaseListData::GetBaseData(int32_t battleIndex) const {
    const auto base = std::ranges::find(baseList, battleIndex, &GuildBattleBaseData::battle_index);
    return base == baseList.end() ? nullptr : &*base;
}

GuildBattleBaseData* GuildBattleBaseListData::GetBaseData(int32_t battleIndex) {
    // Casting const away is allowed because this overload runs only on a list that is not const.
    // The pointer leads into baseList and dangles after Init.
    return const_cast<GuildBattleBaseData*>(std::as_const(*this).GetBaseData(battleIndex));
}

bool GuildBattleBaseListData::IsOccupied(int32_t battleIndex) const {
    const GuildBattleBaseData* base = GetBaseData(battleIndex);
    return base && base->IsOccupied();
}

bool GuildBattleBaseListData::IsBaseBattle(int32_t battleIndex) const {
    const GuildBattleBaseData* base = GetBaseData(battleIndex);
    return base && base->battle_noti_count() > 0;
}

bool GuildBattleBaseListData::IsGate(int32_t battleIndex) const {
    const GuildBattleBaseData* base = GetBaseData(battleIndex);
    return base && base->isGate;
}

BaseState GuildBattleBaseListData::GetBaseState(int32_t battleIndex) const {
    const GuildBattleBaseData* base = GetBaseData(battleIndex);
    if (!base) return BaseState::LOCK;
    if (baseOwner == BASE_OWNER::MY) return base->base_state;
    const auto shown =
        static_cast<size_t>(UserDataManager::CurrentUserData()->guild_battle_user_data_info->GetOpenMap());
    // The area last shown serves as an index into condition. With {0, 4, 8} and SECOND, which is
    // 1, lastGate is 4: bases behind gate 8 appear locked even if it has fallen, while those
    // behind gate 4 show their own state. The comparison relies on later areas having higher gate
    // numbers.
    const int32_t lastGate = shown < condition.size() ? condition[shown] : 0;
    return base->stageInfo->open_condition > lastGate ? BaseState::LOCK : base->base_state;
}

// --- All

// A gate counts once the gate before it has fallen too.
QFGuild::GUILD_BATTLE_OPEN_MAP GuildBattleBaseListData::GetOpenMap() const {
    using enum QFGuild::GUILD_BATTLE_OPEN_MAP;
    if (baseOwner == BASE_OWNER::MY) return THIRD;
    // A gate without a defender counts as taken from the start, so being occupied is not enough.
    // If gate 8 itself lies behind gate 4 and only 8 is taken, the count is 0 and the map stays at
    // FIRST; once 4 falls too, it is 2 and gives THIRD.
    const auto opened = std::ranges::count_if(baseList, [this](const GuildBattleBaseData& base) {
        const int32_t gate = base.stageInfo->open_condition;
        return base.isGate && base.IsOccupied() && (gate < 1 || IsOccupied(gate));
    });
    return opened == 0 ? FIRST : opened == 1 ? SECOND : THIRD;
}

int32_t GuildBattleBaseListData::GetLoseFlagCount() const {
    int32_t flags = 0;
    for (const GuildBattleBaseData& base : baseList) flags += base.IsOccupied() ? base.stageInfo->flag_count : 0;
    return flags;
}

bool GuildBattleBaseListData::IsDefended() const {
    return std::ranges::any_of(baseList, [](const GuildBattleBaseData& base) { return base.defence_userId > 0; });
}

bool GuildBattleBaseListData::IsDefenceUserByUserId(int64_t userId) const {
    // An id of 0 would match the bases that have no defender, so callers need a real one.
    return std::ranges::count(baseList, userId, &GuildBattleBaseData::defence_userId) > 0;
}

}  // namespace gh
