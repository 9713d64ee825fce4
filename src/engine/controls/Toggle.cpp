#include "engine/controls/Toggle.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Missing.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<Toggle> registered("toggle");

// The number of names when it is not among them.
int PlaceOf(std::string_view name, const std::vector<std::string>& names) {
    return static_cast<int>(std::ranges::find(names, name) - names.begin());
}

}  // namespace

const std::vector<std::string>& Toggle::StateNames() const {
    static const std::vector<std::string> usual = {"On", "Off"};
    return stateNames_.empty() ? usual : stateNames_;
}

void Toggle::SetState(int state) {
    if (ShowState(state)) NotifyChange();
}

void Toggle::SetState(std::string_view name) {
    if (ShowState(name)) NotifyChange();
}

bool Toggle::ShowState(int state) {
    const bool known = state >= 0 && state < std::ssize(StateNames());
    if (known) state_ = state;
    return known;
}

bool Toggle::ShowState(std::string_view name) {
    const bool known = ShowState(PlaceOf(name, StateNames()));
    if (!known) Missing::Note(Object().Path(), "toggle state " + std::string(name));
    return known;
}

void Toggle::OnTapped() {
    SetState((state_ + 1) % static_cast<int>(StateNames().size()));
}

void Toggle::Fields(FieldList& field) {
    SpriteControl::Fields(field);
    field("states", stateNames_);
    field("chosen", looksChosen);
    field.Copied(state_);
}

// A line that amends a toggle may have given it fewer states.
void Toggle::ReadWords(std::span<const TemplateWord> words) {
    if (!ShowState(state_)) state_ = 0;
    SpriteControl::ReadWords(words);
}

bool Toggle::ReadWord(const TemplateWord& word) {
    if (word.key != "state") return SpriteControl::ReadWord(word);
    if (!ShowState(PlaceOf(word.value, StateNames()))) throw FormatError("there is no state \"" + word.value + "\"");
    return true;
}

}  // namespace gh
