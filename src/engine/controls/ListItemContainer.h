#pragma once

#include <string_view>

#include "engine/controls/Control.h"
#include "engine/controls/ListItem.h"

namespace gh {

// A list row that holds other controls. With a size in its template line, that size is fixed:  item 600x100
// Classes derived from it call its Start and OnDestroy from their own.
class ListItemContainer : public Component, public Control, public ListItem {
public:
    using Component::Object;

    // The first of that class on an object of that name at any depth, inactive ones included; or none.
    template <class T>
    T* FindElement(std::string_view name) const {
        T* found = nullptr;
        Object().template ForEachInChildren<T>(
            [&](T& element) {
                if (!found && element.Object().name == name) found = &element;
            },
            Inactive::Included);
        return found;
    }

    Component& AsComponent() final { return *this; }
    void Start() override { StartItem(); }
    void OnDestroy() override { LeaveList(); }
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;
};

}  // namespace gh
