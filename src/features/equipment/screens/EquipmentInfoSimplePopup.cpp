#include "features/equipment/screens/EquipmentInfoSimplePopup.h"

#include <utility>

#include "features/equipment/EquipmentSys.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentSheet.h"

namespace gh {
namespace {

const TemplateComponent<EquipmentInfoSimplePopup> registered("EquipmentInfoSimplePopup");

constexpr Vector3 m_leftPos{-350, -20, -85}, m_rightPos{350, -20, -85};
constexpr Color kMissing = Color::FromBytes(255, 235, 4), kChanged = Color::FromBytes(0, 255, 0);

constexpr int32_t kAddedSlots = EquipmentSys::TRANSCEND_OPTION_COUNT + EquipmentSys::EXTRA_OPTION_COUNT;

// The option that all pieces of a kind have says nothing.
bool HasLine(const QFEquipmentInstance& target, EquipmentOption::OPTION_FUNCTION_TYPE type) {
    for (int32_t line = 1; line < EquipmentSys::OPTION_MAX_COUNT; ++line) {
        if (const auto option = EquipmentLines::OptionOf(target, line); option && option->type == type) return true;
    }
    return false;
}

bool HasAdded(const QFEquipmentInstance& target, const QFEquipmentInstance& piece, int32_t slot) {
    for (int32_t other = 0; other < kAddedSlots; ++other) {
        if (target.GetExtraOptTypeByIndex(other) == piece.GetExtraOptTypeByIndex(slot) &&
            target.GetExtraOptAttributeByIndex(other) == piece.GetExtraOptAttributeByIndex(slot))
            return true;
    }
    return false;
}

EquipmentLines::OptionColors ColorsOfLine(const EquipmentInfoSimplePopup::Opening& opening, int32_t line) {
    const auto option = EquipmentLines::OptionOf(*opening.piece, line);
    if (!option) return {};
    if (opening.target && line > 0) return HasLine(*opening.target, option->type) ? Color::White() : kMissing;
    const auto before = opening.before ? EquipmentLines::OptionOf(*opening.before, line) : std::nullopt;
    return before && before->value != option->value ? kChanged : EquipmentLines::OptionColors();
}

Color ColorOfAdded(const EquipmentInfoSimplePopup::Opening& opening, int32_t slot) {
    const QFEquipmentInstance& piece = *opening.piece;
    if (opening.target) return HasAdded(*opening.target, piece, slot) ? Color::White() : kMissing;
    const bool hasChanged =
        opening.before && opening.before->GetExtraOptValByIndex(slot) != piece.GetExtraOptValByIndex(slot);
    return hasChanged ? kChanged : Color::White();
}

}  // namespace

void EquipmentInfoSimplePopup::OnOpen(GameObject& anchor, std::string_view templateName,
                                      Ref<EquipmentInfoSimplePopup>& kept, POSITION_STATE position, Opening opening) {
    if (!opening.piece) return;
    auto& popup = SubMiniPopup::OnOpen(anchor, position, templateName, kept);
    const Piece& target = opening.target;
    if (target && (!target->canTranscend() || target->id == opening.piece->id)) opening.target = nullptr;
    popup.opening_ = std::move(opening);
    popup.SetUI();
}

void EquipmentInfoSimplePopup::Init() {
    for (const std::string_view path : {"Popup/Cancel_Button", "Popup/Close_Button"})
        BindClick(path, [this] { End(&Opening::onClose); });
    BindClick("Popup/OK_Button", [this] { End(&Opening::onOk); });
}

void EquipmentInfoSimplePopup::SetPosition() {
    if (currentPosition == POSITION_STATE::LEFT) Get("Popup").localPosition = m_leftPos;
    if (currentPosition == POSITION_STATE::RIGHT) Get("Popup").localPosition = m_rightPos;
}

void EquipmentInfoSimplePopup::SetUI() {
    SubMiniPopup::SetUI();
    const bool isChoice = opening_.onOk != nullptr;
    SetActive("Popup/Close_Button", !isChoice);
    SetActive("Popup/Cancel_Button", isChoice);
    SetActive("Popup/OK_Button", isChoice);
    EquipmentSheet::On(Get("Popup"))
        .Show(opening_.piece, {.opensAdded = true,
                               .optionColors = [this](int32_t line) { return ColorsOfLine(opening_, line); },
                               .addedColor = [this](int32_t slot) { return ColorOfAdded(opening_, slot); }});
}

// The action may open this popup anew for another piece, so it is hidden first.
void EquipmentInfoSimplePopup::End(Action Opening::* action) {
    Hide();
    const Piece piece = opening_.piece;
    if (const Action run = opening_.*action) run(piece);
}

void EquipmentInfoSimplePopup::Clear() {
    EquipmentSheet::On(Get("Popup")).Clear();
    opening_ = {};
    SubMiniPopup::Clear();
}

}  // namespace gh
