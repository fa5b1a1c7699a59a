import { beforeEach, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BattleModule } from '#module/battle/BattleModule';
import type { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import adventure from '#server/modules/HangUpSystem';
import { GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
interface Stores {
  UIMgr: typeof UIMgr;
  BattleModule: typeof BattleModule;
  BattleMgr: typeof BattleMgr;
  HangUpModule: typeof HangUpModule;
  /** Lives that the screen showed at the end of each battle, by the battle's uuid. */
  ends: Record<string, [id: number, life: number][]>;
  /** All battles except for the adventure's. */
  battles(): readonly BattleVo[];
  /** Battle whose teams fight again behind other screens. */
  match: Pick<BattleVo, 'uuid' | 'teams'>;
}
declare const game: Stores;

/** Battle type that no mode uses: the test defines how its battles are played. */
const TEST_BATTLE = 0;
const FRIENDLY = 3;
/** Battle type of the adventure, which never ends. */
const ADVENTURE = 23;
const OPPONENT = 77;
/** Milliseconds until a watched battle must have ended. */
const BATTLE_TIMEOUT = 120_000;

// Keeps the adventure from starting battles.
Object.assign(adventure.inGame, { Challenge: () => ({}) });
const host = new GameHost();
let player: Player;

beforeEach(async () => {
  player = await host.join();
  await player.run((adventure) => {
    game.ends = {};
    game.battles = () => game.BattleModule.Ins.battles.filter(({ battleType }) => battleType !== adventure);
    const OneBattleOver = 5;
    game.BattleModule.Ins.addListener(OneBattleOver, (_, [uuid]) => {
      const type = game.BattleModule.Ins.getBattleByUUID(String(uuid))?.battleType ?? 0;
      const fighters = game.BattleModule.Ins.getRuntime(type)?._view?.battle_main.entities ?? [];
      game.ends[String(uuid)] = fighters.map(({ entityId, life }) => [entityId, life]);
    });
  }, ADVENTURE);
});

const challenge = () => player.run((id) => game.BattleModule.Ins.challengePlayer(id), OPPONENT);
const isPlaying = () => player.page.waitForFunction(() => game.BattleMgr.Ins.isInBattle());
const isOver = (uuid: string) =>
  player.page.waitForFunction((name) => game.ends[name], uuid, { timeout: BATTLE_TIMEOUT });

/** Returns the uuid of the newest battle, and the lives with which its record ends. */
const record = () =>
  player.run(() => {
    const { uuid, entityResults } = game.battles().at(-1)!;
    return { uuid, lives: entityResults.map(({ entityId, life }) => [entityId, life]) };
  });

const seenLives = (uuid: string) => player.run((name) => game.ends[name], uuid);
const battlesLeft = () => player.run(() => game.battles().length);

/** Watches a battle to its end, and compares the lives on the screen with the record. */
async function watch(picture: string): Promise<void> {
  const { uuid, lives } = await record();
  await player.wait(5000);
  await player.savePicture(picture);
  await isOver(uuid);
  expect(await seenLives(uuid)).toEqual(expect.arrayContaining(lives));
  await player.find('battle_result_view/btn_replay', TIMEOUT);
  await player.run(() => {
    game.ends = {};
  });
}

it('a friendly fight ends as recorded, also when it is repeated fast, and its statistics are right', async () => {
  await challenge();
  await isPlaying();
  await watch('battle-friendly');
  await player.wait(2000);
  await player.savePicture('battle-result');

  await player.tap('battle_result_view/btn_statistics');
  await player.find('BattleStatisticsSkin/btn_close');
  const damages = await player.run(() => {
    const short = (value: number) => (value > 10000 ? `${Math.floor(value / 10) / 100}K` : String(value));
    return game
      .battles()
      .at(-1)!
      .entityResults.map(({ totalHurt }) => short(totalHurt));
  });
  const read = async () =>
    (await player.texts()).filter(({ name }) => name === 'text1').map(({ text }) => text);
  await expect.poll(async () => (await read()).sort()).toEqual(expect.arrayContaining(damages.sort()));
  await player.savePicture('battle-statistics');
  await player.tap('BattleStatisticsSkin/btn_close');

  await player.tapInTime('battle_view/btn_speed', () => player.tap('battle_result_view/btn_replay'), TIMEOUT);
  await watch('battle-friendly-fast');
  await player.tap('battle_result_view/lb_close');
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('BattlePVPView'));
  expect(await battlesLeft()).toBe(0);
});

it('the replay of an earlier battle can be skipped', async () => {
  const fight = async () => {
    await challenge();
    await isPlaying();
    return record();
  };
  const first = await player.tapInTime('battle_view/btn_exit', fight, TIMEOUT);
  const repeat = async () => {
    await player.run((name) => game.BattleModule.Ins.playBack(name), first.uuid);
    await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('BattleReplayView'));
    return record();
  };
  const replay = await player.tapInTime('battle_view/btn_skip', repeat, TIMEOUT);
  expect(replay.lives).toEqual(first.lives);
  await isOver(replay.uuid);
  expect(await seenLives(replay.uuid)).toEqual(expect.arrayContaining(replay.lives));
});

it('the player can leave during a battle', async () => {
  await player.tapInTime('battle_view/btn_exit', challenge, TIMEOUT);
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('BattlePVPView'));
  expect(await battlesLeft()).toBe(0);
});

it('a battle that runs behind other screens ends like one that shows', async () => {
  // Takes the teams of a friendly fight that isn't shown, and lets them fight like those of the adventure.
  await player.run(
    ([friendly, testBattle, id]) => {
      const { BattleModule, BattleMgr, HangUpModule, UIMgr } = game;
      // Without its progress, the adventure starts no battles.
      HangUpModule.Ins.challengeInfo = undefined;
      const nothing = { name: '', isModal: true, openView() {}, closeView() {} };
      BattleModule.Ins.setConfig(friendly, nothing);
      BattleModule.Ins.setConfig(testBattle, {
        ...nothing,
        viewPrefab: 'battle/prefabs/view/battle_pve_view',
        openView: () => UIMgr.Ins.open('BattleShellView', 0, { battleType: testBattle }),
        openResultView() {},
      });
      BattleMgr.Ins.addListener(testBattle, (_, [uuid]) => {
        const battle = BattleModule.Ins.getBattleByUUID(String(uuid));
        if (battle) battle.aiMode = 1;
        BattleMgr.Ins.startBattle(testBattle);
      });
      BattleModule.Ins.challengePlayer(id);
    },
    [FRIENDLY, TEST_BATTLE, OPPONENT],
  );
  await player.page.waitForFunction(() => game.battles().length > 0);
  const { uuid, lives } = await record();
  await player.run(() => {
    [game.match] = game.battles();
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
      [TEST_BATTLE, isSeen],
    );
    if (isSeen) {
      await player.wait(5000);
      await player.savePicture('battle-adventure');
    }
    await player.run(
      (type) => game.BattleMgr.Ins.getRuntime(type)._view?.battle_main.setLocalSpeedMul(5),
      TEST_BATTLE,
    );
    await isOver(uuid);
    ends.push(await player.run((name) => game.ends[name], uuid));
  }
  expect(ends[0]).toEqual(expect.arrayContaining(lives));
  expect(ends[1]).toEqual(ends[0]);
});
