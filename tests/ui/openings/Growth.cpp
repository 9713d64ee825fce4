#include "../SampleOpening.h"
#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/ShopRows.h"
#include "features/growth/screens/AdvancesFarmingPointSalePopupState.h"
#include "features/growth/screens/AdvancesSoulExchangeAddPopupState.h"
#include "features/growth/screens/AdvancesSoulExchangeDisplayPopupState.h"
#include "features/growth/screens/AdvancesSoulExchangeNoticePopupState.h"
#include "features/growth/screens/AdvancesUnitNoticePopupState.h"
#include "features/growth/screens/EvolutionUIPopupState.h"
#include "features/growth/screens/PowerUpPopupState.h"
#include "features/growth/screens/PowerUpUIPopupState.h"
#include "features/growth/screens/PowerupAutomaticPopupState.h"
#include "features/growth/screens/SalePopupState.h"
#include "features/growth/screens/SkillEnhanceAddPopupState.h"
#include "features/growth/screens/SkillEnhanceDisplayPopupState.h"
#include "features/growth/screens/SkillEnhancePopupState.h"
#include "features/growth/screens/SkillUpgradeDisplayPopupState.h"
#include "features/growth/screens/TranscendPopupState.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "features/growth/screens/UnitSealPopupState.h"
#include "features/heroes/UnitManager.h"

namespace gh {
namespace {

using State = PowerUpReterun::MaterialUnitInfo::PowerUpState;

UnitManager::Hero HeroOf(int64_t id) {
    return UnitManager::GetUnit(id, kAnyOwner);
}

const SampleOpening heroSale(Game::SALE_POPUP, [] { Game::Push<SalePopupState>({.targetUnit = HeroOf(119)}); });

const SampleOpening heroLoss(Game::UNIT_DESTROY_POPUP_STATE, [] {
    Game::Push<UnitDestroyPopupState>({.items = {HeroOf(112), HeroOf(101)},
                                       .tType = HeroLoss::DestroyType::Unit_Mix_Random,
                                       .nValue = 25000,
                                       .onCallBack = [] {}});
});

const SampleOpening heroPowerUp(Game::POWER_UP_POPUP, [] {
    Game::Push<PowerUpPopupState>({.materials = {HeroOf(105), HeroOf(110), HeroOf(116)},
                                   .mingoldCost = 90000,
                                   .maxgoldCost = 1080000,
                                   .onExcutePowerup = [](auto) {},
                                   .automatic = PowerUpQuestion::Automatic{.rules = {.Quality = 6}}});
});

const SampleOpening powerUpShow(Game::POWER_UP_UI_POPUP_STATE, [] {
    Game::Push<PowerUpUIPopupState>(
        {.powerupReturn = {.state_max = 1,
                           .combine_materialList = {{HeroOf(110), State::Success}, {HeroOf(125)}},
                           .targetUnit = HeroOf(140),
                           .changedValues = {{"atk", 12}, {"def", 7}, {"hp", 130}}},
         .onAutomatic = [] {}});
});

const SampleOpening heroTranscendence(Game::TRANSCEND_POPUP, [] {
    Game::Push<TranscendPopupState>({.step = Transcendence::Of(HeroOf(158), HeroOf(133)), .m_yesCallback = [] {}});
});

const SampleOpening transcended(Game::EVOLUTION_UI_POPUP_STATE,
                                [] { Game::Push<EvolutionUIPopupState>({HeroOf(112), {{"lv", 5}}}); });

const SampleOpening awakenedSkill(Game::SKILL_POWERUP_DISPLAY_POPUP_STATE,
                                  [] { Game::Push<SkillUpgradeDisplayPopupState>({HeroOf(112)}); });

const SampleOpening skillEnhancement(Game::SKILL_ENHANCE_POPUP_STATE,
                                     [] { Game::Push<SkillEnhancePopupState>({HeroOf(217), HeroOf(199), [] {}}); });

const SampleOpening enhancedSkill(Game::SKILL_ENHANCE_DISPLAY_POPUP_STATE,
                                  [] { Game::Push<SkillEnhanceDisplayPopupState>({HeroOf(217), 0, 7, 8}); });

const SampleOpening openSkillPoints(Game::SKILL_ENHANCE_ADD_POPUP_STATE,
                                    [] { Game::Push<SkillEnhanceAddPopupState>({HeroOf(217), 0, 7, 8}); });

const SampleOpening sealedHero(Game::UNIT_SEAL_POPUP_STATE, [] {
    Game::Push<UnitSealPopupState>({HeroOf(133), {{QFGoodsType::Type::UNIT_TICKET_FRAGMENT, 15, 70110}}});
});

const SampleOpening soulsToExchange(Game::ADVANCES_SOUL_EXCHANGE_NOTICE,
                                    [] { Game::Push<AdvancesSoulExchangeNoticePopupState>({1}); });

const SampleOpening newSouls(Game::ADVANCES_SOUL_EXCHNAGE_DISPLAY,
                             [] { AdvancesSoulExchangeDisplayPopupState::OnOpen(20022, 6, 1); });

const SampleOpening soulBoxes(Game::ADVANCES_SOULBOX_EXCHANGE_ADD_POPUP_STATE,
                              [] { Game::Push<AdvancesSoulExchangeAddPopupState>({20022}); });

const SampleOpening dungeonEntries(Game::ADVNACES_FARMING_POINT_SALE_POPUP_STATE, [] {
    AdvancesFarmingPointSalePopupState::OnOpen(&*std::ranges::find(Game::RSC().shop->list, 30011, &Shop::id));
});

const SampleOpening advanceStep(Game::ADVANCES_UNIT_NOTICE_POPUP_STATE,
                                [] { Game::Push<AdvancesUnitNoticePopupState>({12001, 106}); });

const SampleOpening powerUpRules(Game::POWERUP_AUTOMATIC_POPUP_STATE,
                                 [] { Game::Push<PowerupAutomaticPopupState>({.quality = 6}); });

}  // namespace
}  // namespace gh
