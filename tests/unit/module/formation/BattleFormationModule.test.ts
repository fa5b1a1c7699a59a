import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { fightNews } from '#component/effect/fightNews';
import { HeroFormationChangePosItemComp } from '#component/hero/HeroFormationChangePosItemComp';
import { HeroPutDownType } from '#component/hero/putOnAndDown';
import { HeroLO } from '#config/table/heroes';
import { MagicalLO } from '#config/table/magicals';
import type { EventTouch } from '#engine/input/EventTouch';
import { failAll, tellWaiters } from '#extension/socket/RequestWaiter';
import type { RewardList } from '#framework/service/entity/RewardList';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import type { FormationCandidate } from '#module/formation/items/HeroFormationViewHeroItemComponent';
import type { TeamTab } from '#module/formation/items/HeroFormationViewMultiTeamItem';
import { MainFormationSelecter } from '#module/formation/MainFormationSelecter';
import { MultiFormationSelecter } from '#module/formation/MultiFormationSelecter';
import { Successions } from '#module/formation/Successions';
import { TeamFormationModule } from '#module/formation/TeamFormationModule';
import {
  BattleFormationHeroPanel,
  BattleFormationMapChangePanel,
  BattleFormationRuneSelectView,
  HeroFormationView,
  HeroSelectView,
} from '#module/formation/views';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { HeroUtils } from '#module/hero/HeroUtils';
import { MagicalModule } from '#module/magical/MagicalModule';
import { MagicalDetailPanel } from '#module/magical/views';
import { LostAnswers } from '#module/net/LostAnswers';
import {
  GetBattleFormationInfoR_BattleFormation_S2C,
  ModifyBattleFormationTeamR_BattleFormation_S2C,
  Team_BattleFormation_S2C,
  TeamHero_BattleFormation_S2C,
} from '#proxy/proto/BattleFormationProto';
import { Feature } from '#proxy/proto/CommonProto';
import { Hero_GameDef_S2C, Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { GetModuleTeamInfoR_ModuleTeam_S2C } from '#proxy/proto/ModuleTeamProto';
import { clock } from '#runtime/Clock';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, tapAt, touches } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const LADDER = Feature.Qualifying;
const teams = BattleFormationModule.Ins;
const hero = (uuid: string, pos: number) =>
  Object.assign(new Hero_GameDef_S2C(), { uuid, code: HeroLO.store.getValues()[0].code, pos });
const team = (teamId: number, ...uuids: string[]) =>
  Object.assign(new Team_BattleFormation_S2C(), {
    teamId,
    heroList: uuids.map((uuid, i) =>
      Object.assign(new TeamHero_BattleFormation_S2C(), { uuid, pos: i + 1, hero: hero(uuid, i + 1) }),
    ),
  });

/** Adds heroes of different kinds who are in no team, with the uuids `h0`, `h1` and so on. */
function addReserves(count: number): Hero_GameDef_S2C[] {
  const codes = new Map(HeroLO.store.getValues().map((row) => [row.subType, row.code]));
  // The first kind is that of `main`.
  const others = [...codes.values()].slice(1, 1 + count);
  const heroes = others.map((code, i) => Object.assign(hero(`h${i}`, 0), { code }));
  HeroModule.Ins.addHeroList(heroes);
  return heroes;
}

let line: FakeLine;
beforeAll(() => {
  readGame(main, preload);
  teams.onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  HeroModule.Ins.addHero(hero('main', 1));
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  for (const { uuid } of [...HeroModule.Ins.heroList]) HeroModule.Ins.removeHero(uuid);
  vi.restoreAllMocks();
});

it('the main team replaces a selected team without members, and only teams with members can be selected', async () => {
  const fighters = () => teams.getOnPosHerosInfo(LADDER).map(({ uuid }) => uuid);
  const canSelect = () => find('useFormationBtn').active;
  const change = (...uuids: string[]) =>
    line.receive(new ModifyBattleFormationTeamR_BattleFormation_S2C(), { team: team(1, ...uuids) });
  const moduleTeams = new Map([[LADDER, 1]]);
  line.receive(new GetBattleFormationInfoR_BattleFormation_S2C(), { moduleTeams, teams: [team(1, 'a')] });
  expect(fighters()).toEqual(['a']);

  await show(HeroFormationView, { moduleId: Feature.DailyFortress });
  const second = find('multiTeamList').getComponent(ListView)?.dataProvider[1] as TeamTab;
  second.onClick(1);
  expect(canSelect()).toBe(true);
  change();
  expect([canSelect(), fighters()]).toEqual([false, ['main']]);
  change('b');
  expect([canSelect(), fighters()]).toEqual([true, ['b']]);
});

it('a double tap on a hero adds it alone to the team, and doesn’t take it out again after a quick reply', async () => {
  addReserves(4);
  for (const place of [1, 3]) {
    await show(HeroFormationView, { moduleId: Feature.HangUp });
    await clock.advance(500);
    const list = find('content').getComponent(ScrollerListComponent)!;
    const { hero: tapped } = list.dataProvider[place] as FormationCandidate;
    const point = list.getItemByIndex(place)!.toWorld();
    line.sent.length = 0;
    for (const time of [place, place + 0.2]) {
      tapAt(point, time);
      HeroModule.Ins.addHero(Object.assign(new Hero_GameDef_S2C(), tapped, { pos: 2 }));
      for (const [, , args] of line.sent) tellWaiters(args, (waiter) => waiter.reply({}));
      await clock.advance(50);
    }
    const changes = line.sent.filter(([name]) => name.startsWith('HeroPut'));
    expect(changes.map(([name, message]) => [name, Object(message).uuid])).toEqual([
      ['HeroPutOn', tapped.uuid],
    ]);
    HeroModule.Ins.addHero(Object.assign(new Hero_GameDef_S2C(), tapped, { pos: 0 }));
    UIMgr.Ins.closeAllViewAndPanel();
  }
});

it('a double tap on a hero who waits for the answer about another one also adds only that hero', async () => {
  addReserves(3);
  await show(HeroFormationView);
  await clock.advance(500);
  const list = find('content').getComponent(ScrollerListComponent)!;
  const tapRow = async (row: number, time: number) => {
    const point = list.getItemByIndex(row)!.toWorld();
    tapAt(point, time);
    await clock.advance(50);
  };
  const answer = () => {
    for (const [, message] of line.requests('HeroPutOn')) {
      const { uuid, pos } = Object(message);
      HeroModule.Ins.addHero(Object.assign(new Hero_GameDef_S2C(), HeroModule.Ins.getHero(uuid), { pos }));
    }
    for (const [, , args] of line.sent) tellWaiters(args, (waiter) => waiter.reply({}));
  };
  await tapRow(1, 1);
  await tapRow(3, 1.4);
  answer();
  await tapRow(3, 1.6);
  answer();
  const changes = line.sent.map(([name]) => name).filter((name) => name.startsWith('HeroPut'));
  expect(changes).toEqual(['HeroPutOn', 'HeroPutOn']);
});

it('a hero joins a numbered team after its last change is answered: each member uses another hero’s level', () => {
  const codes = new Set(HeroLO.store.getValues().map(({ subType }) => subType));
  const other = HeroLO.store.getValues().find(({ subType }) => subType === [...codes][1])?.code;
  HeroModule.Ins.addHeroList([
    Object.assign(hero('main', 1), { level: 9 }),
    Object.assign(hero('other', 0), { code: other, level: 1 }),
  ]);
  const open = vi.spyOn(UIMgr.Ins, 'open').mockImplementation(() => {});
  const selecter = new MultiFormationSelecter(1);
  teams.changeTeam(1, []);
  selecter.gate.whenFree(() => selecter.tryPutOnHero({ uuid: 'other' }));
  const meanwhile = open.mock.calls.length;
  tellWaiters(line.sent[0][2], (waiter) => waiter.reply({}));
  expect([meanwhile, open.mock.calls.length]).toEqual([0, 1]);
});

it('a hero whose level another member uses can be in the same numbered team, with an artifact of its own', async () => {
  const info = { teams: [team(1, 'borrower')] };
  const [borrower] = info.teams[0].heroList;
  Object.assign(borrower, { mapUuid: 'main', magicalUuid: 'lent' });
  line.receive(new GetBattleFormationInfoR_BattleFormation_S2C(), info);
  HeroModule.Ins.addHero(hero('borrower', 0));
  const shown = new MultiFormationSelecter(1).getHeroShowLists(0).map(({ uuid }) => uuid);
  expect(shown).toEqual(['borrower', 'main']);

  const lender = { uuid: 'main', pos: 2, mapUuid: 'other', magicalUuid: 'own' };
  Object.assign(info.teams[0], {
    heroList: [borrower, Object.assign(new TeamHero_BattleFormation_S2C(), lender)],
  });
  line.receive(new GetBattleFormationInfoR_BattleFormation_S2C(), info);
  const code = MagicalLO.store.getKeys()[0];
  MagicalModule.Ins.updateMagicalByList([
    Object.assign(new Magical_GameDef_S2C(), { uuid: 'lent', code, num: 1 }),
  ]);
  const wear = async () => {
    await show(MagicalDetailPanel, { teamId: 1, myMagicalUuid: 'lent' });
    tap('wearBtn');
    return [line.requests('ModifyBattleFormationTeam').length, UIMgr.Ins.isOpen(MagicalDetailPanel)];
  };
  expect(await wear()).toEqual([1, false]);
  const [[, change]] = line.requests('ModifyBattleFormationTeam');
  expect(change).toMatchObject({ heroList: [{ magicalUuid: '' }, { magicalUuid: 'own' }] });
  expect(await wear(), 'before the answer, the panel stays open').toEqual([1, true]);
  line.close();
});

it('a tap on a hero may last a third of a second', async () => {
  HeroModule.Ins.addHero(hero('reserve', 0));
  HeroModule.Ins.addHero(hero('main', 0));
  await show(HeroFormationView);
  await clock.advance(500);
  const at = find('content').getComponent(ScrollerListComponent)!.getItemByIndex(0)!.toWorld();
  touches.begin(1, at);
  await clock.advance(330);
  touches.end(1, at);
  expect(line.requests('HeroPutOn')).toHaveLength(1);
  line.close();
});

it('heroes who are tapped in quick succession join the main team one after another, and leave it so', async () => {
  const heroes = addReserves(3);
  await show(HeroFormationView);
  const field = find('formation').getComponent(HeroFormationChangePosItemComp)!;
  for (const request of ['HeroPutOn', 'HeroPutDown']) {
    for (const each of heroes) field.operateHero({ hero: each });
    for (const count of [1, 2, 3]) {
      await clock.advance(200);
      const sent = line.requests(request);
      expect(sent.map(([, message]) => Object(message).uuid)).toEqual(['h0', 'h1', 'h2'].slice(0, count));
      tellWaiters(sent[count - 1][2], (waiter) => waiter.reply({}));
    }
    HeroModule.Ins.addHeroList(heroes.map((each, i) => Object.assign(each, { pos: i + 2 })));
  }
});

it('the hero that the player has aimed at joins the team, although the one before it has just moved up in the list', async () => {
  addReserves(4);
  await show(HeroFormationView);
  await clock.advance(500);
  const list = find('content').getComponent(ScrollerListComponent)!;
  const wanted = [4, 2].map((place) => {
    const { hero: reserve } = list.dataProvider[place] as FormationCandidate;
    return { reserve, at: list.getItemByIndex(place)!.toWorld() };
  });
  for (const [i, { reserve, at }] of wanted.entries()) {
    tapAt(at, clock.now() / 1000);
    await clock.advance(200);
    HeroModule.Ins.addHero(Object.assign(new Hero_GameDef_S2C(), reserve, { pos: i + 2 }));
    for (const [, , args] of line.requests('HeroPutOn')) tellWaiters(args, (waiter) => waiter.reply({}));
    await clock.advance(100);
  }
  const joined = line.requests('HeroPutOn').map(([, message]) => Object(message).uuid);
  expect(joined).toEqual(wanted.map(({ reserve }) => reserve.uuid));
});

it('a hero who is dragged to a place joins there, also between two others who are tapped quickly', async () => {
  const heroes = addReserves(3);
  await show(HeroFormationView);
  await clock.advance(500);
  const field = find('formation').getComponent(HeroFormationChangePosItemComp)!;
  const overLast = { location: find('pos5').toWorld() } as EventTouch;
  field.operateHero({ hero: heroes[0] });
  field.lift('h1', overLast);
  field.drop(overLast);
  field.operateHero({ hero: heroes[2] });
  for (const i of [0, 1]) tellWaiters(line.requests('HeroPutOn')[i][2], (waiter) => waiter.reply({}));
  expect(line.requests('HeroPutOn').map(([, message]) => message)).toMatchObject([
    { uuid: 'h0', pos: 2 },
    { uuid: 'h1', pos: 5 },
    { uuid: 'h2', pos: 3 },
  ]);
  tellWaiters(line.requests('HeroPutOn')[2][2], (waiter) => waiter.reply({}));
});

it.each(['stays open', 'is closed'])(
  'a hero who is tapped after a free place joins there, unless another has got there first, if the editor %s',
  async (how) => {
    const heroes = addReserves(4);
    await show(HeroFormationView);
    await clock.advance(500);
    const field = find('formation').getComponent(HeroFormationChangePosItemComp)!;
    const add = (...indices: number[]) => {
      for (const i of indices) field.operateHero({ hero: heroes[i] });
    };
    add(0);
    // A double tap.
    tap('pos5');
    tap('pos5');
    // On a slow line, an impatient player taps a hero again.
    add(1, 1, 2);
    tap('pos3');
    expect(['target3', 'target5'].map((name) => find(name).active)).toEqual([true, false]);
    add(3);
    if (how === 'is closed') UIMgr.Ins.close(HeroFormationView, false);
    const joined = heroes.map((_, i) => {
      const [, message, args] = line.requests('HeroPutOn')[i];
      const { uuid, pos } = Object(message);
      HeroModule.Ins.addHero(Object.assign(new Hero_GameDef_S2C(), HeroModule.Ins.getHero(uuid), { pos }));
      tellWaiters(args, (waiter) => waiter.reply({}));
      return [uuid, pos];
    });
    expect(joined).toEqual([
      ['h0', 2],
      ['h1', 5],
      ['h2', 3],
      ['h3', 4],
    ]);
  },
);

it('the player is told that the team is full, also if quick taps have filled it before the answers', async () => {
  const heroes = addReserves(5);
  await show(HeroFormationView);
  const field = find('formation').getComponent(HeroFormationChangePosItemComp)!;
  const say = vi.spyOn(PopMgr.Ins, 'show');
  for (const each of heroes) field.operateHero({ hero: each });
  expect(say).not.toHaveBeenCalled();
  for (const i of [0, 1, 2, 3]) tellWaiters(line.requests('HeroPutOn')[i][2], (waiter) => waiter.reply({}));
  expect([line.requests('HeroPutOn').length, say.mock.calls]).toEqual([4, [['上阵位置已满']]]);
});

it('heroes who wait for an answer also join the main team if the player closes the editor first', async () => {
  const heroes = addReserves(5);
  await show(HeroFormationView);
  const field = find('formation').getComponent(HeroFormationChangePosItemComp)!;
  for (const each of heroes.slice(0, 4)) field.operateHero({ hero: each });
  UIMgr.Ins.close(HeroFormationView, false);
  for (const [i, each] of heroes.slice(0, 4).entries()) {
    const [, message, args] = line.requests('HeroPutOn')[i];
    expect(message).toEqual({ uuid: each.uuid, pos: i + 2 });
    HeroModule.Ins.addHeroList([Object.assign(each, { pos: i + 2 })]);
    tellWaiters(args, (waiter) => waiter.reply({}));
  }
  expect(line.requests('HeroPutOn')).toHaveLength(4);
});

it.each([
  ['join', ['main'], ['main', 'h0', 'h1']],
  ['leave', ['main', 'h0', 'h1'], ['main']],
])(
  'heroes who wait for an answer also %s a numbered team if the player closes the editor first',
  async (_, before, after) => {
    const heroes = addReserves(2);
    line.receive(new GetBattleFormationInfoR_BattleFormation_S2C(), { teams: [team(1, ...before)] });
    await show(HeroFormationView, { moduleId: LADDER });
    const second = find('multiTeamList').getComponent(ListView)?.dataProvider[1] as TeamTab;
    second.onClick(1);
    const field = find('formation').getComponent(HeroFormationChangePosItemComp)!;
    for (const each of heroes) field.operateHero({ hero: each });
    UIMgr.Ins.close(HeroFormationView, false);
    const uuids = () => {
      const { heroList } = Object(line.requests('ModifyBattleFormationTeam').at(-1)?.[1]);
      return (heroList as { uuid: string }[]).map(({ uuid }) => uuid);
    };
    const reply = { team: team(1, ...uuids()) };
    line.receive(new ModifyBattleFormationTeamR_BattleFormation_S2C(), reply);
    tellWaiters(line.requests('ModifyBattleFormationTeam')[0][2], (waiter) => waiter.reply(reply));
    expect(uuids()).toEqual(after);
    line.close();
  },
);

it('a tap that waits for the last change opens no dialog after the player has closed the editor', async () => {
  const [novice, veteran] = addReserves(2).map((each, i) =>
    Object.assign(each, { pos: i + 2, level: 1 + 50 * i }),
  );
  HeroModule.Ins.addHeroList([novice, veteran]);
  const [afterStay, afterClosing] = [[HeroSelectView], []];
  for (const expected of [afterStay, afterClosing]) {
    await show(HeroFormationView);
    const field = find('formation').getComponent(HeroFormationChangePosItemComp)!;
    for (const each of [novice, veteran]) field.operateHero({ hero: each });
    if (expected === afterClosing) UIMgr.Ins.close(HeroFormationView);
    const open = vi.spyOn(UIMgr.Ins, 'open');
    tellWaiters(line.requests('HeroPutDown').at(-1)![2], (waiter) => waiter.reply({}));
    expect(open.mock.calls.map(([view]) => view)).toEqual(expected);
    open.mockRestore();
    UIMgr.Ins.closeAllViewAndPanel();
  }
});

it.each([
  ['main', ''],
  ['other', 'main'],
])(
  'after a member who used the level of `main`, %s has its place with the level of "%s"',
  (successor, mapUuid) => {
    const info = { teams: [team(1, 'borrower')] };
    Object.assign(info.teams[0].heroList[0], { mapUuid: 'main' });
    line.receive(new GetBattleFormationInfoR_BattleFormation_S2C(), info);
    const change = { uuid: 'borrower', type: HeroPutDownType.MapPutDown, replaceHeroUuid: successor };
    new MultiFormationSelecter(1).onHeroPutDown('borrower', change);
    const [[, request]] = line.requests('ModifyBattleFormationTeam');
    expect(request).toMatchObject({ heroList: [{ uuid: successor, mapUuid }] });
    line.close();
  },
);

it('while the panel loads in which the player chooses a level for a hero, no other hero takes away what it offers', async () => {
  const [novice, veteran] = addReserves(2).map((each, i) =>
    Object.assign(each, { pos: i && 2, level: 1 + 50 * i }),
  );
  HeroModule.Ins.addHeroList([novice, veteran]);
  line.receive(new GetBattleFormationInfoR_BattleFormation_S2C(), { teams: [team(1)] });
  await show(HeroFormationView);
  await clock.advance(500);
  const second = find('multiTeamList').getComponent(ListView)?.dataProvider[1] as TeamTab;
  second.onClick(1);
  await clock.advance(500);
  const list = find('content').getComponent(ScrollerListComponent)!;
  for (const [time, { uuid }] of [novice, veteran].entries()) {
    const rows = Array.from(list.dataProvider as ArrayLike<FormationCandidate>);
    const row = rows.findIndex(({ hero }) => hero.uuid === uuid);
    tapAt(list.getItemByIndex(row)!.toWorld(), time);
  }
  const isAsking = UIMgr.Ins.isOpen(BattleFormationMapChangePanel);
  expect([isAsking, line.requests('ModifyBattleFormationTeam')]).toEqual([true, []]);
});

it('a long press on a member of a numbered team shows its gear, and doesn’t take it out of the team', async () => {
  line.receive(new GetBattleFormationInfoR_BattleFormation_S2C(), { teams: [team(1, 'main')] });
  await show(HeroFormationView, { moduleId: Feature.HangUp });
  const tab = find('multiTeamList').getComponent(ListView)?.dataProvider[1] as TeamTab;
  tab.onClick(1);
  await clock.advance(500);
  const at = find('content').getComponent(ScrollerListComponent)!.getItemByIndex(0)!.toWorld();
  touches.begin(1, at);
  await clock.advance(500);
  touches.end(1, at);
  expect(UIMgr.Ins.isOpen(BattleFormationHeroPanel)).toBe(true);
  expect(line.requests('ModifyBattleFormationTeam')).toEqual([]);
});

it('the choice of a rune for a numbered team stays open after a reconnect, and closes after a change', async () => {
  const isOpen = () => UIMgr.Ins.isOpen(BattleFormationRuneSelectView);
  const place = { pos: 1, heroUUid: 'main', teamId: 1 };
  await show(BattleFormationRuneSelectView, place);
  line.receive(new GetBattleFormationInfoR_BattleFormation_S2C(), { teams: [team(1, 'main')] });
  expect(isOpen()).toBe(true);
  line.receive(new ModifyBattleFormationTeamR_BattleFormation_S2C(), { team: team(1, 'main') });
  expect(isOpen()).toBe(false);
});

it('sends one change of the main team at a time, also after the editor has been opened again', () => {
  const change = () => new MainFormationSelecter().onHeroSwap(1, 2, { formation: { main: 2 } } as never);
  for (const sent of [1, 2]) {
    change();
    change();
    expect(line.sent).toHaveLength(sent);
    tellWaiters(line.sent[sent - 1][2], (waiter) => waiter.reply({}));
  }
});

it.each([
  ['passed on', { type: HeroPutDownType.Change, replaceHeroUuid: 'heir' }],
  ['lost', { type: HeroPutDownType.Rollback }],
])('loads the numbered teams anew when a hero has %s the level that their members may use', (_, change) => {
  new MainFormationSelecter().onHeroPutDown('main', { uuid: 'main', ...change });
  for (const [, , args] of line.sent) tellWaiters(args, (waiter) => waiter.reply({}));
  expect(line.sent.map(([name]) => name)).toEqual(['HeroPutDown', 'GetBattleFormationInfo']);
});

it('shows what a reset of a hero has returned also if the answer gets lost', () => {
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  const [[, honey]] = HeroUtils.getHeroLevelCfgCost(1);
  BagModule.Ins.updateItemInfo([{ code: honey, num: 1 }]);
  new MainFormationSelecter().onHeroPutDown('main', { uuid: 'main', type: HeroPutDownType.Rollback });
  failAll(line.sent[0][2], { reason: 'closed' });
  BagModule.Ins.updateItemInfo([{ code: honey, num: 6 }]);
  LostAnswers.Ins.onReloaded();
  const [[, , shown]] = open.mock.calls as unknown as [[unknown, unknown, { entityList: RewardList }]];
  expect(shown.entityList.entites.map(({ code, num }) => [code, num])).toEqual([[honey, 5]]);
});

it('announces a new hero who joins the team automatically, and no other change', () => {
  const showToast = vi.spyOn(PopMgr.Ins, 'addMidMsg').mockReturnValue();
  vi.spyOn(fightNews, 'explain').mockImplementation((show) => show());
  const heroes = HeroModule.Ins;
  const [bear, owl] = [
    ...new Map(HeroLO.store.getValues().map((row) => [row.avatarCode, row.code])).values(),
  ];
  const updateHero = (uuid: string, code: number, pos: number) =>
    heroes.addHero({ ...hero(uuid, pos), code } as Hero_GameDef_S2C);
  const changes = new Successions();
  heroes.addListener(EHeroEventType.OnFormationHeroInfoUpdate, changes.onTeamChange);
  heroes.addListener(EHeroEventType.HeroListUpdate, changes.onHeroes);
  for (const [uuid, pos] of [['old', 2], ['bench', 0]] as const) updateHero(uuid, bear, pos); // biome-ignore format: a table
  // The player swaps two owned heroes.
  updateHero('old', bear, 0);
  updateHero('bench', owl, 2);
  expect(showToast).not.toHaveBeenCalled();
  TeamFormationModule.Ins.onLoad();
  const guards = { moduleId: Feature.CaptureCan1, heroList: [], fightCap: 0 };
  line.receive(new GetModuleTeamInfoR_ModuleTeam_S2C(), { teamInfo: guards });
  updateHero('bench', owl, 0);
  updateHero('new', bear, 2);
  const [newName, oldName] = [bear, owl].map((code) => heroes.getHeroNameFromCode(code));
  expect(showToast.mock.calls).toEqual([[`${newName}接替${oldName}上阵`]]);
  // The new hero may also guard a can in the other one's place.
  expect(line.sent.map(([name]) => name)).toEqual(['GetModuleTeamInfo']);
  heroes.removeListener(EHeroEventType.OnFormationHeroInfoUpdate, changes.onTeamChange);
  heroes.removeListener(EHeroEventType.HeroListUpdate, changes.onHeroes);
});
