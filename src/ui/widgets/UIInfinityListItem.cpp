/*
 * Lets the list judge each pointer event before the button acts on it, so that both agree on
 * whether it was a tap or a scroll.
 */
#include "ui/widgets/UIInfinityListItem.h"

#include "ui/widgets/UIInfinityScrollList.h"

namespace gh {
namespace {

const TemplateComponent<UIInfinityListItem> registered("UIInfinityListItem");

}  // namespace

void UIInfinityListItem::SetList(UIInfinityScrollList* owner) {
    list = owner;
}

void UIInfinityListItem::OnInput(const POINTER_INFO& pointer) {
    if (!list) return Button::OnInput(pointer);
    const POINTER_INFO judged = list->JudgeTap(pointer);
    list->OnInput(judged);
    Button::OnInput(judged);
}

}  // namespace gh
