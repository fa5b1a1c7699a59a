import { expect, it } from 'vitest';
import { SkeletonMaterial } from '#engine/skeleton/SkeletonMaterial';

const channels = (color: number) => [color & 255, (color >> 8) & 255, (color >> 16) & 255];

it('tints both pale and dark parts in the colour of a hit', () => {
  const material = new SkeletonMaterial(() => {});
  expect(channels(material.glow)).toEqual([0, 0, 0]);
  expect(channels(material.dim)).toEqual([255, 255, 255]);
  material.setProperty('shine_color', [0.5, 0.2, 0.1, 1]);
  material.setProperty('shine_strength', 2.5);
  const [red, green, blue] = channels(material.dim);
  expect(red).toBe(255);
  expect(green).toBeLessThan(150);
  expect(blue).toBeLessThan(green);
});
