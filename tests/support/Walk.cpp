#include "Walk.h"

#include <sstream>

#include "net/OnlyAsks.h"
#include "net/QFNetwork.h"
#include "net/RequestKind.h"
#include "standin/StandInReply.h"

namespace gh {
namespace {

const Walk kWalks[] = {
    {"HeroesWhoGrow", R"(
        QFReqUnitPowerup {"original_unit_id": 105, "material_unit_id_list": [114, 117], "first_sucess_break": 0}
        QFReqUnitEvolution {"type": 4, "original_unit_id": 176, "material_unit_id": 187}
        QFReqUnitEvolution {"type": 3, "original_unit_id": 191, "material_unit_id": 218}
        QFReqUnitBreakout {"original_unit_id": 112, "material_unit_id": 133}
        QFReqUnitSkillPowerup {"original_unit_id": 217, "material_unit_id": 199}
        QFReqUnitSkillPowerupRevision {"unit_id": 217, "extra_option_type": 100, "revision_rate": 1}
        QFReqUnitAwakenCancel {"original_unit_id": 112, "material_unit_id": 204}
        QFReqUnitAwaken {"original_unit_id": 112, "material_unit_id": 132}
        QFReqUnitRuneSpaceOpen {"original_unit_id": 109, "material_unit_id": [124]}
        QFReqUnitAdvancesStepUp {"rsc_id": 12001, "unit_id_material": 115}
        QFReqUnitAdvancesExchangeSoul {"rsc_id": 1}
        QFReqUnitSeal {"original_unit_id": 158, "purchase_goods_type": 1}
        QFReqUnitSale {"sale_unit_id_list": [119, 202]}
        QFReqUnitSlotExpand
    )"},
    {"DailyRewards", R"(
        QFReqEventDailyCheckReward
        QFReqEventMaintainConnectAction {"step_index": 1}
        QFReqEventMaintainConnectReward {"step_index_list": [1]}
        QFReqEventComebackReward
        QFReqSupportAnniversaryReward
        QFReqSupportAnniversary3rdReward
    )"},
    {"GearAndItsJewels", R"(
        QFReqEquipmentMount {"unit_id": 102, "equipment_id": 1007}
        QFReqEquipmentMount {"unit_id": 102, "equipment_id": 1008}
        QFReqEquipmentUNMount {"unit_id": 103, "equipment_type": 2}
        QFReqEquipmentMissLockSetting {"equipment_id": 1003, "lock_state": 1}
        QFReqEquipmentPowerup {"equipment_id": 1008, "stone_checked": 0}
        QFReqEquipmentPowerupUseTicket {"equipment_id": 1013, "equipment_ticket_rsc_id": 69001}
        QFReqEquipmentTranscend {"original_equipment_id": 1901, "material_equipment_id": 1902, "use_bless": 0}
        QFReqEquipmentExtraction {"equipment_list": [1014, 1020]}
        QFReqEquipmentProduction {"create_index": 1}
        QFReqEquipmentSlotExpand
        QFReqJewelMount {"equipment_id": 1005, "jewel_id_list": {"1": 2003}}
        QFReqJewelUNMount {"equipment_id": 1001, "jewel_id_list": {"1": 2001}}
        QFReqJewelPowerup {"jewel_info_list": [{"jewel_id_base": 2018, "jewel_id_material": [2019, 2020, 2021]}]}
        QFReqJewelCombination {"jewel_info": {"jewel_id_base": 2034, "jewel_id_material": [2035, 2036, 2037]}}
        QFReqJewelAlchemy {"jewel_info": {"jewel_id_base": 2038, "jewel_id_material": [2039, 2040, 2041]}}
        QFReqJewelSlotExpand
        QFReqGoodsSale {"sale_goods_list": [{"goods_type": 33, "goods_id": 1005}, {"goods_type": 35, "goods_id": 2002}]}
    )"},
    {"RunesAndCards", R"(
        QFReqRuneMount {"unit_id": 109, "rune_id": 3003}
        QFReqRuneUnmount {"unit_id": 101, "rune_space": 1}
        QFReqRunePowerup {"original_rune_id": 3001, "material_rune_id_list": [3005, 3008], "stone_checked": 0}
        QFReqRuneMissLockSetting {"rune_id": 3009, "lock_state": 1}
        QFReqRuneSlotExpand
        QFReqArtifactLevelup {"artifact_id": 1}
        QFReqCardMount {"unit_id": 102, "card_id": 4003}
        QFReqCardUNMount {"unit_id": 112}
        QFReqCardRepair {"card_id": 4006, "use_card_repair": 1}
        QFReqCardExtraction {"card_list": [4009, 4003], "unit_list": [102]}
        QFReqCardMissLockSetting {"card_id": 4010, "lock_state": 1}
        QFReqCardSlotExpand
        QFReqCardMakerSave {"maker_index": 1, "equipment_id_list": [1004, 1006]}
        QFReqCardMakerMake {"maker_index": 1, "card_instant_rsc_id": 5001}
    )"},
    {"PetsAndCostumes", R"(
        QFReqCostumeWear {"unit_id": 101, "costume_id": 6001}
        QFReqPetBossSetting {"pet_id_list": [5002, 5003, 0]}
        QFReqPetCombination {"material_pet_id_list": [5005, 5005, 5006]}
        QFReqPetHatchingComplete {"hatching_index": 1}
        QFReqPetHatchingForcedFinish {"hatching_index": 3, "forced_complete": 67}
        QFReqPetHatchingSlotBuy {"hatching_index": 4}
    )"},
    {"QuestsAndLevels", R"(
        QFReqQuestGuideBeginnerAction {"quest_guide_rsc_id": 34, "action_count": 1}
        QFReqQuestGuideBeginnerReward {"quest_guide_rsc_id": 31}
        QFReqQuestBeginnerAction {"quest_beginner_rsc_id": 2070, "action_count": 1}
        QFReqQuestBeginnerReward {"quest_beginner_rsc_id": 2060}
        QFReqSupportBeginnerPackAction {"pack_rsc_id": 6}
        QFReqTutorialAction {"tutorial_rsc_id": 2301}
        QFReqFriendTransition
        QFReqGameGuideReward {"battle_type": 2}
    )"},
    {"ShopsAndTickets", R"(
        QFReqTicketTargetUpdate {"ticket_type": 32, "ticket_rsc_id": 3, "target_rsc_id": [10002]}
        QFReqTicketChange {"ticket_id_list": [7006]}
        QFReqTicketChange {"ticket_id_list": [7003]}
        QFReqTicketUnitChange {"change_count": 1}
        QFReqTicketUnitChangeState {"is_reset": 1}
        QFReqMarketSummonMarketBuy {"select_id": 1, "count": 1}
        QFReqShopGoodsBuy {"currency_id": 111}
        QFReqShopGoodsBuyMulti {"currency_id": 302, "currency_quantity": 2}
        QFReqMarketBlackMarketList {"refresh_type": 0}
        QFReqMarketBlackMarketList {"refresh_type": 1}
        QFReqMarketBlackMarketExtraSlotOpen
        QFReqMarketBlackMarketBuy {"goods_id": 200, "select_index": 0, "slot_type": 0}
        QFReqMarketPointMarketBuy {"buy_type": 1, "select_id": 20605101}
        QFReqMarketBlackMarketList {"refresh_type": 0}
        QFReqMarketPointMarketList
        QFReqFragmentList
    )"},
    {"Packages", R"(
        QFReqShopPackageAdventureBuy {"package_id": 2600, "currency_id": 604}
        QFReqShopPackageCooltimeFreeBuy {"package_id": 51, "currency_id": 321}
        QFReqShopPackageCooltimePaidBuy {"package_id": 52, "currency_id": 201}
        QFReqShopPackageDiamondBuy {"package_id": 53, "currency_id": 205}
        QFReqShopPackageEventBuy {"package_id": 190, "currency_id": 502}
        QFReqShopPackageLevelBuy {"package_id": 500, "currency_id": 602}
        QFReqShopPackageLevelStepUpBuy {"package_id": 4100, "currency_id": 544}
        QFReqShopPackageLimitedBuy {"package_id": 55, "currency_id": 311}
        QFReqShopPackagePetBuy {"package_id": 59, "currency_id": 319}
        QFReqShopPackageRetentionBuy {"package_id": 400, "currency_id": 505}
        QFReqShopPackageSpecialBuy {"package_id": 270, "currency_id": 608}
        QFReqShopPackageThriftyBuy {"package_id": 300, "currency_id": 504}
    )"},
    {"MailGoalsAndFriends", R"(
        QFReqMessageReceive {"message_id": 8001, "recv_type": 1}
        QFReqMessageReceive {"message_id": 8010, "recv_type": 1}
        QFReqAchievementAction {"achieve_action_list": [
            {"action_type": 1, "achievement_type": 51, "achievement_rsc_id": 1003, "action_count": 5}]}
        QFReqAchievementReward {"achievement_rsc_id": 1001}
        QFReqFriendRequest {"frd_userid": 913}
        QFReqFriendAccept {"frd_userid": 907}
        QFReqFriendRequestRecvDelete {"req_userid": 905}
        QFReqFriendRequestSendDelete {"req_userid": 911}
        QFReqFriendGiftSend
        QFReqFriendDelete {"frd_userid": 902}
        QFReqVirtualBattleUpdate {"flag_virtual_battle": 0}
        QFReqClientSaveUpdate
        QFReqPushSetting
        QFReqWriteAppstoreReview
        QFReqFriendList
        QFReqFriendRequestRecvList
    )"},
    {"CollectionsAndSummonMissions", R"(
        QFReqEventCollectHeroRegularReward {"event_rsc_id": 2}
        QFReqEventCollectHeroPeriodReward {"event_id": 7001}
        QFReqEventSummonMissionInstantCollect {"mission_id": 1, "index": 3}
        QFReqEventSummonMissionInstantCollect {"mission_id": 2, "index": 3}
        QFReqEventSummonMissionReward {"mission_id": 1}
        QFReqEventSummonMissionReward {"mission_id": 2}
        QFReqEventSummonMissionReward {"mission_id": 3}
        QFReqEventSummonMissionReward {"mission_id": 5}
        QFReqEventSummonMissionState {"forced_open": 1}
        QFReqMessageList
    )"},
    {"TheSeasonalEvents", R"(
        QFReqShopGoodsBuy {"currency_id": 111}
        QFReqEventBeLegendAction {"reward_id": 6}
        QFReqEventBeLegendState {"forced_open": 1}
        QFReqEventFloraGiftAction {"reward_id": 7}
        QFReqEventFloraGiftState {"forced_open": 9}
        QFReqMessageList
    )"},
    {"TheGuild", R"(
        QFReqGuildMemberMissionAction {"guild_id": 501, "mission_index_list": [1, 11]}
        QFReqGuildMemberMissionReward {"guild_id": 501, "mission_type": 1, "mission_index_list": [1]}
        QFReqGuildMemberMissionReward {"guild_id": 501, "mission_type": 2, "mission_index_list": [3]}
        QFReqGuildMemberMissionFinish {"guild_id": 501}
        QFReqMarketGuildMarketBuy {"buy_type": 1, "select_id": 1}
        QFReqGuildBattleDefenceState {"guild_id": 501}
        QFReqGuildBattleOffenceState {"defence_guild_id": 502}
        QFReqOpenGuildBattleStateParty {"guild_id": 502, "defence_user_list": [{"user_id": 917, "battle_index": 1}]}
        QFReqGuildBattleLogList
        QFReqGuildBattleRankStateTop
        QFReqGuildBattleDispatchInfo {"defence_user_id": 902}
        QFReqGuildBattleDefenceMemberTarget
        QFReqGuildBattleDefenceMemberSelect {"guild_id": 501, "user_id_list": [902, 905]}
        QFReqBoardGuildWrite {"comment": "SGVsbG8="}
        QFReqBoardGuildEdit {"text_id": 9002, "comment": "SGVsbG8="}
        QFReqBoardGuildDelete {"text_id": 9001}
        QFReqGuildManageModify {"modify_type": 1, "guild_id": 501, "guild_introduce": "Hi", "guild_join_type": 1,
            "guild_notice": "Ho", "guild_mark": 2}
        QFReqGuildRequestGuildSend {"guild_id": 501, "recv_user_id": 937, "recv_platform_id": 8000937}
        QFReqGuildRequestGuildAccept {"guild_id": 501, "select_user_id": 935}
        QFReqGuildRequestGuildDelete {"guild_id": 501, "delete_user_id_list": [936]}
        QFReqGuildManageMember {"guild_id": 501, "manage_type": 2, "select_user_id": 935}
        QFReqGuildManageMember {"guild_id": 501, "manage_type": 3, "select_user_id": 935}
        QFReqGuildManageMember {"guild_id": 501, "manage_type": 1, "select_user_id": 935}
        QFReqNicknameSetting {"nickname": "Robin"}
        QFReqGuildMemberWithdraw {"guild_id": 501}
        QFReqGuildManageCreate {"guild_name": "Emberglow", "guild_introduce": "", "guild_notice": "", "guild_join_type": 0,
            "guild_mark": 0}
        QFReqGuildManageDelete
        QFReqGuildRequestUserAccept {"guild_id": 504}
        QFReqGuildMemberWithdraw {"guild_id": 504}
        QFReqGuildRequestUserSend {"guild_id": 503, "platform_id_list": []}
        QFReqGuildMemberDelegate {"guild_id": 503, "leader_user_id": 931}
        QFReqGuildMemberState
        QFReqGuildMissionState {"guild_id": 503}
        QFReqMarketGuildMarketList
        QFReqMessageList
    )"},
    {"PartiesExplorationsAndTower", R"(
        QFReqUnitMissLockSetting {"unit_id": 120, "lock_state": 1}
        QFReqUnitBossSetting {"setting_type": 1, "unit_id_representative": 120}
        QFReqUnitBossSetting {"setting_type": 2, "unit_id_list_town_party": [114, 120]}
        QFReqUnitCollectionSetting {"unit_rsc_id": [18003]}
        QFReqPartyListSetting {"party": [{"partyid": 4, "member": [0, 103, 0, 0, 0, 0, 0, 0, 0], "pet_id": 5001,
            "frd_idx": 0}]}
        QFReqExploreStart {"explore_rsc_id": [2]}
        QFReqExploreStop {"explore_rsc_id": 2}
        QFReqExploreSetting {"explore_setting_list": [{"explore_rsc_id": 2, "explore_unit_list": [0, 0, 0]}]}
        QFReqExploreReward {"explore_rsc_id": [4]}
        QFReqTowerHellChallengeUnitReset {"floor": 1}
        QFReqTowerHellChallengeUnitResetForced {"reset_type": 1, "reset_slot": 0, "floor": 1}
        QFReqTowerHellChallengeUnitResetForced {"reset_type": 2, "reset_slot": 3, "floor": 1}
        QFReqUnitList
        QFReqPartyList
        QFReqExploreState
        QFReqTowerState
    )"},
    {"WhatHeroesAreWorth", R"(
        QFReqBoardUnitGradeWrite {"unit_rsc_id": 10002, "grade": {"1": 4, "3": 5, "2": 3, "5": 4, "6": 2, "7": 1, "13": 5}}
        QFReqBoardUnitReviewWrite {"unit_rsc_id": 10002, "comment": "SGVsbG8=", "reveal_unit_info": 1}
        QFReqBoardUnitReviewEdit {"unit_rsc_id": 10002, "comment": "SG8=", "reveal_unit_info": 1, "edit_type": 0}
        QFReqBoardUnitReviewRecommend {"unit_rsc_id": 10001, "write_user_id": 936, "recommend_state": 1}
        QFReqBoardUnitReviewDelete {"unit_rsc_id": 10001}
    )"},
    {"SecretDungeonsAndLeagues", R"(
        QFReqSecretStageRun {"ss_user_id": 1001, "ss_stage_id": 9101, "unit_id_list": [], "pet_id": 0}
        QFReqSecretStageReward {"ss_user_id": 1001, "ss_stage_id": 9103}
        QFReqSecretStageEventRun {"event_id": 9112, "unit_id_list": [112, 107], "pet_id": 0, "power_2": 9000}
        QFReqSecretStageEventReward {"event_id": 9111}
        QFReqSecretStageCooltimeInit
        QFReqRankRewardBoss
        QFReqRankRewardPVP
        QFReqPVPUserState
    )"},
    {"TheWorldRaid", R"(
        QFReqRaidUserState
        QFReqRaidUserReward
        QFReqRaidMemberRewardType {"reward_type": 1}
        QFReqCommonRaidMemberInfoUpdate {"server_id": 1, "open_log_state": 0}
        QFReqRaidUserState
    )"},
};

const Walk kMore[] = {
    {"Battles", R"(
        QFReqBattleFriendSelect {"stage_id": 101, "friend_user_id": 901, "friend_unit_id": 901001}
        QFReqBattleStartNormal {"stage_id": 101}
        QFReqBattleStateInfo {"stage_id": 101, "floor": 0}
        QFReqBattleContinue {"stage_id": 101}
        QFReqBattleFinishNormal {"stage_id": 101, "winner": 1, "unit_list_live": [101, 120], "unit_list_dead": [102]}
        QFReqBattleStartTower {"stage_id": 110101, "floor": 1}
        QFReqBattleFinishTower {"stage_id": 110101, "winner": 1, "unit_list_live": [109]}
        QFReqBattleStartTowerHard {"stage_id": 110201, "floor": 1}
        QFReqBattleFinishTowerHard {"stage_id": 110201, "winner": 1, "unit_list_live": [107]}
        QFReqTowerHellChallengeUnitReset {"floor": 1}
        QFReqBattleStartTowerHell {"stage_id": 110301, "floor": 1}
        QFReqBattleFinishTowerHell {"stage_id": 110301, "winner": 1, "unit_dead_state": 1}
        QFReqBattleStartEquipment {"stage_id": 150101, "floor": 1}
        QFReqBattleFinishEquipment {"stage_id": 150101, "winner": 1}
        QFReqBattleStartJewel {"stage_id": 160101, "floor": 1}
        QFReqBattleFinishJewel {"stage_id": 160101, "winner": 1}
        QFReqBattleStartPet {"stage_id": 130101, "floor": 1}
        QFReqBattleFinishPet {"stage_id": 130101, "winner": 1}
        QFReqBattleStartMythologyEquipment {"stage_id": 230101, "floor": 1}
        QFReqBattleFinishMythologyEquipment {"stage_id": 230101, "winner": 1}
        QFReqBattleStartRune {"stage_id": 140101, "floor": 1}
        QFReqBattleFinishRune {"stage_id": 140101, "winner": 1}
        QFReqBattleStartEvent {"stage_id": 250101, "floor": 1}
        QFReqBattleFinishEvent {"stage_id": 250101, "winner": 1}
        QFReqBattleStartAdvances {"stage_id": 170101, "floor": 1}
        QFReqBattleFinishAdvances {"stage_id": 170101, "winner": 1}
    )"},
    {"Contests", R"(
        QFReqBattleStartPVP {"stage_id": 120101, "pvp_user_id": 912, "pvp_revenge_try": 0, "pvp_revenge_index": 0}
        QFReqBattleFinishPVP {"stage_id": 120101, "giveup": 0, "winner": 1}
        QFReqBattleStartPVP {"stage_id": 120101, "pvp_user_id": 919, "pvp_revenge_try": 1, "pvp_revenge_index": 9101}
        QFReqBattleFinishPVP {"stage_id": 120101, "giveup": 0, "winner": 1}
        QFReqPVPMatchUserList {"refresh_type": 1}
        QFReqBattleStartBoss {"stage_id": 240101, "boss_index": 1, "auto_start": 0}
        QFReqBattleFinishBoss {"stage_id": 240101, "giveup": 0, "winner": 1, "score": 16964, "last_wave": 3}
        QFReqBattleStartFortress {"stage_id": 180101, "start_cost_type": 0}
        QFReqBattleFinishFortress {"stage_id": 180101, "winner": 1, "cleared_wave": 1, "unit_list_live": [101]}
        QFReqPartyListSetting {"party": [
            {"partyid": 17, "member": [111, 0, 0, 112, 0, 0, 217, 0, 0], "pet_id": 5005, "frd_idx": 0},
            {"partyid": 18, "member": [176, 0, 187, 0, 191, 0, 218, 0, 0], "pet_id": 5006, "frd_idx": 0},
            {"partyid": 19, "member": [120, 0, 178, 207, 0, 0, 144, 0, 148], "pet_id": 5005, "frd_idx": 0}]}
        QFReqBattleStartGuild {"dispatch_user_id": 0, "dispatch_info": [], "stage_id": 190101, "defence_guild_id": 502,
            "defence_user_id": 924, "battle_index": 3}
        QFReqBattleGuildWaveOpen {"defence_guild_id": 502, "defence_user_id": 924, "battle_index": 3, "opened_wave": 1}
        QFReqBattleFinishGuild {"giveup": 0, "winner": 1, "wave": 1}
        QFReqRankRewardGuild
        QFReqRaidUserReward
        QFReqRaidMemberRewardType {"reward_type": 1}
        QFReqBattleStartRaid {"stage_id": 270101}
        QFReqBattleFinishRaid {"stage_id": 270101, "giveup": 0, "winner": 1, "cleared_wave": 4, "score": 163946,
            "mission_state": [{"2701012": 1004}]}
    )"},
    {"Questions", R"(
        QFReqBattleEnemyList {"stage_id": 101}
        QFReqBattleVirtualGuildState {"defence_user_id": 902}
        QFReqFriendVisit {"visit_user_id": 901}
        QFReqFriendUnitInfo {"friend_user_id": 901, "friend_unit_id": 901001}
        QFReqOpenGuildManageState {"guild_id": 502}
        QFReqBoardUnitGradeUnit {"unit_rsc_id": 10001}
        QFReqBoardUnitGradeBattleModeTop {"battle_mode": 1}
        QFReqBoardUnitReviewList {"unit_rsc_id": 10001, "start_index_recently": 0, "start_index_recommend": 0}
        QFReqBoardUnitReviewUnitInfo {"unit_rsc_id": 10001, "target_user_id": 907}
        QFReqSecretStageDetail {"user_id_owner": 902, "secret_stage_id": 9102}
        QFReqCommonSecretStageEventDetail {"event_id": 9112}
        QFReqCommonRaidGroupInfo {"target_group_id": 1}
        QFReqOpenRaidMemberLogUnitInfo {"target_user_id": 901}
        QFReqOpenPVPUserInfo {"user_id_list": [901, 927]}
        QFReqCommonPVPRankInfo {"request_list": [{"user_id": 901}, {"user_id": 1001}]}
        QFReqFriendSearch {"frd_nickname": "Rowan"}
        QFReqGuildManageSearch {"guild_name": "Lanternwatch"}
        QFReqEventSummonMissionState {"forced_open": 0}
        QFReqEventBeLegendState {"forced_open": 0}
        QFReqEventFloraGiftState {"forced_open": 0}
    )"},
};

}  // namespace

JSONObject Deed::Data() const {
    if (!reqdata.empty()) return JSONObject::Parse(reqdata);
    auto blank = JSONObject::Object();
    RequestKind::Named(request).makeBlank(blank);
    return blank;
}

QFNetResultPtr Deed::Ask() const {
    return QFNetwork::RequestPacketByRetryPacket(request, Data(), SERVER_TYPE::DEFAULT_SERVER);
}

std::span<const Walk> Walk::All() {
    return kWalks;
}

std::vector<Walk> Walk::Whole() {
    std::vector<Walk> walks(std::begin(kWalks), std::end(kWalks));
    walks.insert(walks.end(), std::begin(kMore), std::end(kMore));
    return walks;
}

std::map<std::string, Deed> Walk::Questions() {
    std::map<std::string, Deed> questions;
    for (const RequestKind* kind : RequestKind::All()) {
        const bool isOfBattleUnderWay = kind->name == "QFReqBattleStateInfo";
        if (StandInReply::Exists(kind->name) && OnlyAsks(kind->name) && !isOfBattleUnderWay)
            questions[kind->name] = {kind->name, ""};
    }
    for (const Walk& walk : Whole()) {
        for (const Deed& deed : walk.Deeds()) {
            if (questions.contains(deed.request)) questions[deed.request] = deed;
        }
    }
    return questions;
}

std::vector<Deed> Walk::Deeds() const {
    std::vector<Deed> deeds;
    std::istringstream text(lines);
    for (std::string line; std::getline(text, line);) {
        std::istringstream words(line);
        std::string rest;
        if (line.find("QFReq") != std::string::npos) words >> deeds.emplace_back().request;
        if (std::getline(words, rest) && !deeds.empty()) deeds.back().reqdata += rest;
    }
    return deeds;
}

}  // namespace gh
