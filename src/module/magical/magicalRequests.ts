import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { askForGains } from '#module/net/lateGains';
import type { UuidCostInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type {
  RollbackMagicalPreviewR_Magical_S2C,
  UpStarMagical_Magical_C2S,
} from '#proxy/proto/MagicalProto';
import { MagicalProxy } from '#proxy/proxy/MagicalProxy';
import { ReformStep } from '#rules/growth/reforms';
import { i18n } from '#runtime/i18n';

/** A number of units of a record. */
export type Portion = Pick<UuidCostInfo_GameDef_S2C, 'uuid' | 'num'>;
type StarStep = Pick<UpStarMagical_Magical_C2S, 'uuid' | 'pos'> & { uuidInfo: Portion[] };

const gate = new RequestGate();
const pointGate = new RequestGate();

/**
 * Requests of the screens. When one ends, the store is updated first; then `end` is called, also after a failure.
 * Until then no other one is sent. Only handbook points are claimed side by side.
 */
export const magicalRequests = {
  gate,
  putOn(uuid: string, heroUuid: string): void {
    gate.ask(
      (args) => MagicalProxy.Ins.PutOnMagicalRequest({ uuid, heroUuid }, args),
      (failure) => failure || PopMgr.Ins.show(i18n('穿戴成功')),
    );
  },
  putDown(uuid: string, heroUuid: string): void {
    gate.ask((args) => MagicalProxy.Ins.PutDownMagicalRequest({ uuid, heroUuid }, args));
  },
  feed(uuid: string, uuidInfo: Portion[], end?: Ending): void {
    gate.ask(
      (args) => MagicalProxy.Ins.UpGradeMagicalRequest({ uuid, uuidInfo: uuidInfo as never }, args),
      end,
    );
  },
  raiseStar(step: StarStep, end?: Ending): void {
    gate.ask((args) => MagicalProxy.Ins.UpStarMagicalRequest(step as never, args), end);
  },
  engrave(uuid: string, itemCode: number, pos: number, end?: Ending): void {
    gate.ask((args) => MagicalProxy.Ins.EngraveMagicalRequest({ uuid, itemCode, pos }, args), end);
  },
  rebirth(uuid: string, end?: Ending): void {
    askForGains(gate, (args) => MagicalProxy.Ins.RollbackMagicalRequest({ uuid }, args), end);
  },
  /** Asks what a rebirth would give back. `show` gets no reply after a failure. */
  previewRebirth(uuid: string, show: (reply?: RollbackMagicalPreviewR_Magical_S2C) => void): void {
    MagicalProxy.Ins.RollbackMagicalPreviewRequest({ uuid }, [
      show,
      new RequestWaiter(undefined, () => show()),
    ]);
  },
  /** Takes the next step of a reform. Only a section spends other artifacts, one unit of each record in `spent`. */
  reform(uuid: string, step: ReformStep, spent: readonly string[], end?: Ending): void {
    const uuidInfos = spent.map((other) => ({ uuid: other, num: 1 }));
    gate.ask((args) => {
      const proxy = MagicalProxy.Ins;
      if (step === ReformStep.Section) proxy.UpSectionReformMagicalRequest({ uuid, uuidInfos }, args);
      else if (step === ReformStep.Star) proxy.UpstarReformMagicalRequest({ uuid }, args);
      else proxy.UpGradeReformMagicalRequest({ uuid }, args);
    }, end);
  },
  /** Asks what a reset of the reform would give back; the store dispatches `MagicalTransformResetPreview`. */
  previewReformReset(uuid: string): void {
    MagicalProxy.Ins.RollbackMagicalReformPreviewRequest({ uuid }, [uuid]);
    SocketMgr.Ins.tellIfOffline();
  },
  resetReform(uuid: string): void {
    askForGains(gate, (args) => MagicalProxy.Ins.RollbackMagicalReformRequest({ uuid }, args));
  },
  claimPoint(id: number, starLevel: number, end?: Ending): void {
    const send = (args: unknown[]) =>
      MagicalProxy.Ins.ActivateMagicalHandbookRequest({ id, starLevel }, [id, ...args]);
    pointGate.ask(send, end, id);
  },
};
