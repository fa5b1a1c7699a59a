import { cpSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { beforeAll, beforeEach, expect, it, onTestFinished } from 'vitest';
import { GuildDailyActNumRewardLO } from '#config/table/guild';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { MailType } from '#proxy/proto/MailProto';
import { UpdateTimeByBackStageP_Test_S2C } from '#proxy/proto/TestProto';
import { clock } from '#runtime/Clock';
import { joinRun } from '#server/game/activities/acts';
import { adventureOf } from '#server/game/adventure/state';
import { seasonCosts } from '#server/game/arena/season';
import { entityKinds } from '#server/game/entities';
import { join as joinGuild } from '#server/game/guild/lives';
import { addActivity, type Guild, guildsOf, type Member } from '#server/game/guild/state';
import { atEnd, DAYS, lettersOf } from '#server/game/world/index';
import activities from '#server/modules/Activity';
import gashapon from '#server/modules/Gashapon';
import guild from '#server/modules/Guild';
import loginGame from '#server/modules/LoginGame';
import goldHand from '#server/modules/TouchGoldHand';
import { createTestWorld, startTestWorld, type TestPlayer } from './testWorld';

/** A midnight in the servers' time zone. */
const MIDNIGHT = Date.UTC(2026, 0, 6, 16);
const MINUTE = 60_000;
const MONTH = 30 * 24 * 60 * MINUTE;

let anna: TestPlayer;
let home: Guild;
let ends = 0;
/** Lines of the server's log. */
const logged: string[] = [];
const log = (line: string) => void logged.push(line);

beforeAll(() => atEnd('SetClock', DAYS, () => ends++));
beforeEach(async () => {
  const testWorld = await startTestWorld(MIDNIGHT - 60 * MINUTE, log);
  anna = await testWorld.join('anna');
  adventureOf(anna.player).record = 100;
  [home] = guildsOf(anna.player);
  joinGuild(anna.player, home, anna.id);
  Object.assign(joinRun(anna.player, ActivityType.WholeLifeCard)?.own ?? {}, { buyDt: testWorld.world.now });
  ends = 0;
  logged.length = 0;
});

/** Goes on with another server, which starts with the files that this one has left when it was killed. */
async function restart(isOlder = false): Promise<void> {
  const { files } = anna.player.world.accounts;
  await files.flush();
  const folder = mkdtempSync(join(tmpdir(), 'set-clock-'));
  cpSync(files.folder, folder, { recursive: true });
  // Older versions didn't save the last known time.
  if (isOlder) writeFileSync(join(folder, 'world/all/Clock.json'), '{"ahead":0}');
  const next = createTestWorld(folder, log);
  onTestFinished(async () => {
    await next.close();
    rmSync(folder, { recursive: true });
  });
  anna = await next.join('anna');
  [home] = guildsOf(anna.player);
}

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

it.each([
  ['while the server runs', () => undefined],
  ['with a restart', () => restart()],
  ['with an update of the server', () => restart(true)],
])('after a month ahead, corrected %s, each day still brings its gifts once', async (_, correct) => {
  const start = clock.now() + MINUTE;
  for (const ahead of [0, MONTH]) expect(await takeAll(start + ahead)).toEqual(allGifts(1));
  const { now } = anna.player.world;
  clock.takeOver(start + 10 * MINUTE);
  await correct();
  expect(anna.player.world.now).toBe(now + 600);
  expect(await takeAll(start + 20 * MINUTE)).toEqual(allGifts(0));
  ends = 0;
  expect(await takeAll(MIDNIGHT + 10 * MINUTE)).toEqual(allGifts(1));
  expect(ends).toBe(1);
});

it.each([
  // Hours by which the machine's clock is set back, and by which the server's then leaps forward; days in the log
  [1, 0, undefined],
  [3, 21, 1],
  [24 * 30 + 2, 0, 30],
  [24 * 30 - 1, 1, 30],
])(
  'set back by %i hours, the clock goes on at the same time of a day, and tells clients and the operator',
  async (back, leap, days) => {
    const { now } = anna.player.world;
    clock.takeOver(clock.now() - back * 60 * MINUTE);
    expect(await anna.ask(loginGame, 'Ping')).toMatchObject({ sysDt: now + leap * 3600 });
    expect(anna.pushes).toContainEqual(expect.any(UpdateTimeByBackStageP_Test_S2C));
    expect(logged.map((line) => /(\d+) day/.exec(line)?.[1])).toEqual(days ? [`${days}`] : []);
  },
);

it('a machine that starts in 1970, and gets the right time later, takes nobody into the far future', async () => {
  const start = clock.now();
  clock.takeOver(0);
  await restart();
  clock.takeOver(start);
  expect(anna.player.world.now - start / 1000).toBeLessThanOrEqual(24 * 3600);
});
