#include "features/social/PlayerPhoto.h"

#include <string>

#include "app/startup/TextureFileManager.h"
#include "engine/controls/Sprite.h"
#include "player/PlayerInfo.h"
#include "ui/ScreenPart.h"

namespace gh {

void PlayerPhoto::Show(GameObject* card, std::string_view address, int64_t ownerId) {
    auto* photo = card ? card->FindOptional<Sprite>("Photo") : nullptr;
    if (!photo) return;
    GameObject* fallback = card->Find("PhotoDefault");
    photo->Object().SetActive(!address.empty());
    if (fallback) fallback->SetActive(address.empty());
    if (!address.empty()) TextureFileManager::SetTextureWithCache(photo, fallback, address, std::to_string(ownerId));
}

void PlayerPhoto::Show(GameObject* card, const SocialInfo* profile) {
    profile ? Show(card, profile->avatar_url, profile->uid) : Show(card, "", 0);
}

void PlayerPhoto::ShowMine(GameObject* card) {
    Show(card, &PlayerInfo::socialInfo);
}

}  // namespace gh
