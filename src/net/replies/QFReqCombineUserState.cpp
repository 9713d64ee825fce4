/*
 * Takes apart the large reply that holds the player's progress at the start of the game. One table
 * joins the readers of single requests with small local readers for members that need a conversion
 * or a step of unwrapping. The results go into shared objects such as UserStat, PartyDB and the
 * pet manager. The party block has a follow-up, CheckParties, which may change the parties just
 * received and save them again, so reading this reply is not a pure copy of the server's state.
 */
#include "net/replies/QFReqCombineUserState.h"

#include "app/Game.h"
#include "features/achievements/requests/QFReqAchievementState.h"
#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "features/collection/requests/CollectHeroRequests.h"
#include "features/collection/requests/QFReqUnitCollectionList.h"
#include "features/events/requests/BeginnerPackRequests.h"
#include "features/events/requests/QFReqEventBeLegendState.h"
#include "features/exploration/requests/QFReqExploreState.h"
#include "features/guides/requests/QuestRequests.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartySaving.h"
#include "features/parties/requests/QFReqPartyList.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/requests/QFReqPetHatchingState.h"
#include "features/runes/requests/QFReqArtifactState.h"
#include "features/social/requests/QFReqFriendList.h"
#include "features/social/requests/QFReqFriendRequestRecvList.h"
#include "features/social/requests/QFReqVirtualBattleState.h"
#include "features/stages/requests/QFReqDungeonState.h"
#include "features/tutorials/requests/QFReqTutorialState.h"
#include "net/replies/Reading.h"
#include "net/replies/SmallStates.h"
#include "net/replies/StateBlocks.h"
#include "player/UserStat.h"
#include "player/requests/QFReqBoosterState.h"
#include "player/requests/QFReqPushSettingInfo.h"

namespace gh {

namespace {

// The sky castle and the secret dungeon start every session without a party, and no party may break its limit of
// mythology heroes.
void CheckParties() {
    using Type = PartySet::ServerParty::Type;
    // Runs as the follow-up of req_party_list and so sees the parties that its reader has just
    // handled. Without that block no check takes place.
    PartySet& parties = PartyDB::Instance().partySet;
    Party& skyCastle = parties.GetPartyByPartyType(Type::SkyCastle);
    Party& secret = parties.GetPartyByPartyType(Type::Secret);
    // Leaves before the backup and the save when there is nothing to change. All three conditions
    // must hold: two empty parties with a broken limit still go on to the correction below.
    if (skyCastle.MemberCount() == 0 && secret.MemberCount() == 0 && !parties.IsGodUnitCountOverByPartyCondition())
        return;

    // The backup comes before any change; taken after the clearing, it would hold parties that are
    // already empty. The references skyCastle and secret are used again after it, so it must leave
    // those Party objects in place.
    parties.BackupToPreviousPartyList();
    if (skyCastle.MemberCount() > 0) skyCastle.Clear();
    if (secret.MemberCount() > 0) secret.Clear();
    // The limit is asked again because emptying the two parties may have been enough to keep it.
    // The correction then has nothing left to do and is skipped.
    if (parties.IsGodUnitCountOverByPartyCondition()) parties.ChangedGodUnitCountOverByPartyCondition();
    // One save covers both the clearing and the correction, whichever of them was needed.
    SaveChangedParties();
}

// Makes three states out of one optional number: no master_event_complete gives 0, a value of 0
// gives 1, and 1 or another nonzero value gives 2. When web_event itself is null the table skips
// this reader, and the earlier state stays.
void parserSub_web_event(JSONRef json, QFNetResult&) {
    constexpr int32_t kNone = 0, kRunning = 1, kCompleted = 2;
    const JSONRef complete = json["master_event_complete"];
    UserStat::MyStat().SetMasterEvent(complete.IsNull() ? kNone : complete.Int64() != 0 ? kCompleted : kRunning);
}

// The list lies one level down, as vorad_limit inside req_vorad_limit, and is unwrapped here for
// the shared parser.
void ReadUsageLimits(JSONRef json, QFNetResult&) {
    CommonPacket::ParserSub__vorad_limit(json["vorad_limit"]);
}

void ReadPetCombinationRates(JSONRef json, QFNetResult&) {
    Game::petManager().CombineDB.SetJsonToData(json);
}

// The gift waits until the server names the day on which the player stopped being a beginner.
void ReadGraduationGift(JSONRef json, QFNetResult&) {
    // A missing date counts as 0 and a text that is no date as -1, so both set the flag. A real
    // date, such as 86400 for the second day of 1970, clears it.
    UserStat::MyStat().IsBeginnerGradutionGift = CommonPacket::TimeStampOr(json["s_date_transition"], 0) <= 0;
}

// Entries made by InPlaceOf also report their request as answered, while the plain pairs in braces
// are just read. The virtual battle block is such a pair although its reader belongs to a request,
// so that request is not reported.
constexpr StateBlock kUserStateBlocks[] = {
    InPlaceOf<QFReqTutorialState>("req_tutorial_state", QFReqTutorialState::ReqTutorialState),
    InPlaceOf<QFReqDungeonState>("req_dungeon_state", QFReqDungeonState::ReqDungeonState),
    InPlaceOf<QFReqExploreState>("req_explore_state", QFReqExploreState::ReqExploreState),
    InPlaceOf<QFReqArtifactState>("req_artifact_state", QFReqArtifactState::ReqArtifactState),
    InPlaceOf<QFReqAchievementState>("req_achievement_state", QFReqAchievementState::ReqAchievementState),
    InPlaceOf<QFReqBoosterState>("req_booster_state", QFReqBoosterState::ReqBoosterState),
    InPlaceOf<QFReqSupportBeginnerPackState>("req_support_beginner_pack_state",
                                             QFReqSupportBeginnerPackState::ReqSupportBeginnerPackState),
    {"web_event", parserSub_web_event},
    InPlaceOf<QFReqPushSettingInfo>("req_push_setting_info", QFReqPushSettingInfo::ReqPushSettingInfo),
    InPlaceOf<QFReqAccountTimeInfo>("req_account_time_info", QFReqAccountTimeInfo::ReqAccountTimeInfo),
    InPlaceOf<QFReqPartyList>("req_party_list", QFReqPartyList::ReqPartyList, CheckParties),
    InPlaceOf<QFReqUnitCollectionList>("req_unit_collection_list", QFReqUnitCollectionList::ReqUnitCollectionList),
    InPlaceOf<QFReqFriendList>("req_friend_list", QFReqFriendList::ReqFriendList),
    InPlaceOf<QFReqFriendRequestRecvList>("req_friend_request_recv_list",
                                          QFReqFriendRequestRecvList::ReqFriendRequestRecvList),
    InPlaceOf<QFReqEventBeLegendState>("req_event_be_legend", QFReqEventBeLegendState::ReqEventBeLegendState),
    InPlaceOf<QFReqQuestGuideBeginnerState>("req_quest_guide_progress",
                                            QFReqQuestGuideBeginnerState::ReqQuestGuideBeginnerState),
    InPlaceOf<QFReqQuestBeginnerState>("req_quest_beginner_progress", QFReqQuestBeginnerState::ReqQuestBeginnerState),
    InPlaceOf<QFReqEventCollectHeroState>("req_internal_event_collect_hero_state",
                                          QFReqEventCollectHeroState::ReqEventCollectHeroState),
    {"req_vorad_limit", ReadUsageLimits},
    {"req_virtual_battle_state", QFReqVirtualBattleState::ReqVirtualBattleState},
    InPlaceOf<QFReqPetHatchingState>("req_pet_hatching_state", QFReqPetHatchingState::ReqPetHatchState),
    {"req_pet_combination_rate", ReadPetCombinationRates},
    {"req_friend_beginner_gift", ReadGraduationGift},
};

}  // namespace

void QFReqCombineUserState::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReadStateBlocks(kUserStateBlocks, json, netResult);
}

}  // namespace gh
