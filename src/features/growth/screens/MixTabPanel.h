#pragma once

#include <cstdint>

#include "features/growth/screens/GrowthSubTabPanel.h"
#include "features/growth/screens/UnitDestroyPopupState.h"

namespace gh {

enum class GachaType;

// Makes one hero of the next grade out of two fully grown ones. The first stays the same hero. A monster for it brings
// anybody to the highest grade at once.
class MixTabPanel : public GrowthSubTabPanel {
public:
    MixTabPanel();

protected:
    struct Way {
        GachaType type;
        HeroLoss::DestroyType loss;
    };
    struct Grades {
        int32_t target = 0, material = 0, result = 0;  // 0 for one that is not known yet.
    };

    MixTabPanel(const Kind& kind, Way way);

    virtual Grades CurrentGrades() const;

    int32_t Cost() const override;
    void ShowInfo() override;
    void AskToGrow() override;
    QFNetResultPtr SendRequest() override;
    void ShowResult(const std::any& result) override;

private:
    bool IsByMonster() const;
    void ShowNewHero() const;
    void LeaveExploration();

    const Way way_;
};

}  // namespace gh
