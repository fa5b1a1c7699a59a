import { type Family, type IconName, iconFamilies, iconNames } from '../icons';
import type { Frame } from './Frame';
import { own } from './own';

/** Words in the tables' names for things that the icon set names differently. */
const synonyms: Readonly<Record<string, Frame>> = {
  gold: 'icon/coin',
  money: 'icon/coin',
  diamond: 'icon/gem-stone',
  gem: 'icon/gem-stone',
  exp: 'thing/potion_blue',
  potion: 'thing/potion_red',
  medicine: 'thing/potion_green',
  chest: 'thing/chest',
  box: 'thing/chest',
  rune: 'thing/rune_blue',
  crystal: 'thing/crystal_blue',
  gift: 'icon/wrapped-gift',
  chip: 'icon/puzzle-piece',
  fragment: 'icon/puzzle-piece',
  shard: 'icon/puzzle-piece',
  piece: 'icon/puzzle-piece',
  sword: 'icon/crossed-swords',
  attack: 'icon/crossed-swords',
  weapon: 'icon/crossed-swords',
  defence: 'icon/shield',
  life: 'icon/red-heart',
  heal: 'icon/sparkling-heart',
  speed: 'icon/running-shoe',
  power: 'icon/flexed-biceps',
  energy: 'icon/high-voltage',
  stamina: 'icon/high-voltage',
  thunder: 'icon/high-voltage',
  lightning: 'icon/high-voltage',
  water: 'icon/droplet',
  ice: 'icon/snowflake',
  frost: 'icon/snowflake',
  wind: 'icon/leaf-fluttering-in-wind',
  earth: 'icon/mountain',
  soil: 'icon/mountain',
  poison: 'icon/test-tube',
  stun: 'icon/dizzy',
  critical: 'icon/collision',
  helmet: 'icon/military-helmet',
  armor: 'icon/coat',
  armour: 'icon/coat',
  clothes: 'icon/coat',
  glove: 'icon/gloves',
  shoes: 'icon/running-shoe',
  boots: 'icon/hiking-boot',
  necklace: 'icon/prayer-beads',
  belt: 'icon/ribbon',
  book: 'icon/open-book',
  letter: 'icon/envelope',
  mail: 'icon/envelope',
  medal: 'icon/military-medal',
  title: 'icon/rosette',
  skin: 'icon/kimono',
  vip: 'icon/crown',
  friend: 'icon/busts-in-silhouette',
  guild: 'icon/shield',
  bait: 'icon/worm',
  rod: 'icon/fishing-pole',
  can: 'icon/canned-food',
  toy: 'icon/teddy-bear',
  meat: 'icon/meat-on-bone',
  apple: 'icon/red-apple',
  clock: 'icon/alarm-clock',
  time: 'icon/hourglass-done',
  clover: 'icon/four-leaf-clover',
  voucher: 'icon/admission-tickets',
  coupon: 'icon/admission-tickets',
  invitation: 'icon/scroll',
};

const pictureOfWord = (name: string): Frame | undefined => {
  if (iconNames.has(name)) return `icon/${name as IconName}`;
  return iconNames.has(`${name}-face`) ? `icon/${`${name}-face` as IconName}` : own(synonyms, name);
};

/**
 * Finds the picture that a name spells out: "item_gem_stone_2" gives the gem stone. The longest run of known words
 * counts; among equally long runs, the last.
 */
export function pictureInName(name: string): Frame | undefined {
  const words = name
    .replace(/([a-z])([A-Z])/g, '$1-$2')
    .toLowerCase()
    .split(/[^a-z0-9]+/)
    .filter(Boolean);
  for (let length = words.length; length > 0; length--) {
    for (let start = words.length - length; start >= 0; start--) {
      const found = pictureOfWord(words.slice(start, start + length).join('-'));
      if (found) return found;
    }
  }
  return undefined;
}

function hashOf(text: string): number {
  let hash = 2166136261;
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 16777619);
  return (hash ^ (hash >>> 15)) >>> 0;
}

/** Chooses from a family where a name means nothing: always the same for the same name. */
export function anyOf(family: Family, name: string): IconName {
  const names = iconFamilies[family];
  return names[hashOf(name) % names.length];
}
