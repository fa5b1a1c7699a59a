import { RefreshShopLO, ShopLO } from '#config/table/shops';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { HeroFormationView, HeroSelectView } from '#module/formation/views';
import { entryOf, GashaponConfig } from '#module/gasha/GashaponConfig';
import { GashaponModule } from '#module/gasha/GashaponModule';
import { HeroModule } from '#module/hero/HeroModule';
import { NoticeType } from '#module/notice/NoticeType';
import { ShopModule } from '#module/shop/ShopModule';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { Feature, GashaponType } from '#proxy/proto/CommonProto';
import { ShopType } from '#proxy/proto/ShopProto';
import { heroLevelCosts } from '#rules/growth/heroLevels';
import { shopLimit } from '#rules/growth/shops';
import { i18n } from '#runtime/i18n';
import { HangUpModule } from '../HangUpModule';
import { findNewcomer } from './findNewcomer';
import { waitingSteps } from './waitingSteps';

/** A way to make the team stronger at once, which the game suggests after a defeat. */
export interface Advice {
  /** Text of the advice; undefined if the player can't follow it now. */
  readonly words: () => string | undefined;
  /** Whether it comes before other advice. */
  readonly isUrgent?: () => boolean;
  /** Opens the screen where the player can follow it. */
  readonly go: () => void;
}

const isOpen = (feature: Feature) => UnlockMgr.Ins.checkPass(feature).allow;
const jumpTo = (feature: Feature) => () => JumpMgr.Ins.jumpTo(feature);

/** Number of affordable levels from which on levelling up comes before other advice. */
const URGENT_STEPS = 5;

/** Levels and sections that the player can already afford. */
const growth: Advice = {
  words() {
    const steps = waitingSteps() + (SummonerModule.Ins.checkCanUpLevelOrUpSection() ? 1 : 0);
    return steps ? i18n('打不过？还能升${0}级', steps) : undefined;
  },
  isUrgent: () => waitingSteps() >= URGENT_STEPS,
  go: jumpTo(Feature.Hero),
};

/** A hero outside the team who would make it stronger. */
const bench: Advice = {
  words() {
    const { newcomer } = findNewcomer() ?? {};
    return newcomer && i18n('打不过？${0}想上场', HeroModule.Ins.getHeroNameFromCode(newcomer.code) ?? '');
  },
  go() {
    const { newcomer, weakest } = findNewcomer() ?? {};
    UIMgr.Ins.open(HeroFormationView, UILayerType.View, {});
    if (!newcomer || !weakest) return;
    const choice = { originUuid: weakest.uuid, targetUuid: newcomer.uuid };
    UIMgr.Ins.open(HeroSelectView, UILayerType.View, choice);
  },
};

/** Number of calls at once that bring a red hero for certain. */
const GUARANTEED_CALLS = 10;

const call: Advice = {
  words() {
    if (!isOpen(Feature.HeroGaCha)) return undefined;
    const { freeTimes = 0 } = GashaponModule.Ins.getInfoByType(GashaponType.High) ?? {};
    const calls = freeTimes + (entryOf(GashaponConfig.High, 1)?.itemCosts.entites[0]?.hasNum ?? 0);
    if (calls >= GUARANTEED_CALLS) return i18n('打不过？招募十次必得红将');
    return calls ? i18n('打不过？招募个新英雄') : undefined;
  },
  go: jumpTo(Feature.HeroGaCha),
};

const gear: Advice = {
  words() {
    const isWorth = NoticeMgr.Ins.isNoticeShow(NoticeType.Equip_Main);
    return isOpen(Feature.Equip) && isWorth ? i18n('打不过？强化一下装备') : undefined;
  },
  go: jumpTo(Feature.Equip),
};

const torch: Advice = {
  words() {
    const isReady = HangUpModule.Ins.checkHasTorchItem() && !HangUpModule.Ins.torochEnableCode;
    return isReady && isOpen(Feature.HangUpSystemTurret) ? i18n('打不过？点个火把') : undefined;
  },
  go: jumpTo(Feature.HangUpSystemTurret),
};

/** The black market's best pack of honey, the material for hero levels, at the player's stage. */
function honeyPack(): ShopLO | undefined {
  const stage = HangUpModule.Ins.section;
  const [[, wanted = 0] = []] = heroLevelCosts(1);
  const packs = RefreshShopLO.store.getValues().flatMap(({ id, shopType, showUnlock }) => {
    const goods = shopType === ShopType.ShopTypeRefresh && showUnlock < stage ? ShopLO.get(id) : undefined;
    return goods?.reward.entites[0]?.code === wanted ? goods : [];
  });
  return packs.at(-1);
}

const honey: Advice = {
  words() {
    const pack = isOpen(Feature.ShopMystical) ? honeyPack() : undefined;
    if (!pack || pack.costs.entites.some(({ hasNum, num }) => hasNum < num)) return undefined;
    const info = ShopModule.Ins.infoOf(ShopType.ShopTypeRefresh);
    // The shop's data is needed to see whether the player has already bought the pack.
    if (!info) ShopModule.Ins.getShopInfo(ShopType.ShopTypeRefresh);
    const isLeft = info?.buyRecords.every(({ id, num }) => id !== pack.id || num < shopLimit(id));
    return isLeft ? i18n('打不过？黑市有蜂蜜卖') : undefined;
  },
  isUrgent: () => true,
  go: jumpTo(Feature.ShopMystical),
};

/** All advice, the most helpful first. */
export const advices: readonly Advice[] = [growth, honey, bench, call, gear, torch];
