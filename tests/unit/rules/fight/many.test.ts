import { beforeAll, expect, it } from 'vitest';
import type { TableClass } from '#config/row/Table';
import { HeroAwakeLO, HeroLO, HeroSectionLO } from '#config/table/heroes';
import { BuffLO, SkillBaseLO, SkillEffectLO } from '#config/table/skills';
import { SBattleEntity_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import {
  Attr,
  BattleCondition,
  BattleSide,
  BuffKind,
  HurtTargetType,
  NumberSource,
  SkillActionType,
  SkillKind,
  TargetType,
} from '#proxy/proto/BattleProto';
import {
  entityId,
  entityOf,
  Fight,
  type FighterSetup,
  fighterOf,
  heroFighter,
  recordOf,
} from '#rules/fight/index';
import { BufferUtils } from '#runtime/codec/wire/BufferUtils';
import { main } from '#tables/index';
import { fillTable } from '../../config/fillTable';
import { dice } from '../../server/dice';

const random = dice(11);
const below = (count: number) => Math.floor(random() * count);
const oneOf = <T>(list: readonly T[]): T => list[below(list.length)];
const any = (values: object) => oneOf(Object.values(values).filter((value) => typeof value === 'number'));

const WILD = 900_000;
const COUNT = 300;
const wild = Array.from({ length: COUNT }, (_, i) => WILD + i);
let heroes: HeroLO[];
let skills: number[];

/** The sample game, and skills that nobody would write: every kind of effect, target, buff and trigger. */
beforeAll(() => {
  const rowsOf = (table: object) =>
    main.filter((content) => content.table === table).flatMap(({ rows }) => rows);
  const known: TableClass[] = [HeroLO, HeroSectionLO, HeroAwakeLO];
  for (const table of known) fillTable(table, rowsOf(table));
  const effects = wild.map((id) => ({
    id,
    type: any(SkillKind),
    targetType: any(TargetType),
    hurtTarget: any(HurtTargetType),
    hurtTargetNum: below(6),
    source: any(NumberSource),
    ratio: below(60000),
    buffs: [oneOf(wild), oneOf(wild)],
    buffRate: below(10001),
  }));
  const buffs = wild.map((id) => ({
    id,
    type: any(BuffKind),
    gain: below(3),
    rounds: below(4),
    source: any(NumberSource),
    ratio: below(30000),
    overlay: below(4),
    layers: below(4),
    dispel: below(2),
  }));
  const bases = wild.map((id) => ({
    id,
    action: oneOf([SkillActionType.Action, SkillActionType.Passive, SkillActionType.Passive]),
    angerCost: 50 + below(100),
    skillEffect: [id, oneOf(wild)],
    tiggerCondition: [any(BattleCondition)],
    killRecover: below(50),
  }));
  fillTable(SkillEffectLO, [...rowsOf(SkillEffectLO), ...effects]);
  fillTable(BuffLO, [...rowsOf(BuffLO), ...buffs]);
  fillTable(SkillBaseLO, [...rowsOf(SkillBaseLO), ...bases]);
  heroes = HeroLO.store.getValues();
  skills = wild;
});

function anybody(id: number): FighterSetup {
  const hero = { code: oneOf(heroes).code, level: 1 + below(240), section: below(24) };
  const known = heroFighter(id, hero);
  const isOdd = random() < 0.5;
  return {
    ...known,
    skills: isOdd ? [...known.skills, oneOf(skills), oneOf(skills), oneOf(skills)] : known.skills,
    attributes: isOdd ? { ...known.attributes, [any(Attr)]: 10 ** below(18) } : known.attributes,
  };
}

const places = [BattleSide.EBattleSideAttack, BattleSide.EBattleSideDefence].flatMap((side) =>
  [1, 2, 3, 4, 5].map((place) => entityId(side, place)),
);

it('10,000 fights of anybody against anybody end, and every number stays within its bounds', () => {
  for (let seed = 0; seed < 10_000; seed++) {
    const fighters = places.filter(() => random() < 0.8).map(anybody);
    const fight = new Fight({ seed, maxRound: 1 + below(15), fighters });
    for (let step = fight.next(); step; step = fight.next()) {
      for (const { entityId, life, anger, shield, value } of step.results) {
        const { lifeMax = 0, angerMax = 0 } = fight.find(entityId) ?? {};
        const isSound = life >= 0 && life <= lifeMax && anger >= 0 && anger <= angerMax && shield >= 0;
        // Comparisons are quicker than expectations by far.
        if (!isSound || ![life, anger, shield, value].every(Number.isSafeInteger)) {
          expect.fail(`fight ${seed}: ${JSON.stringify({ entityId, life, anger, shield, value, lifeMax })}`);
        }
      }
    }
    if (!fight.result) expect.fail(`fight ${seed} has no result`);
  }
}, 60_000);

it('comes out the same for a client that knows the teams by their messages', () => {
  for (let seed = 0; seed < 50; seed++) {
    const entities = places.map((id) => {
      const hero = { code: oneOf(heroes).code, level: 1 + below(240), section: below(24) };
      return entityOf(heroFighter(id, hero));
    });
    const received = entities.map((entity) => {
      const bytes = BufferUtils.encode(entity, SBattleEntity_BattleDef_S2C).finish();
      return BufferUtils.decode(SBattleEntity_BattleDef_S2C, bytes);
    });
    const [server, client] = [entities, received].map(
      (list) => new Fight({ seed, maxRound: 15, fighters: list.map(fighterOf) }),
    );
    const record = recordOf(server);
    client.run();
    expect([client.result, client.totals()]).toEqual([
      record.result,
      record.entityResults.map((one) => ({ ...one })),
    ]);
  }
});
