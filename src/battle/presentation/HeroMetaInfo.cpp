/*
 * Converts the record from and to JSON without naming any field here.
 */
#include "battle/presentation/HeroMetaInfo.h"

#include "engine/text/JSONRecord.h"

namespace gh {

HeroMetaInfo::HeroMetaInfo(JSONRef json) {
    ReadJSON(json, *this);
}

JSONObject HeroMetaInfo::getJSON() const {
    return ToJSON(*this);
}

}  // namespace gh
