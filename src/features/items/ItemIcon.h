#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "engine/base/Math.h"
#include "engine/base/Pending.h"
#include "engine/scene/Component.h"
#include "ui/widgets/ZORIconCreater.h"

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
    virtual void RefreshSprite() { Pending("ItemIcon::RefreshSprite"); }
    void RefreshSpec() { Pending("ItemIcon::RefreshSpec"); }
    void RefreshSocket() { Pending("ItemIcon::RefreshSocket"); }
    void MarkPowerupLv(bool val) { Pending("ItemIcon::MarkPowerupLv", val); }
    void MarkSocket(bool val) { Pending("ItemIcon::MarkSocket", val); }
    void MarkJewelLv(bool val) { Pending("ItemIcon::MarkJewelLv", val); }
    void MarkJewelOption(bool val) { Pending("ItemIcon::MarkJewelOption", val); }

    Vector2 iconSize{132, 132};

protected:
    // --- The steps that the icons of one kind share

    // Empties the icon and takes the item. Answers whether it is of that kind.
    template <class Kind>
    bool TakeItem(const std::shared_ptr<QFElementSO>& item) {
        Clear();
        m_item = item;
        return Shown<Kind>() != nullptr;
    }
    template <class Kind>
    Kind* Shown() const {
        return dynamic_cast<Kind*>(m_item.get());
    }
    // The item's picture at this share of the icon's size; without an image, nothing is shown.
    void ShowPicture(ZORIconCreater::ZOR_TYPE atlas, std::optional<int32_t> imgId, float share = 1);
    void FinishItem();  // Draws the picture and the marks, on the popups' layer and at the icon's size.

    std::shared_ptr<QFElementSO> m_item;
    Ref<GameObject> m_itemSprite;
};

}  // namespace gh
