/*
 * Runs the help book as one popup with two faces: a list of categories, and a book view with
 * menus, pages and page dots. Start binds the controls and picks the face; from there control runs
 * down from ShowBook to ShowMenu, then ShowPages and ShowPage. Pages are built from their
 * templates when first needed and afterwards wait in a pool, from which PageFor takes them again.
 * The arrows and dots call ShowPage alone, so turning a page leaves the menu and the loaded pages
 * as they are.
 */
#include "features/guides/screens/HelpPopupState.h"

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/Template.h"
#include "features/guides/HelpIcon.h"
#include "features/guides/screens/HelpPageListItemContainer.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<HelpPopupState> registered("Popup_Help");

constexpr float kPageSeconds = 0.4f;
constexpr std::string_view kCategories = "Popup_HelpList/02_Scroll_Category",
                           kMenus = "Popup_HelpUI/02_Sprite_Menu_Frame/ScrollList_Menu",
                           kPages = "Popup_HelpUI/03_PageInfo_Frame/ScrollList_Page",
                           kDots = "Popup_HelpUI/03_PageInfo_Frame/ScrollList_PageCnt",
                           kPool = "Popup_HelpUI/PageImg_Pool";

struct CategoryRow : ScreenComponent<> {
    void Show(const HelpBook::Category* category) { SetText("Text", HelpBook::Instance().GetHelpText(category->name)); }
};

struct MenuRow : ScreenComponent<> {
    void Show(const HelpBook::Menu* menu) { SetText("Text", HelpBook::Instance().GetHelpText(menu->title)); }
};

struct PageDot : ScreenComponent<> {
    void Show(int page) { SetText("Text", std::to_string(page + 1)); }
};

// The pointers lead into the given vector, so it must outlive the rows and not be resized while
// they are shown.
template <class Entry>
std::vector<const Entry*> PointersTo(const std::vector<Entry>& entries) {
    std::vector<const Entry*> pointers;
    for (const Entry& entry : entries) pointers.push_back(&entry);
    return pointers;
}

// Asks for the text table in the current language before handing out the book. The rows and pages
// read HelpBook::Instance() directly, so they rely on their caller having come through here first.
const HelpBook& Book() {
    HelpBook::Instance().InitTextTable(LocalizedText::GetLanguageCode());
    return HelpBook::Instance();
}

}  // namespace

// --- Ways in

void HelpPopupState::OnOpen(HelpMenu menu, bool isShortcut) {
    auto& popup = Game::Popup<HelpPopupState>();
    if (menu == HelpMenu::None) return popup.Close();
    // All needs no lookup, since Start answers it with the list. For the others, Knows is what
    // lets Start dereference the result of FindMenu without a test.
    if (!popup.IsOpen() && (menu == HelpMenu::All || Knows(menu)))
        Game::Push<HelpPopupState>({.menu = menu, .isShortcut = isShortcut});
}

bool HelpPopupState::Knows(HelpMenu menu) {
    return Book().FindMenu(NameOf(menu)) != nullptr;
}

void HelpPopupState::SetHelpBtn(GameObject* root, std::string_view path, HelpMenu menu, std::string_view titlePath) {
    GameObject* button = root ? root->Find(path) : nullptr;
    if (!button) return;
    // Calling this again for the same button reuses its icon and only points it to the new menu.
    auto& icon = button->GetOrAddComponent<HelpIcon>();
    icon.menu = menu;
    if (!titlePath.empty()) {
        icon.target = root->Find<SpriteText>(titlePath);
        icon.itemSpace = 10;
    }
    icon.SetHelpIcon();
}

// --- The list of categories

void HelpPopupState::Start() {
    BindClick("Popup_HelpUI/00_Button_Close", &HelpPopupState::OnCloseBook);
    BindClick("Popup_HelpUI/00_Button_Back", &HelpPopupState::ShowList);
    SetActive("Popup_HelpUI/00_Button_Back", !given.isShortcut);
    SetText("Popup_HelpList/01_Sprtie_Title_Frame/Text_Title", Book().GetHelpText("Help_List"));
    BindTap(
        "Popup_HelpUI/03_PageInfo_Frame/Button_Left", [this] { ShowPage(currentPage_ - 1, kPageSeconds); }, "Silence");
    BindTap(
        "Popup_HelpUI/03_PageInfo_Frame/Button_Right", [this] { ShowPage(currentPage_ + 1, kPageSeconds); }, "Silence");
    Records<CategoryRow>(kCategories).OnTap("", [this](const auto* category) {
        // A category opens at its first menu; one without menus ignores the tap, as front() needs
        // an element.
        if (!category->menus.empty()) ShowBook(category->menus.front());
    });
    Records<MenuRow>(kMenus).OnTap("", [this](const auto* menu) {
        // A tap on the menu already chosen is ignored, or it would throw the reader back to the
        // first page.
        if (Records<MenuRow>(kMenus).Selected() != menu) ShowMenu(menu);
    });
    Records<PageDot>(kDots).OnTap("", [this](int page) { ShowPage(page, kPageSeconds); });

    isHelpList_ = given.menu == HelpMenu::All;
    if (isHelpList_) return ShowList();
    ShowBook(*Book().FindMenu(NameOf(given.menu)));
}

void HelpPopupState::ShowList() {
    SetActive("Popup_HelpList", true);
    SetActive("Popup_HelpUI", false);
    Records<CategoryRow>(kCategories).Show(PointersTo(Book().Categories()));
}

void HelpPopupState::OnCloseBook() {
    // Differs from the back button, which leads to the list in either case, and from the back key,
    // which closes the popup in either case.
    isHelpList_ ? ShowList() : Close();
}

// --- The book

void HelpPopupState::ShowBook(const HelpBook::Menu& menu) {
    const HelpBook::Category& category = Book().CategoryOf(menu);
    SetActive("Popup_HelpList", false);
    SetActive("Popup_HelpUI", true);
    SetText("Popup_HelpUI/01_Sprtie_Title_Frame/Text_Title", Book().GetHelpText(category.name));
    Records<MenuRow>(kMenus).Show(PointersTo(category.menus));
    // Menus are told apart by address, as in the tap handler's comparison, so menu must be the
    // book's own element and not a copy.
    ShowMenu(&menu);
}

void HelpPopupState::ShowMenu(const HelpBook::Menu* menu) {
    auto& menus = Records<MenuRow>(kMenus);
    menus.Select(menu);
    menus.ScrollTo(menu, 0.2f);
    // The pages must be in place before ShowPage, which counts them to set the arrows. The jump
    // takes 0 seconds, while a page turned by hand glides for kPageSeconds.
    ShowPages(*menu);
    ShowPage(0, 0);
}

// Pages that have been shown stay in the pool with all their pictures.
void HelpPopupState::ShowPages(const HelpBook::Menu& menu) {
    auto& pages = Get<ScrollList>(kPages);
    for (ListItem* page : pages.Items()) {
        // The old pages leave before the new ones are looked up, so showing the same menu again
        // finds them in the pool instead of building them twice.
        pages.Remove(*page, RemovedRow::Keep);
        page->Object().SetParentKeepLocal(&Get(kPool));
        page->Object().SetActive(false);
    }
    for (const HelpBook::Page& page : menu.pages) {
        // A page that cannot be built is left out, so the list may be shorter than menu.pages; the
        // dots and arrows go by the list.
        if (HelpPageListItemContainer* item = PageFor(page)) pages.Append(*item);
    }
    std::vector<int> dots;
    // Four pages give dots 0 to 3, which read 1 to 4. A single page gets no dots.
    for (int page = 0; page < pages.Count() && pages.Count() > 1; ++page) dots.push_back(page);
    Records<PageDot>(kDots).Show(dots);
}

HelpPageListItemContainer* HelpPopupState::PageFor(const HelpBook::Page& page) {
    // A pooled page comes back already filled, so it is switched on again but not given to Init,
    // which would append its text a second time.
    if (auto* known = Get(kPool).FindOptional<HelpPageListItemContainer>(page.page)) {
        known->Object().SetActive(true);
        return known;
    }
    const auto model = ContentsManager::Load<Template>("Prefabs/Help/" + page.page);
    if (!model) return nullptr;
    GameObject& object = model->Instantiate(&Get(kPages));
    // The name is the key by which the pool is searched later; without it the page would be built
    // anew each time.
    object.name = page.page;
    auto* item = object.GetComponent<HelpPageListItemContainer>();
    // An object without the component is of no use as a page: it is destroyed and null is
    // returned.
    item ? item->Init(page) : object.Destroy();
    return item;
}

void HelpPopupState::ShowPage(int page, float seconds) {
    auto& pages = Get<ScrollList>(kPages);
    const int count = pages.Count();
    currentPage_ = page;
    // With three pages, page 0 hides the left arrow and page 2 the right one, so a step of one
    // stays within 0 to 2. With no pages both are hidden, as 0 < -1 is false.
    SetActive("Popup_HelpUI/03_PageInfo_Frame/Button_Left", page > 0);
    SetActive("Popup_HelpUI/03_PageInfo_Frame/Button_Right", page < count - 1);
    Records<PageDot>(kDots).Select(page);
    // A page from the pool may have been left scrolled down. The cast holds because ShowPages
    // appends nothing but this type.
    if (auto* item = static_cast<HelpPageListItemContainer*>(pages.Item(page))) item->TextScrollInit();
    pages.ScrollToItem(page, seconds);
}

}  // namespace gh
