import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { GameHttp } from '#core/http/GameHttp';
import { EditBox } from '#engine/text/edit/EditBox';
import { GameSprite } from '#extension/game/GameSprite';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { MomentMgr } from '#framework/view/MomentMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { OpensByItself } from '#module/activity/OpensByItself';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardView } from '#module/common/views';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import {
  ActView3,
  ActView14,
  ActView21,
  ActView21Kefu,
  ActView346,
  ActView350,
  ActView350RewardView,
} from '#module/welfare/views';
import { ActivityType, GetCommonRewardR_Activity_S2C } from '#proxy/proto/ActivityProto';
import { clock } from '#runtime/Clock';
import { runActivity } from '../activity/runActivity';
import { find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';
import { loseAnswer } from '../loseAnswer';

const store = ActivityModule.Ins;
const gift = [[1, 1, 50]];
let line: FakeLine;
let toasts: string[];

const claims = () => line.requests('GetCommonReward');
const answer = () => {
  const [, , args = []] = claims().at(-1) ?? [];
  line.receive(new GetCommonRewardR_Activity_S2C(), {}, args);
};

beforeAll(() => {
  openStage();
  store.onLoad();
});
beforeEach(() => {
  line = new FakeLine();
  toasts = [];
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((text) => void toasts.push(String(text)));
  vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
});
afterEach(async () => {
  UIMgr.Ins.closeAllViewAndPanel();
  await clock.advance(1000);
  vi.restoreAllMocks();
});

it('keeps a gift code in the input until it is accepted', async () => {
  const ask = vi.spyOn(GameHttp, 'get');
  const reply = (error: Error | undefined, text?: string) =>
    ask.mockImplementationOnce((_, params, done) => {
      sent.push(String(params.get('code_id')));
      done?.(error as never, text as never);
    });
  const sent: string[] = [];
  await show(ActView14);
  const input = find('editBox').getComponent(EditBox)!;
  input.string = '';
  tap('btn_ope');
  expect([toasts, sent]).toEqual([['请输入内容'], []]);
  input.string = ' AB C ';
  reply(new Error('away'));
  tap('btn_ope');
  expect([sent, input.string]).toEqual([['ABC'], ' AB C ']);
  tap('btn_ope');
  expect(toasts.slice(1)).toEqual(['没有收到结果，请先查看邮件再重试', '请求中，请稍后再试']);
  await clock.advance(5000);
  reply(undefined, '{"success": 1}');
  tap('btn_ope');
  expect([toasts.at(-1), input.string]).toEqual(['兑换成功', '']);
});

it('opens the support screen once the data show the gift for the phone as claimed', async () => {
  vi.spyOn(PlayerModule.Ins, 'hasBindPhone', 'get').mockReturnValue(true);
  const config = [[1, 0, gift]];
  runActivity(ActivityType.UserNameRecharge, config, { targeted: [] });
  await show(ActView21, { activityCode: ActivityType.UserNameRecharge });
  tap('buyBtn');
  answer();
  expect(UIMgr.Ins.isOpen(ActView21Kefu)).toBe(false);
  store.setData(ActivityType.UserNameRecharge, { targeted: [1] });
  expect(UIMgr.Ins.isOpen(ActView21Kefu)).toBe(true);
  expect(UIMgr.Ins.isOpen(CommonRewardView)).toBe(false);
});

it('the gift for the phone has its red dot as soon as one is linked, wherever that happens', () => {
  const code = ActivityType.UserNameRecharge;
  const isLinked = vi.spyOn(PlayerModule.Ins, 'hasBindPhone', 'get').mockReturnValue(false);
  store.onEnterGame();
  runActivity(code, [[1, 0, gift]], { targeted: [] });
  const isDotShown = () => NoticeMgr.Ins.isNoticeShow(NoticeType.makeActivityType(code));
  expect(isDotShown()).toBe(false);
  isLinked.mockReturnValue(true);
  PlayerModule.Ins.dispatchEvent(PlayerModuleEventType.BindPhoneStatusUpdate);
  expect(isDotShown()).toBe(true);
  store.onExitGame();
});

it('shows a box closed again if its claim got no answer', async () => {
  const code = ActivityType.SdBlessing;
  const task = [1, [1], 0, '', gift, 0];
  runActivity(code, [[task], [[1, gift, [1]]], gift], { tasks: [{ code: 1, key: 1 }] });
  await show(ActView346, { activityCode: code });
  const picture = () => find('box1').find('boxPicture')?.getComponent(GameSprite)?.source;
  expect(picture()).toBe('');
  tap('box1');
  expect(picture()).toContain('libao2');
  loseAnswer(claims().at(-1)?.[2] ?? []);
  expect(picture()).toBe('');
});

it('closes a red packet at the answer to its own claim only', async () => {
  const code = ActivityType.SpringFestivalRedpacket;
  runActivity(code, [[1, 1, gift]], { curDay: 1 });
  await show(ActView350, { activityCode: code });
  await show(ActView350RewardView, { activityCode: code, id: 1 });
  store.getCommonReward({ code: ActivityType.SdBlessing });
  answer();
  expect(UIMgr.Ins.isOpen(ActView350RewardView)).toBe(true);
  store.getCommonReward({ code });
  answer();
  expect(UIMgr.Ins.isOpen(ActView350RewardView)).toBe(false);
});

it('without a connection, a player who opens a red packet is told so at once, and it stays closed', async () => {
  const tell = vi.spyOn(SocketMgr.Ins.unknownResults, 'tellTapper');
  const code = ActivityType.SpringFestivalRedpacket;
  runActivity(code, [[1, 1, gift]], { curDay: 1 });
  await show(ActView350RewardView, { activityCode: code, id: 1 });
  tap('btn_open');
  expect([tell.mock.calls, find('btn_open').active]).toEqual([[[true]], true]);
});

it('a player who has chosen a bounty is no longer invited to choose one', () => {
  vi.spyOn(OpensByItself.prototype, 'isFree', 'get').mockReturnValue(true);
  const queue = vi.spyOn(MomentMgr.Ins, 'show').mockReturnValue();
  runActivity(ActivityType.ConsumerReward, [], {});
  store.setData(ActivityType.ConsumerReward, { consumerRewardType: 1 });
  expect(queue.mock.calls.map(([{ name }, { data }]) => [name, data?.()])).toEqual([
    ['ActView352JumpView', undefined],
  ]);
});

it('between two days of a paid gift, the button says so instead of sending a claim that is refused', async () => {
  const code = ActivityType.FirstRecharge;
  const config = [1, 2, 3].map((day) => [day, gift, 6, 0, day]);
  runActivity(code, config, { key: 6, rechargeTargeted: [[6, 1]], rewardTargeted: [] });
  await show(ActView3, { activityCode: code });
  tap('btn_get');
  answer();
  store.setData(code, { key: 6, rechargeTargeted: [[6, 1]], rewardTargeted: [1] });
  tap('btn_get');
  expect([claims().length, toasts]).toEqual([1, ['没有可领取奖励']]);
});
