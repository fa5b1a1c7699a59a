import { afterEach, describe, expect, it, vi } from 'vitest';
import { HeroArtifactLO, RuneLO } from '#config/table/gear';
import { HeroLO } from '#config/table/heroes';
import { ItemLO, PropertyColorLO } from '#config/table/items';
import { MagicalLO } from '#config/table/magicals';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { Node } from '#engine/scene/Node';
import { EntityType } from '#proxy/proto/CommonProto';
import { List } from '#runtime/List';

afterEach(() => vi.restoreAllMocks());

describe('attribute values', () => {
  it.each([
    // id, stored value, text, number, number of a fishing attribute
    [1, 950, '9.5', 9, 950],
    [1, 115, '1.15', 1, 115],
    [500, 12345, '123.45', 123, 12345],
    [501, 2550, '25.5%', 25.5, 25.5],
    [1000, 1, '0.01%', 0.01, 0.01],
    [1001, 100, '1', 1, 100],
    [1501, 10000, '100%', 100, 100],
    [600, 0, '0%', 0, 0],
    [1, -5, '0', 0, 0],
    [1, undefined, '0', 0, 0],
  ])('attribute %d with %s', (id, value, text, number, fishing) => {
    expect([
      GeneralConfig.getAttrValueStr(id, value),
      GeneralConfig.getAttrValue(id, value),
      GeneralConfig.getFishingAttrValue(id, value),
    ]).toEqual([text, number, fishing]);
  });

  it('adds lists up and multiplies them', () => {
    const sum = GeneralConfig.AttrAddAttr(
      [
        [3, 1],
        [1, 5],
        [1, 100],
      ],
      List.of([2, 7], [1, 15]),
    );
    expect([...sum]).toEqual([
      [1, 115],
      [2, 7],
      [3, 1],
    ]);
    expect([...GeneralConfig.AttrMutilAttr(sum, 0.5)]).toEqual([
      [1, 57],
      [2, 3],
      [3, 0],
    ]);
    expect([
      ...GeneralConfig.AttrMutilAttr(
        [
          [2, 7],
          [1, 100],
        ],
        [
          [1, 1500],
          [1, 5000],
        ],
      ),
    ]).toEqual([
      [2, 7],
      [1, 115],
      [1, 150],
    ]);
  });
});

it('adds rewards up without changing its arguments', () => {
  const a = [[1, 2, 100]];
  const b = [
    [1, 2, 50],
    [3, 4, 1],
    [3, 4, 1],
  ];
  expect([...GeneralConfig.rewardsAdd(a, b)]).toEqual([
    [1, 2, 150],
    [3, 4, 2],
  ]);
  expect([a, b[1]]).toEqual([[[1, 2, 100]], [3, 4, 1]]);
});

describe('the row of an entity', () => {
  const tables = { ItemLO, HeroLO, HeroArtifactLO, RuneLO, MagicalLO };

  it.each([
    [undefined, 30000116, 'ItemLO 30000116'],
    [EntityType.EEntityTypeItem, 7, 'ItemLO 7'],
    [EntityType.EEntityTypeHero, 7, 'HeroLO 7'],
    [EntityType.EEntityTypeHeroArtifact, 7, 'HeroArtifactLO 7'],
    [EntityType.EEntityTypeRune, 7, 'RuneLO 7'],
    [EntityType.EEntityTypeMagical, 7, 'MagicalLO 7'],
    [EntityType.EEntityTypeEquip, 7, undefined],
    [undefined, 5, 'money'],
    [0, 5, 'money'],
    [EntityType.EEntityTypeExp, 5, 'experience'],
    [EntityType.EEntityTypeExp, 6, ' 配置不存在 t_property_color code:6'],
    [EntityType.EEntityTypeItem, 0, undefined],
    [undefined, undefined, undefined],
  ])('of type %s and code %s', (type, code, name) => {
    for (const [table, { prototype }] of Object.entries(tables)) {
      const get = (key: number) => Object.create(prototype, { name: { value: `${table} ${key}` } });
      vi.spyOn(tables[table as 'ItemLO'], 'get').mockImplementation(get);
    }
    const rows = [
      { type: EntityType.EEntityTypeExp, code: 5, name: 'experience' },
      { type: EntityType.EEntityTypeMoney, code: 5, name: 'money' },
    ];
    vi.spyOn(PropertyColorLO, 'store', 'get').mockReturnValue(
      List.from(rows as unknown as PropertyColorLO[]),
    );
    vi.spyOn(console, 'error').mockReturnValue();
    expect(GeneralConfig.getEntityConfigByCode(type, code)?.name).toBe(name);
  });
});

it.each([
  [0, 'star/common_img_xingxing', 0],
  [7, 'star/common_img_xxzi', 2],
  [10, 'star/common_img_xxzi', 5],
  [40, 'star/common_img_dxxhong', 5],
  [41, 'star/common_img_xingxing', 1],
])('%d stars', (stars, image, num) => {
  expect(GeneralConfig.getHeroStarInfo(stars)).toEqual({ src: `resources/ui/common/${image}`, num });
});

it('gives the badges of hero tiers, and none beyond them', () => {
  vi.spyOn(HeroLO, 'get').mockImplementation((code) => (code < 9 ? ({ tier: code } as never) : undefined));
  const badges = [0, 1, 2, 3, 4, 5, 9].map((code) => GeneralConfig.getHeroTierTag(code).split('_').at(-1));
  expect(badges).toEqual(['chuanshuo', 'jingying', 'jingying', 'xiyou', 'xiyou', '', '']);
});

it.each([
  ['above the element', 400, 400 + 50 + 150 + 10],
  ['below the top of the screen', 1100, 1280 - 150 - 100],
])('puts the detail panel %s', (_, y, centre) => {
  const canvas = new Node('canvas');
  canvas.setAnchor(0, 0);
  canvas.setSize(720, 1280);
  const view = new Node('view');
  view.setPosition(360, 640);
  const panel = new Node('panel');
  panel.setSize(500, 300);
  canvas.addChild(view).addChild(panel);
  GeneralConfig.setItemDetailViewPos({ x: 100, y, z: 100, w: 100 }, panel);
  expect(panel.toWorld()).toEqual({ x: 360, y: centre });
});
