/*
 * Turns requests to leave the game, open a page or rate it into entries that a test can read,
 * without any effect outside the object.
 */
#pragma once
#include <string>
#include <vector>

#include "runtime/IAppController.h"
#include "runtime/IAppRatingController.h"

// Records which pages were opened, and the subjects of mails.
struct StandInApplication final : IAppController, IAppRatingController {
  bool quit = false;
  // Pages, addresses and mail subjects share this list in the order of the calls, so a test can
  // check the sequence across them.
  std::vector<std::string> opened;
  std::vector<int32_t> ratings;
  void Quit() override { quit = true; }
  void OpenStorePage() override { opened.emplace_back("store"); }
  void OpenUrl(std::string_view url) override { opened.emplace_back(url); }
  void MailTo(std::string_view, std::string_view subject, std::string_view) override { opened.emplace_back(subject); }
  int GetBuildNumber() const override { return 42; }
  void OpenTermAndConditions() override { opened.emplace_back("terms"); }
  void OpenPrivacyPolicy() override { opened.emplace_back("privacy"); }
  void OpenEULA() override { opened.emplace_back("licence"); }
  void Initialize() override {}
  void Rate(int32_t stars) override { ratings.push_back(stars); }
  void SubmitFeedback(AppRatingFeedbackType) override {}
};
