#include "features/cards/Rulette.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "ui/QFSound.h"
#include "ui/ScreenEffect.h"

namespace gh {
namespace {

constexpr int32_t kCenter = 2;  // The row in which the reward comes to rest.
constexpr float kSpeed = 1500;  // Units in a second.
constexpr float kFirstSkip = 0.3f;
constexpr float kSlowing = 1.5f, kSettling = 0.5f, kResting = 1;

// Overshoots its end, and comes back to it.
float EaseOutBack(float share) {
    constexpr float kOvershoot = 1.70158f;
    const float v = share - 1;
    return v * v * ((kOvershoot + 1) * v + kOvershoot) + 1;
}

}  // namespace

// One more row lies before the reward, for the moment in which the wheel goes too far.
void Rulette::BuildStrip(std::span<const RuletteItemData> pool, const RuletteItemData& reward, float seconds) {
    constexpr size_t kMoreThanFit = 20;
    reward_ = reward;
    rewardIndex_ = kCenter + 1;
    strip_.assign(kMoreThanFit, reward);
    show_(strip_);
    auto& view = Get<RecordView>("");
    view.SetIsScrollable(false);
    view.ScrollTo(1);
    rowHeight_ = view.ScrollPosition2();

    const auto length = static_cast<size_t>(std::ceil(seconds * kSpeed / rowHeight_));
    strip_.resize(std::max(length, strip_.size()));
    for (size_t index = 0; index < strip_.size(); ++index) {
        if (static_cast<int32_t>(index) != rewardIndex_)
            strip_[index] = pool.empty() ? reward : pool[Random::Int(0, static_cast<int>(pool.size()))];
    }
    show_(strip_);
    MoveTo(0.9f * rowHeight_ * static_cast<float>(strip_.size()));
}

Routine Rulette::StartRullet(std::function<void()> onRest) {
    QFSound::PlaySE("roulette_loop", /*loop=*/true);
    const double start = Time::ExactGameTime();
    // It slows down one second of its way before the reward.
    while (offset_ > RestOffset() + kSpeed) {
        co_await NextFrame();
        canSkip_ = Time::ExactGameTime() - start >= kFirstSkip;
        MoveTo(offset_ - kSpeed * Time::DeltaTime());
    }
    canSkip_ = false;
    co_await SlowDown();
    co_await Settle();
    co_await Seconds(kResting);
    if (onRest) onRest();
}

Routine Rulette::SlowDown() {
    constexpr float kSoundChanges = 0.3f;
    const float way = offset_ - RestOffset();
    bool isSlow = false;
    for (float time = 0; time < kSlowing; time += Time::DeltaTime()) {
        co_await NextFrame();
        MoveTo(offset_ - Time::DeltaTime() * way * (1 - time / (kSlowing + kSettling)));
        if (isSlow || time < kSoundChanges) continue;
        isSlow = true;
        QFSound::StopSEByNameOnce("roulette_loop");
        QFSound::PlaySE("roulette_slow");
    }
}

Routine Rulette::Settle() {
    const float from = offset_, to = RestOffset();
    for (float time = 0; time < kSettling; time += Time::DeltaTime()) {
        co_await NextFrame();
        MoveTo(std::lerp(from, to, EaseOutBack(time / kSettling)));
    }
    MoveTo(to);
    QFSound::PlaySE("roulette_stop");
    PlayEffect();
}

bool Rulette::Skip(int32_t rowsAhead) {
    if (!canSkip_) return false;
    const int32_t closer = std::max(kCenter + 1, TopRow() - rowsAhead);
    if (closer > rewardIndex_) {
        rewardIndex_ = closer;
        strip_[closer] = reward_;
        show_(strip_);
    }
    return true;
}

void Rulette::MoveTo(float offset) {
    auto& view = Get<RecordView>("");
    view.SetScrollPosition2(offset);
    offset_ = view.ScrollPosition2();
}

float Rulette::RestOffset() const {
    return rowHeight_ * static_cast<float>(rewardIndex_ - kCenter);
}

void Rulette::PlayEffect() {
    if (GameObject* row = Get<RecordView>("").RowAt(rewardIndex_)) PlayScreenEffect(*row, effect_);
}

}  // namespace gh
