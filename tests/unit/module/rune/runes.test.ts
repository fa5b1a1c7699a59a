import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { RuneLO } from '#config/table/gear';
import { failAll, type RequestWaiter, tellWaiters } from '#extension/socket/RequestWaiter';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { ActView338RuneSelect } from '#module/exchange/views';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { LostAnswers } from '#module/net/LostAnswers';
import { DecomposeModule } from '#module/rune/DecomposeModule';
import type { RuneChoice } from '#module/rune/items/RuneShowItemComp';
import type { RuneDataLoader } from '#module/rune/RuneDataLoader';
import { RuneModule, RuneModuleEventType } from '#module/rune/RuneModule';
import { spareNumOf } from '#module/rune/runeValues';
import { HeroRuneSubView, RuneAllReSolveView, RuneReSolveView, RuneSelectView } from '#module/rune/views';
import {
  GetBattleFormationInfoR_BattleFormation_S2C,
  Team_BattleFormation_S2C,
  TeamHero_BattleFormation_S2C,
} from '#proxy/proto/BattleFormationProto';
import { DecomposePreviewR_Decompose_S2C, DecomposeR_Decompose_S2C } from '#proxy/proto/DecomposeProto';
import {
  Rune_GameDef_S2C,
  SClientCost_GameDef_S2C,
  UuidCostInfo_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { ChallengeInfo_HangUpSystem_S2C } from '#proxy/proto/HangUpSystemProto';
import { GetRuneInfoR_Rune_S2C, PutDownRuneR_Rune_S2C, PutOnRuneR_Rune_S2C } from '#proxy/proto/RuneProto';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const code = (type: number, level: number) => 100_000_000 + type * 100 + level;
const [RED, BLUE] = [1, 3];
const rune = (uuid: string, type: number, level: number, values: Partial<Rune_GameDef_S2C> = {}) =>
  Object.assign(new Rune_GameDef_S2C(), { uuid, code: code(type, level), num: 1, ...values });
const list = (...runes: Rune_GameDef_S2C[]) => ({ runeList: List.from(runes) });

const rowsOf = (name: string) =>
  Array.from(find(name).getComponent(ScrollerListComponent)?.dataProvider ?? []);

let line: FakeLine;
const stage = (sectionId: number) =>
  HangUpModule.Ins.updateChallengeInfo(Object.assign(new ChallengeInfo_HangUpSystem_S2C(), { sectionId }));

beforeAll(() => {
  readGame(main, preload);
  RuneModule.Ins.onLoad();
  DecomposeModule.Ins.onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  RuneModule.Ins.onEnterGame();
  stage(51);
});
afterEach(() => {
  line.close();
  LostAnswers.Ins.onReloaded(false);
  UIMgr.Ins.closeAllViewAndPanel();
  RuneModule.Ins.onExitGame();
});

it('requests the runes once in each game, however often the stage changes', () => {
  stage(52);
  stage(53);
  expect(line.requests('GetRuneInfo')).toHaveLength(1);
  RuneModule.Ins.onExitGame();
  RuneModule.Ins.onEnterGame();
  expect(line.requests('GetRuneInfo')).toHaveLength(2);
});

it('updates stacks by the server’s records, rewards and costs', () => {
  const runes = RuneModule.Ins;
  const counts = () => runes.runeList.map(({ uuid, num }) => [uuid, num]);
  const onChange = vi.fn();
  runes.addListener(RuneModuleEventType.RunePutAndDown, onChange);
  line.receive(new GetRuneInfoR_Rune_S2C(), list(rune('x', BLUE, 1, { num: 2 }), rune('y', RED, 1)));
  runes.updateRewrdAndCostItem({ uuid: 'x', num: 3 });
  runes.updateRewrdAndCostItem({ uuid: 'y', num: -1 });
  runes.updateRewrdAndCostItem(rune('z', RED, 2));
  expect(counts()).toEqual([['x', 5], ['z', 1]]); // biome-ignore format: a short table
  const worn = rune('w', RED, 2, { heroUuid: 'a', pos: 10 });
  line.receive(new PutOnRuneR_Rune_S2C(), list(rune('z', RED, 2, { num: 0 }), worn));
  expect(counts()).toEqual([['x', 5], ['w', 1]]); // biome-ignore format: a short table
  expect(onChange.mock.lastCall?.at(-1)).toEqual([worn]);
  expect(runes.getHeroRunes('a').runeInfo.get(10)).toBe(worn);
  expect([...runes.getHeroRunes('').runeInfo.values()].filter(Boolean)).toEqual([]);
  // A complete list replaces the old one.
  line.receive(new GetRuneInfoR_Rune_S2C(), list());
  expect(counts()).toEqual([]);
});

it('a hero can be improved while there is a rune for one of its unlocked, empty slots', () => {
  const canImprove = () => RuneModule.Ins.checkOneHeroHaveRuneCanUp('a');
  const setRunes = (...runes: Rune_GameDef_S2C[]) => RuneModule.Ins.setRuneList(runes);
  setRunes(rune('x', BLUE, 1));
  expect(canImprove()).toBe(true);
  stage(50);
  expect(canImprove()).toBe(false);
  stage(51);
  setRunes(rune('x', BLUE, 1), rune('w', BLUE, 1, { heroUuid: 'a', pos: 1 }));
  expect(canImprove()).toBe(false);
  stage(56);
  expect(canImprove()).toBe(true);
});

it('lists the runes for a slot, the worn one first and then the best; two taps send one request', async () => {
  const worn = rune('w', BLUE, 2, { heroUuid: 'a', pos: 1 });
  const others = [rune('1', BLUE, 1), rune('3', BLUE, 3), rune('r', RED, 3)];
  RuneModule.Ins.setRuneList([...others, worn, rune('b', BLUE, 5, { heroUuid: 'b', pos: 1 })]);
  await show(RuneSelectView, { pos: 1, runeData: worn, heroUUid: 'a' });
  const rows = rowsOf('runeList') as RuneChoice[];
  expect(rows.map(({ runeData }) => runeData.uuid)).toEqual(['w', '3', '1']);
  await clock.advance(500);
  tap('btn');
  tap('btn');
  expect(line.requests('PutDownRune').map(([, message]) => message)).toEqual([
    { uuid: 'w', heroUuid: 'a', pos: 1 },
  ]);
  const [[, , [waiter]]] = line.requests('PutDownRune');
  (waiter as RequestWaiter).fail({ reason: 'refused', err: 1 });
  tap('btn');
  expect(line.requests('PutDownRune')).toHaveLength(2);
  (line.requests('PutDownRune')[1][2][0] as RequestWaiter).fail({ reason: 'refused', err: 1 });
});

it('the choice of a rune stays open when a late answer about another place arrives', async () => {
  const worn = (pos: number, num = 1) => rune(`w${pos}`, BLUE, 1, { heroUuid: 'a', pos, num });
  const isOpen = () => UIMgr.Ins.isOpen(RuneSelectView);
  RuneModule.Ins.setRuneList([rune('free', BLUE, 1, { num: 5 }), worn(1)]);
  await show(RuneSelectView, { pos: 2, heroUUid: 'a' });
  line.receive(new PutOnRuneR_Rune_S2C(), list(worn(3)));
  line.receive(new PutDownRuneR_Rune_S2C(), list(worn(1, 0)));
  expect(isOpen()).toBe(true);
  line.receive(new PutOnRuneR_Rune_S2C(), list(worn(2)));
  expect(isOpen()).toBe(false);
  await show(RuneSelectView, { pos: 2, runeData: worn(2), heroUUid: 'a' });
  line.receive(new PutDownRuneR_Rune_S2C(), list(worn(2, 0)));
  expect(isOpen()).toBe(false);
});

it.each([RuneSelectView, ActView338RuneSelect])(
  'after a reconnect, $name keeps the place to which the player has scrolled',
  async (view) => {
    const reload = () =>
      RuneModule.Ins.setRuneList(Array.from({ length: 40 }, (_, i) => rune(`${i}`, BLUE, 1)));
    reload();
    await show(view as never, { pos: 1, heroUUid: 'a', runeSelectType: 0 } as never);
    const scroller = find('runeList').getComponent(ScrollerListComponent) as ScrollerListComponent;
    const firstRow = async () => {
      await clock.advance(100);
      return scroller.beginShowIndex;
    };
    scroller.scrollToIndex(9);
    const place = await firstRow();
    reload();
    expect([place > 0, await firstRow()]).toEqual([true, place]);
  },
);

it('a hero’s page shows the rune that the hero has got, but not the one of a hero chosen before', async () => {
  const shown = () => Array.from(find('attrList').getComponent(ListView)?.dataProvider ?? []);
  const putOn = (heroUuid: string) =>
    line.receive(new PutOnRuneR_Rune_S2C(), list(rune(heroUuid, BLUE, 5, { heroUuid, pos: 1 })));
  RuneModule.Ins.setRuneList([rune('w', BLUE, 1, { heroUuid: 'b', pos: 2 })]);
  await show(HeroRuneSubView, { myHeroUuid: 'b' });
  const before = shown();
  putOn('a');
  expect(shown()).toEqual(before);
  putOn('b');
  expect(shown()).not.toEqual(before);
});

it('never decomposes a rune that is worn or above level 3, whatever its record says', async () => {
  RuneModule.Ins.setRuneList([
    rune('1', BLUE, 1, { num: 5 }),
    rune('5', BLUE, 5, { level: 0 }),
    rune('3', RED, 3, { level: 0 }),
    rune('w', BLUE, 1, { heroUuid: 'a', pos: 1 }),
  ]);
  await show(RuneAllReSolveView);
  const runes = [
    { uuid: '1', num: 5 },
    { uuid: '3', num: 1 },
  ];
  expect(line.requests('DecomposePreview')[0][1]).toMatchObject({ runeUuids: runes });
  // The answer to an older request is ignored.
  const rewards = List.from([{ type: 1, code: 2, num: 5 }]);
  line.receive(new DecomposePreviewR_Decompose_S2C(), { rewards }, [0]);
  const shown = () => Array.from(find('rewardList').getComponent(ListView)?.dataProvider ?? []);
  expect(shown()).toEqual([]);
  line.receive(new DecomposePreviewR_Decompose_S2C(), { rewards }, line.requests('DecomposePreview')[0][2]);
  expect(shown()).toHaveLength(1);
  await clock.advance(500);
  tap('btn_decompose');
  tap('btn_decompose');
  expect(line.requests('Decompose').map(([, message]) => message)).toMatchObject([{ runeUuids: runes }]);
});

it('asks for no preview of runes that have just been dismantled', async () => {
  const owned = [rune('1', BLUE, 1), rune('2', BLUE, 2), rune('3', RED, 3), rune('4', RED, 4)];
  RuneModule.Ins.setRuneList(owned);
  await show(RuneAllReSolveView);
  const clientCost = new SClientCost_GameDef_S2C();
  for (const { uuid } of owned.slice(0, 3))
    clientCost.runes.add(Object.assign(new UuidCostInfo_GameDef_S2C(), { uuid, num: 1 }));
  line.receive(new DecomposeR_Decompose_S2C(), { clientCost });
  await clock.advance(500);
  expect(RuneModule.Ins.runeList).toHaveLength(1);
  expect(line.requests('DecomposePreview')).toHaveLength(1);
});

it('a preview whose answer gets lost is asked for again, but not once the runes are being dismantled', () => {
  const runes = [{ uuid: '1', num: 1 }];
  const lose = () => failAll(line.requests('DecomposePreview').at(-1)?.[2] ?? [], { reason: 'timeout' });
  DecomposeModule.Ins.previewRunes(runes);
  lose();
  expect(line.requests('DecomposePreview')).toHaveLength(2);
  DecomposeModule.Ins.decomposeRunes(runes);
  lose();
  expect(line.requests('DecomposePreview')).toHaveLength(2);
});

it('a preview whose answer gets lost is not asked for again if the runes have been dismantled meanwhile', () => {
  const runes = [{ uuid: '1', num: 1 }];
  DecomposeModule.Ins.previewRunes(runes);
  DecomposeModule.Ins.decomposeRunes(runes);
  const [[, , args]] = line.requests('Decompose');
  line.receive(new DecomposeR_Decompose_S2C(), {}, args);
  tellWaiters(args, (waiter) => waiter.reply({}));
  failAll(line.requests('DecomposePreview')[0][2], { reason: 'timeout' });
  expect(line.requests('DecomposePreview')).toHaveLength(1);
});

it('keeps the runes that heroes wear in a numbered team', async () => {
  const heroList = [Object.assign(new TeamHero_BattleFormation_S2C(), { uuid: 'd', pos: 1 })];
  for (const [slot, uuid] of [[1, 'b'], [2, 'b'], [10, 'r']] as const) heroList[0].runeUuids.add(slot, uuid); // biome-ignore format: a short table
  const teams = [Object.assign(new Team_BattleFormation_S2C(), { teamId: 1, heroList })];
  BattleFormationModule.Ins.onLoad();
  line.receive(new GetBattleFormationInfoR_BattleFormation_S2C(), { teams });
  RuneModule.Ins.setRuneList([rune('b', BLUE, 1, { num: 5 }), rune('r', RED, 1), rune('s', RED, 2)]);
  await show(RuneAllReSolveView);
  BattleFormationModule.Ins.onExitGame();
  expect(line.requests('DecomposePreview')[0][1]).toMatchObject({
    runeUuids: [
      { uuid: 'b', num: 3 },
      { uuid: 's', num: 1 },
    ],
  });
});

it('a rune that a numbered team needs stays when another hero takes it off, which gives it another uuid', () => {
  const teams = (uuid: string) => {
    const heroList = [Object.assign(new TeamHero_BattleFormation_S2C(), { uuid: 'd', pos: 1 })];
    heroList[0].runeUuids.add(1, uuid);
    return { teams: [Object.assign(new Team_BattleFormation_S2C(), { teamId: 1, heroList })] };
  };
  const formation = BattleFormationModule.Ins;
  formation.onLoad();
  formation.onEnterGame();
  RuneModule.Ins.setRuneList([rune('worn', BLUE, 1, { heroUuid: 'a', pos: 1 })]);
  line.receive(new GetBattleFormationInfoR_BattleFormation_S2C(), teams('worn'));
  line.sent.length = 0;
  const free = rune('free', BLUE, 1);
  line.receive(new PutDownRuneR_Rune_S2C(), list(rune('worn', BLUE, 1, { num: 0 }), free));
  expect(line.requests('GetBattleFormationInfo')).toHaveLength(1);
  // Until then, the server would refuse a change of the team, as it knows no rune by the old uuid.
  formation.changeTeam(1, formation.getMembers(1));
  expect(line.requests('ModifyBattleFormationTeam')).toHaveLength(0);
  line.receive(new GetBattleFormationInfoR_BattleFormation_S2C(), teams('free'));
  tellWaiters(line.requests('GetBattleFormationInfo')[0][2], (waiter) => waiter.reply({}));
  expect(formation.gate.mustWait()).toBe(false);
  expect(spareNumOf(free)).toBe(0);
  line.receive(new PutOnRuneR_Rune_S2C(), list(rune('worn', RED, 1, { heroUuid: 'a', pos: 10 })));
  expect(line.requests('GetBattleFormationInfo')).toHaveLength(1);
  // The free one can be dismantled while a hero wears another, which the team then uses.
  RuneModule.Ins.setRuneList([free, rune('same', BLUE, 1, { heroUuid: 'a', pos: 1 }), rune('b', BLUE, 2)]);
  expect(spareNumOf(free)).toBe(1);
  for (const uuid of ['free', 'b']) RuneModule.Ins.updateRewrdAndCostItem({ uuid, num: -1 });
  const renewals = line.requests('GetBattleFormationInfo');
  expect(renewals).toHaveLength(2);
  tellWaiters(renewals[1][2], (waiter) => waiter.fail({ reason: 'timeout' }));
  expect(line.requests('GetBattleFormationInfo'), 'after a lost reply').toHaveLength(3);
  formation.hearing.end();
  formation.onExitGame();
});

it('a further tap dismantles no second rune of a stack before the result of the first is known', () => {
  const dismantle = () => {
    DecomposeModule.Ins.decomposeRunes([{ uuid: '1', num: 1 }]);
    return line.requests('Decompose').length;
  };
  dismantle();
  // It may be gone already.
  DecomposeModule.Ins.previewRunes([{ uuid: '1', num: 1 }]);
  expect(line.requests('DecomposePreview')).toEqual([]);
  line.close();
  expect(dismantle()).toBe(1);
  LostAnswers.Ins.onReloaded();
  expect(dismantle()).toBe(2);
});

it('the panel for one rune closes when all runes are loaded anew and this one is gone', async () => {
  RuneModule.Ins.setRuneList([rune('1', BLUE, 1)]);
  const itemInfo = { uuid: '1', config: RuneLO.store.getValues()[0] } as unknown as RuneDataLoader;
  await show(RuneReSolveView, { itemInfo });
  const isOpenWith = (...left: Rune_GameDef_S2C[]) => {
    RuneModule.Ins.setRuneList(left);
    return UIMgr.Ins.isOpen(RuneReSolveView);
  };
  expect([isOpenWith(rune('1', BLUE, 1)), isOpenWith()]).toEqual([true, false]);
});
