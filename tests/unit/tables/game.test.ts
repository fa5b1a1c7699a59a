import { mkdtempSync, readFileSync, rmSync, statSync, utimesSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, afterEach, describe, expect, it } from 'vitest';
import { figureFor, pictureFor } from '#assets/standin/rules';
import { pictureInName } from '#assets/standin/rules/names';
import { LangParser } from '#config/LangParser';
import type { TableClass } from '#config/row/Table';
import * as t from '#config/tables';
import { PROFESSION_CONFIG } from '#core/constant/ClientEnum';
import { Attr, HurtTargetType, SkillKind } from '#proxy/proto/BattleProto';
import { ColorType, EntityType, Feature } from '#proxy/proto/CommonProto';
import type { Costs } from '#rules/growth/costs';
import { gearAttributes, pieceLevelCosts } from '#rules/growth/equipment';
import { fightCap, heroAttributes } from '#rules/growth/heroAttributes';
import { heroLevelCosts } from '#rules/growth/heroLevels';
import { BinaryReader } from '#runtime/codec/BinaryReader';
import { QuickLZ } from '#runtime/codec/QuickLZ';
import { readJson } from '#runtime/readJson';
import { amountsOf } from '#server/game/entities';
import { faultsOf, readGame } from '#tables/check';
import { fight, teamAt } from '#tables/check/fight';
import { eager } from '#tables/check/habits';
import { obstacles } from '#tables/check/journey';
import { Traveller } from '#tables/check/Traveller';
import type { TableContent } from '#tables/format/TableContent';
import { heroCode, Item } from '#tables/game/codes';
import { incomeOf } from '#tables/game/income';
import { STAGES } from '#tables/game/stages';
import { english, main, preload } from '#tables/index';
import { writeTables } from '../../../tools/build/tables';
import { seededRandom } from '../server/seededRandom';

const HOUR = 60;

type Text = { source: string; translation: string };
const translations = new Map(
  english.flatMap(({ rows }) => rows as Text[]).map(({ source, translation }) => [source, translation]),
);

describe('the sample game', () => {
  it('has no faults', () => {
    readGame(main, preload);
    expect(faultsOf(translations)).toEqual([]);
  });

  it('has a help text for every "?" of the screens', () => {
    readGame(main, preload);
    const screens = import.meta.glob<string>('/src/module/**/*.ts', {
      query: '?raw',
      import: 'default',
      eager: true,
    });
    const asked = Object.values(screens).flatMap((code) =>
      [...code.matchAll(/openRules\([^;]*?Feature\.(\w+)/g)].map(([, name]) => name),
    );
    expect(asked.length).toBeGreaterThan(10);
    expect(asked.filter((name) => !t.ModuleHelpLO.get(Feature[name as keyof typeof Feature]))).toEqual([]);
  });

  it('lets three kinds of players through its first days without an obstacle', () => {
    readGame(main, preload);
    expect(obstacles(() => [1, 2, 3].map(seededRandom), 2)).toEqual([]);
  });

  it('makes gear worth raising: the pay of a stage brings at least half as much strength in gear as in levels, and not more', () => {
    readGame(main, preload);
    const player = new Traveller(eager, seededRandom(1));
    const ratios = [HOUR, 24 * HOUR, 7 * 24 * HOUR].map((minutes) => {
      player.playUntil(minutes);
      const paid = amountsOf(t.HangUpLO.get(player.best)?.passRewards);
      const num = (costs: Costs, item: Item) => costs.find(([, code]) => code === item)?.[2] ?? 0;
      let [byLevels, byGear] = [0, 0];
      for (const { code, level, section, pieces } of player.team.places) {
        const strength = (levels: number, gear: number) => {
          const worn = pieces.map((piece) => ({ ...piece, level: piece.level + gear }));
          return fightCap(heroAttributes({ code, level: level + levels, section }, gearAttributes(worn)));
        };
        const iron = pieces.reduce(
          (sum, piece) => sum + num(pieceLevelCosts(piece.code, piece.level), Item.Iron),
          0,
        );
        byLevels +=
          ((strength(1, 0) - strength(0, 0)) * num(paid, Item.Honey)) /
          num(heroLevelCosts(level), Item.Honey);
        byGear += ((strength(0, 1) - strength(0, 0)) * num(paid, Item.Iron)) / iron;
      }
      return byGear / byLevels;
    });
    expect(Math.min(...ratios)).toBeGreaterThan(0.5);
    expect(Math.max(...ratios)).toBeLessThan(1);
  });

  it('goes on paying every material up to the last stage', () => {
    const paid = (stage: number) => incomeOf(stage).map(([type, code]) => `${type} ${code}`);
    const stopped = Array.from({ length: STAGES - 1 }, (_, i) => i + 1).filter((stage) =>
      paid(stage).some((material) => !paid(stage + 1).includes(material)),
    );
    expect(stopped).toEqual([]);
  });

  it('has heroes of every race and profession, and of every quality in each race', () => {
    readGame(main, preload);
    const heroes = t.HeroLO.store.getValues().filter(({ isShow, initStar }) => isShow && initStar === 1);
    expect(heroes.length).toBeGreaterThanOrEqual(60);
    for (const race of [1, 2, 3, 4]) {
      const ofRace = heroes.filter((hero) => hero.race === race);
      expect(new Set(ofRace.map(({ profession }) => profession)).size).toBe(6);
      expect(new Set(ofRace.map(({ color }) => color)).size).toBe(ColorType.EColorTypeLegend);
    }
  });

  it('has tanks and mages that fight as players expect of their names', () => {
    readGame(main, preload);
    const roles = t.HeroHandbookLO.store.getValues().map(({ code }) => {
      const hero = t.HeroLO.get(code);
      const [effect = 0] = t.SkillBaseLO.get(hero?.actSkill ?? 0)?.skillEffect ?? [];
      const { type, hurtTarget } = t.SkillEffectLO.get(effect) ?? {};
      const attributes = new Map(readJson<[number, number][]>(hero?.baseAttr));
      return {
        name: PROFESSION_CONFIG[hero?.profession ?? 0].name,
        isTough: (attributes.get(Attr.Life) ?? 0) > 10 * (attributes.get(Attr.Atk) ?? 0),
        hurtsAll: type === SkillKind.Damage && hurtTarget === HurtTargetType.All,
      };
    });
    const names = (list: typeof roles) => [...new Set(list.map(({ name }) => name))];
    expect(names(roles.filter(({ isTough }) => isTough))).toEqual(['坦克']);
    expect(names(roles.filter(({ hurtsAll }) => hurtsAll))).toEqual(['法师']);
  });

  it('lets a tap do the damage that the summoner’s screens name, whatever the defence of an enemy', () => {
    readGame(main, preload);
    const [fighter] = teamAt(1);
    const enemy = { ...fighter, attributes: { [Attr.Life]: 10_000, [Attr.Defence]: 1_000_000 } };
    const { actions } = fight([], [enemy], 1, seededRandom(1), { damage: 1000, perAction: 1 });
    expect(actions).toBeLessThanOrEqual(11);
  });

  it('names pictures that exist, and portraits that match their models', () => {
    readGame(main, preload);
    const icons = [
      ...t.ItemLO.store.getValues(),
      ...t.HeroArtifactLO.store.getValues(),
      ...t.PropertyColorLO.store,
      ...t.ModuleOpenLO.store.getValues().map(({ pic: icon }) => ({ icon })),
    ];
    expect(icons.map(({ icon }) => icon).filter((icon) => !pictureInName(icon))).toEqual([]);
    const mismatched = t.HeroHandbookLO.store
      .getValues()
      .map(({ subType }) => t.AvatarLO.get(subType))
      .filter((look) => look && pictureFor(`shuzhi/${look.avatar}`) !== `icon/${figureFor(look.model)}`);
    expect(mismatched.map((look) => look?.name)).toEqual([]);
  });
});

/** Faults that the check has to find. Each comes from rows of one table that are changed or left out. */
const damages: [fault: string, table: TableClass, change: (row: never) => object | undefined][] = [
  ['HeroLO.avatarCode names 5', t.AvatarLO, (row: t.AvatarLO) => (row.code === 5 ? undefined : row)],
  // This hero is an enemy, whom players never get.
  [
    'which nothing gives',
    t.ShopLO,
    (row: t.ShopLO) => ({ ...row, costs: [[EntityType.EEntityTypeHero, heroCode(801, 1), 1]] }),
  ],
  [
    'comes where 7 should',
    t.HeroUpgradeCostsLO,
    (row: t.HeroUpgradeCostsLO) => (row.level === 7 ? undefined : row),
  ],
  ['has no translation', t.NameLO, (row: t.NameLO) => ({ ...row, noun: '无名氏' })],
  [
    'counts to 51, but says',
    t.TaskLO,
    (row: t.TaskLO) => (row.target?.[0] === 50 ? { ...row, target: [51] } : row),
  ],
  ['has no name', t.ShopLO, (row: t.ShopLO) => ({ ...row, name: '' })],
  ['which the list of jumps lacks', t.TaskLO, (row: t.TaskLO) => ({ ...row, jumpModule: Feature.Risk })],
  [
    'SecondAchievement, while',
    t.SecondAchievementLevelLO,
    (row: t.SecondAchievementLevelLO) => ({ ...row, exp: 50 }),
  ],
  [
    'lead to no further level',
    t.SecondAchievementLevelLO,
    (row: t.SecondAchievementLevelLO) => (row.level > 11 ? undefined : row),
  ],
  [
    'pages for the handbook',
    t.SummonerDestinyLO,
    (row: t.SummonerDestinyLO) => ({ ...row, costs: [[3, Item.BookPage, 6]] }),
  ],
  [
    'artifacts for the reform',
    t.MagicalSectionLO,
    (row: t.MagicalSectionLO) => ({ ...row, costs: [[ColorType.EColorTypePurple, 0, 4]] }),
  ],
  [
    'nothing gives EEntityTypeRune',
    t.HangUpLO,
    (row: t.HangUpLO) => (row.id >= 320 ? { ...row, rewards: [] } : row),
  ],
  [
    'for 50 fish, but only 42',
    t.FishingBoxUpgradeLO,
    (row: t.FishingBoxUpgradeLO) => ({ ...row, fishCfg: [[1, 50]] }),
  ],
  [
    'TouchGoldHand has 20 prices',
    t.PublicBuyCostLO,
    (row: t.PublicBuyCostLO) => (row.num > 20 ? undefined : row),
  ],
  [
    'stage 9 gives 1 of',
    t.HangUpLO,
    (row: t.HangUpLO) => (row.id === 9 ? { ...row, passRewards: [[1, 2, 1]] } : row),
  ],
  ['never opens', t.UnlockLO, (row: t.UnlockLO) => ({ ...row, condition: [15, 361] })],
];

describe('the check of the whole game', () => {
  it.each(damages)('finds: %s', (fault, table, change) => {
    const damaged = main.map((content): TableContent => {
      if (content.table !== table) return content;
      return { table, rows: content.rows.flatMap((row) => change(row as never) ?? []) };
    });
    readGame(damaged, preload);
    expect(faultsOf(translations).join('\n')).toContain(fault);
  });

  it('finds a stage that a player cannot pass', () => {
    const damaged = main.map((content): TableContent => {
      if (content.table !== t.CreepLO) return content;
      const rows = (content.rows as t.CreepLO[]).map((row) => ({
        ...row,
        // Some enemies have almost the highest number already.
        life: Math.min(2 ** 31 - 1, row.life * (row.level > 5 ? 90 : 1)),
      }));
      return { table: t.CreepLO, rows };
    });
    readGame(damaged, preload);
    expect(obstacles(() => [seededRandom(1)], 5).join('\n')).toMatch(
      /the casual player cannot pass stage \d+ /,
    );
  });
});

describe('the files', () => {
  const folder = mkdtempSync(join(tmpdir(), 'tables-'));
  afterAll(() => rmSync(folder, { recursive: true }));
  afterEach(() => LangParser.clear());
  const files = [
    'login/config/preload_config.bin',
    'login/config/lang_en.bin',
    'resources/config/config.bin',
  ];

  it('are where the client looks for them, and keep their time of change while their content stays', () => {
    writeTables(folder);
    const longAgo = new Date(2020, 1, 1);
    for (const file of files) utimesSync(join(folder, file), longAgo, longAgo);
    writeTables(folder);
    expect(files.map((file) => statSync(join(folder, file)).mtime)).toEqual(files.map(() => longAgo));
  });

  it('have the English texts', () => {
    const reader = new BinaryReader();
    reader.init(QuickLZ.decompress(readFileSync(join(folder, files[1]))));
    new LangParser().writeBinaryDataImmediately(reader);
    expect(LangParser.getConfig('蜂蜜')).toBe('Honey');
    expect(LangParser.getCode('${0}天${1}时')).toBe('${0} d ${1} h');
    expect(LangParser.getPrefab('确定')).toBe('OK');
  });
});
