#pragma once

#include <memory>
#include <vector>

#include "lobby/icons/CollectionSideIcon.h"

namespace gh {

class PackageInstance;

// Gathers the packages on offer, and counts down the running event package.
class PackageCollectionSideIcon : public CollectionSideIcon {
public:
    PackageCollectionSideIcon()
        : CollectionSideIcon(
              {.opensToTheLeft = false, .clipPrefix = "LeftSideIcon", .openPause = 0.6f, .closePause = 0}) {}

    void UpdateState() override;
    bool IsShowNewIcon() const override { return isNewMark; }

    void SetPriority();
    void SetEventTimeNotice(bool isShown);
    void SetEventTimeNotice(int32_t count);  // Fills it, and puts it beside a collection of so many.

private:
    using Packages = std::vector<std::shared_ptr<PackageInstance>>;

    int32_t Count() const override;
    bool& IsListOpen() const override;
    bool MaySlide() const override;
    void OnSlide(bool opens) override;
    void UpdateByTimer() override;
    void BuildRepresentative(int32_t id);
    void BuildList(const Packages& offers);
    Packages Offers() const;  // In the order of the list.

    std::shared_ptr<PackageInstance> EventPackage;
    bool isNewMark = false;
    int32_t priority = 0;  // That of the most urgent combined package.
};

}  // namespace gh
