#include "features/worldraid/screens/WorldRaidBonusRewardPopupState.h"

#include "data/schema/RaidRows.h"
#include "features/worldraid/screens/WorldRaidRewardPopupState.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

const PopupClass<WorldRaidBonusRewardPopupState> registered("WorldRaid/Popup_WorldRaidBonusReward");

struct WorldRaidBonusListItem : ScreenComponent<> {
    void Show(const QFGoodsTypeInstance& goods) {
        Get<GoodsLine>("").Show(goods);
        GameUI::ItemSimpleSummaryByImg(Find("Icon"), goods.GoodsType, goods.GoodsRSCID);
    }
};

}  // namespace

void WorldRaidBonusRewardPopupState::Start() {
    SetTextById("01Title/Text_Title", Format("WorldRaidBonusRewardPopupState_BoxName_{0}", given->rsc_id));
    Records<WorldRaidBonusListItem>("RewardList").Show(WorldRaidRewardPopupState::BonusesOf(*given));
}

}  // namespace gh
