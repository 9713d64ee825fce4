/*
 * Shows one package as a lobby icon, with its picture, title, new mark and bubble, and reports
 * when the package runs out. UpdateState finds the package by package_id in the player's own data,
 * and the other methods work on the pointer it stores. The titles come from two tables, searched
 * first by exact package and then by type. The timer runs only for packages that can end, and on
 * expiry it marks the whole collection for another count. The bubble has a flag of its own,
 * bOnoff, which Update clears on the first press.
 */
#include "lobby/icons/PackageSideIcon.h"

#include <algorithm>

#include "app/Game.h"
#include "engine/animation/Animation.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentKind.h"
#include "engine/scene/FieldList.h"
#include "engine/view/Renderer.h"
#include "features/packages/PackageCollectionInfo.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/screens/PackageInfoPopupState.h"
#include "features/tutorials/GameUITutorial.h"
#include "lobby/VillageSideIconManager.h"
#include "net/QFNetwork.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const TemplateComponent<PackageSideIcon> registered("PackageSideIcon");

using PackageKind = Package::PackageType;

struct PackageTitle {
    int32_t id;
    std::string_view key;
    PackageKind type = PackageKind::Event;  // Stands for the step-up packages too.
};

// Packages with a title of their own. Both the id and the type must fit in FindTitle, while
// TitleKeyOf goes by the id alone.
constexpr PackageTitle kPackageTitles[] = {
    {190, "PackageIcon_Legend"},
    {1200, "PackageIcon_MysteryPet"},
    {1300, "PackageIcon_AncientPet"},
    {1410, "PackageIcon_BlackFriCat"},
    {1500, "PackageIcon_Costume"},
    {1800, "PackageIcon_2YearAnniversary"},
    {2000, "PackageIcon_MythologyHeroPiece", PackageKind::Bonus},
    {2300, "PackageIcon_BlessHero"},
    {2400, "PackageIcon_DemonAngel"},
    {2500, "PackageIcon_UpdateLimited"},
    {2800, "PackageIcon_GoodsBonus", PackageKind::Bonus},
    {3000, "PackageIcon_RuneStoneImprove"},
    {3100, "PackageIcon_UpdateSpecialEquipment"},
    {3600, "PackageIcon_UpdateStepUp"},
    {3700, "PackageIcon_Anniversary3rd"},
    {3800, "PackageIcon_AdvancesSoul"},
    {3900, "PackageIcon_TinkerPanda"},
    {4000, "PackageIcon_SecretPanda"},
    {4300, "PackageIcon_Card"},
    {4400, "PackageIcon_SpeicalLegend", PackageKind::Bonus},
    {4500, "PackageIcon_CrazyEfficiency"},
    {4600, "PackageIcon_EquipPowerup"},
    {4700, "PackageIcon_EquipTranscend", PackageKind::Bonus},
    {4800, "PackageIcon_DiamondBonus"},
};

// Matches every id of the given type, so in a table its row must stand after the specific rows of
// that type or it would hide them.
constexpr int32_t kAnyPackage = 0;

// The first that fits counts. Without a key the label keeps its text.
constexpr PackageTitle kTitlesByType[] = {
    {2620, "PackageIcon_Legendary", PackageKind::Starter},
    {2610, "PackageIcon_Expert", PackageKind::Starter},
    {2600, "PackageIcon_Starter", PackageKind::Starter},
    {kAnyPackage, "", PackageKind::Starter},
    {kAnyPackage, "PackageIcon_Monthly", PackageKind::Bonus},
    {kAnyPackage, "", PackageKind::Event},
    {400, "PackageIcon_ThirtyDays", PackageKind::SupplyDivided},
    {kAnyPackage, "PackageIcon_15DayRetention", PackageKind::SupplyDivided},
    {kAnyPackage, "PackageIcon_LevelUp", PackageKind::LevelUp},
    {4200, "PackageIcon_MasterLevelCongraturation", PackageKind::LevelStepUp},
    {4100, "PackageIcon_MasterLevelSupport", PackageKind::LevelStepUp},
    {kAnyPackage, "", PackageKind::LevelStepUp},
};

// These never start the expiry timer, whatever their end time says.
constexpr int32_t kEndlessPackages[] = {400, 500, 510, 1900, 2600, 2610, 2620, 4100, 4200};

// Step-up packages are looked up as events, so a step-up package 3600 finds
// PackageIcon_UpdateStepUp. A starter package 2610 passes the first table and finds
// PackageIcon_Expert in the second; a starter with an unlisted id gets the row with the empty key.
// Null means that neither table has a row for the type.
const PackageTitle* FindTitle(const Package& row, int32_t id) {
    const PackageKind type = row.Type() == PackageKind::StepUp ? PackageKind::Event : row.Type();
    for (const auto table :
         {std::span<const PackageTitle>(kPackageTitles), std::span<const PackageTitle>(kTitlesByType)}) {
        for (const PackageTitle& title : table) {
            if (title.type == type && (title.id == id || title.id == kAnyPackage)) return &title;
        }
    }
    return nullptr;
}

}  // namespace

// Searches the first table only, so an id such as 2600, which has a title only by type, gives an
// empty key. The caller then leaves its text as it is.
std::string_view PackageSideIcon::TitleKeyOf(int32_t packageId) {
    const auto* title = std::ranges::find(kPackageTitles, packageId, &PackageTitle::id);
    return title == std::end(kPackageTitles) ? "" : title->key;
}

// Without a current account nothing counts as new.
bool PackageSideIcon::IsNew(int32_t packageId) {
    const UserData* account = UserDataManager::CurrentUserData();
    return account && account->packageCollection_info->IsNewPackage(packageId);
}

void PackageSideIcon::UpdateState() {
    type = IconType::Package;
    const auto* owned = UserStat::MyStat().packageDic.Find(package_id);
    package = owned ? *owned : nullptr;
    // Leaves before the base UpdateState, so an icon whose package is not in the dictionary keeps
    // its former look and starts no timer here.
    if (!package) return;
    ISideIcon::UpdateState();
    const auto& manager = VillageSideIconManager::Instance();
    const bool represents = manager.RepresentPackageIconId == package_id, isAlone = manager.ShowPackageCount < 2;
    // The mark shows on a lone representative, or on the others when there are several. With 3
    // packages and 1200 representing, both copies of 1200 stay unmarked and the other two may show
    // theirs; SetNewIcon marks the list copy once the list is open.
    SetActive("New_Icon", IsNew(package_id) && represents == isAlone);
    // The child pictures are named after package ids, so just the one whose name equals this id is
    // switched on.
    for (GameObject* picture : Get("Icons").Children()) picture->SetActive(picture->name == std::to_string(package_id));
    ShowTitle();
    if (package_id == PackageInfoPopupState::LEVELUP1 || package_id == PackageInfoPopupState::LEVELUP2)
        SetActive("Popup", false);
    // One that stays on offer past its end would have the collection built anew in every frame.
    if (std::ranges::count(kEndlessPackages, package_id) == 0 && !HasExpired()) StartTimer();
}

// Reads the package without a null check, so UpdateState must have found one first. A package
// whose end equals the current server time has not yet expired.
bool PackageSideIcon::HasExpired() const {
    return package->endTime < QFNetwork::EstimatedCurrentServerTime();
}

void PackageSideIcon::ShowTitle() {
    const PackageTitle* title = package->RSC() ? FindTitle(*package->RSC(), package_id) : nullptr;
    SetActive("Button/Text_Time", title != nullptr);
    // A title with an empty key still shows the label, but with the text it already has.
    if (title && !title->key.empty()) SetTextById("Button/Text_Time", title->key);
}

void PackageSideIcon::SetNewIcon() {
    SetActive("New_Icon", IsNew(package_id) && VillageSideIconManager::Instance().bPackageCollectionPopupOpen);
}

// While purchases remain, the bubble advertises the package itself. After that it names the first
// item of the first sub-package whose received count is 0: counts 1, 1, 0 give index 2. On false
// the text is left unchanged.
bool PackageSideIcon::SetNextUI() {
    if (!package || !package->RSC()) return false;
    if (package->purchase_count < package->RSC()->purchase_limit) {
        SetTextById("Popup/Text_Title", "PackageSideIcon_AdsLevelupPackage");
        return true;
    }
    const Shop* shop = package->subPackageList.empty() ? nullptr : package->subPackageList.front().ShopRSC();
    if (!shop) return false;
    const auto& received = package->subPackageList.front().subShopItemInfoList;
    const size_t next = std::ranges::find(received, 0, &PackageInstance::SubItemInfo::count) - received.begin();
    // When all are received the search ends at the size of the list, which this test catches. It
    // also guards against a shop with fewer items than there are counts.
    if (next >= std::min(received.size(), shop->itemList.size())) return false;
    const ShopItem& item = shop->itemList[next];
    SetTextById("Popup/Text_Title", "PackageSideIcon_NextRewardInfo", item.reference_value,
                QFGoodsTypeInstance::GetCountedName(QFGoodsType::Type{item.product_type}, item.product_amount,
                                                    item.product_rsc_id));
    return true;
}

void PackageSideIcon::OnTap() {
    PackageInfoPopupState::OpenPopup(package_id);
}

void PackageSideIcon::UpdateByTimer() {
    if (!HasExpired()) return;
    // Stopped first, so that one expiry marks the collection once and not on every further tick.
    StopTimer();
    VillageSideIconManager::MarkPackageCollection();
}

void PackageSideIcon::Update() {
    if (!bOnoff || !Input::PrimaryWentDown() || GameUI::bOpeningAniLock || Game::CountSubGameStateStack() > 0) return;
    // Cleared before the closing clip plays, so a second press does not start it again and
    // OnDisable sees the bubble as closed.
    bOnoff = false;
    Get<Animation>("Popup").Play(strAniOff);
}

// A bubble that was closing stays closed.
void PackageSideIcon::OnDisable() {
    for (const std::string_view path : {"Popup/Frame", "Popup/Text_Title"}) {
        auto* part = Object().FindOptional<Renderer>(path);
        if (!part) continue;
        // Being disabled can cut the closing clip short, so its end state is written by hand:
        // drawn at full height while the flag is set, otherwise not drawn and flattened to height
        // 0.
        part->rendererEnabled = bOnoff;
        part->Object().localScale = {1, bOnoff ? 1.f : 0.f, 1};
    }
}

void PackageSideIcon::Fields(FieldList& field) {
    field("bubble", bOnoff);
}

}  // namespace gh
