#include "ui/widgets/PrizeBox.h"

#include <algorithm>

#include "ui/widgets/GainedGoods.h"
#include "ui/widgets/TouchBox.h"

namespace gh {
namespace {

const TemplateComponent<PrizeBox> registered("PrizeBox");

}  // namespace

Routine PrizeBox::Present(int box, std::vector<QFGoodsTypeInstance> goods) {
    co_await Get<TouchBox>("").Opened(box);
    co_await Reveal(std::move(goods));
}

// All get their places first, so that none moves when another one comes.
Routine PrizeBox::Reveal(std::vector<QFGoodsTypeInstance> goods, Mark mark) {
    constexpr int64_t kPlaces = 10;
    constexpr float kPause = 0.3f;
    const int64_t count = std::min(std::ssize(goods), kPlaces);
    for (int place = 1; place <= kPlaces; ++place) SetActive(std::to_string(place), place <= count);
    for (int place = 1; place <= count; ++place) {
        const std::string gain = Format("{0}/Gain", place);
        SetActive(gain, true);
        Get<GainedGoods>(gain).Show(goods[place - 1]);
        if (mark) mark(Get<GainedGoods>(gain), place - 1);
        co_await Seconds(kPause);
    }
}

}  // namespace gh
