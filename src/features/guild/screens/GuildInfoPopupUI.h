#pragma once

#include <cstdint>
#include <memory>

#include "features/guild/GuildTotalInfo.h"
#include "ui/PopupState.h"

namespace gh {

// Why a guild's details are asked for.
enum class GUILD_INFO_TYPE : int32_t {
    NONE = 0,
    FIND = 1,
    GUILD_REQUEST = 2,  // It has invited the player.
    GUILD_RECOMMEND = 3,
    GUILD_MISSION_TOP = 4,
    GUILD_MEMBER_MISSION = 5,  // Only for what the own members have done; nothing opens.
    GUILD_BATTLE_RECORD = 6,
    GUILD_BATTLE_RANK = 7,
};

struct GuildOpening {
    GUILD_INFO_TYPE type{};
    std::shared_ptr<GuildTotalInfo> guild;
};

// All about another guild. Whoever has none can join it here.
class GuildInfoPopupUI : public PopupWith<GuildOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_UI_INFO_POPUP_STATE;
    using enum GUILD_INFO_TYPE;

    static void Open(GUILD_INFO_TYPE type, const std::shared_ptr<GuildTotalInfo>& guild);

    // Accepts the guild's invitation, or asks it; once the server has agreed, the lists no longer offer the guild. Not
    // when the player has left it too lately, which a notice tells.
    static bool Join(GUILD_INFO_TYPE type, const GuildTotalInfo& guild);

    void Start() override;
    void GameLoop() override;
    void UpdateRankDB_UserInfo(int32_t serverId, const std::vector<int64_t>& userIds) override;

private:
    void ShowGuild() const;
    void OnJoin();
};

}  // namespace gh
