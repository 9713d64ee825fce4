#pragma once

#include <cstdint>
#include <memory>

#include "lobby/icons/ISideIcon.h"

namespace gh {

class PackageInstance;

// One package on offer. When it runs out, the village counts its packages again.
class PackageSideIcon : public ISideIcon {
public:
    static constexpr std::string_view strAniOff = "PackageIcon_Popup_off";

    static std::string_view TitleKeyOf(int32_t packageId);  // Of a package that is known by its id alone; else empty.
    static bool IsNew(int32_t packageId);

    int32_t package_id = 0;

    void UpdateState() override;
    void SetNewIcon();  // Of the representative's entry, which shows its mark only while the list is open.
    bool SetNextUI();   // Writes what comes next into the bubble; false when all has been received.

    void Update() override;
    void OnDisable() override;
    void Fields(FieldList& field) override;

private:
    void OnTap() override;
    void UpdateByTimer() override;
    void ShowTitle();
    bool HasExpired() const;

    std::shared_ptr<PackageInstance> package;
    bool bOnoff = false;  // Its bubble is shown, up to the first touch.
};

}  // namespace gh
