#pragma once

#include <chrono>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/frame/FrameTask.h"

namespace Engine {

struct WebRequestOptions {
  // How long the host may take to connect, and how long it may send next to nothing.
  std::chrono::seconds Timeout{20};
  // A longer response is an error.
  size_t MaxResponseSize = 1 << 20;
  // For how long after its start frames may wait for the host, at the steady load pace.
  std::chrono::milliseconds MaxHoldUp = std::chrono::hours(1);
  // When not empty, https hosts are trusted by these certificates (PEM) alone, and not by the system's.
  std::string Certificates{};
};

// Names and values.
using WebHeaders = std::vector<std::pair<std::string, std::string>>;

// What a POST carries. The bytes are sent as they are.
struct WebPost {
  std::string Body;
  WebHeaders Headers;
};

// Asks a web server for something, on another thread:
//
//   WebRequest request("https://example.org/news");
//   co_await Until(request);
//   if (request.GetError().empty()) Show(request.GetBody());
//
// It speaks http and https only, also when it follows a redirect, and checks certificates. What starts at an
// https address is redirected to https only, so nothing of it goes out in clear. A "file://" address is read
// only when it lies below Folders::GetShipped. It is cancelled when it goes, without waiting for anything.
//
// At the steady load pace it takes SteadyFrames, and frames wait for the host when that is slower. It then
// talks to this machine only (loopback): any other host is an error.
class WebRequest final : public Awaitable {
 public:
  static constexpr int SteadyFrames = 20;

  // A text as a value of a query: all but letters, digits and "-._~" is percent-encoded.
  static std::string Escape(std::string_view text);

  // Sends a GET.
  explicit WebRequest(std::string url, WebRequestOptions options = {});
  // Sends a POST.
  WebRequest(std::string url, WebPost post, WebRequestOptions options = {});
  ~WebRequest() override;

  bool IsDone() override;
  // Blocks until the host has answered, or the deadline has passed. For the end of the app, when no more
  // frames come.
  void Block(std::chrono::steady_clock::time_point deadline);

  // All of these are as of the last IsDone.
  // From 0 to 1. It stays 0 until the end when the host does not tell how much will come.
  float GetProgress() const { return m_Progress; }
  // The HTTP status; 0 when none came.
  int64_t GetResponseCode() const { return m_Response.Code; }
  // Empty when a whole response came, with a status from 200 to 299.
  const std::string& GetError() const { return m_Response.Error; }
  // The error is one of the transport, not an HTTP status.
  bool IsNetworkError() const { return m_Response.IsNetworkError; }
  // Those of the last response, after all redirects.
  const WebHeaders& GetResponseHeaders() const { return m_Response.Headers; }
  const std::string& GetBody() const { return m_Response.Body; }
  std::string TakeBody() { return std::move(m_Response.Body); }

 private:
  struct Response {
    int64_t Code = 0;
    std::string Error, Body;
    bool IsNetworkError = false;
    WebHeaders Headers;
  };
  class Transfer;
  class Threads;

  std::shared_ptr<Transfer> m_Transfer;
  uint64_t m_StartFrame;
  float m_Progress = 0;
  Response m_Response;
};

}  // namespace Engine
