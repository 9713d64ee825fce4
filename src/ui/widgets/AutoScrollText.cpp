/*
 * Cuts the line of a ticker to what fits its window while it stands still.
 */
#include "ui/widgets/AutoScrollText.h"

#include "engine/controls/SpriteText.h"
#include "engine/scene/FieldList.h"
#include "engine/text/Utf.h"

namespace gh {
namespace {

const TemplateComponent<AutoScrollText> registered("AutoScrollText");

}  // namespace

// At least the first character stays.
void AutoScrollText::FillOtherLabels() {
    const std::string& line = copies_.front()->Text();
    text_nonscroll->SetText(line);
    // The dots are first tried behind the whole line: five letters are tried with 5, 4 and so on,
    // until it fits or one is left.
    for (size_t kept = Utf::Length(line); kept > 0 && text_nonscroll->TotalWidth() > viewableSize.x; --kept) {
        text_nonscroll->SetText(Utf::Left(line, kept) + "...");
    }
}

void AutoScrollText::Fields(FieldList& field) {
    ScrollingText::Fields(field);
    field("scrollEndPosition", scrollEndPosition);
}

}  // namespace gh
