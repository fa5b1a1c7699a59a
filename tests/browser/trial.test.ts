import { afterAll, beforeAll, expect, it } from 'vitest';
import { UILayerType } from '#framework/view/UIEnums';
import { GAME, TIMEOUT } from './GameHost';
import { Player, type PlayerOptions } from './Player';
import { ProjectCopy } from './ProjectCopy';

const LIST = 'neighboursView';
const FEATURE = '邻里切磋';

let copy: ProjectCopy;
let address: string;
beforeAll(async () => {
  copy = new ProjectCopy('tests/trial');
  address = await copy.start('--player', 'rich');
});
afterAll(() => copy?.close());

async function enter(storage?: PlayerOptions['storage']): Promise<Player> {
  const player = await Player.open(address, { draws: false, storage });
  await player.find(GAME, TIMEOUT);
  return player;
}

const wordsOf = async (player: Player, name: string) =>
  (await player.texts()).find((text) => text.name === name)?.text;

/** Opens the feature as players do: by the menu, and its card on the page of all modes. */
async function openFeature(player: Player): Promise<void> {
  await player.tap('mainView/menu10820');
  const card = `commonEntranceView/"${FEATURE}"`;
  while ((await player.find(card, TIMEOUT)).y > 900) await player.drag('commonEntranceView/window', 0, -700);
  await player.tap(card);
  await player.find(LIST, TIMEOUT);
}

it('a feature needs only its own files: two players meet in it while one of them is offline', async () => {
  const guest = await enter();
  const bellasName = await wordsOf(guest, 'playerName');
  const storage = await guest.page.context().storageState();
  await guest.leave();

  const anna = await enter();
  const annasName = await wordsOf(anna, 'playerName');
  await openFeature(anna);
  await anna.waitForText('未上榜', TIMEOUT);
  expect(await wordsOf(anna, 'lb_name')).toBe(bellasName);
  await anna.tap(`${LIST}/btn_gift`);
  await anna.waitForText('礼物已经在路上了', TIMEOUT);
  await anna.tapInTime('battle_view/btn_skip', () => anna.tap(`${LIST}/btn_fight`), TIMEOUT);
  await anna.closeResult();
  await expect.poll(() => wordsOf(anna, 'lb_place')).toMatch('名');
  await anna.savePicture('trial');
  const hasWon = (await wordsOf(anna, 'lb_last')) === '你赢了';
  expect(await wordsOf(anna, 'lb_place')).toBe(hasWon ? '积分 3 · 第1名' : '积分 1 · 第2名');

  const bella = await enter(storage);
  await openFeature(bella);
  await bella.waitForText(hasWon ? '积分 1 · 第2名' : '积分 3 · 第1名', TIMEOUT);
  expect(await wordsOf(bella, 'lb_name')).toBe(annasName);
  expect(await wordsOf(bella, 'lb_last')).toBe(hasWon ? '你输了' : '你赢了');
  await bella.run((layer) => game.UIMgr?.Ins.open('MailMainPanel', layer), UILayerType.View);
  await bella.waitForText('邻居的礼物', TIMEOUT);
  await bella.run(() => game.UIMgr?.Ins.close('MailMainPanel'));
  await bella.tap(`${LIST}/btn_replay`);
  await bella.find('battle_view/btn_skip', TIMEOUT);
});
