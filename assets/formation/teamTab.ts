import { use } from '#engine/prefab/build';
import { HeroFormationViewMultiTeamItem } from '#module/formation/items/HeroFormationViewMultiTeamItem';
import { caption, picture, share, skin, text } from '../component';

const SIZE = [share(6, 688, 8), 76] as const;

/** The tab of a team, above the field. */
export const teamTab = {
  name: 'teamTab',
  size: SIZE,
  parts: [use(HeroFormationViewMultiTeamItem)],
  children: [
    skin('itemBg', 'tab_off', { size: SIZE }),
    text('teamName', '', { size: [SIZE[0] - 16, 40], y: 2, fontSize: 26 }),
    skin('curImg', 'tag_2', {
      size: [78, 28],
      y: 34,
      active: false,
      children: [caption('curWords', '使用中', { size: [72, 24], fontSize: 17 })],
    }),
    picture('lockImg', 'kit/lock', { size: [34, 34], x: SIZE[0] / 2 - 14, y: 26, active: false }),
  ],
};
