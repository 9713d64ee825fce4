#include "features/exploration/Expeditions.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "features/exploration/ExploreDB.h"
#include "features/exploration/requests/ExploreRequests.h"
#include "features/exploration/requests/QFReqExploreState.h"
#include "features/runes/ArtifactInfo.h"
#include "net/QFNetwork.h"
#include "net/ServerReturnCodes.h"

namespace gh {
namespace {

using enum Explore::State;

std::vector<int32_t> IdsOf(const Expeditions::Areas& areas) {
    std::vector<int32_t> ids;
    for (const Explore* area : areas) ids.push_back(area->explore_id);
    return ids;
}

void TellChange() {
    ExploreDB::Instance().NotifyViewObserver(ExploreDB::SubDB::Base);
}

void SetState(const Expeditions::Areas& areas, Explore::State state) {
    for (Explore* area : areas) {
        area->state = state;
        if (state == Ready) area->time = 0;
    }
    TellChange();
}

// Only the server knows what a refused step has left behind.
void TakeBack(const Expeditions::Areas& areas, Explore::State state) {
    SetState(areas, state);
    QFNetwork::RequestPacketByUnLock<QFReqExploreState>();
}

int32_t Now() {
    return static_cast<int32_t>(QFNetwork::EstimatedCurrentServerTime());
}

}  // namespace

Expeditions::Areas Expeditions::All() {
    Areas areas;
    for (auto& [id, area] : Game::RSC().explore->Dic()) areas.push_back(&area);
    return areas;
}

Expeditions::Areas Expeditions::In(Explore::State state) {
    Areas areas = All();
    std::erase_if(areas, [state](const Explore* area) { return area->state != state; });
    return areas;
}

int32_t Expeditions::DefaultRemainTime(const Explore& area) {
    const int64_t share = Game::artifact().GetCurrentEffect(Artifact::ArtifactType::ExploreReduce);
    return area.default_time - static_cast<int32_t>(area.default_time * share / 10000);
}

int32_t Expeditions::SecondsLeft(const Explore& area) {
    return std::max(area.time - Now(), 0);
}

// Heroes and gear never are: each of them has an id of its own, and the list has none.
bool Expeditions::IsbHighReward(const Explore& area) {
    constexpr size_t kFirstHigh = 7;
    if (!area.getRewardItem) return false;
    const auto same = std::ranges::find_if(area.rewardItems, [&](const ExploreRewardItem& item) {
        const ExploreRewardItem& come = *area.getRewardItem;
        return item.reward_type == come.reward_type && item.reward_amount == come.reward_amount &&
               item.reward_id == come.reward_id;
    });
    return same != area.rewardItems.end() && same - area.rewardItems.begin() >= static_cast<ptrdiff_t>(kFirstHigh);
}

// --- Setting out

void Expeditions::Start(Areas areas) {
    const int32_t now = Now();
    for (Explore* area : areas) {
        area->getRewardItem.reset();
        area->time = now + DefaultRemainTime(*area);
    }
    SetState(areas, Exploring_Wait);
    const bool isChanged = std::ranges::any_of(areas, [](const Explore* area) {
        const ExploreDeck* deck = ExploreDB::Instance().exploreSet.Find(area->explore_id);
        return deck && deck->IsbDiffBackupMembers();
    });
    if (!isChanged) return SendOut(areas);
    QFNetwork::RequestPacketByUnLock<QFReqExploreSetting>()->delSuccessCallback = [areas](const QFNetResult& result) {
        result.isSucces ? SendOut(areas) : TakeBack(areas, Ready);
    };
}

void Expeditions::SendOut(const Areas& areas) {
    QFNetwork::RequestPacketByUnLock<QFReqExploreStart>(IdsOf(areas))->delSuccessCallback =
        [areas](const QFNetResult& result) {
            if (!result.isSucces) return TakeBack(areas, Ready);
            for (Explore* area : areas) {
                if (area->state == Exploring_Wait) area->state = Exploring;  // The reply has not named it.
            }
            TellChange();
        };
}

void Expeditions::Stop(Explore& area) {
    const int32_t end = std::exchange(area.time, 0);
    SetState({&area}, Ready_Wait);
    QFNetwork::RequestPacketByUnLock<QFReqExploreStop>(area.explore_id)->delSuccessCallback =
        [&area, end](const QFNetResult& result) {
            if (result.isSucces) return TellChange();
            area.time = end;
            TakeBack({&area}, Exploring);
        };
}

// --- Coming home

void Expeditions::NoteReturns() {
    Areas back = In(Exploring);
    if (back.empty()) return;
    const int32_t now = Now();
    std::erase_if(back, [now](const Explore* area) { return area->time > now; });
    if (!back.empty()) SetState(back, Reward);
}

void Expeditions::Claim(Areas areas, Explore::State afterRefusal, std::function<void(bool)> onDone) {
    SetState(areas, Reward_Wait);
    QFNetwork::RequestPacketByUnLock<QFReqExploreReward>(IdsOf(areas))->delSuccessCallback =
        [areas, afterRefusal, onDone = std::move(onDone)](const QFNetResult& result) {
            if (!result.isSucces) {
                // The heroes are on their last steps when the client's clock is ahead.
                const bool isEarly = result.retCode == ServerReturnCodes::FAILURE_EXPLORE_NOT_COMPLETED;
                isEarly ? SetState(areas, afterRefusal) : TakeBack(areas, afterRefusal);
                return onDone(false);
            }
            const bool isUnreadable = std::ranges::count(areas, Reward_Wait, &Explore::state) > 0;
            if (isUnreadable) QFNetwork::RequestPacketByUnLock<QFReqExploreState>();
            onDone(true);
            TellChange();
        };
}

void Expeditions::ClearReward(Explore& area) {
    area.getRewardItem.reset();
    TellChange();
}

}  // namespace gh
