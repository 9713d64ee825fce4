#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace gh {

class GameObject;
enum class EXPLAIN_STATE;
enum class TutorialType : int32_t;

// What the village's buttons, marks and icons all ask or do.
namespace VillageRules {

inline constexpr std::string_view kMainMenu = "MainHUD/MainMenuUIGroup/Group";  // Under the HUD.
inline constexpr std::string_view kGoodsBar = "InfoUIGroup/IconGroup/Group";    // Under the common UI.

bool IsGuideOpen();         // A tutorial's pointer or dialogue, anywhere among the popups.
bool AreBuildingsClosed();  // On a visit, in the first tutorial, and under the chat.
// Tells a player who is too new what the building is for, and answers whether it did.
bool ExplainIfLocked(TutorialType feature, EXPLAIN_STATE page);
bool IsNoticeOnTop();  // A popup that dims the screen.
bool IsInGuild();
bool IsCardReady();  // A slot of the card maker has finished.
bool HasFloraReward();
bool HasBeLegendReward();
int32_t BossDay();                // The weekday, if it has a world boss; else 0.
int32_t RunningBossDay();         // The same while that boss can be fought.
int32_t WaitingSecretDungeons();  // To be entered, or with a reward.

// Takes up an optional tutorial where the player has found its feature. Answers whether it was listed.
bool StartListedTutorial(TutorialType type);

void PlayChoose();
std::string LevelText(int32_t level, bool isChinese);
// Of the banner's children "EventIcon" and "Text_Event_vorad", shows the one that suits the player.
void ShowEventSign(GameObject& banner);

}  // namespace VillageRules

}  // namespace gh
