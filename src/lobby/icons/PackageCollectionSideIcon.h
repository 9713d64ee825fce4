#pragma once

#include <memory>

#include "lobby/icons/CollectionSideIcon.h"

namespace gh {

class PackageInstance;

// Gathers the packages on offer, and counts down the running event package.
class PackageCollectionSideIcon : public CollectionSideIcon {
public:
    PackageCollectionSideIcon() : CollectionSideIcon({"Open_arrow_R", "Open_arrow_L", "LeftSideIcon", 0.6f, 0}) {}

    void UpdateState() override;
    bool IsShowNewIcon() const override { return isNewMark; }

private:
    int32_t Count() const override;
    bool& IsListOpen() const override;
    bool MaySlide() const override;
    void OnSlide(bool opens) override;
    void UpdateByTimer() override;
    void SetEventTimeNotice();

    std::shared_ptr<PackageInstance> EventPackage;
    bool isNewMark = false;
};

}  // namespace gh
