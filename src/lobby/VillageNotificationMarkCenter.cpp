#include "lobby/VillageNotificationMarkCenter.h"

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "features/arena/ArenaInfo.h"
#include "features/events/AttendanceIcon.h"
#include "features/events/EventInstance.h"
#include "features/packages/PackageCollectionInfo.h"
#include "features/packages/PackageInstance.h"
#include "features/pets/screens/EggHatchPanel.h"
#include "features/social/QFSocial.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldboss/WorldBossInfo.h"
#include "features/worldraid/WorldRaidManager.h"
#include "lobby/PlayState.h"
#include "lobby/VillageRules.h"
#include "lobby/VillageSideIconManager.h"
#include "lobby/icons/LinkSideIcons.h"
#include "lobby/icons/MissionCollectionSideIcon.h"
#include "lobby/icons/NoticeSideIcon.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

using MarkType = VillageNotificationMarkCenter::NotificationType;
using ShowValue = void (*)(GameObject& mark, int32_t value);

void ShowIfAny(GameObject& mark, int32_t value) {
    mark.SetActive(value > 0);
}

void ShowIfOne(GameObject& mark, int32_t value) {
    mark.SetActive(value == 1);
}

void ShowWholeCount(GameObject& frame, int32_t count) {
    frame.SetActive(count > 0);
    ObjectPart(frame).SetText("Count_Number", std::to_string(count));
}

void ShowCount(GameObject& frame, int32_t count) {
    ShowWholeCount(frame, count);
    if (count >= 100) ObjectPart(frame).SetText("Count_Number", "...");
}

void ShowGuildReward(GameObject& mark, int32_t count) {
    mark.SetActive(count > 0 && VillageRules::IsInGuild());
}

void ShowPetEvent(GameObject& banner, int32_t isRunning) {
    const int32_t seconds = isRunning > 0 ? EventInstance::GetRemaintTime(EventInstance::EventType::GACHA_PET) : 0;
    banner.SetActive(seconds > 0);
    if (seconds <= 0) return;
    VillageRules::ShowEventSign(banner);
    ObjectPart(banner).SetText("Text",
                               Util::TimeStampToTimeString(seconds, true, EggHatchPanel::eventLimitTime, "[#f00000]"));
}

struct FixedMark {
    MarkType type;
    enum { OnMenu, OnBuilding } place;
    std::string_view path;
    ShowValue show;
};

constexpr FixedMark kFixedMarks[] = {
    {MarkType::Friend, FixedMark::OnMenu, "01Friend Notice Icon/Count_Frame", ShowCount},
    {MarkType::Achievement, FixedMark::OnMenu, "04Achievement Notice Icon/New", ShowIfAny},
    {MarkType::Shop, FixedMark::OnMenu, "54Shop Notice Icon/Count_Frame", ShowWholeCount},
    {MarkType::Guild_Reward, FixedMark::OnMenu, "05Guild  Notice Icon", ShowGuildReward},
    {MarkType::PetManage, FixedMark::OnMenu, "06Pet  Notice Icon/New", ShowIfAny},
    {MarkType::PetEvent, FixedMark::OnMenu, "Pet_Event", ShowPetEvent},
    {MarkType::BlackMarket, FixedMark::OnBuilding, "07DarkStore/Bubble_New", ShowIfOne},
    {MarkType::SummonHouse, FixedMark::OnBuilding, "08StoreHouse/Bubble_New", ShowIfOne},
    {MarkType::PointMarket, FixedMark::OnBuilding, "09PointStore/Bubble_New", ShowIfOne},
    {MarkType::Card, FixedMark::OnBuilding, "11Card/Bubble_New", ShowIfOne},
    {MarkType::Explore, FixedMark::OnBuilding, "02Dungeon/Bubble_New", ShowIfAny},
};

struct IconMark {
    MarkType type;
    IconType icon;
    enum { Stays, GoesAtZero } life;
    std::string_view badge = {};
    ShowValue show = nullptr;
};

constexpr std::string_view kNewBadge = "Button/New_Icon", kCountBadge = "Button/Count_Frame";

constexpr IconMark kIconMarks[] = {
    {MarkType::Notification, IconType::Notice, IconMark::Stays, kNewBadge, ShowIfAny},
    {MarkType::EventNotice, IconType::EventNotice, IconMark::Stays, kNewBadge, ShowIfAny},
    {MarkType::PostBox, IconType::PostBox, IconMark::Stays, kCountBadge, ShowCount},
    {MarkType::Arena, IconType::Arena, IconMark::Stays, kCountBadge, ShowCount},
    {MarkType::SecretDungeon, IconType::SecretDungeon, IconMark::GoesAtZero, kCountBadge, ShowCount},
    {MarkType::GameGuideIcon, IconType::GameGuide, IconMark::Stays},
    {MarkType::GuildBattle, IconType::GuildBattle, IconMark::Stays},
    {MarkType::WorldRaid, IconType::WorldRaid, IconMark::Stays},
    {MarkType::WorldBoss, IconType::WorldBoss, IconMark::GoesAtZero},
    {MarkType::PackageCollection, IconType::PackageCollection, IconMark::GoesAtZero},
    {MarkType::BlackmarketTutorial, IconType::BlackmarketTutorial, IconMark::GoesAtZero},
    {MarkType::PointmarketTutorial, IconType::PointmarketTutorial, IconMark::GoesAtZero},
    {MarkType::ArtifactTutorial, IconType::ArtifactTutorial, IconMark::GoesAtZero},
    {MarkType::HardModeTutorial, IconType::HardModeTutorial, IconMark::GoesAtZero},
    {MarkType::ForcedTutorial, IconType::ForcedTutorial, IconMark::GoesAtZero},
    {MarkType::CardTutorial, IconType::CardMakerTutorial, IconMark::GoesAtZero},
};

void ShowIconMark(const IconMark& mark, int32_t value) {
    auto& icons = VillageSideIconManager::Instance();
    if (mark.life == IconMark::GoesAtZero && value < 1) return icons.RemoveIcon(mark.icon);
    if (mark.type == MarkType::GuildBattle && !VillageRules::IsInGuild()) return;
    if (const UserData* account = UserDataManager::CurrentUserData();
        account && mark.type == MarkType::PackageCollection)
        account->packageCollection_info->AddPackage(PackageInstance::GetAllPackageInstance());
    if (!icons.IsbExistIcon(mark.icon)) icons.AddIcon(mark.icon);
    auto* icon = icons.IconOf<ISideIcon>(mark.icon);
    if (!icon) return;
    if (auto* notice = dynamic_cast<NoticeSideIcon*>(icon)) notice->SetValue(value);
    icon->UpdateState();
    if (mark.show) mark.show(icon->Get(mark.badge), value);
}

void ShowMissionCollection() {
    auto& icons = VillageSideIconManager::Instance();
    GameObject* bundle = icons.GetSideIconObjByType(IconType::MissionCollection);
    if (!bundle) return;
    bundle->SetActive(true);
    icons.SetMissionIconState();
    bundle->GetOrAddComponent<MissionCollectionSideIcon>().UpdateState();
}

void ShowGameCenter() {
    if (GameObject* icon = VillageSideIconManager::Instance().GetSideIconObjByType(IconType::GameCenter))
        icon->GetOrAddComponent<GameCenterIcon>().UpdateState();
}

}  // namespace

void VillageNotificationMarkCenter::InitUIObjects() {
    GameObject* hud = Game::GameState == Game::PLAY_STATE ? PlayState::uiVillageHUD_obj() : nullptr;
    if (!hud || hud == uiVillageHUD.get()) return;
    Clear();
    uiVillageHUD = hud;
    uiVillage = GameObject::FindInScenes("Village/MainBackground");
    combineAttendanceIcon = hud->Get("MainHUD/LeftSideIconGroup/Attendance").GetOrAddComponent<AttendanceIcon>();
}

void VillageNotificationMarkCenter::Clear() {
    sending_.Stop();
    *this = {};
}

void VillageNotificationMarkCenter::SetMarkByType(NotificationType type, int32_t value) {
    if (UserData* account = UserDataManager::CurrentUserData(); account && type == NotificationType::SummonHouse)
        account->storeHouseNews.Set(value > 0);
    if (!uiVillageHUD || !uiVillage) return;
    if (type == NotificationType::GameCenter) return ShowGameCenter();
    if (type == NotificationType::MisionnCollection) return ShowMissionCollection();
    for (const FixedMark& mark : kFixedMarks) {
        if (mark.type != type) continue;
        const GameObject& root =
            mark.place == FixedMark::OnMenu ? uiVillageHUD->Get(VillageRules::kMainMenu) : *uiVillage;
        // What waits for the player does not wait in another one's houses.
        mark.show(root.Get(mark.path), mark.place == FixedMark::OnMenu || QFSocial::isHome ? value : 0);
    }
    for (const IconMark& mark : kIconMarks) {
        if (mark.type == type) ShowIconMark(mark, value);
    }
}

void VillageNotificationMarkCenter::RefreshRightIcons() {
    if (!uiVillageHUD) return;
    RefreshTutorialIcons();
    SetMarkByType(MarkType::MisionnCollection, 0);
    SetMarkByType(MarkType::GuildBattle, 1);
    if (ArenaInfo::IsArenaOpen()) SetMarkByType(MarkType::Arena, 0);
    if (Game::worldRaidManager().IsPlayable()) {
        SetMarkByType(MarkType::WorldRaid, 0);
    } else if (WorldBossInfo::IsBossOpen()) {
        SetMarkByType(MarkType::WorldBoss, VillageRules::RunningBossDay());
    }
    SetMarkByType(MarkType::SecretDungeon, VillageRules::WaitingSecretDungeons());
    VillageSideIconManager::Instance().SetRightSideScrollListSize();
}

void VillageNotificationMarkCenter::RefreshTutorialIcons() {
    SetMarkByType(MarkType::ForcedTutorial, TutorialManager::CurrentTutorialProcess() != nullptr);
    SetMarkByType(MarkType::BlackmarketTutorial, TutorialManager::IsDue(TutorialType::BlackMarket));
    SetMarkByType(MarkType::PointmarketTutorial, TutorialManager::IsDue(TutorialType::PointMarket));
    SetMarkByType(MarkType::ArtifactTutorial, TutorialManager::IsDue(TutorialType::Artifact));
    SetMarkByType(MarkType::HardModeTutorial, TutorialManager::IsTutorialCleared(TutorialType::DungeonEvent7_2) &&
                                                  TutorialManager::IsAhead(TutorialType::HardMode));
    SetMarkByType(MarkType::CardTutorial, TutorialManager::IsDue(TutorialType::Card));
}

void VillageNotificationMarkCenter::SetAttendanceIconActive(bool active) {
    if (combineAttendanceIcon) combineAttendanceIcon->Object().SetActive(active);
}

void VillageNotificationMarkCenter::UpdateTime() {
    if (combineAttendanceIcon) combineAttendanceIcon->UpdateTime();
}

}  // namespace gh
