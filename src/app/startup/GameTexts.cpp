#include "app/startup/GameTexts.h"

#include "app/Game.h"
#include "data/RowTexts.h"
#include "features/chat/Emoticon.h"
#include "features/guides/GameGuideDB.h"
#include "features/guides/HelpBook.h"
#include "features/social/screens/PostPopupState.h"
#include "features/summons/screens/UnitdetailinfoState.h"
#include "features/tutorials/screens/ExplainPopupState.h"
#include "net/QFNetErrorCode.h"
#include "ui/TextTable.h"

namespace gh {
void LoadGameTexts(std::string_view languageCode) {
    QFNetErrorCode::Init(TextTable::InLanguage("Texts/error_str", languageCode));
    Game::m_bossNameTable() = TextTable::InLanguage("Texts/boss_talk_str", languageCode);
    FillRowTexts(Game::RSC(), languageCode);

    PostPopupState::InitMsgDic(languageCode);
    Emoticon::Init();
    Game::Popup<ExplainPopupState>().ParserExplainData();
    Game::Popup<ExplainPopupState>().ParserExplainText();
    Game::gameGuideDB().Init();
    HelpBook::Instance().InitTextTable(languageCode);
    Game::Popup<UnitdetailinfoState>().InitTextTable();
}

}  // namespace gh
