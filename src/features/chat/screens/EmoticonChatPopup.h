#pragma once

#include "features/chat/screens/IChatSubPopup.h"

namespace gh {

class TextField;

// Lets the player pick an emoticon for a text.
class EmoticonChatPopup : public IChatSubPopup {
public:
    void OpenPopup(TextField& field);

private:
    void Pick(int number);

    Ref<TextField> m_textField;
};

}  // namespace gh
