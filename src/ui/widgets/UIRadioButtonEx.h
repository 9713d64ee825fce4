#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace gh {

class Button;
struct POINTER_INFO;

// A tab of a UIRadioButtonGroup, with the children "Button", "Select" and "DeSelect".
class UIRadioButtonEx : public Component {
public:
    using RadioAction = std::function<void(int index)>;

    Button* RadioBtn() const { return m_btn; }  // The screen adds its own data and input handler to it.

    void Init(int param_index, RadioAction param_action);
    void OnState(int param_index);  // The tab of that index is selected, and cannot be tapped.
    void Clear();                   // Also takes the screen's data and handlers off the button.

private:
    void OnInput(const POINTER_INFO& pointer);

    Ref<Button> m_btn;
    Ref<GameObject> selectTrans, deselectTrans;
    RadioAction m_radioAction;
    int m_index = 0;
};

}  // namespace gh
