import { box, fade, path } from '../svg';
import { cream, rim } from './colors';
import type { Skins } from './Skins';

const card =
  (fill: string, edge = '') =>
  (width: number, height: number) =>
    edge
      ? box(0, 0, width, height, 22, edge) + box(3, 3, width - 6, height - 6, 19, fill)
      : box(0, 0, width, height, 22, fill);

const place = (light: string, deep: string, edge: string) => (width: number, height: number) =>
  fade('a', light, deep) +
  box(0, 0, width, height, 22, edge) +
  box(3, 3, width - 6, height - 6, 19, 'url(#a)');

/** Panels, cards and plates that other things lie on. */
export const surfaces = {
  panel: (width, height) =>
    box(0, 0, width, height, 40, rim) +
    box(2, 2, width - 4, height - 4, 38, '#fff') +
    box(8, 8, width - 16, height - 16, 32, cream),
  card: card('#fdebcd'),
  card_light: card('#fffdf8', '#f3e0bf'),
  card_dark: card('fill="#0e1422" fill-opacity="0.5"'),
  card_sunk: (width, height) =>
    box(0, 0, width, height, 22, '#e9d0a3') + box(0, 3, width, height - 3, 21, '#f4dfb8'),
  card_gold: place('#fff3bd', '#ffd66b', '#f2b635'),
  card_silver: place('#f7f9fc', '#d3dce8', '#aab8c9'),
  card_bronze: place('#ffe6cd', '#efb786', '#cf8a52'),
  duel: (width, height) => {
    const stop = (offset: number, color: string) => `<stop offset="${offset}" stop-color="${color}"/>`;
    const across = (id: string, left: string, right: string) =>
      `<linearGradient id="${id}">${stop(0.3, left)}${stop(0.7, right)}</linearGradient>`;
    return (
      across('a', '#f6c95c', '#e9d0a3') +
      across('b', '#fff0bf', '#f4dfb8') +
      box(0, 0, width, height, 22, 'url(#a)') +
      box(3, 3, width - 6, height - 6, 19, 'url(#b)')
    );
  },
  // Sky and grass behind heroes and other figures on a panel.
  stage: (width, height) =>
    fade('a', '#bfe8fb', '#e6f7dc', '#d3f0ee') + box(0, 0, width, height, 24, 'url(#a)'),
  ribbon: (width, height) =>
    fade('a', '#4fb6a8', '#2c8c84') +
    box(0, 6, width, height - 6, 39, '#1d635d') +
    box(0, 0, width, height - 6, 39, '#fff') +
    box(5, 5, width - 10, height - 16, 34, '#8fd3c9') +
    box(5, 8, width - 10, height - 19, 33, 'url(#a)'),
  pill: (width, height) => box(0, 0, width, height, height / 2, 'fill="#20303f" fill-opacity="0.66"'),
  toast: (width, height) =>
    box(0, 0, width, height, height / 2, 'fill="#fff" fill-opacity="0.25"') +
    box(2, 2, width - 4, height - 4, height / 2 - 2, 'fill="#2d241d" fill-opacity="0.9"'),
  bubble: (width, height) => {
    const low = height - 18;
    const shape = (inset: number) =>
      `M${20 + inset} ${inset} H${width - 20 - inset} q20 0 20 20 V${low - 20 - inset} q0 20 -20 20 H44 L${30 + inset / 2} ${height - 2 - inset * 2} L30 ${low - inset} H${20 + inset} q-20 0 -20 -20 V${20 + inset} q0 -20 20 -20 z`;
    return path(shape(0), rim) + path(shape(3), '#fffdf8');
  },
  callout: (width, height) => {
    const low = height - 12;
    const shape = (inset: number) => {
      const round = low / 2 - inset;
      const arc = `a${round} ${round} 0 0 1`;
      return `M${low / 2} ${inset} H${width - low / 2} ${arc} 0 ${2 * round} H65 L55 ${height - inset * 1.6} L45 ${low - inset} H${low / 2} ${arc} 0 ${-2 * round} z`;
    };
    return path(shape(0), rim) + path(shape(2), '#fff');
  },
  speech: (width, height) => box(0, 0, width, height, 15, '#fff'),
  // A light plate that differs from the colour of any button, so a gold coin shows on a golden one, too.
  price: (width, height) => box(0, 0, width, height, height / 2, 'fill="#fffaf0" fill-opacity="0.66"'),
  veil: (width, height) => box(0, 0, width, height, 0, '#fff'),
  menu_bar: (width, height) =>
    fade('a', '#fff8ea', '#fde0b0') +
    box(0, 0, width, 4, 0, rim) +
    box(0, 4, width, 4, 0, '#fff') +
    box(0, 8, width, height - 8, 0, 'url(#a)'),
  divider: (width) =>
    `<linearGradient id="a">${[0, 1, 1, 0]
      .map(
        (shown, i) => `<stop offset="${[0, 0.4, 0.6, 1][i]}" stop-color="#d9b27a" stop-opacity="${shown}"/>`,
      )
      .join('')}</linearGradient>${box(0, 1, width, 2, 1, 'url(#a)')}`,
  select: (width, height) =>
    box(2, 2, width - 4, height - 4, 24, 'fill="none" stroke="#fff" stroke-width="4"') +
    box(5, 5, width - 10, height - 10, 21, 'fill="none" stroke="#ffb62e" stroke-width="6"') +
    box(9, 9, width - 18, height - 18, 17, 'fill="none" stroke="#fff" stroke-opacity="0.8" stroke-width="2"'),
} satisfies Skins;
