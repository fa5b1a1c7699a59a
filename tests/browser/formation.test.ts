import { expect, it } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BattleFormationModule } from '#module/formation/BattleFormationModule';
import type { HeroModule } from '#module/hero/HeroModule';
import type { PlayerModule } from '#module/player/PlayerModule';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds } from '#server/game/entities';
import { teamFor, teamInfo } from '#server/game/heroes/numberedTeams';
import { heroesOf } from '#server/game/heroes/state';
import { agree } from './agree';
import { GameHost } from './GameHost';
import { once, retryAfterFault } from './once';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
interface Stores {
  UIMgr: typeof UIMgr;
  HeroModule: typeof HeroModule;
  PlayerModule: typeof PlayerModule;
  BattleFormationModule: typeof BattleFormationModule;
}
declare const game: Stores;

type Point = readonly [x: number, y: number];

const host = new GameHost();
let player: Player;

async function begin(touch: boolean, data: object = {}): Promise<void> {
  // A new player with two more heroes and a first hero of level 12, who has unlocked the second team.
  player = await host.join(
    (newcomer) => {
      Object.assign(adventureOf(newcomer), { section: 62, record: 61, claimed: 61 });
      const { heroes } = heroesOf(newcomer);
      const known = new Set(heroes.map(({ code }) => HeroLO.get(code)?.subType));
      const others = HeroLO.store
        .getValues()
        .filter(({ isShow, initStar, subType }) => isShow && initStar === 1 && !known.has(subType));
      for (const number of [4, 5]) {
        const { code } = others[number];
        heroes.push({ uuid: `${newcomer.id}_${number}`, code, level: 1, section: 0, pos: 0 });
      }
      Object.assign(heroes[0], { level: 12, section: 1 });
    },
    { touch },
  );
  await player.run((open) => game.UIMgr.Ins.open('HeroFormationView', 0, open), data);
  await player.find('heroFormationView/formation');
}

/** Places of the heroes by their numbers: 1 to 3 are the first heroes of every player, 4 and 5 were added above. */
const placesByNumber = (places: readonly (readonly [uuid: string, pos: number])[]) =>
  Object.fromEntries(places.map(([uuid, pos]) => [uuid.split('_')[1], pos]));

const clientPlaces = async () =>
  placesByNumber(Object.entries(await player.run(() => game.HeroModule.Ins.getUuid2BattlePosMap())));
const serverPlaces = () =>
  placesByNumber(
    heroesOf(host.serverPlayer).heroes.flatMap(({ uuid, pos }) => (pos ? [[uuid, pos] as const] : [])),
  );

/** Waits until client and server have this team, and checks that the screen shows it. */
async function expectSync(places: object): Promise<void> {
  await expect.poll(async () => [await clientPlaces(), serverPlaces()]).toEqual([places, places]);
  const strength = () => player.run(() => game.PlayerModule.Ins.playerInfo?.fightCap ?? 0);
  await agree(strength, () => host.serverPlayer.role.fightCap);
  for (let pos = 1; pos <= 5; pos++) {
    const name = await player.see(`heroFormationView/pos${pos}/heroName`);
    expect((name?.width ?? 0) > 0, `place ${pos}`).toBe(Object.values(places).includes(pos));
  }
}

const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);

const middle = async (path: string): Promise<Point> => {
  const { x, y, width, height } = await player.find(path);
  return [x + width / 2, y + height / 2];
};
const place = (pos: number) => middle(`heroFormationView/pos${pos}`);
/** Centre of a card in a list with four cards in a row. Until players see that cards have moved, they touch the old ones. */
async function card(index: number, screen = 'heroFormationView'): Promise<Point> {
  await player.page.waitForTimeout(400);
  const { x, y } = await player.find(`${screen}/content`);
  const [width, height] = [155, 224];
  return [x + 8 + ((index % 4) + 0.46) * width, y + 8 + (Math.floor(index / 4) + 0.46) * height];
}

/** Drags with a finger, after a pause of some milliseconds. */
async function finger(from: Point, to: Point, pause = 0): Promise<void> {
  const glass = await player.page.context().newCDPSession(player.page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', at?: Point) =>
    glass.send('Input.dispatchTouchEvent', { type, touchPoints: at ? [{ x: at[0], y: at[1] }] : [] });
  await touch('touchStart', from);
  await player.page.waitForTimeout(pause);
  for (let step = 1; step <= 8; step++) {
    await touch('touchMove', [
      from[0] + ((to[0] - from[0]) * step) / 8,
      from[1] + ((to[1] - from[1]) * step) / 8,
    ]);
    await player.page.waitForTimeout(16);
  }
  await player.savePicture('formation-finger');
  await touch('touchEnd');
}

async function mouse(from: Point, to: Point, pause = 0): Promise<void> {
  const { mouse: hand } = player.page;
  await hand.move(...from);
  await hand.down();
  await player.page.waitForTimeout(pause);
  await hand.move(...to, { steps: 8 });
  await hand.up();
}

/** A point outside of the team's places. */
const OUTSIDE: Point = [360, 700];

it.each([
  ['a finger', true, finger],
  ['the mouse', false, mouse],
])('%s drags heroes into the team, to other places and out of it', async (_, touch, drag) => {
  await begin(touch);
  const start = serverPlaces();
  const [free] = [1, 2, 3, 4, 5].filter((pos) => !Object.values(start).includes(pos));
  await expectSync(start);

  // From the list, which scrolls unless the drag starts with a pause.
  await drag(await card(3), await place(free), 500);
  await expectSync({ ...start, 4: free });
  // Onto another hero: the two change places.
  await drag(await place(start[1]), await place(free));
  await expectSync({ ...start, 4: start[1], 1: free });
  // Off the field: a hero of level 1 leaves without a question.
  await drag(await place(start[2]), OUTSIDE);
  const { 2: _left, ...others } = start;
  await expectSync({ ...others, 4: start[1], 1: free });
  // From the list onto a hero, who is replaced.
  await drag(await card(3), await place(start[1]), 500);
  await expectSync({ ...others, 5: start[1], 1: free });
  await player.savePicture(`formation-${touch ? 'touch' : 'mouse'}`);
});

/** Taps a node, and waits for the screen that it opens. */
const tapToOpen = (path: string, name: string) =>
  once(
    () => player.tap(path),
    () => isOpen(name),
  );

const levels = () => heroesOf(host.serverPlayer).heroes.map(({ level }) => level);
const honey = () => entityKinds[EntityType.EEntityTypeItem]?.count?.(host.serverPlayer, 30000001) ?? 0;

it('a trained hero who leaves the team passes its level on, or is reset and returns its materials', async () => {
  await begin(false);
  const start = serverPlaces();
  await mouse(await place(start[1]), OUTSIDE);
  await expect.poll(() => isOpen('HeroSelectView')).toBe(true);
  // Closing the question leaves the team as it was.
  await player.tap('heroChangePutDownConfirmPanel/btn_close');
  await expect.poll(() => isOpen('HeroSelectView')).toBe(false);
  await expectSync(start);

  await tapToOpen(`heroFormationView/pos${start[1]}`, 'HeroSelectView');
  // The two other members of the team are listed first, then the reserve.
  await player.tapAt(...(await card(2, 'heroChangePutDownConfirmPanel')));
  await player.waitForText('100%');
  await player.savePicture('formation-successor');
  await player.tap('heroChangePutDownConfirmPanel/okBtn');
  const { 1: _gone, ...others } = start;
  await expect.poll(() => serverPlaces()[1]).toBeUndefined();
  const heir = Object.keys(serverPlaces()).find((number) => !(number in start)) ?? '';
  await expectSync({ ...others, [heir]: start[1] });
  expect(levels()[0]).toBe(1);
  expect(levels()[Number(heir) - 1]).toBe(12);

  const before = honey();
  await tapToOpen(`heroFormationView/pos${start[1]}`, 'HeroSelectView');
  await tapToOpen('heroChangePutDownConfirmPanel/putDownBtn', 'HeroRebornPutDownPanel');
  await player.find('heroRebornPutDownPanel/reward');
  await player.savePicture('formation-rebirth');
  await player.tap('heroRebornPutDownPanel/rebornBtn');
  await player.takeReward();
  await expectSync(others);
  expect(levels()).toEqual([1, 1, 1, 1, 1]);
  expect(honey()).toBeGreaterThan(before);
});

it('after a refused or lost request client and server have the same team, and the next request works', async () => {
  await begin(false);
  const exchange = async () => mouse(await place(serverPlaces()[2]), await place(serverPlaces()[3]));
  for (const fault of ['refuse', 'drop'] as const) {
    const before = serverPlaces();
    await retryAfterFault(host, player, fault, exchange, () => serverPlaces()[2] === before[3]);
    expect(serverPlaces()).toEqual({ ...before, 2: before[3], 3: before[2] });
    await expectSync(serverPlaces());
  }
});

it('the second team takes over levels of the first, and fights in the modes for which it is chosen', async () => {
  const moduleId = Feature.DailyFortress;
  await begin(false, { moduleId });
  const start = serverPlaces();
  const tab = await player.find('heroFormationView/teamTab');
  const second = () =>
    player.tapIn('heroFormationView', () => [tab.x + 1.5 * (tab.width + 8), tab.y + tab.height / 2]);
  await second();
  await player.find('heroFormationView/longClickTipsLabel');

  // A hero of the reserve takes over the level of the main team's strongest hero.
  await mouse(await card(0), await place(2), 500);
  await expect.poll(() => isOpen('BattleFormationMapChangePanel')).toBe(true);
  await player.tapAt(...(await card(0, 'battleFormationMapChangePanel')));
  await player.savePicture('formation-resonance');
  await player.tap('battleFormationMapChangePanel/okBtn');
  const team = () => teamInfo(host.serverPlayer, 1);
  await expect.poll(() => team().heroList.map(({ pos, hero }) => [pos, hero.level])).toEqual([[2, 12]]);
  const strength = () => player.run(() => game.BattleFormationModule.Ins.getFightCap(1));
  await agree(strength, () => team().fightCap);
  expect(serverPlaces()).toEqual(start);

  // The second team doesn't fight until it is chosen.
  const fighters = () => teamFor(host.serverPlayer, moduleId).length;
  const chosen = () => player.run((id) => game.BattleFormationModule.Ins.getTeamId(id), moduleId);
  await once(
    () => player.tap('heroFormationView/btn_close'),
    async () => !(await isOpen('HeroFormationView')),
  );
  expect([await chosen(), fighters()]).toEqual([0, 3]);

  // The screen before a fight leads to the choice of the team.
  await player.run(
    (formationModuleId) =>
      game.UIMgr.Ins.open('CommonStageInfoView', 0, { isShowFormationBtn: true, formationModuleId }),
    moduleId,
  );
  await tapToOpen('commonStageInfoView/battleFormationComponent', 'HeroFormationView');
  await player.find('heroFormationView/teamTab');
  await second();
  await once(
    () => player.tap('heroFormationView/useFormationBtn'),
    async () => (await chosen()) === 1,
  );

  await player.savePicture('formation-teams');
  expect(fighters()).toBe(1);
  await once(
    () => player.tap('heroFormationView/btn_close'),
    async () => !(await isOpen('HeroFormationView')),
  );
  expect((await player.find('commonStageInfoView/chosenTeamName')).text).toBe('1队');
  await player.savePicture('formation-before-the-fight');
});
