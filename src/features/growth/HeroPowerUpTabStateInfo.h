#pragma once

#include <cstdint>
#include <map>

#include "engine/text/JSONRecord.h"

namespace gh {

// How the account filters and sorts the hero list on each sub tab of the growth tab.
class HeroPowerUpTabStateInfo {
public:
    struct ListState {
        bool FilterOn = true;  // Only heroes that the sub tab accepts.
        bool DescSort = true;  // While a target is chosen.
        bool MaterialsDesc = true;

        void Fields(auto&& f) {
            f("FilterOn", AsFlag(FilterOn)), f("DescSort", AsFlag(DescSort)), f("MaterialsDesc", AsFlag(MaterialsDesc));
        }
    };

    // By the sub tab's number. These begin with everybody.
    std::map<int32_t, ListState> m_saveData{{1, {false}}, {2, {false}}, {3, {false}},
                                            {4, {false}}, {5, {false}}, {6, {false}}};

    bool GetbFilterOn(int32_t subTab) const { return StateOf(subTab).FilterOn; }
    bool GetbTargetDesc(int32_t subTab) const { return StateOf(subTab).DescSort; }
    bool GetbMaterialsDesc(int32_t subTab) const { return StateOf(subTab).MaterialsDesc; }
    void SetbFilterOn(int32_t subTab, bool on) { Set(subTab, &ListState::FilterOn, on); }
    void SetbTargetDesc(int32_t subTab, bool on) { Set(subTab, &ListState::DescSort, on); }
    void SetbMaterialsDesc(int32_t subTab, bool on) { Set(subTab, &ListState::MaterialsDesc, on); }

    bool GetIsChange() const { return isChange; }
    void Save();  // If anything has changed.

    JSONObject GetData() const { return ToJSON(m_saveData); }
    void SetData(JSONRef obj);

private:
    ListState StateOf(int32_t subTab) const;
    void Set(int32_t subTab, bool ListState::* flag, bool on);

    bool isChange = false;
};

}  // namespace gh
