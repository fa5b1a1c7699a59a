import {
  button,
  card,
  emptyView,
  fullPanel,
  group,
  itemCell,
  look,
  picture,
  share,
  tabBar,
  text,
  wideList,
} from '../component';
import { heroBagCell } from '../hero/heroBagCell';

const SIDE = 124;
const size = [share(2), 84] as const;

/** A panel that pairs a hero with another one, whom the player chooses from a list. */
export const heroChoice = (
  name: string,
  title: string,
  words: { other: string; ok: string; empty: string },
) =>
  fullPanel(name, title, [
    card('pair', { top: 72, center: [0, undefined], size: [608, 250] }, [
      itemCell('originHeroItem', { side: SIDE, x: -160, y: 36, named: true, tappable: true }),
      picture('passOn', 'kit/arrow_next', { size: [64, 64], y: 36 }),
      itemCell('targetHeroItem', { side: SIDE, x: 160, y: 36, named: true, tappable: true, active: false }),
      group('item_mask', { x: 160, y: 36, size: [SIDE, SIDE] }, [
        picture('nobody', 'kit/cell_0', { size: [SIDE, SIDE] }),
        text('question', '?', { size: [80, 80], fontSize: 56, color: look.quiet }),
      ]),
      text('tips', '', { size: [580, 50], y: -94, fontSize: 22, color: look.quiet }),
    ]),
    tabBar('filterTabBar', 6, { icon: true, top: 334 }),
    wideList('content', { cell: heroBagCell, top: 442, bottom: 132, empty: emptyView(words.empty) }),
    button('putDownBtn', words.other, { size, bottom: 32, left: 32 }),
    button('okBtn', words.ok, { size, bottom: 32, right: 32, kind: 'gold' }),
  ]);
