#pragma once

#include "features/guildbattle/GuildBattleBaseListData.h"
#include "features/guildbattle/GuildBattleBaseScoreData.h"
#include "features/guildbattle/GuildBattleData.h"
#include "features/guildbattle/GuildBattleDeckListData.h"
#include "features/guildbattle/GuildBattleInfoData.h"
#include "features/guildbattle/GuildBattleJoinMemberListData.h"
#include "features/guildbattle/GuildBattleMemberData.h"

namespace gh {

// The player's own guild in the running guild battle. Its reply also has the opponent fetched.
class GuildBattleMyData : public GuildBattleData {
public:
    GuildBattleMemberData guild_battle_member;
    GuildBattleInfoData guild_battle_guild;
    GuildBattleBaseListData defenceStageList;
    GuildBattleBaseScoreListData baseScoreList;
    GuildBattleDeckListData defenceDeckInfo;
    GuildBattleJoinMemberListData guild_battle_join_member_list;
    int32_t rank_rewarded = 1;  // 0 while the reward for the last season waits.

    void Init(SERVER_TYPE server = SERVER_TYPE::DEFAULT_SERVER) override;

protected:
    std::shared_ptr<QFNetResult> Ask(SERVER_TYPE server, bool isLocked) override;
    bool IsAnswer(JSONRef json) const override;
    void SetJsonToData(JSONRef json) override;
    void SetUI() override;
};

}  // namespace gh
