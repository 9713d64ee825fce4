/*
 * Opens the box, then brings out the goods at a fixed pace. The decorator and the loop in Reveal
 * share revealed_, the number of goods already out, so a row can be filled at any moment and still
 * show the right thing.
 */
#include "ui/widgets/PrizeBox.h"

#include <utility>

#include "core/UtilEffect.h"
#include "ui/rows/RecordList.h"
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
    constexpr float kPause = 0.3f;
    auto& list = Records<GainedGoods>("Goods");
    RecordView& view = list.View();
    revealed_ = 0;
    list.Decorate([this, &view, mark = std::move(mark)](const GainedGoods& gain, const QFGoodsTypeInstance&) {
        const int index = view.IndexOf(gain.Object());
        for (GameObject* part : gain.Object().Children()) part->SetActive(index < revealed_);
        if (mark) mark(gain, index);
    });
    list.Show(std::move(goods));
    while (revealed_ < view.Count()) {
        // Aims one line back: with 4 lanes, entry 5 asks for entry 1, and the first line asks for
        // negative places.
        view.ScrollTo(revealed_ - view.Lanes(), kPause);
        // The count rises even when the entry has no row; the decorator then shows its parts once
        // one is filled.
        if (const GameObject* gain = view.RowAt(revealed_++)) {
            for (GameObject* part : gain->Children()) part->SetActive(true);
            Util::PlayChildrenParticle(*gain);
        }
        co_await Seconds(kPause);
    }
}

}  // namespace gh
