#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "app/GameStateObject.h"
#include "engine/scene/GameObject.h"
#include "ui/LocalizedText.h"

namespace gh {

struct POINTER_INFO;

// Base of all popups. A popup is a class with its id as kId, a line that registers it (PopupClass, below) and a
// template; MessageTwoButtonPopupState is a small finished one.
//
// An opening makes the root from the template and runs SetUIText, Start and OnTop before the push returns. A closing
// runs End and releases the root.
class PopupState : public GameStateObject {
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

    // --- Its objects, by their path under the root. What is not there is skipped and noted as a gap in the template.

    GameObject* RootObj() const { return popupRootObject; }

    template <class T = GameObject>
    T* Find(std::string_view path) const {
        return popupRootObject ? popupRootObject->Find<T>(path) : nullptr;
    }
    template <class T = GameObject>
    T& Get(std::string_view path) const {  // Raises instead.
        return popupRootObject->Get<T>(path);
    }

protected:
    virtual std::string TemplatePath() const;

    void SetActive(std::string_view path, bool active) const;
    void SetText(std::string_view path, std::string_view text) const;
    template <class... Arguments>
    void SetTextById(std::string_view path, std::string_view key, const Arguments&... arguments) const {
        ShowText(path, key, LocalizedText::Get(key, arguments...));
    }

    // These replace the control's input handlers, so a root that is used again needs no unbinding.
    //     BindTap("Popup/Confirm_Button", &MessagePopupState::OnConfirm);
    void BindTap(std::string_view path, std::function<void()> action) const;
    template <std::derived_from<PopupState> Popup>
    void BindTap(std::string_view path, void (Popup::*action)()) {
        BindTap(path, std::bind_front(action, static_cast<Popup*>(this)));
    }
    // For every pointer event, not only taps.
    void BindInput(std::string_view path, std::function<void(const POINTER_INFO&)> handler) const;

private:
    friend class PopupStack;

    void ShowText(std::string_view path, std::string_view key, std::string_view text) const;
    void LoadRoot();
    void ReleaseRoot(bool immediately);

    std::string prefabName_;
    bool isFullScreen_ = false;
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
