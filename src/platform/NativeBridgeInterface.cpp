#include "platform/NativeBridgeInterface.h"

#include "engine/base/PerRun.h"
#include "engine/device/Application.h"
#include "engine/text/JSONObject.h"
#include "platform/plugins/VlmVane.h"

namespace gh {

NativeInterface& NativeBridgeInterface::getInstance() {
    return PerRun<NativeBridgeInterface>();
}

std::string NativeBridgeInterface::getBundleID() {
    return std::string(VlmVane::APP_ID);
}

int64_t NativeBridgeInterface::getMemoryUsage() {
    return Application::PrivateMemoryBytes() / (1024 * 1024);
}

EdgeInsets NativeBridgeInterface::GetSafetyArea() {
    const auto insets = JSONObject::Parse(jObject.Call<std::string>("GetSafetyArea"));
    const auto inset = [&](std::string_view edge) { return static_cast<float>(insets[edge].Int64()); };
    return {inset("top"), inset("left"), inset("bottom"), inset("right")};
}

void NativeBridgeInterface::DeviceVibrate() {
    if (!jObject.Call<bool>("DeviceVibrate")) Application::Vibrate();
}

}  // namespace gh
