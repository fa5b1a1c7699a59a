import { NoticeType } from '#module/notice/NoticeType';
import { MODULE_Common_Enum } from '#proxy/proto/CommonProto';

export interface MenuEntry {
  feature: MODULE_Common_Enum;
  words: string;
  icon: string;
  /** The kind of red dot that stands on it. */
  notice?: number;
}

/** The bottom menu, from left to right: the main states of the game. */
export const menu: readonly MenuEntry[] = [
  { feature: MODULE_Common_Enum.Risk, words: '冒险', icon: 'icon/crossed-swords' },
  { feature: MODULE_Common_Enum.Hero, words: '英雄', icon: 'icon/lion', notice: NoticeType.HeroMenu },
  { feature: MODULE_Common_Enum.Equip, words: '装备', icon: 'icon/shield', notice: NoticeType.EquipmentMenu },
  {
    feature: MODULE_Common_Enum.CrystalTower,
    words: '水晶',
    icon: 'icon/crystal-ball',
    notice: NoticeType.CrystalMenu,
  },
  {
    feature: MODULE_Common_Enum.Bag,
    words: '背包',
    icon: 'icon/backpack',
    notice: NoticeType.bagEntryRedpoint,
  },
  {
    feature: MODULE_Common_Enum.Campaign,
    words: '挑战',
    icon: 'icon/castle',
    notice: NoticeType.CampaignMenu,
  },
];
