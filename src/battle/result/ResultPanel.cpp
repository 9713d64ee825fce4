#include "battle/result/ResultPanel.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/loop/HudObjects.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PlayerRows.h"
#include "engine/animation/AnimationClip.h"
#include "engine/controls/Button.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScreenPlacement.h"
#include "net/QFServerManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

// A little less than the true share, so that a level which is not quite done never reads 100 %.
float ShareOfPlayerLevel(const UserStat& stat) {
    const std::vector<UserLevel>& levels = Game::RSC().user_level->list;
    if (stat.Level() < 1 || stat.Level() > std::ssize(levels)) return 0;
    const UserLevel& level = levels[stat.Level() - 1];
    if (level.exp_for_next_level < 1) return 0;
    const auto gained = static_cast<float>(int64_t{stat.Exp()} - level.exp_floor_this_level);
    return std::max(gained / static_cast<float>(level.exp_for_next_level) - 0.0005f, 0.0f);
}

}  // namespace

// --- Buttons

void ResultPanel::Bind(std::string_view path, std::string_view gameUIOperation) const {
    GameUI::SetMethodUIControls(Find<Button>(path), gameUIOperation);
}

void ResultPanel::Enable(std::string_view path, bool enabled) const {
    if (auto* button = FindOptional<Button>(path)) button->SetControlIsEnabled(enabled);
}

void ResultPanel::Release() {
    if (!resultUIObject) return;
    resultUIObject->ForEachInChildren<Button>([](Button& button) { GameUI::ClearMethodUIControls(&button); },
                                              Inactive::Included);
    resultUIObject = nullptr;
}

// --- Groups

void ResultPanel::Anchor(std::string_view path, HorizontalEdge horizontal, VerticalEdge vertical,
                         Vector2 offset) const {
    GameObject* group = FindOptional(path);
    if (!group) return;
    auto& placement = group->GetOrAddComponent<ScreenPlacement>();
    placement.camera = Game::guiCam;
    placement.horizontal = horizontal;
    placement.vertical = vertical;
    placement.offset = {offset.x, offset.y, 0};
    placement.Place();
}

void ResultPanel::ShowPlayerLevel() const {
    const ObjectPart group(FindOptional("TeamLevelGroup"));
    const UserStat& stat = UserStat::MyStat();
    const bool isAtLimit = stat.Level() >= UserStat::LevelLimit();
    const float share = isAtLimit ? 0 : ShareOfPlayerLevel(stat);

    if (auto* bar = group.Find<ProgressBar>("EXP_bar")) bar->value = share;
    group.SetText("Text_Level", std::to_string(stat.Level()));
    if (!isAtLimit)
        group.SetText("EXP_bar/Text_Exp", Format("{0:F1}%", share * 100));
    else if (QFServerManager::IsChinaServerAndLanguage())
        group.SetTextById("EXP_bar/Text_Exp", "Common_MaxForVorad");
    else
        group.SetText("EXP_bar/Text_Exp", "Max");
}

void ResultPanel::ShowEnergy() const {
    const UserStat& stat = UserStat::MyStat();
    ObjectPart(FindOptional("EnergyGroup"))
        .SetText("Text_Energy", Format("{0}/{1}", stat.Energy(), stat.EnergyDefaultLimit()));
}

void ResultPanel::ShowEnergyMail() const {
    const ObjectPart counter(FindOptional("Button_Post/Count_Frame"));
    const int32_t letters = UserStat::MyStat().APMsgCount;
    counter.SetText("Count_Number", std::to_string(letters));
    counter.SetActive("", letters > 0);
}

void ResultPanel::ShowTitle() const {
    SetTextById("00Title/Text_Result",
                QFServerManager::IsChinaServerAndLanguage() ? "Common_ResultForVorad" : "BattleResult_Result");
}

// --- Clips

void ResultPanel::Play(std::string_view clip) const {
    Hud::Play(resultUIObject, clip, WrapMode::Once);
}

void ResultPanel::Loop(std::string_view clip) const {
    Hud::Play(resultUIObject, clip, WrapMode::Loop);
}

bool ResultPanel::IsPlaying(std::string_view clip) const {
    return Hud::IsPlaying(resultUIObject, clip);
}

}  // namespace gh
