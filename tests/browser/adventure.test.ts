import { beforeAll, expect, it } from 'vitest';
import { HangUpLO } from '#config/table/hangUp';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import { claimable, earn, passReward } from '#rules/growth/earnings';
import { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds } from '#server/game/entities';
import { GAME, GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';

interface Stores {
  clock: typeof clock;
  answers(): Promise<void>;
  UIMgr: typeof UIMgr;
  HangUpModule: typeof HangUpModule;
  WalletModule: typeof WalletModule;
  setDrawing(isOn: boolean): void;
  /** The rounds that the player has reached, as "section.round". */
  trail: string[];
  /** Total of the coins that have flown to the counter. */
  coins: number;
}
declare const game: Stores;

const MONEY = 1;
const GOLD = 2;
const BOSS_SECTION = 10;

const host = new GameHost();
let player: Player;

beforeAll(async () => {
  player = await host.join(undefined, { pace: 1 });
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('LoginView'));
});

function setLevels(level: number): void {
  const { heroes } = host.serverPlayer.role.parts.Hero as { heroes: { level: number }[] };
  for (const hero of heroes) hero.level = level;
}

/** Advances the page's clock as fast as possible until the player reaches a round. */
const playUntil = (round: string) =>
  player.run(async (goal) => {
    const { clock, UIMgr, trail } = game;
    const from = trail.length;
    for (let step = 0; !trail.slice(from).includes(goal); step++) {
      if (step > 60_000) throw new Error(`The player never reached ${goal}. Rounds: ${trail.join(' ')}`);
      await clock.advance(50);
      await game.answers();
      // Power saving starts when the screen isn't touched for a long time.
      if (step % 1000 === 0)
        for (const name of ['PowerSaveDescView', 'PowerSavePanel']) UIMgr.Ins.close(name, false);
    }
  }, round);

it('the adventure passes nine sections, falls back after a lost boss fight, and pays the right earnings after a night', async () => {
  await player.run(() => {
    const [ChallengeInfoUpdate, CollectCoin] = [6, 10];
    const { sectionId, round } = game.HangUpModule.Ins.challengeInfo!;
    game.trail = [`${sectionId}.${round}`];
    game.HangUpModule.Ins.addListener(ChallengeInfoUpdate, () => {
      const { sectionId, round } = game.HangUpModule.Ins.challengeInfo!;
      const place = `${sectionId}.${round}`;
      if (game.trail.at(-1) !== place) game.trail.push(place);
    });
    game.coins = 0;
    game.HangUpModule.Ins.addListener(CollectCoin, (_, [, coins = 0]: [number, number?]) => {
      game.coins += coins;
    });
  });
  const gold = () => player.run(() => game.WalletModule.Ins.getCurrency(2));
  const atFirst = await gold();
  setLevels(30);
  // The first round is won by taps alone.
  await player.page.waitForFunction(() => game.HangUpModule.Ins.battleData.uuid);
  // With its clock taken over, the battle doesn't depend on the speed of the machine.
  await player.run(() => game.clock.takeOver());
  await expect
    .poll(
      async () => {
        await player.page.mouse.click(480, 760, { delay: 20 });
        return player.run(async () => {
          await game.clock.advance(200);
          return game.trail.length;
        });
      },
      { interval: 100, timeout: TIMEOUT },
    )
    .toBeGreaterThan(1);
  await player.savePicture('adventure-begins');

  await player.run(() => game.setDrawing(false));
  await playUntil('2.1');
  const [[, , coins]] = passReward(1);
  const goldOnBothSides = [await gold(), entityKinds[MONEY]?.count?.(host.serverPlayer, GOLD) ?? 0];
  expect(goldOnBothSides.map((sum) => sum - atFirst)).toEqual([coins, coins]);
  // The last coins are still flying to the counter.
  await player.run(() => game.clock.advance(1500));
  expect(await player.run(() => game.coins)).toBe(coins);

  await playUntil(`${BOSS_SECTION}.1`);
  setLevels(1);
  // The boss fight may have begun already, with the stronger team.
  await player.run(() => game.HangUpModule.Ins.doBattleTimeout());
  await playUntil(`${BOSS_SECTION - 1}.1`);
  const rounds = Array.from({ length: BOSS_SECTION }, (_, i) => i + 1).flatMap((stage) =>
    [...(HangUpLO.get(stage)?.round ?? [])].map((_, i) => `${stage}.${i + 1}`),
  );
  expect(await player.run(() => game.trail)).toEqual([...rounds, `${BOSS_SECTION - 1}.1`]);

  const storage = await player.page.context().storageState();
  await player.leave();
  const { pot, counted, section } = adventureOf(host.serverPlayer);
  // The server's clock stands still from here on, except for the night.
  clock.takeOver();
  await clock.advance(8 * 3600 * 1000);

  player = await host.open({ storage });
  await player.find(GAME, TIMEOUT);
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('LoginView'));
  await player.page.waitForTimeout(2000);
  await player.run(() => game.UIMgr.Ins.close('AnnouncementPanel'));
  await player.savePicture('adventure-morning');
  const before = await gold();
  await player.tap('hangupView/btn_offline_reward', TIMEOUT);
  await player.tap('hangupOfflineRewardView/blueButton', TIMEOUT);
  const minutes = Math.floor((host.serverPlayer.world.now - counted) / 60);
  const promised = claimable(earn(pot, section, minutes)).find(
    ([type, code]) => type === MONEY && code === GOLD,
  );
  expect(promised?.[2]).toBeGreaterThan(0);
  await player.page.waitForTimeout(2000);
  await player.savePicture('adventure-claimed');
  await player.dismiss('CommonRewardView');
  await expect.poll(gold).toBe(before + (promised?.[2] ?? 0));
});
