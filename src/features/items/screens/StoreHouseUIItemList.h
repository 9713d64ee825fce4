#pragma once

namespace gh {

// The storehouse's list, with the panel beside it.
class StoreHouseUIItemList {
public:
    // What the panel shows.
    enum class ITEM_LIST_TYPE {
        NONE,
        NOTICE_SUMMON,
        NOTICE_FRAGMENT,
        NOTICE_MAGIC_CUBE,
        FRAGMENT,
        SCROLL,
        MAGIC_CUBE,
        NOTICE_ADVANCES,
        ADVANCES,
        ADVANCES_SOUL_SELECT,
    };
};

}  // namespace gh
