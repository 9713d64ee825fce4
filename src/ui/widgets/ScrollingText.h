#pragma once

#include <string_view>
#include <vector>

#include "engine/controls/ScrollList.h"
#include "engine/scene/Component.h"
#include "engine/view/Anchor.h"

namespace gh {

class SpriteText;

// What AutoScrollText and AutoScrollTextAntiSync have in common: a window in which copies of a line scroll by while it
// plays, and a label that stands still in it otherwise. It makes its objects itself, so give it a place in its
// template. No screen has one at present.
class ScrollingText : public Component {
public:
    using ScrollDirection = ListOrientation;

    ScrollDirection scrollDirection = ScrollDirection::Horizontal;
    float scrollStartPosition;
    float scrollDuration = 1;  // Of one pass, in real seconds.
    Vector2 viewableSize;
    float fontSize = 24;
    Color fontColor;
    TextAlignment alignment = TextAlignment::Center;  // Which part of the window lies at the template's place.

    bool isInitialized() const { return text_nonscroll; }
    void Init();
    void Clear();

    // These two set it up when need be.
    void SetText(std::string_view line);
    void SetColor(Color color);

    // These do nothing before it is set up.
    void Play();
    void Stop();
    void OnOffSubText(bool on);  // Shows the standing label, if that has a text, in place of the copies.

    void OnDestroy() override { Clear(); }
    void Fields(FieldList& field) override;
    void Methods(MethodList& method) override;

protected:
    ScrollingText(int copyCount, float spacing, float startPosition)
        : scrollStartPosition(startPosition), copyCount_(copyCount), spacing_(spacing) {}

    // The first copy has the line already.
    virtual void FillOtherLabels() = 0;
    virtual float EndPosition() const = 0;

    Ref<ScrollList> scrollList;
    std::vector<Ref<SpriteText>> copies_;
    Ref<SpriteText> text_nonscroll;

private:
    void AddScrollList();
    SpriteText& AddLabel(GameObject& parent) const;
    Routine ScrollForEver();

    const int copyCount_;
    const float spacing_;
};

}  // namespace gh
