/*
 * Fills one lobby icon that stands for several mission icons: a representative in front and, from
 * LIST_MIN on, a list of them. UpdateState takes the count from VillageSideIconManager, and
 * BuildRepresentative takes the representative's kind from there too. Both builders go through
 * ShowMissionIcon, which creates or reuses a child and refreshes it. The representative's kind can
 * also have an entry in the list, and OnSlide refreshes the new mark of that entry.
 */
#include "lobby/icons/MissionCollectionSideIcon.h"

#include <algorithm>

#include "app/Game.h"
#include "core/UtilScene.h"
#include "features/collection/CollectionManager.h"
#include "features/guides/BeginnerGuideManager.h"
#include "lobby/VillageRules.h"
#include "lobby/icons/MissionSideIcons.h"

namespace gh {
namespace {

struct MissionEntry {
    MissionSideIcon::Kind kind;
    std::string_view name, model;
    ISideIcon& (*attach)(GameObject& object);
};

// In the order of the list.
constexpr MissionEntry kMissionEntries[] = {
    {MissionSideIcon::Kind::UnitCollectionIcon, "UnitCollectionIcon", "HeroCollectIcon",
     AttachSideIcon<UnitCollectSideIcon>},
    {MissionSideIcon::Kind::BeLegendIcon, "BeLegendIcon", "LegendHeroSummonEventIcon",
     AttachSideIcon<BeLegendSideIcon>},
    {MissionSideIcon::Kind::GuideQuestIcon, "GuideQuestIcon", "GuideQuestIcon", AttachSideIcon<GuideQuestSideIcon>},
    {MissionSideIcon::Kind::FloraEventIcon, "FloraEventIcon", "FloraEventIcon", AttachSideIcon<FloraEventSideIcon>},
    {MissionSideIcon::Kind::LevelUpRewardIcon, "LevelUpRewardIcon", "LevelUpRewardIcon",
     AttachSideIcon<LevelUpRewardSideIcon>},
};

const MissionEntry* RepresentativeEntry() {
    const auto* entry = std::ranges::find(kMissionEntries, VillageSideIconManager::Instance().RepresentMissionIcon,
                                          &MissionEntry::kind);
    return entry == std::end(kMissionEntries) ? nullptr : entry;
}

// Reuses a child that bears the entry's name, so that a repeated UpdateState does not pile up
// copies. A new object must be renamed because name and model can differ: the BeLegendIcon entry
// loads LegendHeroSummonEventIcon, yet OnSlide looks for BeLegendIcon.
void ShowMissionIcon(const MissionEntry& entry, GameObject& holder) {
    GameObject* icon = holder.FindOptional(entry.name);
    if (!icon) {
        icon = &Util::CreateObjectFromPrefab(Format("Prefabs/VillageIcons/{0}", entry.model));
        icon->name = entry.name;
        icon->SetParentKeepLocal(&holder);
    }
    entry.attach(*icon).UpdateState();
}

}  // namespace

void MissionCollectionSideIcon::UpdateState() {
    Init(IconType::MissionCollection);
    // Outside this range the icon is hidden and nothing is built, so BuildList never asks for a
    // layout above LIST_MAX.
    if (Count() < REPRESENT_ONLY || Count() > LIST_MAX) return Object().SetActive(false);
    BuildRepresentative();
    if (Count() >= LIST_MIN) BuildList();
    ShowFrame();
}

bool MissionCollectionSideIcon::IsShowNewIcon() const {
    return BeginnerGuideManager::RewardableCount() > 0 ||
           BeginnerGuideManager::RewardableCount(BeginnerQuest::CATEGORY::SupportBeginner) > 0 ||
           VillageRules::HasFloraReward() || VillageRules::HasBeLegendReward() || Game::collectionManager().IsNew();
}

int32_t MissionCollectionSideIcon::Count() const {
    return VillageSideIconManager::Instance().MissionIconCount;
}

// Returns a reference to the manager's own flag, so a write through it is what
// MissionSideIcon::SetNewIcon reads.
bool& MissionCollectionSideIcon::IsListOpen() const {
    return VillageSideIconManager::Instance().bMissionCollectionPopupOpen;
}

void MissionCollectionSideIcon::OnSlide(bool opens) {
    if (opens) VillageSideIconManager::Instance().ClosePackageCollectionPopup();
    const MissionEntry* entry = RepresentativeEntry();
    if (!entry || Count() < LIST_MIN) return;
    // An entry that lies beyond the count is simply not found. This runs on closing as well as on
    // opening, since SetNewIcon derives the mark from the open flag.
    for (const GameObject* slot : Layout().Children()) {
        if (auto* icon = slot->FindOptional<MissionSideIcon>(entry->name)) icon->SetNewIcon();
    }
}

void MissionCollectionSideIcon::BuildRepresentative() {
    GameObject& holder = Get("RepresentativeIcon");
    const MissionEntry* entry = RepresentativeEntry();
    holder.SetActive(entry != nullptr);
    if (!entry) return;
    // ShowMissionIcon looks for its own name only, so a former representative of another kind
    // would otherwise stay beside the new one.
    CheckChildObjectAndDestroy(holder);
    ShowMissionIcon(*entry, holder);
}

void MissionCollectionSideIcon::BuildList() {
    // With a count of 3, Button_1 to Button_3 of ListItem_3 get the first three table entries. The
    // table size bounds the loop too, so a larger count cannot read past the end.
    for (int32_t slot = 0; slot < std::min<int64_t>(Count(), std::ssize(kMissionEntries)); ++slot) {
        GameObject* holder = Layout().Find(Format("Button_{0}", slot + 1));
        if (!holder) return;
        if (slot == 0) CheckChildObjectAndDestroy(*holder);
        ShowMissionIcon(kMissionEntries[slot], *holder);
    }
}

GameObject& MissionCollectionSideIcon::Layout() const {
    return Get(Format("ListItem_{0}", Count()));
}

}  // namespace gh
