#include "support/ScreenClips.h"

#include <regex>
#include <set>
#include <vector>

#include "engine/animation/Animation.h"
#include "engine/text/Strings.h"

namespace gh {

std::string TakeScreenClips() {
    static const std::regex common("idle|walk|(cheer|select|B_|ToastPopup_).*|Open");
    std::set<std::string> clips;
    for (const std::string& clip : Animation::TakePlayed()) {
        if (!std::regex_match(clip, common)) clips.insert(clip);
    }
    return clips.empty() ? "" : "    plays " + Strings::Join(std::vector(clips.begin(), clips.end()), ", ") + "\n";
}

}  // namespace gh
