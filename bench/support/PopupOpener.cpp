/*
 * Opens a popup through its sample opening where there is one, or else by pushing its state, and
 * after opening and closing waits until input is unlocked.
 */
#include "support/PopupOpener.h"

#include "app/startup/GameTexts.h"
#include "features/social/QFSocial.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/SampleOpening.h"

namespace gh {

void PopupOpener::Open(SUB_GAME_STATE id) {
    const auto sample = SampleOpening::All().find(id);
    sample != SampleOpening::All().end() ? sample->second() : Game::PushSubGameState(id);
    Settle();
}

void PopupOpener::Close() {
    Game::ClearSubGameState();
    GameUI::HideToastPopup();
    Settle();
    // A popup may have led out of the village, where the next one is expected to open.
    if (Game::GameState != Game::PLAY_STATE || !QFSocial::isHome) EnterVillage();
}

void PopupOpener::Settle() {
    RunFor(0.5);
    RunRequests();
    if (!RunUntil([] { return !GameUI::IsLockedInput(); }, 60)) throw Error("the input stays locked");
}

void PopupOpener::EnterVillage() {
    LoadGameTexts(LocalizedText::GetLanguageCode());
    Enter(Game::PLAY_STATE);
}

}  // namespace gh
