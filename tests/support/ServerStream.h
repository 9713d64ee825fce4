#pragma once

#include <memory>
#include <string>

#include "engine/codes/Bytes.h"

struct ssl_st;
struct ssl_ctx_st;

namespace gh {

// A fresh key with a self-signed certificate for "localhost" and 127.0.0.1. The key never leaves memory.
class TlsIdentity {
public:
    TlsIdentity();

    const std::string& CertificatePem() const { return certificatePem_; }

private:
    friend class ServerStream;

    std::unique_ptr<ssl_ctx_st, void (*)(ssl_ctx_st*)> context_;
    std::string certificatePem_;
};

// Blocking reads and writes on an accepted socket, through TLS when there is an identity.
class ServerStream {
public:
    ServerStream(int socket, const TlsIdentity* identity);

    // Both answer false when the connection has ended.
    bool ReadMore(std::string& buffer);
    bool Write(ByteView bytes);

private:
    int socket_;
    std::unique_ptr<ssl_st, void (*)(ssl_st*)> tls_;
};

}  // namespace gh
