import { PROFESSION_CONFIG } from '#core/constant/display';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import type { HandBookKind, HandBookSource } from './HandBookKind';

/** The parts of the handbook, in the order of their buttons. */
export enum HandBook_Type {
  Hero = 0,
  Toy = 1,
  Skin = 2,
  Magic = 3,
}

/** A tab above the grid that keeps some of the entries. */
export interface HandBookFilter {
  readonly name: string;
  readonly icon: string;
  keeps(source: HandBookSource): boolean;
}

/** One part of the handbook. */
export interface HandBook {
  readonly type: HandBook_Type;
  readonly name: string;
  readonly icon: string;
  readonly noticeType: number;
  /** Feature that has to be unlocked before. */
  readonly feature?: Feature;
  readonly filters: readonly HandBookFilter[];
  /** Whether one filter is always chosen, with its own count. Otherwise a filter is optional, and can be deselected. */
  readonly isSplit?: boolean;
}

const UI = 'handBook/ui/ui/';

const professions = PROFESSION_CONFIG.slice(1).map(({ name, tabIcon }, i): HandBookFilter => {
  return { name, icon: tabIcon, keeps: ({ profession }) => profession === i + 1 };
});

const ofType = (name: string, icon: string, wanted: EntityType): HandBookFilter => ({
  name,
  icon: `${UI}${icon}`,
  keeps: ({ type }) => type === wanted,
});

const books: readonly HandBook[] = [
  {
    type: HandBook_Type.Hero,
    name: '宠物',
    icon: `${UI}tj_icon_chongwu`,
    noticeType: NoticeType.handBookHero,
    filters: professions,
  },
  {
    type: HandBook_Type.Toy,
    name: '玩具@all',
    icon: `${UI}tj_icon_wanju`,
    noticeType: NoticeType.handBookArtifact,
    filters: [],
  },
  {
    type: HandBook_Type.Skin,
    name: '皮肤',
    icon: `${UI}tj_icon_pifu`,
    noticeType: NoticeType.handBookSkin,
    isSplit: true,
    filters: [
      ofType('英雄皮肤', 'common_btn_chongwu', EntityType.EEntityTypeDerma),
      ofType('主角皮肤', 'common_btn_zhuren', EntityType.EEntityTypeSummonerDerma),
    ],
  },
  {
    type: HandBook_Type.Magic,
    name: '神器@all',
    icon: `${UI}tj_icon_shenqi`,
    noticeType: NoticeType.handBookMagic,
    feature: Feature.Magical,
    filters: [],
  },
];

const kinds = new Map<EntityType, { book: HandBook_Type; kind: HandBookKind }>();

/**
 * Shows a kind of thing in a part of the handbook. A part without any is hidden. Example:
 * `addHandBookKind(HandBook_Type.Toy, EntityType.EEntityTypeHeroArtifact, toyKind)`.
 */
export function addHandBookKind(book: HandBook_Type, type: EntityType, kind: HandBookKind): void {
  kinds.set(type, { book, kind });
}

export const handBookKind = (type: EntityType): HandBookKind | undefined => kinds.get(type)?.kind;

/** Everything that a part collects, in the order of its tables. */
export const sourcesOf = (book: HandBook_Type): HandBookSource[] =>
  [...kinds.values()].flatMap((each) => (each.book === book ? each.kind.getAllInfo() : []));

export const shownBooks = (): HandBook[] =>
  books.filter(({ type }) => [...kinds.values()].some(({ book }) => book === type));
