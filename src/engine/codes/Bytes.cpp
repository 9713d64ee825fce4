#include "engine/codes/Bytes.h"

#include <openssl/rand.h>

#include "engine/base/Error.h"
#include "engine/text/Utf.h"

namespace gh {

Bytes ToBytes(std::string_view text) {
    return Bytes(text.begin(), text.end());
}

std::string ToText(ByteView bytes) {
    return Utf::Repair(AsText(bytes));
}

Bytes SecureRandomBytes(size_t count) {
    Bytes bytes(count);
    if (RAND_bytes_ex(nullptr, bytes.data(), count, 0) != 1) throw Error("the system gives no random bytes");
    return bytes;
}

}  // namespace gh
