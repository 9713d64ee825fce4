#pragma once

#include "engine/base/Ref.h"
#include "features/dungeons/screens/FloorsPopupState.h"
#include "player/UserData.h"

namespace gh {

// A dungeon of gear: the screen shows all enemies of the last wave. Only the first floor that is not cleared opens.
class GearFloorsPopupState : public FloorsPopupState {
public:
    using LastPlayed = decltype(UserData::lastPlayFloor_Equip) UserData::*;

    void Start() override;
    void OnTop() override;

protected:
    GearFloorsPopupState(const Kind& kind, LastPlayed lastPlayed) : FloorsPopupState(kind), lastPlayed_(lastPlayed) {}

    std::vector<DungeonFloor> Floors() const override;
    const DungeonFloor* DefaultFloor(const std::vector<DungeonFloor>& floors) const override;
    void ShowFloor(const DungeonFloor& floor) override;
    void OpenPartyScreen(const DungeonFloor& floor) override;

private:
    LastPlayed lastPlayed_;
};

}  // namespace gh
