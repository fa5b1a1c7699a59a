import { beforeEach, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { HeroModule } from '#module/hero/HeroModule';
import type { PlayerModule } from '#module/player/PlayerModule';
import type { SummonerModule } from '#module/summoner/SummonerModule';
import type { SummonerSkinModule } from '#module/summoner/SummonerSkinModule';
import type { SummonerTitleModule } from '#module/summoner/SummonerTitleModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { destinyGifts } from '#rules/growth/summonerGifts';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { summonerOf } from '#server/game/heroes/state';
import { skinInfo, skinsOf, wornSkin } from '#server/game/heroes/summonerSkins';
import { titleInfo } from '#server/game/heroes/summonerTitles';
import { agree } from './agree';
import { GameHost } from './GameHost';
import { once, repeatUntil, retryAfterFault } from './once';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
interface Stores {
  UIMgr: typeof UIMgr;
  see(path: string): { shown: boolean } | undefined;
  BagModule: typeof BagModule;
  HeroModule: typeof HeroModule;
  PlayerModule: typeof PlayerModule;
  SummonerModule: typeof SummonerModule;
  SummonerSkinModule: typeof SummonerSkinModule;
  SummonerTitleModule: typeof SummonerTitleModule;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const [MONEY, ITEM] = [EntityType.EEntityTypeMoney, EntityType.EEntityTypeItem];
const [DIAMOND, PAGE] = [Currency.EPropertyTypeDiamond, 30000138];
/** Number of pages in the handbook, and of those that the player has learned. */
const [PAGES, LEARNED] = [72, 70];
/** The best skin and title that the player can pay for. */
const [BEST_SKIN, BEST_TITLE] = [100006, 4];
/** Attribute that raises the defence of the whole team, in ten-thousandths. */
const DEFENCE = 1503;

const host = new GameHost();
let player: Player;

beforeEach(async () => {
  player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 250, record: 249, claimed: 249 });
    summonerOf(newcomer).destiny = LEARNED;
    give(newcomer, [
      [MONEY, DIAMOND, 20_000],
      [ITEM, PAGE, 1000],
    ]);
  });
});

/** The summoner's skins, titles and pages, the team's values, and the materials, as the client's stores hold them. */
const state = () =>
  player.run(() => {
    const team = game.HeroModule.Ins.teamHeroes;
    const titles = game.SummonerTitleModule.Ins;
    const { dermaCode = 0, destinyLevel = 0 } = game.SummonerModule.Ins.info ?? {};
    return {
      skins: game.SummonerSkinModule.Ins.getHisToryList().size,
      wears: Number(dermaCode),
      titles: [titles.worn, ...titles.titles],
      pages: destinyLevel,
      defence: Number(team[0].attr.getValue(3)),
      strength: Number(game.PlayerModule.Ins.playerInfo?.fightCap ?? 0),
      diamonds: game.WalletModule.Ins.getCurrency(1),
      paper: game.BagModule.Ins.getItemNumByID(30000138),
    };
  });
type State = Awaited<ReturnType<typeof state>>;

/** Waits until client and server hold the same data, and returns them. */
function expectSync(): Promise<State> {
  const countOnServer = (type: EntityType, code: number) =>
    entityKinds[type]?.count?.(host.serverPlayer, code);
  return agree(state, () => {
    const { titleList, worn } = titleInfo(host.serverPlayer);
    return expect.objectContaining({
      skins: 1 + skinsOf(host.serverPlayer).length,
      wears: wornSkin(host.serverPlayer),
      titles: [worn, ...titleList.map(({ id }) => id)],
      pages: summonerOf(host.serverPlayer).destiny,
      strength: host.serverPlayer.role.fightCap,
      diamonds: countOnServer(MONEY, DIAMOND),
      paper: countOnServer(ITEM, PAGE),
    });
  });
}

const open = (view: string, data?: object) =>
  player.run(([name, given]) => game.UIMgr.Ins.open(name as string, 0, given as never), [view, data]);

/** Taps a node once, and waits until the client's stores fulfil a condition. */
const tapAndWait = (path: string, isDone: (now: State) => boolean) =>
  once(
    () => player.tap(path),
    async () => isDone(await state()),
  );

/** Factor by which the defence grows when `added` ten-thousandths are added to the learned pages and `before`. */
const growth = (pages: number, added: number, before = 0) => {
  const share = before + (new Map(destinyGifts(pages)).get(DEFENCE) ?? 0);
  return (10_000 + share + added) / (10_000 + share);
};

it('a skin, a title and the last pages are paid once, and make the team as strong as they promise', async () => {
  const poor = await expectSync();

  await open('SummonerSkinSubView');
  await tapAndWait('summonerSkinSubView/operateBtn', ({ skins }) => skins === 2);
  await player.tap('newSummonerSkinGetView/closeBtn');
  const skinned = await expectSync();
  expect(skinned.diamonds).toBe(poor.diamonds - 8000);
  expect(skinned.defence / poor.defence).toBeCloseTo(growth(LEARNED, 500), 3);
  expect(skinned.strength).toBeGreaterThan(poor.strength);
  await tapAndWait('summonerSkinSubView/operateBtn', ({ wears }) => wears === BEST_SKIN);
  await expectSync();
  await player.savePicture('summoner-skin');
  await player.tap('summonerSkinSubView/btn_close');

  await open('SummonerTitleView');
  await tapAndWait('summonerTitleView/operateBtn', ({ titles }) => titles.length === 2);
  const named = await expectSync();
  expect(named.diamonds).toBe(skinned.diamonds - 3000);
  expect(named.defence / skinned.defence).toBeCloseTo(growth(LEARNED, 250, 500), 3);
  await tapAndWait('summonerTitleView/operateBtn', ({ titles }) => titles[0] === BEST_TITLE);
  await expectSync();
  await player.tap('summonerTitleView/btn_close');

  await open('SummonerMainPanel', { viewType: 1 });
  await repeatUntil(
    async () => {
      // The next page can be learned when the last one's animation has ended.
      await player.page.waitForFunction(() => !game.see('summonerMainPanel/activeEffect')?.shown);
      await player.tap('summonerMainPanel/activeBtn');
    },
    async () => (await state()).pages,
    PAGES,
  );
  const learned = await expectSync();
  expect(learned.paper).toBe(named.paper - 2 * 8);
  await player.waitForText('已全部学会');
  await player.savePicture('summoner-handbook');
});

it('a refused or lost request changes nothing, and the next tap works', async () => {
  const steps = [
    ['SummonerSkinSubView', 'summonerSkinSubView/operateBtn', ({ skins }: State) => skins === 2],
    ['SummonerTitleView', 'summonerTitleView/operateBtn', ({ titles }: State) => titles.length === 2],
    ['SummonerMainPanel', 'summonerMainPanel/activeBtn', ({ pages }: State) => pages > LEARNED],
  ] as const;
  for (const [i, [view, button, isDone]] of steps.entries()) {
    const fault = i % 2 ? 'drop' : 'refuse';
    await open(view, { viewType: 1 });
    await player.find(button);
    await retryAfterFault(
      host,
      player,
      fault,
      () => player.tap(button),
      async () => isDone(await state()),
    );
    await expectSync();
    await player.run((name) => {
      for (const each of [name, 'NewSummonerSkinGetView']) game.UIMgr.Ins.close(each);
    }, view as string);
  }
});

it('the summoner’s first skin can be claimed once in the handbook', async () => {
  const claimed = () => player.run(() => game.SummonerSkinModule.Ins.checkSkinHasReceive(100001));
  await open('HandBookMainView');
  await player.find('handBookMainView/btnGet');
  for (const words of ['皮肤', '主角皮肤', '+15']) await player.tap(`handBookMainView/"${words}"`);
  await expect.poll(claimed).toBe(true);
  await player.savePicture('summoner-claim');
  expect(skinInfo(host.serverPlayer).handbookList).toEqual([100001]);
});
