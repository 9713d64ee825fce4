#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace gh {

class JSONRef;

// How many souls of each kind the player owns. Kinds that the static data lacks are ignored.
class AdvancesSoulInfo {
public:
    static constexpr int32_t advancesSoulLimit = 2147483647;

    void Clear() { m_advancesSouls.clear(); }
    void SetJsonToData(JSONRef list);  // Replaces all amounts.
    void AddAdvancesSoulAmount(int32_t rscId, int32_t value);
    int32_t GetAdvancesSoulAmount(int32_t rscId) const;

    static std::vector<int32_t> GetAdvancesSoulRscIds();  // Of all kinds, in the order in which the panels show them.
    static int32_t GetAdvancesSoulExchangeCost(int32_t rscId);
    static std::string GetAdvancesSoulName(int32_t rscId);

private:
    void SetAmount(int32_t rscId, int64_t amount);

    std::map<int32_t, int32_t> m_advancesSouls;
};

}  // namespace gh
