#pragma once

#include <string>

#include "engine/controls/SpriteControl.h"

namespace gh {

enum class ButtonLook { NORMAL, OVER, ACTIVE, DISABLED };

// A tap runs its input handlers, then the method that it names, then its change handlers.
//
//     OK      button 200x70 key=Common_Confirm
//     Cover   button 2000x1200 color=#00000000
class Button : public SpriteControl {
public:
    Ref<GameObject> methodTarget;  // A component of it lists the method (Component::Methods).
    std::string methodToInvoke;

    Button() : SpriteControl({160, 60}) {}

    // Touches do not change it: whoever draws asks UIManager::Pressed. The look DISABLED stops taps by itself.
    ButtonLook Look() const { return controlIsEnabled() ? look_ : ButtonLook::DISABLED; }
    void SetLook(ButtonLook look) { look_ = look; }

    void SetControlIsEnabled(bool enabled) override;
    bool AcceptsInput() const override;
    bool AnswersTaps() const override;
    void Fields(FieldList& field) override;

protected:
    void OnTapped() override;

private:
    ButtonLook look_ = ButtonLook::NORMAL;
};

}  // namespace gh
