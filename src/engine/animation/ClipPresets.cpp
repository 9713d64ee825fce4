/*
 * Holds a fixed table of named motions and looks them up by name. KeyTrack::Read splits the keys
 * it gets at the blanks and makes one track of each part, so no blank may stand inside a part.
 */
#include "engine/animation/ClipPresets.h"

#include <algorithm>

namespace gh {
namespace {

// In the keys, > leads straight to the next value and ~ leads there eased, while @ gives the
// moment as a share of the period. The pop row thus grows evenly from 0.85 to 1.03 until 60%,
// which is 0.3 seconds into a clip of 0.5, and then eases to 1 at the end.
struct PresetRow {
    std::string_view name, keys;
};

// They only set the pose, so each suits any object wherever that stands. Figures look along +x.
constexpr PresetRow kPresetRows[] = {
    {"pop", "grow=0.85>1.03@60%~1"},
    {"popIn", "grow=0>1.15@60%~1"},
    {"popOut", "grow=1~1.1@30%>0"},
    {"stamp", "grow=2.5>0.92@70%~1 fade=0>1@50%"},
    {"unfold", "grow=1,0~1,1"},
    {"fadeIn", "fade=0>1"},
    {"fadeOut", "fade=1>0"},
    {"slideIn", "move=0,-80~0,0 fade=0>1@60%"},
    {"slideOut", "move=0,0~0,-80 fade=1@40%>0"},
    {"fromLeft", "move=-1200,0>-150,0@50%~0,0"},
    {"fromRight", "move=1200,0>150,0@50%~0,0"},
    {"fromTop", "move=0,800>0,100@50%~0,0"},
    {"fromBottom", "move=0,-800>0,-100@50%~0,0"},
    {"rise", "move=0,0>0,45@25%>0,80 grow=0.6>1.2@12%~1@25% fade=1@65%>0"},
    {"punch", "move=0,0>0,30@20%>0,60 grow=2.6>1.35@15%~1.5@25% flash=1>0@20% fade=1@70%>0"},
    {"shake", "move=0,0>-9,5>8,-6>-6,-3>4,4>-2,-1>0,0"},
    {"pulse", "grow=1~1.1~1"},
    {"blink", "fade=1~0.3~1"},
    {"hover", "move=0,0~0,12~0,0"},
    {"twirl", "spin=0>-360"},

    {"bob", "grow=1,1~0.98,1.05~1,1"},
    {"walk", "move=0,0~0,9~0,0~0,9~0,0 spin=-4~4~-4"},
    {"lunge", "move=0,0~-18,0@25%>70,10@42%~60,0@60%~0,0 spin=0~10@25%>-18@42%~-12@60%~0"},
    {"cast", "move=0,0~0,26@40%~0,26@65%~0,0 grow=1~1.15@40%~1.15@65%~1 flash=0~0.45@50%~0"},
    {"flinch", "move=0,0>-24,0@15%~0,0 spin=0>14@15%~0 flash=0.8>0@50%"},
    {"fall", "spin=0~-8@15%>86@60%~78@75%~86 move=0,0>20,38@60% tint=#FFFFFF>#A0A0A0"},
    {"cheer", "move=0,0~0,40~0,0 grow=1.06,0.92~0.96,1.06~1.06,0.92"},
    {"dizzy", "spin=-9~9~-9"},
    {"appear", "move=0,160>0,0@55% grow=0.8,1.2>0.8,1.2@50%>1.15,0.8@65%~1,1 fade=0>1@30%"},
};

}  // namespace

std::string_view ClipPreset(std::string_view name) {
    // The first row of that name wins. The views point into string literals, so a caller may keep
    // them.
    const PresetRow* found = std::ranges::find(kPresetRows, name, &PresetRow::name);
    return found == std::end(kPresetRows) ? "" : found->keys;
}

}  // namespace gh
