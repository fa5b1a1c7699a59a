import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { EquipProxy } from '#proxy/proxy/EquipProxy';
import type { HeroEquipModule } from './HeroEquipModule';

/** Updates the store of equipment by the server's messages. */
export function hearEquipServer(equipment: HeroEquipModule): void {
  const proxy = EquipProxy.Ins;
  for (const name of ['EquipUpGradeR', 'EquipOneKeyUpGradeR', 'EquipUpSectionR'] as const) {
    proxy.listen(name, (_, [{ equipList, clientReward, clientCost }]) => {
      AudioMgr.Ins.playSound(AudioConfig.UI_Leve_Up);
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
