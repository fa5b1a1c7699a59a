import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { RequestGate } from '#extension/socket/RequestGate';
import { isLost } from '#extension/socket/RequestWaiter';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { askForGains } from '#module/net/lateGains';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { ServerArenaProxy } from '#proxy/proxy/ServerArenaProxy';
import { single } from '#runtime/single';
import { BagModule, BagModuleEventType } from './BagModule';
import type { UseArgs } from './hearBagServer';

/** Requests of the item screens. The bag's store handles the replies. */
export class ItemRequests {
  static get Ins(): ItemRequests {
    return single(ItemRequests);
  }

  /** One request at a time, so that a double tap doesn't pay twice. */
  private readonly gate = new RequestGate();

  /** `choice` is the code of the thing that the player takes from a box with several. */
  use(code: number, num: number, choice?: number): void {
    const message = choice === undefined ? { code, num } : { code, num, id: choice };
    const told: UseArgs = { used: { code, num } };
    this.ask((args) => BagProxy.Ins.UsePropRequest(message, [told, ...args]));
  }

  compound(code: number, num: number): void {
    this.ask((args) => BagProxy.Ins.CompoundRequest({ code, num }, args));
  }

  sell(code: number, num: number): void {
    this.ask((args) => BagProxy.Ins.SellPropRequest({ code, num }, args));
  }

  /** Uses tickets that give additional fights in the grand arena. */
  useArenaTickets(num: number): void {
    this.ask((args) => ServerArenaProxy.Ins.UseCountItemRequest({ num }, [num, ...args]));
  }

  /** Whether the channel lets testers add things for themselves. The server checks the right, too. */
  get canAdd(): boolean {
    return Boolean(SDKMgr.Ins.getPerformConfig(PerformType.AddResQuickly, 0));
  }

  async add({ type, code }: EntityRecord): Promise<void> {
    if (!this.canAdd) return;
    const { GMModule } = await import('#module/gm/GMModule');
    const extra = JSON.stringify({ rewards: `[[${type}, ${code}, 10000]]` });
    GMModule.Ins.oper('AddRewards', extra);
  }

  private ask(send: (args: unknown[]) => void): void {
    askForGains(this.gate, send, (failure) => {
      if (isLost(failure)) BagModule.Ins.dispatchEvent(BagModuleEventType.UseBagItem);
    });
  }
}
