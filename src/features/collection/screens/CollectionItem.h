#pragma once

#include <memory>

#include "ui/ScreenPart.h"

namespace gh {

class CollectionInfoInstance;

// One collection or mission on the screen of the books: whom it asks for, what it pays, and the way to that.
class CollectionItem : public ScreenComponent<> {
public:
    using Entry = std::shared_ptr<CollectionInfoInstance>;

    void Show(const Entry& entry);
    void UpdateTime() const;  // Until an event ends, or until there are new missions.
    void Clear() { m_data = nullptr; }

    // --- What its buttons do

    static void OnReward(const Entry& entry);
    static void OnReset(const Entry& entry);

private:
    void SetCollectIcon() const;
    void SetReward() const;
    void SetButton() const;
    void SetTitle() const;

    Entry m_data;
};

}  // namespace gh
