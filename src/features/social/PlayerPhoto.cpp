/*
 * Switches a card between a player's photo and the default picture, and asks the platform for
 * profiles. The overloads that take a profile end in the one that takes an address, where the card
 * is checked.
 */
#include "features/social/PlayerPhoto.h"

#include <string>

#include "app/startup/TextureFileManager.h"
#include "engine/controls/Sprite.h"
#include "features/social/SocialInfo.h"
#include "platform/DeviceInfo.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"

namespace gh {

void PlayerPhoto::Show(GameObject* card, std::string_view address, int64_t ownerId) {
    auto* photo = card ? card->FindOptional<Sprite>("Photo") : nullptr;
    if (!photo) return;
    GameObject* fallback = card->Find("PhotoDefault");
    photo->Object().SetActive(!address.empty());
    if (fallback) fallback->SetActive(address.empty());
    // The default picture is already hidden here and is handed on together with the photo; the
    // owner's id goes along as text.
    if (!address.empty()) TextureFileManager::SetTextureWithCache(photo, fallback, address, std::to_string(ownerId));
}

void PlayerPhoto::Show(GameObject* card, const SocialInfo* profile) {
    profile ? Show(card, profile->avatar_url, profile->uid) : Show(card, "", 0);
}

void PlayerPhoto::ShowMine(GameObject* card) {
    Show(card, &PlayerInfo::socialInfo);
}

// Guests have none.
bool PlayerPhoto::AskFor(std::vector<int64_t> platformIds) {
    std::erase_if(platformIds, [](int64_t id) { return id > SocialInfo::GUEST_START_UID; });
    if (VaneManager::IsEmergencyMode || platformIds.empty()) return false;
    const bool isGuest = PlayerInfo::isGuestPlay;
    // A guest is identified by guest uid and device id; for other players both are sent as 0.
    VaneManager::Users(platformIds, isGuest ? PlayerInfo::guest_uid : 0, isGuest ? DeviceInfo::vid : 0);
    return true;
}

}  // namespace gh
