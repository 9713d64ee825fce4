#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/controls/SpriteControl.h"

namespace gh {

// A switch whose state 0 is on. A tap runs the input handlers, which still see the old state, moves to the next state
// and runs the change handlers.
//
//     Sound   toggle states=ON,OFF state=OFF
class Toggle : public SpriteControl {
public:
    bool looksChosen = false;  // An on one looks like a radio button that is on, in place of a tick:  toggle chosen

    Toggle() : SpriteControl({60, 60}) {}

    int State() const { return state_; }
    const std::string& StateName() const { return StateNames()[state_]; }
    const std::vector<std::string>& StateNames() const;  // "On" and "Off" unless the template names others.
    bool IsOn() const { return state_ == 0; }

    // These run the change handlers, also when the state was that one already. An unknown state changes nothing.
    void SetState(int state);
    void SetState(std::string_view name);
    void SetOn(bool on) { SetState(on ? 0 : 1); }

    // These run no handler. They answer whether there is such a state.
    bool ShowState(int state);
    bool ShowState(std::string_view name);
    void ShowOn(bool on) { ShowState(on ? 0 : 1); }

    bool AnswersTaps() const override { return true; }
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;

protected:
    void OnTapped() override;
    bool ReadWord(const TemplateWord& word) override;

private:
    std::vector<std::string> stateNames_;
    int state_ = 0;
};

}  // namespace gh
