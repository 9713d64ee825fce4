#include "features/arena/screens/ArenaRefreshListPopupState.h"

#include "app/Game.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/arena/screens/ArenaVersusListPanel.h"
#include "features/shop/GameUIShop.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

const PopupClass<ArenaRefreshListPopupState> registered("Popup_ArenaRefresh");

}  // namespace

int32_t ArenaRefreshListPopupState::SecondsUntilFree() {
    const int64_t drawn = GeneralData::GetGeneralData().arenaInfo.arena_refresh_list_expire_time;
    return static_cast<int32_t>(drawn + Game::RSC().general->arena_refresh_term_pvp_list -
                                QFNetwork::EstimatedCurrentServerTime());
}

void ArenaRefreshListPopupState::Start() {
    Get<CurrencyText>("Popup867x378/Confirm_Button/Cost")
        .SetCost(QFGoodsType::Type::CRYSTAL, Game::RSC().general->arena_refresh_cost_pvp_list);
    BindClick("Popup867x378/Confirm_Button", &ArenaRefreshListPopupState::OnConfirmButton);
    UpdateTimer();
}

void ArenaRefreshListPopupState::UpdateTimer() const {
    const int32_t left = SecondsUntilFree();
    SetActive("Popup867x378/Confirm_Button/Cost", left >= 1);
    if (left >= 1)
        SetTextById("Popup867x378/Text_Record", "ArenaRefreshListPopupState_RemainRefreshTime", left % 3600 / 60,
                    left % 60);
    else
        SetTextById("Popup867x378/Text_Record", "ArenaRefreshListPopupState_NoChargeRefresh");
}

void ArenaRefreshListPopupState::OnConfirmButton() {
    const bool canPay = UserStat::MyStat().Crystal() >= Game::RSC().general->arena_refresh_cost_pvp_list;
    const bool isFree = SecondsUntilFree() < 1;
    Close();
    if (isFree || canPay) return ArenaVersusListPanel::AskForNewOpponents();
    GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
}

}  // namespace gh
