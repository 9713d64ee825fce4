#pragma once

#include <cstdint>

#include "ui/ScreenPart.h"

namespace gh {

struct Stage;

// A stage on the map of the sky castle.
class SkyCastleStageUI : public ScreenComponent<> {
public:
    enum class StageState { None, Lock, Open, Clear, Close };

    void Init(int32_t number, int32_t area);
    void SetUI(gh::Stage* stage);  // None where the level has fewer stages.

    StageState State() const { return m_state; }
    gh::Stage* Stage() const { return m_stage; }

    // --- What the stage brings. That of the current stage and of a level's last one always shows.
    bool IsRewardOpen() const;
    bool AlwaysShowsReward() const;
    void ShowReward(bool isShown);

    void OnStageButton() const;

private:
    StageState FindState() const;

    int32_t stage_num = 0, parent_area_num = 0;
    gh::Stage* m_stage = nullptr;
    StageState m_state = StageState::None;
};

}  // namespace gh
