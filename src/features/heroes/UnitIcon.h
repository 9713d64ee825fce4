#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "engine/scene/Component.h"

namespace gh {

class QFUnitInstance;

// Shows a hero with its marks.
class UnitIcon : public Component {
public:
    void SetUnit(const std::shared_ptr<QFUnitInstance>& hero) { Pending("UnitIcon::SetUnit", hero); }
    void SetUseObjectPool(bool on) { Pending("UnitIcon::SetUseObjectPool", on); }
    void SetSize(float x, float y) { Pending("UnitIcon::SetSize", x, y); }
    void SetLayer(int layer) { Pending("UnitIcon::SetLayer", layer); }
    void MarkPowerupLv(bool show) { Pending("UnitIcon::MarkPowerupLv", show); }
    void MarkUnitLv(bool show) { Pending("UnitIcon::MarkUnitLv", show); }
    void MarkCard(bool show) { Pending("UnitIcon::MarkCard", show); }
    void MarkFragment(bool show) { Pending("UnitIcon::MarkFragment", show); }
};

}  // namespace gh
