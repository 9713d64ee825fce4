/*
 * Fills one row of the collection popup and carries out its buttons. Show stores the entry, and
 * the setters then draw places, rewards, button, title and time from it. Collections and summon
 * missions share the row: IsMission tells them apart, and StateOf reads the state from the right
 * source for each. The static handlers work on the entry they are given; they send a claim, or
 * fetch fresh data when the time has run out, and the replies bring the new state.
 */
#include "features/collection/screens/CollectionItem.h"

#include <algorithm>

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "engine/text/Strings.h"
#include "features/collection/CollectionInfoInstance.h"
#include "features/collection/requests/CollectHeroRequests.h"
#include "features/collection/requests/SummonMissionRequests.h"
#include "features/collection/screens/CollectIcon.h"
#include "features/collection/screens/CollectionRewards.h"
#include "features/collection/screens/SummonCollectionResetPopupState.h"
#include "features/collection/screens/UnitCollectPopupState.h"
#include "features/events/UserEventStat.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using State = CollectionManager::COLLECTION_STATE;
using Entry = CollectionItem::Entry;

// The layout has to hold this many numbered children, since the loops below address each of them,
// even those to be hidden.
constexpr int32_t m_maxCollecCount = 5, m_maxRewardCount = 2;
constexpr std::string_view m_completedColor = "[#F0E3C1FF]", m_progressColor = "[#958472FF]";

bool IsMission(const CollectionInfoInstance& entry) {
    // Only missions have a list of wishes; for a collection the pointer is null. The list may be
    // empty and the entry still be a mission.
    return entry.GetCollectInfoList() != nullptr;
}

// The mission that stands for all others.
bool IsTotal(const CollectionInfoInstance& entry) {
    return entry.GetMissionType() == CollectionInfoInstance::MissionType::TOTAL_REWARD;
}

State StateOf(const CollectionInfoInstance& entry) {
    return IsMission(entry) ? entry.GetSummonState() : entry.GetState();
}

bool IsOver(const CollectionInfoInstance& entry) {
    // Entries without an event never end, whatever their time says. For an event, 0 seconds left
    // already counts as over.
    return entry.GetEventId() > 0 && entry.GetRemainTime() < 1;
}

std::string MissionName(const CollectionInfoInstance& entry) {
    return IsTotal(entry) ? LocalizedText::Get("UnitCollectItem_SummonTitle")
                          : LocalizedText::Get(Format("CollectItem_CollectID_{0}", entry.GetMissionID()));
}

// --- The buttons, of which the state shows one

struct Face {
    std::string_view button, key;
};

constexpr std::string_view kButtons[] = {"Button", "Button_Disable", "Button_Reset"};

// The same button name picks the visible button and the path of its text. Only the total mission
// can be reset once rewarded; a state that is neither complete nor rewarded shows the claim text
// on the disabled button.
Face FaceOf(const CollectionInfoInstance& entry) {
    switch (StateOf(entry)) {
        case State::COMPLTED: return {"Button", "Common_GetRewardAch"};
        case State::REWARDED:
            return IsTotal(entry) ? Face{"Button_Reset", "CollectionItem_SummonMissionReset"}
                                  : Face{"Button_Disable", "Common_RewardComplete"};
        default: return {"Button_Disable", "Common_GetRewardAch"};
    }
}

// --- New missions, once their time has come

void FetchNewMissions(void (*tell)()) {
    // Sent without arguments, so forced_open is 0 and nothing is paid. A failed reply leaves the
    // flag as it was and tells the player nothing.
    QFNetwork::RequestPacket<QFReqEventSummonMissionState>()->delSuccessCallback = [tell](QFNetResult& result) {
        if (!result.isSucces) return;
        Game::collectionManager().isSummonMissionLast = false;
        tell();
    };
}

void FetchEvents() {
    GameUI::ToastPopupMessegeWithTextID("UnitCollectItem_ClosedItemButton");
    Game::Popup<UnitCollectPopupState>().LoadingUI(true);
    QFNetwork::RequestPacket<QFReqEventCollectHeroState>()->delSuccessCallback = [](QFNetResult& result) {
        // A failed fetch closes the popup instead of leaving it loading; a successful one redraws
        // it through ReceivePacket.
        if (!result.isSucces) Game::PopSubGameState(UnitCollectPopupState::kId, false);
    };
}

void ClaimMission(const Entry& entry) {
    QFNetwork::RequestPacket<QFReqEventSummonMissionReward>(entry->GetMissionID())->delSuccessCallback =
        [entry](QFNetResult& result) {
            if (!result.isSucces || !IsTotal(*entry)) return;
            // After the total mission is claimed, new missions are fetched at once only if their
            // time has come. Until then the player just learns of the reward. Other missions end
            // at the line above.
            if (entry->GetRemainTime() > 0)
                return GameUI::OpenMessagePopupWithTextID("PostGetAllPopupStage_Notice", "CollectionItem_GetReward");
            FetchNewMissions([] {
                GameUI::OpenMessagePopupWithTextID("PostGetAllPopupStage_Notice", "CollectionItem_GetReward_Init");
            });
        };
}

}  // namespace

void CollectionItem::Show(const Entry& entry) {
    // Must come first: the setters read m_data without a check for null.
    m_data = entry;
    SetCollectIcon();
    SetReward();
    SetButton();
    SetTitle();
    UpdateTime();
}

void CollectionItem::SetCollectIcon() const {
    const auto* wishes = m_data->GetCollectInfoList();
    const auto& data = m_data->GetData();
    for (int32_t place = 0; place < m_maxCollecCount; ++place) {
        auto& icon = Get<CollectIcon>(Format("Collect/Image_{0}", place + 1));
        // Missions are drawn from their wishes, collections from their goods. With three wishes,
        // places 0 to 2 are shown and the last two are hidden, unless the entry also has goods for
        // them.
        if (wishes && place < std::ssize(*wishes))
            icon.Show(wishes->at(place));
        else if (data && place < std::ssize(data->goods_data))
            icon.Show(data->goods_data[place]);
        else
            icon.Hide();
    }
}

// A single one stands in the middle.
void CollectionItem::SetReward() const {
    const SummonCollectionReward* prizes =
        IsMission(*m_data) ? FindGoodsRow(&GhRSC::summon_collection_reward, m_data->GetMissionID()) : nullptr;
    const auto& data = m_data->GetData();
    // The smaller of the stated count and the real entries, so reward_data is never read past its
    // end: a count of 2 with one entry gives 1.
    const int32_t count = data ? std::min<int32_t>(data->reward_count, std::ssize(data->reward_data)) : 0;
    for (int32_t place = 0; place < m_maxRewardCount; ++place) {
        const std::string reward = Format("Reward/Reward_{0}", place + 1),
                          prize = Format("Reward/Prize_{0}", place + 1);
        // Each position has two children, Reward for collections and Prize for missions. Both are
        // set every time, so that a row used again for the other sort keeps nothing of the old
        // one.
        SetActive(reward, place < count);
        SetActive(prize, prizes && place < m_data->RewardCount());
        if (place < count)
            Get<UnitCollectionReward>(reward).SetReward(data->reward_data[place], StateOf(*m_data) == State::REWARDED);
        if (prizes && place < m_data->RewardCount())
            Get<UnitSummonMissionReward>(prize).SetReward(
                m_data->GetMissionID(), m_data->IsSummonMissionRewarded(),
                static_cast<UnitSummonMissionReward::REWARDTYPE>(place == 0 ? prizes->provision_type_1
                                                                            : prizes->provision_type_2));
    }
}

void CollectionItem::SetButton() const {
    const Face face = FaceOf(*m_data);
    // The comparison goes over all three buttons, so the one shown before is switched off as well.
    for (const std::string_view button : kButtons) SetActive(button, button == face.button);
    SetTextById(std::string(face.button) + "/Text", face.key);
}

void CollectionItem::SetTitle() const {
    const State state = StateOf(*m_data);
    // Unfinished entries get the progress color; complete and rewarded ones share the other.
    const bool isOpen = state == State::PROGRESS || state == State::READY;
    SetText("Title/Text", std::string(isOpen ? m_progressColor : m_completedColor) +
                              (IsMission(*m_data) ? MissionName(*m_data) : m_data->GetCollectionName()));
    SetActive("Flag_EVENT", m_data->GetEventId() > 0);
    SetActive("Title/Text_Time", m_data->GetEventId() > 0 || IsTotal(*m_data));
}

void CollectionItem::UpdateTime() const {
    constexpr int32_t kDay = 24 * 60 * 60;
    // Needed because this can be called on its own after Clear, unlike the private setters.
    if (!m_data) return;
    const int32_t left = m_data->GetRemainTime();
    if (m_data->GetEventId() > 0) {
        if (!IsOver(*m_data) && !m_data->IsProgress()) return SetText("Title/Text_Time", "");  // It has not begun.
        const std::string time =
            IsOver(*m_data) ? LocalizedText::Get("Common_Closed") : Util::TimeStempToTimeStringAllTime(left);
        return SetTextById("Title/Text_Time", "UnitCollectItem_RemainTime", Strings::Trim(time));
    }
    if (!IsTotal(*m_data)) return;
    // A negative time is shown as zero. From 86400 seconds on, the time is wrapped in
    // Common_PreLeft; with less than a day left it stands alone.
    const std::string time = UserEventStat::GetTimeString(std::max(left, 0));
    SetText("Title/Text_Time", LocalizedText::Get("Popup_LegendHeroSummonEvent_InitTime") + " : " +
                                   (left < kDay ? time : LocalizedText::Get("Common_PreLeft", time + " ")));
}

// --- The buttons

// Of an event that has ended under the player's eyes, the books are fetched anew, also before it was complete.
void CollectionItem::OnReward(const Entry& entry) {
    // Tested before the state, so an event that is over sends no claim, even if it is complete.
    // After this, a rewarded entry is ignored silently and an unfinished one gets a toast.
    if (IsOver(*entry)) return FetchEvents();
    if (StateOf(*entry) == State::REWARDED) return;
    if (StateOf(*entry) != State::COMPLTED) return GameUI::ToastPopupMessegeWithTextID("UnitCollectItem_Incomplete");
    // Each sort is claimed by its own id: a mission by its mission id, an event by its event id,
    // and a permanent collection by the id in its data.
    if (IsMission(*entry))
        ClaimMission(entry);
    else if (entry->GetEventId() > 0)
        QFNetwork::RequestPacket<QFReqEventCollectHeroPeriodReward>(entry->GetEventId());
    else
        QFNetwork::RequestPacket<QFReqEventCollectHeroRegularReward>(entry->GetData()->id);
}

void CollectionItem::OnReset(const Entry& entry) {
    // While time remains, the popup takes over. Once it has run out, the new missions are fetched
    // directly.
    if (entry->GetRemainTime() > 0) return SummonCollectionResetPopupState::OnOpen(entry);
    FetchNewMissions([] { GameUI::ToastPopupMessegeWithTextID("SummonCollectionResetPopupState_Reset"); });
}

}  // namespace gh
