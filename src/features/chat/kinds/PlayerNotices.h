#pragma once

#include <string>
#include <vector>

#include "features/chat/ChatMessage.h"
#include "features/chat/kinds/FeatureNotice.h"

namespace gh {

// What a player has achieved without anything to show for it: a scroll, or the top of the tower.
struct NormalNotifyChat final : FeatureNoticeOf<NormalNotifyChat> {
    std::string language_code;
    std::string user_name;  // Or a guild's name.
    std::string msg;        // The text's key. For most scrolls, JSON with the key and the scroll.
    QFChatUI::GotType type{};

    // The message about a scroll that its key does not name.
    static std::string Scroll(std::string_view textKey, int32_t ticketId);

    void Fields(auto&& f) {
        CommonChat::Fields(f), f("language_code", language_code), f("user_name", user_name), f("msg", msg);
        f("type", type);
    }

protected:
    News Tell(const QFChatUI& chat) const override;
    const std::string& Sender() const override { return user_name; }
    std::string ForGuild() const override;

private:
    const NoticeText* Text() const;
};

// A player has found a secret dungeon: for that player's friends, and for all if its boss is rare.
struct SecretNotifyChat final : FeatureNoticeOf<SecretNotifyChat> {
    std::string language_code;
    UserData user_data;
    GuildUserData guild_user_data;
    UnitData unit_data;
    QFChatUI::GotType type{};
    std::vector<int64_t> recv_list;

    void ReceiveChat() override;
    void ReceiveGuildChat() override;
    void Fields(auto&& f) {
        CommonChat::Fields(f), f("language_code", language_code), f("user_data", user_data);
        f("guild_user_data", guild_user_data), f("unit_data", unit_data), f("type", type), f("recv_list", recv_list);
    }

protected:
    News Tell(const QFChatUI& chat) const override;
    const std::string& Sender() const override { return user_data.nickname; }
};

// Something has happened between friends, or between a player and a guild. It reaches only those whom it concerns.
struct SocialNotifyChat final : ChatMessage<SocialNotifyChat> {
    std::string language_code, user_name;
    std::string msg;  // The text's key, or none.
    std::vector<int64_t> recv_list;

    void ReceiveChat() override;
    void Fields(auto&& f) {
        CommonChat::Fields(f), f("language_code", language_code), f("user_name", user_name), f("msg", msg);
        f("recv_list", recv_list);
    }

private:
    void TellOfGuild() const;
    void TellOfGraduation() const;
};

// What a player has gained in one of the promotion's events, in all languages.
struct CinnabarEventNotifyChat final : ChatMessage<CinnabarEventNotifyChat> {
    std::string language_code, user_name;
    std::string base_str_json_string;  // The text by language.
    std::string params_json_string;    // What stands in its places: texts, or again texts by language.
    UserData user_data;
    GuildUserData guild_user_data;

    // The line in the player's language, or none. `clean` makes fit what another player may have written.
    static std::string Line(JSONRef texts, JSONRef places, std::string (*clean)(std::string_view) = AsItIs);
    void ReceiveChat() override;
    void Fields(auto&& f) {
        CommonChat::Fields(f), f("language_code", language_code), f("user_name", user_name);
        f("base_str_json_string", base_str_json_string), f("params_json_string", params_json_string);
        f("user_data", user_data), f("guild_user_data", guild_user_data);
    }

private:
    static std::string AsItIs(std::string_view text) { return std::string(text); }
};

}  // namespace gh
