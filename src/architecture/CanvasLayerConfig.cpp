/*
 * Registers the components that canvases use, and binds a price formatter that passes each price
 * to FormatPrice together with the injected texts.
 */
#include "architecture/CanvasLayerConfig.h"

#include "architecture/IPriceFormatter.h"
#include "architecture/InputKeyEventWatcher.h"
#include "architecture/SafeArea.h"
#include "engine/CanvasConfig.h"
#include "engine/Formats.h"

namespace {

class ShortFormNotationPriceFormatter final : public IPriceFormatter {
 public:
  std::string Format(int64_t price) const override { return FormatPrice(price, *texts); }

 private:
  Inject<ITexts> texts;
};

}  // namespace

void CanvasLayerConfig::Configure(Context& context) {
  context.AddConfig<CanvasConfig>();
  RegisterComponents<InputKeyEventWatcher, SafeAreaManager, SafeAreaLayoutGroup, SafeAreaScaleLayoutRect>();
  // One formatter can serve all callers, since it keeps nothing from one price to the next.
  context.Bind<IPriceFormatter>().To<ShortFormNotationPriceFormatter>().AsSingleton().CrossContext();
}
