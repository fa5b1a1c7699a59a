import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroColorItem } from '#framework/view/model/HeroColorItem';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import {
  button,
  caption,
  card,
  closeHint,
  cover,
  fill,
  group,
  look,
  model,
  picture,
  rays,
  row,
  rows,
} from '../kit';
import { attrRow } from './attrRow';
import { starRow } from './starRow';

const hero: NodeSpec = { name: 'heroDynamicModel', parts: [use(HeroDynamicModel)] };
const badge: NodeSpec = { name: 'heroQualityItem', active: false, parts: [use(HeroColorItem)] };

/** The title of a new look, the attributes that it gives, and a button to go on. */
const gifts: readonly NodeSpec[] = [
  caption('titleTxt', '获得新武将', {
    center: [0, 450],
    size: [660, 110],
    fontSize: 72,
    outline: 6,
    color: look.gold,
  }),
  card('heroAttrBg', { center: [0, -376], size: [608, 122] }, [
    rows('heroAttrList', {
      cell: attrRow('attr', 262),
      size: [568, 98],
      grid: true,
      gap: [44, 6],
    }),
  ]),
  button('closeBtn', '确 定', { kind: 'gold', center: [0, undefined], bottom: 96, size: [280, 88] }),
];

/** Presents a new hero on a stage of light, for a `GreetingView`, or a new look and its gifts, for a `NewLookView`. */
export function greeting(name: string, hasGifts = false): NodeSpec {
  return cover(name, [
    picture('background', 'kit/veil', { ...fill(), color: '#0e1422', opacity: 225 }),
    rays('rays', { center: [0, 400], size: [2300, 2300], opacity: 90 }, 15),
    group('lightPlace', { center: [0, 400], scale: 1.6 }, [model('light')]),
    // For a new look, `titleTxt` stands in its place.
    group('titlePlace', { center: [0, 450], size: [720, 120], active: !hasGifts }, [model('banner')]),
    picture('platform', 'kit/platform', { center: [0, -130], size: [460, 116] }),
    group('figure', { center: [0, -110], scale: 0.75 }, [hero]),
    picture('picture', '', { center: [0, 30], size: [260, 260], active: false }),
    row('nameRow', { center: [0, -250], size: [680, 60], gap: 12 }, [
      badge,
      caption('heroName', '', { fontSize: 44, outline: 4 }),
    ]),
    group('starPlace', { center: [0, -320] }, [starRow('heroStarBig')]),
    closeHint('closeTips'),
    ...(hasGifts ? gifts : []),
  ]);
}
