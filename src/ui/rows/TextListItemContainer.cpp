#include "ui/rows/TextListItemContainer.h"

#include "core/UtilLineBreak.h"
#include "engine/controls/SpriteText.h"

namespace gh {
namespace {

const TemplateComponent<TextListItemContainer> registered("TextListItemContainer");

constexpr float kSideMargins = 40, kHeightPerLine = 1.25f;

}  // namespace

SpriteText& TextListItemContainer::txtText() const {
    return Get<SpriteText>("Text");
}

void TextListItemContainer::Init(std::string_view text, float width, float characterSize) {
    SpriteText& label = txtText();
    label.characterSize = characterSize;
    const auto widthOf = [&](std::string_view piece) { return label.WidthOf(piece); };
    label.SetText(Util::GetStringIncludeLineByWidthFeed(text, width, widthOf, 0, /*isColorCheck=*/true));
}

void TextListItemContainer::InitNoUseLineFeed(std::string_view text, float width, float characterSize) {
    SpriteText& label = txtText();
    label.maxWidth = width;
    label.characterSize = characterSize;
    label.SetText(text);
    const float textHeight = label.BaseLineHeight() * static_cast<float>(label.DisplayLineCount());
    SetStaticItemSize({width + kSideMargins, textHeight * kHeightPerLine});
}

void TextListItemContainer::SetColor(Color color) {
    txtText().color = color;
}

}  // namespace gh
