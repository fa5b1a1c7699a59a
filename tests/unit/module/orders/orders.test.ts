import { afterEach, expect, it, vi } from 'vitest';
import { HonorOrderLevelLO } from '#config/table/activities';
import { REWARD_STATUS } from '#core/constant/gameCodes';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { MultOptGroup } from '#framework/view/widget/MultOptGroup';
import { ActivityConfig } from '#module/activity/ActivityConfig';
import { ownDot } from '#module/activity/ActivityDots';
import { ActivityModule } from '#module/activity/ActivityModule';
import { FightModeMgr } from '#module/battle/FightModeMgr';
import { ChampionModule } from '#module/champion/ChampionModule';
import { CommonModule } from '#module/common/CommonModule';
import { CommonRulerHelperView, ItemSimpleDetailView } from '#module/common/views';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { NoticeType } from '#module/notice/NoticeType';
import '#module/orders/index';
import { gainsOf } from '#module/orders/orderGains';
import { isReady, type OrderRow, orderRows, pinnedOf, targetOf } from '#module/orders/orderRows';
import {
  ActView5,
  ActView33,
  ActView33RewardView,
  ActView123,
  ActView123BuyLevelView,
  ActView123RewardView,
  ActView303,
  ActView303Reward,
} from '#module/orders/views';
import { TrialBossMainView } from '#module/trial_boss/views';
import '#module/trial_boss/TrialBossModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { Feature } from '#proxy/proto/CommonProto';
import { currentOrder, levelOrder, levelSteps, paidOf } from '#rules/activities/warOrders';
import { clock } from '#runtime/Clock';
import { runActivity } from '../activity/runActivity';
import { fillTable, find, openStage, show, tap, tapAt, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

afterEach(() => vi.restoreAllMocks());

const { AVAILABLE, GO_RECHARGE, RECEIVED, UNAVAILABLE } = REWARD_STATUS;
const gift = (num: number) => [[1, 1, num]];
/** Ten levels, with a big reward at every fifth. The server may send lists as objects, and numbers as texts. */
const rows = Array.from({ length: 10 }, (_, i) => [i + 1, gift(1), gift(100), (i + 1) % 5 === 0 ? 1 : 0]);
const config = levelOrder.config(JSON.stringify([[7, 0, 0, 0, { ...rows }, [], '3', 5, 2]]));

const read = (data: object) => levelOrder.data({ level: 4, orderCode: 7, ...data });
const stepsFor = (data: object) => levelSteps(currentOrder(config, 7), read(data));
const listFor = (data: object) => orderRows(33, stepsFor(data), read(data), () => {});
const states = ({ status, ext }: OrderRow) => [ext.status, status];

it.each([
  ['main screen', ActivityType.HangUpSystemWarOrder, NoticeType.Act5_Entrance],
  ['tower', ActivityType.ChampionWarOrder, NoticeType.Champion],
  ['arena', ActivityType.ModuleWarOrder, NoticeType.ArenaMain],
  ['field boss', ActivityType.TrialBossOrder, NoticeType.trailBoss],
])('shows its red dot at the entrance of the %s', (_, code, entranceDot) => {
  runActivity(code, [], {});
  NoticeMgr.Ins.registerCB(NoticeType.makeActivityType(code), () => true, undefined);
  expect(NoticeMgr.Ins.isNoticeShow(entranceDot)).toBe(true);
});

it('a finished challenge marks the icon of its pass and the tab of the challenges, but not that of the levels', () => {
  const { HonorOrder, HonorOrderTask } = ActivityType;
  for (const code of [HonorOrder, HonorOrderTask]) runActivity(code, [], {});
  NoticeMgr.Ins.registerCB(ownDot(HonorOrderTask), () => true, undefined);
  const dots = [NoticeType.makeActivityType(HonorOrder), ownDot(HonorOrderTask), ownDot(HonorOrder)];
  expect(dots.map((dot) => NoticeMgr.Ins.isNoticeShow(dot))).toEqual([true, true, false]);
});

it('the passes for stages and floors have a red dot when the player has passed one with a reward', () => {
  const hasDot = (code: number) => ActivityConfig.Ins.getConfig(code)?.moduleInfo?.noticeFunc?.(code);
  const { HangUpSystemWarOrder, ChampionWarOrder } = ActivityType;
  runActivity(HangUpSystemWarOrder, [[1]], { rewardsConfs: [[20, gift(1), gift(2)]] });
  runActivity(ChampionWarOrder, [[1, 0, 0, 0, [[5, 0, gift(1), 0]]]], { isPurchase: 1 });
  const dots = (stage: number, floor: number) => {
    HangUpModule.Ins.challengeInfo = { sectionId: stage } as never;
    ChampionModule.Ins.championInfo = { id: floor } as never;
    return [HangUpSystemWarOrder, ChampionWarOrder].map(hasDot);
  };
  expect([dots(19, 5), dots(20, 6)]).toEqual([
    [false, false],
    [true, true],
  ]);
});

it('each level has a free reward and a paid one', () => {
  const targeted = [{ level: 1, isFreeTarget: 1 }];
  expect(listFor({ targeted }).slice(0, 5).map(states)).toEqual([
    [RECEIVED, GO_RECHARGE],
    ...Array(3).fill([AVAILABLE, GO_RECHARGE]),
    [UNAVAILABLE, GO_RECHARGE],
  ]);
  const paid = { targeted: [{ level: 1, isBuyTarget: true }], isPurchase: true };
  const [first, second] = listFor(paid);
  expect([first, second].map(states)).toEqual([
    [AVAILABLE, RECEIVED],
    [AVAILABLE, AVAILABLE],
  ]);
  expect(isReady(first), 'the free reward is unclaimed').toBe(true);
});

it('finds exactly the rewards that can be claimed', () => {
  const readyRewards = (data: object) =>
    [...(levelOrder.ready?.(config, read(data)) ?? [])].map(([id]) => id);
  expect(readyRewards({ targeted: [{ level: 1, isFreeTarget: 1 }] })).toHaveLength(3);
  expect(readyRewards({ isPurchase: true })).toHaveLength(8);
  expect(readyRewards({ isPurchase: true })).not.toContain(paidOf(5));
});

it('scrolls to the first level with a reward to claim, else to the next level', () => {
  const claimed = (count: number) =>
    Array.from({ length: count }, (_, i) => ({ level: i + 1, isFreeTarget: 1, isBuyTarget: 1 }));
  const target = (count: number, level: number, isPurchase = 1) =>
    targetOf(listFor({ targeted: claimed(count), isPurchase, level }));
  expect([target(2, 4), target(4, 4), target(10, 10)]).toEqual([2, 4, -1]);
  expect(target(4, 4, 0), 'without a purchase').toBe(4);
  const list = listFor({});
  expect([-1, 3, 8].map((end) => pinnedOf(list, end)?.id)).toEqual([5, 5, 10]);
});

it('a page that two passes share sells the one that it shows', async () => {
  openStage();
  new FakeLine();
  for (const activityCode of [ActivityType.ExperienceWarOrder, ActivityType.ExperienceWarOrder2]) {
    runActivity(activityCode, [[7, 0, 0, 0, rows, [], 3, 5, 2]], { level: 4, orderCode: 7 });
    await show(ActView123, { activityCode });
  }
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  tap('btn_buy');
  const activityCode = ActivityType.ExperienceWarOrder2;
  expect(open).toHaveBeenCalledWith(ActView123RewardView, UILayerType.View, { activityCode });
});

it('the pass for stages explains itself with the rules that the server sends', async () => {
  openStage();
  new FakeLine();
  const activityCode = ActivityType.HangUpSystemWarOrder;
  const content = [['Rules', 1]];
  runActivity(activityCode, [[7, 0, 0, 90, 0, 5, content]], { orderCode: 7, rewardsConfs: [] });
  await show(ActView5, { activityCode });
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  tap('btn_help');
  expect(open).toHaveBeenCalledWith(CommonRulerHelperView, UILayerType.View, { content });
});

it('the page closes when the server says that no pass runs for the player any more', async () => {
  openStage();
  new FakeLine();
  const activityCode = ActivityType.ExperienceWarOrder;
  runActivity(activityCode, [[7, 0, 0, 0, rows, [], 3, 5, 2]], { level: 4, orderCode: 7 });
  await show(ActView123, { activityCode });
  ActivityModule.Ins.setData(activityCode, {});
  await clock.advance(500);
  expect(UIMgr.Ins.isOpen(ActView123)).toBe(false);
});

it('a pass stays open while its data load again, as after a reconnect, and closes at its end', async () => {
  openStage();
  new FakeLine();
  const activityCode = ActivityType.ModuleWarOrder;
  runActivity(activityCode, [[7, 0, 0, 0, rows, [], 3, 5, 2]], { level: 4, orderCode: 7 });
  await show(ActView33, { activityCode });
  ActivityModule.Ins.onUpdateData();
  await clock.advance(2000);
  expect(UIMgr.Ins.isOpen(ActView33)).toBe(true);
  ActivityModule.Ins.setInfo(activityCode, { code: activityCode, endDt: 1 });
  await clock.advance(2000);
  expect(UIMgr.Ins.isOpen(ActView33)).toBe(false);
});

it('scrolls at the opening and after the player’s claims, but not when only the level has changed', async () => {
  openStage();
  new FakeLine();
  const scroll = vi.spyOn(ScrollerListComponent.prototype, 'scrollToIndex').mockReturnValue();
  const activityCode = ActivityType.ExperienceWarOrder;
  const setData = (data: object) => runActivity(activityCode, [[7, 0, 0, 0, rows, [], 3, 5, 2]], data);
  setData({ level: 4, orderCode: 7 });
  await show(ActView123, { activityCode });
  const targeted = [1, 2, 3, 4].map((level) => ({ level, isFreeTarget: 1 }));
  const updates = [{ level: 5 }, { level: 5, targeted }, { level: 6, targeted }];
  const scrolls = updates.map((data) => {
    setData({ orderCode: 7, ...data });
    return scroll.mock.calls.map(([index]) => index);
  });
  expect(scrolls).toEqual([[0], [0, 4], [0, 4]]);
});

it('a tap on a reward of the honour pass shows what it is, and doesn’t open the purchase', async () => {
  openStage();
  new FakeLine();
  const { HonorOrder } = ActivityType;
  const reward = '[[1,1,5]]';
  const level = { code: 1, activityType: HonorOrder, level: 1, freeRewards: reward, payRewards: reward };
  fillTable(HonorOrderLevelLO, [level]);
  runActivity(HonorOrder, [[1]], { level: 1, normalRecord: [1] });
  await show(ActView303);
  await clock.advance(500);
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  const opened = [find('gp_rewards_buy').find('reward'), find('lb_id')].map((node) => {
    open.mockClear();
    tapAt(node!.toWorld());
    return open.mock.calls.map(([view]) => view);
  });
  expect(opened).toEqual([[ItemSimpleDetailView], [ActView303Reward]]);
});

it('previews what a purchase brings at once, with the free rewards of the levels that it adds', () => {
  const { now, later } = gainsOf(stepsFor({}), 4 + 3, ({ at }) => at > 4);
  expect([now, later]).toEqual([[[1, 1, 703]], [[1, 1, 300]]]);
});

it('news of the pass keeps the number of levels that the player has chosen to buy, up to the last level', async () => {
  openStage();
  new FakeLine();
  const activityCode = ActivityType.ExperienceWarOrder;
  const levels = rows.map(([level]) => [level, 100, gift(5)]);
  runActivity(activityCode, [[7, 0, 0, 0, rows, levels, 3, 5, 2]], { level: 4, orderCode: 7 });
  await show(ActView123BuyLevelView, { activityCode });
  const chooser = find('mult_opt_group').getComponent(MultOptGroup);
  if (chooser) chooser.num = 6;
  const numbers = [4, 5].map((level) => {
    ActivityModule.Ins.setData(activityCode, { level, orderCode: 7 });
    return chooser?.num;
  });
  expect(numbers).toEqual([6, 5]);
});

it('an offer that a second tap has opened while the payment was under way closes when the pass is bought', async () => {
  openStage();
  new FakeLine();
  const activityCode = ActivityType.ExperienceWarOrder;
  runActivity(activityCode, [[7, 0, 0, 0, rows, [], 3, 5, 2]], { level: 4, orderCode: 7 });
  await show(ActView123RewardView, { activityCode });
  ActivityModule.Ins.setData(activityCode, { level: 5, orderCode: 7 });
  await clock.advance(500);
  expect(UIMgr.Ins.isOpen(ActView123RewardView)).toBe(true);
  ActivityModule.Ins.setData(activityCode, { level: 7, orderCode: 7, isPurchase: true });
  await clock.advance(500);
  expect(UIMgr.Ins.isOpen(ActView123RewardView)).toBe(false);
});

it.each([
  [ActivityType.ExperienceWarOrder, ActView123RewardView],
  [ActivityType.ModuleWarOrder, ActView33RewardView],
])('the offer of pass %i promises no levels beyond the last one', async (activityCode, offer) => {
  openStage();
  new FakeLine();
  UIMgr.Ins.closeAllViewAndPanel();
  const levels = rows.map(([level]) => [level, 100, gift(60)]);
  runActivity(activityCode, [[7, 0, 0, 0, rows, levels, 3, 5, 2]], { level: 4, orderCode: 7 });
  await show(offer, { activityCode });
  const notes = [4, 8, 10].map((level) => {
    ActivityModule.Ins.setData(activityCode, { level, orderCode: 7 });
    return textOf('useLb_1').match(/\d+/)?.[0];
  });
  expect(notes).toEqual(['3', '2', undefined]);
});

it('the invitation to the hunters’ pass leads to their boss, and from there the menu leads back', async () => {
  openStage();
  new FakeLine();
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  FightModeMgr.Ins.onEnterGame();
  UIMgr.Ins.closeAllViewAndPanel();
  const activityCode = ActivityType.TrialBossOrder;
  runActivity(activityCode, [[7, 0, 0, 0, rows, [], 3, 5, 2]], { level: 4, orderCode: 7 });
  await show(ActView33RewardView, { activityCode, tip: true });
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  tap('btn_buy');
  expect([open.mock.lastCall?.[0], CommonModule.Ins.state]).toEqual([
    TrialBossMainView.name,
    Feature.Campaign,
  ]);
  FightModeMgr.Ins.onExitGame();
});
