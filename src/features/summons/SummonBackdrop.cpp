#include "features/summons/SummonBackdrop.h"

#include "app/TexturesManager.h"

namespace gh {
namespace {

constexpr std::string_view kBackdropTexture = "Textures/Back_Classup";

}  // namespace

void SummonBackdrop::Load(const ScreenPart& screen, std::string_view background) {
    TexturesManager::Show(screen, background, kBackdropTexture);
}

void SummonBackdrop::Unload(const ScreenPart& screen, std::string_view background) {
    TexturesManager::Hide(screen, background, kBackdropTexture);
}

}  // namespace gh
