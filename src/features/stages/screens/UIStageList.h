#pragma once

#include "engine/controls/ListItemContainer.h"
#include "engine/scene/Component.h"

namespace gh {

class ScrollList;
struct Dungeon;
struct Stage;

// Marks the rows that go back to their pool.
class NormalStageListItemContainer : public ListItemContainer {};

// The stages of one story dungeon, in the panel beside the world map.
class UIStageList : public Component {
public:
    void Init(gh::Dungeon& dungeon);  // Scrolls to the last stage that is open.
    void Clear();

    gh::Dungeon* Dungeon() const { return dungeon_; }
    gh::ScrollList& ScrollList() const;
    void SelectStageAt(int index) const;

    // The arrow that leads a beginner through the first dungeon.
    void ShowFirstDungeonNextStageIndicator(int index) const;
    static void RemoveTutorialGuideArrow();

private:
    void AddRow(Stage& stage, int index) const;
    void GuideToNextStage() const;

    gh::Dungeon* dungeon_ = nullptr;
};

}  // namespace gh
