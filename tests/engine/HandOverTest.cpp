#include <gtest/gtest.h>

#include <atomic>
#include <chrono>

#include "WebService.h"
#include "base/Log.h"
#include "engine/Http.h"
#include "engine/Links.h"
#include "engine/MainThread.h"
#include "engine/Promise.h"
#include "engine/WorkQueue.h"

namespace {

struct QuietLog {
  QuietLog() { SetLogLevel(LogLevel(int(LogLevel::Exception) + 1)); }
  ~QuietLog() { SetLogLevel(LogLevel::Information); }
};

TEST(HandOver, ActionsRunInOrderAndOnlyInTheNextFrame) {
  const QuietLog quiet;
  MainThread mainThread;
  WorkQueue work;
  std::string order;
  for (char name : {'a', 'b'}) work.Add([&, name] { mainThread.Resolve([&, name] { order += name; }); });
  work.Wait();
  EXPECT_EQ(order, "");
  mainThread.Resolve([&] {
    order += 'c';
    mainThread.Resolve([&] { order += 'e'; });
    work.Add([&] { mainThread.Resolve([&] { order += 'f'; }); });
    work.Wait();  // would wait forever if callbacks ran under the lock
    throw std::runtime_error("thrown on purpose");
  });
  mainThread.Resolve([&] { order += 'd'; });
  mainThread.RunPending();
  EXPECT_EQ(order, "abcd");
  mainThread.RunPending();
  mainThread.RunPending();
  EXPECT_EQ(order, "abcdef");
}

TEST(HandOver, TheWorkerFinishesWhatItWasGiven) {
  const QuietLog quiet;
  std::string order;
  {
    WorkQueue work;
    work.Add([&] {
      order += 'a';
      work.Add([&] { order += 'c'; });
      throw std::runtime_error("thrown on purpose");
    });
    work.Wait();
    EXPECT_EQ(order, "ac");
    work.Add([&] { order += 'd'; });
  }
  EXPECT_EQ(order, "acd");
}

TEST(HandOver, PromisesAnswerOnceOnTheMainThread) {
  MainThread mainThread;
  WorkQueue work;
  std::string order;
  const Promise<std::unique_ptr<int>> read(mainThread);
  work.Add([read] {
    read.Resolve(std::make_unique<int>(7));
    read.Reject(Error("too late"));
  });
  work.Wait();
  read.Then([&](std::unique_ptr<int> value) { order += std::to_string(*value); });
  const Promise<> written(mainThread);
  written.Then([&] { order += "written"; }, [&](const Error& error) { order += error.Message(); });
  written.Reject(Error(" failed"));
  EXPECT_EQ(order, "");
  mainThread.RunPending();
  mainThread.RunPending();
  EXPECT_EQ(order, "7 failed");
  EXPECT_THROW(written.Then([] {}), std::logic_error);
}

TEST(HandOver, HttpTellsNetworkErrorsFromAnswers) {
  WebService service([](const std::string& request) -> WebService::Answer {
    if (request.find("/slow") != request.npos) return {WebService::Answer::never};
    return {request.find("/missing") == request.npos ? 200 : 404, request};
  });
  MainThread mainThread;
  Http http(mainThread);
  std::vector<HttpAnswer> answers;
  const auto ask = [&](HttpRequest request) {
    const size_t count = answers.size();
    http.Send(std::move(request), [&](const HttpAnswer& answer) { answers.push_back(answer); });
    EXPECT_EQ(answers.size(), count);
    while (answers.size() == count) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      mainThread.RunPending();
    }
    return answers.back();
  };

  const HttpAnswer posted = ask({service.base + "/api", {"Authorization: Bearer x"}, "{\"a\":1}"});
  EXPECT_FALSE(posted.IsFailure()) << posted.networkError;
  EXPECT_TRUE(posted.body.starts_with("POST /api"));
  EXPECT_NE(posted.body.find("Authorization: Bearer x"), std::string::npos);
  const HttpAnswer missing = ask({service.base + "/missing"});
  EXPECT_EQ(missing.status, 404);
  EXPECT_TRUE(missing.IsFailure() && missing.networkError.empty());
  EXPECT_FALSE(ask({service.base + "/slow", {}, {}, 0.05}).networkError.empty());
  EXPECT_FALSE(ask({"http://tollbrook.example/"}).networkError.empty());  // not encrypted
  EXPECT_FALSE(ask({service.base, {"A: b\r\nC: d"}}).networkError.empty());

  const size_t count = answers.size();
  http.Send({service.base + "/slow"}, [&](const HttpAnswer& answer) { answers.push_back(answer); });
  http.CancelAll();
  mainThread.RunPending();
  EXPECT_EQ(answers.size(), count);
}

TEST(HandOver, LinksCarryTextsWholeAndOpenNothingElse) {
  EXPECT_EQ(MailLink("support@tollbrook.example", "Ticket & more", "a=b&cc=eve@example.org\n?"),
            "mailto:support@tollbrook.example?subject=Ticket%20%26%20more&body=a%3Db%26cc%3Deve%40example.org%0A%3F");
  const QuietLog quiet;
  Links links(true);
  std::string opened;
  const LogHook before = SetLogHook([&](LogLevel, const std::string& text) { opened = text; });
  EXPECT_TRUE(links.Open("HTTPS://tollbrook.example/a?b=c d`reboot`"));
  EXPECT_TRUE(opened.ends_with("HTTPS://tollbrook.example/a?b=c%20d%60reboot%60")) << opened;
  EXPECT_TRUE(links.Open("MailTo:support@tollbrook.example?body=secret"));
  EXPECT_TRUE(opened.ends_with("MailTo:support@tollbrook.example")) << opened;
  for (const char* address : {"file:///etc/passwd", "--help", "javascript:alert(1)", "https://", ""})
    EXPECT_FALSE(links.Open(address)) << address;
  SetLogHook(before);
}

}  // namespace
