#include "account/support/ContactSupportCommand.h"

#include <fmt/format.h>

#include "base/Log.h"
#include "engine/Base64.h"
#include "engine/Formats.h"

void ContactSupportCommand::Execute() {
  if (settings->supportAddress.empty()) return LogWarning("ContactSupportCommand: There is no address to write to.");
  const std::string description = DescribeDevice();
  std::string body = description;
  if (const auto saved = profile->ReadProfileDataRaw()) body += "\nSupport key: \n" + ToBase64(*saved);
  if (body.size() > LongestBody) body = description + SaveTicket(body);
  application->MailTo(settings->supportAddress, MailTitle, body);
}

// Begins with empty lines, where the player can write.
std::string ContactSupportCommand::DescribeDevice() const {
  const int build = application->GetBuildNumber();
  return fmt::format(
      "\n\n\n-\n"
      "Version: {}{}\n"
      "Device model: {}\n"
      "Operating system: {}\n"
      "Screen resolution: {} with {}MB VRAM",
      device->version, build == -1 ? "" : fmt::format(".{}", build), device->model, device->operatingSystem,
      device->ScreenResolution(), device->graphicsMemoryMegabytes);
}

// Writes a text that is too long for a mail link into a file. Returns the request to attach it, or an empty text when
// the file can't be written.
std::string ContactSupportCommand::SaveTicket(const std::string& body) {
  try {
    files->ReplaceFile(TicketFile, body);
  } catch (const Error& error) {
    LogException("ContactSupportCommand", error);
    return {};
  }
  return "\n\n" + FillPlaces(localization->GetText("Support_AttachTicket"), {files->FullPath(TicketFile).string()});
}
