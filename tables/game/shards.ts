/** Shards of heroes: 30 of them summon the hero, and more of them give it stars. */
import type { Triple } from '#config/column/columns';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import { ItemType, UseType } from '#proxy/proto/PropProto';
import { chipCode, heroCode, Item, item } from './codes';
import { makeItem } from './makeItem';
import { roster } from './roster';
import { say, translations } from './say';

export const CHIPS_PER_HERO = 30;
/** The code of the shard that replaces those of any hero of a colour. */
export const universalChip = (color: ColorType): number => 30000600 + color;
const qualities = [
  [ColorType.EColorTypeWhite, say('白色', 'White')],
  [ColorType.EColorTypeGreen, say('绿色', 'Green')],
  [ColorType.EColorTypeBlue, say('蓝色', 'Blue')],
  [ColorType.EColorTypePurple, say('紫色', 'Purple')],
  [ColorType.EColorTypeOrange, say('橙色', 'Orange')],
  [ColorType.EColorTypeRed, say('红色', 'Red')],
  [ColorType.EColorTypeLegend, say('金色', 'Gold')],
] as const;
export const universalChips = qualities.map(([color, name]) =>
  makeItem(
    universalChip(color),
    'puzzle_piece',
    color,
    say(`${name}万能碎片`, `Universal Shard (${translations.get(name)})`),
    say('可代替同品质英雄的碎片', 'Replaces a shard of any hero of its colour'),
  ),
);

export const chips = roster.map((hero) =>
  makeItem(
    chipCode(hero.kind),
    hero.model.replaceAll('-', '_'),
    hero.color,
    say(`${hero.name}碎片`, `${hero.english} Shard`),
    say(
      `集齐${CHIPS_PER_HERO}个可合成英雄，也可用于升星`,
      `${CHIPS_PER_HERO} of them summon the hero. They also add stars`,
    ),
    {
      type: ItemType.EPropTypeChip,
      useType: UseType.Compound,
      maxUseOnce: 99,
      effect: {
        compoundNum: CHIPS_PER_HERO,
        pool: [[EntityType.EEntityTypeHero, heroCode(hero.kind, 1), 1]],
      },
    },
  ),
);
export const redShard = makeItem(
  Item.RedShard,
  'puzzle_piece',
  ColorType.EColorTypeRed,
  say('随机红色碎片', 'Random Red Shard'),
  say('打开后获得一个红色英雄的碎片', 'Becomes a shard of a random red hero'),
  {
    useType: UseType.Direct,
    maxUseOnce: 99,
    batchType: 1,
    type: ItemType.EPropTypeRandomBox,
    effect: roster
      .filter(({ color }) => color === ColorType.EColorTypeRed)
      .map(({ kind }): Triple => item(chipCode(kind), 1)),
  },
);
