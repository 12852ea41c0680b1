/*
 * Feeds a text to expat in one go and passes elements and characters on to the caller's functions.
 * Expat may hand over characters in several pieces, so they gather in a Reading that the handlers
 * share, and each start or end of an element delivers them first. Before the parsing, number
 * entities that name no character become "?", since expat gives up at the first fault.
 */
#include "engine/text/Markup.h"

#include <expat.h>

#include <charconv>
#include <memory>
#include <utility>

#include "engine/text/Utf8.h"

namespace eng {
namespace {

struct Reading {
  const MarkupEvents& events;
  XML_Parser parser;
  std::string run;  // characters since the last element

  void deliverRun() {
    const std::string text = std::exchange(run, {});
    if (!text.empty() && events.characters) events.characters(text);
  }
};

void beginElement(void* data, const XML_Char* name, const XML_Char** pairs) {
  auto& reading = *static_cast<Reading*>(data);
  // Also without a begin function: the characters on both sides of an element must not merge.
  reading.deliverRun();
  if (!reading.events.begin) return;
  std::map<std::string, std::string> attributes;
  for (; *pairs; pairs += 2) attributes[pairs[0]] = pairs[1];
  reading.events.begin(name, attributes);
}

void endElement(void* data, const XML_Char* name) {
  auto& reading = *static_cast<Reading*>(data);
  reading.deliverRun();
  if (reading.events.end) reading.events.end(name);
}

void addCharacters(void* data, const XML_Char* text, int length) {
  static_cast<Reading*>(data)->run.append(text, static_cast<size_t>(length));
}

// Texts from players need no document types, and entities defined there can grow without end.
void refuseDocumentType(void* data, const XML_Char*, const XML_Char*, const XML_Char*, int) {
  // XML_FALSE means for good: XML_Parse then reports an error and parseMarkup answers false.
  XML_StopParser(static_cast<Reading*>(data)->parser, XML_FALSE);
}

bool isCharacter(uint32_t code) {
  if (code < 0x20) return code == '\t' || code == '\n' || code == '\r';
  return code < 0xd800 || (code >= 0xe000 && code < 0xfffe) || (code >= 0x10000 && code < 0x110000);
}

// How many bytes an entity like "&#1;" takes that names no character; 0 for all else. One of these
// would end the reading of a whole chat channel.
size_t lengthOfBadNumber(std::string_view text) {
  if (!text.starts_with("&#")) return 0;
  const bool hex = text.substr(2).starts_with('x');
  const char* const first = text.data() + (hex ? 3 : 2);
  const char* const last = text.data() + text.size();
  uint32_t code = 0;
  const auto [end, error] = std::from_chars(first, last, code, hex ? 16 : 10);
  // Without digits or the semicolon it is left for expat to judge.
  if (end == first || end == last || *end != ';') return 0;
  // A number too large for 32 bits is an error here, yet its digits have been passed over, so the
  // whole entity counts as bad.
  if (error == std::errc() && isCharacter(code)) return 0;
  return static_cast<size_t>(end + 1 - text.data());
}

std::string withSoundNumbers(std::string_view text) {
  std::string sound;
  sound.reserve(text.size());
  while (!text.empty()) {
    const size_t bad = lengthOfBadNumber(text);
    sound.push_back(bad ? '?' : text[0]);
    text.remove_prefix(bad ? bad : 1);
  }
  return sound;
}

}  // namespace

bool parseMarkup(std::string_view text, const MarkupEvents& events) {
  const std::unique_ptr<XML_ParserStruct, decltype(&XML_ParserFree)> parser(
      XML_ParserCreate("UTF-8"), &XML_ParserFree);
  if (!parser) return false;
  Reading reading{events, parser.get(), {}};
  XML_SetUserData(parser.get(), &reading);
  XML_SetElementHandler(parser.get(), beginElement, endElement);
  XML_SetCharacterDataHandler(parser.get(), addCharacters);
  XML_SetStartDoctypeDeclHandler(parser.get(), refuseDocumentType);
  const std::string clean = withSoundNumbers(cleanUtf8(text));
  // XML_TRUE marks the last piece, so an element left open is an error.
  const bool whole = XML_Parse(parser.get(), clean.data(), static_cast<int>(clean.size()),
                               XML_TRUE) == XML_STATUS_OK;
  // After a fault, characters read before it may still be waiting in the run.
  reading.deliverRun();
  return whole;
}

}  // namespace eng
