/*
 * Converts between a number dictionary and a JSON object, whose member names are the keys written
 * as text.
 */
#include "player/NumberedMembers.h"

#include <string>

#include "engine/text/Parse.h"

namespace gh {

JSONObject ToNumberedMembers(const NumbersByNumber& numbers) {
    auto object = JSONObject::Object();
    for (const auto& entry : numbers) object.AddField(std::to_string(entry.Key), entry.Value);
    return object;
}

// Does not clear the dictionary first, so entries that the object lacks stay.
void ReadNumberedMembers(JSONRef object, NumbersByNumber& numbers) {
    for (const auto [name, value] : object.Members()) {
        if (const auto key = TryParseNumber<int32_t>(name)) numbers.Add(*key, value.Int64());
    }
}

}  // namespace gh
