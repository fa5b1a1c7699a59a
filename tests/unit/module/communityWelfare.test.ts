import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { TabBarItemComponent } from '#component/ui/tabbar/TabBarItemComponent';
import { ConstLO } from '#config/table/ConstLO';
import { AgentConfig } from '#core/agent/AgentConfig';
import { PerformType } from '#core/constant/ClientEnum';
import { REWARD_STATUS } from '#core/constant/gameCodes';
import { GameMgr } from '#core/manager/GameMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import type { EventTouch } from '#engine/input/EventTouch';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { ClubRecord, ClubTask } from '#module/activity/gameClub';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommunityWelfareModule } from '#module/communityWelfare/CommunityWelfareModule';
import {
  benefitsOf,
  Channel,
  codePicture,
  giftsFor,
  titleFor,
  titlePicture,
} from '#module/communityWelfare/following';
import { CommunityWelfareEntrance } from '#module/communityWelfare/views';
import { MailMainPanel } from '#module/mail/views';
import { LostAnswers } from '#module/net/LostAnswers';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityType, GetCommonRewardR_Activity_S2C } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { clock } from '#runtime/Clock';
import { fillTable, find, openStage, show } from './common/view/stage';
import { FakeLine } from './FakeLine';

const { GameCommunityTask } = ActivityType;
const { ActivityGameCommunitySubscribe: FOLLOW, ActivityGameCommunitySignIn: VISIT } = TaskDeed;
const { ActivityGameCommunityPost: POST, ActivityGameCommunityLike: LIKE } = TaskDeed;
const gift = [[1, 1, 50]] as const;
const tasks: readonly ClubTask[] = [
  [1, [1], gift, FOLLOW],
  [10, [1], gift, VISIT],
  [11, [3], gift, VISIT],
  [20, [2], gift, POST],
];

const activities = ActivityModule.Ins;
const community = CommunityWelfareModule.Ins;
let line: FakeLine;
let switches: Partial<Record<PerformType, unknown>>;
let commands: unknown[];

const run = (...records: readonly ClubRecord[]) => {
  activities.setInfo(GameCommunityTask, { code: GameCommunityTask, config: JSON.stringify([0, tasks]) });
  activities.setData(GameCommunityTask, { tasks: records });
};

/** Waits until a page shows. */
const page = (name: string) =>
  vi.waitFor(async () => {
    await clock.advance(0);
    expect(find(name).active).toBe(true);
  });

beforeAll(() => {
  openStage();
  activities.onLoad();
  community.onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  switches = {};
  commands = [];
  vi.spyOn(SDKMgr.Ins, 'getPerformConfig').mockImplementation(
    ((type: PerformType, fallback: unknown) => switches[type] ?? fallback) as never,
  );
  vi.spyOn(SDKMgr.Ins.sdk, 'cmd').mockImplementation((command) => void commands.push(command));
  vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
  community.onEnterGame();
});
afterEach(async () => {
  for (const view of [MailMainPanel, CommunityWelfareEntrance]) UIMgr.Ins.close(view, false);
  activities.onExitGame();
  await clock.advance(0);
  vi.restoreAllMocks();
});

it('a goal can be claimed at its number of visits, and stays claimed if the count falls', () => {
  const { AVAILABLE, UNAVAILABLE, RECEIVED } = REWARD_STATUS;
  const visit = { taskSubType: VISIT, key: 1, dt: 1 };
  const statuses = () => community.visits?.map(({ status }) => status);
  expect(community.visits).toBeUndefined();
  run();
  expect(statuses()).toEqual([UNAVAILABLE, UNAVAILABLE]);
  run(visit);
  expect([statuses(), community.visitDays]).toEqual([[AVAILABLE, UNAVAILABLE], 1]);
  run({ ...visit, code: 10, targeted: 1 }, { ...visit, key: 3 });
  expect(statuses()).toEqual([RECEIVED, AVAILABLE]);
  run({ ...visit, key: 0, code: 10, targeted: 1 });
  expect(statuses()).toEqual([RECEIVED, UNAVAILABLE]);
});

it('red dots show for the day’s visit and for rewards to claim', () => {
  const dots = () =>
    [NoticeType.COMMUNITY_WELFARE_SIGN, NoticeType.COMMUNITY_WELFARE_TASK].map((type) => {
      NoticeMgr.Ins.updateAll();
      NoticeMgr.Ins.refresh();
      return NoticeMgr.Ins.isNoticeShow(type);
    });
  expect(dots()).toEqual([false, false]);
  run({ taskSubType: VISIT, key: 0 });
  expect(dots()).toEqual([true, false]);
  run({ taskSubType: VISIT, key: 0, dt: 1 }, { taskSubType: POST, key: 2 });
  expect(dots()).toEqual([false, true]);
});

it('a visit whose report gets lost with the connection is reported again, if the server doesn’t know of it', () => {
  const reports = () => line.sent.filter(([name]) => name.startsWith('DoCommonOperation')).length;
  for (const [dt, count] of [
    [undefined, 3],
    [1, 2],
  ]) {
    line.sent.length = 0;
    run({ taskSubType: VISIT, key: 4 });
    activities.updateGameClubData([[VISIT, 1]]);
    // The host reports what the player has posted in the club separately.
    activities.updateGameClubData([[POST, 3]]);
    line.close();
    // The activities' data are requested once their list is there, so they may come last.
    activities.onUpdateData();
    LostAnswers.Ins.onReloaded();
    activities.setInfo(GameCommunityTask, { code: GameCommunityTask, config: JSON.stringify([0, tasks]) });
    const info = JSON.stringify({ tasks: [{ taskSubType: VISIT, key: 4, dt }] });
    activities.onGetCommonActivityInfoListResponse([{ code: GameCommunityTask, info }]);
    expect(reports()).toBe(count);
    line.close();
    LostAnswers.Ins.onReloaded(false);
  }
});

it('reports the host’s counts to the server, and one visit a day', () => {
  const sent = (pairs: [number, number][]) => {
    line.sent.length = 0;
    activities.updateGameClubData(pairs);
    return line.sent.map(
      ([, message]) => JSON.parse((message as { jsonArgs: string }).jsonArgs).progressList,
    );
  };
  expect(sent([[VISIT, 1]])).toEqual([]);
  run({ taskSubType: VISIT, key: 4 }, { taskSubType: POST, key: 2 });
  expect(sent([[VISIT, 1]])).toEqual([[[VISIT, 5]]]);
  expect(sent([[POST, 2]])).toEqual([]);
  expect(
    sent([
      [POST, 3],
      [LIKE, 1],
    ]),
  ).toEqual([
    [
      [POST, 3],
      [LIKE, 1],
    ],
  ]);
  run({ taskSubType: VISIT, key: 5, dt: 1 });
  expect(sent([[VISIT, 1]])).toEqual([]);
});

it('a claim’s reward is shown and applied once, also after a change of page', async () => {
  run({ taskSubType: FOLLOW, key: 1 });
  await show(CommunityWelfareEntrance);
  await page('CommunityWelfareGameClub');
  const button = find('CommunityWelfareGameClub').find('btn_go')?.getComponent(GameButton);
  button?.dispatchEvent(BtnEventType.OnTouchTap, {} as EventTouch);
  const [name, message, args = []] = line.sent.at(-1) ?? [];
  expect([name, message]).toEqual(['GetCommonReward', { code: GameCommunityTask, jsonArgs: '{"code":1}' }]);
  // The player has switched to another page that claims with the same message.
  find('tabBar').getComponent(TabBarComponent)?.setIndex(3);
  await page('CommunityWelfareGameSign');
  const { calls } = vi.mocked(EntityDataParser.Ins.handleClientRewardAndCost).mock;
  const shown = () => calls.filter(([, , isShown = true]) => isShown).length;
  vi.spyOn(GameMgr.Ins, 'inGame', 'get').mockReturnValue(true);
  const reply = new GetCommonRewardR_Activity_S2C();
  line.receive(reply, {}, args);
  tellWaiters(args, (waiter) => waiter.reply(reply));
  expect([shown(), calls.filter(([, , , isGiven = true]) => isGiven).length]).toEqual([1, 1]);
});

it('a channel can hide pages, and the other tabs still open their own', async () => {
  switches = { [PerformType.CommunityWelfarePublic]: false };
  await show(CommunityWelfareEntrance);
  const tabs = find('tabBar')
    .getComponentsInChildren(TabBarItemComponent)
    .filter(({ node }) => node.active);
  expect(tabs.map(({ data }) => data?.text)).toEqual(['游戏圈', '视频号', '签到活动', '福利活动']);
  tabs[1].onItemClick();
  await page('CommunityWelfareGameVideo');
});

it('the host’s native button is visible only while its page is in front', async () => {
  run();
  await show(CommunityWelfareEntrance);
  await page('CommunityWelfareGameClub');
  await clock.advance(1000);
  expect(commands).toContainEqual({
    type: 'initGameClubButton',
    x: expect.any(Number),
    y: expect.any(Number),
  });
  const last = () => commands.at(-1);
  expect(last()).toEqual({ type: 'updateGameClubButton', visible: true });
  await show(MailMainPanel);
  run();
  expect(last()).toMatchObject({ visible: false });
  UIMgr.Ins.close(MailMainPanel, false);
  expect(last()).toMatchObject({ visible: true });
  // A reward to claim takes the button's place.
  run({ taskSubType: FOLLOW, key: 1 });
  expect(last()).toMatchObject({ visible: false });
  run({ taskSubType: FOLLOW, key: 1, code: 1, targeted: 1 });
  expect(last()).toMatchObject({ visible: true });
  UIMgr.Ins.close(CommunityWelfareEntrance, false);
  expect(last()).toMatchObject({ visible: false });
});

it('each channel has its own texts, pictures and gifts', () => {
  const gifts = () =>
    [Channel.Club, Channel.Public, Channel.Video].map((channel) => giftsFor(channel)[0]?.[2]);
  expect(gifts()).toEqual([1, 2, 3]);
  const row = (num: number) => JSON.stringify([[[1, 1, num]], [[1, 1, num]], []]);
  fillTable(ConstLO, [
    { key: 'CommunityWelfare', constValue: row(7) },
    { key: 'CommunityWelfare_partner', constValue: row(9) },
  ]);
  expect(gifts()).toEqual([7, 7, undefined]);
  AgentConfig.Ins.AGENT_CODE = 'partner';
  expect(gifts()).toEqual([9, 9, undefined]);
  AgentConfig.Ins.AGENT_CODE = '';

  expect([titleFor(Channel.Video), titlePicture(Channel.Video)]).toEqual(['关注官方视频号', undefined]);
  switches = {
    [PerformType.GameName]: 'Idle Realm',
    [PerformType.WelfareGameTitleImg]: 'folder|club|public|video',
    [PerformType.WelfareGameCodeImg]: 'codes|public|video',
    [PerformType.WelfareGameDescVideo]: 'x|first|second',
  };
  expect(titleFor(Channel.Video)).toBe('关注《Idle Realm》视频号');
  expect([titlePicture(Channel.Video), codePicture(Channel.Video)]).toEqual(['folder/video', 'codes/video']);
  expect(benefitsOf(Channel.Video)).toEqual(['first', 'second']);
});
