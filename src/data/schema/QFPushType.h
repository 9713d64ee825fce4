#pragma once

namespace gh {

// How a local notification is registered.
struct QFPushType {
    enum class REGISTER_TYPE { LIMIT_PUSH_TIME = 0, NONE_PUSH_TIME = 1 };

    void Fields(auto&) {}
};

}  // namespace gh
