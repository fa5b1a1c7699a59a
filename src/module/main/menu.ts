import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';

export interface MenuEntry {
  feature: Feature;
  words: string;
  icon: string;
  /** Type of the red dot on the entry. */
  notice?: number;
}

/** Entries of the bottom menu from left to right, each for a main screen. */
export const menu: readonly MenuEntry[] = [
  { feature: Feature.Risk, words: '战斗@menu', icon: 'icon/crossed-swords' },
  { feature: Feature.Hero, words: '宠物', icon: 'icon/lion', notice: NoticeType.HeroMenu },
  { feature: Feature.Equip, words: '装备', icon: 'icon/shield', notice: NoticeType.EquipmentMenu },
  {
    feature: Feature.CrystalTower,
    words: '水晶',
    icon: 'icon/crystal-ball',
    notice: NoticeType.CrystalMenu,
  },
  {
    feature: Feature.Bag,
    words: '背包',
    icon: 'icon/backpack',
    notice: NoticeType.bagEntryRedpoint,
  },
  {
    feature: Feature.Campaign,
    words: '副本',
    icon: 'icon/castle',
    notice: NoticeType.CampaignMenu,
  },
];
