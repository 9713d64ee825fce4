#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"

namespace gh {

class ProgressBar;

// A bar that jumps to its value, with a second one that trails after it.
//
//     HP_GaugeSet   DelayGauge gauge=HP_Gauge_filled trail=HP_Gauge_sub_filled
class DelayGauge : public Component {
public:
    void SetValue(float value);
    void SetValueWithDelay(float value, std::function<void()> onArrival = {});
    void StopDelay();                // The trailing bar jumps, and no callback is called.
    void HideSheldGauge(bool hide);  // Only the shield's gauge heeds it.

    void Awake() override;
    void Update() override;
    void Fields(FieldList& field) override;

private:
    // One change that the trailing bar has yet to cover. Several move it together.
    struct Trail {
        float change;
        std::function<void()> onArrival;
    };

    bool Follow(float change);

    Ref<ProgressBar> pb, delay_pb;
    std::vector<Trail> trails_;
};

}  // namespace gh
