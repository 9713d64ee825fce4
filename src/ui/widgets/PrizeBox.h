#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Routine.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/ScreenPart.h"

namespace gh {

// A treasure box (TouchBox) out of which goods come one by one. The style `.prize-box` brings its parts.
//
//     Prizes   .prize-box                co_await Get<PrizeBox>("Prizes").Present(1, goods);
class PrizeBox : public ScreenComponent<> {
public:
    using Mark = std::function<void(const ScreenPart& gain, int index)>;

    Routine Present(int box, std::vector<QFGoodsTypeInstance> goods);  // It ends with the last of them.
    // The same once the box is open. The screen may mark each.
    Routine Reveal(std::vector<QFGoodsTypeInstance> goods, Mark mark = {});

private:
    int revealed_ = 0;
};

}  // namespace gh
