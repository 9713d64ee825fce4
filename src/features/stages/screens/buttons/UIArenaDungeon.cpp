/*
 * Shows the player's battle points on the arena button and leads into the arena. A tap unsets the
 * stage info and starts a routine, which may first wait for news of the league and then ends in a
 * toast or in the arena.
 */
#include "features/stages/screens/buttons/UIArenaDungeon.h"

#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "core/RefreshInstanceManager.h"
#include "engine/scene/ComponentKind.h"
#include "features/arena/ArenaInfo.h"
#include "features/arena/GameUIArena.h"
#include "features/arena/RankData.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const TemplateComponent<UIArenaDungeon> registered("UIArenaDungeon");

}  // namespace

void UIArenaDungeon::UpdateAssetKey() {
    const int32_t points = UserStat::MyStat().BP();
    // With 0 points the count is hidden, so x1 is the lowest that is shown.
    ShowCount(points > 0 && !IsLocked(), Format("x{0}", points), "battle points");
}

void UIArenaDungeon::OpenUI() {
    BattleInfo::UnsetStageInfo();
    // The routine is static and runs on the game, so it needs nothing of this button after its
    // wait.
    Game::Instance()->StartRoutine(OpenArena());
}

Routine UIArenaDungeon::OpenArena() {
    QFSound::PlaySE(kChoose);
    const auto isClosed = [] { return RankData::Instance().league.IsForcedRefresh(); };
    co_await LeagueTimes::AskIfDue(RefreshInstanceManager::PVP_ACCOUNT_FINISH, isClosed);
    // Asked again, because the wait may have changed the answer.
    if (isClosed()) co_return GameUI::ToastPopupMessegeWithTextID("Common_BlockGame");
    if (!ArenaInfo::IsArenaOpen()) co_return GameUI::ToastPopupMessege(LockByLevel(TutorialType::Arena));
    GameUI::CheckArenaDefence();
    GameUI::OpenArenaOrTellDeadline();
}

}  // namespace gh
