#include "engine/CanvasConfig.h"

#include "engine/Canvas.h"
#include "engine/CanvasEffects.h"
#include "engine/ContextHolder.h"
#include "engine/Controls.h"
#include "engine/LayoutGroups.h"
#include "engine/PictureNames.h"
#include "engine/ScrollView.h"

void CanvasConfig::Configure(Context& context) {
  RegisterComponents<Canvas, LayoutRect, ContextHolder, VerticalGroup, HorizontalGroup, GridGroup, FlowGroup,
                     ScrollView, ResetScrollViewOnActivate, ScrollToEntry, Image, Panel, HitArea, Text, Button, Toggle,
                     Bar, TextField, CanvasGroup, Repeater, PopIn, Pulse, LayoutRectDimensionSetter,
                     LayoutRectAfterFrameCountSetter>();
  context.Bind<PictureBorders>().To<PictureBorders>().AsSingleton().CrossContext();
  context.Bind<StringToSpriteConfigurationCollection>()
      .To<StringToSpriteConfigurationCollection>()
      .AsSingleton()
      .CrossContext();
}
