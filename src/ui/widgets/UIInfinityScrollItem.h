#pragma once

#include <memory>
#include <typeinfo>
#include <utility>

#include "engine/scene/Component.h"

namespace gh {

class UIInfinityScrollList;

// A row of a UIInfinityScrollList. A screen derives its rows from it and draws the entry in UpdateUI.
class UIInfinityScrollItem : public Component {
public:
    // A shared object of any class, or none. Two entries are equal when they are the same object.
    class Entry {
    public:
        Entry() = default;
        template <class T>
        Entry(std::shared_ptr<T> object) : object_(std::move(object)), type_(&typeid(T)) {}

        explicit operator bool() const { return object_ != nullptr; }
        bool operator==(const Entry& other) const { return object_ == other.object_; }
        // None unless it was given as exactly this class.
        template <class T>
        const T* As() const {
            return object_ && *type_ == typeid(T) ? static_cast<const T*>(object_.get()) : nullptr;
        }

    private:
        std::shared_ptr<const void> object_;
        const std::type_info* type_ = nullptr;
    };

    int index = 0;       // Its slot, from -1, when the list was last filled.
    int real_index = 0;  // That of its entry.
    Entry data;

    virtual void Init() { isStarted = true; }  // Before its first entry.
    virtual bool IsChangeData() const { return !beforeData || beforeData != data; }
    virtual void UpdateUI() { beforeData = data; }  // Overrides call it.

    // --- For the list
    void SetList(UIInfinityScrollList* owner);
    void UpdateItem(int slot, int realIndex, Entry entry, bool isUpdateUI);
    void ScanChildren();  // Tells the UIInfinityListItems under it their list.
    void UpdateChild();   // Brings the buttons under it onto the layer that takes touches in popups.
    void UpdateClip(const Rect& world);

private:
    Entry beforeData;  // The one that was drawn last.
    Ref<UIInfinityScrollList> list;
    bool isStarted = false;
};

}  // namespace gh
