import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import resultView from '#assets/battle/prefabs/view/battle_result_view';
import { buildNode } from '#engine/prefab/build';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { resultNotes } from '#module/battle/resultNotes';
import { BattleResultView } from '#module/battle/view/BattleResultView';
import { PlayerModule } from '#module/player/PlayerModule';
import { BattleOutcome, BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { clock } from '#runtime/Clock';
import { battleOf, fillSample, takeTime, team } from '../field';
import { muteMissingArt } from '../show/screen';

const { EBattleResultWin: WIN, EBattleResultLose: LOSE, EBattleResultDraw: DRAW } = BattleOutcome;
const PLAYER_ID = 7;
const ARENA = BattleType.EBattleTypeSeasonArena;
let steps: string[];

beforeAll(fillSample);
beforeEach(() => {
  takeTime();
  muteMissingArt();
  steps = [];
  vi.spyOn(AudioMgr.Ins, 'playSound').mockImplementation((name) => void steps.push(String(name)) as never);
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: PLAYER_ID } as never);
  vi.spyOn(BattleMgr.Ins, 'endBattle').mockImplementation((uuid) => {
    steps.push(`end ${uuid}`);
    BattleModule.Ins.removeBattle(uuid);
  });
  vi.spyOn(BattleMgr.Ins, 'replayBattle').mockImplementation((uuid) => void steps.push(`again ${uuid}`));
  const hear = () => steps.push('event');
  BattleModule.Ins.addListener(BattleModuleEventType.BattleViewClose, hear);
  return () => {
    BattleModule.Ins.removeListener(BattleModuleEventType.BattleViewClose, hear);
    BattleModule.Ins.removeBattle('a');
  };
});

/** Adds a battle in which the player is on the side `playerSide`. */
function add(more: object = {}, playerSide = BattleSide.EBattleSideAttack): void {
  const teams = [BattleSide.EBattleSideAttack, BattleSide.EBattleSideDefence].map((side) =>
    team(side, [], 1, side === playerSide ? PLAYER_ID : 9),
  );
  BattleModule.Ins.addNewBattle(battleOf('a', teams, more));
}

async function open(uuid = 'a') {
  const scene = new Node();
  scene.setSize(720, 1280);
  const root = buildNode(resultView);
  scene.addChild(root);
  scene.becomeRoot();
  const view = new BattleResultView();
  view.setUp(root);
  view.init();
  view.host = { close: () => void steps.push('close') };
  view.initRunData({ uuid });
  view.updateView();
  view.addEvents();
  await clock.advance(1500);
  const tap = (name: string) =>
    root
      .find(name)!
      .getComponent(GameButton)!
      .dispatchEvent(BtnEventType.OnTouchTap, {} as never);
  const shows = (name: string) => root.find(name)!.activeInHierarchy;
  return { view, root, tap, shows };
}

it.each([
  ['a victory', WIN, BattleSide.EBattleSideAttack, 'Battle_Win', false],
  ['a defeat', LOSE, BattleSide.EBattleSideAttack, 'Battle_Fail', true],
  ['a victory as the defender', LOSE, BattleSide.EBattleSideDefence, 'Battle_Win', false],
  ['a defeat as the defender', WIN, BattleSide.EBattleSideDefence, 'Battle_Fail', true],
  ['a draw', DRAW, BattleSide.EBattleSideAttack, 'Battle_Fail', false],
])('shows %s', async (_, result, playerSide, sound, hasAdvice) => {
  add({ result }, playerSide);
  const { shows } = await open();
  expect([steps, shows('gp_strong'), shows('win_eff')]).toEqual([[sound], hasAdvice, sound === 'Battle_Win']);
});

it('stands in its place, even if it opens again during an earlier animation', async () => {
  add({ result: WIN });
  const { view, root } = await open();
  for (const watched of [600, 600, 1500]) {
    view.onClose();
    view.updateView();
    await clock.advance(watched);
  }
  expect(root.find('content')?.y).toBe(0);
});

it('ends the battle when it closes, after its event', async () => {
  add({ result: WIN });
  const { tap } = await open();
  tap('black_bg_node');
  expect(steps).toEqual(['Battle_Win', 'event', 'close', 'end a']);
});

it('stays when it opens under a tapping finger', async () => {
  add({ result: WIN });
  const { view, tap } = await open();
  view.updateView();
  steps = [];
  tap('black_bg_node');
  expect(steps).toEqual([]);
  await clock.advance(500);
  tap('black_bg_node');
  expect(steps).toEqual(['event', 'close', 'end a']);
});

it('does not end the battle when the player wants a replay', async () => {
  add({ result: WIN });
  const { tap } = await open();
  tap('btn_replay');
  expect(steps).toEqual(['Battle_Win', 'close', 'again a']);
});

it('closes and ends the battle when its record is missing', async () => {
  await open('b');
  expect(steps).toEqual(['close', 'end b']);
  add({ result: WIN });
  const { tap } = await open();
  steps = [];
  BattleModule.Ins.removeBattle('a');
  tap('black_bg_node');
  expect(steps).toEqual(['close', 'end a']);
});

it.each([
  [12, '积分：+12', 0x40e843],
  [0, '积分：+0', 0xf94b4b],
  [-15, '积分：-15', 0xf94b4b],
])('writes %i points of an arena as "%s"', async (grade, text, color) => {
  resultNotes.points[ARENA] = () => ({ grade, tGrade: 0 });
  add({ result: WIN, battleType: ARENA });
  const { root } = await open();
  const label = root.find('grade_lb_l')!.getComponent(Label)!;
  const { r, g, b } = label.node.color;
  expect([label.string, (r << 16) | (g << 8) | b]).toEqual([text, color]);
  delete resultNotes.points[ARENA];
});
