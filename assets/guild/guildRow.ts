import { type NodeSpec, use } from '#engine/prefab/build';
import { GuildInfoItemComp } from '#module/guild/items/GuildInfoItemComp';
import { button, costButton, guildFlag, INNER, look, picture, row, skin, text } from '../component';

const HEIGHT = 112;

/** A guild that can be joined. Its `GuildInfoItemComp` takes the record. */
export function guildRow(name: string): NodeSpec {
  const half = INNER / 2;
  const place = { size: [172, 84], x: half - 98 } as const;
  const fact = { fontSize: 22, color: look.quiet } as const;
  return {
    name,
    size: [INNER, HEIGHT],
    parts: [use(GuildInfoItemComp)],
    children: [
      skin('rowEdge', 'card_light', { size: [INNER, HEIGHT] }),
      skin('rowBg', 'card', { size: [INNER, HEIGHT] }),
      guildFlag('flag', 66, { x: 56 - half }),
      text('nameLb', '', {
        size: [300, 36],
        x: 110 - half,
        y: 21,
        align: 'left',
        fontSize: 26,
      }),
      row('facts', { size: [300, 30], x: 110 - half, y: -21, anchor: [0, 0.5], justify: 'start', gap: 6 }, [
        picture('memberIcon', 'icon/busts-in-silhouette', { size: [26, 26] }),
        text('playerCountLb', '', fact),
        picture('fightIcon', 'icon/flexed-biceps', { size: [26, 26] }),
        text('fightCapLb', '', fact),
      ]),
      button('applyBtn', '加入', { ...place, kind: 'gold', fontSize: 26 }),
      costButton('requireBtn', '加入', { ...place, kind: 'purple', fontSize: 26 }),
      skin('selectImg', 'select', { size: [INNER + 10, HEIGHT + 10], active: false }),
    ],
  };
}
