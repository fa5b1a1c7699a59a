import { i18n } from '#framework/runtime/i18n';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { EBattleType_Battle_Enum as BattleType } from '#proxy/proto/BattleProto';
import type { BattleModule } from './BattleModule';
import { BattleMgr } from './driver/BattleMgr';
import { BattlePVPView, BattleReplayView, BattleShellView } from './views';
import { BattleModuleConfig } from './vos/BattleModuleConfig';

const ownType = (type: BattleType, name: () => string, screen: typeof BattleShellView) => ({
  type,
  name,
  screen,
  start: () => BattleMgr.Ins.startBattle(type),
});

/** The battles that belong to no mode: each is played as soon as it has come, and leaves the player where he was. */
const ownTypes = [
  ownType(BattleType.EBattleTypeBattleBack, () => i18n('战斗录像'), BattleReplayView),
  ownType(BattleType.EBattleTypePvP, () => i18n('切磋'), BattlePVPView),
  ownType(BattleType.EBattleTypeTest, () => i18n('测试战斗'), BattleShellView),
];

export function setOwnBattleTypes(battles: BattleModule): void {
  for (const { type, name, screen, start } of ownTypes) {
    const config = new BattleModuleConfig({
      name: name(),
      isModal: true,
      openView: () => UIMgr.Ins.open(screen, UILayerType.View, { battleType: type }),
      closeView: () => UIMgr.Ins.close(screen),
    });
    battles.setConfig(type, config);
    BattleMgr.Ins.addListener(type, start);
  }
}
