#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/text/JSONObject.h"
#include "net/ServerType.h"

namespace gh {

class QFNetResult;

// A request that the server has refused. It keeps what a dialog's button or a later reply needs to know of the request,
// which is released as soon as the error has been handled.
struct ServerError {
    std::string api;
    int32_t code = 0;
    SERVER_TYPE server = SERVER_TYPE::DEFAULT_SERVER;
    JSONObject reqdata;
    int32_t deed = 0;  // These two as in QFNetResult.
    bool isRetried = false;
    bool isTold = false;                   // The player has heard of it.
    std::shared_ptr<QFNetResult> request;  // What is left of it once it is over.
    int32_t purchasesBefore = 0;           // Of the package that it was to buy.
};

}  // namespace gh
