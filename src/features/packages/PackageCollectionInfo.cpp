/*
 * Remembers for each package id whether it is shown and until which hour it counts as new, and
 * converts that to and from JSON. AddPackage rewrites the entry of every row in the package table,
 * working from the entry before it. IsNewPackage reads the stored flag and not the clock, so a
 * mark that has run out stays until AddPackage runs again.
 */
#include "features/packages/PackageCollectionInfo.h"

#include <algorithm>
#include <string>

#include "app/Game.h"
#include "core/UtilTime.h"
#include "data/schema/GhRSC.h"
#include "features/packages/PackageInstance.h"
#include "net/QFNetwork.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

// A package of the kinds that come and go is new for a day, each time it comes.
PackageCollection ShownEntry(const Package& row, const PackageCollection* before, int64_t hour) {
    using enum Package::PackageType;
    constexpr int64_t kNewHours = 24;
    const bool comesAndGoes =
        row.Type() == Event || row.Type() == LevelUp || row.Type() == StepUp || row.Type() == LevelStepUp;
    // A package that was already shown keeps its hour. One first seen at hour 1000 gets 1024 and
    // is new through that hour; at 1025 the stored hour becomes 0, which keeps it from turning new
    // again while it stays shown.
    const int64_t lastHour = before && before->isShow ? before->showTime : comesAndGoes ? hour + kNewHours : 0;
    const bool isNew = lastHour >= hour;
    return {.type = row.package_type, .isShow = true, .isNew = isNew, .showTime = isNew ? lastHour : 0};
}

}  // namespace

void PackageCollectionInfo::AddPackage(const std::vector<std::shared_ptr<PackageInstance>>& packages) {
    const int64_t hour = Util::TimeStampToTotalHours(QFNetwork::LocalServerTimeWithTimeZone());
    for (const Package& row : Game::RSC().shop_package->list) {
        const auto package = std::ranges::find(packages, row.id, &PackageInstance::id);
        const bool isShown = package != packages.end() && (*package)->IsShowSideIcon();
        // A hidden package gets a blank entry instead of keeping its old one, so its next
        // appearance starts a new day.
        m_saveData.Add(row.id, isShown ? ShownEntry(row, m_saveData.Find(row.id), hour)
                                       : PackageCollection{.type = row.package_type});
    }
    UserDataManager::Save();
}

bool PackageCollectionInfo::IsNewPackage(int32_t packageId) const {
    const PackageCollection* entry = m_saveData.Find(packageId);
    return entry && entry->isNew;
}

JSONObject PackageCollectionInfo::GetData() const {
    auto obj = JSONObject::Object();
    for (const auto& entry : m_saveData) {
        auto stored = JSONObject::Object({{"id", entry.Key}});
        stored.Merge(ToJSON(entry.Value));
        // The keys are running positions, \"0\", \"1\" and so on, and the package id sits inside
        // the entry. SetData counts through the same positions.
        obj.AddField(std::to_string(obj.Count()), std::move(stored));
    }
    return obj;
}

void PackageCollectionInfo::SetData(JSONRef obj) {
    for (int position = 0; position < obj.Count(); ++position) {
        const JSONRef stored = obj[std::to_string(position)];
        // Entries without an id are skipped, since there is no package to file them under.
        if (stored && stored["id"]) m_saveData.Add(stored["id"].Int32(), FromJSON<PackageCollection>(stored));
    }
}

}  // namespace gh
