#include "ui/widgets/AmountStepper.h"

#include <algorithm>
#include <utility>

#include "engine/controls/Control.h"

namespace gh {
namespace {

const TemplateComponent<AmountStepper> registered("AmountStepper");

}  // namespace

void AmountStepper::Choose(int32_t limit, Listener listener) {
    limit_ = std::max(limit, 1);
    listener_ = std::move(listener);
    BindClick("Less", [this] { Set(amount_ - 1); });
    BindClick("More", [this] { Set(amount_ + 1); });
    Set(1);
}

void AmountStepper::Set(int32_t amount) {
    amount_ = std::clamp(amount, 1, limit_);
    SetText("Amount", Format("{0:N0}", amount_));
    Get<Control>("Less").SetControlIsEnabled(amount_ > 1);
    Get<Control>("More").SetControlIsEnabled(amount_ < limit_);
    listener_(amount_);
}

}  // namespace gh
