#include "features/summons/GainSequence.h"

#include "battle/hero/QFUnitInstance.h"
#include "engine/text/Format.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"

namespace gh {
namespace {

bool IsRemarkable(const QFElementSO& gain) {
    if (const auto* hero = dynamic_cast<const QFUnitInstance*>(&gain)) return QFChatUI::IsbNotificationUnit(*hero);
    if (const auto* piece = dynamic_cast<const QFEquipmentInstance*>(&gain)) return piece->IsNotifyChat();
    if (const auto* jewel = dynamic_cast<const QFJewelInstance*>(&gain)) return jewel->IsLegend();
    const auto* rune = dynamic_cast<const QFRuneInstance*>(&gain);
    return rune && rune->IsNotifyChat();
}

}  // namespace

std::string GainSequence::Progress() const {
    return Format("{0}/{1}", MaxCount() - Count(), MaxCount());
}

void GainSequence::NextAction() {
    if (!IsCompleted()) Show(Gain(m_newItemList[shown_++]));  // A copy, since the display may start a new sequence.
}

void GainSequence::Clear() {
    m_newItemList.clear();
    shown_ = 0;
}

void GainSequence::KeepForChat(const Gain& gain) {
    if (!IsRemarkable(*gain)) return;
    if (QFChatUI* chat = QFChatUI::Instance()) chat->RegistNotify(gain, QFChatUI::GotType::Ticket);
}

}  // namespace gh
