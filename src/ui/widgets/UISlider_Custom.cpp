/*
 * Sizes, places and moves the knob of a scroll indicator. UpdateSliderOf takes the list's own
 * indicator if it has one, else the child made earlier under a fixed name, else a new one from the
 * prefab. Init and ForcedInit bind first and measure last, since Measure needs the sprites that
 * Bind finds and the sizes that Place may set. From then on the list's scroll event moves the
 * knob.
 */
#include "ui/widgets/UISlider_Custom.h"

#include <cmath>

#include "app/ContentsManager.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/Template.h"
#include "ui/widgets/BTSprite.h"

namespace gh {
namespace {

const TemplateComponent<UISlider_Custom> registered("UISlider_Custom");

constexpr std::string_view kAutomaticName = "UISlider_Custom";

void AddAutomaticSlider(ScrollList& list) {
    const auto prefab = ContentsManager::Load<Template>("Prefabs/UISlider_Custom");
    if (!prefab) return;
    GameObject& slider = prefab->Instantiate(&list.Object());
    slider.name = kAutomaticName;
    slider.GetOrAddComponent<UISlider_Custom>().Init(list);
}

}  // namespace

void UISlider_Custom::UpdateSliderOf(ScrollList& list) {
    // A length that is infinite or not a number counts as nothing to scroll.
    const bool canScroll = std::isfinite(list.UnviewableLength()) && list.UnviewableLength() > 0;
    if (list.indicator) {
        list.indicator->SetActive(canScroll);
        if (canScroll) list.indicator->GetOrAddComponent<UISlider_Custom>().ForcedInit(list);
    } else if (const UISlider_Custom* slider = AutomaticSliderOf(list)) {
        slider->Object().SetActive(canScroll);
    } else if (canScroll) {
        AddAutomaticSlider(list);
    }
}

UISlider_Custom* UISlider_Custom::AutomaticSliderOf(const ScrollList& list) {
    return list.Object().FindOptional<UISlider_Custom>(kAutomaticName);
}

void UISlider_Custom::Init(ScrollList& list) {
    Bind(list);
    Place(list);
    Measure(list);
}

void UISlider_Custom::ForcedInit(ScrollList& list) {
    Bind(list);
    Measure(list);
}

void UISlider_Custom::Bind(ScrollList& list) {
    _background = Get<BTSprite>("");
    _knob = Get<BTSprite>("knob");
    Object().layer = _knob->Object().layer = list.Object().layer;
    // Binding may be repeated for the same list, so the old handler goes first; otherwise one
    // scroll would call OnScroll several times.
    list.onScroll.RemoveAllOf(this);
    list.onScroll.Add(this, &UISlider_Custom::OnScroll);
}

void UISlider_Custom::Place(const ScrollList& list) {
    const Vector2 window = list.ViewableArea();
    const Vector2 size = list.orientation == ListOrientation::Vertical ? Vector2{list.indicatorThickness, window.y}
                                                                       : Vector2{window.x, list.indicatorThickness};
    // Measured from the centre: a vertical list with a 400x600 window, thickness 10 and no offset
    // gets a 10x600 bar at x = (400 - 10) / 2 = 195, y = 0.
    const Vector2 place = list.indicatorOffset + (window - size) / 2;
    _knob->SetSize(list.knobSize);
    _background->SetSize(size);
    Object().localPosition = {place.x, place.y, -1};
}

void UISlider_Custom::Measure(const ScrollList& list) {
    _orientation = list.orientation;
    const bool isVertical = _orientation == ListOrientation::Vertical;
    const Vector2 spare = _background->Size() - _knob->Size();
    const float way = (isVertical ? spare.y : spare.x) - 2 * _margin;
    // A forward list runs down, or to the right.
    _max = isVertical == (list.direction == ListDirection::Forward) ? -way : way;
    // Centres the way on the bar. A vertical forward list with a bar of 600, a knob of 40 and a
    // margin of 8 has a way of 544, so the knob runs from 272 down to -272.
    _min = -_max / 2;
    _background->UpdateSprite();
    _knob->UpdateSprite();
    MoveKnob(0);
}

void UISlider_Custom::OnScroll(const ScrollList& list) {
    MoveKnob(list.ScrollPosition());
}

void UISlider_Custom::MoveKnob(float position) {
    Vector3& place = _knob->Object().localPosition;
    (_orientation == ListOrientation::Vertical ? place.y : place.x) = _min + Clamp01(position) * _max;
}

void UISlider_Custom::Fields(FieldList& field) {
    field("margin", _margin);
}

}  // namespace gh
