#include "features/equipment/screens/EquipmentLines.h"

#include <vector>

#include "core/UtilColor.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SkillRows.h"
#include "engine/controls/SpriteText.h"
#include "engine/words/Says.h"
#include "features/equipment/EquipmentSys.h"
#include "features/equipment/OptionText.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/GoodsRows.h"
#include "ui/rows/RecordList.h"

namespace gh::EquipmentLines {
namespace {

constexpr Color kLevelColor = Color::FromBytes(255, 235, 4), kTranscendedColor = Color::FromBytes(0, 255, 0),
                kOpenSocketColor = Color::FromBytes(220, 191, 175);

constexpr float kShortShapeSize = 72, kReadableSize = 60;

struct AddedOption {
    int32_t slot;
    std::string words;
    Color color;

    bool operator==(const AddedOption&) const = default;
};

struct AddedOptionRow : ScreenComponent<> {
    void Show(const AddedOption& option) {
        const bool isTranscendence = option.slot < EquipmentSys::TRANSCEND_OPTION_COUNT;
        SetActive("Transcendence", isTranscendence);
        SetActive("Mythology", !isTranscendence);
        Get<SpriteText>("Text").color = option.color;
        SetText("Text", option.words);
    }
};

void Paint(const ScreenPart& screen, std::string_view path, Color color) {
    if (auto* text = screen.Find<SpriteText>(path)) text->color = color;
}

}  // namespace

// --- The name

std::string Growth(const QFEquipmentInstance& piece) {
    if (piece.powerup_lv >= Game::RSC().general->equip_powerup_limit && piece.transcend_count > 0)
        return Util::GetColorTag(kTranscendedColor) + Format("++{0}", piece.transcend_count);
    return piece.powerup_lv > 0 ? Util::GetColorTag(kLevelColor) + Format("+{0}", piece.powerup_lv) : "";
}

std::string NameAndGrowth(const QFEquipmentInstance& piece) {
    return Util::GetColorTag(piece.GetNameColor()) + piece.GetName() + " " + Growth(piece);
}

// --- The options

OptionColors::OptionColors() : name(Color::White()), value(QFEquipmentInstance::GetOptionColor()) {}

std::optional<EquipmentOption> OptionOf(const QFEquipmentInstance& piece, int32_t line) {
    if (line < 0 || line >= std::ssize(piece.option)) return std::nullopt;
    return line == 0 ? piece.BaseOption() : piece.option[line];
}

void ShowOption(const ScreenPart& screen, std::string_view path, const std::optional<EquipmentOption>& option,
                const OptionColors& colors) {
    const std::string valuePath = std::string(path) + "_Num";
    const bool isThere = option && option->type != EquipmentOption::OPTION_FUNCTION_TYPE::NONE;
    screen.SetText(path, isThere ? LocalizedText::Get(EquipmentOption::GetOptionFunctionTypeTextID(option->type)) : "");
    screen.SetText(valuePath, isThere ? OptionAmount(*option) : "");
    Paint(screen, path, colors.name);
    Paint(screen, valuePath, colors.value);
}

// --- A socket

std::shared_ptr<QFJewelInstance> ShapeOf(const QFEquipmentInstance& piece, int32_t socket) {
    constexpr int32_t kLegend = 10;
    const auto jewel = piece.GetJewel(socket);
    auto shape = QFJewelInstance::OfShape(piece.GetSocketShape(socket));
    if (jewel && jewel->IsLegend()) shape->rsc_id += kLegend;
    return shape;
}

std::string SocketInWords(const QFEquipmentInstance& piece, int32_t socket) {
    const std::string shape = ShapeOf(piece, socket)->ShapeName();
    return (shape.empty() ? "magic" : shape) + " socket";
}

void ShowSocket(const ScreenPart& screen, const QFEquipmentInstance& piece, int32_t socket, const SocketLook& look) {
    const auto showShape = [&](std::string_view path, float size) {
        auto& icon = screen.Get<ItemIcon>(path);
        icon.SetItem(ShapeOf(piece, socket));
        icon.MarkJewelLv(false);
        icon.SetSize(size, size);
    };
    if (!screen.Get("").FindOptional(look.shapeIcon)) {
        Says::On(screen.Get(""), SocketInWords(piece, socket));
        return showShape("jewel_icon", kShortShapeSize);
    }

    const auto jewel = piece.GetJewel(socket);
    showShape(look.shapeIcon, look.shapeSize);
    auto& jewelIcon = screen.Get<ItemIcon>("jewel_icon");
    jewelIcon.SetItem(jewel);
    jewelIcon.SetSize(look.jewelSize, look.jewelSize);
    if (look.jewelSize < kReadableSize) jewelIcon.MarkJewelLv(false);

    const bool isLegend = jewel && jewel->IsLegend();
    const AwakenedSkill* skill = isLegend ? jewel->GetLegendSKill() : nullptr;
    const std::string_view openKey = !look.openKey.empty() ? look.openKey
                                     : piece.GetSocketShape(socket) == Jewel::JEWEL_SHAPE::RAINBOW
                                         ? "EquipmentInfoChatPopup_MagicSocket"
                                         : "EquipmentInfoChatPopup_EmptySocket";
    const std::string words = jewel ? OptionText(jewel->option()) : LocalizedText::Get(openKey);
    Paint(screen, "text", jewel ? QFEquipmentInstance::GetSocketOptionColor() : kOpenSocketColor);
    screen.SetText("text", isLegend ? "" : words);
    screen.SetText("Text_Legend/text", isLegend ? words : "");
    screen.SetText("Text_Legend/text_Legend", skill ? skill->field_name : "");
}

// --- The added options

void ShowAdded(const ScreenPart& screen, std::string_view path, const QFEquipmentInstance& piece,
               const AddedOptions& look) {
    std::vector<AddedOption> options;
    for (int32_t slot = 0; slot < EquipmentSys::TRANSCEND_OPTION_COUNT + EquipmentSys::EXTRA_OPTION_COUNT; ++slot) {
        if (piece.GetExtraOptValByIndex(slot) < 1) continue;
        options.push_back({slot,
                           piece.GetExtraOptionCommentsByIndex(slot, look.hero, look.isRecommended, !look.colorOf),
                           look.colorOf ? look.colorOf(slot) : Color::White()});
    }
    screen.Records<AddedOptionRow>(path).Show(std::move(options));
}

}  // namespace gh::EquipmentLines
