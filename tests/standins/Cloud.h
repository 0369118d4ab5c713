#pragma once
#include <deque>
#include <map>
#include <optional>
#include <thread>

#include "services/IGameServices.h"

// A cloud with several accounts, which outlives the game that saves there. It answers at once, or if `isLate` is set,
// when the test calls AnswerNext. Answers always come from another thread.
struct StandInCloud final : IGameServices {
  enum class Fate { Done, Refused, Lost };  // Lost: the request is carried out, but the answer reports a failure
  struct Copies {
    std::optional<SavedGame> base;
    std::optional<SavedGame> unmerged;  // saved on another device that didn't know `base`
  };

  std::map<std::string, Copies> accounts;
  std::string account = "first";  // the account that the player chooses in the dialog; empty if the player cancels
  std::string signedIn;
  Fate fate = Fate::Done;
  bool isLate = false;
  std::deque<std::function<void()>> waiting;

  void AnswerNext() {
    const std::function<void()> answer = std::move(waiting.front());
    waiting.pop_front();
    std::thread(answer).join();
  }
  void AnswerAll() {
    while (!waiting.empty()) AnswerNext();
  }

  bool IsAvailable() const override { return true; }
  bool IsUserAuthenticated() const override { return !signedIn.empty(); }
  void Authenticate(std::function<void(bool success, const std::string& payload)> done) override {
    Serve([this, done = std::move(done)] {
      if (fate != Fate::Refused) signedIn = account;
      if (fate != Fate::Done) return done(false, "no such account");
      done(!account.empty(), account.empty() ? std::string(Cancelled) : "");
    });
  }
  void SignOut() override { signedIn.clear(); }

  void Open(const std::string&, bool, ChooseBase choose, Done done) override {
    ServeAccount(
        [this, choose = std::move(choose)](Copies& copies) {
          if (copies.unmerged && !choose(*copies.base, *copies.unmerged)) copies.base = copies.unmerged;
          copies.unmerged.reset();
          opened = DataOf(copies);
        },
        std::move(done));
  }
  void Read(const std::string&, std::function<void(GameServicesStatus, const std::string& data)> done) override {
    const auto data = std::make_shared<std::string>();
    ServeAccount([data](Copies& copies) { *data = DataOf(copies); },
                 [data, done = std::move(done)](GameServicesStatus status) { done(status, *data); });
  }
  void Commit(const std::string&, SavedGame game, Done done) override {
    ServeAccount(
        [this, game = std::move(game)](Copies& copies) {
          // If another device has saved since this game was opened, its save stays, and the new one becomes `unmerged`.
          if (copies.unmerged) throw std::runtime_error("conflict");
          (DataOf(copies) == opened ? copies.base : copies.unmerged) = game;
        },
        std::move(done));
  }

 private:
  static std::string DataOf(const Copies& copies) { return copies.base ? copies.base->data : ""; }
  void Serve(std::function<void()> request) {
    waiting.push_back(std::move(request));
    if (!isLate) AnswerNext();
  }
  // Carries out a request for the account that is signed in now. It fails if the account has changed before the answer.
  void ServeAccount(std::function<void(Copies&)> request, Done done) {
    Serve([this, asking = signedIn, request = std::move(request), done = std::move(done)] {
      if (asking.empty() || asking != signedIn) return done(GameServicesStatus::AuthenticationError);
      if (fate == Fate::Refused) return done(GameServicesStatus::TimeoutError);
      try {
        request(accounts[asking]);
      } catch (const std::exception&) {
        return done(GameServicesStatus::InternalError);
      }
      done(fate == Fate::Done ? GameServicesStatus::Success : GameServicesStatus::TimeoutError);
    });
  }

  std::string opened;
};
