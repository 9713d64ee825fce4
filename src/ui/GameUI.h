#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>

#include "data/schema/QFGoodsType.h"
#include "engine/scene/Component.h"

namespace gh {

class Control;
class QFUnitInstance;
class RefreshInstance;
class Sprite;
class UserStat;
struct POINTER_INFO;
enum class SlotExpandType;

// The root of the user interface, in the common scene. It hosts the routines of screens, shows toasts and dialogs and
// answers the back key. The features' operations at the end have their bodies in the features' folders.
class GameUI : public Component {
public:
    using Action = std::function<void()>;  // May be empty wherever one is asked for.

    // --- Scene roots

    static Ref<GameUI> Instance();  // None before the common scene is there.
    static Ref<GameObject> uiCommonUI();
    static Ref<GameObject> uiModelessPopupUIs();
    static Ref<GameObject> uiPopupPool();  // None outside the village.

    // --- Delayed actions. They outlive the popup that asked for them, but not a scene load.

    static void DelayedAction(Action action, float gameSeconds);  // At once for 0 seconds or less.
    static void DelayedFrameAction(Action action);
    static void ConditionDelayedAction(Action action, std::function<bool()> condition);
    // Ends all routines and delayed actions, and the input lock that one of them may have been about to lift.
    static void StopRoutinesAndUnlock();

    // --- Toasts. One is shown at a time; it stays so many real seconds longer than its animation.

    static constexpr float kUntilHidden = -1;

    static void ToastPopupMessege(std::string_view text, float duration = 0);
    static void ToastPopupMessegeWithTextID(std::string_view key, float duration = 0);
    static void ToastPopupMessageFromDynamic(std::string_view text, float duration = 0);  // For players' names.
    static bool IsActiveToastPopup();
    static void HideToastPopup();
    static void HideInfiniteToastPopup();

    // --- Goods that tell what they are in a toast when they are tapped

    struct SimpleItemInfo {
        QFGoodsType::Type type;
        int32_t rsc_id;
        bool isCustom = false;
    };

    static void ToastItemSimpleSummary(QFGoodsType::Type type, int32_t rscId, bool isCustom = false);
    static void ItemSimpleSummary(Control* button, QFGoodsType::Type type, int32_t rscId, bool isCustom = false);
    static void ItemSimpleSummaryFindBtn(GameObject* holder, QFGoodsType::Type type, int32_t rscId);
    static void ItemSimpleSummaryByImg(GameObject* picture, QFGoodsType::Type type, int32_t rscId,
                                       bool isCustom = false);
    static void OnShowToastItemInfo(const POINTER_INFO& pointer);
    static GameObject& CreateItemGlow();

    // --- Dialogs. A button closes its dialog and then runs its action.

    static void OpenMessagePopup(std::string_view title, std::string_view text, Action confirm = {});
    static void OpenMessagePopupWithTextID(std::string_view titleKey, std::string_view textKey, Action confirm = {});
    static void OpenMessageTwoButtonPopup(std::string_view title, std::string_view text, std::string_view cancelLabel,
                                          std::string_view confirmLabel, Action confirm, Action cancel = {});
    static void OpenMessageTwoButtonPopupWithTextID(std::string_view titleKey, std::string_view textKey,
                                                    std::string_view cancelKey, std::string_view confirmKey,
                                                    Action confirm, Action cancel = {});
    static void OpenMessageTwoButtonPopupFromDynamic(std::string_view title, std::string_view text,
                                                     std::string_view cancelLabel, std::string_view confirmLabel,
                                                     Action confirm, Action cancel = {});
    // With a third button that buys slots, as long as the inventory can grow.
    static void OpenInventoryFullMessagePopupWithTextID(SlotExpandType kind, std::string_view titleKey,
                                                        std::string_view textKey, std::string_view cancelKey,
                                                        std::string_view confirmKey, Action confirm,
                                                        Action cancel = {});
    static void OpenNicknamePopup();
    static void RemoveProcessPopup(QFUnitInstance* hero, const Action& action);  // Runs it when the hero may be sold.

    // --- Making the player wait

    static bool TopShopButtonLock, TopChattingButtonLock;

    static void LockInput();  // One flag: one unlock ends any number of locks.
    static void UnlockInput();
    static bool IsLockedInput();

    static void PlayNetDelayIndicator();
    static void StopNetDelayIndicator();
    static bool IsPlayingNetDelayIndicator();

    // The steps of a loader behind the loading screen.
    static float totalLoadCount, curLoadCount, PrevProgressTime;
    static bool isUpdateProgressBar, m_bLoadingScreenHide;

    static void GoProgressInit();
    static void GoProgressStart();
    static void GoProgressFinish(std::string_view label);

    // --- Screen, cameras and fonts

    enum class CAMERA_CULLING_TYPE { NONE, VILLAGE, BATTLE };
    enum class CAMERA_INPUT_TYPE { NONE, VILLAGE, BATTLE };
    enum class DISPLAY_ASPECT_RATIO_TYPE { _3X2, _4X3, _16X9, _2X1, _ETC };

    static DISPLAY_ASPECT_RATIO_TYPE displayType;

    static void SetCamera__CullingType(CAMERA_CULLING_TYPE type);
    static void SetInputCamera__InUIManager(CAMERA_INPUT_TYPE type);
    static bool IsContainUnsupportedCharacterEx(std::string_view text);

    // --- Controls that call an operation of this class by its name

    static void SetMethodUIControls(Control* uiObject, std::string_view method_name);
    static void ClearMethodUIControls(Control* uiObject);

    // --- The resource bar (lobby/GameUIResourceBar.cpp)

    static void SetVisibleInfoUI(bool visible, bool bgFrameShow, bool bgFrameTitleShow);
    static void SetEnergyUI(const UserStat& stat);
    static void SetBPUI(const UserStat& stat);
    static void SetGoldUI(const UserStat& stat);
    static void SetCrystalUI(const UserStat& stat);
    static void SetDiamondUI(const UserStat& stat);
    static void SetFPUI(const UserStat& stat);
    static void SetHonorPointUI(const UserStat& stat);
    static void SetGuildPointUI(const UserStat& stat);
    static void SetPowerupStoneUI(const UserStat& stat);
    static void SetB_PowerupStoneUI(const UserStat& stat);
    static void SetTranscendStoneUI(const UserStat& stat);
    static void SetEquipMaxPowerup(const UserStat& stat);
    static void SetPetPointUI(const UserStat& stat);
    static void SetHatchingStoneUI(const UserStat& stat);
    static void SetFarmingPUI(const UserStat& stat);
    static void SetGodEquipFarmingPUI(const UserStat& stat);
    static void SetAutoPlayPUI(const UserStat& stat);
    static void SetAdvancesFarmingP(const UserStat& stat);
    static void SetCostumePointUI(const UserStat& stat);
    static void SetCardCore(const UserStat& stat);
    static void SetCardInstant(const UserStat& stat);
    static void SetCardRepairKit(const UserStat& stat);

    // --- The village (lobby/GameUIVillage.cpp)

    static void SetActiveGUI_ON_PLAY_STATE(bool active);
    static void SetUserInfoUI(bool isThumbnailChanged);
    static void SetUserPicture(Sprite* sprite, bool isThumbnailChanged);
    static void OptionButton();
    static void VaneButton();
    static void OpenVanePRZAlertPopup();
    static void ComebackHomeButton();

    // --- Battles (battle/setup/GameUIBattle.cpp)

    static void BattlePauseButton();
    static void BattleEndButton();
    static Routine StartLoadingNormalBattleCoroutine();

    // --- The shop (features/shop/GameUIShop.cpp)

    static constexpr int32_t advancesShopGoodsId = 30011;

    static void OpenShop_EnergyTap_Button();
    static void OpenShop_GoldTap_Button();
    static void OpenShop_MagicStoneTap_Button();

    // --- The chat (features/chat/GameUIChat.cpp)

    static void ChattingButton();

    // --- Tutorials (features/tutorials/GameUITutorial.cpp)

    static bool IsTutorialLock();
    static void TutorialLock();
    static void TutorialUnlock();
    static void OpeningAniUnlock();

    // --- Achievements (features/achievements/GameUIAchievements.cpp)

    static void RefreshAchievementCallback(const std::shared_ptr<RefreshInstance>& inst);

    // --- Coupons and the web view

    static void SendCoupon();
    static void QFWebViewClosed(std::string_view data);

    // --- The component

    void Awake() override;
    void Update() override;
    void OnApplicationPause(bool isPause) override;
    void Methods(MethodList& method) override;
};

}  // namespace gh
