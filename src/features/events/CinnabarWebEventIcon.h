#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "engine/scene/Component.h"
#include "features/events/WebEventData.h"

namespace gh {

// The village's icon of a web event.
class CinnabarWebEventIcon : public Component {
public:
    std::shared_ptr<WebEventData> web_event;

    void SetBadge(bool isNew) { Pending("CinnabarWebEventIcon::SetBadge", isNew); }
    void UpdateByTimer() { Pending("CinnabarWebEventIcon::UpdateByTimer"); }
};

}  // namespace gh
