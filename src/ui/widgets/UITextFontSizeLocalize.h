#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace gh {

class SpriteText;

// Gives labels, when it starts, the size that suits the language of the screens:
//
//     Tabs   UITextFontSizeLocalize effectFontList=0/Text,1/Text defaultFontSize=30 fontSizeInfo=KOR:34,JPN:28
class UITextFontSizeLocalize : public Component {
public:
    // A value is a place in the list of supported languages, which lacks Spanish and Russian: SPA selects French, FRA
    // German, DEU Thai and RUS none. Templates are written that way.
    enum class LOCALIZE_FONT_TYPE { ENG, KOR, JPN, ZHO, CHI, SPA, FRA, DEU, RUS };

    struct FontSizeInfo {
        LOCALIZE_FONT_TYPE supportLan = LOCALIZE_FONT_TYPE::ENG;
        int fontSize = 0;

        std::string_view GetLanCode() const;
    };

    std::vector<Ref<SpriteText>> effectFontList;
    std::vector<FontSizeInfo> fontSizeInfo;  // The last that matches counts.
    int defaultFontSize = 43;

    void Start() override;
    void Fields(FieldList& field) override;
};

void ReadValue(std::string_view text, UITextFontSizeLocalize::FontSizeInfo& info);

}  // namespace gh
