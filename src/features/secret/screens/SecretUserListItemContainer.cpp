#include "features/secret/screens/SecretUserListItemContainer.h"

#include "engine/words/Says.h"
#include "features/secret/SecretDungeonUserInfo.h"
#include "features/social/PlayerPhoto.h"
#include "features/social/User.h"
#include "net/QFServerManager.h"

namespace gh {

void SecretUserListItemContainer::Show(const Participant& participant) {
    if (participant != m_data) infoState = InfoState::Points;
    m_data = participant;
    const bool isEvent = m_data && m_data->IsZededDungeon;
    if (!isEvent) infoState = InfoState::Percentage;
    const int32_t rank = m_data ? m_data->Rank() : 0;
    SetText("Text_ID", m_data && m_data->Attacker() ? m_data->Attacker()->username : "");
    SetTextById("Text_Ranking", "Common_PreRanking", rank > 0 ? std::to_string(rank) : "-");
    SetActive("InfoChangeButton", isEvent);
    BindClick("InfoChangeButton", &SecretUserListItemContainer::OnInfoChangeButton);
    UpdateInfoText();
    ShowPhoto();
}

void SecretUserListItemContainer::ShowPhoto() const {
    const User* user = m_data ? m_data->Attacker().get() : nullptr;
    PlayerPhoto::Show(RootObj(), user ? user->Avatar_Url() : "", user ? user->platform_uid : 0);
}

void SecretUserListItemContainer::UpdateInfoText() const {
    SetText("Text_Percent", FigureFor(infoState));
    const bool hasBoth = m_data && infoState != InfoState::Percentage;
    Says::On(Get("Text_Percent"),
             hasBoth ? Format("{0} damage, {1}", FigureFor(InfoState::Points), FigureFor(InfoState::Server)) : "");
}

std::string SecretUserListItemContainer::FigureFor(InfoState state) const {
    if (!m_data) return {};
    if (state == InfoState::Points) return LocalizedText::Get("Common_ScoreFormat", m_data->Damage());
    if (state == InfoState::Percentage) return Format("{0:N3}%", m_data->Contribution() * 100);
    const auto attacker = m_data->Attacker();
    return attacker ? QFServerManager::GetGuildServerNameByGSServerType(static_cast<GS_SEVER_TYPE>(attacker->server_id))
                    : "";
}

void SecretUserListItemContainer::OnInfoChangeButton() {
    if (!m_data || !m_data->IsZededDungeon) return;
    infoState = infoState == InfoState::Points ? InfoState::Server : InfoState::Points;
    UpdateInfoText();
}

}  // namespace gh
