/*
 * Finds the tabs of a group once, at Start or on the first request, and passes a selected index on
 * to each of them. Init gives each tab a callback that leads back to OnDefault, so a tap and a
 * call from code take the same path. OnDestroy clears the tabs and the flag that keeps Init from
 * running twice.
 */
#include "ui/widgets/UIRadioButtonGroup.h"

#include <string>
#include <utility>

#include "ui/widgets/UIRadioButtonEx.h"

namespace gh {
namespace {

const TemplateComponent<UIRadioButtonGroup> registered("UIRadioButtonGroup");

}  // namespace

UIRadioButtonEx* UIRadioButtonGroup::GetRadioBtnByIndex(int param_index) {
    Init();
    UIRadioButtonEx* tab = param_index >= 0 && param_index <= LastIndex() ? m_radioBtnEx[param_index].get() : nullptr;
    if (tab) tab->Object().SetActive(true);
    return tab;
}

void UIRadioButtonGroup::OnDefault(int param_index) {
    Init();
    for (UIRadioButtonEx* tab : m_radioBtnEx) {
        if (tab) tab->OnState(param_index);
    }
}

int UIRadioButtonGroup::LastIndex() const {
    return m_bInit ? static_cast<int>(m_radioBtnEx.size()) - 1 : 0;
}

// Tabs count by their own active flags, since a screen may fill the group before it shows it.
void UIRadioButtonGroup::Init() {
    if (std::exchange(m_bInit, true)) return;
    int count = 0;
    // Has to come before the loop below, which switches the tabs off. Three active tabs give 3, so
    // TapButton_0 to TapButton_2 are looked up.
    Object().ForEachInChildren<UIRadioButtonEx>([&](const UIRadioButtonEx& tab) { count += tab.Object().ActiveSelf(); },
                                                Inactive::Included);
    for (int index = 0; index < count; ++index) {
        auto* tab = Find<UIRadioButtonEx>(std::string(m_btnPath) + std::to_string(index));
        if (!tab) continue;
        tab->Init(index, [group = Ref<UIRadioButtonGroup>(this)](int tapped) { group->OnDefault(tapped); });
        tab->Object().SetActive(false);
        m_radioBtnEx.emplace_back(tab);
    }
}

void UIRadioButtonGroup::OnDestroy() {
    for (UIRadioButtonEx* tab : std::exchange(m_radioBtnEx, {})) {
        if (tab) tab->Clear();
    }
    m_bInit = false;
}

}  // namespace gh
