#pragma once

#include <cstdint>
#include <vector>

#include "features/guildbattle/GuildBattleBaseData.h"

namespace gh {

namespace QFGuild {

// The areas of the opponent's map. Each but the first opens base by base, as gates fall.
enum class GUILD_BATTLE_OPEN_MAP : int32_t { FIRST, SECOND, THIRD, MAX };

}  // namespace QFGuild

// The bases of one guild. Every reply that tells its state makes them anew, so keep a base's index, never the base.
class GuildBattleBaseListData {
public:
    std::vector<GuildBattleBaseData> baseList;

    void Init(QFGuild::BASE_OWNER owner);  // As the table of the league has them.
    void SetDeleteGuildBaseData();         // All are taken.

    // --- Replies. What a reply lacks stays, but for the first.

    // Whether it tells who defends. An empty list does: nobody. One that names no base's defender does not.
    static bool IsTold(JSONRef json);
    void SetJsonToData(QFGuild::BASE_OWNER owner, JSONRef json);  // A guild's whole state, if it tells who defends.
    void SetJsonToDataGuildBattleDefence(JSONRef json);           // Who defends, and what is left.
    void SetJsonToDataNotiList(JSONRef json);                     // Who attacks.
    void SetJsonToDataUserInfo(JSONRef json);                     // The defenders' names.
    void SetJsonToDataGuildBattlePartyOK(JSONRef json);  // Which of the player's mates have a complete defence.
    void SetJsonToDataStageUserInfo(JSONRef json);       // The defenders' names, by their ids.

    // --- One base, by its index

    GuildBattleBaseData* GetBaseData(int32_t battleIndex);
    const GuildBattleBaseData* GetBaseData(int32_t battleIndex) const;  // Or none.
    bool IsBaseBattle(int32_t battleIndex) const;                       // A mate attacks it.
    bool IsGate(int32_t battleIndex) const;
    // As the map shows it: an area that has just opened stays locked until the player has been shown that.
    QFGuild::GUILD_BATTLE_BASE_STATE GetBaseState(int32_t battleIndex) const;

    // --- All

    QFGuild::GUILD_BATTLE_OPEN_MAP GetOpenMap() const;
    int32_t GetLoseFlagCount() const;  // Those of the bases that are taken.
    bool IsDefenceUserByUserId(int64_t userId) const;
    bool IsDefended() const;  // By anybody.
    static constexpr int32_t BaseMaxCount() { return 12; }

private:
    void UpdateStates();
    bool IsOccupied(int32_t battleIndex) const;

    std::vector<int32_t> condition;  // The gate of each area, or 0 for the first.
    QFGuild::BASE_OWNER baseOwner{};
};

}  // namespace gh
