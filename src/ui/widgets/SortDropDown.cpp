#include "ui/widgets/SortDropDown.h"

#include "engine/animation/Animation.h"
#include "engine/controls/Button.h"
#include "engine/scene/ComponentKind.h"
#include "ui/widgets/Beside.h"

namespace gh {
namespace {

const TemplateComponent<SortDropDown> registered("SortDropDown");

}  // namespace

void SortDropDown::SetUp(int chosen, std::function<void(int)> onChosen, std::function<bool()> acceptsTap) {
    Get<Beside>("Beside").onClose = [this] { Fold(chosen_); };
    onChosen_ = std::move(onChosen);
    acceptsTap_ = std::move(acceptsTap);
    for (int choice = 1; const GameObject* button : Choices())
        BindTap(button->name, [this, choice = choice++] { OnSortButton(choice); });
    Fold(chosen);
}

std::vector<GameObject*> SortDropDown::Choices() const {
    std::vector<GameObject*> choices;
    while (GameObject* next = Object().FindOptional("0" + std::to_string(choices.size() + 1))) choices.push_back(next);
    return choices;
}

void SortDropDown::OnSortButton(int choice) {
    if (Get<Animation>("").IsPlaying() || (acceptsTap_ && !acceptsTap_())) return;
    if (!m_isExpanded) return Unfold();
    Fold(choice);
    onChosen_(choice);
}

// An order that it does not offer shows as the first, so that there is always a button to tap.
void SortDropDown::Fold(int chosen) {
    Get<Animation>("").Stop();
    const std::vector<GameObject*> choices = Choices();
    if (chosen < 1 || chosen > std::ssize(choices)) chosen = 1;
    chosen_ = chosen;
    for (int choice = 1; GameObject * button : choices) {
        button->SetActive(choice++ == chosen);
        button->localPosition.y = 0;
    }
    SetExpanded(false);
}

void SortDropDown::Unfold() {
    for (float y = 0; GameObject * button : Choices()) {
        button->SetActive(true);
        button->localPosition.y = y;
        y -= button->Get<Button>("").height;
    }
    SetExpanded(true);
    Get<Animation>("").Play();
}

void SortDropDown::SetExpanded(bool expanded) {
    m_isExpanded = expanded;
    SetActive("Beside", expanded);
    for (int choice = 1; GameObject * button : Choices())
        ObjectPart(button).SetActive("Chosen", expanded && choice++ == chosen_);
    SetActive("UP", expanded);
    SetActive("Down", !expanded);
}

}  // namespace gh
