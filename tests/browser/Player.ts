import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import type { SeenNode } from '#core/stage/testHandle';
import type { Engine } from '#engine/Engine';
import type { SocketMgr } from '#extension/socket/SocketMgr';
import { UIEventType } from '#framework/view/UIEnums';
import type { UIMgr } from '#framework/view/UIMgr';
import type { Clock } from '#runtime/Clock';

const pictures = join(import.meta.dirname, 'pictures');
const browsers = new Map<string, Promise<Browser>>();
/** Each worker begins with another one. */
let turn = Number(process.env.VITEST_POOL_ID ?? 0);

/** Milliseconds that a busy machine may take for anything. */
const PATIENCE = 30_000;
/** How long a finger stays. */
const TAP = { delay: 40 };

export interface PlayerOptions {
  width?: number;
  height?: number;
  /** Device pixels per CSS pixel. */
  density?: number;
  touch?: boolean;
  /** What an earlier visit has left on the device. */
  storage?: Awaited<ReturnType<BrowserContext['storageState']>>;
  /** False: goes on before the page is ready. */
  waits?: boolean;
  /** False: draws only what is kept as a picture, which spares a machine without a graphics card most of its work. */
  draws?: boolean;
  /** False: the page may complain. */
  hears?: boolean;
  /** Prepares the page before it goes anywhere. */
  prepare?: (page: Page) => Promise<unknown>;
}

export interface SeenText extends SeenNode {
  name: string;
  parent: SeenNode;
}

declare global {
  /** What the pages offer to a browser that is driven by a program. The last ones are the gallery's own. */
  const game: {
    engine: Engine;
    clock: Clock;
    UIMgr?: typeof UIMgr;
    SocketMgr?: typeof SocketMgr;
    see(path: string): SeenNode | undefined;
    aim(path: string): boolean;
    hasHit(): boolean;
    texts(): SeenText[];
    setDrawing(isOn: boolean): void;
    pages: string[];
    show(page: string): void;
    toast(text: string): void;
    openPanel(words?: string): void;
  };
}

/**
 * What the page tells when a request was cut off, refused or lost, as tests plan it. On a busy machine an answer may also
 * come too late.
 */
const LOST = /^(舍弃对象|没有建立连接|上报错误数据失败)|net::ERR_|status of 503/;

/** Plays on a page as a person does: looks for things on the screen, and touches them. */
export class Player {
  /** What the page complained about. */
  readonly errors: string[] = [];

  private constructor(
    readonly page: Page,
    private readonly draws: boolean,
    hears: boolean,
  ) {
    const hear = (error: string) => {
      if (hears && !LOST.test(error)) this.errors.push(error);
    };
    page.on('pageerror', (error) => hear(error.stack ?? error.message));
    page.on('console', (message) => {
      if (message.type() === 'error') hear(message.text());
    });
  }

  /** In a test: opens a page of the site, or a whole address, and waits until it is ready. */
  static async open(path: string, options?: PlayerOptions): Promise<Player> {
    const { inject, onTestFailed } = await import('vitest');
    const player = await Player.visit(await Player.browser(), new URL(path, inject('site')).href, options);
    try {
      // Pages that a failed test leaves behind would play on, and slow all others down.
      onTestFailed(() => player.leave());
    } catch {
      // Opened for several tests: whoever did so closes it.
    }
    return player;
  }

  /** One of those that all tests share, in turns. */
  static async browser(): Promise<Browser> {
    // Others than tests play, too.
    const { inject } = await import('vitest');
    const addresses = inject('browsers');
    const address = addresses[turn++ % addresses.length];
    const browser = browsers.get(address) ?? chromium.connect(address);
    browsers.set(address, browser);
    return browser;
  }

  /** Opens an address and waits until the page is ready. */
  static async visit(browser: Browser, address: string, options: PlayerOptions = {}): Promise<Player> {
    const { width = 720, height = 1280, density = 1, touch = false, storage, prepare } = options;
    const context = await browser.newContext({
      viewport: { width, height },
      deviceScaleFactor: density,
      hasTouch: touch,
      storageState: storage,
    });
    // The loader of plain scripts leaves calls of it in the functions that are sent to the page.
    await context.addInitScript('globalThis.__name = (value) => value;');
    if (options.draws === false) await context.addInitScript(drawNothing);
    const player = new Player(await context.newPage(), options.draws ?? true, options.hears ?? true);
    try {
      await prepare?.(player.page);
      await player.page.goto(address);
      if (options.waits ?? true) await player.getReady();
    } catch (error) {
      await player.leave();
      throw error;
    }
    return player;
  }

  /** Leaves the page, and comes back to it. */
  async reload(): Promise<void> {
    await this.page.reload();
    await this.getReady();
  }

  /** Runs a function in the page, where `game` is the test handle. */
  run<T, A = undefined>(action: (argument: A) => T | Promise<T>, argument?: A): Promise<T> {
    return this.page.evaluate(action as never, argument) as Promise<T>;
  }

  /** A node by the names that lead to it: "galleryPanel/btn_ok". */
  see(path: string): Promise<SeenNode | undefined> {
    return this.run((name) => game.see(name), path);
  }

  /** Every text that shows. */
  texts(): Promise<SeenText[]> {
    return this.run(() => game.texts());
  }

  /** Waits until it shows, and has come to rest. */
  async find(path: string, timeout = PATIENCE): Promise<SeenNode> {
    const end = Date.now() + timeout;
    while (Date.now() < end) {
      const [seen, isStill] = await this.watch(path);
      if (seen?.shown && isStill) return seen;
    }
    const picture = await this.picture('missing', path);
    const why = (await this.see(path))?.shown ? 'never rests' : "doesn't show";
    throw new Error(`"${path}" ${why}: ${picture}`);
  }

  /** Waits until a text shows that holds these words. It looks often enough for those that soon go again. */
  async read(words: string, timeout = PATIENCE): Promise<void> {
    const shows = (words: string) =>
      typeof game === 'object' && game.texts().some(({ text }) => text.includes(words));
    try {
      await this.page.waitForFunction(shows, words, { timeout, polling: 50 });
    } catch {
      const all = (await this.texts()).map(({ text }) => text);
      throw new Error(`Nothing says "${words}", but: ${all.join(' | ')}`);
    }
  }

  /** Whether a node stays where it is for a moment. */
  async isStill(path: string): Promise<boolean> {
    return (await this.watch(path))[1];
  }

  /**
   * Taps once: a button that ignores that fails the test. What comes up at that very moment takes the tap instead; only
   * then he taps again.
   */
  tap(path: string, timeout?: number): Promise<void> {
    return this.tapIn(path, middle, timeout);
  }

  /** The same on one place of what a node holds: a row of a list, a tab of a bar. Its box is given in CSS pixels. */
  async tapIn(path: string, placeIn: (box: Box) => Place, timeout?: number): Promise<void> {
    do await this.page.mouse.click(...placeIn(await this.reach(path, timeout)), TAP);
    while (await this.hasMissed());
  }

  /** Taps where no node stands, as beside all that shows. What is closing lies over it a moment longer. */
  async tapAt(x: number, y: number): Promise<void> {
    await this.page.waitForFunction(() => !game.UIMgr?.Ins.isClosing, undefined, { timeout: PATIENCE });
    await this.page.mouse.click(x, y, TAP);
  }

  /** A tap on a touch screen, for pages that were opened with `touch`. */
  async touch(path: string, timeout?: number): Promise<void> {
    do await this.page.touchscreen.tap(...middle(await this.reach(path, timeout)));
    while (await this.hasMissed());
  }

  /** Puts the finger down on the middle of a node; answers where that is. */
  async press(path: string, timeout?: number): Promise<Place> {
    const place = middle(await this.reach(path, timeout));
    await this.page.mouse.move(...place);
    await this.page.mouse.down();
    return place;
  }

  /** Drags from the middle of a node by so many CSS pixels, and rests there before lifting the finger. */
  async drag(path: string, dx: number, dy: number, steps = 8): Promise<void> {
    await this.move(path, dx, dy, steps);
    await this.page.waitForTimeout(150);
    await this.page.mouse.up();
  }

  /** The same in a hurry: what can be thrown flies on. The finger waits for no answer, as on a busy page. */
  async throw(path: string, dx: number, dy: number): Promise<void> {
    const { mouse } = this.page;
    const [x, y] = await this.press(path);
    const steps: Promise<void>[] = [];
    for (let i = 1; i <= 6; i++) {
      steps.push(mouse.move(x + (dx * i) / 6, y + (dy * i) / 6));
      await setTimeout(16);
    }
    await Promise.all([...steps, mouse.up()]);
  }

  /** Looks at all that was won, and closes it by a tap. */
  async takeReward(): Promise<void> {
    await this.find('commonRewardView/lb_close', 2 * PATIENCE);
    // Until then a tap would only hurry it.
    await this.page.waitForFunction(() => !game.see('commonRewardView/block_node')?.shown);
    await this.wait(400);
    await this.dismiss('CommonRewardView');
  }

  /** Closes a screen by one tap beside what it shows, unless it has closed by itself. */
  async dismiss(view: string, x = 360, y = 1200): Promise<void> {
    const isOpen = (name: string) => game.UIMgr?.Ins.isOpen(name);
    const isReady = (name: string) => {
      const views = game.UIMgr?.Ins;
      if (!views?.isOpen(name)) return true;
      // A panel that has only just come takes no tap for its end.
      const view = views.getView(name) as unknown as { maskGuard?: { isRunning: boolean } } | undefined;
      return view && !view.maskGuard?.isRunning;
    };
    await this.page.waitForFunction(isReady, view, { timeout: PATIENCE });
    if (!(await this.run(isOpen, view))) return;
    await this.tapAt(x, y);
    try {
      await this.page.waitForFunction((name) => !game.UIMgr?.Ins.isOpen(name), view, { timeout: PATIENCE });
    } catch {
      throw new Error(`A tap on its ground doesn't close ${view}: ${await this.picture('stays', view)}`);
    }
  }

  /** From now on a screen that would close by itself waits for a tap, however fast the page's time runs. */
  hold(screen: string): Promise<void> {
    return this.run(
      ([open, held]) => {
        const views = game.UIMgr?.Ins;
        views?.addListener(open, (_, [name]) => {
          const view = name === held && views.getView(name);
          if (view) view.stays = Number.POSITIVE_INFINITY;
        });
      },
      [UIEventType.Open, screen] as const,
    );
  }

  /** Lets so many milliseconds of the page's own time pass. */
  async wait(ms: number): Promise<void> {
    await this.run((ms) => new Promise<void>((done) => void game.clock.after(ms, done)), ms);
  }

  /** Waits until the client has had all answers, or has given up on them and asked how things stand. */
  async getAnswers(): Promise<void> {
    for (let calm = 0; calm < 4; ) {
      await this.wait(100);
      const isWaiting = await this.run(() => (game.SocketMgr?.Ins.pendingCount ?? 1) > 0);
      calm = isWaiting ? 0 : calm + 1;
    }
  }

  /** Waits until the page has drawn nothing new for a moment. What moves for ever is left after so long. */
  async rest(longest = 1000): Promise<void> {
    await this.run(async (patience) => {
      const end = performance.now() + patience;
      let { draws } = game.engine;
      for (let still = 0; still < 8 && performance.now() < end; still++) {
        await new Promise(requestAnimationFrame);
        if (draws !== game.engine.draws) still = 0;
        draws = game.engine.draws;
      }
    }, longest);
  }

  /** Texts that reach beyond the box that they stand in, or beyond the screen. */
  async cramped(): Promise<string[]> {
    const { width, height } = this.page.viewportSize() ?? { width: 0, height: 0 };
    const screen = { x: 0, y: 0, width, height };
    const texts = await this.texts();
    return texts
      .filter((text) => !isInside(text, text.parent.width && text.parent.height ? text.parent : screen))
      .map(
        ({ name, text, x, y, width, height }) => `${name} "${text}" ${[x, y, width, height].map(Math.round)}`,
      );
  }

  /** Keeps a picture of the page for a person to look at after the run; answers where. */
  async keep(name: string): Promise<string> {
    mkdirSync(pictures, { recursive: true });
    const path = join(pictures, `${name}.png`);
    if (!this.draws) await this.drawOnce();
    await this.page.screenshot({ path });
    return path;
  }

  /** Fails whoever is playing when the page has complained. */
  lookBack(): void {
    const errors = this.errors.splice(0);
    if (errors.length) throw new Error(`The page complained:\n${errors.join('\n')}`);
  }

  async leave(): Promise<void> {
    await this.page.context().close();
    this.lookBack();
  }

  private async getReady(): Promise<void> {
    // The start is the most that a page has to do.
    await this.page.waitForSelector('html[data-ready]', { state: 'attached', timeout: 3 * PATIENCE });
  }

  /** The picture stays on the page until the next one is drawn. */
  private drawOnce(): Promise<void> {
    return this.run(async () => {
      game.setDrawing(true);
      game.engine.draw();
      game.setDrawing(false);
      for (let frames = 0; frames < 2; frames++) await new Promise(requestAnimationFrame);
    });
  }

  private picture(fault: string, path: string): Promise<string> {
    return this.keep(`${fault}-${path.replace(/\W+/g, '-')}`);
  }

  /** A page that begins anew by the touch has taken it. */
  private hasMissed(): Promise<boolean> {
    return this.run(() => !game.hasHit()).catch(() => false);
  }

  /** Waits until a touch on the middle of a node gets there. */
  async reach(path: string, timeout = PATIENCE): Promise<SeenNode> {
    const seen = await this.find(path, timeout);
    try {
      await this.page.waitForFunction((name) => game.aim(name), path, { timeout });
    } catch {
      throw new Error(`Something lies over "${path}": ${await this.picture('covered', path)}`);
    }
    return seen;
  }

  /** Looks twice, a few frames apart: a busy machine may draw none for a while. */
  private watch(path: string): Promise<[SeenNode | undefined, isStill: boolean]> {
    return this.run(async (name) => {
      const before = game.see(name);
      for (let frames = 0; frames < 4; frames++) await new Promise(requestAnimationFrame);
      const after = game.see(name);
      const way = (side: 'x' | 'y' | 'width') => Math.abs((after?.[side] ?? 0) - (before?.[side] ?? 0));
      return [after, way('x') + way('y') + way('width') < 0.1];
    }, path);
  }

  private async move(path: string, dx: number, dy: number, steps: number): Promise<void> {
    const [x, y] = await this.press(path);
    for (let i = 1; i <= steps; i++) {
      await this.page.mouse.move(x + (dx * i) / steps, y + (dy * i) / steps);
      await this.page.waitForTimeout(16);
    }
  }
}

/** Runs before the page does, so that not even its first frames are drawn. */
function drawNothing(): void {
  let handle: typeof game;
  Object.defineProperty(globalThis, 'game', {
    get: () => handle,
    set: (value: typeof game) => {
      handle = value;
      handle.setDrawing(false);
    },
  });
}

type Box = Pick<SeenNode, 'x' | 'y' | 'width' | 'height'>;
type Place = [x: number, y: number];

export const middle = ({ x, y, width, height }: Box): Place => [x + width / 2, y + height / 2];

function isInside(inner: Box, outer: Box): boolean {
  const slack = 1;
  return (
    inner.x >= outer.x - slack &&
    inner.y >= outer.y - slack &&
    inner.x + inner.width <= outer.x + outer.width + slack &&
    inner.y + inner.height <= outer.y + outer.height + slack
  );
}
