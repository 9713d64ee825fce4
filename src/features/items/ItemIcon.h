#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "engine/scene/Component.h"

namespace gh {

class QFElementSO;

// Shows any owned item with the marks of its kind.
class ItemIcon : public Component {
public:
    virtual void SetItem(const std::shared_ptr<QFElementSO>& item, bool isCustom = false) {
        Pending("ItemIcon::SetItem", item, isCustom);
    }
    void Clear() { Pending("ItemIcon::Clear"); }
    void ReleaseObject() { Pending("ItemIcon::ReleaseObject"); }
    void SetUseObjectPool(bool on) { Pending("ItemIcon::SetUseObjectPool", on); }
    void SetSize(float x, float y) { Pending("ItemIcon::SetSize", x, y); }
    void SetLayer(int layer) { Pending("ItemIcon::SetLayer", layer); }
    void MarkSize(float factor) { Pending("ItemIcon::MarkSize", factor); }
};

}  // namespace gh
