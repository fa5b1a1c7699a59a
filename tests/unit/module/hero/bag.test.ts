import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import { EditBox } from '#engine/text/edit/EditBox';
import { WalletModule } from '#framework/service/WalletModule';
import { UIMgr } from '#framework/view/UIMgr';
import { MultOptGroup } from '#framework/view/widget/MultOptGroup';
import { BagModule } from '#module/bag/BagModule';
import { bagEntries, heroesForBag } from '#module/hero/bagEntries';
import { HeroModule } from '#module/hero/HeroModule';
import { heroRequests } from '#module/hero/heroRequests';
import { HeroBagView, HeroChipExchangePanel, HeroUpStarAutoExchangePanel } from '#module/hero/views';
import { LostAnswers } from '#module/net/LostAnswers';
import { EntityType } from '#proxy/proto/CommonProto';
import { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { clock } from '#runtime/Clock';
import { readGame } from '#tables/check';
import { chipCode, heroCode } from '#tables/game/codes';
import { universalChip } from '#tables/game/shards';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

/** Kinds of heroes. The phoenix and the unicorn are casters. */
const [PHOENIX, WHALE, UNICORN, TIGER] = [1, 2, 4, 5];
/** Profession by which the bag is filtered. */
const CASTER = 4;
const hero = (uuid: string, kind: number, pos = 0, level = 1) =>
  Object.assign(new Hero_GameDef_S2C(), { uuid, code: heroCode(kind, 1), starLevel: 1, pos, level });

let line: FakeLine;
const setChips = (kind: number, num: number) => BagModule.Ins.updateItem({ code: chipCode(kind), num });

beforeAll(() => readGame(main, preload));
beforeEach(() => {
  openStage();
  line = new FakeLine();
});

it('sorts chips for a new hero first, then heroes who can gain a star, the team, other heroes and other chips', () => {
  const heroes = HeroModule.Ins;
  heroes.addHeroList([hero('a', TIGER, 0, 9), hero('b', TIGER, 3), hero('c', TIGER, 1), hero('d', WHALE)]);
  vi.spyOn(heroes, 'isHeroCanUpStar').mockImplementation((candidate) => candidate?.uuid === 'a');
  for (const [kind, num] of [[PHOENIX, 29], [UNICORN, 30], [WHALE, 99]]) setChips(kind, num); // biome-ignore format: a short table
  const names = (profession = 0) =>
    bagEntries(heroesForBag(), profession).map((entry) => ('effectData' in entry ? entry.code : entry.uuid));
  expect(names()).toEqual([chipCode(UNICORN), 'a', 'c', 'b', 'd', chipCode(PHOENIX)]);
  expect(names(CASTER)).toEqual([chipCode(UNICORN), chipCode(PHOENIX)]);
  heroes.addHero(hero('u', UNICORN));
  expect(names(CASTER)).toEqual(['u', chipCode(PHOENIX)]);
});

it('the exchange of chips shows 0 and sends no request if there are none', async () => {
  setChips(WHALE, 0);
  await show(HeroChipExchangePanel, { heroCode: heroCode(WHALE, 30) });
  expect((find('optGroup').components.find((part) => 'num' in part) as unknown as { num: number }).num).toBe(
    0,
  );
  tap('exchangeBtn');
  expect(line.requests('HeroRecycle')).toEqual([]);
});

it('gold that comes in while the player types a number of chips leaves the text alone', async () => {
  setChips(WHALE, 30);
  await show(HeroChipExchangePanel, { heroCode: heroCode(WHALE, 30) });
  const field = find('optGroup').getComponentsInChildren(EditBox)[0];
  field.string = '';
  WalletModule.Ins.setCurrency(Currency.EPropertyTypeGold, 5);
  expect(field.string).toBe('');
  setChips(WHALE, 20);
  await clock.advance(1000);
  expect(field.string).toBe('20');
});

it('universal chips fill a gap once, also if they are answered after the player has asked for them again', async () => {
  const color = HeroLO.get(heroCode(WHALE, 30))!.color;
  BagModule.Ins.updateItem({ code: universalChip(color), num: 100 });
  const targetItem = [EntityType.EEntityTypeItem, chipCode(WHALE), 50] as const;
  setChips(WHALE, 40);
  await show(HeroUpStarAutoExchangePanel, { heroCode: heroCode(WHALE, 30), targetItem });
  const panel = UIMgr.Ins.getView(HeroUpStarAutoExchangePanel);
  const amount = () => panel?.getComponent('optGroup', MultOptGroup)?.num;
  const before = amount();
  setChips(WHALE, 50);
  await clock.advance(1000);
  expect([before, amount()]).toEqual([10, 0]);
});

it.each([
  ['HeroRecycle', () => heroRequests.exchangeChips(chipCode(WHALE), 5)],
  ['Compound', () => heroRequests.compound(chipCode(UNICORN))],
])('%s: chips are spent once, although the answer gets lost and the player tries again', (name, trade) => {
  const trades = () => line.requests(name).length;
  trade();
  line.close();
  trade();
  expect(trades()).toBe(1);
  LostAnswers.Ins.onReloaded();
  trade();
  expect(trades()).toBe(2);
  line.close();
  LostAnswers.Ins.onReloaded();
});

it('a new hero made of chips is shown by the reward screen, unless the hero bag is still open', async () => {
  heroRequests.compound(chipCode(UNICORN));
  const how = line.sent.find(([name]) => name === 'Compound')?.[2][0];
  expect(how).toEqual({ blockShowReward: false });
  await show(HeroBagView);
  expect(how).toEqual({ blockShowReward: true });
});
