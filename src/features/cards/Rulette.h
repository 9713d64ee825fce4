#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Routine.h"
#include "ui/rows/RecordList.h"

namespace gh {

// An entry of a wheel. What the numbers mean is its rows' business.
struct RuletteItemData {
    int32_t id = 0, count = 0;

    bool operator==(const RuletteItemData&) const = default;
};

// A wheel that draws lots: rows run past, slow down, and one comes to rest in the middle. What it will be is known
// before, as the server has drawn it. It sits on a list of records whose window shows five rows.
//
//     auto& wheel = Get("Rulette/HeroRulette").GetOrAddComponent<Rulette>();
//     wheel.SetItemData<CardUnitItem>(pool, {card.UnitRSCID}, 6, "Prefabs/UIEffect/rulettecard_2");
//     StartRoutine(wheel.StartRullet([this] { ShowResult(); }));
class Rulette : public ScreenComponent<> {
public:
    using Strip = std::vector<RuletteItemData>;

    // The strip is drawn from the pool. Without a skip it runs for about as many seconds.
    template <class Row>
    void SetItemData(std::span<const RuletteItemData> pool, const RuletteItemData& reward, float seconds,
                     std::string_view effect) {
        show_ = [this](const Strip& strip) { Records<Row>("").Show(strip); };
        BuildStrip(pool, reward, seconds);
        effect_ = effect;
    }
    // The popup runs it: a dialog that covers the display would end the wheel's own routines.
    Routine StartRullet(std::function<void()> onRest = {});

    bool CanSkip() const { return canSkip_; }  // Neither too early nor once the wheel slows down.
    // Brings the reward closer, if it can: it takes the place of the entry that is so many rows ahead.
    bool Skip(int32_t rowsAhead);

private:
    void BuildStrip(std::span<const RuletteItemData> pool, const RuletteItemData& reward, float seconds);
    Routine SlowDown();
    Routine Settle();
    void MoveTo(float offset);
    float RestOffset() const;
    int32_t TopRow() const { return static_cast<int32_t>(offset_ / rowHeight_); }
    void PlayEffect();

    std::function<void(const Strip&)> show_;
    Strip strip_;
    RuletteItemData reward_;
    int32_t rewardIndex_ = 0;
    std::string effect_;
    float rowHeight_ = 1, offset_ = 0;  // The strip moves towards its beginning.
    bool canSkip_ = false;
};

}  // namespace gh
