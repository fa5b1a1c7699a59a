import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { type Browser, chromium, type Page } from 'playwright-core';
import { inject } from 'vitest';
import type { SeenNode } from '#core/stage/testHandle';

const pictures = join(import.meta.dirname, 'pictures');
let browser: Promise<Browser> | undefined;

export interface PlayerOptions {
  width?: number;
  height?: number;
  /** Device pixels per CSS pixel. */
  density?: number;
  touch?: boolean;
}

/** Plays on a page as a person does: looks for things on the screen, and touches them. */
export class Player {
  /** What the page complained about. */
  readonly errors: string[] = [];

  private constructor(readonly page: Page) {
    page.on('pageerror', (error) => this.errors.push(error.stack ?? error.message));
    page.on('console', (message) => {
      if (message.type() === 'error') this.errors.push(message.text());
    });
  }

  /** Opens a page of the site and waits until it is ready. */
  static async open(path: string, options: PlayerOptions = {}): Promise<Player> {
    const { width = 720, height = 1280, density = 1, touch = false } = options;
    browser ??= chromium.connect(inject('browser'));
    const context = await (await browser).newContext({
      viewport: { width, height },
      deviceScaleFactor: density,
      hasTouch: touch,
    });
    const player = new Player(await context.newPage());
    await player.page.goto(inject('site') + path);
    await player.page.waitForSelector('html[data-ready]');
    return player;
  }

  /** Runs a function in the page, where `game` is the test handle. */
  run<T, A = undefined>(action: (argument: A) => T | Promise<T>, argument?: A): Promise<T> {
    return this.page.evaluate(action as never, argument) as Promise<T>;
  }

  /** A node by the names that lead to it: "galleryPanel/btn_ok". */
  see(path: string): Promise<SeenNode | undefined> {
    return this.run((name) => (globalThis as never as { game: TestGame }).game.see(name as string), path);
  }

  /** Waits until it shows, and has come to rest. */
  async find(path: string, timeout = 5000): Promise<SeenNode> {
    const end = Date.now() + timeout;
    let last: SeenNode | undefined;
    while (Date.now() < end) {
      const seen = await this.see(path);
      if (seen?.shown && last && Math.abs(seen.x - last.x) + Math.abs(seen.y - last.y) < 0.5) return seen;
      last = seen;
      await this.page.waitForTimeout(40);
    }
    throw new Error(`"${path}" doesn't show${last ? ' or never rests' : ''}`);
  }

  async tap(path: string): Promise<void> {
    const { x, y, width, height } = await this.find(path);
    await this.page.mouse.click(x + width / 2, y + height / 2, { delay: 40 });
  }

  /** Drags from the middle of a node by so many CSS pixels. */
  async drag(path: string, dx: number, dy: number, steps = 8): Promise<void> {
    const { x, y, width, height } = await this.find(path);
    const [fromX, fromY] = [x + width / 2, y + height / 2];
    await this.page.mouse.move(fromX, fromY);
    await this.page.mouse.down();
    for (let i = 1; i <= steps; i++) {
      await this.page.mouse.move(fromX + (dx * i) / steps, fromY + (dy * i) / steps);
      await this.page.waitForTimeout(16);
    }
    await this.page.mouse.up();
  }

  /** Keeps a picture of the page for a person to look at after the run. */
  async keep(name: string): Promise<void> {
    mkdirSync(pictures, { recursive: true });
    await this.page.screenshot({ path: join(pictures, `${name}.png`) });
  }

  async leave(): Promise<void> {
    await this.page.context().close();
  }
}

/** The part of the test handle that tests of every page use. */
export interface TestGame {
  see(path: string): SeenNode | undefined;
  texts(): (SeenNode & { name: string; parent: SeenNode })[];
}
