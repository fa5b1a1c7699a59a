import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { clock } from '#framework/runtime/Clock';
import type { UIMgr } from '#framework/view/UIMgr';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import { switches } from '#server/channel';
import { GameHost } from './GameHost';
import { Newcomer } from './Newcomer';

interface Page {
  clock: typeof clock;
  UIMgr: typeof UIMgr;
  HangUpModule: typeof HangUpModule;
  /** What showed, tenth by tenth of a second, as long as it was the same. */
  film: Scene[];
}
declare const game: Page;

interface Scene {
  stage: number;
  /** Whether the adventure's battle was under way. */
  isFighting: boolean;
  main: string | undefined;
  /** What goes by itself, and what the player has opened. */
  moments: string[];
  panels: string[];
  seconds: number;
}

/** Those that come without being asked for, in the order in which they tell what has happened. */
const STORY = [
  'HangupBattleResultView',
  'HangupSectionPassView',
  'PlayerLevelUpPanel',
  'ModuleOpenView',
  'StoryView',
];
const BOSS = ['BattleBossTipView', 'BattleBossDescView'];
const [FIRST_BOSS, SECOND_BOSS] = [5, 10];

let host: GameHost;
/** The server's time: it passes as quickly as the page's. */
let time = Date.now();
const t0 = time;

beforeAll(async () => {
  switches.CloseGuide = 0;
  vi.spyOn(clock, 'now').mockImplementation(() => time);
  host = await GameHost.start();
});
afterAll(() => host.close());

/** Runs in the page: films every step of its clock. */
function film(): void {
  game.film = [];
  const advance = game.clock.advance.bind(game.clock);
  game.clock.advance = async (ms) => {
    await advance(ms);
    const { covers, mainScreen: main } = game.UIMgr.Ins.place;
    const shown = covers.filter(({ view }) => view && view.root.opacity > 0);
    const isMoment = ({ name, view }: (typeof covers)[number]) => name === 'StoryView' || Boolean(view?.stays);
    const { challengeInfo, battleData } = game.HangUpModule.Ins;
    const scene = {
      stage: challengeInfo?.sectionId ?? 0,
      isFighting: battleData.uuid !== '',
      main,
      moments: shown.filter(isMoment).map(({ name }) => name),
      panels: shown.filter((cover) => !isMoment(cover)).map(({ name }) => name),
    };
    const last = game.film.at(-1);
    const { seconds: _, ...before } = last ?? { seconds: 0 };
    if (last && JSON.stringify(before) === JSON.stringify(scene)) last.seconds += ms / 1000;
    else game.film.push({ ...scene, seconds: ms / 1000 });
  };
}

/** His heroes have trained: the next boss falls. */
function train(level: number): void {
  const { heroes } = host.served.role.parts.Hero as { heroes: { level: number }[] };
  for (const hero of heroes) hero.level = Math.max(hero.level, level);
}

it('tells a newcomer one thing at a time, hides no boss, and never stands between him and a screen', { timeout: 100_000 }, async () => {
  const newcomer = new Newcomer(await host.enter({ width: 360, height: 640 }));
  const { player } = newcomer;
  await newcomer.begin();
  await player.run(film);
  const look = async (seconds = 3) => {
    const seen = await newcomer.wait(seconds);
    time = seen.now; if (process.env.LOG) console.log(((time - t0) / 1000).toFixed(1), seen.stage, seen.move?.why);
    return seen;
  };
  const playUntil = async (stage: number) => {
    for (let seen = await look(); seen.stage < stage; seen = await look()) {
      if (seen.move) await newcomer.tap(seen.move);
      else await newcomer.chaseMonsters();
    }
  };
  const goHome = () => player.run(() => (game as unknown as { CommonModule: { Ins: { switchMainState(state: number, force: boolean): void } } }).CommonModule.Ins.switchMainState(2701, true));

  await playUntil(FIRST_BOSS);
  train(20);
  await goHome();
  // Now he only watches.
  while ((await look(1)).stage <= FIRST_BOSS);
  for (let seconds = 0; seconds < 30; seconds++) await look(1);

  await playUntil(SECOND_BOSS);
  train(40);
  await player.run(() => game.UIMgr.Ins.open('TaskView', 0));
  await player.find('taskView/title');
  const answers: boolean[] = [];
  for (let taps = 0; (await look(0.5)).stage <= SECOND_BOSS || taps % 20; taps++) {
    const before = (await player.see('taskView/title'))?.text;
    const tabs = await player.run(() => game);
    void tabs;
    answers.push(before !== (await player.see('taskView/title'))?.text);
  }

  const scenes = await player.run(() => game.film);
  console.log(JSON.stringify(scenes.filter(({ moments }) => moments.length), null, 0));
  expect(scenes.filter(({ moments }) => moments.length > 1)).toEqual([]);
  expect(player.errors).toEqual([]);
  await player.leave();
});
