/*
 * Checks the controllers that hand out names and skins for characters, both resolved from a
 * context that holds the game's own characters configuration. Names are judged by their text and
 * the gender asked for, and drawn at random. Skins carry state between calls: a drawn key counts
 * as taken once it is recorded, so the order of drawing, checking and recording matters.
 */
#include <gtest/gtest.h>

#include <set>

#include "base/Log.h"
#include "base/Random.h"
#include "engine/Assets.h"
#include "engine/Scene.h"
#include "playfield/CharactersConfig.h"
#include "playfield/ICharacterNameController.h"
#include "playfield/ICharacterSkinController.h"

namespace {

class Characters : public ::testing::Test {
 protected:
  Characters() {
    context.Bind<Scene>().ToValue(scene);
    context.Bind<Random>().ToValue(random);
    context.AddConfig<CharactersConfig>();
    names = context.Get<ICharacterNameController>();
    skins = context.Get<ICharacterSkinController>();
  }
  // The scene is built from the assets, so they are declared first. The controllers stand after
  // the context and are released before it.
  Assets assets{"assets"};
  Scene scene{assets};
  Random random{3};
  Context context;
  std::shared_ptr<ICharacterNameController> names;
  std::shared_ptr<ICharacterSkinController> skins;
};

TEST_F(Characters, KeepNamesThatExistForTheirGender) {
  struct Case {
    const char* name;
    Gender gender;
    bool isValid;
  };
  // For men the numbers 0 to 20 pass and 21 fails; for women 5 passes and 6 fails. Letters after
  // the number spoil it, while spaces and a plus sign around it are accepted.
  for (const Case& example : {Case{"driver_m20", Gender::Man, true},
                              {"driver_m21", Gender::Man, false},
                              {"driver_m0", Gender::Man, true},
                              {"driver_m-1", Gender::Man, false},
                              {"driver_m", Gender::Man, false},
                              {"driver_m5x", Gender::Man, false},
                              {"driver_m +5 ", Gender::Man, true},
                              {"driver_m5", Gender::Woman, false},
                              {"driver_f5", Gender::Woman, true},
                              {"driver_f6", Gender::Woman, false},
                              {"driver_f3", Gender::Man, false},
                              {"driver_m3", Gender::None, false},
                              {"", Gender::Man, false}})
    EXPECT_EQ(names->CheckIsNameValid(example.name, example.gender), example.isValid) << example.name;
  EXPECT_TRUE(names->CheckIsSurnameValid("driver_surname25"));
  EXPECT_FALSE(names->CheckIsSurnameValid("driver_surname26"));
  EXPECT_FALSE(names->CheckIsSurnameValid(" driver_surname25"));

  // With 1000 draws of each sort, it is practically certain that each possible name turns up, so
  // the size of the set tells how many there are.
  std::set<std::string> drawn;
  for (int i = 0; i < 1000; ++i)
    for (const std::string& name :
         {names->GetRandomMaleName(), names->GetRandomFemaleName(), names->GetRandomSurname()})
      drawn.insert(name);
  EXPECT_EQ(drawn.size(), 20u + 5 + 25);
  // Number 0 passes the check above, yet it isn't drawn.
  EXPECT_FALSE(drawn.contains("driver_m0"));
}

TEST_F(Characters, LookAlikeOnlyWhenAllSkinsAreTaken) {
  std::set<std::string> keys;
  std::string first;
  for (int i = 0; i < 25; ++i) {
    const std::string key = skins->GetNewKey();
    const CharacterSkinConfiguration* skin = skins->GetSkinConfig(key);
    // The next lines dereference the configuration, so the test has to stop here if there is none.
    ASSERT_TRUE(skin);
    EXPECT_NE(skin->gender, Gender::None);
    EXPECT_TRUE(assets.Find(skin->head, ".svg") && assets.Find(skin->body, ".svg")) << key;
    EXPECT_TRUE(skins->CheckKeyIsValid(key));
    if (first.empty()) first = key;
    skins->RecordKeyDesignation(key);
    // The first key is invalid from its own record on. The 25th record, at i = 24, leaves no free
    // skin, and then a taken key is valid again.
    EXPECT_EQ(skins->CheckKeyIsValid(first), i == 24);
    keys.insert(key);
  }
  EXPECT_EQ(keys.size(), 25u);
  for (int i = 0; i < 200; ++i) EXPECT_NE(skins->GetNewKey(), "skin25");
  // Even when taken skins may be used again, a key has to be a known one.
  EXPECT_FALSE(skins->CheckKeyIsValid("nobody"));
  EXPECT_EQ(skins->GetGender("nobody"), Gender::None);
}

}  // namespace
