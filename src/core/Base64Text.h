#pragma once

#include <string>

#include "core/UtilText.h"
#include "engine/base/Error.h"
#include "engine/text/JSONObject.h"

namespace gh {

// What players write travels in Base64; this form is for the lists of fields of records (engine/text/JSONRecord.h). A
// text that cannot be read stays empty, so that the others can be.
struct AsBase64 {
    std::string& field;

    void Read(JSONRef json) const {
        try {
            field = Util::Base64Decode(json.Str());
        } catch (const FormatError&) {
            field.clear();
        }
    }
    JSONObject Write() const { return Util::Base64Encode(field); }
};

}  // namespace gh
