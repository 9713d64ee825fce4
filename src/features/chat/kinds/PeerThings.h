#pragma once

#include <memory>
#include <span>

#include "features/chat/CommonChat.h"

namespace gh {

class QFCardInstance;
class QFEquipmentInstance;
class QFJewelInstance;
class QFPetInstance;
class QFRuneInstance;
class QFUnitInstance;

// The things of which other players' messages tell, made to be shown: they are in no store. Their numbers are held
// within the static data's ranges. None for a thing that these do not know.
namespace PeerThings {

std::shared_ptr<QFUnitInstance> Make(CommonChat::UnitData data);
std::shared_ptr<QFEquipmentInstance> Make(CommonChat::EquipmentData data,
                                          std::span<const CommonChat::JewelData> jewels);
std::shared_ptr<QFJewelInstance> Make(CommonChat::JewelData data);
std::shared_ptr<QFRuneInstance> Make(CommonChat::RuneData data);
std::shared_ptr<QFCardInstance> Make(CommonChat::CardData data);
std::shared_ptr<QFPetInstance> Make(CommonChat::PetData data);

}  // namespace PeerThings
}  // namespace gh
