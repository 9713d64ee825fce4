#include "standin/people/People.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <map>
#include <string>
#include <utility>

#include "data/schema/GhRSC.h"
#include "data/schema/PlayerRows.h"
#include "engine/text/Strings.h"
#include "standin/SampleData.h"
#include "standin/people/Ladder.h"
#include "standin/people/Outfit.h"

namespace gh::StandIn {
namespace {

constexpr int64_t kFirstId = 901, kFirstFarId = 701;  // Below those of the players.
constexpr int64_t kThingsPerPerson = 1000;            // The id of a person's first thing is 901001, 902001 ...

using enum GuildState::GUILD_JOIN_TYPE;
using Server = GS_SEVER_TYPE;

// The first is the one that the seasoned player belongs to.
constexpr Guild kGuilds[] = {
    {501, "Lanternwatch", "We keep the lights burning.", "Rowan", 42000, /*mark=*/3, /*league=*/4, LEVEL_60,
     Server::_NONE, "Bring oil for the lamps, the long night is near."},
    {502, "Tidewrights", "Strong arms and calm heads.", "Moss", 47000, /*mark=*/4, /*league=*/4, LEVEL_MAX,
     Server::_KOREA},
    {503, "Hearthside", "New faces are welcome at our fire.", "Bramble", 3500, /*mark=*/8, /*league=*/1, LEVEL_00},
    {504, "Stillharbor", "Tea first, then battles.", "Larkspur", 9000, /*mark=*/6, /*league=*/2, LEVEL_NONE},

    // Rivals in the guild battle, and those at its top.
    {621, "Mossgate", "Soft steps, open gates.", "Amberly", 39000, /*mark=*/8, /*league=*/0, LEVEL_MAX, Server::_JAPAN},
    {622, "Wrenfold", "Small, loud and early up.", "Eddick", 36000, /*mark=*/1, /*league=*/0, LEVEL_MAX, Server::_ASIA},
    {623, "Larkrise", "We begin before the sun does.", "Isbel", 45000, /*mark=*/2, /*league=*/0, LEVEL_MAX,
     Server::_KOREA},
    {624, "Saltlantern", "Where the road ends, we light a lamp.", "Mallow", 33000, /*mark=*/5, /*league=*/0, LEVEL_MAX,
     Server::_CHINA},
    {626, "Pebbleoar", "Slow water, steady strokes.", "Quillon", 41000, /*mark=*/6, /*league=*/0, LEVEL_MAX,
     Server::_GLOBAL},
    {627, "Hollowreed", "Listen first, then sing.", "Ulmar", 30000, /*mark=*/4, /*league=*/0, LEVEL_MAX,
     Server::_KOREA},
    {628, "Dawnferry", "Nobody is left on the shore.", "Zinnia", 38000, /*mark=*/1, /*league=*/0, LEVEL_MAX,
     Server::_JAPAN},
    {629, "Thornwick", "Mind the hedge.", "Dogwood", 35000, /*mark=*/3, /*league=*/0, LEVEL_MAX, Server::_GLOBAL},
    {611, "Stormglass", "Calm today, thunder tomorrow.", "Heather", 54900, /*mark=*/7, /*league=*/8, LEVEL_MAX,
     Server::_JAPAN},
    {612, "Copperleaf", "Every battle, every day.", "Lupin", 54000, /*mark=*/1, /*league=*/8, LEVEL_MAX,
     Server::_GLOBAL},
    {613, "Nightloom", "We weave while others sleep.", "Parsley", 53000, /*mark=*/5, /*league=*/7, LEVEL_MAX,
     Server::_KOREA},
    {614, "Bellwether", "Follow the bell.", "Teal", 51000, /*mark=*/2, /*league=*/7, LEVEL_MAX, Server::_ASIA},
    {616, "Cinderfen", "Still warm.", "Yaffle", 50000, /*mark=*/4, /*league=*/7, LEVEL_MAX, Server::_KOREA},
    {615, "Ashenquill", "Write down what you have learnt.", "Curlew", 47000, /*mark=*/6, /*league=*/6, LEVEL_MAX,
     Server::_CHINA},
};
constexpr const Guild *kWatch = &kGuilds[0], *kCompany = &kGuilds[1], *kHearthside = &kGuilds[2],
                      *kHarbor = &kGuilds[3];

struct Row {
    std::string_view name;
    const Guild* guild = nullptr;
    int32_t favourite = 0;  // The kind of the first hero, if that is settled.
    bool isAway = false;
};

// clang-format off
constexpr Row kNear[] = {
    {"Rowan", kWatch, 10009}, {"Maple", kWatch, 10008}, {"Juniper", kHearthside, 10010}, {"Sleepy", nullptr, 10005},

    {"Alder", kWatch},     {"Briar", kWatch},     {"Cobweb", kWatch},   {"Dapple", kWatch},     {"Ebba", kWatch},
    {"Fennimore", kWatch}, {"Gale", kWatch},      {"Hollis", kWatch},   {"Inkpot", kWatch},     {"Jory", kWatch},
    {"Kestrel", kWatch},   {"Linnet", kWatch},

    {"Moss", kCompany},    {"Nettle", kCompany},  {"Orrin", kCompany},  {"Pepperjack", kCompany}, {"Quill", kCompany},
    {"Rusk", kCompany},    {"Saltmarsh", kCompany}, {"Thimble", kCompany}, {"Umber", kCompany}, {"Vesper", kCompany},
    {"Wick", kCompany},    {"Yarrow", kCompany},  {"Zephyrine", kCompany}, {"Anvil", kCompany},

    {"Bramble", kHearthside, 0, /*isAway=*/true}, {"Clover", kHearthside}, {"Dusk", kHearthside}, {"Elderflower", kHearthside},

    {"Foxglove"}, {"Gravel"}, {"Hazel"}, {"Ivory"}, {"Juno", kHarbor}, {"Larkspur", kHarbor},

    {"Bracken"}, {"Catkin"}, {"Fenwick"}, {"Osier"}, {"Pippin"}, {"Plover"}, {"Quince"}, {"Sedge"}, {"Teasel"}, {"Vetch"},
};

// A dozen in each of the guilds that are only met in the guild battle.
constexpr std::string_view kFar[] = {
    "Amberly", "Birchwin", "Corvane", "Dillweed", "Harrier", "Mullein", "Trefoil", "Balsam", "Skylark", "Hamlin",
    "Borage", "Damson", "Eddick", "Farrow", "Gorseby", "Hawksbeard", "Chicory", "Ormer", "Snipe", "Willowherb",
    "Partridge", "Chaffinch", "Walnut", "Alkanet", "Isbel", "Jessamy", "Kelpie", "Lovage", "Garland", "Privet",
    "Hyssop", "Elmer", "Periwinkle", "Whimbrel", "Burdock", "Cornflower", "Mallow", "Nightjar", "Oakum",
    "Pimpernel", "Samphire", "Bryony", "Sycamore", "Abelard", "Rowanberry", "Starling", "Vervain", "Thrush",
    "Quillon", "Reedmace", "Sundew", "Tormentil", "Chervil", "Calamint", "Spurrey", "Siskin", "Cricket", "Thrift",
    "Celandine", "Hobby", "Ulmar", "Verbena", "Woodruff", "Yew", "Medlar", "Linden", "Speedwell", "Caraway",
    "Milkwort", "Tamarisk", "Feverfew", "Crosswort", "Zinnia", "Arrowroot", "Bilberry", "Comfrey", "Alban", "Thyme",
    "Gannet", "Shoveler", "Tern", "Coppice", "Barleymow", "Dittany", "Dogwood", "Elecampane", "Figwort", "Gentian",
    "Treecreeper", "Lapwing", "Laburnum", "Spindle", "Lanner", "Shrike", "Dotterel", "Wagtail", "Heather", "Iris",
    "Jackdaw", "Knapweed", "Dabchick", "Dulse", "Merlin", "Groundsel", "Scabious", "Ragwort", "Magpie", "Greengage",
    "Lupin", "Marjoram", "Nuthatch", "Osprey", "Campion", "Woodlark", "Conker", "Primrose", "Mugwort", "Flaxen",
    "Yarrowby", "Hornbeam", "Parsley", "Quern", "Rampion", "Sandpiper", "Pintail", "Pochard", "Eyebright",
    "Agrimony", "Goldcrest", "Arden", "Loosestrife", "Purslane", "Teal", "Umbel", "Valerian", "Whinchat", "Brindle",
    "Saffron", "Twayblade", "Gorse", "Fulmar", "Cinquefoil", "Lavender", "Orache", "Yaffle", "Zander", "Aster",
    "Bittern", "Hemlock", "Pennyroyal", "Stonecrop", "Puffin", "Goosander", "Avocet", "Selfheal", "Ermine",
    "Curlew", "Dunnock", "Eider", "Fescue", "Yellowhammer", "Warbler", "Kite", "Woodbine", "Hawthorn", "Widgeon",
    "Petrel", "Godwit",
};
// clang-format on

constexpr auto kPeople = [] {
    constexpr size_t kDozen = 12;
    constexpr const Guild* kFirstFar = kHarbor + 1;
    static_assert(std::end(kGuilds) - kFirstFar == std::size(kFar) / kDozen);
    std::array<Row, std::size(kNear) + std::size(kFar)> all{};
    std::ranges::copy(kNear, all.begin());
    for (size_t i = 0; i < std::size(kFar); ++i) all[std::size(kNear) + i] = {kFar[i], kFirstFar + i / kDozen};
    return all;
}();

// The others are in no league: they only look for a guild that has been founded, or belong to one far away.
constexpr std::span kRanked = std::span(kPeople).first<Ladder::kOthers>();

constexpr int64_t IdOf(const Row& row) {
    const int64_t place = &row - kPeople.data(), near = std::ssize(kNear);
    return place < near ? kFirstId + place : kFirstFarId + place - near;
}

// Enough of them have only begun for a new player to win about half of the first matches in the arena.
int32_t LevelOf(const Row& row, const GhRSC& tables) {
    constexpr int32_t kExperienced = 25;
    const int32_t level =
        Person::FigureOf(row.name, "level", 15, std::min<int32_t>(60, std::ssize(tables.user_level->list)));
    return level < kExperienced ? level / 2 + 2 : level;
}

// From 1; no two have the same. Luck moves the strong a little, but leaves the last places to those whom a beginner can
// beat.
int32_t PlaceOf(const Row& row, const GhRSC& tables) {
    constexpr int32_t kLuck = 12;  // In levels.
    if (&row >= std::to_address(kRanked.end())) return Ladder::kOthers + 1;
    const auto strength = [&](const Row& one) {
        return std::pair(LevelOf(one, tables) + Person::FigureOf(one.name, "arena", 0, kLuck), IdOf(one));
    };
    return 1 + static_cast<int32_t>(
                   std::ranges::count_if(kRanked, [&](const Row& other) { return strength(other) > strength(row); }));
}

Person MakeUp(const Row& row, const GhRSC& tables) {
    Person person{.player = Player({}, tables, 0), .guild = row.guild, .isAway = row.isAway};
    Player& player = person.player;
    player.user_id = IdOf(row);
    player.nickname = row.name;
    player.next_id = player.user_id * kThingsPerPerson + 1;
    player.chance = static_cast<uint32_t>(person.Figure("chance", 0, 1'000'000'000));
    const UserLevel& level = tables.user_level->list.at(LevelOf(row, tables) - 1);
    player.exp =
        level.exp_floor_this_level + level.exp_for_next_level * person.Figure("way to the next level", 5, 95) / 100;
    FitOut(player, row.favourite);
    person.arena_place = PlaceOf(row, tables);
    return person;
}

}  // namespace

struct People::Met {
    std::shared_ptr<const GhRSC> tables;  // For as long as somebody is made up by them.
    std::map<int64_t, Person> people;     // By user id.
};

std::shared_ptr<People::Met> People::MetBy(const GhRSC& tables) {
    static std::shared_ptr<Met> last;
    const auto& sample = SampleData::Get().Tables();
    if (&tables != sample.get()) return std::make_shared<Met>();
    if (!last || last->tables != sample) {
        last = std::make_shared<Met>();
        last->tables = sample;
    }
    return last;
}

People::People(const GhRSC& tables) : tables_(tables), met_(MetBy(tables)) {}

const Person& People::At(int64_t userId) {
    if (const auto met = met_->people.find(userId); met != met_->people.end()) return met->second;
    const auto row = std::ranges::find(kPeople, userId, IdOf);
    Require(row != std::end(kPeople), Code::FAILURE_NOT_EXIST_USER_GAME);
    return met_->people.emplace(userId, MakeUp(*row, tables_)).first->second;
}

const Person* People::Find(std::string_view name) {
    const auto row =
        std::ranges::find_if(kPeople, [name](const Row& one) { return Strings::EqualsIgnoreCase(one.name, name); });
    return row == std::end(kPeople) ? nullptr : &At(IdOf(*row));
}

std::vector<const Person*> People::All() {
    std::vector<const Person*> all;
    for (const Row& row : kRanked) all.push_back(&At(IdOf(row)));
    return all;
}

std::vector<const Person*> People::MembersOf(const Guild* guild) {
    std::vector<const Person*> people;
    for (const Row& row : kPeople) {
        if (row.guild == guild) people.push_back(&At(IdOf(row)));
    }
    return people;
}

std::span<const Guild> People::Guilds() {
    return kGuilds;
}

const Guild* People::FindGuild(int32_t id) {
    const auto guild = std::ranges::find(kGuilds, id, &Guild::id);
    return guild == std::end(kGuilds) ? nullptr : guild;
}

}  // namespace gh::StandIn
