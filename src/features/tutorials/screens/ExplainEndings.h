#pragma once

#include "features/tutorials/ExplainState.h"

// What follows a page that no lesson has opened: the next one, a record of the tutorial, or the fight.
namespace gh::ExplainEndings {

void Follow(EXPLAIN_STATE page);

}  // namespace gh::ExplainEndings
