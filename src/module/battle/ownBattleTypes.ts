import { BattleType } from '#proxy/proto/BattleProto';
import { i18n } from '#runtime/i18n';
import type { BattleModule } from './BattleModule';
import { BattleMgr } from './driver/BattleMgr';
import { BattlePVPView, BattleReplayView } from './views';
import { BattleModuleConfig } from './vos/BattleModuleConfig';

/** Battle types that belong to no mode. They start on arrival, and the player stays on the same screen afterwards. */
const ownTypes = [
  { type: BattleType.EBattleTypeBattleBack, name: () => i18n('战斗录像'), shell: BattleReplayView },
  { type: BattleType.EBattleTypePvP, name: () => i18n('切磋'), shell: BattlePVPView },
].map((entry) => ({ ...entry, start: () => BattleMgr.Ins.startBattle(entry.type) }));

export function setOwnBattleTypes(battles: BattleModule): void {
  for (const { type, name, shell, start } of ownTypes) {
    battles.setConfig(type, new BattleModuleConfig({ name: name(), isModal: true, shell }));
    BattleMgr.Ins.addListener(type, start);
  }
}
