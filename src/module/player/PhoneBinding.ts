import { AgentMgr } from '#core/agent/AgentMgr';
import { HostType } from '#core/agent/HostType';
import { PerformType } from '#core/constant/ClientEnum';
import { GameHttp } from '#core/http/GameHttp';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { CmdType } from '#core/sdk/SdkInterface';
import { TimerManager } from '#core/utils/time/TimerManager';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { NoticeType } from '#module/notice/NoticeType';
import type { GetBindPhoneCheckInfoR_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import { Dictionary } from '#runtime/Dictionary';
import { LogMgr } from '#runtime/LogMgr';
import { readJson } from '#runtime/readJson';
import { TimeMgr } from '#runtime/TimeMgr';
import type { PlayerModule } from './PlayerModule';
import { PlayerModuleEventType } from './PlayerModuleEventType';

/** What the account service asks of a player, by its own names, and what the game server calls the same. */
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

type Standing = Record<(typeof thresholds)[keyof typeof thresholds], number>;

const CHECK_EVERY = 300;
const CONFIRM_AGAIN = 5;
const NO_NUMBER = '00000000000';
const BOUND_UNKNOWN = '获取绑定状态失败:';

/**
 * Binding a phone: whether the account has one, and whether the player has come far enough to be rewarded for it. The
 * account service sets how far that is, the game server knows the player's standing.
 */
export class PhoneBinding {
  /** The number that the player has bound in this run. */
  phone = '';
  private bound = false;
  private qualified = false;
  private needed: Standing | undefined;
  private timer = 0;
  private askedDt = 0;

  constructor(private readonly store: PlayerModule) {}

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

  /** Asks whether the account has a phone, wherever the channel says so. The last answer counts. */
  askBound(): void {
    const { loginExtData, account } = AgentMgr.Ins;
    const sdk = SDKMgr.Ins;
    if (sdk.getPerformConfig(PerformType.BindPhone, 1)) {
      const params = new Dictionary<string, string | number>()
        .add('action', 'mobile_api')
        .add('app_id', String(loginExtData.app_id ?? ''))
        .add('cch_id', String(loginExtData.cch_id ?? ''))
        .add('openid', account);
      this.ask(HostType.Center, params, (reply) => {
        const { code, msg, data } = reply as { code?: number; msg?: string; data?: { bind?: unknown } };
        if (Number(code) !== 200) LogMgr.log(BOUND_UNKNOWN, code, msg);
        this.isBound = Number(code) === 200 && Boolean(data?.bind);
      });
    }
    if (sdk.getPerformConfig(PerformType.BindPhoneBySdk, 0)) {
      this.isBound = false;
      sdk.sdk.cmd({ type: CmdType.BindPhoneBySdk, subType: 'check' }, (answer) => {
        if (!answer) LogMgr.log(BOUND_UNKNOWN);
        this.isBound = Boolean(answer?.bindPhone);
      });
    }
  }

  /** The game server has told how far the player is. */
  onStanding(reply: GetBindPhoneCheckInfoR_PlayerInfo_S2C): void {
    const { needed } = this;
    if (!needed) return;
    const names = Object.values(thresholds);
    if (!names.every((name) => needed[name] <= 0 || reply[name] >= needed[name])) {
      this.isQualified = false;
      return;
    }
    this.ask(HostType.GameCenter, this.roleParams('2'), (answer) => {
      this.isQualified = (answer as { ret?: string }).ret === 'success';
    });
  }

  /** The player leaves the game. */
  leave(): void {
    this.needed = undefined;
    this.qualified = false;
    this.askedDt = 0;
    TimeMgr.Ins.remove(this.timer);
    this.timer = 0;
  }

  private readonly check = (): void => {
    TimeMgr.Ins.remove(this.timer);
    this.timer = 0;
    if (this.bound && this.needed) {
      if (this.isQualified) this.confirm();
      return;
    }
    const now = TimerManager.getServerTime();
    if (now - this.askedDt > CHECK_EVERY && !this.store.playerInfo?.bindPhoneNum) {
      this.askedDt = now;
      this.ask(HostType.GameCenter, this.roleParams('1'), (answer) => this.onNeeded(answer));
    }
    this.timer = TimeMgr.Ins.callInterval(CHECK_EVERY, this.check);
  };

  /** The server thanks the player for his phone. Should its answer get lost, it is asked again. */
  private confirm(): void {
    const { needed } = this;
    if (!needed) return;
    const onFailure = new RequestWaiter(undefined, ({ reason }) => {
      if (reason === 'refused') return;
      TimeMgr.Ins.remove(this.timer);
      this.timer = TimeMgr.Ins.callLater(CONFIRM_AGAIN, this.confirm, this);
    });
    const bindPhoneNum = this.phone || NO_NUMBER;
    PlayerInfoProxy.Ins.SureBindPhoneSuccessRequest({ ...needed, bindPhoneNum }, [onFailure]);
  }

  private onNeeded(answer: unknown): void {
    const { data } = answer as { data?: Record<string, unknown> };
    if (!data) {
      this.needed = undefined;
      LogMgr.log('获取绑定设备配置失败', answer);
      return;
    }
    const needed = Object.entries(thresholds).map(([name, own]) => [own, Number(data[name]) || 0]);
    this.needed = Object.fromEntries(needed) as Standing;
    const maxCheckRechargeDay = this.needed.continueRechargeDay;
    PlayerInfoProxy.Ins.GetBindPhoneCheckInfoRequest({ maxCheckRechargeDay });
  }

  private roleParams(actionType: string): Dictionary<string, string | number> {
    const { account, app_id, cch_id, package_id, selectServer, serverName } = AgentMgr.Ins;
    return new Dictionary<string, string | number>()
      .add('action', 'get_rolePhoneBindApi')
      .add('actionType', actionType)
      .add('udid', account)
      .add('app_id', app_id)
      .add('cch_id', cch_id)
      .add('device_id', package_id)
      .add('player_id', String(this.store.playerInfo?.playerId ?? ''))
      .add('server_id', String(selectServer?.s_id ?? ''))
      .add('server_name', serverName);
  }

  /** An answer that cannot be read changes nothing. */
  private ask(
    host: HostType,
    params: Dictionary<string, string | number>,
    done: (answer: unknown) => void,
  ): void {
    const player = this.store.playerInfo?.playerId;
    GameHttp.get(host, params, (_error, text) => {
      // Another player may have come meanwhile.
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
