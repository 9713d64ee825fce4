#include "net/BackwardCompatibilityBits.h"

#include "data/GameCachePath.h"
#include "engine/base/Log.h"
#include "engine/io/Files.h"
#include "engine/text/JSONObject.h"
#include "net/BackwardCompatibility.h"
#include "net/PacketSecurity.h"
#include "net/QFSecManager.h"

namespace gh {

void BackwardCompatibilityBits::Load() {
    std::optional<std::string> file;
    Guarded("reading the version bits",
            [&] { file = Files::ReadText(GameCachePath::GameDataPath_BackwardCompatibility()); });
    const auto text = PacketSecurity::Decrypt(file.value_or(""), QFSecManager::aes_key);
    const JSONObject stored = JSONObject::Parse(text.value_or(""));
    if (stored[RESTART_BIT] && stored[NORMAL_BIT]) {
        restart_bit = stored[RESTART_BIT].Int32();
        normal_bit = stored[NORMAL_BIT].Int32();
    } else {
        Init();
        Save();
    }
}

// A full disk must not cost the player the reply or the dialog; the server tells its bits again at the next start.
void BackwardCompatibilityBits::Save() const {
    const auto bits = JSONObject::Object({{RESTART_BIT, restart_bit}, {NORMAL_BIT, normal_bit}});
    Guarded("saving the version bits", [&] {
        Files::WriteText(GameCachePath::GameDataPath_BackwardCompatibility(),
                         PacketSecurity::Encrypt(bits.Print(), QFSecManager::aes_key));
    });
}

void BackwardCompatibilityBits::Init() {
    restart_bit = BackwardCompatibility::restart_bit;
    normal_bit = BackwardCompatibility::normal_bit;
}

void BackwardCompatibilityBits::Mirror(const BackwardCompatibilityBits& mirror_bits) {
    restart_bit = mirror_bits.restart_bit;
    normal_bit = mirror_bits.normal_bit;
}

void BackwardCompatibilityBits::SetBits(int32_t ramify, int32_t restart, int32_t normal) {
    *this = {ramify, restart, normal};
}

int BackwardCompatibilityBits::CompareTo(const BackwardCompatibilityBits& obj) const {
    return ramify_bit == obj.ramify_bit && restart_bit == obj.restart_bit && normal_bit == obj.normal_bit ? 0 : -1;
}

}  // namespace gh
