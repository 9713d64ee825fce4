#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "app/PopupId.h"

namespace gh {

struct ShopItem;

// How the popup of one package looks, where it differs from the others: a row of PackageDesign.cpp.
struct PackageDesign {
    // When an offer shows as sold out.
    enum class SoldOut {
        AfterOne,  // Also when more may be bought.
        AtLimit,
        InOrder,  // After one, and each is locked until the one before it is bought.
        Never,
    };

    struct Words {
        std::string_view path, key;
    };

    // A picture beside or in place of that of the goods.
    struct Picture {
        int32_t offer;          // Its place, or -1 for each.
        int32_t index;          // Of the goods.
        std::string_view node;  // Of the goods' frame, or of the list that this is in.
        int32_t image = 0;      // Of the shop; 0 for the picture of the goods themselves.
    };

    int32_t package;
    SUB_GAME_STATE popup;
    std::string_view background;  // A texture, of which
    float half;                   // the part from here on is shown.
    // How the goods are labelled: a text for each offer, the last for all later ones, and in it a letter for each
    // index, the last for all higher ones. See LabelOf.
    std::vector<std::string_view> labels;
    std::vector<Words> words{};
    SoldOut soldOut = SoldOut::AfterOne;
    std::vector<Picture> pictures{};

    static const PackageDesign* Of(int32_t packageId);  // None for a package without a popup.
    static const PackageDesign& Of(SUB_GAME_STATE popup);

    std::string LabelOf(int32_t offer, int32_t index, const ShopItem& goods) const;

private:
    char FormOf(int32_t offer, int32_t index) const;
};

}  // namespace gh
