import { afterAll, beforeAll, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BattleModule } from '#module/battle/BattleModule';
import type { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { Clock } from '#runtime/Clock';
import { footprintOf } from './footprint';
import { GameHost, PATIENCE } from './GameHost';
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
/** Battle screens of modes, by their types. A friendly fight looks like one of each in turn. */
const modes: Record<number, string | undefined> = {
  24: undefined,
  10: 'champion/prefabs/championBattleView',
  25: 'trial_boss/prefabs/view/trial_boss_battle_view',
  28: 'canyon/prefabs/view/canyon_battle_view',
};
const OPPONENT = 77;
/** A pool may still meet a battle that needs one more of something than any before. */
const POOLED = 10;
/** In megabytes: the browser goes on compiling what runs often. */
const COMPILED = 6;

let host: GameHost;
let player: Player;

beforeAll(async () => {
  host = await GameHost.start();
  player = await host.enter();
  await player.tap('announcementPanel/btn_close', PATIENCE);
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('LoginView'));
  // Files take their time, and nobody waits long for them once the clock runs fast.
  await player.run((id) => game.BattleModule.Ins.challengePlayer(id), OPPONENT);
  await player.tap('battle_view/btn_skip', PATIENCE);
  await player.tap('battle_result_view/lb_close', PATIENCE);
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
    // The adventure would come and go between the countings.
    game.BattleMgr.Ins.getRuntime(adventure).hold(true);
    // Browsers keep what has been written to the console.
    console.log = () => {};
  }, ADVENTURE);
});
afterAll(() => host.close());

/** One fight after another, each on the screen of another mode: each is watched for a while, skipped, and its result closed. */
const fight = (battles: number) =>
  player.run(
    async ([count, opponent, adventure]) => {
      const { clock, UIMgr, BattleModule, BattleMgr } = game;
      const ask = () => BattleModule.Ins.challengePlayer(opponent);
      /** Replies come from outside, and take a moment of the real time. */
      const pass = async (ms: number) => {
        for (let passed = 0; passed < ms; passed += 250) {
          await clock.advance(Math.min(ms, 250));
          await new Promise((resolve) => setTimeout(resolve, 4));
        }
      };
      const until = async (name: string, isTrue: () => boolean, again?: () => void) => {
        for (let tries = 0; !isTrue(); tries++) {
          if (tries > 5000) throw new Error(`It never came to this: ${name}`);
          await pass(50);
          // A line that breaks takes the request along.
          if (tries % 500 === 499) again?.();
        }
      };
      const CLOSE_RESULT = 6;
      const isOpen = (name: string) => UIMgr.Ins.isOpen(name);
      const screens = ['BattleResultView', 'BattlePVPView', 'BattleShellView'];
      for (let i = 0; i < count; i++) {
        ask();
        // Nobody touches the screen for hours.
        for (const name of ['PowerSaveDescView', 'PowerSavePanel']) UIMgr.Ins.close(name, false);
        await until('it begins', () => BattleMgr.Ins.isInBattle(), ask);
        await pass(6000);
        for (const { battleType, isInBattle, _view } of BattleModule.Ins.runtimes)
          if (battleType !== adventure && isInBattle) _view?.battle_main.skip();
        await until('its result shows', () => UIMgr.Ins.getView('BattleResultView') !== undefined);
        await pass(1000);
        BattleModule.Ins.dispatchEvent(CLOSE_RESULT);
        await until('it ends', () => screens.every((name) => !isOpen(name)));
        await pass(1000);
      }
    },
    [battles, OPPONENT, ADVENTURE] as const,
  );

it('leaves nothing behind after 500 battles of five modes that wasn’t there after 5', async () => {
  await fight(5);
  const early = await footprintOf(player);
  await fight(495);
  const late = await footprintOf(player);
  expect(late.nodes).toBeLessThan(early.nodes + POOLED);
  expect([late.listeners, late.timers]).toEqual([early.listeners, early.timers]);
  expect(late.megabytes).toBeLessThan(early.megabytes + COMPILED);
});
