/*
 * Keeps one reusable row in step with the entry that the list hands it. SetList passes the list on
 * to the buttons below, UpdateItem takes in an entry and draws it if needed, and UpdateChild and
 * UpdateClip prepare whatever parts the row has.
 */
#include "ui/widgets/UIInfinityScrollItem.h"

#include "app/Game.h"
#include "engine/controls/ListItem.h"
#include "ui/widgets/UIInfinityListItem.h"
#include "ui/widgets/UIInfinityScrollList.h"

namespace gh {
namespace {

const TemplateComponent<UIInfinityScrollItem> registered("UIInfinityScrollItem");

}  // namespace

void UIInfinityScrollItem::SetList(UIInfinityScrollList* owner) {
    list = owner;
    ScanChildren();
}

void UIInfinityScrollItem::UpdateItem(int slot, int realIndex, Entry entry, bool isUpdateUI) {
    // An override of Init has to call the base, which sets isStarted, or it runs again at the next
    // update.
    if (!isStarted) Init();
    index = slot;
    real_index = realIndex;
    data = std::move(entry);
    // beforeData stays as it was, so a later call that does draw still notices the change.
    if (!isUpdateUI) return;
    if (!data || IsChangeData()) UpdateUI();
    UpdateChild();
}

void UIInfinityScrollItem::ScanChildren() {
    Object().ForEachInChildren<UIInfinityListItem>([this](UIInfinityListItem& button) { button.SetList(list); },
                                                   Inactive::Included);
}

void UIInfinityScrollItem::UpdateChild() {
    Object().ForEachInChildren<Button>([](Button& button) { button.Object().layer = Game::modelessUILayer; },
                                       Inactive::Included);
}

void UIInfinityScrollItem::UpdateClip(const Rect& world) {
    Object().ForEachInChildren<Graphic>([&](Graphic& graphic) { graphic.SetClipRect(world); }, Inactive::Included);
    Object().ForEachInChildren<Clippable>([&](Clippable& label) { label.UpdateClipping(world); }, Inactive::Included);
}

}  // namespace gh
