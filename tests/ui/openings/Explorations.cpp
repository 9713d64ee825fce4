#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/exploration/Expeditions.h"
#include "features/exploration/screens/ExploreResultPopupState.h"
#include "features/exploration/screens/GenericRewardPopupState.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/screens/GuildBingoTopRankPopupState.h"
#include "features/guild/screens/GuildInfoPopupUI.h"
#include "features/guild/screens/GuildMissionRewardPopupState.h"

namespace gh {
namespace {

const SampleOpening brought(SUB_GAME_STATE::EXPLORE_RESULT_POPUP_STATE, [] {
    ExploreResultPopupState::Open({{.reward_type = 31, .reward_amount = 1, .reward_id = 107},
                                   {.reward_type = 33, .reward_amount = 1, .reward_id = 1010},
                                   {.reward_type = 35, .reward_amount = 1, .reward_id = 2005},
                                   {.reward_type = 2, .reward_amount = 60000},
                                   {.reward_type = 32, .reward_amount = 1, .reward_rsc_id = 2},
                                   {.reward_type = 1, .reward_amount = 150}});
});

const SampleOpening promised(SUB_GAME_STATE::EXPLORE_EXP_POPUP_STATE,
                             [] { ExploreExpPopupState::Open(*Expeditions::All().front()); });

const SampleOpening rare(SUB_GAME_STATE::GENERIC_REWARD_POPUP_STATE,
                         [] { GenericRewardPopupState::Open({.reward_type = 1, .reward_amount = 150}); });

const SampleOpening fastest(GuildBingoTopRankPopupState::kId, [] {
    auto& ranks = GuildDataManager::guildMissionTopRank();
    ranks.assign(5, {.missionFinishTime = "2026-05-29 19:04:31"});
    for (int32_t id = 501; GuildMissionTopRank & rank : ranks) {
        rank.guildInfo.guild_id = id++;
        rank.guildInfo.guild_name = "Tidewrights";
    }
    Game::PushSubGameState(GuildBingoTopRankPopupState::kId);
});

const SampleOpening otherGuild(GuildInfoPopupUI::kId, [] {
    const auto guild = std::make_shared<GuildTotalInfo>();
    guild->guild_info.SetChatToData(501, "Tidewrights", "Strong arms and calm heads.", "", 47000, 4,
                                    GuildState::GUILD_JOIN_TYPE::LEVEL_60, 5);
    guild->member_Info = GuildDataManager::myGuildInfo().MemberList;
    GuildInfoPopupUI::Open(GUILD_INFO_TYPE::FIND, guild);
});

const SampleOpening line(SUB_GAME_STATE::GUILD_UI_MISSION_REWARD_POPUP, [] {
    Game::Push<GuildMissionRewardPopupState>({.rewardArr = {{QFGoodsType::Type::GOLD, 20000}}});
});

}  // namespace
}  // namespace gh
