/*
 * Builds a scroll list with several copies of a line and one label that stands still, and switches
 * between the two. Play enables the list and runs ScrollForEver, which sends it from start to end
 * again and again; Stop ends that and shows the label. text_nonscroll tells whether it is set up:
 * Init sets it and Clear empties it. A derived class says what the other labels hold and where a
 * pass ends.
 */
#include "ui/widgets/ScrollingText.h"

#include <utility>

#include "engine/controls/ListItemContainer.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/MethodList.h"

namespace gh {

void ScrollingText::Init() {
    // Clear keeps the list, so setting up again does not shift the object a second time.
    if (!scrollList) AddScrollList();
    Clear();
    for (int i = 0; i < copyCount_; ++i) {
        GameObject& container = GameObject::Create("TextContainer");
        container.layer = Object().layer;
        copies_.emplace_back(AddLabel(container));
        scrollList->Append(container.AddComponent<ListItemContainer>());
    }
    text_nonscroll = AddLabel(Object());
    // The label is anchored at its left, so in a window 300 wide it begins at -150.
    text_nonscroll->Object().localPosition.x = -viewableSize.x / 2;
    OnOffSubText(false);
    scrollList->SetEnabled(false);
}

void ScrollingText::AddScrollList() {
    scrollList = Object().GetOrAddComponent<ScrollList>();
    scrollList->orientation = scrollDirection;
    scrollList->touchScroll = false;
    scrollList->itemSpacing = spacing_;
    scrollList->SetViewableArea(viewableSize);
    // A window 300 wide moves 150 to the right, which brings its left edge to the template's
    // place. Center needs no shift.
    if (alignment == TextAlignment::Left) Object().localPosition.x += viewableSize.x / 2;
    if (alignment == TextAlignment::Right) Object().localPosition.x -= viewableSize.x / 2;
}

SpriteText& ScrollingText::AddLabel(GameObject& parent) const {
    GameObject& object = GameObject::Create("Text", &parent);
    object.layer = Object().layer;
    auto& label = object.AddComponent<SpriteText>();
    label.characterSize = fontSize;
    label.color = fontColor;
    label.anchor = Anchor::MiddleLeft;
    label.alignment = alignment;
    return label;
}

void ScrollingText::Clear() {
    if (!isInitialized()) return;
    StopAllRoutines();
    if (scrollList) scrollList->Clear(RemovedRow::Destroy);
    copies_.clear();
    text_nonscroll->hidden = true;
    // From here on isInitialized() answers false, so a second Clear does nothing.
    std::exchange(text_nonscroll, nullptr)->Object().Destroy();
}

void ScrollingText::SetText(std::string_view line) {
    if (!isInitialized()) Init();
    // Comes before FillOtherLabels, which may rely on the first copy. There must be at least one
    // copy.
    copies_.front()->SetText(line);
    FillOtherLabels();
    text_nonscroll->hidden = true;
    scrollList->UpdateCamera();
}

void ScrollingText::SetColor(Color color) {
    if (!isInitialized()) Init();
    for (const auto& copy : copies_) copy->color = color;
    text_nonscroll->color = color;
}

void ScrollingText::Play() {
    if (!isInitialized()) return;
    // Without this, a second Play would leave two loops moving the same list.
    StopAllRoutines();
    OnOffSubText(false);
    scrollList->SetEnabled(true);
    StartRoutine(ScrollForEver());
}

void ScrollingText::Stop() {
    if (!isInitialized()) return;
    StopAllRoutines();
    OnOffSubText(true);
    scrollList->SetEnabled(false);
}

void ScrollingText::OnOffSubText(bool on) {
    if (!isInitialized()) return;
    // While the label has no text the copies stay visible, even when the label is asked for.
    const bool standsStill = on && !text_nonscroll->Text().empty();
    text_nonscroll->hidden = !standsStill;
    for (const auto& copy : copies_) copy->hidden = standsStill;
}

// Lists move in real time, so the wait for one does too.
Routine ScrollingText::ScrollForEver() {
    while (true) {
        co_await NextFrame();
        scrollList->SetScrollPosition(scrollStartPosition);
        // The end is asked for on each pass, so a line set in the middle of one counts from the
        // next.
        scrollList->ScrollTo(EndPosition(), scrollDuration, Easing::Linear);
        co_await RealSeconds(scrollDuration);
    }
}

void ScrollingText::Fields(FieldList& field) {
    // The number of copies and the spacing are missing here because the derived class fixes them
    // in its constructor.
    field("scrollDirection", scrollDirection, {"horizontal", "vertical"});
    field("scrollStartPosition", scrollStartPosition);
    field("scrollDuration", scrollDuration);
    field("viewableSize", viewableSize);
    field("fontSize", fontSize);
    field("fontColor", fontColor);
    field("alignment", alignment, {"left", "center", "right"});
}

void ScrollingText::Methods(MethodList& method) {
    method("Play", &ScrollingText::Play);
    method("Stop", &ScrollingText::Stop);
}

}  // namespace gh
