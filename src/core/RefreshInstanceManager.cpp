/*
 * Runs one-shot timers through a small state cycle, advanced by the game loop. UpdateManager
 * passes both sets to Tick, which has a Wait timer compare its time with the server clock. A due
 * timer is answered at once or parked in RequestWait until FlushInstance or RequestInstance picks
 * it up. Answering leaves it in Responce, where it rests until UpdateInstance arms it again or
 * EndAction marks it for removal.
 */
#include "core/RefreshInstanceManager.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "app/Game.h"
#include "core/QFDictionary.h"
#include "engine/base/PerRun.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

using Id = RefreshInstanceManager::Id;
using Timer = RefreshInstanceManager::Timer;
using State = RefreshInstanceManager::RefreshState;
using enum RefreshInstanceManager::RefreshType;
using enum RefreshInstanceManager::RefreshTimeZone;

struct Registry {
    QFDictionary<int32_t, Timer> tInstanceDic;
    QFDictionary<std::string, Timer> tInstanceStringDic;

    // The argument's value is unused; its type picks the set, so one generic lambda under
    // std::visit serves both kinds of id.
    auto& TimersFor(int32_t) { return tInstanceDic; }
    auto& TimersFor(std::string_view) { return tInstanceStringDic; }
};

// Does the work on the timers kept by number, then on those kept by text.
void ForBothSets(auto work) {
    work(PerRun<Registry>().tInstanceDic);
    work(PerRun<Registry>().tInstanceStringDic);
}

// The timer and its callback are copied, because the callback may replace either while it runs.
void Answer(Timer timer) {
    // Set before the callback runs, so that a Wait or End which the callback sets is not
    // overwritten.
    timer->nState = State::Responce;
    if (const auto callback = timer->callback) callback(timer);
}

bool WaitsFor(const Timer& timer, RefreshInstanceManager::RefreshType type) {
    return timer->nState == State::RequestWait && timer->nType == type;
}

bool VillageIsClear() {
    return Game::GameState == Game::PLAY_STATE && Game::CountSubGameStateStack() == 0;
}

template <class Key>
void Tick(QFDictionary<Key, Timer>& timers) {
    std::vector<Key> endList;
    timers.ForEach([&](const auto& entry) {
        auto& timer = *entry.Value;
        timer.checkDelayTimer += Game::IntervalGameLoopTime;
        if (timer.checkDelayTimer < RefreshInstanceManager::DelayTime) return;
        // The overshoot is dropped: with loop steps of 0.4 the sum reaches 1.2 at the third step,
        // and counting starts again from 0, not 0.2.
        timer.checkDelayTimer = 0;
        // Tested before RequestAction, so a timer that ends itself in its callback stays until its
        // next check. Removal waits until the walk over the dictionary is over.
        if (timer.nState == State::End) endList.push_back(entry.Key);
        if (timer.nState == State::Wait) timer.RequestAction();
    });
    for (const Key& id : endList) {
        // A later callback of this tick may have armed the id again.
        if (timers[id] && timers[id]->nState == State::End) timers.Remove(id);
    }
}

}  // namespace

bool RefreshInstance::CheckTime() const {
    return nRefreshTime <= RefreshInstanceManager::Now(nTimeZone);
}

void RefreshInstance::RequestAction() {
    if (!CheckTime()) return;
    if (nType == AllTime || (nType == NonePopup && VillageIsClear())) {
        Answer(shared_from_this());
    } else {
        // A NonePopup timer that comes due while the village is not clear lands here too. Tick
        // does not retry this state, so it then needs a flush, a request or a new arming.
        nState = State::RequestWait;
    }
}

void RefreshInstance::EndAction() {
    nRefreshTime = 0;
    nState = State::End;
}

void RefreshInstanceManager::AddInstance(Id id, int64_t time, RefreshCallback callback, RefreshType type,
                                         RefreshTimeZone zone) {
    const Timer replaced = GetInstance(id);  // The id may be its own text.
    const auto timer = std::make_shared<RefreshInstance>();
    if (const auto* number = std::get_if<int32_t>(&id)) {
        timer->nID = *number;
    } else {
        timer->strID = std::get<std::string_view>(id);
    }
    std::visit(
        [&](auto key) {
            auto& timers = PerRun<Registry>().TimersFor(key);
            timers.Remove(key);
            timers.Add(key, timer);
        },
        id);
    UpdateInstance(id, time, std::move(callback), type, zone);
}

void RefreshInstanceManager::UpdateInstance(Id id, int64_t time, RefreshCallback callback, RefreshType type,
                                            RefreshTimeZone zone) {
    const Timer timer = GetInstance(id);
    // AddInstance stores a blank timer before it calls back here, so the second lookup succeeds
    // and the two do not recurse further.
    if (!timer) return AddInstance(id, time, std::move(callback), type, zone);
    timer->nRefreshTime = time;
    timer->nTimeZone = zone;
    timer->nType = type;
    timer->callback = std::move(callback);
    // This also cancels a pending End. checkDelayTimer is kept, so the first check may come sooner
    // than a full DelayTime.
    timer->nState = State::Wait;
}

void RefreshInstanceManager::Clear() {
    ForBothSets([](auto& timers) { timers.Clear(); });
}

int64_t RefreshInstanceManager::Now(RefreshTimeZone zone) {
    switch (zone) {
        case UtcTime: return QFNetwork::UtcCurrentServerTime();
        case LocalTime: return QFNetwork::LocalServerTimeWithTimeZone();
        default: return QFNetwork::EstimatedCurrentServerTime();
    }
}

RefreshInstanceManager::Timer RefreshInstanceManager::GetInstance(Id id) {
    return std::visit([](auto key) { return PerRun<Registry>().TimersFor(key)[key]; }, id);
}

bool RefreshInstanceManager::NeedRefreshInstance(Id id) {
    const Timer timer = GetInstance(id);
    return timer && timer->nState == State::RequestWait;
}

void RefreshInstanceManager::RequestInstance(Id id) {
    if (!NeedRefreshInstance(id)) return;
    if (std::holds_alternative<int32_t>(id)) {
        Answer(GetInstance(id));
    } else {
        GetInstance(id)->nState = State::Responce;
    }
}

void RefreshInstanceManager::FlushInstance(RefreshType type) {
    ForBothSets([type](const auto& timers) {
        for (const Timer& timer : timers.Values()) {
            // Tested just before each answer, so a timer that an earlier callback armed again or
            // ended is passed over.
            if (WaitsFor(timer, type)) Answer(timer);
        }
    });
}

bool RefreshInstanceManager::IsFlushed(RefreshType type) {
    bool waiting = false;
    ForBothSets([&](const auto& timers) {
        // Accumulated with |= so that the second set cannot erase a hit in the first.
        waiting |= std::ranges::any_of(timers, [type](const auto& entry) { return WaitsFor(entry.Value, type); });
    });
    return !waiting;
}

void RefreshInstanceManager::UpdateManager() {
    ForBothSets([](auto& timers) { Tick(timers); });
}

}  // namespace gh
