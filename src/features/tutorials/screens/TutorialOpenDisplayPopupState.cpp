#include "features/tutorials/screens/TutorialOpenDisplayPopupState.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "features/tutorials/TutorialManager.h"
#include "ui/widgets/AniEvent.h"

namespace gh {
namespace {

const PopupClass<TutorialOpenDisplayPopupState> registered("Popup_Tutorial");

using Feature = TutorialOpenType;

constexpr struct {
    Feature type;
    std::string_view icon, titleKey, buttonKey;
} kNews[] = {
    {Feature::News, "Forced", "TutorialOpenDisplayPopupState_ExistNewsAtVillage", "Common_Move"},
    {Feature::HardMode, "HardMode", "TutorialOpenDisplayPopupState_ExistNewsAtVillage", "Common_Confirm"},
    {Feature::BlackMarket, "Blackmarket", "TutorialOpenDisplayPopupState_HasArrivedBlackMarket", "Common_Confirm"},
    {Feature::PointMarket, "Pointmarket", "TutorialOpenDisplayPopupState_HasArrivedPointMarket", "Common_Confirm"},
    {Feature::Artifact, "Artifact", "TutorialOpenDisplayPopupState_HasOpendArtifact", "Common_Confirm"},
    {Feature::TowerHard, "Forced", "TutorialOpenDisplayPopupState_ExistNewsAtVillage", "Common_Confirm"},
    {Feature::Card, "Card", "TutorialOpenDisplayPopupState_HasOpendCard", "Common_Confirm"},
};

}  // namespace

void TutorialOpenDisplayPopupState::OpenPopup(TutorialOpenType type, std::function<void()> callback) {
    if (Game::IsStackedSubGameState(kId)) return;
    Game::Push<TutorialOpenDisplayPopupState>({type, std::move(callback)});
}

void TutorialOpenDisplayPopupState::Start() {
    const auto& news = *std::ranges::find(kNews, given.open_mode, &std::remove_cvref_t<decltype(kNews[0])>::type);
    SetTextById("02Frame/01Text_UserLevel", news.titleKey);
    for (GameObject* icon : Get("Icon").Children()) icon->SetActive(icon->name == news.icon);

    for (const std::string_view button : {"Button", "ButtonTower"}) {
        SetActive(button, false);
        SetTextById(std::string(button) + "/Button_Input/ButtonText_YES", news.buttonKey);
    }
    BindClick("Button/Button_Input", &TutorialOpenDisplayPopupState::OnConfirmButton);
    BindClick("ButtonTower/Button_Input", &TutorialOpenDisplayPopupState::OnContinueButton);

    Get<ParticleSystem>("particle_center_once").Play();
    Get<AniEvent>("").SetRoutine([this] { ShowButton(); });
    Get<Animation>("").Play("Popup_Tutorial");
}

void TutorialOpenDisplayPopupState::ShowButton() const {
    Get<ParticleSystem>("particle_center_loop").Play();
    SetActive(given.open_mode == Feature::TowerHard ? "ButtonTower" : "Button", true);
}

void TutorialOpenDisplayPopupState::OnConfirmButton() {
    CloseAndRun(given.callback);
}

void TutorialOpenDisplayPopupState::OnContinueButton() {
    TutorialManager::ClearProcessQueue();
    Close();
}

}  // namespace gh
