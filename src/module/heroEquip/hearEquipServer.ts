import { AudioMgr } from '#extension/audio/AudioMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { EquipProxy } from '#proxy/proxy/EquipProxy';
import type { HeroEquipModule } from './HeroEquipModule';

const GROWN = 'UI_Leve_Up';

/** Brings what the server tells of equipment to its store. Callbacks follow by themselves. */
export function hearEquipServer(equipment: HeroEquipModule): void {
  const proxy = EquipProxy.Ins;
  for (const name of ['EquipUpGradeR', 'EquipOneKeyUpGradeR', 'EquipUpSectionR'] as const) {
    proxy.listen(name, (_, [{ equipList, clientReward, clientCost }]) => {
      AudioMgr.Ins.playSound(GROWN);
      EntityDataParser.Ins.handleClientRewardAndCost(clientReward, clientCost, false);
      equipment.addEquipList(equipList);
    });
  }
  proxy.listen('OneKeyRollBackEquipR', (_, [{ equipList, clientReward, clientCost }]) => {
    EntityDataParser.Ins.handleClientRewardAndCost(clientReward, clientCost);
    equipment.addEquipList(equipList);
  });
  proxy.listen('EquipListP', (_, [{ equipList }]) => equipment.addEquipList(equipList));
}
