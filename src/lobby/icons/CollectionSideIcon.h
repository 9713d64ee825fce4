#pragma once

#include <cstdint>

#include "lobby/icons/SideIconPopup.h"

namespace gh {

// Base of the two icons that stand for several: a representative, and an arrow that slides out a list of them all.
class CollectionSideIcon : public SideIconPopup {
public:
    enum IconCount : int32_t { NONE = 0, REPRESENT_ONLY = 1, LIST_MIN = 2, LIST_MAX = 8 };

    void PopupOn(bool isOn) override;  // Only closes: the arrow opens.
    virtual bool IsShowNewIcon() const = 0;
    void OnButtonLeftClicked(const POINTER_INFO& pointer) { OnArrow(pointer, side_.opensToTheLeft); }
    void OnButtonRightClicked(const POINTER_INFO& pointer) { OnArrow(pointer, !side_.opensToTheLeft); }

    void OnEnable() override;

protected:
    struct Side {
        bool opensToTheLeft;
        std::string_view clipPrefix;
        float openPause, closePause;  // After the slide, before the arrows take taps again.
    };

    explicit CollectionSideIcon(const Side& side) : side_(side) {}

    void Init(IconType newType);  // Binds the arrows and shuts the list.
    void ShowFrame();             // What a collection of more than one shows around its representative.
    static void CheckChildObjectAndDestroy(const GameObject& holder);  // Of icons that are made anew.

    virtual int32_t Count() const = 0;
    virtual bool& IsListOpen() const = 0;
    virtual bool MaySlide() const { return true; }
    virtual void OnSlide(bool opens) = 0;

private:
    void OnArrow(const POINTER_INFO& pointer, bool opens);
    void Slide(bool opens);
    void ShowClosed();
    void EnableArrows(bool enabled);
    std::string ClipName(bool opens) const;

    const Side side_;
};

}  // namespace gh
