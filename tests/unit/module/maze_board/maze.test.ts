import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActView348, ActView348TalkView, Actview348TipsView } from '#module/maze_board/views';
import { ActivityType, DoCommonOperationR_Activity_S2C } from '#proxy/proto/ActivityProto';
import { clock } from '#runtime/Clock';
import { Cell } from '#server/game/activities/maze_board/events';
import { readGame } from '#tables/check';
import { Item } from '#tables/game/codes';
import { main, preload } from '#tables/index';
import { openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';
import { loseAnswer } from '../loseAnswer';

const code = ActivityType.NewMagpie;
const store = ActivityModule.Ins;
let line: FakeLine;

beforeAll(() => {
  readGame(main, preload);
  openStage();
  store.onLoad();
});
afterEach(async () => {
  for (const [, , args] of line.sent) loseAnswer(args);
  UIMgr.Ins.closeAllViewAndPanel();
  await clock.advance(1000);
  vi.restoreAllMocks();
});

it('a question is asked until it has an answer, also of whoever plays here next', async () => {
  line = new FakeLine();
  type Panel = typeof ActView348TalkView | typeof Actview348TipsView;
  const shows = (view: Panel, why?: string) =>
    vi.waitFor(async () => {
      await clock.advance(100);
      expect(UIMgr.Ins.isOpen(view) && UIMgr.Ins.getView(view)?.isInit, why).toBe(true);
    }, 10_000);
  const ring = [Cell.Beehive, Cell.Chest, Cell.Chest].map((event, i) => [i + 1, event]);
  /** On the cell of the question. */
  const arrive = () =>
    store.setData(code, { chapter: 1, layer: 3, grid: 1, curLayer: ring, nextLayer: ring, option: 0 });
  store.setInfo(code, {
    code,
    endDt: 4e9,
    config: JSON.stringify([0, 0, [[1, 10, [[3, Item.Apple, 0]]]], 0, []]),
  });
  arrive();
  await show(ActView348, { activityCode: code });
  await shows(ActView348TalkView);
  UIMgr.Ins.close(ActView348TalkView);
  tap('cell_1_4');
  await shows(ActView348TalkView, 'before the next step');
  tap('btn_1');
  line.receive(new DoCommonOperationR_Activity_S2C(), {}, line.sent.at(-1)?.[2] ?? []);
  await shows(Actview348TipsView);
  expect(UIMgr.Ins.isOpen(ActView348TalkView), 'the new record is on its way').toBe(false);
  UIMgr.Ins.close(Actview348TipsView);
  arrive();
  await shows(ActView348TalkView);
});
