#pragma once

#include <cstdint>
#include <deque>
#include <filesystem>
#include <list>
#include <optional>
#include <string>

#include "app/startup/ContentList.h"
#include "app/startup/DataUpdate.h"
#include "app/startup/Download.h"
#include "engine/scene/Routine.h"

namespace gh {

// Makes the content folder hold the bundles of this version of the client, whole, and no others; then opens them.
class ContentUpdate : public DataUpdate {
public:
    Routine Run();

private:
    struct Transfer {
        std::string name;
        Download download;
    };

    Routine BringUpToDate();
    Routine ObtainList();
    Routine CollectMissing();
    void RemoveUnlisted() const;
    bool HasRoom();
    bool AdvanceTransfers();
    void BeginTransfers();
    bool Finish(const Transfer& transfer);
    void ShowProgress();

    std::filesystem::path folder_;
    std::string address_;  // Of this revision's folder on the content server.
    std::optional<ContentList> list_;
    bool isListStored_ = true;  // A full disk keeps nobody out whose bundles are whole.

    std::deque<std::string> missing_;
    std::list<Transfer> running_;
    int64_t bytesWanted_ = 0, bytesStored_ = 0;
    int shownPercent_ = -1;
};

}  // namespace gh
