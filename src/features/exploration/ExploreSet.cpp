#include "features/exploration/ExploreSet.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "features/exploration/requests/ExploreRequests.h"
#include "features/exploration/requests/QFReqExploreState.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

// At once when there is no request.
void RunAfter(const QFNetResultPtr& request, const ExploreSet::Done& onResponse) {
    if (!request) return onResponse ? onResponse() : void();
    request->delSuccessCallback = [onResponse](QFNetResult&) {
        if (onResponse) onResponse();
    };
}

}  // namespace

void ExploreSet::Init() {
    exploreDeckList.clear();
    if (!Game::ghRSC || !Game::RSC().explore) return;
    for (auto& [id, area] : Game::RSC().explore->Dic()) exploreDeckList.emplace_back(area);
}

ExploreDeck* ExploreSet::Find(int32_t exploreId) {
    const auto deck = std::ranges::find(exploreDeckList, exploreId, &ExploreDeck::ExploreID);
    return deck == exploreDeckList.end() ? nullptr : &*deck;
}

int32_t ExploreSet::GetInDeck(int64_t unitId) const {
    const auto deck =
        std::ranges::find_if(exploreDeckList, [unitId](const ExploreDeck& other) { return other.IsMember(unitId); });
    return deck == exploreDeckList.end() ? -1 : deck->ExploreID();
}

int32_t ExploreSet::GetCountUnit() const {
    int32_t count = 0;
    for (const ExploreDeck& deck : exploreDeckList) {
        for (int32_t position = 0; position < deck.GetRequireMemberCount(); ++position)
            count += deck.GetMember(position) ? 1 : 0;
    }
    return count;
}

void ExploreSet::BackupDeck() {
    for (ExploreDeck& deck : exploreDeckList) deck.BackupMembers();
}

// --- Telling the server

bool ExploreSet::IsChanged() const {
    return std::ranges::any_of(exploreDeckList, &ExploreDeck::IsbDiffBackupMembers);
}

void ExploreSet::SendDecksSetting(const Done& onResponse) {
    if (!IsChanged()) {
        if (onResponse) onResponse();
        return;
    }
    QFNetwork::RequestPacketByUnLock<QFReqExploreSetting>()->delSuccessCallback =
        [onResponse](const QFNetResult& result) {
            if (onResponse) onResponse();
            if (!result.isSucces) QFNetwork::RequestPacketByUnLock<QFReqExploreState>();
        };
}

void ExploreSet::ForgetUnit(int64_t unitId) {
    for (ExploreDeck& deck : exploreDeckList) {
        std::ranges::replace(deck.members, unitId, int64_t{0});
        std::ranges::replace(deck.privious_members, unitId, int64_t{0});
    }
}

void ExploreSet::SendDecksSettingRemoveUnit(int64_t unitId, const Done& onResponse) {
    bool hasLeft = false;
    for (ExploreDeck& deck : exploreDeckList) {
        if (!deck.DeckSettingRemoveUnit(unitId)) continue;
        deck.TellThatLeaves(unitId);
        hasLeft = true;
    }
    RunAfter(hasLeft ? QFNetwork::RequestPacketByUnLock<QFReqExploreSetting>() : nullptr, onResponse);
}

void ExploreSet::SendDecksSettingRemoveUnits(std::span<const std::shared_ptr<QFUnitInstance>> heroes,
                                             const Done& onResponse) {
    bool hasLeft = false;
    for (ExploreDeck& deck : exploreDeckList) {
        for (const auto& hero : heroes) hasLeft |= hero && deck.DeckSettingRemoveUnit(hero->id);
    }
    RunAfter(hasLeft ? QFNetwork::RequestPacket<QFReqExploreSetting>() : nullptr, onResponse);
}

}  // namespace gh
