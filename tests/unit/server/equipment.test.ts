import '#server/modules/Bag';
import '#server/modules/Equip';
import '#server/modules/Hero';
import '#server/modules/PlayerInfo';
import { beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import { EntityType } from '#proxy/proto/CommonProto';
import { entityKinds, give } from '#server/game/entities';
import { piecesOf } from '#server/game/gear/pieces';
import { advancePiece, raiseAllPieces, raisePiece, resetPieces } from '#server/game/gear/raisePieces';
import { heroesOf, summonerOf } from '#server/game/heroes/state';
import { updateStrength } from '#server/game/heroes/strength';
import type { Player } from '#server/game/Player';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';

const [MONEY, GOLD, ITEM] = [1, 2, 3];
const MATERIALS = [3, 4, 29, 42].map((number) => 30_000_000 + number);

beforeAll(() => readGame(main, preload));

let player: Player;
const stock = () => [
  entityKinds[EntityType.EEntityTypeMoney]?.count?.(player, GOLD),
  ...MATERIALS.map((code) => entityKinds[EntityType.EEntityTypeItem]?.count?.(player, code)),
];
const levels = (hero = 'a') => piecesOf(player, hero).map(({ level, section }) => [level, section]);

beforeEach(() => {
  player = { role: { parts: {}, level: 200 }, world: { now: 0, log() {} }, push() {} } as unknown as Player;
  const [first, second] = HeroLO.store.getValues().filter(({ isShow }) => isShow);
  heroesOf(player).heroes.push(
    { uuid: 'a', code: first.code, level: 1, section: 0, pos: 1 },
    { uuid: 'b', code: second.code, level: 1, section: 0, pos: 2 },
  );
  summonerOf(player).level = 30;
  give(player, [...MATERIALS.map((code) => [ITEM, code, 1e6] as const), [MONEY, GOLD, 1e9]]);
  updateStrength(player);
});

describe('equipment', () => {
  it('makes the team stronger, and a reset returns all materials', () => {
    const before = { stock: stock(), levels: levels(), strength: player.role.fightCap };
    raisePiece(player, 'a_e1', 19);
    const sharper = player.role.fightCap;
    expect(sharper).toBeGreaterThan(before.strength);
    // Advancing includes the first level of the new section.
    advancePiece(player, 'a_e1');
    raisePiece(player, 'a_e1', 2);
    raiseAllPieces(player, 'a');
    expect(levels()).toEqual(Array(4).fill([30, 2]));
    expect(levels('b')).toEqual(before.levels);
    expect(player.role.fightCap).toBeGreaterThan(sharper);
    resetPieces(player, 'a');
    expect({ stock: stock(), levels: levels(), strength: player.role.fightCap }).toEqual(before);
  });

  it('a refused step takes nothing', () => {
    const before = stock();
    const refused = [
      () => raisePiece(player, 'a_e1', 0),
      () => raisePiece(player, 'a_e1', 20),
      () => raisePiece(player, 'a_e9', 1),
      () => raisePiece(player, 'c_e1', 1),
      () => advancePiece(player, 'a_e1'),
      () => resetPieces(player, 'a'),
      () => raiseAllPieces(player, 'c'),
    ];
    for (const step of refused) expect(step).toThrow();
    expect(stock()).toEqual(before);
  });
});
