#pragma once

#include <cstdint>
#include <vector>

#include "SkillDesigner.h"
#include "support/BattleTest.h"

namespace gh {

class QFPetDB;

// Makes up the two sides of a battle. The seed says which pattern, target, buff, timing, condition and reaction both
// sides are sure to bring, so that each comes up in turn; all else is left to the dice.
class SquadDesigner {
public:
    SquadDesigner(uint32_t seed, Dice& dice) : seed_(seed), dice_(dice), skills_(dice) {}

    Fighters Heroes();
    std::vector<Fighters> Waves(DUNGEON_CATEGORY category);

    void Equip(QFUnitInstance& hero);
    int64_t AddPet(QFPetDB& pets, const QFUnitInstance& friendOfPet);

private:
    Fighters Squad(Unit::PurposeType purpose, bool featured, int takenPlace = -1);
    void Feature(Fighters& squad);
    Fighter FighterOf(Unit row, int place);
    Fighter Boss(int32_t sampleId);
    std::shared_ptr<QFRuneInstance> AnyRune();

    const uint32_t seed_;
    Dice& dice_;
    SkillDesigner skills_;
};

}  // namespace gh
