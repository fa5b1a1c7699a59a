import { MagicalLO } from '#config/table/magicals';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { MagicalType } from '#proxy/proto/MagicalProto';
import { MagicalProxy } from '#proxy/proxy/MagicalProxy';
import type { MagicalModule } from './MagicalModule';
import { MagicalModuleEventType as Event } from './MagicalModuleEventType';

const TYPE = EntityType.EEntityTypeMagical;

/** Passes the server's messages about magic artifacts to their store. */
export function hearMagicalServer(magicals: MagicalModule): void {
  const proxy = MagicalProxy.Ins;
  const entities = EntityDataParser.Ins;
  /** The server's count of materials includes rewards that are still on screen, which must not be added again. */
  const merge = (list: Iterable<Magical_GameDef_S2C>) => {
    for (const { code } of list) {
      const kind = MagicalLO.get(code)?.type;
      if (kind !== MagicalType.Normal) entities.settle(TYPE, code);
    }
    magicals.updateMagicalByList(list);
  };

  proxy.listen('GetMagicalInfoR', (_, [{ magicalList, handbookList, historyList }]) => {
    entities.settle(TYPE);
    magicals.updateMagicalByList(magicalList, true);
    magicals.updateHandBookList(handbookList);
    magicals.updateHisToryList(historyList);
  });
  proxy.listen('PushMagicalListP', (_, [{ magicalList }]) => merge(magicalList));
  proxy.listen('MagicalHistoryListP', (_, [{ historyList }]) => magicals.updateHisToryList(historyList));

  for (const name of ['PutOnMagicalR', 'PutDownMagicalR'] as const) {
    proxy.listen(name, (_, [{ magical }]) => magicals.addOrUpdateMagical(magical));
  }
  proxy.listen('UpGradeMagicalR', (_, [{ clientReward, clientCost, magicalList }]) => {
    entities.handleClientRewardAndCost(clientReward, clientCost);
    merge(magicalList);
  });
  proxy.listen('UpStarMagicalR', (_, [{ clientCost, magicalList }]) => {
    entities.handleClientRewardAndCost(undefined, clientCost, false);
    merge(magicalList);
  });
  proxy.listen('EngraveMagicalR', (_, [{ clientCost, magical }]) => {
    entities.handleClientRewardAndCost(undefined, clientCost, false);
    magicals.addOrUpdateMagical(magical);
  });
  proxy.listen('RollbackMagicalR', (_, [{ clientReward, magical }]) => {
    entities.handleClientRewardAndCost(clientReward);
    magicals.addOrUpdateMagical(magical);
  });
  // The reward only adds to the score that all handbooks share.
  proxy.listen('ActivateMagicalHandbookR', (_, [{ handbookList, clientReward }, args]) => {
    const [gained] = clientReward?.exp ?? [];
    magicals.magicHandbookActivateCallBack(handbookList, gained?.num ?? 0, args);
  });

  proxy.listen('UpGradeReformMagicalR', (_, [reply, args]) => {
    entities.handleClientRewardAndCost(undefined, reply.clientCost, false);
    merge(reply.magicalList);
    magicals.dispatchEvent(Event.MagicalTransformUpLevel, [reply, args]);
  });
  proxy.listen('UpSectionReformMagicalR', (_, [reply, args]) => {
    entities.handleClientRewardAndCost(reply.clientReward, reply.clientCost, false);
    merge(reply.magicalList);
    magicals.dispatchEvent(Event.MagicalTransformUpSection, [reply, args]);
  });
  proxy.listen('UpstarReformMagicalR', (_, [reply, args]) => {
    entities.handleClientRewardAndCost(undefined, reply.clientCost, false);
    merge(reply.magicalList);
    magicals.dispatchEvent(Event.MagicalTransformUpBigSection, [reply, args]);
  });
  proxy.listen('RollbackMagicalReformR', (_, [{ clientReward, clientCost, magical }]) => {
    entities.handleClientRewardAndCost(clientReward, clientCost);
    magicals.addOrUpdateMagical(magical);
    magicals.dispatchEvent(Event.MagicalTransformReset);
  });
  proxy.listen('RollbackMagicalReformPreviewR', (_, [{ clientRewardPreview }, [uuid]]) => {
    magicals.dispatchEvent(Event.MagicalTransformResetPreview, clientRewardPreview, uuid);
  });
}
