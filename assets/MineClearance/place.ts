import { HeroFormationViewHeroFormationItemComponent } from '#component/hero/HeroFormationViewHeroFormationItemComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { caption, group, picture, starRow } from '../component';

/** A hero on a platform, with its level, who will enter the maze. The list of heroes tells the rest. */
export const mazePlace = (name: string, x = 0): NodeSpec => ({
  name,
  size: [116, 210],
  x,
  parts: [use(HeroFormationViewHeroFormationItemComponent)],
  children: [
    picture('spot', 'kit/platform', { size: [112, 28], y: -62 }),
    picture('base', '', { size: [54, 54], y: -22 }),
    group('infoGroup', {}, [
      { name: 'heroNode', y: -60, parts: [use(HeroDynamicModel)] },
      caption('heroLevel', '', { size: [110, 30], y: 78, fontSize: 22 }),
      group('unseen', { active: false }, [
        picture('heroProfession'),
        picture('starBg'),
        starRow('heroStarNode'),
        caption('heroName'),
      ]),
    ]),
  ],
});
