/*
 * Numbers the layers by their order in content/layers.txt and looks names up in that list, which
 * PerRun keeps.
 */
#include "engine/scene/Layers.h"

#include <algorithm>
#include <fstream>
#include <string>
#include <vector>

#include "engine/base/Folders.h"
#include "engine/base/PerRun.h"

namespace gh {
namespace {

struct LayerNames : std::vector<std::string> {
    LayerNames() {
        std::ifstream file(Folders::Get().content / "layers.txt");
        // A line that starts with # takes no number, but an empty one does: "A", "#b", "", "C"
        // makes C number 2. The limit of 32 matches the bits of a LayerMask.
        for (std::string line; size() < 32 && std::getline(file, line);) {
            if (!line.starts_with('#')) push_back(line);
        }
    }
};

}  // namespace

int NameToLayer(std::string_view name) {
    const auto& names = PerRun<LayerNames>();
    const auto found = std::ranges::find(names, name);
    return found == names.end() ? -1 : static_cast<int>(found - names.begin());
}

LayerMask MaskOf(std::string_view layerName) {
    return MaskOf(NameToLayer(layerName));
}

}  // namespace gh
