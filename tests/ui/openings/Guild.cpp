#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/screens/GuildBoardPopupState.h"
#include "features/guild/screens/GuildMarkSettingPopupState.h"
#include "features/guild/screens/GuildMemberManagePopupState.h"

namespace gh {
namespace {

const SampleOpening managing(GuildMemberManagePopupState::kId, [] {
    Game::Push<GuildMemberManagePopupState>({.member = GuildDataManager::myGuildInfo().MemberList.front()});
});

const SampleOpening marks(GuildMarkSettingPopupState::kId, [] { GuildMarkSettingPopupState::OpenPopup(3, {}); });

const SampleOpening board(GuildBoardPopupState::kId, GuildBoardPopupState::OnOpen);

}  // namespace
}  // namespace gh
