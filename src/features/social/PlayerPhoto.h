#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace gh {

class GameObject;
struct SocialInfo;

// A player's photo, on the child "Photo", or without an address the child "PhotoDefault". A card without a place for it
// stays as it is.
namespace PlayerPhoto {
void Show(GameObject* card, std::string_view address, int64_t ownerId);
void Show(GameObject* card, const SocialInfo* profile);  // It may be none.
void ShowMine(GameObject* card);

// Once the platform answers, AmbrelUserDB tells its screens. Answers whether there was anybody to ask for.
bool AskFor(std::vector<int64_t> platformIds);
}  // namespace PlayerPhoto

}  // namespace gh
