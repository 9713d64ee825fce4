#include "lobby/VillageRules.h"

#include <algorithm>

#include "app/Game.h"
#include "features/cards/CardMakeDB.h"
#include "features/chat/QFChatUI.h"
#include "features/events/FloraEventData.h"
#include "features/events/UserEventStat.h"
#include "features/guild/GuildDataManager.h"
#include "features/secret/SecretDB.h"
#include "features/social/QFSocial.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldboss/BossRaidInfo.h"
#include "net/QFServerManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "ui/PopupState.h"
#include "ui/QFSound.h"

namespace gh {

bool VillageRules::IsGuideOpen() {
    return Game::IsStackedSubGameState(Game::DUNGEON_GUIDE_POPUP) || Game::IsStackedSubGameState(Game::EXPLAIN_POPUP);
}

bool VillageRules::AreBuildingsClosed() {
    return QFChatUI::IsWindowOpen() || PlayerInfo::isTutorial() || !QFSocial::isHome || GameUI::bOpeningAniLock;
}

bool VillageRules::ExplainIfLocked(TutorialType feature, EXPLAIN_STATE page) {
    if (TutorialManager::IsStartLevelReached(feature)) return false;
    GameUI::OpenExplainPopup(page);
    return true;
}

bool VillageRules::IsNoticeOnTop() {
    const PopupState* top = Game::SubGameStateOBJECT();
    return top && top->bNotifyPopup;
}

bool VillageRules::IsInGuild() {
    return GuildDataManager::myGuildInfo().userInfo.JoinState() != GuildState::GUILD_JOIN_STATE::NONE;
}

bool VillageRules::IsCardReady() {
    return TutorialManager::IsStartLevelReached(TutorialType::Card) &&
           std::ranges::count(Game::cardMakeDB().cardMakeInfos, QFCardMakeInfo::CARD_MAKE_STATE::REFRESH,
                              &QFCardMakeInfo::CardMakeState) > 0;
}

bool VillageRules::HasFloraReward() {
    const auto& event = UserStat::MyStat().floraEventData;
    return event && event->Rewardable();
}

bool VillageRules::HasBeLegendReward() {
    return UserEventStat::MyEventStat().GetBeLegendNewIconCheckValue() == 0;
}

int32_t VillageRules::BossDay() {
    constexpr int32_t kMonday = 1, kSaturday = 6;
    const int32_t day = BossRaidInfo::WeekID();
    return day >= kMonday && day <= kSaturday ? day : 0;
}

int32_t VillageRules::RunningBossDay() {
    return BossRaidInfo::Instance().RemainBossSeconds() > 0 ? BossDay() : 0;
}

int32_t VillageRules::WaitingSecretDungeons() {
    return SecretDB::Instance().EnterableCount() + SecretDB::Instance().RewardableCount();
}

bool VillageRules::StartListedTutorial(TutorialType type) {
    if (!TutorialManager::IsExistQuest(type)) return false;
    TutorialManager::SetQuest(type);
    if (AbstractTutorialProcess* quest = TutorialManager::CurrentQuest()) {
        quest->Step = 2;
        quest->Process(-1);
    }
    return true;
}

void VillageRules::PlayChoose() {
    QFSound::PlaySE(ScreenPart::kChoose);
}

std::string VillageRules::LevelText(int32_t level, bool isChinese) {
    return isChinese ? LocalizedText::Get("Common_LevelForVorad", level) : Format("Lv.{0}", level);
}

void VillageRules::ShowEventSign(GameObject& banner) {
    const bool inWords = QFServerManager::IsChinaServerAndLanguage();
    const ObjectPart part(banner);
    part.SetActive("EventIcon", !inWords);
    part.SetActive("Text_Event_vorad", inWords);
    if (inWords) part.SetTextById("Text_Event_vorad", "Common_Event_ForVorad");
}

}  // namespace gh
