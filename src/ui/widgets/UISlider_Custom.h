#pragma once

#include "engine/controls/ScrollList.h"
#include "engine/scene/Component.h"

namespace gh {

class BTSprite;

// Shows how far a list is scrolled: a BTSprite with the child "knob". A list with `customIndicator` gets one by itself,
// or uses the one that it names with `indicator=`.
class UISlider_Custom : public Component {
public:
    // For UIManager::updateIndicator: shows the list's slider while there is something to scroll.
    static void UpdateSliderOf(ScrollList& list);
    static UISlider_Custom* AutomaticSliderOf(const ScrollList& list);  // None until the list has needed it.

    void Init(ScrollList& list);        // At the list's right or upper edge, in the sizes that the list gives.
    void ForcedInit(ScrollList& list);  // Where and as large as its template has it.

    void Fields(FieldList& field) override;

private:
    void Bind(ScrollList& list);
    void Place(const ScrollList& list);
    void Measure(const ScrollList& list);
    void OnScroll(const ScrollList& list);
    void MoveKnob(float position);

    Ref<BTSprite> _background, _knob;
    float _min = 0;  // The knob's place at position 0,
    float _max = 0;  // and its way from there to position 1.
    float _margin = 8;
    ListOrientation _orientation = ListOrientation::Vertical;
};

}  // namespace gh
