import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { releases } from '#core/stage/releases';
import { GameSprite } from '#extension/game/GameSprite';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { ListEvent } from '#framework/view/list/Cell';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { ActLanternEntrance, ActView340, ActView340Chose } from '#module/games/views';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityType, DoCommonOperationR_Activity_S2C } from '#proxy/proto/ActivityProto';
import { clock } from '#runtime/Clock';
import { runActivity } from '../activity/runActivity';
import { find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';
import { loseAnswer } from '../loseAnswer';

const store = ActivityModule.Ins;
const gift = [[1, 1, 50]];
let line: FakeLine;
let toasts: string[];

beforeAll(() => {
  openStage();
  store.onLoad();
});
beforeEach(() => {
  line = new FakeLine();
  toasts = [];
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((text) => void toasts.push(String(text)));
  vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
  vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
  vi.spyOn(EntityDataLoader.Ins, 'getDataLoader').mockReturnValue({
    icon: 'gift',
    getItemRenderData: () => undefined,
  } as never);
});
afterEach(async () => {
  for (const [, , args] of line.sent) loseAnswer(args);
  UIMgr.Ins.closeAllViewAndPanel();
  await clock.advance(1000);
  vi.restoreAllMocks();
});

it('shows the player’s fastest lanterns, and claims their rewards', async () => {
  const tiers = [[1, 3600], [2, 600], [3, 300], [4, 300]]; // biome-ignore format: a table
  const claims = () => line.sent.flatMap(([name, message]) => (name === 'GetCommonReward' ? message : []));
  const source = (name: string) => find(name).getComponent(GameSprite)?.source;
  runActivity(ActivityType.LanternPray, [0, tiers], {});
  await show(ActLanternEntrance);
  expect([source('lantern1'), find('lantern1').children[1].active]).toEqual(['thing/lantern_0', false]);
  tap('gp_19_rewards');
  expect([toasts, claims()]).toEqual([['当前无祈福的奖励'], []]);
  const rewards = Array.from({ length: 12 }, () => [1, 1]);
  store.setData(ActivityType.LanternPray, { rewards, cdCodeL: [1, 2, 4, 3] });
  expect([source('lantern1'), source('lantern11')]).toEqual(['thing/lantern_3', 'thing/lantern_3']);
  expect(find('lantern11').children[1].active).toBe(true);
  tap('gp_19_rewards');
  expect(claims()).toMatchObject([{ code: 1019 }]);
  expect(find('btn_1016').active).toBe(false);
  tap('btn_17');
  expect(toasts.at(-1)).toBe('活动未开启');
});

describe('jars', () => {
  const kind = [[[11, 0, gift, 0, 0, 1]], [[21, gift, 0, 0, 3]], [[31, gift]]];
  const config = [0, 0, 0, kind, kind, kind, gift, 0, 0];
  const state = (zMap: readonly number[], targeted = 0, code = 21) => ({
    layerNum: 1,
    poollayerK: 1,
    zMap,
    gameJarShow: [[11], [31]],
    bigReward: { code, targeted },
  });
  const requestedJars = () =>
    line.sent.flatMap(([name, message]) =>
      name === 'DoCommonOperation' ? JSON.parse((message as { jsonArgs: string }).jsonArgs).args : [],
    );
  const jar = (place: number) =>
    find('ListCan')
      .getComponent(ListView)
      ?.dispatchEvent(ListEvent.ListItemTouched, place, {}, find('ListCan'));
  /** Receives the answer to the last request, and the new data right after it. */
  async function answer(data: object): Promise<void> {
    const [, , args = []] = line.sent.at(-1) ?? [];
    line.receive(new DoCommonOperationR_Activity_S2C(), { info: JSON.stringify(data) }, args);
    store.setData(ActivityType.NanGuaDeng, data);
    await clock.advance(600);
  }

  it('have a red dot while something in their shop is free, as only they lead there', () => {
    const { NanGuaDeng, HalloweenExchangeShop } = ActivityType;
    vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(false);
    const isDotShown = () => NoticeMgr.Ins.isNoticeShow(NoticeType.makeActivityType(NanGuaDeng));
    runActivity(NanGuaDeng, config.with(-1, HalloweenExchangeShop), state([0, 0, 0, 0]));
    expect(isDotShown()).toBe(false);
    runActivity(HalloweenExchangeShop, [[1, gift, [[1, 1, 0]], 1]], { targeted: [] });
    expect(isDotShown()).toBe(true);
    store.setData(HalloweenExchangeShop, { targeted: [{ code: 1, times: 1 }] });
    expect(isDotShown()).toBe(false);
  });

  it('need a chosen prize first, and are requested once each', async () => {
    runActivity(ActivityType.NanGuaDeng, config, state([0, 0, 0, 0], 0, 0));
    await show(ActView340, { activityCode: ActivityType.NanGuaDeng });
    jar(1);
    expect([UIMgr.Ins.isOpen(ActView340Chose), requestedJars()]).toEqual([true, []]);
    store.setData(ActivityType.NanGuaDeng, state([0, 0, 0, 0]));
    for (const place of [1, 1, 3]) jar(place);
    expect(requestedJars()).toEqual([2, 4]);
    loseAnswer(line.sent.at(-1)?.[2]);
    jar(3);
    expect(requestedJars(), 'a jar can be requested again after a lost answer').toEqual([2, 4, 4]);
    tap('ButtonOneTap');
    expect(find('NodeBlock').active).toBe(true);
    tap('ButtonChoose');
    expect(find('NodeBlock').active, 'choosing another prize stops the run').toBe(false);
  });

  it('show the chosen prize also if midnight comes before the answer', async () => {
    runActivity(ActivityType.NanGuaDeng, config, state([0, 0, 0, 0]));
    await show(ActView340, { activityCode: ActivityType.NanGuaDeng });
    jar(1);
    const [, , args = []] = line.sent.at(-1) ?? [];
    store.onUpdateData();
    const info = JSON.stringify(state([0, 21, 0, 0], 1));
    line.receive(new DoCommonOperationR_Activity_S2C(), { info }, args);
    await clock.advance(600);
    const shown = vi.mocked(EntityDataParser.Ins.handleClientRewardAndCost).mock.calls.map(([, , is]) => is);
    expect(shown).toContain(true);
  });

  it('offer the way down only once, even if the answer arrives late', async () => {
    const ask = vi.spyOn(CommonModule.Ins, 'showCommonTip').mockImplementation((tip) => tip.onConfirm?.());
    runActivity(ActivityType.NanGuaDeng, config, state([21, 0, 0, 0], 1));
    await show(ActView340, { activityCode: ActivityType.NanGuaDeng });
    tap('ButtonToNext');
    UIMgr.Ins.close(ActView340);
    await show(ActView340, { activityCode: ActivityType.NanGuaDeng });
    tap('ButtonToNext');
    expect(ask).toHaveBeenCalledOnce();
  });

  it('have the way down in the place where it was found, also in a screen that has just been built', async () => {
    UIMgr.Ins.clearInstanceCacheStore();
    runActivity(ActivityType.NanGuaDeng, config, state([0, 0, 0, 21], 1));
    await show(ActView340, { activityCode: ActivityType.NanGuaDeng });
    await clock.advance(100);
    const found = find('ListCan').getComponent(ListView)?.getItemByIndex(3);
    expect(find('nextPlace').toWorld()).toEqual(found?.toWorld());
  });

  it('are broken until the mallets run out, even if answers arrive late', async () => {
    let owned = 3;
    vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockImplementation(([[, , num]]) => num <= owned * 50);
    const answerRequest = async (request: number, data: object) => {
      owned--;
      const args = line.requests('DoCommonOperation')[request][2] ?? [];
      line.receive(new DoCommonOperationR_Activity_S2C(), { info: JSON.stringify(data) }, args);
      tellWaiters(args, (waiter) => waiter.reply({}));
      await clock.advance(600);
    };
    runActivity(ActivityType.NanGuaDeng, config, state([0, 0, 0, 0]));
    await show(ActView340, { activityCode: ActivityType.NanGuaDeng });
    jar(3);
    const isPlaying = () => releases.obstacles.some((condition) => condition());
    expect(isPlaying()).toBe(false);
    tap('ButtonOneTap');
    expect(isPlaying(), 'a new release waits for the end of the run').toBe(true);
    expect(requestedJars()).toEqual([4, 1]);
    await answerRequest(0, state([0, 0, 0, 11]));
    await answerRequest(1, state([11, 0, 0, 11]));
    expect(requestedJars()).toEqual([4, 1, 2]);
    await answerRequest(2, state([11, 11, 0, 11]));
    expect([requestedJars(), toasts]).toEqual([[4, 1, 2], ['道具不足，已停止一键探索']]);
  });

  it('are broken one after another, with a pause until the player has closed a special prize', async () => {
    runActivity(ActivityType.NanGuaDeng, config, state([0, 0, 0, 0, 0]));
    await show(ActView340, { activityCode: ActivityType.NanGuaDeng });
    const open = vi.spyOn(UIMgr.Ins, 'isOpen').mockReturnValue(true);
    const closeReward = () => CommonModule.Ins.dispatchEvent(CommonModuleEventType.CloseCommonRewardView);
    tap('ButtonOneTap');
    await answer(state([11, 0, 0, 0, 0]));
    expect(requestedJars()).toEqual([1, 2]);
    await answer(state([11, 31, 0, 0, 0]));
    expect([requestedJars(), find('NodeBlock').active]).toEqual([[1, 2], false]);
    closeReward();
    expect(requestedJars()).toEqual([1, 2, 3]);
    find('NodeBlock').emit('touch-start', {});
    await answer(state([11, 31, 11, 0, 0]));
    closeReward();
    expect(requestedJars(), 'the player has stopped it').toEqual([1, 2, 3]);
    tap('ButtonOneTap');
    loseAnswer(line.sent.at(-1)?.[2]);
    expect(find('NodeBlock').active).toBe(false);
    tap('ButtonOneTap');
    await answer(state([11, 31, 11, 21, 0], 1));
    expect([toasts.at(-1), requestedJars()]).toEqual(['终极奖励已获得，已停止一键探索', [1, 2, 3, 4, 4]]);
    open.mockRestore();
  });
});
