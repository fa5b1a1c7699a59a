import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ServerClock } from '#core/utils/time/ServerClock';
import { Node } from '#engine/scene/Node';
import { UIMgr } from '#framework/view/UIMgr';
import { ExpressionField } from '#module/guild_war/GuildWarBattleExpression/ExpressionField';
import { GuildWarModule } from '#module/guild_war/GuildWarModule';
import { GuildWarEventType } from '#module/guild_war/types/GuildWarEventType';
import { GuildWarBattleStatus as Status } from '#module/guild_war/types/GuildWarType';
import { WarPhase } from '#proxy/proto/GuildProto';
import { clock } from '#runtime/Clock';
import { openStage } from '../common/view/stage';

const store = GuildWarModule.Ins;
const [WON, LOST, DRAWN] = [1, 2, 3];
const { Waiting, Start, Fighting, FightEnd, Over } = Status;

let root: Node;
let field: ExpressionField;
let phase: WarPhase;
/** Time of the last duel of each road, in seconds. */
let lastDuels: number[];
let hasRecords: boolean;
const onWarOver = vi.fn<() => void>();

const now = () => Math.floor(ServerClock.Ins.serverTime());
const statuses = () => [1, 2, 3].map((route) => store.battleStatus.get(route));
const placeOf = (slot: number) => {
  const { x, y } = root.find(`model_0${slot}`) as Node;
  return [Math.round(x), Math.round(y)];
};
async function play(seconds: number): Promise<void> {
  for (let i = 0; i < seconds; i++) {
    field.mainLoop();
    await clock.advance(1000);
  }
}

beforeEach(() => {
  openStage();
  root = new Node('screen');
  for (const name of ['tower_layer', 'model_layer']) root.addChild(new Node(name));
  root.becomeRoot();
  phase = WarPhase.LockTeam;
  hasRecords = true;
  lastDuels = [60, 60, 60].map((seconds) => now() + seconds);
  onWarOver.mockClear();
  store.battleStatus.clear();
  vi.spyOn(UIMgr.Ins, 'open').mockImplementation((() => undefined) as never);
  vi.spyOn(store, 'getCurPhaseInfoByTime').mockImplementation(() => ({ status: phase }) as never);
  vi.spyOn(store, 'getMyGuildBattleInfo').mockReturnValue({ result: WON } as never);
  const records = () =>
    [WON, LOST, DRAWN].map((result, i) => ({ index: i + 1, result, records: [{ battleDt: lastDuels[i] }] }));
  vi.spyOn(store, 'myRecords', 'get').mockImplementation(() => (hasRecords ? (records() as never) : []));
  vi.spyOn(store, 'getRouteBattleRecordByRouteIndex').mockImplementation(
    (route) => records()[route - 1] as never,
  );
  field = new ExpressionField(onWarOver);
  field.init(root);
});
afterEach(() => {
  field.removeEvents();
  field.dispose();
  root.destroy();
  vi.restoreAllMocks();
});

it('plays a battle from the banner to its end', async () => {
  field.mainLoop();
  field.addEvents();
  phase = WarPhase.Battle;
  store.dispatchEvent(GuildWarEventType.GuildWarStatusUpdate, WarPhase.LockTeam, phase);
  await play(5);
  expect([statuses(), placeOf(3)]).toEqual([[Start, Fighting, Start], [35, 15]]); // biome-ignore format: short
  await play(2);
  expect(statuses()).toEqual([Fighting, Fighting, Fighting]);
  lastDuels.fill(now());
  field.mainLoop();
  expect(statuses()).toEqual([FightEnd, FightEnd, FightEnd]);
  await play(1);
  expect([statuses()[2], placeOf(2), onWarOver.mock.calls.length]).toEqual([Over, [500, 450], 0]);
  await play(5);
  expect([statuses(), placeOf(5), onWarOver.mock.calls.length]).toEqual([
    ...[[Waiting, Waiting, Waiting], [109, 246]], // biome-ignore format: short
    1,
  ]);
});

it('shows the current state of a battle once its records are there, and reports no end after it was closed', async () => {
  phase = WarPhase.Battle;
  hasRecords = false;
  lastDuels = [now() - 9, now() - 9, now() + 9];
  await play(1);
  expect([statuses()[0], placeOf(5)]).toEqual([undefined, [9999, 0]]);
  hasRecords = true;
  field.mainLoop();
  expect([statuses(), placeOf(5), placeOf(3), placeOf(4)]).toEqual([
    [Waiting, Waiting, Fighting],
    ...[[109, 246], [-206, -169], [230, -275]], // biome-ignore format: short
  ]);
  await play(8);
  field.mainLoop();
  field.removeEvents();
  await clock.advance(9000);
  expect([statuses()[2], onWarOver.mock.calls.length]).toEqual([FightEnd, 0]);
});
