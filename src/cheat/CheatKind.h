#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace gh {

class GameObject;
class QFUnitInstance;

// A kind of enemy, or of what enemies can wear, with the level at which a developer wants it.
struct CheatKind {
    enum class Type { ENEMY, EQUIPMENT, JEWEL, RUNE };  // A rune by what it blesses its wearer with.

    Type type{};
    int32_t rscId = 0;
    int32_t level = 0;

    static std::vector<CheatKind> AllOf(Type type);  // In the order of the static data.

    void Raise(int32_t steps);  // Up to the highest level of its kind, and down to the lowest.
    std::string Name() const;
    std::string LevelText() const;
    void ShowOn(GameObject& icon) const;

    bool Is(const CheatKind& other) const { return type == other.type && rscId == other.rscId; }
    bool TakesPlaceOf(const CheatKind& other) const;  // There is room for one weapon, one armour and one accessory.
};

// New pieces for this enemy alone. Jewels fill the sockets of the equipment, and those beyond them are left out.
void Dress(const std::shared_ptr<QFUnitInstance>& enemy, const std::vector<CheatKind>& gear);

}  // namespace gh
