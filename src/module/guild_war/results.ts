import { BattleOutcome } from '#proxy/proto/BattleProto';

const atlas = (name: string) => `guild_war/ui/ui_atlas/${name}`;
const [WON, LOST, DRAWN] = ['gj_img_shengli', 'gj_img_shibai', 'gj_img_ping'].map(atlas);

/** Pictures of the result for the left and the right side; empty if it is unknown. */
export function resultPictures(result: number | undefined): readonly [left: string, right: string] {
  if (result === BattleOutcome.EBattleResultWin) return [WON, LOST];
  if (result === BattleOutcome.EBattleResultLose) return [LOST, WON];
  return result ? [DRAWN, DRAWN] : ['', ''];
}
