import { Hearing } from '#framework/runtime/Hearing';
import { TimeMgr } from '#framework/runtime/TimeMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { OnRewardGetOrderType, type OrderCommand, OrderCommendType } from '#module/common/OrderCommands';
import { CommonRewardView, PlayerLevelUpPanel } from '#module/common/views';
import { UnlockType_Common_Enum as UnlockType } from '#proxy/proto/CommonProto';
import type { LevelUpRewardP_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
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
 * Shows a new level once the player has it. The server's news may come before the reward that brings the level, and
 * the reward waits until its screen has closed.
 */
export class LevelUpNews {
  private news: LevelUpRewardP_PlayerInfo_S2C | undefined;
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
    this.news = undefined;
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
    this.news = news;
    this.offer();
  }

  private needShowLevelUpPanel(): boolean {
    return this.news !== undefined && (this.store.playerInfo?.level ?? 0) >= this.news.level;
  }

  private showLevelUpPanel(): void {
    const s2c = this.news;
    if (!s2c) return;
    this.news = undefined;
    CommonModule.Ins.updateWaitShowModuleByType(BY_LEVEL);
    UIMgr.Ins.open(PlayerLevelUpPanel, UILayerType.View, { s2c });
  }
}
