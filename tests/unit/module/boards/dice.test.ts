import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { GameMgr } from '#core/manager/GameMgr';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActVIew343Config, type BoardLayout, pointOf } from '#module/boards/ActVIew343Config';
import { ActView343 } from '#module/boards/views';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { ActivityType, DoCommonOperationR_Activity_S2C } from '#proxy/proto/ActivityProto';
import { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { clock } from '#runtime/Clock';
import { runActivity } from '../activity/runActivity';
import { find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';
import { loseAnswer } from '../loseAnswer';

const code = ActivityType.DiceBoard;
const store = ActivityModule.Ins;
const lawn = ActVIew343Config.ssy_bg_dice as BoardLayout;
let line: FakeLine;

beforeAll(() => {
  openStage();
  store.onLoad();
});
afterEach(async () => {
  for (const [, , args] of line.sent) loseAnswer(args);
  UIMgr.Ins.closeAllViewAndPanel();
  await clock.advance(1000);
  vi.restoreAllMocks();
});

it.each([
  ['during the animation', true],
  ['before the answer', false],
])('a player who leaves %s still sees the rewards', async (_, isAnswered) => {
  line = new FakeLine();
  vi.spyOn(GameMgr.Ins, 'inGame', 'get').mockReturnValue(true);
  vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
  vi.spyOn(EntityDataLoader.Ins, 'getDataLoader').mockReturnValue({
    icon: 'gift',
    getItemRenderData: () => undefined,
  } as never);
  const handle = vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
  const shown = () => handle.mock.calls.filter(([, , isShown]) => isShown).length;
  runActivity(code, [[[2, [[1, 1, 5]], '']], [[3, 9, 1]], 0, [], 0, 5, 'ssy_bg_dice'], { id: 0, round: 0 });
  await show(ActView343, { activityCode: code });
  tap('use_ten_btn');
  const args = line.sent.at(-1)?.[2] ?? [];
  const answer = () => {
    const reply = new DoCommonOperationR_Activity_S2C();
    line.receive(reply, { info: '{"stepList":[2,6]}', clientReward: new SClientReward_GameDef_S2C() }, args);
    tellWaiters(args, (waiter) => waiter.reply(reply));
  };
  if (isAnswered) answer();
  expect(shown()).toBe(0);
  UIMgr.Ins.close(ActView343);
  if (!isAnswered) answer();
  expect(shown()).toBe(1);
});

it.each([
  ['at a building', 0, 'build_eff'],
  ['at the start', 22, 'destination_eff'],
])(
  'after leaving during the celebration %s, the player finds the figure on its new cell',
  async (_, from, celebration) => {
    line = new FakeLine();
    vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
    vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
    vi.spyOn(EntityDataLoader.Ins, 'getDataLoader').mockReturnValue({
      icon: 'gift',
      getItemRenderData: () => undefined,
    } as never);
    const gifts = [[1, 1, 5], [3, 8, 1]]; // biome-ignore format: a list
    const config = [[[2, gifts, 'castle']], [[3, 9, 1]], 0, [[1, gifts]], 0, 5, 'ssy_bg_dice'];
    runActivity(code, config, { id: from, round: 0 });
    await show(ActView343, { activityCode: code });
    tap('use_ten_btn');
    const info = JSON.stringify({ stepList: [2, 6, 6] });
    line.receive(new DoCommonOperationR_Activity_S2C(), { info }, line.sent.at(-1)?.[2] ?? []);
    const id = (from + 14) % 24;
    store.setData(code, { id, round: 1 });
    await vi.waitFor(async () => {
      await clock.advance(50);
      expect(find(celebration).active).toBe(true);
    });
    UIMgr.Ins.close(ActView343);
    await show(ActView343, { activityCode: code });
    const goal = pointOf(lawn, lawn.posArr[id][0]);
    expect(find('role').position).toMatchObject(goal);
    await clock.advance(3000);
    expect(find('role').position).toMatchObject(goal);
  },
);
