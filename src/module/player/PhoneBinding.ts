import { AgentMgr } from '#core/agent/AgentMgr';
import { HostType } from '#core/agent/HostType';
import { PerformType } from '#core/constant/ClientEnum';
import { GameHttp } from '#core/http/GameHttp';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { CmdType } from '#core/sdk/SdkInterface';
import { TimerManager } from '#core/utils/time/TimerManager';
import { type HttpParams, httpParams } from '#extension/http/HttpMgr';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { NoticeType } from '#module/notice/NoticeType';
import type { GetBindPhoneCheckInfoR_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import { LogMgr } from '#runtime/LogMgr';
import { readJson } from '#runtime/readJson';
import { Timers } from '#runtime/Timers';
import type { PlayerModule } from './PlayerModule';
import { PlayerModuleEventType } from './PlayerModuleEventType';

/** What a player must have reached: the account service's name and the game server's name of each value. */
const thresholds = {
  createRoleTime: 'createRoleDay',
  payT: 'continueRechargeDay',
  payMoney: 'tRechargeMoney',
  payNum: 'tRechargeN',
  onlineT: 'tOnlineTime',
  star: 'hHeroStar',
  main_line: 'sectionId',
  main_arena: 'tArenaChallengeN',
  canyon_lev: 'hCanyonStageId',
  maze_lev: 'hAbyssMazeLayer',
  loginDay: 'continueLoginDay',
} as const;

type Progress = Record<(typeof thresholds)[keyof typeof thresholds], number>;

/** Seconds between two requests for the conditions. */
const CHECK_INTERVAL = 300;
/** Seconds until a confirmation is repeated whose reply was lost. */
const CONFIRM_RETRY_DELAY = 5;
const UNKNOWN_PHONE = '00000000000';
const CHECK_FAILED = '获取绑定状态失败:';

/**
 * Knows whether the account has a phone, and whether the player can get the reward for binding one. The account
 * service sets the conditions, the game server knows what the player has reached.
 */
export class PhoneBinding {
  /** The number that was bound last on this page, and the player who has bound it. */
  private last = { playerId: 0, phone: '' };
  private bound = false;
  private qualified = false;
  private conditions: Progress | undefined;
  private readonly timers = new Timers(this);
  private askedDt = 0;

  constructor(private readonly store: PlayerModule) {}

  /** Number that the player has bound since the page was opened. */
  get phone(): string {
    return this.last.playerId === this.store.playerInfo?.playerId ? this.last.phone : '';
  }
  set phone(phone: string) {
    this.last = { playerId: this.store.playerInfo?.playerId ?? 0, phone };
  }

  get isBound(): boolean {
    return this.bound;
  }
  set isBound(value: boolean) {
    this.bound = value;
    this.store.dispatchEvent(PlayerModuleEventType.BindPhoneStatusUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.BindPhone1);
    if (SDKMgr.Ins.getPerformConfig(PerformType.BindPhoneKefu, '')) this.check();
  }

  get isQualified(): boolean {
    return this.qualified && !this.store.playerInfo?.bindPhoneNum;
  }
  set isQualified(value: boolean) {
    if (value === this.qualified) return;
    this.qualified = value;
    NoticeMgr.Ins.updateNotice(NoticeType.BindPhone1);
    this.store.dispatchEvent(PlayerModuleEventType.BindPhoneQualificationUpdate);
    this.check();
  }

  /** Asks whether the account has a phone, in each way that the channel uses. The last reply counts. */
  askBound(): void {
    const { loginExtData, account } = AgentMgr.Ins;
    const sdk = SDKMgr.Ins;
    if (sdk.getPerformConfig(PerformType.BindPhone, 1)) {
      const params = httpParams({
        action: 'mobile_api',
        app_id: String(loginExtData.app_id ?? ''),
        cch_id: String(loginExtData.cch_id ?? ''),
        openid: account,
      });
      this.ask(HostType.Center, params, (reply) => {
        const { code, msg, data } = reply as { code?: number; msg?: string; data?: { bind?: unknown } };
        if (Number(code) !== 200) LogMgr.log(CHECK_FAILED, code, msg);
        this.isBound = Number(code) === 200 && Boolean(data?.bind);
      });
    }
    if (sdk.getPerformConfig(PerformType.BindPhoneBySdk, 0)) {
      this.isBound = false;
      sdk.sdk.cmd({ type: CmdType.BindPhoneBySdk, subType: 'check' }, (answer) => {
        if (!answer) LogMgr.log(CHECK_FAILED);
        this.isBound = Boolean(answer?.bindPhone);
      });
    }
  }

  /** Compares what the player has reached with the conditions. If they are met, the account service decides. */
  onStanding(reply: GetBindPhoneCheckInfoR_PlayerInfo_S2C): void {
    const { conditions } = this;
    if (!conditions) return;
    const names = Object.values(thresholds);
    if (!names.every((name) => conditions[name] <= 0 || reply[name] >= conditions[name])) {
      this.isQualified = false;
      return;
    }
    this.ask(HostType.GameCenter, this.roleParams('2'), (answer) => {
      this.isQualified = (answer as { ret?: string }).ret === 'success';
    });
  }

  /** To be called when the player leaves the game. */
  leave(): void {
    this.conditions = undefined;
    this.qualified = false;
    this.askedDt = 0;
    this.timers.end();
  }

  private readonly check = (): void => {
    this.timers.end();
    if (this.bound && this.conditions) {
      if (this.isQualified) this.confirm();
      return;
    }
    const now = TimerManager.getServerTime();
    if (now - this.askedDt > CHECK_INTERVAL && !this.store.playerInfo?.bindPhoneNum) {
      this.askedDt = now;
      this.ask(HostType.GameCenter, this.roleParams('1'), (answer) => this.onNeeded(answer));
    }
    this.timers.every(CHECK_INTERVAL, this.check);
  };

  /** Tells the game server that the phone is bound, which then gives the reward. Repeated if the reply is lost. */
  private confirm(): void {
    const { conditions } = this;
    if (!conditions) return;
    const onFailure = new RequestWaiter(undefined, ({ reason }) => {
      if (reason !== 'refused') this.timers.after(CONFIRM_RETRY_DELAY, this.confirm);
    });
    const bindPhoneNum = this.phone || UNKNOWN_PHONE;
    PlayerInfoProxy.Ins.SureBindPhoneSuccessRequest({ ...conditions, bindPhoneNum }, [onFailure]);
  }

  private onNeeded(answer: unknown): void {
    const { data } = answer as { data?: Record<string, unknown> };
    if (!data) {
      this.conditions = undefined;
      LogMgr.log('获取绑定设备配置失败', answer);
      return;
    }
    const conditions = Object.entries(thresholds).map(([name, gameName]) => [
      gameName,
      Number(data[name]) || 0,
    ]);
    this.conditions = Object.fromEntries(conditions) as Progress;
    const maxCheckRechargeDay = this.conditions.continueRechargeDay;
    PlayerInfoProxy.Ins.GetBindPhoneCheckInfoRequest({ maxCheckRechargeDay });
  }

  private roleParams(actionType: string): HttpParams {
    const { account, app_id, cch_id, package_id, selectServer, serverName } = AgentMgr.Ins;
    return httpParams({
      action: 'get_rolePhoneBindApi',
      actionType,
      udid: account,
      app_id,
      cch_id,
      device_id: package_id,
      player_id: String(this.store.playerInfo?.playerId ?? ''),
      server_id: String(selectServer?.s_id ?? ''),
      server_name: serverName,
    });
  }

  /** Sends a request to the account service and ignores replies that can't be read. */
  private ask(host: HostType, params: HttpParams, done: (answer: unknown) => void): void {
    const player = this.store.playerInfo?.playerId;
    GameHttp.get(host, params, (_error, text) => {
      // Another player may have logged in meanwhile.
      if (this.store.playerInfo?.playerId !== player) return;
      let answer: unknown;
      try {
        answer = readJson(text || '') ?? [];
      } catch (error) {
        LogMgr.logWarning('The account service answered something else than JSON', error);
        return;
      }
      done(answer);
    });
  }
}
