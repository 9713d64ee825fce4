/*
 * Holds the static data about the local player and two ways of clearing it. The reset at the end
 * of a run covers the whole list of fields, while init, called at logout, leaves some of them
 * alone.
 */
#include "player/PlayerInfo.h"

#include "engine/base/PerRun.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/VillageUnitManager.h"

namespace gh {

SocialInfo PlayerInfo::socialInfo;
std::string PlayerInfo::username;
std::string PlayerInfo::email, PlayerInfo::birthday, PlayerInfo::gender;
bool PlayerInfo::isGuestPlay = false;
int64_t PlayerInfo::guest_uid = 0;
int64_t PlayerInfo::candidate_uid = 0;
int64_t PlayerInfo::represent_unit_id = 0;
std::shared_ptr<FBRewardInfo> PlayerInfo::fbRewardInfo;
VillageUnitManager PlayerInfo::villageUnit;
std::vector<BlockAccountInfo> PlayerInfo::blockInfoList;

namespace {

// Stands below the definitions because statics in one source file are constructed in order, so the
// fields exist before they are registered here. A new field has to be added to this list too.
const ResetAtRunEnd resetPlayerInfo(PlayerInfo::socialInfo, PlayerInfo::username, PlayerInfo::email,
                                    PlayerInfo::birthday, PlayerInfo::gender, PlayerInfo::isGuestPlay,
                                    PlayerInfo::guest_uid, PlayerInfo::candidate_uid, PlayerInfo::represent_unit_id,
                                    PlayerInfo::fbRewardInfo, PlayerInfo::villageUnit, PlayerInfo::blockInfoList);

}  // namespace

// Asks TutorialManager on each call, so there is no flag here to keep up to date.
bool PlayerInfo::isTutorial() {
    return TutorialManager::IsAhead(TutorialType::NicknameSetting);
}

void PlayerInfo::init() {
    socialInfo.init();
    username = email = birthday = gender = "";
    fbRewardInfo.reset();
    blockInfoList.clear();
    villageUnit.Clear();
}

}  // namespace gh
