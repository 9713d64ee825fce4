/*
 * Collects profiles from replies in one map; filling it tells no screen by itself.
 */
#include "features/social/AmbrelUserDB.h"

#include "engine/text/JSONObject.h"

namespace gh {

AmbrelUserDB::AmbrelUserDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateAmbrelUserDB)});
}

void AmbrelUserDB::Init() {
    AbstractDB::Init();
    usersDB.clear();
}

void AmbrelUserDB::SetByJSON(JSONRef json) {
    const int64_t uid = json.IsNull() ? 0 : json["platform_uid"].Int64();
    if (uid == 0) return;
    SocialInfo& profile = GetUserInfo(uid);
    // A field the reply lacks keeps its stored value, so a partial reply does not wipe the
    // profile.
    profile.id = json["id"].StrOr(profile.id);
    profile.fid = json["facebook_uid"].StrOr(profile.fid);
    profile.avatar_url = json["avatar_url"].StrOr(profile.avatar_url);
}

}  // namespace gh
