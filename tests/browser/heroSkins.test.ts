import { beforeEach, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { HeroModule } from '#module/hero/HeroModule';
import type { HeroDermaModule } from '#module/hero_derma/HeroDermaModule';
import type { PlayerModule } from '#module/player/PlayerModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { RED_CHIP } from '#rules/growth/chips';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { heroSkinInfo } from '#server/game/heroes/heroSkins';
import { heroesOf } from '#server/game/heroes/state';
import { chipCode, heroCode } from '#tables/game/codes';
import { agree } from './agree';
import { GameHost, TIMEOUT } from './GameHost';
import { once, retryAfterFault } from './once';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
interface Stores {
  UIMgr: typeof UIMgr;
  BagModule: typeof BagModule;
  HeroModule: typeof HeroModule;
  HeroDermaModule: typeof HeroDermaModule;
  PlayerModule: typeof PlayerModule;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const { EEntityTypeMoney: MONEY, EEntityTypeItem: ITEM, EEntityTypeHero: HERO } = EntityType;
const [DIAMONDS, GOLD] = [1, 2];
/** The only skin of the dog, who is in the team from the first day, and its price. */
const [POODLE, PRICE] = [508, 600];
const WHALE = 2;
const CHIPS = chipCode(WHALE);

const host = new GameHost();
let player: Player;

beforeEach(async () => {
  player = await host.join((newcomer) => {
    // In the first stages the summoner fights alone.
    Object.assign(adventureOf(newcomer), { section: 52, record: 51, claimed: 51 });
    give(newcomer, [
      [MONEY, DIAMONDS, 2000],
      [MONEY, GOLD, 100_000],
      [HERO, heroCode(WHALE, 30), 1],
      [ITEM, CHIPS, 5],
    ]);
  });
});

const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);
const open = (name: string, data: object) =>
  player.run(([view, values]) => game.UIMgr.Ins.open(view as string, 0, values), [name, data]);
const countOnServer = (type: EntityType, code: number) =>
  entityKinds[type]?.count?.(host.serverPlayer, code) ?? 0;

/** Skin, strength and amounts, as the client's stores hold them. */
const clientState = () =>
  player.run(
    ([skin, chips, red]) => {
      const { HeroModule, HeroDermaModule, BagModule, WalletModule, PlayerModule } = game;
      const dog = HeroModule.Ins.teamHeroes.find(({ pos }) => pos === 1);
      return {
        owned: HeroDermaModule.Ins.checkHasGetSkin(skin) !== undefined,
        wearer: HeroDermaModule.Ins.getDermaInfoByCode(skin)?.heroUuid ?? '',
        worn: dog?.dermaCode ?? 0,
        power: PlayerModule.Ins.playerInfo?.fightCap ?? 0,
        diamonds: WalletModule.Ins.getCurrency(1),
        gold: WalletModule.Ins.getCurrency(2),
        chips: BagModule.Ins.getItemNumByID(chips),
        red: BagModule.Ins.getItemNumByID(red),
      };
    },
    [POODLE, CHIPS, RED_CHIP],
  );

/** The same values, as the server holds them. */
function serverState(): Awaited<ReturnType<typeof clientState>> {
  const skin = heroSkinInfo(host.serverPlayer).dermaList.find(({ code }) => code === POODLE);
  return {
    owned: skin !== undefined,
    wearer: skin?.heroUuid ?? '',
    power: host.serverPlayer.role.fightCap,
    worn: heroesOf(host.serverPlayer).heroes.find(({ pos }) => pos === 1)?.skin ?? 0,
    diamonds: countOnServer(MONEY, DIAMONDS),
    gold: countOnServer(MONEY, GOLD),
    chips: countOnServer(ITEM, CHIPS),
    red: countOnServer(ITEM, RED_CHIP),
  };
}

/** Waits until client and server hold the same data, which may take a reconnect after a lost answer. */
async function expectSync() {
  const openedState = async () => {
    if (await isOpen('CommonRewardView')) await player.takeReward();
    return clientState();
  };
  await agree(openedState, serverState);
  return serverState();
}

/** Acts once, waits for the result on the server, and then for the client to hold the same data. */
async function actAndSync(act: () => Promise<unknown>, isDone: () => boolean) {
  await once(act, isDone);
  return expectSync();
}

/** Model files of the figures on the adventure's field. */
const fighters = () =>
  player.run(() => {
    const found: string[] = [];
    const walk = (node: { children: never[]; components: object[]; active: boolean } | undefined) => {
      if (!node?.active) return;
      for (const part of node.components) if ('source' in part) found.push(String(part.source));
      node.children.forEach(walk);
    };
    walk((game as unknown as { find(path: string): never }).find('hangupView'));
    return found.filter((path) => path.includes('model/'));
  });

const operate = () => player.tap('heroSkinPanel/operateBtn');
const wears = (skin: number) => () => serverState().worn === skin;

it('a skin is bought, presented, worn in the adventure and taken off again', async () => {
  const before = await expectSync();
  const [{ uuid }] = heroesOf(host.serverPlayer).heroes;
  await open('HeroQuickTrainView', { hero: await player.run((id) => game.HeroModule.Ins.getHero(id), uuid) });
  await player.tap('heroTrainPanel/skinBtn');
  await player.find('heroSkinPanel/operateBtn');
  await player.savePicture('skins-open');
  const hasDot = async () => (await player.see('heroSkinPanel/skin[2]/redImg'))?.shown;
  expect(await hasDot(), 'a dot asks for diamonds').toBe(false);

  const bought = await actAndSync(operate, () => serverState().owned);
  expect(bought).toMatchObject({ diamonds: before.diamonds - PRICE, worn: 0, power: before.power });
  await player.tap('newHeroSkinGetPanel/closeBtn');
  await expect.poll(() => isOpen('NewHeroSkinGetPanel')).toBe(false);

  const dressed = await actAndSync(operate, wears(POODLE));
  expect(dressed).toMatchObject({ wearer: uuid });
  expect(dressed.power).toBeGreaterThan(before.power);
  await player.savePicture('skins-worn');
  await expect.poll(fighters, { timeout: 2 * TIMEOUT }).toContainEqual(expect.stringContaining('poodle'));

  expect(await actAndSync(operate, wears(0))).toMatchObject({ wearer: '', power: before.power });
});

it('the wardrobe still works after a refused and a lost request', async () => {
  const [{ uuid }] = heroesOf(host.serverPlayer).heroes;
  await open('HeroSkinPanel', { heroUuid: uuid });
  await player.find('heroSkinPanel/operateBtn');
  await retryAfterFault(host, player, 'refuse', operate, () => serverState().owned);
  await player.tap('newHeroSkinGetPanel/closeBtn');
  await retryAfterFault(host, player, 'drop', operate, wears(POODLE));
  await actAndSync(operate, wears(0));
});

it('no more shards can be exchanged than the player owns', async () => {
  const before = await expectSync();
  expect(before.chips).toBe(5);
  const data = { heroCode: heroCode(WHALE, 30) };
  const chosen = async () => (await player.find('heroChipExchangePanel/edit')).text;
  await open('HeroChipExchangePanel', data);
  await player.tap('heroChipExchangePanel/minus10Btn');
  expect(await chosen()).toBe('1');
  await player.tap('heroChipExchangePanel/a10Btn');
  expect(await chosen()).toBe('5');
  await player.tap('heroChipExchangePanel/minusBtn');
  await player.tap('heroChipExchangePanel/minusBtn');
  expect(await chosen()).toBe('3');
  const exchange = async () => {
    if (!(await isOpen('HeroChipExchangePanel'))) await open('HeroChipExchangePanel', data);
    await player.tap('heroChipExchangePanel/exchangeBtn');
    await player.tap('commonTipsDialog/btn_confirm');
  };
  const three = await actAndSync(exchange, () => serverState().chips < 5);
  expect(three).toMatchObject({ chips: 2, red: before.red + 3 });

  // The answer to the second exchange gets lost, and the bag is updated nevertheless.
  await retryAfterFault(host, player, 'drop', exchange, () => serverState().chips < 2);
  expect(await expectSync()).toMatchObject({ chips: 0, red: before.red + 5 });

  if (!(await isOpen('HeroChipExchangePanel'))) await open('HeroChipExchangePanel', data);
  expect(await chosen()).toBe('0');
  await player.tap('heroChipExchangePanel/exchangeBtn');
  await player.waitForText('道具不足');
  expect(await isOpen('CommonTipsDialog')).toBe(false);
  await player.tap('heroChipExchangePanel/btn_close');
  await expect.poll(() => isOpen('HeroChipExchangePanel')).toBe(false);
});
