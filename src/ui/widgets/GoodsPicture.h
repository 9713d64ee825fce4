#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"
#include "engine/scene/Component.h"

namespace gh {

// The picture of any goods, in the middle of its object, in place of the one before. An object gets it when it is first
// asked for one:
//
//     Icon   .slot 110x110          GoodsPicture::On(Get("Icon")).Show(GOLD);
class GoodsPicture : public Component {
public:
    static GoodsPicture& On(GameObject& holder);

    // Without a size it fits the object's sprite. None for goods without a picture.
    GameObject* Show(QFGoodsType::Type type, int32_t rscId = 0, float size = 0);
    void ShowPlain(QFGoodsType::Type type, int32_t rscId);  // Where the marks of a ticket would be too small to read.
    void Clear();

    void OnDestroy() override { Clear(); }

private:
    Ref<GameObject> icon_;
};

}  // namespace gh
