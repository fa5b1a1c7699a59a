import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { RequestGate } from '#extension/socket/RequestGate';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { askForGains } from '#module/net/lateGains';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { ServerArenaProxy } from '#proxy/proxy/ServerArenaProxy';
import { single } from '#runtime/single';
import { BagModule } from './BagModule';

/** What the item screens ask the server for. The bag hears the answers. */
export class ItemRequests {
  static get Ins(): ItemRequests {
    return single(ItemRequests);
  }

  /** One after the other: a second press must not pay twice. */
  private readonly gate = new RequestGate();

  /** `choice` is what is taken out of a box that offers several things. */
  use(code: number, num: number, choice?: number): void {
    const message = choice === undefined ? { code, num } : { code, num, id: choice };
    this.ask((args) => BagProxy.Ins.UsePropRequest(message, args));
  }

  compound(code: number, num: number): void {
    this.ask((args) => BagProxy.Ins.CompoundRequest({ code, num }, args));
  }

  sell(code: number, num: number): void {
    this.ask((args) => BagProxy.Ins.SellPropRequest({ code, num }, args));
  }

  /** The grand arena's item brings fights there. */
  useArenaTickets(num: number): void {
    this.ask((args) => ServerArenaProxy.Ins.UseCountItemRequest({ num }, [num, ...args]));
  }

  /** Testers' channels let them ask for things. The server has its own word on it. */
  get canAdd(): boolean {
    return Boolean(SDKMgr.Ins.getPerformConfig(PerformType.AddResQuickly, 0));
  }

  async add({ type, code }: EntityRecord): Promise<void> {
    if (!this.canAdd) return;
    const { GMModule } = await import('#module/gm/GMModule');
    const extra = JSON.stringify({ rewards: `[[${type}, ${code}, 10000]]` });
    GMModule.Ins.oper('AddRewards', extra);
  }

  /** After a lost answer nobody knows yet what a box has held. */
  private ask(send: (args: unknown[]) => void): void {
    askForGains(BagModule.Ins, this.gate, send);
  }
}
