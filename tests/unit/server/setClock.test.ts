import { beforeAll, beforeEach, expect, it } from 'vitest';
import { GuildDailyActNumRewardLO } from '#config/table/guild';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { MailType } from '#proxy/proto/MailProto';
import { clock } from '#runtime/Clock';
import { joinRun, turnOn } from '#server/game/activities/acts';
import { emptyPot, hangUpInfo } from '#server/game/adventure/pot';
import { adventureOf } from '#server/game/adventure/state';
import { seasonCosts } from '#server/game/arena/season';
import { entityKinds } from '#server/game/entities';
import { fishingOf } from '#server/game/fishing/angler';
import { tieOf, tieTo } from '#server/game/friendPets/ties';
import { canOf, changeCan } from '#server/game/friends/cans';
import { join } from '#server/game/guild/lives';
import { addActivity, type Guild, guildsOf, type Member } from '#server/game/guild/state';
import { atEnd, DAYS, lettersOf } from '#server/game/world/index';
import activities from '#server/modules/Activity';
import fishing from '#server/modules/Fishing';
import gashapon from '#server/modules/Gashapon';
import guild from '#server/modules/Guild';
import goldHand from '#server/modules/TouchGoldHand';
import { startTestWorld, type TestPlayer } from './testWorld';

/** A midnight in the servers' time zone. */
const MIDNIGHT = Date.UTC(2026, 0, 6, 16);
const MINUTE = 60_000;
const MONTH = 30 * 24 * 60 * MINUTE;

let anna: TestPlayer;
let home: Guild;
let ends = 0;

beforeAll(() => atEnd('SetClock', DAYS, () => ends++));
beforeEach(async () => {
  const testWorld = await startTestWorld(MIDNIGHT - 60 * MINUTE);
  anna = await testWorld.join('anna');
  adventureOf(anna.player).record = 100;
  [home] = guildsOf(anna.player);
  join(anna.player, home, anna.id);
  Object.assign(joinRun(anna.player, ActivityType.WholeLifeCard)?.own ?? {}, { buyDt: testWorld.world.now });
  ends = 0;
});

/** Claims all daily gifts at this time; returns how many of each the player got. */
async function takeAll(at: number) {
  clock.takeOver(at);
  const { player, id } = anna;
  const succeeds = (promise: Promise<unknown>) =>
    promise.then(
      () => 1,
      () => 0,
    );
  const [[type, ticket]] = seasonCosts();
  const tickets = () => entityKinds[type]?.count?.(player, ticket) ?? 0;
  const letters = () =>
    lettersOf(player, id).filter(({ kind }) => kind === MailType.EMailTypeWholeLifeCardReward).length;
  const before = { letters: letters(), tickets: tickets() };
  await anna.ask(activities, 'GetCommonActivityInfo', { code: ActivityType.WholeLifeCard });
  const { infos } = await anna.ask(gashapon, 'GetUserGashaponInfos');
  const isFree = [...infos].some(({ freeTimes }) => freeTimes > 0);
  if (isFree) await anna.ask(gashapon, 'MakeGashapon', { entryCode: 1 });
  const sign = await succeeds(anna.ask(guild, 'GuildDevote'));
  addActivity(home, home.members.at(-1) as Member, 1000, player.world.now);
  const [{ code }] = GuildDailyActNumRewardLO.store.getValues();
  const { info } = await anna.ask(goldHand, 'GetTouchGoldHandInfo');
  const times = info?.freeTimes ?? 0;
  if (times) await anna.ask(goldHand, 'TouchGold', { times });
  return {
    tickets: Number(tickets() > before.tickets),
    letter: letters() - before.letters,
    call: Number(isFree),
    sign,
    gift: await succeeds(anna.ask(guild, 'GetDailyActNumReward', { code })),
    gold: Number(times > 0),
  };
}

const allGifts = (times: number) => ({
  tickets: times,
  letter: times,
  call: times,
  sign: times,
  gift: times,
  gold: times,
});

it('each day brings its gifts once, however often the clock goes back over midnight', async () => {
  for (const times of [1, 0, 0]) {
    expect(await takeAll(MIDNIGHT - 10 * MINUTE)).toEqual(allGifts(times));
    expect(await takeAll(MIDNIGHT + 10 * MINUTE)).toEqual(allGifts(times));
  }
  expect(ends).toBe(1);
});

it('a clock that was a month ahead costs no gifts of the following days', async () => {
  for (const at of [0, MONTH]) expect(await takeAll(MIDNIGHT - 50 * MINUTE + at)).toEqual(allGifts(1));
  emptyPot(anna.player);
  for (const minutes of [40, 30]) {
    expect(await takeAll(MIDNIGHT - minutes * MINUTE)).toEqual(allGifts(0));
    hangUpInfo(anna.player);
  }
  ends = 0;
  expect(await takeAll(MIDNIGHT + 40 * MINUTE)).toEqual(allGifts(1));
  expect(ends).toBe(1);
  expect(emptyPot(anna.player)).not.toEqual([]);
});

it('waiting times that began while the clock was a month ahead end soon after it is corrected', async () => {
  const { player, id } = anna;
  const { world } = player;
  const start = clock.now();
  clock.takeOver(start + MONTH);
  const { now } = world;
  changeCan(world, id, { level: 1, upDt: now, holder: 7, openDt: now + 3600, totalDt: 3600 });
  tieTo(world, id, 7);
  Object.assign(fishingOf(player), { power: 0, recoverDt: now });
  for (const day of [0, 1, 3]) {
    clock.takeOver(start + day * 24 * 60 * MINUTE);
    await anna.ask(fishing, 'GetFishingSystemInfo');
    expect(canOf(world, id).upDt).toBeLessThan(now);
  }
  expect(fishingOf(player).power).toBeGreaterThan(0);
  expect(tieOf(world, id)?.master).not.toBe(7);
});

it('purchases in an activity are kept when the clock goes back, and each counts once', () => {
  const { player } = anna;
  const code = ActivityType.FirstRecharge;
  turnOn(player, code);
  const start = clock.now();
  for (const gift of [1, 2]) {
    clock.takeOver(start + (gift - 1) * MONTH);
    joinRun(player, code)?.buy(gift);
  }
  for (const [gift, other] of [
    [1, 2],
    [2, 1],
  ]) {
    clock.takeOver(start + (gift - 1) * MONTH);
    const act = joinRun(player, code);
    expect([act?.bought(gift), act?.bought(other)]).toEqual([1, 0]);
  }
});
