#include "features/parties/screens/TeamManageTabPanel.h"

#include "app/Game.h"
#include "engine/scene/ComponentKind.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/parties/screens/PartyPositionTabPanel.h"

namespace gh {

namespace {

const TemplateComponent<TeamManageTabPanel> registered("TeamManageTabPanel");

}  // namespace

void TeamManageTabPanel::init(PopupState& hall) {
    AbstractTabPanel::init(hall);
    partyPanel = Get("02Right_Party").GetOrAddComponent<PartyPositionTabPanel>();
    partyPanel->init(*this);
}

void TeamManageTabPanel::open() {
    AbstractTabPanel::open();
    partyPanel->open();
    Game::Popup<HeroPubUIPopupState>().UpdateTipText(HeroPubUIPopupState::TAB_PANEL_TYPE::TEAM_PANEL, 0);
}

void TeamManageTabPanel::update() {
    partyPanel->update();
}

void TeamManageTabPanel::hide() {
    partyPanel->hide();
    AbstractTabPanel::hide();
}

UnitScrollList* TeamManageTabPanel::UnitList() const {
    return Game::Popup<HeroPubUIPopupState>().UnitList();
}

std::shared_ptr<QFUnitInstance> TeamManageTabPanel::SelectedUnit() const {
    return Game::Popup<HeroPubUIPopupState>().SelectedUnit();
}

}  // namespace gh
