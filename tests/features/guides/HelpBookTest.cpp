// The help book: what its table means, and the book as the player leafs through it.

#include "features/guides/HelpBook.h"

#include <gmock/gmock.h>

#include "app/Game.h"
#include "core/UtilUI.h"
#include "engine/base/Missing.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "engine/device/Screen.h"
#include "engine/display/Painter.h"
#include "engine/text/Format.h"
#include "features/guides/screens/HelpPopupState.h"
#include "support/Blemishes.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

using HelpBookTest = EngineTest;

TEST_F(HelpBookTest, TakesItsOrderFromTheKeys) {
    TextTable table;
    ASSERT_TRUE(
        table.LoadFromText("KEY|ENG\n"
                           "Help_List|Help\n"
                           "003.Pet_Info_t|Comes before its menu\n"
                           "Hero|Heroes\n"
                           "Hero_PowerUp|Power up\n"
                           "001.Hero_PowerUp_t|Old title\n"
                           "001.Hero_PowerUp_l_1|One\n"
                           "001.Hero_PowerUp_l_2|Two\n"
                           "002.Hero_PowerUp_b|Below\n"
                           "GuildBattle_Info|Never\n"
                           "1.GuildBattle_Info_t|Never\n"
                           "NONE|Never\n"
                           "001Hero_Evolve_t|Without a dot\n"
                           "001.Hero_Evolve_t_1_2|Too long\n",
                           "ENG"));
    HelpBook book;
    book.Take(table);
    std::vector<std::string> told;
    for (const auto& category : book.Categories()) {
        for (const auto& menu : category.menus) {
            for (const auto& page : menu.pages)
                told.push_back(Format("{0} {1} {2} {3}{4} {5}", category.name, menu.title, page.page, page.titleTop,
                                      page.titleBottom, page.contentsList.size()));
        }
    }
    EXPECT_THAT(told, ElementsAre("Pet Pet_Info 003.Pet_Info 003.Pet_Info_t 0",
                                  "Hero Hero_PowerUp 001.Hero_PowerUp 001.Hero_PowerUp_t 2",
                                  "Hero Hero_PowerUp 002.Hero_PowerUp 002.Hero_PowerUp_b 0"));
    EXPECT_EQ(book.GetHelpText("Pet"), "Pet") << "a category without words of its own";
}

TEST_F(HelpBookTest, KnowsTheMenusByTheirNames) {
    EXPECT_EQ(HelpMenuNamed("Rune_Slot"), HelpMenu::Rune_Slot);
    EXPECT_EQ(HelpMenuNamed("rune_slot"), HelpMenu::None);
    EXPECT_EQ(HelpMenuNamed(""), HelpMenu::None);
    EXPECT_EQ(NameOf(HelpMenu::Equip_Transcend), "Equip_Transcend");
    for (const auto noMenu : {HelpMenu::None, HelpMenu::All, HelpMenu{20}, HelpMenu{65}}) EXPECT_EQ(NameOf(noMenu), "");
}

class HelpPopupTest : public SeasonedTest {
protected:
    HelpPopupTest() { Enter(Game::PLAY_STATE); }

    static void TapAndWait(std::string_view control) {
        Tap(control);
        RunFor(0.6);
    }
};

TEST_F(HelpPopupTest, LeadsFromTheListThroughMenusAndPagesAndBack) {
    HelpPopupState::OnOpen(HelpMenu::All);
    RunFor(0.5);
    TapAndWait("Pets");
    EXPECT_THAT(ScreenText(), HasSubstr("Where pets come from"));
    EXPECT_FALSE(CanTap("Button_Left") || CanTap("Button_Right")) << "the menu has one page";

    TapAndWait("What pets do");
    EXPECT_THAT(ScreenText(), HasSubstr("All your pets help your heroes"));
    TapAndWait("Button_Right");
    EXPECT_THAT(ScreenText(), HasSubstr("The pet of a party gives more"));
    TapAndWait("ScrollList_PageCnt/Rows/2");
    EXPECT_THAT(ScreenText(), HasSubstr("Leaders walk in your village"));
    EXPECT_FALSE(CanTap("Button_Right"));

    TapAndWait("Popup_HelpUI/00_Button_Close");
    EXPECT_TRUE(CanTap("Runes")) << "the book began with the list";
    TapAndWait("Effects of skills");
    EXPECT_THAT(ScreenText(), HasSubstr("Lasting damage (chosen)"));
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Who cannot act (chosen)"))) << "it has the row of what was chosen before";
    TapAndWait("Popup_HelpUI/00_Button_Close");
    TapAndWait("Popup_HelpList/00_Button_Close");
    EXPECT_FALSE(Game::Popup<HelpPopupState>().IsOpen());

    HelpPopupState::OnOpen(HelpMenu::Hero_Evolve, /*isShortcut=*/true);
    RunFor(0.5);
    EXPECT_THAT(ScreenText(), HasSubstr("Two heroes make one with a star more"));
    EXPECT_FALSE(CanTap("00_Button_Back"));
    HelpPopupState::OnOpen(HelpMenu::Pet_Info);
    EXPECT_THAT(ScreenText(), HasSubstr("Two heroes make one with a star more")) << "an open book stays as it is";
    TapAndWait("Popup_HelpUI/00_Button_Close");
    EXPECT_FALSE(Game::Popup<HelpPopupState>().IsOpen());
}

// On the narrowest screen, where nobody should have to scroll for the last line. With HELP_PICTURES set to a folder, a
// picture of each page goes there.
TEST_F(HelpPopupTest, ExplainsEveryMenuWithWordsAndPictures) {
    Screen::SetSize(1024, 768);
    for (int32_t number = 0; number <= static_cast<int32_t>(HelpMenu::Equip_Transcend); ++number) {
        const HelpMenu menu{number};
        if (NameOf(menu).empty()) continue;
        SCOPED_TRACE(NameOf(menu));
        HelpPopupState::OnOpen(menu);
        RunFor(0.5);
        ASSERT_TRUE(Game::Popup<HelpPopupState>().IsOpen());
        for (int page = 1;; ++page) {
            EXPECT_THAT(Blemishes(), IsEmpty());
            for (const auto* text : Game::Popup<HelpPopupState>().RootObj()->GetComponentsInChildren<ScrollList>()) {
                if (text->Object().name == "ScrollList_Contents") EXPECT_EQ(text->UnviewableLength(), 0) << page;
            }
            EXPECT_THAT(ScreenTexts(), Not(Contains(HasSubstr("_"))));
            if (const char* folder = std::getenv("HELP_PICTURES"))
                SavePicture(std::filesystem::path(folder) / Format("{0}_{1}.png", NameOf(menu), page));
            if (!CanTap("Button_Right")) break;
            TapAndWait("Button_Right");
        }
        Game::ClearSubGameState();
        RunFor(0.1);
        EXPECT_THAT(Missing::Take(), IsEmpty());
    }
}

TEST_F(HelpPopupTest, PutsAButtonBesideATitle) {
    GameObject& screen = GameObject::Create("Screen");
    auto& title = GameObject::Create("Title", &screen).AddComponent<SpriteText>();
    title.SetText("Runes");
    auto& button = GameObject::Create("Button", &screen).AddComponent<Button>();
    button.SetSize(40, 40);

    HelpPopupState::SetHelpBtn(&screen, "Button", HelpMenu::Pet_Info);
    EXPECT_EQ(button.Object().Position().x, 0);
    HelpPopupState::SetHelpBtn(&screen, "Button", HelpMenu::Rune_Info, "Title");
    EXPECT_FLOAT_EQ(button.Object().Position().x, title.LocalBounds().Max().x + 10 + 20);
    HelpPopupState::SetHelpBtn(&screen, "Nowhere", HelpMenu::Rune_Info);
    EXPECT_EQ(Missing::Take().size(), 1u);

    button.OnInput(Util::CreatePointInfo(PointerEvent::TAP, &button));
    RunFor(0.5);
    EXPECT_THAT(ScreenText(), HasSubstr("High runes and rare ones"));
}

}  // namespace
}  // namespace gh
