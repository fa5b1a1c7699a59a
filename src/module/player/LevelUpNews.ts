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

/** Unlock conditions that a new level may have met. */
const LEVEL_CONDITIONS = [
  UnlockType.Level,
  UnlockType.LevelOrVipLevel,
  UnlockType.LevelAndVipLevel,
  UnlockType.LevelAndServerOpenDay,
  UnlockType.LevelAndGuildLevelAndServerOpenDay,
  UnlockType.LevelAndGuildLevel,
];

/**
 * Announces a new level once the player has it. The server's message may come before the reward with the experience,
 * which counts only when the reward screen has closed.
 */
export class LevelUpNews {
  /** Levels that the server has announced, the lowest first. */
  private news: LevelUpRewardP_PlayerInfo_S2C[] = [];
  /** Levels that the player has reached but hasn't been shown, the lowest first. */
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
   * To be called when the level has changed. If a reward screen opens at the same time, it comes first and triggers
   * the announcement when it closes.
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
    CommonModule.Ins.updateWaitShowModuleByType(LEVEL_CONDITIONS);
    MomentMgr.Ins.show(PlayerLevelUpPanel, {
      rank: MomentRank.LevelUp,
      over: HangUpView,
      data: () => this.takeReached(),
      // On other screens a toast is enough, so that the player can go on there.
      tell: () => {
        const reached = this.takeReached();
        // An earlier message may have told this level, too.
        if (reached) PopMgr.Ins.show(i18n('升到${0}级了', reached.s2c.level));
      },
    });
    // The panel waits in a queue of its own, so the next commands after a reward can run at once.
    CommonModule.Ins.callOrderCommend(
      OrderCommendType.OnRewardGet,
      OnRewardGetOrderType.LevelUp + 1,
      {},
      true,
    );
  }

  /** Takes all reached levels: they are shown together. */
  private takeReached(): PlayerLevelUpData | undefined {
    const earlier = this.reached.splice(0);
    const s2c = earlier.pop();
    return s2c && { s2c, earlier };
  }
}
