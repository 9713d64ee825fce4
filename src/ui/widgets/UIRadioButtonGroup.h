#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace gh {

class UIRadioButtonEx;

// A row of tabs of which one is selected. It only keeps their looks right; what a tab means is told by the handler that
// the screen adds to its button.
//
//     03TabButtonGroup      UIRadioButtonGroup row
//       TapButton_{0..3}    use=Prefabs/Common/TabButton
class UIRadioButtonGroup : public Component {
public:
    // Shows the tab: those that nobody asks for stay hidden. None for an index that the group does not have.
    UIRadioButtonEx* GetRadioBtnByIndex(int param_index);
    void OnDefault(int param_index);  // Selects it, without a sound and without the screen's handler.
    int LastIndex() const;            // 0 until it has found its tabs.

    void Start() override { Init(); }
    void OnDestroy() override;

private:
    static constexpr std::string_view m_btnPath = "TapButton_";

    void Init();

    std::vector<Ref<UIRadioButtonEx>> m_radioBtnEx;
    bool m_bInit = false;
};

}  // namespace gh
