#include "features/social/requests/QFReqMessageList.h"

#include <map>
#include <string>

#include "app/Game.h"
#include "core/UtilTime.h"
#include "features/social/PostDB.h"
#include "features/social/PostMessage.h"
#include "features/social/screens/PostPopupState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageSideIconManager.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

auto Filled(JSONRef list) {
    return CommonPacket::AllElements(list) | std::views::filter([](JSONRef entry) { return entry.Count() > 0; });
}

// What the operators write, in the player's language, by the ids that letters name.
using OperatorTexts = std::map<int32_t, std::string>;

OperatorTexts ReadOperatorTexts(JSONRef list) {
    OperatorTexts texts;
    for (const JSONRef entry : Filled(list))
        texts[entry["text_id"].Int32()] = entry[LocalizedText::GetLanguageCode()].Str();
    return texts;
}

std::shared_ptr<PostMessage> ReadLetter(JSONRef json, const OperatorTexts& texts) {
    auto letter = std::make_shared<PostMessage>();
    letter->msgid = json["msgid"].Int64();
    letter->sender_name = json["sender_name"].Str();
    letter->sender_userid = json["sender_userid"].Int64();
    letter->type = json["type"].Enum<QFGoodsType::Type>();
    letter->qty = json["qty"].Int32();
    letter->rsc_id = json["rsc_id"].Int32();
    letter->expire_time = Util::StringToTimeStamp(json["expire_time"].Str());

    const JSONRef comment = json["comment"];
    letter->msg_type = comment["msg_id"].Enum<PostMessage::MessageType>();
    letter->text_id = comment["text_id"].Int32();
    letter->recommend_count = comment["number"].Int32();
    letter->retention_count = comment["provide_count"].Int32();
    letter->remain_count = comment["remain_count"].Int32();
    letter->bonus_index = comment["bonus_index"].Int32();
    letter->rewarded_index = comment["rewarded_index"].Int32();
    letter->package_id = comment["package_id"].Int32();
    if (const auto text = texts.find(letter->text_id); text != texts.end()) letter->custom_text = text->second;
    return letter;
}

void ShowCountInVillage(int64_t count) {
    using enum VillageNotificationMarkCenter::NotificationType;
    if (Game::GameState == Game::PLAY_STATE && VillageSideIconManager::Instance().IsbExistIcon(IconType::PostBox))
        VillageNotificationMarkCenter::Instance().SetMarkByType(PostBox, static_cast<int32_t>(count));
}

}  // namespace

void QFReqMessageList::ReqMessageList(JSONRef json, QFNetResult&) {
    PostDB& mailbox = PostDB::Instance();
    mailbox.postList.clear();
    const OperatorTexts texts = ReadOperatorTexts(json["message_text_list"]);
    if (const JSONRef letters = json["inbox_list"]; !letters.IsNull()) {
        const int64_t now = Util::QuickServerTime();
        for (const JSONRef entry : Filled(letters)) {
            if (auto letter = ReadLetter(entry, texts); letter->expire_time > now)
                mailbox.postList.push_back(std::move(letter));
        }
        UserStat::MyStat().APMsgCount = mailbox.CountOf(QFGoodsType::Type::ACTION_POINT);
        mailbox.Sort(Game::Popup<PostPopupState>().issortFlag);
    }
    mailbox.SetExist(PostDB::SubDB::Base);
    mailbox.NotifyViewObserver(PostDB::SubDB::Base);
    ShowCountInVillage(std::ssize(mailbox.postList));
}

void QFReqMessageList::Fetch() {
    QFNetwork::RequestPacketByUnLock<QFReqMessageList>();
}

}  // namespace gh
