/*
 * Fills the template of a help page from the book's text table. Init sets the two titles, the
 * scrolling contents and the listed labels of one page; TextScrollInit is called later, when the
 * page is turned to, and puts its text back to the beginning.
 */
#include "features/guides/screens/HelpPageListItemContainer.h"

#include "app/ContentsManager.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/Template.h"
#include "engine/text/Format.h"
#include "ui/rows/TextListItemContainer.h"

namespace gh {
namespace {

const TemplateComponent<HelpPageListItemContainer> registeredPage("HelpPageListItemContainer");

}  // namespace

void HelpPageListItemContainer::Init(const HelpBook::Page& page) {
    ShowTitle("Text_SubjectTop", page.titleTop);
    ShowTitle("Text_SubjectBottom", page.titleBottom);
    ShowContents(page.contents);
    // Each key is both the child's name under ContentsList and the key of its text.
    for (const std::string& key : page.contentsList)
        SetText(Format("ContentsList/{0}/Text", key), HelpBook::Instance().GetHelpText(key));
}

void HelpPageListItemContainer::ShowTitle(std::string_view path, std::string_view key) const {
    // An empty key leaves the template's own title as it is.
    if (!key.empty()) SetText(path, HelpBook::Instance().GetHelpText(key));
}

void HelpPageListItemContainer::ShowContents(std::string_view key) const {
    constexpr float kCharacterSize = 28, kLineSpacing = 1.2f;
    auto& contents = Get<ScrollList>("ScrollList_Contents");
    const auto model = ContentsManager::Load<Template>("Prefabs/ListItems/TextListItemContainer");
    auto& row = model->Instantiate().Get<TextListItemContainer>("");
    row.Init(HelpBook::Instance().GetHelpText(key), contents.ViewableArea().x, kCharacterSize);
    row.txtText().lineSpacing = kLineSpacing;
    // Appends without removing an earlier row, so Init is meant to run once for each page object.
    contents.Append(row);
}

void HelpPageListItemContainer::TextScrollInit() const {
    Get<ScrollList>("ScrollList_Contents").SetScrollPosition(0);
}

}  // namespace gh
