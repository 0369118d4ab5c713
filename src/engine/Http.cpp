/*
 * Sends web requests with libcurl from one background thread and hands the answers back on the
 * main thread. Send() stores the callback under an id and gives the worker a Transfer; the
 * worker's loop runs it and posts the answer with that id through the resolver. The callback is
 * looked up there, so an answer whose callback has been removed is dropped. The threads exchange
 * orders through the fields behind `guard`, while `running` belongs to the worker thread until it
 * is joined.
 */
#include "engine/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <mutex>
#include <thread>
#include <unordered_map>
#include <utility>

namespace {

constexpr size_t mostAnswerBytes = 32 << 20;

std::string PartOf(CURLU* address, CURLUPart part) {
  char* text = nullptr;
  if (curl_url_get(address, part, &text, 0) != CURLUE_OK) return {};
  std::string copy(text);
  curl_free(text);
  return copy;
}

// Requests carry passwords and tokens, so only https is allowed. Addresses on this machine may also use http.
bool IsAllowed(const std::string& address) {
  const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parsed(curl_url(), &curl_url_cleanup);
  if (!parsed || curl_url_set(parsed.get(), CURLUPART_URL, address.c_str(), 0) != CURLUE_OK) return false;
  const std::string scheme = PartOf(parsed.get(), CURLUPART_SCHEME);
  const std::string host = PartOf(parsed.get(), CURLUPART_HOST);
  return scheme == "https" || (scheme == "http" && (host == "127.0.0.1" || host == "localhost"));
}

// A line break would end the header early and start another one in the request.
bool IsOneLine(const std::string& header) { return header.find_first_of("\r\n") == header.npos; }

}  // namespace

// The callbacks of open requests. They are called and destroyed on the main thread only, because they may hold objects
// of the game.
struct Http::Waiting {
  std::unordered_map<int, std::function<void(const HttpAnswer&)>> callbacks;
  int lastId = 0;
};

// Owns the thread and the curl multi handle. Two threads must not use a multi handle at once, so
// Add() and Cancel() just leave orders under `guard` and call curl_multi_wakeup, which curl allows
// from other threads.
struct Http::Worker {
  struct Transfer {
    int id = 0;
    HttpRequest request;
    HttpAnswer answer;
    CURL* handle = curl_easy_init();
    curl_slist* headers = nullptr;
    // The handle refers to the header list until it is cleaned up, so the list is freed second.
    ~Transfer() {
      curl_easy_cleanup(handle);
      curl_slist_free_all(headers);
    }
  };
  using Transfers = std::vector<std::unique_ptr<Transfer>>;

  Worker(IAsyncOperationsResolver& mainThread, std::shared_ptr<Waiting> answered)
      : resolver(mainThread), waiting(std::move(answered)), thread([this] { Work(); }) {}
  ~Worker() {
    {
      const std::lock_guard lock(guard);
      ending = true;
    }
    // Without the wakeup, join() could wait for the rest of a poll of up to one second.
    curl_multi_wakeup(multi);
    thread.join();
    running.clear();
    curl_multi_cleanup(multi);
  }

  void Add(std::unique_ptr<Transfer> transfer) {
    {
      const std::lock_guard lock(guard);
      fresh.push_back(std::move(transfer));
    }
    curl_multi_wakeup(multi);
  }
  void Cancel() {
    {
      const std::lock_guard lock(guard);
      fresh.clear();
      cancelling = true;
    }
    curl_multi_wakeup(multi);
  }

  void Work() {
    while (TakeOrders()) {
      int active = 0;
      curl_multi_perform(multi, &active);
      int left = 0;
      while (const CURLMsg* message = curl_multi_info_read(multi, &left))
        if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
      // Sleeps until there is network activity, a wakeup or a second has passed. A wakeup that
      // came since the orders were taken is not lost: it ends this poll at once.
      curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
    }
    DropRunning();
  }

  bool TakeOrders() {
    const std::lock_guard lock(guard);
    // Cancelling comes first, so that requests added after Cancel() are started and survive.
    if (std::exchange(cancelling, false)) DropRunning();
    for (auto& transfer : std::exchange(fresh, {})) {
      Start(*transfer);
      running.push_back(std::move(transfer));
    }
    return !ending;
  }

  void DropRunning() {
    for (const auto& transfer : running) curl_multi_remove_handle(multi, transfer->handle);
    running.clear();
  }

  // curl copies neither the body nor the header list. Both lie in the Transfer, as does the string
  // for the answer, and it is held by pointer, so their addresses stay the same when it moves from
  // `fresh` to `running`.
  void Start(Transfer& transfer) {
    const HttpRequest& request = transfer.request;
    CURL* handle = transfer.handle;
    for (const std::string& header : request.headers)
      transfer.headers = curl_slist_append(transfer.headers, header.c_str());
    curl_easy_setopt(handle, CURLOPT_URL, request.address.c_str());
    curl_easy_setopt(handle, CURLOPT_HTTPHEADER, transfer.headers);
    if (request.body) {
      curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body->size()));
      curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request.body->c_str());
    }
    curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
    curl_easy_setopt(handle, CURLOPT_SSL_VERIFYPEER, 1L);
    curl_easy_setopt(handle, CURLOPT_SSL_VERIFYHOST, 2L);
    curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "https");
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, &transfer.answer.body);
    curl_easy_setopt(
        handle, CURLOPT_WRITEFUNCTION, +[](char* data, size_t size, size_t count, void* body) -> size_t {
          auto& text = *static_cast<std::string*>(body);
          // Returning fewer bytes than offered makes curl stop with an error, so an answer above
          // 33,554,432 bytes ends as a network error.
          if (text.size() + size * count > mostAnswerBytes) return 0;
          text.append(data, size * count);
          return size * count;
        });
    curl_multi_add_handle(multi, handle);
  }

  void Finish(CURL* handle, CURLcode result) {
    const auto found = std::find_if(running.begin(), running.end(),
                                    [handle](const auto& transfer) { return transfer->handle == handle; });
    // Must come before the erase below, which cleans up the handle.
    curl_multi_remove_handle(multi, handle);
    if (found == running.end()) return;
    HttpAnswer answer = std::move((*found)->answer);
    long status = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    answer.status = int(status);
    if (result != CURLE_OK) answer.networkError = curl_easy_strerror(result);
    Answer(resolver, waiting, (*found)->id, std::move(answer));
    running.erase(found);
  }

  static void Answer(IAsyncOperationsResolver& resolver, const std::weak_ptr<Waiting>& waiting, int id,
                     HttpAnswer answer) {
    resolver.Resolve([waiting, id, answer = std::move(answer)] {
      const auto all = waiting.lock();
      if (!all) return;
      // Taken out of the map before the call, so it runs at most once and may itself call Send()
      // or CancelAll().
      if (auto callback = all->callbacks.extract(id)) callback.mapped()(answer);
    });
  }

  IAsyncOperationsResolver& resolver;
  // Weak, so an answer still queued when Http is gone finds nothing to call.
  std::weak_ptr<Waiting> waiting;
  CURLM* multi = curl_multi_init();
  std::mutex guard;
  Transfers fresh;
  Transfers running;
  bool cancelling = false;
  bool ending = false;
  // Declared last: members are initialized in order, and the thread uses the ones above as soon as
  // it starts.
  std::thread thread;
};

Http::Http(IAsyncOperationsResolver& mainThread) : resolver(mainThread), waiting(std::make_shared<Waiting>()) {}
Http::~Http() = default;

void Http::Send(HttpRequest request, std::function<void(const HttpAnswer&)> done) {
  static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
  const int id = ++waiting->lastId;
  waiting->callbacks[id] = std::move(done);
  const bool wellFormed = std::all_of(request.headers.begin(), request.headers.end(), IsOneLine);
  if (ready != CURLE_OK || !wellFormed || !IsAllowed(request.address)) {
    HttpAnswer refused;
    refused.networkError = "This address or its headers are not allowed.";
    // A refusal takes the same way as an answer, so `done` is not called from within Send().
    Worker::Answer(resolver, waiting, id, std::move(refused));
    return;
  }
  if (!worker) worker = std::make_unique<Worker>(resolver, waiting);
  auto transfer = std::make_unique<Worker::Transfer>();
  transfer->id = id;
  transfer->request = std::move(request);
  worker->Add(std::move(transfer));
}

void Http::CancelAll() {
  // The worker may have posted answers already; without their callbacks they do nothing.
  waiting->callbacks.clear();
  if (worker) worker->Cancel();
}
