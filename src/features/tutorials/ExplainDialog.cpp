#include "features/tutorials/ExplainDialog.h"

#include <utility>

#include "engine/text/Parse.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

ExplainScript ReadScript(const std::string& line) {
    ExplainScript script;
    const std::vector<std::string> columns = Strings::Split(line, '|');
    const auto text = [&](size_t column) {
        return column < columns.size() ? Strings::Replace(columns[column], "\\n", "\n") : std::string();
    };
    const auto number = [&](size_t column) { return TryParseNumber<int32_t>(text(column)).value_or(0); };
    script.dialog_id = number(0);
    script.next_id = number(1);
    script.npc_id = text(2);
    script.screenshot_id = number(3);
    script.emotion_id = text(4);
    script.text_id = text(5);
    return script;
}

}  // namespace

// A page that no line ends is dropped.
ExplainDialog ExplainDialog::Parse(std::string_view file) {
    ExplainDialog dialog;
    ExplainScene scene;
    std::vector<std::string> lines = Strings::Lines(file);
    if (!lines.empty()) lines.erase(lines.begin());  // The names of the columns.
    for (const std::string& line : lines) {
        scene.scripts.push_back(ReadScript(line));
        if (!scene.scripts.back().IsExistNextScript()) dialog.scenes.push_back(std::exchange(scene, {}));
    }
    return dialog;
}

}  // namespace gh
