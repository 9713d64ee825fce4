#pragma once

#include <cstdint>

#include "features/stages/DungeonDifficult.h"
#include "features/stages/screens/BoosterStrip.h"
#include "features/stages/screens/UIDungeonClearAchInfo.h"
#include "ui/PopupState.h"

namespace gh {

class ScrollList;
class UIDungeon;
class UINormalDungeon;
enum class DUNGEON_CATEGORY;

// The map on which the player chooses a dungeon and a stage.
class WorldMapUIPopupState : public PopupState {
public:
    using DungeonDifficult = gh::DungeonDifficult;

    static constexpr auto kId = SUB_GAME_STATE::WORLD_MAP_UI_POPUP_STATE;

    // They last from one opening to the next.
    DungeonDifficult currentDifficult = DungeonDifficult::None;
    float prevWorldmapPosition = -1;  // From 0 to 1; -1 for none.

    static void OpenPopupWithDiff(DungeonDifficult difficulty);

    // The village keeps the map's objects in its popup pool, and binds them for as long as it stands.
    void Init(GameObject& root);
    void Clear();

    // --- The map and the stage list

    GameObject& LIC_Trans() const;  // Holds the map's pictures and buttons.
    // To the middle of what the stage list leaves free. Unless it is a preview, also beyond the map's ends.
    void MovePositionDungeon(const UIDungeon* button, bool isPreview);
    void MoveViewableBorder();
    void OpenNormalDungeon(UINormalDungeon& button);
    void CloseDungeonListUI(bool bWithPrevSelectedEffect);
    bool IsStageListOpen() const;
    void RefreshDungeonSaveInfo(int32_t dungeonId);
    void OnDungeonCloseButton();
    void OnWorldMapCloseButton();

    // --- The difficulty (WorldMapDifficulty.cpp)

    static bool IsAvailable(DungeonDifficult difficulty);
    static bool IsHardAvailable() { return IsAvailable(DungeonDifficult::Hard); }
    static bool IsHellAvailable() { return IsAvailable(DungeonDifficult::Hell); }
    static std::string_view NameKeyOf(DungeonDifficult difficulty);
    bool IsChangingDiff() const { return change_.IsRunning(); }
    void OnDifficultButton();
    void ChooseDifficulty(DungeonDifficult difficulty);
    void OnNormalButton() { ChooseDifficulty(DungeonDifficult::Normal); }
    void OnHardButton() { ChooseDifficulty(DungeonDifficult::Hard); }
    void OnHellButton() { ChooseDifficulty(DungeonDifficult::Hell); }

    // --- Clear rewards and boosters

    UIDungeonClearAchInfo uiDungeonClearAchInfo;
    void OpenRewards();
    void CloseRewards();
    bool IsOpenRewards() const;
    void OnRewardButton();
    void UpdateBoosterUI() const { boosters_.Update(!bRewardButtonOpen); }

    // --- Hooks

    float NoticeRoom() const override;
    void SetUIText() override;
    void Start() override;
    void End() override;
    void OnTop() override;
    void Suspend() override;
    void Resume() override;
    void InputListener() override;
    void GameLoop() override { UpdateBoosterUI(); }
    void OnPressBackKey() override;
    void OnWindowSizeChanged(int, int) override { FitToScreen(); }
    void UpdateFriendDB() override;
    void UpdateBossDB_State() override;
    void LoadTexture() override;
    void UnLoadTexture() override;

private:
    void FitToScreen();
    void ShowControls(bool isShown);
    void NormalUIInit();
    UINormalDungeon* ChooseStoryTarget();
    void UIInit();

    // --- WorldMapDifficulty.cpp
    void VerifyDifficult();
    void BindDifficultyButtons();
    void SetDifficultyUI();
    Routine changeUICoroutine(DungeonDifficult onDiff);

    // --- Tutorials and notices (WorldMapNotices.cpp)
    static bool IsGuided();  // By a tutorial or a quest.
    static bool IsHardModeQuest();
    static bool MayScrollByItself();
    void ShowWhatIsDue();
    void CentreIfOnTop(DUNGEON_CATEGORY category);
    Routine ContinuousToastPopup();

    Ref<ScrollList> mapScrollList;
    Ref<GameObject> stagePanel_;
    BoosterStrip boosters_;
    RoutineHandle change_, alerts_;
    bool isForceDiff = false;
    bool isNoticeEvent = false;  // A notice that outranks the world raid's is due, or was shown in this opening.
    bool bRewardButtonOpen = false;
};

}  // namespace gh
