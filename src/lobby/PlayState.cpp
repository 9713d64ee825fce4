#include "lobby/PlayState.h"

#include "app/AssetBundleManager.h"
#include "app/CameraConfig.h"
#include "app/ContentsManager.h"
#include "app/Game.h"
#include "app/LoadingUI.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/CharTransition.h"
#include "battle/presentation/FixedSizeUI.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "core/UtilScene.h"
#include "data/GeneralData.h"
#include "data/schema/ClientRows.h"
#include "data/schema/GhRSC.h"
#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/view/Camera.h"
#include "features/achievements/AchievementManager.h"
#include "features/chat/GameUIChat.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guild/GuildDataManager.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/parties/PartyDB.h"
#include "features/pets/QFPetActor.h"
#include "features/shop/screens/BlackMarketPopupState.h"
#include "features/shop/screens/PointMarketPopupState.h"
#include "features/social/QFSocial.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/stages/screens/buttons/UIDungeon.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/BattleReturn.h"
#include "lobby/GameUIResourceBar.h"
#include "lobby/GameUIVillage.h"
#include "lobby/InterruptActionManager.h"
#include "lobby/VillageControls.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageRules.h"
#include "lobby/VillageSideIconManager.h"
#include "lobby/VillageUnitManager.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "platform/GameCenterManager.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "player/requests/QFReqPushSetting.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/AniEvent.h"

namespace gh {
namespace {

const GameStateClass<PlayState> registered;

constexpr std::string_view kVillageMusic = "3.MASTER_GLIMMERHOLD_Menu", kOpeningClip = "Camera_villageMove";
constexpr std::string_view kSeasonNames[] = {"Spring",    "Summer",    "Autumn", "Winter",
                                             "Halloween", "Christmas", "Normal"};

struct KeptHUD {
    Ref<GameObject> object;
};

GameObject& CreateVillage() {
    const auto season = PlayState::GetVillageEnum(QFNetwork::LocalServerDateTimeWithTimeZone().ToString("MM-dd"));
    const std::string_view name = kSeasonNames[static_cast<int>(season)];
    const auto model = ContentsManager::LoadExceptedDirect<Template>(
        Format("Prefabs/Village/{0}/", name),
        AssetBundleManager::GetBundleObjectName(Format("Village_{0}", name), AssetBundleManager::PREFAB));
    if (!model) throw NullReferenceError(Format("there is no {0} village", name));
    GameObject& village = model->Instantiate();
    village.name = "Village";
    village.localPosition = {0, -30, 0};
    return village;
}

void ShowVillageGoods() {
    using namespace GameUI;
    for (const auto show : {SetVisibleAutoPlayPUI, SetVisibleFPUI, SetVisibleHonorPointUI, SetVisibleGuildPointUI,
                            SetVisiblePowerupStoneUI, SetVisibleTranscendStoneUI, SetVisibleEquipMaxPowerupUI,
                            SetVisiblePetPUI, SetVisibleHatchingStoneUI, SetVisibleAdvancesFarmingP,
                            SetVisibleGodEquipFarmingPUI, SetVisibleFarmingPUI, SetVisibleCostumePointUI})
        show(false);
    SetInVisibleCardUI();
    SetVisibleEnergyUI(true);
    SetVisibleBPUI(true);
}

void PlaceHeroes() {
    VillageUnitManager& heroes = PlayerInfo::villageUnit;
    heroes.IsValidUnit() ? VillageUnitManager::LoadVillageUnitActors(heroes) : heroes.SendUnitSetting({}, true);
}

// The largest screens are made behind the loading screen.
GameObject* PoolPopup(std::string_view path) {
    const auto model = ContentsManager::Load<Template>(Format("Prefabs/ModelessPopupUIs/{0}", path));
    if (!model) return nullptr;
    GameObject& root = model->Instantiate(GameUI::uiPopupPool());
    root.name = path.substr(path.rfind('/') + 1);
    root.localPosition = {};
    root.SetActive(false);
    return &root;
}

void PoolPopups() {
    if (GameObject* map = PoolPopup("Popup_WorldMapUI")) Game::Popup<WorldMapUIPopupState>().Init(*map);
    Game::Popup<HeroPubUIPopupState>().Init(PoolPopup("Popup_HeroPubUI"));
    PoolPopup("Popup_Guild");
    PoolPopup("Popup_GBMapUI");
}

void HideIfPresent(const GameObject& hud, std::initializer_list<std::string_view> paths) {
    for (const std::string_view path : paths) {
        if (GameObject* object = hud.FindOptional(path)) object->SetActive(false);
    }
}

void ResetIconsAndMarks(const GameObject& hud) {
    using Mark = VillageNotificationMarkCenter::NotificationType;
    HideIfPresent(hud, {"MainHUD/RightSideIconGroup/PGSIcon", "MainHUD/RightSideIcon/GuideQuestIcon",
                        "MainHUD/RightSideIcon/SlideButtonList"});
    VillageSideIconManager::Instance().CleanSideIcons();
    GameUI::SetNewIconForVillageBackground();
    auto& marks = VillageNotificationMarkCenter::Instance();
    for (const Mark mark : {Mark::Achievement, Mark::Shop}) marks.SetMarkByType(mark, 0);
    marks.SetMarkByType(Mark::Friend, QFSocial::ReceivedList().Count());  // They have come with the login.
    marks.SetMarkByType(Mark::Guild_Reward, GuildDataManager::myGuildInfo().GuildRewardCount());
    HideIfPresent(hud, {"MainHUD/LeftSideIconGroup/CinnabarIcon", "MainHUD/LeftSideIconGroup/Attendance"});
}

void LoadGameServiceOnce() {
    if (QFServerManager::IsChinaUser() || !GameCenterManager::IsAuth()) return;
    if (!std::exchange(GameCenterManager::isAndroidPGSLoadData, true)) GameCenterManager::GameCenterLoadData();
}

void SetLoaderValue() {
    GameUI::totalLoadCount = 2;
    GameUI::curLoadCount = 0;
    GameUI::GoProgressInit();
}

void UpdateLoaderProgress() {
    if (std::exchange(GameUI::isUpdateProgressBar, false))
        LoadingUI::SetProgrss(0.7f + 0.3f * GameUI::curLoadCount / GameUI::totalLoadCount);
}

void EnsureRepresentative() {
    const auto* heroes = UnitManager::GetUnitDic(UserStat::MyStat().Userid);
    if (UnitManager::GetRepresentUnit() || !heroes || heroes->Count() == 0) return;
    PlayerInfo::represent_unit_id = heroes->Values().front()->id;
}

bool ReturnsToPlaceOfBattle() {
    return Game::PrevGameState == Game::BATTLE_STATE && !PlayerInfo::isTutorial() &&
           !TutorialManager::IsTutorialPlaying() && !TutorialManager::IsExistQuest(TutorialType::HardMode);
}

// The two that slide in at the end of the opening.
GameObject& MenuGroup() {
    return Ref(PlayState::uiVillageHUD_obj())->Get(VillageRules::kMainMenu);
}

GameObject& GoodsGroup() {
    return GameUI::uiCommonUI()->Get(VillageRules::kGoodsBar);
}

void CatchUpOnQuests() {
    AchievementManager::CheckAndSynchronizeNormalAchievement();
    GuideQuestManager::CheckQuestAutoClear();
    BeginnerGuideManager::CheckQuestAutoClear();
    GuideQuestManager::CheckQuestAllClear();
    BeginnerGuideManager::CheckQuestAllClear();
}

template <class T>
std::vector<T*> AllUnder(const GameObject* root) {
    return root ? root->GetComponentsInChildren<T>(Inactive::Included) : std::vector<T*>();
}

template <class T>
void EnableAllUnder(const GameObject* root, bool enabled) {
    for (T* component : AllUnder<T>(root)) component->SetEnabled(enabled);
}

}  // namespace

GameObject* PlayState::uiVillageHUD_obj() {
    Ref<GameObject>& kept = PerRun<KeptHUD>().object;
    if (!kept) kept = GameObject::FindInScenes("VillageHUD");
    return kept;
}

void PlayState::ClearVillageHUD() {
    PerRun<KeptHUD>().object = nullptr;
}

PlayState::VILLAGE_ENUM PlayState::GetVillageEnum(std::string_view date) {
    if (!Game::RSC().village_time_table) return VILLAGE_ENUM::HALLOWEEN;
    const auto& rows = Game::RSC().village_time_table->tList;
    if (!rows.empty() && rows.front().start.size() > date.size()) return VILLAGE_ENUM::NORMAL;
    const VillageTimeData* best = nullptr;
    for (const VillageTimeData& row : rows) {
        if (row.start <= date && date <= row.end && (!best || CompareVillageTimeData(&row, best))) best = &row;
    }
    const bool isSeason = best && best->village_id >= 0 && best->village_id < static_cast<int>(VILLAGE_ENUM::NORMAL);
    return isSeason ? static_cast<VILLAGE_ENUM>(best->village_id) : VILLAGE_ENUM::NORMAL;
}

bool PlayState::CompareVillageTimeData(const VillageTimeData* a, const VillageTimeData* b) {
    return a->priority > b->priority;
}

// What has covered the opening lets it go on afterwards.
bool PlayState::IsPlaying() {
    return Game::GameState == kId && Game::CurrentGSO()->State() == GS_State::PLAYING && !Game::isFirstStarting;
}

// --- Entering

void PlayState::ConfigCameraSetting() {
    CameraConfig::Instance()->ConfigureCam(CameraConfig::VILLAGE_CONFIG);
    GameUI::SetCamera__CullingType(GameUI::CAMERA_CULLING_TYPE::VILLAGE);
    GameUI::SetInputCamera__InUIManager(GameUI::CAMERA_INPUT_TYPE::VILLAGE);
}

void PlayState::Start() {
    Game::SetTimeScale(1);
    InterruptActionManager::mayGreet = true;
    objVilllage = CreateVillage();
    objVillageHUD = Util::CreateObjectFromPrefab("Prefabs/VillageHUD");
    guideArrow_ = MenuGroup().Find("01NormalDungeonButton/GuideArrow");
    VillageTouch::InitCollider();  // The heroes need the ground for their first step.
    GameUI::SetInactiveToggleVisitFriendMenu();
    ShowVillageGoods();
    PlaceHeroes();
    PoolPopups();
    BlackMarketPopupState::UpdateRemainTimeCallback(nullptr);
    PointMarketPopupState::UpdateRemainTimeCallback(nullptr);
    ResetIconsAndMarks(*objVillageHUD);
    TutorialManager::PutDownQuest();  // One that was announced over a result.
    TutorialManager::TutorialCheckCondition();
    if (const UserData* account = UserDataManager::CurrentUserData(); account && account->IsFirstPushData())
        QFNetwork::RequestPacketByUnLock<QFReqPushSetting>()->isAskedAgain = true;
    QFSound::SetBGMPitch(1);
    VillageControls::SetUp(*objVillageHUD, objVilllage->Get("MainBackground"));
    for (ScreenPlacement* placement : AllUnder<ScreenPlacement>(objVillageHUD)) placement->camera = Game::guiCam;
    RefreshLayout();
    GameUI::SetActiveGUI_ON_PLAY_STATE(true);
    UserStat::MyStat().Update_UserStatUI();
    LoadGameServiceOnce();
    PartyDB::Instance().ResisterViewObserver(*this);
}

Routine PlayState::Loader() {
    Game::ClearSubGameState(false);
    m_state = GS_State::LOADING;
    SetLoaderValue();
    GameUI::GoProgressFinish("village");
    RefreshInstanceManager::FlushInstance(RefreshInstanceManager::RefreshType::SceneMove);
    UpdateLoaderProgress();
    EnsureRepresentative();
    co_await NextFrame();

    QFSound::PlayBGM(kVillageMusic, 0.05f, true, 1);
    const ShortCuts wishes = std::exchange(GeneralData::GetGeneralData().shortCuts, {});
    const bool reopens = ReturnsToPlaceOfBattle();
    auto& marks = VillageNotificationMarkCenter::Instance();
    marks.RefreshNotifications();
    VillageSideIconManager::Instance().UpdatePosition();
    GameUI::GoProgressFinish("marks");
    if (reopens) co_await Until([&] { return !marks.ActiveNotificationQueue(); });
    UpdateLoaderProgress();
    co_await NextFrame();
    GameUI::SetVisibleInfoUI(true, false, false);
    if (reopens) co_await BattleReturn::Reopen(wishes);

    GameUI::ChattingButtonTransformZ();
    OnAnimationStart();
    RefreshInstanceManager::AddInstance(RefreshInstanceManager::RELEASE_MEMORY, NextMemoryCheck(),
                                        ReleaseMemoryCallback, RefreshInstanceManager::RefreshType::AllTime,
                                        RefreshInstanceManager::RefreshTimeZone::ServerTime);
}

void PlayState::OnAnimationStart() {
    if (Game::isFirstStarting) {
        const GameObject& camera = Game::fieldCam->Object();
        camera.Get<AniEvent>("").SetRoutine(OnAnimationCompleted);
        camera.Get<Animation>("").Play(kOpeningClip);
        QFSound::PlaySE("request01");
        for (ParticleSystem* particles : AllUnder<ParticleSystem>(&camera)) particles->Play();
        MenuGroup().localPosition.y = -270;
        GoodsGroup().localPosition.y = 190;
        GameUI::OpeningAniLock();
    }
    GameUI::Instance()->StartRoutine(WaitOpeningAni());
}

void PlayState::OnAnimationCompleted() {
    if (!uiVillageHUD_obj()) return;
    GameUI::SendCoupon();
    for (const GameObject* group : {&MenuGroup(), &GoodsGroup()}) {
        // A screen may have hidden the group meanwhile, and then no clip runs on it.
        if (group->ActiveInHierarchy()) group->Get<Animation>("").Play();
    }
}

bool PlayState::IsOpeningAniComplite() {
    if (Game::fieldCam->Get<Animation>("").IsPlaying(kOpeningClip)) return false;
    for (GameObject* group : {&MenuGroup(), &GoodsGroup()}) {
        if (group->Get<Animation>("").IsPlaying()) return false;
        group->localPosition.y = 0;
    }
    return true;
}

Routine PlayState::WaitOpeningAni() {
    constexpr float kCheckSeconds = 0.5f;
    if (Game::isFirstStarting && QFServerManager::IsChinaUser() && PlayerInfo::isGuestPlay) {
        InterruptActionManager::EnqueueAction(InterruptActionManager::OnVillage, InterruptActionManager::FirstLogin,
                                              -100, [](int32_t) { GameUI::OpenVanePRZAlertPopup(); });
    }
    auto& marks = VillageNotificationMarkCenter::Instance();
    const Ref<GameObject> hud = objVillageHUD;  // The routine outlives a village that is left early.
    while (hud && !(IsOpeningAniComplite() && marks.IsCompliteResponsePacket())) co_await Seconds(kCheckSeconds);
    if (!hud) co_return;
    GameUI::OpeningAniUnlock();
    m_state = GS_State::PLAYING;
    marks.UpdateWaitResponseNetwork();
    CatchUpOnQuests();
    Game::isFirstStarting = false;
    marks.SetAttendanceIconActive(true);
    co_await Seconds(kCheckSeconds);
}

// --- While it is shown

void PlayState::InputListener() {
    touch_.TIM();
    InterruptActionManager::UpdateManager();
    if (!Input::PrimaryHeld()) return;
    m_guideTimer = 0;
    SetIdleGuideTarget(false);
}

void PlayState::SetIdleGuideTarget(bool show) {
    if (guideArrow_) guideArrow_->SetActive(show);
}

void PlayState::UpdatePartyDB() {
    if (Game::CountSubGameStateStack() == 0) ConfigCameraSetting();
}

// The screens that were made ahead are laid out for the former size; they are made anew when they open.
void PlayState::OnWindowSizeChanged(int, int) {
    for (GameObject* screen : GameUI::uiPopupPool()->Children()) screen->DestroyImmediate();
    VillageTouch::InitCollider();
    RefreshLayout();
}

// A disabled placement holds a group that is parked somewhere, and leaves it there.
void PlayState::RefreshLayout() {
    for (const GameObject* root :
         {GameUI::uiCommonUI().get(), GameUI::uiModelessPopupUIs().get(), uiVillageHUD_obj()}) {
        for (ScreenPlacement* placement : AllUnder<ScreenPlacement>(root)) placement->Place();
    }
    VillageSideIconManager::Instance().SetRightSideScrollListSize();
}

void PlayState::Suspend() {
    m_state = GS_State::SUSPEND;
    SetAlive(false);
}

// The screen that covered the village had its own music. It may close for a battle, which ends the village at once.
void PlayState::Resume() {
    m_state = GS_State::PLAYING;
    SetAlive(true);
    if (!objVillageHUD) return;
    QFSound::PlayBGM(kVillageMusic, 0.25f, true, 1);
}

// Nothing moves while nobody can see it.
void PlayState::SetAlive(bool alive) {
    for (QFPetActor* pet : AllUnder<QFPetActor>(GameObject::FindInScenes("PetLayer")))
        alive ? pet->Resume() : pet->Suspend();
    for (ParticleSystem* flare :
         AllUnder<ParticleSystem>(GameObject::FindInScenes("Village/MainBackground/Town/lensflare_sun")))
        alive ? flare->Play() : flare->Stop();
    const GameObject* heroes = GameObject::FindInScenes("UnitsLayer");
    for (ZORCharAnimation* hero : AllUnder<ZORCharAnimation>(heroes)) {
        if (!alive) hero->SetAniState(CHAR_ANI_STATE::CHAR_ANI_NONE);
        hero->SetEnabled(alive);
    }
    for (CharTransition* walker : AllUnder<CharTransition>(heroes)) {
        walker->SetEnabled(alive);
        alive ? walker->Resume() : walker->Suspend();
    }
    EnableAllUnder<FixedSizeUI>(GameObject::FindInScenes("UnitsInfoLayer"), alive);
    EnableAllUnder<AniEvent>(objVilllage, alive);
    EnableAllUnder<Animation>(objVilllage, alive);
}

// --- Leaving

void PlayState::End() {
    m_state = GS_State::ENDING;
    QFSound::StopBGM();
    UIDungeon::DestroyAll();
    Game::Popup<WorldMapUIPopupState>().Clear();
    if (objVillageHUD) {
        VillageControls::Unbind(*objVillageHUD);
        // An opening that is cut short must not leave its lock, its camera or the goods bar behind.
        GameUI::OpeningAniUnlock();
        Game::fieldCam->Get<Animation>("").Stop(kOpeningClip);
        GoodsGroup().localPosition.y = 0;
    }
    for (const char* name : {"VillageHUD", "Village", "UnitsLayer", "UnitsInfoLayer", "PopupPool", "PetLayer"}) {
        if (GameObject* object = GameObject::FindInScenes(name)) object->DestroyImmediate();
    }
    ClearVillageHUD();
    PartyDB::Instance().RemoveViewObserver(*this);
}

}  // namespace gh
