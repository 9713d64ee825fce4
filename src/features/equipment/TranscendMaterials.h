#pragma once

#include <memory>
#include <vector>

namespace gh {

class QFElementSO;
class QFEquipmentInstance;

// The player's pieces that can be joined into the target: of its kind and step, free, and with an option that it lacks.
std::vector<std::shared_ptr<QFElementSO>> TranscendMaterialsFor(const QFEquipmentInstance& target);

}  // namespace gh
