#include "features/summons/SummonBackdrop.h"

#include "app/TexturesManager.h"
#include "engine/controls/Sprite.h"
#include "ui/ScreenPart.h"

namespace gh {
namespace {

constexpr std::string_view kBackdropTexture = "Textures/Back_Classup";

}  // namespace

void SummonBackdrop::Load(const ScreenPart& screen, std::string_view background) {
    auto& sprite = screen.Get<Sprite>(background);
    sprite.frame = {0, 0, 1, 1};
    sprite.SetTexture(TexturesManager::LoadTexture(kBackdropTexture));
}

void SummonBackdrop::Unload(const ScreenPart& screen, std::string_view background) {
    if (auto* sprite = screen.Find<Sprite>(background)) sprite->SetTexture(nullptr);
    TexturesManager::RemoveTexture(kBackdropTexture);
}

}  // namespace gh
