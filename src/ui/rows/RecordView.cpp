#include "ui/rows/RecordView.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "engine/animation/Tween.h"
#include "engine/controls/Area.h"
#include "engine/controls/Button.h"
#include "engine/controls/Mask.h"
#include "engine/layout/LayoutShapes.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<RecordView> registered("records");

// What the pictures of a row cover, around its object.
Rect AreaOf(const GameObject& row, const GameObject& part) {
    Rect area;
    if (const auto* picture = part.GetComponent<Sprite>()) area = RectIn(&row, part, Flat(picture->LocalBounds()));
    for (int i = 0; i < part.ChildCount(); ++i) {
        const Rect below = part.Child(i).ActiveSelf() ? AreaOf(row, part.Child(i)) : Rect();
        if (!below.IsEmpty()) area = area.IsEmpty() ? below : area.Union(below);
    }
    return area;
}

}  // namespace

void RecordView::Awake() {
    if (Object().FindOptional("Row")) Prepare();
}

void RecordView::Prepare() {
    constexpr float kBesideRow = 8;  // The rim of a chosen one, and the marks on its corners.
    if (model_) return;
    Object().Get<Mask>("").margin = kBesideRow;
    model_ = Object().Get("Row");
    model_->SetActive(false);
    isHorizontal_ = horizontal;
    vertical = !horizontal;
    GameObject& rows = GameObject::Create("Rows", &Object());
    rows.layer = Object().layer;
    content = rows.AddComponent<LayoutRect>();
    content->anchor = content->pivot = Anchor::UpperLeft;
}

// --- Its records

void RecordView::Open(Source& source, int count) {
    Prepare();
    source_ = &source;
    count_ = count;
    measuredIn_ = View().Size();
    Measure();
    MakeSlots();
    for (int i = 0; i < std::ssize(slots_); ++i) {
        if (i >= used_ || (slots_[i].row && !slots_[i].row->ActiveSelf())) Empty(slots_[i]);
        slots_[i].index = -1;
    }
    SetScrollPosition2(ScrollPosition2());
    if (GameObject* notice = Object().FindOptional("Empty")) notice->SetActive(count == 0);
}

void RecordView::Refresh() {
    if (source_) Open(*source_, count_);
}

void RecordView::ReleaseObject() {
    for (Slot& slot : slots_) Empty(slot);
    count_ = used_ = 0;
    if (source_) source_->Forget();
}

int RecordView::Lanes() {
    Prepare();
    Measure();
    return lanes_;
}

// Whole units, so that no rounding pushes the last lane out.
Vector2 RecordView::RoomForChild(Vector2 room, Vector2 least) const {
    float& across = horizontal ? room.y : room.x;
    const float atLeast = horizontal ? least.y : least.x;
    if (atLeast <= 0) return room;
    const float lanes = std::max(1.f, std::floor((across + spacing) / (atLeast + spacing)));
    across = std::floor((across + spacing) / lanes - spacing);
    return room;
}

// Rows of another size are made anew.
void RecordView::Measure() {
    const Vector2 view = View().Size();
    const Rect area = AreaOf(*model_, *model_), former = rowRect_;
    const Vector3 scale = model_->localScale;
    rowRect_ = area.IsEmpty() ? Rect::Around({}, LayoutShapes::SpanOfTree(*model_))
                              : Rect{area.x * scale.x, area.y * scale.y, area.width * scale.x, area.height * scale.y};
    for (Slot& slot : slots_) {
        if (rowRect_ == former || !slot.row) continue;
        Empty(slot);
        slot.row->Destroy();
        slot = {};
    }
    lanes_ = std::max(1, static_cast<int>((Across(view) + spacing) / Across(Pitch())));
    content->SetSize(isHorizontal_ ? Vector2{Length(), view.y} : Vector2{view.x, Length()});
}

float RecordView::Length() const {
    return std::max(Along(Pitch()) * static_cast<float>(Lines()) - spacing, 0.f);
}

float RecordView::MostOffset() const {
    return std::max(Length() - Along(View().Size()), 0.f);
}

int RecordView::LinesInWindow() const {
    return static_cast<int>(std::ceil(Along(View().Size()) / Along(Pitch()))) + 1;
}

// As many as the window can show at once, wherever it stands. Their rows are made as they are needed.
void RecordView::MakeSlots() {
    used_ = count_ <= keeps ? count_ : std::min(LinesInWindow(), Lines()) * lanes_;
    if (std::ssize(slots_) < used_) slots_.resize(used_);
}

// --- Its rows

// A slot keeps its record for as long as that is in the window.
void RecordView::FillWindow() {
    if (used_ == 0 || !source_) return;
    const int line = std::max(0, static_cast<int>(ScrollPosition2() / Along(Pitch())));
    if (count_ <= keeps) return ShowKept(line * lanes_, (line + LinesInWindow()) * lanes_);
    const int first = std::min(line * lanes_, std::max(0, Lines() * lanes_ - used_));
    for (int i = 0; i < used_; ++i) {
        const int index = first + ((i - first) % used_ + used_) % used_;
        if (index >= count_) {
            Empty(slots_[i]);
        } else if (slots_[i].index != index) {
            Fill(slots_[i], index);
        }
    }
}

void RecordView::ShowKept(int first, int end) {
    for (int i = 0; i < used_; ++i) {
        Slot& slot = slots_[i];
        const bool isSeen = i >= first && i < end;
        if (slot.index < 0) {
            isSeen ? Fill(slot, i) : Empty(slot);
        } else if (slot.row->ActiveSelf() != isSeen) {
            slot.row->SetActive(isSeen);
        }
    }
}

void RecordView::Fill(Slot& slot, int index) {
    if (!slot.row) {
        slot.row = model_->Instantiate(&content->Object());
        source_->OnNewRow(*slot.row);
    }
    const Vector2 pitch = Pitch(), view = View().Size();
    const int line = index / lanes_, place = index % lanes_;
    const int inLine = centered ? std::min(lanes_, count_ - line * lanes_) : lanes_;
    const float before = centered ? std::max(Along(view) - Length(), 0.f) / 2 : 0;
    const float margin = (Across(view) + spacing - Across(pitch) * static_cast<float>(inLine)) / 2;
    const float along = before + Along(pitch) * static_cast<float>(line);
    const float across = margin + Across(pitch) * static_cast<float>(place);
    const Vector2 corner = isHorizontal_ ? Vector2{along, -across} : Vector2{across, -along};

    GameObject& row = *slot.row;
    slot.index = index;
    row.name = std::to_string(index);
    row.localPosition = {corner.x - rowRect_.x, corner.y - rowRect_.Max().y, row.localPosition.z};
    row.SetActive(true);
    source_->ShowRow(row, index);
}

void RecordView::Empty(Slot& slot) {
    if (!slot.row || (slot.index < 0 && !slot.row->ActiveSelf())) return;
    slot.index = -1;
    source_->ClearRow(*slot.row);
    slot.row->SetActive(false);
}

GameObject* RecordView::RowAt(int index) const {
    const auto slot = std::ranges::find(slots_, index, &Slot::index);
    return index >= 0 && slot != slots_.end() ? slot->row.get() : nullptr;
}

int RecordView::IndexOf(const GameObject& row) const {
    const auto slot = std::ranges::find_if(slots_, [&](const Slot& s) { return s.row && row.IsChildOf(*s.row); });
    return slot == slots_.end() ? -1 : slot->index;
}

std::vector<GameObject*> RecordView::Rows() const {
    std::vector<GameObject*> rows;
    for (const Slot& slot : slots_) {
        if (slot.index >= 0) rows.push_back(slot.row);
    }
    return rows;
}

int RecordView::FirstInView() const {
    int first = -1;
    for (const Slot& slot : slots_) {
        if (slot.index >= 0 && slot.row->ActiveSelf() && (first < 0 || slot.index < first)) first = slot.index;
    }
    return first;
}

// --- Its position

float RecordView::ScrollPosition2() const {
    const Vector2 place = content->AnchoredPosition();
    return isHorizontal_ ? -place.x : place.y;
}

void RecordView::SetScrollPosition2(float offset) {
    offset = std::clamp(offset, 0.f, MostOffset());
    content->SetAnchoredPosition(isHorizontal_ ? Vector2{-offset, 0} : Vector2{0, offset});
    FillWindow();
}

void RecordView::SetIsScrollable(bool scrollable) {
    (isHorizontal_ ? horizontal : vertical) = scrollable;
    Object().ForEachInChildren<Button>([=](Button& button) { button.SetControlIsEnabled(scrollable); },
                                       Inactive::Included);
}

void RecordView::ScrollTo(int index, float seconds) {
    const float goal = std::min(Along(Pitch()) * static_cast<float>(std::max(index, 0) / lanes_), MostOffset());
    Tween::StopAll(content->Object());
    if (seconds <= 0) return SetScrollPosition2(goal);
    Tween::Value(content->Object(), ScrollPosition2(), goal, [this](float offset) { SetScrollPosition2(offset); },
                 {.duration = seconds, .easing = Easing::OutQuart});
}

void RecordView::BeginDrag() {
    Tween::StopAll(content->Object());
    ScrollView::BeginDrag();
}

void RecordView::Update() {
    ScrollView::Update();
    measuredIn_ == View().Size() ? FillWindow() : Refresh();
}

void RecordView::Fields(FieldList& field) {
    ScrollView::Fields(field);
    field("spacing", spacing);
    field("centered", centered);
    field("keeps", keeps);
}

}  // namespace gh
