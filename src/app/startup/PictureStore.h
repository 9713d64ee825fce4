#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/startup/FileStamp.h"

namespace gh {

// The downloaded pictures on the device, with their enciphered index. All of it can be fetched again, so what cannot be
// read counts as missing and what cannot be written is let go.
class PictureStore {
public:
    static constexpr size_t kMostPictures = 300;  // The oldest makes room.

    // None unless the picture of that name came from this address and is still whole.
    std::optional<Bytes> Read(std::string_view name, std::string_view address);
    void Keep(std::string_view name, std::string_view address, ByteView picture);

private:
    struct Entry {
        std::string name, address;
        FileStamp stamp;

        template <class F>
        void Fields(F&& f) {
            f("name", name);
            f("url", address);
            stamp.Fields(f);
        }
    };

    std::vector<Entry>& Index();

    std::optional<std::vector<Entry>> index_;  // Read at the first use; the oldest comes first.
};

}  // namespace gh
