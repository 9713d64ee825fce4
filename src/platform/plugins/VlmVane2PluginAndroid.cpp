#include "platform/plugins/VlmVane2PluginAndroid.h"

#include <string>

#include "engine/base/PerRun.h"

namespace gh {

VlmVane2PluginAndroid& VlmVane::plugin() {
    return PerRun<VlmVane2PluginAndroid>();
}

ErrorCode IVlmVane2Plugin::Initialize() {
    vane = FetchController();
    return Call("Initialize", VlmVane::APP_ID, VlmVane::GAME_INDEX, VlmVane::USE_TEST_SERVER);
}

ErrorCode IVlmVane2Plugin::InitializeEx() {
    vane = FetchController();
    return Call("InitializeEx", VlmVane::APP_ID, VlmVane::SERVER_STATE);
}

AndroidObject VlmVane2PluginAndroid::FetchController() const {
    return Android::Class(std::string(VlmVane::MAIN_ACTIVITY_NAME)).Field<AndroidObject>(JavaNames::kAccountField);
}

}  // namespace gh
