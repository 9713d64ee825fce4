/*
 * Opens the result screen that suits the battle's mode and takes it down again. StartBattleResult
 * chooses the scene by dungeon category, and OpenPanel ties it to the battle's root. That root,
 * battleObject, doubles as the sign that the result is still up: steps made by WhileShown check
 * it, and ClearResult and UnsetScene drop it. For auto-repeat, StartNextRun keeps a routine
 * waiting, and LeaveUnlessRepeated ends the battle only when none is.
 */
#include "battle/result/BattleResult.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/BattleTutorial.h"
#include "battle/loop/HudObjects.h"
#include "battle/result/GameUIReplay.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/Battlefield.h"
#include "core/UtilScene.h"
#include "data/schema/DungeonRows.h"
#include "features/chat/QFChatUI.h"
#include "features/worldraid/screens/WorldRaidMissionBonusRewardPopupState.h"
#include "ui/Undisturbed.h"

namespace gh {

void BattleResult::StartBattleResult() {
    using enum DUNGEON_CATEGORY;
    Battle::Instance()->tutorial.ShowTutorialSkipButton(false);  // The fight is over.
    switch (Battle::CurrentStage().DungeonCategory()) {
        // The scene has to stand before its first step is entered.
        case NORMAL: SetSceneForNormal(); return SetAniState(RESULT_ANI_STATE::BASE);
        case TOWER_OF_TREASURE:
        case SKY_CASTLE: return SetSceneForTower();
        case PVP:
        case GUILD: return SetSceneForPVP();
        case WORLD_BOSS: return SetSceneForWorldBoss();
        case EQUIPMENT:
        case JEWEL:
        case GOD_EQUIPMENT:
        case EVENT:
        case ADVANCE: return SetSceneForEquipJewel();
        case PET: return SetSceneForPet();
        case RUNE: return SetSceneForRune();
        case WORLD_RAID: return WorldRaidMissionBonusRewardPopupState::OnOpen();
        // Other categories build no scene here and go straight to the first step.
        default: return SetAniState(RESULT_ANI_STATE::BASE);
    }
}

void BattleResult::OpenPanel(std::string_view path) {
    battleObject = Battlefield::Running().Root();
    panel.resultUIObject = Hud::Find(battleObject, path);
    Hud::SetActive(panel.resultUIObject, true);
    QFChatUI::UpdateNotifyFrame();
}

BattleResult::Step BattleResult::WhileShown(void (BattleResult::*step)()) {
    // The step may be called much later, so it checks both that the result still exists and that
    // its screen has not been dropped.
    return [result = Ref(*this), step] {
        if (result && result->battleObject) (result.get()->*step)();
    };
}

void BattleResult::UpdateBattleResult() {
    if (Battle::CurrentStage().DungeonCategory() == DUNGEON_CATEGORY::NORMAL) panel.ShowEnergy();
}

void BattleResult::ShowToNextStageIndicator(bool show) const {
    GameObject* button = panel.FindOptional("Button/Button_NextStage");
    if (!button) return;
    // The old arrow goes first in either case, so repeated calls leave one arrow at most, and
    // false simply removes it.
    if (GameObject* old = button->FindOptional("GuideArrow")) old->DestroyImmediate();
    if (!show) return;

    GameObject& arrow = Util::CreateObjectFromPrefab("Prefabs/GuideArrow");
    arrow.name = "GuideArrow";
    Hud::Attach(&arrow, button, {0, -20, -1});
    Util::SetLayer_ChildrenObjects(arrow, button->layer);
}

void BattleResult::StartNextRun() {
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::Active);
    nextRun_ = Game::Instance()->StartRoutine(Repeat());
}

Routine BattleResult::Repeat() {
    co_await Until(Undisturbed(0, nullptr, BattleSpeed::IsRepeating));
    // Asked again after the wait, because auto-repeat may have been switched off in the meantime.
    if (BattleSpeed::IsRepeating()) GameUI::RepeatBattle();
}

// No step runs under a popup, so what keeps the next battle from beginning can be read first.
void BattleResult::LeaveUnlessRepeated() {
    // While the routine runs, the next battle is about to begin, and leaving now would get in its
    // way.
    if (!nextRun_.IsRunning()) Battlefield::Running().BattleEnd();
}

void BattleResult::StopGoingOn() {
    // The next battle can come from the waiting routine or from the buttons' countdown, so both
    // are stopped.
    nextRun_.Stop();
    buttons.StopCountdown();
}

void BattleResult::ClearResult() {
    // The routines stop before the panel they might still use is released.
    levelup_.Stop();
    StopGoingOn();
    panel.Release();
    battleObject = nullptr;
}

void BattleResult::UnsetScene() {
    // This makes later WhileShown steps do nothing, but unlike ClearResult it stops no routine.
    battleObject = nullptr;
    rewardRow.UnsetRewardItemSprites();
}

}  // namespace gh
