#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/screens/GuildBattleBonusRewardPopupState.h"
#include "features/guildbattle/screens/GuildBattleHistoryPopupState.h"
#include "features/guildbattle/screens/GuildBattleRankRewardPreviewPopupState.h"
#include "features/guildbattle/screens/GuildBattleRankUniPopupState.h"
#include "features/guildbattle/screens/GuildBattleRewardPopupState.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

const SampleOpening seasonReward(GuildBattleRewardPopupState::kId, [] {
    GuildBattleRewardPopupState::Open({.reward_type = CRYSTAL,
                                       .reward_quantity = 300,
                                       .league = 6,
                                       .rank_league = 2,
                                       .rank_past = GuildSeasonRecord{6, 3, 0}});
});
const SampleOpening leagueBox(GuildBattleBonusRewardPopupState::kId, [] {
    Game::Push<GuildBattleBonusRewardPopupState>({.league = 6, .goods = {{DIAMOND, 15}}});
});
const SampleOpening rankRewards(GuildBattleRankRewardPreviewPopupState::kId,
                                [] { GuildBattleRankRewardPreviewPopupState::OnOpen(6, 3); });
const SampleOpening history(GuildBattleHistoryPopupState::kId, GuildBattleHistoryPopupState::Open);
const SampleOpening ranking(GuildBattleRankUniPopupState::kId, [] {
    GuildDataManager::guildBattleInfo().guild_rank_info.SendPacketByUnLock();
    Game::Push<GuildBattleRankUniPopupState>();
});

}  // namespace
}  // namespace gh
