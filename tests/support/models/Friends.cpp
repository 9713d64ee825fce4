/*
 * Tells the player's friends, with name and representing hero, and in a model of its own the
 * requests received from others.
 */
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

const ClientModel friends("friends", [] {
    auto told = JSONObject::Object();
    for (const auto& user : QFSocial::Instance().Friends()) {
        AddThing(told, user->userid,
                 JSONObject::Object({{"name", user->username}, {"hero", ToJSON(user->representer)}}));
    }
    return told;
});

// Taken from the received list alone, so requests the player has sent do not appear here.
const ClientModel requests("friend requests", [] {
    auto told = JSONObject::Object();
    for (const auto& user : QFSocial::ReceivedList().All()) AddThing(told, user->userid, user->username);
    return told;
});

}  // namespace
}  // namespace gh
