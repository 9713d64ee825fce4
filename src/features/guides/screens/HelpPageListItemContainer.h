#pragma once

#include "engine/controls/ListItemContainer.h"
#include "features/guides/HelpBook.h"
#include "ui/ScreenPart.h"

namespace gh {

// A page of the help book. Its pictures stand in its template, and its words in the book's table.
class HelpPageListItemContainer : public ScreenComponent<ListItemContainer> {
public:
    void Init(const HelpBook::Page& page);
    void TextScrollInit() const;  // Its text begins at the top.

private:
    void ShowTitle(std::string_view path, std::string_view key) const;
    void ShowContents(std::string_view key) const;
};

}  // namespace gh
