#include "ui/ScreenBars.h"

#include "app/Game.h"
#include "lobby/GameUIResourceBar.h"
#include "lobby/GameUIVillage.h"
#include "ui/GameUI.h"
#include "ui/ScreenPart.h"

namespace gh {
namespace {

constexpr ScreenBars::ShowPoints kPointsOfSomeScreens[] = {
    GameUI::SetVisibleAutoPlayPUI,      GameUI::SetVisibleFPUI,
    GameUI::SetVisibleHonorPointUI,     GameUI::SetVisibleGuildPointUI,
    GameUI::SetVisiblePowerupStoneUI,   GameUI::SetVisibleBlessPowerStoneUI,
    GameUI::SetVisibleTranscendStoneUI, GameUI::SetVisibleEquipMaxPowerupUI,
    GameUI::SetVisiblePetPUI,           GameUI::SetVisibleHatchingStoneUI,
    GameUI::SetVisibleFarmingPUI,       GameUI::SetVisibleGodEquipFarmingPUI,
    GameUI::SetVisibleAdvancesFarmingP, GameUI::SetVisibleCostumePointUI,
    GameUI::SetVisibleCardCore,         GameUI::SetVisibleCardInstant,
    GameUI::SetVisibleCardRepairKit,
};

}  // namespace

void ScreenBars::Show() const {
    const GameObject* common = GameUI::uiCommonUI();
    if (!common) return;
    GameUI::SetActiveGUI_ON_PLAY_STATE(village);
    GameUI::SetVisibleInfoUI(goods, frame, !titleKey.empty());
    if (!titleKey.empty()) ObjectPart(common->Get("InfoUIGroup/UItitle")).SetTextById("Text", titleKey);
    GameUI::SetVisibleEnergyUI(energy);
    GameUI::SetVisibleBPUI(energy);
    for (const ShowPoints show : kPointsOfSomeScreens) show(false);
    for (const ShowPoints show : points) show(true);
}

void ScreenBars::ShowThoseOfGameState() {
    if (Game::GameState == Game::PLAY_STATE) ScreenBars{.village = true}.Show();
    if (Game::GameState == Game::BATTLE_STATE) ScreenBars{.goods = false}.Show();
}

}  // namespace gh
