import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Ending } from '#extension/socket/RequestGate';
import type { RequestFailure } from '#extension/socket/RequestWaiter';
import { failAll, tellWaiters } from '#extension/socket/RequestWaiter';
import { crystalRequests } from '#module/crystal_tower/crystalRequests';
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

const cases: readonly (readonly [name: string, send: Send])[] = [
  ['a level', (end) => heroes.levelUp('a', 1, end)],
  ['a section', (end) => heroes.sectionUp('a', end)],
  ['a star', (end) => heroes.starUp('a', end)],
  ['an awakening', (end) => heroes.awake('a', end)],
  ['a star point', (end) => heroes.claimPoint(1, end)],
  ['a star reward', (end) => heroes.claimScore(1, end)],
  ['chips for a hero', (end) => heroes.compound(1, end)],
  ['chips for others', (end) => heroes.exchangeChips(1, 1, end)],
  ['a hero’s new skin', (end) => skins.activate(1, end)],
  ['a hero’s skin, put on', (end) => skins.putOn('s', 'a', end)],
  ['a hero’s skin, taken off', (end) => skins.putDown('s', 'a', end)],
  ['the summoner’s level', (end) => summoner.levelUp(1, end)],
  ['the summoner’s section', (end) => summoner.sectionUp(end)],
  ['a page of destiny', (end) => summoner.activateDestiny(1, end)],
  ['a summoner’s skin', (end) => summoner.putOnSkin('s', end)],
  ['a title', (end) => summoner.putOnTitle(1, end)],
];

const fail = (failure: RequestFailure) => failAll(line.sent[0][2], failure);

it.each(cases)('%s: the caller hears of each failure once, and can send the request again', (_, send) => {
  const end = vi.fn();
  const failures: RequestFailure[] = [{ reason: 'refused', err: 1 }, { reason: 'timeout' }];
  for (const failure of failures) {
    line.sent.length = 0;
    send(end);
    fail(failure);
  }
  expect(end.mock.calls).toEqual(failures.map((failure) => [failure]));
});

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
  ['a new name', () => playerRequests.changeName('anna', () => true)],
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
  ['heroes', (code: number) => heroes.claimPoint(code)],
  ['toys', (code: number) => toys.claimPoint(code)],
  ['artifacts', (code: number) => magicals.claimPoint(code, 0)],
  ['hero skins', (code: number) => skins.claimPoint(code)],
  ['summoner skins', (code: number) => summoner.claimSkinPoint(code)],
])('the handbook’s points for several %s can be claimed without a pause', (_, claim) => {
  for (const code of [1, 2, 1]) claim(code);
  expect(line.sent).toHaveLength(2);
});
