#include "features/equipment/screens/EquipmentSheet.h"

#include <utility>

#include "engine/controls/SpriteText.h"
#include "engine/controls/Toggle.h"
#include "engine/text/Format.h"
#include "features/equipment/EquipmentSys.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/ItemIcon.h"

namespace gh {
namespace {
namespace sheet {

constexpr std::string_view kIcon = "01Icon/EquipFrame", kName = "00Title_Name", kSockets = "04Soket",
                           kAddedSwitch = "03SpecialOptionInfo_Button", kAdded = "05SpecialOption_Info",
                           kAddedList = "05SpecialOption_Info/OptionList";

}  // namespace sheet
}  // namespace

void EquipmentSheet::Show(const Piece& piece, Look look) {
    piece_ = piece;
    look_ = std::move(look);

    auto& icon = Get<ItemIcon>(sheet::kIcon);
    icon.SetItem(piece);
    icon.SetSize(look_.iconSize, look_.iconSize);
    icon.MarkSocket(false);

    Get<SpriteText>(sheet::kName).color = look_.hasGrowth ? Color::White() : piece->GetNameColor();
    SetText(sheet::kName, look_.hasGrowth ? EquipmentLines::NameAndGrowth(*piece) : piece->GetName());

    for (int32_t line = 0; line < EquipmentSys::OPTION_MAX_COUNT; ++line) {
        EquipmentLines::ShowOption(*this, Format("02Text/0{0}Option", line + 1), EquipmentLines::OptionOf(*piece, line),
                                   look_.optionColors ? look_.optionColors(line) : EquipmentLines::OptionColors());
    }
    for (int32_t socket = 0; socket < EquipmentSys::MAX_SOCKET_COUNT; ++socket) {
        GameObject& row = Get(Format("{0}/{1}_jewelry", sheet::kSockets, socket));
        row.SetActive(socket < piece->SocketCount());
        if (row.ActiveSelf()) EquipmentLines::ShowSocket(ObjectPart(row), *piece, socket);
    }

    auto& added = Get<Toggle>(sheet::kAddedSwitch);
    added.Object().SetActive(piece->IsMyThology());
    ObjectPart(added.Object()).SetText("Text", piece->NameOfAddedOptions());
    added.onChange.Set([this](Control& changed) { ShowAdded(changed.As<Toggle>().IsOn()); });
    added.SetOn(piece->IsMyThology() && look_.opensAdded);
}

void EquipmentSheet::ShowAdded(bool shown) {
    SetActive(sheet::kSockets, !shown);
    SetActive(sheet::kAdded, shown);
    if (shown)
        EquipmentLines::ShowAdded(*this, sheet::kAddedList, *piece_, {look_.hero.get(), false, look_.addedColor});
}

void EquipmentSheet::Clear() {
    piece_ = nullptr;
    look_ = {};
    Get<ItemIcon>(sheet::kIcon).ReleaseObject();
    for (int32_t socket = 0; socket < EquipmentSys::MAX_SOCKET_COUNT; ++socket) {
        for (const std::string_view name : {"empty_icon", "jewel_icon"}) {
            const std::string path = Format("{0}/{1}_jewelry/{2}", sheet::kSockets, socket, name);
            if (auto* icon = Object().FindOptional<ItemIcon>(path)) icon->ReleaseObject();
        }
    }
}

}  // namespace gh
