#pragma once

#include <cstdint>
#include <string>

namespace gh {

// Value records: how the file holds the numbers that decide battles, so that they cannot be found or changed as they
// stand. Neither word of a record is ever 0, because the writer leaves a 0 out and the reader would not restore it.

struct SecProtoInt {
    explicit SecProtoInt(int32_t number = 0) { SetData(number); }

    int32_t Data() const;  // Throws FormatError when the two words disagree.
    void SetData(int32_t number);

    int32_t data;
    int32_t checksum;

    void Fields(auto& f) {
        f(1, "data", data);
        f(2, "checksum", checksum);
    }
};

struct SecProtoFloat {
    explicit SecProtoFloat(float number = 0) { ConvertData(number); }

    float Data() const { return ConvertFloat(); }
    float ConvertFloat() const;  // Throws FormatError when the two words disagree.
    void ConvertData(float number);

    int32_t data;
    int32_t checksum;

    void Fields(auto& f) {
        f(1, "data", data);
        f(2, "checksum", checksum);
    }
};

// No table holds one.
struct SecProtoDouble {
    explicit SecProtoDouble(double number = 0) { SetData(number); }

    void SetData(double number);

    std::string data;

    void Fields(auto& f) { f(1, "data", data); }
};

}  // namespace gh
