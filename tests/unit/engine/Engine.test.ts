import { afterEach, expect, it, vi } from 'vitest';
import { Engine } from '#engine/Engine';
import { clock } from '#runtime/Clock';

afterEach(() => vi.unstubAllGlobals());

it('the performance statistics appear and disappear with their switch, and are updated while frames run', async () => {
  const shown = new Set<{ textContent: string }>();
  const createElement = () => {
    const box = { style: {}, textContent: '', remove: () => shown.delete(box) };
    return box;
  };
  vi.stubGlobal('document', { createElement, body: { appendChild: (box: never) => shown.add(box) } });
  clock.takeOver();
  const engine = new Engine();
  engine.displaysStats = true;
  engine.displaysStats = true;
  engine.tick(0.016);
  await clock.advance(500);
  expect([...shown].map((box) => box.textContent)).toEqual([expect.stringMatching(/^frames\/s \d.*\n.*\n/)]);
  engine.displaysStats = false;
  expect([shown.size, engine.displaysStats]).toEqual([0, false]);
});

it('a new size of the window, which empties the canvas, is drawn before the next frame', () => {
  const engine = new Engine();
  const calls: string[] = [];
  const renderer = { resize: () => calls.push('resize'), render: () => calls.push('render') };
  engine.renderer = renderer as never;
  engine.resize(720, 900);
  expect(calls).toEqual(['resize', 'render']);
});
