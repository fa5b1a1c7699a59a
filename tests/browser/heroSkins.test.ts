import { afterAll, afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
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
import { GameHost, PATIENCE } from './GameHost';
import { once, onceMore } from './once';
import type { Player } from './Player';

/** What the game's own page offers besides. */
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
/** The dog goes along from the first day, and has one skin: a poodle's. */
const [POODLE, PRICE] = [508, 600];
const WHALE = 2;
const CHIPS = chipCode(WHALE);

let host: GameHost;
let player: Player;

beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

beforeEach(async () => {
  player = await host.join((newcomer) => {
    // In the first stages nobody stands beside the summoner.
    Object.assign(adventureOf(newcomer), { section: 52, record: 51, claimed: 51 });
    give(newcomer, [
      [MONEY, DIAMONDS, 2000],
      [MONEY, GOLD, 100_000],
      [HERO, heroCode(WHALE, 30), 1],
      [ITEM, CHIPS, 5],
    ]);
  });
});
afterEach(() => player.leave());

const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);
const open = (name: string, data: object) =>
  player.run(([view, values]) => game.UIMgr.Ins.open(view as string, 0, values), [name, data]);
const kept = (type: EntityType, code: number) => entityKinds[type]?.count?.(host.served, code) ?? 0;

/** What the client's stores know. */
const seen = () =>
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

/** The same, as the server keeps it. */
function truth(): Awaited<ReturnType<typeof seen>> {
  const skin = heroSkinInfo(host.served).dermaList.find(({ code }) => code === POODLE);
  return {
    owned: skin !== undefined,
    wearer: skin?.heroUuid ?? '',
    power: host.served.role.fightCap,
    worn: heroesOf(host.served).heroes.find(({ pos }) => pos === 1)?.skin ?? 0,
    diamonds: kept(MONEY, DIAMONDS),
    gold: kept(MONEY, GOLD),
    chips: kept(ITEM, CHIPS),
    red: kept(ITEM, RED_CHIP),
  };
}

/** Both sides tell the same: at once, or after a lost answer as soon as the client has asked. */
async function agree() {
  await expect
    .poll(
      async () => {
        if (await isOpen('CommonRewardView')) await player.takeReward();
        return seen();
      },
      { timeout: PATIENCE },
    )
    .toEqual(truth());
  return truth();
}

/** Does something once, and the server knows it. */
async function does(act: () => Promise<unknown>, holds: () => boolean) {
  await once(act, holds);
  return agree();
}

/** The figures that stand on the adventure's field. */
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
const wears = (skin: number) => () => truth().worn === skin;

it('a skin is paid for, greets the player, is worn in the fight and comes off again', async () => {
  const before = await agree();
  const [{ uuid }] = heroesOf(host.served).heroes;
  await open('HeroQuickTrainView', { hero: await player.run((id) => game.HeroModule.Ins.getHero(id), uuid) });
  await player.tap('heroTrainPanel/skinBtn');
  await player.find('heroSkinPanel/operateBtn');
  await player.keep('skins-open');

  const bought = await does(operate, () => truth().owned);
  expect(bought).toMatchObject({ diamonds: before.diamonds - PRICE, worn: 0, power: before.power });
  await player.tap('newHeroSkinGetPanel/closeBtn');
  await expect.poll(() => isOpen('NewHeroSkinGetPanel')).toBe(false);

  const dressed = await does(operate, wears(POODLE));
  expect(dressed).toMatchObject({ wearer: uuid });
  expect(dressed.power).toBeGreaterThan(before.power);
  await player.keep('skins-worn');
  await expect.poll(fighters, { timeout: 2 * PATIENCE }).toContainEqual(expect.stringContaining('poodle'));

  expect(await does(operate, wears(0))).toMatchObject({ wearer: '', power: before.power });
});

it('a refused and a lost request leave the wardrobe usable', async () => {
  const [{ uuid }] = heroesOf(host.served).heroes;
  await open('HeroSkinPanel', { heroUuid: uuid });
  await player.find('heroSkinPanel/operateBtn');
  await onceMore(host, player, 'refuse', operate, () => truth().owned);
  await player.tap('newHeroSkinGetPanel/closeBtn');
  await onceMore(host, player, 'drop', operate, wears(POODLE));
  await does(operate, wears(0));
});

it('chips are exchanged as long as there are some, never more than there are', async () => {
  const before = await agree();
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
  const three = await does(exchange, () => truth().chips < 5);
  expect(three).toMatchObject({ chips: 2, red: before.red + 3 });

  // The answer to the last ones is lost, and the bag learns of it all the same.
  await onceMore(host, player, 'drop', exchange, () => truth().chips < 2);
  expect(await agree()).toMatchObject({ chips: 0, red: before.red + 5 });

  if (!(await isOpen('HeroChipExchangePanel'))) await open('HeroChipExchangePanel', data);
  expect(await chosen()).toBe('0');
  await player.tap('heroChipExchangePanel/exchangeBtn');
  await player.read('道具不足');
  expect(await isOpen('CommonTipsDialog')).toBe(false);
  await player.tap('heroChipExchangePanel/btn_close');
  await expect.poll(() => isOpen('HeroChipExchangePanel')).toBe(false);
});
