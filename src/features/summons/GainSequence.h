#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace gh {

class QFElementSO;

// What one purchase or one use of tickets has brought, shown to the player one after another. The displays of all kinds
// of gains know it by this alone. There are two: Game::shopManager() and Game::ticketSummonManager().
class GainSequence {
public:
    using Gain = std::shared_ptr<QFElementSO>;

    const std::vector<Gain>& NewItemList() const { return m_newItemList; }  // All, for the list at the end.
    std::span<const Gain> Rest() const { return std::span(m_newItemList).subspan(shown_); }  // Those not shown yet.
    int32_t MaxCount() const { return static_cast<int32_t>(m_newItemList.size()); }
    int32_t Count() const { return static_cast<int32_t>(m_newItemList.size() - shown_); }
    bool IsSeries() const { return MaxCount() > 1; }
    bool IsCompleted() const { return Count() == 0; }
    std::string Progress() const;  // "3/10" while the third is shown.

    void NextAction();                     // Shows the next in the display of its kind. Nothing when there is none.
    virtual void CheckGuildMission() = 0;  // Reports the heroes among the rest, whom the player has skipped.
    virtual void Clear();                  // Once the player has seen the list at the end.

    // A remarkable gain waits for the next notices about tickets, so that the chat does not spoil the surprise.
    static void KeepForChat(const Gain& gain);

protected:
    GainSequence() = default;
    ~GainSequence() = default;

    void Add(Gain gain) { m_newItemList.push_back(std::move(gain)); }
    virtual void Show(const Gain& gain) = 0;

private:
    std::vector<Gain> m_newItemList;
    size_t shown_ = 0;
};

}  // namespace gh
