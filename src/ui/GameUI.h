#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <string_view>
#include <utility>

#include "data/schema/QFGoodsType.h"
#include "engine/scene/Component.h"

namespace gh {

class Control;
class QFUnitInstance;
struct POINTER_INFO;
enum class SlotExpandType;

// The root of the user interface, in the common scene. It hosts the routines of screens and answers the back key.
class GameUIRoot : public Component {
public:
    void Awake() override;
    void Update() override;
    void LateUpdate() override;
    void OnApplicationPause(bool isPause) override;
    void Methods(MethodList& method) override;
};

// What every screen may ask of the user interface. A feature adds its own operations in a header of its own
// (lobby/GameUIVillage.h), so that a new one rebuilds only its callers.
namespace GameUI {

using Action = std::function<void()>;  // May be empty wherever one is asked for.

// What "yes" does. A dialog shows when it can't be undone:  GameUI::Final([] { DisbandGuild(); })
struct Answer {
    Answer() = default;
    template <std::convertible_to<Action> Callable>
    Answer(Callable callable) : action(std::move(callable)) {}

    Action action;
    bool isFinal = false;
};
Answer Final(Action action);

// --- Scene roots

Ref<GameUIRoot> Instance();  // None before the common scene is there.
Ref<GameObject> uiCommonUI();
Ref<GameObject> uiModelessPopupUIs();
Ref<GameObject> uiPopupPool();  // None outside the village.

// --- Delayed actions. They outlive the popup that asked for them, but not a scene load.

void DelayedAction(Action action, float gameSeconds);  // At once for 0 seconds or less.
void DelayedFrameAction(Action action);
void ConditionDelayedAction(Action action, std::function<bool()> condition);
// Ends all routines and delayed actions, and the locks that one of them may have been about to lift.
void StopRoutinesAndUnlock();

// --- Toasts. One is shown at a time; it stays so many real seconds longer than its animation.

inline constexpr float kUntilHidden = -1;

void ToastPopupMessege(std::string_view text, float duration = 0);
void ToastPopupMessegeWithTextID(std::string_view key, float duration = 0);
void ToastPopupMessageFromDynamic(std::string_view text, float duration = 0);  // For players' names.
bool IsActiveToastPopup();
void HideToastPopup();
void HideInfiniteToastPopup();

// --- Goods that tell what they are in a toast when they are tapped

struct SimpleItemInfo {
    QFGoodsType::Type type;
    int32_t rsc_id;
    bool isCustom = false;
};

void ToastItemSimpleSummary(QFGoodsType::Type type, int32_t rscId, bool isCustom = false);
void ItemSimpleSummary(Control* button, QFGoodsType::Type type, int32_t rscId, bool isCustom = false);
void ItemSimpleSummaryFindBtn(GameObject* holder, QFGoodsType::Type type, int32_t rscId);
void ItemSimpleSummaryByImg(GameObject* picture, QFGoodsType::Type type, int32_t rscId, bool isCustom = false);
void OnShowToastItemInfo(const POINTER_INFO& pointer);
GameObject& CreateItemGlow();

// --- Dialogs. A button closes its dialog and then runs its action.

void OpenMessagePopup(std::string_view title, std::string_view text, Action confirm = {});
void OpenMessagePopupWithTextID(std::string_view titleKey, std::string_view textKey, Action confirm = {});
void OpenMessageTwoButtonPopup(std::string_view title, std::string_view text, std::string_view cancelLabel,
                               std::string_view confirmLabel, Answer confirm, Action cancel = {});
void OpenMessageTwoButtonPopupWithTextID(std::string_view titleKey, std::string_view textKey,
                                         std::string_view cancelKey, std::string_view confirmKey, Answer confirm,
                                         Action cancel = {});
void OpenMessageTwoButtonPopupFromDynamic(std::string_view title, std::string_view text, std::string_view cancelLabel,
                                          std::string_view confirmLabel, Answer confirm, Action cancel = {});
// With a third button that buys slots, as long as the inventory can grow.
void OpenInventoryFullMessagePopupWithTextID(SlotExpandType kind, std::string_view titleKey, std::string_view textKey,
                                             std::string_view cancelKey, std::string_view confirmKey, Action confirm,
                                             Action cancel = {});
void OpenNicknamePopup();
void RemoveProcessPopup(QFUnitInstance* hero, const Action& action);  // Runs it when the hero may be sold.

// --- Making the player wait

extern bool TopShopButtonLock, TopChattingButtonLock;

void LockInput();  // One flag: one unlock ends any number of locks.
void UnlockInput();
bool IsLockedInput();

void PlayNetDelayIndicator();
void StopNetDelayIndicator();
bool IsPlayingNetDelayIndicator();

// The steps of a loader behind the loading screen.
extern float totalLoadCount, curLoadCount, PrevProgressTime;
extern bool isUpdateProgressBar, m_bLoadingScreenHide;

void GoProgressInit();
void GoProgressStart();
void GoProgressFinish(std::string_view label);

// --- Screen, cameras and fonts

enum class CAMERA_CULLING_TYPE { NONE, VILLAGE, BATTLE };
enum class CAMERA_INPUT_TYPE { NONE, VILLAGE, BATTLE };
enum class DISPLAY_ASPECT_RATIO_TYPE { _3X2, _4X3, _16X9, _2X1, _ETC };

extern DISPLAY_ASPECT_RATIO_TYPE displayType;

void SetCamera__CullingType(CAMERA_CULLING_TYPE type);
void SetInputCamera__InUIManager(CAMERA_INPUT_TYPE type);
bool IsContainUnsupportedCharacterEx(std::string_view text);

// --- Controls that call an operation by its name

void SetMethodUIControls(Control* uiObject, std::string_view method_name);
void ClearMethodUIControls(Control* uiObject);

// Gives operations the names by which controls and the phone call them. Stands in the .cpp file of their bodies:
//     const GameUI::NamedOperations registered{{"ChattingButton", GameUI::ChattingButton}};
struct NamedOperations {
    using Entry = std::pair<std::string_view, void (*)()>;
    NamedOperations(std::initializer_list<Entry> entries);
};

// --- Coupons and the web view

void SendCoupon();
void QFWebViewClosed(std::string_view data);

}  // namespace GameUI
}  // namespace gh
