#pragma once
#include <arpa/inet.h>
#include <functional>
#include <mutex>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <vector>

// A web server for tests, on a real socket of this machine. The test decides how it answers.
class LoopbackServer {
public:
    struct Visitor {
        std::string Request; // first line, headers and body
        int Socket;
        std::string Method() const { return Request.substr(0, Request.find(' ')); }
        std::string Path() const { // without the leading slash
            size_t first = Request.find(' ') + 2;
            return Request.substr(first, Request.find(' ', first) - first);
        }
        bool Send(std::string_view bytes) const {
            while (!bytes.empty()) {
                auto sent = send(Socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
                if (sent <= 0) return false;
                bytes.remove_prefix(size_t(sent));
            }
            return true;
        }
        bool Answer(std::string_view body, const std::string& status = "200 OK",
                    const std::string& headers = "") const {
            std::string head = "HTTP/1.1 " + status +
                               "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" +
                               headers + "\r\n";
            return Send(head) && (Method() == "HEAD" || Send(body));
        }
    };
    using Answers = std::function<void(const Visitor&)>; // run on threads of the server

    explicit LoopbackServer(Answers answers) : _answers(std::move(answers)), _socket(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in place{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof place;
        bind(_socket, reinterpret_cast<sockaddr*>(&place), size);
        listen(_socket, 64);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&place), &size);
        _address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
        _door = std::jthread([this] { Listen(); });
    }
    ~LoopbackServer() {
        Stopping = true;
        shutdown(_socket, SHUT_RDWR);
        _door.join();
        _visits.clear();
        close(_socket);
    }
    const std::string& Address() const { return _address; }
    std::vector<std::string> Asked() { // all requests so far, like "GET path"
        std::lock_guard mine(_mutex);
        return _asked;
    }
    std::atomic<bool> Stopping = false; // slow answers look at it, to end early

private:
    void Listen() {
        for (int visitor; (visitor = accept(_socket, nullptr, nullptr)) >= 0;)
            _visits.emplace_back([this, visitor] { Serve(visitor); });
    }
    void Serve(int socket) {
        Visitor visitor{ReadRequest(socket), socket};
        if (visitor.Request.contains(" HTTP/")) {
            std::unique_lock mine(_mutex);
            _asked.push_back(visitor.Method() + " " + visitor.Path());
            mine.unlock();
            _answers(visitor);
        }
        shutdown(socket, SHUT_WR);
        char rest[1000];
        while (recv(socket, rest, sizeof rest, 0) > 0) {} // closing earlier could lose the answer
        close(socket);
    }
    static std::string ReadRequest(int socket) {
        std::string text;
        char bytes[4096];
        size_t wanted = std::string::npos;
        while (text.size() < wanted) {
            auto got = recv(socket, bytes, sizeof bytes, 0);
            if (got <= 0) break;
            text.append(bytes, size_t(got));
            size_t end = text.find("\r\n\r\n"), length = text.find("Content-Length: ");
            if (end != text.npos) wanted = end + 4 + (length < end ? std::stoul(text.substr(length + 16, 20)) : 0);
        }
        return text;
    }

    Answers _answers;
    int _socket;
    std::string _address;
    std::mutex _mutex;
    std::vector<std::string> _asked;
    std::vector<std::jthread> _visits;
    std::jthread _door;
};
