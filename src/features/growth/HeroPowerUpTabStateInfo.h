#pragma once

#include <cstdint>

#include "core/QFDictionary.h"
#include "engine/text/JSONObject.h"

namespace gh {

// How the account filters and sorts the hero list on each sub tab of the growth tab.
class HeroPowerUpTabStateInfo {
public:
    struct ListState {
        bool FilterOn = false;  // Only heroes that the sub tab accepts.
        bool DescSort = true;   // While a target is chosen.
        bool MaterialsDesc = true;
    };

    // By the sub tab's number, which is also its position in the stored form.
    QFDictionary<int32_t, ListState> m_saveData{{1, {}}, {2, {}}, {3, {}}, {4, {}}, {5, {}}, {6, {}}};

    bool GetbFilterOn(int32_t subTab) const { return StateOf(subTab).FilterOn; }
    bool GetbTargetDesc(int32_t subTab) const { return StateOf(subTab).DescSort; }
    bool GetbMaterialsDesc(int32_t subTab) const { return StateOf(subTab).MaterialsDesc; }
    void SetbFilterOn(int32_t subTab, bool on) { Set(subTab, &ListState::FilterOn, on); }
    void SetbTargetDesc(int32_t subTab, bool on) { Set(subTab, &ListState::DescSort, on); }
    void SetbMaterialsDesc(int32_t subTab, bool on) { Set(subTab, &ListState::MaterialsDesc, on); }

    bool GetIsChange() const { return isChange; }
    void Save();  // If anything has changed.

    JSONObject GetData() const;
    void SetData(JSONRef obj);

private:
    ListState StateOf(int32_t subTab) const;
    void Set(int32_t subTab, bool ListState::* flag, bool on);

    bool isChange = false;
};

}  // namespace gh
