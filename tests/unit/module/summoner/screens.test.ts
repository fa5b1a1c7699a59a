import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { SummonerDestinyLO } from '#config/table/player';
import { Widget } from '#engine/layout/Widget';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { BagModule } from '#module/bag/BagModule';
import { SummonerDestinyList } from '#module/summoner/components/SummonerDestinyList';
import { hearSummonerServer } from '#module/summoner/hearSummonerServer';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { summonerRequests } from '#module/summoner/summonerRequests';
import { SummonerBattleSkillSetPanel, SummonerDestinySubView } from '#module/summoner/views';
import { Summoner_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { ActivateDestinyR_Summoner_S2C } from '#proxy/proto/SummonerProto';
import { clock } from '#runtime/Clock';
import { readJson } from '#runtime/readJson';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, tapAt } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const summoner = (destinyLevel: number) =>
  Object.assign(new Summoner_GameDef_S2C(), { level: 50, destinyLevel });

let line: FakeLine;
const requests = () => line.requests('ActivateDestiny');

beforeAll(() => {
  readGame(main, preload);
  hearSummonerServer(SummonerModule.Ins);
});
beforeEach(async () => {
  openStage();
  line = new FakeLine();
  BagModule.Ins.getItemNumByID = () => 1e6;
  SummonerModule.Ins.updateSummonerInfo(summoner(3));
  await show(SummonerDestinySubView);
  await clock.advance(100);
});

it('learns one page at a time, and neither a lost answer nor an endless animation locks the handbook', async () => {
  tap('activeBtn');
  tap('activeBtn');
  expect(requests()).toHaveLength(1);
  tellWaiters(requests()[0][2], (waiter: RequestWaiter) => waiter.fail({ reason: 'timeout' }));
  tap('activeBtn');
  expect(requests()).toHaveLength(2);
  const [, , args] = requests()[1];
  line.receive(new ActivateDestinyR_Summoner_S2C(), { info: summoner(4) }, args);
  tellWaiters(args, (waiter: RequestWaiter) => waiter.reply({}));
  tap('activeBtn');
  expect(requests()).toHaveLength(2);
  await clock.advance(2100);
  tap('activeBtn');
  expect(requests()).toHaveLength(3);
  expect(requests()[2][2][1]).toBe(5);
  tellWaiters(requests()[2][2], (waiter: RequestWaiter) => waiter.fail({ reason: 'refused', err: 1 }));
});

it('a page requested from elsewhere doesn’t lock the handbook', () => {
  const fail = () =>
    tellWaiters(requests().at(-1)?.[2] ?? [], (waiter) => waiter.fail({ reason: 'refused', err: 1 }));
  summonerRequests.activateDestiny(4);
  tap('activeBtn');
  expect(requests()).toHaveLength(1);
  fail();
  tap('activeBtn');
  expect(requests()).toHaveLength(2);
  fail();
});

it('a double tap selects a skill for fights, and doesn’t deselect it again after a quick reply', async () => {
  const page =
    SummonerDestinyLO.store.getValues().find(({ desSkill }) => readJson(desSkill)?.length)?.code ?? 0;
  SummonerModule.Ins.updateSummonerInfo(summoner(page));
  await show(SummonerBattleSkillSetPanel);
  await clock.advance(500);
  const place = find('btn_use').toWorld();
  for (const time of [1, 1.2]) {
    tapAt(place, time);
    SummonerModule.Ins.updateSummonerInfo(
      Object.assign(summoner(page), { destinySlot: new Map([[1, page]]) }),
    );
    line.close();
  }
  const arrangements = line.requests('ChangeDestinyFormation');
  expect(arrangements.map(([, message]) => message)).toEqual([{ formation: { 1: page } }]);
});

it('the list shows exactly its visible items after each jump, and in a larger window', async () => {
  const list = find('book').find('content')!.getComponent(SummonerDestinyList)!;
  const shownPositions = () =>
    list.itemContent.children.filter((node) => node.active).map((node) => Math.round(node.y));
  const visiblePositions = () =>
    list.dataProvider.flatMap((_, i) => (list.isItemShow(i) ? Math.round(list.getItemPos(i)?.y ?? 0) : []));
  const sorted = (places: number[]) => [...places].sort((a, b) => a - b);
  for (const index of [0, 71, 30, 2]) {
    list.scrollToIndex(index, 0);
    await clock.advance(20);
    expect(list.isItemShow(index)).toBe(true);
    expect(sorted(shownPositions())).toEqual(sorted(visiblePositions()));
  }
  const before = shownPositions().length;
  list.node.getComponent(Widget)!.bottom = -600;
  await clock.advance(20);
  expect(shownPositions().length).toBeGreaterThan(before);
  expect(sorted(shownPositions())).toEqual(sorted(visiblePositions()));
  vi.restoreAllMocks();
});
