import { expect, test } from 'vitest';
import { iconFamilies } from '#assets/standin/icons';
import { effectFor, figureFor, pictureFor, wordsFor } from '#assets/standin/rules';
import {
  HERO_RACE_CONFIG,
  HERO_TIER_IMG_TAG,
  ITEM_COLOR_2_FRAME,
  ITEM_COLOR_2_FRAME_PLUS,
  PROFESSION_CONFIG,
  rankMapToImg,
  SHOP_ITEM_BG_FRAME_COLOR,
} from '#core/constant/display';

test.each([
  // By its exact name, in any folder
  ['resources/ui/common/btn/common_btn_lanse', 'kit/btn_blue'],
  ['resources/ui/common/btn/common_btn_gou.png', 'kit/tick'],
  ['guild_war/ui/ui_atlas/gj_img_lanta', 'thing/tower_blue'],
  // One of a series
  ['resources/ui/common/attr/icon_attribute_bjl_01', 'icon/collision'],
  ['resources/ui/common/attr2/vob__icon_shuxing_sm', 'icon/red-heart'],
  ['chat/ui/emoji/bq_icon_expression000', 'icon/grinning-face'],
  // A baked picture by its own name
  ['kit/panel', 'kit/panel'],
  ['resources/kit/panel', 'kit/panel'],
  // Named in plain words: the longest run of them counts, then the last
  ['shuzhi/item_gem_stone_2', 'icon/gem-stone'],
  ['shuzhi/goldCoin', 'icon/coin'],
  ['shuzhi/hero_tiger', 'icon/tiger-face'],
  ['shuzhi/equip_helmet_3', 'icon/military-helmet'],
  // Only the kind of picture is known
  ['fishing/ui/dy_img_somewhere', 'kit/card'],
  ['activity/ui/71/ui/sdj_bg_tyt', 'scene/snow'],
  // Unknown: the caller shows a plain plate
  ['shuzhi/', undefined],
  ['constructor', undefined],
  ['login/unheard', undefined],
])('%s shows %s', (path, frame) => {
  expect(pictureFor(path)).toBe(frame);
});

test('a name without meaning always takes the same picture, from a fitting family', () => {
  const codes = Array.from({ length: 40 }, (_, i) => `${1000 + i}`);
  const skills = codes.map((code) => pictureFor(`shuzhi/skill/${code}`));
  expect(skills).toEqual(codes.map((code) => pictureFor(`shuzhi/skill/${code}`)));
  expect(new Set(skills).size).toBeGreaterThan(15);
  expect(iconFamilies.magic.map((name) => `icon/${name}`)).toEqual(expect.arrayContaining(skills));
});

test('pictures that tell things apart in the client look different', () => {
  const sets = [
    ITEM_COLOR_2_FRAME.slice(1),
    ITEM_COLOR_2_FRAME_PLUS.slice(1),
    Object.values(SHOP_ITEM_BG_FRAME_COLOR),
    HERO_RACE_CONFIG.slice(1).map((race) => race.raceIcon),
    PROFESSION_CONFIG.slice(1).map((profession) => profession.icon),
    PROFESSION_CONFIG.slice(1).map((profession) => profession.tabIcon),
    HERO_TIER_IMG_TAG,
    Object.values(rankMapToImg),
  ];
  for (const paths of sets) {
    const shown = paths.map((path) => wordsFor(path!)?.text ?? pictureFor(path!));
    expect(shown, paths.join()).not.toContain(undefined);
    expect(new Set(shown).size, paths.join()).toBe(paths.length);
  }
  // A quality has one colour in both looks of the cell.
  expect(ITEM_COLOR_2_FRAME.map(pictureFor)).toEqual(ITEM_COLOR_2_FRAME_PLUS.map(pictureFor));
});

test('a model and its portrait show the same figure', () => {
  for (const model of ['AK_07', 'XB_03', 'hero_tiger', 'unicorn'])
    expect(pictureFor(`shuzhi/${model}`)).toBe(`icon/${figureFor(`model/${model}/${model}.json`)}`);
  expect(iconFamilies.creeps).toContain(figureFor('model/XB_07/XB_07'));
});

test('effects: a written title, a figure of a screen, and a glow for the unknown', () => {
  const path = 'battle/spine/ui_tiaozhanchenggong_01/ui_tiaozhanchenggong_01';
  expect(effectFor(path)).toMatchObject({ motion: 'title', words: { text: '挑战成功' } });
  expect(effectFor('shop/spine/shangdian_01/shangdian_01')).toEqual({ motion: 'figure' });
  expect(effectFor('activity/ui/1/spine/new_thing').motion).toBe('glow');
});
