import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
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
import { GameHost } from './GameHost';
import { once, onceMore } from './once';
import type { Player } from './Player';

/** What the game's own page offers besides. */
interface Stores {
  UIMgr: typeof UIMgr;
  HeroModule: typeof HeroModule;
  PlayerModule: typeof PlayerModule;
  BattleFormationModule: typeof BattleFormationModule;
}
declare const game: Stores;

type Point = readonly [x: number, y: number];

let host: GameHost;
let player: Player;

beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());
afterEach(() => player.leave());

async function begin(touch: boolean, data: object = {}): Promise<void> {
  // Somebody new with two more heroes, whose first one has grown, far enough for a second team.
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

/** Who stands where, by their numbers: 1 to 3 have come with the player, 4 and 5 later. */
const short = (places: readonly (readonly [uuid: string, pos: number])[]) =>
  Object.fromEntries(places.map(([uuid, pos]) => [uuid.split('_')[1], pos]));

const seen = async () =>
  short(Object.entries(await player.run(() => game.HeroModule.Ins.getUuid2BattlePosMap())));
const kept = () =>
  short(heroesOf(host.served).heroes.flatMap(({ uuid, pos }) => (pos ? [[uuid, pos] as const] : [])));

/** Both sides tell the same, and so does the screen. */
async function agree(places: object): Promise<void> {
  await expect.poll(seen).toEqual(places);
  expect(kept()).toEqual(places);
  const strength = () => player.run(() => game.PlayerModule.Ins.playerInfo?.fightCap ?? 0);
  await expect.poll(strength).toBe(host.served.role.fightCap);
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
/** A card of a list, four in a row. */
async function card(index: number, screen = 'heroFormationView'): Promise<Point> {
  const { x, y } = await player.find(`${screen}/content`);
  const [width, height] = [155, 224];
  return [x + 8 + ((index % 4) + 0.46) * width, y + 8 + (Math.floor(index / 4) + 0.46) * height];
}

/** A finger on the glass rests, moves and is lifted. */
async function finger(from: Point, to: Point, rest = 0): Promise<void> {
  const glass = await player.page.context().newCDPSession(player.page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', at?: Point) =>
    glass.send('Input.dispatchTouchEvent', { type, touchPoints: at ? [{ x: at[0], y: at[1] }] : [] });
  await touch('touchStart', from);
  await player.page.waitForTimeout(rest);
  for (let step = 1; step <= 8; step++) {
    await touch('touchMove', [
      from[0] + ((to[0] - from[0]) * step) / 8,
      from[1] + ((to[1] - from[1]) * step) / 8,
    ]);
    await player.page.waitForTimeout(16);
  }
  await player.keep('formation-finger');
  await touch('touchEnd');
}

async function mouse(from: Point, to: Point, rest = 0): Promise<void> {
  const { mouse: hand } = player.page;
  await hand.move(...from);
  await hand.down();
  await player.page.waitForTimeout(rest);
  await hand.move(...to, { steps: 8 });
  await hand.up();
}

/** Somewhere on the panel's edge: no place of the team. */
const OFF: Point = [360, 700];

it.each([
  ['a finger', true, finger],
  ['the mouse', false, mouse],
])('%s takes heroes into the team, to other places and out of it', async (_, touch, drag) => {
  await begin(touch);
  const start = kept();
  const [free] = [1, 2, 3, 4, 5].filter((pos) => !Object.values(start).includes(pos));
  await agree(start);

  // Out of the list, which scrolls: the finger rests first.
  await drag(await card(3), await place(free), 500);
  await agree({ ...start, 4: free });
  // Onto one another.
  await drag(await place(start[1]), await place(free));
  await agree({ ...start, 4: start[1], 1: free });
  // Off the field: whoever has learnt nothing just leaves.
  await drag(await place(start[2]), OFF);
  const { 2: _left, ...others } = start;
  await agree({ ...others, 4: start[1], 1: free });
  // In somebody's place.
  await drag(await card(3), await place(start[1]), 500);
  await agree({ ...others, 5: start[1], 1: free });
  await player.keep(`formation-${touch ? 'touch' : 'mouse'}`);
});

const tapFor = (path: string, name: string) =>
  once(
    () => player.tap(path),
    () => isOpen(name),
  );

const levels = () => heroesOf(host.served).heroes.map(({ level }) => level);
const honey = () => entityKinds[EntityType.EEntityTypeItem]?.count?.(host.served, 30000001) ?? 0;

it('whoever has grown hands over to another one, or begins anew and gives all back', async () => {
  await begin(false);
  const start = kept();
  await mouse(await place(start[1]), OFF);
  await expect.poll(() => isOpen('HeroSelectView')).toBe(true);
  // Nothing has happened yet, and closing leaves it so.
  await player.tap('heroChangePutDownConfirmPanel/btn_close');
  await expect.poll(() => isOpen('HeroSelectView')).toBe(false);
  await agree(start);

  await tapFor(`heroFormationView/pos${start[1]}`, 'HeroSelectView');
  // The two others of the team come first, then those who wait.
  await player.tapAt(...(await card(2, 'heroChangePutDownConfirmPanel')));
  await player.read('100%');
  await player.keep('formation-successor');
  await player.tap('heroChangePutDownConfirmPanel/okBtn');
  const { 1: _gone, ...others } = start;
  await expect.poll(() => kept()[1]).toBeUndefined();
  const heir = Object.keys(kept()).find((number) => !(number in start)) ?? '';
  await agree({ ...others, [heir]: start[1] });
  expect(levels()[0]).toBe(1);
  expect(levels()[Number(heir) - 1]).toBe(12);

  const before = honey();
  await tapFor(`heroFormationView/pos${start[1]}`, 'HeroSelectView');
  await tapFor('heroChangePutDownConfirmPanel/putDownBtn', 'HeroRebornPutDownPanel');
  await player.find('heroRebornPutDownPanel/reward');
  await player.keep('formation-rebirth');
  await player.tap('heroRebornPutDownPanel/rebornBtn');
  await player.takeReward();
  await agree(others);
  expect(levels()).toEqual([1, 1, 1, 1, 1]);
  expect(honey()).toBeGreaterThan(before);
});

it('a refused or lost request leaves both sides of one mind, and the next one works', async () => {
  await begin(false);
  const exchange = async () => mouse(await place(kept()[2]), await place(kept()[3]));
  for (const fault of ['refuse', 'drop'] as const) {
    const before = kept();
    await onceMore(host, player, fault, exchange, () => kept()[2] === before[3]);
    expect(kept()).toEqual({ ...before, 2: before[3], 3: before[2] });
    await agree(kept());
  }
});

it('a second team has the strength of the first, and fights where it is chosen', async () => {
  const moduleId = Feature.DailyFortress;
  await begin(false, { moduleId });
  const start = kept();
  const tab = await player.find('heroFormationView/teamTab');
  const second = () =>
    player.tapIn('heroFormationView', () => [tab.x + 1.5 * (tab.width + 8), tab.y + tab.height / 2]);
  await second();
  await player.find('heroFormationView/longClickTipsLabel');

  // Somebody from the bench, with what the strongest of the main team has.
  await mouse(await card(0), await place(2), 500);
  await expect.poll(() => isOpen('BattleFormationMapChangePanel')).toBe(true);
  await player.tapAt(...(await card(0, 'battleFormationMapChangePanel')));
  await player.keep('formation-resonance');
  await player.tap('battleFormationMapChangePanel/okBtn');
  const team = () => teamInfo(host.served, 1);
  await expect.poll(() => team().heroList.map(({ pos, hero }) => [pos, hero.level])).toEqual([[2, 12]]);
  const worth = () => player.run(() => game.BattleFormationModule.Ins.getFightCap(1));
  await expect.poll(worth).toBe(team().fightCap);
  expect(kept()).toEqual(start);

  // Without a word it only stands there.
  const fighters = () => teamFor(host.served, moduleId).length;
  const chosen = () => player.run((id) => game.BattleFormationModule.Ins.getTeamId(id), moduleId);
  await once(
    () => player.tap('heroFormationView/btn_close'),
    async () => !(await isOpen('HeroFormationView')),
  );
  expect([await chosen(), fighters()]).toEqual([0, 3]);

  // The way there leads over the screen before a fight.
  await player.run(
    (formationModuleId) =>
      game.UIMgr.Ins.open('CommonStageInfoView', 0, { isShowFormationBtn: true, formationModuleId }),
    moduleId,
  );
  await tapFor('commonStageInfoView/battleFormationComponent', 'HeroFormationView');
  await player.find('heroFormationView/teamTab');
  await second();
  await once(
    () => player.tap('heroFormationView/useFormationBtn'),
    async () => (await chosen()) === 1,
  );

  await player.keep('formation-teams');
  expect(fighters()).toBe(1);
  await once(
    () => player.tap('heroFormationView/btn_close'),
    async () => !(await isOpen('HeroFormationView')),
  );
  expect((await player.find('commonStageInfoView/chosenTeamName')).text).toBe('1队');
  await player.keep('formation-before-the-fight');
});
