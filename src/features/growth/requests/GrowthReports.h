#pragma once

#include <initializer_list>

#include "data/schema/QuestRows.h"
#include "engine/text/JSONObject.h"

namespace gh {

class QFUnitInstance;
class QFNetResult;

// What the replies about a hero's growth have in common.
namespace GrowthReports {

// The legend event goes on, and the village forgets its note about the collection.
void ReadEvents(JSONRef reply, QFNetResult& netResult);

// Counts if the present quest of that category is one of these, and asks for such a hero.
void ReportBeginnerQuest(BeginnerQuest::CATEGORY category, std::initializer_list<BeginnerQuest::QUEST_TYPE> types,
                         const QFUnitInstance& hero);

}  // namespace GrowthReports
}  // namespace gh
