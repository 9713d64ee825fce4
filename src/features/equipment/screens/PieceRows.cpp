#include "features/equipment/screens/PieceRows.h"

#include <set>

#include "engine/words/Says.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/ItemIcon.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/ScreenPart.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh::PieceRows {
namespace {

constexpr size_t kPlaces = 20, kKinds = 6;

}  // namespace

void ShowPieces(const ScreenPart& screen, std::string_view path,
                const std::vector<std::shared_ptr<QFElementSO>>& pieces) {
    for (size_t place = 0; place < kPlaces; ++place) {
        const std::string slot = Format("{0}/{1}", path, place);
        screen.SetActive(slot, place < pieces.size());
        if (place < pieces.size()) screen.Get<ItemIcon>(slot + "/Icon").SetItem(pieces[place]);
    }
}

void ShowExtractionGoods(const ScreenPart& screen, std::string_view path,
                         const std::vector<std::shared_ptr<QFElementSO>>& pieces) {
    std::set<QFGoodsType::Type> kinds;
    for (const auto& item : pieces) {
        const auto* piece = dynamic_cast<const QFEquipmentInstance*>(item.get());
        if (!piece) continue;
        for (const QFGoodsTypeInstance& goods : piece->GetExtractionGoods()) kinds.insert(goods.GoodsType);
    }
    auto kind = kinds.begin();
    for (size_t place = 0; place < kKinds; ++place) {
        const std::string slot = Format("{0}/{1}", path, place);
        screen.SetActive(slot, kind != kinds.end());
        if (kind == kinds.end()) continue;
        GoodsPicture::On(screen.Get(slot)).Show(*kind);
        Says::On(screen.Get(slot), QFGoodsTypeInstance::GetGoodsName(*kind++, 0));
    }
}

}  // namespace gh::PieceRows
