#pragma once

#include <memory>

#include "ui/ScreenPart.h"

namespace gh {

class EventSecretDungeonInfo;
class SecretDungeonInfo;

// A secret dungeon in the list: its boss and finder, and what can be done there.
class SecretStageListItemContainer : public ScreenComponent<> {
public:
    using Dungeon = std::shared_ptr<SecretDungeonInfo>;

    void Show(const Dungeon& dungeon);
    void Clear();
    void UpdateTimer() const;  // Once a second.

private:
    void ShowBoss() const;
    void ShowState() const;
    void ShowEventState(const EventSecretDungeonInfo& event) const;
    void ShowCleared() const;

    Dungeon m_data;
};

}  // namespace gh
