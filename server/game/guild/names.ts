import type { Line } from '../chat/lines';

/** Adjectives and nouns for guild names, such as "Dawn Knights". */
export const adjectives: readonly Line[] = [
  ['晨光', 'Dawn '],
  ['银月', 'Moonlit '],
  ['烈焰', 'Blazing '],
  ['星海', 'Starry '],
  ['金穗', 'Golden '],
  ['朔风', 'Northwind '],
  ['虹光', 'Rainbow '],
  ['雷鸣', 'Thunder '],
  ['深林', 'Deepwood '],
  ['快乐', 'Merry '],
  ['无畏', 'Fearless '],
  ['云端', 'Cloudy '],
];
export const nouns: readonly Line[] = [
  ['骑士团', 'Knights'],
  ['守护者', 'Guardians'],
  ['远征军', 'Expedition'],
  ['漫游者', 'Wanderers'],
  ['酒馆', 'Tavern'],
  ['猎手', 'Hunters'],
  ['花园', 'Garden'],
  ['战队', 'Squad'],
  ['小屋', 'Lodge'],
  ['伙伴', 'Company'],
  ['先锋', 'Vanguard'],
  ['城堡', 'Castle'],
];
