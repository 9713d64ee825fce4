#pragma once

#include <optional>

#include "features/growth/Transcendence.h"
#include "features/growth/screens/GrowthSubTabPanel.h"

namespace gh {

// Lets a hero of the highest grade transcend, and shows beforehand what it will be.
class TranscendTabPanel : public GrowthSubTabPanel {
public:
    TranscendTabPanel();

protected:
    int32_t Cost() const override;
    void ShowInfo() override;
    void AskToGrow() override;
    void Execute() override;
    QFNetResultPtr SendRequest() override;
    void ShowResult(const std::any& result) override;

private:
    std::optional<Transcendence> Preview() const;  // None before the material is chosen.
    void ShowChange(std::string_view row, bool isShown, std::string_view now, std::string_view next) const;
};

}  // namespace gh
