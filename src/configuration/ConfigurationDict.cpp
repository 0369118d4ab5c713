/*
 * Takes over the parsed sheets, from which the member initializers then build the tables.
 */
#include "configuration/ConfigurationDict.h"

ConfigurationDict::ConfigurationDict(ParsedConfiguration parsed) : sheets(std::move(parsed)) {}
