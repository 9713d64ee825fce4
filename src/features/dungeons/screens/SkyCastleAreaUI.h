#pragma once

#include <cstdint>

#include "ui/ScreenPart.h"

namespace gh {

class SkyCastleStageUI;

// An area on the map of the sky castle: an island with the stages of one level.
class SkyCastleAreaUI : public ScreenComponent<> {
public:
    static constexpr int32_t kStages = 5;

    enum class DifficultyState { None, Normal, Hard, Hell };

    void Init(int32_t area);
    void SetUI();
    DifficultyState Difficulty() const { return m_difficulty; }
    SkyCastleStageUI& GetStageUI(int32_t number) const;  // From 1.
    SkyCastleStageUI* CurrentStageUI() const;            // The first that is not cleared, or none.

private:
    void OnDifficultyButton();
    void SetDifficultyText() const;

    int32_t area_num = 0;
    DifficultyState m_difficulty = DifficultyState::None;
};

}  // namespace gh
