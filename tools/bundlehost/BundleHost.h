#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

// A bundle host for tests and for trying things out, which only this machine can reach. It serves the files
// of a folder, and answers the host look-up with its own address. On request it does so badly. It
// answers a POST as it does a GET, so it also stands in for the app's other services.
class BundleHost {
 public:
  enum class Fault {
    None,
    // Status 404 for all.
    Missing,
    // Each file ends halfway.
    CutOff,
    // Each file comes with one byte changed.
    Altered,
    // No response at all, until the fault is another one.
    Silent,
    // Each response has 60,000 headers of its own.
    Wordy,
  };
  enum class Security { None, UnknownCertificate };
  struct Post {
    std::string Path, ContentType, Body;
  };

  // Listens on a free port at once, and until it goes.
  explicit BundleHost(std::filesystem::path folder, Security security = Security::None);
  ~BundleHost();

  // "http://127.0.0.1:40123"
  const std::string& GetUrl() const;
  // Its own, by which a request can trust it (PEM). Only with Security.
  const std::string& GetCertificate() const;

  void SetFault(Fault fault);
  // 0 is as fast as it can.
  void SetBytesPerSecond(size_t speed);
  // Answers a path with a text of its own, or sends the asker on to another address, a POST with its body.
  void SetResponse(const std::string& path, int status, const std::string& body);
  void SetRedirect(const std::string& path, const std::string& url);

  // The paths that were asked for since the last call, with their queries.
  std::vector<std::string> TakeRequests();
  // What those that were POSTs carried, since the last call.
  std::vector<Post> TakePosts();

 private:
  struct Server;
  std::unique_ptr<Server> m_Server;
};
