/*
 * Serves a folder over HTTP or HTTPS on this machine, with fixed responses and deliberate faults
 * on request. The constructor binds a free port, starts a listening thread and returns once it
 * runs; the destructor releases waiting requests, then stops and joins. Requests are handled on
 * the library's threads, so they and the public methods share the fault, the speed, the responses
 * and the records under one mutex. A fixed response takes precedence over a file of the same path.
 */
#include "tools/bundlehost/BundleHost.h"

#include <httplib.h>
#include <openssl/pem.h>
#include <openssl/x509.h>

#include <condition_variable>
#include <fstream>
#include <map>
#include <mutex>
#include <thread>
#include <utility>

namespace {

constexpr char Loopback[] = "127.0.0.1";

std::string ToPem(X509* certificate) {
  std::unique_ptr<BIO, decltype(&BIO_free)> memory(BIO_new(BIO_s_mem()), BIO_free);
  PEM_write_bio_X509(memory.get(), certificate);
  char* text = nullptr;
  // The pointer leads into the BIO's own memory, so the text is copied before that is freed on
  // return.
  const long size = BIO_get_mem_data(memory.get(), &text);
  return {text, static_cast<size_t>(size)};
}

// With a certificate that is right for this machine, but signed by nobody else.
std::unique_ptr<httplib::Server> MakeSecureServer(std::string& pem) {
  std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
  std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), X509_free);
  X509_NAME* name = X509_get_subject_name(certificate.get());
  X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>(Loopback), -1,
                             -1, 0);
  // Issuer and subject are the same, which makes the certificate self-signed. A client has to be
  // given the PEM text to accept it.
  X509_set_issuer_name(certificate.get(), name);
  X509_gmtime_adj(X509_getm_notBefore(certificate.get()), 0);
  // Valid for one day from now.
  X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 24 * 60 * 60);
  X509_set_pubkey(certificate.get(), key.get());
  // The signature covers the fields set above, so it comes last.
  X509_sign(certificate.get(), key.get(), EVP_sha256());
  pem = ToPem(certificate.get());
  return std::make_unique<httplib::SSLServer>(certificate.get(), key.get());
}

}  // namespace

struct BundleHost::Server {
  struct Response {
    int Status;
    std::string Body, Location;
  };

  void Handle(const httplib::Request& request, httplib::Response& response) {
    std::unique_lock lock(Mutex);
    // Recorded before any waiting, so that a request left without an answer can be seen too. The
    // target includes the query, while the path used below does not.
    Requests.push_back(request.target);
    if (request.method == "POST")
      Posts.push_back({request.path, request.get_header_value("Content-Type"), request.body});
    // Waiting gives up the mutex, so other requests can come in and SetFault can end the silence.
    FaultChanged.wait(lock, [this] { return TheFault != Fault::Silent; });
    response.status = 404;
    if (TheFault == Fault::Missing) return;
    // Sixty thousand headers of the same name, added side by side because the collection allows
    // duplicates.
    for (int i = 0; TheFault == Fault::Wordy && i < 60'000; ++i) response.headers.emplace("a", "");
    if (auto found = Responses.find(request.path); found != Responses.end()) {
      response.status = found->second.Status;
      response.set_content(found->second.Body, "text/plain");
      if (!found->second.Location.empty()) response.set_header("Location", found->second.Location);
    } else if (request.path.find("..") == std::string::npos) {
      // Without relative_path the leading slash would make the path absolute, and joining it would
      // replace the folder.
      SendFile(Folder / std::filesystem::path(request.path).relative_path(), response);
    }
  }

  // Called with the mutex held, as it reads the fault and the speed. A missing file leaves the 404
  // set by the caller.
  void SendFile(const std::filesystem::path& path, httplib::Response& response) const {
    if (!std::filesystem::is_regular_file(path)) return;
    std::ifstream file(path, std::ios::binary);
    std::string bytes(std::istreambuf_iterator<char>(file), {});
    response.status = 200;
    // Taken before a cut, so the full length is still announced: of 10 bytes only 5 follow.
    const size_t size = bytes.size();
    if (size == 0) return;
    // Flips one bit in the middle; the length stays right.
    if (TheFault == Fault::Altered) bytes[size / 2] ^= 1;
    if (TheFault == Fault::CutOff) bytes.resize(size / 2);
    response.set_content_provider(
        size, "application/octet-stream",
        [bytes = std::move(bytes), speed = BytesPerSecond](size_t sent, size_t, httplib::DataSink& sink) {
          constexpr size_t StepsPerSecond = 20;
          size_t count = bytes.size() - sent;
          if (speed > 0) {
            // At 1000 bytes per second this sends 51 bytes every 50 milliseconds. The added 1
            // keeps speeds below 20 from sending nothing.
            count = std::min(count, speed / StepsPerSecond + 1);
            std::this_thread::sleep_for(std::chrono::milliseconds(1000 / StepsPerSecond));
          }
          // When a shortened file runs out, count is 0 and the false result breaks off the
          // transfer.
          return count > 0 && sink.write(bytes.data() + sent, count);
        });
  }

  std::filesystem::path Folder;
  std::string Url, Certificate;
  std::unique_ptr<httplib::Server> Http;
  std::jthread Thread;

  std::mutex Mutex;
  std::condition_variable FaultChanged;
  Fault TheFault = Fault::None;
  size_t BytesPerSecond = 0;
  std::map<std::string, Response> Responses;
  std::vector<std::string> Requests;
  std::vector<Post> Posts;
};

BundleHost::BundleHost(std::filesystem::path folder, Security security)
    : m_Server(std::make_unique<Server>()) {
  Server& server = *m_Server;
  bool isSecure = security != Security::None;
  server.Folder = std::move(folder);
  server.Http = isSecure ? MakeSecureServer(server.Certificate) : std::make_unique<httplib::Server>();
  // Each connection serves a single request.
  server.Http->set_keep_alive_max_count(1);
  // By default the library would share its port with the hosts of other tests.
  server.Http->set_socket_options([](socket_t) {});
  server.Http->Get(".*", std::bind_front(&Server::Handle, &server));
  server.Http->Post(".*", httplib::Server::Handler(std::bind_front(&Server::Handle, &server)));
  int port = server.Http->bind_to_any_port(Loopback);
  if (port < 0) throw std::runtime_error("There is no port to listen on.");
  server.Url = std::string(isSecure ? "https://" : "http://") + Loopback + ":" + std::to_string(port);
  // Contains the host's own address and so has to wait for the port.
  SetResponse("/config/hab", 200, R"({"status": 1, "hab": {"host": ")" + server.Url + R"("}})");
  server.Thread = std::jthread([&server] { server.Http->listen_after_bind(); });
  // It could not be stopped before.
  while (!server.Http->is_running()) std::this_thread::yield();
}

BundleHost::~BundleHost() {
  // Wakes requests held by Silent; otherwise stopping would wait for them without end.
  SetFault(Fault::Missing);
  m_Server->Http->stop();
  m_Server->Thread.join();
}

const std::string& BundleHost::GetUrl() const { return m_Server->Url; }
const std::string& BundleHost::GetCertificate() const { return m_Server->Certificate; }

void BundleHost::SetFault(Fault fault) {
  std::lock_guard lock(m_Server->Mutex);
  m_Server->TheFault = fault;
  // Several requests may be waiting, so all are woken.
  m_Server->FaultChanged.notify_all();
}

void BundleHost::SetBytesPerSecond(size_t speed) {
  std::lock_guard lock(m_Server->Mutex);
  m_Server->BytesPerSecond = speed;
}

void BundleHost::SetResponse(const std::string& path, int status, const std::string& body) {
  std::lock_guard lock(m_Server->Mutex);
  m_Server->Responses[path] = {status, body, {}};
}

void BundleHost::SetRedirect(const std::string& path, const std::string& url) {
  std::lock_guard lock(m_Server->Mutex);
  // Status 307 makes a client repeat the same method and body at the new address.
  m_Server->Responses[path] = {307, "Moved", url};
}

std::vector<std::string> BundleHost::TakeRequests() {
  std::lock_guard lock(m_Server->Mutex);
  // Handing over and emptying happen under one lock, so no request is lost or returned twice.
  return std::exchange(m_Server->Requests, {});
}

std::vector<BundleHost::Post> BundleHost::TakePosts() {
  std::lock_guard lock(m_Server->Mutex);
  return std::exchange(m_Server->Posts, {});
}
