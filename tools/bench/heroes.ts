/**
 * Measures the built game of a player with many heroes and all items: how the heroes' screens open and scroll, their red
 * dots, and the list of the bag.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser } from 'playwright-core';
import { HeroLO } from '#config/table/heroes';
import type { Engine } from '#engine/Engine';
import type { Node } from '#engine/scene/Node';
import type { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { HeroModule } from '#module/hero/HeroModule';
import type { Clock } from '#runtime/Clock';
import { switches } from '#server/channel';
import { enrich } from '#server/game/dev/richPlayer';
import { heroesOf } from '#server/game/heroes/state';
import { startServer } from '#server/startServer';
import { Player } from '#tests/browser/Player';
import { makeSettings } from '../settings/settings';
import { median, type Ratio, ratioOf } from './compare';

const HEROES = 300;
const VISITS = 3;
/**
 * Maximum milliseconds of script: for opening a screen, for a frame while scrolling, for all red dots after a change, and
 * for a new list of all items.
 */
const LIMITS = { open: 100, scroll: 4, dots: 2, items: 3 };
/** Timeout for the game's start, in milliseconds. */
const START_TIMEOUT = 90_000;
const SETTLE_TIME = 4000;
/** Number of frames over which the cost of an idle frame is measured. */
const IDLE_FRAMES = 120;

interface Handle {
  engine: Engine;
  clock: Clock;
  UIMgr: typeof UIMgr;
  HeroModule: typeof HeroModule;
  BagModule: typeof BagModule;
  find(path: string): Node | undefined;
}
declare const game: Handle;

type Costs = Record<'main' | 'bag' | 'scroll' | 'dots' | 'items', number>;

/** Fills the player's list with heroes until there are `HEROES`. */
function addHeroes(player: Parameters<Parameters<typeof enrich>[1]>[0]): void {
  const state = heroesOf(player);
  const forms = HeroLO.store.getValues().filter(({ isShow }) => isShow);
  while (state.heroes.length < HEROES) {
    const { code } = forms[(state.heroes.length * 37) % forms.length];
    state.heroes.push({ uuid: `${player.id}_${++state.count}`, code, level: 50, section: 4, pos: 0 });
  }
}

/** Profiler entries without script: parsing, decoding, and waiting for the processor. */
const NO_SCRIPT = ['(root)', '(program)', '(idle)'];

/** Milliseconds of script that an action takes. The load of other processes doesn't count. */
async function scriptOf(player: Player, action: () => Promise<unknown>): Promise<number> {
  const session = await player.page.context().newCDPSession(player.page);
  const threadTime = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return (metrics.find(({ name }) => name === 'ThreadTime')?.value ?? 0) * 1000;
  };
  await session.send('Performance.enable');
  await session.send('Profiler.enable');
  await session.send('Profiler.setSamplingInterval', { interval: 200 });
  await session.send('Profiler.start');
  const before = await threadTime();
  await action();
  const work = (await threadTime()) - before;
  const { profile } = await session.send('Profiler.stop');
  await session.detach();
  // Without a graphics card the script waits for its drawing calls, so they don't count.
  const drawing = await player.run(() => Object.getOwnPropertyNames(WebGL2RenderingContext.prototype));
  const notScript = new Set([...NO_SCRIPT, ...drawing]);
  const names = new Map(profile.nodes.map(({ id, callFrame }) => [id, callFrame.functionName]));
  let [script, rest] = [0, 0];
  profile.samples?.forEach((id, i) => {
    const name = names.get(id) ?? '';
    const time = profile.timeDeltas?.[i] ?? 0;
    if (!notScript.has(name)) script += time;
    else if (name !== '(idle)') rest += time;
  });
  return (work * script) / (script + rest);
}

const tick = (player: Player, frames: number) =>
  player.run((count) => {
    for (let i = 0; i < count; i++) game.engine.tick(1 / 60);
  }, frames);

/**
 * Opens a screen for the first time. Returns the milliseconds of script until it is at rest, without the idle game's
 * share.
 */
async function open(player: Player, name: string, layer: number): Promise<number> {
  const idle = (await scriptOf(player, () => tick(player, IDLE_FRAMES))) / IDLE_FRAMES;
  let frames = 0;
  const whole = await scriptOf(player, async () => {
    frames = await player.run(
      async ([screen, on]) => {
        const { UIMgr, engine } = game;
        UIMgr.Ins.open(screen, on);
        let count = 0;
        for (let after = 0; after < 5; count++) {
          await new Promise((done) => setTimeout(done, 16));
          engine.tick(1 / 60);
          if (UIMgr.Ins.getView(screen)?.isInit) after++;
        }
        return count;
      },
      [name, layer] as const,
    );
  });
  return whole - frames * idle;
}

async function scroll(player: Player): Promise<number> {
  const times = await player.run(async () => {
    const found = game.find('heroBagView/content')?.components.find((each) => 'scrollerView' in each);
    const { scrollerView: view } = found as ScrollerListComponent;
    const length = view.content.height - view.node.height;
    const costs: number[] = [];
    for (let frame = 0; frame < 600; frame++) {
      const way = (frame * 30) % (2 * length);
      const start = performance.now();
      view.scrollToOffset({ x: 0, y: Math.min(way, 2 * length - way) });
      game.engine.tick(1 / 60);
      costs.push(performance.now() - start);
      if (frame % 4 === 0) await new Promise(requestAnimationFrame);
    }
    return costs;
  });
  return median(times);
}

/**
 * Milliseconds of script for the red dots after a change to a hero. The player owns no items, so no check ends early.
 */
async function changeHero(player: Player): Promise<number> {
  const changes = 500;
  const total = await scriptOf(player, () =>
    player.run((count) => {
      const bag = game.BagModule.Ins;
      const heroes = game.HeroModule.Ins;
      const { heroList: list } = heroes;
      bag.getItemNumByID = () => 0;
      for (let i = 0; i < count; i++) {
        heroes.addHero(list[i % list.length]);
        game.engine.tick(1 / 60);
      }
      Reflect.deleteProperty(bag, 'getItemNumByID');
    }, changes),
  );
  return (total - (await scriptOf(player, () => tick(player, changes)))) / changes;
}

/** Milliseconds in which the open bag sorts and lists all items. */
async function listItems(player: Player): Promise<number> {
  const times = await player.run(() => {
    const view = game.UIMgr.Ins.getView('BagView') as unknown as { updateList(): void };
    return Array.from({ length: 9 }, () => {
      const start = performance.now();
      view.updateList();
      return performance.now() - start;
    });
  });
  return median(times);
}

async function visit(browser: Browser, address: string): Promise<Costs> {
  // Small, as the machine may draw without a graphics card.
  const player = await Player.visit(browser, address, { width: 90, height: 160 });
  await player.tap('notice_board/btn_sure', START_TIMEOUT);
  await player.find('hangupView/playerName', START_TIMEOUT);
  // Music and other things that start with the game aren't measured.
  await player.page.waitForTimeout(SETTLE_TIME);
  await player.run(() => {
    game.clock.pauseFrames(true);
    console.log = () => {};
  });
  const dots = await changeHero(player);
  const main = await open(player, 'HeroMainView', 1);
  const bag = await open(player, 'HeroBagView', 2);
  const scrolling = await scroll(player);
  await open(player, 'BagView', 1);
  const costs = { main, bag, scroll: scrolling, dots, items: await listItems(player) };
  await player.leave();
  return costs;
}

/** Takes the best of a few visits, as other processes may slow the machine down. */
export async function benchHeroes(browser: Browser, site: string): Promise<Ratio[]> {
  const data = mkdtempSync(join(tmpdir(), 'bench-'));
  switches.CloseGuide = 1;
  const agent = { SplashScreenAdvice: false };
  const server = await startServer({ settings: makeSettings(), data, site, agent, rich: true });
  enrich('Test', addHeroes);
  try {
    const visits: Costs[] = [];
    while (visits.length < VISITS) visits.push(await visit(browser, `http://127.0.0.1:${server.port}/`));
    const best = (name: keyof Costs) => Math.min(...visits.map((costs) => costs[name]));
    return [
      ratioOf(`heroes: the team opens / ${LIMITS.open} ms`, best('main'), LIMITS.open),
      ratioOf(`heroes: the list of ${HEROES} opens / ${LIMITS.open} ms`, best('bag'), LIMITS.open),
      ratioOf(`heroes: the list of ${HEROES} scrolls / ${LIMITS.scroll} ms`, best('scroll'), LIMITS.scroll),
      ratioOf(`heroes: all red dots after a change / ${LIMITS.dots} ms`, best('dots'), LIMITS.dots),
      ratioOf(`bag: all items are sorted and listed / ${LIMITS.items} ms`, best('items'), LIMITS.items),
    ];
  } finally {
    // The next benchmark has players of its own.
    enrich('Test', () => undefined);
    await server.close();
    rmSync(data, { recursive: true, force: true });
  }
}
