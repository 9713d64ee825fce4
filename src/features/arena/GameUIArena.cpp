/*
 * Leads the player from the village into the arena. OpenArena makes sure that the league's times
 * have been asked for, turns away a player for whom the arena is not open, starts repairs of the
 * defence and then opens the arena or tells how long the wait is. The last two steps can also be
 * called on their own.
 */
#include "features/arena/GameUIArena.h"

#include "app/Game.h"
#include "core/RefreshInstanceManager.h"
#include "core/UtilTimeText.h"
#include "features/arena/ArenaDefence.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "features/arena/requests/QFReqPVPUserState.h"
#include "features/tutorials/TutorialManager.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/QFSound.h"

namespace gh {

Routine GameUI::OpenArena() {
    QFSound::PlaySE("UI_Button_Choose");
    // Waited for, so that the checks below run after the reply.
    if (!RefreshInstanceManager::HaveRefreshInstance(RefreshInstanceManager::PVP_ACCOUNT_FINISH))
        co_await QFNetwork::RequestPacket<QFReqAccountTimeInfo>()->Finished();
    if (!ArenaInfo::IsArenaOpen()) {
        co_return ToastPopupMessege(
            LocalizedText::Get("Common_LockContensByLevel", TutorialManager::GetStartLevel(TutorialType::Arena)));
    }
    // Comes before the check for a closed league, so repairs start even when the player is only
    // told to wait.
    CheckArenaDefence();
    OpenArenaOrTellDeadline();
}

void GameUI::CheckArenaDefence() {
    using enum ArenaInfo::RuleEventType;
    for (const auto rule : {GodUnitLimit, BanUnit, QualityLimit}) {
        // Emptiness is tied to the first rule alone, so by itself it starts one repair and not
        // three.
        if (ArenaDefence::Breaks(rule) || (rule == GodUnitLimit && ArenaDefence::IsEmpty()))
            Game::Instance()->StartRoutine(QFReqPVPUserState::PVPEventProcess(rule));
    }
}

void GameUI::OpenArenaOrTellDeadline() {
    if (ArenaInfo::IsArenaPlayable()) return Game::PushSubGameState(Game::ARENA_UI_POPUP_STATE);
    const std::string wait = Util::TimeStampToTimeString(RankData::Instance().league.UntilSettled());
    ToastPopupMessege(LocalizedText::Get("Common_NoticeWeeklyRankingDeadLine", wait));
}

}  // namespace gh
