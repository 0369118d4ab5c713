#pragma once
#include <optional>

#include "architecture/items/Resources.h"

// An offer charges the player for something and grants an amount of its offered definition, and rewards. Everything
// that the player buys or collects goes through offers.

// What an offer costs.
class ChargeDefinition : public DefinitionOf<class ChargeItem> {
 public:
  using DefinitionOf::DefinitionOf;
  DefinitionBase* feeDefinition = nullptr;
  int64_t feeAmount = 0;
  bool isInternal = false;  // not shown to the player

  int64_t GetFeeAmount(int64_t count, double share) const;
};

// What an offer grants besides the offered definition. A negative amount takes from the player.
class RewardDefinition : public DefinitionOf<class RewardItem> {
 public:
  using DefinitionOf::DefinitionOf;
  DefinitionBase* gainDefinition = nullptr;
  float gainAmount = 0;
  int64_t gainMinimumAmount = 0;  // the least amount of a positive reward
  bool isInternal = false;        // not reported as granted

  int64_t GetTotalAmount(double factor = 1) const;
};

// One granted reward.
struct RewardStruct {
  DefinitionBase* definition;
  int64_t totalAmount;
};

class OfferDefinition : public DefinitionOf<class OfferItem> {
 public:
  using DefinitionOf::DefinitionOf;
  DefinitionBase* offeredDefinition = nullptr;
  int64_t offeredAmount = 0;
  std::vector<int64_t> chargeDefinitionIds;
  std::vector<int64_t> offerOwnerDefinitionIds;
  std::vector<int64_t> categoryDefinitionIds;
  std::vector<int64_t> executedRewardsIds;
  std::string paymentIdentifier;  // the product in the platform's store, if it costs real money

  // These return the definitions in the order of their ids above.
  const std::vector<ChargeDefinition*>& ChargeDefinitions() const;
  const std::vector<DefinitionBase*>& OfferOwnerDefinitions() const;
  const std::vector<CategoryDefinition*>& CategoryDefinitions() const;
  const std::vector<RewardDefinition*>& ExecutedRewards() const;

  bool IsOfCategory(std::string_view categoryName) const { return HasCategory(CategoryDefinitions(), categoryName); }

 private:
  mutable std::optional<std::vector<ChargeDefinition*>> charges;
  mutable std::optional<std::vector<DefinitionBase*>> owners;
  mutable std::optional<std::vector<CategoryDefinition*>> categories;
  mutable std::optional<std::vector<RewardDefinition*>> rewards;
};

// What an offer charges of one fee definition, and how much of it the player had at the last update.
struct ChargeInvoice {
  ChargeDefinition* chargeDefinition = nullptr;  // the first of the offer's charges paid with that definition
  int64_t totalStockAmount = 0;
  int64_t totalFeeAmount = 0;  // discounts lower it afterwards

  DefinitionBase* FeeDefinition() const { return chargeDefinition->feeDefinition; }
  bool IsPublic() const { return !chargeDefinition->isInternal; }
  bool IsDeficiency() const { return totalStockAmount < totalFeeAmount; }
  // Returns how much the player lacks. Not positive when the stock is sufficient.
  int64_t DeficiencyAmount() const;
};
std::string ToText(const ChargeInvoice& invoice);

class ChargeItem : public ItemOf<ChargeDefinition, PersistenceType::NotPersistent> {
 public:
  using ItemOf::ItemOf;
  // Returns one invoice for each fee definition, in order of first use.
  static std::vector<ChargeInvoice> CheckBalance(const OfferItem& offer);
};

class RewardItem : public ItemOf<RewardDefinition, PersistenceType::NotPersistent> {
 public:
  using ItemOf::ItemOf;
  int64_t gainedItemId = 0;
  int64_t gainedAmount = 0;
  int64_t rewardSourceItemId = 0;
};

enum class OfferState {
  Unknown,  // no offer definition, or a count below 1
  NoRequirements,
  NoOfferedRequirements,
  NoChargeBalance,  // the player cannot pay
  LimitExceeded,    // the player would hold too many
  RequiresPayment,  // sold through the store
  OK,
  Booked,     // executed
  Purchased,  // the store confirmed the payment
  Pending
};

// An offer that is shown to the player. It is never saved, and each screen has its own.
class OfferItem : public ItemOf<OfferDefinition, PersistenceType::NotPersistent> {
 public:
  using ItemOf::ItemOf;
  OfferState state = OfferState::Unknown;
  int64_t offerCount = 0;  // how many times it is taken at once
  double offerShare = 0;   // a factor on all amounts
  int16_t limitOffset = 0;
  std::string localizedPrice;              // price in the platform's store, in real money
  std::vector<ChargeInvoice> allInvoices;  // result of the last balance check

  // Returns the invoices that charge more than 0.
  std::vector<ChargeInvoice*> Invoices();
};
