/*
 * Defines the messages that carry a gained or improved thing together with its sender. Each kind
 * lists its fields once, in Fields, for turning it into JSON, and overrides Tell to make the news
 * that FeatureNotice shows. The kind is passed to its own base as a template argument, so that
 * Body there reaches the Fields of the kind and not just those of the base.
 */
#pragma once

#include <string>

#include "features/chat/kinds/FeatureNotice.h"

namespace gh {

// The news of heroes, gear and pets that players have gained or improved. Each carries the thing whole, so that a touch
// on its line shows it.

// What these notices begin with.
template <class Kind>
struct GainNotice : FeatureNoticeOf<Kind> {
    std::string language_code, user_name;
    int64_t user_id = 0;

    // A Fields in a derived kind hides this one, so each kind has to call it first; without that
    // the sender would be missing from the message.
    void Fields(auto&& f) {
        CommonChat::Fields(f), f("language_code", language_code), f("user_name", user_name), f("user_id", user_id);
    }

protected:
    // The name as it was sent, not as FromPeer shows it, since FeatureNotice compares it with the
    // player's own.
    const std::string& Sender() const final { return user_name; }
};

struct UnitNotifyChat final : GainNotice<UnitNotifyChat> {
    UnitData unit_data;
    // Names the occasion and so selects the text.
    QFChatUI::GotType type{};

    void Fields(auto&& f) { GainNotice::Fields(f), f("unit_data", unit_data), f("type", type); }

protected:
    News Tell(const QFChatUI& chat) const override;
};

struct EquipmentNotifyChat final : GainNotice<EquipmentNotifyChat> {
    EquipmentData item;
    // Four fields and not a list, because each has its own name in the message.
    JewelData jewel1, jewel2, jewel3, jewel4;
    QFChatUI::GotType type{};

    void Fields(auto&& f) {
        GainNotice::Fields(f), f("item", item), f("jewel1", jewel1), f("jewel2", jewel2), f("jewel3", jewel3);
        f("jewel4", jewel4), f("type", type);
    }

protected:
    News Tell(const QFChatUI& chat) const override;
};

struct JewelNotifyChat final : GainNotice<JewelNotifyChat> {
    JewelData jewel_data;
    // Also decides which property of the jewel is named.
    QFChatUI::GotType type{};

    void Fields(auto&& f) { GainNotice::Fields(f), f("jewel_data", jewel_data), f("type", type); }

protected:
    News Tell(const QFChatUI& chat) const override;
};

struct RuneNotifyChat final : GainNotice<RuneNotifyChat> {
    RuneData rune_data;
    QFChatUI::GotType type{};

    void Fields(auto&& f) { GainNotice::Fields(f), f("rune_data", rune_data), f("type", type); }

protected:
    News Tell(const QFChatUI& chat) const override;
};

struct CardNotifyChat final : GainNotice<CardNotifyChat> {
    CardData card_data;
    QFChatUI::GotType type{};

    void Fields(auto&& f) { GainNotice::Fields(f), f("card_data", card_data), f("type", type); }

protected:
    News Tell(const QFChatUI& chat) const override;
};

// Has no GotType: the chat type it came with tells how the pet was gained.
struct PetNotifyChat final : GainNotice<PetNotifyChat> {
    int32_t pet_ticket_rsc_id = 0;  // The egg, or the rarity of the pets that were combined.
    PetData item_data;

    void Fields(auto&& f) {
        GainNotice::Fields(f), f("pet_ticket_rsc_id", pet_ticket_rsc_id), f("item_data", item_data);
    }

protected:
    News Tell(const QFChatUI& chat) const override;
};

}  // namespace gh
