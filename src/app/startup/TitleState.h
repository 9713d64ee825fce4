#pragma once

#include "app/GameStateObject.h"

namespace gh {

// The screen between the first scene, or a logout, and the game. It has the server chosen, the account platform started
// and the data brought up to date; then a touch logs the player in.
class TitleState : public GameStateObject {
public:
    static constexpr auto kId = GAME_STATE::TITLE_STATE;

    // Real seconds, not counting those in which a dialog or a request is open.
    static constexpr float kPlatformPatience = 20, kLoginPatience = 60;

    // The running login is that of a guest who wants to become a member.
    static inline bool isAmbrelLogin = false;

    // --- The login. The platform answers when it likes, so each of these does nothing when its moment is over.

    static void GameLoginStart();  // The touch.
    static void OnAmbrelLogin();   // A tap on the platform's button.
    static void UserLogin();       // The platform has named the player: now the game server.
    static void CancelAmbrelLogin();
    static void ShowLoginDisplay();

    // --- For the data checks

    static bool BeginDataChecks();  // Answers whether they are due.
    static void OnDataReady();

    void ConfigCameraSetting() override;
    void Start() override;
    void End() override;
    void OnWindowSizeChanged(int, int) override;

private:
    enum class Phase { Away, Connecting, CheckingData, WaitingForTouch, LoggingIn };

    static TitleState& Self();
    static bool IsDataReady();
    static Routine SetUpNetwork();
    static Routine StartAccountPlatform();
    static Routine WaitWhile(Phase phase, float patience);
    static Routine WatchLogin();
    static bool BeginLogin();
    static bool LoginDespiteEmergency();

    Phase phase_ = Phase::Away;
    RoutineHandle loginWatch_;
};

}  // namespace gh
