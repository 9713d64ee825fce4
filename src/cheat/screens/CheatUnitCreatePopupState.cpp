/*
 * Builds a hero on the client as a preview and asks the server to make one like it. Choose is
 * where each preview comes from: Start calls it for the first kind, the list for a tapped one, and
 * the toggle for the current kind again. Make sends the preview as it stands, and End lets go of
 * it.
 */
#include "cheat/screens/CheatUnitCreatePopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "cheat/requests/CheatRequests.h"
#include "cheat/screens/CheatHeroInfoPanel.h"
#include "data/schema/GeneralRows.h"
#include "engine/controls/Toggle.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/requests/QFReqUnitList.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<CheatUnitCreatePopupState> heroMaker("Cheat/Popup_CheatUnitCreate");

constexpr std::string_view kKinds = "Popup/Heroes", kGrown = "Popup/Grown_Button";

// The order counts: UnitMaxLv is asked of a hero that already has its final quality, powerup and
// breakouts, and MAX_EXP of one that already has its max_lv.
void Grow(QFUnitInstance& hero) {
    const GeneralProtocol& general = *Game::RSC().general;
    hero.quality_now = general.unit_quality_limit;
    hero.powerup_lv = general.unit_powerup_limit;
    hero.SetBreakout_Cnt(general.max_breakout_cnt);
    hero.max_lv = hero.UnitMaxLv();
    hero.SetExp(hero.MAX_EXP());
}

}  // namespace

CheatHeroInfoPanel& CheatUnitCreatePopupState::Info() const {
    return Get("Popup/Info").GetOrAddComponent<CheatHeroInfoPanel>();
}

void CheatUnitCreatePopupState::Start() {
    std::vector<std::shared_ptr<QFUnitInstance>> kinds;
    for (const auto& [id, row] : Game::RSC().unit->dic) {
        if (QFUnitInstance::canCollection(row.Purpose())) kinds.push_back(UnitManager::FromCatalogue(row, 1));
    }
    Info().init(*this);
    // Choose hands the hero to the panel, so the panel is initialised before it and opened after
    // it. At least one kind must be collectable, or there is no front.
    Choose(kinds.front()->rsc_id);
    Info().open();
    auto& list = Get<UnitScrollList>(kKinds);
    list.SetUnitList(UnitList::Of(kinds));
    list.SetIconInfoTapDelegate([this](const UnitIconInfo& info) {
        QFSound::PlaySE(kClick);
        Choose(info.m_unit->rsc_id);
    });
    // Growth is never undone. The same kind is built afresh, and Choose grows it only if the
    // toggle is on.
    Get<Toggle>(kGrown).onChange.Set(this, [this] { Choose(hero_->rsc_id); });
    BindClick("Popup/Make_Button", &CheatUnitCreatePopupState::Make);
}

void CheatUnitCreatePopupState::End() {
    hero_ = nullptr;
}

void CheatUnitCreatePopupState::Choose(int32_t kind) {
    hero_ = UnitManager::FromCatalogue(Game::RSC().unit->dic.At(kind), 1);
    // This cap holds for a new hero; Grow replaces it with the hero's own.
    hero_->max_lv = Game::RSC().general->master_lv;
    if (Get<Toggle>(kGrown).IsOn()) Grow(*hero_);
    Info().SetUnit(hero_);
    Info().update();
}

// The reply tells nothing, so the player's heroes are asked for.
void CheatUnitCreatePopupState::Make() const {
    // The callback captures nothing of the popup, so it may run after the popup has closed.
    QFNetwork::RequestPacket<QFReqCheatUnitCreate>(hero_.get())->delSuccessCallback = [](const QFNetResult& result) {
        if (!result.isSucces) return;
        QFNetwork::RequestPacket<QFReqUnitList>();
        GameUI::ToastPopupMessege("The hero is yours.");
    };
}

}  // namespace gh
