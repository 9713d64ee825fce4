#pragma once

#include "ui/ScreenPart.h"

namespace gh {

class RecordView;
struct Dungeon;
struct Stage;

// The stages of one story dungeon, in the panel beside the world map.
class UIStageList : public ScreenComponent<> {
public:
    void Init(gh::Dungeon& dungeon);  // Scrolls to the last stage that is open.

    gh::Dungeon* Dungeon() const { return dungeon_; }
    bool IsStill() const;  // Its panel has come in.
    RecordView& ScrollList() const;
    GameObject* ShowStageAt(int index) const;  // Scrolls to its row; none without such a stage.
    void SelectStageAt(int index) const;

    // The arrow that leads a beginner through the first dungeon.
    void ShowFirstDungeonNextStageIndicator(int index);
    static void RemoveTutorialGuideArrow();

private:
    void GuideToNextStage();

    gh::Dungeon* dungeon_ = nullptr;
    const Stage* guidedTo_ = nullptr;
};

}  // namespace gh
