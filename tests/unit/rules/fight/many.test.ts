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
import { seededRandom } from '../../server/seededRandom';

const random = seededRandom(11);
const below = (count: number) => Math.floor(random() * count);
const oneOf = <T>(list: readonly T[]): T => list[below(list.length)];
const any = (values: object) => oneOf(Object.values(values).filter((value) => typeof value === 'number'));

const FIRST_RANDOM_ID = 900_000;
const RANDOM_SKILLS = 300;
const randomIds = Array.from({ length: RANDOM_SKILLS }, (_, i) => FIRST_RANDOM_ID + i);
let heroes: HeroLO[];
let skills: number[];

/** Adds random skills to the sample game: with every kind of effect, target, buff and trigger. */
beforeAll(() => {
  const rowsOf = (table: object) =>
    main.filter((content) => content.table === table).flatMap(({ rows }) => rows);
  const known: TableClass[] = [HeroLO, HeroSectionLO, HeroAwakeLO];
  for (const table of known) fillTable(table, rowsOf(table));
  const effects = randomIds.map((id) => ({
    id,
    type: any(SkillKind),
    targetType: any(TargetType),
    hurtTarget: any(HurtTargetType),
    hurtTargetNum: below(6),
    source: any(NumberSource),
    ratio: below(60000),
    buffs: [oneOf(randomIds), oneOf(randomIds)],
    buffRate: below(10001),
  }));
  const buffs = randomIds.map((id) => ({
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
  const bases = randomIds.map((id) => ({
    id,
    action: oneOf([SkillActionType.Action, SkillActionType.Passive, SkillActionType.Passive]),
    angerCost: 50 + below(100),
    skillEffect: [id, oneOf(randomIds)],
    tiggerCondition: [any(BattleCondition)],
    killRecover: below(50),
  }));
  fillTable(SkillEffectLO, [...rowsOf(SkillEffectLO), ...effects]);
  fillTable(BuffLO, [...rowsOf(BuffLO), ...buffs]);
  fillTable(SkillBaseLO, [...rowsOf(SkillBaseLO), ...bases]);
  heroes = HeroLO.store.getValues();
  skills = randomIds;
});

function randomFighter(id: number): FighterSetup {
  const hero = { code: oneOf(heroes).code, level: 1 + below(240), section: below(24) };
  const known = heroFighter(id, hero);
  const hasRandomSkills = random() < 0.5;
  return {
    ...known,
    skills: hasRandomSkills ? [...known.skills, oneOf(skills), oneOf(skills), oneOf(skills)] : known.skills,
    attributes: hasRandomSkills ? { ...known.attributes, [any(Attr)]: 10 ** below(18) } : known.attributes,
  };
}

const places = [BattleSide.EBattleSideAttack, BattleSide.EBattleSideDefence].flatMap((side) =>
  [1, 2, 3, 4, 5].map((place) => entityId(side, place)),
);

it('10,000 random fights end, and every number stays within its bounds', () => {
  for (let seed = 0; seed < 10_000; seed++) {
    const fighters = places.filter(() => random() < 0.8).map(randomFighter);
    const fight = new Fight({ seed, maxRound: 1 + below(15), fighters });
    for (let step = fight.next(); step; step = fight.next()) {
      for (const { entityId, life, anger, shield, value } of step.results) {
        const { lifeMax = 0, angerMax = 0 } = fight.find(entityId) ?? {};
        const isSound = life >= 0 && life <= lifeMax && anger >= 0 && anger <= angerMax && shield >= 0;
        // Plain comparisons are much faster than `expect`.
        if (!isSound || ![life, anger, shield, value].every(Number.isSafeInteger)) {
          expect.fail(`fight ${seed}: ${JSON.stringify({ entityId, life, anger, shield, value, lifeMax })}`);
        }
      }
    }
    if (!fight.result) expect.fail(`fight ${seed} has no result`);
  }
});

it('a client that gets the teams as messages computes the same result', () => {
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
