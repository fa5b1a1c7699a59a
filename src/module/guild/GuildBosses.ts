import { GuildTranscriptLO } from '#config/table/guild';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardView } from '#module/common/views';
import { NoticeType } from '#module/notice/NoticeType';
import { BattleType } from '#proxy/proto/BattleProto';
import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type {
  GuildTranscriptBossInfo_GuildTranscript_S2C,
  GuildTranscriptInfo_GuildTranscript_S2C,
} from '#proxy/proto/GuildTranscriptProto';
import { GuildTranscriptProxy } from '#proxy/proxy/GuildTranscriptProxy';
import { BaseModule } from '#runtime/BaseModule';
import { type GuildEvents, GuildModuleEventType } from './GuildModuleEventType';

type BossInfo = GuildTranscriptBossInfo_GuildTranscript_S2C;
/** Gets a boss's state; undefined if the guild hasn't fought it yet. */
export type BossCallback = (bossInfo: BossInfo | undefined) => void;

const BATTLE = BattleType.EBattleTypeGuildTranscript;
const isOpenFight = ({ battleType, isClosed }: BattleVo) => battleType === BATTLE && !isClosed;

/** The part of the guild's store for the bosses that the guild fights one after another. */
export abstract class GuildBosses extends BaseModule<GuildEvents> {
  private info: GuildTranscriptInfo_GuildTranscript_S2C | undefined;
  /** Boss states by stage. An undefined entry means that the server has no state for the stage. */
  private readonly details = new Map<number, BossInfo | undefined>();
  /** Reward of the last fight, shown when the battle screen closes. */
  private reward: SClientReward_GameDef_S2C | undefined;

  abstract isJoinGuild(): boolean;

  /** The player's remaining tries, and the last boss that the guild has killed. */
  get guildTranscriptInfo(): GuildTranscriptInfo_GuildTranscript_S2C | undefined {
    return this.info;
  }
  set guildTranscriptInfo(info: GuildTranscriptInfo_GuildTranscript_S2C | undefined) {
    if (!info) return;
    this.info = info;
    const stage = this.getCurBossCfg()?.id;
    if (stage && (!info.killedId || !this.details.has(stage))) this.fetchGuildTranscriptDate(stage);
    this.dispatchEvent(GuildModuleEventType.GuildTranscriptInfoUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.GuildBoss);
  }

  /** Stores a boss's state; undefined discards all states as outdated. */
  set guildTranscriptBossInfo(bossInfo: BossInfo | undefined) {
    if (bossInfo) this.details.set(bossInfo.sectionId, bossInfo);
    else this.details.clear();
    this.announceBossChange();
  }

  /** Stores the reply to `fetchGuildTranscriptDate`, even an empty one, so that the stage isn't requested again. */
  takeBossInfo(stage: number | undefined, bossInfo: BossInfo | undefined): void {
    const id = bossInfo?.sectionId || stage;
    if (!id) return;
    this.details.set(id, bossInfo);
    this.announceBossChange();
  }

  getAllGuildTranscriptBossInfo(): ReadonlyMap<number, BossInfo | undefined> {
    return this.details;
  }

  getGuildTranscriptBossInfoById(stage: number, callback: BossCallback): void {
    if (this.details.has(stage)) callback(this.details.get(stage));
    else this.fetchGuildTranscriptDate(stage, callback);
  }

  /** Requests the state from the server even if it is known. */
  fetchGuildTranscriptDate(stage: number, callback?: BossCallback): void {
    const onReply = ({ bossInfo }: { bossInfo?: BossInfo }) => callback?.(bossInfo);
    GuildTranscriptProxy.Ins.GetGuildTranscriptDetailInfoRequest({ id: stage }, [stage, onReply]);
  }

  /** The boss to fight now; undefined once the last one is killed. */
  getCurBossCfg(): GuildTranscriptLO | undefined {
    const { killedId = 0 } = this.info ?? {};
    if (this.isLastBossKilled()) return undefined;
    return GuildTranscriptLO.get(killedId ? (GuildTranscriptLO.get(killedId)?.nextId ?? 0) : 1);
  }

  isLastBossKilled(): boolean {
    const last = GuildTranscriptLO.store.getValues().at(-1);
    return last !== undefined && last.id === this.info?.killedId;
  }

  /** The boss that screens show: the current one, or the last one once all are killed. */
  get shownBoss(): GuildTranscriptLO | undefined {
    return this.isLastBossKilled() ? GuildTranscriptLO.store.getValues().at(-1) : this.getCurBossCfg();
  }

  /** Whether the player has a free try left. */
  protected get hasFreeFight(): boolean {
    const { num = 0, purchasedNum = 0 } = this.info ?? {};
    return this.isJoinGuild() && num > 0 && purchasedNum <= 0;
  }

  /**
   * From now on, shows the reward of each fight after it. The boss's screen can't do that: the player may have closed it
   * before the fight began, or may have been expelled meanwhile.
   */
  protected showBossRewards(): void {
    this.reward = undefined;
    this.hear(this, GuildModuleEventType.ChallengeGuildTranscriptRResponse, (reward) => {
      this.reward = reward;
      // A late reply comes after the player has left the fight.
      if (!BattleModule.Ins.battles.some(isOpenFight)) this.showReward();
    });
    this.hear(BattleModule.Ins, BattleModuleEventType.BattleViewClose, ({ battleType }) => {
      if (battleType === BATTLE) this.showReward();
    });
  }

  /** Dispatches no event. */
  protected forgetBosses(): void {
    this.info = undefined;
    this.details.clear();
  }

  /** Only shows the reward; the stores have already added it. */
  private showReward(): void {
    const entityList = EntityDataParser.Ins.getRewardFromSClientReward(this.reward)?.rewardList;
    this.reward = undefined;
    if (entityList?.entites.length) UIMgr.Ins.open(CommonRewardView, UILayerType.View, { entityList });
  }

  private announceBossChange(): void {
    this.dispatchEvent(GuildModuleEventType.GuildTranscriptBossInfoUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.GuildBoss);
  }
}
