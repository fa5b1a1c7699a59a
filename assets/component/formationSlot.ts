/*
 * Builds a hero's place in layers: a shadow and `base` at the back, then `infoGroup` with the
 * figure and the facts about it. The root's `HeroFormationViewHeroFormationItemComponent` gets
 * `flipX`, while `isBare` changes just the node tree.
 */
import { HeroFormationViewHeroFormationItemComponent } from '#component/hero/HeroFormationViewHeroFormationItemComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { at, caption, group, type Place, picture } from '../kit';
import { starRow } from './starRow';

/** One place of a formation: a hero on its spot, with its level, stars and name. `isBare` hides all but the hero. */
export function formationSlot(
  name: string,
  options: Place & { flipX?: boolean; isBare?: boolean } = {},
): NodeSpec {
  const { flipX = false, isBare = false, ...place } = options;
  const figure: NodeSpec = { name: 'heroNode', y: -34, parts: [use(HeroDynamicModel)] };
  const base = picture('base', '', { size: [44, 44], y: -14 });
  const profession = picture('heroProfession', '', { size: [30, 30], x: -42, y: 88 });
  const level = caption('heroLevel', '', { size: [76, 26], x: 12, y: 88, fontSize: 19 });
  const starBg = picture('starBg', '', { size: [112, 22], y: -58 });
  const stars = starRow('heroStarNode', { scale: 0.5, y: -58 });
  // Two lines of 18 fill the height of 36, so a long name can wrap once.
  const words = caption('heroName', '', { size: [130, 36], y: -89, fontSize: 17, lineHeight: 18 });
  const facts = [profession, level, starBg, stars, words];
  // Bare facts still exist, under a parent with opacity 0. They sit one level deeper then:
  // `infoGroup/facts/heroLevel` instead of `infoGroup/heroLevel`. The figure stays outside that
  // parent and so remains visible.
  const info = group('infoGroup', {}, [
    figure,
    ...(isBare ? [{ name: 'facts', opacity: 0, children: facts }] : facts),
  ]);
  return {
    name,
    ...at({ size: [120, 210], ...place }),
    parts: [use(HeroFormationViewHeroFormationItemComponent, { flipX })],
    children: [picture('spot', 'kit/shadow', { size: [104, 30], y: -36 }), base, info],
  };
}
