#pragma once

#include "features/stages/StarCount.h"
#include "features/stages/screens/buttons/UIDungeon.h"

namespace gh {

class UIDungeonClearReward;

// One of the seven buttons of the story. It serves all three difficulties, and opens the stage list.
class UINormalDungeon : public UIDungeon {
public:
    static UINormalDungeon* At(StoryPlace place);  // None unless the map shows that difficulty.

    void Init(gh::Dungeon& dungeon) override;
    bool IsLocked() const override { return !Dungeon()->Opened(); }

    UIDungeonClearReward& dungeonClearReward() const;
    void OpenClearReward() const;

protected:
    std::string WhyLocked() const override;
    std::string Standing() const override;
    void OpenUI() override;
    void CloseUI() override;

private:
    StarCount Stars() const;
    void ShowStars() const;
    void ShowDifficulty() const;
};

}  // namespace gh
