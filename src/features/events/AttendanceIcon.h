#pragma once

#include "engine/base/Pending.h"
#include "engine/scene/Component.h"

namespace gh {

// The village's icon of the attendance events.
class AttendanceIcon : public Component {
public:
    void Init() { Pending("AttendanceIcon::Init"); }
    void UpdateTime() { Pending("AttendanceIcon::UpdateTime"); }
    void Show() { Pending("AttendanceIcon::Show"); }
    void Hide() { Pending("AttendanceIcon::Hide"); }
    void Clear() { Pending("AttendanceIcon::Clear"); }
};

}  // namespace gh
