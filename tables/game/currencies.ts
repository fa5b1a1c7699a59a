import { PropertyColorLO } from '#config/table/items';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { blank, rows } from '../format/TableContent';
import { say } from './say';

const { EColorTypeGreen: Green, EColorTypeBlue: Blue, EColorTypePurple: Purple } = ColorType;

const money: readonly (readonly [Currency, icon: string, ColorType, name: string, desc: string])[] = [
  [
    Currency.EPropertyTypeDiamond,
    'gem_stone',
    Purple,
    say('点券', 'Diamonds'),
    say('珍贵的通用货币', 'Precious, and accepted everywhere'),
  ],
  [
    Currency.EPropertyTypeGold,
    'coin',
    Blue,
    say('金币', 'Gold'),
    say('最常用的货币', 'For nearly everything'),
  ],
  [
    Currency.EPropertyTypeArena,
    '1st_place_medal',
    Blue,
    say('竞技币', 'Arena Coins'),
    say('竞技场商店的货币', 'For the arena shop'),
  ],
  [
    Currency.EPropertyTypeDevote,
    'beating_heart',
    Blue,
    say('联盟币', 'Guild Merit'),
    say('用于科技中心的技能', 'For skills in the guild workshop'),
  ],
  [
    Currency.EPropertyTypeBossHonor,
    'military_medal',
    Purple,
    say('荣誉', 'Honour'),
    say('挑战BOSS所得', 'From fights with bosses'),
  ],
  [
    Currency.EPropertyTypeFriendIntimacy,
    'sparkling_heart',
    Blue,
    say('友情点', 'Friendship'),
    say('好友之间的心意', 'From friends'),
  ],
  [
    Currency.EPropertyTypeSoul,
    'dizzy',
    Purple,
    say('英魂', 'Hero Spirit'),
    say('遣散英雄所得', 'From heroes who went their own way'),
  ],
  [
    Currency.EPropertyTypeCrystalTower,
    'crystal_ball',
    Blue,
    say('水晶积分', 'Crystal Score'),
    say('开启水晶所得', 'From opening crystals'),
  ],
  [
    Currency.EPropertyTypeFishGold,
    'thing/fish_coin',
    Blue,
    say('鱼币', 'Fish Coins'),
    say('卖鱼所得', 'From selling fish'),
  ],
];

const experiences: readonly (readonly [Experience, name: string, desc: string])[] = [
  [Experience.EExpTypePlayer, say('经验', 'Experience'), say('提升玩家等级', 'Raises your level')],
  [Experience.EExpTypeVip, say('VIP经验', 'VIP Experience'), say('提升VIP等级', 'Raises your VIP level')],
  [
    Experience.EExpTypeGuild,
    say('联盟经验', 'Guild Experience'),
    say('提升联盟等级', "Raises your guild's level"),
  ],
  [
    Experience.EExpTypeSecondAchievement,
    say('成就点', 'Achievement Points'),
    say('提升成就等级', 'Raise your achievement level'),
  ],
  [Experience.EExpTypeDailyTask, say('日活跃', 'Daily Points'), say('开启每日宝箱', "Open the day's chests")],
  [
    Experience.EExpTypeWeekTask,
    say('周活跃', 'Weekly Points'),
    say('开启每周宝箱', "Open the week's chests"),
  ],
  [
    Experience.EExpTypeFishing,
    say('渔夫经验', 'Fishing Experience'),
    say('提升渔夫等级', 'Raises your fishing level'),
  ],
];

/** Look-ups by code alone take the first row, so money stands before experience. */
export default [
  rows(PropertyColorLO, [
    ...money.map(([code, icon, color, name, desc]) => ({
      ...blank(PropertyColorLO),
      type: EntityType.EEntityTypeMoney,
      code,
      color,
      icon,
      name,
      shortDesc: name,
      desc,
    })),
    ...experiences.map(([code, name, desc]) => ({
      ...blank(PropertyColorLO),
      type: EntityType.EEntityTypeExp,
      code,
      color: Green,
      icon: 'exp',
      name,
      shortDesc: name,
      desc,
      showType: '2',
    })),
  ]),
];
