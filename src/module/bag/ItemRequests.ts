import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { single } from '#framework/runtime/single';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { TestProxy } from '#proxy/proxy/TestProxy';

/** What the item screens ask the server for. The bag hears the answers. */
export class ItemRequests {
  static get Ins(): ItemRequests {
    return single(ItemRequests);
  }

  /** `choice` is what is taken out of a box that offers several things. */
  use(code: number, num: number, choice?: number): void {
    BagProxy.Ins.UsePropRequest(choice === undefined ? { code, num } : { code, num, id: choice }, []);
  }

  compound(code: number, num: number): void {
    BagProxy.Ins.CompoundRequest({ code, num }, []);
  }

  /** Testers' channels let them ask for things. The server has its own word on it. */
  get canAdd(): boolean {
    return Boolean(SDKMgr.Ins.getPerformConfig(PerformType.AddResQuickly, 0));
  }

  add({ type, code }: EntityRecord): void {
    if (!this.canAdd) return;
    const extra = JSON.stringify({ rewards: `[[${type}, ${code}, 10000]]` });
    TestProxy.Ins.MakeTestOperRequest({ cmd: 'AddRewards', extra }, []);
  }
}
