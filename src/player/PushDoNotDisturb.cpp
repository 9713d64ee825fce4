/*
 * Turns the quiet window into a JSON block and back; the switch is stored as 1 or 0, and only 1
 * reads as on.
 */
#include "player/PushDoNotDisturb.h"

#include "engine/text/JSONObject.h"

namespace gh {

JSONObject PushDoNotDisturb::GetData() const {
    return JSONObject::Object({{"dnd_on", dnd_on ? 1 : 0}, {"start_time", startTime}, {"interval", interval}});
}

void PushDoNotDisturb::SetData(JSONRef block) {
    if (block.IsNull()) return;
    *this = {block["dnd_on"].Int32() == 1, block["start_time"].Int32(), block["interval"].Int32()};
}

}  // namespace gh
