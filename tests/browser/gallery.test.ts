import { describe, expect, it } from 'vitest';
import { Player, WINDOWS } from './Player';
import { makeRepeatable } from './repeatable';

let player: Player;

const open = async (page: string, options?: Parameters<typeof Player.open>[1]) => {
  player = await Player.open(`gallery.html#${page}`, { draws: false, ...options });
};

/** Runs in the page: whether all files have been loaded and read. One file may ask for the next, so it looks twice. */
async function isLoaded(): Promise<boolean> {
  for (let looks = 0; looks < 2; looks++) {
    await new Promise(requestAnimationFrame);
    if ((await loadingFiles()) + readingFiles > 0) return false;
  }
  return true;
}

describe('buttons', () => {
  it('react to a tap, but not to a finger that slides off', async () => {
    await open('buttons');
    await player.savePicture('gallery-buttons');
    await player.tap('gold');
    await player.tap('close');
    expect((await player.see('taps'))?.text).toBe('2');
    await player.drag('gold', 0, 300);
    expect((await player.see('taps'))?.text).toBe('2');
    const { width } = await player.find('gold');
    await player.press('gold');
    await expect.poll(async () => (await player.see('gold'))?.width).toBeLessThan(width * 0.96);
    await player.page.mouse.up();
    await expect.poll(async () => (await player.see('gold'))?.width).toBe(width);
  });
});

describe('controls', () => {
  it('can be ticked, switched, dragged and typed in', async () => {
    await open('controls');
    for (const name of ['check', 'radio', 'switch']) {
      expect((await player.see(`${name}/checkMark`))?.shown).toBe(false);
      await player.tap(name);
      expect((await player.see(`${name}/checkMark`))?.shown).toBe(true);
    }
    const line = await player.find('slider');
    await player.drag('slider/knob', line.width / 2, 0);
    const knob = await player.find('slider/knob');
    expect(knob.x + knob.width / 2).toBeCloseTo(line.x + line.width / 2, 0);

    await player.tap('name');
    await player.page.keyboard.type('Max');
    await player.page.keyboard.insertText('旅行者小满的第一个很长的名字');
    await player.savePicture('gallery-typing');
    // The page becomes lower for the keyboard, and ends at the upper edge of the field.
    const field = await player.find('name');
    const size = player.page.viewportSize() ?? { width: 0, height: 0 };
    const low = { ...size, height: Math.round(field.y) };
    await player.page.setViewportSize(low);
    await expect.poll(async () => (await player.see('name'))?.y).toBeLessThan(field.y - field.height);
    expect((await player.see('name'))?.width).toBe(field.width);
    // The phone is turned on its side and back while the keyboard stays open.
    await player.page.setViewportSize({ width: size.height, height: size.width / 2 });
    await expect.poll(async () => (await player.see('name'))?.width).toBeLessThan(field.width);
    await player.page.setViewportSize(low);
    await expect.poll(async () => (await player.see('name'))?.width).toBe(field.width);
    await expect.poll(async () => (await player.see('name'))?.y).toBeLessThan(field.y - field.height);
    // A window that gets higher than it was is filled.
    await player.page.setViewportSize({ ...size, height: size.height + 100 });
    const game = player.page.locator('#game');
    await expect.poll(async () => (await game.boundingBox())?.height).toBe(size.height + 100);
    await player.page.setViewportSize(size);
    await expect.poll(async () => (await player.see('name'))?.y).toBe(field.y);
    // A tap beside the field ends the input.
    await player.tapAt(360, 1100);
    expect((await player.see('name'))?.text).toBe('Max旅行者小满的第一个');
    expect((await player.see('name/edit_text'))?.shown).toBe(true);
    await player.savePicture('gallery-controls');
  });
});

describe('a long list', () => {
  /** Number of rows that have scrolled out at the top. */
  const rowsPassed = async () => {
    const [list, content] = [await player.see('long'), await player.see('long/content')];
    return ((list?.y ?? 0) - (content?.y ?? 0)) / 112;
  };

  it('scrolls by dragging, throwing and the mouse wheel, to its end', async () => {
    await open('lists');
    await player.savePicture('gallery-lists');
    await player.drag('long', 0, -200, 30);
    const dragged = await rowsPassed();
    expect(dragged).toBeGreaterThan(1.5);
    // On a busy machine the finger may move too slowly to throw the list, so it tries again.
    for (let tries = 0; tries < 5 && (await rowsPassed()) < dragged + 4; tries++) {
      await player.throw('long', 0, -250);
      await expect.poll(() => player.isStill('long/content')).toBe(true);
    }
    expect(await rowsPassed()).toBeGreaterThan(dragged + 4);
    const { x, y } = await player.find('long');
    await player.page.mouse.move(x + 100, y + 100);
    await expect.poll(() => player.isStill('long/content')).toBe(true);
    const thrown = await rowsPassed();
    // With Ctrl, the wheel zooms the page.
    await player.page.keyboard.down('Control');
    await player.page.mouse.wheel(0, 560);
    await player.page.keyboard.up('Control');
    await player.page.mouse.wheel(0, 1120);
    await expect.poll(rowsPassed).toBeCloseTo(thrown + 10, 1);
    await player.page.mouse.wheel(0, 2_000_000);
    await expect.poll(rowsPassed).toBeCloseTo(10_000 - 5, -1);
    await expect
      .poll(async () => (await player.texts()).some(({ text }) => text === '第 9999 行'))
      .toBe(true);
    await player.savePicture('gallery-list-end');
  });
});

describe('the view manager', () => {
  it('opens a panel that closes by its buttons and by its mask, and shows toasts above it', async () => {
    await open('pictures');
    await player.savePicture('gallery-pictures');
    const closings = [
      () => player.tap('galleryPanel/btn_ok'),
      () => player.tap('galleryPanel/btn_close'),
      () => player.tapAt(360, 1200),
    ];
    for (const close of closings) {
      await player.run(() => game.openPanel('Whatever you do, do it well.'));
      await player.find('galleryPanel/btn_ok');
      await player.waitUntilStill();
      await close();
      await expect.poll(async () => (await player.see('galleryPanel'))?.shown ?? false).toBe(false);
    }
    await player.run(() => {
      game.openPanel();
      for (const text of ['金币不足', '背包已满，请先整理', '好友请求已发送']) game.toast(text);
    });
    await player.find('galleryPanel/btn_ok');
    await player.find('popMsgView/toastText');
    await player.page.waitForTimeout(250);
    await player.savePicture('gallery-panel');
  });

  it('shows models in their animations', async () => {
    await open('models');
    await player.page.waitForTimeout(1500);
    await player.savePicture('gallery-models');
  });
});

describe('the picture', () => {
  it('shows no part of a neighbour beside a letter, though all letters share a page', async () => {
    await open('texts');
    await player.waitUntilStill();
    const touched = await player.run(() => {
      /** Opacity to which strokes may fade out at the edge. */
      const FAINT = 64;
      interface Layer {
        texture: { source: { resource: HTMLCanvasElement } };
        uvs: Float32Array;
        count: number;
      }
      const found: string[] = [];
      /** Whether anything is painted in the pixels to the right of a letter's part of the page, or below it. */
      const isTouched = ({ texture, uvs }: Layer, quad: number) => {
        const page = texture.source.resource;
        const [left, top, , , right, bottom] = uvs
          .subarray(quad * 8, quad * 8 + 6)
          .map((part) => part * page.width);
        const [width, height] = [Math.round(right - left), Math.round(bottom - top)];
        // Lines show the inside of a block.
        if (Math.min(width, height) < 2) return false;
        const context = page.getContext('2d');
        const beside = context?.getImageData(Math.round(right), Math.round(top), 1, height).data ?? [];
        const below = context?.getImageData(Math.round(left), Math.round(bottom), width, 1).data ?? [];
        return [...beside, ...below].some((part, i) => i % 4 === 3 && part > FAINT);
      };
      const walk = (node: typeof game.engine.root) => {
        for (const part of node?.components ?? []) {
          const { view, string = '' } = part as { view?: { layers?: Layer[] }; string?: string };
          for (const layer of view?.layers ?? [])
            for (let quad = 0; quad < layer.count; quad++) if (isTouched(layer, quad)) found.push(string);
        }
        node?.children.forEach(walk);
      };
      walk(game.engine.root);
      return found;
    });
    expect(touched).toEqual([]);
  });

  it('comes back after the drawing context was lost', async () => {
    for (const page of ['texts', 'pictures']) {
      await open(page, { draws: true, prepare: makeRepeatable });
      // A picture that comes later would make a difference.
      await expect.poll(() => player.run(isLoaded)).toBe(true);
      await player.waitUntilStill();
      const before = await player.page.screenshot();
      await player.run(async () => {
        const { gl } = game.engine.renderer as unknown as { gl: WebGL2RenderingContext };
        const context = gl.getExtension('WEBGL_lose_context');
        const next = (event: string) =>
          new Promise((done) => gl.canvas.addEventListener(event, done, { once: true }));
        const isLost = next('webglcontextlost');
        context?.loseContext();
        await isLost;
        // The context can be restored only after all listeners have heard of the loss.
        await new Promise((done) => setTimeout(done, 200));
        const isRestored = next('webglcontextrestored');
        context?.restoreContext();
        await isRestored;
      });
      await player.waitUntilStill();
      const after = await player.page.screenshot();
      if (!after.equals(before)) await player.savePicture(`lost-context-${page}`);
      expect(after.equals(before)).toBe(true);
      if (page === 'texts') await player.leave();
    }
  });
});

it.each(['zh', 'en'])('all texts fit their boxes in windows of all sizes (%s)', async (language) => {
  player = await Player.open(`gallery.html?lang=${language}`, { draws: false });
  const check = async (page: string) => {
    for (const [width, height] of WINDOWS) {
      await player.page.setViewportSize({ width, height });
      await expect.poll(() => player.overflowingTexts(), { message: `${page}, ${width}` }).toEqual([]);
      if (['texts', 'buttons', 'panel'].includes(page))
        await player.savePicture(`room-${width}-${page}-${language}`);
    }
  };
  for (const page of await player.run(() => game.pages)) {
    await player.run((name) => game.show(name), page);
    await check(page);
  }
  await player.run(() => game.openPanel());
  await player.find('galleryPanel/btn_ok');
  await check('panel');
});
