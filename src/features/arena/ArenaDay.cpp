#include "features/arena/ArenaDay.h"

#include "data/GeneralData.h"
#include "engine/scene/GameObject.h"
#include "ui/LocalizedText.h"

namespace gh {

ArenaDay ArenaDay::Today() {
    return {static_cast<int32_t>(GeneralData::GetGeneralData().weekDay)};
}

Unit::AttributeType ArenaDay::Element() const {
    using enum Unit::AttributeType;
    constexpr Unit::AttributeType kFromSunday[] = {NONE, DARK, FIRE, WATER, WOOD, LIGHT, NONE};
    return weekDay >= 0 && weekDay < std::ssize(kFromSunday) ? kFromSunday[weekDay] : NONE;
}

std::string ArenaDay::ElementName() const {
    switch (Element()) {
        case Unit::AttributeType::FIRE: return LocalizedText::Get("Common_ElementFire");
        case Unit::AttributeType::WATER: return LocalizedText::Get("Common_ElementWater");
        case Unit::AttributeType::WOOD: return LocalizedText::Get("Common_ElementWood");
        case Unit::AttributeType::LIGHT: return LocalizedText::Get("Common_ElementLight");
        case Unit::AttributeType::DARK: return LocalizedText::Get("Common_ElementDark");
        default: return "";
    }
}

void ArenaDay::ShowIcon(GameObject& icon) const {
    const std::string shown = std::to_string(static_cast<int32_t>(Element()));
    for (GameObject* picture : icon.Children()) picture->SetActive(picture->name == shown);
}

}  // namespace gh
