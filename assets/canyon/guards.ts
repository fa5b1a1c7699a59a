import { HeroFormationViewHeroFormationItemComponent } from '#component/hero/HeroFormationViewHeroFormationItemComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { CanyonTeamComp } from '#module/canyon/items/CanyonTeamComp';
import { caption, group, type Place, picture, skin, starRow } from '../component';

/** Scales of the heroes who fight, and of the substitutes behind them. */
const [FIGHTER_SCALE, SUBSTITUTE_SCALE] = [0.84, 0.68];

/** A platform with a hero who guards the canyon, and the hero's level. */
const guard = (name: string, x = 0, y = 0, scale = FIGHTER_SCALE): NodeSpec => ({
  name,
  size: [116, 116],
  x,
  y,
  parts: [use(HeroFormationViewHeroFormationItemComponent)],
  children: [
    picture('spot', 'kit/platform', { size: [108, 27], y: -38 }),
    picture('base', '', { size: [44, 44], y: -6 }),
    group('infoGroup', {}, [
      group('figure', { y: -38, scale }, [{ name: 'heroNode', parts: [use(HeroDynamicModel)] }]),
      caption('heroLevel', '', { size: [104, 28], y: -44, fontSize: 20 }),
      group('unseen', { active: false }, [
        picture('heroProfession'),
        picture('starBg'),
        starRow('heroStarNode'),
        caption('heroName'),
      ]),
    ]),
  ],
});

const places = Array.from({ length: 10 }, (_, i) => ({ number: i + 1, column: i % 5, isInFront: i < 5 }));

/**
 * The ten guards of the canyon, fighters above substitutes: `team.setData({ uuid2PosMap, … })` of its `CanyonTeamComp`.
 * `isFixed`: the player can't change them here.
 */
export function guards(name: string, { isFixed = false, ...place }: Place & { isFixed?: boolean }): NodeSpec {
  const [width, height] = place.size ?? [608, 270];
  const [step, row] = [(width - 24) / 5, height / 4 - 1];
  const tag = (tagName: string, words: string, piece: 'tag_5' | 'tag_3', y: number) =>
    skin(tagName, piece, {
      x: 38 - width / 2,
      y,
      size: [76, 34],
      children: [caption(`${tagName}Words`, words, { size: [68, 28], fontSize: 20 })],
    });
  const at = ({ column, isInFront }: (typeof places)[number]) =>
    [(column - 2) * step, isInFront ? row - 4 : -row - 4] as const;
  return skin('guardStage', 'stage', {
    ...place,
    size: [width, height],
    children: [
      group(
        name,
        { size: [width, height], parts: [use(CanyonTeamComp, { useLocalData: false, blockTouch: isFixed })] },
        [
          ...places.map((slot) => {
            const [x, y] = at(slot);
            return picture(`target${slot.number}`, 'kit/glow', { size: [150, 130], x, y, active: false });
          }),
          ...places.map((slot) =>
            guard(`pos${slot.number}`, ...at(slot), slot.isInFront ? FIGHTER_SCALE : SUBSTITUTE_SCALE),
          ),
          { ...guard('carried'), zIndex: 1 },
        ],
      ),
      tag('inFront', '上场', 'tag_5', height / 2 - 2),
      tag('behind', '候补', 'tag_3', -17),
    ],
  });
}
