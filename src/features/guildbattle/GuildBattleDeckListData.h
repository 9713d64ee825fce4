#pragma once

#include <map>

#include "features/guildbattle/GuildBattleDefenceDeckInfoData.h"
#include "features/guildbattle/GuildBattleSimpleData.h"

namespace gh {

class GuildBattleBaseListData;

// The parties that defend a guild's bases.
class GuildBattleDeckListData : public GuildBattleSimpleData {
public:
    void Init(SERVER_TYPE server = SERVER_TYPE::DEFAULT_SERVER) override;
    // Asks for those of all who defend one of the guild's bases.
    void FetchFor(const GuildBattleBaseListData& bases, SERVER_TYPE server, int64_t guildId);
    void OnNoResponse();  // Nobody defends.

    // That of a base, by its index; an empty one where nobody defends.
    const GuildBattleDefenceDeckInfoData& GetDeckInfoToBattleIndex(int32_t battleIndex) const;

protected:
    std::shared_ptr<QFNetResult> Ask(SERVER_TYPE server, bool isLocked) override;
    bool IsAnswer(JSONRef json) const override { return !json["guild_battle_party"].IsNull(); }
    void SetJsonToData(JSONRef json) override;
    void SetUI() override;

private:
    int64_t guildId_ = 0;
    JSONObject defenders_;
    std::map<int32_t, GuildBattleDefenceDeckInfoData> deckInfoDataList;
};

}  // namespace gh
