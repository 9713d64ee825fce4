/*
 * Gathers the names of played clips and tells them in one line, sorted and without repeats because
 * a set holds them. Take reads once more before it empties the set.
 */
#include "support/ScreenClips.h"

#include <regex>
#include <utility>
#include <vector>

#include "engine/animation/Animation.h"
#include "engine/text/Strings.h"

namespace gh {

std::string TakeScreenClips() {
    return ScreenClips().Take();
}

void ScreenClips::Read() {
    // The whole name must match: "Open" is dropped, "OpenShop" stays.
    static const std::regex common("(idle|walk|cheer|select|B_|ToastPopup_).*|Open");
    for (const std::string& clip : Animation::TakePlayed()) {
        if (!std::regex_match(clip, common)) clips_.insert(clip);
    }
}

std::string ScreenClips::Take() {
    Read();
    const auto clips = std::exchange(clips_, {});
    return clips.empty() ? "" : "    plays " + Strings::Join(std::vector(clips.begin(), clips.end()), ", ") + "\n";
}

}  // namespace gh
