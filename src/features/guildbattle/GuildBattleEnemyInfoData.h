#pragma once

#include "features/guild/GuildInfo.h"
#include "features/guildbattle/GuildBattleBaseListData.h"
#include "features/guildbattle/GuildBattleBaseScoreData.h"
#include "features/guildbattle/GuildBattleData.h"
#include "features/guildbattle/GuildBattleDeckListData.h"
#include "features/guildbattle/GuildBattleInfoData.h"

namespace gh {

// The guild that the player's guild attacks. It may live on another server.
class GuildBattleEnemyInfoData : public GuildBattleData {
public:
    GuildBattleInfoData enemyGuildBattleGuild;
    GuildInfo enemyGuildInfo;
    GuildBattleBaseListData attackStageList;
    GuildBattleBaseScoreListData baseScoreList;
    GuildBattleDeckListData enemyDeckInfo;

    void Init(SERVER_TYPE server = SERVER_TYPE::DEFAULT_SERVER) override;
    void FollowMatch();           // Fetches it when the player's guild has an opponent, and otherwise forgets the last.
    void ClearAttackStageList();  // All its bases count as taken.

    // The opponent's server knows of no attack by the player's guild, or of no such opponent. What the player's own
    // server tells may have changed meanwhile; if both go on so, there is nobody to attack until the day is settled.
    void LookAgain();
    bool IsDisowned() const;

protected:
    std::shared_ptr<QFNetResult> Ask(SERVER_TYPE server, bool isLocked) override;
    bool IsAnswer(JSONRef json) const override;
    void SetJsonToData(JSONRef json) override;
    void SetUI() override;

private:
    void ForgetOpponent(SERVER_TYPE server);
    bool IsOpponentOfPlayer() const;

    bool hasLookedAgain_ = false;
    int64_t disownedUntil_ = 0;
};

}  // namespace gh
