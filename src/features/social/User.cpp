#include "features/social/User.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/UtilTime.h"
#include "features/cards/CardManager.h"
#include "features/costumes/CostumeManager.h"
#include "features/equipment/EquipmentManager.h"
#include "features/heroes/UnitManager.h"
#include "features/jewels/JewelManager.h"
#include "features/runes/RuneManager.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/UserDB.h"
#include "net/replies/Gear.h"
#include "net/replies/Heroes.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh {

namespace {

// Calls store with each piece of a list, made by the reader.
void ReadOwnedGear(JSONRef list, std::string_view idKey, const auto& store, const auto& read, const auto&... sources) {
    for (const JSONRef json : CommonPacket::ElementsWith(idKey, list))
        store(CommonPacket::ReadNew(read, json, sources...));
}

}  // namespace

void User::InitDefualtInfo() {
    userid = 0;
    server_id = user_level = chat_group_num = 0;
    username.clear();
    representer.unit_id = 0;
    representer.unit_rsc_id = representer.lv = representer.powerup_lv = representer.costume_rsc_id = 0;
    last_login = last_login_check = last_gift_time = 0;
}

void User::Init() {
    InitDefualtInfo();
    rankerInfo = {};
    guildInfo.Init();
    requestList.clear();
}

void User::Update(User& other) {
    server_id = other.server_id;
    userid = other.userid;
    platform_uid = other.platform_uid;
    username = other.username;
    last_help = other.last_help;
    representer = other.representer;
    user_level = other.user_level;
    user_exp = other.user_exp;
    chat_group_num = other.chat_group_num;
    SetLastLoginInfo(other.last_login, other.last_login_check);
    last_gift_time = other.last_gift_time;
    guildInfo.Update(other.guildInfo);
    rankerInfo = other.rankerInfo;
    for (const UserRequestType type : other.requestList) AddRequestType(type);
}

void User::AddRequestType(UserRequestType type) {
    if (std::ranges::count(requestList, type) == 0) requestList.push_back(type);
}

// --- Asking

int32_t User::UserLevel() {
    return user_level = std::max(std::min(user_level, UserStat::LevelLimit()), 1);
}

int64_t User::LastLogin() const {
    return std::max(last_login, last_login_check);
}

void User::SetLastLoginInfo(int64_t lastLogin, int64_t lastLoginCheck) {
    last_login = lastLogin;
    last_login_check = lastLoginCheck;
}

bool User::IsGiftReceive() const {
    return last_gift_time < 1 || !Util::IsTimeStampToTodayMidnight(last_gift_time);
}

SocialInfo* User::GetSocialInfo() const {
    return platform_uid ? &AmbrelUserDB::Instance().GetUserInfo(platform_uid) : nullptr;
}

std::string User::Avatar_Url() const {
    const SocialInfo* profile = GetSocialInfo();
    return profile ? profile->avatar_url : std::string();
}

// --- The representative hero

std::shared_ptr<QFUnitInstance> User::MakeRepresentUnit() const {
    return representer.unit_id == 0 ? nullptr : representer.MakeUnit();
}

std::shared_ptr<QFUnitInstance> User::GetUnit() const {
    if (!UnitManager::IsExist(representer.unit_id, userid)) UnitManager::AddUnit(MakeRepresentUnit(), userid);
    return UnitManager::GetUnit(representer.unit_id, userid);
}

// --- User blocks

void User::SetByJSON(JSONRef json) {
    using CommonPacket::TimeStampOr;
    InitDefualtInfo();
    server_id = UserDB::MyServerId();
    userid = json["user_id"].Int64();
    user_level = json["level"].Int32();
    platform_uid = json["platform_uid"].Int64Or(platform_uid);
    username = json["nickname"].Str();
    SetLastLoginInfo(TimeStampOr(json["last_login"], 0), TimeStampOr(json["last_login_check"], 0));
    last_help = TimeStampOr(json["last_help"], last_help);
    last_gift_time = TimeStampOr(json["last_gift"], 0);
    ReadStanding(json);
    guildInfo.SetJsonToData(json, "guild_guild_info");
    AmbrelUserDB::Instance().SetByJSON(json);

    if (const JSONRef hero = json["boss_unit"]; hero.Count() > 0) {
        representer.quality_now = 0;
        representer.isAdvanced = false;
        ReadJSON(hero, representer);
    }
    representer.costume_rsc_id = json["boss_unit_costume"]["costume_rsc_id"].Int32();
}

void User::ReadStanding(JSONRef json) {
    if (const JSONRef grade = json["group"]; !grade.IsNull()) rankerInfo.grade = grade.Enum<RankerInfo::ArenaGrade>();
    if (const JSONRef grade = json["prev_group"]; !grade.IsNull())
        rankerInfo.prev_grade = grade.Enum<RankerInfo::ArenaGrade>();
    rankerInfo.rank = json["rank"].Int32Or(rankerInfo.rank);
    rankerInfo.prev_rank = json["prev_rank"].Int32Or(rankerInfo.prev_rank);
    rankerInfo.raid_winner = json["raid_winner"].Int32Or(rankerInfo.raid_winner);
}

void User::SetByChat(const CommonChat::UserData& data) {
    InitDefualtInfo();
    server_id = UserDB::MyServerId();
    userid = data.user_id;
    user_level = data.level;
    platform_uid = data.platform_uid;
    username = data.nickname;
    SetLastLoginInfo(Util::StringToTimeStamp(data.last_login), Util::StringToTimeStamp(data.last_login_check));
    last_help = Util::StringToTimeStamp(data.last_help);

    rankerInfo.grade = RankerInfo::ArenaGrade{data.group};
    rankerInfo.prev_grade = RankerInfo::ArenaGrade{data.prev_group};
    rankerInfo.rank = data.rank;
    rankerInfo.prev_rank = data.prev_rank;
    rankerInfo.raid_winner = data.raid_winner;

    if (const auto& guild = data.guild_guild_info; guild.user_join_type != GuildState::GUILD_JOIN_TYPE::NONE) {
        guildInfo.SetChatToData(guild.guild_id, guild.guild_name, guild.guild_introduce, guild.guild_notice,
                                guild.guild_experience, guild.guild_mark, guild.user_join_type, guild.league);
    }

    if (const auto& hero = data.boss_unit; hero.unit_id != 0) {
        representer = {hero.unit_rsc_id, hero.unit_id, hero.powerup_lv,   hero.quality_now,   hero.level_now,
                       hero.awaken == 1, hero.bless,   hero.bless_active, hero.costume_rsc_id};
    }
}

JSONObject User::GetJSON() const {
    const SocialInfo* profile = GetSocialInfo();
    auto json = JSONObject::Object({{"user_id", userid},
                                    {"platform_uid", platform_uid},
                                    {"facebook_uid", profile ? profile->fid : std::string()},
                                    {"nickname", username},
                                    {"last_login", last_login},
                                    {"last_login_check", last_login_check},
                                    {"last_help", last_help},
                                    {"level", user_level},
                                    {"group", rankerInfo.grade},
                                    {"prev_group", rankerInfo.prev_grade},
                                    {"rank", rankerInfo.rank},
                                    {"prev_rank", rankerInfo.prev_rank},
                                    {"raid_winner", rankerInfo.raid_winner}});
    if (const std::string picture = Avatar_Url(); !picture.empty()) json.AddField("avatar_url", picture);
    json.AddField("boss_unit", ToJSON(representer));
    json.AddField("boss_unit_costume", JSONObject::Object({{"costume_rsc_id", representer.costume_rsc_id}}));
    return json;
}

// --- What this player owns

void User::SetJewelsByJSON(JSONRef list) const {
    const auto store = [this](const auto& jewel) { JewelManager::SetJewel(jewel, userid); };
    ReadOwnedGear(list, "jewel_id", store, CommonPacket::ParserSub__jewel);
}

void User::SetEquipmentsByJSON(JSONRef list) const {
    const auto store = [this](const auto& piece) { EquipmentManager::SetEquipment(piece, userid); };
    ReadOwnedGear(list, "equipment_id", store, CommonPacket::ParserSub__equipment, JewelManager::GetJewelDic(userid));
}

void User::SetRunesByJSON(JSONRef list) const {
    const auto store = [this](const auto& rune) { RuneManager::SetRune(rune, userid); };
    ReadOwnedGear(list, "rune_id", store, CommonPacket::ParserSub__Rune);
}

void User::SetCardsByJSON(JSONRef list) const {
    const auto store = [this](const auto& card) { CardManager::SetCard(card, userid); };
    ReadOwnedGear(list, "card_id", store, CommonPacket::ParserSub__Card);
}

void User::SetGearByJSON(JSONRef json) const {
    SetJewelsByJSON(json["jewel_list"]);
    SetEquipmentsByJSON(json["equipment_list"]);
    SetRunesByJSON(json["rune_list"]);
    SetCardsByJSON(json["card_list"]);
    Game::costumeManager().SetJsonToData(json, userid);
}

void User::SetHeroesByJSON(JSONRef json) const {
    SetGearByJSON(json);
    CommonPacket::ParserSub__unit_instance_list_array(json["unit_list"], userid,
                                                      CommonPacket::GearSources::OfUser(userid));
}

void User::SetUnitByJson(JSONRef json, bool updateRepresenter) {
    using namespace CommonPacket;
    const auto hero = ReadNew(ParserSub__unit_instance, json, GearSources::OfUser(userid));
    UnitManager::SetUnit(hero, userid);
    if (updateRepresenter && hero->id != representer.unit_id) representer = RepresentInfo::Of(*hero);
}

// Heroes hold what they wear, so the lists of it need not outlive the reading.
InstanceDic<QFUnitInstance> User::ReadHeroesApart(JSONRef json, std::string_view heroesKey, std::string_view gearKey,
                                                  const CostumeDB* costumes) {
    using namespace CommonPacket;
    const auto gear = [&](std::string_view kind) { return json[Format(gearKey, kind)]; };
    InstanceDic<QFJewelInstance> jewels;
    InstanceDic<QFEquipmentInstance> equipment;
    InstanceDic<QFRuneInstance> runes;
    InstanceDic<QFCardInstance> cards;
    InstanceDic<QFUnitInstance> heroes;
    ParserSub__jewel_list_array(gear("jewel"), &jewels);
    ParserSub__equipment_list_array(gear("equipment"), &equipment, &jewels);
    ParserSub__rune_list_array(gear("rune"), &runes);
    ParserSub__card_list_array(gear("card"), &cards);
    ParserSub__unit_instance_list_array_log(json[heroesKey], heroes, {&equipment, costumes, &runes, &cards});
    return heroes;
}

}  // namespace gh
