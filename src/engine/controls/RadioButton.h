#pragma once

#include <optional>

#include "engine/controls/SpriteControl.h"

namespace gh {

enum class RadioLook { Chosen, NotChosen, Disabled };

// One of a group, of which at most one is on: the buttons under one parent, unless they name a number or an object.
// A tap runs the input handlers and then sets it on. The change handlers run when its value changes.
//
//     Tabs/{00..02}   radio group=1000
//     Tabs/00         radio value
class RadioButton : public SpriteControl {
public:
    // At its start the button calls SetRadioBtnText on this object with its value.
    Ref<GameObject> radioText;

    RadioButton() : SpriteControl({160, 60}) {}

    bool Value() const { return value_; }
    void SetValue(bool on);  // Also of a disabled button.

    void SetGroup(int number);
    void SetGroup(GameObject& object);

    RadioLook Look() const;
    void SetLook(RadioLook look) { look_ = look; }  // Until it is next given a value or enabled.

    void SetControlIsEnabled(bool enabled) override;
    bool AcceptsInput() const override;
    bool AnswersTaps() const override { return !value_; }
    void Start() override;
    void Fields(FieldList& field) override;

protected:
    void OnTapped() override { SetValue(true); }

private:
    bool SharesGroupWith(const RadioButton& other) const;
    void SetOthersOff();

    bool value_ = false;
    int groupNumber_ = 0;
    Ref<GameObject> groupObject_;
    std::optional<RadioLook> look_;
};

}  // namespace gh
