#include "features/equipment/requests/QFReqEquipmentExtraction.h"

#include "app/AtLogout.h"
#include "app/Game.h"
#include "core/SaturatingAdd.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/screens/EquipementExtractionDisplayPopupState.h"
#include "features/equipment/screens/EquipmentExtractionResultPopupState.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/guild/GuildMissionManager.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/GearReplies.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

const AtLogout reset(QFReqEquipmentExtraction::extractionType);

int32_t SumOf(JSONRef amounts) {
    int32_t sum = 0;
    for (const JSONRef amount : amounts) sum = SaturatingAdd(sum, amount.Int32());
    return sum;
}

int32_t Cores(JSONRef amounts, QFGoodsType::Type type) {
    using enum QFGuild::CONDITION_TYPE;
    const int32_t sum = SumOf(amounts);
    if (!amounts.IsNull())
        GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::EQUIPMENT_EXTRACTION,
                                        {{GOODS_GAIN_TYPE, type}, {GOODS_GAIN_AMOUNT, sum}});
    return sum;
}

ExtractionInfo ReadGains(JSONRef json) {
    using enum QFGoodsType::Type;
    ExtractionInfo info{.double_succss = json["success_double"].Int32()};
    info.quad = Cores(json["take_goods_basic"]["core_quad_list"], CORE_QUAD);
    info.penta = Cores(json["take_goods_basic"]["core_penta_list"], CORE_PENTA);
    info.hexa = Cores(json["take_goods_basic"]["core_hexa_list"], CORE_HEXA);
    info.powerup_stone = SumOf(json["take_goods_bonus"]["powerup_stone_list"]);
    info.blessed_powerup_stone = SumOf(json["take_goods_bonus"]["powerup_stone_blessed_list"]);
    info.myth = Cores(json["take_goods_bonus"]["core_myth_list"], CORE_MYTH);
    return info;
}

void Lose(int64_t id) {
    const auto piece = EquipmentManager::GetEquipment(id, kAnyOwner);
    if (!piece) return;
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::EQUIPMENT_EXTRACTION, {*piece});
    EquipmentManager::RemoveEquipment(id);
}

}  // namespace

QFReqEquipmentExtraction::Type QFReqEquipmentExtraction::extractionType;

void QFReqEquipmentExtraction::MakePacket(JSONObject& json, const std::vector<int64_t>& pieces, Type type,
                                          int32_t conditionalExtract) {
    extractionType = type;
    json.AddField("equipment_list", pieces);
    json.AddField("conditional_extract", conditionalExtract);
}

void QFReqEquipmentExtraction::ReceivePacket(JSONRef json, QFNetResult&) {
    const ExtractionInfo gains = ReadGains(json);
    CommonPacket::ReadGoodsState(json);
    if (extractionType == Type::HERO_PUB_EXTRACTION)
        EquipementExtractionDisplayPopupState::Open(gains);
    else
        EquipmentExtractionResultPopupState::Open(gains);

    for (const int64_t id : CommonPacket::Ids(json["equipment_list"])) Lose(id);
    auto* tab = ShownSubTab<EquipmentTabPanel>();
    if (tab && extractionType == Type::HERO_PUB_EXTRACTION) tab->ClearExtractionList();
    if (extractionType == Type::NORMAL_EXTRACTION && Game::IsStackedSubGameState(StoreHousePopupState::kId))
        Game::Popup<StoreHousePopupState>().Refresh();
    GearReplies::TellListChanged();
}

}  // namespace gh
