import { HugContent } from '#component/ui/layout/HugContent';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { card, column, group, look, row, text } from '../kit';
import { bubble } from './bubble';

const WIDTH = 580;
const INNER = WIDTH - 56;
const LINE_WIDTH = INNER - 44;

/** Colours of the headings of plain and of awakened skills. */
export const [plain, awakened] = ['#b3540f', '#b0338c'];

/** A card with a heading and the text below it, as high as the text. */
export function skillCard(name: string, heading: NodeSpec, words: string): NodeSpec {
  const body = column(`${name}Lines`, { size: [LINE_WIDTH, 0], hugs: true, gap: 8 }, [
    heading,
    text(words, '', {
      size: [LINE_WIDTH, 30],
      overflow: 'wrap',
      align: 'left',
      lineHeight: 34,
    }),
  ]);
  const parts = [use(HugContent, { content: link(body), extra: 36 })];
  return card(name, { size: [INNER, 90], parts }, [body]);
}

export const skillHeading = (name: string, words: string, color = plain): NodeSpec =>
  text(name, words, { size: [LINE_WIDTH, 34], align: 'left', color });

/** A heading that tells from which number of stars on a skill can awaken. */
export const starsHeading = (stars: NodeSpec): NodeSpec =>
  row('starGroupBg', { size: [LINE_WIDTH, 40], justify: 'start', gap: 8 }, [
    stars,
    text('starWords', '后可觉醒技能', { size: [LINE_WIDTH - 190, 34], align: 'left', color: plain }),
  ]);

/** What a skill does, in a bubble beside its icon. A tap anywhere else closes it. */
export function skillBubble(name: string, icon: NodeSpec, parts: NodeSpec['children']): NodeSpec {
  const head = row('skillHead', { size: [INNER, 112], gap: 18, justify: 'start' }, [
    icon,
    column('skillNames', { size: [INNER - 126, 84], gap: 6, justify: 'center' }, [
      text('skillName1', '', { size: [INNER - 126, 42], fontSize: 32, align: 'left' }),
      text('skillType', '', { size: [INNER - 126, 32], align: 'left', color: look.quiet }),
    ]),
  ]);
  return bubble(name, { width: WIDTH, top: 28, bottom: 32, gap: 14 }, [head, ...(parts ?? [])]);
}

/** Tells how to unlock a locked skill. */
export const unlockNote: NodeSpec = group('unockInfo', { size: [INNER, 36], active: false }, [
  text('unlockTxt', '', { size: [INNER, 36], color: look.lack }),
]);
