#pragma once
#include <functional>
#include <string>
#include <vector>

#include "account/backend/IBackendController.h"
#include "architecture/items/IItemManager.h"
#include "configuration/catalogue/BookingSignals.h"
#include "profile/IProfileController.h"

// Everything that a code has brought: each definition with its amount.
using RedeemedItems = std::vector<std::pair<DefinitionBase*, int64_t>>;
using RedeemedCallback = std::function<void(bool success, const RedeemedItems& booked)>;
struct RedeemSupportCodeSignal : Signal<const std::string&, const RedeemedCallback&> {};
struct SupportCodeGrantedSignal : Signal<const SupportCodeResult&, const RedeemedCallback&> {};

// Checks a typed code, and has the service redeem it.
class RedeemSupportCodeCommand {
 public:
  static constexpr size_t CodeLength = 8;
  static constexpr std::string_view ValidCodeChars = "ABCDEFGHIJKLMNPQRSTUVWXYZ123456789";

  void Execute(const std::string& typed, const RedeemedCallback& callback, CommandToken token);

 private:
  Inject<IBackendController> backend;
  Inject<SupportCodeGrantedSignal> grant;
};

// Books what a code grants, or keeps the grant until the game is loaded again.
class BookSupportCodeCommand {
 public:
  static constexpr int64_t MostItems = 1000;  // a code's limit for each kind of item, except resources

  void Execute(const SupportCodeResult& granted, const RedeemedCallback& callback);

 private:
  RedeemedItems Book(const SupportCodeResult& granted);

  Inject<IBackendController> backend;
  Inject<IItemManager> items;
  Inject<IProfileController> profile;
  Inject<BookItemSignal> book;
};
