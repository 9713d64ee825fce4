#include "ui/PopupState.h"

#include <utility>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "app/PopupStack.h"
#include "data/AbstractDB.h"
#include "engine/base/Error.h"
#include "engine/controls/ScrollList.h"
#include "engine/device/Screen.h"
#include "engine/scene/Template.h"
#include "engine/words/Headed.h"
#include "platform/SafetyArea.h"
#include "ui/DisplayFit.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/PopupPlacement.h"
#include "ui/icons/IElementIcon.h"
#include "ui/icons/IPoolingObject.h"
#include "ui/widgets/Closes.h"

namespace gh {
namespace {

constexpr float kScaleBesideNotch = 0.96f;

void RefreshLists(const Ref<GameObject>& root) {
    if (!root) return;
    for (ScrollList* list : root->GetComponentsInChildren<ScrollList>()) list->UpdateCamera();
}

}  // namespace

void PopupState::SetScrType(bool fullScreen) {
    isFullScreen_ = fullScreen;
    if (fullScreen) bNotifyPopup = false;
}

bool PopupState::FillsDisplay() const {
    return isFullScreen_ || (bars && !bars->titleKey.empty());
}

// --- Hooks

void PopupState::OnPressBackKey() {
    if (Game::GameState == Game::PLAY_STATE) Close(false);
}

std::string PopupState::InputHint() const {
    return LocalizedText::Get("Util_PlaceHolderDefault");
}

// --- Its place among the popups

bool PopupState::IsOpen() const {
    return PopupStack::Instance().Contains(*this);
}

bool PopupState::IsTop() const {
    return PopupStack::Instance().Top() == this;
}

void PopupState::Close(bool immediately) {
    Game::PopSubGameState(sub_game_state, immediately);
}

void PopupState::CloseAndRun(std::function<void()> action) {
    Close();
    if (action) action();
}

void PopupState::RunAndClose(std::function<void()> action) {
    const Ref<GameObject> root = popupRootObject;
    if (action) action();
    if (popupRootObject == root) Close();
}

void PopupState::ShowBars() const {
    if (IsOpen()) PopupStack::Instance().ShowBars();
}

void PopupState::Observe(AbstractDB& cache) {
    cache.ResisterViewObserver(*this);
    observed_.push_back(&cache);
}

void PopupState::StopObserving() {
    for (AbstractDB* cache : std::exchange(observed_, {})) cache->RemoveViewObserver(*this);
}

RoutineHandle PopupState::StartRoutine(Routine routine) {
    std::erase_if(routines_, [](const RoutineHandle& earlier) { return !earlier.IsRunning(); });
    return routines_.emplace_back(Game::Instance()->StartRoutine(std::move(routine)));
}

void PopupState::StopRoutines() {
    for (RoutineHandle& routine : std::exchange(routines_, {})) routine.Stop();
}

void PopupState::HideByFullscreen(bool hide, int indexFromTop) {
    if (!hide) {
        PopupStack::Instance().Place(*this, indexFromTop);
    } else if (popupRootObject) {
        popupRootObject->SetActive(false);
    }
}

void PopupState::SetControlUILayer_ModelessUI() {
    if (popupRootObject) PopupPlacement::SetControlLayer(*popupRootObject, Game::modelessUILayer);
}

void PopupState::SetControlUILayer_Modeless() {
    if (popupRootObject) PopupPlacement::SetControlLayer(*popupRootObject, Game::modelessLayer);
}

void PopupState::SetControlUILayer_CommonGUI() {
    if (popupRootObject) PopupPlacement::SetControlLayer(*popupRootObject, Game::commonGuiLayer);
}

void PopupState::PlaceBody(PopupPosition position) const {
    constexpr float kLeftX = -280, kRightX = 330;
    const float x = position == PopupPosition::LEFT ? kLeftX : position == PopupPosition::RIGHT ? kRightX : 0;
    Get("Popup").localPosition = {x, 0, 0};
}

// --- Its root

std::string PopupState::TemplatePath() const {
    return "Prefabs/ModelessPopupUIs/" + prefabName_;
}

void PopupState::LoadRoot() {
    const std::string name = prefabName_.substr(prefabName_.rfind('/') + 1);
    GameObject& popups = *GameUI::uiModelessPopupUIs();
    const Ref<GameObject> pool = GameUI::uiPopupPool();
    GameObject* root = pool ? pool->FindOptional(name) : nullptr;
    isRootObjFromPopupPool = root != nullptr;

    const auto prefab = ContentsManager::Load<Template>(TemplatePath());
    if (root) {
        root->SetParentKeepLocal(&popups);
    } else if (prefab) {
        root = &prefab->Instantiate(&popups);
        root->name = name;
    } else {
        throw NullReferenceError("there is no template " + TemplatePath());
    }
    DisplayFit::Watch(*root, prefab, TemplatePath(), [this](Vector2 former) {
        OnWindowSizeChanged(static_cast<int>(former.x), static_cast<int>(former.y));
    });
    popupRootObject = root;
    root->GetOrAddComponent<Headed>();
    displayRoom_ = Screen::Room();
    templatePosition_ = root->localPosition;
    templateScale_ = root->localScale;
    SetControlUILayer_Modeless();
    for (const Closes* button : root->GetComponentsInChildren<Closes>(Inactive::Included))
        ObjectPart(button->Object()).BindClick("", [this] { Close(); });
}

void PopupState::ShowRoot() {
    popupRootObject->SetActive(true);
    if (SafetyArea::IsNotchDesign()) popupRootObject->localScale = templateScale_ * kScaleBesideNotch;
    GameUI::DelayedFrameAction([root = popupRootObject] { RefreshLists(root); });
    LoadTexture();
}

void PopupState::ReleaseRoot(bool immediately) {
    GameObject* root = std::exchange(popupRootObject, nullptr);
    if (!root) return;
    for (IPoolingObject* borrower : root->GetComponentsInChildren<IPoolingObject>(Inactive::Included)) {
        if (auto* icon = dynamic_cast<IElementIcon*>(borrower)) icon->Clear();
        borrower->ReleaseObject();
    }

    if (const Ref<GameObject> pool = GameUI::uiPopupPool();
        pool && isRootObjFromPopupPool && displayRoom_ == Screen::Room()) {
        root->SetActive(false);
        root->SetParentKeepLocal(pool);
        root->localPosition = templatePosition_;
        root->localScale = templateScale_;
    } else if (immediately) {
        root->DestroyImmediate();
    } else {
        PopupPlacement::SetControlLayer(*root, Game::modelessLayer);  // No touch may reach a popup that has ended.
        root->Destroy();
    }
}

}  // namespace gh
