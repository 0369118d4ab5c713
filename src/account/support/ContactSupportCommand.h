#pragma once
#include "configuration/ILocalizationController.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "profile/IProfileController.h"
#include "runtime/IAppController.h"

// Opens the player's mail program with a mail to the support that describes the device and the progress.
class ContactSupportCommand {
 public:
  static constexpr auto MailTitle = "Quillfen: Tollbrook! - Support Ticket";
  static constexpr size_t LongestBody = 8000;  // characters that every mail link can carry
  static constexpr auto TicketFile = "Profile/SupportTicket.txt";

  void Execute();

 private:
  std::string DescribeDevice() const;
  std::string SaveTicket(const std::string& body);

  Inject<IAppController> application;
  Inject<IProfileController> profile;
  Inject<ILocalizationController> localization;
  Inject<Settings> settings;
  Inject<Device> device;
  Inject<Files> files;
};
