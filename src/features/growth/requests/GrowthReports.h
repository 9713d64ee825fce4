#pragma once

#include "engine/text/JSONObject.h"

namespace gh {

class QFNetResult;

// What the replies about a hero's growth have in common.
namespace GrowthReports {

// The legend event goes on, and the village forgets its note about the collection.
void ReadEvents(JSONRef reply, QFNetResult& netResult);

}  // namespace GrowthReports
}  // namespace gh
