import { beforeEach, expect, it } from 'vitest';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { clock } from '#runtime/Clock';
import { joinRun } from '#server/game/activities/acts';
import { MARK_REACHED } from '#server/game/bosses/fieldBoss';
import { untilNextDay } from '#server/game/days';
import { countDeed } from '#server/game/tasks/deeds';
import { lettersOf } from '#server/game/world/index';
import arena from '#server/modules/SeasonArena';
import { diamonds } from '#tables/game/codes';
import { Participant } from './Participant';

const DAY = 86_400_000;
let carla: Participant;

beforeEach(async () => {
  carla = await Participant.of([
    ActivityType.FirstRecharge,
    ActivityType.RechargeTargetDay,
    ActivityType.ConsumerReward,
  ]);
});

it('each total that was paid brings a reward a day, to be claimed one by one', async () => {
  const code = ActivityType.FirstRecharge;
  await carla.stateOf(code);
  countDeed(carla.player, TaskDeed.RechargeMoney, 36);
  expect(await carla.stateOf(code)).toMatchObject({
    key: 36,
    rechargeTargeted: [
      [6, 1],
      [30, 1],
    ],
  });
  await carla.claim(code, { id: 0, level: 6 });
  expect((await carla.stateOf(code)).rewardTargeted).toEqual([1]);
  await expect(carla.claim(code, { id: 0, level: 6 })).rejects.toThrow();
  await expect(carla.claim(code, { id: 5 }), 'tomorrow').rejects.toThrow();
  await clock.advance(DAY);
  await carla.claim(code, { id: 5 });
  expect((await carla.stateOf(code)).rewardTargeted).toEqual([1, 5]);
});

it('counts the days with a payment', async () => {
  const code = ActivityType.RechargeTargetDay;
  const { day } = await carla.stateOf(code);
  await carla.pay();
  await carla.pay();
  expect((await carla.stateOf(code)).day).toBe(day + 1);
  await carla.stateOf(code);
  await clock.advance(DAY);
  expect((await carla.stateOf(code)).day).toBe(day + 1);
});

it('counts a payment of the last second before midnight for its day', async () => {
  const code = ActivityType.RechargeTargetDay;
  await clock.advance(1000 * untilNextDay(carla.player.world.now) - 50);
  const { day } = await carla.stateOf(code);
  await carla.pay();
  await clock.advance(DAY / 2);
  expect((await carla.stateOf(code)).day).toBe(day + 1);
  await carla.pay();
  expect((await carla.stateOf(code)).day).toBe(day + 2);
});

it('a bounty can’t be changed once it is chosen, and counts from then on', async () => {
  const code = ActivityType.ConsumerReward;
  await carla.stateOf(code);
  countDeed(carla.player, TaskDeed.HighGashaponTimes, 100);
  await expect(carla.claim(code, { code: 0 }), 'none was chosen').rejects.toThrow();
  await carla.operate(code, { id: 2 });
  await expect(carla.operate(code, { id: 1 })).rejects.toThrow();
  expect(await carla.stateOf(code)).toMatchObject({ consumerRewardType: 2, totalGrade: 0 });
  countDeed(carla.player, TaskDeed.HighGashaponTimes, 30 * 5 + 5);
  for (let gift = 0; gift < 15; gift++) await carla.claim(code, { code: 0 });
  expect(await carla.stateOf(code)).toMatchObject({ roundNum: 5 });
  await expect(carla.claim(code, { code: 0 }), 'all rounds are done').rejects.toThrow();
});

it('pays each day for what the player has done in the club on that day', async () => {
  const code = ActivityType.GameCommunityTask;
  const visit = { taskSubType: TaskDeed.ActivityGameCommunitySignIn, key: 0, targeted: false };
  expect(await carla.stateOf(code), 'no visit was reported yet').toEqual({ tasks: [visit] });
  const post = () => carla.operate(code, { progressList: [[TaskDeed.ActivityGameCommunityPost, 1]] });
  for (let day = 0; day < 2; day++) {
    await expect(carla.claim(code, { code: 30 }), 'no post was reported yet').rejects.toThrow();
    await post();
    await carla.claim(code, { code: 30 });
    await post();
    await expect(carla.claim(code, { code: 30 }), 'once a day').rejects.toThrow();
    await clock.advance(DAY);
  }
  const letters = () => lettersOf(carla.player, carla.player.id).map(({ amounts }) => amounts);
  await post();
  await clock.advance(3 * DAY);
  expect(letters()).not.toContainEqual([diamonds(30)]);
  for (let visits = 0; visits < 2; visits++) await carla.stateOf(code);
  expect(
    letters().filter((amounts) => String(amounts) === String(diamonds(30))),
    'an unclaimed gift comes by mail',
  ).toHaveLength(1);
});

it('pays once, and only after a phone is bound', async () => {
  const code = ActivityType.UserNameRecharge;
  await expect(carla.claim(code, { code: 1, num: 1 })).rejects.toThrow();
  carla.player.account.record.phone = '13800000000';
  await carla.claim(code, { code: 1, num: 1 });
  await expect(carla.claim(code, { code: 1, num: 1 })).rejects.toThrow();
});

it('the end of each day and week brings experience for the pass of the arena', async () => {
  const code = ActivityType.ModuleWarOrder;
  const saturday = Date.UTC(2026, 0, 17, 4);
  const dora = await Participant.of([code], saturday);
  await dora.ask(arena, 'GetSeasonArenaInfo');
  expect(await dora.stateOf(code)).toMatchObject({ exp: 0 });
  await clock.advance(2 * DAY);
  expect(await dora.stateOf(code)).toMatchObject({ exp: 5 + 5 + 25 });
});

it.each([
  [ActivityType.ExperienceWarOrder, TaskDeed.FinishBranchTask, 14 * 7, 30],
  [ActivityType.HonorOrder, TaskDeed.FinishBranchTask, 14 * 7, 30],
  [ActivityType.ModuleWarOrder, TaskDeed.ArenaChallengeTimes, 28 * 5, 19],
  [ActivityType.TrialBossOrder, TaskDeed.TrialBossTimes, 28 * 2, 19],
])(
  'a player who plays each day reaches the last level of pass %i without paying',
  async (code, deed, times, level) => {
    const dora = await Participant.of([code]);
    await dora.stateOf(code);
    countDeed(dora.player, deed, times);
    expect(await dora.stateOf(code)).toMatchObject({ level });
  },
);

it("a player who has paid reaches the last level of the hunter's pass in three weeks", async () => {
  const code = ActivityType.TrialBossOrder;
  const dora = await Participant.of([code]);
  await dora.stateOf(code);
  joinRun(dora.player, code)?.buy(1);
  countDeed(dora.player, TaskDeed.TrialBossTimes, 21 * 2, MARK_REACHED);
  expect(await dora.stateOf(code)).toMatchObject({ level: 19 });
});
