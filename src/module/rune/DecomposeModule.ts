import { RequestGate } from '#extension/socket/RequestGate';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { EntityType } from '#proxy/proto/CommonProto';
import type { SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { DecomposeProxy } from '#proxy/proxy/DecomposeProxy';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { RuneModule } from './RuneModule';

export enum DecomposeModuleEventType {
  /** What the things asked about last would become. */
  DecomposePreviewResponse = 1,
  DecomposeRResponse = 2,
}

interface DecomposeEvents {
  [DecomposeModuleEventType.DecomposePreviewResponse]: [rewards: SReward_GameDef_S2C[]];
  [DecomposeModuleEventType.DecomposeRResponse]: [];
}

/** So many of a stack. */
export interface Portion {
  readonly uuid: string;
  readonly num: number;
}

const runesOf = (runeUuids: readonly Portion[]) => ({
  type: EntityType.EEntityTypeRune,
  runeUuids: [...runeUuids],
});

/** Takes things apart into what they are made of. */
@MVCRegister
export class DecomposeModule extends BaseModule<DecomposeEvents> {
  static get Ins(): DecomposeModule {
    return single(DecomposeModule);
  }

  /** The question that was asked last: answers to earlier ones are no longer of use. */
  private question = 0;
  private readonly gate = new RequestGate((failure) => RuneModule.Ins.doubt(failure));

  override onLoad(): void {
    DecomposeProxy.Ins.listen('DecomposePreviewR', (_, [{ rewards }, [question]]) => {
      if (question !== this.question) return;
      this.dispatchEvent(DecomposeModuleEventType.DecomposePreviewResponse, [...rewards]);
    });
    DecomposeProxy.Ins.listen('DecomposeR', (_, [{ clientReward, clientCost }]) => {
      EntityDataParser.Ins.handleClientRewardAndCost(clientReward, clientCost);
      this.dispatchEvent(DecomposeModuleEventType.DecomposeRResponse);
    });
  }

  previewRunes(runes: readonly Portion[]): void {
    DecomposeProxy.Ins.DecomposePreviewRequest(runesOf(runes), [++this.question]);
  }

  decomposeRunes(runes: readonly Portion[]): void {
    this.gate.ask((args) => DecomposeProxy.Ins.DecomposeRequest(runesOf(runes), args));
  }
}
