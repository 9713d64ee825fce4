/*
 * Reads what one participant has done from a server record: the user, the attacks, the damage and
 * the party. SetByJson hands the user to ReadAttacker and the party to ReadParty, which resolves
 * each hero through MemberOf. Users come from UserDB and copies of foreign heroes from SecretDB,
 * so several records can refer to the same objects.
 */
#include "features/secret/SecretDungeonUserInfo.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/costumes/CostumeManager.h"
#include "features/heroes/UnitManager.h"
#include "features/secret/SecretDB.h"
#include "features/social/User.h"
#include "features/social/UserDB.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {

namespace {

std::shared_ptr<Party> EmptyParty() {
    auto party = std::make_shared<Party>();
    party->InitSlots();
    return party;
}

// A member of a party: the player's own hero, or a copy of another player's.
std::shared_ptr<QFUnitInstance> MemberOf(JSONRef member) {
    const int64_t id = member["unit_id"].Int64();
    if (id <= 0) return nullptr;
    // Own heroes are tried first, so that the party refers to the real one and not to a copy.
    if (auto own = UnitManager::GetUnit(id, UserStat::MyStat().Userid)) return own;
    SecretDB& secrets = SecretDB::Instance();
    // A hero met before is returned as first read; the costume in this record is then ignored.
    if (auto met = secrets.GetUnitByID(id)) return met;

    auto hero = std::make_shared<QFUnitInstance>();
    hero->id = id;
    hero->SetRSC_ID(member["unit_rsc_id"].Int32());
    // Needs the rsc_id set just above, since the costume is looked up for that hero.
    hero->costume = Game::costumeManager().GetCostumeInstanceById(hero->rsc_id, member["costume_id"].Int64());
    secrets.AddSecretUnit(hero);
    return hero;
}

}  // namespace

std::shared_ptr<SecretDungeonUserInfo> SecretDungeonUserInfo::OfPlayer() {
    auto info = std::make_shared<SecretDungeonUserInfo>();
    // Asks for the user to be created if missing, as the next lines write to it.
    info->m_user = UserDB::Instance().GetMyServer(UserStat::MyStat().Userid, /*create=*/true);
    info->m_user->platform_uid = PlayerInfo::socialInfo.uid;
    info->m_user->username = PlayerInfo::username;
    info->dungeon_party = EmptyParty();
    return info;
}

bool SecretDungeonUserInfo::IsPlayer() const {
    // The id alone is not enough, because an event also lists players of other servers.
    return m_user && m_user->userid == UserStat::MyStat().Userid && m_user->server_id == UserDB::MyServerId();
}

float SecretDungeonUserInfo::Contribution() const {
    // 250 of 1000 hit points give 0.25; an unknown total gives 0 instead of a division by zero.
    return m_total_hp > 0 ? static_cast<float>(m_damage) / static_cast<float>(m_total_hp) : 0;
}

void SecretDungeonUserInfo::SetByJson(JSONRef record, int64_t total_hp) {
    m_total_hp = total_hp;
    // Must come before the question of IsPlayer below, which needs the user.
    ReadAttacker(record);
    attack_count = record["count"].Int32Or(attack_count);
    // The sum of damage wins over an event's score; with neither, the old value stays.
    m_damage = record["damage_sum"].Int64Or(record["score"].Int64Or(m_damage));
    m_rank = record["rank"].Int32Or(m_rank);
    Percentage = record["rate"].Int32Or(Percentage);
    current_turn_attack_count = record["count_by_turn"].Int32Or(current_turn_attack_count);
    if (const JSONRef party = record["party"]; !party.IsNull()) ReadParty(party);
    // A date that is present but empty means not yet rewarded; a missing one changes nothing.
    if (const JSONRef rewarded = record["date_rewarded"]; !rewarded.IsNull()) m_isRewarded = !rewarded.Str().empty();
    // The player gets a party even if none was sent, while for others it stays null.
    if (!dungeon_party && IsPlayer()) dungeon_party = EmptyParty();
}

void SecretDungeonUserInfo::ReadAttacker(JSONRef record) {
    if (const JSONRef id = record["user_id"]; !id.IsNull())
        m_user = UserDB::Instance().Get(record["server_id"].Int32Or(UserDB::MyServerId()), id.Int64(), true);
    if (!m_user) return;
    m_user->platform_uid = record["platform_id"].Int64Or(m_user->platform_uid);
    m_user->username = record["nickname"].StrOr(m_user->username);
}

// An empty one leaves the party as it is.
void SecretDungeonUserInfo::ReadParty(JSONRef party) {
    if (!dungeon_party) dungeon_party = EmptyParty();
    if (party.Count() == 0) return;
    dungeon_party->Clear();
    // Members go into the slots by position, and a member without a valid id still uses one up:
    // ids 11, 0, 12 fill the first and third slots. Members beyond the last slot are dropped.
    for (auto slot = dungeon_party->partySlotList.begin(); const JSONRef member : party["unit_list"]) {
        if (slot == dungeon_party->partySlotList.end()) break;
        if (const auto hero = MemberOf(member)) {
            slot->unit_id = hero->id;
            slot->rsc_id = hero->rsc_id;
        }
        ++slot;
    }
    const JSONRef pet = party["pet"];
    dungeon_party->pet_id = pet["pet_id"].Int64();
}

}  // namespace gh
