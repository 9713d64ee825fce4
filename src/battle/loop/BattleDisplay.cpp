#include "battle/loop/BattleDisplay.h"

#include "battle/loop/Battle.h"
#include "battle/loop/BattleBanners.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BoardPicking.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/presentation/hud/BattleSkillGuide.h"
#include "battle/squads/BattleSquad.h"
#include "core/UtilUI.h"
#include "engine/controls/Control.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/text/Format.h"
#include "engine/words/Says.h"
#include "ui/LocalizedText.h"

namespace gh {

BattleHUDKind BattleDisplay::HUDKind() {
    return Battle::IsTutorialBattle() ? BattleHUDKind::TutorialBoss : Battle::Kind().hud;
}

GameObject* BattleDisplay::FindInCommonHUD(std::string_view path) const {
    return Hud::Find(Hud::Find(battle.bundle.battleHUDObject, "Common"), path);
}

GameObject* BattleDisplay::FindInKindHUD(std::string_view path) const {
    if (battle.IsTutorialBattle() || battle.Kind().hud == BattleHUDKind::None) return nullptr;
    return Hud::Find(Hud::Find(battle.bundle.battleHUDObject, NameOf(battle.Kind().hud)), path);
}

// --- The groups of a kind

void BattleDisplay::HideUpperHUD_ByBattleType(bool bHide) {
    battle.hud.HideUpperHUD(HUDKind(), bHide);
}

void BattleDisplay::HideBattlePresentation_ByBattleType(bool bHide) {
    if (!battle.IsTutorialBattle()) battle.hud.HideBattlePresentation(HUDKind(), bHide);
}

void BattleDisplay::HideBattleResultUI_ByBattleType(bool bHide) {
    if (!battle.IsTutorialBattle()) battle.hud.HideBattleResultUI(HUDKind(), bHide);
}

void BattleDisplay::SetStageBoard() {
    using enum BattleHUDKind;
    const Stage& stage = battle.CurrentStage();
    const auto write = [&](std::string_view format) {
        const std::string text = Format(format, stage.field_name, battle.WaveIndex() + 1, stage.wave_cnt);
        GameObject* board = Hud::Find(FindInKindHUD("StageBoard"), "Text");
        Util::SetUITextByText(board, "", text);
        if (board)
            Says::On(*board, Format(stage.wave_cnt > 1 ? "{0}, wave {1} of {2}" : "{0}", stage.field_name,
                                    battle.WaveIndex() + 1, stage.wave_cnt));
    };
    switch (HUDKind()) {
        case Normal: return write("{0} {1}/{2}");
        case EquipJewel:
        case Pet:
        case Rune: return write("{0}  {1}/{2}");
        case Tower: write(stage.wave_cnt >= 2 ? "{0}  {1}/{2}" : "{0}"); return battle.hud.SetTowerOfTreasureUpperHUD();
        case WorldRaid: return battle.banners.SetWaveLevelText();
        default: return;
    }
}

// --- The common buttons

void BattleDisplay::HideSkillBtn(bool bHide) {
    Hud::HideGroup(FindInCommonHUD("BattleSkillIconUI"), bHide, HorizontalEdge::Center, VerticalEdge::Bottom);
}

void BattleDisplay::HideSpeedBtn(bool bHide) {
    if (battle.IsTutorialBattle()) return;
    Hud::HideGroup(FindInCommonHUD("ConfigureButtons"), bHide, HorizontalEdge::Left, VerticalEdge::Top);
}

void BattleDisplay::HideConfiqureButtons(bool bHide) {
    Hud::SetActive(battle.hud.configureButtons, !bHide);
}

void BattleDisplay::ContinualButtonControlIsEnabled(bool onoff) {
    const BattleHUD& hud = battle.hud;
    for (const GameObject* face : {hud.speedX1, hud.speedX2, hud.speedX3, hud.fAUTO, hud.sAUTO, hud.oFF,
                                   hud.autoRepeatOnObj, hud.autoRepeatOffObj}) {
        if (Control* button = face ? Control::On(*face) : nullptr) button->SetControlIsEnabled(onoff);
    }
}

void BattleDisplay::SetBattleStart(bool show) {
    Hud::SetActive(battle.hud.startButton, show);
}

void BattleDisplay::PromptStart(bool show) {
    GameObject* prompt = battle.hud.startPrompt;
    show &= !battle.IsTutorialBattle();  // The prologue itself says what to tap, and when.
    if (!prompt || prompt->ActiveSelf() == show) return;
    std::string text = LocalizedText::Get(battle.boards.IsAllowed() ? "Common_startBattleByUseSkillPressStart"
                                                                    : "FirstBattleProcess_useSkill");
    if (Battle::AutoBattleStart == AutoStartState::SkillAuto)
        text += "\n" + LocalizedText::Get(Battle::Kind().KeepsFullAuto() ? "Battle_OnlyFullAutoBegins"
                                                                         : "Battle_FullAutoBeginsOnce");
    Util::SetUITextByText(prompt, "", text);
    prompt->SetActive(show);
}

// --- Over the units

void BattleDisplay::HideBSUIs(bool bHide) {
    battle.heroSquad.HideBSUIs(bHide);
    battle.enemySquad.HideBSUIs(bHide);
}

void BattleDisplay::HideSkillGuide() {
    if (BattleSkillGuide::IsUseSkillGuideUI()) BattleSkillGuide::Hide(true);
}

void BattleDisplay::EndSkillGuide() {
    HideSkillGuide();
    BattleSkillGuide::UnsetSkillGuide();
}

}  // namespace gh
