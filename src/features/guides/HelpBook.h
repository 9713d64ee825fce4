#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "ui/TextTable.h"

namespace gh {

// What the help book holds. Its categories, their menus and the pages of these follow from the keys of the table
// "Texts/help_str", in their order:
//
//     Hero                      the name of a category
//     Hero_PowerUp              the name of a menu
//     010.Hero_PowerUp_t        a page's upper title; its template is "Prefabs/Help/010.Hero_PowerUp"
//     010.Hero_PowerUp_b        its lower title
//     010.Hero_PowerUp_c        its text
//     010.Hero_PowerUp_l_1      a text on the child "ContentsList/010.Hero_PowerUp_l_1"
class HelpBook {
public:
    struct Page {
        std::string page;
        std::string titleTop, titleBottom, contents;  // Keys, which may be empty.
        std::vector<std::string> contentsList;
    };
    struct Menu {
        std::string title;  // Its key.
        std::vector<Page> pages;
    };
    struct Category {
        std::string name;  // Its key.
        std::vector<Menu> menus;
    };

    static HelpBook& Instance();

    void InitTextTable(std::string_view languageCode);  // Nothing when it has that language.
    void Take(TextTable table);
    std::string GetHelpText(std::string_view key) const;  // Empty for an empty key.

    const std::vector<Category>& Categories() const { return categories_; }
    const Menu* FindMenu(std::string_view key) const;  // Or none.
    const Category& CategoryOf(const Menu& menu) const;

private:
    void ParseTextKey(const std::string& key);

    TextTable texts_;
    std::string lanCode_;
    std::vector<Category> categories_;
};

}  // namespace gh
