#pragma once

#include <cstdint>
#include <functional>

#include "features/reviews/UnitGradeDataManager.h"
#include "ui/ScreenPart.h"

namespace gh {

// The sign of a kind of battle, on a `.grade-mode`, and its name.
void ShowBattleMode(const ScreenPart& row, int32_t battleMode);

// One kind of battle with the hero's stars in it, on a `.grade-row`.
struct UnitGradeUI : ScreenComponent<> {
    void Show(const UnitGradeInfoData& grade);
};

// How players grade a kind of hero in the seven kinds of battle, a row for each. A tap on one leads to the best heroes
// there. The style `.grade-sheet` brings all its parts:
//
//     Grades   .grade-sheet fill       Get<UnitGradeSheet>("Grades").Ask(hero->rsc_id);
class UnitGradeSheet : public ScreenComponent<> {
public:
    UnitGradeDataManager grade_data_manager;
    std::function<void()> onShown;  // For what else the screen draws from them.
    bool leadsToBest = true;        // Not over the chat, which would hide that screen.

    void Ask(int32_t unitRscId);  // It says that they are on their way until the reply has come.
    void SetJsonToData(JSONRef reply);

private:
    void SetUI(bool isLoading);
};

}  // namespace gh
