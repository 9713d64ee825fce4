/*
 * Gives a ticker its second copy when the line is too wide, and finds the scroll position where
 * that copy replaces the first.
 */
#include "ui/widgets/AutoScrollTextAntiSync.h"

#include "engine/controls/SpriteText.h"

namespace gh {
namespace {

const TemplateComponent<AutoScrollTextAntiSync> registered("AutoScrollTextAntiSync");

}  // namespace

float AutoScrollTextAntiSync::scrollCheckPosition() const {
    if (!isInitialized() || copies_.back()->Text().empty() || scrollList->UnviewableLength() <= 0) return 1;
    // Two copies of 300 with spacing 10 repeat every 310; a window of 240 hides 370, giving 310 /
    // 370 = 0.84.
    return (scrollList->ContentLength() + scrollList->itemSpacing) / 2 / scrollList->UnviewableLength();
}

void AutoScrollTextAntiSync::FillOtherLabels() {
    const SpriteText& text = *copies_.front();
    SpriteText& text2 = *copies_.back();
    const bool fits = text.TotalWidth() <= viewableSize.x;
    text_nonscroll->SetText(fits ? text.Text() : "");
    text2.SetText(fits ? "" : text.Text());
}

}  // namespace gh
