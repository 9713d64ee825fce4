#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {

// Shows one icon on its sprite when it is told to, also by a clip's event or a button:
//
//     Banner   sprite 200x100 ZOR_Setting imageName=1 zorType=17
class ZOR_Setting : public Component {
public:
    std::string imageName;  // Without its ".png".
    ZORIconCreater::ZOR_TYPE zorType = ZORIconCreater::YEAR_2_ANNIVERSARY;

    void LoadTexture();  // The sprite keeps its size and its anchor.
    void RemoveTexture();

    void OnAdded() override;
    void Fields(FieldList& field) override;
    void Methods(MethodList& method) override;
};

}  // namespace gh
