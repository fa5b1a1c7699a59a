import { afterAll, afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BattleModule } from '#module/battle/BattleModule';
import type { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import adventure from '#server/modules/HangUpSystem';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';
import { timeLapse } from './timeLapse';

/** What the game's own page offers besides. */
interface Stores {
  UIMgr: typeof UIMgr;
  BattleModule: typeof BattleModule;
  BattleMgr: typeof BattleMgr;
  HangUpModule: typeof HangUpModule;
  /** The lives on the screen when a battle is over, by its name. */
  ends: Record<string, [id: number, life: number][]>;
  /** Those that the player has asked for. */
  battles(): readonly BattleVo[];
  match: Pick<BattleVo, 'uuid' | 'teams'>;
}
declare const game: Stores;

/** The type that no mode answers for serves for fights of the client's own. The adventure goes on all the time. */
const [OWN, FRIENDLY, ADVENTURE] = [0, 3, 23];
const OPPONENT = 77;
const WATCHING = 120_000;

let host: GameHost;
let player: Player;

beforeAll(async () => {
  // The adventure's own battles would come in between.
  Object.assign(adventure.inGame, { Challenge: () => ({}) });
  host = await GameHost.start();
});
afterAll(() => host.close());

beforeEach(async () => {
  player = await host.join();
  await timeLapse(player);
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
afterEach(async () => {
  await player.leave();
});

const isPlaying = () => player.page.waitForFunction(() => game.BattleMgr.Ins.isInBattle());
const isOver = (uuid: string) =>
  player.page.waitForFunction((name) => game.ends[name], uuid, { timeout: WATCHING });

/** Answers the newest record, with the lives that it ends with. */
const record = () =>
  player.run(() => {
    const { uuid, entityResults } = game.battles().at(-1)!;
    return { uuid, lives: entityResults.map(({ entityId, life }) => [entityId, life]) };
  });

const seenLives = (uuid: string) => player.run((name) => game.ends[name], uuid);
const battlesLeft = () => player.run(() => game.battles().length);

/** Watches a battle to its end, and compares what is left on the screen with the record. */
async function watch(picture: string): Promise<void> {
  const { uuid, lives } = await record();
  await player.wait(5000);
  await player.keep(picture);
  await isOver(uuid);
  expect(await seenLives(uuid)).toEqual(expect.arrayContaining(lives));
  await player.find('battle_result_view/btn_replay', PATIENCE);
  await player.run(() => {
    game.ends = {};
  });
}

it('shows a friendly fight as the record tells it, once more in a hurry, and who has done how much', async () => {
  await player.run((id) => game.BattleModule.Ins.challengePlayer(id), OPPONENT);
  await isPlaying();
  await watch('battle-friendly');
  await player.wait(2000);
  await player.keep('battle-result');

  await player.tap('battle_result_view/btn_statistics');
  await player.find('BattleStatisticsSkin/btn_close');
  const told = await player.run(() => {
    const short = (value: number) => (value > 10000 ? `${Math.floor(value / 10) / 100}K` : String(value));
    return game
      .battles()
      .at(-1)!
      .entityResults.map(({ totalHurt }) => short(totalHurt));
  });
  const read = async () =>
    (await player.texts()).filter(({ name }) => name === 'text1').map(({ text }) => text);
  await expect.poll(async () => (await read()).sort()).toEqual(expect.arrayContaining(told.sort()));
  await player.keep('battle-statistics');
  await player.tap('BattleStatisticsSkin/btn_close');

  await player.tap('battle_result_view/btn_replay');
  await isPlaying();
  await player.tap('battle_view/btn_speed', PATIENCE);
  await watch('battle-friendly-fast');
  await player.tap('battle_result_view/lb_close');
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('BattlePVPView'));
  expect(await battlesLeft()).toBe(0);
});

it('skips a battle of the past', async () => {
  await player.run((id) => game.BattleModule.Ins.challengePlayer(id), OPPONENT);
  await isPlaying();
  const first = await record();
  await player.tap('battle_view/btn_exit', PATIENCE);
  await player.run((name) => game.BattleModule.Ins.playBack(name), first.uuid);
  await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('BattleReplayView'));
  const replay = await record();
  expect(replay.lives).toEqual(first.lives);
  await player.tap('battle_view/btn_skip', PATIENCE);
  await isOver(replay.uuid);
  expect(await seenLives(replay.uuid)).toEqual(expect.arrayContaining(replay.lives));
});

it('lets the player leave in the middle', async () => {
  await player.run((id) => game.BattleModule.Ins.challengePlayer(id), OPPONENT);
  await isPlaying();
  await player.tap('battle_view/btn_exit', PATIENCE);
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('BattlePVPView'));
  expect(await battlesLeft()).toBe(0);
});

it('fights by itself behind other screens, and ends as it would in front', async () => {
  // The teams of a friendly fight, which nobody plays, meet as those of the adventure do.
  await player.run(
    ([friendly, own, id]) => {
      const { BattleModule, BattleMgr, HangUpModule, UIMgr } = game;
      // It leaves battles alone as long as it doesn't know where it stands.
      HangUpModule.Ins.challengeInfo = undefined;
      const nothing = { name: '', isModal: true, openView() {}, closeView() {} };
      BattleModule.Ins.setConfig(friendly, nothing);
      BattleModule.Ins.setConfig(own, {
        ...nothing,
        viewPrefab: 'battle/prefabs/view/battle_pve_view',
        openView: () => UIMgr.Ins.open('BattleShellView', 0, { battleType: own }),
        openResultView() {},
      });
      BattleMgr.Ins.addListener(own, (_, [uuid]) => {
        const battle = BattleModule.Ins.getBattleByUUID(String(uuid));
        if (battle) battle.aiMode = 1;
        BattleMgr.Ins.startBattle(own);
      });
      BattleModule.Ins.challengePlayer(id);
    },
    [FRIENDLY, OWN, OPPONENT],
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
      [OWN, isSeen],
    );
    if (isSeen) {
      await player.wait(5000);
      await player.keep('battle-adventure');
    }
    await player.run(
      (type) => game.BattleMgr.Ins.getRuntime(type)._view?.battle_main.setLocalSpeedMul(5),
      OWN,
    );
    await isOver(uuid);
    ends.push(await player.run((name) => game.ends[name], uuid));
  }
  expect(ends[0]).toEqual(expect.arrayContaining(lives));
  expect(ends[1]).toEqual(ends[0]);
});
