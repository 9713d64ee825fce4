#pragma once

#include "engine/base/Pending.h"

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
    static void SetCard(QFCardInstance& element, const FixedCardInfo& row) {
        Pending("FixedObjectControl::SetCard", element, row);
    }
    static void SetEquipment(QFEquipmentInstance& element, const FixedEquipmentInfo& row) {
        Pending("FixedObjectControl::SetEquipment", element, row);
    }
    static void SetJewel(QFJewelInstance& element, const FixedJewelInfo& row) {
        Pending("FixedObjectControl::SetJewel", element, row);
    }
    static void SetPet(QFPetInstance& element, const FixedPetInfo& row) {
        Pending("FixedObjectControl::SetPet", element, row);
    }
    static void SetRune(QFRuneInstance& element, const FixedRuneInfo& row) {
        Pending("FixedObjectControl::SetRune", element, row);
    }
    static void SetUnit(QFUnitInstance& element, const FixedUnitInfo& row) {
        Pending("FixedObjectControl::SetUnit", element, row);
    }
};

}  // namespace gh
