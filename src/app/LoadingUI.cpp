#include "app/LoadingUI.h"

#include "engine/controls/ProgressBar.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/SceneSingleton.h"
#include "engine/text/Format.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

const TemplateComponent<LoadingUI> registered("LoadingUI");

constexpr int kTipsOfAKind = 4;
constexpr float kPopupDepthWhileLoading = -7500;

}  // namespace

void LoadingUI::ShowLoading(GAME_STATE next) {
    LoadingUI& screen = *SceneSingleton<LoadingUI>();
    // The tips take turns: a draw of chance here would change the course of the battle that follows.
    const std::string_view kind = next == GAME_STATE::PLAY_STATE ? "Village" : "Battle";
    screen.tip_->SetText(LocalizedText::Get(Format("LoadingUI_{0}Tip{1}", kind, screen.tipsShown_++ % kTipsOfAKind)));
    SetProgrss(0);
    screen.SetShown(true);
}

void LoadingUI::SetProgrss(float value) {
    LoadingUI& screen = *SceneSingleton<LoadingUI>();
    const float share = Clamp01(value);
    screen.bar_->value = share;
    screen.percentage_->SetText(Format("{0}%", RoundToInt(share * 100)));
}

void LoadingUI::HideLoading() {
    SceneSingleton<LoadingUI>()->SetShown(false);
}

void LoadingUI::SetShown(bool shown) {
    page_->SetActive(shown);
    GameUI::m_bLoadingScreenHide = !shown;
    GameUI::uiModelessPopupUIs()->localPosition.z = shown ? kPopupDepthWhileLoading : 0;
}

void LoadingUI::Fields(FieldList& field) {
    field("page", page_);
    field("tip", tip_);
    field("bar", bar_);
    field("percentage", percentage_);
}

}  // namespace gh
