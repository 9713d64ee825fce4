/*
 * Holds the services that screens share: input lock, delayed actions, delay indicator, camera
 * masks and operations that are called by name. The operations enter one table during static
 * initialisation, GameUIRoot::Methods offers them under their names, and SetMethodUIControls
 * points a control at the root's object and one of those names. Delayed actions run as routines on
 * the same root, so it must exist before they are asked for. The root also passes on the back key,
 * changes of the screen and pauses of the application.
 */
#include "ui/GameUI.h"

#include <utility>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "app/GameStateObject.h"
#include "battle/loop/Battle.h"
#include "battle/setup/GameUIBattle.h"
#include "core/GHLayerMaskDef.h"
#include "core/UtilUI.h"
#include "engine/base/Time.h"
#include "engine/controls/Button.h"
#include "engine/controls/RadioButton.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/UIManager.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "engine/scene/MethodList.h"
#include "engine/scene/SceneSingleton.h"
#include "engine/view/Camera.h"
#include "features/tutorials/GameUITutorial.h"
#include "platform/DeviceInfo.h"
#include "platform/NativeBridgeInterface.h"
#include "player/PlayerInfo.h"
#include "ui/BackKey.h"
#include "ui/LocalizedText.h"
#include "ui/MultilingualBMFont.h"
#include "ui/PopupPlacement.h"
#include "ui/QFSound.h"
#include "ui/TitleText.h"
#include "ui/widgets/UISlider_Custom.h"

namespace gh {

bool GameUI::TopShopButtonLock, GameUI::TopChattingButtonLock;
float GameUI::totalLoadCount, GameUI::curLoadCount, GameUI::PrevProgressTime;
bool GameUI::isUpdateProgressBar, GameUI::m_bLoadingScreenHide = true;
GameUI::DISPLAY_ASPECT_RATIO_TYPE GameUI::displayType;

namespace {

const TemplateComponent<GameUIRoot> registered("GameUI");
const ResetAtRunEnd resetGameUI(GameUI::totalLoadCount, GameUI::curLoadCount, GameUI::PrevProgressTime,
                                GameUI::isUpdateProgressBar, GameUI::m_bLoadingScreenHide, GameUI::displayType);
const AtLogout unlockTopButtons(GameUI::TopShopButtonLock, GameUI::TopChattingButtonLock);

struct KeptObjects {
    Ref<GameObject> commonUI, popups, popupPool, delayIndicator;
};

// Only a successful search is kept. While nothing has been found, each call searches again, so
// asking too early does not spoil later calls.
Ref<GameObject> FindOnce(Ref<GameObject>& kept, std::string_view name) {
    if (!kept) kept = GameObject::FindInScenes(name);
    return kept;
}

GameObject* DelayIndicator() {
    Ref<GameObject>& kept = PerRun<KeptObjects>().delayIndicator;
    // Searched for below CommonUI, so there is no indicator until that root can be found. Callers
    // must expect null.
    if (!kept && GameUI::uiCommonUI()) kept = GameUI::uiCommonUI()->Find("NetDelayIndicator");
    return kept;
}

// Both parameters are taken by value because the coroutine outlives the call that started it. They
// are kept in its frame, whereas references could dangle after the first suspension.
template <class Wait>
Routine RunAfter(Wait wait, GameUI::Action action) {
    co_await std::move(wait);
    action();
}

// The words of a key that a template names.
std::string Translate(std::string_view key) {
    // LocalizedText wins where both tables have the key. TitleText is asked only for keys that the
    // first does not contain.
    return LocalizedText::Contains(key) ? LocalizedText::Get(key) : TitleText::Get(key);
}

struct ViewLayers {
    LayerMask hud = 0, world = 0;
};

// A template because culling and input have separate enums with the same enumerators. NONE falls
// through to empty masks.
template <class ViewType>
ViewLayers LayersOf(ViewType type) {
    using Village = GHLayerMaskDef::Village;
    using Battle = GHLayerMaskDef::Battle;
    if (type == ViewType::VILLAGE) return {MaskOf(Village::VILLAGE_HUD), MaskOf(Village::VILLAGE_WORLD)};
    if (type == ViewType::BATTLE) return {MaskOf(Battle::BATTLE_HUD), MaskOf(Battle::BATTLE_WORLD)};
    return {};
}

LayerMask TouchableUILayers() {
    return MaskOf(Game::commonGuiLayer) | MaskOf(Game::modelessUILayer);
}

// A null control matches none of the casts and is ignored. A null target with an empty method
// undoes an earlier binding.
void BindByName(Control* control, GameObject* target, std::string_view method) {
    if (auto* button = dynamic_cast<Button*>(control)) {
        button->methodTarget = target;
        button->methodToInvoke = method;
    } else if (auto* list = dynamic_cast<ScrollList*>(control)) {
        list->methodTarget = target;
        list->methodToInvokeOnSelect = method;
    } else if (auto* radio = dynamic_cast<RadioButton*>(control)) {
        InputHandler call;
        // The handler runs long after this call, so it keeps its own copy of the name: the
        // string_view may point to text that is gone by then. Without a target the handler stays
        // empty.
        if (target) call = [target = Ref(target), method = std::string(method)] { target->SendMessage(method); };
        radio->onInput.SetFor([](const POINTER_INFO& pointer) { return pointer.IsTap(); }, call);
    }
}

std::vector<GameUI::NamedOperations::Entry>& OperationsByName() {
    // A local static is built on first use. NamedOperations objects in other .cpp files add to it
    // during static initialisation, whose order between files is not fixed, so a plain global
    // might not be constructed yet.
    static std::vector<GameUI::NamedOperations::Entry> operations;
    return operations;
}

bool ShouldPauseBattle() {
    // The battle is looked up only in BATTLE_STATE, so in other states the answer is false even if
    // a Battle object exists.
    const Battle* battle = Game::GameState == Game::BATTLE_STATE ? Battle::Instance() : nullptr;
    return battle && !battle->isBattlePause && !PlayerInfo::isTutorial() &&
           !NativeBridgeInterface::getInstance().IsMultiWindow();
}

void WatchScreen() {
    GameStateObject* state = Game::CurrentGSO();
    // The stored values are replaced before the check for a state. A change that happens while
    // there is no state is therefore dropped, and not reported later to a state that did not see
    // the old size.
    const ScreenOrientation orientation = std::exchange(DeviceInfo::prevOrientation, Screen::Orientation());
    const DeviceInfo::Size size = std::exchange(DeviceInfo::prevSize, {Screen::Width(), Screen::Height()});
    if (!state) return;
    if (orientation != Screen::Orientation()) state->OnOrientationChanged(orientation);
    if (size.width != Screen::Width() || size.height != Screen::Height()) {
        state->OnWindowSizeChanged(size.width, size.height);
    }
}

}  // namespace

// --- The component

void GameUIRoot::Awake() {
    // These hooks let the engine's controls reach the game's own texts, toasts and sounds. They
    // are set in Awake, so controls have no translation from here before the root has woken.
    ListenToArrivals(PopupPlacement::JoinPopupLayers);
    UIManager::Instance().translate = Translate;
    UIManager::Instance().placeholderForKeyboard = Util::GetPlaceHolderByPopupState;
    UIManager::Instance().tellFull = [](int maxLength) {
        GameUI::ToastPopupMessege(LocalizedText::Get("GameUI_FieldIsFull", maxLength));
    };
    UIManager::Instance().updateIndicator = UISlider_Custom::UpdateSliderOf;
    QFSound::LetTapsBeHeard();
}

void GameUIRoot::Update() {
    if (Input::BackKeyWentDown()) BackKey::Press();
}

// By then the cameras fit the new size.
void GameUIRoot::LateUpdate() {
    if (Game::ghRSC) WatchScreen();
}

void GameUIRoot::OnApplicationPause(bool isPause) {
    if (isPause) {
        if (ShouldPauseBattle()) GameUI::BattlePauseButton();
    } else if (Game::GameState == Game::PLAY_STATE || Game::GameState == Game::BATTLE_STATE) {
        GameUI::SendCoupon();
    }
}

void GameUIRoot::Methods(MethodList& method) {
    // Takes the table as it is at this moment. Names added after this call are not offered through
    // this list.
    for (const auto& [name, operation] : OperationsByName()) method(name, operation);
    method("QFWebViewClosed", [] { GameUI::QFWebViewClosed({}); });
}

// --- Scene roots

Ref<GameUIRoot> GameUI::Instance() {
    return SceneSingleton<GameUIRoot>();
}

Ref<GameObject> GameUI::uiCommonUI() {
    return FindOnce(PerRun<KeptObjects>().commonUI, "CommonUI");
}

Ref<GameObject> GameUI::uiModelessPopupUIs() {
    return FindOnce(PerRun<KeptObjects>().popups, "ModelessPopupUIs");
}

Ref<GameObject> GameUI::uiPopupPool() {
    return FindOnce(PerRun<KeptObjects>().popupPool, "PopupPool");
}

// --- Delayed actions

void GameUI::DelayedAction(Action action, float gameSeconds) {
    if (!action) return;
    // Runs inside the caller, before DelayedAction returns, and needs no root. Code after the call
    // must not assume that the action is still to come.
    if (gameSeconds <= 0) return action();
    Instance()->StartRoutine(RunAfter(Seconds(gameSeconds), std::move(action)));
}

void GameUI::DelayedFrameAction(Action action) {
    if (action) Instance()->StartRoutine(RunAfter(NextFrame(), std::move(action)));
}

// Without an action or a condition nothing is started, so an empty condition does not count as one
// that is met.
void GameUI::ConditionDelayedAction(Action action, std::function<bool()> condition) {
    if (action && condition) Instance()->StartRoutine(RunAfter(Until(std::move(condition)), std::move(action)));
}

void GameUI::StopRoutinesAndUnlock() {
    // The routines go first. One that was stopped can no longer lift the lock it set, so both
    // locks are lifted here, whoever set them.
    Instance()->StopAllRoutines();
    UnlockInput();
    TutorialUnlock();
}

// --- Making the player wait

void GameUI::LockInput() {
    UIManager::Instance().blockInput = true;
}

void GameUI::UnlockInput() {
    UIManager::Instance().blockInput = false;
}

bool GameUI::IsLockedInput() {
    return UIManager::Instance().blockInput;
}

void GameUI::PlayNetDelayIndicator() {
    GameObject* indicator = DelayIndicator();
    if (!indicator) return;
    // The text is set anew on each call, before the indicator becomes visible.
    Util::SetUITextByText(indicator, "Text", TitleText::Get("TitleState_DelayLoading"));
    indicator->SetActive(true);
}

void GameUI::StopNetDelayIndicator() {
    if (GameObject* indicator = DelayIndicator()) indicator->SetActive(false);
}

bool GameUI::IsPlayingNetDelayIndicator() {
    const GameObject* indicator = DelayIndicator();
    return indicator && indicator->ActiveSelf();
}

// Clears the text and the time stamp only. The load counters keep their values, so a loader that
// starts over has to reset them itself.
void GameUI::GoProgressInit() {
    Util::SetUITextByText(uiCommonUI(), "LoadTimeCheck/11BattleLodingTest", "");
    PrevProgressTime = 0;
}

void GameUI::GoProgressStart() {
    PrevProgressTime = Time::RealtimeSinceStartup();
}

// The label is not used. Each finished step adds exactly one to curLoadCount and raises the flag
// for the progress bar.
void GameUI::GoProgressFinish(std::string_view /*label*/) {
    ++curLoadCount;
    isUpdateProgressBar = true;
}

// --- Cameras and fonts. The popups' layers are always in the masks: they are empty while no popup is open.

void GameUI::SetCamera__CullingType(CAMERA_CULLING_TYPE type) {
    const ViewLayers layers = LayersOf(type);
    // The HUD camera takes the common, modeless UI and modeless layers in addition to the view's
    // own. With NONE these three remain, while the field camera draws nothing.
    Game::guiCam->cullingMask = layers.hud | TouchableUILayers() | MaskOf(Game::modelessLayer);
    Game::fieldCam->cullingMask = layers.world;
}

void GameUI::SetInputCamera__InUIManager(CAMERA_INPUT_TYPE type) {
    const ViewLayers layers = LayersOf(type);
    // Unlike the culling mask, this one leaves out modelessLayer: the HUD camera draws that layer
    // but passes no input to it. A layer that must be both seen and touched has to be in both
    // masks.
    UIManager::Instance().SetCamera(*Game::guiCam, layers.hud | TouchableUILayers());
    UIManager::Instance().SetCamera(*Game::fieldCam, layers.world);
}

bool GameUI::IsContainUnsupportedCharacterEx(std::string_view text) {
    return !MultilingualBMFont::CanShow(text);
}

// --- Controls that call an operation by its name

GameUI::NamedOperations::NamedOperations(std::initializer_list<Entry> entries) {
    // The entries hold string_views, and only the views are copied. The names must live as long as
    // the program, as string literals do.
    OperationsByName().insert(OperationsByName().end(), entries);
}

void GameUI::SetMethodUIControls(Control* uiObject, std::string_view method_name) {
    // Needs the root, since its object is the target. The name is not checked here against the
    // table.
    BindByName(uiObject, &Instance()->Object(), method_name);
}

void GameUI::ClearMethodUIControls(Control* uiObject) {
    BindByName(uiObject, nullptr, {});
}

void GameUI::QFWebViewClosed(std::string_view /*data*/) {
    // The data is not used. Closing the web view lifts the tutorial lock whatever has set it.
    if (IsTutorialLock()) TutorialUnlock();
}

}  // namespace gh
