import { HeroHandbookLO } from '#config/table/heroes';
import { ItemLO } from '#config/table/items';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BagModule } from '#module/bag/BagModule';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule } from '#module/player/PlayerModule';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { canPay } from '#rules/growth/costs';
import { dueAwakening } from '#rules/growth/heroStars';
import { kindOf } from '#rules/growth/teams';
import { portraitForms } from '#rules/player/portraits';
import { readJson } from '#runtime/readJson';
import type { HeroModule } from './HeroModule';
import { MaxFormationHeroNum } from './HeroTeam';
import { HeroUtils, held } from './HeroUtils';

type Hero = Hero_GameDef_S2C;

/** A red dot needs the price of all levels up to the cap, but at most of this number. */
const MAX_PRICED_LEVELS = 50;

/** Red dots that depend on the heroes, and on the gold and items that upgrades cost. */
const GROWTH_DOTS = [
  NoticeType.Hero_Upgrade_And_Upsection_Formation,
  NoticeType.Hero_Formation_Right_Top,
  NoticeType.Hero_Upstar,
  NoticeType.Hero_Chip_Compound,
];

export function updateGrowthNotices(): void {
  for (const type of GROWTH_DOTS) NoticeMgr.Ins.updateNotice(type);
}

export function updateHeroNotices(): void {
  updateGrowthNotices();
  NoticeMgr.Ins.updateNotice(NoticeType.Hero_Put_On);
}

export function isHeroCanUpLevelOrUpSection(hero: Hero | undefined): boolean {
  if (!hero) return false;
  if (HeroUtils.isUpSectionLevel(hero)) {
    const mayRise = HeroUtils.checkCanUpSectionWithMaster(hero);
    return mayRise && canPay(HeroUtils.getHeroUpSectionCost(hero.sectionLevel), held);
  }
  const left = HeroUtils.getHeroMaxLevelWithMaster(hero) - hero.level;
  return left > 0 && canPay(HeroUtils.getUpLevelCosts(hero.level, Math.min(left, MAX_PRICED_LEVELS)), held);
}

const awakeningOf = ({ code, starLevel, awakeLevel }: Hero) =>
  dueAwakening({ code, stars: starLevel, awakening: awakeLevel });

export function isHeroCanAwake(hero: Hero | undefined): boolean {
  const due = hero && awakeningOf(hero);
  return due !== undefined && canPay(readJson(due.cost), held);
}

export function isHeroCanUpStar(hero: Hero | undefined): boolean {
  if (!hero) return false;
  if (awakeningOf(hero)) return isHeroCanAwake(hero);
  const { code } = hero;
  if (HeroUtils.isHeroMaxStar(code)) return false;
  const level = PlayerModule.Ins.playerInfo?.level ?? 0;
  return (
    level >= HeroUtils.getHeroUpStarNeedPlayerLevel(code) && canPay(HeroUtils.getHeroUpStarCost(code), held)
  );
}

/** The effect of chips; `compoundNum` is the number of them that makes a hero. */
const effectOf = (code: number) =>
  readJson<{ compoundNum?: number } | undefined>(ItemLO.get(code)?.effect) ?? {};

export function isHeroChipCanCompound(code: number): boolean {
  const { compoundNum } = effectOf(code);
  return compoundNum !== undefined && BagModule.Ins.getItemNumByID(code) >= compoundNum;
}

/** The kinds whose avatars the player may use, joined to a text that changes with each new one. */
export function avatarHash(heroes: HeroModule): string {
  const forms = portraitForms();
  const kinds = HeroHandbookLO.store
    .getKeys()
    .filter((kind) => heroes.containsHeroInHistroy(forms.get(kind)?.code ?? 0));
  return kinds
    .sort((a, b) => a - b)
    .map((kind) => `_${kind}`)
    .join('');
}

/** Registers the parents and conditions of the hero screens' red dots. */
export function registerHeroNotices(heroes: HeroModule): void {
  const notices = NoticeMgr.Ins;
  const type = NoticeType;
  notices.setChildType(type.HeroMenu, [
    type.Hero_Upgrade_And_Upsection_Formation,
    type.Hero_Formation_Right_Top,
    type.Hero_Put_On,
    type.Hero_Bag_Entrance,
    type.handBookEntryRedpoint,
  ]);
  notices.setChildType(type.Hero_Bag_Entrance, [type.Hero_Upstar, type.Hero_Chip_Compound]);
  notices.setChildType(type.handBookEntryRedpoint, [
    type.handBookHero,
    type.handBookArtifact,
    type.handBookRewardRedpoint,
  ]);
  notices.setChildType(type.PLAYER_AVATAR, type.PLAYER_AVATAR_HERO);

  const team = () => heroes.teamHeroes;
  const checks: readonly (readonly [number, () => boolean | number])[] = [
    [type.Hero_Upgrade_And_Upsection_Formation, () => heroes.checkUpLevelOrUpSection()],
    [
      type.Hero_Formation_Right_Top,
      () => team().filter((hero) => isHeroCanUpStar(hero) || heroes.canActiveSkin(hero.code)).length,
    ],
    [type.Hero_Upstar, () => heroes.checkUpStar()],
    [type.Hero_Put_On, () => heroes.checkPutOnHero()],
    [type.Hero_Chip_Compound, () => heroes.checkHeroChipCompound()],
    [type.Handbook_Hero_Reward, () => heroes.checkHeroHandbookReward()],
    [type.handBookHero, () => heroes.handBookItemRedpoint()],
    [type.handBookRewardRedpoint, () => heroes.handBookRewardRedPoint()],
    [
      type.PLAYER_AVATAR_HERO,
      () => {
        heroes.curAvatarHash = avatarHash(heroes);
        return heroes.curAvatarHash !== (UserCacheMgr.Ins.getBaseTypeData('PlayerAvatarHeroHash') ?? '');
      },
    ],
  ];
  for (const [dot, check] of checks) notices.registerCB(dot, check, heroes);
}

/** Whether the team has a free place and the player a hero for it, whose kind isn't in the team yet. */
export function canPutOn(heroes: HeroModule): boolean {
  const team = heroes.teamHeroes;
  if (team.length >= MaxFormationHeroNum) return false;
  const kinds = new Set(team.map(({ code }) => kindOf(code)));
  return heroes.heroList.some(({ pos, code }) => !pos && !kinds.has(kindOf(code)));
}
