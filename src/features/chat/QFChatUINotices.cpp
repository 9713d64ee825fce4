// The chat's news of what players have gained and done, and the notices that float over other screens.

#include "features/chat/QFChatUI.h"

#include "engine/base/Pending.h"

namespace gh {

bool QFChatUI::IsbNotificationUnit(const QFUnitInstance& hero) {
    Pending("QFChatUI::IsbNotificationUnit", hero);
    return false;
}

void QFChatUI::SendNotify(std::shared_ptr<QFElementSO> thing, GotType type) {
    Pending("QFChatUI::SendNotify", thing, type);
}

void QFChatUI::RegistNotify(std::shared_ptr<QFElementSO> thing, GotType type) {
    Pending("QFChatUI::RegistNotify", thing, type);
}

void QFChatUI::TriggerNotify(GotType type) {
    Pending("QFChatUI::TriggerNotify", type);
}

void QFChatUI::TriggerNotifyCoroutine(GotType type) {
    Pending("QFChatUI::TriggerNotifyCoroutine", type);
}

void QFChatUI::SendSkillEnhancedNotify(const std::shared_ptr<QFUnitInstance>& hero, int32_t skillId, GotType type) {
    Pending("QFChatUI::SendSkillEnhancedNotify", hero, skillId, type);
}

void QFChatUI::SendPetNotify_V2(ChatType type, std::shared_ptr<QFPetInstance> pet, int32_t origin) {
    Pending("QFChatUI::SendPetNotify_V2", type, pet, origin);
}

void QFChatUI::SendSecretNotify_V2(ChatType type, std::shared_ptr<QFUnitInstance> boss,
                                   const std::optional<std::vector<int64_t>>& platformIds) {
    Pending("QFChatUI::SendSecretNotify_V2", type, boss, platformIds);
}

void QFChatUI::SendNormalNotify2(ChatType type, std::string_view textKey, std::string_view userName, int32_t kind) {
    Pending("QFChatUI::SendNormalNotify2", type, textKey, userName, kind);
}

void QFChatUI::SendSocialNotify_V2(const std::vector<int64_t>& userIds, ChatType type) {
    Pending("QFChatUI::SendSocialNotify_V2", userIds, type);
}

void QFChatUI::SendGuildNotice_V2(std::string_view notice) {
    Pending("QFChatUI::SendGuildNotice_V2", notice);
}

void QFChatUI::SendUsersGuildMessage_V2(std::string_view textKey, const std::vector<int64_t>& platformIds) {
    Pending("QFChatUI::SendUsersGuildMessage_V2", textKey, platformIds);
}

void QFChatUI::SendGuildMissionCompleted_V2(const std::vector<int32_t>& missions) {
    Pending("QFChatUI::SendGuildMissionCompleted_V2", missions);
}

void QFChatUI::SendGuildSystemNotify_V2(std::string_view textKey, int64_t targetId, std::string_view userName,
                                        int64_t senderId) {
    Pending("QFChatUI::SendGuildSystemNotify_V2", textKey, targetId, userName, senderId);
}

void QFChatUI::SendGuildBattleNoti_V2(std::string_view textKey, int32_t position, std::string_view attacker,
                                      std::string_view enemy, int32_t flags, bool isDayWon,
                                      std::string_view resultKey) {
    Pending("QFChatUI::SendGuildBattleNoti_V2", textKey, position, attacker, enemy, flags, isDayWon, resultKey);
}

void QFChatUI::NotifyMessage(std::string_view text, const ChatSubject& subject, std::string_view underLine,
                             Color underLineColor) {
    Pending("QFChatUI::NotifyMessage", text, subject, underLine, underLineColor);
}

void QFChatUI::UpdateNotifyFrame() {
    Pending("QFChatUI::UpdateNotifyFrame");
}

void QFChatUI::UpdateMessagePool() {
    Pending("QFChatUI::UpdateMessagePool");
}

void QFChatUI::RemoveAllNotify() {
    Pending("QFChatUI::RemoveAllNotify");
}

void QFChatUI::RefreshChatLine() {
    Pending("QFChatUI::RefreshChatLine");
}

void QFChatUI::SetDisplayChatLine() {
    Pending("QFChatUI::SetDisplayChatLine");
}

}  // namespace gh
