#pragma once

#include <string>
#include <string_view>

#include "battle/loop/HeldBattleSpeed.h"
#include "features/parties/screens/DungeonPartySelectPopupState.h"

namespace gh {

class TowerInfoDB;

// The party screen of the tower, with the missions of the floor. In the hell mode only the drawn heroes may fight.
class TowerDungeonPartySelectPopupState : public DungeonPartySelectPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::TOWER_DUNGEON_PARTY_SELECT_POPUP_STATE;

    // The missions of a floor that are done, as TowerInfoDB::GetTowerClearStateByTowerMode counts them.
    enum TOWER_FLOOR_MISSION_STATE { INIT = -1, NOT_CLEAR, CLEAR_NORMAL, CLEAR_1STAR, CLEAR_2STAR, CLEAR_3STAR };

    // For the floor in BattleInfo. The second also slows a battle behind it to the normal speed.
    static void OnOpen(std::string_view title, bool isContinue);

    void SetUIText() override;
    void Start() override;
    void End() override;
    void SetUI() override;

protected:
    Type PartyType() const override;
    GAME_STATE StartState() const override;
    const BattlePrice& Price() const override;
    void StartAction() override;
    bool OffersRepeat() const override;
    bool IsRepeatUnlocked() const override;
    std::vector<Hero> ListedHeroes() const override;
    std::vector<SimplePartySlot> EnemiesOf(int32_t waveId) const override;
    size_t ShownWaves() const override;
    Routine BeforeBattle() override;
    void OnClose() override;

private:
    // One of the three conditions beside the clear itself.
    struct Mission {
        int32_t number = 0;  // From 2.
        std::string text;
        bool isDone = false, isMet = false, isLost = false;  // By this party; for good.
    };

    static TowerInfoDB& Tower();
    static int32_t Mode();
    static bool IsHell();
    static int32_t Floor();

    void ValidateCheck();
    void ShowHellHeroes() const;
    Mission MissionOf(int32_t number) const;
    Mission MissionToName() const;  // Its number is 0 for none.
    void SetMissionState();
    void SetRewardInfo() const;
    void ShowMission(const Mission& mission, const std::string& reward) const;
    void OnReward();
    void OnChallengeUnitSetting();

    static bool WouldWasteFriendshipPoints();
    void EndWithRefusedReplay(int32_t code);

    std::string _floorTitleText;
    HeldBattleSpeed _prevGameSpeed;
    int32_t _currentMissionIndex = 0;  // The mission that is named.
};

}  // namespace gh
