/*
 * Builds the reward popup for a guide quest from its table row: the title, the product's text, the
 * type and the id are worked out here and handed over through Game::Push.
 */
#include "features/guides/screens/GuideQuestRewardPopupState.h"

#include "app/Game.h"
#include "features/guides/GuideQuestInstance.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

const PopupClass<GuideQuestRewardPopupState> registered("Popup_Reward");

// A single ticket or thing is told by its name.
bool IsNamedAlone(QFGoodsType::Type type) {
    using enum QFGoodsType::Type;
    // Two closed ranges of the enum, so its order matters: a type added between either pair of
    // ends also counts as named alone.
    return (type >= UNIT_APPOINT && type <= JEWEL_TICKET) ||
           (type >= UNIT_APPOINT_FIXED && type <= JEWEL_APPOINT_FIXED);
}

}  // namespace

void GuideQuestRewardPopupState::OpenPopup(const GuideQuestInstance& quest) {
    using enum QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE;
    const GuideQuest& row = *quest.RSC();
    // One ticket shows as its name; five of it, or one of a type outside those ranges, show as
    // name and amount.
    const bool isNamed = row.reward_amount == 1 && IsNamedAlone(row.RewardType());
    Game::Push<GuideQuestRewardPopupState>(
        {.title = LocalizedText::Get("guide_quest_CompleteRecieveRewardTitle"),
         .product = QFGoodsTypeInstance::GetGoodsAmountDisplay(isNamed ? NAME : NAME_MUL_AMOUNT, row.reward_amount,
                                                               row.RewardType(), row.reward_id),
         .info = LocalizedText::Get("guide_quest_CompleteRecieveReward"),
         .type = row.RewardType(),
         .rscId = row.reward_id});
}

}  // namespace gh
