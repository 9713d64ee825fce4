/*
 * Works out how much of a bar is drawn: FilledShare turns a value of 1.5 into 1 and NaN into 0.
 */
#include "engine/controls/ProgressBar.h"

#include <cmath>

#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<ProgressBar> registered("bar");

}  // namespace

float ProgressBar::FilledShare() const {
    return std::isnan(value) ? 0 : Clamp01(value);
}

void ProgressBar::Fields(FieldList& field) {
    SpriteControl::Fields(field);
    field("value", value);
    field("bare", bare);
}

}  // namespace gh
