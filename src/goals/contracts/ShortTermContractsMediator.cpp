/*
 * Opens the popups of a contract and turns the player's clicks into signals; it does not change
 * the contract itself. OpenPrompt looks at the state and leads either to the acceptance popup or
 * to the rewards, which a second signal can also request directly. The rewards are drawn by weight
 * from the first task's offers and become menu entries, whose clicks dispatch the chosen offer for
 * the controller to pay.
 */
#include "goals/contracts/ShortTermContractsMediator.h"

#include <algorithm>
#include <cmath>

#include "base/Log.h"
#include "base/Numbers.h"
#include "configuration/CargoTypeExtensions.h"
#include "gui/worldmap/WorldMapMenuProxy.h"
#include "states/SegmentTypeExtensions.h"

using enum ShortTermContractConfigType;

namespace {

// Return the key of the localized name, or a general key for types that contracts never demand.
std::string CargoTag(CargoType cargo) {
  // Relies on the order of the enum: a demanded cargo type has to lie between Red and Rose, ends
  // included.
  const bool isAsked = cargo >= CargoType::Red && cargo <= CargoType::Rose;
  return isAsked ? std::string(GetLocalizationTag(cargo)) : "Cargo_Type";
}
std::string TransportTag(SegmentType segment) {
  using enum SegmentType;
  const bool isAsked =
      segment == TruckLoadingArea || segment == TrainStation || segment == SeaPort || segment == Airport;
  return isAsked ? std::string(GetLocalizationTag(segment)) : "Segment_Type";
}

}  // namespace

void ShortTermContractsMediator::PostConstruct() {
  connections += openPrompt->Add([this] { OpenPrompt(); });
  connections += waitsForCollectReward->Add([this](QuestItem&) { OfferRewards(); });
}

void ShortTermContractsMediator::OpenPrompt() {
  // A running contract gets the same popup as an offered one; IsQuestRunning tells them apart.
  if (contracts->IsContractWaitingForAccept() || contracts->IsContractRunning())
    AskForAcceptance();
  else if (contracts->IsContractWaitingForCollectReward())
    OfferRewards();
}

void ShortTermContractsMediator::AskForAcceptance() {
  const auto context = std::make_shared<ShortTermContractContext>();
  context->Accept = [this] { accept->Dispatch(); };
  context->Decline = [this] { decline->Dispatch(); };
  context->Continue = [this] { LeadToCargo(); };
  context->RequiredAmount = contracts->GetRequiredAmount();
  context->cargoType = contracts->GetRequiredCargoType();
  context->segmentType = contracts->GetRequiredSegmentType();
  context->CargoLocaTag = CargoTag(context->cargoType);
  context->TransportLocaTag = TransportTag(context->segmentType);
  if (!FindCargoHere()) context->LocationLocaTag = TagOfLocationWithCargo();
  if (const auto* look = cargoLooks->GetConfiguration(context->cargoType, context->segmentType)) {
    context->CargoSprite = look->bodyHorizontal;
    context->CargoSpriteColor = look->color;
    context->CargoLogoSprite = look->logo;
  }
  context->QuestDeclineIsAllowed = configuration->GetValue(0, ShortTermContractAllowDecline, 1) == 1;
  context->IsQuestRunning = contracts->IsContractRunning();
  Open(context, "ShortTermContractAcceptPromptPopupMV");
}

bool ShortTermContractsMediator::HandlesCargo(const ISegment& segment) const {
  // Applies the conditions under which the demand was chosen: the segment is unlocked and so is
  // the cargo type.
  if (segment.GetSegmentType() != contracts->GetRequiredSegmentType() || segment.IsLocked()) return false;
  const std::vector<CargoType> cargos = segment.GetUnlockedCargoTypes();
  return std::find(cargos.begin(), cargos.end(), contracts->GetRequiredCargoType()) != cargos.end();
}

// Returns a segment on screen that handles the contract's cargo, or nullptr.
const ISegmentViewMediator* ShortTermContractsMediator::FindCargoHere() const {
  for (const ISegmentViewMediator* view : locations->ActiveViews())
    if (HandlesCargo(view->Segment())) return view;
  return nullptr;
}

// Returns the key of the location's name, or an empty text when the player handles the contract's cargo nowhere.
std::string ShortTermContractsMediator::TagOfLocationWithCargo() const {
  for (const ISegment* segment : query->Segments())
    if (HandlesCargo(*segment)) return std::string(GetLocalizationTag(WorldMapLocation(segment->LocationIndex())));
  return {};
}

// Moves the camera to a segment that handles the cargo. Opens the map when there is none at this location.
void ShortTermContractsMediator::LeadToCargo() {
  if (const ISegmentViewMediator* view = FindCargoHere()) return camera->ShowSegment(*view);
  openMap->Dispatch();
}

// ---- Rewards

void ShortTermContractsMediator::OfferRewards() {
  const QuestItem* contract = contracts->GetCurrentContractItem();
  const auto* definition = contract ? contract->Definition() : nullptr;
  // DrawRewards takes the first task definition without a check, so an empty list has to stop
  // here.
  if (!definition || definition->TaskDefinitions().empty())
    return LogError("ShortTermContractsMediator: TaskDefinitions must not be null!");

  const std::vector<OfferDefinition*> drawn = DrawRewards(*contract);
  if (drawn.empty()) return collect->Dispatch({});  // without rewards to choose from, the contract still has to end

  const auto context = std::make_shared<ShortTermContractRewardContext>();
  context->RequiredAmount = contracts->GetRequiredAmount();
  context->cargoType = std::string(ToName(contracts->GetRequiredCargoType()));
  context->segmentType = std::string(ToName(contracts->GetRequiredSegmentType()));
  std::vector<std::shared_ptr<ShortTermContractRewardMenuItemContext>> entries;
  for (OfferDefinition* offer : drawn) entries.push_back(MakeEntry(*offer));
  context->RewardItemCollection = std::move(entries);
  Open(context, "ShortTermContractRewardsPopupMV");
}

// Draws the rewards from which the player can choose. The time at which the contract was fulfilled decides the draw, so
// that the same rewards stand in the same places each time the player looks, even after a restart.
std::vector<OfferDefinition*> ShortTermContractsMediator::DrawRewards(const QuestItem& contract) const {
  // A generator of its own, so that draws elsewhere cannot shift the sequence. Changing the order
  // or the weights of the offers can still change the draw for the same contract.
  Random random(uint64_t(contract.yieldTime));
  std::vector<WeightedOffer> possible;
  // The size before each insertion equals the offer's position, so the third offer reads the
  // weight at index 2.
  for (OfferDefinition* offer : contract.Definition()->TaskDefinitions().front()->possibleRewardOffers)
    possible.push_back({offer, float(configuration->GetValue(int(possible.size()), ShortTermContractRewardWeight, 1))});
  return DrawByWeight(possible, RewardAmount, random);
}

std::shared_ptr<ShortTermContractRewardMenuItemContext> ShortTermContractsMediator::MakeEntry(OfferDefinition& offer) {
  // Needs at least one reward, which DrawByWeight ensures by leaving out offers without any.
  const RewardDefinition& reward = *offer.ExecutedRewards().front();
  auto entry = std::make_shared<ShortTermContractRewardMenuItemContext>();
  // Captures the definition itself rather than the list of drawn offers, which is gone when the
  // player clicks.
  entry->ExecuteOnAcceptClicked = [this, &offer] { collect->Dispatch({&offer}); };
  entry->RewardAmount = Truncate(double(reward.gainAmount));
  entry->RewardAssetName = offer.asset;
  entry->RewardLocaTag = reward.localizationTag;
  entry->IsSingleItem = reward.gainAmount == 1;
  auto* entity = dynamic_cast<EntityDefinition*>(reward.gainDefinition);
  entry->RewardIsBooster = entity && entity->GetEntityComponent<BoosterComponentDefinition>();
  if (entry->RewardIsBooster) entry->Definition = std::make_shared<BoosterDefinitionContext>(*entity);
  entry->RewardIsSC = reward.gainDefinition == &resources->SoftCurrency();
  if (!entry->RewardIsSC) return entry;
  // The gain amount is taken as seconds and converted into money on the same basis as when the
  // controller pays. The default argument lets one function serve both the updates and the first
  // direct call, which fills in the amount before any update comes.
  const auto follow = [this, &reward, &money = entry->RewardMoney](float = 0) {
    money =
        Truncate(double(rewards->PaidAmount(reward.gainAmount, resources->SoftCurrency(), GoalRewards::Time::Seconds)));
  };
  follow();
  entry->income = updates->Register(follow);
  return entry;
}

// Only one popup of a kind may be open: after a quick double tap, the second would ask about a contract that is already
// decided.
void ShortTermContractsMediator::Open(ContextPointer context, const char* name) {
  createPopup->Dispatch(PopupContextParameters(std::move(context), name, 1, true));
}

// ---- Drawing

namespace {

const BoosterComponentDefinition* BoosterOf(const RewardDefinition& reward) {
  const auto* entity = dynamic_cast<const EntityDefinition*>(reward.gainDefinition);
  return entity ? entity->GetEntityComponent<BoosterComponentDefinition>() : nullptr;
}

// Boosters with the same factor look the same to the player.
bool AreAlike(const RewardDefinition& one, const RewardDefinition& other) {
  const auto* booster = BoosterOf(one);
  const auto* otherBooster = BoosterOf(other);
  if (booster && otherBooster) return booster->boostFactor == otherBooster->boostFactor;
  return one.gainDefinition == other.gainDefinition;
}

// One common pair is enough: offers with rewards A, B and B, C share a reward.
bool ShareReward(const OfferDefinition& one, const OfferDefinition& other) {
  for (const RewardDefinition* reward : one.ExecutedRewards())
    for (const RewardDefinition* otherReward : other.ExecutedRewards())
      if (AreAlike(*reward, *otherReward)) return true;
  return false;
}

}  // namespace

// Draws up to the given amount of offers, without two that share a reward. Each draw rebuilds the
// pool, because a picked offer rules out itself and those like it. Returns fewer when the pool
// runs dry: two offers with the same reward yield one.
std::vector<OfferDefinition*> DrawByWeight(const std::vector<WeightedOffer>& offers, size_t amount, Random& random) {
  constexpr double most = 1e300;
  std::vector<OfferDefinition*> picked;
  double heaviest = 0;
  for (size_t draw = 0; draw < amount; ++draw) {
    std::vector<std::pair<const WeightedOffer*, double>> pool;
    double total = 0;
    for (const WeightedOffer& each : offers) {
      if (each.offer->ExecutedRewards().empty() || std::any_of(picked.begin(), picked.end(), [&](const auto* other) {
            return ShareReward(*each.offer, *other);
          }))
        continue;
      // After the first pick, the exponent favours heavy offers more. With a heaviest pick of 50
      // it is 1.5, so weights 100 and 4 become 1000 and 8. Negative weights count as 0, since a
      // power of them with a fractional exponent is not a number, and the cap keeps huge powers
      // finite.
      const double weight = std::clamp(std::pow(std::max(0., double(each.weight)), 1 + heaviest / 100), 0., most);
      pool.emplace_back(&each, weight);
      total = std::min(total + weight, most);
    }
    const auto drawn = double(random.Int(0, RoundHalfEven(total)));
    double sum = 0;
    // Walks along the running sum: with weights 1 and 3, a drawn 0 picks the first and 1 to 3 pick
    // the second. An offer of weight 0 leaves the sum unchanged and is never picked.
    for (const auto& [each, weight] : pool) {
      sum += weight;
      if (drawn >= sum) continue;
      picked.push_back(each->offer);
      // Keeps the configured weight, not the raised one, so the exponent does not compound from
      // draw to draw.
      heaviest = std::max(heaviest, double(each->weight));
      break;
    }
  }
  return picked;
}
