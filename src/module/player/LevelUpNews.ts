import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { OnRewardGetOrderType, type OrderCommand, OrderCommendType } from '#module/common/OrderCommands';
import type { PlayerLevelUpData } from '#module/common/view/PlayerLevelUpPanel';
import { CommonRewardView, PlayerLevelUpPanel } from '#module/common/views';
import { HangUpView } from '#module/hangup/views';
import { UnlockType } from '#proxy/proto/CommonProto';
import type { LevelUpRewardP_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { Hearing } from '#runtime/Hearing';
import { i18n } from '#runtime/i18n';
import { TimeMgr } from '#runtime/TimeMgr';
import type { PlayerModule } from './PlayerModule';
import { PlayerModuleEventType } from './PlayerModuleEventType';

/** Conditions that a new level may have met. */
const BY_LEVEL = [
  UnlockType.Level,
  UnlockType.LevelOrVipLevel,
  UnlockType.LevelAndVipLevel,
  UnlockType.LevelAndServerOpenDay,
  UnlockType.LevelAndGuildLevelAndServerOpenDay,
  UnlockType.LevelAndGuildLevel,
];

/**
 * Tells of a new level once the player has it. The server's news may come before the reward that brings the level, and
 * the reward waits until its screen has closed.
 */
export class LevelUpNews {
  /** Levels that the player will have, and those that he has but hasn't been told of. The lowest first. */
  private news: LevelUpRewardP_PlayerInfo_S2C[] = [];
  private reached: LevelUpRewardP_PlayerInfo_S2C[] = [];
  private readonly hearing = new Hearing(this);
  private readonly command: OrderCommand = {
    order: OnRewardGetOrderType.LevelUp,
    judgeFunc: this.needShowLevelUpPanel,
    judgeFuncThisObj: this,
    commendFunc: this.showLevelUpPanel,
    commendFuncThisObj: this,
  };

  constructor(private readonly store: PlayerModule) {}

  listen(): void {
    this.hearing.hear(this.store, PlayerModuleEventType.LevelUpRewardPush, this.onNews);
    CommonModule.Ins.addOrderCommend(OrderCommendType.OnRewardGet, this.command);
  }

  stopListening(): void {
    this.hearing.end();
    CommonModule.Ins.removeOrderCommend(OrderCommendType.OnRewardGet, this.command);
    this.news = [];
    this.reached = [];
  }

  /**
   * The level has changed. A reward screen, which may open along with that, comes first and asks by itself when it
   * closes.
   */
  offer(): void {
    TimeMgr.Ins.callFew(() => {
      if (UIMgr.Ins.isOpen(CommonRewardView)) return;
      CommonModule.Ins.callOrderCommend(OrderCommendType.OnRewardGet, OnRewardGetOrderType.LevelUp);
    });
  }

  private onNews(news: LevelUpRewardP_PlayerInfo_S2C): void {
    this.news.push(news);
    this.offer();
  }

  private needShowLevelUpPanel(): boolean {
    return this.news.some((news) => this.isReached(news));
  }

  private isReached({ level }: LevelUpRewardP_PlayerInfo_S2C): boolean {
    return level <= (this.store.playerInfo?.level ?? 0);
  }

  private showLevelUpPanel(): void {
    this.reached.push(...this.news.filter((news) => this.isReached(news)));
    this.news = this.news.filter((news) => !this.isReached(news));
    CommonModule.Ins.updateWaitShowModuleByType(BY_LEVEL);
    MomentMgr.Ins.show(PlayerLevelUpPanel, {
      rank: MomentRank.LevelUp,
      over: HangUpView,
      data: () => this.take(),
      // Whoever shops or trains wants to go on with it.
      tell: () => PopMgr.Ins.show(i18n('升到${0}级了', this.take()?.s2c.level ?? '')),
    });
    // It waits for its moment by itself: what else follows a reward needn't.
    CommonModule.Ins.callOrderCommend(
      OrderCommendType.OnRewardGet,
      OnRewardGetOrderType.LevelUp + 1,
      {},
      true,
    );
  }

  /** Several levels are one piece of news. */
  private take(): PlayerLevelUpData | undefined {
    const earlier = this.reached.splice(0);
    const s2c = earlier.pop();
    return s2c && { s2c, earlier };
  }
}
