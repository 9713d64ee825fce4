/*
 * Fills a popup with one list: first what single floors pay, then what three further conditions
 * pay. Start walks the given floors in order, lets LineOfFloor turn the listed ones into rows, and
 * has AddConditions append three more from the reward of the first floor. Both kinds travel as
 * RewardLine, and TowerRewardRow picks its layout by the isAdditional flag.
 */
#include "features/tower/screens/TowerDungeonRewardPopupState.h"

#include "app/Game.h"
#include "data/schema/TowerRows.h"
#include "features/tower/TowerInfoDB.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {

namespace {

using Goods = QFGoodsType::Type;

const PopupClass<TowerDungeonRewardPopupState> registered("Popup_TowerDungeonReward");

struct RewardLine {
    std::string condition;
    Goods picture = Goods::NONE;
    int32_t pictureId = 0;
    std::string reward;
    bool isAdditional = false;

    bool operator==(const RewardLine&) const = default;
};

// A row holds two layouts. isAdditional switches one on and the other off, and the amount goes
// into the text of the one that shows. Both are set at every Show, so a row that held the other
// kind before comes out right.
struct TowerRewardRow : ScreenComponent<> {
    void Show(const RewardLine& line) {
        SetText("Text_Stage", line.condition);
        SetActive("Text_Reward", !line.isAdditional);
        SetActive("Reward_Bonus", line.isAdditional);
        SetText(line.isAdditional ? "Reward_Bonus/Text_Reward" : "Text_Reward", line.reward);
        GoodsPicture::On(Get("IconFrame/Icon")).Show(line.picture, line.pictureId);
    }
};

std::string Amount(int32_t type, int32_t amount, int32_t id) {
    return QFGoodsTypeInstance::GetCountedName(Goods{type}, amount, id);
}

// Hell has ten floors, and each is listed; of the others the first, the fifth and every tenth.
RewardLine LineOfFloor(const TowerFloor& floor, bool isHell) {
    // Outside hell the listed floors below ten, 1 and 5, take the first wording. Floors 10, 20 and
    // so on take the second, and so do the floors of hell.
    const bool isEarly = !isHell && floor.floor < 10;
    // Start calls this for floors that have a reward, so the pointer may be followed here.
    const TowerReward& reward = *floor.reward;
    return {.condition = LocalizedText::Get(
                isEarly ? "TowerDungeonRewardPopupState_TowerReward2" : "TowerDungeonRewardPopupState_TowerReward3",
                floor.floor),
            .picture = Goods{reward.reward_type},
            .pictureId = reward.reward_id,
            .reward = Amount(reward.reward_type, reward.reward_qty, reward.reward_id)};
}

void AddConditions(std::vector<RewardLine>& lines, const TowerReward& reward, bool isHell) {
    constexpr std::string_view kStarLimits[] = {"TowerDungeonRewardPopupState_UsingSixQuatliyBelow",
                                                "TowerDungeonRewardPopupState_UsingFiveQuatliyBelow",
                                                "TowerDungeonRewardPopupState_UsingFourQuatliyBelow"};
    const std::string amounts[] = {Amount(reward.reward_type_1, reward.reward_qty_1, reward.reward_id_1),
                                   Amount(reward.reward_type_2, reward.reward_qty_2, reward.reward_id_2),
                                   Amount(reward.reward_type_3, reward.reward_qty_3, reward.reward_id_3)};
    for (int32_t condition = 1; const std::string& amount : amounts) {
        // Conditions count from 1 and the array from 0. The second one reads
        // TowerDungeonRewardPopupState_HellCondition2 in hell, and kStarLimits[1] in the other
        // modes.
        const std::string key = isHell ? Format("TowerDungeonRewardPopupState_HellCondition{0}", condition)
                                       : std::string(kStarLimits[condition - 1]);
        lines.push_back({LocalizedText::Get(key), Goods::UNIT_TICKET_FRAGMENT, reward.reward_id_3, amount, true});
        ++condition;
    }
}

}  // namespace

void TowerDungeonRewardPopupState::Start() {
    BindTap("Close_Button", [this] { Close(); });
    const bool isHell = given.mode == TowerInfoDB::HELL;
    std::vector<RewardLine> lines;
    for (const TowerFloor& floor : given.floors) {
        const bool isListed = isHell || floor.floor == 1 || floor.floor == 5 || floor.floor % 10 == 0;
        if (isListed && floor.reward) lines.push_back(LineOfFloor(floor, isHell));
    }
    // Without floors, or without a reward on the first one, the three conditions are left out.
    if (!given.floors.empty() && given.floors.front().reward)
        AddConditions(lines, *given.floors.front().reward, isHell);
    Records<TowerRewardRow>("RewardList").Show(std::move(lines));
}

}  // namespace gh
