/*
 * Keeps a menu in one of two states, folded to the chosen button or unfolded to all of them. Every
 * tap on a button goes through OnSortButton, which unfolds the menu or folds it on the new choice
 * and reports that. The buttons are looked up among the children each time, so their names are the
 * only list of choices. SetUp has to come first, as it binds the taps and stores the callbacks.
 */
#include "ui/widgets/SortDropDown.h"

#include <algorithm>

#include "engine/animation/Animation.h"
#include "engine/controls/Button.h"
#include "engine/scene/ComponentKind.h"
#include "engine/text/Parse.h"
#include "ui/widgets/Beside.h"

namespace gh {
namespace {

const TemplateComponent<SortDropDown> registered("SortDropDown");

}  // namespace

void SortDropDown::SetUp(int chosen, std::function<void(int)> onChosen, std::function<bool()> acceptsTap) {
    // A tap beside the menu keeps the present choice and does not call onChosen_.
    Get<Beside>("Beside").onClose = [this] { Fold(chosen_); };
    onChosen_ = std::move(onChosen);
    acceptsTap_ = std::move(acceptsTap);
    for (const auto& [number, button] : Choices()) BindTap(button->name, [this, number] { OnSortButton(number); });
    Fold(chosen);
}

std::vector<SortDropDown::Choice> SortDropDown::Choices() const {
    std::vector<Choice> choices;
    for (GameObject* child : Object().Children()) {
        // "01" gives 1; children such as Beside or Down have no number and are passed over.
        if (const auto number = TryParseNumber<int>(child->name)) choices.push_back({*number, child});
    }
    return choices;
}

void SortDropDown::OnSortButton(int choice) {
    if (Get<Animation>("").IsPlaying() || (acceptsTap_ && !acceptsTap_())) return;
    if (!m_isExpanded) return Unfold();
    // Folds first, so that onChosen_ finds the menu closed and may itself call Fold.
    Fold(choice);
    onChosen_(choice);
}

// An order that it does not offer shows as the first, so that there is always a button to tap.
void SortDropDown::Fold(int chosen) {
    Get<Animation>("").Stop();
    const std::vector<Choice> choices = Choices();
    // There has to be at least one numbered child, since front() needs one.
    chosen_ = std::ranges::count(choices, chosen, &Choice::number) > 0 ? chosen : choices.front().number;
    for (const auto& [number, button] : choices) {
        button->SetActive(number == chosen_);
        button->localPosition.y = 0;
    }
    SetExpanded(false);
}

void SortDropDown::Unfold() {
    // Buttons 60 high land at 0, -60 and -120, in the order of the children.
    for (float y = 0; const auto& [number, button] : Choices()) {
        button->SetActive(true);
        button->localPosition.y = y;
        y -= button->Get<Button>("").height;
    }
    SetExpanded(true);
    Get<Animation>("").Play();
}

void SortDropDown::CloseChoices(std::string_view reason) const {
    for (const auto& [number, button] : Choices()) CloseFor(button->name, reason);
}

void SortDropDown::SetExpanded(bool expanded) {
    m_isExpanded = expanded;
    SetActive("Beside", expanded);
    for (const auto& [number, button] : Choices())
        ObjectPart(button).SetActive("Chosen", expanded && number == chosen_);
    SetActive("UP", expanded);
    SetActive("Down", !expanded);
}

}  // namespace gh
