import { AgentConfig } from '#core/agent/AgentConfig';
import { ADV_FUNTION_NAME_TO_NUM, CMD_RESULT } from '#core/constant/ClientEnum';
import { OS } from '#engine/host/Device';
import { page } from '#engine/host/page';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { TaskDeed } from '#proxy/proto/task/TaskSubType';
import { HangUpSubscriberProxy } from '#proxy/proxy/HangUpSubscriberProxy';
import type { FaultReporter } from '#runtime/faults';
import { i18n } from '#runtime/i18n';
import { LogMgr } from '#runtime/LogMgr';
import { type HostPlatform, PlatformSdk } from './PlatformSdk';
import { ReportType } from './ReportType';
import { SceenRecordMgr } from './SceenRecordMgr';
import type { HostMessage, TaskProgress } from './SdkInterface';

/** Functions that mini-game hosts offer. */
interface MiniGamePlatform extends HostPlatform {
  copyToClipBoard(text: string, done: (success: boolean) => void): void;
  addShortcut(record: object, done: () => void): void;
  restart(): void;
  exitGame(): void;
  getOsCode(): number;
  startWatchError(report: FaultReporter): void;
  vibrateShort?(): void;
}

/** Kinds of task by the names that the host's game club gives them. */
const clubTasks = new Map([
  ['Time', TaskDeed.ActivityGameCommunitySubscribe],
  ['Like', TaskDeed.ActivityGameCommunityLike],
  ['Publish', TaskDeed.ActivityGameCommunityPost],
  ['Comment', TaskDeed.ActivityGameCommunityComment],
]);

/** The steps of an advert that the host reports. */
const advertSteps = new Map<string | undefined, ReportType>(
  [
    ReportType.RequestAds,
    ReportType.RequestAdsSuccess,
    ReportType.RequestAdsFail,
    ReportType.LoadAds,
    ReportType.LoadAdsSuccess,
    ReportType.LoadAdsFail,
    ReportType.PlayAds,
    ReportType.PlayAdsFinish,
  ].map((node) => [ReportType[node], node]),
);

interface Subscription {
  appId?: unknown;
  cchId?: unknown;
  openId?: unknown;
  templateId?: unknown;
}

interface PayCode {
  qrCode?: string;
  platform?: string;
  orderId?: string;
}

/** The client on a runtime for mini-games. */
export class WechatXYXSdk extends PlatformSdk<MiniGamePlatform> {
  constructor() {
    super(page.xyxPlatform as MiniGamePlatform | undefined);
  }

  override switchAccount(): void {
    PopMgr.Ins.show(i18n('小游戏不支持直接切换账号'));
  }

  override copyToClipBoard(text: string, done?: (success: boolean) => void): void {
    this.platform?.copyToClipBoard(text, (success) => done?.(success));
  }

  override addShortcut(record: object): void {
    this.platform?.addShortcut(record, () => {});
  }

  override restart(): void {
    this.platform?.restart();
  }

  override exitGame(): void {
    this.platform?.exitGame();
  }

  override getOsCode(): number {
    return this.platform?.getOsCode() ?? super.getOsCode();
  }

  override getDeviceId(): string {
    return '';
  }

  /** Checks the version again, which may have changed while the player was away. */
  override onShow(): void {
    AgentConfig.Ins.checkJsVer(() => this.facade?.onVersionUpdate());
  }

  override startWatchError(report: FaultReporter): void {
    this.platform?.startWatchError(report);
  }

  override vibrateShort(): void {
    this.platform?.vibrateShort?.();
  }

  override callJS(sender: unknown, [message]: [HostMessage]): void {
    switch (message?.type) {
      case 'requestSubscribeMessage':
        this.subscribe((message.data ?? {}) as Subscription);
        break;
      case 'GameClub':
        this.onGameClub(message);
        break;
      case 'blockPay':
        if (this.facade) this.facade.blockRechargeFromThirdSdk = message.result === 1;
        break;
      case 'GameRecorder':
        this.onRecorder(message.data);
        break;
      case 'purchaseCB':
        this.showPayCode((message.data ?? {}) as PayCode);
        break;
      case 'AdReport': {
        const step = advertSteps.get(message.subType);
        const ads_type = ADV_FUNTION_NAME_TO_NUM[message.ad_position ?? ''] ?? 0;
        if (step) this.facade?.nodeRecord(step, { ads_type });
        break;
      }
      default:
        super.callJS(sender, [message]);
    }
  }

  private subscribe({ appId, cchId, openId, templateId }: Subscription): void {
    HangUpSubscriberProxy.Ins.SubscriberRequest({
      appId: String(appId),
      cchId: String(cchId),
      openId: String(openId),
      templateId: String(templateId),
    });
  }

  private onGameClub({ subType, result, data }: HostMessage): void {
    const failed = result !== CMD_RESULT.Success;
    const { code, msg } = (data ?? {}) as { code?: unknown; msg?: unknown };
    if (subType === 'enter') {
      if (failed) PopMgr.Ins.show(i18n('打开游戏圈失败, ${0}:${1}', code, msg));
      else this.facade?.updateGameClub([[TaskDeed.ActivityGameCommunitySignIn, 1]]);
    } else if (subType === 'updateData') {
      if (failed) PopMgr.Ins.show(i18n('游戏圈数据获取失败, ${0}:${1}', code, msg));
      else this.facade?.updateGameClub(readProgress(data));
    }
  }

  private onRecorder(state: unknown): void {
    if (state === 'start') SceenRecordMgr.Ins.onSDKRecordStartCallBack();
    else if (state === 'stop') SceenRecordMgr.Ins.onSDKRecordFinishCallBack();
    else if (state === 'error') SceenRecordMgr.Ins.onSDKRecordErrorCallBack();
  }

  /** On Windows the player pays by scanning a code with the phone. */
  private showPayCode(data: PayCode): void {
    const { qrCode, platform, orderId } = data;
    if (this.getOsCode() !== OS.Windows) return;
    if (qrCode && platform === 'wechat') {
      UIMgr.Ins.open('QrcodePanel', UILayerType.View, { qrCode, orderId });
    } else LogMgr.logError('数据错误', data);
  }
}

function readProgress(data: unknown): TaskProgress[] {
  const entries = Object.entries((data ?? {}) as Record<string, { key: number }>);
  return entries.flatMap(([name, { key }]) => {
    const task = clubTasks.get(name);
    return task ? [[task, key] as TaskProgress] : [];
  });
}
