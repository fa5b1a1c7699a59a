import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Ending } from '#extension/socket/RequestGate';
import type { RequestFailure } from '#extension/socket/RequestWaiter';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { crystalRequests } from '#module/crystal_tower/crystalRequests';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import { friendRequests } from '#module/friend/friendRequests';
import { friendPetRequests } from '#module/friendPet/friendPetRequests';
import { earningsRequests } from '#module/hangup/earningsRequests';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { heroRequests as heroes } from '#module/hero/heroRequests';
import { toyRequests as toys } from '#module/hero_artifact/toyRequests';
import { skinRequests as skins } from '#module/hero_derma/skinRequests';
import { magicalRequests as magicals } from '#module/magical/magicalRequests';
import { playerRequests } from '#module/player/playerRequests';
import { summonerRequests as summoner } from '#module/summoner/summonerRequests';
import { forgetSingles } from '#runtime/single';
import { openStage } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

let line: FakeLine;

beforeEach(() => {
  openStage();
  forgetSingles();
  line = new FakeLine();
});
afterEach(() => vi.restoreAllMocks());

type Send = (end: Ending) => void;

/** Requests after a lost answer: for the hero's record, and for the items and the money that it may have cost. */
const [hero, bag, player] = ['GetHeroLastestInfo', 'GetPlayerItem', 'GetPlayerInfo'];
const cases: readonly (readonly [name: string, send: Send, refetched: readonly string[]])[] = [
  ['a level', (end) => heroes.levelUp('a', 1, end), [hero, bag, player]],
  ['a section', (end) => heroes.sectionUp('a', end), [hero, bag, player]],
  ['a star', (end) => heroes.starUp('a', end), [hero, bag, player]],
  ['an awakening', (end) => heroes.awake('a', end), [hero, bag, player]],
  ['a star point', (end) => heroes.claimPoint(1, end), [bag]],
  ['a star reward', (end) => heroes.claimScore(1, end), [bag]],
  ['chips for a hero', (end) => heroes.compound(1, end), [bag]],
  ['chips for others', (end) => heroes.exchangeChips(1, 1, end), [bag, player]],
  ['a hero’s new skin', (end) => skins.activate(1, end), []],
  ['a hero’s skin, put on', (end) => skins.putOn('s', 'a', end), []],
  ['a hero’s skin, taken off', (end) => skins.putDown('s', 'a', end), []],
  ['the summoner’s level', (end) => summoner.levelUp(1, end), ['GetSummonerInfo', bag, player]],
  ['the summoner’s section', (end) => summoner.sectionUp(end), ['GetSummonerInfo', bag, player]],
  ['a page of destiny', (end) => summoner.activateDestiny(1, end), ['GetSummonerInfo', bag]],
  ['a summoner’s skin', (end) => summoner.putOnSkin('s', end), ['GetSummonerDermaInfo']],
  ['a title', (end) => summoner.putOnTitle(1, end), ['GetTitleInfo']],
];

function fail(failure: RequestFailure): string[] {
  const [, , args] = line.sent[0];
  tellWaiters(args, (waiter) => waiter.fail(failure));
  return line.sent.slice(1).map(([name]) => name);
}

it.each(cases)(
  '%s: the caller hears of each failure once, and can send the request again',
  (_, send, refetched) => {
    const end = vi.fn();
    send(end);
    expect(fail({ reason: 'refused', err: 1 })).toEqual([]);
    line.sent.length = 0;
    send(end);
    expect(fail({ reason: 'timeout' })).toEqual(expect.arrayContaining([...refetched]));
    expect(end.mock.calls).toEqual([[{ reason: 'refused', err: 1 }], [{ reason: 'timeout' }]]);
  },
);

it.each([
  ['a hero’s levels', () => heroes.levelUp('a', 1)],
  ['a hero’s section', () => heroes.sectionUp('a')],
  ['a hero’s awakening', () => heroes.awake('a')],
  ['a hero’s point', () => heroes.claimPoint(1)],
  ['a star reward', () => heroes.claimScore(1)],
  ['chips for others', () => heroes.exchangeChips(1, 1)],
  ['a toy’s point', () => toys.claimPoint(1)],
  ['an artifact’s point', () => magicals.claimPoint(1, 0)],
  ['a hero’s new skin', () => skins.activate(1)],
  ['a skin’s point', () => skins.claimPoint(1)],
  ['the summoner’s levels', () => summoner.levelUp(1)],
  ['the summoner’s section', () => summoner.sectionUp()],
  ['a torch', () => earningsRequests.lightTorch(1)],
  ['the same crystals', () => crystalRequests.open(34200001, 10, () => {})],
  ['the reward of a section', () => HangUpModule.Ins.claimSectionReward(5)],
  ['tries to catch a pet', () => friendPetRequests.buyCatches(1)],
  ['stamina for cans', () => friendRequests.buyPower(1)],
  ['a new name', () => playerRequests.changeName('anna')],
])('%s: a double tap sends one request', (_, send) => {
  send();
  send();
  expect(line.sent).toHaveLength(1);
  fail({ reason: 'refused', err: 1 });
  // Some features load their data anew then.
  line.sent.length = 0;
  send();
  expect(line.sent).toHaveLength(1);
  tellWaiters(line.sent[0][2], (waiter) => waiter.reply({}));
});

it.each([
  ['slots of skills', () => summoner.arrangeSkills(new Map([[1, 9]])), 'GetSummonerInfo'],
  ['the team of a feature', () => BattleFormationModule.Ins.chooseTeam(3601, 1), 'GetBattleFormationInfo'],
] as const)('%s: after a lost answer the state is requested again', (_, send, refetched) => {
  send();
  expect(fail({ reason: 'timeout' })).toEqual([refetched]);
});
