#pragma once

#include <cstdint>

namespace gh {

// The servers as the client numbers them.
enum class SERVER_TYPE : int32_t {
    DEFAULT_SERVER = -1,  // stands for the current one
    DEV_SERVER = 1,
    QA_SERVER_GLOBAL = 2,
    QA_SERVER_KOREA = 3,
    QA_SERVER_JAPAN = 4,
    QA_SERVER_CHINA = 5,
    QA_SERVER_ASIA = 6,
    QA_SERVER_GLOBALZ = 7,
    QA_GUILD_BATTLE_SERVER = 8,
    DEV_SERVER_SECOND = 13,
    DEV_SERVER_GUILD = 14,
    QA_SERVER_GUILD = 15,
    STAGING_SERVER_GLOBAL = 25,
    STAGING_SERVER_KOREA = 26,
    STAGING_SERVER_JAPAN = 27,
    STAGING_SERVER_CHINA = 28,
    STAGING_SERVER_ASIA = 29,
    STAGING_SERVER_GLOBALZ = 30,
    STAGING_SERVER_GUILD = 31,
    IN_REVIEW_SERVER = 60,
    IN_REVIEW_SERVER_GUILD = 61,
    REAL_SERVER_GLOBAL = 95,
    REAL_SERVER_KOREA = 96,
    REAL_SERVER_JAPAN = 97,
    REAL_SERVER_CHINA = 98,
    REAL_SERVER_ASIA = 99,
    REAL_SERVER_GLOBALZ = 100,
    REAL_SERVER_GUILD = 101,
};

// The servers as envelopes and replies number them.
enum class GS_SEVER_TYPE : int32_t {
    _NONE = 0,
    _GLOBALZ = 1,
    _GLOBAL = 2,
    _ASIA = 3,
    _CHINA = 4,
    _JAPAN = 5,
    _KOREA = 6,
    _GUILD = 10,
    _DEV = 100,
    _DEV2 = 101,
    _QA = 200,
    _QA_CN = 201,
    _QA_KR = 202,
    _QA_APP = 300,
    _QA_AND = 301,
    _DEV_GUILD = 501,
    _QA_GUILD = 502,
    _QA_APP_GUILD = 503,
};

// The player's country class, as the client numbers it and as the server's "country_code" does.
enum class COUNTRY_TYPE : int32_t { NONE, GLOBAL, ASIA, CHINA, JAPAN, KOREA, GLOBALZ };
enum class SERVER_COUNTRY_TYPE : int32_t { NONE, GLOBALZ, GLOBAL, ASIA, CHINA, JAPAN, KOREA };

}  // namespace gh
