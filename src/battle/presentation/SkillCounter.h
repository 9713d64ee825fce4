#pragma once

#include <cstdint>
#include <string_view>

#include "engine/scene/Component.h"

namespace gh {

struct ActiveSkill;

// Writes the number on a counter's face, which plays the clip and then idles.
void ShowCount(const GameObject* face, int32_t count, std::string_view clip);

// Counts the turns until a summoned bomb or potion goes off.
class SkillCounter : public Component {
public:
    enum class TYPE { NONE = 0, BOMB = 1, POTION = 2 };

    void Init(const ActiveSkill& skill, TYPE type);
    void pass(const ActiveSkill* skill, int32_t remainingTurns);  // Only its own skill counts.
    void Reset();

private:
    const ActiveSkill* skill_ = nullptr;
    int32_t bc_counter_init = 0;
    Ref<GameObject> face_;
};

}  // namespace gh
