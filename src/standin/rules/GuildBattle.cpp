// The guild battle: its days, and the people who play besides. GuildBattleStates.cpp tells the client of it,
// GuildBattleFights.cpp has the player's attacks, and GuildSeasons.cpp ranks the guilds.

#include "standin/rules/GuildBattle.h"

#include <algorithm>
#include <numeric>

#include "data/schema/GuildBattleRows.h"
#include "features/guildbattle/GuildUtil.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Guild.h"

namespace gh::StandIn {
namespace {

constexpr int32_t kTidewrights = 502;
constexpr std::string_view kNeverDefends = "Linnet";
constexpr int64_t kDaySeconds = 86400;

// What the others do every day before the player comes: they take two bases, and the first gate almost. The guild's own
// bases fare a little better. Each day it is another's turn among the bases before the gate.
struct Deed {
    int32_t base, won;
    bool isRecorded = true;  // With the attacker's parties.
};
constexpr Deed kAttacks[] = {{2, 3}, {3, 3}, {4, 1}, {4, 1}, {4, 1}, {4, 1}};
constexpr Deed kRaids[] = {{2, 3}, {3, 2}, {3, 0, /*isRecorded=*/false}, {4, 1}, {1, 3}};
constexpr int32_t kGate = 4;

int64_t ServerDayOf(int64_t utc) {
    return TimeIn(kServerZone, utc).Stamp() / kDaySeconds;
}

const std::vector<GuildBattleUniStageInfo>& MapOf(StandInExchange& exchange) {
    const int32_t league = GuildAt(exchange, exchange.player.Of<OwnGuild>().id).league;
    return exchange.tables.guild_battle_uni_stage_info->dic.At(std::max(league, 1));
}

std::vector<const Person*> MatesIn(StandInExchange& exchange, int32_t guildId) {
    std::vector<const Person*> mates;
    for (const GuildMate& mate : GuildAt(exchange, guildId).mates) mates.push_back(&exchange.people.At(mate.id));
    return mates;
}

std::vector<int64_t> IdsOf(std::span<const Person* const> people) {
    std::vector<int64_t> ids;
    for (const Person* person : people) ids.push_back(person->player.user_id);
    return ids;
}

std::vector<GuildBase> BasesAt(StandInExchange& exchange, std::span<const int64_t> defenders,
                               std::span<const GuildAttack> attacks, int64_t day) {
    std::vector<GuildBase> bases;
    for (const GuildBattleUniStageInfo& row : MapOf(exchange)) {
        GuildBase& base = bases.emplace_back(row);
        if (bases.size() <= defenders.size()) base.defender = defenders[bases.size() - 1];
        for (const GuildAttack& attack : attacks) {
            if (attack.day != day || attack.base != row.position_index) continue;
            base.taken += attack.points;
            base.opened = std::max(base.opened, attack.opened);
        }
    }
    return bases;
}

// --- A new day

void PlayOthers(StandInExchange& exchange, std::vector<GuildAttack>& log, std::span<const Deed> deeds,
                const std::vector<int64_t>& attackers, const std::vector<int64_t>& defenders, int64_t day,
                int64_t start) {
    if (attackers.empty()) return;
    const int64_t end = std::min(exchange.player.now, StartOfGuildDay(day + 1));
    for (size_t i = 0; i < deeds.size(); ++i) {
        Deed deed = deeds[i];
        if (deed.base < kGate) deed.base = static_cast<int32_t>((deed.base + day) % (kGate - 1)) + 1;
        const GuildBase base = BasesAt(exchange, defenders, log, day).at(deed.base - 1);
        const int64_t attacker = attackers[(i + static_cast<size_t>(day)) % attackers.size()];
        if (base.defender == 0) continue;
        log.push_back({.day = day,
                       .base = deed.base,
                       .attacker = attacker,
                       .defender = base.defender,
                       .opened = std::min(deed.won + 1, kGuildWaves),
                       .time = start + (end - start) * static_cast<int64_t>(i + 1) / (std::ssize(deeds) + 1)});
        log.back().Strike(base, deed.won);
        if (deed.isRecorded) log.back().parties = AttackPartiesBlock(FighterOf(exchange, attacker), kGuildSet);
    }
}

// A mate is at the first base that is still untouched when the player comes.
void SendMate(StandInExchange& exchange, GuildBattles& battles, const std::vector<int64_t>& mates) {
    constexpr size_t kMate = 7;
    constexpr int64_t kSince = 100;
    if (mates.empty()) return;
    const auto bases = OpponentsBases(exchange);
    const auto base = std::ranges::find(bases, 0, &GuildBase::taken);
    if (base == bases.end() || base->row.open_condition != 0) return;
    battles.mates_attack = GuildAttack{.day = battles.day,
                                       .base = base->row.position_index,
                                       .attacker = mates[kMate % mates.size()],
                                       .time = exchange.player.now - kSince};
}

// After some minutes the mate has won all but the last wave.
void EndMatesAttack(StandInExchange& exchange, GuildBattles& battles) {
    constexpr int64_t kLasts = 600;
    if (!battles.mates_attack || exchange.player.now < battles.mates_attack->time + kLasts) return;
    GuildAttack attack = *std::exchange(battles.mates_attack, std::nullopt);
    const GuildBase base = OpponentsBases(exchange).at(attack.base - 1);
    if (base.defender == 0) return;
    attack.defender = base.defender;
    attack.opened = kGuildWaves;
    attack.Strike(base, kGuildWaves - 1);
    attack.parties = AttackPartiesBlock(FighterOf(exchange, attack.attacker), kGuildSet);
    battles.attacks.push_back(std::move(attack));
}

// A day may have passed in the guild while the player had left it.
bool IsPlayerThere(Player& player) {
    return player.Of<OwnGuild>().joined < StartOfGuildDay(player.Of<OwnGuild>().Life().battles.day + 1);
}

// The chosen ones, and if those are too few, the player and whoever else may. The strongest hold the last bases.
std::vector<int64_t> DefendersOf(StandInExchange& exchange, std::vector<int64_t> chosen) {
    std::vector<int64_t> mates = IdsOf(MatesIn(exchange, exchange.player.Of<OwnGuild>().id));
    if (IsPlayerThere(exchange.player)) mates.insert(mates.begin(), exchange.player.user_id);
    std::erase_if(chosen, [&](int64_t id) { return std::ranges::count(mates, id) == 0; });
    for (const int64_t id : mates) {
        if (std::ranges::count(chosen, id) == 0) chosen.push_back(id);
    }
    std::erase_if(chosen, [&](int64_t id) { return !HasGuildDefence(exchange, id); });
    chosen.resize(std::min(chosen.size(), MapOf(exchange).size()));
    std::ranges::stable_sort(chosen, {}, [&](int64_t id) { return FighterOf(exchange, id).Level(); });
    return chosen;
}

// A defender fights with the parties that were set when the day began.
void PostPlayer(Player& player, const std::vector<int64_t>& defenders) {
    const bool defends = std::ranges::count(defenders, player.user_id) > 0;
    for (int32_t wave = 0; wave < kGuildWaves; ++wave)
        player.parties[kGuildDefence + wave] = defends ? player.parties[kGuildSet + wave] : SavedParty();
}

// Only who defends may attack.
std::vector<int64_t> AttackingMates(StandInExchange& exchange, const GuildBattles& battles) {
    std::vector<int64_t> mates = IdsOf(MatesIn(exchange, battles.guild));
    std::erase_if(mates, [&](int64_t id) { return !HasGuildDefence(exchange, id); });
    return mates;
}

void BeginDay(StandInExchange& exchange, GuildBattles& battles, int64_t day) {
    battles.day = day;
    const Opponent opponent = OpponentOf(exchange);
    const std::vector<int64_t> mates = AttackingMates(exchange, battles);
    battles.attacks_left = exchange.tables.guild_battle_info->guild_battle_initial_attack_point;
    battles.attacked.clear();
    battles.running.reset();
    battles.mates_attack.reset();
    battles.defenders = opponent.guild != 0 ? DefendersOf(exchange, battles.next_defenders) : std::vector<int64_t>();
    PostPlayer(exchange.player, battles.defenders);
    const auto isOld = [day](const GuildAttack& attack) { return GuildWeekOf(attack.day) != GuildWeekOf(day); };
    std::erase_if(battles.attacks, isOld);
    std::erase_if(battles.raids, isOld);
    if (opponent.guild == 0) {
        battles.attacks_left = 0;
        return;
    }
    PlayOthers(exchange, battles.attacks, kAttacks, mates, opponent.defenders, day, StartOfGuildDay(day));
    PlayOthers(exchange, battles.raids, kRaids, opponent.defenders, battles.defenders, day, StartOfGuildDay(day));
    SendMate(exchange, battles, mates);
}

// A guild that had nobody to fight has neither won nor lost.
void EndDay(StandInExchange& exchange, GuildBattles& battles) {
    if (OpponentOf(exchange).guild == 0) return;
    const int32_t won = FlagsOf(OpponentsBases(exchange)), lost = FlagsOf(OwnBases(exchange));
    battles.days.insert(
        battles.days.begin(),
        {.day = battles.day, .league = GuildAt(exchange, battles.guild).league, .won = won, .lost = lost});
    if (battles.days.size() > GuildBattleDay::kRemembered) battles.days.resize(GuildBattleDay::kRemembered);
}

// The mate who attacks first borrows the heroes that the player lends.
void PayForLentHeroes(StandInExchange& exchange, const GuildBattles& battles) {
    Player& player = exchange.player;
    if (std::ranges::none_of(SavedPartyOf(player, kGuildLent).members, [](int64_t id) { return id != 0; })) return;
    const auto attack = std::ranges::find_if(battles.attacks, [&](const GuildAttack& one) {
        return one.day == battles.day && one.attacker != player.user_id;
    });
    if (attack == battles.attacks.end()) return;
    player.Mail({.goods = {GUILD_POINT, exchange.tables.guild_battle_info->guild_battle_dispatch_reward},
                 .kind = PostMessage::GuildBattleWithGuildMember,
                 .sender_name = exchange.people.At(attack->attacker).player.nickname,
                 .sender_userid = attack->attacker});
}

// Both sides of the day pay every member, the less if they were lost. Who has held a base or attacked gets more.
void PayForDay(StandInExchange& exchange, const GuildBattles& battles) {
    if (battles.days.empty() || battles.days.front().day != battles.day) return;
    Player& player = exchange.player;
    const GuildBattleDay& day = battles.days.front();
    const int32_t goal = FlagsToWin(exchange);
    const auto pay = [&](PostMessage::MessageType kind, Goods goods) { player.Mail({.goods = goods, .kind = kind}); };
    day.won >= goal ? pay(PostMessage::GuildBattleDailyOffenceWin, {CORE_QUAD, 20})
                    : pay(PostMessage::GuildBattleDailyOffenceLose, {POWERUP_STONE, 10});
    day.lost < goal ? pay(PostMessage::GuildBattleDailyDefenceWin, {CORE_HEXA, 5})
                    : pay(PostMessage::GuildBattleDailyDefenceLose, {BLESSED_POWERUP_STONE, 2});

    const bool holds = std::ranges::any_of(
        OwnBases(exchange), [&](const GuildBase& base) { return base.defender == player.user_id && !base.IsTaken(); });
    if (holds) pay(PostMessage::GuildBattleDefenceWin, {HONORS_POINT, 50});
    const bool attacked = std::ranges::any_of(battles.attacks, [&](const GuildAttack& attack) {
        return attack.day == battles.day && attack.attacker == player.user_id;
    });
    if (attacked) pay(PostMessage::GuildBattleOffence, {CORE_QUAD, 10});
}

// The others also fight while the player is away, of which the last days are remembered.
void PlayNextDay(StandInExchange& exchange, GuildBattles& battles, int64_t today) {
    const int64_t next =
        battles.day < today ? std::max<int64_t>(battles.day + 1, today - GuildBattleDay::kRemembered) : today;
    const bool isPaid = IsPlayerThere(exchange.player);
    if (isPaid) PayForLentHeroes(exchange, battles);
    EndDay(exchange, battles);
    if (isPaid) PayForDay(exchange, battles);
    if (GuildWeekOf(battles.day) != GuildWeekOf(next) && !battles.days.empty()) {
        EndGuildSeason(exchange, battles);
        if (!isPaid) battles.owed.pop_back();
    }
    BeginDay(exchange, battles, next);
}

// A guild has a past when the player first hears of its battles.
void Remember(StandInExchange& exchange, GuildBattles& battles, int64_t day) {
    constexpr int64_t kDays = 4;
    const auto& own = exchange.player.Of<OwnGuild>();
    battles = {.guild = own.id, .day = day};
    if (OpponentOf(exchange).guild == 0) return;
    for (int64_t past = day - kDays; past < day; ++past) {
        BeginDay(exchange, battles, past);
        EndDay(exchange, battles);
    }
    if (ServerDayOf(own.joined) >= day - kDays) return;
    const KnownGuild& guild = GuildAt(exchange, own.id);
    const int32_t missedRise = GuildSeason::kLastToRise + 1;  // So it was in the same league.
    battles.owed = {{.league = std::max(guild.league, 1), .rank = missedRise}};
}

}  // namespace

int64_t StartOfGuildDay(int64_t day) {
    return UtcOf(kServerZone, DateTime::FromStamp(day * kDaySeconds));
}

// It begins on a Monday, and 1970 began on a Thursday.
int64_t GuildWeekOf(int64_t day) {
    return (day + 3) / 7;
}

bool GuildBase::IsTaken() const {
    return defender == 0 || taken >= row.defence_count;
}

void GuildAttack::Strike(const GuildBase& target, int32_t waves) {
    const int32_t scores[] = {target.row.wave1_score, target.row.wave2_score, target.row.wave3_score};
    const int32_t left = std::max(target.row.defence_count - target.taken, 0);
    won = waves;
    points = std::min(std::accumulate(scores, scores + won, 0), left);
    tookBase = points > 0 && points == left;
}

GuildBattles& GuildBattlesOf(StandInExchange& exchange) {
    return RequireGuild(exchange).battles;
}

void FollowBattles(StandInExchange& exchange) {
    const OwnGuild& own = exchange.player.Of<OwnGuild>();
    auto& battles = exchange.player.Of<OwnGuild>().Life().battles;
    const int64_t today = ServerDayOf(exchange.player.now);
    if (battles.guild != own.id) {
        Remember(exchange, battles, today);
        BeginDay(exchange, battles, today);
    }
    EndMatesAttack(exchange, battles);
    while (battles.day != today) PlayNextDay(exchange, battles, today);
}

// A guild that is too small when the day begins is given none. The weakest stand in front.
Opponent OpponentOf(StandInExchange& exchange) {
    const KnownGuild& own = GuildAt(exchange, exchange.player.Of<OwnGuild>().id);
    const int64_t begun = StartOfGuildDay(exchange.player.Of<OwnGuild>().Life().battles.day);
    const auto mates = static_cast<size_t>(
        std::ranges::count_if(own.mates, [begun](const GuildMate& mate) { return mate.joined <= begun; }));
    const size_t bases = MapOf(exchange).size();
    if (mates + 1 < bases) return {};
    auto people = MatesIn(exchange, kTidewrights);
    std::ranges::stable_sort(people, {}, [](const Person* person) { return person->player.Level(); });
    Opponent opponent{.guild = kTidewrights, .server = exchange.ServerOf(*people.front()), .defenders = IdsOf(people)};
    opponent.defenders.resize(std::min(opponent.defenders.size(), bases));
    return opponent;
}

bool IsRival(const Guild& guild) {
    return guild.league == 0 || guild.id == kTidewrights;
}

void FollowThroughGate(StandInExchange& exchange, int32_t gate) {
    auto& battles = exchange.player.Of<OwnGuild>().Life().battles;
    const std::vector<Deed> deeds(3, {gate + 1, 1});
    PlayOthers(exchange, battles.attacks, deeds, AttackingMates(exchange, battles), OpponentOf(exchange).defenders,
               battles.day, exchange.player.now);
}

std::vector<GuildBase> OwnBases(StandInExchange& exchange) {
    const auto& battles = exchange.player.Of<OwnGuild>().Life().battles;
    return BasesAt(exchange, battles.defenders, battles.raids, battles.day);
}

std::vector<GuildBase> OpponentsBases(StandInExchange& exchange) {
    const auto& battles = exchange.player.Of<OwnGuild>().Life().battles;
    return BasesAt(exchange, OpponentOf(exchange).defenders, battles.attacks, battles.day);
}

int32_t FlagsOf(std::span<const GuildBase> bases) {
    int32_t flags = 0;
    for (const GuildBase& base : bases) flags += base.IsTaken() ? base.row.flag_count : 0;
    return flags;
}

int32_t FlagsToWin(StandInExchange& exchange) {
    const GuildBattleInfoProtocol& info = *exchange.tables.guild_battle_info;
    switch (GuildUtil::GetGuildBattleLeagueGrade(GuildAt(exchange, exchange.player.Of<OwnGuild>().id).league)) {
        case QFGuild::LEGUE_GRADE::PLATINUM: return info.guild_battle_platium_league_winning_flag;
        case QFGuild::LEGUE_GRADE::GOLD: return info.guild_battle_gold_league_winning_flag;
        case QFGuild::LEGUE_GRADE::SILVER: return info.guild_battle_silver_league_winning_flag;
        default: return info.guild_battle_bronze_league_winning_flag;
    }
}

const Player& FighterOf(StandInExchange& exchange, int64_t id) {
    return id == exchange.player.user_id ? exchange.player : exchange.people.At(id).player;
}

bool HasGuildDefence(StandInExchange& exchange, int64_t id) {
    constexpr int32_t kFewest = 3;  // Each wave has one hero more.
    const Player& defender = FighterOf(exchange, id);
    if (defender.nickname == kNeverDefends) return false;
    for (int32_t wave = 0; wave < kGuildWaves; ++wave) {
        const auto& members = SavedPartyOf(defender, kGuildSet + wave).members;
        if (std::ssize(members) - std::ranges::count(members, 0) < kFewest + wave) return false;
    }
    return true;
}

const SavedParty& SavedPartyOf(const Player& owner, int32_t id) {
    static const SavedParty kNobody;
    const auto party = owner.parties.find(id);
    return party == owner.parties.end() ? kNobody : party->second;
}

JSONObject AttackPartiesBlock(const Player& attacker, int32_t firstParty) {
    auto block = JSONObject::Object();
    for (int32_t wave = 0; wave < kGuildWaves; ++wave) {
        const SavedParty& party = SavedPartyOf(attacker, firstParty + wave);
        auto kinds = JSONObject::Array();
        for (const int64_t id : party.members) {
            if (const OwnedHero* hero = attacker.heroes.Find(id)) kinds.Add(hero->rsc_id);
        }
        const OwnedPet* pet = attacker.pets.Find(party.pet);
        block.AddField(std::to_string(kGuildAttack + wave),
                       JSONObject::Object({{"unit_rsc_id", kinds}, {"pet_rsc_id", pet ? pet->rsc_id : 0}}));
    }
    return block;
}

}  // namespace gh::StandIn
