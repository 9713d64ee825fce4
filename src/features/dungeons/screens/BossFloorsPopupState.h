#pragma once

#include "features/dungeons/screens/FloorsPopupState.h"
#include "features/heroes/screens/sheet/BossSkills.h"

namespace gh {

// A dungeon whose floors each have a great boss: the screen explains his skills.
class BossFloorsPopupState : public FloorsPopupState {
public:
    void Start() override;
    void End() override;

protected:
    BossFloorsPopupState(const Kind& kind, std::string_view bossTextKey)
        : FloorsPopupState(kind), bossTextKey_(bossTextKey) {}

    void ShowFloor(const DungeonFloor& floor) override;

private:
    std::string_view bossTextKey_;
    BossSkills skills_;
};

}  // namespace gh
