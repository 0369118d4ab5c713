#include "architecture/items/Resources.h"

#include <algorithm>

#include "base/Numbers.h"
#include "engine/Strings.h"

bool HasCategory(const std::vector<CategoryDefinition*>& categories, std::string_view name) {
  return std::any_of(categories.begin(), categories.end(),
                     [name](const CategoryDefinition* category) { return EqualsIgnoringCase(category->name, name); });
}

void ResourceItem::Increase(int64_t amount) {
  const ResourceDefinition& limits = *Definition();
  const int64_t added =
      amount > 0 ? std::min(amount, std::max<int64_t>(0, SubtractSaturating(limits.stockMaxLimit, stockAmount)))
                 : std::max(amount, std::min<int64_t>(0, SubtractSaturating(limits.stockMinLimit, stockAmount)));
  stockAmount += added;
  stockTotalIncreasedAmount = AddSaturating(stockTotalIncreasedAmount, added);
  stockPeakAmount = std::max(stockPeakAmount, stockAmount);
}

int64_t ResourceItem::Decrease(int64_t amount) {
  const int64_t least = std::max<int64_t>(0, Definition()->stockMinLimit);
  const int64_t taken = std::min(amount, std::max<int64_t>(0, SubtractSaturating(stockAmount, least)));
  stockAmount -= taken;
  stockTotalDecreasedAmount = AddSaturating(stockTotalDecreasedAmount, taken);
  return taken;
}
