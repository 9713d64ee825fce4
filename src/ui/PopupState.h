#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/GameStateObject.h"
#include "engine/scene/GameObject.h"
#include "ui/ScreenBars.h"
#include "ui/ScreenPart.h"

namespace gh {

class AbstractDB;

// Base of all popups. A popup is a class with its id as kId, a line that registers it (PopupClass, below) and a
// template; MessageTwoButtonPopupState is a small finished one.
//
// An opening makes the root from the template and runs SetUIText, Start and OnTop before the push returns. A closing
// runs End, and then lets go of the root with its icons and lists, of the observed caches and of what the opener has
// handed over (PopupWith). So End is only for what the closing means to the game.
class PopupState : public GameStateObject, public ScreenPart {
public:
    enum class PopupPosition { CENTER, LEFT, RIGHT };

    Ref<GameObject> popupRootObject;  // None while it is closed.
    bool bNotifyPopup = true;         // The screen behind it is dimmed. At first this is so unless it is full screen.
    std::optional<ScreenBars> bars;   // What surrounds it; by default what surrounds the popup below.
    bool isRootObjFromPopupPool = false;  // Set it in Start to keep the root for the next opening.

    // --- What its PopupClass says

    void SetPrefabName(std::string_view name) { prefabName_ = name; }
    const std::string& PrefabName() const { return prefabName_; }
    void SetScrType(bool fullScreen);
    bool IsFullScreen() const { return isFullScreen_; }
    bool FillsDisplay() const;  // So does one that has its title in the bar, although what it covers goes on running.

    // --- Hooks, beside those of a game state

    virtual void SetUIText() {}
    virtual void OnTop() {}
    virtual void OnNoTop() {}
    virtual void OnPressBackKey();  // Closes the popup in the village; elsewhere the key does nothing.
    virtual bool StaysOnTop() const { return false; }  // What opens meanwhile waits beneath it.
    virtual std::string InputHint() const;             // What the keyboard's empty input line says over it.
    virtual void LoadTexture() {}
    virtual void UnLoadTexture() {}

    // --- Its place among the popups

    bool IsOpen() const;
    bool IsTop() const;
    void Close(bool immediately = true);
    void CloseAndRun(std::function<void()> action);  // The action may open the same popup anew,
    void RunAndClose(std::function<void()> action);  // also here, where it finds this one still open.
    void ShowBars() const;                           // After a change of them while it is open.
    // Hides it, or shows it with its backdrop at the depth of a place in the stack; -1 is its own place.
    void HideByFullscreen(bool hide, int indexFromTop = -1);

    // Only controls on the top popup's layer take touches. What is added to a popup joins its layers by itself.
    void SetControlUILayer_ModelessUI();
    void SetControlUILayer_Modeless();
    void SetControlUILayer_CommonGUI();

    GameObject* RootObj() const final { return popupRootObject; }

protected:
    // Inputs are limited in UTF-16, and the player is told characters.
    static constexpr int32_t kBytesPerCharacter = 2;

    virtual std::string TemplatePath() const;
    void PlaceBody(PopupPosition position) const;  // Beside the screen that it tells of.
    void Observe(AbstractDB& cache);               // Until it closes.
    RoutineHandle StartRoutine(Routine routine);   // The closing stops it.
    virtual void ForgetOpening() {}

private:
    friend class PopupStack;

    void StopObserving();
    void StopRoutines();

    void LoadRoot();
    void ShowRoot();
    void ReleaseRoot(bool immediately);

    std::string prefabName_;
    bool isFullScreen_ = false;
    Vector2 displayRoom_;  // That its root was laid out for.
    Vector3 templatePosition_;
    Vector3 templateScale_ = Vector3::One();
    std::vector<AbstractDB*> observed_;
    std::vector<RoutineHandle> routines_;
};

// A popup whose opener hands it a record, which it forgets when it closes. A callback in it may open the same popup
// anew, so take it out before it runs, as CloseAndRun does.
//
//     class AskPopupState : public PopupWith<Question> { ... SetText("Popup/Text", given.text); ... };
//     Game::Push<AskPopupState>({.text = "Really?", .onYes = [] { ... }});
template <class Record>
class PopupWith : public PopupState {
public:
    using Opening = Record;

    Record given;

protected:
    void ForgetOpening() override { given = {}; }
};

// Raises an ArgumentError when another popup has the id.
void RegisterPopup(SUB_GAME_STATE id, std::string_view templateName, bool isFullScreen,
                   std::unique_ptr<PopupState> (*make)());

inline constexpr bool kFullScreen = true;

// Makes T the class of the popup T::kId, with a template of content/ui/ModelessPopupUIs/. Stands in its .cpp file:
//     const PopupClass<ShopUIPopupState> registered("Popup_ShopUI", kFullScreen);
template <class T>
struct PopupClass {
    explicit PopupClass(std::string_view templateName, bool isFullScreen = false, SUB_GAME_STATE id = T::kId) {
        RegisterPopup(id, templateName, isFullScreen, [] { return std::unique_ptr<PopupState>(new T()); });
    }
};

}  // namespace gh
