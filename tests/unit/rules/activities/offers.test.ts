import { expect, it } from 'vitest';
import { dayDeals, dealState } from '#rules/activities/dayDeals';
import { firstPack, firstPackDays } from '#rules/activities/firstPack';
import { groupBuying, groupPrice, groupRatio } from '#rules/activities/groupBuying';
import { growthGifts, runningGrowth } from '#rules/activities/growthGifts';
import { liveGoods, liveShop } from '#rules/activities/liveShop';
import { runningStageGifts, stageGifts } from '#rules/activities/stageGifts';

const thing = [[3, 30000001, 1]];

it.each([
  [
    [
      [0, 10_000],
      [50, 9000],
      [100, 8000],
    ],
    60,
    9000,
    270,
  ],
  [
    [
      [0, 10_000],
      [50, 9000],
      [100, 8000],
    ],
    100,
    8000,
    240,
  ],
  [
    [
      [20, 9000],
      [50, 8000],
    ],
    10,
    10_000,
    300,
  ],
  [[], 10, 10_000, 300],
])('the group price falls with the number of buyers: steps %j, %i buyers', (steps, buyers, ratio, price) => {
  const { group } = groupBuying.config([[1, [[1, 1, 300]], thing, 3, steps], []]);
  expect([groupRatio(group, buyers), groupPrice(group, buyers)]).toEqual([ratio, price]);
});

it.each([
  [1, [], 1, 'open'],
  [1, [1], 1, 'bought'],
  [2, [1], 1, 'early'],
  [2, [1], 2, 'open'],
  [3, [1], 3, 'locked'],
  [3, [1, 2], 3, 'open'],
])('deal %i with %j bought on day %i: %s', (deal, bought, day, state) => {
  const deals = dayDeals.config([1, 2, 3].map((gift) => [gift, 0, thing, gift - 1, gift, 0]));
  expect(dealState(deals[deal - 1], bought, day)).toBe(state);
});

it.each([
  [0, []],
  [1, [1]],
  [86_400, [1]],
  [86_401, [1, 2]],
  [900_000, [1, 2, 3]],
])('%i seconds after the purchase these days of the pack have begun: %j', (seconds, begun) => {
  const config = firstPack.config([7, [1, 2, 3, 4].map((day) => [day, thing])]);
  const data = firstPack.data({ lDt: 5000 });
  const days = firstPackDays(config, data, 5000 + seconds).filter(({ isOpen }) => isOpen);
  expect(days.map(({ day }) => day)).toEqual(begun);
});

it('begins the first day of the pack at once, even if the clock of the client is slow', () => {
  const config = firstPack.config([7, [[1, thing]]]);
  const data = firstPack.data({ lDt: 5000, now: 5001 });
  expect(firstPackDays(config, data, 4998)).toMatchObject([{ isOpen: true }]);
});

it('offers only stage gifts that are running, known and not yet bought', () => {
  const config = stageGifts.config([
    [2, 0, [1, 2, 3].map((gift) => [gift, gift, 30, thing])],
    [5, 0, [[4, 4, 3, thing]]],
  ]);
  const term = (giftType: number, endDt: number) => ({ giftType, endDt });
  const timeLimit = {
    1: term(2, 99),
    2: term(2, 100),
    3: term(2, 200),
    4: term(5, 200),
    9: term(2, 200),
    5: null,
  };
  const data = stageGifts.data({ targeted: [3], timeLimit: JSON.stringify(timeLimit) });
  expect(runningStageGifts(config, data, 100).map(({ code }) => code)).toEqual([2, 4]);
  expect(runningStageGifts(stageGifts.config(undefined), data, 100)).toEqual([]);
});

it('lists growth gifts from the oldest on, each until its own end', () => {
  const config = growthGifts.config([[[1, 11, thing, 100]]]);
  const gift = (uuid: string, triggerDt: number, more = {}) => ({ uuid, code: 1, triggerDt, ...more });
  const gifts = [
    gift('b', 50),
    gift('a', 10),
    gift('over', 0),
    gift('had', 50, { buyDt: 60 }),
    gift('?', 50, { code: 2 }),
  ];
  const data = growthGifts.data({ gifts: JSON.stringify(gifts) });
  expect(runningGrowth(config, data, 100).map(({ gift, endDt }) => [gift.uuid, endDt])).toEqual([
    ['a', 110],
    ['b', 150],
  ]);
});

it('the live shop sells the goods that the server has put into the slots of this round', () => {
  const goods = (id: number, more: unknown[] = []) => [id, [[1, 1, 10]], thing, 0, 3, 1, ...more];
  const slots = [1, 2, 3, 4].map((grid) => [grid, 7, 0]);
  const config = liveShop.config([
    [[...slots, [1, 7, 1]], 0, []],
    0,
    ['!'],
    [[7, [goods(1, [9500]), goods(2)]]],
  ]);
  const buyRecords = [
    { grid: 1, id: 1, num: 1 },
    { grid: 2, id: 2, num: 3 },
    { grid: 3, id: 5, num: 0 },
  ];
  const sold = liveGoods(config, liveShop.data({ refreshId: 0, buyRecords }));
  expect(sold.map(({ grid, limit, discount, words }) => [grid, limit, discount, words])).toEqual([
    [1, 2, 9, [1]],
    [2, 0, 10, [1]],
  ]);
});
