import { avatarPicture } from '#component/player/avatarPicture';
import { AvatarLO, HeroDermaLO, HeroHandbookLO } from '#config/table/heroes';
import { ItemLO, MainWayLO, WayLO } from '#config/table/items';
import { SummonerDermaLO } from '#config/table/player';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BagModule } from '#module/bag/BagModule';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroDermaModule } from '#module/hero_derma/HeroDermaModule';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { ItemType } from '#proxy/proto/PropProto';
import { portraitForms } from '#rules/player/portraits';
import { captioned, i18n, listed } from '#runtime/i18n';
import { PlayerModule } from './PlayerModule';

export enum AvatarTab {
  Normal = 1,
  Special = 2,
  Frame = 3,
}

/** A picture or frame that players can choose for themselves. */
export interface AvatarRecord {
  /** Kind of a hero, or code of an item; 0 for skins and the default frame. */
  readonly code: number;
  /** Name of the picture; for items its whole path. */
  readonly avatar: string;
  readonly type: EntityType;
  /** When it expires, in server seconds. */
  readonly dt: number;
  readonly name: string;
  readonly desc?: string;
  readonly initStar?: number;
  readonly color?: number;
  readonly isGet: boolean;
  readonly subType: AvatarTab;
}

const NEVER_EXPIRES = 99999999999;
/** Sorts skins before heroes. */
const SKIN_COLOR = 999999;

/** Path or web address of the picture that the player uses. */
export const wornAvatar = (): string => avatarPicture(PlayerModule.Ins.playerInfo?.avatar);

export function isWorn({ subType, code, avatar }: AvatarRecord): boolean {
  if (subType !== AvatarTab.Frame) return ResPathUtils.getShuzhiPath(avatar) === wornAvatar();
  return code === Number(PlayerModule.Ins.playerInfo?.frame || 0);
}

/** Pictures or frames of a tab, each picture once: the entry that expires last, then one that the player has. */
export function avatarsOf(tab: AvatarTab): AvatarRecord[] {
  const sorted = makers[tab]()
    .reverse()
    .sort((a, b) => b.dt - a.dt || Number(b.isGet) - Number(a.isGet) || (b.color ?? 0) - (a.color ?? 0));
  const seen = new Set<string>();
  return sorted.filter(({ avatar }) => {
    const picture = ResPathUtils.getShuzhiPath(avatar);
    return !seen.has(picture) && seen.add(picture);
  });
}

const makers: Readonly<Record<AvatarTab, () => AvatarRecord[]>> = {
  [AvatarTab.Normal]: () => [
    ...heroAvatars(),
    ...skinAvatars(SummonerDermaLO, EntityType.EEntityTypeSummonerDerma, (code) =>
      SummonerModule.Ins.hasSkin(code),
    ),
    ...skinAvatars(HeroDermaLO, EntityType.EEntityTypeDerma, (code) =>
      Boolean(HeroDermaModule.Ins.getDermaInfoByCode(code)),
    ),
    ...itemsOf(ItemType.EPropTypeAvatar, AvatarTab.Normal),
  ],
  [AvatarTab.Special]: () => ownedFirst(ItemType.EPropTypeAvatar, AvatarTab.Special),
  [AvatarTab.Frame]: () => [
    ...ownedFirst(ItemType.EPropTypeFrame, AvatarTab.Frame),
    {
      code: 0,
      avatar: '',
      type: EntityType.EEntityTypeItem,
      dt: NEVER_EXPIRES,
      name: '默认',
      isGet: true,
      subType: AvatarTab.Frame,
    },
  ],
};

function heroAvatars(): AvatarRecord[] {
  const forms = portraitForms();
  return HeroHandbookLO.store.getKeys().flatMap((kind) => {
    const form = forms.get(kind);
    const row = form && AvatarLO.get(form.avatarCode);
    if (!form || !row) return [];
    const { initStar, color } = form;
    const isGet = HeroModule.Ins.containsHeroInHistroy(form.code);
    return [
      {
        code: kind,
        avatar: row.avatar2,
        name: row.name,
        type: EntityType.EEntityTypeHero,
        dt: 0,
        initStar,
        color,
        isGet,
        subType: AvatarTab.Normal,
      },
    ];
  });
}

function skinAvatars(
  table: typeof HeroDermaLO | typeof SummonerDermaLO,
  type: EntityType,
  has: (code: number) => boolean,
): AvatarRecord[] {
  return table.store.getKeys().flatMap((code) => {
    const row = AvatarLO.get(code);
    if (!row) return [];
    return [
      {
        code: 0,
        avatar: row.avatar2,
        name: row.name,
        type,
        dt: 0,
        initStar: 0,
        color: SKIN_COLOR,
        isGet: has(code),
        subType: AvatarTab.Normal,
      },
    ];
  });
}

/** Pictures or frames that are items. */
const itemsOf = (kind: ItemType, subType: AvatarTab): AvatarRecord[] =>
  ItemLO.store.getValues().flatMap((row) => (row.type === kind ? ofItem(row, subType) : []));

/** First the items that the player has, with their expiry, then all others that are still available. */
const ownedFirst = (kind: ItemType, subType: AvatarTab): AvatarRecord[] => [
  ...BagModule.Ins.getItemByType(kind).map(({ config, expiredDt }) => ofItem(config, subType, expiredDt)),
  ...itemsOf(kind, subType),
];

function ofItem({ id, name, desc, icon }: ItemLO, subType: AvatarTab, dt = 0): AvatarRecord {
  const isGet = BagModule.Ins.getItemNumByID(id) > 0;
  return {
    code: id,
    avatar: ResPathUtils.getShuzhiPath(icon),
    name,
    desc: (!isGet && sourcesOf(id)) || desc,
    dt,
    type: EntityType.EEntityTypeItem,
    isGet,
    subType,
  };
}

/** Text that tells where an item comes from. */
function sourcesOf(id: number): string {
  const row = MainWayLO.store.find(
    ({ entityType, code }) => entityType === EntityType.EEntityTypeItem && code === id,
  );
  const ways = Array.from(row?.ways ?? [], (way) => WayLO.get(way)?.desc ?? '');
  return ways.length ? captioned(i18n('获取途径：'), listed(ways)) : '';
}
