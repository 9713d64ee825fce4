#pragma once

#include <any>
#include <functional>
#include <optional>
#include <utility>

#include "engine/controls/Handlers.h"
#include "engine/controls/POINTER_INFO.h"
#include "engine/scene/Component.h"

namespace gh {

class Control;
class ListItem;

// A reference to a control lasts as long as its component.
template <>
Ref<Control>::Ref(Control* target);

using InputHandler = Handler<const POINTER_INFO&>;
using ChangeHandler = Handler<Control&>;

// The side of a component that takes touches: of buttons, toggles, radio buttons, fields, bars, lists and their rows.
// All of it works before the component has woken.
//
//     root.Get<Button>("Close").OnTap(this, &Shop::Close);
//     root.Get<Button>("Skill").onInput.Add(this, &Shop::ShowTipWhileHeld);
//     root.Get<Toggle>("Sound").onChange.Set(this, &Options::OnSound);
class Control {
public:
    std::any data;
    Handlers<const POINTER_INFO&> onInput;  // Every pointer event.
    Handlers<Control&> onChange;

    // Beyond the tap distance the control follows the pointer and tells its handler.
    bool draggable = false;
    Handlers<DragInfo&> onDragDrop;

    // For what spends or gives up something: it takes no UIManager::IsHurriedTap.
    bool deliberate = false;

    // A lesson has lit it up, and goes on with a touch on it.
    bool litUp = false;

    // An input handler for taps alone. It replaces the one of an earlier OnTap, so a screen may set it at each opening.
    void OnTap(InputHandler handler);
    void OnTap(auto* owner, auto function) { OnTap({owner, std::move(function)}); }

    // For what is not possible now: while this is set, the control is dimmed under a lock, and a tap does only this.
    std::function<void()> refusal;

    // A disabled control calls no input handler and does not change by a touch, but still covers what lies behind it.
    bool controlIsEnabled() const { return controlIsEnabled_; }
    virtual void SetControlIsEnabled(bool enabled) { controlIsEnabled_ = enabled; }

    // The data, when it is of exactly this type.
    template <class T>
    const T* FindData() const {
        return std::any_cast<T>(&data);
    }
    // Raises an InvalidCastError when it is not.
    template <class T>
    const T& Data() const {
        if (!FindData<T>()) RefuseCast("data of the type", typeid(T));
        return *FindData<T>();
    }
    // The control as its own class, for handlers: control.As<Toggle>().IsOn(). Raises an InvalidCastError.
    template <class T>
    T& As() {
        T* self = dynamic_cast<T*>(this);
        if (!self) RefuseCast("class", typeid(T));
        return *self;
    }

    virtual Component& AsComponent() = 0;
    const Component& AsComponent() const { return const_cast<Control*>(this)->AsComponent(); }
    GameObject& Object() const { return AsComponent().Object(); }

    BoxCollider* Collider() const;  // Its touch area.
    ListItem* Row() const;          // The list row that has collected it, or none.
    void CancelDrag();

    // --- For the engine, and for kinds of controls

    // The control that gets the touches on an object: one with a picture before a list or a row.
    static Control* On(const GameObject& object);

    virtual bool AcceptsInput() const;
    virtual bool LetsTouchesThrough() const { return false; }
    virtual bool AnswersTaps() const { return refusal || !onInput.IsEmpty(); }  // A tap would do something now.
    virtual std::optional<Rect> TouchableArea() const;  // What lists and masks leave of the world for it.
    virtual void OnInput(const POINTER_INFO& pointer);

protected:
    ~Control() = default;

    // What a tap does after the input handlers have seen it.
    virtual void OnTapped() {}
    void NotifyChange() { onChange.Call(AsComponent(), *this); }
    void ControlFields(FieldList& field);  // `enabled=false`, `draggable` ...

private:
    friend class ListItem;

    [[noreturn]] void RefuseCast(std::string_view what, const std::type_info& type) const;

    Ref<ListItem> row_;
    bool controlIsEnabled_ = true;
};

}  // namespace gh
