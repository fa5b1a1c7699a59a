import { BaseModule } from '#framework/runtime/BaseModule';
import { MVCRegister } from '#framework/runtime/MVCRegister';
import { single } from '#framework/runtime/single';
import { tryReadJson } from '#framework/runtime/tryReadJson';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { ActivityProxy } from '#proxy/proxy/ActivityProxy';
import { type ActivityArgs, type ActivityEvents, ActivityModuleEventType } from './ActivityModuleEventType';
import { type ClubRecord, newsOf } from './gameClub';

/** What the server tells of an activity. */
export interface ActivityInfo {
  readonly code: number;
  readonly config: readonly unknown[];
}

/** The activities. None runs yet, so whatever leads to one stays away. */
@MVCRegister
export class ActivityModule extends BaseModule<ActivityEvents> {
  static get Ins(): ActivityModule {
    return single(ActivityModule);
  }

  private readonly infos = new Map<number, ActivityInfo>();
  private readonly datas = new Map<number, unknown>();

  override onLoad(): void {
    for (const reply of ['GetCommonRewardR', 'DoCommonOperationR'] as const) {
      ActivityProxy.Ins.listen(reply, (_, [message, args]) => {
        const asked = args as ActivityArgs[];
        const { code } = asked[0] ?? {};
        if (code) this.setData(code, tryReadJson(message.info));
        this.dispatchEvent(ActivityModuleEventType.ON_OPE_CB, asked, message);
      });
    }
    ActivityProxy.Ins.listen('CommonActivityInfoP', (_, [{ code = 0, info }]) => {
      this.setData(code, tryReadJson(info));
    });
  }

  override onExitGame(): void {
    this.infos.clear();
    this.datas.clear();
  }

  isOpen(_code: number): boolean {
    return false;
  }

  getInfo(code: number): ActivityInfo | undefined {
    return this.infos.get(code);
  }

  setInfo(code: number, info: ActivityInfo): void {
    this.infos.set(code, info);
  }

  getData<T>(code: number): T | undefined {
    return this.datas.get(code) as T | undefined;
  }

  setData(code: number, data: unknown): void {
    if (!data) return;
    const before = this.datas.get(code);
    this.datas.set(code, data);
    this.dispatchEvent(ActivityModuleEventType.DATA_UPDATE, code, before);
  }

  /** Whether an activity's screen is open now. */
  isViewHasOpen(_code: number): boolean {
    return false;
  }

  openViewByCode(_code: number): void {}

  /** Claims a reward. The reply comes back with `extra`. */
  getCommonReward(args: ActivityArgs, extra: ActivityArgs = {}): void {
    ActivityProxy.Ins.GetCommonRewardRequest(args, [{ ...args, ...extra }]);
  }

  /** Anything else that an activity offers: to buy, to draw, to report. */
  doCommonOperation(args: ActivityArgs, extra: ActivityArgs = {}): void {
    ActivityProxy.Ins.DoCommonOperationRequest(args, [{ ...args, ...extra }]);
  }

  /** What the host tells of the player's doings in its game club. */
  updateGameClubData(told: readonly (readonly [deed: number, value: number])[]): void {
    const code = Activity.GameCommunityTask;
    const data = this.getData<{ tasks?: readonly ClubRecord[] }>(code);
    if (!this.getInfo(code) || !data) return;
    const progressList = newsOf(data.tasks ?? [], told);
    if (progressList.length) this.doCommonOperation({ code, jsonArgs: JSON.stringify({ progressList }) });
  }
}
