#include "core/UtilDevice.h"

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/device/Application.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/view/Texture.h"
#include "net/QFNetwork.h"
#include "net/QFReqWriteClientLog.h"
#include "platform/NativeBridgeInterface.h"

namespace gh::Util {
namespace {

constexpr int32_t kKilo = 1024;

struct MemoryInfo {
    std::string name;
    int32_t size = 0;  // KiB
};

std::vector<MemoryInfo> TexturesLargestFirst() {
    std::vector<MemoryInfo> textures;
    for (const auto& texture : Texture::AllLoaded()) {
        textures.push_back({texture->name, static_cast<int32_t>(texture->MemorySize() / kKilo)});
    }
    std::ranges::sort(textures, std::greater(), &MemoryInfo::size);
    return textures;
}

std::string WholeMegabytes(int64_t kibibytes) {
    return Format("{0:00}MBytes", kibibytes / kKilo);
}

}  // namespace

int32_t GetSDKLevel() {
    constexpr size_t kDigits = 3;
    const std::string description = Application::OperatingSystem();
    const size_t dash = description.find('-');
    return TryParseNumber<int32_t>(description.substr(dash == std::string::npos ? 0 : dash + 1, kDigits)).value_or(0);
}

std::string Clipboard() {
    return NativeBridgeInterface::getInstance().GetClipboard();
}

void SetClipboard(std::string_view text) {
    NativeBridgeInterface::getInstance().SetClipboard(text);
}

std::string GetMemoryUsage() {
    return Format("{0:F1}/{1:F1} MB", NativeBridgeInterface::getInstance().getMemoryUsage(),
                  Application::SystemMemoryMegabytes());
}

std::string GetMemorySize(int32_t size) {
    return size < kKilo ? Format("{0:F1}KBytes", size) : Format("{0:F1}MBytes", static_cast<float>(size) / kKilo);
}

void GetMemoryStatus() {
    JSONObject listed = JSONObject::Array();
    int64_t total = 0;
    for (const auto& [name, size] : TexturesLargestFirst()) {
        if (size > 1) listed.Add(JSONObject::Object({{"Name", name}, {"Memory", GetMemorySize(size)}}));
        total += size;
    }
    // The report has places for a heap and its used part; the process's own memory stands for both.
    const std::string heap = WholeMegabytes(Application::PrivateMemoryBytes() / kKilo);
    QFNetwork::RequestPacket<QFReqWriteClientLog>(QFReqWriteClientLog::CLIENT_LOG_TYPE::MEMORY_STATUS,
                                                  JSONObject::Object({{"Total Texture", WholeMegabytes(total)},
                                                                      {"Total MonoHeap", heap},
                                                                      {"Total MonoUsed", heap},
                                                                      {"Texture2Ds", listed}}));
}

}  // namespace gh::Util
