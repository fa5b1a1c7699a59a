import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import type { SeenNode } from '#core/stage/testHandle';
import type { Engine } from '#engine/Engine';
import type { Node } from '#engine/scene/Node';
import type { SocketMgr } from '#extension/socket/SocketMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import type { UIMgr } from '#framework/view/UIMgr';
import type { Clock } from '#runtime/Clock';

const pictures = join(import.meta.dirname, 'pictures');
const browsers = new Map<string, Promise<Browser>>();
/** Number of browsers used before. Each worker begins with another browser. */
let browserCount = Number(process.env.VITEST_POOL_ID ?? 0);

/** Milliseconds until a step counts as failed, even on a busy machine. */
const TIMEOUT = 30_000;
/** Widths and heights of windows in which every text must fit. */
export const WINDOWS = [
  [360, 640],
  [1080, 1920],
  [1080, 2400],
  [1440, 900],
] as const;
/** Milliseconds between press and release of a tap. */
const TAP = { delay: 40 };

export interface PlayerOptions {
  width?: number;
  height?: number;
  /** Device pixels per CSS pixel. */
  density?: number;
  touch?: boolean;
  /** Data that an earlier visit has stored in the browser. */
  storage?: Awaited<ReturnType<BrowserContext['storageState']>>;
  /** False: `open` doesn't wait until the page is ready. */
  waits?: boolean;
  /**
   * False: draws only for saved pictures, and makes no sounds. This saves most of the work on a machine without a graphics
   * card.
   */
  draws?: boolean;
  /** False: errors of the page are ignored. */
  hears?: boolean;
  /**
   * Factor by which the page's time runs faster than real time. `setPace` changes it. If there is none, the page's clock is
   * left alone.
   */
  pace?: number;
  /**
   * Waits until the server has answered. The page's time stands still meanwhile: on a busy machine, the game would otherwise
   * take a late answer for a lost one, and reconnect.
   */
  serverAnswers?: () => Promise<unknown>;
  /** True: `open` leaves the page open after the test. */
  stays?: boolean;
  /** Called before the page loads the address. */
  prepare?: (page: Page) => Promise<unknown>;
}

export interface SeenText extends SeenNode {
  name: string;
  parent: SeenNode;
}

declare global {
  /** See `PlayerOptions`. */
  const serverAnswers: () => Promise<void>;
  /** Test handle of the pages, for browsers that a program controls. The members from `pages` on are the gallery's. */
  const game: {
    engine: Engine;
    clock: Clock;
    UIMgr?: typeof UIMgr;
    SocketMgr?: typeof SocketMgr;
    look(node: Node): SeenNode;
    see(path: string): SeenNode | undefined;
    canTouch(path: string): boolean;
    aim(path: string): boolean;
    hasHit(): boolean;
    texts(): SeenText[];
    setDrawing(isOn: boolean): void;
    /** Factor by which the page's time runs faster than real time. */
    pace?: number;
    /** True: the page's time stands still until the pointer is released. */
    isTapped?: boolean;
    /** Resolves when the page's time goes on: it stands still until the server has answered. */
    held?: Promise<void>;
    /** Number of frames that the game has run. */
    frames: number;
    /** Messages that have shown since the latest touch began. They vanish by themselves, on a busy machine too soon. */
    messages: Set<string>;
    /** Waits until no request is pending. In the game only. */
    answers(): Promise<void>;
    pages: string[];
    show(page: string): void;
    toast(text: string): void;
    openPanel(words?: string): void;
  };
}

/**
 * Messages of the page about requests that were cut off, refused or lost. Tests cause these on purpose, and on a busy
 * machine an answer may also come too late.
 */
const EXPECTED_ERRORS =
  /^(舍弃对象|没有建立连接|上报错误数据失败|homeReport上报数据失败)|net::ERR_|status of 503/;

/** Plays on a page as a person does: finds nodes by what shows on the screen, and touches them. */
export class Player {
  /** Errors of the page since the last check. */
  readonly errors: string[] = [];

  private constructor(
    readonly page: Page,
    private readonly draws: boolean,
    hears: boolean,
  ) {
    const hear = (error: string) => {
      if (hears && !EXPECTED_ERRORS.test(error)) this.errors.push(error);
    };
    page.on('pageerror', (error) => hear(error.stack ?? error.message));
    page.on('console', (message) => {
      if (message.type() === 'error') hear(message.text());
    });
  }

  /**
   * For tests: opens a page of the site, or a full address, and waits until it is ready. It closes at the end of the test,
   * which fails if the page has reported errors.
   */
  static async open(path: string, options?: PlayerOptions): Promise<Player> {
    const { inject, onTestFinished } = await import('vitest');
    const player = await Player.visit(await Player.browser(), new URL(path, inject('site')).href, options);
    try {
      if (!options?.stays) onTestFinished(() => player.leave());
    } catch {
      // Outside of a test, as for several tests, the caller closes the page.
    }
    return player;
  }

  /** Returns one of the browsers that all tests share, in turns. */
  static async browser(): Promise<Browser> {
    // Imported here, as tools outside of tests use this class, too.
    const { inject } = await import('vitest');
    const addresses = inject('browsers');
    const address = addresses[browserCount++ % addresses.length];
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
    // `tsx` adds calls of `__name` to functions, also to those that run in the page.
    await context.addInitScript('globalThis.__name = (value) => value;');
    // Each logged line would travel through four processes, and the page would keep the objects in it.
    await context.addInitScript('console.log = () => {};');
    await context.addInitScript(onHandle, {
      draws: options.draws ?? true,
      pace: options.pace,
      toastLayer: UILayerType.GM,
    });
    await context.exposeFunction('serverAnswers', async () => void (await options.serverAnswers?.()));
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

  /** Reloads the page and waits until it is ready. */
  async reload(): Promise<void> {
    await this.page.reload();
    await this.getReady();
  }

  /** Runs a function in the page, where `game` is the test handle. */
  run<T, A = undefined>(action: (argument: A) => T | Promise<T>, argument?: A): Promise<T> {
    return this.page.evaluate(action as never, argument) as Promise<T>;
  }

  /** Finds a node by the names on the way to it, such as "galleryPanel/btn_ok". */
  see(path: string): Promise<SeenNode | undefined> {
    return this.run((name) => game.see(name), path);
  }

  /** All visible texts. */
  texts(): Promise<SeenText[]> {
    return this.run(() => game.texts());
  }

  /** Waits until a node shows and has stopped moving. */
  async find(path: string, timeout = TIMEOUT): Promise<SeenNode> {
    const end = Date.now() + timeout;
    while (Date.now() < end) {
      const [seen, isStill] = await this.watch(path);
      if (seen?.shown && isStill) return seen;
    }
    const picture = await this.picture('missing', path);
    const reason = (await this.see(path))?.shown ? "doesn't stop moving" : "doesn't show";
    throw new Error(`"${path}" ${reason}: ${picture}`);
  }

  /** Waits until a text that contains these words shows, or a message with them has shown since the latest touch. */
  async waitForText(words: string, timeout = TIMEOUT): Promise<void> {
    const shows = (words: string) =>
      typeof game === 'object' &&
      [...game.messages, ...game.texts().map(({ text }) => text)].some((text) => text.includes(words));
    try {
      await this.page.waitForFunction(shows, words, { timeout, polling: 50 });
    } catch {
      const visible = (await this.texts()).map(({ text }) => text);
      throw new Error(`No text contains "${words}". Visible texts: ${visible.join(' | ')}`);
    }
  }

  /** Whether a node doesn't move for a moment. */
  async isStill(path: string): Promise<boolean> {
    return (await this.watch(path))[1];
  }

  /**
   * Taps a node once, so that a button that ignores its first tap fails the test. Only if something else has opened
   * above the node and caught the tap, it taps again.
   */
  tap(path: string, timeout?: number): Promise<void> {
    return this.tapIn(path, middle, timeout);
  }

  /**
   * Waits as long as a player looks before a tap. Sooner, it would belong to a row that has just left that place, or count as
   * the second half of a double tap. The game measures this in real time.
   */
  async aim(): Promise<void> {
    await setTimeout(400);
  }

  /** Taps at a position in a node, such as a row of a list. `placeIn` gets the node's box in CSS pixels. */
  async tapIn(path: string, placeIn: PlaceIn, timeout?: number): Promise<void> {
    if (placeIn !== middle) await this.aim();
    do await this.click(...(await this.reachPlace(path, placeIn, timeout)));
    while (await this.hasMissed());
  }

  /**
   * Taps a node that appears after an action and goes by itself, such as the button that skips a battle. Once it can be tapped,
   * the page's time stands still until the tap, which would come too late on a busy machine. Returns what the action does.
   */
  async tapInTime<T>(path: string, begin: () => Promise<T>, timeout?: number): Promise<T> {
    const pace = await this.run((path) => {
      const { pace } = game;
      let before: SeenNode | undefined;
      const stop = game.clock.onFrame(() => {
        const seen = game.see(path);
        const isStill = seen?.shown && before?.shown && seen.x === before.x && seen.y === before.y;
        before = seen;
        if (!isStill || !game.canTouch(path)) return;
        game.pace = 0;
        stop();
      });
      return pace;
    }, path);
    const result = await begin();
    await this.tap(path, timeout);
    await this.run((pace) => {
      game.pace = pace;
    }, pace);
    return result;
  }

  /** Taps at a position of the page, after closing screens have gone: they would catch the tap. */
  async tapAt(x: number, y: number): Promise<void> {
    await this.page.waitForFunction(() => !game.UIMgr?.Ins.isClosing, undefined, { timeout: TIMEOUT });
    await this.click(x, y);
  }

  /** Taps a node with a finger, for pages that were opened with `touch`. */
  async touch(path: string, timeout?: number): Promise<void> {
    do await this.page.touchscreen.tap(...(await this.reachPlace(path, middle, timeout)));
    while (await this.hasMissed());
  }

  /** Presses on the centre of a node without releasing, and returns the position. */
  async press(path: string, timeout?: number): Promise<Place> {
    const place = middle(await this.reach(path, timeout));
    await this.page.mouse.move(...place);
    await this.page.mouse.down();
    return place;
  }

  /** Drags from the centre of a node, by CSS pixels. Pauses before the release, so that lists don't scroll on. */
  async drag(path: string, dx: number, dy: number, steps = 8): Promise<void> {
    await this.move(path, dx, dy, steps);
    await this.page.waitForTimeout(150);
    await this.page.mouse.up();
  }

  /** Drags quickly and releases while moving, so that a list scrolls on. Doesn't wait for the page between moves. */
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

  /** Waits until all rewards have been shown, and closes them by a tap. */
  async takeReward(): Promise<void> {
    await this.find('commonRewardView/lb_close', 2 * TIMEOUT);
    // An earlier tap would only speed up the animation.
    await this.page.waitForFunction(() => !game.see('commonRewardView/block_node')?.shown);
    await this.wait(400);
    await this.dismiss('CommonRewardView');
  }

  /** Waits for the result of a battle, and closes it by a tap beside its rewards. */
  async closeResult(): Promise<void> {
    await this.find('battle_result_view/closeTips', 2 * TIMEOUT);
    await this.dismiss('BattleResultView');
  }

  /**
   * Taps beside the content of these screens until all have closed, also by themselves. Some ignore the first taps, or
   * open one another.
   */
  async dismiss(screens: string | readonly string[], x = 360, y = 1240): Promise<void> {
    const names = [screens].flat();
    const end = Date.now() + 2 * TIMEOUT;
    while (await this.hold(names)) {
      if (Date.now() > end) {
        const picture = await this.picture('stays', names[0]);
        throw new Error(`Taps beside the content don't close ${names.join(' or ')}: ${picture}`);
      }
      await this.tapAt(x, y);
      await this.wait(100);
    }
  }

  /** From now on, screens that would close by themselves wait for a tap. For pages whose time runs fast. */
  keepOpen(...screens: string[]): Promise<void> {
    return this.run(
      ([open, held]) => {
        const views = game.UIMgr?.Ins;
        views?.addListener(open, (_, [name]) => {
          const view = held.includes(String(name)) && views.getView(String(name));
          if (view) view.stays = Number.POSITIVE_INFINITY;
        });
      },
      [UIEventType.Open, screens] as const,
    );
  }

  /**
   * Changes the pace of a page that was opened with one; 0 stops its time, but never its date. Time doesn't run faster than
   * real time while a request is pending, the player presses on the page, or something shows that closes by itself. A test
   * that takes over the clock ends this.
   */
  setPace(pace: number): Promise<void> {
    return this.run((pace) => {
      game.pace = pace;
    }, pace);
  }

  /** Waits for a number of milliseconds by the page's clock. */
  async wait(ms: number): Promise<void> {
    await this.run((ms) => new Promise<void>((done) => void game.clock.after(ms / 1000, done)), ms);
  }

  /** Waits until no request is pending, including those by which the client recovers from lost answers. */
  async waitForAnswers(): Promise<void> {
    for (let calm = 0; calm < 4; ) {
      await this.wait(100);
      const isWaiting = await this.run(() => {
        const socket = game.SocketMgr?.Ins;
        if (!socket || socket.pendingCount > 0) return true;
        const { lost, justLoaded } = socket.unknownResults as never as Record<string, unknown[]>;
        return lost.length > 0 || justLoaded.length > 0;
      });
      calm = isWaiting ? 0 : calm + 1;
    }
  }

  /** Waits until the page has drawn nothing new for a moment, or for `timeout`: some animations never end. */
  async waitUntilStill(timeout = 1000): Promise<void> {
    await this.run(async (timeout) => {
      const end = performance.now() + timeout;
      let { draws } = game.engine;
      for (let still = 0; still < 8 && performance.now() < end; still++) {
        await game.held;
        await new Promise(requestAnimationFrame);
        if (draws !== game.engine.draws) still = 0;
        draws = game.engine.draws;
      }
    }, timeout);
  }

  /** Texts that don't fit their boxes or the screen, with their positions. */
  async overflowingTexts(): Promise<string[]> {
    const { width, height } = this.page.viewportSize() ?? { width: 0, height: 0 };
    const screen = { x: 0, y: 0, width, height };
    const texts = await this.texts();
    return texts
      .filter(({ width, height }) => width && height)
      .filter((text) => !isInside(text, text.parent.width && text.parent.height ? text.parent : screen))
      .map(
        ({ name, text, x, y, width, height }) => `${name} "${text}" ${[x, y, width, height].map(Math.round)}`,
      );
  }

  /** Saves a picture of the page, to be looked at after the run, and returns its path. */
  async savePicture(name: string): Promise<string> {
    mkdirSync(pictures, { recursive: true });
    const path = join(pictures, `${name}.png`);
    if (!this.draws) await this.drawOnce();
    await this.page.screenshot({ path });
    return path;
  }

  /** Throws if the page has reported errors since the last check. */
  checkErrors(): void {
    const errors = this.errors.splice(0);
    if (errors.length) throw new Error(`The page reported errors:\n${errors.join('\n')}`);
  }

  /** Closes the page, and throws if it has reported errors. */
  async leave(): Promise<void> {
    await this.page.context().close();
    this.checkErrors();
  }

  private async getReady(): Promise<void> {
    // Starting takes a page longer than anything else.
    await this.page.waitForSelector('html[data-ready]', { state: 'attached', timeout: 3 * TIMEOUT });
  }

  /** Draws the page once, for a screenshot. */
  private drawOnce(): Promise<void> {
    return this.run(async () => {
      const twoFrames = async () => {
        for (let frames = 0; frames < 2; frames++) await new Promise(requestAnimationFrame);
      };
      // A change of the window's size clears the page, and may still be on its way.
      await twoFrames();
      game.setDrawing(true);
      game.engine.draw();
      game.setDrawing(false);
      await twoFrames();
    });
  }

  private picture(fault: string, path: string): Promise<string> {
    return this.savePicture(`${fault}-${path.replace(/\W+/g, '-')}`);
  }

  /**
   * Waits until the next tap reaches the front one of these screens, and returns whether any is open. From now on they
   * don't close by themselves: otherwise the tap could hit what is behind them.
   */
  private async hold(screens: readonly string[]): Promise<boolean> {
    const holdNow = (names: readonly string[]) => {
      const views = game.UIMgr?.Ins;
      const open = names.filter((name) => views?.isOpen(name)).map((name) => views?.getView(name));
      // A screen that has opened by itself lets taps through at first.
      if (views?.isClosing || !open.every((view) => view && !view.root.touchless)) return undefined;
      for (const view of open) {
        if (!view?.stays || view.stays === Number.POSITIVE_INFINITY) continue;
        const { stays } = view;
        view.stays = Number.POSITIVE_INFINITY;
        // The next opening may show the same view.
        view.onClose = () => {
          Reflect.deleteProperty(view, 'onClose');
          view.stays = stays;
          view.onClose();
        };
      }
      return { isAny: open.length > 0 };
    };
    const held = await this.page.waitForFunction(holdNow, screens, { timeout: TIMEOUT });
    return (await held.jsonValue())?.isAny === true;
  }

  /** The page's time stands still during a tap: a busy machine may release a button so late that it repeats its action. */
  private async click(x: number, y: number): Promise<void> {
    await this.run(() => {
      game.isTapped = true;
    });
    await this.page.mouse.click(x, y, TAP);
  }

  /** Whether something else caught the last tap. If the tap has reloaded the page, it has arrived. */
  private hasMissed(): Promise<boolean> {
    return this.run(() => !game.hasHit()).catch(() => false);
  }

  /** Waits until a node shows and nothing covers its centre. */
  async reach(path: string, timeout = TIMEOUT): Promise<SeenNode> {
    const seen = await this.find(path, timeout);
    try {
      await this.page.waitForFunction((name) => game.aim(name), path, { timeout });
    } catch {
      throw new Error(`Something covers "${path}": ${await this.picture('covered', path)}`);
    }
    return seen;
  }

  /** Like `reach`, but returns a place in the node. Before its first layout, a node can lie outside of the page. */
  private async reachPlace(path: string, placeIn: PlaceIn, timeout = TIMEOUT): Promise<Place> {
    const { width, height } = this.page.viewportSize() ?? { width: 0, height: 0 };
    const end = Date.now() + timeout;
    for (;;) {
      const [x, y] = await placeIn(await this.reach(path, timeout));
      if ((x >= 0 && y >= 0 && x < width && y < height) || Date.now() > end) return [x, y];
    }
  }

  /** Finds a node twice, some frames apart, and returns whether it has moved. A busy machine may skip single frames. */
  private watch(path: string): Promise<[SeenNode | undefined, isStill: boolean]> {
    return this.run(async (name) => {
      const before = game.see(name);
      const { frames } = game;
      // The display may refresh several times before the game moves anything. If its time stands still, no frame comes.
      for (let refreshes = 0; refreshes < 4 || (refreshes < 30 && game.frames === frames); refreshes++) {
        await game.held;
        await new Promise(requestAnimationFrame);
      }
      const after = game.see(name);
      const change = (side: 'x' | 'y' | 'width') => Math.abs((after?.[side] ?? 0) - (before?.[side] ?? 0));
      return [after, change('x') + change('y') + change('width') < 0.1];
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

/**
 * Runs in the page before its own code: sets drawing and pace as soon as the page creates its test handle, before the
 * first frame. Counts frames and keeps messages from then on.
 */
function onHandle({ draws, pace, toastLayer }: { draws: boolean; pace?: number; toastLayer: number }): void {
  /** Fewer frames than usual, as the time runs faster. */
  const FRAME_RATE = 20;
  /** Milliseconds between two steps of the time. Without a pause, each page would keep a processor busy. */
  const STEP = 10;
  if (!draws) {
    // Without these, the game plays no sounds, which saves work.
    for (const name of ['AudioContext', 'OfflineAudioContext']) Reflect.deleteProperty(globalThis, name);
    // Pictures that the game fetches ahead would hardly ever be drawn.
    const { fetch } = globalThis;
    globalThis.fetch = (url, options) =>
      options?.priority === 'low' ? Promise.reject(new Error('Not needed')) : fetch(url, options);
  }
  let handle: typeof game;
  let requests = 0;
  let fingers = 0;
  const shownMessages = () =>
    (handle.UIMgr?.Ins.getLayer(toastLayer)?.find('popMsgView')?.children ?? []).filter(
      ({ active }) => active,
    );
  const watchFrames = () => {
    handle.frames = 0;
    handle.messages = new Set();
    addEventListener('pointerdown', () => handle.messages.clear(), true);
    handle.clock.onFrame(() => {
      handle.frames++;
      for (const message of shownMessages()) {
        const label = message.find('toastText');
        if (label) handle.messages.add(handle.look(label).text);
      }
    });
  };
  const runClock = ({ clock }: typeof game) => {
    addEventListener('pointerdown', () => fingers++, true);
    const release = () => {
      fingers--;
      handle.isTapped = false;
    };
    for (const end of ['pointerup', 'pointercancel']) addEventListener(end, release, true);
    const { fetch } = globalThis;
    globalThis.fetch = (...request) => {
      requests++;
      return fetch(...request).finally(() => requests--);
    };
    clock.takeOver();
    const { frameRate } = clock;
    clock.frameRate = FRAME_RATE;
    let isOver = false;
    // The date stays that of the server.
    clock.now = () => Date.now();
    clock.takeOver = (date = Date.now()) => {
      isOver = true;
      for (const changed of ['now', 'takeOver']) Reflect.deleteProperty(clock, changed);
      clock.frameRate = frameRate;
      clock.takeOver(date);
    };
    const isAsking = () => requests > 0 || (handle.SocketMgr?.Ins.pendingCount ?? 0) > 0;
    const isBusy = () => fingers > 0 || isAsking();
    /** Whether something shows that closes by itself. */
    const isBrief = () => {
      const views = handle.UIMgr?.Ins;
      const stays = views?.place.front?.view?.stays ?? 0;
      return (stays > 0 && stays < Number.POSITIVE_INFINITY) || shownMessages().length > 0;
    };
    let last = performance.now();
    const step = async () => {
      if (isAsking()) {
        handle.held = serverAnswers();
        await handle.held;
      }
      if (isOver) return;
      const now = performance.now();
      const { pace = 1 } = handle.isTapped ? { pace: 0 } : handle;
      const ms = Math.min(100, (now - last) * (isBusy() || isBrief() ? Math.min(pace, 1) : pace));
      last = now;
      await clock.advance(ms);
      globalThis.setTimeout(step, STEP);
    };
    void step();
  };
  Object.defineProperty(globalThis, 'game', {
    get: () => handle,
    set: (value: typeof game) => {
      handle = value;
      if (!draws) handle.setDrawing(false);
      handle.pace = pace;
      watchFrames();
      if (pace) runClock(handle);
    },
  });
}

type Box = Pick<SeenNode, 'x' | 'y' | 'width' | 'height'>;
type Place = [x: number, y: number];
/** Returns a place in a node, given its box. */
type PlaceIn = (box: Box) => Place | Promise<Place>;

export const middle = ({ x, y, width, height }: Box): Place => [x + width / 2, y + height / 2];

function isInside(inner: Box, outer: Box): boolean {
  const tolerance = 1;
  return (
    inner.x >= outer.x - tolerance &&
    inner.y >= outer.y - tolerance &&
    inner.x + inner.width <= outer.x + outer.width + tolerance &&
    inner.y + inner.height <= outer.y + outer.height + tolerance
  );
}
