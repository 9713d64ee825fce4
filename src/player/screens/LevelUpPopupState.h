#pragma once

#include <cstddef>
#include <functional>

#include "ui/PopupState.h"

namespace gh {

struct LevelContents;
struct UserLevelContents;

// Celebrates the player's new level, and lists what it unlocks and what comes next. A touch anywhere closes it.
class LevelUpPopupState : public PopupWith<std::function<void()>> {
public:
    static constexpr auto kId = SUB_GAME_STATE::LEVEL_UP_POPUP_STATE;

    // The callback may be empty. It runs when the popup is gone, and the beginner's graduation if one follows.
    static void OpenPopup(std::function<void()> callback);

    void Start() override;
    void InputListener() override;
    void End() override;

private:
    void PlayParticles() const;
    size_t ShowRewardGroups() const;  // Answers the number of lines that the opening makes room for.
    void PlayOpening(size_t lines) const;
    bool IsOpening() const;

    // Without a row the group is that of the present level, which then brings only energy.
    static void SetUserLevelContentsUI(GameObject& group, const UserLevelContents* row);
    static void AddReward(GameObject& line, const LevelContents& contents);
};

}  // namespace gh
