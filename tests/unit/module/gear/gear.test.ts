import { beforeEach, expect, it, vi } from 'vitest';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { gear } from '#module/gear/gear';
import { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';

const toy = (uuid: string, heroUuid = '', num = 1) =>
  Object.assign(new HeroArtifact_GameDef_S2C(), { uuid, code: 1, heroUuid, num });
const wornBy = (...heroes: string[]) => heroes.map((hero) => gear.toy.worn(hero)?.uuid);

beforeEach(() => {
  gear.toy.replace([toy('bear', 'a'), toy('ball', 'b')]);
});

it.each([
  ['one way', [toy('ball', 'a'), toy('bear', 'b')]],
  ['the other way', [toy('bear', 'b'), toy('ball', 'a')]],
])('two heroes exchange what they wear, with the records in %s', (_, records) => {
  for (const record of records) gear.toy.put(record);
  expect(wornBy('a', 'b')).toEqual(['ball', 'bear']);
  expect(gear.toy.free).toEqual([]);
});

it('a piece that was spent while a hero wore it leaves that hero, and never what was put on since', () => {
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  gear.toy.put(toy('bear', 'a', 0));
  expect(gear.toy.canWear('a')).toBe(false);
  gear.toy.put(toy('doll'));
  expect(gear.toy.canWear('a')).toBe(true);
  gear.toy.put(toy('doll', 'a'));
  gear.toy.put(toy('bear', 'a', 0));
  expect(wornBy('a', 'b')).toEqual(['doll', 'ball']);
});
