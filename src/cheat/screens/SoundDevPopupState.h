#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct ActiveSkill;

// Plays the effects of a skill with their sounds.
class SoundDevPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SOUND_DEV_POPUP_STATE;

    static void Open(const ActiveSkill& skill);

    void Start() override;

    void UnitSet();  // Makes the effects of the skill, in place of those before.

private:
    void OnPlayButton() const;

    int32_t skill = 0;             // It stays for the next opening.
    Ref<GameObject> effectObject;  // Its children "A", "B", "M" and "T" hold an effect each.
};

}  // namespace gh
