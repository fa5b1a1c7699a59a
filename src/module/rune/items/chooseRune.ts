import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { RuneSlot } from '../RuneModuleEventType';
import { RuneSelectView } from '../views';

/** Opens the screen in which the player chooses a place's rune. */
export function chooseRune({ runeData, pos, heroUuid, teamId }: RuneSlot): void {
  if (teamId) {
    const data = { runeData, pos, heroUuid, teamId };
    UIMgr.Ins.open('BattleFormationRuneSelectView', UILayerType.View, data);
  } else UIMgr.Ins.open(RuneSelectView, UILayerType.View, { runeData, pos, heroUUid: heroUuid });
}
