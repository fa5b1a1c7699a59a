import { afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
import { Node } from '#engine/scene/Node';
import { failAll, tellWaiters } from '#extension/socket/RequestWaiter';
import { WalletModule } from '#framework/service/WalletModule';
import { BagModule } from '#module/bag/BagModule';
import { HeroModule } from '#module/hero/HeroModule';
import { raiseHero } from '#module/hero/items/raiseHero';
import { raiseEquip } from '#module/heroEquip/equipStep';
import { HeroEquipModule } from '#module/heroEquip/HeroEquipModule';
import { raiseSummoner } from '#module/summoner/items/raiseSummoner';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { Equip_GameDef_S2C, Hero_GameDef_S2C, Summoner_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { openStage } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const LION = 41000101;
const HELMET = 80_000_001;
const button = new Node('button');
const setSummoner = (level: number) =>
  SummonerModule.Ins.updateSummonerInfo(Object.assign(new Summoner_GameDef_S2C(), { level }));
const setHero = (level: number) =>
  HeroModule.Ins.addHero(Object.assign(new Hero_GameDef_S2C(), { uuid: 'a', code: LION, level }));
const setPiece = (level: number) =>
  HeroEquipModule.Ins.addEquip(
    Object.assign(new Equip_GameDef_S2C(), { uuid: 'p', code: HELMET, level, sectionLevel: 1 }),
  );

let line: FakeLine;

beforeAll(() => readGame(main, preload));
beforeEach(() => {
  openStage();
  line = new FakeLine();
  BagModule.Ins.getItemNumByID = () => 1e6;
  WalletModule.Ins.setCurrency(2, 1e9);
  setSummoner(10);
});
afterEach(() => line.close());

it.each([
  ['a hero', 'HeroUpGrade', setHero, () => raiseHero(() => HeroModule.Ins.getHero('a'), button, '')],
  ['the summoner', 'UpGradeSummoner', setSummoner, () => raiseSummoner(button)],
  [
    'a piece of equipment',
    'EquipUpGrade',
    setPiece,
    () => raiseEquip(HeroEquipModule.Ins.getEquipByUuid('p') as Equip_GameDef_S2C),
  ],
])(
  'a quick tap also raises %s if it comes before the answer to the last one, but not if that gets lost',
  (_, request, setLevel, tap) => {
    const levels = () => line.requests(request).map(([, message]) => (message as { num: number }).num);
    const argsOfLast = () => line.requests(request).at(-1)?.[2] ?? [];
    setLevel(1);
    for (let taps = 0; taps < 3; taps++) tap();
    expect(levels()).toEqual([5]);
    setLevel(6);
    tellWaiters(argsOfLast(), (waiter) => waiter.reply({}));
    // Five levels would lead beyond the highest one.
    expect(levels()).toEqual([5, 1]);
    tap();
    failAll(argsOfLast(), { reason: 'timeout' });
    expect(levels()).toEqual([5, 1]);
  },
);
