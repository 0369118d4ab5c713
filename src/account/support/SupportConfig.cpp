/*
 * Ties the three support signals to the commands that handle them, and binds the mediator as a
 * singleton, so that one request context and one update hook serve the whole context.
 */
#include "account/support/SupportConfig.h"

#include "account/support/ContactSupportCommand.h"
#include "account/support/RedeemSupportCodeCommand.h"
#include "account/support/SupportCodeMediator.h"
#include "profile/AuthenticationSignals.h"

void SupportConfig::Configure(Context& context) {
  context.Bind<SupportCodeMediator>().To<SupportCodeMediator>().AsSingleton();
  context.OnSignal<RedeemSupportCodeSignal>().Run<RedeemSupportCodeCommand>();
  context.OnSignal<SupportCodeGrantedSignal>().Run<BookSupportCodeCommand>();
  context.OnSignal<ContactSupportSignal>().Run<ContactSupportCommand>();
}
