#pragma once

#include <string>
#include <string_view>

#include "engine/words/Told.h"
#include "features/stages/screens/UIStage.h"

namespace gh {

// A stage of the story: its name, stars and boss. It leads to the choice of a party.
class UINormalStage : public UIStage, public Told {
public:
    void Show(Stage* row);
    void OnStageButton() override;
    void Select() override;
    std::string InWords() const override;  // Also what it costs, which the choice of a party shows.

protected:
    void GotoSelectFriend() override;

private:
    int32_t Cost() const;
    void ShowMark(std::string_view name, bool isShown) const;
    void ShowStars() const;
};

}  // namespace gh
