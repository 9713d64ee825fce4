#include "app/LogoutSequence.h"

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "app/PopupStack.h"
#include "battle/setup/BattleInfo.h"
#include "core/QFDictionary.h"
#include "core/RefreshInstanceManager.h"
#include "data/GameDBManager.h"
#include "data/GeneralData.h"
#include "engine/base/Log.h"
#include "engine/io/StoredPreferences.h"
#include "features/achievements/CollectionManager.h"
#include "features/arena/RankData.h"
#include "features/cards/CardMakeDB.h"
#include "features/chat/QFMessenger.h"
#include "features/costumes/CostumeManager.h"
#include "features/events/AttendanceDB.h"
#include "features/events/EventDB.h"
#include "features/events/UserEventStat.h"
#include "features/exploration/ExploreDB.h"
#include "features/growth/AdvancesConditionDB.h"
#include "features/guild/GuildDataManager.h"
#include "features/heroes/UnitDB.h"
#include "features/items/ItemDB.h"
#include "features/items/TicketDB.h"
#include "features/parties/PartyDB.h"
#include "features/pets/QFPetManager.h"
#include "features/runes/ArtifactInfo.h"
#include "features/secret/SecretDB.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/PostDB.h"
#include "features/social/QFSocial.h"
#include "features/social/UserDB.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/buttons/UIDungeon.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldraid/WorldRaidManager.h"
#include "lobby/GameUIResourceBar.h"
#include "lobby/InterruptActionManager.h"
#include "lobby/VillageSideIconManager.h"
#include "lobby/VillageUnitManager.h"
#include "net/QFNetwork.h"
#include "platform/AttributionManager.h"
#include "platform/LoginKeys.h"
#include "platform/PushManager.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"
#include "ui/QFSound.h"

namespace gh::LogoutSequence {
namespace {

constexpr float kPlatformAnswerSeconds = 30;

// First of all, so that their End still finds the managers.
void ClosePopups() {
    Game::ClearSubGameState();
    PopupStack::Instance().EndAllAside();
    PopupState::ClearValue();
}

void ClearManagers() {
    Game::petManager().Clear();
    Game::costumeManager().Clear();
    Game::attendanceDB().Clear();
    Game::cardMakeDB().Clear();
    Game::worldRaidManager().Clear();
    Game::advancesConditionDB().Clear();
    Game::collectionManager().Clear();
    GuildDataManager::Clear();
    Game::artifact().Clear();
}

void ForgetStages() {
    DungeonDB::Instance().dungeonSet.Clear_DungeonStateSaveFile();
    BattleInfo::UnsetStageInfo();
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
    GeneralData::LastSelectedDungeon = GeneralData::LastSelectedNormalDungeon = nullptr;

    auto& worldMap = Game::Popup<WorldMapUIPopupState>();
    worldMap.currentDifficult = DungeonDifficult::None;
    worldMap.prevWorldmapPosition = -1;
    UIDungeon::DungeonSelectedClear();
}

void ForgetWhatWasCollected() {
    GeneralData& general = GeneralData::GetGeneralData();
    general.CollectedRscIDs.clear();
    general.MasteredRscIDs.clear();
    general.NewCollectedRscIDs.clear();
    Game::newTicketList.clear();
    Game::newFragementList.clear();
    Game::newCoreEquipCreate = false;
}

void EndTutorials() {
    Game::tutorialInstanceDic().Clear();
    TutorialManager::ClearProcessQueue();
    TutorialManager::ClearProcessList();
    TutorialManager::EndStory();
    GameUI::TutorialUnlock();
}

void LeaveVillage() {
    InterruptActionManager::CleanQueue();
    VillageSideIconManager::Instance().CleanSideIcons();
    PlayerInfo::villageUnit.FreePartyUnitActors();
    PlayerInfo::villageUnit.FreePetActors();
    GameUI::SetVisibleInfoUI(false, false, false);
    QFSocial::isHome = true;
    GameUI::TopShopButtonLock = GameUI::TopChattingButtonLock = false;
    QFSound::StopBGM();
}

void SignOffFromServices() {
    QFMessenger::Instance().StopReconnect();
    PushManager::UnRegisterAllLocalPush();
    PushManager::SetUid("");
    AttributionManager::UnSetAmbrelUID();
}

void DeleteLoginKeys() {
    for (const auto key : {LoginKeys::kLastUid, LoginKeys::kLastSessionKey, LoginKeys::kLastVid}) {
        StoredPreferences::DeleteKey(key);
    }
}

constexpr void (*kForgettingSteps[])() = {ClosePopups,  ClearManagers,          ClearCaches,
                                          ForgetStages, ForgetWhatWasCollected, EndTutorials,
                                          LeaveVillage, SignOffFromServices,    DeleteLoginKeys};

void DropRunningWork() {
    QFNetwork::ClearQueue();
    QFNetwork::Instance().StopAllRoutines();
    Game::Instance()->StopAllRoutines();
}

Routine FinishWithoutAnswer() {
    co_await RealSeconds(kPlatformAnswerSeconds);
    Finish();
}

void LogOutOfPlatform() {
    DropRunningWork();
    GameUI::StopRoutinesAndUnlock();
    GameUI::LockInput();  // The village still stands, over emptied caches.
    GameUI::Instance()->StartRoutine(FinishWithoutAnswer());
    VaneManager::Logout();
}

}  // namespace

void Begin(bool autoLogin, bool platformLogout) {
    if (Game::Logout_Seq != Game::LOGOUT_SEQ_NULL) return;
    Game::Logout_Seq = Game::LOGOUT_SEQ_START;
    ForgetAccountData();
    Game::IsAutoLogin = autoLogin;
    if (platformLogout && !PlayerInfo::isGuestPlay && !VaneManager::IsEmergencyMode) {
        LogOutOfPlatform();
    } else {
        Finish();
    }
}

// A step that fails must not keep the player from the title, nor the other steps from running.
void ForgetAccountData() {
    for (const auto step : kForgettingSteps) Guarded("the logout", step);
    Game::ResetFirstRunFlags();
}

void ClearCaches() {
    const std::initializer_list<AbstractDB*> caches = {
        &UnitDB::Instance(),   &ItemDB::Instance(),       &TicketDB::Instance(),     &PartyDB::Instance(),
        &PostDB::Instance(),   &UserDB::Instance(),       &AmbrelUserDB::Instance(), &ExploreDB::Instance(),
        &RankData::Instance(), &BossRaidInfo::Instance(), &SecretDB::Instance(),     &DungeonDB::Instance(),
        &EventDB::Instance()};
    for (AbstractDB* cache : caches) cache->Init();
    UserEventStat::Init();
    GameDBManager::Init();
    RefreshInstanceManager::Clear();
}

void ForgetPlayer() {
    VaneManager::IsEmergencyMode = VaneManager::IsEmergencyLoginTry = false;
    PlayerInfo::init();
    UserStat::MyStat().Init();
    ContentsManager::UnloadUnusedAssets();
}

void Finish() {
    // An answer that comes after the wait was given up must not end the next session.
    if (Game::Logout_Seq == Game::LOGOUT_SEQ_NULL || Game::Logout_Seq == Game::LOGOUT_SEQ_END) return;
    Game::Logout_Seq = Game::LOGOUT_SEQ_END;
    Guarded("the logout", ForgetPlayer);
    DropRunningWork();
    Game::SetTimeScale(1);
    Game::GoToTitle();
}

}  // namespace gh::LogoutSequence
