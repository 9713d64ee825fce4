/*
 * Holds the opening steps that the chat info popups share: activate, bind both closing controls,
 * pass the layer down.
 */
#include "features/chat/screens/ThingChatPopup.h"

#include "core/UtilScene.h"

namespace gh {

void InfoChatPopup::Open() {
    Object().SetActive(true);
    BindTap("BACK_CLICK", &InfoChatPopup::OnClose);
    BindClick("Popup/Close_Button", &InfoChatPopup::OnClose);
}

void InfoChatPopup::JoinLayer() {
    Util::SetLayer_ChildrenObjects(Object(), Object().layer);
}

}  // namespace gh
