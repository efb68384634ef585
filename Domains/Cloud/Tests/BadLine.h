#pragma once
#include <arpa/inet.h>
#include <atomic>
#include <poll.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

// A connection to the cloud service that can fail in typical ways.
class BadLine {
public:
    enum Fault { None, CutsRequests, LosesAnswers, AnswersErrors };
    std::atomic<Fault> Now = None;

    explicit BadLine(int serverPort) : _server(AddressOf(serverPort)) {
        sockaddr_in free = AddressOf(0);
        socklen_t size = sizeof free;
        REQUIRE(bind(_entrance, reinterpret_cast<sockaddr*>(&free), size) == 0);
        REQUIRE(listen(_entrance, 8) == 0);
        getsockname(_entrance, reinterpret_cast<sockaddr*>(&free), &size);
        _address = "http://127.0.0.1:" + std::to_string(ntohs(free.sin_port)) + "/cloud";
        _thread = std::thread([this] {
            for (int client; (client = accept(_entrance, nullptr, nullptr)) >= 0;) Carry(client);
        });
    }
    ~BadLine() {
        shutdown(_entrance, SHUT_RDWR);
        _thread.join();
        close(_entrance);
    }
    const std::string& Address() const { return _address; }

private:
    static sockaddr_in AddressOf(int port) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(uint16_t(port));
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        return address;
    }

    void Carry(int client) { // handles one connection at a time, as the game opens them
        int server = socket(AF_INET, SOCK_STREAM, 0);
        connect(server, reinterpret_cast<sockaddr*>(&_server), sizeof _server);
        char bytes[4096];
        for (pollfd ends[] = {{client, POLLIN, 0}, {server, POLLIN, 0}}; poll(ends, 2, -1) > 0;) {
            bool asks = ends[0].revents != 0;
            ssize_t count = read(asks ? client : server, bytes, sizeof bytes);
            if (count <= 0 || (!asks && Now == LosesAnswers)) break;
            if (asks && Now == AnswersErrors) {
                static constexpr std::string_view error =
                    "HTTP/1.1 500 Internal Server Error\r\nContent-Length: 33\r\n\r\n"
                    "{\"code\":1,\"error\":\"out of space\"}\n";
                send(client, error.data(), error.size(), MSG_NOSIGNAL);
                break;
            }
            bool cuts = asks && Now == CutsRequests;
            send(asks ? server : client, bytes, size_t(cuts ? count / 2 : count), MSG_NOSIGNAL);
            if (cuts) break;
        }
        close(client);
        close(server);
    }

    sockaddr_in _server;
    int _entrance = socket(AF_INET, SOCK_STREAM, 0);
    std::string _address;
    std::thread _thread;
};
