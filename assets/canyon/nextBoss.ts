import { type NodeSpec, use } from '#engine/prefab/build';
import { CanyonBossComp } from '#module/canyon/items/CanyonBossComp';
import { caption, group, type Place, picture, rows, skillIcon, skin, text } from '../component';

const [HEAD_SIDE, SKILL_SIDE] = [96, 70];

/** A skill of the boss without its name, which a tap shows. */
const skill = skillIcon('skill', { size: [SKILL_SIDE, SKILL_SIDE], named: false });

/** The next boss, its weakness and its skills: `showFrom(wave)` of its `CanyonBossComp`. 330 by 126. */
export const nextBoss = (name: string, place: Place = {}): NodeSpec =>
  group(name, { ...place, size: [330, 126], parts: [use(CanyonBossComp)] }, [
    group('signs', {}, [
      skin('bossCell', 'cell_6', { x: -110, y: 6, size: [HEAD_SIDE, HEAD_SIDE] }),
      picture('bossHead', '', { x: -110, y: 8, size: [HEAD_SIDE * 0.78, HEAD_SIDE * 0.78] }),
      skin('fear', 'tag_3', {
        x: -110,
        y: -46,
        size: [112, 36],
        children: [caption('fearWords', '', { size: [104, 32], fontSize: 22 })],
      }),
      text('bossName', '', { x: -52, y: 42, size: [216, 38], fontSize: 28, align: 'left' }),
      rows('skills', {
        cell: skill,
        horizontal: true,
        gap: 12,
        x: 56,
        y: -20,
        size: [216, SKILL_SIDE],
      }),
    ]),
  ]);
