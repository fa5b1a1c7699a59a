import { afterAll, afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BattleModule } from '#module/battle/BattleModule';
import type { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

/** What the game's own page offers besides. */
interface Stores {
  UIMgr: typeof UIMgr;
  BattleModule: typeof BattleModule;
  BattleMgr: typeof BattleMgr;
  /** The lives on the screen when a battle is over, by its name. */
  ends: Record<string, [id: number, life: number][]>;
  match: Pick<BattleVo, 'uuid' | 'teams'>;
}
declare const game: Stores;

const [FRIENDLY, ADVENTURE] = [3, 23];
const OPPONENT = 77;
const WATCHING = 120_000;

let host: GameHost;
let player: Player;

beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

beforeEach(async () => {
  player = await host.enter();
  await player.tap('announcementPanel/btn_close', PATIENCE);
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('LoginView'));
  await player.run(() => {
    game.ends = {};
    const OneBattleOver = 5;
    game.BattleModule.Ins.addListener(OneBattleOver, (_, [uuid]) => {
      const type = game.BattleModule.Ins.getBattleByUUID(String(uuid))?.battleType ?? 0;
      const fighters = game.BattleModule.Ins.getRuntime(type)?._view?.battle_main.entities ?? [];
      game.ends[String(uuid)] = fighters.map(({ entityId, life }) => [entityId, life]);
    });
  });
});
afterEach(async () => {
  expect(player.errors).toEqual([]);
  await player.leave();
});

const isPlaying = () => player.page.waitForFunction(() => game.BattleMgr.Ins.isInBattle());
const isOver = (uuid: string) =>
  player.page.waitForFunction((name) => game.ends[name], uuid, { timeout: WATCHING });

/** Answers the newest record, with the lives that it ends with. */
const record = () =>
  player.run(() => {
    const { uuid, entityResults } = game.BattleModule.Ins.battles.at(-1)!;
    return { uuid, lives: entityResults.map(({ entityId, life }) => [entityId, life]) };
  });

it('shows a friendly fight as the record tells it, and again, at the speed that the player likes', async () => {
  await player.run((id) => game.BattleModule.Ins.challengePlayer(id), OPPONENT);
  await isPlaying();
  const { uuid, lives } = await record();
  await player.tap('battle_view/btn_speed', PATIENCE);
  await player.page.waitForTimeout(4000);
  await player.keep('battle-friendly');
  await isOver(uuid);
  expect(await player.run((name) => game.ends[name], uuid)).toEqual(expect.arrayContaining(lives));

  await player.run((name) => game.BattleModule.Ins.playBack(name), uuid);
  await isPlaying();
  const replay = await record();
  expect(replay.lives).toEqual(lives);
  await player.tap('battle_view/btn_skip', PATIENCE);
  await isOver(replay.uuid);
  expect(await player.run((name) => game.ends[name], replay.uuid)).toEqual(expect.arrayContaining(lives));
});

it('lets the player leave in the middle', async () => {
  await player.run((id) => game.BattleModule.Ins.challengePlayer(id), OPPONENT);
  await isPlaying();
  await player.tap('battle_view/btn_exit', PATIENCE);
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('BattlePVPView'));
  expect(await player.run(() => game.BattleModule.Ins.battles.length)).toBe(0);
});

it('fights by itself behind other screens, and ends as it would in front', async () => {
  // The teams of a friendly fight, which nobody plays, meet as those of the adventure do.
  await player.run(
    ([friendly, adventure, id]) => {
      const { BattleModule, BattleMgr, UIMgr } = game;
      const nothing = { name: '', isModal: true, openView() {}, closeView() {} };
      BattleModule.Ins.setConfig(friendly, nothing);
      BattleModule.Ins.setConfig(adventure, {
        ...nothing,
        viewPrefab: 'battle/prefabs/view/battle_pve_view',
        openView: () => UIMgr.Ins.open('BattleShellView', 0, { battleType: adventure }),
        openResultView() {},
      });
      BattleMgr.Ins.addListener(adventure, (_, [uuid]) => {
        const battle = BattleModule.Ins.getBattleByUUID(String(uuid));
        if (battle) battle.aiMode = 1;
        BattleMgr.Ins.startBattle(adventure);
      });
      BattleModule.Ins.challengePlayer(id);
    },
    [FRIENDLY, ADVENTURE, OPPONENT],
  );
  await player.page.waitForFunction(() => game.BattleModule.Ins.battles.length > 0);
  const { uuid, lives } = await record();
  await player.run(() => {
    [game.match] = game.BattleModule.Ins.battles;
    game.BattleModule.Ins.removeBattle(game.match.uuid);
  });
  const ends = [];
  for (const isSeen of [true, false]) {
    await player.run(
      ([battleType, seen]) => {
        game.ends = {};
        const { uuid, teams } = game.match;
        const battleInfo = { uuid, totalRound: 0, rounds: [] };
        game.BattleModule.Ins.addNewBattle({ battleType: Number(battleType), teams, battleInfo } as never);
        game.BattleMgr.Ins.getRuntime(Number(battleType)).focus(Boolean(seen));
      },
      [ADVENTURE, isSeen],
    );
    if (isSeen) {
      await player.page.waitForTimeout(5000);
      await player.keep('battle-adventure');
    }
    await player.run(
      (type) => game.BattleMgr.Ins.getRuntime(type)._view?.battle_main.setLocalSpeedMul(5),
      ADVENTURE,
    );
    await isOver(uuid);
    ends.push(await player.run((name) => game.ends[name], uuid));
  }
  expect(ends[0]).toEqual(expect.arrayContaining(lives));
  expect(ends[1]).toEqual(ends[0]);
});
