#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/assets/Asset.h"
#include "engine/scene/TemplateWord.h"

// The lines of `.list` files, which stand in for sounds, pictures and other things that have no file of their own:
// a name, a kind and its words (content/README.md). Mistakes raise a FormatError.
namespace gh::AssetDescription {

using NeighbourLoader = std::function<std::shared_ptr<Asset>(std::string_view name, const std::type_info& type)>;

const std::type_info& TypeOf(std::span<const TemplateWord> words);
std::shared_ptr<Asset> Make(const std::string& name, std::span<const TemplateWord> words,
                            const NeighbourLoader& loadNeighbour);

}  // namespace gh::AssetDescription
