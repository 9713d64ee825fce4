#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace gh {

class TowerInfoDB;

// The countdown to the tower's next reset, on the tower's screen. Once that has come, or a day has begun, it asks for
// the new state and brings the screen up to date, also while a screen lies over it.
class TowerDungeonTimer : public Component {
public:
    void StartTimer();
    void StopTimer();

    void Methods(MethodList& method) override;

private:
    enum class REFRESH_TYPE { TOWER_RESET, TOWER_DAILY_RESET };

    static TowerInfoDB& Tower();
    void UpdateTimer();
    void Finish(REFRESH_TYPE type, bool isSuccess);

    int64_t startedFor_ = 0;  // The reset that it counts down to.
};

}  // namespace gh
