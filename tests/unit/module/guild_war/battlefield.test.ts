import { afterEach, beforeEach, expect, it, type Mock, vi } from 'vitest';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { ServerClock } from '#core/utils/time/ServerClock';
import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { UIMgr } from '#framework/view/UIMgr';
import { GuildWarBattleMgr } from '#module/guild_war/battlefield/GuildWarBattleMgr';
import { GuildWarModule } from '#module/guild_war/GuildWarModule';
import { GuildWarEventType } from '#module/guild_war/types/GuildWarEventType';
import { GuildWarOverCache, GuildWarBattleStatus as Status } from '#module/guild_war/types/GuildWarType';
import { WarPhase } from '#proxy/proto/GuildProto';
import { clock } from '#runtime/Clock';
import { openStage } from '../common/view/stage';

const store = GuildWarModule.Ins;
const [WON, LOST, DRAWN] = [1, 2, 3];
const ROADS = ['Top', 'Mid', 'Bot'];

let root: Node;
let field: GuildWarBattleMgr;
let phase: { status: WarPhase; startDt: number };
let statuses: Status[];
let results: number[];
let onWarOver: Mock<() => void>;

const now = () => Math.floor(ServerClock.Ins.serverTime());
const part = (name: string) => root.find(name) as Node;
/** Runs the battlefield for some seconds, as its open screen does. */
async function play(seconds: number): Promise<void> {
  for (let i = 0; i < seconds; i++) {
    field.mainLoop();
    await clock.advance(1000);
  }
}
function turnTo(status: WarPhase, ago = 0): void {
  const before = phase.status;
  phase = { status, startDt: now() - ago };
  store.dispatchEvent(GuildWarEventType.GuildWarStatusUpdate, before, status);
}
const open = () => {
  field.mainLoop();
  field.addEvents();
};
/** Towers of both sides, ours first: the crystals, then those of each road. I stands, _ has fallen. */
const towers = () =>
  ['crystal', ...ROADS.map((road) => `tower_${road}`)].map((name) =>
    ['l', 'r']
      .map((side) => part(`${name}_${side}`).find('image')?.getComponent(GameSprite)?.source ?? '')
      .map((source) => (/(ta|shuijing)$/.test(source) ? 'I' : '_'))
      .join(''),
  );
/** Positions of our troops and of theirs on a road; undefined if they are hidden. */
const troops = (road: string) =>
  ['l', 'r'].map((side) => {
    const { active, x, y } = part(`model_${road}_${side}`);
    return active ? [Math.round(x), Math.round(y)] : undefined;
  });

beforeEach(() => {
  openStage();
  root = new Node('screen');
  for (const name of ['tower_layer', 'model_layer']) root.addChild(new Node(name));
  root.becomeRoot();
  phase = { status: WarPhase.LockTeam, startDt: now() };
  statuses = [Status.Waiting, Status.Waiting, Status.Waiting];
  results = [WON, LOST, DRAWN];
  UserCacheMgr.Ins.removaData(GuildWarOverCache);
  vi.spyOn(UIMgr.Ins, 'open').mockImplementation((() => undefined) as never);
  vi.spyOn(store, 'getCurPhaseInfo').mockImplementation(() => phase as never);
  vi.spyOn(store, 'getCurPhaseInfoByTime').mockImplementation(() => phase as never);
  vi.spyOn(store, 'getRouteStatueByRouteIndex').mockImplementation((route) => statuses[route - 1]);
  vi.spyOn(store, 'getRouteBattleRecordByRouteIndex').mockImplementation(
    (route) => ({ result: results[route - 1] }) as never,
  );
  vi.spyOn(store, 'getMyGuildBattleInfo').mockImplementation(() => ({ result: WON }) as never);
  store.opponent = {} as never;
  onWarOver = vi.fn<() => void>();
  store.addListener(GuildWarEventType.GuildWarOver, onWarOver);
  field = new GuildWarBattleMgr();
  field.init(root);
});
afterEach(() => {
  store.removeListener(GuildWarEventType.GuildWarOver, onWarOver);
  field.removeEvents();
  field.dispose();
  root.destroy();
  store.opponent = undefined;
  vi.restoreAllMocks();
});

it('plays a battle: the march, the end of each road, and once the end of the war', async () => {
  open();
  expect(troops('Top')).toEqual([[-276, -104], undefined]);
  turnTo(WarPhase.Battle);
  statuses.fill(Status.Start);
  await play(2);
  expect(troops('Top')).toEqual([[-272, -120], [109, 246]]); // biome-ignore format: ours, theirs
  await play(5);
  expect(troops('Top')).toEqual([[-280, 240], [-170, 255]]); // biome-ignore format: ours, theirs
  statuses = [Status.FightEnd, Status.FightEnd, Status.Fighting];
  await play(6);
  expect([troops('Top'), troops('Mid')]).toEqual([
    [[109, 246], undefined],
    [undefined, [-206, -169]],
  ]);
  expect([towers(), onWarOver.mock.calls.length]).toEqual([['II', 'I_', '_I', 'II'], 0]);
  statuses.fill(Status.FightEnd);
  await play(3);
  expect([troops('Bot'), towers(), onWarOver.mock.calls.length]).toEqual([
    [undefined, undefined],
    ['I_', 'I_', '_I', 'II'],
    1,
  ]);
  turnTo(WarPhase.Account);
  expect([troops('Mid'), towers()]).toEqual([
    [[-206, -172], undefined],
    ['II', 'II', 'II', 'II'],
  ]);
});

it('shows the current state when it opens during a battle, even if the records arrive later', async () => {
  phase = { status: WarPhase.Battle, startDt: now() - 60 };
  open();
  expect(troops('Top')[1]).toBeUndefined();
  statuses = [Status.FightEnd, Status.Fighting, Status.Fighting];
  await play(1);
  expect([troops('Top'), troops('Mid')]).toEqual([
    [[109, 246], undefined],
    [[-50, -35], [35, 15]], // biome-ignore format: ours, theirs
  ]);
  expect(towers()).toEqual(['II', 'I_', 'II', 'II']);
});

it('stops its animations when a new phase begins, and shows the next round when it opens again', async () => {
  phase = { status: WarPhase.Battle, startDt: now() - 60 };
  statuses.fill(Status.Fighting);
  open();
  statuses.fill(Status.FightEnd);
  await play(1);
  turnTo(WarPhase.Account);
  await play(6);
  expect(troops('Top')).toEqual([[-276, -104], undefined]);
  expect(part('model_Mid_l').angle).toBe(0);

  field.removeEvents();
  phase = { status: WarPhase.Battle, startDt: now() - 90 };
  results = [LOST, LOST, LOST];
  open();
  expect([troops('Top'), towers()[1]]).toEqual([[undefined, [-272, -120]], '_I']);
  expect(onWarOver).toHaveBeenCalledTimes(2);
});
