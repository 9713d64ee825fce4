#pragma once

#include <cstddef>
#include <string>

#include "features/tutorials/ExplainDialog.h"
#include "ui/PopupState.h"
#include "ui/TextTable.h"

namespace gh {

class Animation;

// The dialogues in which somebody leads the player through a tutorial. GameUI::OpenExplainPopup opens one of their
// pages. Each line is typed out; a tap shows it whole, and the next one leads on.
class ExplainPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EXPLAIN_POPUP;
    using EXPLAIN_STATE = gh::EXPLAIN_STATE;

    // --- What all pages say; read once.
    void ParserExplainData();
    void ParserExplainText();

    void SetExplainState(EXPLAIN_STATE state);  // At its first line.
    EXPLAIN_STATE ExplainState() const { return explain_state; }
    Ref<GameObject> subject;   // Of the next page, unless a pointer marks it.
    float HiddenArea() const;  // How much of it lies under the box.
    const ExplainScene& CurExplainScene() const { return explainDialog.CurScene(); }
    std::string CurText() const;

    // After a page that was shown at a wave: the bonus monster is explained, or the fight goes on.
    static void CheckBonusMonster();

    void Start() override;
    void End() override;
    void OnTop() override;
    void InputListener() override;
    void OnPressBackKey() override {}

private:
    const ExplainScript& Script() const { return CurExplainScene().CurScript(); }
    void PlaceBox() const;
    void ShowLine(bool isNewSpeaker);
    std::string InWords() const;
    void SetNpc(bool isAnimation);
    Routine BringPortrait(std::string speaker);
    void SetEmotion();
    void SetScreenshot();

    bool IsTyping() const { return typed_ < dialogueStr.size(); }
    void CharacterEnumerator();
    void HaltCharacterEnumeration();
    void GoOn();
    void EndProcess();

    EXPLAIN_STATE explain_state{};
    ExplainDialog explainDialog;
    TextTable explainTextDataTable;

    std::string dialogueStr;
    size_t typed_ = 0;  // So much of it is shown.
    float CharacterEnumeratorLoadTime = 0;
    RoutineHandle entrance_;
    Ref<Animation> portrait_;
    bool hasCome_ = false;  // The speaker.
};

}  // namespace gh
