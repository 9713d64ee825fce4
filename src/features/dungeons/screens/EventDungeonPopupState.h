#pragma once

#include "features/dungeons/screens/BossFloorsPopupState.h"

namespace gh {

// The floors of the event dungeon that BattleInfo names. It closes when its event ends.
class EventDungeonPopupState : public BossFloorsPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EVENT_DUNGEON_POPUP_STATE;

    EventDungeonPopupState();
    void Start() override;
    void GameLoop() override;

protected:
    size_t DungeonIndex() const override;
    std::string RestrictionOf(const Stage& stage) const override;
    void OpenPartyScreen(const DungeonFloor& floor) override;

private:
    void ShowTimeLeft(int32_t seconds) const;
};

}  // namespace gh
