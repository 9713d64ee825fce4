/*
 * Runs a recycling list on rows borrowed from the object pool. SetListSetting returns the rows it
 * had and fetches new ones by template name; ClearList gives them back under that same name.
 */
#include "ui/widgets/InfiniteScrollUsePool.h"

#include "core/QFObjectPoolManager.h"
#include "engine/base/Error.h"
#include "engine/controls/LayoutRect.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<InfiniteScrollUsePool> registered("InfiniteScrollUsePool");

}  // namespace

void InfiniteScrollUsePool::SetListSetting(std::string_view itemName, int instantateCount) {
    // Must come before the name changes, or the old rows would be returned under the new one.
    ClearList();
    m_ItemBasePrefabName = itemName;
    for (int i = 0; i < instantateCount; ++i) {
        GameObject* row = QFObjectPoolManager::Instance().GetGameObject(itemName);
        // Rows fetched before a failure are already in the list, so the next ClearList returns
        // them.
        if (!row) throw NullReferenceError("there is no template " + m_ItemBasePrefabName);
        AddRow(row->Get<LayoutRect>(""));
    }
}

void InfiniteScrollUsePool::ClearList() {
    // The rows let go of what they show before the pool gets them back.
    ClearRows();
    for (const LayoutRect* row : m_itemList) {
        if (row) QFObjectPoolManager::Instance().Release(m_ItemBasePrefabName, &row->Object(), false);
    }
    // Comes last, because the loop above still needs the list of rows.
    Rewind();
}

void InfiniteScrollUsePool::Fields(FieldList& field) {
    RecyclingScroll::Fields(field);
    field("itemSize", m_ItemBaseSize);
}

}  // namespace gh
