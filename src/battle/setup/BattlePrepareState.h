#pragma once

#include "app/GameStateObject.h"
#include "battle/setup/requests/StartRequest.h"

namespace gh {

class Battle;
struct BattleStartMode;

// The way into a battle. It pays for the battle while the screen that asks for it is still open, and later builds it
// behind the loading screen. Each start state is an object of this class; BattleStartMode says how they differ.
//
//     BattleInfo::SetStageInfo(stage);
//     BattlePrepareState::Of(Game::BATTLE_START_STATE).Begin(StartRequest::OfCurrentStage());
class BattlePrepareState : public GameStateObject {
public:
    static constexpr float kSceneProgressCeiling = 0.3f;  // Of the loading bar; the rest is the loader's.

    static BattlePrepareState& Of(GAME_STATE id);

    // Pays by the road that the mode and the server's setting ask for, and then loads the battle.
    RoutineHandle Begin(StartRequest request) const;
    Routine PayByItsRoad(StartRequest request) const;  // The first half of that.

    // --- The roads. A refusal closes the screen that asked and stops all routines of Game, the caller's among them.
    // The first, when no reply comes, asks whether the battle has been paid for; the second waits for the reply.
    Routine InitNet(StartRequest request) const { return Pay(std::move(request), true); }
    Routine InitNet() const { return Pay(StartRequest::OfCurrentStage(), false); }

    Routine Loader() override;
    void InputListener() override { UpdateLoaderProgress(); }
    void End() override;
    void ConfigCameraSetting() override;

protected:
    virtual const BattleStartMode& Mode() const;
    virtual void InitSpecial(Battle& battle) const;  // Once the models are loaded.

private:
    Routine Pay(StartRequest request, bool checksTimeOut) const;
    Routine PayAndLoad(StartRequest request) const;
    QFNetResultPtr BorrowFriendsHero() const;  // None when there is none to borrow.
    bool MayFightWithFriendsHero(const QFNetResult& loan) const;
    void TurnBack() const;
    void InitPacketSuccessed() const;
    void InitPacketFailed(const QFNetResult& failed) const;

    void CreateBattle() const;
    void LoadFighters() const;
    static void SetLoaderValue(size_t steps);
    static void UpdateLoaderProgress();

    bool isLoaded_ = false;
};

}  // namespace gh
