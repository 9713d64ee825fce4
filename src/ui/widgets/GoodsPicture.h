#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"
#include "engine/scene/Component.h"
#include "ui/icons/IPoolingObject.h"

namespace gh {

// The picture of any goods, in the middle of its object, in place of the one before. The same goods keep theirs, so a
// list can draw its rows anew at little cost. An object gets it when it is first asked for one:
//
//     Icon   .slot 110x110          GoodsPicture::On(Get("Icon")).Show(GOLD);
class GoodsPicture : public Component, public IPoolingObject {
public:
    static GoodsPicture& On(GameObject& holder);

    // Without a size it fits the object's sprite. None for goods without a picture.
    GameObject* Show(QFGoodsType::Type type, int32_t rscId = 0, float size = 0);
    void Clear();

    void ReleaseObject() override { Clear(); }
    void OnDestroy() override { Clear(); }

private:
    struct Goods {
        QFGoodsType::Type type{};
        int32_t rscId = 0;
        float size = 0;

        bool operator==(const Goods&) const = default;
    };

    GameObject* Draw(const Goods& goods);

    Ref<GameObject> icon_;
    Goods shown_;
};

}  // namespace gh
