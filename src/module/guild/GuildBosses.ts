import { GuildTranscriptLO } from '#config/table/guild';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { NoticeType } from '#module/notice/NoticeType';
import type {
  GuildTranscriptBossInfo_GuildTranscript_S2C,
  GuildTranscriptInfo_GuildTranscript_S2C,
} from '#proxy/proto/GuildTranscriptProto';
import { GuildTranscriptProxy } from '#proxy/proxy/GuildTranscriptProxy';
import { BaseModule } from '#runtime/BaseModule';
import { type GuildEvents, GuildModuleEventType } from './GuildModuleEventType';

type BossInfo = GuildTranscriptBossInfo_GuildTranscript_S2C;
/** Hears how a boss stands; nothing: nobody has fought him yet. */
export type BossHearer = (bossInfo: BossInfo | undefined) => void;

/** The bosses that a guild fights one after another: what the guild's store knows of them. */
export abstract class GuildBosses extends BaseModule<GuildEvents> {
  private info: GuildTranscriptInfo_GuildTranscript_S2C | undefined;
  /** By stage. Nothing stands for a stage of which the server keeps no state. */
  private readonly details = new Map<number, BossInfo | undefined>();

  abstract isJoinGuild(): boolean;

  /** The player's tries, and how far the guild has come. */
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

  /** How a stage's boss stands. Nothing: all that is known is out of date. */
  set guildTranscriptBossInfo(bossInfo: BossInfo | undefined) {
    if (bossInfo) this.details.set(bossInfo.sectionId, bossInfo);
    else this.details.clear();
    this.tellOfBoss();
  }

  /** The answer to `fetchGuildTranscriptDate`. Asking again would bring the same, so it is kept if there is none. */
  takeBossInfo(stage: number | undefined, bossInfo: BossInfo | undefined): void {
    const id = bossInfo?.sectionId || stage;
    if (!id) return;
    this.details.set(id, bossInfo);
    this.tellOfBoss();
  }

  getAllGuildTranscriptBossInfo(): ReadonlyMap<number, BossInfo | undefined> {
    return this.details;
  }

  getGuildTranscriptBossInfoById(stage: number, callback: BossHearer): void {
    if (this.details.has(stage)) callback(this.details.get(stage));
    else this.fetchGuildTranscriptDate(stage, callback);
  }

  /** Asks the server in any case. */
  fetchGuildTranscriptDate(stage: number, callback?: BossHearer): void {
    const hear = ({ bossInfo }: { bossInfo?: BossInfo }) => callback?.(bossInfo);
    GuildTranscriptProxy.Ins.GetGuildTranscriptDetailInfoRequest({ id: stage }, [stage, hear]);
  }

  /** The boss to be fought now; nothing after the last one. */
  getCurBossCfg(): GuildTranscriptLO | undefined {
    const { killedId = 0 } = this.info ?? {};
    if (this.isLastBossKilled()) return undefined;
    return GuildTranscriptLO.get(killedId ? (GuildTranscriptLO.get(killedId)?.nextId ?? 0) : 1);
  }

  isLastBossKilled(): boolean {
    const last = GuildTranscriptLO.store.getValues().at(-1);
    return last !== undefined && last.id === this.info?.killedId;
  }

  /** The boss that screens show: after the last one has fallen it is still he. */
  get shownBoss(): GuildTranscriptLO | undefined {
    return this.isLastBossKilled() ? GuildTranscriptLO.store.getValues().at(-1) : this.getCurBossCfg();
  }

  /** There are tries that cost nothing. */
  protected get hasFreeFight(): boolean {
    const { num = 0, purchasedNum = 0 } = this.info ?? {};
    return this.isJoinGuild() && num > 0 && purchasedNum <= 0;
  }

  /** Nobody is told. */
  protected forgetBosses(): void {
    this.info = undefined;
    this.details.clear();
  }

  private tellOfBoss(): void {
    this.dispatchEvent(GuildModuleEventType.GuildTranscriptBossInfoUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.GuildBoss);
  }
}
