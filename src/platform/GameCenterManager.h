#pragma once

#include <cstdint>
#include <string>

#include "data/schema/QuestRows.h"
#include "features/tutorials/TutorialType.h"
#include "platform/IModuleManager.h"

namespace gh {

// The phone's game service: a leaderboard of achievement points, achievements that follow the game's own, and quests
// that follow its tutorials. The game plays on without it.
class GameCenterManager : public IModuleManager {
public:
    static inline bool _isInitialized = false;
    static inline bool isGameCenterAvailable = true;  // Until its set-up fails.
    static inline bool isAndroidPGSLoadData = false;  // Its data has been asked for since the sign-in.

    static bool GetGameCenterAvailable();  // Whether the village offers it to this player.

    // --- Signing in

    static bool IsAuth();
    static void GameCenterLogin();
    static void GameCenterLogOut();
    static void GameCenterLoadData();  // When the data is there, the service is brought up to date.

    // --- Its screens. The leaderboard and the quests sign the player in first.

    static void ShowLeaderBoard();
    static void ShowAch();
    static void ShowQuest();

    // --- Progress

    static void RequestAch(Achievement::PURPOSE_TYPE purpose);
    static void ReportScoreToLeaderBoard(int64_t score);
    static void RequestQuest(TutorialType tutorial);

    static int32_t GetCompletedQuestCnt();
    static std::string GetCompletedQuestInfo();  // Takes the oldest and answers its notice; empty when it has none.

    void startModule() override;
    void destroyModule() override;

    void Start() override { _isInitialized = true; }
};

}  // namespace gh
