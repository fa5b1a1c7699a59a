import { expect, it } from 'vitest';
import { SkeletonMaterial } from '#engine/skeleton/SkeletonMaterial';

const parts = (color: number) => [color & 255, (color >> 8) & 255, (color >> 16) & 255];

it('turns pale parts towards the colour of a hit as well as dark ones', () => {
  const material = new SkeletonMaterial(() => {});
  expect(parts(material.glow)).toEqual([0, 0, 0]);
  expect(parts(material.dim)).toEqual([255, 255, 255]);
  material.setProperty('shine_color', [0.5, 0.2, 0.1, 1]);
  material.setProperty('shine_strength', 2.5);
  const [red, green, blue] = parts(material.dim);
  expect(red).toBe(255);
  expect(green).toBeLessThan(150);
  expect(blue).toBeLessThan(green);
});
