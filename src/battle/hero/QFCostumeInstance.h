#pragma once

#include <cstdint>

#include "data/QFElementSO.h"

namespace gh {

struct CostumeInfo;

// A hero's costume. One that is only offered has the id 0; so has a hero's default, whose static id is the hero's.
class QFCostumeInstance : public QFElementSO {
public:
    enum class COSTUME_OPEN_STATE { LOCK = 0, OPEN = 1 };  // Whether it can be bought.

    const CostumeInfo* RSC() const;
    int32_t UnitRscId() const;
    bool IsOwn() const { return id > 0 || rsc_id == UnitRscId(); }

    COSTUME_OPEN_STATE OpenState() const { return m_state; }
    void SetOpenState(COSTUME_OPEN_STATE state) { m_state = IsOwn() ? COSTUME_OPEN_STATE::OPEN : state; }

private:
    COSTUME_OPEN_STATE m_state = COSTUME_OPEN_STATE::LOCK;
};

}  // namespace gh
