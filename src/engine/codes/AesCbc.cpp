#include "engine/codes/AesCbc.h"

#include <openssl/err.h>
#include <openssl/evp.h>

#include <climits>
#include <memory>

#include "engine/base/Error.h"

namespace gh {

Bytes AesCbc::Encrypt(ByteView plain) const {
    auto cipher = Transform(plain, true);
    if (!cipher) throw Error("cannot encipher");
    return std::move(*cipher);
}

std::optional<Bytes> AesCbc::Decrypt(ByteView cipher) const {
    return Transform(cipher, false);
}

std::optional<Bytes> AesCbc::Transform(ByteView input, bool encrypt) const {
    if (input.size() > INT_MAX - sizeof(Block)) return {};
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    Bytes output(input.size() + sizeof(Block));
    int size = 0, lastSize = 0;
    const bool done =
        context && EVP_CipherInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, key_.data(), vector_.data(), encrypt) &&
        EVP_CipherUpdate(context.get(), output.data(), &size, input.data(), int(input.size())) &&
        EVP_CipherFinal_ex(context.get(), output.data() + size, &lastSize);
    if (!done) {
        ERR_clear_error();  // Left in the thread's queue, it would be taken for a failure of the next TLS call.
        return {};
    }
    output.resize(size + lastSize);
    return output;
}

}  // namespace gh
