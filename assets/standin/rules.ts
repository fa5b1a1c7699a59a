/**
 * Chooses what to show in place of a missing picture or skeleton: by exact name, by series of names, by English words
 * in the name, or else one drawing of a fitting family, always the same for the same path.
 */
import { type Family, type IconName, iconFamilies, iconNames } from './icons';
import { kitSizes, thingSizes } from './kit';
import type { Frame } from './rules/Frame';
import { anyOf, pictureInName } from './rules/names';
import { own } from './rules/own';
import { picturePatterns } from './rules/patterns';
import { exactPictures } from './rules/pictures';
import { type Effect, effectPatterns, exactEffects, exactFigures } from './rules/skeletons';
import { type Words, writtenPictures } from './rules/words';
import { sceneNames } from './scenes';

export type { Frame } from './rules/Frame';
export type { Effect, Motion } from './rules/skeletons';
export type { WordLook, Words } from './rules/words';

/** The last part of a path, without extension. */
const nameOf = (path: string): string =>
  path
    .slice(path.lastIndexOf('/') + 1)
    .replace(/[?#].*$/, '')
    .replace(/\.[a-z]+$/i, '');

const baked: Readonly<Record<string, (name: string) => boolean>> = {
  kit: (name) => Object.hasOwn(kitSizes, name),
  thing: (name) => Object.hasOwn(thingSizes, name),
  icon: (name) => iconNames.has(name),
  scene: (name) => (sceneNames as readonly string[]).includes(name),
};

/** Prefabs and tables may ask for a baked picture by its own name. */
function bakedFrame(path: string): Frame | undefined {
  const [kind, name] = path.split('/').slice(-2);
  return name && own(baked, kind)?.(nameOf(name)) ? (`${kind}/${nameOf(name)}` as Frame) : undefined;
}

/** Families for names that say nothing. The first pattern that matches the whole path counts. */
const pathFamilies: readonly [RegExp, Family][] = [
  [/avatar|touxiang|head|hero|bust|fairyland|model|npc|role/i, 'heroes'],
  [/creep|boss|monster|guai/i, 'creeps'],
  [/fish|yu_|_yu/i, 'fish'],
  [/toy|wanju|artifact/i, 'toys'],
  [/skill|jineng|buff|halo/i, 'magic'],
  [/magical|shenqi|treasure/i, 'treasures'],
  [/equip|zhuangbei|fashion|skin|derma/i, 'gear'],
  [/title|chenghao|medal|rank/i, 'medals'],
  [/gift|activity|hd_/i, 'festive'],
  [/^shuzhi\/|icon|item/i, 'treasures'],
];

/** Names of buffs that jump up in a fight. */
const JUMPING = /\/msg_icon\//;

/** The words of a picture that shows only text; undefined for other pictures. */
export function wordsFor(path: string): Words | undefined {
  if (JUMPING.test(path)) return { text: nameOf(path), look: 'jump' };
  return own(writtenPictures, nameOf(path));
}

/** The baked picture for a path; undefined when no rule knows it. */
export function pictureFor(path: string): Frame | undefined {
  const name = nameOf(path);
  if (!name) return undefined;
  const known = bakedFrame(path) ?? own(exactPictures, name);
  if (known) return known;
  for (const [pattern, choose] of picturePatterns) {
    const found = pattern.exec(name);
    const picture = found && choose(...found.slice(1));
    if (picture) return picture;
  }
  const spelledOut = pictureInName(name);
  if (spelledOut) return spelledOut;
  // Portraits bear the names of the models.
  if (/^[A-Z]+_\d+$/.test(name)) return `icon/${figureFor(name)}`;
  const family = pathFamilies.find(([pattern]) => pattern.test(path))?.[1];
  return family && `icon/${anyOf(family, name)}`;
}

/** The character that a model shows. Every path gets one. */
export function figureFor(path: string): IconName {
  const name = nameOf(path);
  const known = own(exactFigures, name);
  if (known) return known;
  const spelledOut = pictureInName(name);
  if (spelledOut?.startsWith('icon/')) return spelledOut.slice(5) as IconName;
  // Models of foot soldiers are numbered.
  const soldier = /^XB_(\d+)$/i.exec(name);
  if (soldier) return iconFamilies.creeps[(Number(soldier[1]) + 19) % 20];
  return anyOf(/boss|guai|creep|monster/i.test(name) ? 'creeps' : 'heroes', name);
}

/** How to show a skeleton that is no model of a character. */
export function effectFor(path: string): Effect {
  const name = nameOf(path);
  const known = own(exactEffects, name) ?? effectPatterns.find(([pattern]) => pattern.test(name))?.[1];
  if (known) return known;
  // Shopkeepers, anglers and other figures stand in the folders of their screens.
  if (own(exactFigures, name)) return { motion: 'figure' };
  return { picture: 'kit/glow_gold', motion: 'glow' };
}
