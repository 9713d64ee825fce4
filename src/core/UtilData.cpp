#include "core/UtilData.h"

#include <algorithm>

#include "app/AssetBundleManager.h"
#include "app/ContentsManager.h"
#include "app/Game.h"
#include "data/schema/ClientRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PlayerRows.h"
#include "engine/assets/TextAsset.h"
#include "engine/text/Strings.h"

namespace gh::Util {

int32_t UpdateFunctionValue(std::string_view func_name) {
    const UpdateFunctionControlProtocol* switches = Game::ghRSC ? Game::ghRSC->update_function_control.Get() : nullptr;
    const int32_t value = switches ? switches->GetFunctionValue(func_name) : -1;
    return value == -1 ? 1 : value;
}

int32_t GetUserLevelByTotalExp(int32_t exp) {
    const std::vector<UserLevel>& levels = Game::RSC().user_level->list;
    const auto level = std::ranges::find_if(levels, [exp](const UserLevel& row) {
        return int64_t{row.exp_floor_this_level} + row.exp_for_next_level > exp;
    });
    return static_cast<int32_t>(level - levels.begin()) + 1;
}

std::optional<std::vector<std::string>> ReadStringArrayFromTextFile(std::string_view path) {
    const std::string name = AssetBundleManager::GetBundleObjectName(path, AssetBundleManager::TXT);
    const auto asset = ContentsManager::LoadExcepted<TextAsset>("Texts/", name, true);
    if (!asset) return std::nullopt;
    auto lines = Strings::Lines(asset->Text());
    ContentsManager::UnloadAsset(asset);
    return lines;
}

}  // namespace gh::Util
