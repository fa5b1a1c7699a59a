import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import { HandBookItemState as State } from '#module/hand_book/HandBookKind';
import { HeroArtifactEventType as Event, HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import type { ToyChoice } from '#module/hero_artifact/items/ToyChoiceItem';
import { toyKind } from '#module/hero_artifact/toyKind';
import { ToyDetailView, ToySelectView } from '#module/hero_artifact/views';
import {
  HeroArtifact_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  UuidCostInfo_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import {
  GetHeroArtifactInfoR_HeroArtifact_S2C,
  HeroArtifactCommonInfo_HeroArtifact_S2C,
  HeroArtifactUpStarR_HeroArtifact_S2C,
} from '#proxy/proto/HeroArtifactProto';
import { List } from '#runtime/List';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const [TEDDY, YO_YO] = [90_000_101, 90_000_301];
const toy = (uuid: string, code: number, heroUuid = '', num = 1) =>
  Object.assign(new HeroArtifact_GameDef_S2C(), { uuid, code, heroUuid, num });

let line: FakeLine;
const toys = () => HeroArtifactModule.Ins;
const lastWaiter = (request: string) => line.requests(request).at(-1)?.[2].at(-1) as RequestWaiter;
const counts = () => toys().artifactList.map(({ uuid, code, num }) => [uuid, code, num]);
const setToys = (...list: HeroArtifact_GameDef_S2C[]) =>
  line.receive(new GetHeroArtifactInfoR_HeroArtifact_S2C(), {
    artifactList: List.from(list),
    historyList: List.from([YO_YO + 1]),
    commonInfo: new HeroArtifactCommonInfo_HeroArtifact_S2C(),
  });

beforeAll(() => {
  readGame(main, preload);
  toys().onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  toys().onEnterGame();
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  toys().onExitGame();
});

it('a star consumes its toys once, and adds its rewards once, also to stacks', () => {
  const [before, onStar] = [toy('a', TEDDY, 'h'), vi.fn()];
  toys().addListener(Event.ToyUpStar, (_, values) => onStar(values));
  setToys(before, toy('b', TEDDY), toy('pile', TEDDY, '', 5));
  const [clientCost, clientReward] = [new SClientCost_GameDef_S2C(), new SClientReward_GameDef_S2C()];
  for (const [uuid, num] of [
    ['b', 1],
    ['pile', 2],
  ]) {
    clientCost.heroArtifacts.add(Object.assign(new UuidCostInfo_GameDef_S2C(), { uuid, num }));
  }
  const after = toy('a', TEDDY + 1, 'h');
  clientReward.heroArtifacts.add(after);
  clientReward.heroArtifacts.add(toy('pile', TEDDY, '', 4));
  const reply = { clientCost, clientReward, artifactList: List.from([after]) };
  line.receive(new HeroArtifactUpStarR_HeroArtifact_S2C(), reply, [before]);
  expect(counts()).toEqual([
    ['a', TEDDY + 1, 1],
    ['pile', TEDDY, 7],
  ]);
  expect(onStar).toHaveBeenCalledWith([[before]]);
  expect(toys().getToyUpStarReallyInfo(before)?.uuid).toBe('a');
});

it.each([
  ['no other toy', [toy('a', TEDDY)], false],
  ['another toy of its kind', [toy('a', TEDDY), toy('b', TEDDY)], true],
  ['a stack of two', [toy('a', TEDDY, '', 2)], true],
  ['another one that a hero wears', [toy('a', TEDDY), toy('b', TEDDY, 'h')], false],
  ['another one that a team uses', [toy('a', TEDDY), toy('team', TEDDY)], false],
  ['a toy with all stars', [toy('a', TEDDY + 4), toy('b', TEDDY)], false],
])('checks whether a toy can get a star: %s', (_, list, isReady) => {
  vi.spyOn(BattleFormationModule.Ins, 'isTeamPiece').mockImplementation((uuid) => uuid === 'team');
  setToys(...list);
  expect(toys().isArtifactCanUpStar(toys().getArtifact('a'))).toBe(isReady);
});

it('two taps send one request for a star, and a lost answer frees the button', async () => {
  setToys(toy('a', TEDDY, 'h'), toy('b', TEDDY), toy('c', TEDDY));
  await show(ToyDetailView, { toyInfo: toys().getArtifact('a'), heroUUid: 'h', isShowUpStar: true });
  tap('starBtn');
  tap('starBtn');
  expect(line.requests('HeroArtifactUpStar').map(([, message]) => message)).toEqual([{ uuid: 'a' }]);
  lastWaiter('HeroArtifactUpStar').fail({ reason: 'timeout' });
  tap('starBtn');
  expect(line.requests('HeroArtifactUpStar')).toHaveLength(2);
  lastWaiter('HeroArtifactUpStar').reply(undefined);
});

it('lists toys without a wearer, equal ones in a stack and the best first', async () => {
  setToys(toy('a', TEDDY), toy('b', TEDDY), toy('c', YO_YO), toy('d', YO_YO + 1, 'h'));
  await show(ToySelectView, { heroUuid: 'g' });
  const rows = Array.from(find('toyList').getComponent(ScrollerListComponent)?.dataProvider ?? []);
  expect((rows as ToyChoice[]).map((row) => [row.toy.uuid, row.toy.num])).toEqual([
    ['c', 1],
    ['a', 2],
  ]);
  (rows as ToyChoice[])[0].onChoose();
  expect(line.requests('HeroArtifactPutOn')[0][1]).toEqual({ uuid: 'c', heroUuid: 'g' });
  lastWaiter('HeroArtifactPutOn').reply(undefined);
});

it('a toy that was improved in the laboratory can be put on again beside equal ones without improvements', async () => {
  const full = TEDDY + 4;
  setToys(toy('plain', full), Object.assign(toy('improved', full), { level: 7 }), toy('other', full));
  await show(ToySelectView, { heroUuid: 'g' });
  const rows = Array.from(find('toyList').getComponent(ScrollerListComponent)?.dataProvider ?? []);
  expect((rows as ToyChoice[]).map((row) => [row.toy.uuid, row.toy.num])).toEqual([
    ['improved', 1],
    ['plain', 2],
  ]);
});

it('the handbook shows the lowest unclaimed form that the player has had', () => {
  setToys(toy('a', TEDDY + 2));
  const stateOf = (code: number) => {
    const source = toyKind.getAllInfo().find((each) => each.code === code);
    return source && toyKind.standingOf(source);
  };
  const claim = (...codes: number[]) => {
    const info = new HeroArtifactCommonInfo_HeroArtifact_S2C();
    info.starReceivedList.addAll(codes);
    toys().heroArtifactStarPointCallback(info, []);
  };
  // The player has no yo-yo now, but once had its second form.
  expect(stateOf(YO_YO)).toEqual({ code: YO_YO + 1, state: State.canActive });
  toys().updateToys([toy('b', TEDDY + 1)]);
  expect(stateOf(TEDDY)).toEqual({ code: TEDDY + 1, state: State.canActive });
  claim(TEDDY + 1);
  expect(stateOf(TEDDY)).toEqual({ code: TEDDY + 2, state: State.hasRedPointAndActiced });
  claim(TEDDY + 1, TEDDY + 2);
  expect(stateOf(TEDDY)).toEqual({ code: TEDDY + 2, state: State.actived });
  expect(stateOf(TEDDY + 100)).toEqual({ code: TEDDY + 100, state: State.unActive });
  expect(toys().filterArtifactRedpoint()).toBe(true);
});
