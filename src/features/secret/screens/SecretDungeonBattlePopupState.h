#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Routine.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupState.h"

namespace gh {

class BattleSquadSlot;
class EventSecretDungeonInfo;
class QFUnitInstance;
class SecretBossGauge;
class SecretDungeonInfo;
class SkeletonAnimation;

struct SecretBattle {
    std::shared_ptr<SecretDungeonInfo> dungeonInfo;  // As it is after the attack.
    int64_t prev_hp = 0;                             // The boss's hit points, as the client knew them before.
    std::vector<QFGoodsTypeInstance> event_attend_reward_list{};
};

// Shows an attack on a secret dungeon. The server has decided its damage, which the heroes deal here in five rounds of
// blows; nobody can step in. Then come the result and, in an event, the chest of the turn.
class SecretDungeonBattlePopupState : public PopupWith<SecretBattle> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_BATTLE_POPUP_STATE;

    SecretDungeonBattlePopupState();
    ~SecretDungeonBattlePopupState() override;

    static void Open(std::shared_ptr<SecretDungeonInfo> info, int64_t prev_hp,
                     std::vector<QFGoodsTypeInstance> event_reward = {});

    void SetUIText() override;
    void Start() override;
    void End() override;
    void OnPressBackKey() override {}

private:
    using Hero = std::shared_ptr<QFUnitInstance>;

    // A hero of the party at a position of the camp.
    struct Fighter {
        Hero unit;
        Ref<SkeletonAnimation> slot;
        int64_t blow = 0;  // The damage of the blow that is under way.
    };

    // --- The show (SecretDungeonBattlePopupState.cpp)

    Routine Play();
    void SummonBoss();
    void SummonHeroes();
    void BuildFighters();
    std::string DeedInWords() const;  // For those who read the screen.
    void Strike(Fighter& fighter, int64_t blow, bool isLast);
    void HandleEvent(const Fighter& fighter, std::string_view event);
    void HitBoss(const Fighter& fighter);
    void SetSlowTimeScale(float scale);  // Of the last blow.
    bool IsSettled() const;
    SecretBossGauge& Gauge() const;
    SkeletonAnimation& Boss() const;

    // --- The result (SecretBattleResult.cpp)

    const EventSecretDungeonInfo* Event() const;  // Or none.
    void BuildResult();
    void ShowNumbers(std::string_view panel) const;
    void ShowNextCost() const;
    void OnExitButton();
    void OnRetryButton();
    void OnRewardButton();
    Routine OpenChest();

    std::vector<Fighter> fighters_;
    std::unique_ptr<BattleSquadSlot> bossSlot_;  // For the numbers over the boss.
    int64_t currentHP_ = 0;
    const Fighter* lastFighter_ = nullptr;  // Who deals the last blow, once that has begun.
    float slowTimeScale_ = 1;
    float pause_ = 0;  // Between two blows. The first show decides it for all later ones.
};

}  // namespace gh
