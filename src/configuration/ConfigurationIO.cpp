/*
 * Keeps the sheets as separate files in one folder. Loading is all or nothing, while saving treats
 * each file on its own, so one that fails does not hold up the rest.
 */
#include "configuration/ConfigurationIO.h"

namespace {

const std::string folder = "Config";

std::string PathOf(const SheetFile& file) { return folder + "/" + file.name; }

}  // namespace

std::vector<SheetFile> ConfigurationIO::Load() const {
  std::vector<SheetFile> files;
  try {
    for (const std::string& name : disk->List(folder)) files.push_back({name, disk->Read(folder + "/" + name)});
  } catch (const Error& error) {
    // Sheets that were read before the error are dropped too, so a partial set is never returned.
    LogWarning("ConfigurationIO: The kept sheets are not used. " + error.Message());
    return {};
  }
  return files;
}

void ConfigurationIO::Save(const std::vector<SheetFile>& files) {
  try {
    disk->CreateFolder(folder);
  } catch (const Error& error) {
    ReportFailure(error, "Folder_Creation");
  }
  for (const SheetFile& file : files) {
    // The name becomes part of a path, so only plain names are accepted.
    if (!file.text || !Files::IsPlainName(file.name)) continue;
    try {
      // A file with unchanged text is not written again.
      if (disk->Read(PathOf(file)) != file.text) disk->ReplaceFile(PathOf(file), *file.text);
    } catch (const Error& error) {
      ReportFailure(error, "Save");
    }
  }
}

void ConfigurationIO::ReportFailure(const Error& error, std::string_view stage) {
  // A failed write gives Config_Cache_Error(Save), or Config_Cache_Error_Disk_Full(Save) when the
  // disk is full.
  const std::string_view event = error.IsDiskFull() ? "Config_Cache_Error_Disk_Full(" : "Config_Cache_Error(";
  AnalyticsEventReceiver->ReceiveEvent(std::string(event).append(stage) + ")");
}
