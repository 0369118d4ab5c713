#pragma once
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <string>
#include <thread>

// A web service on this machine, which answers one request after the other.
class WebService {
 public:
  struct Answer {
    static constexpr int lost = 0;    // the connection is closed without an answer
    static constexpr int never = -1;  // no answer comes, until the client gives up
    int status = 200;
    std::string body;
  };
  // `answers` gets whole requests. It is called on the service's thread.
  explicit WebService(std::function<Answer(const std::string& request)> answers) : answer(std::move(answers)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    EXPECT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
    EXPECT_EQ(listen(listener, 8), 0);
    socklen_t size = sizeof address;
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    base = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
    thread = std::thread([this] { Serve(); });
  }
  ~WebService() {
    shutdown(listener, SHUT_RDWR);
    thread.join();
    close(listener);
  }
  std::string base;

 private:
  void Serve() {
    for (int client; (client = accept(listener, nullptr, nullptr)) >= 0; close(client)) {
      const Answer given = answer(Receive(client));
      char none;
      if (given.status == Answer::never) recv(client, &none, 1, 0);
      if (given.status <= 0) continue;
      const std::string text = "HTTP/1.1 " + std::to_string(given.status) +
                               " Said\r\nConnection: close\r\nContent-Length: " + std::to_string(given.body.size()) +
                               "\r\n\r\n" + given.body;
      send(client, text.data(), text.size(), MSG_NOSIGNAL);
    }
  }
  // The head and the body of a request may arrive separately.
  static std::string Receive(int client) {
    std::string request;
    char part[4096];
    for (ssize_t size; !IsWhole(request) && (size = recv(client, part, sizeof part, 0)) > 0;)
      request.append(part, size_t(size));
    return request;
  }
  static bool IsWhole(const std::string& request) {
    const size_t head = request.find("\r\n\r\n");
    if (head == request.npos) return false;
    const std::string name = "Content-Length: ";
    const size_t length = request.find(name);
    return length > head || request.size() - head - 4 >= std::stoul(request.substr(length + name.size()));
  }

  std::function<Answer(const std::string& request)> answer;
  int listener = socket(AF_INET, SOCK_STREAM, 0);
  std::thread thread;
};
