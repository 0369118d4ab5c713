/*
 * Checks a typed support code, has the backend redeem it, and books what was granted into the
 * profile. The first command passes the result to the second by signal, along with the callback
 * that tells the caller the outcome.
 */
#include "account/support/RedeemSupportCodeCommand.h"

#include <algorithm>

#include "architecture/items/Resources.h"
#include "engine/Strings.h"

void RedeemSupportCodeCommand::Execute(const std::string& typed, const RedeemedCallback& callback, CommandToken token) {
  const std::string code = ToUpper(typed);
  // A malformed code is refused here without asking the backend.
  if (code.size() != CodeLength || code.find_first_not_of(ValidCodeChars) != code.npos) return callback(false, {});
  // The token is held by the callback, so the command lasts until the backend answers.
  backend->RedeemSupportCode(code, [=, this, keepAlive = std::move(token)](const auto& granted) {
    if (granted)
      grant->Dispatch(*granted, callback);
    else
      callback(false, {});
  });
}

void BookSupportCodeCommand::Execute(const SupportCodeResult& granted, const RedeemedCallback& callback) {
  RedeemedItems booked;
  if (profile->IsSavingAllowed()) {
    booked = Book(granted);
    profile->Save(false);
  } else {
    // Nothing is booked while saving is forbidden. The callback then reports success with an empty
    // list.
    backend->Keep(granted);
  }
  callback(true, booked);
}

// The amounts come from outside, and are checked here.
RedeemedItems BookSupportCodeCommand::Book(const SupportCodeResult& granted) {
  RedeemedItems booked;
  for (const SupportCodeResult::Entry& entry : granted.entries) {
    DefinitionBase* definition = items->Definitions().GetDefinition(entry.definition);
    if (!definition || entry.amount < 1) continue;
    const bool isCounted = dynamic_cast<ResourceDefinition*>(definition) != nullptr;
    // Resources keep their full amount, while other items are capped at MostItems.
    const int64_t amount = isCounted ? entry.amount : std::min<int64_t>(entry.amount, MostItems);
    book->Dispatch(definition, amount, [&booked, amount](const ItemList& created) {
      // An entry that created nothing isn't reported as booked.
      if (!created.empty()) booked.emplace_back(created.front()->definition, amount);
    });
  }
  return booked;
}
