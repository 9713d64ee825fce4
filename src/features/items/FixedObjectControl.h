#pragma once

#include <cstdint>
#include <memory>

namespace gh {

class QFCardInstance;
class QFEquipmentInstance;
class QFJewelInstance;
class QFPetInstance;
class QFRuneInstance;
class QFUnitInstance;
struct FixedCardInfo;
struct FixedEquipmentInfo;
struct FixedJewelInfo;
struct FixedPetInfo;
struct FixedRuneInfo;
struct FixedUnitInfo;

// Fills a thing that is only shown from the row of a fixed reward.
class FixedObjectControl {
public:
    static void SetCard(QFCardInstance& element, const FixedCardInfo& row);
    static void SetEquipment(QFEquipmentInstance& element, const FixedEquipmentInfo& row);
    static void SetJewel(QFJewelInstance& element, const FixedJewelInfo& row);
    static void SetPet(QFPetInstance& element, const FixedPetInfo& row);
    static void SetRune(QFRuneInstance& element, const FixedRuneInfo& row);
    static void SetUnit(QFUnitInstance& element, const FixedUnitInfo& row);

    // A new thing, filled from the row with that id; none without the row.
    static std::shared_ptr<QFCardInstance> MakeCard(int32_t fixedId);
    static std::shared_ptr<QFEquipmentInstance> MakeEquipment(int32_t fixedId);
    static std::shared_ptr<QFJewelInstance> MakeJewel(int32_t fixedId);
    static std::shared_ptr<QFPetInstance> MakePet(int32_t fixedId);
    static std::shared_ptr<QFRuneInstance> MakeRune(int32_t fixedId);
    static std::shared_ptr<QFUnitInstance> MakeUnit(int32_t fixedId);
};

}  // namespace gh
