#include "features/arena/screens/ArenaBoxInfoPopupState.h"

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RewardRows.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

const PopupClass<ArenaBoxInfoPopupState> registered("Popup_ArenaBoxInfo");

struct BoxContentRow : ScreenComponent<> {
    void Show(const RewardDataInfo* content) {
        GoodsPicture::On(Object()).Show(content->type, content->rsc_id);
        GameUI::ItemSimpleSummaryByImg(&Object(), content->type, content->rsc_id);
    }
};

}  // namespace

void ArenaBoxInfoPopupState::Start() {
    constexpr int kBoxes = 3;
    for (int box = 1; box <= kBoxes; ++box) SetRewardInfo(box);
}

void ArenaBoxInfoPopupState::SetRewardInfo(int box) const {
    constexpr int32_t kArenaBoxes = 1;
    const RewardDataGroup* group = Game::RSC().reward_data->GetGroup(kArenaBoxes, box);
    if (!group) return;
    std::vector<const RewardDataInfo*> contents;
    for (const RewardDataInfo& content : group->tList) contents.push_back(&content);
    Records<BoxContentRow>(Format("05RewardInfo/Items_{0}", box)).Show(std::move(contents));
}

}  // namespace gh
