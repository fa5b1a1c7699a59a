import { describe, expect, it } from 'vitest';
import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { RING_DICE } from '#rules/activities/diceBoard';
import { PERIODIC_EXCHANGE } from '#rules/activities/exchange';
import { activities } from '#server/game/activities/activity';
import { DAY, weekdayOf } from '#server/game/days';
import '#server/game/activities/load';
import { fixedIn } from '#tables/check/presents';

/** A Monday's midnight in the servers' zone. */
const MONDAY = Date.UTC(2026, 0, 4, 16) / 1000;
const [CHECKED_DAYS, WEEK, FIRST_REGULAR_DAY] = [60, 7, 8];

const festivals: readonly (readonly ActivityType[])[] = [
  [ActivityType.CutDownTrees],
  [ActivityType.SpringFestivalRedpacket, ActivityType.GroupBuying],
  [ActivityType.LanternPray],
  [ActivityType.DailyCommonTask2, ActivityType.LiveRefreshShop],
];
const offers = [ActivityType.NewRole, ActivityType.SmallGift, ActivityType.NoRechargeGift];
const toDo = [
  ActivityType.FlashCapsuleHigh,
  ActivityType.ConsumerReward,
  ActivityType.MonthCommonTask,
  ActivityType.SdBlessing,
];
const toTrade = [
  ActivityType.ExchangeShop,
  ActivityType.DiamondGifts2,
  PERIODIC_EXCHANGE,
  ActivityType.DiamondGifts,
];
const boards = [
  ...[
    ActivityType.DiceBoard,
    ActivityType.NewMagpie,
    ActivityType.SnowmanMerge,
    ActivityType.LanternKnockCan,
    ActivityType.IWD_LightGrid,
  ],
  ...[
    ActivityType.IWD_IntimacyGift,
    ActivityType.ExtremeBattle,
    ActivityType.ResourceRanking,
    ActivityType.FlopGame,
    ActivityType.Turntable,
  ],
  ...[
    ActivityType.UltimateJump,
    ActivityType.NanGuaDeng,
    ActivityType.ValentineSendFlowers,
    ActivityType.LanternExtremeBattle,
  ],
  ...[ActivityType.BirdieJump, ActivityType.ThanksgivingFeast, RING_DICE],
];
/** Activities that need another one at the same time: the shop for their prizes, or the pack that they continue. */
const siblings = [
  [ActivityType.CareerGift, ActivityType.Newfirstrecharge],
  [ActivityType.DiceBoard, ActivityType.ExchangeShop],
  [RING_DICE, ActivityType.DiamondGifts2],
  [ActivityType.NewMagpie, ActivityType.DiamondGifts2],
  [ActivityType.SnowmanMerge, ActivityType.Act3028],
  [ActivityType.LanternKnockCan, ActivityType.LanternFestivalEnvoy],
  [ActivityType.NanGuaDeng, ActivityType.HalloweenExchangeShop],
] as const;

/** The activities that run at noon of a player's day. The first day is 1. */
function runningOn(day: number, born: number) {
  const now = born + (day - 0.5) * DAY;
  const runningNow = [...activities.values()].filter(({ runs }) => runs(now, born));
  const codes = new Set(runningNow.map(({ code }) => code));
  return {
    has: (code: number) => codes.has(code),
    of: (list: readonly number[]) => list.filter((code) => codes.has(code)),
    iconsIn: (entrance: Entrance) => runningNow.filter(({ shows }) => shows.entrance === entrance).length,
    /** True on the last day of a regular week, when all its activities have begun. */
    isWholeWeek: weekdayOf(now) === WEEK && day >= FIRST_REGULAR_DAY + WEEK,
  };
}

describe('the calendar of activities', () => {
  // A start on each weekday, and in each of the twelve weeks in which the boards take turns.
  const starts = Array.from({ length: 12 }, (_, i) => MONDAY + i * (WEEK + 1) * DAY);

  it.each(starts)(
    'has activities of each kind, and never too many at once, for a player who starts at %i',
    (born) => {
      for (let day = 1; day <= CHECKED_DAYS; day++) {
        const running = runningOn(day, born);
        const label = `day ${day}`;
        expect(running.iconsIn(Entrance.FIX), label).toBeLessThanOrEqual(5);
        expect(running.iconsIn(Entrance.CYCLE), label).toBeLessThanOrEqual(4);
        expect(festivals.filter((one) => running.of(one).length).length, label).toBeLessThanOrEqual(1);
        expect(running.of(offers).length, label).toBeLessThanOrEqual(1);
        expect(running.of(boards).length, label).toBeLessThanOrEqual(2);
        for (const [one, other] of siblings) {
          if (running.has(one)) expect(running.has(other), `${label}: ${ActivityType[one]}`).toBe(true);
        }
        if (!running.isWholeWeek) continue;
        for (const kind of [toDo, toTrade, boards]) expect(running.of(kind), label).not.toEqual([]);
      }
    },
  );

  it.each([
    [ActivityType.SmallGift, 7],
    [ActivityType.RechargeTargetDay, 7],
    [ActivityType.ModuleWarOrder, 21],
    [ActivityType.TrialBossOrder, 21],
  ])('begins activity %i only for players who have at least %i days for it', (code, days) => {
    const { runs } = activities.get(code)!;
    const runsByDay = starts.flatMap((born) =>
      Array.from({ length: CHECKED_DAYS }, (_, day) => runs(born + (day + 0.5) * DAY, born)),
    );
    const lengths = runsByDay.flatMap((run) => (run ? (run.end + 1 - run.start) / DAY : []));
    expect(Math.min(...lengths)).toBeGreaterThanOrEqual(days);
    expect(Math.max(...lengths)).toBeGreaterThan(0);
  });

  it('shows every board within a quarter of a year', () => {
    const seen = new Set(
      Array.from({ length: 12 * WEEK }, (_, i) => runningOn(FIRST_REGULAR_DAY + i, MONDAY).of(boards)).flat(),
    );
    expect(boards.filter((board) => !seen.has(board))).toEqual([]);
  });
});

it('no activity gives fixed amounts of rewards that grow with the stages: they would soon be worth nothing', () => {
  const fixed = [...activities.values()].flatMap(({ code, config, content, sells = {} }) => {
    // This activity takes gold for swapped runes, and gives none.
    if (code === ActivityType.Replacement) return [];
    const sold = Object.values(sells).map(({ gives }) => gives);
    return fixedIn([config, content, sold]).map((amount) => `${code}: ${amount}`);
  });
  expect(fixed).toEqual([]);
});
