import { box, disc, fade, glow, oval, path } from '../svg';
import { cloud, flower, type Point, ridge, scatter, tree, tuft } from './land';
import { landSize } from './landscape';

const hills: Point[] = [[80, 520], [360, 470], [640, 540], [930, 500], [1130, 468]]; // biome-ignore format: a line of hills
const near: Point[] = [[60, 640], [330, 620], [620, 590], [960, 606], [1160, 650]]; // biome-ignore format: a line of hills

/** The green of a guild on a warm evening. Its houses stand around the sand place in the middle. */
export function village(): string {
  const [width, height] = landSize;
  const trees: Point[] = [[70, 668], [150, 654], [236, 664], [930, 672], [990, 648], [1090, 668], [1190, 656]]; // biome-ignore format: places
  const clouds: Point[] = [[180, 250], [470, 195], [700, 330], [1080, 230]]; // biome-ignore format: places
  const tufts: Point[] = [[130, 830], [330, 1000], [250, 1230], [300, 1320], [980, 1240], [930, 1350], [1130, 920], [1000, 1080], [480, 1420], [860, 1480]]; // biome-ignore format: places
  const blooms: Point[] = [[300, 900], [330, 1180], [985, 1040], [950, 1160], [120, 1120], [1140, 1210], [400, 1300], [900, 1300], [210, 960], [1060, 840]]; // biome-ignore format: places
  const way = (edge: number) =>
    `M${596 - edge} 700 Q${590 - edge} 1000 ${536 - edge} ${height} H${776 + edge} Q${700 + edge} 1000 ${684 + edge} 700 Z`;
  return [
    fade('sky', '#a9c3e6', '#ffdcb4', '#fbc9a4'),
    fade('grass', '#a3d873', '#63b356'),
    glow('light', '#fff1b4', 0.8),
    box(0, 0, width, 700, 0, 'url(#sky)'),
    disc(820, 420, 230, 'url(#light)'),
    disc(820, 420, 62, 'fill="#fff3bd" fill-opacity="0.95"'),
    scatter(clouds, width, (x, y, i) => cloud(x, y, [1, 0.8, 0.6, 0.9][i], '#fff2e6', 0.7)),
    ridge(hills, width, height, '#bfdc8f'),
    ridge(near, width, height, 'url(#grass)'),
    scatter(trees, width, (x, y, i) =>
      tree(
        x,
        y,
        [1, 0.8, 0.95, 0.9, 1.15, 1, 0.8][i],
        i % 2 ? ['#f0b35c', '#dc9440'] : ['#8cc866', '#6fae50'],
      ),
    ),
    path(way(12), '#e3c385'),
    path(way(0), '#f4e0ab'),
    oval(640, 1036, 202, 98, '#e3c385'),
    oval(640, 1028, 190, 90, '#f7e6b8'),
    scatter(tufts, width, (x, y) => tuft(x, y, '#559c47')),
    scatter(blooms, width, (x, y, i) => flower(x, y, ['#ffffff', '#ffd1e3', '#fff1a8'][i % 3])),
  ].join('');
}
