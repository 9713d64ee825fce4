#pragma once

#include "features/growth/screens/MixTabPanel.h"

namespace gh {

// Uses up two fully grown heroes of the same grade for a random one of the next.
class MixRandomTapPanel : public MixTabPanel {
public:
    MixRandomTapPanel();

    void Choose(const Hero& hero) override;

protected:
    Grades CurrentGrades() const override;
    int32_t Cost() const override;
    void AskToGrow() override;
    std::vector<Hero> UsedUp() const override;
};

}  // namespace gh
