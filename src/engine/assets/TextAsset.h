#pragma once

#include <string>
#include <utility>

#include "engine/assets/Asset.h"
#include "engine/codes/Bytes.h"

namespace gh {

// A text, a table or raw data.
class TextAsset : public Asset {
public:
    Bytes bytes;

    explicit TextAsset(Bytes content = {}) : bytes(std::move(content)) {}

    std::string Text() const;  // As UTF-8, without a byte-order mark.
};

}  // namespace gh
