#pragma once

#include <functional>
#include <vector>

#include "ui/ScreenPart.h"

namespace gh {

// Offers the orders of a list on buttons that are named by their numbers, "01", "02" or "18". Folded, it shows only the
// chosen one: a first tap unfolds it with its clip, a second one chooses.
//
//     02Sort   .sort-menu clip Unfold 0.15 realtime fadeIn         # Prefabs/Common/HeroSort has the heroes' orders.
//       01     .sort-choice
//         Text   text key=Common_Level
class SortDropDown : public ScreenComponent<> {
public:
    // `acceptsTap` hears of every tap first, and may refuse it.
    void SetUp(int chosen, std::function<void(int)> onChosen, std::function<bool()> acceptsTap = {});
    void Fold(int chosen);
    void CloseChoices(std::string_view reason) const;  // As ScreenPart::CloseFor.

private:
    struct Choice {
        int number;
        GameObject* button;
    };
    std::vector<Choice> Choices() const;
    void OnSortButton(int choice);
    void Unfold();
    void SetExpanded(bool expanded);

    std::function<void(int)> onChosen_;
    std::function<bool()> acceptsTap_;
    int chosen_ = 1;
    bool m_isExpanded = false;
};

}  // namespace gh
