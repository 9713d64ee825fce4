#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "app/GameStateObject.h"
#include "engine/scene/GameObject.h"
#include "ui/ScreenPart.h"

namespace gh {

// Base of all popups. A popup is a class with its id as kId, a line that registers it (PopupClass, below) and a
// template; MessageTwoButtonPopupState is a small finished one.
//
// An opening makes the root from the template and runs SetUIText, Start and OnTop before the push returns. A closing
// runs End and releases the root.
class PopupState : public GameStateObject, public ScreenPart {
public:
    enum class PopupPosition { CENTER, LEFT, RIGHT };

    Ref<GameObject> popupRootObject;      // None while it is closed.
    bool bNotifyPopup = false;            // The screen behind it is dimmed.
    bool isRootObjFromPopupPool = false;  // Set it in Start to keep the root for the next opening.

    // --- Its row of the popup table

    void SetPrefabName(std::string_view name) { prefabName_ = name; }
    const std::string& PrefabName() const { return prefabName_; }
    void SetScrType(bool fullScreen) { isFullScreen_ = fullScreen; }
    bool IsFullScreen() const { return isFullScreen_; }

    // --- Hooks, beside those of a game state

    virtual void SetUIText() {}
    void Start() override;  // Overrides call it first.
    void End() override;    // Overrides call it last.
    virtual void OnTop() {}
    virtual void OnNoTop() {}
    virtual void OnPressBackKey();  // Closes the popup in the village; elsewhere the key does nothing.
    virtual bool StaysOnTop() const { return false; }  // What opens meanwhile waits beneath it.
    virtual void LoadTexture() {}
    virtual void UnLoadTexture() {}

    // --- Its place among the popups

    bool IsOpen() const;
    bool IsTop() const;
    void Close(bool immediately = true);
    // Hides it, or shows it with its backdrop at the depth of a place in the stack; -1 is its own place.
    void HideByFullscreen(bool hide, int indexFromTop = -1);

    // Only controls on the top popup's layer take touches; call this after adding some.
    void SetControlUILayer_ModelessUI();
    static void SetControlUILayer_ModelessUI(GameObject& object);
    void SetControlUILayer_Modeless();
    void SetControlUILayer_CommonGUI();

    // Forgets what screens remember of the account between their openings.
    static void ClearValue();

    GameObject* RootObj() const final { return popupRootObject; }

protected:
    virtual std::string TemplatePath() const;

private:
    friend class PopupStack;

    void LoadRoot();
    void ReleaseRoot(bool immediately);

    std::string prefabName_;
    bool isFullScreen_ = false;
    Vector2 displayRoom_;  // That its root was laid out for.
    Vector3 templatePosition_;
    Vector3 templateScale_ = Vector3::One();
};

void RegisterPopupClass(SUB_GAME_STATE id, std::unique_ptr<PopupState> (*make)());

// Makes T the class of the popup T::kId. Stands in the class's .cpp file:
//     const PopupClass<MessagePopupState> registered;
template <class T>
struct PopupClass {
    PopupClass() {
        RegisterPopupClass(T::kId, []() -> std::unique_ptr<PopupState> { return std::make_unique<T>(); });
    }
};

}  // namespace gh
