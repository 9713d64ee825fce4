#include "features/stages/screens/WorldMapUIPopupState.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "app/TexturesManager.h"
#include "engine/animation/Animation.h"
#include "engine/controls/ListItem.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/Sprite.h"
#include "engine/device/Screen.h"
#include "engine/view/Camera.h"
#include "features/events/EventInstance.h"
#include "features/guides/screens/GameGuidePopupState.h"
#include "features/social/UserDB.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/StoryPlace.h"
#include "features/stages/screens/UIDungeonClearReward.h"
#include "features/stages/screens/UIStageList.h"
#include "features/stages/screens/buttons/UIGuildWarDungeon.h"
#include "features/stages/screens/buttons/UINormalDungeon.h"
#include "features/stages/screens/buttons/UISecretDungeon.h"
#include "features/stages/screens/buttons/UIWorldBossDungeon.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldboss/BossRaidInfo.h"
#include "lobby/GameUIResourceBar.h"
#include "lobby/InterruptActionManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<WorldMapUIPopupState> registered("Popup_WorldMapUI", kFullScreen);
const AtLogout forgetDungeon(UIDungeon::DungeonSelectedClear);

constexpr std::string_view kMapTexture = "Textures/WorldMap";
constexpr std::string_view kStagePanel = "CommonUI/00StageListPlacement/StageList";
constexpr std::string_view kGuideMark = "CommonUI/00StageListPlacement/StageList/GameGuide_Crystal";
constexpr float kPositionWithoutTarget = 0.1f;
constexpr Vector3 kStagePanelAway{4, 1200, -55};

constexpr std::pair<std::string_view, Rect> kMapHalves[] = {
    {"DungeonBackPlacement/DungeonBack/MapBackground01", {0, 0.5f, 1, 0.5f}},
    {"DungeonBackPlacement/DungeonBack/MapBackground02", {0, 0, 1, 0.5f}},
};

constexpr std::pair<std::string_view, DUNGEON_CATEGORY> kFeatureButtons[] = {
    {"Event", DUNGEON_CATEGORY::EVENT},
    {"Guild", DUNGEON_CATEGORY::GUILD},
    {"TowerOfTreasure", DUNGEON_CATEGORY::TOWER_OF_TREASURE},
    {"PVP", DUNGEON_CATEGORY::PVP},
    {"WorldBoss", DUNGEON_CATEGORY::WORLD_BOSS},
    {"Equipment", DUNGEON_CATEGORY::EQUIPMENT},
    {"Jewel", DUNGEON_CATEGORY::JEWEL},
    {"Secret", DUNGEON_CATEGORY::SECRET},
    {"PetDungeon", DUNGEON_CATEGORY::PET},
    {"Rune", DUNGEON_CATEGORY::RUNE},
    {"Advance", DUNGEON_CATEGORY::ADVANCE},
};

std::vector<UINormalDungeon*> StoryButtons(DungeonDifficult difficulty) {
    std::vector<UINormalDungeon*> buttons;
    for (int number = 1; number <= StoryPlace::kLastNumber; ++number) {
        if (UINormalDungeon* button = UINormalDungeon::At({difficulty, number})) buttons.push_back(button);
    }
    return buttons;
}

void OnGameGuide() {
    GameGuidePopupState::OnOpen(DUNGEON_CATEGORY::NORMAL);
}

}  // namespace

// --- Opening and closing

void WorldMapUIPopupState::OpenPopupWithDiff(DungeonDifficult difficulty) {
    auto& map = Game::Popup<WorldMapUIPopupState>();
    map.currentDifficult = difficulty;
    map.isForceDiff = true;
    Game::PushSubGameState(kId);
}

void WorldMapUIPopupState::Init(GameObject& root) {
    mapScrollList = &root.Get<ScrollList>("ScrollList");
    mapScrollList->blockInputWhileEasing = true;
    mapScrollList->deceleration = 0.5f;
    if (mapScrollList->Count() == 0) mapScrollList->Append(root.Get("ListItemContainer"));
    mapScrollList->Object().SetActive(false);
    stagePanel_ = &root.Get(kStagePanel);
}

void WorldMapUIPopupState::Clear() {
    mapScrollList = nullptr;
}

void WorldMapUIPopupState::Start() {
    bars = {.points = {GameUI::SetVisibleFarmingPUI}};
    VerifyDifficult();
    mapScrollList->Object().SetActive(true);
    ShowControls(true);
    FitToScreen();

    BindTap("LBPlacement/WorldMapCloseButton", &WorldMapUIPopupState::OnWorldMapCloseButton);
    BindTap("LBPlacement/RewardButton", &WorldMapUIPopupState::OnRewardButton);
    BindTap("CommonUI/00StageListPlacement/StageList/CloseButton", &WorldMapUIPopupState::OnDungeonCloseButton);
    BindDifficultyButtons();
    CloseDungeonListUI(false);

    DungeonDB::Instance().dungeonSet.SetOpenStageWM();
    boosters_.Bind(Get("LBPlacement/Booster"));
    NormalUIInit();
    UIInit();
    SetDifficultyUI();
    UIDungeon::PlayPrevSelectedEffect();

    QFSound::PlayBGM("4.MASTER_GLIMMERHOLD_Lobby");
    isNoticeEvent = !TutorialManager::IsTutorialCleared(TutorialType::WorldRaid);
    Observe(DungeonDB::Instance());
    Observe(BossRaidInfo::Instance());
    Observe(UserDB::Instance());
}

void WorldMapUIPopupState::OnTop() {
    GameGuidePopupState::OnNotiGameGuideReward(Find(kGuideMark), DUNGEON_CATEGORY::NORMAL);
    ShowWhatIsDue();
}

void WorldMapUIPopupState::End() {
    change_.Stop();
    alerts_.Stop();
    uiDungeonClearAchInfo.Clear();
    CloseDungeonListUI(true);
    boosters_ = {};
    SetActive("CommonUI", false);
    if (mapScrollList) {
        prevWorldmapPosition = std::clamp(mapScrollList->ScrollPosition(), 0.f, 1.f);
        mapScrollList->Object().SetActive(false);
    }
}

void WorldMapUIPopupState::LoadTexture() {
    if (!mapScrollList || !mapScrollList->Object().IsChildOf(*popupRootObject)) Init(*popupRootObject);
    const auto texture = TexturesManager::LoadTexture(kMapTexture);
    for (const auto& [path, frame] : kMapHalves) {
        auto& half = LIC_Trans().Get<Sprite>(path);
        half.SetTexture(texture);
        half.frame = frame;
    }
}

void WorldMapUIPopupState::UnLoadTexture() {
    TexturesManager::RemoveTexture(kMapTexture);
    if (!mapScrollList) return;
    for (const auto& [path, frame] : kMapHalves) LIC_Trans().Get<Sprite>(path).SetTexture(nullptr);
}

void WorldMapUIPopupState::OnWorldMapCloseButton() {
    QFSound::PlaySE(kChoose);
    Close();
    UIDungeon::DungeonSelectedClear();
    CloseRewards();
}

void WorldMapUIPopupState::OnPressBackKey() {
    if (IsStageListOpen()) return OnDungeonCloseButton();
    PopupState::OnPressBackKey();
    UIDungeon::DungeonSelectedClear();
    CloseRewards();
}

// --- Among the other popups

void WorldMapUIPopupState::Suspend() {
    ShowControls(false);
    UIDungeon* visited = UIDungeon::PrevSelectedDungeon();
    if (!visited) return;
    CloseDungeonListUI(true);
    UIDungeon::StopPrevSelectedEffect();
    visited->Deselect(true);
}

// The player is back where the covering screen was opened from.
void WorldMapUIPopupState::Resume() {
    ShowControls(true);
    FitToScreen();
    UIDungeon* visited = UIDungeon::PrevSelectedDungeon();
    if (visited && !IsGuided() && visited->Dungeon()->DungeonCategory() == DUNGEON_CATEGORY::NORMAL &&
        !Game::IsStackedSubGameState(Game::GAME_GUIDE_POPUP_STATE))
        visited->Select();
    UIDungeon::PlayPrevSelectedEffect();
}

void WorldMapUIPopupState::InputListener() {
    InterruptActionManager::UpdateManager();
}

void WorldMapUIPopupState::UpdateFriendDB() {
    auto* secret = UIDungeon::Of<UISecretDungeon>(DUNGEON_CATEGORY::SECRET);
    if (secret && secret != UIDungeon::DungeonSelected()) secret->UpdateAssetKey();
}

void WorldMapUIPopupState::UpdateBossDB_State() {
    if (auto* boss = UIDungeon::Of<UIWorldBossDungeon>(DUNGEON_CATEGORY::WORLD_BOSS)) boss->UpdateTryCount();
}

void WorldMapUIPopupState::ShowControls(bool isShown) {
    LIC_Trans().Get("DungeonListPlacement").SetActive(isShown);
    for (const std::string_view path : {"CommonUI", "LBPlacement/WorldMapCloseButton", "LBPlacement/RewardButton"})
        SetActive(path, isShown);
}

void WorldMapUIPopupState::FitToScreen() {
    if (!IsOpen()) return;
    const float unitsPerPixel = Game::guiCam->WorldUnitsPerPixel() / popupRootObject->localScale.x;
    mapScrollList->SetViewableArea(Screen::Size() * unitsPerPixel);
    mapScrollList->LayOut();
    for (const std::string_view path : {"CommonUI/00StageListPlacement", "CommonUI/Button_Difficult", "LBPlacement"}) {
        auto& placement = Get<ScreenPlacement>(path);
        placement.camera = Game::guiCam;
        placement.Place();
    }
}

// --- The buttons

GameObject& WorldMapUIPopupState::LIC_Trans() const {
    return mapScrollList->Item(0)->Object();
}

void WorldMapUIPopupState::NormalUIInit() {
    uiDungeonClearAchInfo.Init(*this);
    for (int number = 1; number <= StoryPlace::kLastNumber; ++number) {
        Dungeon* dungeon = StoryPlace{currentDifficult, number}.Row();
        if (!dungeon) continue;
        LIC_Trans().Get<UIDungeon>(Format("DungeonListPlacement/DungeonList/Normal{0:00}", number)).Init(*dungeon);
        uiDungeonClearAchInfo.CalculationStar(*dungeon);
    }
    if (UINormalDungeon* target = ChooseStoryTarget(); target && MayScrollByItself()) {
        if (prevWorldmapPosition >= 0)
            mapScrollList->ScrollTo(prevWorldmapPosition, 0);
        else
            MovePositionDungeon(target, true);
        target->SetNameText();
        UIDungeon::SetPrevSelectedDungeon(target);
    }
    uiDungeonClearAchInfo.SetDugeonClearAch();
    CloseRewards();
}

// The dungeon that the player last looked at in this difficulty, or else the furthest that is open.
UINormalDungeon* WorldMapUIPopupState::ChooseStoryTarget() {
    UINormalDungeon* furthest = nullptr;
    for (UINormalDungeon* button : StoryButtons(currentDifficult)) {
        if (!button->IsLocked()) furthest = button;
    }
    const UserData* saved = UserDataManager::CurrentUserData();
    if (saved && saved->currentNormalDungeonId() >= 0 &&
        saved->currentNormalMode() == static_cast<int>(currentDifficult)) {
        UINormalDungeon* last = UINormalDungeon::At({currentDifficult, saved->currentNormalDungeonId()});
        return last ? last : furthest;
    }
    if (furthest) RefreshDungeonSaveInfo(furthest->Dungeon()->dungeon_id);
    return furthest;
}

void WorldMapUIPopupState::RefreshDungeonSaveInfo(int32_t dungeonId) {
    UserData* saved = UserDataManager::CurrentUserData();
    if (!saved) return;
    saved->currentNormalMode.Set(static_cast<int32_t>(currentDifficult));
    if (currentDifficult != DungeonDifficult::None) saved->currentNormalDungeonId.Set(StoryPlace::Of(dungeonId).number);
}

void WorldMapUIPopupState::UIInit() {
    const GameObject& buttons = LIC_Trans().Get("DungeonListPlacement/DungeonList");
    for (const auto& [name, category] : kFeatureButtons) {
        const auto dungeons = DungeonDB::Instance().dungeonSet.DungeonsOf(category);
        const bool isOffered = category != DUNGEON_CATEGORY::EVENT || EventInstance::OpenableEventDungeonCount() > 0;
        buttons.Get(name).SetActive(isOffered && !dungeons.empty());
        if (!dungeons.empty()) buttons.Get<UIDungeon>(name).Init(*dungeons.front());
    }
    buttons.Get<UIEventDungeon>("Event").UpdateAssetKey();
    buttons.Get<UIGuildWarDungeon>("Guild").UpdateAssetKey();
    buttons.Get<UITowerDungeon>("TowerOfTreasure").UpdateAssetKey();
    buttons.Get<UISecretDungeon>("Secret").UpdateAssetKey();
}

// --- Scrolling

void WorldMapUIPopupState::MovePositionDungeon(const UIDungeon* button, bool isPreview) {
    if (!IsOpen()) return;
    if (!button) return mapScrollList->ScrollTo(kPositionWithoutTarget, 0);
    const float unviewable = mapScrollList->UnviewableLength();
    if (unviewable <= 0) return;

    const float panelWidth = Get(kStagePanel).Get<Sprite>("back/StageList_Frame").width;
    const float buttonX = mapScrollList->Object().WorldToLocal(button->Object().Position()).x;
    const float position = mapScrollList->ScrollPosition() + (buttonX + panelWidth / 2) / unviewable;
    mapScrollList->ScrollTo(isPreview ? std::clamp(position, 0.f, 1.f) : position, 1, Easing::OutBack);
}

void WorldMapUIPopupState::MoveViewableBorder() {
    if (!mapScrollList) return;
    const float position = mapScrollList->Destination();
    if (position < 0 || position > 1) mapScrollList->ScrollTo(std::clamp(position, 0.f, 1.f), 0);
}

// --- The stage list

void WorldMapUIPopupState::OpenNormalDungeon(UINormalDungeon& button) {
    Dungeon& dungeon = *button.Dungeon();
    const ObjectPart panel(Get(kStagePanel));
    auto& stages = panel.Get<UIStageList>("Stages");
    stages.Init(dungeon);

    panel.Get<Animation>("").Play("UI_PopupStageList");
    panel.SetText("back/Stagelist_Title/Text", dungeon.field_name);
    if (panel.RootObj()->FindOptional("back/HelpButton")) panel.BindTap("back/HelpButton", [] { OnGameGuide(); });
    button.OpenClearReward();
    RefreshDungeonSaveInfo(dungeon.dungeon_id);
}

void WorldMapUIPopupState::CloseDungeonListUI(bool bWithPrevSelectedEffect) {
    if (bWithPrevSelectedEffect) {
        if (UIDungeon* selected = UIDungeon::DungeonSelected()) selected->Deselect(false);
        UIDungeon::PlayPrevSelectedEffect();
    }
    if (auto* panel = Find<Animation>(kStagePanel)) {
        panel->Stop();
        panel->Object().localPosition = kStagePanelAway;
    }
}

float WorldMapUIPopupState::NoticeRoom() const {
    return IsStageListOpen() ? 0 : 84;
}

bool WorldMapUIPopupState::IsStageListOpen() const {
    return stagePanel_->localPosition != kStagePanelAway;
}

void WorldMapUIPopupState::OnDungeonCloseButton() {
    CloseDungeonListUI(true);
    CloseRewards();
}

// --- Clear rewards

void WorldMapUIPopupState::OpenRewards() {
    for (const UINormalDungeon* button : StoryButtons(currentDifficult)) button->OpenClearReward();
    uiDungeonClearAchInfo.OpenDungeonClearAchInfo();
}

void WorldMapUIPopupState::CloseRewards() {
    for (const UINormalDungeon* button : StoryButtons(currentDifficult)) button->dungeonClearReward().OnClose();
    uiDungeonClearAchInfo.CloseDungeonClearAchInfo();
    bRewardButtonOpen = false;
    UpdateBoosterUI();
}

bool WorldMapUIPopupState::IsOpenRewards() const {
    return std::ranges::all_of(StoryButtons(currentDifficult),
                               [](const UINormalDungeon* button) { return button->dungeonClearReward().IsOpen(); });
}

void WorldMapUIPopupState::OnRewardButton() {
    QFSound::PlaySE(kChoose);
    if (IsOpenRewards()) return CloseRewards();
    if (UIDungeon::DungeonSelected()) CloseDungeonListUI(true);
    OpenRewards();
    bRewardButtonOpen = true;
    UpdateBoosterUI();
}

}  // namespace gh
