#include "engine/Binding.h"

#include <algorithm>
#include <cctype>
#include <unordered_map>

#include "engine/Curve.h"
#include "engine/Formats.h"
#include "engine/ITexts.h"
#include "engine/PictureNames.h"
#include "engine/Strings.h"

namespace {

// Removes the text up to the next separator from `rest`, and returns it without blanks around it.
std::string_view Cut(std::string_view& rest, char separator) {
  const auto end = std::min(rest.find(separator), rest.size());
  const std::string_view part = Trimmed(rest.substr(0, end));
  rest.remove_prefix(std::min(end + 1, rest.size()));
  return part;
}

bool Has(std::string_view argument, std::string_view word) { return argument.find(word) != argument.npos; }

// Reads the argument of the converters for time, such as "2 nodays plain".
TimeStyle TimeStyleOf(std::string_view argument) {
  TimeStyle style;
  style.units = argument.empty() || !std::isdigit(argument.front()) ? 2 : argument.front() - '0';
  style.days = !Has(argument, "nodays");
  style.twoDigits = !Has(argument, "plain");
  return style;
}

std::string_view Pick(const Value& value, std::string_view choices) {
  while (!choices.empty()) {
    std::string_view choice = Cut(choices, ',');
    const std::string_view name = Cut(choice, '=');
    if (name.empty() || Matches(value, name)) return Trimmed(choice);
  }
  return {};
}

Value Whole(const Value& value) {
  if (const auto* number = std::get_if<int64_t>(&value)) return FormatWhole(*number);
  return FormatWhole(ToNumber(value));
}

int64_t Amount(const Value& value) {
  int64_t amount = 0;
  FromValue(value, amount);
  return amount;
}

std::vector<std::string> MagnitudeSuffixes(const ITexts& texts) {
  std::vector<std::string> suffixes{""};
  for (int exponent = 3; exponent <= 18; exponent += 3)
    suffixes.push_back(texts.GetText("PriceFormat_1E" + std::to_string(exponent)));
  return suffixes;
}

using Convert = Value (*)(const Value& value, std::string_view argument, const BindingServices& services);
struct Converter {
  std::string_view name;
  Convert convert;
};

constexpr Converter converters[] = {
    {"price",  // 123.46K; "price short" is 1,235K instead of 1,234.56K
     [](const Value& v, std::string_view length, const BindingServices& s) -> Value {
       return length == "short" ? FormatShortPrice(Amount(v), *s.texts) : FormatPrice(Amount(v), *s.texts);
     }},
    {"cash",  // 123K; "cash up" rounds up
     [](const Value& v, std::string_view up, const BindingServices& s) -> Value {
       return FormatCash(Amount(v), MagnitudeSuffixes(*s.texts), up == "up");
     }},
    {"number",  // 1,234
     [](const Value& v, std::string_view, const BindingServices&) { return Whole(v); }},
    {"decimal",  // 1,234.50; "decimal 1" has one digit
     [](const Value& v, std::string_view digits, const BindingServices&) -> Value {
       return FormatDecimal(ToNumber(v), digits.empty() ? 2 : digits.front() - '0');
     }},
    {"percent",  // 12%
     [](const Value& v, std::string_view, const BindingServices&) -> Value { return FormatPercent(ToNumber(v)); }},
    {"times",  // "times 60" multiplies by 60
     [](const Value& v, std::string_view factor, const BindingServices&) -> Value {
       return ToNumber(v) * ToNumber(std::string(factor));
     }},
    {"curve",  // "curve PATH": the value on the curve asset at that path
     [](const Value& v, std::string_view path, const BindingServices& s) -> Value {
       const auto curve = LoadCurveConfig(*s.templates, path);
       return curve ? curve->Evaluate(float(ToNumber(v))) : ToNumber(v);
     }},
    {"clock",  // 01:05; "clock 3 nodays plain" has three units, no days, and 1 in place of 01
     [](const Value& v, std::string_view style, const BindingServices&) -> Value {
       return FormatClock(float(ToNumber(v)), TimeStyleOf(style));
     }},
    {"duration",  // 1h 5s; takes the same styles as clock
     [](const Value& v, std::string_view style, const BindingServices& s) -> Value {
       return FormatDuration(float(ToNumber(v)), TimeStyleOf(style), *s.texts);
     }},
    {"hours",  // 02:30
     [](const Value& v, std::string_view, const BindingServices&) -> Value {
       return FormatHoursAndMinutes(ToNumber(v));
     }},
    {"pick",  // "pick 1=Truck, 2=Train, =Ship"
     [](const Value& v, std::string_view choices, const BindingServices&) -> Value {
       return std::string(Pick(v, choices));
     }},
    {"line",  // "line KEY, OTHER": the line with this number of a localized list, or another localized text
     [](const Value& v, std::string_view keys, const BindingServices& s) -> Value {
       const std::string lines = s.texts->GetText(Cut(keys, ','));
       return LineAt(lines, Amount(v), s.texts->GetText(Trimmed(keys)));
     }},
    {"sprite",  // the picture for the asset name of a definition
     [](const Value& v, std::string_view, const BindingServices& s) -> Value {
       const std::string key = TextOf(v);
       return key.empty() ? key : std::string(s.sprites->GetSprite(key));
     }},
    {"hexadecimal",  // FF8000
     [](const Value& v, std::string_view, const BindingServices&) -> Value {
       const auto* color = std::get_if<Color>(&v);
       return color ? FormatHexadecimal(*color) : std::string();
     }},
};

const Converter* FindConverter(std::string_view name) {
  const auto found =
      std::find_if(std::begin(converters), std::end(converters), [name](const Converter& c) { return c.name == name; });
  return found == std::end(converters) ? nullptr : found;
}

}  // namespace

// The parsed form of an expression, shared by all attributes with the same text.
struct Expression {
  struct Chain;
  // A member or a text, possibly compared with another value.
  struct Test {
    bool negated = false;
    int path = -1;  // -1: the text of `key`
    std::string key;
    char compared = 0;  // '=', '!' or '>'
    std::string with;
  };
  struct Conversion {
    const Converter* converter = nullptr;  // null: fills the places {0}, {1} ... of a text
    bool localized = false;
    std::string argument;
    std::vector<Chain> places;
  };
  struct Chain {
    std::vector<std::vector<Test>> tests;  // joined by "or"; the tests of each inner list by "and"
    std::vector<Conversion> conversions;
  };
  struct Part {
    std::string text;
    std::vector<Chain> chain;  // one element, or empty for plain text
  };
  struct Name {
    std::string path;
    bool optional = false;
  };
  std::vector<Part> parts;
  std::vector<Name> names;
};

namespace {

class Parser {
 public:
  explicit Parser(std::string_view text) : rest(text) {}

  std::shared_ptr<const Expression> Parse() {
    auto expression = std::make_shared<Expression>();
    result = expression.get();
    while (!rest.empty() && fine) {
      const auto open = std::min(rest.find('{'), rest.size());
      if (open > 0) result->parts.push_back({std::string(rest.substr(0, open)), {}});
      rest.remove_prefix(open);
      if (rest.empty()) break;
      rest.remove_prefix(1);
      Expression::Part part;
      part.chain.push_back(ParseChain());
      if (!Take('}')) fine = false;
      result->parts.push_back(std::move(part));
    }
    return fine ? expression : nullptr;
  }

 private:
  void SkipSpaces() {
    while (rest.starts_with(' ')) rest.remove_prefix(1);
  }
  bool Take(char c) {
    SkipSpaces();
    if (!rest.starts_with(c)) return false;
    rest.remove_prefix(1);
    return true;
  }
  std::string_view TakeWord() {
    SkipSpaces();
    size_t end = 0;
    while (end < rest.size() && (std::isalnum(uint8_t(rest[end])) || rest[end] == '_' || rest[end] == '.')) ++end;
    const std::string_view word = rest.substr(0, end);
    rest.remove_prefix(end);
    return word;
  }
  bool TakeWord(std::string_view wanted) {
    const std::string_view before = rest;
    if (TakeWord() == wanted) return true;
    rest = before;
    return false;
  }

  Expression::Chain ParseChain() {
    Expression::Chain chain;
    if (Take('@')) {
      chain.tests = {{Expression::Test{.key = std::string(TakeWord())}}};
      chain.conversions.push_back(ParsePlaces(true));
    } else {
      do {
        chain.tests.emplace_back();
        do chain.tests.back().push_back(ParseTest());
        while (TakeWord("and"));
      } while (TakeWord("or"));
    }
    while (Take('|')) chain.conversions.push_back(ParseConversion());
    return chain;
  }

  Expression::Test ParseTest() {
    Expression::Test test;
    test.negated = Take('!');
    const std::string_view path = TakeWord();
    if (path.empty()) fine = false;
    if (!path.empty() && std::isdigit(uint8_t(path.front()))) {
      test.key = path;
      return test;
    }
    test.path = AddName(path, Take('?'));
    if (Take('='))
      test.compared = '=';
    else if (Take('>'))
      test.compared = '>';
    else if (rest.starts_with("!=")) {
      rest.remove_prefix(2);
      test.compared = '!';
    }
    if (test.compared) test.with = TakeWord();
    return test;
  }

  Expression::Conversion ParseConversion() {
    const std::string_view name = TakeWord();
    if (name == "localized" || name == "fill") return ParsePlaces(name == "localized");
    Expression::Conversion conversion{FindConverter(name)};
    if (!conversion.converter) fine = false;
    const bool takesList = name == "pick" || name == "line";  // for other converters, a comma ends the argument
    const auto end = std::min(rest.find_first_of(takesList ? "|}" : ",|}"), rest.size());
    conversion.argument = Trimmed(rest.substr(0, end));
    rest.remove_prefix(end);
    return conversion;
  }

  // Parses the values for the places {0}, {1} ... of a text.
  Expression::Conversion ParsePlaces(bool localized) {
    Expression::Conversion conversion{.localized = localized};
    SkipSpaces();
    if (rest.starts_with('}') || rest.starts_with('|') || rest.starts_with(',')) return conversion;
    do conversion.places.push_back(ParseChain());
    while (fine && Take(','));
    return conversion;
  }

  int AddName(std::string_view path, bool optional) {
    auto& names = result->names;
    const auto known = std::find_if(names.begin(), names.end(), [path](const auto& name) { return name.path == path; });
    if (known != names.end()) return int(known - names.begin());
    names.push_back({std::string(path), optional});
    return int(names.size()) - 1;
  }

  std::string_view rest;
  Expression* result = nullptr;
  bool fine = true;
};

// Each text is parsed only once: every screen and every entry of a list binds the same few hundred texts.
std::shared_ptr<const Expression> ParseOnce(std::string_view text) {
  static std::unordered_map<std::string, std::shared_ptr<const Expression>> known;
  auto [entry, isNew] = known.try_emplace(std::string(text));
  if (isNew) entry->second = Parser(text).Parse();
  return entry->second;
}

// Returns the innermost scope that knows the first name of a path, or nullptr.
const NameScope* FindScope(const Scopes& scopes, std::string_view path) {
  const std::string_view first = path.substr(0, path.find('.'));
  for (auto scope = scopes.rbegin(); scope != scopes.rend(); ++scope)
    if (scope->context && !scope->IsGone() && scope->context->Find(first)) return &*scope;
  return nullptr;
}

}  // namespace

struct Binding::Path {
  const Expression::Name* name = nullptr;
  NameScope root;
  Bindable* end = nullptr;           // null while a nested context is missing
  std::vector<Connection> watching;  // connections to all members along the path
  std::vector<ContextPointer> kept;
};

namespace {

// Computes the value of an expression from the members that were found.
struct Reader {
  const std::function<Value(int path)>& read;
  const BindingServices& services;

  Value operator()(const Expression::Test& test) const {
    if (test.path < 0) return test.key;
    Value value = read(test.path);
    if (test.compared == '=') value = Matches(value, test.with);
    if (test.compared == '!') value = !Matches(value, test.with);
    if (test.compared == '>') value = ToNumber(value) > ToNumber(test.with);
    return test.negated ? Value(!IsTrue(value)) : value;
  }

  Value operator()(const Expression::Chain& chain) const {
    Value value;
    if (chain.tests.size() == 1 && chain.tests[0].size() == 1)
      value = (*this)(chain.tests[0][0]);
    else
      value = std::any_of(chain.tests.begin(), chain.tests.end(), [this](const auto& all) {
        return std::all_of(all.begin(), all.end(), [this](const auto& test) { return IsTrue((*this)(test)); });
      });
    for (const auto& conversion : chain.conversions)
      value = conversion.converter ? conversion.converter->convert(value, conversion.argument, services)
                                   : Filled(TextOf(value), conversion);
    return value;
  }

  Value Filled(std::string text, const Expression::Conversion& conversion) const {
    if (conversion.localized) text = services.texts->GetText(text);
    if (conversion.places.empty()) return text;
    std::vector<std::string> values;
    for (const auto& place : conversion.places) values.push_back(TextOf((*this)(place)));
    return FillPlaces(text, values);
  }
};

}  // namespace

std::unique_ptr<Binding> Binding::Make(std::string_view text, Owner& owner, void* member, Apply apply) {
  auto expression = ParseOnce(text);
  if (!expression) return nullptr;
  return std::unique_ptr<Binding>(new Binding(std::move(expression), owner, member, apply));
}

Binding::Binding(std::shared_ptr<const Expression> parsed, Owner& owning, void* bound, Apply applying)
    : expression(std::move(parsed)), owner(owning), member(bound), apply(applying) {}

Binding::~Binding() = default;

void Binding::Attach(const Scopes& scopes, const BindingServices& given) {
  services = given;
  std::vector<std::unique_ptr<Path>> former =
      std::exchange(paths, {});  // keeps the former contexts alive until the new ones are read
  attaching = true;
  for (const Expression::Name& name : expression->names) {
    Path& path = *paths.emplace_back(std::make_unique<Path>());
    path.name = &name;
    if (const NameScope* scope = FindScope(scopes, name.path)) {
      path.root = *scope;
      Follow(path);
    } else if (!name.optional) {
      owner.UnknownName(name.path);
    }
  }
  attaching = false;
  Evaluate();
}

void Binding::Detach() { paths.clear(); }

void Binding::Refresh() {
  if (paths.size() == expression->names.size() && services.texts) Evaluate();
}

// Finds the member at the end of a path. Called again whenever a nested context on the way is replaced.
void Binding::Follow(Path& path) {
  const std::vector<ContextPointer> former = std::exchange(path.kept, {});
  path.watching.clear();
  path.end = nullptr;
  BindingContext* context = path.root.context.get();
  for (std::string_view rest = path.name->path; context;) {
    const std::string_view name = Cut(rest, '.');
    Bindable* found = context->Find(name);
    if (!found) {
      if (!path.name->optional) owner.UnknownName(path.name->path);
      break;
    }
    if (rest.empty()) {
      path.end = found;
      path.watching.push_back(found->Changed.Add([this] { Evaluate(); }));
      break;
    }
    path.watching.push_back(found->Changed.Add([this, &path] {
      Follow(path);
      Evaluate();
    }));
    Value nested = found->Read();
    auto* next = std::get_if<ContextPointer>(&nested);
    context = next ? next->get() : nullptr;
    if (context) path.kept.push_back(std::move(*next));
  }
}

void Binding::Evaluate() {
  if (attaching) return;
  const std::function<Value(int)> read = [this](int path) {
    const Bindable* end = paths[size_t(path)]->end;
    return end ? end->Read() : Value();
  };
  const Reader reader{read, services};
  const auto& parts = expression->parts;
  Value value;
  if (parts.size() == 1 && !parts[0].chain.empty()) {
    value = reader(parts[0].chain[0]);
  } else {
    std::string text;
    for (const auto& part : parts) text += part.chain.empty() ? part.text : TextOf(reader(part.chain[0]));
    value = std::move(text);
  }
  // A changed list is still the same pointer, so it always counts as changed.
  if (apply(member, value) == Applied::Changed || std::holds_alternative<const BindableList*>(value))
    owner.MemberChanged(member);
}

void Binding::Write(const Value& entered) const {
  const auto& parts = expression->parts;
  if (parts.size() != 1 || parts[0].chain.empty() || paths.size() != 1 || !paths[0]->end) return;
  const Expression::Chain& chain = parts[0].chain[0];
  const Expression::Test& test = chain.tests[0][0];
  if (chain.conversions.empty() && !test.compared)
    paths[0]->end->Write(test.negated ? Value(!IsTrue(entered)) : entered);
}

bool Commands::Parse(std::string_view text) {
  paths.clear();
  while (!text.empty()) {
    const std::string_view before = Cut(text, '{');
    const auto end = text.find('}');
    if (!before.empty() || end == text.npos) return false;
    paths.emplace_back(Trimmed(text.substr(0, end)));
    text = Trimmed(text.substr(end + 1));
  }
  return true;
}

void Commands::Attach(const Scopes& found, Binding::Owner& owner) {
  scopes = found;
  for (const std::string& path : paths)
    if (!FindScope(scopes, path)) owner.UnknownName(path);
}

void Commands::Invoke() const {
  const std::vector<std::string> called = paths;
  const Scopes known = scopes;
  bool isHandled = called.empty();
  for (const std::string& path : called) {
    const NameScope* scope = FindScope(known, path);
    ContextPointer context = scope ? scope->context : nullptr;
    for (std::string_view rest = path; context;) {
      const std::string_view name = Cut(rest, '.');
      Bindable* member = context->Find(name);
      if (member && rest.empty()) isHandled |= member->Invoke();
      if (!member || rest.empty()) break;
      ContextPointer next;
      FromValue(member->Read(), next);
      context = std::move(next);
    }
  }
  if (!isHandled) LogError("Binding: a control does nothing, because nobody handles {" + called.front() + "}.");
}
