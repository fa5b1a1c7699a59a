import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import type { GameMgr } from '#core/manager/GameMgr';
import type { SeenNode } from '#core/stage/testHandle';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import type { HeroModule } from '#module/hero/HeroModule';
import { switches } from '#server/channel';
import { dayOf } from '#server/game/days';
import { testCommands } from '#server/game/dev/commands';
import type { Player as ServerPlayer } from '#server/game/Player';
import { beforeLogin } from '#server/game/player/loginInfo';
import { type RunningServer, startServer } from '#server/startServer';
import { devSite } from '../../tools/run/devSite';
import { readSettings } from '../../tools/settings/settings';
import { TIMEOUT } from './GameHost';
import { middle, Player, type SeenText } from './Player';

declare const game: {
  UIMgr: typeof UIMgr;
  see(path: string): SeenNode | undefined;
  texts(): SeenText[];
  HeroModule: typeof HeroModule;
  BagModule: typeof BagModule;
  HangUpModule: typeof HangUpModule;
  GameMgr: typeof GameMgr;
};

const ITEM = 30000001;

let data: string;
let site: string;
let server: RunningServer;
let serverPlayer: ServerPlayer;

/** Starts the server as `--dev` does. */
beforeAll(async () => {
  data = await mkdtemp(join(tmpdir(), 'gm-'));
  const dev = await devSite(data);
  site = String(dev.site);
  testCommands.isOpen = true;
  switches.OpenGM = 1;
  switches.CloseGuide = 1;
  beforeLogin((player) => {
    serverPlayer = player;
  });
  server = await startServer({ settings: readSettings(), data, agentCode: 'test', ...dev });
});
afterAll(async () => {
  testCommands.isOpen = false;
  switches.OpenGM = 0;
  await server.close();
  await rm(data, { recursive: true, force: true });
});

const visit = async (query: string) =>
  Player.visit(await Player.browser(), `http://127.0.0.1:${server.port}/?lang=zh&${query}`, { draws: false });

async function tapText(player: Player, isWanted: (text: SeenText) => boolean): Promise<void> {
  // The console lies above the game, whose menu has some of the same words.
  const wanted = async () => (await player.texts()).findLast(isWanted);
  await expect.poll(wanted).toBeTruthy();
  await player.waitUntilStill();
  await player.tapAt(...middle((await wanted()) as SeenText));
}

const openTab = (player: Player, words: string) => tapText(player, ({ text }) => text === words);

/** Presses the button in the row of a command. */
async function run(player: Player, caption: string, button = '开启'): Promise<void> {
  await player.waitForText(caption);
  await player.waitUntilStill();
  const row = (await player.texts()).find(({ text }) => text === caption) as SeenText;
  const [, y] = middle(row);
  await tapText(player, (text) => text.text === button && Math.abs(middle(text)[1] - y) < 40);
}

it('the testers’ console grants items, skips stages, and changes the date and the language', async () => {
  const player = await visit('open=GMView');
  await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: TIMEOUT * 2 });
  const stock = () =>
    player.run((code) => {
      const { HeroModule, BagModule, HangUpModule } = game;
      const num = BagModule.Ins.getItemNumByID(code);
      return {
        heroes: HeroModule.Ins.heroList.length,
        num,
        stage: HangUpModule.Ins.challengeInfo?.sectionId,
      };
    }, ITEM);
  const before = await stock();

  await openTab(player, '新资源');
  await run(player, '添加道具');
  await expect.poll(stock).toMatchObject({ num: before.num + 1000 });
  await run(player, '添加英雄');
  await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
  await player.page.waitForTimeout(1500);
  await player.savePicture('gm-reward');
  await player.run(() => {
    for (const name of ['CommonRewardView', 'NewHeroGetView']) game.UIMgr.Ins.close(name, false);
  });
  await expect.poll(stock).toMatchObject({ heroes: before.heroes + 1 });

  await openTab(player, '调试');
  await player.savePicture('gm-debug');
  await run(player, '挂机跳关');
  await expect.poll(stock).toMatchObject({ stage: 20 });

  const today = dayOf(serverPlayer.world.now);
  await run(player, '一键跨天');
  const clientDay = async () => dayOf(await player.run(() => game.GameMgr.Ins.serverTime()));
  await expect.poll(clientDay).toBe(today + 1);
  expect(dayOf(serverPlayer.world.now)).toBe(today + 1);

  for (const tab of ['战斗', '入口', '字合图', '收藏']) {
    await openTab(player, tab);
    await player.page.waitForTimeout(500);
    await player.savePicture(`gm-${tab}`);
  }

  await openTab(player, '战斗');
  await player.tapInTime('battle_view/btn_exit', () => player.tap('gm_view/btn_battle'), TIMEOUT);
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('BattleShellView'));

  await openTab(player, '调试');
  testCommands.isOpen = false;
  await run(player, '挂机跳关');
  await player.waitForText('请求有误');
  testCommands.isOpen = true;

  await run(player, '切换语言');
  const newPage = player.page.waitForEvent('load');
  await run(player, '英文', '切换');
  await newPage;
  await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: TIMEOUT * 2 });
  await player.waitForText('Adventure');
  await player.leave();
});

it('a test scene lets heroes fight without a login', async () => {
  const player = await visit('scene=BattleAIDebug');
  await player.find('controls', TIMEOUT);
  const damageNumbers = () => player.run(() => game.texts().filter(({ text }) => /^-\d/.test(text)).length);
  await expect.poll(damageNumbers).toBeGreaterThan(0);
  await player.savePicture('gm-fight');
  await player.leave();
});

it('a test scene plays and measures a skill, and reloads its changed tree', async () => {
  const player = await visit('scene=BattleDebug');
  await player.find('controls', TIMEOUT);
  let lastLog = '';
  const measure = async () => {
    await player.tap('btn_play');
    const read = async () => (await player.see('log_label_2'))?.text;
    await expect.poll(read).not.toBe(lastLog);
    lastLog = (await read()) ?? '';
    return Number(/总时间(\d+)ms/.exec(lastLog)?.[1]);
  };
  expect(await measure()).toBeGreaterThan(0);
  await player.savePicture('gm-skill');

  const list = join(site, 'assets/files.json');
  const files = JSON.parse(await readFile(list, 'utf8'));
  const folder = join(site, 'assets/resources');
  const trees = JSON.parse(await readFile(join(folder, files.resources['skills/data.json']), 'utf8'));
  for (const skill of Object.keys(trees)) trees[skill] = { Type: 'Delay', Duration: 10 };
  files.resources['skills/data.json'] = 'skills/data.changed.json';
  await writeFile(join(folder, 'skills/data.changed.json'), JSON.stringify(trees));
  await writeFile(list, JSON.stringify(files));
  await player.tap('btn_reload');
  // No real skill takes that long, even on a busy machine.
  expect(await measure()).toBeGreaterThan(9_000);
  await player.leave();
});
