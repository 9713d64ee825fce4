#pragma once

#include <any>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>
#include "engine/base/Math.h"

#include "engine/base/Pending.h"
#include "engine/scene/Component.h"
#include "features/chat/ChatType.h"

namespace gh {

class QFElementSO;
class QFPetInstance;
class QFUnitInstance;

// The chat window, and the chat notices that float over other screens.
class QFChatUI : public Component {
public:
    using ChatType = gh::ChatType;
    enum class CHAT_TYPE : int32_t { NORMAL_CHAT, GUILD_CHAT, WHISPER_CHAT };
    // How the player has come by a thing that is announced.
    enum class GotType : int32_t {
        None = -1,
        Combine,
        Gacha,
        Ticket,
        FixedCombine,
        Powerup,
        Arena,
        SecretDungeon,
        JewelEnchance,
        TranscendLegend,
        DungeonReward,
        EquipmentCreation,
        ShopPurchase,
        Explore,
        TranscendBlessActive,
        BlessedPowerup,
        EnhancedSkill,
        MaxEnhancedSkill,
        JewelCombine,
        JewelAlchemy,
        RunePowerUp,
        CardMake,
        EquipmentTranscend,
        GachaPointExchange,
    };

    static QFChatUI* Instance() {
        Pending("QFChatUI::Instance");
        return nullptr;
    }
    static bool IsWindowOpen() {
        const QFChatUI* chat = Instance();
        return chat && chat->Object().ActiveSelf();
    }

    CHAT_TYPE CurrentChatType() const {
        Pending("QFChatUI::CurrentChatType");
        return CHAT_TYPE::NORMAL_CHAT;
    }

    // Whether notices may float over the present screen.
    bool IsChatPopupUI() const {
        Pending("QFChatUI::IsChatPopupUI");
        return false;
    }
    // Adds a line to the chat and lets it float over the village or the battle. A tap on it is given the data.
    void CommonMsgProcess(std::string_view text, ChatType chatType, const std::any& data = {}, float delayTime = 0,
                          std::string_view underLine = {}, Color underLineColor = {0, 0, 0, 0}) {
        Pending("QFChatUI::CommonMsgProcess", text, chatType, data, delayTime, underLine, underLineColor);
    }
    static bool IsbNotificationUnit(const QFUnitInstance& hero) {  // Gaining it is announced.
        Pending("QFChatUI::IsbNotificationUnit", hero);
        return false;
    }
    // Announces a thing at once; or keeps it until its kind is triggered, so that the chat does not spoil a surprise.
    void SendNotify(std::shared_ptr<QFElementSO> thing, GotType type) { Pending("QFChatUI::SendNotify", thing, type); }
    void RegistNotify(std::shared_ptr<QFElementSO> thing, GotType type) {
        Pending("QFChatUI::RegistNotify", thing, type);
    }
    // Announces a pet, and the egg or the rarity of the materials that it has come from.
    void SendPetNotify_V2(ChatType type, std::shared_ptr<QFPetInstance> pet, int32_t origin) {
        Pending("QFChatUI::SendPetNotify_V2", type, pet, origin);
    }
    // Tells of a secret dungeon and its boss: in the chat, or only to those players.
    void SendSecretNotify_V2(ChatType type, std::shared_ptr<QFUnitInstance> boss,
                             const std::optional<std::vector<int64_t>>& platformIds = {}) {
        Pending("QFChatUI::SendSecretNotify_V2", type, boss, platformIds);
    }
    void TriggerNotify(GotType type) { Pending("QFChatUI::TriggerNotify", type); }
    void TriggerNotifyCoroutine(GotType type) { Pending("QFChatUI::TriggerNotifyCoroutine", type); }  // One by one.

    // --- The guild's channel

    Color GuildNoticeColor{0.6f, 0.9f, 1, 1}, GuildMissionColor{1, 0.85f, 0.4f, 1};

    bool IsGuildChatConnected() const {
        Pending("QFChatUI::IsGuildChatConnected");
        return false;
    }
    enum class GUILD_SYSTEM_STATE : int32_t { NONE, JOIN, CREATE };  // What the player's first line there tells.
    void OnConnectGuildChat(int32_t guildId, GUILD_SYSTEM_STATE state = GUILD_SYSTEM_STATE::NONE) {  // 0 leaves it.
        Pending("QFChatUI::OnConnectGuildChat", guildId, state);
    }
    void SendGuildNotice_V2(std::string_view notice) { Pending("QFChatUI::SendGuildNotice_V2", notice); }
    // Tells players outside the guild, by their platform ids, what the player has sent them.
    void SendUsersGuildMessage_V2(std::string_view textKey, const std::vector<int64_t>& platformIds) {
        Pending("QFChatUI::SendUsersGuildMessage_V2", textKey, platformIds);
    }
    void SetGuildNotice(std::string_view notice) { Pending("QFChatUI::SetGuildNotice", notice); }
    void NotifyMessage(std::string_view text) { Pending("QFChatUI::NotifyMessage", text); }
    void AddMessageGuildForLight(std::string_view text) { Pending("QFChatUI::AddMessageGuildForLight", text); }
    void SendGuildMissionCompleted_V2(const std::vector<int32_t>& missions) {  // Numbers from 1.
        Pending("QFChatUI::SendGuildMissionCompleted_V2", missions);
    }
    void SendGuildSystemNotify_V2(std::string_view textKey, int64_t targetId, std::string_view userName,
                                  int64_t senderId) {
        Pending("QFChatUI::SendGuildSystemNotify_V2", textKey, targetId, userName, senderId);
    }
    static void SendSkillEnhancedNotify(const std::shared_ptr<QFUnitInstance>& hero, int32_t skillId, GotType type) {
        Pending("QFChatUI::SendSkillEnhancedNotify", hero, skillId, type);
    }

    void UpdateNotifyFrame() { Pending("QFChatUI::UpdateNotifyFrame"); }
    void UpdateMessagePool() { Pending("QFChatUI::UpdateMessagePool"); }
    void RemoveAllNotify() { Pending("QFChatUI::RemoveAllNotify"); }

    void SendUserInfoList(const std::vector<int64_t>& platformIds, std::function<void()> callback) {
        Pending("QFChatUI::SendUserInfoList", platformIds, callback);
    }
    void SendSocialNotify_V2(const std::vector<int64_t>& userIds, ChatType type) {
        Pending("QFChatUI::SendSocialNotify_V2", userIds, type);
    }
    void SendNormalNotify2(ChatType type, std::string_view textKey, std::string_view userName, int32_t kind) {
        Pending("QFChatUI::SendNormalNotify2", type, textKey, userName, kind);
    }
    void SendGuildBattleNoti_V2(std::string_view textKey, int32_t position, std::string_view attacker,
                                std::string_view enemy, int32_t flags = 0, bool isDayWon = false,
                                std::string_view resultKey = {}) {
        Pending("QFChatUI::SendGuildBattleNoti_V2", textKey, position, attacker, enemy, flags, isDayWon, resultKey);
    }
};

}  // namespace gh
