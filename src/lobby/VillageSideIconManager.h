#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/PerRun.h"
#include "engine/scene/GameObject.h"
#include "lobby/IconType.h"

namespace gh {

class ISideIcon;
class PackageInstance;
class ScrollList;
class SideIconPopup;

template <class Icon>
ISideIcon& AttachSideIcon(GameObject& object) {
    return object.GetOrAddComponent<Icon>();
}

// The two lists of icons at the sides of the village, and their panels. Without the HUD it changes nothing.
class VillageSideIconManager {
public:
    enum class PlacementSide { Left, Right };
    enum class RepresentativeMissionIconState {
        None,
        GuideQuestIcon,
        BeLegendIcon,
        UnitCollectionIcon,
        LevelUpRewardIcon,
        FloraEventIcon
    };
    enum class RepresentativePackageIconState {
        None,
        LevelupPackageIcon,
        StarterPackageIcon,
        ExpertPackageIcon,
        LegendaryPackageIcon,
        EventPackageIcon,
        ThriftyPackageIcon,
        RetentionPackageIcon,
        LimitedPackageIcon
    };

    static VillageSideIconManager& Instance() { return PerRun<VillageSideIconManager>(); }

    // --- The icons. Each type has its side and its place there.
    void AddIcon(IconType type);  // Unless it is there.
    void RemoveIcon(IconType type);
    bool IsbExistIcon(IconType type, int32_t rsc_id = 0) const;  // In one of the lists.
    GameObject* GetSideIconObjByType(IconType type) const;
    template <class Icon>
    Icon* IconOf(IconType type) const {
        const GameObject* object = GetSideIconObjByType(type);
        return object ? object->GetComponent<Icon>() : nullptr;
    }
    void CleanSideIcons();

    // --- The lists
    static ScrollList* leftSideScrollList();
    static ScrollList* rightSideScrollList();
    void MovePositionByType(IconType type, bool bImmediately);
    void HoldSideScrollListPosition(bool isHold);
    bool IsLeftSideScrolling() const;
    void UpdatePosition();
    void SetRightSideScrollListSize();

    // --- The panels
    void AddPopupSideIcon(IconType type, SideIconPopup& iconPopup);
    void HideSideIconPopup(IconType type);  // All others.
    void HideAllSideIconPopup() { HideSideIconPopup({}); }

    // --- The package collection
    int32_t RepresentPackageIconId = 0;
    int32_t AllpackageCollectionCount = 0, ShowPackageCount = 0;  // Of the village's types, and those on offer now.
    bool bPackageCollectionPopupOpen = false;
    static std::vector<std::shared_ptr<PackageInstance>> PackagesOnOffer();  // Of combined ones, only the most urgent.
    void SetAllPackageCount();
    void PackageCollectionSet(bool isAutoPopup);
    bool IsPackageCollectionIconShow();
    static void MarkPackageCollection();  // After a package has come, gone or been bought.
    void ClosePackageCollectionPopup();

    // --- The mission collection
    int32_t MissionIconCount = 5;
    RepresentativeMissionIconState RepresentMissionIcon{};
    bool bMissionCollectionPopupOpen = false;
    void SetMissionIconState();
    void CloseMissionCollectionPopup();

private:
    void OnValueChangeLeft();

    std::optional<int64_t> frameOfLeftDrag_;  // In which a touch has last moved the left list.
    std::map<IconType, Ref<GameObject>> placed_;
    std::map<IconType, Ref<SideIconPopup>> popupSideIconDic;
};

}  // namespace gh
