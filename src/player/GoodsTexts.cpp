/*
 * Gives the names, summaries and amount labels of goods. Small factories such as Key and Row each
 * return a function from a static id to a text, and a table assigns up to three of these functions
 * to a goods type. The public methods fetch the entry of the type and call the function they need
 * with the id. Since the texts are looked up on that call and not when the table is built, they
 * follow the localization and static data of the moment.
 */
#include <functional>
#include <map>
#include <string_view>

#include "core/UtilText.h"
#include "data/schema/CardRows.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GrowthRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/JewelRows.h"
#include "data/schema/ShopRows.h"
#include "data/schema/TicketRows.h"
#include "player/GoodsRows.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

// --- The ways in which a text follows from a static id

using Text = std::function<std::string(int32_t rscId)>;

// A function that gives an empty text is not the same as an empty Text. As labelWithoutId, None
// means that the label is blank, while leaving it out means that the name is used.
std::string None(int32_t) {
    return {};
}

// The id is ignored, so the text is the same with or without one. Only a view of the key is kept,
// so the key must outlive the table, as string literals do.
Text Key(std::string_view key) {
    return [key](int32_t) { return LocalizedText::Get(key); };
}

// For texts that differ by id: the key is put together from the prefix and the id on each call. As
// in Key, the prefix is held as a view and must be a literal or live as long.
Text KeyById(std::string_view prefix) {
    return [prefix](int32_t rscId) { return LocalizedText::Get(Util::GetStringByBuilder(prefix, rscId)); };
}

// The name in the id's row.
Text Row(auto table) {
    // The table is a pointer to a member of GhRSC and not the table itself, so nothing is read
    // until the function is called. An id without a row gives an empty name.
    return [table](int32_t rscId) {
        const auto* row = FindGoodsRow(table, rscId);
        return row ? row->field_name : "";
    };
}

// The name of the thing that the id's fixed reward gives.
Text FixedRow(auto fixedTable, auto thingId, auto thingTable) {
    // Goes through two tables: the id finds the fixed reward, thingId picks the field with the
    // static id of the thing, and that id finds the name. If fixed unit 5 has unit_rsc_id 1203,
    // the name comes from unit row 1203. A gap in either table gives an empty name.
    return [fixedTable, thingId, name = Row(thingTable)](int32_t rscId) {
        const auto* fixed = FindGoodsRow(fixedTable, rscId);
        return fixed ? name(fixed->*thingId) : "";
    };
}

// Needs its own function because Row reads field_name, while the name of a costume is in
// costume_name.
std::string CostumeName(int32_t rscId) {
    const CostumeInfo* row = FindGoodsRow(&GhRSC::costume_info, rscId);
    return row ? row->costume_name : "";
}

// With the time that the booster lasts.
Text Booster(std::string_view key) {
    // The text is fetched with boost_time as its argument, so boosters of one type can share a key
    // and differ only in their time.
    return [key](int32_t rscId) {
        const BoostItem* row = FindGoodsRow(&GhRSC::boost, rscId);
        return row ? LocalizedText::Get(key, row->boost_time) : "";
    };
}

// --- The texts of each goods type

struct GoodsText {
    // Name and summary default to None so that they can be called without a test. The label has no
    // default and must be tested first, because calling an empty std::function throws.
    Text name = None;
    Text summary = None;
    Text labelWithoutId;  // Stands beside an amount when no particular one is meant. Not given: the name.
};

const GoodsText& TextsOf(QFGoodsType::Type type) {
    // Shared by the types that are not in the table, whose name and summary are then empty. Like
    // the table it is static, so the returned reference stays valid.
    static const GoodsText nameless;
    // Each entry gives name, summary and label in that order and may stop early: EXPERIENCE_USER
    // has a name only, and its summary stays None. Keep to one entry per type, since a map built
    // from a list keeps the first and drops later ones.
    static const std::map<QFGoodsType::Type, GoodsText> texts{
        {CRYSTAL, {Key("Common_Crystal"), Key("ItemSummary_Crystal")}},
        {GOLD, {Key("Common_Gold"), Key("ItemSummary_Gold")}},
        {ACTION_POINT, {Key("Common_Energy"), Key("ItemSummary_ActionPoint")}},
        {BATTLE_POINT, {Key("Common_BattlePoint"), Key("ItemSummary_BattlePoint")}},
        {FRIEND_POINT, {Key("Common_Heart"), Key("ItemSummary_FriendPoint")}},
        {HONORS_POINT, {Key("Common_HonorPoint"), Key("ItemSummary_HonorsPoint")}},
        {DIAMOND, {Key("Common_Diamond"), Key("ItemSummary_Diamond")}},
        {GUILD_POINT, {Key("Common_GuildPoint"), Key("ItemSummary_GuildPoint")}},
        {EXPERIENCE_USER, {Key("Common_ExperiencePoint")}},
        {FARMING_POINT, {Key("Common_FarmingPoint"), Key("ItemSummary_FarmingPoint")}},
        {PET_POINT, {Key("Common_PetPoint"), Key("ItemSummary_PetPoint")}},
        {CORE_QUAD, {Key("Common_QuadCore"), Key("ItemSummary_QuadCore")}},
        {CORE_PENTA, {Key("Common_PentaCore"), Key("ItemSummary_PentaCore")}},
        {CORE_HEXA, {Key("Common_HexaCore"), Key("ItemSummary_HexaCore")}},
        {CORE_MYTH, {Key("Common_MythCore"), Key("ItemSummary_MythCore")}},
        {RUNE_APPOINT, {None, KeyById("ItemSummary_RuneInfo_")}},
        {RUNE_TICKET, {Row(&GhRSC::ticket_rune), KeyById("ItemSummary_RuneTicket_"), Key("Common_SummonTicketRune")}},
        {PET_APPOINT, {None, KeyById("ItemSummary_PetInfo_")}},
        {PET_TICKET, {Row(&GhRSC::ticket_pet), KeyById("ItemSummary_PetTicket_"), Key("Common_SummonTicketPet")}},
        {COSTUME_APPOINT, {CostumeName, KeyById("ItemSummary_CostumeInfo_")}},
        {COSTUME_POINT, {Key("Common_CostumePoint"), Key("ItemSummary_CostumeTicket")}},
        {UNIT_APPOINT, {Row(&GhRSC::unit), KeyById("ItemSummary_UnitInfo_"), None}},
        {UNIT_TICKET, {Row(&GhRSC::ticket_unit), KeyById("ItemSummary_UnitTicket_"), Key("Common_SummonTicketUnit")}},
        {EQUIPMENT_APPOINT, {Row(&GhRSC::equipment), KeyById("ItemSummary_EquipInfo_"), None}},
        {EQUIPMENT_TICKET,
         {Row(&GhRSC::ticket_equipment), KeyById("ItemSummary_EquipTicket_"), Key("Common_SummonTicketEquipment")}},
        {JEWEL_APPOINT, {Row(&GhRSC::jewel), KeyById("ItemSummary_JewelInfo_"), None}},
        {JEWEL_TICKET,
         {Row(&GhRSC::ticket_jewel), KeyById("ItemSummary_JewelTicket_"), Key("Common_SummonTicketJewel")}},
        {UNIT_FRAGMENT, {Row(&GhRSC::unit_fragment), None, None}},
        {UNIT_TICKET_FRAGMENT, {Row(&GhRSC::unit_ticket_fragment), KeyById("ItemSummary_LegendScrollFragment_")}},
        {RUNE_FIXED, {None, KeyById("ItemSummary_RuneInfo_")}},
        {UNIT_APPOINT_FIXED,
         {FixedRow(&GhRSC::fixed_unit_info, &FixedUnitInfo::unit_rsc_id, &GhRSC::unit),
          KeyById("ItemSummary_UnitInfo_")}},
        {EQUIPMENT_APPOINT_FIXED,
         {FixedRow(&GhRSC::fixed_equipment_info, &FixedEquipmentInfo::equipment_rsc_id, &GhRSC::equipment),
          KeyById("ItemSummary_EquipInfo_")}},
        {JEWEL_APPOINT_FIXED,
         {FixedRow(&GhRSC::fixed_jewel_info, &FixedJewelInfo::jewel_rsc_id, &GhRSC::jewel),
          KeyById("ItemSummary_JewelInfo_")}},
        {PET_APPOINT_FIXED, {None, KeyById("ItemSummary_PetInfo_")}},
        {COSTUME_APPOINT_FIXED, {None, KeyById("ItemSummary_CostumeInfo_")}},
        {BOOSTER_EFARMING,
         {Booster("Common_EFarmingBooster"), Key("ItemSummary_BoosterEFarming"), Key("ItemSummary_BoosterEFarming")}},
        {BOOSTER_JFARMING,
         {Booster("Common_JFarmingBooster"), Key("ItemSummary_BoosterJFarming"), Key("ItemSummary_BoosterJFarming")}},
        {BOOSTER_EXPERIENCE,
         {Booster("Common_ExpBooster"), Key("ItemSummary_BoosterExperience"), Key("ItemSummary_BoosterExperience")}},
        {BOOSTER_GOLD, {Booster("Common_GoldBooster"), Key("ItemSummary_BoosterGold"), Key("ItemSummary_BoosterGold")}},
        {GACHA_EVENT_LEGEND, {Key("Common_EventLegendGachaName")}},
        {POWERUP_STONE, {Key("Common_PowerupStone"), Key("ItemSummary_PowerupStone")}},
        {BLESSED_POWERUP_STONE, {Key("Common_BlessedPowerupStone"), Key("ItemSummary_BlessedPowerupStone")}},
        {HATCHING_STONE, {Key("Common_HatchingStone"), Key("ItemSummary_HatchingStone")}},
        {POWERUP_STONE_BREAKOUT,
         {Row(&GhRSC::equipment_transcend_stone), KeyById("ItemSummary_EquipmentTranscendStone_")}},
        {EQUIPMENT_POWERUP_TICKET,
         {Row(&GhRSC::equipment_powerup_ticket), KeyById("ItemSummary_EquipmentPowerupTicket_")}},
        {GACHA_EVENT_PET, {Key("Common_EventPetGachaName")}},
        {MYTHOLOGY_EQUIPMENT_FARMING,
         {Key("Common_Mythology_FarmingP"), Key("ItemSummary_MythologyEquipmentFarmingPoint")}},
        {GACHA_POINT_ADVANCES, {Key("Common_GachaUnitAdvancementName")}},
        {ADVANCES_FARMING, {Key("Common_UnitAdvancement_FarmingP"), Key("ItemSummary_UnitAdvancementFarmingPoint")}},
        {ADVANCES_SOUL, {Row(&GhRSC::advances_soul), KeyById("ItemSummary_AdvancesSoul_")}},
        {ADVANCES_SOUL_APPOINT, {Row(&GhRSC::advances_soul), KeyById("ItemSummary_AdvancesSoul_")}},
        {ADVANCES_SOUL_TICKET,
         {Row(&GhRSC::ticket_advances_soul), KeyById("ItemSummary_AdvancesSoulTicket_"),
          Key("Common_SummonTicketAdvancesSoul")}},
        {ADVANCES_SOUL_BOX, {Row(&GhRSC::advances_soul_box), KeyById("ItemSummary_AdvancesSoulBox_")}},
        {FRAGMENT, {Key("Common_PointMarketHero")}},
        {ACHIEVEMENT_POINT, {Key("Common_AchievementPoint")}},
        {ARENA_POINT, {Key("Common_ArenaPoint")}},
        {CARD_INSTANT, {Row(&GhRSC::card_instant), KeyById("ItemSummary_CardInstantInfo_")}},
        {CARD_RESTOR_KIT, {Key("Common_CardRestorKit"), Key("ItemSummary_CardRestoreKit")}},
        {GACHA_POINT, {Row(&GhRSC::gacha_point), None, Key("Common_GachaPoint")}},
    };
    const auto found = texts.find(type);
    return found == texts.end() ? nameless : found->second;
}

std::string LabelOf(QFGoodsType::Type type, int32_t rscId) {
    const GoodsText& texts = TextsOf(type);
    // An id of 0 or less means no particular one. PET_TICKET with 2001 gives the name in that row,
    // and with 0 the general ticket label. UNIT_APPOINT with 0 gives an empty label, because its
    // label is None. GOLD has no label and so uses its name, which needs no id.
    return rscId <= 0 && texts.labelWithoutId ? texts.labelWithoutId(rscId) : texts.name(rscId);
}

}  // namespace

// Does not fall back to the label: PET_TICKET with 0 looks for a row 0 here, while the amount
// texts would use the general ticket label.
std::string QFGoodsTypeInstance::GetGoodsName(QFGoodsType::Type type, int32_t rsc_id) {
    return TextsOf(type).name(rsc_id);
}

// The sign comes from amountType and not from the amount, so pass the amount without one: 5
// becomes "x5", "+5" or "-5". NAME_MUL_AMOUNT puts the label and a space before the "x5", and NAME
// leaves the number out.
std::string QFGoodsTypeInstance::GetGoodsAmountDisplay(AMOUNT_DISPLAY_TYPE amountType, double amount,
                                                       QFGoodsType::Type productType, int32_t rsc_id) {
    using enum AMOUNT_DISPLAY_TYPE;
    const std::string number = FormatValue(amount, "N0");
    switch (amountType) {
        case MUL_AMOUNT: return "x" + number;
        case AMOUNT: return number;
        case NAME_MUL_AMOUNT: return LabelOf(productType, rsc_id) + " x" + number;
        case PLUS_AMOUNT: return "+" + number;
        case MINUS_AMOUNT: return "-" + number;
        case NAME: return LabelOf(productType, rsc_id);
    }
    // Reached only by a number that is none of the cases above.
    return {};
}

std::string QFGoodsTypeInstance::GetCountedName(QFGoodsType::Type type, double amount, int32_t rsc_id) {
    return GetGoodsAmountDisplay(AMOUNT_DISPLAY_TYPE::NAME_MUL_AMOUNT, amount, type, rsc_id);
}

// The flag changes the text of DIAMOND alone and is ignored for other types. The id goes to the
// summary as it is, so types with a text per id need a real one.
std::string QFGoodsTypeInstance::GetItemSummary(QFGoodsType::Type type, int32_t rsc_id, bool iscustom) {
    if (type == DIAMOND && iscustom) return LocalizedText::Get("ArenaRewardPreviewPopupState_DiamondRewardText");
    return TextsOf(type).summary(rsc_id);
}

}  // namespace gh
