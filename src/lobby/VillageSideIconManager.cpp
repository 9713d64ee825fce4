#include "lobby/VillageSideIconManager.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "app/CameraConfig.h"
#include "app/ContentsManager.h"
#include "app/Game.h"
#include "engine/base/Time.h"
#include "engine/controls/ListItem.h"
#include "engine/controls/ScrollList.h"
#include "engine/scene/Template.h"
#include "features/collection/CollectionManager.h"
#include "features/events/FloraEventData.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/packages/PackageInstance.h"
#include "features/worldboss/BossRaidInfo.h"
#include "lobby/PlayState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageRules.h"
#include "lobby/icons/FeatureSideIcons.h"
#include "lobby/icons/LinkSideIcons.h"
#include "lobby/icons/NoticeSideIcon.h"
#include "lobby/icons/PackageCollectionSideIcon.h"
#include "lobby/icons/TutorialSideIcons.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const AtLogout registered([] { VillageSideIconManager::Instance().CleanSideIcons(); });

struct SideIconRow {
    IconType type;
    VillageSideIconManager::PlacementSide side;
    std::string_view name, model;
    ISideIcon& (*attach)(GameObject& object);
};

constexpr auto kLeft = VillageSideIconManager::PlacementSide::Left,
               kRight = VillageSideIconManager::PlacementSide::Right;

// From the top down.
constexpr SideIconRow kSideIcons[] = {
    {IconType::Notice, kLeft, "NoticeIcon", "NoticeIcon", AttachSideIcon<NoticeSideIcon>},
    {IconType::EventNotice, kLeft, "EventNoticeIcon", "EventIcon", AttachSideIcon<EventSideIcon>},
    {IconType::PostBox, kLeft, "PostIcon", "PostIcon", AttachSideIcon<PostBoxSideIcon>},
    {IconType::PackageCollection, kLeft, "PackageBundleIcon", "PackageBundleIcon",
     AttachSideIcon<PackageCollectionSideIcon>},
    {IconType::GameGuide, kLeft, "GameGuideIcon", "GameGuideIcon", AttachSideIcon<GameGuideSideIcon>},
    {IconType::ForcedTutorial, kRight, "ForcedTutorialIcon", "ForcedTutorialIcon",
     AttachSideIcon<ForcedTutorialSideIcon>},
    {IconType::HardModeTutorial, kRight, "HardModeTutorialIcon", "HardModeTutorialIcon",
     AttachSideIcon<HardModeTutorialSideIcon>},
    {IconType::ArtifactTutorial, kRight, "ArtifactTutorialIcon", "ArtifactTutorialIcon",
     AttachSideIcon<ArtifactTutorialSideIcon>},
    {IconType::BlackmarketTutorial, kRight, "BlackmarketTutorialIcon", "BlackmarketTutorialIcon",
     AttachSideIcon<BlackmarketTutorialSideIcon>},
    {IconType::PointmarketTutorial, kRight, "PointmarketTutorialIcon", "PointmarketTutorialIcon",
     AttachSideIcon<PointmarketTutorialSideIcon>},
    {IconType::CardMakerTutorial, kRight, "CardTutorialIcon", "CardTutorialIcon",
     AttachSideIcon<CardMakerTutorialSideIcon>},
    {IconType::GuildBattle, kRight, "GuildBattleIcon", "GuildBattleIcon", AttachSideIcon<GuildBattleSideIcon>},
    {IconType::WorldRaid, kRight, "WorldRaidIcon", "WorldRaidIcon", AttachSideIcon<WorldRaidSideIcon>},
    {IconType::WorldBoss, kRight, "WorldBossIcon", "BossIcon", AttachSideIcon<WorldBossSideIcon>},
    {IconType::Arena, kRight, "ArenaIcon", "PVPIcon", AttachSideIcon<ArenaSideIcon>},
    {IconType::SecretDungeon, kRight, "SecretDungeonIcon", "SecretDungeonIcon", AttachSideIcon<SecretDungeonSideIcon>},
};

const SideIconRow* RowOfIcon(IconType type) {
    const auto* row = std::ranges::find(kSideIcons, type, &SideIconRow::type);
    return row == std::end(kSideIcons) ? nullptr : row;
}

template <class T = GameObject>
T* InHUD(std::string_view path) {
    const GameObject* hud = PlayState::uiVillageHUD_obj();
    return hud ? hud->Find<T>(path) : nullptr;
}

GameObject* CreatePrefabByType(const SideIconRow& row) {
    const std::string day = row.type == IconType::WorldBoss ? std::to_string(BossRaidInfo::WeekID()) : "";
    const auto model = ContentsManager::Load<Template>(Format("Prefabs/VillageIcons/{0}{1}", row.model, day));
    if (!model) return nullptr;
    GameObject& object = model->Instantiate();
    object.name = row.name;
    row.attach(object).type = row.type;
    return &object;
}

// A speech bubble lies beside the list, whose window must not cut it off.
void ReleaseFromClipping(ListItem& row, GameObject& part) {
    row.Release(part);
    for (GameObject* child : part.Children()) ReleaseFromClipping(row, *child);
}

void SortIcons(ScrollList& list) {
    std::vector<ListItem*> rows = list.Items();
    std::ranges::stable_sort(rows, {}, [](const ListItem* row) {
        const IconType type = row->Object().Get<ISideIcon>("").type;
        return type == IconType::GuildBattle && !VillageRules::IsInGuild() ? std::end(kSideIcons) : RowOfIcon(type);
    });
    list.Clear(RemovedRow::Keep);
    for (ListItem* row : rows) {
        list.Append(*row);
        if (GameObject* bubble = row->Object().FindOptional("Popup")) ReleaseFromClipping(*row, *bubble);
    }
}

// It hints at more icons below.
void ArrowUpdate() {
    constexpr float kNearTheEnd = 0.9f;
    const ScrollList* list = VillageSideIconManager::leftSideScrollList();
    if (!list) return;
    const bool hasMore = list->UnviewableLength() > 0 && list->ScrollPosition() <= kNearTheEnd;
    list->Object().Parent()->Get("Arrow").SetActive(hasMore);
}

std::vector<std::shared_ptr<PackageInstance>> ShownPackages() {
    auto packages = PackageInstance::GetVillagePackages();
    std::erase_if(packages, [](const auto& package) { return !package->IsShowSideIcon(); });
    return packages;
}

}  // namespace

// --- The icons

void VillageSideIconManager::AddIcon(IconType type) {
    const SideIconRow* row = RowOfIcon(type);
    if (!row) return;
    if (!IsbExistIcon(type)) {
        ScrollList* list = row->side == kLeft ? leftSideScrollList() : rightSideScrollList();
        GameObject* icon = list ? CreatePrefabByType(*row) : nullptr;
        if (!icon) return;
        placed_[type] = icon;
        list->Append(*icon);
        SortIcons(*list);
    }
    UpdatePosition();
    ArrowUpdate();
}

void VillageSideIconManager::RemoveIcon(IconType type) {
    if (!IsbExistIcon(type)) return;
    auto& row = placed_.extract(type).mapped()->Get<ListItem>("");
    row.List()->Remove(row, RemovedRow::Destroy);
    UpdatePosition();
    ArrowUpdate();
}

bool VillageSideIconManager::IsbExistIcon(IconType type, int32_t) const {
    const auto found = placed_.find(type);
    return found != placed_.end() && found->second;
}

GameObject* VillageSideIconManager::GetSideIconObjByType(IconType type) const {
    if (type == IconType::GameCenter) return InHUD("MainHUD/RightSideIconGroup/PGSIcon");
    if (type == IconType::MissionCollection) return InHUD("MainHUD/RightSideIcon/StarterGuideBundle");
    return IsbExistIcon(type) ? placed_.at(type).get() : nullptr;
}

void VillageSideIconManager::CleanSideIcons() {
    *this = {};
    MissionIconCount = 0;
    for (ScrollList* list : {leftSideScrollList(), rightSideScrollList()}) {
        if (!list) return;
        list->Clear(RemovedRow::Destroy);
        list->Object().Parent()->Get("Arrow").SetActive(false);
    }
    leftSideScrollList()->onDrag.Set(this, &VillageSideIconManager::OnValueChangeLeft);
}

// --- The lists

ScrollList* VillageSideIconManager::leftSideScrollList() {
    return InHUD<ScrollList>("MainHUD/LeftSideIconGroup/ScrollList");
}

ScrollList* VillageSideIconManager::rightSideScrollList() {
    return InHUD<ScrollList>("MainHUD/RightSideIconGroup/ScrollList");
}

void VillageSideIconManager::MovePositionByType(IconType type, bool bImmediately) {
    const auto* row = IconOf<ListItem>(type);
    ScrollList* list = row ? row->List() : nullptr;
    if (!list) return;
    if (!bImmediately) return list->ScrollToItem(*row, 0.1f);
    list->SetScrollPosition(static_cast<float>(list->IndexOf(row)) /
                            static_cast<float>(std::max(list->Count() - 1, 1)));
}

void VillageSideIconManager::HoldSideScrollListPosition(bool isHold) {
    for (ScrollList* list : {leftSideScrollList(), rightSideScrollList()}) {
        if (list) list->touchScroll = !isHold;
    }
}

bool VillageSideIconManager::IsLeftSideScrolling() const {
    const ScrollList* list = leftSideScrollList();
    return list && (list->IsEasing() || frameOfLeftDrag_ >= Time::FrameCount() - 1);
}

void VillageSideIconManager::UpdatePosition() {
    for (ScrollList* list : {leftSideScrollList(), rightSideScrollList()}) {
        if (list) list->LayOut();
    }
}

void VillageSideIconManager::SetRightSideScrollListSize() {
    using enum GameUI::DISPLAY_ASPECT_RATIO_TYPE;
    ScrollList* list = rightSideScrollList();
    if (!list) return;
    const auto aspect = CameraConfig::Instance()->Aspect();
    const float height = aspect == _4X3 ? 600 : aspect == _2X1 ? 450 : 500;
    const float top = aspect == _4X3 ? -150 : -140;
    list->Object().localPosition = {-80, top - height / 2, 0};
    list->SetViewableArea({140, height});
}

void VillageSideIconManager::OnValueChangeLeft() {
    frameOfLeftDrag_ = Time::FrameCount();
    ArrowUpdate();
    if (auto* notice = IconOf<SideIconPopup>(IconType::Notice)) notice->UpdateClipped();
}

// --- The panels

void VillageSideIconManager::AddPopupSideIcon(IconType type, SideIconPopup& iconPopup) {
    if (Ref<SideIconPopup>& known = popupSideIconDic[type]; !known) known = iconPopup;
}

void VillageSideIconManager::HideSideIconPopup(IconType type) {
    for (const auto& [other, icon] : popupSideIconDic) {
        if (icon && other != type) icon->HidePopup();
    }
}

// --- The collections

std::vector<std::shared_ptr<PackageInstance>> VillageSideIconManager::PackagesOnOffer() {
    auto packages = ShownPackages();
    const int32_t mostUrgent = PackageInstance::GetPriorityInFilteredPackages();
    std::erase_if(packages, [&](const auto& package) {
        return package->RSC()->combine_package && package->RSC()->condition_priority != mostUrgent;
    });
    return packages;
}

void VillageSideIconManager::SetAllPackageCount() {
    AllpackageCollectionCount = static_cast<int32_t>(PackageInstance::GetVillagePackages().size());
}

void VillageSideIconManager::PackageCollectionSet(bool isAutoPopup) {
    SetAllPackageCount();
    ShowPackageCount = static_cast<int32_t>(PackagesOnOffer().size());
    if (!isAutoPopup) return;
    for (const auto& package : ShownPackages()) package->OpenAutoPopup();
}

bool VillageSideIconManager::IsPackageCollectionIconShow() {
    PackageCollectionSet(false);
    return ShowPackageCount > 0;
}

void VillageSideIconManager::MarkPackageCollection() {
    if (UserStat::MyStat().packageDic.Count() == 0) return;
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::PackageCollection, Instance().IsPackageCollectionIconShow());
}

void VillageSideIconManager::ClosePackageCollectionPopup() {
    if (auto* icon = IconOf<SideIconPopup>(IconType::PackageCollection)) icon->HidePopup();
}

void VillageSideIconManager::SetMissionIconState() {
    using enum BeginnerQuest::CATEGORY;
    using enum RepresentativeMissionIconState;
    const bool isBeginner = !BeginnerGuideManager::IsCompleted(SupportBeginner);
    const bool isGuided = std::ranges::all_of(
        std::array{BeginnerQuest::CATEGORY::GuideQuest, HeroGrowing, JewelDungeon, EquipmentDungeon},
        BeginnerGuideManager::IsCompleted);
    MissionIconCount = isBeginner ? 5 : 4;
    RepresentMissionIcon = isBeginner ? LevelUpRewardIcon : isGuided ? BeLegendIcon : GuideQuestIcon;
    const auto& flowers = UserStat::MyStat().floraEventData;
    if (Game::collectionManager().IsDataCompleted()) {
        RepresentMissionIcon = Game::collectionManager().GetRemainTime() > 0 ? UnitCollectionIcon : FloraEventIcon;
    } else if (flowers && !flowers->IsReceivedAllReward()) {
        RepresentMissionIcon = FloraEventIcon;
    }
}

void VillageSideIconManager::CloseMissionCollectionPopup() {
    if (auto* icon = IconOf<SideIconPopup>(IconType::MissionCollection)) icon->HidePopup();
}

}  // namespace gh
