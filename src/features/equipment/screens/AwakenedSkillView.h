#pragma once

#include "ui/ScreenPart.h"

namespace gh {

class QFUnitInstance;
struct AwakenedSkill;

// Under each piece that a hero wears, the skill that its jewels awaken, and the jewels that it still needs. A held
// skill is explained. Its parts are "jewels01" to "jewels03", for weapon, armour and accessory.
class AwakenedSkillView : public ScreenComponent<> {
public:
    void Bind();
    void Show(const QFUnitInstance& hero);
    void Clear();  // Also when the screen closes: the marks go back to their pool.

    GameObject* IconOf(const AwakenedSkill& skill) const;  // None for a skill that asks for no piece.

private:
    void Explain(int piece, const POINTER_INFO& pointer);
};

}  // namespace gh
