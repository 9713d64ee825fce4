#pragma once

#include <cstdint>
#include <map>

namespace gh {

struct Unit;

// Gives the enemies of a battle other active skills: of each skill one of two alternatives, the same for all who have
// it.
class WorldBossActiveSkillSet {
public:
    void Init();  // Draws anew for the waves of the current battle, and applies it to their rows.
    void ChangeActiveSkill(Unit& enemy) const;

    std::map<int32_t, int32_t> activeSkillSet;  // The skill that stands in for another.

private:
    void Draw(int32_t skillId);
};

}  // namespace gh
