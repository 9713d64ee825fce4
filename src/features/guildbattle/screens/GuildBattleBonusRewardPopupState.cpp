#include "features/guildbattle/screens/GuildBattleBonusRewardPopupState.h"

#include <algorithm>

#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "ui/QFSound.h"
#include "ui/widgets/PrizeBox.h"
#include "ui/widgets/TouchBox.h"

namespace gh {
namespace {

const PopupClass<GuildBattleBonusRewardPopupState> registered("Guild/Popup_GBRewardWeekGet");

// The three best leagues share the finest.
int BoxOf(int32_t league) {
    constexpr int32_t kWithFinest = 6;
    return 7 - std::clamp(league, 1, kWithFinest);
}

}  // namespace

void GuildBattleBonusRewardPopupState::Start() {
    QFSound::PlaySE("General_PopUp_Good");
    StartRoutine(Present());
}

// Only the first thing is shown.
Routine GuildBattleBonusRewardPopupState::Present() {
    std::vector<QFGoodsTypeInstance> goods = given.goods;
    if (goods.size() > 1) goods.resize(1);
    co_await Get<PrizeBox>("RewardFrame").Present(BoxOf(given.league), std::move(goods));
    co_await Get<TouchBox>("RewardFrame").Touched();
    Close();
}

void GuildBattleBonusRewardPopupState::End() {
    GuildBattleMapUIPopupState::GoOnWithCheck();
}

}  // namespace gh
