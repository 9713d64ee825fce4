#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/codes/Bytes.h"

namespace gh {

// What a client asks.
struct HttpCall {
    std::string method = "GET";
    std::string address;  // "https://host:port/path?query"
    std::string contentType;
    Bytes body;

    std::string Path() const;  // decoded, without the query: "/path"
};

// What a stand-in server answers.
struct HttpAnswer {
    enum class Fault {
        None,
        CutShort,  // announces the whole body, sends half of it and hangs up
        Drop,      // hangs up without a word
        Silence,   // keeps the client waiting for ever
    };

    Bytes body;
    int status = 200;
    float delay = 0;  // seconds
    Fault fault = Fault::None;
};

using HttpHandler = std::function<HttpAnswer(const HttpCall&)>;

using HttpForm = std::vector<std::pair<std::string, std::string>>;

// Percent-encodes all but letters, digits and "-._~".
std::string UrlEncode(std::string_view text);
std::string UrlDecode(std::string_view text);
std::string EncodeForm(const HttpForm& form);
HttpForm DecodeForm(std::string_view text);

}  // namespace gh
