#include "features/summons/HeroLines.h"

#include "engine/base/PerRun.h"
#include "ui/TextTable.h"

namespace gh {

HeroLines& HeroLines::Instance() {
    return PerRun<HeroLines>();
}

void HeroLines::Load(std::string_view languageCode) {
    TextTable table;
    if (!table.LoadFromCSV("Texts/unit_script_str", languageCode, /*isExcepted=*/true)) return;
    lines_.clear();
    for (const std::string& key : table.GetKey()) lines_[std::atoi(key.c_str())].push_back(table.Get(key));
}

std::string_view HeroLines::Of(int32_t imgId, int index) const {
    const auto found = lines_.find(imgId);
    return found == lines_.end() ? "" : std::string_view(found->second[index % found->second.size()]);
}

}  // namespace gh
