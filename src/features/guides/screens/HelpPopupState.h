#pragma once

#include <string_view>

#include "features/guides/HelpBook.h"
#include "features/guides/HelpMenu.h"
#include "ui/PopupState.h"

namespace gh {

class HelpPageListItemContainer;

struct HelpOpening {
    HelpMenu menu = HelpMenu::All;
    bool isShortcut = false;  // Nothing leads to the list of categories.
};

// The help book: a list of categories, and the pages of their menus.
class HelpPopupState : public PopupWith<HelpOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::HELP_POPUP_STATE;
    using MenuIndex = HelpMenu;

    // Nothing for a menu that the book lacks, or while it is open; None closes it.
    static void OnOpen(HelpMenu menu, bool isShortcut = false);
    static bool Knows(HelpMenu menu);
    // Makes the child a button that opens the book there; with a title, it stands beside that text.
    static void SetHelpBtn(GameObject* root, std::string_view path, HelpMenu menu, std::string_view titlePath = {});

    void Start() override;
    void OnPressBackKey() override { Close(); }

private:
    void ShowList();
    void ShowBook(const HelpBook::Menu& menu);
    void ShowMenu(const HelpBook::Menu* menu);
    void ShowPages(const HelpBook::Menu& menu);
    void ShowPage(int page, float seconds);
    HelpPageListItemContainer* PageFor(const HelpBook::Page& page);
    void OnCloseBook();

    int currentPage_ = 0;
    bool isHelpList_ = false;  // It began with the list, to which its close button then leads back.
};

}  // namespace gh
