/*
 * Draws the rewards of collections and of summon missions, and explains them on a tap. Each
 * SetReward keeps what the tap will need in fields, then sets picture, amount and claimed frame. A
 * collection's reward goes to GoodsInfo. A mission's reward is either a ticket, looked up in two
 * tables by TicketOf, or a box, which opens its own popup.
 */
#include "features/collection/screens/CollectionRewards.h"

#include <string>

#include "features/collection/screens/SummonCollectionRewardInfoPopupState.h"
#include "features/items/GoodsInfo.h"
#include "player/GoodsRows.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

const TemplateComponent<UnitCollectionReward> registeredReward("UnitCollectionReward");
const TemplateComponent<UnitSummonMissionReward> registeredMissionReward("UnitSummonMissionReward");

std::string Times(int32_t amount) {
    return QFGoodsTypeInstance::GetGoodsAmountDisplay(QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT, amount);
}

// Of several, the last.
int32_t TicketOf(int32_t mission) {
    const SummonCollectionReward* reward = FindGoodsRow(&GhRSC::summon_collection_reward, mission);
    // The mission leads to reward_id_1, and that to a list of details. A missing row or an empty
    // list gives 0, which the callers take as no ticket.
    const auto* details = reward ? FindGoodsRow(&GhRSC::summon_collection_reward_detail, reward->reward_id_1) : nullptr;
    return details && !details->empty() ? details->back().rsc_id : 0;
}

}  // namespace

// --- Of a collection

void UnitCollectionReward::SetReward(const CollectionRewardData& reward, bool cleared) {
    // Kept as a copy, so that a later tap doesn't depend on the caller's data.
    m_rewardInfo = reward;
    GoodsPicture::On(Get("Icon")).Show(static_cast<QFGoodsType::Type>(reward.reward_type), reward.reward_rsc_id);
    // A single piece gets no number; the text is emptied so that an earlier amount doesn't stay.
    SetText("Text", reward.reward_amount > 1 ? Times(reward.reward_amount) : "");
    SetActive("ClearFrame", cleared);
    BindTap("Box/ItemSummaryBtn", &UnitCollectionReward::OnRewardButton);
}

void UnitCollectionReward::OnRewardButton() const {
    GoodsInfo::Tell(static_cast<QFGoodsType::Type>(m_rewardInfo.reward_type), m_rewardInfo.reward_rsc_id);
}

// --- Of a summon mission

void UnitSummonMissionReward::SetReward(int32_t mission, bool cleared, REWARDTYPE provision) {
    missionID = mission;
    rewardType = provision;
    const bool isBox = provision == REWARDTYPE::RANDOMBOX;
    ticketRscId = isBox ? 0 : TicketOf(mission);
    GoodsPicture& picture = GoodsPicture::On(Get("Icon"));
    // Without a ticket the picture is cleared, since the icon may still show an earlier one. The
    // cast to void gives both branches the same type.
    ticketRscId > 0 ? void(picture.Show(QFGoodsType::Type::UNIT_TICKET, ticketRscId)) : picture.Clear();
    SetActive("Icon/TreasureboxIcon", isBox);
    // The mission's number serves as the number of stars: a box of mission 3 gets "111". The test
    // for above 0 keeps a negative number from turning into a huge length.
    SetText("Icon/TreasureboxIcon/UnitStar/Star", std::string(isBox && mission > 0 ? mission : 0, '1'));
    SetText("Text", Times(1));
    SetActive("ClearFrame", cleared);
    BindTap("Box/ItemSummaryBtn", &UnitSummonMissionReward::OnRewardButton);
    BindTap("Icon/TreasureboxIcon/HelpButton", &UnitSummonMissionReward::OnHelpButton);
}

void UnitSummonMissionReward::OnRewardButton() const {
    // A box has no ticket, so its tap leads to the same popup as its help button.
    ticketRscId > 0 ? GoodsInfo::Tell(QFGoodsType::Type::UNIT_TICKET, ticketRscId) : OnHelpButton();
}

void UnitSummonMissionReward::OnHelpButton() const {
    SummonCollectionRewardInfoPopupState::OnOpen(missionID);
}

}  // namespace gh
