/*
 * Builds the record of a new player from a JSON file that may stand on others. The texts are
 * merged first, then their relative times become numbers, and only then is the record read,
 * because its fields hold plain numbers. A Player is put around the record so that its rules for
 * levels and experience can fill in what the file leaves out. Finish hands the completed record
 * back.
 */
#include "standin/player/StartingPoint.h"

#include <algorithm>
#include <regex>
#include <string>
#include <utility>

#include "data/schema/DungeonRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/QuestRows.h"
#include "engine/io/Files.h"
#include "net/replies/Reading.h"
#include "standin/player/NewThings.h"
#include "standin/player/Player.h"

namespace gh::StandIn {
namespace {

constexpr int32_t kAllStars = 3;
constexpr int kMostOrigins = 10;

// --- The text: a file that stands on another tells only what differs

bool IsThing(JSONRef entry) {
    return entry.HasField("id") || entry.HasField("rsc_id");
}

bool IsSameThing(JSONRef one, JSONRef other) {
    const auto isSame = [&](std::string_view key) { return one[key].Int64() == other[key].Int64(); };
    // The entry of the change decides: with an id it means that one thing, without one the first
    // of the same type and row.
    return other.HasField("id") ? isSame("id") : isSame("type") && isSame("rsc_id");
}

// Objects are merged member by member and lists of things entry by entry; all else is replaced.
// Laying [{id 1, level 9}, {id 2}] over [{id 1, level 5}] raises the first and adds the second. An
// empty list replaces the former one, which is how a file takes things away.
void LayOver(JSONObject& former, const JSONObject& change) {
    if (former.IsObject() && change.IsObject()) {
        for (const auto [key, value] : change.Members()) {
            JSONObject* member = former.GetField(key);
            member ? LayOver(*member, *value) : former.AddField(key, value);
        }
    } else if (former.IsArray() && change.Count() > 0 && std::ranges::all_of(change, IsThing)) {
        for (const JSONRef thing : change) {
            // Searches the entries just added as well, so two entries without ids for the same row
            // become one.
            const auto known = std::ranges::find_if(former, [&](JSONRef entry) { return IsSameThing(entry, thing); });
            const auto place = static_cast<size_t>(std::ranges::distance(former.begin(), known));
            known == former.end() ? former.Add(thing) : LayOver(*former.GetElement(place), *thing);
        }
    } else {
        former = change;
    }
}

JSONObject ReadWithOrigin(const std::filesystem::path& file, int originsLeft = kMostOrigins) {
    const JSONObject text = JSONObject::Parse(Files::ReadText(file).value_or(""));
    if (!text.IsObject()) throw FormatError(file.string() + " is missing, or is no JSON object");
    if (!text.HasField("from")) return text;
    // Ten origins in a row are followed; a circle of files ends here instead of recursing forever.
    if (originsLeft == 0) throw FormatError(file.string() + " stands on itself");
    JSONObject whole = ReadWithOrigin(file.parent_path() / (text["from"].Str() + ".json"), originsLeft - 1);
    LayOver(whole, text);
    return whole;
}

// "now", "now+7d", "now-90m": the files know no dates. "hour-1d" counts from the beginning of the hour.
void ResolveTimes(JSONObject& node, int64_t now) {
    static const std::regex time(R"((now|hour)(([+-]\d{1,6})([smhd]))?)");
    std::smatch parts;
    const bool mayBeTime =
        node.Type() == JSONType::String && (node.Str().starts_with("now") || node.Str().starts_with("hour"));
    if (mayBeTime && std::regex_match(node.Str(), parts, time)) {
        // With now at 10000, "now+2m" gives 10120 and "hour-1m" gives 7140, as the hour began at
        // 7200. A string that merely begins like a time, such as "nowhere", does not match as a
        // whole and stays.
        const int64_t start = parts[1] == "hour" ? now - now % 3600 : now;
        const int64_t unit = parts[4] == "d" ? 86400 : parts[4] == "h" ? 3600 : parts[4] == "m" ? 60 : 1;
        node.SetNumber(start + (parts[2].matched ? std::stoll(parts[3]) * unit : 0));
    }
    for (int i = 0; i < node.Count(); ++i) ResolveTimes(*node.GetElement(i), now);
}

// --- What follows from the tables

void CompleteThings(Player& player) {
    for (OwnedHero& hero : player.heroes) {
        if (hero.quality == 0) hero.quality = player.tables.unit->dic.At(hero.rsc_id).quality;
        // Kept aside because SetLevel works on the hero's experience. If the file tells 500 and
        // the level begins with 300, 200 are added; a smaller number in the file changes nothing.
        const int32_t exp = hero.exp;
        player.SetLevel(hero, hero.level);
        player.AddExp(hero, std::max(exp - hero.exp, 0));
    }
    for (OwnedEquipment& piece : player.equipment) {
        const Equipment& row = player.tables.equipment->dic.At(piece.rsc_id);
        if (piece.base.type == 0) piece.base = {row.base_type_, row.base_value};
    }
    for (OwnedRune& rune : player.runes) player.CompleteExp(rune);
    for (OwnedCard& card : player.cards) {
        // A start that the file tells is kept, and a card that nobody wears gets none.
        if (card.work_start == 0 && player.WearerOf(card.id)) StartWork(player, card);
    }
}

void ClearStagesOfClearedDungeons(Player& player) {
    for (const int32_t dungeonId : player.cleared_dungeons) {
        for (const Stage& stage : player.tables.dungeon->dic.At(dungeonId).list)
            player.stars.try_emplace(stage.stage_id, kAllStars);
    }
}

void ClearAllTutorials(Player& player, JSONRef exceptions) {
    for (const auto& [id, row] : player.tables.tutorial->dic) player.cleared_tutorials.push_back(id);
    // Runs after all ids are added, and erases every copy, as an id that the file lists itself may
    // stand there twice.
    for (const JSONRef id : exceptions) std::erase(player.cleared_tutorials, id.Int32());
}

}  // namespace

PlayerRecord ReadStartingPoint(const std::filesystem::path& file, int64_t userId, const GhRSC& tables, int64_t now) {
    JSONObject text = ReadWithOrigin(file);
    ResolveTimes(text, now);
    Player player(FromJSON<PlayerRecord>(text), tables, now);
    player.user_id = userId;
    // The id keeps names from the same file apart. An empty name stays empty.
    if (!player.nickname.empty()) player.nickname += std::to_string(userId);
    player.created = now;
    // The draws start from the user id, so the same user gets the same ones again.
    player.chance = static_cast<uint32_t>(userId);
    CompleteThings(player);
    ClearStagesOfClearedDungeons(player);
    // These two members are no fields of the record, so they are read from the text itself.
    if (text["all_tutorials_cleared"].Bool()) ClearAllTutorials(player, text["tutorials_ahead"]);
    return std::move(player).Finish();
}

}  // namespace gh::StandIn
