#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "features/tutorials/ExplainState.h"

namespace gh {

// What somebody says before the player taps on.
struct ExplainScript {
    int32_t dialog_id = 0, next_id = 0;  // A next id of 0 ends the page; otherwise the next line follows.
    std::string npc_id;                  // The speaker, who has a name and a portrait.
    int32_t screenshot_id = 0;           // A picture that explains; 0 for none.
    std::string emotion_id, text_id;

    bool IsExistNextScript() const { return next_id != 0; }
};

struct ExplainScene {
    std::vector<ExplainScript> scripts;
    size_t currentScriptIndex = 0;

    const ExplainScript& CurScript() const { return scripts.at(currentScriptIndex); }
};

// The pages of the explain popup. Their order in the file is that of EXPLAIN_STATE.
struct ExplainDialog {
    std::vector<ExplainScene> scenes;
    size_t currentSceneIndex = 0;

    static ExplainDialog Parse(std::string_view file);

    ExplainScene& CurScene() { return scenes.at(currentSceneIndex); }
    const ExplainScene& CurScene() const { return scenes.at(currentSceneIndex); }
};

}  // namespace gh
