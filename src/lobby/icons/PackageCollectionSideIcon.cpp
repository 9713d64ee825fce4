#include "lobby/icons/PackageCollectionSideIcon.h"

#include <algorithm>

#include "core/UtilScene.h"
#include "core/UtilTimeText.h"
#include "engine/controls/ListItem.h"
#include "engine/controls/ScrollList.h"
#include "features/packages/PackageInstance.h"
#include "lobby/VillageRules.h"
#include "lobby/VillageSideIconManager.h"
#include "lobby/icons/PackageSideIcon.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

GameObject& CreatePackageIcon(int32_t id) {
    GameObject& object = Util::CreateObjectFromPrefab("Prefabs/VillageIcons/PackageIcon");
    object.name = Format("PackageIcon{0}", id);
    auto& icon = object.GetOrAddComponent<PackageSideIcon>();
    icon.package_id = id;
    icon.UpdateState();
    return object;
}

}  // namespace

void PackageCollectionSideIcon::UpdateState() {
    auto& manager = VillageSideIconManager::Instance();
    Init(IconType::PackageCollection);
    auto offers = VillageSideIconManager::PackagesOnOffer();
    if (offers.empty()) return manager.RemoveIcon(IconType::PackageCollection);
    std::ranges::stable_sort(offers, {}, [](const auto& package) { return package->RSC()->show_priority; });

    manager.RepresentPackageIconId = offers.front()->id;
    DestroyChildren(Get("RepresentativeIcon"));
    CreatePackageIcon(offers.front()->id).SetParentKeepLocal(&Get("RepresentativeIcon"));

    auto& list = Get<ScrollList>("ScrollList");
    list.touchScroll = Count() >= LIST_MAX;
    list.Clear(RemovedRow::Destroy);
    if (Count() >= LIST_MIN) {
        for (const auto& package : offers) list.Append(CreatePackageIcon(package->id));
    }
    isNewMark = std::ranges::any_of(offers, PackageSideIcon::IsNew, &PackageInstance::id);
    ShowFrame();
    SetEventTimeNotice();
    if (auto* row = GetComponent<ListItem>()) row->Rescan();
}

int32_t PackageCollectionSideIcon::Count() const {
    return VillageSideIconManager::Instance().ShowPackageCount;
}

bool& PackageCollectionSideIcon::IsListOpen() const {
    return VillageSideIconManager::Instance().bPackageCollectionPopupOpen;
}

bool PackageCollectionSideIcon::MaySlide() const {
    return !VillageSideIconManager::Instance().IsLeftSideScrolling();
}

void PackageCollectionSideIcon::OnSlide(bool opens) {
    if (opens) VillageSideIconManager::Instance().CloseMissionCollectionPopup();
    SetActive("EventTimeNotice", !opens && EventPackage);
    if (const ListItem* first = Get<ScrollList>("ScrollList").Item(0))
        first->Object().Get<PackageSideIcon>("").SetNewIcon();
}

void PackageCollectionSideIcon::SetEventTimeNotice() {
    EventPackage = PackageInstance::GetPackageInstanceWithMinimumRemainingTime(Package::PackageType::Event);
    if (!EventPackage)
        EventPackage = PackageInstance::GetPackageInstanceWithMinimumRemainingTime(Package::PackageType::StepUp);
    GameObject& notice = Get("EventTimeNotice");
    notice.localPosition.x = Count() == REPRESENT_ONLY ? 152 : 246;
    notice.SetActive(EventPackage != nullptr);
    if (!EventPackage) return;
    VillageRules::ShowEventSign(notice);
    if (const auto key = PackageSideIcon::TitleKeyOf(EventPackage->id); !key.empty())
        SetTextById("EventTimeNotice/Text_PackageTitle", key);
    StartTimer();
}

void PackageCollectionSideIcon::UpdateByTimer() {
    const int64_t seconds = EventPackage ? EventPackage->endTime - QFNetwork::EstimatedCurrentServerTime() : -1;
    if (seconds < 0) return StopTimer();
    SetText("EventTimeNotice/Text_Time", Util::TimeStampToTimeString(seconds, true, 86400, "[#ff4b4b]"));
}

}  // namespace gh
