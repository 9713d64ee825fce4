#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/costumes/screens/HeroCostumePopupState.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/UnitInfoDetailPopupState.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/heroes/screens/UnitTotalInfoPopupState.h"

namespace gh {
namespace {

const SampleOpening offeredHero(Game::UNIT_INFO_POPUP_STATE, [] {
    Game::Push<UnitInfoPopupState>({.m_unit = UnitManager::GetUnit(101, kAnyOwner),
                                    .okactionCB = [] { Game::PopSubGameState(); },
                                    .buyKey = "Common_Gacha"});
});

const SampleOpening heroDetails(Game::UNIT_INFO_DETAIL_POPUP_STATE,
                                [] { UnitInfoDetailPopupState::OnOpen(UnitManager::GetUnit(112, kAnyOwner), {}); });

const SampleOpening heroWhole(Game::UNIT_TOTAL_INFO_POPUP_STATE,
                              [] { UnitTotalInfoPopupState::OnOpen(UnitManager::GetUnit(112, kAnyOwner), {}); });

const SampleOpening heroCostumes(Game::HERO_COSTUME_POPUP_STATE, [] { HeroCostumePopupState::OnOpen(112); });

}  // namespace
}  // namespace gh
