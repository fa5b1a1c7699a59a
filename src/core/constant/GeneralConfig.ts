import type { RewardRecord } from '#config/column/rewards';
import { FishingAttrDescLO } from '#config/table/fishing';
import { HeroArtifactLO, RuneLO } from '#config/table/gear';
import { HeroLO } from '#config/table/heroes';
import { ItemLO, PropertyColorLO } from '#config/table/items';
import { MagicalLO } from '#config/table/magicals';
import type { Vec4 } from '#engine/math/geometry';
import type { Node } from '#engine/scene/Node';
import { EntityType } from '#proxy/proto/CommonProto';
import { typeOfCode } from '#rules/growth/entityCodes';
import { i18n } from '#runtime/i18n';
import { List } from '#runtime/List';
import { LogMgr } from '#runtime/LogMgr';
import { Mathf } from '#runtime/Mathf';
import { ATTR_CONFIG, COLOR_2_FONT_COLOR, HERO_TIER_IMG_TAG } from './ClientEnum';

/** An array or a `List` of numbers, as tables and messages hold them. */
type Numbers = ArrayLike<number>;
/** Attribute number and value. */
type AttrPair = [id: number, value: number];
/** Entity type, code and count. */
type Triple = [type: number, code: number, num: number];

/** An entity's row in its table. Heroes have their name and pictures in their avatar's row. */
export interface EntityConfig {
  readonly color: number;
  readonly icon?: string;
  readonly name?: string;
  readonly shortDesc?: string;
  readonly desc?: string;
}

/** Star images by tier: every five stars have one. */
const starImages = [
  'star/common_img_xingxing',
  'star/common_img_xxzi',
  'star/common_img_xxcheng',
  'star/common_img_xxhong',
  'star/common_img_dxxjin',
  'star/common_img_dxxzi',
  'star/common_img_dxxcheng',
  'star/common_img_dxxhong',
];

const MISSING = 'key error';

/** Rules that screens of every feature share: values of attributes, lists of rewards, how an entity is shown. */
export class GeneralConfig {
  /** Percentages are stored in ten-thousandths, other attributes in hundredths. */
  static readonly denominator = 10000;
  static readonly scaleRatio = 100;

  // --- attributes ---

  static isPercentAttrType(id: number): boolean {
    return (id > 500 && id <= 1000) || id > 1500;
  }

  /** Whether the attribute counts for the whole team. */
  static isWholeAttrType(id: number): boolean {
    return id > 1000;
  }

  static getAttrName(id: number): string {
    return i18n(ATTR_CONFIG[id]?.name ?? MISSING);
  }

  static getAttrIcon(id: number): string {
    return ATTR_CONFIG[id]?.icon ?? MISSING;
  }

  static getAttrIcon2(id: number): string {
    return ATTR_CONFIG[id]?.icon2 ?? MISSING;
  }

  static getAttrIcon3(id: number): string {
    return ATTR_CONFIG[id]?.icon3 ?? MISSING;
  }

  static getAttrSuffix(id: number): string {
    return GeneralConfig.isPercentAttrType(id) ? '%' : '';
  }

  /** "25.5%" or "9.5". */
  static getAttrValueStr(id: number, value = 0, decimals = 2): string {
    return `${value > 0 ? Mathf.floor(toShown(id, value), decimals) : 0}${GeneralConfig.getAttrSuffix(id)}`;
  }

  /** The value that players read: a percentage with decimals, or another attribute as a whole number. */
  static getAttrValue(id: number, value = 0, decimals = 2): number {
    if (!(value > 0)) return 0;
    return Mathf.floor(toShown(id, value), GeneralConfig.isPercentAttrType(id) ? decimals : 0);
  }

  static getFishingAttrName(type: number): string {
    return i18n(FishingAttrDescLO.get(type)?.name ?? MISSING);
  }

  /** Fishing attributes are stored as whole numbers, except for percentages. */
  static getFishingAttrValue(id: number, value = 0, decimals = 2): number {
    if (GeneralConfig.isPercentAttrType(id)) return GeneralConfig.getAttrValue(id, value, decimals);
    return value > 0 ? Math.floor(value) : 0;
  }

  /** The attributes of both lists, added up and in the order of their numbers. */
  static AttrAddAttr(a: Iterable<Numbers>, b: Iterable<Numbers>): List<AttrPair> {
    const sums = new Map<number, number>();
    for (const pair of a) sums.set(toInt(pair[0]), toInt(pair[1]));
    for (const pair of b) sums.set(toInt(pair[0]), (sums.get(toInt(pair[0])) ?? 0) + toInt(pair[1]));
    return List.from<AttrPair>(sums).sort((x, y) => x[0] - y[0]);
  }

  /** Attributes times a number, or each raised by the ten-thousandths that a list has for its attribute. */
  static AttrMutilAttr(list: Iterable<Numbers>, factor?: number | Iterable<Numbers>): List<AttrPair> {
    const result = new List<AttrPair>();
    if (factor === undefined) return result;
    const raises = typeof factor === 'number' ? [] : [...factor];
    for (const { 0: id, 1: value } of list) {
      const ownRaises = raises.filter((raise) => raise[0] === id);
      for (const raise of ownRaises) result.add([id, Mathf.floor(value * (raise[1] / 10000 + 1))]);
      if (!ownRaises.length)
        result.add([id, typeof factor === 'number' ? Mathf.floor(value * factor) : value]);
    }
    return result;
  }

  // --- rewards ---

  /** The rewards of both lists in a new one, with the counts of the same entity added up. */
  static rewardsAdd(a: Iterable<Numbers>, b: Iterable<Numbers>): List<Triple> {
    const sum = new List<Triple>();
    for (const { 0: type, 1: code, 2: num } of a) sum.add([type, code, num]);
    for (const { 0: type, 1: code, 2: num } of b) {
      const same = sum.find((reward) => reward[0] === type && reward[1] === code);
      if (same) same[2] += num;
      else sum.add([type, code, num]);
    }
    return sum;
  }

  static convertRewardList(rewards: Iterable<Numbers>): RewardRecord[] {
    return Array.from(rewards, ({ 0: type, 1: code, 2: num }) => ({ type, code, num }));
  }

  static convertRewardListToList(rewards: Iterable<Numbers>): List<RewardRecord> {
    return List.from(GeneralConfig.convertRewardList(rewards));
  }

  // --- how an entity is shown ---

  /** The table row that describes an entity. Without a type, it follows from the code. */
  static getEntityConfigByCode(type: number | undefined, code = 0): EntityConfig | undefined {
    if (!Number(code)) return undefined;
    const kind = (type ?? typeOfCode(code)) || EntityType.EEntityTypeMoney;
    switch (kind) {
      case EntityType.EEntityTypeItem:
        return ItemLO.get(code);
      case EntityType.EEntityTypeHero:
        return HeroLO.get(code);
      case EntityType.EEntityTypeEquip:
        return undefined;
      case EntityType.EEntityTypeHeroArtifact:
        return HeroArtifactLO.get(code);
      case EntityType.EEntityTypeRune:
        return RuneLO.get(code);
      case EntityType.EEntityTypeMagical:
        return MagicalLO.get(code);
    }
    // Money and experience; no other kind has rows here.
    const row = PropertyColorLO.store.find((row) => row.type === kind && row.code === code);
    if (row) return row;
    LogMgr.logError('error 配置不存在 t_property_color', code);
    const name = i18n(' 配置不存在 t_property_color code:') + code;
    return { color: 6, icon: 'role_img_buzhengwenhao', name, shortDesc: '', desc: '' };
  }

  /** The star image for a number of stars, and how often to draw it. */
  static getHeroStarInfo(stars: number): { src: string; num: number } {
    const image = starImages[Math.ceil(stars / 5) - 1] ?? starImages[0];
    return { src: `resources/ui/common/${image}`, num: stars > 0 ? stars % 5 || 5 : 0 };
  }

  /** The spacing of the stars on an item cell. */
  static getHeroStarGapForBaseItem(stars: number): number {
    return stars > 20 ? -27 : -10;
  }

  /** The badge of a hero's tier, or an empty text. */
  static getHeroTierTag(heroCode: number): string {
    const tier = HeroLO.get(heroCode)?.tier;
    // Tiers 1 and 2 share a badge, and so do 3 and 4.
    return (tier !== undefined && HERO_TIER_IMG_TAG[Math.ceil(tier / 2)]) || '';
  }

  static getColorByColor(quality: number): string {
    return COLOR_2_FONT_COLOR[quality];
  }

  /**
   * Puts a detail panel above the element that was tapped, or lower where the screen ends. `anchor` holds the
   * element's place in the world and its size.
   */
  static setItemDetailViewPos(anchor: Partial<Vec4>, panel: Node): void {
    let canvas = panel;
    while (canvas.parent) canvas = canvas.parent;
    const half = panel.height / 2;
    const above = (anchor.y ?? 0) + (anchor.w ?? 0) / 2 + half + 10;
    const place = { x: canvas.width / 2, y: Math.min(above, canvas.height - half - 100) };
    panel.position = panel.parent?.toLocal(place) ?? place;
  }
}

/** An attribute's stored value in the unit in which players read it. */
function toShown(id: number, value: number): number {
  return GeneralConfig.isPercentAttrType(id)
    ? (value * 100) / GeneralConfig.denominator
    : value / GeneralConfig.scaleRatio;
}

const toInt = (value: number) => Math.trunc(Number(value));
