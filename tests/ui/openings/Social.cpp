#include "../SampleOpening.h"
#include "features/social/screens/PostGetAllPopupStage.h"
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

}  // namespace
}  // namespace gh
