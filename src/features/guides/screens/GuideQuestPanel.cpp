/*
 * Shows the total of finished guide quests and three milestone rewards, each with its picture and
 * claim button. update finds the quest for each milestone type and ShowMilestone fills its slot; a
 * tap on the claim button sends a request with the quest's id.
 */
#include "features/guides/screens/GuideQuestPanel.h"

#include "features/guides/GuideQuestInstance.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guides/requests/QuestRequests.h"
#include "features/items/GoodsInfo.h"
#include "net/QFNetwork.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {

// One whose quest the server has not named is hidden.
void GuideQuestPanel::update() {
    using enum GuideQuest::QUEST_TYPE;
    SetTextById("Progress/Text_BonusReward", "guide_quest_CompleteCount", GuideQuestManager::TotalCompletedCnt());
    // The three types go with slots 1 to 3. number moves on in the Text_BonusReward line, after
    // its last use and even when the quest is missing, so a gap does not shift the later slots.
    for (int number = 1; const auto type : {REWARD_ADDTIONAL_BONUS_IN_PROGRESS_1, REWARD_ADDTIONAL_BONUS_IN_PROGRESS_2,
                                            REWARD_ADDTIONAL_BONUS_IN_PROGRESS_MAX}) {
        const GuideQuestInstance* quest = GuideQuestManager::GetQuestByType(type);
        const ObjectPart slot(Get(Format("MainReward/Reward_{0}", number)));
        slot.SetActive("", quest != nullptr);
        slot.SetTextById("Text_BonusReward", Format("guide_quest_BonusReward{0}", number++));
        if (quest) ShowMilestone(slot, *quest);
    }
}

void GuideQuestPanel::ShowMilestone(const ScreenPart& slot, const GuideQuestInstance& quest) const {
    // The tap handler for the item keeps a reference to this table row, so the row must outlive
    // the binding; the claim button copies the id instead.
    const GuideQuest& row = *quest.RSC();
    slot.SetTextById("Text_BonusInfo", "guide_quest_BonusInfo", row.count);
    GoodsPicture::On(slot.Get("ItemSlot")).Show(row.RewardType(), row.reward_id);
    slot.BindClick("ItemSlot/Touch", [&row] { GoodsInfo::Tell(row.RewardType(), row.reward_id); });

    slot.SetActive("ItemGet", quest.rewarded == 1);
    slot.SetActive("ItemGetActive", quest.rewarded != 1);
    slot.SetActive("ItemGetActive/Light", quest.IsClaimable());
    slot.BindClick("ItemGetActive/Button_On",
                   [id = quest.rsc_id] { QFNetwork::RequestPacket<QFReqQuestGuideBeginnerReward>(id); });
    // With count 30 and do_cnt 12, the reason names the 18 still missing. It is empty when the
    // reward can be taken.
    slot.CloseFor("ItemGetActive/Button_On",
                  quest.Rewardable() ? ""
                                     : LocalizedText::Get("GuideQuestPopupState_CannotRewardBeforeAchieveProgress",
                                                          row.count - quest.do_cnt));
}

}  // namespace gh
