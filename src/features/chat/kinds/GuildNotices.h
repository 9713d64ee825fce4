#pragma once

#include <string>
#include <vector>

#include "features/chat/ChatMessage.h"

namespace gh {

// The news of the guild, for its members alone.

// A member's notice to the world, which that member's client has passed on.
struct GuildMemberNotifyChat final : ChatMessage<GuildMemberNotifyChat> {
    std::string language_code, user_name;
    std::string msg;           // The body of that notice,
    ChatType msg_chat_type{};  // and its type.
    int64_t user_id = 0;

    void ReceiveChat() override;
    void Fields(auto&& f) {
        CommonChat::Fields(f), f("language_code", language_code), f("user_name", user_name), f("msg", msg);
        f("msg_chat_type", msg_chat_type), f("user_id", user_id);
    }
};

// Somebody has joined or left, or has another rank now. The clients of those concerned follow it.
struct GuildSystemNotifyChat final : ChatMessage<GuildSystemNotifyChat> {
    std::string language_code, user_name;
    std::string msg;             // The text's key, which also says what has happened.
    int64_t user_id = 0;         // Who has done it,
    int64_t target_user_id = 0;  // and to whom; 0 for nobody.

    void ReceiveChat() override;
    void Fields(auto&& f) {
        CommonChat::Fields(f), f("language_code", language_code), f("user_name", user_name), f("msg", msg);
        f("user_id", user_id), f("target_user_id", target_user_id);
    }
};

// A member has completed missions.
struct GuildMissionInfoChat final : ChatMessage<GuildMissionInfoChat> {
    std::string language_code, user_name;
    int64_t user_id = 0;
    std::vector<GuildMissionData> mission_data;

    void AddMissionData(std::string name, int32_t missionId, std::string progress, int32_t hideState) {
        mission_data.push_back({std::move(name), missionId, std::move(progress), hideState});
    }
    void ReceiveChat() override;
    void Fields(auto&& f) {
        CommonChat::Fields(f), f("language_code", language_code), f("user_name", user_name), f("user_id", user_id);
        f("mission_data", mission_data);
    }
};

// A member attacks a base of the enemy, or has done so.
struct GuildBattleNotifyChat final : ChatMessage<GuildBattleNotifyChat> {
    std::string language_code, user_name;
    int64_t user_id = 0;
    GuildBattleNoti battle_noti;

    void ReceiveChat() override;
    void Fields(auto&& f) {
        CommonChat::Fields(f), f("language_code", language_code), f("user_name", user_name), f("user_id", user_id);
        f("battle_noti", battle_noti);
    }

private:
    void MarkBase(bool isStart, const std::string& text) const;
};

}  // namespace gh
