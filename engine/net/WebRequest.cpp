/*
 * Carries out web requests with libcurl, each on a thread of its own. A WebRequest has Threads
 * start a Transfer, which both sides share: the thread fills in the response without a lock, then
 * sets m_IsDone under the mutex, and from then on the response belongs to the request. IsDone
 * copies the progress and at the end takes the response and lets go of the Transfer. In the other
 * direction there is Cancel, which sets a flag and wakes the thread but does not wait for it.
 * Shipped files take the same path, with a status made up for them.
 */
#include "engine/net/WebRequest.h"

#include <arpa/inet.h>
#include <curl/curl.h>

#include <algorithm>
#include <condition_variable>
#include <filesystem>
#include <list>
#include <mutex>
#include <optional>

#include "engine/assets/LoadPace.h"
#include "engine/core/Format.h"
#include "engine/device/Files.h"
#include "engine/device/Folders.h"
#include "engine/frame/Clock.h"
#include "engine/threads/Thread.h"

namespace Engine {
namespace {

constexpr char Protocols[] = "http,https", SecureProtocol[] = "https";
constexpr long MaxRedirects = 8;
// Slower than this counts as silence.
constexpr long SlowestBytesPerSecond = 500;
// No server has a use for more. The library looks through all headers to find the next one, which would take
// quadratic time.
constexpr size_t MaxHeaders = 100;

struct Cleanup {
  void operator()(char* text) const { curl_free(text); }
  void operator()(CURLU* url) const { curl_url_cleanup(url); }
  void operator()(curl_slist* list) const { curl_slist_free_all(list); }
};

bool IsSuccess(long status) { return status >= 200 && status < 300; }

// The path of a "file://" address below the shipped files; else empty. Links and ".." lead nowhere else.
std::string FindShippedFile(std::string_view url) {
  constexpr std::string_view Scheme = "file://";
  if (!url.starts_with(Scheme)) return {};
  std::error_code fileError, folderError;
  // Unlike canonical, this also resolves a path whose end does not exist, so a missing shipped
  // file still gets through here and has its 404 from ReadShippedFile.
  std::string file = std::filesystem::weakly_canonical(url.substr(Scheme.size()), fileError);
  std::string folder = std::filesystem::canonical(Folders::GetShipped(), folderError);
  // The slash matters: without it "/data/shipped2/a" would pass as lying below "/data/shipped".
  return !fileError && !folderError && file.starts_with(folder + "/") ? file : "";
}

bool IsLoopback(in_addr address) { return ntohl(address.s_addr) >> IN_CLASSA_NSHIFT == IN_LOOPBACKNET; }

// Empty when it has none.
std::string GetPart(CURLU* url, CURLUPart part) {
  char* text = nullptr;
  if (curl_url_get(url, part, &text, 0) != CURLUE_OK) return {};
  return std::unique_ptr<char, Cleanup>(text).get();
}

// By its name alone: asking a name server would leave the machine already.
bool NamesOtherMachine(CURLU* url) {
  const std::string host = GetPart(url, CURLUPART_HOST);
  in_addr address;
  return !host.empty() && host != "localhost" && host != "[::1]" &&
         !(inet_aton(host.c_str(), &address) && IsLoopback(address));
}

// Redirects pass through here too.
curl_socket_t OpenLoopbackSocket(void*, curlsocktype, curl_sockaddr* peer) {
  // The library calls this with the resolved address, so a permitted name that resolves to another
  // machine is refused as well. CURL_SOCKET_BAD makes the connection fail.
  void* address = &peer->addr;
  bool isLoopback = peer->family == AF_INET6
                        ? IN6_IS_ADDR_LOOPBACK(&static_cast<sockaddr_in6*>(address)->sin6_addr)
                        : IsLoopback(static_cast<sockaddr_in*>(address)->sin_addr);
  return isLoopback ? socket(peer->family, peer->socktype | SOCK_CLOEXEC, peer->protocol) : CURL_SOCKET_BAD;
}

}  // namespace

// What a request shares with its thread.
class WebRequest::Transfer {
 public:
  Transfer(std::string url, std::optional<WebPost> post, WebRequestOptions options)
      : m_Url(std::move(url)), m_Post(std::move(post)), m_Options(std::move(options)) {}

  void Run() {
    m_Response.Error = m_ShippedFile.empty() ? Perform() : ReadShippedFile();
    // Has to be set before the status text is added: a 404 ends with the error "HTTP status 404",
    // but is no network error.
    m_Response.IsNetworkError = !m_Response.Error.empty();
    if (m_Response.Error.empty() && !IsSuccess(m_Response.Code))
      m_Response.Error = Format("HTTP status {0}", m_Response.Code);
    // This hands m_Response over: whoever sees m_IsDone under the same mutex also sees all that
    // was written before. The thread must not touch the response afterwards.
    std::lock_guard lock(m_Mutex);
    m_IsDone = true;
    m_Changed.notify_all();
  }

  void Cancel() {
    std::lock_guard lock(m_Mutex);
    m_IsCancelled = true;
    // Ends the sleep in WaitForEnd early. A wake-up that comes before the sleep is kept for it, so
    // it is not lost.
    curl_multi_wakeup(m_Multi.get());
  }

  bool IsDone() const {
    std::lock_guard lock(m_Mutex);
    return m_IsDone;
  }
  float GetProgress() const {
    std::lock_guard lock(m_Mutex);
    return m_Progress;
  }
  // For 1 it waits for the very end.
  void WaitFor(float progress, std::chrono::steady_clock::time_point deadline) {
    std::unique_lock lock(m_Mutex);
    // A progress of 1 is not enough to go by: the last bytes may be there while Perform still has
    // headers to copy.
    m_Changed.wait_until(lock, deadline,
                         [&] { return m_IsDone || (progress < 1 && m_Progress >= progress); });
  }
  // The deadline counts from the start of the transfer, so the waits of all frames together stay
  // within MaxHoldUp.
  void HoldUpFrame(float progress) { WaitFor(progress, m_Start + m_Options.MaxHoldUp); }
  // Only once it is done.
  Response TakeResponse() { return std::move(m_Response); }

 private:
  bool IsCancelled() const {
    std::lock_guard lock(m_Mutex);
    return m_IsCancelled;
  }

  std::string ReadShippedFile() {
    std::error_code missing;
    uintmax_t size = std::filesystem::file_size(m_ShippedFile, missing);
    if (!missing && size > m_Options.MaxResponseSize) return "The response is too long";
    std::optional<std::string> bytes = Files::Read(m_ShippedFile);
    m_Response.Code = bytes ? 200 : 404;
    if (bytes) m_Response.Body = std::move(*bytes);
    return {};
  }

  // The response says what went wrong on the way, or is empty.
  std::string Perform() {
    // Left to itself, the library would take any word for the name of a host.
    std::unique_ptr<CURLU, Cleanup> url(curl_url());
    if (curl_url_set(url.get(), CURLUPART_URL, m_Url.c_str(), 0) != CURLUE_OK)
      return "There is no valid web address to ask";
    if (m_IsLoopbackOnly && NamesOtherMachine(url.get()))
      return "Without a window only this machine may be asked";
    // The library writes into this buffer through the handle, so it is declared before easy and
    // goes after it. The same holds for url.
    char details[CURL_ERROR_SIZE] = "";
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> easy(curl_easy_init(), curl_easy_cleanup);
    m_Easy = easy.get();
    if (!SetUp(url.get(), details) || curl_multi_add_handle(m_Multi.get(), m_Easy) != CURLM_OK)
      return "The request cannot be sent";
    CURLcode result = WaitForEnd();
    m_Response.Code = GetStatus();
    curl_multi_remove_handle(m_Multi.get(), m_Easy);
    // Comes first because a refused body also shows up as a write error in result.
    if (m_IsTooLong) return "The response is too long";
    if (result != CURLE_OK) {
      // The details are worded differently by each version of the library.
      const std::string error = curl_easy_strerror(result);
      return *details ? error + ": " + details : error;
    }
    // The -1 stands for the last request after redirects. The count is checked first, so no
    // further search starts once MaxHeaders are in.
    for (curl_header* header = nullptr; m_Response.Headers.size() < MaxHeaders &&
                                        (header = curl_easy_nextheader(m_Easy, CURLH_HEADER, -1, header));)
      m_Response.Headers.emplace_back(header->name, header->value);
    return {};
  }

  bool SetUp(CURLU* url, char* details) {
    auto set = [&](CURLoption option, auto value) {
      return curl_easy_setopt(m_Easy, option, value) == CURLE_OK;
    };
    if (m_Post) {
      // The first one keeps the library from asking for leave to send a long body.
      m_Headers.reset(curl_slist_append(nullptr, "Expect:"));
      for (const auto& [name, value] : m_Post->Headers) {
        std::string line = name + ": " + value;
        // A line break would end this header and let the value add others of its own.
        if (line.find_first_of("\r\n") != std::string::npos) return false;
        if (!m_Headers || !curl_slist_append(m_Headers.get(), line.c_str())) return false;
      }
      // The library keeps pointers to the body and the list without copying them, so both live in
      // members. The explicit size lets the body hold zero bytes.
      if (!set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(m_Post->Body.size())) ||
          !set(CURLOPT_POSTFIELDS, m_Post->Body.data()) || !set(CURLOPT_HTTPHEADER, m_Headers.get()))
        return false;
    }
    // A proxy on this machine would pass the socket check and could still carry the request
    // elsewhere, so proxies are off.
    if (m_IsLoopbackOnly &&
        !(set(CURLOPT_NOPROXY, "*") && set(CURLOPT_OPENSOCKETFUNCTION, OpenLoopbackSocket)))
      return false;
    if (!m_Options.Certificates.empty()) {
      std::string certificates = m_Options.Certificates;
      curl_blob blob{certificates.data(), certificates.size(), CURL_BLOB_COPY};
      if (!set(CURLOPT_CAINFO_BLOB, &blob) || !set(CURLOPT_CAPATH, nullptr)) return false;
    }
    // A redirect may repeat a POST with all that it carries.
    const bool isSecure = GetPart(url, CURLUPART_SCHEME) == SecureProtocol;
    // Serves twice: for connecting, and for how long the speed may stay below
    // SlowestBytesPerSecond. A download that keeps moving has no limit in total.
    long timeout = m_Options.Timeout.count();
    // One refused option fails the request, so it is not sent with a protocol limit or a
    // certificate check missing.
    return set(CURLOPT_CURLU, url) && set(CURLOPT_ERRORBUFFER, details) && set(CURLOPT_NOSIGNAL, 1L) &&
           set(CURLOPT_PROTOCOLS_STR, Protocols) &&
           set(CURLOPT_REDIR_PROTOCOLS_STR, isSecure ? SecureProtocol : Protocols) &&
           set(CURLOPT_FOLLOWLOCATION, 1L) && set(CURLOPT_MAXREDIRS, MaxRedirects) &&
           set(CURLOPT_SSL_VERIFYPEER, 1L) && set(CURLOPT_SSL_VERIFYHOST, 2L) &&
           set(CURLOPT_CONNECTTIMEOUT, timeout) && set(CURLOPT_LOW_SPEED_TIME, timeout) &&
           set(CURLOPT_LOW_SPEED_LIMIT, SlowestBytesPerSecond) &&
           set(CURLOPT_WRITEFUNCTION, &Transfer::Receive) && set(CURLOPT_WRITEDATA, this) &&
           // A name server that does not answer must not hold up the end of the app.
           set(CURLOPT_QUICK_EXIT, 1L);
  }

  CURLcode WaitForEnd() {
    constexpr int MaxSleep = 1000;
    for (int count = 0; !IsCancelled() && curl_multi_perform(m_Multi.get(), &count) == CURLM_OK;) {
      if (const CURLMsg* end = curl_multi_info_read(m_Multi.get(), &count)) return end->data.result;
      curl_multi_poll(m_Multi.get(), nullptr, 0, MaxSleep, nullptr);
    }
    return CURLE_ABORTED_BY_CALLBACK;
  }

  long GetStatus() const {
    long status = 0;
    curl_easy_getinfo(m_Easy, CURLINFO_RESPONSE_CODE, &status);
    return status;
  }

  static size_t Receive(char* bytes, size_t, size_t count, void* transfer) {
    Transfer& self = *static_cast<Transfer*>(transfer);
    std::string& body = self.m_Response.Body;
    // With a limit of 1000 and 900 bytes held, 200 more are refused before any is added. Returning
    // 0 for them makes the library give up the transfer.
    self.m_IsTooLong = body.size() + count > self.m_Options.MaxResponseSize;
    if (self.m_IsTooLong) return 0;
    body.append(bytes, count);
    curl_off_t length = 0;
    curl_easy_getinfo(self.m_Easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    // The length is -1 when the host tells none, and the progress stays 0. The body of an error
    // status does not count either. 512 of 2048 bytes give 0.25.
    if (length > 0 && IsSuccess(self.GetStatus())) {
      std::lock_guard lock(self.m_Mutex);
      self.m_Progress = static_cast<float>(body.size()) / static_cast<float>(length);
      self.m_Changed.notify_all();
    }
    return count;
  }

  const std::string m_Url;
  // Needs m_Url, which must stay declared above it. A "file" address that finds nothing here goes
  // to Perform, where Protocols rules it out.
  const std::string m_ShippedFile = FindShippedFile(m_Url);
  const std::optional<WebPost> m_Post;
  const WebRequestOptions m_Options;
  const bool m_IsLoopbackOnly = GetLoadPace() == LoadPace::Steady;
  const std::chrono::steady_clock::time_point m_Start = std::chrono::steady_clock::now();
  // Made with the object and not by the thread, so Cancel has something to wake even before Run
  // begins.
  const std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)> m_Multi{curl_multi_init(), curl_multi_cleanup};

  // The thread's own, until it is done.
  CURL* m_Easy = nullptr;
  std::unique_ptr<curl_slist, Cleanup> m_Headers;
  Response m_Response;
  bool m_IsTooLong = false;

  mutable std::mutex m_Mutex;
  std::condition_variable m_Changed;
  float m_Progress = 0;
  bool m_IsCancelled = false, m_IsDone = false;
};

// A thread for each transfer. They outlive their requests by a moment, but not the program.
class WebRequest::Threads {
 public:
  static Threads& Get() {
    static Threads threads;
    return threads;
  }

  std::shared_ptr<Transfer> Start(std::string url, std::optional<WebPost> post, WebRequestOptions options) {
    // An expired transfer was dropped by its thread too, which is then at its end, so the join on
    // erasing is short. The list has no lock: requests must not be started from two threads at
    // once.
    std::erase_if(m_Running, [](const Running& running) { return running.Work.expired(); });
    auto transfer = std::make_shared<Transfer>(std::move(url), std::move(post), std::move(options));
    m_Running.push_back({transfer, StartThread([transfer] { transfer->Run(); })});
    return transfer;
  }

 private:
  struct Running {
    std::weak_ptr<Transfer> Work;
    std::jthread Thread;
  };

  Threads() { curl_global_init(CURL_GLOBAL_DEFAULT); }
  ~Threads() {
    // All are told to stop before the first join, which comes when m_Running is destroyed, so they
    // wind down side by side.
    for (Running& running : m_Running)
      if (std::shared_ptr<Transfer> transfer = running.Work.lock()) transfer->Cancel();
  }

  std::list<Running> m_Running;
};

std::string WebRequest::Escape(std::string_view text) {
  // For a length of 0 the library would look for a terminating zero, which a view need not have.
  // Otherwise "a b&c" becomes "a%20b%26c".
  if (text.empty()) return {};
  std::unique_ptr<char, Cleanup> escaped(
      curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size())));
  return escaped ? escaped.get() : "";
}

WebRequest::WebRequest(std::string url, WebRequestOptions options)
    : m_Transfer(Threads::Get().Start(std::move(url), std::nullopt, std::move(options))),
      m_StartFrame(Time::GetFrameCount()) {}

WebRequest::WebRequest(std::string url, WebPost post, WebRequestOptions options)
    : m_Transfer(Threads::Get().Start(std::move(url), std::move(post), std::move(options))),
      m_StartFrame(Time::GetFrameCount()) {}

WebRequest::~WebRequest() {
  if (m_Transfer) m_Transfer->Cancel();
}

void WebRequest::Block(std::chrono::steady_clock::time_point deadline) {
  if (m_Transfer) m_Transfer->WaitFor(1, deadline);
}

bool WebRequest::IsDone() {
  if (!m_Transfer) return true;
  float due = 1;
  if (GetLoadPace() == LoadPace::Steady) {
    // Five frames after the start 5 / 20 = 0.25 is due, and the frame waits until a quarter has
    // come.
    due = std::min(static_cast<float>(Time::GetFrameCount() - m_StartFrame) / SteadyFrames, 1.0f);
    m_Transfer->HoldUpFrame(due);
  }
  m_Progress = std::min(m_Transfer->GetProgress(), due);
  // Even a finished transfer is held back until due reaches 1, so a fast host does not shorten the
  // steady pace.
  if (due < 1 || !m_Transfer->IsDone()) return false;
  // The null marks the request as done for later calls, while the temporary pointer keeps the
  // transfer alive until its response is moved out.
  m_Response = std::exchange(m_Transfer, nullptr)->TakeResponse();
  if (m_Response.Error.empty()) m_Progress = 1;
  return true;
}

}  // namespace Engine
