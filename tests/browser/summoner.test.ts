import { afterAll, afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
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
import { GameHost } from './GameHost';
import { once, onceMore, stepwise } from './once';
import type { Player } from './Player';

/** What the game's own page offers besides. */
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
/** The handbook has two more pages for him, and these are the best that he can pay for. */
const [PAGES, LEARNED, BEST_SKIN, BEST_TITLE] = [72, 70, 100006, 4];
/** A share of the defence, by which the whole team gains. */
const DEFENCE = 1503;

let host: GameHost;
let player: Player;

beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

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
afterEach(() => player.leave());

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

/** Both sides tell the same. */
async function agree(): Promise<State> {
  const { titleList, worn } = titleInfo(host.served);
  const held = (type: EntityType, code: number) => entityKinds[type]?.count?.(host.served, code);
  await expect.poll(state).toMatchObject({
    skins: 1 + skinsOf(host.served).length,
    wears: wornSkin(host.served),
    titles: [worn, ...titleList.map(({ id }) => id)],
    pages: summonerOf(host.served).destiny,
    strength: host.served.role.fightCap,
    diamonds: held(MONEY, DIAMOND),
    paper: held(ITEM, PAGE),
  });
  return state();
}

const open = (view: string, data?: object) =>
  player.run(([name, given]) => game.UIMgr.Ins.open(name as string, 0, given as never), [view, data]);

/** Taps, and the stores say so. */
const does = (path: string, isDone: (now: State) => boolean) =>
  once(
    () => player.tap(path),
    async () => isDone(await state()),
  );

/** By so much the defence grows when so many ten-thousandths are added to the share. */
const growth = (pages: number, added: number, before = 0) => {
  const share = before + (new Map(destinyGifts(pages)).get(DEFENCE) ?? 0);
  return (10_000 + share + added) / (10_000 + share);
};

it('skins, titles and the last pages are paid once, worn, and make the team as strong as they promise', async () => {
  const poor = await agree();

  await open('SummonerSkinSubView');
  await does('summonerSkinSubView/operateBtn', ({ skins }) => skins === 2);
  await player.tap('newSummonerSkinGetView/closeBtn');
  const skinned = await agree();
  expect(skinned.diamonds).toBe(poor.diamonds - 8000);
  expect(skinned.defence / poor.defence).toBeCloseTo(growth(LEARNED, 500), 3);
  expect(skinned.strength).toBeGreaterThan(poor.strength);
  await does('summonerSkinSubView/operateBtn', ({ wears }) => wears === BEST_SKIN);
  await agree();
  await player.keep('summoner-skin');
  await player.tap('summonerSkinSubView/btn_close');

  await open('SummonerTitleView');
  await does('summonerTitleView/operateBtn', ({ titles }) => titles.length === 2);
  const named = await agree();
  expect(named.diamonds).toBe(skinned.diamonds - 3000);
  expect(named.defence / skinned.defence).toBeCloseTo(growth(LEARNED, 250, 500), 3);
  await does('summonerTitleView/operateBtn', ({ titles }) => titles[0] === BEST_TITLE);
  await agree();
  await player.tap('summonerTitleView/btn_close');

  await open('SummonerMainPanel', { viewType: 1 });
  await stepwise(
    async () => {
      // A page shines before the next one can be learned.
      await player.page.waitForFunction(() => !game.see('summonerMainPanel/activeEffect')?.shown);
      await player.tap('summonerMainPanel/activeBtn');
    },
    async () => (await state()).pages,
    PAGES,
  );
  const learned = await agree();
  expect(learned.paper).toBe(named.paper - 2 * 8);
  await player.read('已全部学会');
  await player.keep('summoner-handbook');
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
    await onceMore(
      host,
      player,
      fault,
      () => player.tap(button),
      async () => isDone(await state()),
    );
    await agree();
    await player.run((name) => {
      for (const each of [name, 'NewSummonerSkinGetView']) game.UIMgr.Ins.close(each);
    }, view as string);
  }
});

it('the look that he started with is worth one claim in the handbook', async () => {
  const claimed = () => player.run(() => game.SummonerSkinModule.Ins.checkSkinHasReceive(100001));
  await open('HandBookMainView');
  await player.find('handBookMainView/btnGet');
  for (const words of ['皮肤', '主角皮肤', '+15']) await player.tap(`handBookMainView/"${words}"`);
  await expect.poll(claimed).toBe(true);
  await player.keep('summoner-claim');
  expect(skinInfo(host.served).handbookList).toEqual([100001]);
});
