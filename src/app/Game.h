#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "app/GameStateId.h"
#include "app/PopupId.h"
#include "engine/scene/Component.h"

namespace gh {

template <class K, class V>
class QFDictionary;

class AchievementInstance;
class AdvancesConditionDB;
class ArtifactInfo;
class AttendanceDB;
class BackwardCompatibility;
class BalckMarketInfoList;
class BattleEnemy;
class BeginnerGuideInstance;
class CachingListIndexableAssetBundle;
class Camera;
class CardMakeDB;
class CollectionManager;
class ContentsManager;
class CostumeManager;
class GameGuideDB;
class GameStateObject;
class GuideQuestInstance;
class NetInitHelper;
class PointMarketInfoList;
class PopupState;
class QFElementSO;
class QFPetManager;
class QFSound;
class ShopManager;
class StoreHouseInfoList;
class TextTable;
class TicketSummonManager;
class TutorialInstance;
class UnitActor;
class WorldRaidManager;
struct Dungeon;
struct GhRSC;

// The root of the application: the current game state, the popup stack, the loops and what all features share. Its
// component stands in the common scene and hosts the routines that must outlive a screen.
class Game : public Component {
public:
    using GAME_STATE = gh::GAME_STATE;
    using SUB_GAME_STATE = gh::SUB_GAME_STATE;
    enum class LOGOUT_SEQ { LOGOUT_SEQ_NULL, LOGOUT_SEQ_START, LOGOUT_SEQ_AMBREL, LOGOUT_SEQ_END };
    using enum gh::GAME_STATE;
    using enum gh::SUB_GAME_STATE;
    using enum LOGOUT_SEQ;

    static Ref<Game> Instance();  // None before the common scene is there.
    static bool IsStarted();      // Whether GameStart has run.

    // --- Game states

    static GAME_STATE GameState;
    static GAME_STATE PrevGameState;  // Never SCENELOAD_STATE.

    static GameStateObject* GetGSO(GAME_STATE id);
    static GameStateObject* CurrentGSO();
    template <class T>
    static T& State();                        // The object of the class T, current or not.
    static void SetGameState(GAME_STATE id);  // Without a scene load; SceneLoadState makes one.
    static void GoToVillage();
    static void GoToTitle();  // Ends the session first, if there is one.

    // --- Popups. "Immediately" destroys a popup's objects at once instead of at the end of the frame.

    template <class T>
    static T& Popup();  // The object of the class T, open or not.
    template <class T>
    static T& Push();  // Game::Push<NicknamePopupState>().OpenPopup();
    template <class T>
    static T& Push(typename T::Opening opening);  // Of a PopupWith; it takes the place of one that is open.

    static void PushSubGameState(SUB_GAME_STATE id);  // Nothing when it is open already.
    static void PopSubGameState(SUB_GAME_STATE id, bool immediately);
    static void PopSubGameState(bool immediately = true);  // The top one.
    static void ClearSubGameState(bool immediately = true);
    static void EndSubGameState(SUB_GAME_STATE id);  // Also one that waits for the end of a visit.

    static PopupState* GetSubGSO(SUB_GAME_STATE id);
    static bool IsStackedSubGameState(SUB_GAME_STATE id);
    static bool IsUseableSubGameState(SUB_GAME_STATE id);
    static SUB_GAME_STATE TopSubGameState();  // SUB_GAME_STATE_MAX when none is open.
    static PopupState* SubGameStateOBJECT();  // The top popup, or none.
    static int CountSubGameStateStack();

    // The open popups are put aside while the player visits another village.
    static void SavePopupStackAndVisitFriendVillage();
    static void GetPopupStateAndCombackHome();
    static void ClearPopupStackForFriendlyMatch();

    // --- Time

    static constexpr float gameIntervalDefaultValue = 1;
    static float IntervalGameLoopTime;  // Game seconds between two ticks of the game loop.
    static float avgFrameTime;          // The mean of the last frames, in game seconds.

    static void SetTimeScale(float scale);
    static void SetIntervalGameLoopTime(float seconds);
    static void SuspendAvgFrame();
    static void ResumeAvgFrame();
    // Runs the routines one after another on the root.
    static RoutineHandle ContinuousCoroutine(std::vector<Routine> routines);

    // --- Input

    static void Suspend();  // Locks all touch input. One Resume ends any number of them.
    static void Resume();
    static bool DidAnyHitUI();

    // --- The session

    static LOGOUT_SEQ Logout_Seq;
    static bool IsAutoLogin;

    static void ActiveUserProcess();
    // Forgets the account and returns to the title.
    static void LogoutSeq(bool autoLogin, bool platformLogout);

    // What has not happened yet since the login.
    static bool isFirstLoading, isFirstStarting;
    // What has just happened for the first time and waits for the village to react.
    static bool isFirstNormalDungeonCleared, isFirstClosePostBox;
    static bool isFirstReachLevel10, isFirstReachLevel3_20, isFirstReachLevel20_40, isFirstReachLevel40_80;
    static bool isInReview;
    // Gives these flags, and their relatives in the features, the values of a fresh login.
    static void ResetFirstRunFlags();

    // --- Static data

    static std::shared_ptr<GhRSC> ghRSC;  // None until the title has loaded it.
    static int32_t RSCVersion;

    static GhRSC& RSC();  // Raises a NullReferenceError while there is none.
    static const Dungeon* GetDungeonRSC(int32_t dungeonId);
    static TextTable& m_bossNameTable();

    // --- Forbidden words. Letter case does not count.

    static bool hasNickProhibitedWord(std::string_view text);
    static bool IsFilteredStringWidthChatProhibitWord(std::string_view text);
    static std::string GetFilteredStringWithChatProhibitedWord(std::string_view text);
    static std::string GetFilteredStringWithoutEmoticon(std::string_view text);

    // --- Managers and records that exist once. Each is made at its first use and outlives a logout.

    static QFPetManager& petManager();
    static CostumeManager& costumeManager();
    static CollectionManager& collectionManager();
    static AttendanceDB& attendanceDB();
    static CardMakeDB& cardMakeDB();
    static GameGuideDB& gameGuideDB();
    static WorldRaidManager& worldRaidManager();
    static TicketSummonManager& ticketSummonManager();
    static AdvancesConditionDB& advancesConditionDB();
    static ArtifactInfo& artifact();
    static ShopManager& shopManager();
    static StoreHouseInfoList& storeHouseInfoList();
    static BalckMarketInfoList& balckMarketInfoList();
    static PointMarketInfoList& pointMarketInfoList();
    static BackwardCompatibility& backwardCompatibility();
    static NetInitHelper& netInitHelper();
    // These have static operations only.
    using contents = ContentsManager;
    using qfSound = QFSound;
    using twSound = QFSound;

    template <class Record>
    using RecordsById = QFDictionary<int64_t, std::shared_ptr<Record>>;
    static RecordsById<AchievementInstance>& achievementInstanceDic();
    static RecordsById<TutorialInstance>& tutorialInstanceDic();
    static RecordsById<GuideQuestInstance>& guidequestInstanceDic();
    static RecordsById<BeginnerGuideInstance>& beginnerguideInstanceDic();

    // What the storehouse has not shown yet.
    static std::vector<std::shared_ptr<QFElementSO>> newTicketList;
    static std::vector<int32_t> newFragementList;
    static bool newCoreEquipCreate;

    // --- Battles

    static constexpr int BattleEnemyMax = 10;
    static float battle_scroll_speed;

    static std::span<BattleEnemy> BEnemy();    // The waves of the coming battle.
    static std::span<BattleEnemy> TOTEnemy();  // The waves of the tower floor that is shown.

    // --- Drawing

    static constexpr float ObjectZValueTerm = 0.1f;  // A figure's depth is its y times this, plus 50.
    static int modelessLayer, modelessUILayer, commonGuiLayer, battleUILayer, battleMapLayer;
    static Ref<Camera> guiCam, fieldCam, directionCam;

    static CachingListIndexableAssetBundle& unitCache();
    static CachingListIndexableAssetBundle& mapCache();
    static CachingListIndexableAssetBundle& petCache();
    static void ClearUnitActor(UnitActor* actor, bool freeAssets);

    // --- For developers

    static constexpr std::string_view Revision_Version = "1";
    static bool DebugBattleLogOn;

    static bool DebugLogOn();
    static void SetDebugLogOn(bool on);

    // --- The component

    void Start() override;
    void Update() override;
    void OnApplicationPause(bool paused) override;
    bool UpdatesFirst() const override { return true; }

private:
    static void GameStart();
};

template <class T>
T& Game::State() {
    return dynamic_cast<T&>(*GetGSO(T::kId));
}

template <class T>
T& Game::Popup() {
    return dynamic_cast<T&>(*GetSubGSO(T::kId));
}

template <class T>
T& Game::Push() {
    PushSubGameState(T::kId);
    return Popup<T>();
}

template <class T>
T& Game::Push(typename T::Opening opening) {
    EndSubGameState(T::kId);
    Popup<T>().given = std::move(opening);
    return Push<T>();
}

}  // namespace gh
