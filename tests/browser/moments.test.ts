import { expect, it, vi } from 'vitest';
import type { SeenNode } from '#core/stage/testHandle';
import type { Node } from '#engine/scene/Node';
import type { UIMgr } from '#framework/view/UIMgr';
import type { CommonModule } from '#module/common/CommonModule';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import { clock } from '#runtime/Clock';
import { switches } from '#server/channel';
import { GameHost } from './GameHost';
import { Newcomer } from './Newcomer';

declare const game: {
  clock: typeof clock;
  UIMgr: typeof UIMgr;
  CommonModule: typeof CommonModule;
  HangUpModule: typeof HangUpModule;
  look(node: Node): SeenNode;
  film: Scene[];
};

/** The open screens, and the seconds for which they stayed the same. */
interface Scene {
  stage: number;
  /** The main screen. */
  main: string | undefined;
  /** Screens that close by themselves. */
  moments: string[];
  /** Screens that the player has opened. */
  panels: string[];
  seconds: number;
}

const BOSS = ['BattleBossTipView', 'BattleBossDescView'];
/** Screens that follow the victory over the first boss, in their order. */
const VICTORY = ['HangupBattleResultView', 'HangupSectionPassView', 'PlayerLevelUpPanel', 'ModuleOpenView'];
/** Seconds that a closing animation takes. */
const CLOSING_TIME = 0.4;
const HOME = 2701;
const [FIRST_BOSS, SECOND_BOSS] = [5, 10];

/** The server's time, which follows the page's clock. */
let time = Date.now();

switches.CloseGuide = 0;
vi.spyOn(clock, 'now').mockImplementation(() => time);
const host = new GameHost();

/** Runs in the page: records the open screens at every step of its clock. */
function film(): void {
  game.film = [];
  const advance = game.clock.advance.bind(game.clock);
  game.clock.advance = async (ms) => {
    await advance(ms);
    const { covers, mainScreen: main } = game.UIMgr.Ins.place;
    // While a new hero is presented, the rewards behind it show only their dark background.
    const shown = covers.filter(({ view }) => view && view.root.find('panel')?.drawn !== false);
    const isMoment = ({ name, view }: (typeof covers)[number]) =>
      name === 'StoryView' || Boolean(view?.stays);
    const scene = {
      stage: game.HangUpModule.Ins.challengeInfo?.sectionId ?? 0,
      main,
      moments: shown.filter(isMoment).map(({ name }) => name),
      panels: shown.filter((cover) => !isMoment(cover)).map(({ name }) => name),
    };
    const last = game.film.at(-1);
    if (last && JSON.stringify({ ...last, seconds: 0 }) === JSON.stringify({ ...scene, seconds: 0 }))
      last.seconds += ms / 1000;
    else game.film.push({ ...scene, seconds: ms / 1000 });
  };
}

/** Whether a victory or a story covers a screen that the player has opened. A closing animation may still run there. */
function isMisplaced({ main, moments, panels, seconds }: Scene): boolean {
  if (seconds < CLOSING_TIME) return false;
  const isVictory = moments.some((name) => VICTORY.includes(name));
  if (isVictory && main !== 'HangUpView') return true;
  return panels.length > 0 && (isVictory || moments.includes('StoryView'));
}

/** Raises the player's heroes to this level at least. */
function train(level: number): void {
  const { heroes } = host.serverPlayer.role.parts.Hero as { heroes: { level: number }[] };
  for (const hero of heroes) hero.level = Math.max(hero.level, level);
}

it("in a newcomer's first ten stages messages show one at a time, and never cover screens opened by hand", async () => {
  const newcomer = new Newcomer(await host.enter({ width: 360, height: 640 }));
  const { player } = newcomer;
  await newcomer.begin();
  await player.run(film);
  const look = async (seconds: number) => {
    const seen = await newcomer.wait(seconds);
    time = seen.now;
    return seen;
  };
  const playUntil = async (stage: number) => {
    for (let seen = await look(3); seen.stage < stage; seen = await look(3)) {
      if (seen.move) await newcomer.tap(seen.move);
      else await newcomer.chaseMonsters();
    }
  };

  // The player watches the first boss fight and everything that follows it, without a tap.
  await playUntil(FIRST_BOSS - 1);
  train(20);
  await player.run((home) => game.CommonModule.Ins.switchMainState(home, true), HOME);
  while ((await look(1)).stage <= FIRST_BOSS);
  for (let seconds = 0; seconds < 40; seconds++) await look(1);
  const scenes = await player.run(() => game.film);
  const warning = scenes.findIndex(({ moments }) => moments.includes('BattleBossTipView'));
  const watched = scenes.slice(warning).flatMap(({ moments }) => moments);
  const expected = [...BOSS, ...VICTORY];
  expect(watched.slice(0, expected.length)).toEqual(expected);
  const victory = scenes.findIndex(({ moments }) => moments.includes(VICTORY[0]));
  const fight = scenes.slice(0, victory).reverse();
  const hidden = fight.findIndex(({ moments, panels }) => moments.length || panels.length);
  const freeSeconds = fight.slice(0, hidden).reduce((sum, { seconds }) => sum + seconds, 0);
  expect(freeSeconds).toBeGreaterThan(5);

  // During the second boss fight the player reads the tasks, and each tap must reach its tab.
  await playUntil(SECOND_BOSS);
  await player.run(() => game.UIMgr.Ins.open('TaskView', 0));
  await player.page.waitForFunction(() => game.UIMgr.Ins.getView('TaskView'));
  const isAlone = () => player.run(() => game.UIMgr.Ins.place.covers.at(-1)?.name === 'TaskView');
  // Finishes the guide's lessons about the tasks first.
  for (let calm = 0; calm < 4; calm++) {
    const { move } = await look(3);
    if (!move?.isGuided && (await isAlone())) continue;
    if (move) await newcomer.tap(move);
    calm = 0;
  }
  train(40);
  const tabs = await player.run(() => {
    const tabsOf = (node: Node): Node[] => (node.name === 'tabItem' ? [node] : node.children.flatMap(tabsOf));
    return tabsOf(game.UIMgr.Ins.getView('TaskView')!.root).map(game.look);
  });
  const title = async () => (await player.see('taskView/title'))?.text;
  for (let taps = 1, isOver = false; !isOver; taps++) {
    const before = await title();
    const { x, y, width, height } = tabs[taps % 2];
    await player.tapAt(x + width / 2, y + height / 2);
    isOver = (await look(0.5)).stage > SECOND_BOSS;
    expect(await title()).not.toBe(before);
  }

  const scenesToEnd = await player.run(() => game.film);
  expect(scenesToEnd.filter(({ moments }) => moments.length > 1)).toEqual([]);
  expect(scenesToEnd.filter(isMisplaced)).toEqual([]);
});
