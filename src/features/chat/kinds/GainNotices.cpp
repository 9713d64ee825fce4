/*
 * Makes chat news out of things that other players have gained or improved. Each Tell rebuilds the
 * thing from the data in the message, cleans the sender's name through FromPeer, and looks up a
 * text in the tables by occasion or by chat type. It returns empty news if the thing or the name
 * is missing, and news without a text if the table has no entry; FeatureNotice shows neither. The
 * words it returns are put into the text in the order that the table's entry lists them.
 */
#include "features/chat/kinds/GainNotices.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/skills/ActiveSkillSys.h"
#include "core/UtilColor.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"
#include "features/cards/QFCardInstance.h"
#include "features/chat/FromPeer.h"
#include "features/chat/kinds/PeerThings.h"
#include "features/equipment/OptionText.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/pets/QFPetInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "player/GoodsRows.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using enum NoticeWord;
using enum QFChatUI::GotType;
using GotType = QFChatUI::GotType;

// The order is that of the places in the localized texts: the player fills the first, the quality
// the second, and so on. The sixth is left as End. Changing the order here means changing the
// texts in every language.
constexpr std::array<NoticeWord, 6> kHeroGained{Player, Quality, Thing, System, Paint};
constexpr std::array<NoticeWord, 6> kSkillGrown{Player, Thing, Skill, System, Paint};
// Level is the power-up level or the number of transcendences, as EquipmentNotifyChat::Tell
// chooses.
constexpr std::array<NoticeWord, 6> kPieceGrown{Player, Quality, Thing, Level, System, Paint};
// For texts that name just who and what, with the two colours behind them.
constexpr std::array<NoticeWord, 6> kGained{Player, Thing, System, Paint};

// Find returns the first entry of an occasion, so each should stand here once. An occasion that is
// absent gives no text, and the message is then not shown.
constexpr NoticeText kHeroTexts[] = {
    {Combine, "QFChatUI_CongratulateGetHeroByRandomEvolution", "QFChatUI_GuildCongratulateGetHeroByRandomEvolution",
     kHeroGained},
    {Gacha, "QFChatUI_CongratulateGetHeroByGacha", "QFChatUI_GuildCongratulateGetHeroByGacha", kHeroGained},
    {Ticket, "QFChatUI_CongratulateGetHeroBySummon", "QFChatUI_GuildCongratulateGetHeroBySummon", kHeroGained},
    {FixedCombine, "QFChatUI_CongratulateGetHeroByFixedEvolution", "QFChatUI_GuildCongratulateGetHeroByFixedEvolution",
     kHeroGained},
    {SecretDungeon, "QFChatUI_CongratulateGetHeroBySecretDungeon", "QFChatUI_GuildCongratulateGetHeroBySecretDungeon",
     kGained},
    {TranscendLegend,
     "QFChatUI_CongratulateTranscendLegendHero",
     "QFChatUI_GuildCongratulateTranscendLegendHero",
     {Player, Thing, Count, MaxLevel, System, Paint}},
    {TranscendBlessActive,
     "QFChatUI_CongratulateTranscendBless",
     "QFChatUI_GuildCongratulateTranscendBless",
     {Player, Thing, Count, System, Paint}},
    {EnhancedSkill, "QFChatUI_SuccessfullyEnhanceSkill", "QFChatUI_GuildCongratulateSuccessfullyEnhanceSkill",
     kSkillGrown},
    {MaxEnhancedSkill, "QFChatUI_SuccessfullyEnhanceMaximizingSkill",
     "QFChatUI_GuildCongratulateSuccessfullyEnhanceMaximizingSkill", kSkillGrown},
};
// Looked through first for a blessed hero. Occasions that are not listed here fall back to
// kHeroTexts.
constexpr NoticeText kBlessedHeroTexts[] = {
    {Gacha, "QFChatUI_CongratulateGetBlessHeroByGacha", "QFChatUI_GuildCongratulateGetBlessHeroByGacha", kHeroGained},
    {Ticket, "QFChatUI_CongratulateGetBlessHeroBySummon", "QFChatUI_GuildCongratulateGetBlessHeroBySummon",
     kHeroGained},
};

// How a piece has grown is told by the chat type, all else by the occasion.
constexpr NoticeText kPieceGrowthTexts[] = {
    {ChatType::EquipmentPowerupMaxNotify_V2, "QFChatUI_CongratulateEquipmentPowerUp",
     "QFChatUI_GuildCongratulateEquipmentPowerUp", kPieceGrown},
    {ChatType::EquipmentBlessedPowerupNotify_V2, "QFChatUI_CongratulateEquipmentBlessedPowerUp",
     "QFChatUI_GuildCongratulateEquipmentBlessedPowerUp", kPieceGrown},
    {ChatType::EquipmentTranscendNotify_V2, "QFChatUI_CongratulateEquipmentTranscend",
     "QFChatUI_GuildCongratulateEquipmentTranscend", kPieceGrown},
};
// Only for pieces that are newly gained. Gacha and Ticket share their texts but need an entry
// each, since Find compares a single occasion.
constexpr NoticeText kPieceTexts[] = {
    {DungeonReward, "QFChatUI_CongratulateGetEquipmentByDungeon", "QFChatUI_GuildCongratulateGetEquipmentByDungeon",
     kGained},
    {EquipmentCreation, "QFChatUI_CongratulateGetEquipmentByMagicCube",
     "QFChatUI_GuildCongratulateGetEquipmentByMagicCube", kGained},
    {ShopPurchase, "QFChatUI_CongratulateGetEquipmentByBlackMarket",
     "QFChatUI_GuildCongratulateGetEquipmentByBlackMarket", kGained},
    {Explore, "QFChatUI_CongratulateGetEquipmentByExplorer", "QFChatUI_GuildCongratulateGetEquipmentByExplorer",
     kGained},
    {Gacha, "QFChatUI_CongratulateGetEquipmentBySummon", "QFChatUI_GuildCongratulateGetEquipmentBySummon", kGained},
    {Ticket, "QFChatUI_CongratulateGetEquipmentBySummon", "QFChatUI_GuildCongratulateGetEquipmentBySummon", kGained},
};

// Where both keys are the same, the guild reads the same words as the world. The second can't just
// be left empty, because an empty guild key keeps the news from being passed on to the guild.
constexpr NoticeText kJewelTexts[] = {
    {Gacha, "QFChatUI_CongratulateGetJewelBySummon", "QFChatUI_CongratulateGetJewelBySummon", kGained},
    {Ticket, "QFChatUI_CongratulateGetJewelBySummon", "QFChatUI_CongratulateGetJewelBySummon", kGained},
    {JewelEnchance, "QFChatUI_CongratulateGetJewelByEnchance", "QFChatUI_GuildCongratulateGetJewelByEnchance", kGained},
    {JewelAlchemy, "QFChatUI_CongratulateGetJewelAlchmeyOption", "QFChatUI_CongratulateGetJewelAlchmeyOption", kGained},
    {JewelCombine, "QFChatUI_CongratulateGetJewelCombineOption", "QFChatUI_CongratulateGetJewelCombineOption", kGained},
};

// Quality comes last for a power-up, behind the colours, unlike in kHeroGained.
constexpr NoticeText kRuneTexts[] = {
    {Ticket, "QFChatUI_CongratulateGetRuneTicket", "QFChatUI_GuildCongratulateGetRuneTicket", kGained},
    {RunePowerUp,
     "QFChatUI_CongratulateGetRunePowerUp",
     "QFChatUI_GuildCongratulateGetRunePowerUp",
     {Player, Thing, System, Paint, Quality}},
};

// No Paint here: CardNotifyChat::Tell supplies no colour for the name.
constexpr NoticeText kCardTexts[] = {
    {CardMake, "QFChatUI_CongratulateGetCardMake", "QFChatUI_GuildCongratulateGetCardMake", {Player, Thing, System}},
};

// Pets are told apart by chat type, as their message has no GotType. The colour of system lines
// comes first in these texts, and Origin is filled only where the text names the egg or the
// rarity.
constexpr NoticeText kPetTexts[] = {
    {ChatType::EggToPetNotify_V2,
     "QFChatUI_EggToPetNotify",
     "QFChatUI_EggToPetNotify",
     {System, Player, Origin, Thing}},
    {ChatType::ShopToPetNotify_V2, "QFChatUI_ShopToPetNotify", "QFChatUI_ShopToPetNotify", {System, Player, Thing}},
    {ChatType::MailToPetNotify_V2, "QFChatUI_MailToPetNotify", "QFChatUI_MailToPetNotify", {System, Player, Thing}},
    {ChatType::CombineToPetNotify_V2,
     "QFChatUI_CombineToPetNotify",
     "QFChatUI_CombineToPetNotify",
     {System, Player, Thing, Origin}},
};

constexpr Color kCombinedOption = Color::FromBytes(142, 225, 34);

// Empty for 0 and for a skill that this client doesn't have, so the notice is still shown, with
// that place blank.
std::string SkillNameOf(int32_t activeSkillId) {
    const ActiveSkill* skill = activeSkillId == 0 ? nullptr : ActiveSkillSys::GetRSC(activeSkillId);
    return skill ? skill->field_name : "";
}

// The one number means two things: a rarity if pets were combined, otherwise the id of an egg's
// row.
std::string OriginOfPet(ChatType type, int32_t origin) {
    if (type == ChatType::CombineToPetNotify_V2) {
        using enum QFPetEnum::PET_RARITY;
        constexpr std::string_view kRarities[] = {"ALL", "HIGH", "RARE", "LEGEND", "GOD"};
        // Both ends are checked because the number comes from a message. With five names, 1 to 4
        // are taken: 3 gives Common_PetRarityLEGEND, while 0, which would be ALL, gives an empty
        // text, as 5 does.
        const bool isKnown = origin > 0 && origin < std::ssize(kRarities);
        return isKnown ? LocalizedText::Get("Common_PetRarity" + std::string(kRarities[origin])) : "";
    }
    // A ticket made only to look up its row by the id; it belongs to nobody.
    QFPetTicketInstance egg;
    egg.rsc_id = origin;
    // The order matters: the row is asked for only with a positive id, and its name is read only
    // if there is a row.
    return origin > 0 && egg.RSC() ? egg.RSC()->field_name : "";
}

}  // namespace

FeatureNotice::News UnitNotifyChat::Tell(const QFChatUI& chat) const {
    // An id of 0 is how a message without a hero looks, so nothing is made from it. Make may also
    // give nothing, which is checked below.
    const auto hero = unit_data.id == 0 ? nullptr : PeerThings::Make(unit_data);
    const std::string sender = FromPeer::Name(user_name);
    if (!hero || sender.empty()) return {};
    // A blessed hero from Gacha gets the text for blessed ones. If it comes from Combine, Find
    // returns null here and the ordinary text is used below.
    const NoticeText* text = hero->Bless_Cnt() >= 1 ? NoticeText::Find(kBlessedHeroTexts, type) : nullptr;
    // Count has a different source for each of the two occasions that name it:
    // TranscendBlessActive and TranscendLegend. For the others it is filled in but not shown.
    const int32_t count = type == TranscendBlessActive ? hero->TotalBreakOutAcitveCount() : hero->Breakout_Cnt();
    // All words are supplied whatever the occasion, and the entry's list picks those it needs. The
    // id and type together let ReceiveChat recognise the same news when it comes again.
    return {.text = text ? text : NoticeText::Find(kHeroTexts, type),
            .words = {{Player, sender},
                      {Thing, hero->Row().field_name},
                      {Paint, Util::GetColorTag(NameColorOf(chat, *hero))},
                      {Quality, std::to_string(hero->quality_now)},
                      {MaxLevel, std::to_string(hero->max_lv)},
                      {Count, std::to_string(count)},
                      {Skill, SkillNameOf(unit_data.skill_rsc_id)}},
            .subject = hero,
            .thingId = hero->id,
            .type = type};
}

FeatureNotice::News EquipmentNotifyChat::Tell(const QFChatUI& chat) const {
    // The jewels travel beside the piece and are handed over in the order of their fields.
    const auto piece = item.id == 0 ? nullptr : PeerThings::Make(item, std::array{jewel1, jewel2, jewel3, jewel4});
    const std::string sender = FromPeer::Name(user_name);
    // The type must be given even for a piece that has grown, though its text is then chosen by
    // chat type.
    if (!piece || sender.empty() || type == GotType::None) return {};
    // Any chat type other than that of a gained piece counts as growth; one that is not in
    // kPieceGrowthTexts finds no text and shows nothing.
    const bool hasGrown = chat_type != ChatType::GotEquipmentNotify_V2;
    const bool isGod = RowOf(*piece).Rarity() == Equipment::EQUIPMENT_RARITY::GOD;
    const bool hasTranscended = chat_type == ChatType::EquipmentTranscendNotify_V2;
    // A piece that has grown gets the common item colour whatever its rarity. Only a gained one is
    // told apart, as god or as legend.
    const Color color = hasGrown ? chat.ItemNameColor : isGod ? chat.GodNameColor : chat.LegendNameColor;
    return {.text = hasGrown ? NoticeText::Find(kPieceGrowthTexts, chat_type) : NoticeText::Find(kPieceTexts, type),
            .words = {{Player, sender},
                      {Thing, piece->GetName()},
                      {Paint, Util::GetColorTag(color)},
                      {Quality, std::to_string(RowOf(*piece).equipment_quality)},
                      {Level, std::to_string(hasTranscended ? piece->transcend_count : piece->powerup_lv)}},
            .subject = piece,
            .thingId = piece->id,
            .type = type};
}

FeatureNotice::News JewelNotifyChat::Tell(const QFChatUI& chat) const {
    const auto jewel = jewel_data.id == 0 ? nullptr : PeerThings::Make(jewel_data);
    const std::string sender = FromPeer::Name(user_name);
    if (!jewel || sender.empty()) return {};
    const bool isCombined = type == JewelCombine;
    std::string name;
    // What is named is not the jewel but what makes it news: the extra option if jewels were
    // combined, otherwise its legend skill.
    if (isCombined) {
        // Both must hold before the option is read; a jewel that fails either keeps an empty name.
        if (RowOf(*jewel).Color() != Jewel::JEWEL_COLOR::EMPTY && jewel->IsExistExtraOption())
            name = OptionText(jewel->extra_option);
    } else if (const AwakenedSkill* skill = jewel->GetLegendSKill()) {
        name = skill->field_name;
    }
    // Ends the news of a jewel with nothing worth naming, whichever way was taken above.
    if (name.empty()) return {};
    return {.text = NoticeText::Find(kJewelTexts, type),
            .words = {{Player, sender},
                      {Thing, name},
                      {Paint, Util::GetColorTag(isCombined ? kCombinedOption : chat.LegendNameColor)}},
            .subject = jewel,
            .thingId = jewel->id,
            .type = type};
}

FeatureNotice::News RuneNotifyChat::Tell(const QFChatUI&) const {
    const auto rune = rune_data.id == 0 ? nullptr : PeerThings::Make(rune_data);
    const std::string sender = FromPeer::Name(user_name);
    if (!rune || sender.empty()) return {};
    // The rune itself gives the colour and the quality, here a name and not a number as with
    // heroes, so the chat's colours are not needed.
    return {.text = NoticeText::Find(kRuneTexts, type),
            .words = {{Player, sender},
                      {Thing, rune->GetName()},
                      {Paint, Util::GetColorTag(rune->GetNameColor())},
                      {Quality, rune->GetQualityName()}},
            .subject = rune,
            .thingId = rune->id,
            .type = type};
}

FeatureNotice::News CardNotifyChat::Tell(const QFChatUI&) const {
    // As with the other things, an id of 0 stands for no card.
    const auto card = card_data.id == 0 ? nullptr : PeerThings::Make(card_data);
    const std::string sender = FromPeer::Name(user_name);
    if (!card || sender.empty()) return {};
    // Without Paint the name has only such colour as GetName or the text itself may bring.
    return {.text = NoticeText::Find(kCardTexts, type),
            .words = {{Player, sender}, {Thing, card->GetName()}},
            .subject = card,
            .thingId = card->id,
            .type = type};
}

FeatureNotice::News PetNotifyChat::Tell(const QFChatUI&) const {
    // No id is tested first here, so it is left to Make to return nothing for data it can't use.
    const auto pet = PeerThings::Make(item_data);
    const std::string sender = FromPeer::Name(user_name);
    if (!pet || sender.empty()) return {};
    // ColorName stands in for a name and a Paint. As thingId stays 0, ReceiveChat doesn't hold
    // back repeated news of a pet.
    return {.text = NoticeText::Find(kPetTexts, chat_type),
            .words = {{Player, sender}, {Thing, pet->ColorName()}, {Origin, OriginOfPet(chat_type, pet_ticket_rsc_id)}},
            .subject = pet};
}

}  // namespace gh
