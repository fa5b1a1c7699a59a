import { AvatarLO } from '#config/table/heroes';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { titleOf } from '#module/activity/base/activityPictures';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { Feature } from '#proxy/proto/CommonProto';
import { currentOrder, levelOrder, levelSteps } from '#rules/activities/warOrders';
import { i18n } from '#runtime/i18n';
import { TimeMgr } from '#runtime/TimeMgr';
import { allPaid, gainsOf } from '../orderGains';
import { levelsGained } from './LevelBoard';
import { type OrderOffer, OrderOfferPanel } from './OrderOfferPanel';

export interface ActView33RewardData extends ActivityOpenData {
  /** Set if the panel is an invitation, whose button leads to the mode in which the pass is played. */
  tip?: unknown;
}

/** Codes in `AvatarLO` of the characters on the offers of both passes. */
const [ARENA_AVATAR, BOSS_AVATAR] = [100003, 403];
const DEFAULT_MODEL = 'hero_01';
const isOpen = (feature: Feature) => UnlockMgr.Ins.checkPass(feature).allow;

/** Offer of the Arena Pass and the Hunter's Pass: what the premium side brings, and its price. */
export class ActView33RewardView extends OrderOfferPanel<ActView33RewardData> {
  override skinName = 'activity/prefabs/views/ActView33RewardView';

  override updateView(params?: ActView33RewardData): void {
    if (params) this.isGo = params.tip !== undefined;
    super.updateView(params);
  }

  protected override get offer(): OrderOffer | undefined {
    const part = this.act.read(levelOrder);
    if (!part) return undefined;
    const { config, data } = part;
    const order = currentOrder(config, data.orderCode);
    const gained = levelsGained(order, data.level);
    const steps = levelSteps(order, data);
    const isFree = ({ at, isFreeTaken }: (typeof steps)[number]) => at > data.level || !isFreeTaken;
    const { model = DEFAULT_MODEL } = AvatarLO.get(this.isBoss ? BOSS_AVATAR : ARENA_AVATAR) ?? {};
    return {
      now: gainsOf(steps, data.level + gained, isFree).now,
      later: allPaid(steps),
      note: gained ? i18n(this.isBoss ? '密令等级 直升${0}级' : '赠礼等级 直升${0}级', gained) : '',
      orderCode: data.orderCode || 1,
      goods: data.rechargeLevel,
      hasEnd: true,
      isBought: data.isPurchase,
      character: ResPathUtils.getModelPath(`${model}/${model}`),
    };
  }

  protected override get titleTip(): string {
    return i18n('解锁${0}全部内容', i18n(titleOf(this.code) ?? ''));
  }

  protected override go(): void {
    const { code } = this;
    const arena = isOpen(Feature.ServerArena) ? Feature.ServerArena : Feature.SeasonArena;
    JumpMgr.Ins.jumpTo(this.isBoss ? Feature.TrialBoss : arena);
    // Opened after the mode's screen, so that it lies above it.
    TimeMgr.Ins.callFew(() => ActivityModule.Ins.openViewByCode(code));
  }

  private get isBoss(): boolean {
    return this.code === ActivityType.TrialBossOrder;
  }
}
