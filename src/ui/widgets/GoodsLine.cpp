/*
 * Fills a line of goods from a type, an amount and an id. The same three values give the picture,
 * the texts of the children that exist, and the words that InWords returns, so what is seen and
 * what is told agree.
 */
#include "ui/widgets/GoodsLine.h"

#include "engine/scene/FieldList.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/GameUI.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

const TemplateComponent<GoodsLine> registered("GoodsLine");

}  // namespace

void GoodsLine::Show(QFGoodsType::Type type, int64_t amount, int32_t rscId) {
    using enum QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE;
    const auto textIn = [=](QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE form) {
        // The display takes a double, which holds whole amounts exactly up to 2^53.
        return QFGoodsTypeInstance::GetGoodsAmountDisplay(form, static_cast<double>(amount), type, rscId);
    };
    // Goods without a name are told as nothing, not as a bare amount.
    words_ = textIn(NAME).empty() ? "" : textIn(NAME_MUL_AMOUNT);
    GoodsPicture::On(Get("Icon")).Show(type, rscId);
    // Set at each Show, so that a tap explains the present goods and not those before.
    if (explains_) GameUI::ItemSimpleSummaryByImg(&Get("Icon"), type, rscId);
    for (const auto& [path, form] : {std::pair("Name", NAME), {"Amount", MUL_AMOUNT}, {"Text", NAME_MUL_AMOUNT}}) {
        if (Object().FindOptional(path)) SetText(path, textIn(form));
    }
}

void GoodsLine::Show(const QFGoodsTypeInstance& goods) {
    Show(goods.GoodsType, goods.GoodsQty, goods.GoodsRSCID);
}

// Without its picture, something else stands there.
std::string GoodsLine::InWords() const {
    return Get("Icon").ActiveSelf() ? words_ : "";
}

void GoodsLine::Fields(FieldList& field) {
    field("explains", explains_);
}

}  // namespace gh
