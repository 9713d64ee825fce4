#include "features/runes/screens/RuneInfoPopupState.h"

#include <utility>

#include "app/Game.h"
#include "features/items/ItemDB.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/screens/RuneSheet.h"

namespace gh {
namespace {

const PopupClass<RuneInfoPopupState> registered("Popup_RuneInfoUI");

}  // namespace

void RuneInfoPopupState::OpenPopup(Rune rune, PopupPosition position, CloseAction onClose) {
    Open(std::move(rune), {Btn_Type::OK, position, std::move(onClose), {}});
}

void RuneInfoPopupState::OpenPopupBuy(Rune rune, PopupPosition position, CloseAction onBuy) {
    Open(std::move(rune), {Btn_Type::YesNo, position, {}, std::move(onBuy)});
}

void RuneInfoPopupState::Open(Rune rune, Opening opening) {
    if (!rune) return;
    Game::EndSubGameState(kId);
    Game::Popup<RuneInfoPopupState>().m_rune = std::move(rune);
    Game::Push<RuneInfoPopupState>(std::move(opening));
}

void RuneInfoPopupState::ForgetOpening() {
    GoodsInfoPopupState::ForgetOpening();
    m_rune = nullptr;
}

void RuneInfoPopupState::Start() {
    GoodsInfoPopupState::Start();
    BindClose("Silence");
    Observe(ItemDB::Instance());
    UpdateUI();
}

void RuneInfoPopupState::UpdateUI() const {
    RuneSheet::Show(ObjectPart(Get("Popup")), m_rune);
}

void RuneInfoPopupState::UpdateItemDB_ChangeStatus(QFElementSO* item) {
    if (item == m_rune.get()) UpdateUI();
}

}  // namespace gh
