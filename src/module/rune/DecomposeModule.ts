import { RequestGate } from '#extension/socket/RequestGate';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { askForGains } from '#module/net/lateGains';
import { EntityType } from '#proxy/proto/CommonProto';
import type { SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { DecomposeProxy } from '#proxy/proxy/DecomposeProxy';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';

export enum DecomposeModuleEventType {
  /** What the runes of the last preview would give. */
  DecomposePreviewResponse = 1,
  DecomposeRResponse = 2,
}

interface DecomposeEvents {
  [DecomposeModuleEventType.DecomposePreviewResponse]: [rewards: SReward_GameDef_S2C[]];
  [DecomposeModuleEventType.DecomposeRResponse]: [];
}

/** A number of units of a stack. */
export interface Portion {
  readonly uuid: string;
  readonly num: number;
}

const runesOf = (runeUuids: readonly Portion[]) => ({
  type: EntityType.EEntityTypeRune,
  runeUuids: [...runeUuids],
});

/** Dismantles runes into materials. */
@MVCRegister
export class DecomposeModule extends BaseModule<DecomposeEvents> {
  static get Ins(): DecomposeModule {
    return single(DecomposeModule);
  }

  /** Number of the last preview request; replies to earlier ones are ignored. */
  private previewNumber = 0;
  private readonly gate = new RequestGate();

  override onLoad(): void {
    DecomposeProxy.Ins.listen('DecomposePreviewR', (_, [{ rewards }, [previewNumber]]) => {
      if (previewNumber !== this.previewNumber) return;
      this.dispatchEvent(DecomposeModuleEventType.DecomposePreviewResponse, [...rewards]);
    });
    DecomposeProxy.Ins.listen('DecomposeR', (_, [{ clientReward, clientCost }]) => {
      // The last preview was for these runes.
      this.previewNumber++;
      EntityDataParser.Ins.handleClientRewardAndCost(clientReward, clientCost);
      this.dispatchEvent(DecomposeModuleEventType.DecomposeRResponse);
    });
  }

  /** While runes are being dismantled, they may be gone already, so there is no preview. */
  previewRunes(runes: readonly Portion[]): void {
    if (this.gate.asked.size) return;
    const previewNumber = ++this.previewNumber;
    // Asked again here after a lost answer, as the runes may be gone by then.
    const waiter = new RequestWaiter(undefined, ({ reason }) => {
      if (reason === 'timeout' && previewNumber === this.previewNumber) this.previewRunes(runes);
    });
    DecomposeProxy.Ins.DecomposePreviewRequest(runesOf(runes), [previewNumber, waiter]);
  }

  /** After a lost answer, no more runes are dismantled until the stores are loaded anew. */
  decomposeRunes(runes: readonly Portion[]): void {
    askForGains(this.gate, (args) => DecomposeProxy.Ins.DecomposeRequest(runesOf(runes), args));
  }
}
