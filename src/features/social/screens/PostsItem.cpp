/*
 * Draws one letter of the mailbox: its text, the time left, the reward and the button. TextOf
 * picks the wording by msg_type from the table PostPopupState has loaded, and the kinds differ in
 * which fields of the letter they put in. Operator messages and retention rewards have helpers of
 * their own, as their wording depends on more than the type.
 */
#include "features/social/screens/PostsItem.h"

#include "core/UtilTime.h"
#include "core/UtilTimeText.h"
#include "engine/text/Strings.h"
#include "features/social/PostMessage.h"
#include "features/social/screens/PostPopupState.h"
#include "player/UserStat.h"
#include "ui/TextTable.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

// --- What a letter says

std::string TellRetention(const PostMessage& letter) {
    constexpr int32_t kPackageWithItsOwnText = 400;
    // Both retention kinds come here. Only package 400 keeps the text of its own type; the others
    // share the Retention2Years text.
    const auto key = letter.package_id == kPackageWithItsOwnText ? letter.msg_type : PostMessage::Retention2Years;
    return PostPopupState::LocalizeMsg().Get(key, letter.retention_count, letter.remain_count);
}

// An operator's own words come from outside, so they are no format.
std::string TellOperatorsWords(const PostMessage& letter) {
    const bool namesPlayer = letter.msg_type == PostMessage::CustomMessage_NeedNickName;
    // Without a text, or without the name that the text calls for, the general operator message is
    // shown, so no bare placeholder reaches the player.
    if (letter.custom_text.empty() || (namesPlayer && letter.sender_name.empty()))
        return PostPopupState::LocalizeMsg().Get(PostMessage::From_GM);
    // Only {0} is replaced; other braces in the text stay as they were written.
    return namesPlayer ? Strings::Replace(letter.custom_text, "{0}", letter.sender_name) : letter.custom_text;
}

std::string TextOf(const PostMessage& letter) {
    const TextTable& texts = PostPopupState::LocalizeMsg();
    // bonus_index counts from 0 while the text counts from 1, so index 0 is told as step 1.
    // rewarded_index below goes in unchanged.
    const int32_t kind = letter.msg_type, bonusStep = letter.bonus_index + 1;
    switch (letter.msg_type) {
        case PostMessage::SecretDungeon:
        case PostMessage::BattleWithFriendUnit:
        case PostMessage::Friend_Gift:
        case PostMessage::Friend_Graduation:
        case PostMessage::GuildBattleWithGuildMember: return texts.Get(kind, letter.sender_name);
        case PostMessage::RecommendUserCount: return texts.Get(kind, letter.recommend_count);
        case PostMessage::Retention:
        case PostMessage::Retention2Years: return TellRetention(letter);
        case PostMessage::ThreeDaysBonus: return texts.Get(kind, bonusStep);
        case PostMessage::ThreeDaysRetention:
            return texts.Get(kind, bonusStep, letter.retention_count, letter.remain_count);
        case PostMessage::SevenDaysBonus: return texts.Get(kind, letter.rewarded_index);
        case PostMessage::SevenDaysRetention:
            return texts.Get(kind, letter.rewarded_index, letter.retention_count, letter.remain_count);
        case PostMessage::CustomMessage:
        case PostMessage::CustomMessage_NeedNickName: return TellOperatorsWords(letter);
        // Kinds that need no values use their number as the key and nothing else.
        default: return texts.Get(kind);
    }
}

std::string TimeLeft(const PostMessage& letter) {
    constexpr int32_t kSoon = 600;
    return Util::TimeStampToTimeString(letter.expire_time - Util::QuickServerTime(), false, kSoon, "[#f00000]") + " ";
}

}  // namespace

void PostsItem::Show(const std::shared_ptr<PostMessage>& letter) {
    SetText("02Info", TextOf(*letter));
    SetTextById("03Time", "Common_PreLeft", TimeLeft(*letter));
    // The same booster test decides in PostPopupState whether a tap asks first, so the button
    // reads Common_Use exactly where that question follows.
    SetTextById("04Button/04Button_Text", UserStat::IsBooster(letter->type) ? "Common_Use" : "Common_Get");
    Get<GoodsLine>("Reward").Show(letter->type, letter->qty, letter->rsc_id);
    // Set for each letter, not just for the exception, so a row that hid the amount shows it again
    // for another letter.
    SetActive("Reward/Amount", letter->type != QFGoodsType::Type::COSTUME_APPOINT);
}

}  // namespace gh
