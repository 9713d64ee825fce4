#include "standin/chat/ChatNews.h"

#include <algorithm>
#include <array>
#include <iterator>

#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/JewelRows.h"
#include "data/schema/RuneRows.h"
#include "engine/base/Time.h"
#include "engine/text/JSONRecord.h"
#include "features/chat/kinds/GainNotices.h"
#include "features/chat/kinds/PlayerNotices.h"
#include "features/guild/GuildInfo.h"
#include "standin/rules/Arena.h"
#include "standin/rules/Guild.h"

namespace gh::StandIn {
namespace {

using News = std::unique_ptr<CommonChat>;
using Occasion = QFChatUI::GotType;

template <class Kind>
std::unique_ptr<Kind> By(const Speaker& speaker, ChatType type) {
    const Person& person = speaker.person;
    auto news = std::make_unique<Kind>();
    news->chat_type = type;
    news->language_code = "ENG";
    if constexpr (requires { news->user_name; }) news->user_name = person.player.nickname;
    if constexpr (requires { news->user_id; }) news->user_id = person.player.user_id;
    if constexpr (requires { news->user_data; }) {
        news->user_data = speaker.user;
        news->guild_user_data = speaker.guild;
    }
    return news;
}

// --- What that person has

template <class Owned, class Rank>
const Owned& Best(const Belongings<Owned>& owned, Rank rank) {
    return *std::ranges::max_element(owned, {}, rank);
}

CommonChat::UnitData HeroOf(const Person& person) {
    const OwnedHero& hero = Best(person.player.heroes, &OwnedHero::quality);
    return {.id = hero.id,
            .unit_rsc_id = hero.rsc_id,
            .unit_lv = hero.level,
            .unit_powerup_lv = hero.powerup,
            .unit_quality_now = hero.quality,
            .unit_bless = hero.bless,
            .unit_bless_active = hero.bless_active,
            .unit_isadvanced = hero.advanced,
            .unit_breakout_cnt = hero.breakouts,
            .unit_max_lv = person.player.MaxLevel(hero)};
}

CommonChat::EquipmentOption OptionOf(const std::vector<Bonus>& options, size_t index) {
    if (index >= options.size()) return {};
    const auto& [type, capacity, attribute] = options[index];
    return {type, static_cast<float>(capacity), attribute};
}

CommonChat::JewelData JewelOf(const OwnedJewel& jewel) {
    return {jewel.id, jewel.rsc_id, static_cast<uint8_t>(jewel.level), jewel.legend_skill, OptionOf({jewel.option}, 0)};
}

void DescribePiece(const Person& person, EquipmentNotifyChat& news) {
    const OwnedEquipment& piece = Best(person.player.equipment, &OwnedEquipment::powerup);
    CommonChat::EquipmentData& told = news.item;
    told = {.id = piece.id, .rsc = piece.rsc_id, .lv = piece.powerup, .trans_cnt = piece.transcends};
    told._base = OptionOf({piece.base}, 0);
    told.op1 = OptionOf(piece.options, 0), told.op2 = OptionOf(piece.options, 1);
    told.eop1 = OptionOf(piece.extra_options, 0), told.eop2 = OptionOf(piece.extra_options, 1);
    told.top1 = OptionOf(piece.transcend_options, 0), told.top2 = OptionOf(piece.transcend_options, 1);
    told.socket_c = static_cast<int32_t>(piece.sockets.size());
    const std::array sockets{&told.so1, &told.so2, &told.so3, &told.so4};
    const std::array jewels{&news.jewel1, &news.jewel2, &news.jewel3, &news.jewel4};
    for (size_t index = 0; index < std::min(piece.sockets.size(), sockets.size()); ++index) {
        sockets[index]->shape = piece.sockets[index].shape;
        if (const OwnedJewel* jewel = person.player.jewels.Find(piece.sockets[index].jewel))
            *jewels[index] = JewelOf(*jewel);
    }
}

// --- The news

News Hero(const Speaker& speaker) {
    auto news = By<UnitNotifyChat>(speaker, ChatType::GotUnitNotify_V2);
    news->unit_data = HeroOf(speaker.person);
    news->type = Occasion::Gacha;
    return news;
}

News Piece(const Speaker& speaker) {
    auto news = By<EquipmentNotifyChat>(speaker, ChatType::EquipmentPowerupMaxNotify_V2);
    DescribePiece(speaker.person, *news);
    news->type = Occasion::Powerup;
    return news;
}

News LegendJewel(const Speaker& speaker) {
    auto news = By<JewelNotifyChat>(speaker, ChatType::GotJewelNotify_V2);
    news->jewel_data = JewelOf(speaker.person.player.jewels.front());
    news->jewel_data.skill = speaker.person.player.tables.legend_effect->tDic.begin()->key;
    news->type = Occasion::JewelAlchemy;
    return news;
}

// The people own neither runes nor cards, so they tell of one that there could be.
News Rune(const Speaker& speaker) {
    const GhRSC& tables = speaker.person.player.tables;
    auto news = By<RuneNotifyChat>(speaker, ChatType::GotRuneNotify_V2);
    news->rune_data = {.id = speaker.person.player.user_id,
                       .rsc_id = tables.rune->dic.begin()->key,
                       .quality = static_cast<int32_t>(gh::Rune::RUNE_RARITY::LEGEND),
                       .powerup_lv = 5,
                       .blessing_id = tables.rune_option->dic.begin()->key,
                       .blessing_lv = 2};
    news->type = Occasion::RunePowerUp;
    return news;
}

News Card(const Speaker& speaker) {
    constexpr int32_t kBestRarity = 6;
    const int32_t hero = Best(speaker.person.player.heroes, &OwnedHero::quality).rsc_id;
    auto news = By<CardNotifyChat>(speaker, ChatType::GotCardMakeNotify_V2);
    news->card_data = {.id = speaker.person.player.user_id,
                       .rsc_id = hero,
                       .rarity = kBestRarity,
                       .unit_rsc_id = hero,
                       .skill_rsc_id = speaker.person.player.tables.unit->dic.At(hero).awakened_skill_id_list.front(),
                       .stat_rarity = 2,
                       .stat_list = {{.t = 21, .v = 12}, {.t = 23, .v = 8}}};
    news->type = Occasion::CardMake;
    return news;
}

News Pet(const Speaker& speaker) {
    const OwnedPet& pet = Best(speaker.person.player.pets, &OwnedPet::level);
    auto news = By<PetNotifyChat>(speaker, ChatType::ShopToPetNotify_V2);
    news->item_data = {pet.rsc_id, pet.level, pet.exp};
    return news;
}

News Scroll(const Speaker& speaker) {
    auto news = By<NormalNotifyChat>(speaker, ChatType::NormalNotify_V2);
    news->msg = NormalNotifyChat::Scroll("QFChatUI_CongratulateGetScrollByGachaPointExchange", 4032);
    news->type = Occasion::GachaPointExchange;
    return news;
}

News Tower(const Speaker& speaker) {
    auto news = By<NormalNotifyChat>(speaker, ChatType::TowerHardClear_V2);
    news->msg = "QFChatUI_CongratulateClearTowerHard";
    news->type = Occasion::None;
    return news;
}

News Secret(const Speaker& speaker) {
    auto news = By<SecretNotifyChat>(speaker, ChatType::LegendSecretDungeon_V2);
    news->unit_data = HeroOf(speaker.person);
    return news;
}

News Event(const Speaker& speaker) {
    auto news = By<CinnabarEventNotifyChat>(speaker, ChatType::CinnabarEventNotify_V2);
    news->base_str_json_string = R"({"eng":"{0} invites everybody to {1}!"})";
    news->params_json_string =
        JSONObject::Array({speaker.person.player.nickname, JSONObject::Object({{"eng", "the lantern feast"}})}).Print();
    return news;
}

constexpr News (*kNews[])(const Speaker&) = {Hero, Piece, LegendJewel, Tower, Rune, Pet, Secret, Card, Scroll, Event};

}  // namespace

Speaker::Speaker(const Person& person) : Speaker(person, PersonBlock(person, Time::WallClock()), GuildOf(person)) {}

Speaker::Speaker(Player& listener, const Person& person)
    : Speaker(person, PersonBlock(listener, person), GuildOf(listener, person)) {
    user.prev_group = StandingOf(person, ArenaOf(listener).last.score).grade;
}

Speaker::Speaker(const Person& speaker, JSONRef block, const KnownGuild& known)
    : person(speaker), user(FromJSON<CommonChat::UserData>(block)) {
    user.prev_group = user.group;
    if (known.id == 0) return;
    guild = {.join_state = known.mates.At(person.player.user_id).rank,
             .guild_level = FromJSON<GuildInfo>(GuildBlock(known)).Lv(),
             .guild_name = known.name,
             .guild_mark = known.mark,
             .guild_league = known.league};
}

std::unique_ptr<CommonChat> MakeChatNews(const Speaker& speaker, int64_t turn) {
    return kNews[turn % std::size(kNews)](speaker);
}

}  // namespace gh::StandIn
