/*
 * Switches the result's buttons between the manual group and the auto-repeat countdown.
 * StartCountdown makes repeating Active and starts a routine that plays again after an undisturbed
 * wait. Every way out, whether the wait ends or repeating is stopped, goes through
 * StopAutoRepeatBattleUI, which brings the manual buttons back.
 */
#include "battle/result/ResultButtonBar.h"

#include <utility>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/HudObjects.h"
#include "battle/result/BattleResult.h"
#include "battle/result/GameUIReplay.h"
#include "battle/result/ReplayNeeds.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/Button.h"
#include "engine/controls/SpriteText.h"
#include "ui/Undisturbed.h"

namespace gh {

void ResultButtonBar::ResultButtonControlIsEnabled(bool enabled) const {
    for (const std::string_view button : {kExit, kReplay, kStop}) panel_.Enable(button, enabled);
}

void ResultButtonBar::ShowCountdownGroup(bool show) const {
    Hud::SetActive(panel_.FindOptional(kCountdownGroup), show);
    Hud::SetActive(panel_.FindOptional(kManualGroup), !show);
}

void ResultButtonBar::ShadeReplayWithoutTries() const {
    // While repeating, the shade stays off even when no tries are left.
    Hud::SetActive(panel_.FindOptional("08Button/02Button/Button_Replay/Frame_Black"),
                   !BattleSpeed::IsRepeating() && !ReplayNeeds::HasTry(Battle::CurrentStage()));
}

// --- Auto-repeat

void ResultButtonBar::StartCountdown() {
    // The state is set before the routine starts, because the wait takes IsRepeating as a
    // condition.
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::Active);
    countdown_ = Game::Instance()->StartRoutine(waitThreeSec());
}

void ResultButtonBar::StopCountdown() {
    // The handle is emptied before the routine is stopped, so a second call finds nothing left to
    // stop.
    std::exchange(countdown_, nullptr).Stop();
}

Routine ResultButtonBar::waitThreeSec() {
    co_await Until(Undisturbed(3, nullptr, BattleSpeed::IsRepeating,
                               panel_.FindOptional<SpriteText>("08Button/03Button/Count/Text_Button_Replay")));
    // Repeating may have been switched off during the wait, so it is asked again before the next
    // battle.
    if (BattleSpeed::IsRepeating()) GameUI::RepeatBattle();
    StopAutoRepeatBattleUI();
}

void ResultButtonBar::StopAutoRepeatBattle() {
    // The state goes first, since the shading in the UI part reads it.
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
    StopAutoRepeatBattleUI();
}

void ResultButtonBar::StopAutoRepeatBattleUI() {
    // Once the panel's root is gone there are no buttons to restore, and the countdown handle is
    // left as it is.
    if (!panel_.RootObj()) return;
    ResultButtonControlIsEnabled(true);
    ShowCountdownGroup(false);
    StopCountdown();
    ShadeReplayWithoutTries();
    if (auto* replay = panel_.FindOptional<Button>(kReplay)) replay->SetLook(ButtonLook::NORMAL);
}

}  // namespace gh
