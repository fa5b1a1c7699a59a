import { createRequire } from 'node:module';
import type { IconName } from '#assets/standin/icons';
import { turnHue } from './turnHue.ts';

interface IconSet {
  icons: Record<string, { body: string } | undefined>;
}

const set: IconSet = createRequire(import.meta.url)('@iconify-json/fluent-emoji-flat/icons.json');

/** The drawing of an icon. A number at the end of the name rotates its hue by that many degrees: "fish-240". */
function bodyOf(name: IconName): string | undefined {
  const [, base, hue] = /^(.+)-(\d+)$/.exec(name) ?? [];
  const drawing = base && set.icons[base]?.body;
  return drawing ? turnHue(drawing, Number(hue)) : set.icons[name]?.body;
}

/** A drawing of the icon set as a square in another drawing, looking to the other side when `mirrored`. */
export function icon(name: IconName, x: number, y: number, size: number, mirrored = false): string {
  const body = bodyOf(name);
  if (!body) throw new Error(`The icon set has no "${name}"`);
  const drawing = mirrored ? `<g transform="matrix(-1 0 0 1 32 0)">${body}</g>` : body;
  return `<svg x="${x}" y="${y}" width="${size}" height="${size}" viewBox="0 0 32 32">${drawing}</svg>`;
}
