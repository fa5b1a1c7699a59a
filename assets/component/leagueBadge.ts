import { type NodeSpec, use } from '#engine/prefab/build';
import { QualifyingStageItem } from '#module/qualifying/items/QualifyingStageItem';
import { at, caption, group, type Place, picture, skin } from '../kit';

/** Vertical offsets of the five stars, which form an arc, for an emblem 300 wide. */
const STAR_OFFSETS = [0, -8, -14, -8, 0];

/**
 * The emblem of a league, its stars and its name. `size` is the emblem's; stars and name hang below it, together as
 * high as half of it. Its `QualifyingStageItem` takes the `level`. `plain` shows the emblem alone.
 */
export function leagueBadge(name: string, options: Place & { plain?: boolean } = {}): NodeSpec {
  const { plain = false, ...place } = options;
  const [side] = place.size ?? [300];
  const star = side * 0.2;
  const words = [side * 1.6, side * 0.22] as const;
  const settings: Partial<QualifyingStageItem> = {
    isShowStar: !plain,
    showStageName: !plain,
    stageNameFontSize: Math.round(side * 0.16),
  };
  return {
    name,
    ...at({ ...place, size: [side, side] }),
    parts: [use(QualifyingStageItem, settings)],
    children: [
      picture('leagueEmblem', '', { size: [side, side] }),
      group(
        'leagueStars',
        { y: -side * 0.48 },
        STAR_OFFSETS.map((y, i) =>
          picture(`leagueStar${i}`, 'kit/star_off', {
            size: [star, star],
            x: (i - 2) * star * 0.98,
            y: (y * side) / 300,
          }),
        ),
      ),
      // Below the emblem, outside the node's own size.
      group('leagueWords', { y: -side * 0.74 }, [
        skin('leagueNameBg', 'pill', { size: words, active: false }),
        caption('leagueName', '', { size: words, fontSize: settings.stageNameFontSize }),
      ]),
    ],
  };
}
