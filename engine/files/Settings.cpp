/*
 * Holds settings as text in a map that is filled from a JSON file on first use. Getters and
 * setters go through values(), which does that reading; flush() writes the whole map back, and
 * drop() forgets it so that the file is read again. Booleans and integers are stored as text, too.
 */
#include "engine/files/Settings.h"

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <charconv>
#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Json.h"

namespace eng {
namespace {

std::string settingsFile() { return files().writablePath() + "settings.json"; }

// The next flush writes a new file. The old one, if any, is kept for whoever can mend it by hand.
void keepUnreadable() {
  std::error_code failed;
  std::string kept;
  int number = 0;
  // Takes the first free number: with settings-broken-1.json there, the file becomes
  // settings-broken-2.json.
  do {
    kept = files().writablePath() + "settings-broken-" + std::to_string(++number) + ".json";
  } while (std::filesystem::exists(kept, failed));
  // Also fails when there was no settings file at all, as on a first start, and then nothing is
  // logged.
  std::filesystem::rename(settingsFile(), kept, failed);
  if (failed) return;
  log("[engine]the settings cannot be read and start afresh; the old ones are in %s", kept.c_str());
}

}  // namespace

// A file that is missing, broken or forbidden counts as empty.
std::map<std::string, std::string, std::less<>>& Settings::values() const {
  // Marked as read before the attempt, so a file that fails is not tried again until drop().
  if (std::exchange(m_read, true)) return m_values;
  const rapidjson::Document document = json::parse(files().read(settingsFile()).value_or(""));
  if (document.HasParseError() || !document.IsObject()) {
    keepUnreadable();
    return m_values;
  }
  for (const auto& [key, value] : document.GetObject()) {
    if (value.IsString()) m_values[key.GetString()] = value.GetString();
  }
  return m_values;
}

bool Settings::getBool(std::string_view key, bool absent) const {
  return getInt(key, absent ? 1 : 0) != 0;
}

int Settings::getInt(std::string_view key, int absent) const {
  const auto found = values().find(key);
  if (found == m_values.end()) return absent;
  int value = absent;
  const std::string& text = found->second;
  // Leaves the value alone when no number starts the text or it does not fit an int, so "abc"
  // gives the fallback; "12px" gives 12.
  std::from_chars(text.data(), text.data() + text.size(), value);
  return value;
}

std::string Settings::getText(std::string_view key, std::string_view absent) const {
  const auto found = values().find(key);
  return std::string(found == m_values.end() ? absent : found->second);
}

void Settings::setBool(std::string_view key, bool value) { setInt(key, value ? 1 : 0); }
void Settings::setInt(std::string_view key, int value) { setText(key, std::to_string(value)); }
void Settings::setText(std::string_view key, std::string_view value) {
  // Loads the file first, so that a later flush does not lose the settings that were not touched.
  values().insert_or_assign(std::string(key), std::string(value));
}

void Settings::flush() {
  rapidjson::StringBuffer text;
  rapidjson::Writer<rapidjson::StringBuffer> writer(text);
  writer.StartObject();
  for (const auto& [key, value] : values()) {
    writer.Key(key.data(), static_cast<rapidjson::SizeType>(key.size()));
    writer.String(value.data(), static_cast<rapidjson::SizeType>(value.size()));
  }
  writer.EndObject();

  // Moved into place when whole: a crash or a full disk leaves the old settings.
  const std::string unfinished = settingsFile() + ".new";
  std::ofstream file(unfinished, std::ios::binary);
  file.write(text.GetString(), static_cast<std::streamsize>(text.GetSize()));
  // Closed before the check, because buffered bytes may fail to reach the disk just now.
  file.close();
  std::error_code failed;
  if (file) std::filesystem::rename(unfinished, settingsFile(), failed);
  if (!file || failed)
    logOnce("[engine]the settings cannot be written to %s", settingsFile().c_str());
}

void Settings::drop() {
  // Changes since the last flush are lost.
  m_values.clear();
  m_read = false;
}

Settings& settings() {
  static auto* const instance = new Settings;
  return *instance;
}

}  // namespace eng
