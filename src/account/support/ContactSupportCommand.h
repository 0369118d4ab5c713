#pragma once
#include "configuration/ILocalizationController.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "profile/IProfileController.h"
#include "runtime/IAppController.h"

// Opens the player's mail program with a letter that tells the support about his device and his progress.
class ContactSupportCommand {
 public:
  static constexpr auto MailTitle = "Quillfen: Tollbrook! - Support Ticket";
  static constexpr size_t LongestBody = 8000;  // characters that mail links are sure to carry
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
