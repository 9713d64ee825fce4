#include "features/secret/screens/SecretBossGauge.h"

#include <algorithm>

#include "engine/animation/Animation.h"
#include "engine/base/Time.h"
#include "engine/controls/ProgressBar.h"

namespace gh {

namespace {

constexpr std::string_view kGaugeColors[] = {"Gauge_Red",   "Gauge_LastYellow", "Gauge_Yellow",
                                             "Gauge_Green", "Gauge_Blue",       "Gauge_Violet"};

// The last two have colours of their own, and those above them take turns.
int64_t ColorOf(int64_t bars) {
    return bars <= 2 ? std::max<int64_t>(bars - 1, 0) : (bars - 2) % 4 + 2;
}

}  // namespace

void SecretBossGauge::Show(int64_t hp) {
    shown_ = std::max<int64_t>(hp, 0);
    const int64_t rest = shown_ % perBar_, bars = shown_ / perBar_ + (rest > 0 ? 1 : 0);
    if (!top_ || bars != bars_) ShowBars(bars);
    top_->value = static_cast<float>(rest) / static_cast<float>(perBar_);
}

void SecretBossGauge::ShowBars(int64_t count) {
    bars_ = count;
    SetText("Text", count >= 2 ? Format("x{0}", count) : "");
    const std::string_view top = kGaugeColors[ColorOf(count)];
    for (const std::string_view color : kGaugeColors) SetActive(Format("HpGauge/{0}", color), color == top);
    top_ = &Get<ProgressBar>(Format("HpGauge/{0}", top));
}

void SecretBossGauge::Drain(int64_t goal, float slowDown) {
    auto& shaking = Get<Animation>("");
    shaking.Play("B_damage");
    moving_.Stop();
    moving_ = StartRoutine(Move(goal, shaking.State("B_damage")->Length() / slowDown));
}

// By one point in each frame at least.
Routine SecretBossGauge::Move(int64_t goal, float seconds) {
    const int64_t distance = shown_ - goal;
    while (shown_ > goal) {
        const auto step = static_cast<int64_t>(Time::DeltaTime() / seconds * static_cast<float>(distance));
        Show(std::max(shown_ - std::max<int64_t>(step, 1), goal));
        co_await NextFrame();
    }
    Show(goal);
}

}  // namespace gh
