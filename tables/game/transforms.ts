/** The guild's laboratory improves toys and simple heroes that have all their stars. */
import type { Triple } from '#config/column/columns';
import { HeroArtifactUpgradeLO } from '#config/table/gear';
import { ModuleHelpLO } from '#config/table/guide';
import { HeroTransformLO } from '#config/table/heroes';
import { ColorType, Feature } from '#proxy/proto/CommonProto';
import { rows } from '../format/TableContent';
import { chipCode, heroCode, Item, item } from './codes';
import { builds, growth, range } from './curves';
import { bonuses, topStarOf } from './heroes';
import { talents } from './passives';
import { type Kind, roster } from './roster';
import { say } from './say';

const dust = (num: number): Triple => item(Item.TransformDust, num);

// --- toys ---

const TOY_LEVELS = 10;

// --- heroes: each star that turns blue makes them better, until they are as fine as the best ---

const [LEVELS_PER_STAR, STARS] = [6, 5];
const TOP_LEVEL = LEVELS_PER_STAR * STARS;
/** Growth with each ordinary level, as much as with two levels of the hero. */
const LEVEL_GROWTH = 0.13;
const { EColorTypeGreen: Green, EColorTypeOrange: Orange, EColorTypeDarkGold: DarkGold } = ColorType;
const simple = roster.filter(({ color }) => color <= Green);

/** Number of talents of which the player chooses one with each blue star. Later ones are better. */
const TALENT_CHOICES = 3;
const talentsOf = ({ kind }: Kind, star: number) => {
  const wanted = Math.ceil((star * 3) / STARS);
  const offered = talents.filter(({ level }) => level === wanted);
  return range(0, TALENT_CHOICES).map((place) => offered[(kind + 3 * star + place) % offered.length].skill);
};

function levelOf(hero: Kind, level: number) {
  const star = Math.floor(level / LEVELS_PER_STAR);
  const isStar = level > 0 && level % LEVELS_PER_STAR === 0;
  const build = builds[hero.profession];
  if (!build) throw new Error(`Profession ${hero.profession} has no build`);
  return {
    code: heroCode(hero.kind, topStarOf(hero)),
    transformLevel: level,
    // A hero who is summoned again brings enough shards for three stars.
    costs: level ? [dust(Math.ceil(level / 3)), ...(isStar ? [item(chipCode(hero.kind), 10)] : [])] : [],
    progress: level * 10 * 60,
    task: '',
    talent: isStar ? talentsOf(hero, star) : [],
    attr: isStar ? bonuses(0.05) : level ? growth(1.05 ** (topStarOf(hero) - 1), build, LEVEL_GROWTH) : [],
    color: star ? Math.min(DarkGold, Orange + star - 2) : 0,
    type: isStar ? 1 : 0,
  };
}

export default [
  rows(
    HeroArtifactUpgradeLO,
    range(1, TOY_LEVELS).map((level) => ({ level, costs: [dust(level)], attr: 10 * level })),
  ),
  rows(
    HeroTransformLO,
    simple.flatMap((hero) => range(0, TOP_LEVEL + 1).map((level) => levelOf(hero, level))),
  ),
  rows(ModuleHelpLO, [
    {
      id: Feature.HeroArtifactUpSection,
      content: [
        [say('改造规则', 'The Laboratory'), 1],
        [
          say(
            '满星的玩具和神器可以在这里改造，每一级都会让它们更强。',
            'Toys and artifacts with all their stars grow even stronger here, level by level.',
          ),
        ],
      ],
    },
    {
      id: Feature.HeroTransform,
      content: [
        [say('变身规则', 'Transforming Heroes'), 1],
        [
          say(
            `满星的普通英雄可以变身，一次一位。每${LEVELS_PER_STAR}级点亮一颗蓝星，品质随之提升，并可以从${TALENT_CHOICES}个天赋中选择一个。`,
            `Ordinary heroes with all their stars can be transformed, one at a time. Every ${LEVELS_PER_STAR} levels turn a star blue, raise the hero's quality and offer a choice of ${TALENT_CHOICES} talents.`,
          ),
        ],
      ],
    },
  ]),
];
