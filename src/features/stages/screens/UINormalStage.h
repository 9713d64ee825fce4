#pragma once

#include <string_view>

#include "features/stages/screens/UIStage.h"

namespace gh {

// A stage of the story: its name, stars and boss. It leads to the choice of a party.
class UINormalStage : public UIStage {
public:
    void Show(Stage* row);
    void OnStageButton() override;
    void Select() override;

protected:
    void GotoSelectFriend() override;

private:
    void ShowMark(std::string_view name, bool isShown) const;
    void ShowStars() const;
};

}  // namespace gh
