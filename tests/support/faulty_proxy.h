/*
 * Stands between the client and the real endpoint and decrypts each request just to learn its
 * method. A callback chosen by the test maps that method to a fault; without a fault, the request
 * and the response pass through still encrypted. SetFault() must be called before any request
 * arrives, as it installs both the callback and the redirection.
 */
#pragma once
#include "native/system/system_bridge.h"
#include "network/client.h"
#include "support/loopback_server.h"
#include "support/patient_client.h"
#include "wire/cipher.h"

#include <mutex>

namespace velmorine {

// A proxy between the game and its server. Tests choose which requests fail.
class FaultyProxy : public LoopbackServer {
public:
    // Unreachable and Rejected requests never get to the server. With ResponseLost, the server
    // does process the request, but the game sees status 503, as if it had failed.
    enum class Fault { None, Unreachable, ResponseLost, Rejected };

    FaultyProxy() {
        server.Post("/api", [this](const httplib::Request& request, httplib::Response& response) {
            const std::string key = SystemBridge::CopyStringManaged(SystemBridge::SYSBRIDGE_KEY_CIPHER);
            const std::string iv = request.get_header_value(wire::HEADER_IV);
            const auto parsedRequest = wire::ReadRequest(Cipher::decrypt(key, iv, request.body).value_or(""));
            // Held until the response is complete, so requests pass one at a time and SetFault()
            // can't change the fault halfway through one.
            const std::lock_guard lock(sync_);
            const Fault fault = getFault_(parsedRequest ? parsedRequest->method : "");
            if (fault == Fault::Unreachable) return void(response.status = 503);
            if (fault == Fault::Rejected) {
                const std::string rejection =
                    R"({"code":)" + std::to_string(rejection_) + R"(,"result":null,"invoke":[]})";
                // The game decrypts a response with the IV of its own request, so the rejection
                // must use the same one.
                return response.set_content(*Cipher::encrypt(key, iv, rejection), "text/plain");
            }
            httplib::Headers headers;
            for (const char* name : {wire::HEADER_IV, wire::HEADER_API_VERSION, wire::HEADER_ASSET_VERSION,
                                     wire::HEADER_ASSET_IGNORE, wire::HEADER_ACCESS_TOKEN})
                if (request.has_header(name)) headers.emplace(name, request.get_header_value(name));
            const size_t pathStart = realEndpoint_.rfind('/');
            const auto serverResponse = PatientClient(realEndpoint_.substr(0, pathStart))
                                            .Post(realEndpoint_.substr(pathStart), headers, request.body, "text/plain");
            response.status = serverResponse && fault != Fault::ResponseLost ? serverResponse->status : 503;
            if (response.status == 200) response.set_content(serverResponse->body, "text/plain");
        });
        Start();
    }
    // The handler uses the members below, so the server must stop before they are destroyed. The
    // base destructor would run too late.
    ~FaultyProxy() { Stop(); }

    // Sets which requests fail, until the game restarts. `fault` is called on another thread.
    void SetFault(std::function<Fault(const std::string& method)> fault, int rejection = ResponseCode::EXCEPT) {
        const std::lock_guard lock(sync_);
        getFault_ = std::move(fault), rejection_ = rejection;
        // Redirects the client just once. On a second call the endpoint is already the proxy's,
        // and saving it as the real one would make the proxy forward requests to itself.
        if (Client::endpoint != Url("/api")) realEndpoint_ = std::exchange(Client::endpoint, Url("/api"));
    }

private:
    std::mutex sync_;
    std::function<Fault(const std::string& method)> getFault_;
    int rejection_ = 0;
    std::string realEndpoint_;
};

}
