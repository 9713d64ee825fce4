#pragma once

#include <cstdint>
#include <string>

#include "engine/text/JSONObject.h"
#include "net/ServerType.h"

namespace gh {

// A request that the server has refused. It keeps what a dialog's button or a later reply needs to know of the request,
// which is released as soon as the error has been handled.
struct ServerError {
    std::string api;
    int32_t code = 0;
    SERVER_TYPE server = SERVER_TYPE::DEFAULT_SERVER;
    JSONObject reqdata;
    int errorsBefore = 0;  // As in QFNetResult.
};

}  // namespace gh
