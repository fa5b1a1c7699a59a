import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { GameMgr } from '#core/manager/GameMgr';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { RewardList } from '#framework/service/entity/RewardList';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import type { ViewRef } from '#framework/view/viewRef';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { ActView353, LuckyTableView } from '#module/boards/views';
import { CommonModule } from '#module/common/CommonModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { RewardRepeat } from '#module/common/view/RewardRepeatBar';
import { CommonRewardView } from '#module/common/views';
import { ActivityType, DoCommonOperationR_Activity_S2C } from '#proxy/proto/ActivityProto';
import { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { clock } from '#runtime/Clock';
import { runActivity } from '../activity/runActivity';
import { openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const store = ActivityModule.Ins;
const PRICE = [[3, 9, 1]];
const GIFT = [[3, 8, 5]];
const cards = Array.from({ length: 9 }, (_, i) => [i + 1, GIFT, 5, 0, i === 8]);
const cells = Array.from({ length: 12 }, (_, i) => [i + 1, 100, GIFT]);

beforeAll(() => {
  openStage();
  store.onLoad();
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  vi.restoreAllMocks();
});

it.each<[string, ViewRef<ActivityOpenData>, ActivityType, unknown, object, string, object]>([
  [
    'all cards are turned',
    ActView353,
    ActivityType.FlopGame,
    [
      [[cards], PRICE],
      [[cards], PRICE],
    ],
    { recordList: [], points: 0 },
    'flipCardBtn',
    { recordList: [[101, 1]], points: 5 },
  ],
  ['the car drives', LuckyTableView, ActivityType.Turntable, [PRICE, cells], {}, 'btnRun1', { bingo: [3] }],
])('a day that begins while %s doesn’t hide the gains', async (_, view, code, config, data, button, info) => {
  const line = new FakeLine();
  const loader = { type: 3, code: 8, num: 5, icon: 'gift', getItemRenderData: () => undefined };
  const gains = new RewardList();
  gains.addEntity(loader as never);
  vi.spyOn(GameMgr.Ins, 'inGame', 'get').mockReturnValue(true);
  vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
  vi.spyOn(EntityDataLoader.Ins, 'getDataLoader').mockReturnValue(loader as never);
  vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
  vi.spyOn(EntityDataParser.Ins, 'getRewardFromSClientReward').mockReturnValue({
    rewardList: gains,
  } as never);
  vi.spyOn(CommonModule.Ins, 'showCommonTip').mockImplementation((tip) => tip.onConfirm?.());
  runActivity(code, config, data);
  await show(view, { activityCode: code });
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  tap(button);
  const args = line.requests('DoCommonOperation').at(-1)?.[2] ?? [];
  const reply = new DoCommonOperationR_Activity_S2C();
  line.receive(reply, { info: JSON.stringify(info), clientReward: new SClientReward_GameDef_S2C() }, args);
  tellWaiters(args, (waiter) => waiter.reply(reply));
  store.onUpdateData();
  await clock.advance(10_000);
  const shown = open.mock.calls.flatMap(([opened, , values]) =>
    (opened as unknown) === CommonRewardView
      ? [(values as { entityList: RewardList }).entityList.length]
      : [],
  );
  expect(shown).toEqual([1]);
});

it('another run that is tapped after the event has ended says so', async () => {
  const code = ActivityType.Turntable;
  vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
  vi.spyOn(EntityDataLoader.Ins, 'getDataLoader').mockReturnValue(undefined);
  runActivity(code, [PRICE, cells], {});
  await show(LuckyTableView, { activityCode: code });
  const { repeatBar } = UIMgr.Ins.getView(LuckyTableView) as unknown as { repeatBar: RewardRepeat };
  const say = vi.spyOn(PopMgr.Ins, 'show').mockImplementation(() => {});
  store.setInfo(code, { code, endDt: 1, config: '' });
  UIMgr.Ins.close(LuckyTableView, false);
  repeatBar.confirmHandle(1);
  expect(say.mock.calls).toEqual([['活动已结束']]);
});
