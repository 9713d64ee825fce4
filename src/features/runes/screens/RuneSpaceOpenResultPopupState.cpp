#include "features/runes/screens/RuneSpaceOpenResultPopupState.h"

#include "app/Game.h"
#include "features/heroes/UnitIcon.h"
#include "features/runes/screens/RuneSpaceOpenPopupState.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<RuneSpaceOpenResultPopupState> registered("Popup_RuneSpaceResult");

}  // namespace

void RuneSpaceOpenResultPopupState::OnOpen(const std::shared_ptr<QFUnitInstance>& hero) {
    if (hero) Game::Push<RuneSpaceOpenResultPopupState>({hero});
}

void RuneSpaceOpenResultPopupState::Start() {
    QFSound::PlaySE("request05");
    Get<UnitIcon>("Popup/01HeroIcon").SetUnit(given.m_unit);
    BindClick("Popup/BT_OK", &RuneSpaceOpenResultPopupState::CommonClose);
}

void RuneSpaceOpenResultPopupState::CommonClose() {
    Game::EndSubGameState(RuneSpaceOpenPopupState::kId);
    Close();
}

}  // namespace gh
