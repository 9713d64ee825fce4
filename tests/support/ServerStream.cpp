/*
 * Carries bytes over an accepted socket, plainly or through TLS with a certificate made on the
 * spot. TlsIdentity makes a key, signs a certificate with it and puts both into a context, from
 * which each stream with that identity gets its own session. A failure during the setup throws,
 * while reading and writing answer false. Nothing here closes the socket.
 */
#include "support/ServerStream.h"

#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>
#include <sys/socket.h>

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/codes/Hex.h"

namespace gh {
namespace {

constexpr long kDay = 24 * 60 * 60;
constexpr size_t kLargestWrite = 1 << 20;

// Takes OpenSSL's flags, sizes and pointers alike, since the calls below answer zero or null when
// they fail.
void Demand(bool succeeded) {
    if (!succeeded) throw Error("cannot set up TLS for the server");
}

// Checks the handle before wrapping it, so an owner made here is never empty.
template <class T, class Free>
std::unique_ptr<T, Free> Own(T* handle, Free free) {
    Demand(handle != nullptr);
    return {handle, free};
}

auto SelfSignedCertificate(EVP_PKEY* key) {
    auto owned = Own(X509_new(), X509_free);
    X509* certificate = owned.get();
    // A client finds a trusted certificate by its name, and may trust several servers.
    const std::string commonName = "Stand-in " + Hex::Encode(SecureRandomBytes(8));
    // This points into the certificate, which keeps owning it, so it must not be freed.
    X509_NAME* name = X509_get_subject_name(certificate);
    const auto hosts = Own(X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "DNS:localhost,IP:127.0.0.1"),
                           X509_EXTENSION_free);

    Demand(X509_set_version(certificate, X509_VERSION_3));
    Demand(ASN1_INTEGER_set(X509_get_serialNumber(certificate), 1));
    // Valid from a day ago, so a client whose clock is a little behind accepts it too.
    Demand(X509_gmtime_adj(X509_getm_notBefore(certificate), -kDay));
    Demand(X509_gmtime_adj(X509_getm_notAfter(certificate), 365 * kDay));
    Demand(X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, AsBytes(commonName).data(), int(commonName.size()), -1,
                                      0));
    // Issuer and subject are the same, as in any self-signed certificate. The name is copied, so
    // the common name has to be in it by now.
    Demand(X509_set_issuer_name(certificate, name));
    Demand(X509_add_ext(certificate, hosts.get(), -1));
    Demand(X509_set_pubkey(certificate, key));
    // The signature covers all the fields above, so it comes last.
    Demand(X509_sign(certificate, key, EVP_sha256()));
    return owned;
}

std::string Pem(X509* certificate) {
    const auto memory = Own(BIO_new(BIO_s_mem()), BIO_free);
    Demand(PEM_write_bio_X509(memory.get(), certificate));
    char* text = nullptr;
    const size_t size = BIO_get_mem_data(memory.get(), &text);
    // The text lies in the BIO's own buffer and is copied out before that is freed.
    return {text, size};
}

}  // namespace

TlsIdentity::TlsIdentity() : context_(Own(SSL_CTX_new(TLS_server_method()), SSL_CTX_free)) {
    const auto key = Own(EVP_PKEY_Q_keygen(nullptr, nullptr, "EC", "P-256"), EVP_PKEY_free);
    const auto certificate = SelfSignedCertificate(key.get());
    // The context takes its own references, so the local key and certificate may go afterwards.
    Demand(SSL_CTX_use_certificate(context_.get(), certificate.get()));
    Demand(SSL_CTX_use_PrivateKey(context_.get(), key.get()));
    certificatePem_ = Pem(certificate.get());
}

ServerStream::ServerStream(int socket, const TlsIdentity* identity) : socket_(socket), tls_(nullptr, SSL_free) {
    // Without an identity tls_ stays null, and both methods below use the bare socket.
    if (!identity) return;
    tls_ = Own(SSL_new(identity->context_.get()), SSL_free);
    Demand(SSL_set_fd(tls_.get(), socket));
    SSL_set_accept_state(tls_.get());  // The first read shakes hands.
}

bool ServerStream::ReadMore(std::string& buffer) {
    char piece[16384];
    const ssize_t count = tls_ ? SSL_read(tls_.get(), piece, sizeof piece) : recv(socket_, piece, sizeof piece, 0);
    if (count > 0) buffer.append(piece, count);
    return count > 0;
}

bool ServerStream::Write(ByteView bytes) {
    while (!bytes.empty()) {
        // SSL_write takes an int, and the limit of 1 MiB keeps the size well within it.
        const int size = int(std::min(bytes.size(), kLargestWrite));
        const ssize_t count = tls_ ? SSL_write(tls_.get(), bytes.data(), size) : send(socket_, bytes.data(), size, 0);
        if (count <= 0) return false;
        // A write may take only part of the bytes; the rest goes in the next round.
        bytes = bytes.subspan(count);
    }
    return true;
}

}  // namespace gh
