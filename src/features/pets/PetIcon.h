#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "engine/scene/Component.h"

namespace gh {

class QFPetInstance;

// Shows a pet with its marks.
class PetIcon : public Component {
public:
    void SetPet(const std::shared_ptr<QFPetInstance>& pet) { Pending("PetIcon::SetPet", pet); }
    void SetUseObjectPool(bool on) { Pending("PetIcon::SetUseObjectPool", on); }
    void SetSize(float x, float y) { Pending("PetIcon::SetSize", x, y); }
    void SetLayer(int layer) { Pending("PetIcon::SetLayer", layer); }
    void MarkPetLv(bool show) { Pending("PetIcon::MarkPetLv", show); }
};

}  // namespace gh
