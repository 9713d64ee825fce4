#include "features/guides/HelpBook.h"

#include <algorithm>
#include <utility>

#include "engine/base/Error.h"
#include "engine/base/PerRun.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

constexpr std::string_view kListTitle = "Help_List";
constexpr std::string_view kExcluded[] = {"", "NONE", "GuildBattle"};  // The guild battle has newer rules.

// The one with that key, or a new one at the end.
template <class Entry>
Entry& Named(std::vector<Entry>& entries, std::string Entry::* name, const std::string& key) {
    const auto found = std::ranges::find(entries, key, name);
    if (found != entries.end()) return *found;
    Entry& entry = entries.emplace_back();
    entry.*name = key;
    return entry;
}

}  // namespace

HelpBook& HelpBook::Instance() {
    return PerRun<HelpBook>();
}

void HelpBook::InitTextTable(std::string_view languageCode) {
    if (lanCode_ == languageCode) return;
    lanCode_ = languageCode;
    Take(TextTable::InLanguage("Texts/help_str", languageCode, /*isExcepted=*/true));
}

void HelpBook::Take(TextTable table) {
    texts_ = std::move(table);
    categories_.clear();
    for (const std::string& key : texts_.GetKey()) {
        if (key != kListTitle) ParseTextKey(key);
    }
}

std::string HelpBook::GetHelpText(std::string_view key) const {
    return key.empty() ? "" : texts_.Get(key);
}

void HelpBook::ParseTextKey(const std::string& key) {
    const auto parts = Strings::Split(key, '_');
    if (parts.size() > 4) return;
    const bool isPage = parts.size() > 2;
    const auto pieces = Strings::Split(parts[0], '.');
    if (isPage && pieces.size() < 2) return;

    const std::string& name = pieces[isPage ? 1 : 0];
    if (std::ranges::count(kExcluded, name)) return;
    Category& category = Named(categories_, &Category::name, name);
    if (parts.size() < 2) return;
    Menu& menu = Named(category.menus, &Menu::title, Format("{0}_{1}", name, parts[1]));
    if (!isPage) return;

    Page& page = Named(menu.pages, &Page::page, Format("{0}_{1}", parts[0], parts[1]));
    if (parts[2] == "t") page.titleTop = key;
    if (parts[2] == "b") page.titleBottom = key;
    if (parts[2] == "c") page.contents = key;
    if (parts[2] == "l") page.contentsList.push_back(key);
}

const HelpBook::Menu* HelpBook::FindMenu(std::string_view key) const {
    for (const Category& category : categories_) {
        const auto menu = std::ranges::find(category.menus, key, &Menu::title);
        if (menu != category.menus.end()) return &*menu;
    }
    return nullptr;
}

const HelpBook::Category& HelpBook::CategoryOf(const Menu& menu) const {
    for (const Category& category : categories_) {
        if (std::ranges::count(category.menus, &menu, [](const Menu& each) { return &each; })) return category;
    }
    throw ArgumentError("not a menu of the help book: " + menu.title);
}

}  // namespace gh
