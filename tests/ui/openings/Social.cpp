#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/heroes/UnitManager.h"
#include "features/social/screens/PostGetAllPopupStage.h"
#include "features/social/screens/PostHeroPopups.h"
#include "features/social/screens/PostPopupState.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

const SampleOpening mailbox(SUB_GAME_STATE::POST_POPUP_STATE, [] {
    PostPopupState::InitMsgDic("ENG");
    PostPopupState::OpenPopup(PostPopupState::POST_TAB_TYPE::ETC);
});

const SampleOpening gotMail(SUB_GAME_STATE::POST_GET_ALL_POPUP, [] {
    PostGetAllPopupStage::OpenPopup({.entries = {{ACTION_POINT, 30}, {GOLD, 12000}, {ACTION_POINT, 10}, {CRYSTAL, 5}}});
});

const SampleOpening heroByMail(SUB_GAME_STATE::POST_HERO_CHECK_POPUP_STATE,
                               [] { Game::Push<PostHeroCheckPopup>({UnitManager::GetUnit(107, kAnyOwner)}); });

const SampleOpening heroShownByMail(SUB_GAME_STATE::POST_HERO_GACHA_DISPLAY_POPUP_STATE, [] {
    Game::Push<PostHeroGachaDisplayPopup>({UnitManager::GetUnit(107, kAnyOwner)});
});

}  // namespace
}  // namespace gh
