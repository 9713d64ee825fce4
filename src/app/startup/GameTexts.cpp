#include "app/startup/GameTexts.h"

#include "app/Game.h"
#include "data/RowTexts.h"
#include "features/chat/Emoticon.h"
#include "features/guides/GameGuideDB.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/social/screens/PostPopupState.h"
#include "features/summons/screens/UnitdetailinfoState.h"
#include "features/tutorials/screens/ExplainPopupState.h"
#include "net/QFNetErrorCode.h"
#include "ui/LanguageCode.h"
#include "ui/TextTable.h"

namespace gh {
namespace {

// In English when it has not been translated.
TextTable LoadTable(std::string_view path, std::string_view languageCode) {
    TextTable table;
    if (!table.LoadFromCSV(path, languageCode)) table.LoadFromCSV(path, LanguageCode::GetDefaultLanCode());
    return table;
}

}  // namespace

void LoadGameTexts(std::string_view languageCode) {
    QFNetErrorCode::Init(LoadTable("Texts/error_str", languageCode));
    Game::m_bossNameTable() = LoadTable("Texts/boss_talk_str", languageCode);
    FillRowTexts(Game::RSC(), languageCode);

    PostPopupState::InitMsgDic(languageCode);
    Emoticon::Init();
    Game::Popup<ExplainPopupState>().ParserExplainData();
    Game::Popup<ExplainPopupState>().ParserExplainText();
    Game::gameGuideDB().Init();
    Game::Popup<HelpPopupState>().InitTextTable();
    Game::Popup<UnitdetailinfoState>().InitTextTable();
}

}  // namespace gh
