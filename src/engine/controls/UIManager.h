#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "engine/scene/Layers.h"
#include "engine/view/BoxCollider.h"

namespace gh {

class Camera;
class Control;
class Font;
class PointerRouter;
class ScrollList;
class TextField;

// Controls on the layers of the mask take touches through the camera.
struct InputCamera {
    Ref<Camera> camera;
    LayerMask mask = 0;
};

// What a touch at a screen point meets first. Good until the end of the frame.
struct TouchHit {
    GameObject* object = nullptr;
    Control* control = nullptr;  // None for a plain collider, which only covers.
    Camera* camera = nullptr;
    RaycastHit ray;
};

// Brings the pointer and the keyboard to the controls, once a frame.
class UIManager {
public:
    std::vector<InputCamera> cameras;
    bool blockInput = false;  // No control gets any event, and a press that is under way ends without a tap.
    double deafUntil = 0;     // Real time. No press begins before: what has just come by itself is not meant.
    float tapDistance = 16;   // In pixels. A touch that goes farther is a drag.
    std::shared_ptr<Font> sharedFont;

    // What the controls ask of the game.
    std::function<std::string(std::string_view key)> translate;  // For labels whose template names a key.
    std::function<std::string()> placeholderForKeyboard;         // When a field takes the focus.
    std::function<void(int maxLength)> tellFull;                 // When a field has no room for what is typed.
    std::function<void(ScrollList&)> updateIndicator;  // When the rows of a list with a custom indicator have changed.
    std::function<void()> hearTap;                     // One that is about to do something.

    static UIManager& Instance();
    UIManager();
    ~UIManager();

    // Sets the camera's mask, and lists the camera when it is new.
    void SetCamera(Camera& camera, LayerMask mask);

    // The nearest collider before the topmost camera that has one. Of equally near ones, the later in the tree.
    TouchHit Pick(Vector2 point, const GameObject* ignoredTree = nullptr) const;
    bool DidAnyHitUI() const { return didHit_; }                  // Whether the last press or lift was on a control.
    const GameObject* Touched() const { return touched_.get(); }  // What lay there as the frame of that touch began.
    void NoteChange();         // A new screen lies under the finger, perhaps with the same button.
    Control* Pressed() const;  // While the pointer is down on it and over it.
    void CancelDrag(const Control& control);

    // Whether the tap goes on where the player was tapping when the screen or its button came up, and comes too soon to
    // be meant for it.
    bool IsHurriedTap() const;

    // The field that holds the keyboard. It loses it when it is disabled or switched off, on a press elsewhere and on
    // the back key.
    TextField* Focus() const;
    void SetFocus(TextField* field);
    const std::string& KeyboardPlaceholder() const { return placeholder_; }

private:
    void BeginFrame();
    void Deliver();

    std::unique_ptr<PointerRouter> router_;
    Ref<TextField> focus_;
    std::string placeholder_;
    Ref<GameObject> touched_;
    double changeTime_ = 0;
    bool didHit_ = false;
};

}  // namespace gh
