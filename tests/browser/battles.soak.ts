import { beforeAll, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BattleModule } from '#module/battle/BattleModule';
import type { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { Clock } from '#runtime/Clock';
import { footprintOf } from './footprint';
import { GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';

interface Stores {
  setDrawing(isOn: boolean): void;
  clock: Clock;
  UIMgr: typeof UIMgr;
  BattleModule: typeof BattleModule;
  BattleMgr: typeof BattleMgr;
}
declare const game: Stores;

const ADVENTURE = 23;
const FRIENDLY = 3;
/** Battle screens of modes, by battle type. Friendly fights are shown on each of them in turn. */
const modes: Record<number, string | undefined> = {
  24: undefined,
  10: 'champion/prefabs/championBattleView',
  25: 'trial_boss/prefabs/view/trial_boss_battle_view',
  28: 'canyon/prefabs/view/canyon_battle_view',
};
const OPPONENT = 77;
/** Maximum number of additional nodes: object pools grow when a battle needs more at once than any before. */
const MAX_NEW_NODES = 10;
/** Maximum growth of the memory, in megabytes: the browser keeps compiling code that runs often. */
const MAX_NEW_MEGABYTES = 6;

const host = new GameHost();
let player: Player;

beforeAll(async () => {
  player = await host.join();
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('LoginView'));
  // Loads the files of a battle first: when the clock runs fast, their loading would time out.
  const fight = () => player.run((id) => game.BattleModule.Ins.challengePlayer(id), OPPONENT);
  await player.tapInTime('battle_view/btn_skip', fight, TIMEOUT);
  await player.closeResult();
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('BattlePVPView'));
  await player.run(
    ([friendly, modes]) => {
      const { BattleModule, BattleMgr } = game;
      const types = [friendly, ...Object.keys(modes).map(Number)];
      for (const [type, viewPrefab] of Object.entries(modes)) {
        BattleModule.Ins.setConfig(Number(type), { name: type, isModal: true, viewPrefab });
        BattleMgr.Ins.addListener(Number(type), () => BattleMgr.Ins.startBattle(Number(type)));
      }
      const add = BattleModule.Ins.addNewBattle.bind(BattleModule.Ins);
      let count = 0;
      BattleModule.Ins.addNewBattle = (record) => {
        if (record.battleType === friendly) record.battleType = types[count++ % types.length];
        add(record);
      };
    },
    [FRIENDLY, modes] as const,
  );
  await player.run((adventure) => {
    game.setDrawing(false);
    game.clock.takeOver();
    // Battles of the adventure would change the counts.
    game.BattleMgr.Ins.getRuntime(adventure).hold(true);
  }, ADVENTURE);
});

/** Plays a number of fights on the screens of all modes in turn. Each is watched for a while, then skipped. */
const fight = (battles: number) =>
  player.run(
    async ([count, opponent, adventure]) => {
      const { clock, UIMgr, BattleModule, BattleMgr } = game;
      const ask = () => BattleModule.Ins.challengePlayer(opponent);
      /** Advances the page's clock, with short real pauses in which replies can arrive. */
      const pass = async (ms: number) => {
        for (let passed = 0; passed < ms; passed += 250) {
          await clock.advance(Math.min(ms, 250));
          await new Promise((resolve) => setTimeout(resolve, 4));
        }
      };
      const until = async (name: string, condition: () => boolean, retry?: () => void) => {
        for (let tries = 0; !condition(); tries++) {
          if (tries > 5000) throw new Error(`This never happened: ${name}`);
          await pass(50);
          // A request gets lost when the connection breaks.
          if (tries % 500 === 499) retry?.();
        }
      };
      const CLOSE_RESULT = 6;
      const isOpen = (name: string) => UIMgr.Ins.isOpen(name);
      const screens = ['BattleResultView', 'BattlePVPView', 'BattleShellView'];
      for (let i = 0; i < count; i++) {
        ask();
        // Power saving starts when the screen isn't touched for a long time.
        for (const name of ['PowerSaveDescView', 'PowerSavePanel']) UIMgr.Ins.close(name, false);
        await until('the fight begins', () => BattleMgr.Ins.isInBattle(), ask);
        await pass(6000);
        for (const { battleType, isInBattle, _view } of BattleModule.Ins.runtimes)
          if (battleType !== adventure && isInBattle) _view?.battle_main.skip();
        await until('the result shows', () => UIMgr.Ins.getView('BattleResultView') !== undefined);
        await pass(1000);
        BattleModule.Ins.dispatchEvent(CLOSE_RESULT);
        await until('the fight has ended', () => screens.every((name) => !isOpen(name)));
        await pass(1000);
      }
    },
    [battles, OPPONENT, ADVENTURE] as const,
  );

it('500 battles of five modes leave no more nodes, listeners or memory behind than 5', async () => {
  await fight(5);
  const early = await footprintOf(player);
  await fight(495);
  const late = await footprintOf(player);
  expect(late.nodes).toBeLessThan(early.nodes + MAX_NEW_NODES);
  expect([late.listeners, late.timers]).toEqual([early.listeners, early.timers]);
  expect(late.megabytes).toBeLessThan(early.megabytes + MAX_NEW_MEGABYTES);
});
