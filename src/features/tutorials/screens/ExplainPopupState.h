#pragma once

#include "engine/base/Pending.h"
#include "features/tutorials/ExplainState.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The dialogues in which the tutorials explain the game.
class ExplainPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EXPLAIN_POPUP;

    void ParserExplainData() { Pending("ExplainPopupState::ParserExplainData"); }
    void ParserExplainText() { Pending("ExplainPopupState::ParserExplainText"); }

    using EXPLAIN_STATE = gh::EXPLAIN_STATE;
    void SetExplainState(EXPLAIN_STATE state) { Pending("ExplainPopupState::SetExplainState", state); }
};

inline const PopupClass<ExplainPopupState> kExplainPopupClass;

}  // namespace gh
