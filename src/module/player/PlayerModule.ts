import { constJson } from '#config/constants';
import { NameLO, PlayerLevelUpgradeLO } from '#config/table/player';
import { AgentMgr } from '#core/agent/AgentMgr';
import { PerformType } from '#core/constant/ClientEnum';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { CmdType } from '#core/sdk/SdkInterface';
import { SettingModule } from '#core/setting/SettingModule';
import { keepTouch } from '#engine/input/keepTouch';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { NoticeType } from '#module/notice/NoticeType';
import { UnlockType } from '#proxy/proto/CommonProto';
import type {
  GetBindPhoneCheckInfoR_PlayerInfo_S2C,
  PlayerInfo_PlayerInfo_S2C,
  PlayerVip_PlayerInfo_S2C,
  PublicPlayerInfo_PlayerInfo_S2C,
} from '#proxy/proto/PlayerInfoProto';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import { joinName } from '#rules/player/roleNames';
import { BaseModule } from '#runtime/BaseModule';
import { i18n } from '#runtime/i18n';
import { MVCRegister } from '#runtime/MVCRegister';
import { RandomUtils } from '#runtime/RandomUtils';
import { single } from '#runtime/single';
import { hearPlayerServer } from './hearPlayerServer';
import { LevelUpNews } from './LevelUpNews';
import { PhoneBinding } from './PhoneBinding';
import { cardKey, PlayerCards } from './PlayerCards';
import { type PlayerEvents, PlayerModuleEventType } from './PlayerModuleEventType';
import { PlayerVipVO } from './PlayerVipVO';
import { setUnlockRules } from './unlockRules';

export { PlayerModuleEventType };

type PlayerInfo = PlayerInfo_PlayerInfo_S2C;

/** Seconds for which other players' data is reused. */
const CARD_LIFETIME = 60;
/** Smaller ids belong to players whom the server simulates. */
const FIRST_HUMAN_ID = 100000;
/** Unlock conditions that depend on the player's level. */
const LEVEL_CONDITIONS = [
  UnlockType.Level,
  UnlockType.VipLevel,
  UnlockType.LevelAndVipLevel,
  UnlockType.LevelOrVipLevel,
  UnlockType.LevelAndServerOpenDay,
];

/** Stores the signed-in player, and loads the data of others. */
@MVCRegister
export class PlayerModule extends BaseModule<PlayerEvents> {
  static get Ins(): PlayerModule {
    return single(PlayerModule);
  }

  playerVip = new PlayerVipVO();
  /** Shows how the player's strength has changed, and to what. Set by `Game`. */
  showFightChange: (change: number, total: number) => void = () => {};
  private info: PlayerInfo | undefined;
  private readonly others = new PlayerCards(this);
  private readonly binding = new PhoneBinding(this);
  private readonly levelUp = new LevelUpNews(this);

  /** Undefined before the login. */
  get playerInfo(): PlayerInfo | undefined {
    return this.info;
  }

  override onLoad(): void {
    setUnlockRules(this);
    hearPlayerServer(this);
  }

  override onEnterGame(): void {
    this.levelUp.listen();
    this.binding.askBound();
    const notices = NoticeMgr.Ins;
    const { HANGUP_PLAYER, PLAYER_AVATAR, LIVE_STEAM_ENTRANCE, TouTiaoCollect, BindPhone1 } = NoticeType;
    notices.setChildType(HANGUP_PLAYER, [PLAYER_AVATAR, LIVE_STEAM_ENTRANCE, TouTiaoCollect, BindPhone1]);
    notices.registerCB(TouTiaoCollect, this.canCollect, this);
    notices.registerCB(BindPhone1, () => !this.hasBindPhone && this.hasBindPhoneQualification, this);
  }

  override onExitGame(): void {
    this.publicPlayerData.clear();
    this.info = undefined;
    this.playerVip.clear();
    this.levelUp.stopListening();
    this.binding.leave();
  }

  /** The record that the player asked for, or that came with the login. */
  onRequestPlayerInfo(info: PlayerInfo): void {
    this.storeInfo(info);
    this.adoptHostAvatar();
  }

  onPlayerInfoPush(info: PlayerInfo): void {
    this.storeInfo(info);
  }

  updateVipInfo(record: PlayerVip_PlayerInfo_S2C): void {
    const { vipLevel } = this.playerVip;
    this.playerVip.update(record);
    this.dispatchEvent(PlayerModuleEventType.VipExpUpdate);
    if (this.playerVip.vipLevel !== vipLevel) this.dispatchEvent(PlayerModuleEventType.VipLevelUpdate);
  }

  /** Adds experience and raises the level, by the same table as the server. */
  onGetExp(amount: number): void {
    const { info } = this;
    if (!info) return;
    let { level } = info;
    let exp = info.exp + amount;
    for (const row of PlayerLevelUpgradeLO.store.getValues()) {
      if (row.level !== level || row.exp > exp) continue;
      level++;
      exp -= row.exp;
    }
    this.setLevel(level, exp);
  }

  /** Sets level and experience. A higher level unlocks features and is announced. */
  setLevel(level: number, exp: number): void {
    const { info } = this;
    if (!info) return;
    const isHigher = level > info.level;
    Object.assign(info, { level, exp });
    if (isHigher) {
      UnlockMgr.Ins.clearCacheByType(LEVEL_CONDITIONS);
      this.dispatchEvent(PlayerModuleEventType.LevelUp);
      this.checkBlockPay();
      this.levelUp.offer();
    }
    this.dispatchEvent(PlayerModuleEventType.ExpUpdate);
  }

  /** Asks the host whether this player may pay. */
  checkBlockPay(): void {
    const { selectServer, serverName } = AgentMgr.Ins;
    const data = {
      sid: selectServer?.area ?? 0,
      s_name: serverName,
      role_id: this.info?.playerId ?? 0,
      role_name: this.info?.name ?? '',
      role_fightCap: this.info?.fightCap ?? 0,
      role_level: this.info?.level ?? 0,
      vip_level: this.playerVip.vipLevel,
    };
    SDKMgr.Ins.sdk.cmd({ type: CmdType.CheckRecharge, data });
  }

  // --- other players ---

  /** Cached data of other players, by `getPlayerDataKey`. */
  get publicPlayerData() {
    return this.others.cards.entries;
  }

  getPlayerDataKey(playerId: number, moduleId = 0): string {
    return cardKey(playerId, moduleId);
  }

  /**
   * Another player's data as a feature shows it. The event `onPublicPlayerInfoR` brings it, with the values of
   * `extra`: at once if the cached data is at most `seconds` old.
   */
  getPublicPlayerData(playerId: number, moduleId = 0, seconds = CARD_LIFETIME, ...extra: unknown[]) {
    return this.others.getCard(playerId, moduleId, seconds, extra);
  }

  /** Whether arrived data shows this player's team of a feature. It may have been requested by another screen. */
  isCardOf(card: PublicPlayerInfo_PlayerInfo_S2C, playerId: number, moduleId = 0): boolean {
    return this.publicPlayerData.get(cardKey(playerId, moduleId))?.info === card;
  }

  /** Another player's whole team with its equipment, brought by the event `onGetPublicPlayerDetailInfoR`. */
  getPublicPlayerDetailData(playerId: number, moduleId = 0, seconds = CARD_LIFETIME, ...extra: unknown[]) {
    return this.others.getDetails(playerId, moduleId, seconds, extra);
  }

  /** Equipment of one sort of another player's team; null if the team isn't loaded. */
  getPlayerDetailByModule(playerId: number, sort: number, moduleId = 0) {
    return this.others.getWorn(playerId, sort, moduleId);
  }

  onPublicPlayerInfoR(...[card, args]: Parameters<PlayerCards['onCard']>): void {
    this.others.onCard(card, args);
  }

  onPublicPlayerDetailInfoR(...[reply, args]: Parameters<PlayerCards['onDetails']>): void {
    this.others.onDetails(reply, args);
  }

  onMultiBasePlayerInfosRResponse(...[infos, args]: Parameters<PlayerCards['onBaseInfos']>): void {
    this.others.onBaseInfos(infos, args);
  }

  /** Whether the server simulates this player. */
  isRobot(playerId: number): boolean {
    return playerId < FIRST_HUMAN_ID;
  }

  // --- binding a phone ---

  get hasBindPhone(): boolean {
    return this.binding.isBound;
  }
  set hasBindPhone(value: boolean) {
    this.binding.isBound = value;
  }

  get hasBindPhoneQualification(): boolean {
    return this.binding.isQualified;
  }
  set hasBindPhoneQualification(value: boolean) {
    this.binding.isQualified = value;
  }

  set cacheBindPhone(value: string) {
    this.binding.phone = value;
  }

  /** Asks again whether the account has a phone. */
  askBindPhone(): void {
    this.binding.askBound();
  }

  checkBindPhoneQualificationByServerData(reply: GetBindPhoneCheckInfoR_PlayerInfo_S2C): void {
    this.binding.onStanding(reply);
  }

  // --- names ---

  getRandomName(): string {
    const rows = NameLO.store.getValues();
    const pick = (words: string[]) => {
      const usable = words.filter((word) => word);
      return usable[RandomUtils.getRandomInt(0, usable.length - 1)] ?? '';
    };
    return joinName(pick(rows.map(({ adjective }) => adjective)), pick(rows.map(({ noun }) => noun)));
  }

  /** Has the host check a text that others will read, if the channel wants that. Shows `message` if it is refused. */
  checkTextVaild(
    text: string,
    onValid?: () => void,
    type = PerformType.CheckTextValid,
    message = '输入内容不合法',
  ): void {
    if (!text || !SDKMgr.Ins.getPerformConfig(type, 0)) {
      onValid?.();
      return;
    }
    const playerId = this.playerInfo?.playerId;
    const judge = keepTouch((answer?: { vaild?: unknown }) => {
      // Another player may have logged in meanwhile, who must not send the text.
      if (this.playerInfo?.playerId !== playerId) return;
      if (answer?.vaild) onValid?.();
      else PopMgr.Ins.addMidMsg(i18n(message));
    });
    SDKMgr.Ins.sdk.cmd({ type: 'CheckTextVaild', text }, judge);
  }

  /** Stores a new record of the player. Level and experience stay as the client has counted them. */
  private storeInfo(info: PlayerInfo): void {
    const old = this.info;
    if (old) Object.assign(info, { exp: old.exp, level: old.level });
    this.info = info;
    if (old?.name !== info.name) SettingModule.Ins.setPlayerName(AgentMgr.Ins.account, info.name);
    this.dispatchEvent(PlayerModuleEventType.PlayerInfoUpdate);
    const change = old?.fightCap ? info.fightCap - old.fightCap : 0;
    if (change) {
      this.showFightChange(change, info.fightCap);
      this.dispatchEvent(PlayerModuleEventType.PlayerFightUpdate);
    }
    const isRenamed = Boolean(old?.name) && old?.name !== info.name;
    if (isRenamed) SDKMgr.Ins.nodeRecord(ReportType.RoleRename, old?.name);
    if (change || isRenamed) SDKMgr.Ins.SaveOpenContextData(old?.name);
  }

  /** Uses the player's picture from the host, if there is one. */
  private adoptHostAvatar(): void {
    if (!SDKMgr.Ins.getPerformConfig(PerformType.ForUseWxAvatar, 0)) return;
    SDKMgr.Ins.sdk.cmd({ type: CmdType.GetUserInfo }, (answer) => this.takeHostAvatar(answer?.avatarUrl));
  }

  /** Replaces the default picture, or an older one from the host, but never one that the player has chosen. */
  takeHostAvatar(url: unknown): void {
    const avatar = String(url ?? '');
    if (!avatar || !this.info || this.info.avatar === avatar) return;
    const { avatar: current = '' } = this.info;
    const [defaultAvatar] = constJson<unknown[]>('DefaultAvatar');
    // A player who has never chosen a picture has an empty one.
    if (!current || current.includes('http') || current === String(defaultAvatar)) {
      PlayerInfoProxy.Ins.ChangeAvatarRequest({ avatar }, []);
    }
  }

  /** Whether the player can still follow the game on its host, for the red dot. */
  private canCollect(): boolean {
    if (Number(SDKMgr.Ins.getPerformConfig(PerformType.TouTiaoCollect, 0)) !== 1) return false;
    let canFollow = true;
    SDKMgr.Ins.sdk.cmd({ type: CmdType.Collect, subType: 'check' }, (answer) => {
      if (answer?.attention) canFollow = false;
    });
    return canFollow;
  }
}
