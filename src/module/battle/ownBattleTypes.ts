import { BattleType } from '#proxy/proto/BattleProto';
import { i18n } from '#runtime/i18n';
import type { BattleModule } from './BattleModule';
import { BattleMgr } from './driver/BattleMgr';
import { BattlePVPView, BattleReplayView } from './views';
import { BattleModuleConfig } from './vos/BattleModuleConfig';

/** The battles that belong to no mode: each is played as soon as it has come, and leaves the player where he was. */
const ownTypes = [
  { type: BattleType.EBattleTypeBattleBack, name: () => i18n('战斗录像'), shell: BattleReplayView },
  { type: BattleType.EBattleTypePvP, name: () => i18n('切磋'), shell: BattlePVPView },
].map((own) => ({ ...own, start: () => BattleMgr.Ins.startBattle(own.type) }));

export function setOwnBattleTypes(battles: BattleModule): void {
  for (const { type, name, shell, start } of ownTypes) {
    battles.setConfig(type, new BattleModuleConfig({ name: name(), isModal: true, shell }));
    BattleMgr.Ins.addListener(type, start);
  }
}
