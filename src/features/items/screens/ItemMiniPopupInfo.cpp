// What the mini popup tells about its item.

#include <algorithm>

#include "app/ContentsManager.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "engine/controls/Control.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/Template.h"
#include "engine/words/Says.h"
#include "features/equipment/EquipmentSys.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/RecommendItemManager.h"
#include "features/equipment/screens/EquipmentLines.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/items/ItemIcon.h"
#include "features/items/screens/ItemMiniPopup.h"
#include "features/jewels/QFJewelInstance.h"
#include "net/QFServerManager.h"
#include "player/GoodsRows.h"
#include "ui/TextColors.h"
#include "ui/rows/TextListItemContainer.h"

namespace gh {
namespace {
namespace minipopupinfo {

constexpr std::string_view kName = "01Name", kOptions[] = {"02Option", "03Option", "04Option"},
                           kLegendList = "jewelry_Info/OptionList";

constexpr Color kLegendJewelColor = Color::FromBytes(255, 147, 67), kJewelColor = Color::FromBytes(255, 255, 0),
                JEWEL_EXTRA_OPTION_COLOR = Color::FromBytes(142, 225, 34);

// The option that all weapons or all armours have says nothing about a piece.
bool Suits(const QFEquipmentInstance& piece, int32_t line, const QFUnitInstance& hero,
           const std::vector<ItemFilterEnum>& filters) {
    const Equipment* row = piece.RSC();
    if (line == 0 && (!row || row->Type() != Equipment::EQUIPMENT_TYPE::ACCESSORY)) return false;
    const auto option = EquipmentLines::OptionOf(piece, line);
    return std::ranges::any_of(filters, [&](ItemFilterEnum filter) {
        return option &&
               RecommendItemManager::IsFilterOptionInEquipmentOption(filter, &*option, hero.RSC()->Attribute());
    });
}

// Red for a hero of another element, to whom they bring nothing.
std::string NameOfAddedOptions(const QFEquipmentInstance& piece, const QFUnitInstance* hero) {
    const int32_t element = RowOf(piece).attribute;
    const bool isForOthers = element != 0 && hero && hero->Row().attribute != element;
    return std::string(isForOthers ? kTooLittle : "") + piece.NameOfAddedOptions();
}

std::string NameOf(const QFJewelInstance& jewel) {
    const std::string level = QFServerManager::IsChinaServerAndLanguage()
                                  ? LocalizedText::Get("Common_LevelForVorad", jewel.powerup_lv)
                                  : Format("Lv.{0}", jewel.powerup_lv);
    const std::string name = level + " " + RowOf(jewel).field_name;
    return jewel.IsMounted() ? name + " " + LocalizedText::Get("Common_Equiping") : name;
}

}  // namespace minipopupinfo
}  // namespace

void ItemMiniPopup::SetMainInfo() const {
    const QFEquipmentInstance* piece = ShownPiece();
    const QFJewelInstance* jewel = ShownJewel();
    SetActive("02RainbowJewel", false);
    SetActive("jewelry_Info", jewel && jewel->IsLegend());
    SetActive("SpecialOption_Button", piece && piece->IsMyThology());
    SetActive("Lock_Icon", piece && piece->isLock);
    if (piece) SetEquipmentInfo(*piece);
    if (jewel) SetJewelMainInfo(*jewel);
}

// While a piece is proposed for an empty slot, it shows which of its options suit the hero.
void ItemMiniPopup::SetEquipmentInfo(const QFEquipmentInstance& piece) const {
    using Instance = QFEquipmentInstance;
    Get<SpriteText>(minipopupinfo::kName).color = Color::White();
    SetText(minipopupinfo::kName, EquipmentLines::NameAndGrowth(piece));
    const auto filters =
        IsRecommending() ? RecommendItemManager::FiltersOf(Hero().get()) : std::vector<ItemFilterEnum>();
    for (int32_t line = 0; line < EquipmentSys::OPTION_MAX_COUNT; ++line) {
        const Color color = filters.empty() ? Instance::GetOptionColor()
                            : minipopupinfo::Suits(piece, line, *Hero(), filters)
                                ? Instance::GetRecommendOptionColor()
                                : Instance::GetNoneRecommendOptionColor();
        EquipmentLines::ShowOption(*this, minipopupinfo::kOptions[line], EquipmentLines::OptionOf(piece, line), color);
    }
    SetText("SpecialOption_Button/Text", minipopupinfo::NameOfAddedOptions(piece, Hero().get()));
    if (piece.IsMyThology())
        EquipmentLines::ShowAdded(*this, "SpecialOption_Info/OptionList", piece, {Hero().get(), IsRecommending()});
}

void ItemMiniPopup::SetJewelMainInfo(const QFJewelInstance& jewel) const {
    using namespace minipopupinfo;
    Get<SpriteText>(kName).color = jewel.IsLegend() ? kLegendJewelColor : kJewelColor;
    SetText(kName, NameOf(jewel));
    const EquipmentOption option = jewel.option();
    EquipmentLines::ShowOption(*this, kOptions[0], option, Color::White());
    EquipmentLines::ShowOption(*this, kOptions[1], jewel.extra_option, JEWEL_EXTRA_OPTION_COLOR);
    EquipmentLines::ShowOption(*this, kOptions[2], std::nullopt);
    SetActive("02RainbowJewel", option.type == EquipmentOption::OPTION_FUNCTION_TYPE::NONE &&
                                    jewel.Shape() == Jewel::JEWEL_SHAPE::RAINBOW);
    if (jewel.IsLegend()) SetLegendInfo(jewel);
}

void ItemMiniPopup::SetLegendInfo(const QFJewelInstance& jewel) const {
    constexpr float kCharacterSize = 22;
    auto& list = Get<ScrollList>(minipopupinfo::kLegendList);
    list.Clear(RemovedRow::Destroy);
    const std::string effect = jewel.LegendEffectText();
    const auto model = ContentsManager::Load<Template>("Prefabs/ListItems/TextListItemContainer");
    if (effect.empty() || !model) return;
    auto& row = model->Instantiate().Get<TextListItemContainer>("");
    row.Init(effect, list.ViewableArea().x, kCharacterSize);
    list.Append(row);
    list.UpdateCamera();
}

// Of what is to be given up, the sockets only tell their shape.
void ItemMiniPopup::SetJewelInfo() const {
    const QFEquipmentInstance* piece = ShownPiece();
    const bool takesJewels = !IsChoosingToGiveUp();
    for (int32_t socket = 0; socket < EquipmentSys::MAX_SOCKET_COUNT; ++socket) {
        GameObject& row = Get(Format("jewelryGroup/jewelry0{0}/BT_Frame", socket + 1));
        row.SetActive(piece && socket < piece->SocketCount());
        if (!row.ActiveSelf()) continue;
        EquipmentLines::ShowSocket(ObjectPart(row), *piece, socket,
                                   {.shapeIcon = "empty_socket",
                                    .shapeSize = 54,
                                    .jewelSize = 46,
                                    .openKey = takesJewels ? "Common_EquipJewel" : ""});
        const bool isOffered = takesJewels && !piece->GetJewel(socket);
        Says::On(row, isOffered ? Format("{0}, {1}", LocalizedText::Get("Common_EquipJewel"),
                                         EquipmentLines::SocketInWords(*piece, socket))
                                : "");
        ObjectPart(row).SetActive("BT_Equip_on", isOffered);
        row.Get<Control>("").SetControlIsEnabled(takesJewels);
    }
}

}  // namespace gh
