/*
 * Tells the letters in the player's mailbox that have not expired, with the type of their goods
 * and their end.
 */
#include "core/UtilTime.h"
#include "features/social/PostDB.h"
#include "features/social/PostMessage.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

const ClientModel mail("mail", [] {
    auto told = JSONObject::Object();
    for (const auto& letter : PostDB::Instance().postList) {
        // A letter that ends at this very moment counts as expired.
        if (letter->expire_time <= Util::QuickServerTime()) continue;  // It goes when somebody looks.
        AddThing(told, letter->msgid, JSONObject::Object({{"goods", letter->type}, {"ends", letter->expire_time}}));
    }
    return told;
});

}  // namespace
}  // namespace gh
