#include "data/AbstractDB.h"

#include <algorithm>
#include <string>
#include <utility>

#include "app/Game.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"

namespace gh {
namespace {

struct Caches {
    std::vector<AbstractDB*> all;
};

}  // namespace

AbstractDB::AbstractDB() {
    PerRun<Caches>().all.push_back(this);
}

AbstractDB::~AbstractDB() {
    std::erase(PerRun<Caches>().all, this);
}

void AbstractDB::InitAll() {
    const std::vector<AbstractDB*> caches = PerRun<Caches>().all;  // One may make another.
    for (AbstractDB* cache : caches) Guarded("emptying the caches", [cache] { cache->Init(); });
}

void AbstractDB::SubDBItem::Clear() {
    updateTimer = 0;
    bExist = false;
    bUpdate = false;
}

void AbstractDB::Init() {
    tViewObservers.clear();
    for (SubDBItem& item : subDBItemList) item.Clear();
}

void AbstractDB::Renew() {
    auto observers = tViewObservers;
    Init();
    tViewObservers = std::move(observers);
}

void AbstractDB::ResisterViewObserver(ViewObserver& observer) {
    if (IsRegistered(observer)) return;
    if (!observer.registration_) observer.registration_.reset(&observer, [](ViewObserver*) {});
    std::erase_if(tViewObservers, [](const auto& entry) { return entry.expired(); });
    tViewObservers.push_back(observer.registration_);
}

void AbstractDB::RemoveViewObserver(ViewObserver& observer) {
    std::erase_if(tViewObservers, [&](const auto& entry) { return entry.lock().get() == &observer; });
}

void AbstractDB::NotifyViewObserver(Index index, std::initializer_list<NoticeValue> values) {
    if (const Notify& notify = subDBItemList[Checked(index)].notify) notify(values);
}

bool AbstractDB::IsRegistered(const ViewObserver& observer) const {
    return std::ranges::any_of(tViewObservers, [&](const auto& entry) { return entry.lock().get() == &observer; });
}

void AbstractDB::ForEachObserver(const std::function<void(ViewObserver&)>& tell) {
    // A hook may open or close screens, which changes the list.
    const auto observers = tViewObservers;
    for (const auto& entry : observers) {
        ViewObserver* observer = entry.lock().get();
        if (observer && IsRegistered(*observer)) tell(*observer);
    }
}

void AbstractDB::AddSubDB(SubDBItem item) {
    subDBItemList.push_back(std::move(item));
}

void AbstractDB::SetExist(Index index) {
    SubDBItem& item = subDBItemList[Checked(index)];
    item.Clear();
    item.bExist = true;
}

void AbstractDB::SetNeedUpdate(Index index) {
    subDBItemList[Checked(index)].bUpdate = true;
}

bool AbstractDB::IsbExist(Index index) const {
    return subDBItemList[Checked(index)].bExist;
}

bool AbstractDB::IsbNeedUpdate(Index index) const {
    const SubDBItem& item = subDBItemList[Checked(index)];
    return !item.bExist || item.bUpdate;
}

bool AbstractDB::IsbNeedUpdateImmediately(Index index) const {
    const SubDBItem& item = subDBItemList[Checked(index)];
    return item.bUpdateImmediately && item.bUpdate;
}

void AbstractDB::UpdateTimer() {
    for (SubDBItem& item : subDBItemList) {
        if (item.bUpdate || item.updateMaxTimer == 0) continue;
        item.updateTimer += Game::IntervalGameLoopTime;
        item.bUpdate = item.updateTimer >= item.updateMaxTimer;
    }
}

void AbstractDB::SetMaxTimer(Index index, float seconds) {
    if (seconds > 0 && Has(index)) subDBItemList[Checked(index)].updateMaxTimer = seconds;
}

bool AbstractDB::Has(Index index) const {
    return index.value >= 0 && index.value < std::ssize(subDBItemList);
}

size_t AbstractDB::Checked(Index index) const {
    if (!Has(index)) throw ArgumentError("The cache has no sub-cache " + std::to_string(index.value));
    return static_cast<size_t>(index.value);
}

}  // namespace gh
