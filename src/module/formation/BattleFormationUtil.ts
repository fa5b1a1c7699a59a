import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { featureOfTeam } from '#rules/growth/teams';
import { i18n } from '#runtime/i18n';

export class BattleFormationUtil {
  /** The main team is always unlocked. With `showTip`, a message says when a locked team opens. */
  static isTeamUnlock(teamId: number, showTip = false): boolean {
    return teamId === 0 || UnlockMgr.Ins.checkPass(featureOfTeam(teamId), showTip).allow;
  }

  static getTeamName(teamId: number): string {
    return teamId === 0 ? i18n('主队') : i18n`${teamId}队`;
  }
}
