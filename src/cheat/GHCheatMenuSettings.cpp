/*
 * Fills the settings from the resource on construction and hands out that object; if the file is
 * missing, cannot be parsed or holds no JSON object, the members keep their defaults.
 */
#include "cheat/GHCheatMenuSettings.h"

#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/PerRun.h"
#include "engine/text/JSONRecord.h"

namespace gh {
namespace {

struct LoadedSettings : GHCheatMenuSettings {
    LoadedSettings() {
        const auto file = Resources::LoadOptional<TextAsset>("Glimmerhold Cheat");
        const auto json = file ? JSONObject::TryParse(file->Text()) : std::nullopt;
        if (json && json->IsObject()) ReadJSON(*json, static_cast<GHCheatMenuSettings&>(*this));
    }
};

}  // namespace

GHCheatMenuSettings& GHCheatMenuSettings::Instance() {
    return PerRun<LoadedSettings>();
}

}  // namespace gh
