import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { resultPictures } from '../results';

/** The two fighters, ours first, and the result for ours; undefined while they fight. */
export interface DuelShown {
  readonly fighters: readonly [BaseInfo_GameDef_S2C | undefined, BaseInfo_GameDef_S2C | undefined];
  readonly result?: BattleOutcome;
}

/** The plate above a road with a fight: the points that both sides have left, and the duel. */
export class DuelPlate extends BaseComponent {
  private readonly ui = this.parts({
    score_l: Label,
    score_r: Label,
    head_l: PlayerHeadDataComponent,
    head_r: PlayerHeadDataComponent,
    res_icon_l: Node,
    res_icon_r: Node,
    fighting_res: GameSprite,
    jian_eff: Node,
  });

  showPoints(own: number, theirs: number): void {
    this.ui.score_l.string = String(own);
    this.ui.score_r.string = String(theirs);
  }

  showDuel({ fighters, result }: DuelShown): void {
    const { ui } = this;
    for (const [i, head] of [ui.head_l, ui.head_r].entries()) {
      const baseInfo = fighters[i];
      head.node.active = baseInfo !== undefined;
      if (baseInfo && head.data?.baseInfo !== baseInfo) head.data = { baseInfo };
    }
    ui.res_icon_l.active = result === BattleOutcome.EBattleResultWin;
    ui.res_icon_r.active = result === BattleOutcome.EBattleResultLose;
    [ui.fighting_res.source] = resultPictures(result);
    ui.fighting_res.node.active = result !== undefined;
    ui.jian_eff.active = result === undefined;
  }
}
