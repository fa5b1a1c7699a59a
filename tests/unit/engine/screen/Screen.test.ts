import { describe, expect, it } from 'vitest';
import { Screen } from '#engine/screen/Screen';

describe('the screen', () => {
  it.each([
    ['a small phone', 360, 640, 720, 1280],
    ['a long phone', 1080, 2400, 720, 1600],
    ['a tablet', 1536, 2048, 960, 1280],
    ['a desktop', 1440, 900, 2048, 1280],
    ['a window of size 0', 0, 0, 1280, 1280],
  ])('shows the whole design on %s', (_title, width, height, shownWidth, shownHeight) => {
    const screen = new Screen();
    screen.setFrameSize(width, height);
    expect(screen.canvasSize).toEqual({ width: shownWidth, height: shownHeight });
  });

  it('knows the area without notches, measured from the lower left corner', () => {
    const screen = new Screen();
    screen.setFrameSize(1080, 2400, { top: 90, bottom: 60, left: 0, right: 0 });
    expect({ ...screen.safeArea }).toEqual({ x: 0, y: 40, width: 720, height: 1500 });
  });
});
