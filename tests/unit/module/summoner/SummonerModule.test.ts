import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { SummonerDestinyLO } from '#config/table/player';
import { SkillBaseLO } from '#config/table/skills';
import { LostAnswers } from '#module/net/LostAnswers';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { summonerRequests } from '#module/summoner/summonerRequests';
import { Summoner_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { Dictionary } from '#runtime/Dictionary';
import { forgetSingles } from '#runtime/single';
import { fillTable, openStage } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

fillTable(SkillBaseLO, [
  { code: 101, subType: 1, level: 1 },
  { code: 102, subType: 1, level: 2 },
  { code: 201, subType: 2, level: 1 },
  { code: 301, subType: 0, level: 1 },
  { code: 302, subType: 0, level: 2 },
]);
fillTable(SummonerDestinyLO, [
  { code: 1, desSkill: '[101]' },
  { code: 2, desSkill: '[201]' },
  { code: 3, desSkill: '' },
  { code: 4, desSkill: '[102]' },
  { code: 5, desSkill: '[301]' },
  { code: 6, desSkill: '[302]' },
]);

const record = (values: object) => Object.assign(new Summoner_GameDef_S2C(), values);
const slots = (entries: readonly (readonly [number, number])[]) => {
  const map = new Dictionary<number, number>();
  for (const [slot, row] of entries) map.add(slot, row);
  return map;
};

let line: FakeLine;
beforeEach(() => {
  openStage();
  forgetSingles();
  line = new FakeLine();
});
afterEach(() => vi.restoreAllMocks());

it('a stronger skill of the same kind takes the slot, with a single request', () => {
  const info = record({ destinyLevel: 6, destinySlot: slots([[1, 1], [2, 2], [3, 5]]), clickAttack: 250 }); // biome-ignore format: a short table
  SummonerModule.Ins.updateSummonerInfo(info);
  expect([...SummonerModule.Ins.battleSkillMap]).toEqual([
    [1, 101],
    [2, 201],
    [3, 301],
  ]);
  // The request isn't repeated if the server keeps the old slots.
  SummonerModule.Ins.updateSummonerInfo(info);
  expect(line.sent.map(([name, message]) => [name, message])).toEqual([
    ['ChangeDestinyFormation', { formation: { 1: 4, 2: 2, 3: 5 } }],
  ]);
  expect(SummonerModule.Ins.clickAttack).toBe(250);
});

it('a stronger skill still takes the slot after a lost answer, of the page that taught it or of the change itself', () => {
  const corrections = () => line.requests('ChangeDestinyFormation').length;
  const reload = () => {
    SummonerModule.Ins.updateSummonerInfo(record({ destinyLevel: 4, destinySlot: slots([[1, 1]]) }));
    LostAnswers.Ins.onReloaded();
  };
  summonerRequests.activateDestiny(4);
  line.close();
  reload();
  expect(corrections()).toBe(1);
  line.close();
  reload();
  expect(corrections()).toBe(2);
});
