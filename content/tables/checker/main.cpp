// check_tables SCHEMAS TABLES [RESOURCES]: follows the references between the tables in the folder
// TABLES and, with RESOURCES, to the files of the game.
#include <iostream>

#include "content/tables/checker/References.h"

int main(int count, char** arguments) {
  if (count != 3 && count != 4) {
    std::cerr << "usage: check_tables SCHEMAS TABLES [RESOURCES]\n";
    return 2;
  }
  try {
    const std::filesystem::path texts = arguments[2];
    Tables tables(arguments[1], texts);
    std::optional<std::filesystem::path> resources;
    if (count == 4) resources = arguments[3];
    const auto complaints = References(texts / "references").check(tables, resources);
    for (const std::string& complaint : complaints) std::cerr << complaint << "\n";
    return complaints.empty() ? 0 : 1;
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
}
