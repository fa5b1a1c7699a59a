import { RnakSubViewItem } from '#component/player/RnakSubViewItem';
import { LayoutAlign, LayoutType } from '#engine/layout/Layout';
import { type NodeSpec, use } from '#engine/prefab/build';
import { button, group, INNER, look, picture, richText, row, skin, text } from '../kit';
import { playerHead } from './playerHead';

const HEIGHT = 108;
const lines = { type: LayoutType.Vertical, justify: LayoutAlign.Center, align: LayoutAlign.Start };

/**
 * A player or a guild in a ranking: place or medal, head, name over a line of details, value. `isOwn`: on gold. Its
 * `RnakSubViewItem` takes the record.
 */
export function rankRow(name: string, isOwn = false, width = INNER): NodeSpec {
  const half = width / 2;
  const place = { size: [64, 64], x: 46 - half } as const;
  const head = { size: [80, 80], x: 130 - half } as const;
  const room = width - 350;
  const small = { fontSize: 20, color: look.quiet } as const;
  const right = { size: [140, 34], x: half - 20, align: 'right' } as const;
  const caption = { ...right, y: 18, fontSize: 20, color: look.quiet } as const;
  return {
    name,
    size: [width, HEIGHT],
    parts: [use(RnakSubViewItem)],
    children: [
      skin('itemBg', isOwn ? 'card_gold' : 'card', { size: [width, HEIGHT] }),
      picture('rank_img', '', place),
      text('rankTxt', '', { ...place, fontSize: 30 }),
      text('noRankTxt', '未上榜', { ...place, size: [76, 44], fontSize: 22, color: look.quiet }),
      playerHead('playerHead', head),
      picture('player_frame_plus', '', { ...head, size: [92, 92] }),
      group('guildHead', head, [
        picture('guild_bg', '', { size: [76, 76] }),
        picture('guild_avatar', '', { size: [48, 48] }),
      ]),
      group('lines', { anchor: [0, 0.5], size: [room, HEIGHT], x: 184 - half, layout: lines }, [
        text('playerName', '', { size: [room, 34], align: 'left' }),
        row('rankFacts', { size: [room, 34], gap: 12, justify: 'start' }, [
          text('server_num', '', small),
          row('guild_member_gp', { size: [0, 30], gap: 6, hugs: true }, [
            picture('guild_people', 'icon/busts-in-silhouette', { size: [26, 26] }),
            text('guild_num', '', small),
          ]),
        ]),
        richText('richText', '', { ...small, maxWidth: room, lineHeight: 26, align: 'left' }),
      ]),
      group('keyBg', { size: [0, 0] }),
      text('keyTxt', '', caption),
      text('valueTxt', '', { ...right, y: -14 }),
      text('keyTxt01', '', caption),
      text('valueTxt01', '', { ...right, y: -14 }),
      picture('rise_img', '', { size: [44, 44], x: half - 190 }),
      button('checkBtn', '查看', { kind: 'blue', small: true, size: [112, 56], x: half - 176 }),
    ],
  };
}
