import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { Label } from '#engine/text/Label';
import { type RequestWaiter, tellWaiters } from '#extension/socket/RequestWaiter';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { HeroModule } from '#module/hero/HeroModule';
import { resetAllEquips } from '#module/heroEquip/equipStep';
import { EHeroEquipEventType, HeroEquipModule } from '#module/heroEquip/HeroEquipModule';
import { HeroEquipDetailView, HeroEquipMainView, HeroEquipSubView } from '#module/heroEquip/views';
import { MagicalModule } from '#module/magical/MagicalModule';
import { NoticeType } from '#module/notice/NoticeType';
import { SummonerModule } from '#module/summoner/SummonerModule';
import {
  Equip_GameDef_S2C,
  Hero_GameDef_S2C,
  Magical_GameDef_S2C,
  Summoner_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { clock } from '#runtime/Clock';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, tapAt, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const GOLD = 2;
const LION = 41000101;
const CODES = [1, 2, 3, 4].map((kind) => 80_000_000 + kind);
const equip = (heroUuid: string, kind: number, values: Partial<Equip_GameDef_S2C> = {}) =>
  Object.assign(new Equip_GameDef_S2C(), {
    uuid: `${heroUuid}${kind}`,
    heroUuid,
    code: CODES[kind - 1],
    level: 1,
    sectionLevel: 1,
    ...values,
  });
const hero = (uuid: string, pos: number) =>
  Object.assign(new Hero_GameDef_S2C(), { uuid, pos, code: LION, level: 1 });

let line: FakeLine;
let equipment: HeroEquipModule;
const namesOf = (heroUuid: string) => equipment.getHeroEquips(heroUuid).map(({ uuid }) => uuid);

beforeAll(() => readGame(main, preload));
beforeEach(() => {
  openStage();
  UIMgr.Ins.closeAllViewAndPanel();
  line = new FakeLine();
  equipment = HeroEquipModule.Ins;
  equipment.onExitGame();
  SummonerModule.Ins.updateSummonerInfo(Object.assign(new Summoner_GameDef_S2C(), { level: 30 }));
  BagModule.Ins.getItemNumByID = () => 1e6;
  WalletModule.Ins.setCurrency(GOLD, 1e9);
  HeroModule.Ins.addHeroList([hero('a', 2), hero('b', 4)]);
});
afterEach(() => line.close());

describe('the store', () => {
  it('lists the equipment of each hero by kind', () => {
    let updates = 0;
    equipment.addListener(EHeroEquipEventType.EquipListUpdate, () => updates++);
    equipment.addEquipList([3, 1, 2].map((kind) => equip('a', kind)));
    expect([namesOf('a'), updates]).toEqual([['a1', 'a2', 'a3'], 1]);
    equipment.addEquip(equip('a', 1, { heroUuid: 'b' }));
    equipment.addEquip(equip('a', 2, { heroUuid: '' }));
    expect([namesOf('a'), namesOf('b')]).toEqual([['a3'], ['a1']]);
    expect(equipment.getEquipByUuid('a2')?.heroUuid).toBe('');
    equipment.removeEquip('a3');
    expect(namesOf('a')).toEqual([]);
  });

  it('shows its red dot as soon as the player has enough gold', async () => {
    const dots = [];
    equipment.addEquip(equip('a', 1));
    equipment.onEnterGame();
    for (const gold of [0, 1e9]) {
      WalletModule.Ins.setCurrency(GOLD, gold);
      await clock.advance(200);
      dots.push(NoticeMgr.Ins.isNoticeShow(NoticeType.Equip_Main));
    }
    equipment.hearing.end();
    expect(dots).toEqual([false, true]);
  });
});

describe('the page of a hero', () => {
  const codes = () =>
    CODES.map((_, place) => find(`equipItem${place + 1}`).getComponent(BaseItem)?.data?.code);

  it('leaves a place empty if the next hero has no such piece', async () => {
    equipment.addEquipList([1, 2, 3, 4].map((kind) => equip('a', kind)));
    await show(HeroEquipSubView, { myHeroUuid: 'a' });
    await clock.advance(100);
    expect(codes()).toEqual(CODES);
    const pluses = () =>
      ['emptyArtifactItem', 'emptyMagicalItem'].map((name) => find(name).find('plus')?.active);
    expect(pluses()).toEqual([true, true]);
    await show(HeroEquipSubView, { hero: hero('z', 0), equipList: [equip('z', 2)] });
    await clock.advance(100);
    expect(codes()).toEqual([CODES[1], undefined, undefined, undefined]);
    expect(pluses()).toEqual([false, false]);
    // Another player's equipment and empty places can't be upgraded.
    for (const cell of ['equipItem1', 'equipItem3']) tap(cell);
    for (const button of ['upLevelBtn', 'oneKeyUpLevelBtn', 'oneKeyRebornBtn'])
      expect(find(button).active).toBe(false);
  });

  it('sends one request at a time, and allows another after a lost answer', async () => {
    equipment.addEquipList([equip('a', 1), equip('a', 2, { level: 20 })]);
    await show(HeroEquipSubView, { myHeroUuid: 'a' });
    await clock.advance(100);
    tap('oneKeyUpLevelBtn');
    tap('oneKeyUpLevelBtn');
    expect(line.sent).toHaveLength(1);
    const [[, , [waiter]]] = line.sent;
    (waiter as RequestWaiter).fail({ reason: 'timeout' });
    tap('equipItem1');
    tap('upLevelBtn');
    expect(line.sent.at(-1)?.slice(0, 2)).toEqual(['EquipUpGrade', { uuid: 'a1', num: 10 }]);
  });

  it('tells a player who taps again before the answer to wait', async () => {
    const showToast = vi.spyOn(PopMgr.Ins, 'show').mockImplementation(() => {});
    equipment.addEquipList([equip('a', 1)]);
    await show(HeroEquipSubView, { myHeroUuid: 'a' });
    await clock.advance(500);
    const place = find('oneKeyUpLevelBtn').toWorld();
    for (let taps = 0; taps < 2; taps++) {
      tapAt(place);
      await clock.advance(1000);
    }
    // Not requested by a tap.
    equipment.oneKeyUpLevel('a');
    expect(line.sent).toHaveLength(1);
    expect(showToast.mock.calls).toEqual([['上一次的结果还在路上，请稍等']]);
    showToast.mockRestore();
  });
});

it('equipment is reset at once; with nothing left to reset, the player is told so', () => {
  const showToast = vi.spyOn(PopMgr.Ins, 'show').mockImplementation(() => {});
  equipment.addEquip(equip('a', 1, { level: 5 }));
  resetAllEquips('a');
  equipment.addEquip(equip('a', 1));
  tellWaiters(line.sent[0][2], (waiter) => waiter.reply({}));
  resetAllEquips('a');
  expect([line.requests('OneKeyRollBackEquip').length, showToast.mock.calls]).toEqual([
    1,
    [['装备已经重置']],
  ]);
  vi.restoreAllMocks();
});

describe('the equipment screen', () => {
  it('opens with the hero passed to it, else the last one selected, else the first of the team', async () => {
    const showToast = vi.spyOn(PopMgr.Ins, 'show').mockImplementation(() => {});
    equipment.addEquipList([equip('a', 1), equip('b', 1, { level: 5 })]);
    const selectedHero = () => {
      tap('oneKeyUpBtn');
      const [, message, [waiter]] = line.sent[line.sent.length - 1];
      (waiter as RequestWaiter).fail({ reason: 'closed' });
      return (message as { heroUuid: string }).heroUuid;
    };
    await show(HeroEquipMainView);
    expect(selectedHero()).toBe('a');
    tap('oneKeyRebornBtn');
    expect(showToast).toHaveBeenCalledWith('装备已经重置');
    await show(HeroEquipMainView, [{ heroUuid: 'b' }]);
    expect(selectedHero()).toBe('b');
    await show(HeroEquipMainView);
    expect(selectedHero()).toBe('b');
  });

  it('shows the new level of a hero whose level-up is answered after the screen has opened', async () => {
    await show(HeroEquipMainView);
    HeroModule.Ins.addHero(Object.assign(hero('b', 4), { level: 6 }));
    await clock.advance(100);
    const levels = find('heroList').getComponentsInChildren(Label);
    expect(levels.map(({ string }) => string)).toEqual(['1', '6']);
  });

  it('turns to the team when its hero has left, as the answer to the exchange may come after the screen has opened', async () => {
    equipment.addEquipList([equip('a', 1), equip('b', 1), equip('c', 1)]);
    await show(HeroEquipMainView, [{ heroUuid: 'a' }]);
    HeroModule.Ins.addHeroList([hero('a', 0), hero('c', 1)]);
    await clock.advance(100);
    tap('oneKeyUpBtn');
    expect(line.sent.at(-1)?.[1]).toEqual({ heroUuid: 'c' });
  });

  it.each([
    ['grey while locked', false, BTN_COLOR.GRAY],
    ['gold', true, BTN_COLOR.YELLOW],
  ])('the button of an empty place is %s', async (_, allow, color) => {
    vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow, isCurLevelUnlock: false, ext: {} });
    await show(HeroEquipMainView);
    await clock.advance(100);
    const cells = find('equipList').getComponent(ScrollerListComponent)!;
    const button = cells.getItemByIndex(cells.dataProvider.length - 1)?.find('operateBtn');
    expect(button?.getComponent(ColorCostBtnComponent)?.color).toBe(color);
    vi.restoreAllMocks();
  });

  it('shows the stars of the artifact that the chosen hero wears, also if it has none', async () => {
    const artifact = { code: 110_000_001, num: 1, level: 1 };
    MagicalModule.Ins.updateMagicalByList(
      [3, 0].map((starLevel, i) =>
        Object.assign(new Magical_GameDef_S2C(), {
          ...artifact,
          uuid: String(i),
          heroUuid: 'ab'[i],
          starLevel,
        }),
      ),
      true,
    );
    const stars = [];
    for (const heroUuid of ['a', 'b']) {
      await show(HeroEquipMainView, [{ heroUuid }]);
      await clock.advance(100);
      const cells = find('equipList').getComponent(ScrollerListComponent)!;
      const row = cells.getItemByIndex(cells.dataProvider.length - 1)?.find('startNode');
      stars.push(row?.children.filter(({ active }) => active).length);
    }
    expect(stars).toEqual([3, 0]);
  });
});

it.each([
  ['a piece without a level has the attributes of level 1', { showLevel: 0 }, '+21', false],
  ['one more piece counts for the suit', { showLevel: 20, forceAddSuitNum: 3 }, '+149', true],
])('details: %s', async (_case, data, value, hasSuit) => {
  await show(HeroEquipDetailView, { code: CODES[0], secLevel: 1, ...data });
  await clock.advance(200);
  expect([textOf('attrValue'), find('suitInfo').active]).toEqual([value, hasSuit]);
});
