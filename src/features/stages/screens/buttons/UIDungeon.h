#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/schema/DungeonRows.h"
#include "engine/words/Told.h"
#include "ui/ScreenPart.h"

namespace gh {

class Animation;
class UIStageList;
struct StoryPlace;

// A dungeon's button on the world map. One is selected at a time; the last one that was stays marked as visited.
class UIDungeon : public ScreenComponent<>, public Told {
public:
    // --- All buttons that are bound to a dungeon

    // The button of the dungeon at that place in its category, or none. Of the story, only the shown difficulty has
    // any.
    static GameObject* GetGameObject(DUNGEON_CATEGORY category, int32_t index);
    template <class T = UIDungeon>
    static T* Of(DUNGEON_CATEGORY category, int32_t index = 0) {
        const GameObject* object = GetGameObject(category, index);
        return object ? object->GetComponent<T>() : nullptr;
    }
    static std::vector<UIDungeon*> DungeonList();
    static UIStageList* StageList();
    static void DestroyAll();

    static UIDungeon* DungeonSelected();
    static UIDungeon* PrevSelectedDungeon();
    static void SetPrevSelectedDungeon(UIDungeon* button);
    static void DungeonSelectedClear();  // Without any effect on the buttons.
    static void PlayPrevSelectedEffect();
    static void StopPrevSelectedEffect();

    static void PlayDifficultyChangeAll();
    static bool IsPlayingDifficultyChangeAll();

    // --- One button

    virtual void Init(gh::Dungeon& dungeon);
    gh::Dungeon* Dungeon() const { return dungeon_; }  // None before Init.
    virtual bool IsLocked() const { return false; }

    void OnDungeonButton();
    void Select();  // Also when it is locked.
    void NotOpenSelect();
    void Deselect(bool bImmediately);
    void SetNameText();

    std::string InWords() const override;  // Its name, and how far the player is there or why it is locked.

    void OnEnable() override;

protected:
    virtual bool CheckOpenable() const;  // Tells the player why not.
    virtual void ExplainLock() const;
    virtual std::string WhyLocked() const { return {}; }
    virtual std::string Standing() const { return {}; }
    virtual void OpenUI() = 0;
    virtual void CloseUI() {}

    void AlignTitle() const;

private:
    static void DeselectAll();

    void Clear();
    void OpenEffect();
    void CloseEffect(bool bImmediately);
    void UnSelectText();
    Routine ContinueNameText();
    bool IsStory() const { return dungeon_->DungeonCategory() == DUNGEON_CATEGORY::NORMAL; }

    gh::Dungeon* dungeon_ = nullptr;
    Ref<Animation> title_;
};

}  // namespace gh
