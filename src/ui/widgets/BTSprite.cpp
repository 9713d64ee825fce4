/*
 * Registers the bordered sprite, button and list item, so that templates can name them.
 */
#include "ui/widgets/BTSprite.h"

#include "engine/scene/ComponentKind.h"

namespace gh {
namespace {

const TemplateComponent<BTSprite> registeredSprite("BTSprite");
const TemplateComponent<BTButton> registeredButton("BTButton");
const TemplateComponent<BTListItem> registeredListItem("BTListItem");

}  // namespace

}  // namespace gh
