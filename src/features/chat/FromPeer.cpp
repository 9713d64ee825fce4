/*
 * Brings texts and records from other clients into what the game can show. Texts are cleaned first
 * and then cut to the limits of the static data. Hero checks that the ids exist before it limits
 * the numbers, while Sender works on its own copy and builds a new ChatUserInfo from it. Both
 * share LimitGrowth, so a hero in a message and the sender's own hero follow the same ranges.
 */
#include "features/chat/FromPeer.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/skills/ActiveSkillSys.h"
#include "core/UtilText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "engine/codes/Base64.h"
#include "engine/codes/Gzip.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"
#include "features/chat/ChatText.h"
#include "features/chat/ChatUserInfo.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh::FromPeer {
namespace {

constexpr int32_t kHighestQuality = 6;
// Caps the unpacked size at 65536, since a small packed text can unfold into a huge one.
constexpr size_t kLongestText = 64 << 10;

const GeneralProtocol& Balance() {
    return *Game::RSC().general;
}

void Limit(int32_t& number, int32_t least, int32_t most) {
    // std::clamp is undefined when the upper bound lies below the lower. If the static data gives
    // such a bound, least wins.
    number = std::clamp(number, least, std::max(least, most));
}

void LimitGrowth(int32_t& quality, int32_t& powerupLevel, int32_t& level, int32_t& bless, int32_t& activeBless) {
    Limit(quality, 1, kHighestQuality);
    Limit(powerupLevel, 0, Balance().unit_powerup_limit);
    Limit(level, 1, Balance().max_lv);
    Limit(bless, 0, Balance().max_bless_cnt);
    // Comes after bless, its upper bound: with a maximum of 5, a bless of 9 and an active 7 both
    // end at 5.
    Limit(activeBless, 0, bless);
}

std::string OneLine(std::string_view text) {
    return UIDynamicLabel::ReplaceUnSupportCharacter(Strings::Trim(text), "?");
}

}  // namespace

std::string Line(std::string_view text) {
    // Cleaning goes first, so that the limit counts the text as it will be shown.
    return ChatText::Shortened(OneLine(text));
}

// The limit counts Asian letters double, so half of it fits any name that the game accepts.
std::string Name(std::string_view nickname) {
    return Utf::Left(OneLine(nickname), Balance().limit_byte_nickname);
}

std::string GuildNotice(std::string_view notice) {
    return Util::GetStringWithinUnicodeLength(OneLine(notice), Balance().guild_limit_byte_chat);
}

std::string Unpacked(std::string_view text) {
    const auto packed = Base64::TryDecode(text);
    // A text that fails to decode skips this step, and either failure ends in an empty result.
    const auto plain = packed ? Gzip::Decompress(*packed, kLongestText) : std::nullopt;
    return plain ? ToText(*plain) : "";
}

// Both ids are checked before anything is changed, so a refused hero is left as it came. A skill
// id of 0 stands for none.
bool Hero(CommonChat::UnitData& hero) {
    if (!Game::RSC().unit->dic.Find(hero.unit_rsc_id)) return false;
    if (hero.skill_rsc_id != 0 && !ActiveSkillSys::GetRSC(hero.skill_rsc_id)) return false;
    LimitGrowth(hero.unit_quality_now, hero.unit_powerup_lv, hero.unit_lv, hero.unit_bless, hero.unit_bless_active);
    // Needs the limited unit_lv as its lower bound: a hero of level 40 with a stated maximum of 30
    // gets 40.
    Limit(hero.unit_max_lv, hero.unit_lv, Balance().max_lv);
    Limit(hero.unit_breakout_cnt, 0, Balance().max_lv);
    Limit(hero.unit_enhanced_skill1, 0, 100);
    Limit(hero.unit_enhanced_skill2, 0, 100);
    return true;
}

std::shared_ptr<ChatUserInfo> Sender(CommonChat::UserData user, const CommonChat::GuildUserData& guild) {
    user.nickname = Name(user.nickname);
    // Tested after cleaning, so a name of nothing but spaces counts as missing.
    if (user.user_id == 0 || user.nickname.empty()) return nullptr;

    Limit(user.level, 1, Balance().user_max_lv);
    Limit(user.group, 0, static_cast<int32_t>(RankerInfo::ArenaGrade::Bronze));
    Limit(user.prev_group, 0, static_cast<int32_t>(RankerInfo::ArenaGrade::Bronze));
    auto& hero = user.boss_unit;
    // An unknown hero is dropped but the sender stays. The limits below still raise the emptied
    // record's quality and level to 1, so the ids tell that there is no hero, not the level.
    if (!Game::RSC().unit->dic.Find(hero.unit_rsc_id)) hero = {};
    LimitGrowth(hero.quality_now, hero.powerup_lv, hero.level_now, hero.bless, hero.bless_active);
    user.guild_guild_info = {};  // No client fills it; what a line tells of the guild stands beside it.

    auto sender = std::make_shared<ChatUserInfo>();
    sender->SetByChat(user);
    // Otherwise the guild fields keep the defaults of ChatUserInfo.
    if (guild.join_state != GuildState::GUILD_JOIN_STATE::NONE) {
        const int32_t level = std::clamp(guild.guild_level, 1, std::max(1, Balance().guild_max_lv));
        sender->SetGuild({guild.join_state, level, Name(guild.guild_name), guild.guild_mark, guild.guild_league});
    }
    return sender;
}

}  // namespace gh::FromPeer
