#pragma once

#include <string_view>

#include "app/GameStateObject.h"
#include "core/RefreshInstanceManager.h"
#include "engine/base/Ref.h"
#include "lobby/VillageTouch.h"

namespace gh {

class GameObject;
struct VillageTimeData;

// The village: the player's home between battles.
class PlayState : public GameStateObject {
public:
    static constexpr auto kId = GAME_STATE::PLAY_STATE;
    static constexpr float GUIDE_TIME = 4;  // After more idle seconds, an arrow points to the dungeons.

    enum class VILLAGE_ENUM { SPRING, SUMMER, AUTUMN, WINTER, HALLOWEEN, CHRISTMAS, NORMAL, MAX };

    static GameObject* uiVillageHUD_obj();  // None outside the village.
    static void ClearVillageHUD();
    static VILLAGE_ENUM GetVillageEnum(std::string_view date);  // For a date as "MM-dd".
    static bool IsPlaying();                                    // The village is current, and its opening is over.

    void ConfigCameraSetting() override;
    float NoticeRoom() const override { return 122; }  // The news, and three lines of the chat.
    void Start() override;
    Routine Loader() override;
    virtual Routine WaitOpeningAni();
    void InputListener() override;
    void GameLoop() override;
    void Suspend() override;
    void Resume() override;
    void End() override;
    void OnWindowSizeChanged(int, int) override;
    void OnOrientationChanged(ScreenOrientation) override { RefreshLayout(); }
    void UpdatePartyDB() override;

private:
    static bool CompareVillageTimeData(const VillageTimeData* a, const VillageTimeData* b);  // Whether a goes first.
    void OnAnimationStart();
    static void OnAnimationCompleted();
    static bool IsOpeningAniComplite();
    static void RefreshLayout();
    void SetIdleGuideTarget(bool show);
    void SetAlive(bool alive);

    // --- Once a second (PlayStateLoop.cpp)
    bool TickWithoutPopup();  // Answers whether the rest of the tick is due.
    static void UpdateWorldRaidTimer();
    static void UpdatePetEventTimer();
    static void UpdateArenaRuleEvent();
    static void ReleaseMemoryCallback(const RefreshInstanceManager::Timer& timer);
    static int64_t NextMemoryCheck();

    Ref<GameObject> objVillageHUD, objVilllage, guideArrow_;
    VillageTouch touch_;
    float m_guideTimer = 0;
};

}  // namespace gh
