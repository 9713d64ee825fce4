/*
 * Gathers the packages on offer into one icon with a representative, a scrolling list and a notice
 * that counts down one event package. UpdateState sorts and trims the offers, publishes the first
 * as the representative in VillageSideIconManager, and then builds the package icons, which read
 * that choice. The notice keeps its own package in EventPackage and is hidden while the list is
 * open. OnSlide and the timer work on what the last UpdateState left behind.
 */
#include "lobby/icons/PackageCollectionSideIcon.h"

#include <algorithm>

#include "core/UtilScene.h"
#include "core/UtilTimeText.h"
#include "engine/controls/ListItem.h"
#include "engine/controls/ScrollList.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/screens/PackageInfoPopupState.h"
#include "lobby/VillageRules.h"
#include "lobby/VillageSideIconManager.h"
#include "lobby/icons/PackageSideIcon.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

GameObject& CreatePackageIcon(int32_t id) {
    GameObject& object = Util::CreateObjectFromPrefab("Prefabs/VillageIcons/PackageIcon");
    object.name = Format("PackageIcon{0}", id);
    auto& icon = object.Get<PackageSideIcon>("");
    // The id must be set before UpdateState, which uses it to look up the package.
    icon.package_id = id;
    icon.UpdateState();
    return object;
}

}  // namespace

void PackageCollectionSideIcon::UpdateState() {
    auto& manager = VillageSideIconManager::Instance();
    Init(IconType::PackageCollection);
    if (Count() < REPRESENT_ONLY) return manager.RemoveIcon(IconType::PackageCollection);
    // Has to come before Offers, which reads the priority to decide whether combined packages
    // stay.
    SetPriority();
    const Packages offers = Offers();
    // Set before any icon is built, because PackageSideIcon::UpdateState compares its own id with
    // it to place the new mark. Without offers the former id remains.
    if (!offers.empty()) manager.RepresentPackageIconId = offers.front()->id;
    BuildRepresentative(manager.RepresentPackageIconId);
    BuildList(offers);
    ShowFrame();
    SetEventTimeNotice(Count());
    if (auto* row = GetComponent<ListItem>()) row->Rescan();
}

void PackageCollectionSideIcon::SetPriority() {
    priority = PackageInstance::GetPriorityInFilteredPackages();
}

// Drops combined packages when the priority is 0, sorts by ascending show_priority and cuts to the
// count. Priorities 30, 10, 20, 10 with a count of 3 leave 10, 10, 20, the equal ones in their
// former order. RSC() must not be null for an offer.
PackageCollectionSideIcon::Packages PackageCollectionSideIcon::Offers() const {
    Packages offers = VillageSideIconManager::PackagesOnOffer();
    if (priority == 0) std::erase_if(offers, [](const auto& package) { return package->RSC()->combine_package; });
    std::ranges::stable_sort(offers, {}, [](const auto& package) { return package->RSC()->show_priority; });
    offers.resize(std::min<size_t>(offers.size(), Count()));
    return offers;
}

void PackageCollectionSideIcon::BuildRepresentative(int32_t id) {
    GameObject& holder = Get("RepresentativeIcon");
    holder.SetActive(id != 0);
    CheckChildObjectAndDestroy(holder);
    if (id != 0) CreatePackageIcon(id).SetParentKeepLocal(&holder);
}

void PackageCollectionSideIcon::BuildList(const Packages& offers) {
    auto& list = Get<ScrollList>("ScrollList");
    list.touchScroll = Count() >= LIST_MAX;
    list.Clear(RemovedRow::Destroy);
    // Reset before the early return, so a collection too small for a list reports no mark through
    // IsShowNewIcon; a lone representative shows its own.
    isNewMark = false;
    if (Count() < LIST_MIN) return;
    for (const auto& package : offers) {
        list.Append(CreatePackageIcon(package->id));
        isNewMark |= PackageSideIcon::IsNew(package->id);
    }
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
    // The comparison yields a bool and so picks the overload that only shows or hides. An int32_t
    // argument would pick the one that chooses the package again and refills the notice.
    SetEventTimeNotice(!opens && EventPackage != nullptr);
    // The first row is the representative's entry, since UpdateState takes the representative from
    // the front of the same offers.
    if (const ListItem* first = Get<ScrollList>("ScrollList").Item(0))
        first->Object().Get<PackageSideIcon>("").SetNewIcon();
}

void PackageCollectionSideIcon::SetEventTimeNotice(bool isShown) {
    SetActive("EventTimeNotice", isShown);
}

void PackageCollectionSideIcon::SetEventTimeNotice(int32_t count) {
    // An event package goes first, and a step-up package is taken only when there is none; within
    // a type, the one that ends soonest.
    EventPackage = PackageInstance::GetPackageInstanceWithMinimumRemainingTime(Package::PackageType::Event);
    if (!EventPackage)
        EventPackage = PackageInstance::GetPackageInstanceWithMinimumRemainingTime(Package::PackageType::StepUp);
    GameObject& notice = Get("EventTimeNotice");
    notice.localPosition.x = count == REPRESENT_ONLY ? 152 : 246;
    SetEventTimeNotice(EventPackage != nullptr);
    if (!EventPackage) return;
    VillageRules::ShowEventSign(notice);
    // Captures the id by value, so the tap opens the package the notice was filled for and does
    // not keep the package object alive.
    BindClick("EventTimeNotice/Popup", [id = EventPackage->id] { PackageInfoPopupState::OpenPopup(id); });
    if (const auto key = PackageSideIcon::TitleKeyOf(EventPackage->id); !key.empty())
        SetTextById("EventTimeNotice/Text_PackageTitle", key);
    StartTimer();
}

void PackageCollectionSideIcon::UpdateByTimer() {
    constexpr int32_t kLastDay = 24 * 60 * 60;
    // Without a package the value is -1, which stops the timer just as a passed end does. Exactly
    // 0 seconds is still shown.
    const int64_t seconds = EventPackage ? EventPackage->endTime - QFNetwork::EstimatedCurrentServerTime() : -1;
    if (seconds < 0) return StopTimer();
    SetText("EventTimeNotice/Text_Time", Util::TimeStampToTimeString(seconds, true, kLastDay, "[#ff4b4b]"));
}

}  // namespace gh
