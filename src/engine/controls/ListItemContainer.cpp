/*
 * Reads a row's template words as sizes. Each goes through SetStaticItemSize, so the row is no
 * longer measured by its content; the last size given counts.
 */
#include "engine/controls/ListItemContainer.h"

#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<ListItemContainer> registered("item");

}  // namespace

void ListItemContainer::Fields(FieldList& field) {
    ControlFields(field);
    ItemFields(field);
}

void ListItemContainer::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        if (!word.AsSize()) word.Refuse();
        SetStaticItemSize(*word.AsSize());
    }
}

}  // namespace gh
