/*
 * Reports a tap on a tab's button to the action given to Init, along with the tab's index. The tap
 * does not select the tab: that takes a call of OnState, on each tab of the group, with the chosen
 * index.
 */
#include "ui/widgets/UIRadioButtonEx.h"

#include <utility>

#include "engine/controls/Button.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const TemplateComponent<UIRadioButtonEx> registered("UIRadioButtonEx");

}  // namespace

void UIRadioButtonEx::Init(int param_index, RadioAction param_action) {
    m_index = param_index;
    m_radioAction = std::move(param_action);
    m_btn = Find<Button>("Button");
    selectTrans = Find("Select");
    deselectTrans = Find("DeSelect");
    if (!m_btn) return;
    // Init may run again, and a handler added twice would report one tap twice. Handlers of others
    // stay.
    m_btn->onInput.RemoveAllOf(this);
    m_btn->onInput.Add(this, &UIRadioButtonEx::OnInput);
}

void UIRadioButtonEx::OnState(int param_index) {
    const bool isSelected = param_index == m_index;
    if (selectTrans) selectTrans->SetActive(isSelected);
    if (deselectTrans) deselectTrans->SetActive(!isSelected);
    if (m_btn) m_btn->SetControlIsEnabled(!isSelected);
}

void UIRadioButtonEx::Clear() {
    m_radioAction = nullptr;
    // With m_btn empty, OnState leaves the button alone until Init finds it again.
    if (Button* button = std::exchange(m_btn, nullptr)) {
        button->data.reset();
        button->onInput.Clear();
    }
}

void UIRadioButtonEx::OnInput(const POINTER_INFO& pointer) {
    if (!pointer.IsTap()) return;
    QFSound::PlaySE("UI_Button_Click");
    if (m_radioAction) m_radioAction(m_index);
}

}  // namespace gh
