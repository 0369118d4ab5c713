/*
 * Checks an address, escapes it and hands it to the desktop through a child process. An address
 * must pass the list of accepted beginnings before it is escaped, and a headless run stops after
 * that with a log line. The result only tells whether the program could be started, since nobody
 * looks at how it ends.
 */
#include "engine/Links.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <thread>

#include "base/Log.h"
#include "engine/Strings.h"

namespace {

constexpr std::string_view accepted[] = {"https://", "http://", "mailto:"};

// Escapes blanks, quotes and other characters that are not allowed in addresses, so that no other program can misread
// them.
std::string Cleaned(std::string_view address) {
  // The percent sign is kept, so an address that already contains "%20" is not escaped a second
  // time.
  constexpr std::string_view punctuation = "-_.~:/?#[]@!$&()*+,;=%";
  std::string cleaned;
  for (char c : address) cleaned += punctuation.find(c) == punctuation.npos ? EscapeUrl({&c, 1}) : std::string(1, c);
  return cleaned;
}

}  // namespace

std::string LinkWithoutLetter(std::string_view address) {
  constexpr std::string_view mail = "mailto:";
  // A mail link loses everything from its '?', so "mailto:NAME?subject=Hi" becomes "mailto:NAME".
  // Without a '?', find() returns npos and substr() keeps the whole address.
  const bool isMail = EqualsIgnoringCase(address.substr(0, mail.size()), mail);
  return std::string(isMail ? address.substr(0, address.find('?')) : address);
}

std::string MailLink(std::string_view recipient, std::string_view subject, std::string_view body) {
  return "mailto:" + std::string(recipient) + "?subject=" + EscapeUrl(subject) + "&body=" + EscapeUrl(body);
}

bool Links::Open(std::string_view address) {
  const bool known = std::any_of(std::begin(accepted), std::end(accepted), [address](std::string_view start) {
    return EqualsIgnoringCase(address.substr(0, start.size()), start) && address.size() > start.size();
  });
  if (!known) {
    LogWarning("Links: this is no address to open: '" + std::string(address) + "'");
    return false;
  }
  std::string argument = Cleaned(address);
  if (headless) {
    LogInformation("Links: would open " + LinkWithoutLetter(argument));
    return true;
  }
  // The program is started without a shell, so the address is always a single argument.
  std::string program = "xdg-open";
  char* const arguments[] = {program.data(), argument.data(), nullptr};
  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  // The child inherits only the standard streams; descriptors from 3 upwards are closed in it.
  posix_spawn_file_actions_addclosefrom_np(&actions, STDERR_FILENO + 1);
  pid_t child = 0;
  const int error = posix_spawnp(&child, program.c_str(), &actions, nullptr, arguments, environ);
  posix_spawn_file_actions_destroy(&actions);
  // posix_spawnp() returns the error code itself and doesn't report it through errno.
  if (error != 0) {
    LogWarning(std::string("Links: no program opens addresses: ") + std::strerror(error));
    return false;
  }
  // An ended child stays a zombie until someone waits for it. The detached thread does that, so
  // the caller doesn't block.
  std::thread([child] { waitpid(child, nullptr, 0); }).detach();
  return true;
}
